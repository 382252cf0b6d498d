/// <reference types="vite/client" />

import { PortableUiPagedHorizontalScrollView } from '../../views/containers/PortableUiPagedHorizontalScrollView';
import { PortableUiWebView } from '../../views/web/PortableUiWebView';
import type { WebContentView, WebPage } from '../../views/web/WebContentView';
import { pageTexts } from '../strings';
import { isReachable, UNREACHABLE } from './isReachable';
import pageAgent from './pageAgent.js?raw';

/** Without "allow-same-origin", a page can reach neither the app nor its storage. */
const SANDBOX = 'allow-scripts allow-forms';
/** Receives a page that has no address of its own. */
const BLANK_PAGE = 'webPage.html';

/** The user drags files over a frame, which keeps the events of that to itself. */
export const FILES_OVER_FRAME = 'filesoverframe';

/** One page of a web view, in a sandboxed frame. */
export class SandboxedPage {
  readonly #frame = document.createElement('iframe');
  readonly #channel = new MessageChannel();
  #wasMarked = false;
  #isReachable = true;

  constructor(
    readonly view: WebContentView,
    readonly page: WebPage,
    holder: HTMLElement,
  ) {
    const frame = this.#frame;
    frame.setAttribute('sandbox', SANDBOX);
    frame.title = pageTexts.webPage;
    frame.referrerPolicy = 'no-referrer';
    frame.style.cssText = 'display:block;width:100%;height:100%;border:0';
    if (page.html === undefined) void this.#fetch(page.url, holder);
    else this.#write(page.html, holder);
  }

  /** Scripts wait in the channel until the page has loaded. */
  run(scripts: string[]): void {
    for (const script of scripts) this.#channel.port1.postMessage({ script });
  }

  /** Moves the browser's focus into a local page when the user reaches its view by keyboard. */
  showFocus(): void {
    const isMarked = this.view.host.keyboard.marks(this.view);
    if (isMarked && !this.#wasMarked && this.page.html !== undefined) {
      this.#frame.focus({ preventScroll: true });
      this.#channel.port1.postMessage({ focus: true });
    }
    this.#wasMarked = isMarked;
    this.#frame.classList.toggle('marked', isMarked && this.view instanceof PortableUiWebView);
  }

  #write(html: string, holder: HTMLElement): void {
    const send = () => {
      this.#onceLoaded(() => this.#loaded());
      // The frame's own origin has no name to send to.
      this.#frame.contentWindow?.postMessage({ html: `<script>${pageAgent}</script>${html}` }, '*');
    };
    this.#onceLoaded(send);
    this.#frame.src = BLANK_PAGE;
    holder.append(this.#frame);
  }

  #onceLoaded(callback: () => void): void {
    this.#frame.addEventListener('load', callback, { once: true });
  }

  /** A frame doesn't report a failure, and would show the browser's error page. */
  async #fetch(url: URL, holder: HTMLElement): Promise<void> {
    this.#isReachable = await isReachable(url);
    if (this.view.page !== this.page) return;
    this.#onceLoaded(() => this.#loaded());
    if (this.#isReachable) this.#frame.src = url.href;
    else this.#frame.srcdoc = `<p style="font:16px sans-serif;text-align:center">${UNREACHABLE.message}</p>`;
    holder.append(this.#frame);
  }

  #loaded(): void {
    if (this.page.html === undefined) {
      this.view.fetchEnded(this.page, this.#isReachable);
      return;
    }
    this.#channel.port1.onmessage = ({ data }) => {
      if (data?.swipe) this.#turnPager(data.swipe);
      else if (data?.hasFilesOver) this.#frame.dispatchEvent(new Event(FILES_OVER_FRAME, { bubbles: true }));
      else if (data?.key) this.#pressKey(data.key, data.shift === true);
      else this.#navigate(data);
    };
    this.#frame.contentWindow?.postMessage(null, '*', [this.#channel.port2]);
  }

  /** A page can press only these two keys, and only while it has the focus. */
  #pressKey(key: unknown, shift: boolean): void {
    if (document.activeElement !== this.#frame || (key !== 'Tab' && key !== 'Escape')) return;
    const { keyboard } = this.view.host;
    keyboard.moveFocus(this.view);
    keyboard.press(key, { shift });
  }

  #turnPager(swipe: unknown): void {
    let holder = this.view.parent;
    while (holder && !(holder instanceof PortableUiPagedHorizontalScrollView)) holder = holder.parent;
    holder?.turnBy(swipe === 'left' ? 1 : -1);
  }

  /** The report comes from the page, so nothing in it is trusted. */
  #navigate(report: { address?: unknown; form?: unknown } | null): void {
    const { view } = this;
    if (view.isDestroyed || view.page !== this.page || typeof report?.address !== 'string') return;
    const fields = Array.isArray(report.form) ? report.form.filter(Array.isArray) : null;
    const form = fields && Object.fromEntries(fields.map(([name, value]) => [String(name), String(value)]));
    view.navigate(report.address, form ?? undefined);
  }
}
