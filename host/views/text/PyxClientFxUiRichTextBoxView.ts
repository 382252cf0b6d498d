import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { RichTextBoxMethods } from '../../../src/yarrowui/native/PyxClientFxUiRichTextBoxView';
import { callRegistered } from '../../bridge/scripts';
import { PortableUiTextView, type TextRun } from './PortableUiTextView';
import { parseMarkup } from './richTextMarkup';

const DATA_LINK = 'pyxclientfx://sendjson?data=';
const PRESS_KEYS = ['Enter', 'Return', 'Space'];

const uriOf = ({ transforms }: TextRun) => transforms.find(({ type }) => type === 'hyperlink')?.uri;

/** Marked-up text. Only links that carry data for the scripts can be followed. Tab walks them, Enter presses one. */
export class PyxClientFxUiRichTextBoxView extends PortableUiTextView implements NativeViewOf<RichTextBoxMethods> {
  /** Scripts cannot set it, and put a border around the box. */
  override padding = { left: 8, top: 6, right: 8, bottom: 6 };
  /** It survives a new text, so that the user goes on from the link that was pressed. */
  #linkIndex = 0;

  override get markedRun(): TextRun | undefined {
    return this.host.keyboard.marks(this) ? this.#links[this.#linkIndex] : undefined;
  }

  get #links(): TextRun[] {
    return this.runs.filter((run) => uriOf(run) !== undefined);
  }

  override keyPressed(key: string, isShiftDown = false): boolean {
    const isPress = PRESS_KEYS.includes(key);
    if (!isPress && key !== 'Tab') return false;
    const index = this.#linkIndex + (isPress ? 0 : isShiftDown ? -1 : 1);
    const link = this.#links[index];
    if (!link) return false;
    if (isPress) this.pressLink(uriOf(link)!);
    this.#linkIndex = index;
    this.host.keyboard.showFocus(true);
    this.looksChanged();
    return true;
  }

  override pressLink(uri: string): void {
    if (uri.startsWith(DATA_LINK)) this.later(() => callRegistered(this.id, uri.slice(DATA_LINK.length)));
  }

  View_RichTextBoxSetText(markup: string): void {
    const { text, runs } = parseMarkup(markup ?? '');
    // The same sentence with other values keeps its number of links.
    const formerCount = this.#links.length;
    this.setContent(text, runs);
    if (this.#links.length !== formerCount) this.#linkIndex = 0;
    this.isFocusable = this.hasLinks;
  }

  View_RichTextBoxSetTextSize(size: number): void {
    this.View_SetTextSize(size);
  }

  View_RichTextBoxSetTextColor(rgba: number): void {
    this.setTextColor((rgba << 24) | (rgba >>> 8));
  }
}
