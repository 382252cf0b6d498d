import { NativeView } from '../NativeView';
import type { WebRequest, WebResponse } from './LocalSites';

/** A document that the host holds as text, or the address of one that the browser fetches. */
export type WebPage = { html: string; url?: URL } | { html?: undefined; url: URL };

export const NavigationError = { Unknown: 0, NoInternetConnection: 1 } as const;
export type NavigationError = (typeof NavigationError)[keyof typeof NavigationError];

const WEB_PROTOCOLS = ['http:', 'https:'];

/** What the host's web views share: the current page, and how an address becomes the next one. */
export abstract class WebContentView extends NativeView {
  /** Each load makes a new object, also of the same text. */
  page: WebPage | null = null;
  /** So that keys can scroll the page. */
  override isFocusable = true;

  override get takesPointers(): boolean {
    return this.takesTouches;
  }

  /**
   * The page follows a link or submits a form. Other web sites open in the browser itself, because most of them refuse
   * to be shown in a frame.
   */
  navigate(address: string, form?: WebRequest['form']): void {
    const url = parseUrl(address, this.page?.url);
    if (this.isCancelled(url?.href ?? address)) return;
    if (url && this.host.sites.find(url)) this.load(url.href, form);
    else if (url && [...WEB_PROTOCOLS, 'mailto:'].includes(url.protocol)) this.host.openUrl(url.href);
    else this.reportFailure(address, NavigationError.Unknown);
  }

  /** Called by the face when the browser has fetched a page, or couldn't. */
  fetchEnded(page: WebPage, isOnline: boolean): void {
    if (page !== this.page || !page.url) return;
    if (isOnline) this.reportFinished(page);
    else this.reportFailure(page.url.href, NavigationError.NoInternetConnection);
  }

  protected load(address: string, form?: WebRequest['form']): void {
    const url = parseUrl(address);
    const site = url && this.host.sites.find(url);
    const response = site?.({ url: url!, form });
    if (url && response) this.receive(response, url);
    else if (url && !site && WEB_PROTOCOLS.includes(url.protocol)) this.show({ url });
    else this.reportFailure(address, NavigationError.Unknown);
  }

  protected receive({ html }: WebResponse, url: URL): void {
    this.show({ html, url });
  }

  protected show(page: WebPage | null): void {
    this.page = page;
    this.looksChanged();
  }

  protected isCancelled(_address: string): boolean {
    return false;
  }

  protected reportFinished(_page: WebPage): void {}

  protected abstract reportFailure(address: string, error: NavigationError): void;
}

function parseUrl(address: string, base?: URL): URL | null {
  return URL.canParse(address, base) ? new URL(address, base) : null;
}
