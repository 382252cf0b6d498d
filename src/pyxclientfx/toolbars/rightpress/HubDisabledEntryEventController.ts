/*
 * Shows the toolbar as soon as a long press is recognised, at the last known pointer position. The
 * long press arrives without a pointer id, so the id is remembered when a button or finger goes
 * down and forgotten on release. While the press lasts, m_isPointerDown keeps the space key from
 * opening the toolbar again.
 */
import type { View } from '../../views/View';
import { EntryEventController, MIDDLE_BUTTON } from './EntryEventController';
import type { Point } from './entryZone';
import type { RightPressToolbar } from './RightPressToolbar';

const NO_POINTER = -1;

/** For a stage without a hub: a long press shows the toolbar at once. */
export class HubDisabledEntryEventController extends EntryEventController {
  private m_lastDownPointerId = NO_POINTER;

  OnEntryViewLongPress(entryView: View, toolbar: RightPressToolbar): boolean {
    // A blocked long press still counts as handled.
    if (this.m_blockLongPress) return true;
    toolbar.ShowToolbar(this.m_pointer.x, this.m_pointer.y);
    this._EndViewportPress(entryView, this.m_lastDownPointerId, false);
    this.m_isPointerDown = true;
    return true;
  }

  OnEntryViewPointerUp(): boolean {
    if (!this.m_press.AcceptUp()) return true;
    this.m_isPointerDown = false;
    this.m_lastDownPointerId = NO_POINTER;
    return true;
  }

  override OnEntryViewSecondaryMouseButtonDown(
    toolbar: RightPressToolbar,
    x: number,
    y: number,
    pointerId: number,
  ): boolean {
    // The base class skips _BeginPress for the middle button, so the id and position are recorded
    // here for that case.
    this.m_lastDownPointerId = pointerId;
    this.m_pointer = { x, y };
    return super.OnEntryViewSecondaryMouseButtonDown(toolbar, x, y, pointerId);
  }

  OnEntryViewSecondaryMouseButtonUp(_toolbar: RightPressToolbar, _x: number, _y: number, pointerId: number): boolean {
    // Releasing the middle button does not end a long press made with another one.
    if (pointerId !== MIDDLE_BUTTON) this.m_isPointerDown = false;
    this.m_lastDownPointerId = NO_POINTER;
    return true;
  }

  protected override _BeginPress(
    toolbar: RightPressToolbar,
    point: Point,
    pointerId: number,
    allowsLongPress: boolean,
  ): void {
    this.m_lastDownPointerId = pointerId;
    super._BeginPress(toolbar, point, pointerId, allowsLongPress);
  }
}
