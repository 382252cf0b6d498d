import type { KeyEvent } from '../../core/input/KeyEvent';
import { uiContext } from '../../core/shared';
import { ALMOST_TRANSPARENT } from '../../theming/almostTransparent';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { noteClosableView } from '../../views/helpers/closableViews';
import { alignEdges } from '../../views/helpers/edges';
import { View } from '../../views/View';
import { ConfigurableUiEvent, ZoneState } from '../enums';
import { ZoneHelper } from '../grid/ZoneHelper';
import { getItemManager } from '../items/itemManager';
import type { Stage } from '../items/Stage';
import type { ConfigurableUiMergedZone } from '../zones/ConfigurableUiMergedZone';
import type { ConfigurableUiZone } from '../zones/ConfigurableUiZone';
import type { IConfigurableUiZone } from '../zones/IConfigurableUiZone';
import type { HubOctant } from './HubOctant';
import { HubRadialControl } from './HubRadialControl';
import { OctantMarks } from './OctantMarks';
import { getOctantToward, NO_OCTANT } from './octantGeometry';
import { OctantState } from './octantLooks';

const NO_POINTER = -1;

/**
 * The radial menu of a stage, on a layer that covers the whole stage. It pops up the zone of the octant that the user
 * chooses, and stays behind that zone to catch the press that dismisses it.
 *
 * A docked hub works like a menu: the user presses its buttons. A free hub works like a gesture: any point of the stage
 * chooses the octant in its direction, until the first release docks the hub.
 */
export class HubOverlay extends ContainerView {
  m_hubRadialControl: HubRadialControl;
  /** Callers set this to ignore the next pointer move. */
  m_blockMove: boolean;
  /** Callers set this to ignore the release of the secondary button. */
  m_blockRightMouse: boolean;
  m_hubNotDocked: boolean;
  private m_pointerDownInsideHub: boolean;
  /** Whether the last tested point was off the hub. A button's hit area is then smaller, which gives hysteresis. */
  private m_offHoveredZone: boolean;
  private m_enterKeyDown: boolean;
  private m_isTouch: boolean;
  private m_isPointerDown: boolean;
  /** True while Escape cancels a press. */
  private m_escape: boolean;
  // A press and its release may arrive twice: from the host, and from a view that forwards them.
  private m_isDownOnce: boolean;
  private m_isUpOnce: boolean;
  private m_lastDownPointerId: number;
  private m_marks: OctantMarks;
  /** The octant whose zone is popped up, or has been requested to pop up. */
  m_popUpOctantIndex: number;
  /** The user closed the hub before the host had popped the chosen zone up. */
  private m_isPopUpCancelled: boolean;
  m_hubCenter: { x: number; y: number };
  private m_pointer: { x: number; y: number };
  private m_lastWidth: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_blockMove = false;
    this.m_blockRightMouse = false;
    this.m_hubNotDocked = false;
    this.m_pointerDownInsideHub = false;
    this.m_offHoveredZone = false;
    this.m_enterKeyDown = false;
    this.m_isTouch = true;
    this.m_isPointerDown = false;
    this.m_escape = false;
    this.m_isDownOnce = false;
    this.m_isUpOnce = false;
    this.m_lastDownPointerId = NO_POINTER;
    this.m_popUpOctantIndex = NO_OCTANT;
    this.m_isPopUpCancelled = false;
    this.m_hubCenter = { x: 0, y: 0 };
    this.m_pointer = { x: 0, y: 0 };
    this.m_lastWidth = 0;
  }

  constructor() {
    super();
    this.SetBackgroundColor(ALMOST_TRANSPARENT);
    this.SetFocusable(true);
    this._AddRadialControl();
    this.Hide();
    this.RequestLayoutChangedCallback();
    this.Lifetime.Listen(getItemManager(), ConfigurableUiEvent.ZoneStateChanged, (zone) => this._OnZonesChanged(zone));
    this.Lifetime.Listen(getItemManager(), ConfigurableUiEvent.ZoneUnmerging, (mergedZone, activeZone) =>
      this._OnZoneUnmerging(mergedZone, activeZone),
    );
  }

  /** The radial control's insets, once set, give the position of the hub's centre. */
  private _AddRadialControl(): void {
    const { HubContainerWidth, HubContainerHeight } = LayoutScheme.Current;
    this.m_hubRadialControl = new HubRadialControl();
    this.m_marks = new OctantMarks(this.m_hubRadialControl);
    this.m_hubRadialControl.AlignLeftToLeft(this);
    this.m_hubRadialControl.AlignTopToTop(this);
    this.m_hubRadialControl.SetLeftOffset(-HubContainerWidth / 2);
    this.m_hubRadialControl.SetTopOffset(-HubContainerHeight / 2);
    this.m_hubRadialControl.SetDisablePointerEvents();
    this.AddView(this.m_hubRadialControl);
  }

  /** Covers the screen to which it is added. */
  override OnSetParent(): void {
    super.OnSetParent();
    alignEdges(this, this.GetParent()!);
  }

  /** Switches to the zones of another stage. Any popped-up zone stays with the previous stage. */
  OnStageChanged(stage: Stage): void {
    this._Leave();
    this.m_hubRadialControl._AttachZones(stage.GetZones());
  }

  // Opening and closing

  /** Shows the hub around a point. With `reposition` it keeps clear of the stage's edges. */
  Open(x: number, y: number, docked = true, reposition = docked): void {
    this.TranslateHub(x, y, docked, reposition);
    this.Show();
  }

  /** Hides the hub, or dismisses the popped-up zone; the overlay then hides once the zone has left the popup state. */
  Close(): void {
    if (this._GetOctant(this.m_popUpOctantIndex)?.IsPopUp()) {
      this.DismissPopUpZone();
      return;
    }
    // Don't wait for a popup that has lost its widgets or that the host has not opened yet.
    if (this.HasPopUpZone()) {
      this.m_hubRadialControl.EndPopUps();
      this.m_isPopUpCancelled = true;
    }
    this._Leave();
  }

  /** Uncovers the stage, whatever state the zone is in. */
  private _Leave(): void {
    this.m_popUpOctantIndex = NO_OCTANT;
    this.Hide();
  }

  public TranslateHub(x: number, y: number, docked: boolean, reposition: boolean): void {
    // The screen already has a size even if the overlay has never been shown.
    const screen = this.GetParent() ?? this;
    this.m_hubCenter = reposition
      ? { x: keepInside(x, screen.GetWidth()), y: keepInside(y, screen.GetHeight()) }
      : { x, y };
    this.m_hubRadialControl.SetLeftInset(this.m_hubCenter.x);
    this.m_hubRadialControl.SetTopInset(this.m_hubCenter.y);
    this.m_hubNotDocked = !docked;
  }

  override _OnShow(): void {
    // Widgets come and go without a change of their zone's state.
    this.m_hubRadialControl.OnZoneStateChanged();
    this.m_hubRadialControl.Show();
    View.SetFocusedView(this);
    this.BringToFront();
    this._BeClosable();
  }

  /** Also from within the popped-up zone, which by itself would close to its tabs, not to its former state. */
  private _BeClosable(): void {
    noteClosableView(this, () => this.Close());
  }

  override _OnHide(): void {
    const content = getItemManager().Frontstage()?.GetActiveContent();
    if (content) View.SetFocusedView(content);
    this.m_marks.Unhover();
    this.m_marks.Unfocus();
    this.m_blockRightMouse = true;
    // The release of a held key or pointer may now go to another view.
    this.m_enterKeyDown = false;
    this.m_isPointerDown = false;
    this.m_isDownOnce = false;
  }

  /**
   * After a resize the hub would no longer be where the user opened it. A popped-up zone stays while only the height
   * changes: then the on-screen keyboard has opened for one of its fields, or closed.
   */
  override OnLayoutChanged(_left: number, _top: number, width: number, _height: number): void {
    if (!this.HasPopUpZone() || width !== this.m_lastWidth) this.Close();
    this.m_lastWidth = width;
  }

  // The popped-up zone

  HasPopUpZone(): boolean {
    return this.m_popUpOctantIndex !== NO_OCTANT;
  }
  /** Also true for an octant without a zone. */
  public HasHoveredOctant(): boolean {
    return this.m_marks.Hovered !== NO_OCTANT;
  }
  public HasFocusedOctant(): boolean {
    return this.m_marks.Focused !== NO_OCTANT;
  }

  /** Replaces the hub with an octant's zone, once the host has agreed. */
  PopUpZone(index: number): void {
    this.m_hubRadialControl.Hide();
    const previous = this.m_popUpOctantIndex;
    this.m_popUpOctantIndex = index;
    this.m_isPopUpCancelled = false;
    const { x, y } = this.m_hubCenter;
    const isAsked = this.m_hubRadialControl.GetOctant(index).PopUpZone(x, y, () => this._OnRefused(index));
    if (!isAsked) this.m_popUpOctantIndex = previous;
  }

  /** Asks for the state that the popped-up zone had before. */
  DismissPopUpZone(): void {
    const index = this.m_popUpOctantIndex;
    this._GetOctant(index)?.DismissPopUpZone(() => this._OnRefused(index));
  }

  /** The host refused, so no zone state change will follow that would hide the overlay. */
  private _OnRefused(index: number): void {
    if (!this.__destroyed && index === this.m_popUpOctantIndex) this._Leave();
  }

  public _OnZonesChanged(zone: IConfigurableUiZone): boolean {
    const octant = this._GetOctant(this.m_popUpOctantIndex);
    if (octant?._Follows(zone)) {
      if (octant.IsPopUp()) this._BeClosable();
      else this._Leave();
    }
    if (this.m_isPopUpCancelled && zone.GetCurrentState() === ZoneState.Popup) {
      this.m_isPopUpCancelled = false;
      this.m_hubRadialControl.EndPopUps();
    }
    this.m_hubRadialControl.OnZoneStateChanged();
    return false;
  }

  /** Of the members of a merged zone, the active one stays popped up. */
  public _OnZoneUnmerging(mergedZone: ConfigurableUiMergedZone, activeZone: ConfigurableUiZone | null): boolean {
    const zone = this._GetOctant(this.m_popUpOctantIndex)?.GetZone();
    if (zone && activeZone && zone !== activeZone && ZoneHelper.IsZoneInMergedZone(zone, mergedZone)) {
      this.m_popUpOctantIndex = this.m_hubRadialControl.GetZoneOctantIndex(activeZone);
    }
    return false;
  }

  // Octants

  /** The octant in the direction of a point. */
  GetOctantIndex(x: number, y: number): number {
    return getOctantToward(x - this.m_hubCenter.x, y - this.m_hubCenter.y);
  }

  /** Whether a point is too far out to choose an octant: neither on the disc of the hub nor on a button. */
  IsOffHoveredZone(x: number, y: number): boolean {
    if (this.m_hubNotDocked) return false;
    const { HubRadius, HubContainerWidth, HubContainerHeight, ...sizes } = LayoutScheme.Current;
    const fromCenter = { x: x - this.m_hubCenter.x, y: y - this.m_hubCenter.y };
    const octant = this.m_hubRadialControl.GetOctant(this.GetOctantIndex(x, y));
    const distance = octant.GetDistanceFromButtonCenter(
      fromCenter.x + HubContainerWidth / 2,
      fromCenter.y + HubContainerHeight / 2,
    );
    const buttonSize = this.m_offHoveredZone ? sizes.HubButtonNormalSize : sizes.HubButtonHoveredSize;
    this.m_offHoveredZone = Math.hypot(fromCenter.x, fromCenter.y) > HubRadius && distance > buttonSize / 2;
    return this.m_offHoveredZone;
  }

  private _GetOctant(index: number): HubOctant | undefined {
    return this.m_hubRadialControl.GetOctant(index);
  }

  /** Pops an octant's zone up, if there is something to pop up. */
  private _Choose(index: number): void {
    const octant = this._GetOctant(index);
    if (!octant || octant.IsEmpty()) return;
    octant.SetState(OctantState.Normal);
    this.PopUpZone(index);
  }

  private _HideUnlessPoppedUp(): void {
    if (!this.HasPopUpZone()) this.Hide();
  }

  // Pointers. All positions are in the coordinates of the stage's screen.

  override OnPointerMove(x: number, y: number, _pointerId: number, _isTouch: boolean): boolean {
    this.m_pointer = { x, y };
    if (this.m_enterKeyDown || !this.m_hubRadialControl.IsVisible()) return true;
    if (this.m_blockMove) {
      this.m_blockMove = false;
    } else if (this.IsOffHoveredZone(x, y)) {
      this.m_marks.Unhover();
    } else {
      this.m_marks.Unfocus();
      this.m_marks.Hover(this.GetOctantIndex(x, y), this.m_isPointerDown);
    }
    return true;
  }

  override OnPointerDown(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    if (this.m_isDownOnce) return true;
    this.m_isDownOnce = true;
    this.m_isUpOnce = false;
    this.m_isTouch = isTouch;
    this.m_isPointerDown = true;
    this.m_lastDownPointerId = pointerId;
    if (!this.m_hubRadialControl.IsVisible()) return true;
    if (!this.IsOffHoveredZone(x, y)) {
      this.m_pointerDownInsideHub = true;
      const index = this.m_marks.Hovered === NO_OCTANT ? this.GetOctantIndex(x, y) : this.m_marks.Hovered;
      const octant = this.m_hubRadialControl.GetOctant(index);
      if (!octant.IsEmpty()) octant.SetState(OctantState.Pressed);
    }
    this._OnPointerMove(x, y, pointerId, false, isTouch);
    return true;
  }

  /** Uses the position of the last move, because a release may come without one. */
  override OnPointerUp(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    if (this.m_isUpOnce) return true;
    this.m_isUpOnce = true;
    this._EndPress();
    if (!this.m_hubRadialControl.IsVisible()) this.Close();
    else if (!this.m_enterKeyDown && !this.m_escape) this._ReleaseOnHub();
    return true;
  }

  private _ReleaseOnHub(): void {
    const isOff = this.IsOffHoveredZone(this.m_pointer.x, this.m_pointer.y);
    if (!isOff) this._Choose(this.m_marks.Hovered);
    // A press that was dragged off the hub chooses nothing, and leaves it open for another.
    if (!isOff || !this.m_pointerDownInsideHub) this._HideUnlessPoppedUp();
    this.m_pointerDownInsideHub = false;
    this.m_hubNotDocked = false;
  }

  private _EndPress(): void {
    this.m_isDownOnce = false;
    this.m_isPointerDown = false;
    this.m_lastDownPointerId = NO_POINTER;
  }

  /** The system cancelled the press, so it chooses nothing. */
  override OnPointerCancel(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    this._EndPress();
    this.m_pointerDownInsideHub = false;
    this.m_marks.Unhover();
    return true;
  }

  override OnSecondaryMouseButtonDownWpf(_x: number, _y: number, pointerId: number): boolean {
    this.m_isPointerDown = true;
    this.m_lastDownPointerId = pointerId;
    return true;
  }

  override OnSecondaryMouseButtonUpWpf(_x: number, _y: number, _pointerId: number): boolean {
    this.m_isPointerDown = false;
    this.m_lastDownPointerId = NO_POINTER;
    if (this.m_enterKeyDown || this.m_blockRightMouse) return true;
    this._Choose(this.m_marks.Hovered);
    this._HideUnlessPoppedUp();
    this.m_blockRightMouse = true;
    this.m_hubNotDocked = false;
    return true;
  }

  // Keys

  override OnKeyDown(event: KeyEvent): boolean {
    const { Tab, Enter, Escape } = uiContext().Keyboard.KeyCodes;
    // From here, Tab leads into the popped-up zone, which is in front of this view.
    if (event.Code === Tab && !this.m_hubRadialControl.IsVisible()) return false;
    if (event.Code === Tab) this._OnTabDown();
    else if (event.Code === Enter) this._OnEnterDown();
    else if (event.Code === Escape) this._OnEscapeDown();
    else return false;
    return true;
  }

  override OnKeyUp(event: KeyEvent): boolean {
    if (event.Code !== uiContext().Keyboard.KeyCodes.Enter) return false;
    if (this.m_marks.Focused === NO_OCTANT || !this.m_hubRadialControl.IsVisible()) return true;
    this._Choose(this.m_marks.Focused);
    this._HideUnlessPoppedUp();
    this.m_enterKeyDown = false;
    return true;
  }

  private _OnTabDown(): void {
    if (!this.m_enterKeyDown && !this.m_isPointerDown) this.m_marks.FocusNext();
  }

  private _OnEnterDown(): void {
    if (this.m_marks.Focused === NO_OCTANT || !this.m_hubRadialControl.IsVisible()) return;
    this.m_hubRadialControl.GetOctant(this.m_marks.Focused).SetState(OctantState.Pressed);
    this.m_enterKeyDown = true;
  }

  private _OnEscapeDown(): void {
    if (this.m_isPointerDown) {
      this.m_escape = true;
      this._OnPointerUp(this.m_pointer.x, this.m_pointer.y, this.m_lastDownPointerId, false, this.m_isTouch);
      this.m_escape = false;
    }
    if (this.m_enterKeyDown) this._GetOctant(this.m_marks.Focused)?.OnZoneStateChanged();
    this.Close();
    this.m_enterKeyDown = false;
    this.m_pointerDownInsideHub = false;
    this.m_hubNotDocked = false;
  }
}

/** Clamps a position along one axis so that the hub stays inside the stage. */
function keepInside(position: number, length: number): number {
  const { HubContainerRadius, HubContextMenuMargin } = LayoutScheme.Current;
  const boundary = HubContainerRadius + HubContextMenuMargin;
  return Math.max(boundary, Math.min(position, length - boundary));
}
