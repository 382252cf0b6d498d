import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { WebViewMethods } from '../../../src/pyxclientfx/viewport/content/WebView';
import type { PlatformMethods } from '../../platform/ClassCalls';
import { NavigationError, WebContentView, type WebPage } from './WebContentView';

/** The web view of the framework. It asks the scripts before each navigation and reports loads and failures. */
export class PortableUiWebView extends WebContentView implements NativeViewOf<WebViewMethods> {
  /** Scripts for the current page. The face takes them out as it runs them. */
  pendingScripts: string[] = [];

  View_LoadHtmlString(html: string): void {
    this.show({ html });
  }

  View_LoadWebPage(url: string): void {
    this.load(url);
  }

  loadFile(path: string): void {
    const html = this.host.files.get(path);
    if (typeof html === 'string') this.show({ html });
    else this.reportFailure(path, NavigationError.Unknown);
  }

  executeJs(script: string): void {
    if (this.page?.html === undefined) {
      this.host.writeLog({ level: 'error', namespace: 'Host', message: 'A script can only run in a local page' });
      return;
    }
    this.pendingScripts.push(script);
    this.looksChanged();
  }

  protected override show(page: WebPage): void {
    super.show(page);
    this.pendingScripts = [];
    this.#report('_OnPageLoadStarted', page);
    if (page.html !== undefined) this.reportFinished(page);
  }

  /** Like the platform's web view, this one reports an empty path as "/". */
  protected override isCancelled(address: string): boolean {
    const normalised = address.replace(/^([a-z]+:\/\/[^/?#]+)\?/, '$1/?');
    return this.call('_CancelNavigation', 'Boolean', normalised) === true;
  }

  protected override reportFinished(page: WebPage): void {
    this.#report('_OnPageLoadFinished', page);
  }

  protected override reportFailure(url: string, navigationError: NavigationError): void {
    this.tell('_OnErrorJson', JSON.stringify({ url, navigationError }));
  }

  /** A page that has been replaced in the meantime reports nothing. */
  #report(method: string, page: WebPage): void {
    this.later(() => {
      if (page === this.page) this.call(method, 'String');
    });
  }
}

export function webViewServices(): PlatformMethods {
  return {
    loadFile: (view: PortableUiWebView, path: string) => view.loadFile(path),
    executeJs: (view: PortableUiWebView, script: string) => view.executeJs(script),
  };
}
