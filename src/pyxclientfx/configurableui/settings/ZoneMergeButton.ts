import { Button, type PressedHandler } from '../../controls/buttons/Button';
import type { PackedColor } from '../../core/colors';
import { isDesktopDevice } from '../../core/contexts/isDesktopDevice';
import { ButtonState, Direction } from '../../core/enums';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import { IconView } from '../../images/IconView';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { AdjacentZoneHelper } from '../grid/AdjacentZoneHelper';
import type { ZoneCell } from '../grid/ZoneCell';
import { ZoneHelper } from '../grid/ZoneHelper';
import { zoneStrings } from '../strings';
import { WidgetIcons } from '../widgets/decorationIcons';
import type { ConfigurableUiMergedZone } from '../zones/ConfigurableUiMergedZone';
import type { ConfigurableUiZone } from '../zones/ConfigurableUiZone';
import { isMergedZone } from '../zones/guards';
import type { ZoneMergeControl } from './ZoneMergeControl';

export type MergeableZone = ConfigurableUiZone | ConfigurableUiMergedZone;

const DIRECTIONS = [Direction.Left, Direction.Right, Direction.Up, Direction.Down];

/** Represents one zone in the merge control: the active zone, a neighbour that can merge with it, or any other. */
export class ZoneMergeButton extends ContainerView implements ZoneCell {
  m_zone: MergeableZone;
  private m_container: ZoneMergeControl;
  m_button: Button;
  m_arrowIcon: IconView | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_arrowIcon = null;
  }

  constructor(zone: MergeableZone, container: ZoneMergeControl) {
    super();
    this.m_zone = zone;
    this.m_container = container;
    // A merged zone reaches over the cells beside this one.
    PlatformViewProxy.SetClipChildren(this, false);
    const wrapper = this._CreateWrapper();
    this.m_button = this._CreateButton(wrapper);
    wrapper.AddView(this.m_button);
    this.AddView(wrapper);
    if (!this.IsMergeTarget()) return;
    this.ShowArrowIcon();
    this._ShowZoneIcon(WidgetIcons.AddZone, ColorScheme.Current.ZoneMergeForeground);
  }

  /** Covers all cells of the zone. */
  private _CreateWrapper(): ContainerView {
    const wrapper = new ContainerView();
    const width = -100 * this.GetColumnSpan();
    const height = -100 * this.GetRowSpan();
    wrapper.LeftTopCorner().Align(this.LeftTopCorner());
    wrapper.RightBottomCorner().Align(this.LeftTopCorner(), width, true, height, true);
    return wrapper;
  }

  private _CreateButton(wrapper: ContainerView): Button {
    const button = new Button();
    button.SetCornerRadius(LayoutScheme.Current.ZoneMergeButtonCornerRadius);
    button.SetBackgroundColor(ColorScheme.Current.ZoneMergeBackground);
    this._AlignWithin(wrapper, button);
    // Styled before it is disabled, so that it is never dimmed like other buttons.
    this.m_button = button;
    button.OnApplyStyle((state) => this.OnApplyButtonStyle(state));
    button.OnPressed(() => this.OnButtonPressed());
    button.SetActive(this.IsActiveZone());
    button.SetEnabled(this.IsActiveZone() || this.IsMergeTarget());
    this._NameButton(button);
    return button;
  }

  /** Most zones are shown only for orientation, which doesn't concern the keyboard and screen readers. */
  private _NameButton(button: Button): void {
    const { TOOLTIP_MergeZones, TOOLTIP_SplitZones } = zoneStrings.Texts;
    if (this.IsMergeTarget()) {
      button.SetTooltip(TOOLTIP_MergeZones);
    } else if (this._IsActiveMergedZone()) {
      button.SetTooltip(TOOLTIP_SplitZones);
    } else {
      button.SetFocusable(false);
      button._Describe = () => ({});
    }
  }

  /** Leaves as much room at the control's edge, within its border, as there is between two buttons. */
  private _AlignWithin(wrapper: ContainerView, button: Button): void {
    const { ZoneMergeControlPadding, ZoneMergeControlBorderSize } = LayoutScheme.Current;
    const inner = ZoneMergeControlPadding / 2;
    const outer = 2 * inner + ZoneMergeControlBorderSize;
    button.AlignLeftToLeft(wrapper, ZoneHelper.IsInLeftColumn(this.m_zone) ? outer : inner);
    button.AlignTopToTop(wrapper, ZoneHelper.IsInTopRow(this.m_zone) ? outer : inner);
    button.AlignRightToRight(wrapper, ZoneHelper.IsInRightColumn(this.m_zone) ? outer : inner);
    button.AlignBottomToBottom(wrapper, ZoneHelper.IsInBottomRow(this.m_zone) ? outer : inner);
  }

  // The button's place in the control mirrors its zone's place in the stage

  GetColumnIndex(): number {
    return this.m_zone.GetColumnIndex();
  }
  GetRowIndex(): number {
    return this.m_zone.GetRowIndex();
  }
  GetColumnSpan(): number {
    return this.m_zone.GetColumnSpan();
  }
  GetRowSpan(): number {
    return this.m_zone.GetRowSpan();
  }
  GetLocation(): string {
    return this.m_zone.GetLocation();
  }
  GetContainer(): ZoneMergeControl {
    return this.m_container;
  }
  AllowsMerging(): boolean {
    return isMergedZone(this.m_zone) ? this.m_zone.AllowsMerging() : true;
  }

  // Role

  public GetActiveZone(): MergeableZone {
    return this.m_container.GetActiveZone();
  }
  private IsActiveZone(): boolean {
    return this.m_zone === this.GetActiveZone();
  }
  /** Whether the active zone can merge with this one. */
  IsMergeTarget(): boolean {
    return (
      this.m_zone.AllowsMerging() && AdjacentZoneHelper.AreZonesAdjacentForMerge(this.GetActiveZone(), this.m_zone)
    );
  }
  private _IsActiveMergedZone(): boolean {
    return this.IsActiveZone() && isMergedZone(this.m_zone);
  }

  // Appearance

  /** Returns whether the default button style is applied afterwards. */
  private OnApplyButtonStyle(state: ButtonState): boolean {
    const colors = ColorScheme.Current;
    switch (state) {
      case ButtonState.Active:
        this.m_button.SetBackgroundColor(colors.ZoneMergeActiveBackground);
        if (this._IsActiveMergedZone()) this._ShowZoneIcon(WidgetIcons.RemoveZone, colors.ZoneSplitActiveForeground);
        else this.HideIcon();
        return true;
      case ButtonState.Normal:
        this.m_button.SetBackgroundColor(colors.ZoneMergeBackground);
        if (this.IsMergeTarget()) this._ShowZoneIcon(WidgetIcons.AddZone, colors.ZoneMergeForeground);
        else this.HideIcon();
        return true;
      case ButtonState.MouseOver:
        if (this._IsActiveMergedZone()) this._ShowSplitHover();
        else if (this.IsMergeTarget()) this._ShowZoneIcon(WidgetIcons.AddZone, colors.ZoneMergeHoverForeground);
        return true;
      case ButtonState.Pressed:
        if (this._IsActiveMergedZone()) this._ShowSplitPress();
        else if (this.IsMergeTarget()) this._ShowMergePress();
        return true;
      case ButtonState.Disabled:
        this.m_button.SetBackgroundColor(colors.ZoneMergeDisabledBackground);
        this.HideIcon();
        return false;
      default:
        return false;
    }
  }

  private _ShowSplitHover(): void {
    this.m_button.SetBackgroundColor(ColorScheme.Current.ZoneSplitHoverBackground);
    this._ShowZoneIcon(WidgetIcons.RemoveZone, ColorScheme.Current.ZoneSplitHoverForeground);
  }

  /** Without a mouse there is no hover, so the hover colours first appear on the press. */
  private _ShowSplitPress(): void {
    if (isDesktopDevice()) this.m_button.SetBackgroundColor(ColorScheme.Current.ZoneSplitPressBackground);
    else this._ShowSplitHover();
  }

  private _ShowMergePress(): void {
    this.m_button.SetBackgroundColor(ColorScheme.Current.ZoneMergeActiveBackground);
    this._ShowZoneIcon(WidgetIcons.AddZone, ColorScheme.Current.ZoneMergeActiveForeground);
  }

  private _ShowZoneIcon(icon: string, color: PackedColor): void {
    this.SetIcon(icon, color, LayoutScheme.Current.ZoneMergeButtonIconSize);
  }

  /** Hides the icon but not the arrow. */
  private HideIcon(): void {
    this.m_button.GetIconView()?.Hide();
  }

  /** Shows a framework icon; the arrow takes its colour too. */
  SetIcon(icon: string, color: PackedColor, size: number): void {
    this.m_button.SetIcon(new PlatformResourcePath(icon), color, size);
    this.m_button.GetIconView()?.Show();
    this.m_arrowIcon?.SetIconColor(color);
  }

  /** Adds an arrow that points to the active zone. `SetIcon` gives it its colour. */
  private ShowArrowIcon(): void {
    const arrow = new IconView();
    arrow.SetPath(new PlatformResourcePath(WidgetIcons.ZoneArrow));
    const { ZoneMergeButtonArrowSize } = LayoutScheme.Current;
    arrow.SetDimensions(ZoneMergeButtonArrowSize, ZoneMergeButtonArrowSize);
    this._PlaceArrow(arrow);
    this.m_arrowIcon = arrow;
    this.AddView(arrow);
  }

  private _PlaceArrow(arrow: IconView): void {
    switch (this.GetMergeTargetDirection()) {
      case Direction.Down:
        arrow.BottomEdgeMidpoint().Align(this.m_button.BottomEdgeMidpoint());
        break;
      case Direction.Up:
        arrow.SetRotation(180);
        arrow.TopEdgeMidpoint().Align(this.m_button.TopEdgeMidpoint());
        break;
      case Direction.Left:
        arrow.SetRotation(90);
        arrow.LeftEdgeMidpoint().Align(this.m_button.LeftEdgeMidpoint());
        break;
      case Direction.Right:
        arrow.SetRotation(270);
        arrow.RightEdgeMidpoint().Align(this.m_button.RightEdgeMidpoint());
        break;
    }
  }

  /** On which side of this zone the active one lies. */
  private GetMergeTargetDirection(): Direction {
    const activeZone = this.GetActiveZone();
    const leadsToIt = (direction: Direction) =>
      AdjacentZoneHelper.GetAdjacentZone(this.m_zone, direction) === activeZone;
    return DIRECTIONS.find(leadsToIt) ?? Direction.None;
  }

  // Pressing

  /** Replaces what a press does. */
  OnPressed(handler: PressedHandler): void {
    this.m_button.OnPressed(handler);
  }

  /** Asks the host to merge or unmerge the zones; the resulting change recreates the merge control. */
  OnButtonPressed(): void {
    if (this.IsActiveZone()) {
      if (isMergedZone(this.m_zone)) this.m_zone.Unmerge();
    } else if (this.IsMergeTarget()) {
      this.GetActiveZone().GetContainer().MergeZones(this.GetActiveZone(), this.m_zone);
    }
  }
}
