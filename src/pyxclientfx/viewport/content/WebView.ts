import type { ViewContext } from '../../core/contexts/ViewContext';
import type { WebViewError } from '../../core/enums';
import { getClass, PlatformInterface } from '../../core/platform/PlatformInterface';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import type { ThemeListName } from '../../theming/themes/themeState';
import { View } from '../../views/View';
import { withParsedJson } from './withParsedJson';

export interface WebViewMethods {
  LoadHtmlString(html: string): void;
  LoadWebPage(url: string): void;
}

declare module '../../core/platform/PlatformViewProxy' {
  interface ViewMethods extends WebViewMethods {}
}

/** Returns true to take the URL, which cancels the navigation. */
type UrlHandler = (url: string) => boolean | undefined;

const CHANNEL_PREFIX = 'mobilepyx://sendjson';
/** Pages write "?" after the prefix; some hosts normalise that to "/?". */
const QUERY = /^\/?\?(.*)$/;
const PARTIAL_CHUNK = 'partialdata=';
const LAST_CHUNK = 'data=';
const SINGLE_SIGN_ON_PREFIX = 'sso://';

/**
 * Shows web content in the host's web view. A page sends a JSON value to the app by navigating to
 * "mobilepyx://sendjson?" URLs, one for each chunk of the percent-encoded text.
 */
export class WebView extends View {
  static override readonly ViewType: number = 18;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiWebView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiWebView$PortableUiWebViewProxy';
  static override readonly ThemeList: ThemeListName = 's_webViewThemes';
  static override readonly PortableUiAdapter: string = 'WebView';

  private m_urlHandlers: UrlHandler[] = [
    (url) => this.HandleMobilePyxSchemeUrl(url),
    (url) => url.startsWith(SINGLE_SIGN_ON_PREFIX),
  ];
  private m_incomingSendJsonData = '';
  private m_url = '';

  constructor(
    viewType: number | null = WebView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = WebView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    PlatformInterface.RegisterBooleanObjectInterface((json: string) => this._OnJsonReceived(json), this.GetId());
  }

  /** This host keeps no preloaded views, so each call creates one. */
  static GetPreloadedWebView(_index: number): WebView {
    return new WebView();
  }

  /** Shows a file that is packaged with the app. */
  LoadFile(path: string): void {
    this.m_url = '';
    this._CallHelper('loadFile', path);
  }

  /** Does nothing on Android. */
  LoadFileAbsolute(_path: string): void {}

  LoadWebPage(url: string): void {
    this.m_url = url;
    PlatformViewProxy.LoadWebPage(this, url);
  }

  LoadHTMLString(html: string): void {
    this.m_url = '';
    PlatformViewProxy.LoadHtmlString(this, html);
  }

  /** Runs a script inside the loaded page. */
  ExecuteJs(script: string): void {
    this._CallHelper('executeJs', script);
  }

  /** Does nothing on Android. */
  SetEnableZoom(_isEnabled: boolean): void {}

  /**
   * The last address that was loaded or let through; "" for an HTML text or a packaged file. Any page can send JSON, so
   * check this before trusting a received value.
   */
  GetUrl(): string {
    return this.m_url;
  }

  /** Handlers are asked before each navigation, in the order of registration. */
  RegisterUrlHandler(handler: UrlHandler): void {
    this.m_urlHandlers.push(handler);
  }

  /** Removes every registration of the handler, whatever the scheme. */
  UnregisterUrlHandler(_scheme: string, handler: UrlHandler): void {
    this.m_urlHandlers = this.m_urlHandlers.filter((registered) => registered !== handler);
  }

  /** Collects the chunks of a message and delivers it after the last. Returns true for every channel URL. */
  private HandleMobilePyxSchemeUrl(url: string): boolean {
    if (!url.startsWith(CHANNEL_PREFIX)) return false;
    const query = url.slice(CHANNEL_PREFIX.length).match(QUERY)?.[1] ?? '';
    if (query.startsWith(PARTIAL_CHUNK)) {
      this.m_incomingSendJsonData += query.slice(PARTIAL_CHUNK.length);
    } else if (query.startsWith(LAST_CHUNK)) {
      // A chunk may end inside an escape, so only the whole text can be decoded.
      const encoded = this.m_incomingSendJsonData + query.slice(LAST_CHUNK.length);
      this.m_incomingSendJsonData = '';
      this._OnJsonReceived(this.DecodeUrlEncodedJsonData(encoded));
    }
    return true;
  }

  /** Returns "" for a text with a malformed escape. */
  private DecodeUrlEncodedJsonData(encoded: string): string {
    try {
      return decodeURIComponent(encoded);
    } catch {
      return '';
    }
  }

  // Hooks

  OnJsonReceived(_value: unknown): void {}

  OnPageLoadStarted(): unknown {
    return '';
  }

  OnPageLoadFinished(): unknown {
    return '';
  }

  OnError(_url: string, _error: WebViewError): void {}

  // Called by the host

  _CancelNavigation(url: string): boolean {
    const isTaken = this.m_urlHandlers.some((handler) => handler(url));
    if (!isTaken) this.m_url = url;
    return isTaken;
  }

  _OnPageLoadStarted(): unknown {
    // A message that the previous page left unfinished would spoil the next one.
    this.m_incomingSendJsonData = '';
    return this.OnPageLoadStarted();
  }

  _OnPageLoadFinished(): unknown {
    return this.OnPageLoadFinished();
  }

  _OnErrorJson(json: string): void {
    withParsedJson(json, (report: { url: string; navigationError: WebViewError } | null) => {
      if (report) this._OnError(report.url, report.navigationError);
    });
  }

  _OnError(url: string, error: WebViewError): void {
    this.OnError(url, error);
  }

  public _OnJsonReceived(json: string): boolean {
    withParsedJson(json, (value) => this.OnJsonReceived(value));
    return true;
  }

  override _OnDestroy(): void {
    PlatformInterface.UnregisterObjectInterface(this.GetId());
    super._OnDestroy();
  }

  private _CallHelper(name: 'loadFile' | 'executeJs', text: string): void {
    if (!this.m_platformTarget) return;
    getClass('com.vantrel.android.pyx.JavaScriptUi')
      .GetStaticFunction(name, 'android.view.View, java.lang.String')
      .Call(this.m_platformTarget, text);
  }
}

export function declareWebViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(WebView, 'LoadHtmlString', 'java.lang.String');
  PlatformViewProxy.DeclareFunction(WebView, 'LoadWebPage', 'java.lang.String');
}
