import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { RichTextBoxMethods } from '../../../src/yarrowui/native/PyxClientFxUiRichTextBoxView';
import { callRegistered } from '../../bridge/scripts';
import { PortableUiTextView } from './PortableUiTextView';
import { parseMarkup } from './richTextMarkup';

const DATA_LINK = 'pyxclientfx://sendjson?data=';

/** Marked-up text. Only links that carry data for the scripts can be followed. */
export class PyxClientFxUiRichTextBoxView extends PortableUiTextView implements NativeViewOf<RichTextBoxMethods> {
  /** Scripts cannot set it, and put a border around the box. */
  override padding = { left: 8, top: 6, right: 8, bottom: 6 };

  override pressLink(uri: string): void {
    if (uri.startsWith(DATA_LINK)) this.later(() => callRegistered(this.id, uri.slice(DATA_LINK.length)));
  }

  View_RichTextBoxSetText(markup: string): void {
    const { text, runs } = parseMarkup(markup ?? '');
    this.setContent(text, runs);
  }

  View_RichTextBoxSetTextSize(size: number): void {
    this.View_SetTextSize(size);
  }

  View_RichTextBoxSetTextColor(rgba: number): void {
    this.setTextColor((rgba << 24) | (rgba >>> 8));
  }
}
