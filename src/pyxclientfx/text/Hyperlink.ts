import type { ViewContext } from '../core/contexts/ViewContext';
import { LOGE } from '../core/log';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import type { View } from '../views/View';
import { FormattedTextView } from './FormattedTextView';

export interface HyperlinkMethods {
  SetURI(uri: string, tag: string | null): void;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends HyperlinkMethods {}
}

/** A link to a URI. The host sets its text. */
export class Hyperlink extends FormattedTextView {
  static override readonly ViewType: number = 37;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiHyperlink';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiHyperlink$PortableUiHyperlinkProxy';
  static override readonly PortableUiAdapter: string = 'Hyperlink';

  constructor(
    viewType: number | null = Hyperlink.ViewType,
    platformTarget: View | null = null,
    platformViewClass = Hyperlink.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  SetURI(uri?: string | null, tag?: string | null): void {
    if (uri) PlatformViewProxy.SetURI(this, uri, tag || null);
    else LOGE('Empty URI is not valid');
  }

  override SetText(_text?: string | null): void {}

  override SetFormattedText(_text: string, _format: string): void {}
}

export function declareHyperlinkFunctions(): void {
  PlatformViewProxy.DeclareFunction(Hyperlink, 'SetURI', 'java.lang.String, java.lang.String');
}
