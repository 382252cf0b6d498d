/*
 * Hands page sources and scripts to a browser's native web view. Asset paths and absolute paths
 * both end in the same `loadFile`, which gets no hint of which kind it was given.
 */
import type { PortableUiWebView } from '../../views/web/PortableUiWebView';
import { ViewDelegate } from './ViewDelegate';

export class WebBrowserDelegate extends ViewDelegate<PortableUiWebView> {
  LoadFileFromAssetPath(path: string): void {
    this.native.loadFile(path);
  }

  LoadFileFromAbsolutePath(path: string): void {
    this.native.loadFile(path);
  }

  LoadUrl(url: string): void {
    this.native.View_LoadWebPage(url);
  }

  LoadHtml(html: string): void {
    this.native.View_LoadHtmlString(html);
  }

  ExecuteJavaScript(script: string): void {
    this.native.executeJs(script);
  }

  /** The browser zooms its pages by itself. */
  SetEnableZoom(): void {}
}
