import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import { uiContext } from '../../core/shared';
import { IconView } from '../../images/IconView';
import { ImageView } from '../../images/ImageView';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { View } from '../../views/View';
import type { ViewDescription } from '../../views/ViewDescription';
import { ZoneState } from '../enums';
import type { ZonesContainer } from '../grid/ZonesContainer';
import { getItemManager } from '../items/itemManager';
import type { ConfigurableUiZone } from '../zones/ConfigurableUiZone';
import { isZone } from '../zones/guards';
import type { IConfigurableUiZone } from '../zones/IConfigurableUiZone';
import type { HubRadialControl } from './HubRadialControl';
import { getCell, getCentreAngle, getOctantPosition } from './octantGeometry';
import { BUTTON_LOOKS, type ButtonLook, OctantState, RING_IMAGES } from './octantLooks';

/** One of the hub's eight buttons with its part of the ring. It represents the zone that lies in its direction. */
export class HubOctant extends ContainerView {
  /** The text of the hub's label for this octant. */
  private m_label: string;
  private m_zone: ConfigurableUiZone | null;
  m_state: OctantState | null;
  private m_buttonContainer: ContainerView;
  m_button: View;
  private m_iconShadow: IconView;
  m_icon: IconView;
  private m_ring: ImageView;

  override _InitFields(): void {
    super._InitFields();
    this.m_label = '';
    this.m_zone = null;
    this.m_state = null;
  }

  constructor(radialControl: HubRadialControl, index: number) {
    super();
    const centreAngle = getCentreAngle(index);
    const { left, top } = getOctantPosition(centreAngle);
    const size = LayoutScheme.Current.HubButtonHoveredSize;
    this.SetDimensions(size, size);
    this.AlignLeftToLeft(radialControl, left);
    this.AlignTopToTop(radialControl, top);
    radialControl.AddView(this);
    this._AddButton(size);
    this._AddRing(radialControl, centreAngle);
    this.AttachZone(centreAngle);
    this.OnZoneStateChanged();
  }

  private _AddButton(size: number): void {
    const { HubContextMenuShadowXOffset, HubContextMenuShadowYOffset } = LayoutScheme.Current;
    this.m_buttonContainer = new ContainerView();
    this.m_buttonContainer.SetDimensions(size, size);
    this.m_buttonContainer.AlignLeftToLeft(this);
    this.m_buttonContainer.AlignTopToTop(this);
    this.AddView(this.m_buttonContainer);
    // The ring extends far beyond the button, and the button may overflow its square by a fraction of a pixel.
    for (const view of [this, this.m_buttonContainer]) PlatformViewProxy.SetClipChildren(view, false);

    this.m_button = new View();
    this.m_button.SetBorderWidth(2);
    this.m_button.Midpoint().Align(this.m_buttonContainer.Midpoint());
    this.m_buttonContainer.AddView(this.m_button);
    this.m_iconShadow = this._AddIcon(HubContextMenuShadowXOffset, HubContextMenuShadowYOffset);
    this.m_icon = this._AddIcon(0, 0);
  }

  private _AddIcon(x: number, y: number): IconView {
    const { HubButtonHoveredSize, HubContextMenuIconSize } = LayoutScheme.Current;
    const inset = (HubButtonHoveredSize - HubContextMenuIconSize) / 2;
    const icon = new IconView();
    icon.SetDimensions(HubContextMenuIconSize, HubContextMenuIconSize);
    icon.AlignLeftToLeft(this.m_buttonContainer, inset + x);
    icon.AlignTopToTop(this.m_buttonContainer, inset + y);
    this.m_buttonContainer.AddView(icon);
    return icon;
  }

  /** The image shows the top of the ring; it is rotated around the hub's centre. */
  private _AddRing(radialControl: HubRadialControl, centreAngle: number): void {
    const { HubContainerWidth, HubContainerHeight, HubRingWidth, HubRingHeight, HubRadius } = LayoutScheme.Current;
    const context = uiContext();
    const density = context.IsAndroidPlatform() ? context.DeviceScreenDisplayDensity : 1;
    const middle = HubContainerHeight / 2;
    this.m_ring = new ImageView();
    this.m_ring.SetDimensions(HubRingWidth, HubRingHeight);
    this.m_ring.AlignLeftToLeft(radialControl, (HubContainerWidth - HubRingWidth) / 2 + 0.5);
    const top = context.IsIosPlatform() ? middle - HubRingHeight / 2 : middle - HubRadius + 0.2;
    this.m_ring.AlignTopToTop(radialControl, top);
    this.m_ring.SetRotationAnchorPoint(0.5 * density, (HubRadius / HubRingHeight) * density);
    this.m_ring.SetRotation(centreAngle);
    this.m_ring.SetDisablePointerEvents();
    this.AddView(this.m_ring);
    this.m_ring.SendToBack();
  }

  // The zone

  /** Attaches the octant to the zone in a direction. The zones default to those of the active stage. */
  AttachZone(centreAngle: number, zones: ZonesContainer | null = getActiveZones()): void {
    const cell = getCell(centreAngle);
    // A member of a merged zone can be popped up by itself.
    const inCell = cell ? zones?.GetZone(...cell, true) : null;
    const zone = isZone(inCell) ? inCell : null;
    if (zone === this.m_zone) return;
    this.m_zone = zone;
    this.m_label = zone?.GetLabel() ?? '';
    const iconPath = zone?.GetIconPath() ?? null;
    this.m_icon.SetPath(iconPath);
    this.m_iconShadow.SetPath(iconPath);
  }

  GetLabel(): string {
    return this.m_label;
  }
  GetZone(): ConfigurableUiZone | null {
    return this.m_zone;
  }
  /** Whether there is nothing to pop up. A widget in the footer stays there. */
  IsEmpty(): boolean {
    return this.m_zone?.GetWidgetStack()?.IsEmpty() !== false;
  }
  IsPopUp(): boolean {
    return !this.IsEmpty() && this.m_zone?.GetCurrentState() === ZoneState.Popup;
  }
  /** Whether a zone's state applies to this octant: it is the octant's zone, or a merged zone that contains it. */
  _Follows(zone: IConfigurableUiZone): boolean {
    return zone === this.m_zone || (!!this.m_zone?.IsMerged() && zone === this.m_zone.GetParentMergedZone());
  }

  /** Asks the host to pop the zone up around a point of the stage; returns false when there is nothing to pop up. */
  PopUpZone(x: number, y: number, onRefused: (() => void) | null = null): boolean {
    const zone = this.m_zone;
    if (!zone || this.IsEmpty()) return false;
    const mergedStack = zone.GetParentMergedZone()?.GetWidgetStack();
    const stack = zone.GetWidgetStack();
    if (mergedStack && stack) {
      mergedStack._ChangeActiveStack(stack);
      // Widgets that were added while another member was active have never been active.
      if (!stack.GetActiveWidget()) mergedStack.ChangeActiveWidget(stack.GetWidgetAtIndex(0, 0));
    }
    zone.ChangeZoneState(ZoneState.Popup, x, y, false, onRefused);
    stack?.BringToFront();
    // A member's stack is inside the merged stack, which must also be in front of the overlay.
    mergedStack?.BringToFront();
    return true;
  }

  /** Asks the host for the state that the zone had before it popped up. */
  DismissPopUpZone(onRefused: (() => void) | null = null): void {
    if (this.m_zone && this.IsPopUp()) endPopUp(this.m_zone, onRefused);
  }

  // Appearance

  /** The overlay handles the press, but screen readers need to know what there is to press. */
  override _Describe(): ViewDescription {
    return this.IsEmpty() ? super._Describe() : { ...super._Describe(), role: 'button', name: this.m_label };
  }

  /** Shows whether there is something to pop up. */
  OnZoneStateChanged(): void {
    this.SetState(this.IsEmpty() ? OctantState.Disabled : OctantState.Normal);
  }

  SetState(state: OctantState): void {
    if (state === this.m_state) return;
    this.m_state = state;
    this.m_ring.SetPath(RING_IMAGES[state]);
    if (state === OctantState.Disabled) {
      this.m_buttonContainer.Hide();
      return;
    }
    this._ShowButton(BUTTON_LOOKS[state]);
    if (state !== OctantState.Focused) this.m_buttonContainer.Show();
  }

  private _ShowButton({ isLarge, border, fill, icon, iconShadow }: ButtonLook): void {
    const { HubButtonHoveredSize, HubButtonNormalSize } = LayoutScheme.Current;
    const diameter = isLarge ? HubButtonHoveredSize : HubButtonNormalSize;
    this.m_button.SetDimensions(diameter, diameter);
    this.m_button.SetCornerRadius(diameter / 2);
    this.m_button.SetBorderColor(border);
    this.m_button.SetBackgroundGradient(fill);
    this.m_icon.SetIconColor(icon);
    this.m_iconShadow.SetIconColor(iconShadow);
  }

  /** How far a point of the radial control is from the middle of the button. */
  GetDistanceFromButtonCenter(x: number, y: number): number {
    const radius = LayoutScheme.Current.HubButtonHoveredSize / 2;
    return Math.hypot(x - this.GetLeftInset() - radius, y - this.GetTopInset() - radius);
  }
}

/** Asks the host for the state that a popped-up zone had before. */
export function endPopUp(zone: IConfigurableUiZone, onRefused: (() => void) | null = null): void {
  const previous = zone.GetPreviousState();
  // A zone whose previous state is also Popup would otherwise never close.
  const state = previous === ZoneState.Popup ? ZoneState.Minimized : previous;
  zone.ChangeZoneState(state, null, null, false, onRefused);
}

function getActiveZones(): ZonesContainer | null {
  return getItemManager().Frontstage()?.GetZones() ?? null;
}
