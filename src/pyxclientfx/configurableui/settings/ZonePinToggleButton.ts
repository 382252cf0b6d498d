/*
 * Builds a labelled icon button whose colours depend on its state. The constructor takes sizes and
 * text settings from the current layout scheme and registers a style callback. That callback picks
 * the background for a state and hands the matching text, icon and shadow colours to one shared
 * method.
 */
import { ShadowIconButton } from '../../controls/buttons/ShadowIconButton';
import type { PackedColor } from '../../core/colors';
import { ButtonState, HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';

/** One half of the bar that shows whether a zone is pinned. */
export class ZonePinToggleButton extends ShadowIconButton {
  /**
   * Kept because the icon is set again, with new colours, on each restyle.
   */
  private m_iconPath: PlatformResourcePath;

  constructor(label: string | undefined, icon: string) {
    const layout = LayoutScheme.Current;
    super(layout.ZoneSettingsIconShadowXOffset, layout.ZoneSettingsIconShadowYOffset);
    this.m_iconPath = new PlatformResourcePath(icon);
    this.SetDimensions(layout.ZonePinButtonWidth, layout.ZonePinButtonHeight);
    this.SetBorderWidth(layout.ZonePinButtonBorderSize);
    this.SetLabel(label);
    // Read after SetLabel, as the text settings below go to the label's own view.
    const text = this.GetLabelView()!;
    text.SetTextSize(layout.ZoneSettingsFontSize);
    text.SetTextAlignment(HorizontalAlignment.Center);
    text.SetTextVerticalAlignment(VerticalAlignment.Middle);
    this.OnApplyStyle((state) => this.OnApplyButtonStyle(state));
  }

  /** Replaces the style of other buttons: a disabled one is not dimmed. */
  private OnApplyButtonStyle(state: ButtonState): false {
    // Looked up on each call, so a restyle uses the scheme that is current then.
    const colors = ColorScheme.Current;
    const { ZoneSettingsIconShadow, ZoneSettingsIconColor } = colors;
    switch (state) {
      // A selected half and one being pressed look the same.
      case ButtonState.Active:
      case ButtonState.Pressed:
        this.SetBackgroundColor(colors.ZonePinButtonActiveBackground);
        this._ShowContent(colors.ZonePinButtonActiveForeground, ZoneSettingsIconShadow);
        break;
      case ButtonState.MouseOver:
        this.SetBackgroundColor(colors.ZonePinButtonHoverBackground);
        this._ShowContent(colors.ZonePinButtonHoverForeground, ZoneSettingsIconShadow);
        break;
      case ButtonState.Disabled:
        this.SetBackgroundColor(colors.ZonePinButtonDisabledBackground);
        this._ShowContent(colors.ZonePinButtonDisabledForeground, ZoneSettingsIconColor);
        break;
      case ButtonState.Normal:
        this.SetBackgroundColor(colors.ZonePinButtonBackground);
        this._ShowContent(colors.ZonePinButtonForeground, ZoneSettingsIconColor);
        break;
      // Other states, such as focus, keep the background that is there. After MouseOver the hover
      // background would stay, while label and icon take their normal colours.
      default:
        this._ShowContent(colors.ZonePinButtonForeground, ZoneSettingsIconColor);
    }
    return false;
  }

  private _ShowContent(color: PackedColor, shadow: PackedColor): void {
    this.SetBorderColor(ColorScheme.Current.ZonePinButtonBorder);
    // The label view may be missing here; the icon is still coloured.
    this.GetLabelView()?.SetTextColor(color);
    this.SetIcon(this.m_iconPath, color, shadow, LayoutScheme.Current.ZonePinButtonIconSize);
  }
}
