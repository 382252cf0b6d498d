import { LOGE } from '../../pyxclientfx/core/log';
import { uiContext } from '../../yarrowui/core/uiContext';
import type { FormBuilder } from '../FormBuilder';

/** The time that the input's focus and layout get to settle. */
const SETTLING_DELAY = 5;

/** Scrolls the form so that the text control being edited stays above the soft keyboard. */
export class KeyboardScroller {
  /** The root panel's offset before the keyboard made it scroll. */
  m_scrolledFrom: number | null = null;

  constructor(private readonly m_builder: FormBuilder) {}

  OnKeyboardShow(width: number, height: number): void {
    this.m_builder.Lifetime.Delay(SETTLING_DELAY, () => this._RevealInput(Math.min(width, height)));
  }

  OnKeyboardHide(): void {
    const input = this.m_builder.m_selectedInput;
    if (!input || input.DontResetScroll || this.m_scrolledFrom === null) return;
    this.m_builder.GetRootPanel()?.ScrollToVerticalOffset(this.m_scrolledFrom);
    this.m_scrolledFrom = null;
  }

  private _RevealInput(keyboardHeight: number): void {
    const input = this.m_builder.m_selectedInput;
    const panel = this.m_builder.GetRootPanel();
    if (!input) LOGE('no selected input');
    if (!input || !panel) return;
    const bottom = input.GetTopPosition() + input.GetHeight();
    const space = uiContext().GetDeviceScreenHeight() - keyboardHeight;
    const offset = panel.GetScrollOffset();
    if (space >= bottom - offset) return;
    this.m_scrolledFrom = offset;
    panel.ScrollToVerticalOffset(bottom - space);
  }
}
