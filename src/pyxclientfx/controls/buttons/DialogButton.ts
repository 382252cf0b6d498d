import type { PackedColor } from '../../core/colors';
import { ButtonState, Cursor, HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { ResourcePath } from '../../images/paths/ResourcePath';
import type { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { Button } from './Button';

/** A labelled button at the foot of a dialog, with a background and a label colour for each state. */
export class DialogButton extends Button {
  /** True while the button styles itself. */
  private m_applyingStyle: boolean;
  private m_enabledToolTip: string | null;
  private m_disabledToolTip: string | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_applyingStyle = false;
    this.m_enabledToolTip = null;
    this.m_disabledToolTip = null;
  }

  constructor() {
    super();
    this.SetCornerRadius(LayoutScheme.Current.DialogButtonCornerRadius);
  }

  SetButtonLabel(text: string): void {
    this.SetLabel(text);
    this.m_labelView?.SetTextSize(PlatformTextSizes.Current.Body);
    if (!this.m_applyingStyle) this.UpdateStyle();
  }

  /** Shows an icon from the app's resources; a name without an extension refers to a PNG file. */
  SetIconButton(iconName: string, width?: number, height?: number, color?: PackedColor): void {
    const fileName = iconName.includes('.') ? iconName : `${iconName}.png`;
    this.SetIcon(new ResourcePath(fileName), color || ColorScheme.Current.DialogButtonText, width, height);
  }

  /** Takes effect at the next state change. The disabled tooltip defaults to the normal one. */
  SetButtonToolTip(tooltip?: string | null, disabledTooltip?: string | null): void {
    if (tooltip) this.m_enabledToolTip = tooltip;
    if (disabledTooltip || tooltip) this.m_disabledToolTip = disabledTooltip || tooltip || null;
  }

  /** Gaining focus does not change the button's appearance. */
  override _OnApplyStyle(state: ButtonState): void {
    if (state === ButtonState.Focused) return;
    this.m_applyingStyle = true;
    try {
      if (state === ButtonState.Disabled) this._ApplyDisabledStyle();
      else this._ApplyEnabledStyle(state);
    } finally {
      this.m_applyingStyle = false;
    }
  }

  private _ApplyDisabledStyle(): void {
    const { DialogButtonDisabled, DialogButtonDisabledText } = ColorScheme.Current;
    this.SetCursor(Cursor.Default);
    this.SetBackgroundColor(DialogButtonDisabled);
    this.m_labelView?.SetTextColor(DialogButtonDisabledText);
    this.SetTooltip(this.m_disabledToolTip ?? this.m_enabledToolTip);
  }

  private _ApplyEnabledStyle(state: ButtonState): void {
    const { DialogButtonBackground, DialogButtonHover, DialogButtonPressed, DialogButtonText } = ColorScheme.Current;
    this.SetCursor(Cursor.Pointer);
    if (state === ButtonState.Normal) this.SetBackgroundColor(DialogButtonBackground);
    else if (state === ButtonState.MouseOver) this.SetBackgroundColor(DialogButtonHover);
    else this.SetBackgroundColor(DialogButtonPressed);
    this.m_labelView?.SetTextColor(DialogButtonText);
    this.SetTooltip(this.m_enabledToolTip);
  }

  /** A label without an icon is centred. */
  override _AlignLabel(label: TextView): void {
    super._AlignLabel(label);
    label.SetTextAlignment(HorizontalAlignment.Center);
    label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label.Midpoint().Align(this.Midpoint());
  }
}
