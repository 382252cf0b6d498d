/*
 * Builds the hub's ring from image views, octants and a two-layer label, and ties the octants to
 * the zones of the current stage. The constructor creates the views once; later changes reach them
 * through the array of octants, where an octant's position is also its index in the geometry
 * functions. When the stage changes, the octants are attached to its zones, refreshed, and freed
 * of pop-ups, in that order. OctantMarks drives the label: it sets the text for an index, shows
 * it, and hides it again when the mark goes.
 */
import { HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { uiContext } from '../../core/shared';
import { ImageView } from '../../images/ImageView';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { ZoneState } from '../enums';
import type { ZonesContainer } from '../grid/ZonesContainer';
import type { IConfigurableUiZone } from '../zones/IConfigurableUiZone';
import { endPopUp, HubOctant } from './HubOctant';
import { getCentreAngle, OCTANT_COUNT } from './octantGeometry';

const HubShadow = new PlatformResourcePath('hub/hub_shadow.png');
const HubCrosshairs = new PlatformResourcePath('hub/hub_crosshairs.png');

/** The visible part of the hub: a ring of eight octants, with the hovered octant's label over its centre. */
export class HubRadialControl extends ContainerView {
  m_hubOctants: HubOctant[];
  private m_hubShadow: ImageView;
  private m_hubCrosshairs: ImageView;
  /** The label's background, which also draws the shadow of its text. */
  private m_hubLabelShadow: TextView;
  m_hubLabel: TextView;

  /**
   * The constructor pushes into this array and never creates it, so it must exist by the time the
   * base constructor returns.
   */
  override _InitFields(): void {
    super._InitFields();
    this.m_hubOctants = [];
  }

  constructor() {
    super();
    const { HubContainerWidth, HubContainerHeight } = LayoutScheme.Current;
    this.SetDimensions(HubContainerWidth, HubContainerHeight);
    this.m_hubShadow = new ImageView();
    this.m_hubShadow.SetPath(HubShadow);
    this.m_hubShadow.SetDimensions(HubContainerWidth, HubContainerHeight);
    this.m_hubShadow.Midpoint().Align(this.Midpoint());
    this.AddView(this.m_hubShadow);
    // Octants must be pushed in index order, because GetOctant and _AttachZones take the array
    // position for the octant's index.
    for (let index = 0; index < OCTANT_COUNT; index++) this.m_hubOctants.push(new HubOctant(this, index));
    this._AddCrosshairs();
    this._AddLabel();
  }

  private _AddCrosshairs(): void {
    const { HubContainerWidth, HubContainerHeight, HubCrosshairsSize } = LayoutScheme.Current;
    this.m_hubCrosshairs = new ImageView();
    this.m_hubCrosshairs.SetPath(HubCrosshairs);
    this.m_hubCrosshairs.SetDimensions(HubCrosshairsSize, HubCrosshairsSize);
    // Centres the image, then adds the same fractions as getOctantPosition does for the buttons.
    // With a hub 300 wide and high and crosshairs of 40, left is 130.5 and top is 130.15.
    this.m_hubCrosshairs.AlignLeftToLeft(this, (HubContainerWidth - HubCrosshairsSize) / 2 + 0.5);
    this.m_hubCrosshairs.AlignTopToTop(this, (HubContainerHeight - HubCrosshairsSize) / 2 + 0.15);
    this.AddView(this.m_hubCrosshairs);
  }

  private _AddLabel(): void {
    const { HubLabelShadowColor, HubLabelBackgroundColor, HubLabelForegroundColor } = ColorScheme.Current;
    const { HubContextMenuShadowXOffset, HubContextMenuShadowYOffset, HubLabelOpacity } = LayoutScheme.Current;
    // This view is added before the foreground text because it carries the opaque part of the
    // label, its background; added later, it would cover that text.
    this.m_hubLabelShadow = this._AddText(
      HubLabelShadowColor,
      HubContextMenuShadowXOffset,
      HubContextMenuShadowYOffset,
    );
    this.m_hubLabelShadow.SetBackgroundColor(HubLabelBackgroundColor);
    this.m_hubLabelShadow.SetOpacity(HubLabelOpacity);
    this.m_hubLabel = this._AddText(HubLabelForegroundColor, 0, 0);
    this.HideHubLabel();
  }

  private _AddText(color: number, x: number, y: number): TextView {
    const { HubContainerHeight, HubLabelBottomOffsetFromCenter, HubLabelHeight, ...sizes } = LayoutScheme.Current;
    const context = uiContext();
    // Only Android needs the padding multiplied by the display density: a padding of 8 at density
    // 2 becomes 16 there and stays 8 elsewhere.
    const padding = sizes.HubLabelTextPadding * (context.IsAndroidPlatform() ? context.DeviceScreenDisplayDensity : 1);
    // The desktop host leaves some room beside a text by itself.
    const [left, right] = context.IsWpfPlatform() ? [padding - 2, padding - 6] : [padding, padding];
    const text = new TextView();
    text.SetHeight(HubLabelHeight);
    text.GetWidthFromPlatformTarget();
    text.SetCornerRadius(sizes.HubLabelCornerRadius);
    text.SetTextSize(sizes.HubLabelTextSize);
    text.SetTextColor(color);
    text.SetTextAlignment(HorizontalAlignment.Center);
    text.SetTextVerticalAlignment(VerticalAlignment.Middle);
    // The shadow's offset goes into the padding, so both views share one placement. With a padding
    // of 10 and x = 1, the sides get 9 and 4 on WPF, 11 and 10 elsewhere.
    text.SetTextPadding(left + x, y, right, 0);
    text.TopEdgeMidpoint().Align(this.TopEdgeMidpoint());
    // Puts the label's bottom edge the configured distance above the hub's centre. For a height of
    // 300, an offset of 10 and a label of 24, the inset is 150 - 10 - 24 = 116, and the label ends
    // at 140.
    text.SetTopInset(HubContainerHeight / 2 - HubLabelBottomOffsetFromCenter - HubLabelHeight);
    this.AddView(text);
    return text;
  }

  override _OnHide(): void {
    this.HideHubLabel();
  }

  /**
   * Expects an index from 0 to 7. NO_OCTANT would give undefined, so OctantMarks tests for it
   * before it calls this.
   */
  GetOctant(index: number): HubOctant {
    return this.m_hubOctants[index];
  }

  /** Returns -1 when no octant represents the zone. */
  GetZoneOctantIndex(zone: IConfigurableUiZone): number {
    return this.m_hubOctants.findIndex((octant) => octant.GetZone() === zone);
  }

  /** Attaches the octants to the zones of another stage. */
  _AttachZones(zones: ZonesContainer | null): void {
    // The angle ties an index to a direction: if octant 0 has its left edge at 292.5, index 0
    // gives 315 and index 1 gives 360 % 360 = 0.
    this.m_hubOctants.forEach((octant, index) => void octant.AttachZone(getCentreAngle(index), zones));
    this.OnZoneStateChanged();
    // A zone that was popped up when the stage closed has lost its position, and no outside press would dismiss it.
    this.EndPopUps();
  }

  /** Asks the host to dismiss all popped-up zones, even those that have no widgets left. */
  EndPopUps(): void {
    // Octants in a merged zone stand for that zone, so it can occur several times here. The Set
    // below reduces it to one, and the host gets one request for it instead of one per octant.
    const zones = this.m_hubOctants.map((octant) => octant.GetZone()?.GetParentMergedZone() ?? octant.GetZone());
    for (const zone of new Set(zones)) if (zone?.GetCurrentState() === ZoneState.Popup) endPopUp(zone);
  }

  OnZoneStateChanged(): void {
    for (const octant of this.m_hubOctants) octant.OnZoneStateChanged();
  }

  /**
   * The two views must get the same text, or the shadow would no longer match. Their width follows
   * the text, hence the new layout. This doesn't make the label visible.
   */
  SetHubLabel(index: number): void {
    for (const view of [this.m_hubLabelShadow, this.m_hubLabel]) {
      view.SetText(this.GetOctant(index).GetLabel());
      view.RequestSystemViewLayout();
    }
  }
  ShowHubLabel(): void {
    this.m_hubLabelShadow.Show();
    this.m_hubLabel.Show();
  }
  HideHubLabel(): void {
    this.m_hubLabelShadow.Hide();
    this.m_hubLabel.Hide();
  }
}
