import { fetchTextFor } from '../../core/facade/fetchTextFor';
import type { KeyEvent } from '../../core/input/KeyEvent';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import { shared } from '../../core/shared';
import { textOf } from '../../core/textOf';
import type { ListenerOf } from '../../core/UiObject';
import { focusSlot } from '../events/focusSlot';
import type { UiEvent } from '../events/UiEvent';
import type { View } from '../View';
import type { ViewDescription } from '../ViewDescription';
import { hasBits, IsSetFlag } from './flags';
import { ViewDrag } from './ViewDrag';

const POINTER_EVENT = 2;

/** Gestures, scrolling, event objects, focus, keys and tooltips. */
export class ViewInput extends ViewDrag {
  // Gestures

  /** Called on a tap, after all ancestors have been notified. */
  OnPressGesture(): unknown {
    return false;
  }
  /** Called on a long press. Return true to tell the host that it was handled. */
  OnLongPressGesture(): unknown {
    return false;
  }
  OnLeftToRightSwipeGesture(): void {}
  OnRightToLeftSwipeGesture(): void {}
  public OnTopToBottomSwipeGesture(): void {}
  public OnBottomToTopSwipeGesture(): void {}

  _OnTapGesture(this: View, isTouch?: boolean): void {
    this.m_parent?._OnChildPressGesture(this, isTouch);
    this.OnPressGesture();
  }
  /** Notifies the ancestors, nearest first, that a descendant was tapped. */
  _OnChildPressGesture(childView: View, isTouch?: boolean): void {
    this.m_parent?._OnChildPressGesture(childView, isTouch);
  }
  _OnLongPressGesture(_isTouch?: boolean): 1 | undefined {
    return this.OnLongPressGesture() === true ? 1 : undefined;
  }
  _OnLeftToRightSwipeGesture(): void {
    this.OnLeftToRightSwipeGesture();
  }
  _OnRightToLeftSwipeGesture(): void {
    this.OnRightToLeftSwipeGesture();
  }
  _OnTopToBottomSwipeGesture(): void {
    this.OnTopToBottomSwipeGesture();
  }
  _OnBottomToTopSwipeGesture(): void {
    this.OnBottomToTopSwipeGesture();
  }

  /** From now on the host reports all gestures to the hooks, and the view takes pointer events. */
  RegisterPlatformTargetPressGestureListener(): void {
    this._EnableGestures();
  }
  /** From now on the host reports all gestures to the hooks, and the view takes pointer events. */
  RegisterPlatformTargetLongPressGestureListener(): void {
    this._EnableGestures();
  }
  /** From now on the host reports all gestures to the hooks, and the view takes pointer events. */
  RegisterSystemViewLeftToRightSwipeGestureListener(): void {
    this._EnableGestures();
  }
  /** From now on the host reports all gestures to the hooks, and the view takes pointer events. */
  RegisterSystemViewRightToLeftSwipeGestureListener(): void {
    this._EnableGestures();
  }
  /** From now on the host reports all gestures to the hooks, and the view takes pointer events. */
  public RegisterSystemViewTopToBottomSwipeGestureListener(): void {
    this._EnableGestures();
  }
  /** From now on the host reports all gestures to the hooks, and the view takes pointer events. */
  public RegisterSystemViewBottomToTopSwipeGestureListener(): void {
    this._EnableGestures();
  }
  private _EnableGestures(): void {
    this.SetForceEnablePointerEvents();
    PlatformViewProxy.SetEnableGestures(this, true);
  }

  // Scrolling

  _OnScroll(xOffset: number, yOffset: number): void {
    this.OnScroll(xOffset, yOffset);
  }
  /** Called when the native view scrolled. */
  OnScroll(_xOffset: number, _yOffset: number): void {}

  /** 0 unless the class scrolls. */
  GetHorizontalScrollOffset(): number {
    return 0;
  }
  /** 0 unless the class scrolls. */
  GetVerticalScrollOffset(): number {
    return 0;
  }

  // Event objects

  _OnEventReceived(event: UiEvent): void {
    this.OnEventReceived(event);
    if (event.IsType(POINTER_EVENT)) this._OnPointerEventReceived(event);
  }
  protected _OnPointerEventReceived(event: UiEvent): void {
    this.OnPointerEventReceived(event);
  }
  /** Called when an event begins on this view. The event object reports its later changes itself. */
  OnEventReceived(_event: UiEvent): void {}
  /** Called after `OnEventReceived` if the event is one of a pointer. */
  OnPointerEventReceived(_event: UiEvent): void {}

  // Focus

  IsFocusable(): boolean {
    return PlatformViewProxy.IsFocusable(this) === true;
  }
  SetFocusable(isFocusable: boolean): void {
    PlatformViewProxy.SetFocusable(this, isFocusable);
  }
  /** Requests the input focus and returns whether the native view accepted it. */
  SetFocus(): boolean {
    return PlatformViewProxy.SetFocus(this) === true;
  }

  _OnFocusGained(): boolean {
    shared.s_focusedViewId = this.m_id;
    return this._AnnounceFocus(true);
  }
  _OnFocusLost(): boolean {
    if (shared.s_focusedViewId === this.m_id) shared.s_focusedViewId = -1;
    return this._AnnounceFocus(false);
  }
  private _AnnounceFocus(isFocused: boolean): boolean {
    focusSlot.onMoved?.();
    if (this.OnFocusChanged(isFocused) === true) return true;
    return this._IsFocusChangeListenerRegistered() && this.BroadcastMessage('EFC', [isFocused]);
  }
  /** Called when the view gains or loses the focus. Return true to skip the focus listeners. */
  OnFocusChanged(_isFocused: boolean): unknown {
    return false;
  }

  // Keys

  /** Called after the hook of the view group. Return true to keep the key from all views. */
  OnPreviewKeyDown(_event: KeyEvent): boolean {
    return false;
  }
  /** Called after the hook of the view group. Return true to keep the key from all views. */
  public OnPreviewKeyUp(_event: KeyEvent): boolean {
    return false;
  }
  /** Called before the hook of the view group. Return true to stop the key. */
  OnKeyDown(_event: KeyEvent): boolean {
    return false;
  }
  /** Called before the hook of the view group. Return true to stop the key. */
  OnKeyUp(_event: KeyEvent): boolean {
    return false;
  }

  _OnPreviewKeyDown(event: KeyEvent): boolean {
    return (
      this.m_viewGroup?._OnPreviewKeyDown(event) === true ||
      this.OnPreviewKeyDown(event) === true ||
      (this._IsPreviewKeyDownListenerRegistered() && this.BroadcastMessage('PKD', [event]))
    );
  }
  _OnPreviewKeyUp(event: KeyEvent): boolean {
    return (
      this.m_viewGroup?._OnPreviewKeyUp(event) === true ||
      this.OnPreviewKeyUp(event) === true ||
      (this._IsPreviewKeyUpListenerRegistered() && this.BroadcastMessage('PKU', [event]))
    );
  }
  _OnKeyDown(event: KeyEvent): boolean {
    return (
      this.OnKeyDown(event) === true ||
      (this._IsKeyDownListenerRegistered() && this.BroadcastMessage('EKD', [event])) ||
      this.m_viewGroup?._OnKeyDown(event) === true
    );
  }
  _OnKeyUp(event: KeyEvent): boolean {
    return (
      this.OnKeyUp(event) === true ||
      (this._IsKeyUpListenerRegistered() && this.BroadcastMessage('EKU', [event])) ||
      this.m_viewGroup?._OnKeyUp(event) === true
    );
  }

  RegisterPreviewKeyDownMessageListener(listener: ListenerOf<'PKD'>): void {
    this._Subscribe('PKD', listener);
  }
  public UnregisterPreviewKeyDownMessageListener(listener: ListenerOf<'PKD'>): void {
    this.UnregisterMessageListener('PKD', listener);
  }
  public RegisterPreviewKeyUpMessageListener(listener: ListenerOf<'PKU'>): void {
    this._Subscribe('PKU', listener);
  }
  public UnregisterPreviewKeyUpMessageListener(listener: ListenerOf<'PKU'>): void {
    this.UnregisterMessageListener('PKU', listener);
  }
  RegisterKeyDownMessageListener(listener: ListenerOf<'EKD'>): void {
    this._Subscribe('EKD', listener);
  }
  public UnregisterKeyDownMessageListener(listener: ListenerOf<'EKD'>): void {
    this.UnregisterMessageListener('EKD', listener);
  }
  public RegisterKeyUpMessageListener(listener: ListenerOf<'EKU'>): void {
    this._Subscribe('EKU', listener);
  }
  public UnregisterKeyUpMessageListener(listener: ListenerOf<'EKU'>): void {
    this.UnregisterMessageListener('EKU', listener);
  }
  RegisterFocusChangedMessageListener(listener: ListenerOf<'EFC'>): void {
    this._Subscribe('EFC', listener);
  }
  public UnregisterFocusChangedMessageListener(listener: ListenerOf<'EFC'>): void {
    this.UnregisterMessageListener('EFC', listener);
  }

  private _IsPreviewKeyDownListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.PreviewKeyDownListener);
  }
  private _IsPreviewKeyUpListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.PreviewKeyUpListener);
  }
  private _IsKeyDownListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.KeyDownListener);
  }
  private _IsKeyUpListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.KeyUpListener);
  }
  private _IsFocusChangeListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.FocusChangedListener);
  }

  // Tooltips

  /** Sets the tooltip, which the host reads from the view's description. A blank or missing text removes it. */
  SetTooltip(tooltip?: string | null): void {
    this.m_tooltip = textOf(tooltip).trim() || null;
  }

  /** Sets the localized text of a key as tooltip, once it has arrived. */
  SetLocalizedTooltip(tooltipId: string, namespaceId: string, callback?: (() => void) | null): void {
    fetchTextFor(this, namespaceId, tooltipId, (text) => {
      this.SetTooltip(text);
      callback?.();
    });
  }

  /** A class that draws a control of its own adds its role and states. A view with its own press hook is a button. */
  _Describe(): ViewDescription {
    return {
      role: Object.hasOwn(this, 'OnPressGesture') ? 'button' : undefined,
      tooltip: this.m_tooltip,
      cursor: this.m_cursor,
      isDisabled: !this.IsEnabled(),
    };
  }
}
