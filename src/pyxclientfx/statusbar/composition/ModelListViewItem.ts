/*
 * Draws a row that behaves as a check box: the label, the icon and an optional stripe take their
 * colours from two facts, whether the row is active and whether it is pointed at. The row does not
 * switch itself; its owner sets the active state. Each style change lets the base class style the
 * row first and then replaces the colours.
 */
import { Button } from '../../controls/buttons/Button';
import { ButtonState, VerticalAlignment } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformColors } from '../../theming/PlatformColors';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { View } from '../../views/View';
import type { ViewDescription } from '../../views/ViewDescription';

const STRIPE_INSET = 2;

/** A row of the model picker. It is active while its model is displayed. */
export class ModelListViewItem extends Button {
  private m_normalIconColor = ColorScheme.Current.StatusBarButtonForegroundColor;
  private m_mouseOverIconColor = ColorScheme.Current.StatusBarButtonIconColor_MouseOver;
  private m_activeIconColor = PlatformColors.Accent.Base;
  private m_activeButtonStripe: View | null = null;

  constructor(showActiveButtonBar: boolean) {
    super();
    this.SetLabel('');
    this.m_labelView?.SetLeftOffset(LayoutScheme.Current.SmallMargin);
    this.m_labelView?.SetTextVerticalAlignment(VerticalAlignment.Middle);
    this.m_labelView?.SetTextSize(PlatformTextSizes.Current.Body);
    this.SetConsumePointerEvents(true);
    if (showActiveButtonBar) this._AddStripe();
    // Comes last, because the colour fields and the stripe are set only after super() has
    // returned.
    this.UpdateStyle();
  }

  /** A focused row shows whether it is active, or switching it with the keyboard would have no visible effect. */
  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    // A disabled row keeps the look that the base class gave it.
    if (state === ButtonState.Disabled) return;
    const isPointedAt = state === ButtonState.Pressed || state === ButtonState.MouseOver;
    const restingColor = this.IsActive() ? this.m_activeIconColor : this.m_normalIconColor;
    const color = isPointedAt ? this.m_mouseOverIconColor : restingColor;
    this.m_labelView?.SetTextColor(color);
    this.m_iconView?.SetIconColor(color);
    // The stripe stays in place and turns transparent while the row is inactive. An active row at
    // rest has it in the accent colour, and under the pointer in the mouse-over colour.
    this.m_activeButtonStripe?.SetBackgroundColor(this.IsActive() ? color : ColorScheme.Transparent);
  }

  override _Describe(): ViewDescription {
    // The active state is reported as the checked state, so isCurrent is set to false over the
    // base class's value.
    return { ...super._Describe(), role: 'checkbox', isCurrent: false, isChecked: this.IsActive() };
  }

  private _AddStripe(): void {
    const { ActiveToolStripThickness, GroupPanelButtonCornerRadius } = LayoutScheme.Current.TaskManager;
    const stripe = new View();
    stripe.SetWidth(ActiveToolStripThickness);
    stripe.LeftTopCorner().Align(this.LeftTopCorner(), STRIPE_INSET);
    stripe.AlignBottomToBottom(this, GroupPanelButtonCornerRadius);
    // The stripe lies over the row, and a press on it has to count as a press on the row.
    stripe.SetDisablePointerEvents();
    this.m_activeButtonStripe = stripe;
    this.AddView(stripe);
  }
}
