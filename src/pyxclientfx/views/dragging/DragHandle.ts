import { Cursor } from '../../core/enums';
import { ContainerView } from '../ContainerView';
import type { View } from '../View';
import { TakenHook } from './TakenHook';

/**
 * The base class of draggable views. A drag begins with a pointer down on the view and ends with the pointer up. In
 * between, the view also receives the move and up events that the host delivers to its parent and grandparent.
 */
export abstract class DragHandle extends ContainerView {
  /** Affects only dragging: neither the handle's appearance nor its children depend on it. */
  private m_enabled: boolean;
  m_dragging: boolean;
  /** Whether the pointer hooks of the parent and the grandparent are currently replaced. */
  private m_boundToParent: boolean;
  private m_prevOnParentPointerMove: TakenHook | null;
  private m_prevOnParentPointerUp: TakenHook | null;
  private m_prevOnGrandParentPointerMove: TakenHook | null;
  private m_prevOnGrandParentPointerUp: TakenHook | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_enabled = true;
    this.m_dragging = false;
    this.m_boundToParent = false;
    this.m_prevOnParentPointerMove = null;
    this.m_prevOnParentPointerUp = null;
    this.m_prevOnGrandParentPointerMove = null;
    this.m_prevOnGrandParentPointerUp = null;
  }

  /** Handles one step of the drag, at a point in the handle's own coordinates. */
  abstract _OnDragging(x: number, y: number, pointerId: number, isTouch: boolean): boolean;
  /** Handles the end of the drag, at the point where the pointer went up. */
  abstract _OnDragCompleted(x: number, y: number, pointerId: number, isTouch: boolean): boolean;

  IsDragging(): boolean {
    return this.m_dragging;
  }

  override SetEnabled(enabled: boolean): void {
    this.m_enabled = enabled;
  }
  override IsEnabled(): boolean {
    return this.m_enabled;
  }

  override OnPointerEnter(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }
  override OnPointerLeave(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }

  override OnPointerMove(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerMove(x, y, pointerId, isTouch);
    return this.m_dragging && this._OnDragging(x, y, pointerId, isTouch);
  }

  override OnPointerUp(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerUp(x, y, pointerId, isTouch);
    return this.m_dragging && this._EndDrag(x, y, pointerId, isTouch);
  }

  override OnPointerCancel(_x?: number, _y?: number, _pointerId?: number, _isTouch?: boolean): boolean {
    this.CancelDrag(true);
    return true;
  }

  /** Ends a drag without completing it. */
  CancelDrag(resetCursor?: boolean): void {
    if (resetCursor) this.SetCursor(Cursor.Pointer);
    this._RestoreHooks();
    this.m_dragging = false;
  }

  /** The drag behaviour inherited from `View` applies only during a drag. */
  override _ApplyDraggingBehavior(x: number, y: number, eventCode: string): void {
    if (this.m_dragging) super._ApplyDraggingBehavior(x, y, eventCode);
  }

  override _OnDestroy(): void {
    if (this.m_dragging) this.CancelDrag();
    super._OnDestroy();
  }

  private _EndDrag(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    const isHandled = this._OnDragCompleted(x, y, pointerId, isTouch);
    this.CancelDrag(isTouch);
    return isHandled;
  }

  // Events that reach the parent and the grandparent during a drag

  private _OnParentPointerMove(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    return this._OnAncestorPointerMove(this.m_parent, x, y, pointerId, isTouch);
  }
  private _OnParentPointerUp(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    return this._OnAncestorPointerUp(this.m_parent, x, y, pointerId, isTouch);
  }
  private _OnGrandParentPointerMove(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    return this._OnAncestorPointerMove(this.m_parent?.m_parent, x, y, pointerId, isTouch);
  }
  private _OnGrandParentPointerUp(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    return this._OnAncestorPointerUp(this.m_parent?.m_parent, x, y, pointerId, isTouch);
  }

  private _OnAncestorPointerMove(
    ancestor: View | null | undefined,
    x: number,
    y: number,
    pointerId: number,
    isTouch: boolean,
  ): boolean {
    if (!this.m_dragging || !ancestor) return false;
    return this._OnDragging(...this._FromAncestor(ancestor, x, y), pointerId, isTouch);
  }

  private _OnAncestorPointerUp(
    ancestor: View | null | undefined,
    x: number,
    y: number,
    pointerId: number,
    isTouch: boolean,
  ): boolean {
    if (!this.m_dragging || !ancestor) return false;
    return this._EndDrag(...this._FromAncestor(ancestor, x, y), pointerId, isTouch);
  }

  private _FromAncestor(ancestor: View, x: number, y: number): [x: number, y: number] {
    return [x + ancestor.GetXPosition() - this.GetXPosition(), y + ancestor.GetYPosition() - this.GetYPosition()];
  }

  _TakeOverHooks(): void {
    const parent = this.m_parent;
    if (this.m_boundToParent || !parent) return;
    this.m_boundToParent = true;
    this.m_prevOnParentPointerMove = new TakenHook(parent, 'OnPointerMove', this._OnParentPointerMove.bind(this));
    this.m_prevOnParentPointerUp = new TakenHook(parent, 'OnPointerUp', this._OnParentPointerUp.bind(this));
    const grandParent = parent.m_parent;
    if (!grandParent) return;
    this.m_prevOnGrandParentPointerMove = new TakenHook(
      grandParent,
      'OnPointerMove',
      this._OnGrandParentPointerMove.bind(this),
    );
    this.m_prevOnGrandParentPointerUp = new TakenHook(
      grandParent,
      'OnPointerUp',
      this._OnGrandParentPointerUp.bind(this),
    );
  }

  /** Restores the hooks on the views where they were replaced, even if the handle has changed its parent since. */
  private _RestoreHooks(): void {
    this.m_boundToParent = false;
    this.m_prevOnParentPointerMove?.GiveBack();
    this.m_prevOnParentPointerUp?.GiveBack();
    this.m_prevOnGrandParentPointerMove?.GiveBack();
    this.m_prevOnGrandParentPointerUp?.GiveBack();
    this.m_prevOnParentPointerMove = null;
    this.m_prevOnParentPointerUp = null;
    this.m_prevOnGrandParentPointerMove = null;
    this.m_prevOnGrandParentPointerUp = null;
  }
}
