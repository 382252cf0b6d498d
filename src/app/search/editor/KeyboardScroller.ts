import type { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { LOGE } from '../../../pyxclientfx/core/log';
import type { View } from '../../../pyxclientfx/views/View';
import { GetDeviceScreenHeight } from '../../../yarrowui/helpers/device';

/** The field reports its focus just after the keyboard shows. */
const FOCUS_DELAY_MS = 5;
const FIELD_MARGIN = 10;

interface ScrollingList {
  GetScrollOffset(): number;
  ScrollToVerticalOffset(offset: number): void;
}

/** Scrolls a list so that the field that is being edited stays above the on-screen keyboard, and back afterwards. */
export class KeyboardScroller {
  /** The list's offset before it was scrolled for the keyboard. */
  scrolledFrom: number | null = null;
  private m_input: View | null = null;

  constructor(
    private readonly m_lifetime: Lifetime,
    private readonly m_list: ScrollingList,
  ) {}

  /** The field that took the focus last, unless it has been destroyed. */
  get selectedInput(): View | null {
    return this.m_input?.Lifetime.IsEnded ? null : this.m_input;
  }

  set selectedInput(input: View | null) {
    this.m_input = input;
  }

  OnKeyboardShow(width: number, height: number): void {
    // A device that is held sideways reports the two sizes the other way round.
    this.m_lifetime.Delay(FOCUS_DELAY_MS, () => this._Reveal(Math.min(width, height)));
  }

  OnKeyboardHide(): void {
    if (this.selectedInput && this.scrolledFrom !== null) this.m_list.ScrollToVerticalOffset(this.scrolledFrom);
    this.scrolledFrom = null;
  }

  private _Reveal(keyboardHeight: number): void {
    const input = this.selectedInput;
    if (!input) {
      LOGE('no selected input');
      return;
    }
    const bottom = input.GetTopPosition() + input.GetHeight() + FIELD_MARGIN;
    const available = GetDeviceScreenHeight() - keyboardHeight;
    const offset = this.m_list.GetScrollOffset();
    if (available >= bottom - offset) return;
    this.scrolledFrom = offset;
    this.m_list.ScrollToVerticalOffset(bottom - available);
  }
}
