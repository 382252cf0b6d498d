/*
 * Provides the two kinds of square button that the compass panel and its keypad are made of. The
 * shared base class fixes size, corners, cursor and icon defaults and applies the style for each
 * state. For the background it asks the subclass, whose table is built anew on each call and so
 * follows the current colour scheme.
 */
import { Button } from '../../../controls/buttons/Button';
import type { PackedColor } from '../../../core/colors';
import { ButtonState, Cursor, HorizontalAlignment, VerticalAlignment } from '../../../core/enums';
import type { Path } from '../../../images/paths/Path';
import { ColorScheme } from '../../../theming/ColorScheme';

export const BUTTON_SIZE = 42;
export const CORNER_RADIUS = 4;
export const TEXT_SIZE = 14;
const ICON_SIZE = 24;
const DISABLED_OPACITY = 0.4;

/** A square button of the compass panel. The two kinds differ in their colours. */
abstract class SquareButton extends Button {
  constructor() {
    super();
    this.SetDimensions(BUTTON_SIZE, BUTTON_SIZE);
    this.SetCornerRadius(CORNER_RADIUS);
    this.SetCursor(Cursor.None);
  }

  /**
   * Height follows width: without sizes an icon is 24 by 24, and with a width of 30 alone it is 30
   * by 30.
   */
  override SetIcon(path: Path | string | null, color?: PackedColor, width = ICON_SIZE, height = width): void {
    super.SetIcon(path, color ?? ColorScheme.Current.VirtualMouseForeground, width, height);
  }

  override _OnApplyStyle(state: ButtonState): void {
    // Focus changes nothing, so opacity and background stay those of the state before.
    if (state === ButtonState.Focused) return;
    this.SetOpacity(state === ButtonState.Disabled ? DISABLED_OPACITY : 1);
    const background = this._GetBackgrounds()[state];
    // The test is for undefined and not for a falsy value, because a packed colour of 0 is a
    // colour too.
    if (background !== undefined) this.SetBackgroundColor(background);
  }

  /** A state without an entry keeps the background. */
  protected abstract _GetBackgrounds(): Partial<Record<ButtonState, PackedColor>>;
}

/** Dark, with a border and an active look: for locks and modes. */
export class RegularBVirtualMouseButton extends SquareButton {
  constructor() {
    super();
    this.SetBorderWidth(1);
    this.SetBorderColor(ColorScheme.Current.VirtualMouseBorder);
  }

  protected _GetBackgrounds() {
    const colors = ColorScheme.Current;
    return {
      [ButtonState.Disabled]: colors.RegularBVirtualMouseButton,
      [ButtonState.Normal]: colors.RegularBVirtualMouseButton,
      [ButtonState.Pressed]: colors.RegularBVirtualMouseButton_Pressed,
      [ButtonState.Active]: colors.RegularBVirtualMouseButton_Active,
    };
  }
}

/** Filled with the accent colour: for keys and rotations. */
export class RegularVirtualMouseButton extends SquareButton {
  override SetLabel(text?: string | null): void {
    super.SetLabel(text);
    // The label is styled after the base class has set the text, and is skipped if there is no
    // label view.
    const label = this.GetLabelView();
    label?.SetTextSize(TEXT_SIZE);
    label?.SetTextColor(ColorScheme.Current.VirtualMouseForeground);
    label?.SetTextAlignment(HorizontalAlignment.Center);
    label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
  }

  protected _GetBackgrounds() {
    const colors = ColorScheme.Current;
    return {
      [ButtonState.Disabled]: colors.RegularVirtualMouseButton,
      [ButtonState.Normal]: colors.RegularVirtualMouseButton,
      [ButtonState.Pressed]: colors.RegularVirtualMouseButton_Pressed,
    };
  }
}
