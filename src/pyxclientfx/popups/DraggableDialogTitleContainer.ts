/*
 * Moves a dialog by adding the pointer's displacement to the position the dialog had when the
 * press began. On a press the base class first calls the parent's `PrepareForMove` and then
 * `_ReadParent`, so the recorded position is the explicit one that `OnDragging` goes on to change.
 */
import { Cursor } from '../core/enums';
import type { View } from '../views/View';
import { type DragProtocol, PopupDragControl } from './PopupDragControl';

const PROTOCOL: DragProtocol = {
  controlName: 'DraggableDialogTitleContainer',
  cursor: Cursor.Move,
  prepare: 'PrepareForMove',
  cleanUp: 'CleanupAfterMove',
};

/** The title bar of a movable dialog: the dialog follows it. */
export class DraggableDialogTitleContainer extends PopupDragControl {
  static override readonly ViewType: number = 40;

  /** The parent's position when the move began. */
  private m_initialX: number;
  private m_initialY: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_initialX = 40;
    this.m_initialY = 40;
  }

  constructor() {
    super();
    this.SetCursor(Cursor.Pointer);
  }

  override _GetProtocol(): DragProtocol {
    return PROTOCOL;
  }

  override _ReadParent(parent: View): void {
    this.m_initialX = parent.GetXPosition();
    this.m_initialY = parent.GetYPosition();
  }

  /**
   * Both deltas count from the press: from a left position of 100, deltas of 30 and then 50 give
   * 130 and then 150.
   */
  override OnDragging(_x: number, _y: number, deltaX: number, deltaY: number): boolean {
    if (!this.m_parent) return false;
    this.m_parent.SetLeftPosition(this.m_initialX + deltaX);
    this.m_parent.SetTopPosition(this.m_initialY + deltaY);
    return true;
  }
}
