import { sendWithoutReply } from '../../core/bridge/send';
import type { View } from '../../views/View';
import { PressLatch } from '../PressLatch';
import { isViewportControl } from '../viewports';
import type { Point } from './entryZone';
import type { RightPressToolbar } from './RightPressToolbar';

/** The id under which the desktop host reports the middle mouse button. */
export const MIDDLE_BUTTON = 1;

/**
 * Turns gestures on a stage's content into the opening of the right-press toolbar. Positions are those of the stage's
 * screen. Each operation returns true when it has handled the event.
 */
export abstract class EntryEventController {
  /** Only touches and the right mouse button may turn into a long press. */
  protected m_blockLongPress = true;
  /** True from a recognised long press until its end. */
  protected m_isPointerDown = false;
  protected m_pointer: Point = { x: 0, y: 0 };
  protected readonly m_press = new PressLatch();

  abstract OnEntryViewLongPress(entryView: View, toolbar: RightPressToolbar): boolean;
  abstract OnEntryViewPointerUp(
    toolbar: RightPressToolbar,
    x: number,
    y: number,
    pointerId: number,
    isTouch: boolean,
  ): boolean;
  abstract OnEntryViewSecondaryMouseButtonUp(
    toolbar: RightPressToolbar,
    x: number,
    y: number,
    pointerId: number,
  ): boolean;

  OnEntryViewPointerDown(
    toolbar: RightPressToolbar,
    x: number,
    y: number,
    pointerId: number,
    isTouch: boolean,
  ): boolean {
    if (this.m_press.AcceptDown()) this._BeginPress(toolbar, { x, y }, pointerId, isTouch);
    return true;
  }

  OnEntryViewPointerMove(
    _entryView: View,
    _toolbar: RightPressToolbar,
    x: number,
    y: number,
    _pointerId: number,
    _isTouch: boolean,
  ): boolean {
    this.m_pointer = { x, y };
    return true;
  }

  /** The system has taken the pointer away, and no release will follow. */
  OnEntryViewPointerCancel(): void {
    this.m_press.Reset();
    this.m_isPointerDown = false;
    this.m_blockLongPress = true;
  }

  OnEntryViewSecondaryMouseButtonDown(toolbar: RightPressToolbar, x: number, y: number, pointerId: number): boolean {
    if (pointerId === MIDDLE_BUTTON) this.m_blockLongPress = true;
    else this._BeginPress(toolbar, { x, y }, pointerId, true);
    return true;
  }

  OnEntryViewSpaceKeyUp(toolbar: RightPressToolbar): boolean {
    if (this.m_isPointerDown) return false;
    toolbar.ShowToolbar(this.m_pointer.x, this.m_pointer.y);
    return true;
  }

  protected _BeginPress(toolbar: RightPressToolbar, point: Point, _pointerId: number, allowsLongPress: boolean): void {
    this.m_pointer = point;
    this.m_blockLongPress = !allowsLongPress;
    toolbar.Hide();
  }

  /** Tells a viewport that its press is over, so that its tool does not go on beneath the menu. */
  protected _EndViewportPress(entryView: View, pointerId: number, isTouch: boolean): void {
    if (!isViewportControl(entryView)) return;
    const viewHandle = entryView.GetViewportHandle();
    sendWithoutReply('PyxClientFx.Message.ViewportPointerUp', { isTouch, ...this.m_pointer, pointerId, viewHandle });
  }
}

export type IEntryEventController = EntryEventController;
