import { DragHandle } from './DragHandle';

/**
 * A handle that the user drags along one axis. Its value is the pointer's position in the parent along that axis. The
 * handle does not move itself: the `OnDragging` and `OnDragCompleted` hooks decide what a drag changes.
 */
export abstract class DraggableControl extends DragHandle {
  private m_minValue: number;
  /** Unset or 0 means no upper bound. */
  private m_maxValue?: number | null;
  private m_currentValue: number;
  private m_startValue: number;
  private m_shouldCaptureMouseWpf: boolean;

  override _InitFields(): void {
    super._InitFields();
    this.m_minValue = 0;
    this.m_shouldCaptureMouseWpf = false;
  }

  /** True when the handle is dragged along X, false along Y. */
  abstract IsVertical(): boolean;

  SetMinValue(value: number): void {
    this.m_minValue = value;
  }
  SetMaxValue(value?: number | null): void {
    this.m_maxValue = value;
  }
  SetCurrentValue(value: number): void {
    this._OnValueChanged(value);
  }
  /** The last accepted value. */
  GetCurrentValue(): number {
    return this.m_currentValue;
  }
  /** The value at the last pointer down. */
  GetStartValue(): number {
    return this.m_startValue;
  }

  /** Whether a desktop host is asked to keep the mouse on the handle during a drag. */
  SetShouldCaptureMouseWpf(shouldCapture: boolean): void {
    this.m_shouldCaptureMouseWpf = shouldCapture;
  }
  public ShouldCaptureMouseWpf(): boolean {
    return this.m_shouldCaptureMouseWpf;
  }

  // Hooks: override them in a subclass or replace them on an instance.

  /** Called whenever the current value was set. */
  OnValueChanged(_value: number): void {}

  /**
   * Called for each step with the pointer's position in the parent. The delta is measured from the last accepted value.
   * Return true to accept the step.
   */
  OnDragging(_x: number, _y: number, _delta: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }

  /** Called when the pointer goes up. The delta is measured from the start value. Return true to accept the value. */
  OnDragCompleted(_x: number, _y: number, _delta: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }

  /** Called when the host cancels the pointer. */
  OnDragCancelled(): boolean {
    return false;
  }

  // The drag

  override OnPointerDown(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerDown(x, y, pointerId, isTouch);
    this.m_dragging = true;
    if (this.m_shouldCaptureMouseWpf) this.CaptureMouseWpf();
    this.m_startValue = this._ValueAt(...this._InParent(x, y));
    this._OnValueChanged(this.m_startValue);
    this._TakeOverHooks();
    return true;
  }

  override OnPointerCancel(x?: number, y?: number, pointerId?: number, isTouch?: boolean): boolean {
    super.OnPointerCancel(x, y, pointerId, isTouch);
    this.OnDragCancelled();
    return true;
  }

  override CancelDrag(resetCursor?: boolean): void {
    super.CancelDrag(resetCursor);
    if (this.m_shouldCaptureMouseWpf) this.ReleaseMouseWpf();
  }

  _OnValueChanged(value: number): void {
    this.m_currentValue = value;
    this.OnValueChanged(value);
  }

  override _OnDragging(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    const [parentX, parentY] = this._InParent(x, y);
    const value = this._ValueAt(parentX, parentY);
    if (!this._IsInRange(value)) return true;
    const delta = value - this.m_currentValue;
    const isAccepted = this.OnDragging(parentX, parentY, delta, pointerId, isTouch);
    if (isAccepted) this._OnValueChanged(value);
    return isAccepted;
  }

  override _OnDragCompleted(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    const [parentX, parentY] = this._InParent(x, y);
    const value = this._ValueAt(parentX, parentY);
    if (!this._IsInRange(value)) return true;
    const delta = value - this.m_startValue;
    const isAccepted = this.OnDragCompleted(parentX, parentY, delta, pointerId, isTouch);
    if (isAccepted) this._OnValueChanged(value);
    return isAccepted;
  }

  private _InParent(x: number, y: number): [x: number, y: number] {
    return [x + this.GetXOffsetFromParent(), y + this.GetYOffsetFromParent()];
  }

  private _ValueAt(parentX: number, parentY: number): number {
    return this.IsVertical() ? parentX : parentY;
  }

  private _IsInRange(value: number): boolean {
    return value >= this.m_minValue && (!this.m_maxValue || value <= this.m_maxValue);
  }
}
