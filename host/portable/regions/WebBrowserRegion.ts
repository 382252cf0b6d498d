/*
 * Turns the calls that a native web view makes on its script view into the callbacks of a browser
 * region.
 */
import { PortableUiWebView } from '../../views/web/PortableUiWebView';
import type { RegionHost } from '../RegionHost';
import { NativeRegion } from './NativeRegion';

/** The address of a page that was given as text. */
const NO_ADDRESS = 'about:blank';

export class WebBrowserRegion extends NativeRegion<PortableUiWebView> {
  /** The part of an iOS web view that scrolls. */
  readonly scrollView = { flashScrollIndicators: () => {} };

  constructor(owner: RegionHost) {
    super(owner, PortableUiWebView);
  }

  override report(method: string, args: readonly (string | number)[]): unknown {
    const address = this.native.page?.url?.href ?? NO_ADDRESS;
    switch (method) {
      case '_CancelNavigation':
        // The navigation is cancelled only if the callback returns exactly `false`. Without a
        // callback, `raise` gives undefined, the comparison gives false, and the page loads.
        return this.raise('OnNavigationStarting', args[0]) === false;
      case '_OnPageLoadStarted':
        return this.raise('OnContentLoading', address);
      case '_OnPageLoadFinished':
        return this.raise('OnNavigationCompleted', address, true, 0);
      case '_OnErrorJson': {
        // A failure arrives as one JSON text and ends in the same callback as a success, told
        // apart by `false` and the error in place of `true` and 0.
        const { url, navigationError } = JSON.parse(String(args[0]));
        return this.raise('OnNavigationCompleted', url, false, navigationError);
      }
      default:
        return super.report(method, args);
    }
  }
}
