/*
 * Follows a press through to either the toolbar or the hub. A recognised long press fixes the
 * ring's centre and sets m_isPointerDown; leaving the entry zone or showing the toolbar clears it.
 * While the hub is visible, moves and releases are passed on to it.
 */
import type { HubOverlay } from '../../configurableui/hub/HubOverlay';
import { shared } from '../../core/shared';
import type { View } from '../../views/View';
import { EntryEventController, MIDDLE_BUTTON } from './EntryEventController';
import { isInEntryZone, type Point } from './entryZone';
import type { RightPressToolbar } from './RightPressToolbar';

/**
 * For a stage with a hub: a long press shows a ring. A release inside it shows the toolbar; a drag out of it opens the
 * hub, which gets the rest of the drag.
 */
export class HubEnabledEntryEventController extends EntryEventController {
  private m_downLocation: Point = { x: 0, y: 0 };

  constructor(private readonly m_hub: HubOverlay) {
    super();
  }

  OnEntryViewLongPress(_entryView: View, toolbar: RightPressToolbar): boolean {
    if (this.m_blockLongPress) return true;
    toolbar.ShowEntryIndicatorRing(this.m_pointer.x, this.m_pointer.y);
    // The zone is centred where the pointer is when the long press is recognised, which may differ
    // from where it went down.
    this.m_downLocation = this.m_pointer;
    this.m_isPointerDown = true;
    return true;
  }

  override OnEntryViewPointerMove(
    entryView: View,
    toolbar: RightPressToolbar,
    x: number,
    y: number,
    pointerId: number,
    isTouch: boolean,
  ): boolean {
    this.m_pointer = { x, y };
    if (this.m_hub.IsVisible()) {
      this.m_hub._OnPointerMove(x, y, pointerId, false, isTouch);
    } else if (this.m_isPointerDown && !isInEntryZone(this.m_pointer, this.m_downLocation)) {
      // Cleared before the hub opens, so one press opens it once and its release no longer counts
      // as inside the ring.
      this.m_isPointerDown = false;
      // The desktop host sends the rest of the drag to the hub itself, so the entry view's press ends here.
      if (shared.s_context?.IsWpfPlatform()) {
        entryView._OnPointerUp(x, y, pointerId, false, isTouch);
        this._EndViewportPress(entryView, pointerId, isTouch);
      }
      // The hub is opened before it gets a pointer down of its own, which starts the drag there at
      // the current position.
      toolbar.OpenHub(false);
      this.m_hub._OnPointerDown(x, y, pointerId, false, isTouch);
    }
    return true;
  }

  OnEntryViewPointerUp(toolbar: RightPressToolbar, x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    if (!this.m_press.AcceptUp()) return true;
    // Both tests use the last tracked position, while the toolbar opens at the position of the
    // release.
    if (this.m_hub.IsVisible()) this.m_hub._OnPointerUp(this.m_pointer.x, this.m_pointer.y, pointerId, false, isTouch);
    else if (this._IsInRing(this.m_pointer)) this._ShowToolbar(toolbar, x, y);
    return true;
  }

  override OnEntryViewPointerCancel(): void {
    super.OnEntryViewPointerCancel();
    // The cancel event brings no pointer details, so the last position, id 0 and touch are passed
    // on.
    if (this.m_hub._IsPointerDown()) this.m_hub._OnPointerCancel(this.m_pointer.x, this.m_pointer.y, 0, false, true);
  }

  override OnEntryViewSecondaryMouseButtonDown(
    toolbar: RightPressToolbar,
    x: number,
    y: number,
    pointerId: number,
  ): boolean {
    super.OnEntryViewSecondaryMouseButtonDown(toolbar, x, y, pointerId);
    // Lifted on a right press and set again once its release has shown the toolbar.
    if (pointerId !== MIDDLE_BUTTON) this.m_hub.m_blockRightMouse = false;
    return true;
  }

  OnEntryViewSecondaryMouseButtonUp(toolbar: RightPressToolbar, x: number, y: number, pointerId: number): boolean {
    if (pointerId === MIDDLE_BUTTON || !this._IsInRing({ x, y })) return true;
    this._ShowToolbar(toolbar, x, y);
    this.m_hub.m_blockRightMouse = true;
    return true;
  }

  private _IsInRing(point: Point): boolean {
    // Without a recognised long press nothing is in the ring, so a plain click does not show the
    // toolbar.
    return this.m_isPointerDown && isInEntryZone(point, this.m_downLocation);
  }

  private _ShowToolbar(toolbar: RightPressToolbar, x: number, y: number): void {
    toolbar.ShowToolbar(x, y);
    // Ends the long press, so a second release event for it does not show the toolbar again.
    this.m_isPointerDown = false;
  }
}
