import type { ViewContext } from '../core/contexts/ViewContext';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import type { View } from '../views/View';
import { FormattedTextView } from './FormattedTextView';

export interface ClickableTextViewMethods {
  SetClickableText(text: string): void;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends ClickableTextViewMethods {}
}

/** A text that looks like a link and reacts to a press as a whole. */
export class ClickableTextView extends FormattedTextView {
  static override readonly ViewType: number = 38;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiClickableTextView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiClickableTextView$PortableUiClickableTextViewProxy';

  constructor(
    viewType: number | null = ClickableTextView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = ClickableTextView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  override SetText(text?: string | null): void {
    PlatformViewProxy.SetClickableText(this, text ?? '');
  }

  override SetFormattedText(_text: string, _format: string): void {}

  /** Called for each press. */
  OnTextClicked(): void {}

  override OnHyperlinkPressed(_uri: string): void {
    this.OnTextClicked();
  }
}

export function declareClickableTextViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(ClickableTextView, 'SetClickableText', 'java.lang.String');
}
