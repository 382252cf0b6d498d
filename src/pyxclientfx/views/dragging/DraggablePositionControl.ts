import { DragHandle } from './DragHandle';

/**
 * A handle that the user drags in two dimensions. Its values are the pointer's position in the coordinate space that
 * all views share, so the handle itself may be moved at each step.
 */
export abstract class DraggablePositionControl extends DragHandle {
  private m_minXValue: number;
  /** Unset or 0 means no upper bound. */
  private m_maxXValue?: number | null;
  private m_minYValue: number;
  private m_maxYValue?: number | null;
  private m_currentXValue: number;
  private m_currentYValue: number;
  private m_startXValue: number;
  private m_startYValue: number;
  m_reportDeltaFromLastPosition: boolean;

  override _InitFields(): void {
    super._InitFields();
    this.m_minXValue = 0;
    this.m_minYValue = 0;
    this.m_reportDeltaFromLastPosition = true;
  }

  /** Whether movement along X is reported. */
  abstract TrackXCoordinateChanges(): boolean;
  abstract TrackYCoordinateChanges(): boolean;

  public SetMinXValue(value: number): void {
    this.m_minXValue = value;
  }
  SetMaxXValue(value?: number | null): void {
    this.m_maxXValue = value;
  }
  public SetMinYValue(value: number): void {
    this.m_minYValue = value;
  }
  public SetMaxYValue(value?: number | null): void {
    this.m_maxYValue = value;
  }

  /** Chooses whether deltas are measured from the last accepted position or from the start of the drag. */
  SetReportDeltaFromLastPosition(fromLastPosition: boolean): void {
    this.m_reportDeltaFromLastPosition = fromLastPosition;
  }
  public GetReportDeltaFromLastPosition(): boolean {
    return this.m_reportDeltaFromLastPosition;
  }

  SetCurrentValue(x: number, y: number): void {
    this._OnValueChanged(x, y);
  }
  GetCurrentXValue(): number {
    return this.m_currentXValue;
  }
  GetCurrentYValue(): number {
    return this.m_currentYValue;
  }
  public GetStartXValue(): number {
    return this.m_startXValue;
  }
  public GetStartYValue(): number {
    return this.m_startYValue;
  }

  public GetXOffsetFromParentLeftEdge(): number {
    return this.GetXPosition() - (this.m_parent?.GetLeftPosition() ?? 0);
  }
  public GetYOffsetFromParentTopEdge(): number {
    return this.GetYPosition() - (this.m_parent?.GetTopPosition() ?? 0);
  }

  // Hooks: override them in a subclass or replace them on an instance.

  /** Called whenever the current values were set. */
  OnValueChanged(_x: number, _y: number): void {}

  /** Called for each step, including one back to the start of the drag. Return true to accept it. */
  OnDragging(_x: number, _y: number, _deltaX: number, _deltaY: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }

  /** Called when the pointer goes up away from the last accepted position. Return true to accept the values. */
  OnDragCompleted(
    _x: number,
    _y: number,
    _deltaX: number,
    _deltaY: number,
    _pointerId: number,
    _isTouch: boolean,
  ): boolean {
    return false;
  }

  // The drag

  override OnPointerDown(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerDown(x, y, pointerId, isTouch);
    this.m_dragging = true;
    this.m_startXValue = x + this.GetXPosition();
    this.m_startYValue = y + this.GetYPosition();
    this._OnValueChanged(this.m_startXValue, this.m_startYValue);
    this._TakeOverHooks();
    return true;
  }

  _OnValueChanged(x: number, y: number): void {
    this.m_currentXValue = x;
    this.m_currentYValue = y;
    this.OnValueChanged(x, y);
  }

  override _OnDragging(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    return this._Report('OnDragging', x, y, pointerId, isTouch);
  }

  override _OnDragCompleted(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    return this._Report('OnDragCompleted', x, y, pointerId, isTouch);
  }

  /** An axis that is not tracked, or on which the pointer is out of bounds, has a delta of 0. */
  private _Report(
    hook: 'OnDragging' | 'OnDragCompleted',
    localX: number,
    localY: number,
    pointerId: number,
    isTouch: boolean,
  ): boolean {
    const x = localX + this.GetXPosition();
    const y = localY + this.GetYPosition();
    const fromLast = this.m_reportDeltaFromLastPosition;
    const countsX = this.TrackXCoordinateChanges() && isWithin(x, this.m_minXValue, this.m_maxXValue);
    const countsY = this.TrackYCoordinateChanges() && isWithin(y, this.m_minYValue, this.m_maxYValue);
    const deltaX = countsX ? x - (fromLast ? this.m_currentXValue : this.m_startXValue) : 0;
    const deltaY = countsY ? y - (fromLast ? this.m_currentYValue : this.m_startYValue) : 0;
    const hasMoved = (countsX && x !== this.m_currentXValue) || (countsY && y !== this.m_currentYValue);
    if (deltaX === 0 && deltaY === 0 && !hasMoved) return true;
    const isAccepted = this[hook](x, y, deltaX, deltaY, pointerId, isTouch);
    if (isAccepted) this._OnValueChanged(x, y);
    return isAccepted;
  }
}

function isWithin(value: number, min: number, max?: number | null): boolean {
  return value >= min && (!max || value <= max);
}
