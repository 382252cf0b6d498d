import { Cursor } from '../core/enums';
import { LOGD, LOGE } from '../core/log';
import { DraggablePositionControl } from '../views/dragging/DraggablePositionControl';
import type { View } from '../views/View';

/** The methods that a control calls on the popup it drags: to prepare a move or resize, and to clean up afterwards. */
export interface DragProtocol {
  controlName: string;
  cursor: Cursor;
  prepare: 'PrepareForMove' | 'PrepareForResize';
  cleanUp: 'CleanupAfterMove' | 'CleanupAfterResize';
}

/** Any view can host such a control: the operations are looked up by name. */
type DragHost = View &
  Partial<Record<DragProtocol['prepare'], (control: View) => void> & Record<DragProtocol['cleanUp'], () => void>>;

/** A part of a popup by which the user drags the whole popup, or one side of it. */
export abstract class PopupDragControl extends DraggablePositionControl {
  /** The parent that was notified of the current drag. */
  private m_dragHost: DragHost | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_dragHost = null;
    this.m_reportDeltaFromLastPosition = false;
  }

  abstract _GetProtocol(): DragProtocol;
  /** Records the parent's frame at the start of the drag. */
  abstract _ReadParent(parent: View): void;

  override TrackXCoordinateChanges(): boolean {
    return true;
  }
  override TrackYCoordinateChanges(): boolean {
    return true;
  }

  override OnPointerEnter(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerEnter(x, y, pointerId, isTouch);
    this.SetCursor(this._GetProtocol().cursor);
    return false;
  }

  override OnPointerLeave(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerLeave(x, y, pointerId, isTouch);
    this.SetCursor(Cursor.Pointer);
    return false;
  }

  override OnPointerDown(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerDown(x, y, pointerId, isTouch);
    const { controlName, cursor, prepare } = this._GetProtocol();
    if (isTouch) this.SetCursor(cursor);
    const parent = this.m_parent as DragHost | null;
    this.m_dragHost = parent;
    if (!parent?.[prepare]) {
      this._LogMissing(`${controlName}.OnPointerDown`, prepare);
      return false;
    }
    parent[prepare](this);
    this._ReadParent(parent);
    return true;
  }

  override OnPointerUp(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    this._CleanUpParent();
    return super.OnPointerUp(x, y, pointerId, isTouch);
  }

  /** The parent cleans up however the drag ends. */
  override CancelDrag(resetCursor?: boolean): void {
    super.CancelDrag(resetCursor);
    this._CleanUpParent();
  }

  private _CleanUpParent(): void {
    const parent = this.m_dragHost;
    if (!parent) return;
    this.m_dragHost = null;
    const { controlName, cleanUp } = this._GetProtocol();
    if (!parent[cleanUp]) {
      this._LogMissing(`${controlName}.OnPointerUp`, cleanUp);
      return;
    }
    LOGD(`${controlName} OnPointerUp - Calling parentContainer's ${cleanUp} method`);
    parent[cleanUp]();
  }

  private _LogMissing(place: string, operation: string): void {
    LOGE(`ERROR: [${place}] Resize control must have a parent container that implements ${operation}`);
  }
}
