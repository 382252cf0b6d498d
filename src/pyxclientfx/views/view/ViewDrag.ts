/*
 * Turns pointer moves into X and Y translations, so the layout position stays put while the drawn
 * view moves. Each setter clears the earlier drag, installs a handler if the drag is constrained
 * or captures the pointer, and then records the mode in `m_behaviorFlags`. During a drag,
 * `_DragTo` passes positions in shared layout coordinates to `_ApplyDraggingBehavior`, which reads
 * those flags to choose the axes. The installed handler pulls the translation back inside the
 * parent, and its result decides whether the event goes further. Both halves rely on cached
 * frames, hence the layout callbacks requested from the view and its parent.
 */
import type { View } from '../View';
import { DragFlag, hasBits } from './flags';
import type { PointerHook } from './ViewFields';
import { ViewPointer } from './ViewPointer';

/** Lets the user drag a view, by changing its translation. */
export class ViewDrag extends ViewPointer {
  IsDragOnPointerEventSet(): boolean {
    return hasBits(this.m_behaviorFlags, DragFlag.Free);
  }
  public IsDragAlongXAxisOnPointerEventSet(): boolean {
    return hasBits(this.m_behaviorFlags, DragFlag.AlongX);
  }
  public IsDragAlongYAxisOnPointerEventSet(): boolean {
    return hasBits(this.m_behaviorFlags, DragFlag.AlongY);
  }

  /**
   * Makes the view follow the pointer. `constrainToParent` keeps it inside its parent; `capturePointer` stops pointer
   * move and up events from reaching the parent.
   */
  SetDragOnPointerEvent(constrainToParent = false, capturePointer = false): void {
    this._UnsetAnyDrag();
    if (constrainToParent && this.m_parent) {
      this.m_parent.RequestLayoutChangedCallback();
      // A view that fills the parent's width has no room to move along X, so the drag is reduced
      // to Y. If it fills the height too, the nested call returns early and no drag starts.
      if (this._FillsParentWidth()) {
        this.SetDragAlongYAxisOnPointerEvent(true, capturePointer);
        return;
      }
      if (this._FillsParentHeight()) {
        this.SetDragAlongXAxisOnPointerEvent(true, capturePointer);
        return;
      }
      this._InstallDragHandler(() => {
        this._KeepInParentAlongX();
        this._KeepInParentAlongY();
        return capturePointer;
      });
    } else if (capturePointer) {
      // Without a constraint, the handler only serves to return true and stop the event.
      this._InstallDragHandler(() => true);
    }
    this._StartDragBehavior(DragFlag.Free, constrainToParent, capturePointer);
  }

  SetDragAlongXAxisOnPointerEvent(constrainToParent = false, capturePointer = false): void {
    this._UnsetAnyDrag();
    if (constrainToParent && this.m_parent) {
      // Returns after the earlier drag was cleared, so the view ends up not draggable at all.
      if (this._FillsParentWidth()) return;
      this.m_parent.RequestLayoutChangedCallback();
      this._InstallDragHandler(() => {
        this._KeepInParentAlongX();
        return capturePointer;
      });
    } else if (capturePointer) {
      this._InstallDragHandler(() => true);
    }
    this._StartDragBehavior(DragFlag.AlongX, constrainToParent, capturePointer);
  }

  public SetDragAlongYAxisOnPointerEvent(constrainToParent = false, capturePointer = false): void {
    this._UnsetAnyDrag();
    if (constrainToParent && this.m_parent) {
      if (this._FillsParentHeight()) return;
      this.m_parent.RequestLayoutChangedCallback();
      this._InstallDragHandler(() => {
        this._KeepInParentAlongY();
        return capturePointer;
      });
    } else if (capturePointer) {
      this._InstallDragHandler(() => true);
    }
    this._StartDragBehavior(DragFlag.AlongY, constrainToParent, capturePointer);
  }

  UnsetDragOnPointerEvent(): void {
    this.m_behaviorFlags &= ~DragFlag.Free;
    this._ClearDragConstraints();
  }
  /** If the view was draggable on both axes, it stays draggable along Y. */
  public UnsetDragAlongXAxisOnPointerEvent(): void {
    this.m_behaviorFlags &= ~DragFlag.AlongX;
    this._ClearDragConstraints();
  }
  public UnsetDragAlongYAxisOnPointerEvent(): void {
    this.m_behaviorFlags &= ~DragFlag.AlongY;
    this._ClearDragConstraints();
  }

  /**
   * Makes the setters replace each other: choosing the X axis and then the Y axis leaves only Y.
   */
  private _UnsetAnyDrag(): void {
    if (this.IsDragOnPointerEventSet()) this.UnsetDragOnPointerEvent();
    if (this.IsDragAlongXAxisOnPointerEventSet()) this.UnsetDragAlongXAxisOnPointerEvent();
    if (this.IsDragAlongYAxisOnPointerEventSet()) this.UnsetDragAlongYAxisOnPointerEvent();
  }

  private _StartDragBehavior(axes: number, isConstrained: boolean, capturesPointer: boolean): void {
    this.m_behaviorFlags |= axes;
    if (isConstrained) this.m_behaviorFlags |= DragFlag.Constrained;
    if (capturesPointer) this.m_behaviorFlags |= DragFlag.CapturesPointer;
    // The drag reads the cached frame, so it must stay current.
    this.RequestLayoutChangedCallback();
  }

  /**
   * Needs any earlier drag handler to be cleared first, or that handler would be saved as the
   * view's own.
   */
  private _InstallDragHandler(handler: PointerHook): void {
    // Only a handler set on the instance is saved. One inherited from the class reappears once the
    // instance property is deleted.
    this.m_ownPointerMove = Object.hasOwn(this, 'OnPointerMove') ? this.OnPointerMove : null;
    this.m_dragHandler = handler;
    this.OnPointerMove = handler;
    // The same function also runs on pointer up, so the limits and the capture apply to the
    // release as well.
    this.RegisterPointerUpMessageListener(handler);
  }

  /** Restores the view's own `OnPointerMove`, unless the drag's handler has been replaced meanwhile. */
  private _ClearDragConstraints(): void {
    this.m_behaviorFlags &= ~(DragFlag.Constrained | DragFlag.CapturesPointer);
    const handler = this.m_dragHandler;
    if (!handler) return;
    // Needs the same function object that was registered, which is why `m_dragHandler` keeps it.
    this.UnregisterPointerUpMessageListener(handler);
    if (this.OnPointerMove === handler) {
      if (this.m_ownPointerMove) this.OnPointerMove = this.m_ownPointerMove;
      else delete (this as Partial<ViewDrag>).OnPointerMove;
    }
    this.m_dragHandler = null;
    this.m_ownPointerMove = null;
  }

  /**
   * A parent width of 0, the initial value, doesn't count as filled, so a parent without a frame
   * doesn't block the drag. Callers must have checked `m_parent`.
   */
  private _FillsParentWidth(): boolean {
    const parent = this.m_parent!;
    return parent.m_width !== 0 && this.m_width >= parent.m_width;
  }
  private _FillsParentHeight(): boolean {
    const parent = this.m_parent!;
    return parent.m_height !== 0 && this.m_height >= parent.m_height;
  }

  /** If the view is wider than its parent, the right edges are aligned. */
  private _KeepInParentAlongX(): void {
    const parent = this.m_parent;
    if (!parent) return;
    // The translation at which the left edges meet. With the parent at 100 and 300 wide, and the
    // view at 150 and 80 wide, the range is -50 to 170.
    const leftmost = parent.m_leftPosition - this.m_leftPosition;
    if (this.m_xTranslation < leftmost) this.SetXTranslation(leftmost);
    const rightmost = leftmost + parent.m_width - this.m_width;
    if (this.m_xTranslation > rightmost) this.SetXTranslation(rightmost);
  }

  private _KeepInParentAlongY(): void {
    const parent = this.m_parent;
    if (!parent) return;
    const topmost = parent.m_topPosition - this.m_topPosition;
    if (this.m_yTranslation < topmost) this.SetYTranslation(topmost);
    // Checked last, so it wins when the view is taller than its parent, and the bottom edges are
    // aligned.
    const bottommost = topmost + parent.m_height - this.m_height;
    if (this.m_yTranslation > bottommost) this.SetYTranslation(bottommost);
  }

  /** Converts a local pointer position to the shared layout space and passes it to the drag behaviour. */
  override _DragTo(this: View, x: number, y: number, eventCode: string): void {
    this._ApplyDraggingBehavior(x + this.GetXPosition(), y + this.GetYPosition(), eventCode);
  }

  /** Moves the view so that the point where it was grabbed stays under the pointer. */
  _ApplyDraggingBehavior(x: number, y: number, eventCode: string): void {
    if (eventCode !== 'EPM' || !this.m_pointerDown) return;
    // A free drag has no branch of its own and moves the view through these two axis tests.
    if (this.IsDragAlongXAxisOnPointerEventSet()) this._SetXTranslationToPointerPosition(x);
    if (this.IsDragAlongYAxisOnPointerEventSet()) this._SetYTranslationToPointerPosition(y);
  }

  private _SetXTranslationToPointerPosition(position: number): void {
    // With the layout position at 100, a grab 20 inside the view and the pointer at 170, the
    // translation is 50. The view is then drawn at 150, again 20 before the pointer.
    this.SetXTranslation(position - this.m_pointerDownXInset - this.m_leftPosition);
  }
  private _SetYTranslationToPointerPosition(position: number): void {
    this.SetYTranslation(position - this.m_pointerDownYInset - this.m_topPosition);
  }
}
