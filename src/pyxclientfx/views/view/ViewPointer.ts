import { type PackedColor, packColor } from '../../core/colors';
import type { PointerArguments } from '../../core/input/listenerCodes';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import type { ListenerCode, ListenerOf } from '../../core/UiObject';
import { lastPress } from '../events/lastPress';
import type { View } from '../View';
import { hasBits, IsSetFlag, LISTENER_FLAGS } from './flags';
import { ViewTree } from './ViewTree';

type PointerListener = (...args: PointerArguments) => unknown;

/** The methods by which pointers reach a view. */
export type PointerEntry =
  '_OnPointerDown' | '_OnPointerMove' | '_OnPointerUp' | '_OnPointerCancel' | '_OnPointerEnter' | '_OnPointerLeave';

/**
 * A view's handling of pointer events. Each event goes to the view's hook, its listeners and its view group, and then
 * bubbles up to the parent, until one of them returns true.
 */
export class ViewPointer extends ViewTree {
  // Hooks: override them in a subclass or replace them on an instance

  /** Return true to keep the event from the view group and the parent. */
  OnPointerDown(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }
  /** Return true to keep the event from the view group and the parent. */
  OnPointerMove(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }
  /** Return true to keep the event from the view group and the parent. */
  OnPointerUp(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }
  /** The result is ignored: a cancel reaches every ancestor. */
  OnPointerCancel(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }
  /** Return true to keep the event from the view group and the parent. */
  OnPointerEnter(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }
  /** Return true to keep the event from the view group and the parent. */
  OnPointerLeave(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }

  /** Only a Windows host calls it. */
  OnSecondaryMouseButtonDownWpf(_x: number, _y: number, _button: number): boolean {
    return false;
  }
  /** Only a Windows host calls it. */
  OnSecondaryMouseButtonUpWpf(_x: number, _y: number, _button: number): boolean {
    return false;
  }

  _OnPointerDown(this: View, ...event: PointerArguments): void {
    const [x, y, pointerId, , isTouch] = event;
    this._RecordPointerDown(x, y, pointerId, isTouch);
    this._DragTo(x, y, 'EPD');
    const isHandled = this.OnPointerDown(x, y, pointerId, isTouch) === true;
    const isConsumed =
      hasBits(this.m_isSetFlags, IsSetFlag.PointerDownListener) &&
      this.BroadcastMessage('EPD', [this, x, y, pointerId, isTouch]);
    if (isHandled || isConsumed || this.m_viewGroup?._OnPointerDown(x, y, pointerId, isTouch) === true) return;
    this.m_parent?._OnPointerDown(...this._ToParent(event));
  }

  _OnPointerMove(this: View, ...event: PointerArguments): void {
    const [x, y, pointerId, , isTouch] = event;
    if (this.m_pointerDown ? pointerId !== this.m_lastPointerDownId : isTouch && pointerId !== 0) return;
    if (!this.m_pointerMovedOutOfBounds) this.m_pointerMovedOutOfBounds = !this._ContainsLocalPoint(x, y);
    this._DragTo(x, y, 'EPM');
    const isHandled = this.OnPointerMove(x, y, pointerId, isTouch) === true;
    const isConsumed = hasBits(this.m_isSetFlags, IsSetFlag.PointerMoveListener) && this.BroadcastMessage('EPM', event);
    if (isHandled || isConsumed) return;
    this.m_parent?._OnPointerMove(...this._ToParent(event));
  }

  _OnPointerUp(this: View, ...event: PointerArguments): void {
    const [x, y, pointerId, , isTouch] = event;
    if (this.m_pointerDown && pointerId !== this.m_lastPointerDownId) return;
    const ancestors = this._GetAncestors();
    this._ReleasePointer();
    this._DragTo(x, y, 'EPU');
    const isHandled = this.OnPointerUp(x, y, pointerId, isTouch) === true;
    const isConsumed = hasBits(this.m_isSetFlags, IsSetFlag.PointerUpListener) && this.BroadcastMessage('EPU', event);
    if (
      isHandled ||
      isConsumed ||
      this.m_viewGroup?._OnPointerUp(x, y, pointerId, isTouch) === true ||
      !this.m_parent
    ) {
      for (const ancestor of ancestors) ancestor._ForgetPress(pointerId);
      return;
    }
    this.m_parent._OnPointerUp(...this._ToParent(event));
  }

  _OnPointerCancel(this: View, ...event: PointerArguments): void {
    const [x, y, pointerId, , isTouch] = event;
    const ancestors = this._GetAncestors();
    this._ReleasePointer();
    this.OnPointerCancel(x, y, pointerId, isTouch);
    const isConsumed =
      hasBits(this.m_isSetFlags, IsSetFlag.PointerCancelListener) && this.BroadcastMessage('EPC', event);
    if (!isConsumed) this.m_viewGroup?._OnPointerCancel(x, y, pointerId, isTouch);
    if (isConsumed || !this.m_parent) {
      for (const ancestor of ancestors) ancestor._ForgetPress(pointerId);
      return;
    }
    this.m_parent._OnPointerCancel(...this._ToParent(event));
  }

  _OnPointerEnter(this: View, ...event: PointerArguments): void {
    const [x, y, pointerId, , isTouch] = event;
    const isHandled = this.OnPointerEnter(x, y, pointerId, isTouch) === true;
    const isConsumed =
      hasBits(this.m_isSetFlags, IsSetFlag.PointerEnterListener) && this.BroadcastMessage('EPE', event);
    if (isHandled || isConsumed || this.m_viewGroup?._OnPointerEnter(x, y, pointerId, isTouch) === true) return;
    this.m_parent?._OnPointerEnter(...this._ToParent(event));
  }

  _OnPointerLeave(this: View, ...event: PointerArguments): void {
    const [x, y, pointerId, ignoreCompatEvent, isTouch] = event;
    const isHandled = this.OnPointerLeave(x, y, pointerId, isTouch) === true;
    const isConsumed =
      hasBits(this.m_isSetFlags, IsSetFlag.PointerLeaveListener) && this.BroadcastMessage('EPL', event);
    if (isHandled || isConsumed || this.m_viewGroup?._OnPointerLeave(x, y, pointerId, isTouch) === true) return;
    if (!this.m_parent) return;
    const [parentX, parentY] = this._ToParent(event);
    this.m_parent._OnPointerLeave(parentX, parentY, pointerId, ignoreCompatEvent, isTouch);
  }

  /** Converts the event to the parent's coordinates. */
  private _ToParent([x, y, pointerId, , isTouch]: PointerArguments): PointerArguments {
    return [x + this.GetXOffsetFromParent(), y + this.GetYOffsetFromParent(), pointerId, true, isTouch];
  }

  /** Where the view is drawn in its parent, including the translations of both. */
  GetXOffsetFromParent(): number {
    return this.GetXPosition() - (this.m_parent?.GetXPosition() ?? 0);
  }
  GetYOffsetFromParent(): number {
    return this.GetYPosition() - (this.m_parent?.GetYPosition() ?? 0);
  }

  // The state of a press

  private _RecordPointerDown(x: number, y: number, pointerId: number, isTouch: boolean): void {
    this.m_lastPointerDownId = pointerId;
    this.m_lastPointerDownWasTouch = lastPress.isTouch = isTouch;
    this.m_pointerDown = true;
    this.m_pointerMovedOutOfBounds = false;
    this.m_pointerDownXPosition = this.m_pointerDownXInset = x;
    this.m_pointerDownYPosition = this.m_pointerDownYInset = y;
    if (!this.IsPointerDownBackgroundColorSet() || this.m_inactiveBackgroundColor !== null) return;
    this.m_inactiveBackgroundColor = this.m_backgroundColor;
    this.SetBackgroundColor(this.m_pointerDownBackgroundColor);
  }

  private _ReleasePointer(): void {
    this.m_pointerDown = false;
    if (this.m_inactiveBackgroundColor === null) return;
    const background = this.m_inactiveBackgroundColor;
    this.m_inactiveBackgroundColor = null;
    this.SetBackgroundColor(background);
  }

  /** Returns the views that may have recorded the press. Call it before the hooks, which may destroy the screen. */
  private _GetAncestors(): View[] {
    const ancestors: View[] = [];
    for (let view = this.m_parent; view; view = view.m_parent) ancestors.push(view);
    return ancestors;
  }

  /** Clears the pressed state without calling any hook, because a descendant consumed the end of the press. */
  _ForgetPress(pointerId: number): void {
    if (this.m_pointerDown && this.m_lastPointerDownId === pointerId) this._ReleasePointer();
  }

  _IsPointerDown(): boolean {
    return this.m_pointerDown;
  }
  /** False once the pointer left the view during the last press. */
  IsPointerInBounds(): boolean {
    return !this.m_pointerMovedOutOfBounds;
  }
  /** False for a mouse, and before the first press. */
  WasLastPointerDownFromTouch(): boolean {
    return this.m_lastPointerDownWasTouch;
  }

  private _ContainsLocalPoint(x: number, y: number): boolean {
    // Views that never asked for layout reports have no cached size.
    return x >= 0 && y >= 0 && x <= (this.m_width || this.GetWidth()) && y <= (this.m_height || this.GetHeight());
  }

  /**
   * Whether a point of the shared layout space lies in the view, its edges included. Only for views that asked for
   * layout reports: others have no cached frame.
   */
  IsPointInBounds(x: number, y: number): boolean {
    return (
      x >= this.m_leftPosition &&
      x <= this.m_leftPosition + this.m_width &&
      y >= this.m_topPosition &&
      y <= this.m_topPosition + this.m_height
    );
  }

  /** The background while a pointer is down on the view. */
  SetPointerDownBackgroundColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_pointerDownBackgroundColor = packColor(redOrPacked, green, blue, alpha);
    this._MarkSet(IsSetFlag.PointerDownBackgroundColor);
  }
  public GetPointerDownBackgroundColor(): PackedColor {
    return this.m_pointerDownBackgroundColor;
  }
  public IsPointerDownBackgroundColorSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.PointerDownBackgroundColor);
  }

  /** Called with each local pointer position before the hooks; the drag behaviour follows it. */
  _DragTo(_x: number, _y: number, _eventCode: string): void {}

  // Enabling, disabling and forwarding pointer events

  /** Pointer events then pass through the view and all its children to what lies beneath. */
  SetDisablePointerEvents(): void {
    this._MarkSet(IsSetFlag.PointerEventsDisabled);
    PlatformViewProxy.SetDisableTouches(this, true);
  }
  UnsetDisablePointerEvents(): void {
    this._MarkSet(IsSetFlag.PointerEventsDisabled, false);
    PlatformViewProxy.SetDisableTouches(this, false);
  }
  IsDisablePointerEventsSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.PointerEventsDisabled);
  }

  /** Makes the native view receive pointer events. For that it needs a background, even if only a transparent one. */
  SetForceEnablePointerEvents(): void {
    this.UnsetDisablePointerEvents();
    if (!this.IsBackgroundColorSet()) this.SetBackgroundColor(0, 0, 0, 0);
    else if (this.m_letsPointersThrough) this._SendBackgroundColor();
  }

  /** Removes the native background, so that pointer events reach the views beneath. */
  SetForcePointerEventsPassThrough(): void {
    PlatformViewProxy.UnsetBackground(this);
    this.m_letsPointersThrough = true;
  }

  /** Makes the host forward this view's pointer events to another view's native view. */
  DispatchPointerEvents(view: View): void {
    if (view.m_viewProxy) PlatformViewProxy.DispatchPointerEvents(this, view.m_viewProxy);
  }

  // Listeners. A listener flag is never cleared: it only serves to skip broadcasts that never had a listener.

  RegisterPointerDownMessageListener(listener: ListenerOf<'EPD'>): void {
    this._Subscribe('EPD', listener);
  }
  UnregisterPointerDownMessageListener(listener: ListenerOf<'EPD'>): void {
    this.UnregisterMessageListener('EPD', listener);
  }
  RegisterPointerUpMessageListener(listener: PointerListener): void {
    this._Subscribe('EPU', listener);
  }
  UnregisterPointerUpMessageListener(listener: PointerListener): void {
    this.UnregisterMessageListener('EPU', listener);
  }
  RegisterPointerCancelMessageListener(listener: PointerListener): void {
    this._Subscribe('EPC', listener);
  }
  UnregisterPointerCancelMessageListener(listener: PointerListener): void {
    this.UnregisterMessageListener('EPC', listener);
  }
  RegisterPointerEnterMessageListener(listener: ListenerOf<'EPE'>): void {
    this._Subscribe('EPE', listener);
  }
  UnregisterPointerEnterMessageListener(listener: ListenerOf<'EPE'>): void {
    this.UnregisterMessageListener('EPE', listener);
  }
  RegisterPointerLeaveMessageListener(listener: ListenerOf<'EPL'>): void {
    this._Subscribe('EPL', listener);
  }
  UnregisterPointerLeaveMessageListener(listener: ListenerOf<'EPL'>): void {
    this.UnregisterMessageListener('EPL', listener);
  }
  public _RegisterPointerMoveMessageListener(listener: ListenerOf<'EPM'>): void {
    this._Subscribe('EPM', listener);
  }
  public _UnregisterPointerMoveMessageListener(listener: ListenerOf<'EPM'>): void {
    this.UnregisterMessageListener('EPM', listener);
  }

  /** Takes no pointer, key or focus codes: only `Lifetime.Listen` and the methods named after them set the flags. */
  override RegisterMessageListener<Code extends Exclude<ListenerCode, keyof typeof LISTENER_FLAGS>>(
    code: Code,
    listener?: ListenerOf<Code> | null,
  ): void {
    super.RegisterMessageListener(code, listener);
  }

  override _Subscribe<Code extends ListenerCode>(code: Code, listener: ListenerOf<Code>): void {
    super._Subscribe(code, listener);
    this._MarkSet((LISTENER_FLAGS as Partial<Record<ListenerCode, number>>)[code] ?? 0);
  }

  public _IsPointerDownListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.PointerDownListener);
  }
  public _IsPointerUpListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.PointerUpListener);
  }
  public _IsPointerCancelListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.PointerCancelListener);
  }
  public _IsPointerEnterListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.PointerEnterListener);
  }
  public _IsPointerLeaveListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.PointerLeaveListener);
  }
  public _IsPointerMoveListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.PointerMoveListener);
  }

  /** A desktop host calls it by name when the view gains the capture of a touch. */
  public _OnGotTouchCaptureInternal(json: string): boolean {
    const { xPosition, yPosition, pointerId } = JSON.parse(json);
    return this._OnGotTouchCapture(xPosition, yPosition, pointerId);
  }
  /** A desktop host calls it by name when the view loses the capture of a touch. */
  public _OnLostTouchCaptureInternal(json: string): boolean {
    const { xPosition, yPosition, pointerId } = JSON.parse(json);
    return this._OnLostTouchCapture(xPosition, yPosition, pointerId);
  }
  protected _OnGotTouchCapture(_x: number, _y: number, _pointerId: number): boolean {
    return false;
  }
  protected _OnLostTouchCapture(_x: number, _y: number, _pointerId: number): boolean {
    return false;
  }

  /** Has an effect on Windows hosts only. */
  CaptureMouseWpf(): void {}
  /** Has an effect on Windows hosts only. */
  ReleaseMouseWpf(): void {}
}
