/*
 * Both views hand their base class a text with a single link over all of it, and they differ in
 * how a press finds that link.
 */
import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { ClickableTextViewMethods } from '../../../src/pyxclientfx/text/ClickableTextView';
import type { HyperlinkMethods } from '../../../src/pyxclientfx/text/Hyperlink';
import { PortableUiTextView } from './PortableUiTextView';

/** A link that shows its address. */
export class PortableUiHyperlink extends PortableUiTextView implements NativeViewOf<HyperlinkMethods> {
  View_SetURI(uri: string, _tag: string | null): void {
    this.setContent(uri, [linkOver(uri, uri)]);
  }
}

/** A text that is one link, wherever in the view it is pressed. */
export class PortableUiClickableTextView extends PortableUiTextView implements NativeViewOf<ClickableTextViewMethods> {
  /**
   * Takes no position into account, so a press beside the words finds the link too.
   */
  override findLink(): string | null {
    return this.firstLink;
  }

  View_SetClickableText(text: string): void {
    this.setContent(text, [linkOver(text, text)]);
  }
}

function linkOver(text: string, uri: string) {
  // The range always starts at 0: a text of 12 characters gives 0 to 12.
  return { startpos: 0, endpos: text.length, transforms: [{ type: 'hyperlink', uri }] };
}
