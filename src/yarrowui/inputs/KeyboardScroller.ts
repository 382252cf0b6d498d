import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LOGE } from '../../pyxclientfx/core/log';
import type { View } from '../../pyxclientfx/views/View';
import { GetDeviceScreenHeight } from '../helpers/device';

/** The field reports its focus just after the keyboard shows. */
const FOCUS_DELAY_MS = 5;

interface ScrollingView {
  GetScrollOffset(): number;
  ScrollToVerticalOffset(offset: number): void;
}

interface EditedField {
  field: View | null;
  scroller: ScrollingView | null | undefined;
}

/** Scrolls a view so that the field that is being edited stays above the on-screen keyboard, and back afterwards. */
export class KeyboardScroller {
  /** The offset before the keyboard made the view scroll. */
  scrolledFrom: number | null = null;

  constructor(
    private readonly m_owner: { readonly Lifetime: Lifetime },
    private readonly m_find: () => EditedField,
    private readonly m_margin = 0,
  ) {}

  OnKeyboardShow(width: number, height: number): void {
    // A device that is held sideways reports the two sizes the other way round.
    this.m_owner.Lifetime.Delay(FOCUS_DELAY_MS, () => this._Reveal(Math.min(width, height)));
  }

  OnKeyboardHide(): void {
    const { field, scroller } = this.m_find();
    if (field && this.scrolledFrom !== null) scroller?.ScrollToVerticalOffset(this.scrolledFrom);
    this.scrolledFrom = null;
  }

  private _Reveal(keyboardHeight: number): void {
    const { field, scroller } = this.m_find();
    if (!field) LOGE('no selected input');
    if (!field || !scroller) return;
    const bottom = field.GetTopPosition() + field.GetHeight() + this.m_margin;
    const available = GetDeviceScreenHeight() - keyboardHeight;
    const offset = scroller.GetScrollOffset();
    if (available >= bottom - offset) return;
    this.scrolledFrom = offset;
    scroller.ScrollToVerticalOffset(bottom - available);
  }
}
