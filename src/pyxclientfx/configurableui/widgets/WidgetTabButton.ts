/*
 * Draws one tab and turns its tab state into a look. SetTabState is the entry point: it records
 * the state, maps it to the button's Active state, picks the icon size and restyles. Styling then
 * arrives in _OnApplyStyle, which sets the stripe, background and icon from the button state, with
 * the tab state deciding the resting background. Size, borders and the stripe's place come from
 * the tab layout controller, which reads GetTabState and so must format a tab again after its
 * state changes.
 */
import { ShadowIconButton } from '../../controls/buttons/ShadowIconButton';
import type { PackedColor } from '../../core/colors';
import { ButtonState } from '../../core/enums';
import type { Path } from '../../images/paths/Path';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { setShown } from '../../views/helpers/setShown';
import { View } from '../../views/View';
import type { ViewDescription } from '../../views/ViewDescription';
import { WidgetTabState } from './WidgetTabState';

/** The tab of a widget: its icon, and a stripe while the widget is the active one. */
export class WidgetTabButton extends ShadowIconButton {
  /**
   * Neighbouring tabs with different sections get the wider section spacing in AlignTab.
   */
  private m_section: number;
  private m_iconPath: Path | null;
  private m_activeStripe: View | null;
  private m_tabState: WidgetTabState;
  private m_iconWidth: number;
  private m_iconHeight: number;
  public m_iconColor: PackedColor;

  override _InitFields(): void {
    super._InitFields();
    // These nulls have to be in place before the first styling, because _OnApplyStyle tests
    // m_activeStripe to tell whether the parts exist.
    this.m_iconPath = null;
    this.m_activeStripe = null;
    this.m_tabState = WidgetTabState.Minimized;
  }

  /** The section is that of the stack to which the widget belongs. */
  constructor(section: number, iconPath: Path | null, toolTip: string) {
    const layout = LayoutScheme.Current;
    super(layout.WidgetTabIconShadowXOffset, layout.WidgetTabIconShadowYOffset);
    this.m_section = section;
    this.m_iconPath = iconPath;
    this.SetTooltip(toolTip);
    this.m_activeStripe = new View();
    // Half the width rounds the stripe's ends fully: a width of 4 gives a radius of 2.
    this.m_activeStripe.SetCornerRadius(layout.WidgetTabActiveStripWidth / 2);
    this.m_activeStripe.SetBackgroundColor(ColorScheme.Current.WidgetTabActiveIconColor);
    this.AddView(this.m_activeStripe);
    this.SetBorderColor(ColorScheme.Current.WidgetTabStrokeColor);
    this.SetHeight(layout.WidgetTabHeight);
    // Comes last because styling does nothing until the stripe exists, and it also gives the icon
    // its first size.
    this.SetTabState(WidgetTabState.Minimized);
  }

  override _Align(): void {
    if (this.m_iconPath) this.m_iconView?.Midpoint().Align(this.Midpoint());
  }

  SetTabState(state: WidgetTabState): void {
    this.m_tabState = state;
    if (state === WidgetTabState.Active) this._AddState(ButtonState.Active, true);
    else this._RemoveState(ButtonState.Active, true);
    const size = getIconSize(state);
    this.m_iconWidth = size;
    this.m_iconHeight = size;
    // Going from Minimized to Inactive leaves the Active state unset both times, yet background
    // and icon size differ, so the style is applied explicitly. The fields above must be set
    // first, since styling reads them.
    this.UpdateStyle();
  }

  /** The active tab keeps its look, whatever the pointer does. */
  override _GetButtonStatesPriorityList(): ButtonState[] {
    const { Active, Disabled, Pressed, MouseOver, Normal } = ButtonState;
    return [Active, Disabled, Pressed, MouseOver, Normal];
  }

  override _OnApplyStyle(state: ButtonState): void {
    // The base constructor styles the button before it has its parts.
    if (!this.m_activeStripe) return;
    setShown(this.m_activeStripe, state === ButtonState.Active);
    this.SetBackgroundColor(this._GetBackgroundColorOf(state));
    this.SetIconColor(getIconColor(state));
  }

  private _GetBackgroundColorOf(state: ButtonState): PackedColor {
    const colors = ColorScheme.Current;
    // A pressed tab previews the active background, even when minimized. Hovering changes only the
    // icon's colour, so MouseOver falls through to the resting backgrounds below.
    if (state === ButtonState.Active || state === ButtonState.Pressed) return colors.WidgetTabActiveBackgroundColor;
    if (this.m_tabState === WidgetTabState.Minimized) return colors.WidgetTabMinimizedBackgroundColor;
    return colors.WidgetTabInactiveBackgroundColor;
  }

  SetIconColor(color: PackedColor): void {
    // The colour is kept even for a tab without an icon, which has nothing more to draw.
    this.m_iconColor = color;
    if (!this.m_iconPath) return;
    const shadowColor = ColorScheme.Current.WidgetTabIconShadowColor;
    this.SetIcon(this.m_iconPath, color, shadowColor, this.m_iconWidth, this.m_iconHeight);
  }

  GetActiveStripe(): View {
    return this.m_activeStripe!;
  }
  GetSectionIndex(): number {
    return this.m_section;
  }
  GetTabState(): WidgetTabState {
    return this.m_tabState;
  }

  override _Describe(): ViewDescription {
    // The tab's own values follow the spread so that they override those of the base.
    return { ...super._Describe(), role: 'tab', isSelected: this.IsActive(), isCurrent: false };
  }
}

function getIconSize(state: WidgetTabState): number {
  const { WidgetTabActiveIconSize, WidgetTabInactiveIconSize, WidgetTabMinimizedIconSize } = LayoutScheme.Current;
  if (state === WidgetTabState.Active) return WidgetTabActiveIconSize;
  return state === WidgetTabState.Inactive ? WidgetTabInactiveIconSize : WidgetTabMinimizedIconSize;
}

function getIconColor(state: ButtonState): PackedColor {
  const colors = ColorScheme.Current;
  // Disabled and Normal share the inactive colour, as neither is matched here.
  if (state === ButtonState.Active) return colors.WidgetTabActiveIconColor;
  const isHovered = state === ButtonState.Pressed || state === ButtonState.MouseOver;
  return isHovered ? colors.WidgetTabHoverIconColor : colors.WidgetTabInactiveIconColor;
}
