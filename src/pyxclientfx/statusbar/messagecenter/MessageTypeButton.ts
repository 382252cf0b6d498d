import { Button } from '../../controls/buttons/Button';
import type { PackedColor } from '../../core/colors';
import { ButtonState, FontWeight, HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { View } from '../../views/View';
import type { ViewDescription } from '../../views/ViewDescription';

/** The height of a tab, as a multiple of its text size. */
export const TAB_HEIGHT_FACTOR = 1.6;

/** A tab of the message centre, underlined while it is active. */
export class MessageTypeButton extends Button {
  private m_activeButtonStripe = new View();

  constructor(label?: string, tooltip?: string) {
    super();
    const { Body } = PlatformTextSizes.Current;
    if (label) this.SetLabel(label);
    this.SetHeight(Body * TAB_HEIGHT_FACTOR);
    this.m_labelView?.SetTextSize(Body);
    this.m_labelView?.SetTextAlignment(HorizontalAlignment.Center);
    this.m_labelView?.SetTextVerticalAlignment(VerticalAlignment.Middle);
    this.SetBackgroundColor(ColorScheme.Current.ToolbarBackgroundColor);
    this._AddStripe();
    if (tooltip) this.SetTooltip(tooltip);
    this.OnApplyStyle((state) => this._StyleTab(state));
  }

  /** Returns false, and changes nothing, if there is no value. */
  SetInternalValue(value?: boolean): boolean {
    if (value === undefined) return false;
    this.SetActive(value);
    return true;
  }

  private _AddStripe(): void {
    const stripe = this.m_activeButtonStripe;
    stripe.SetHeight(2 * LayoutScheme.Current.TaskManager.ActiveToolStripThickness);
    stripe.AlignLeftToLeft(this);
    stripe.RightBottomCorner().Align(this.RightBottomCorner());
    stripe.SetDisablePointerEvents();
    this.AddView(stripe);
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'tab', isCurrent: false, isSelected: this.IsActive() };
  }

  /** A pressed tab has the focus by the time it becomes active, so a focused tab shows whether it is active. */
  private _StyleTab(state: ButtonState): true {
    const colors = ColorScheme.Current;
    const isPointedAt = state === ButtonState.Pressed || state === ButtonState.MouseOver;
    if (isPointedAt) this._Paint(colors.ActionButtonMouseOverStateIconColor);
    else if (state === ButtonState.Disabled) return true;
    else
      this._Paint(this.IsActive() ? colors.ActionButtonActiveStateIconColor : colors.ActionButtonNormalStateIconColor);
    return true;
  }

  private _Paint(color: PackedColor): void {
    this.m_labelView?.SetTextColor(color);
    this.m_labelView?.SetTextWeight(this.IsActive() ? FontWeight.Bold : FontWeight.Normal);
    this.m_activeButtonStripe.SetBackgroundColor(this.IsActive() ? color : ColorScheme.Transparent);
  }
}
