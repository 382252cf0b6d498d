import { fetchTextFor } from '../../core/bridge/fetchTextFor';
import type { KeyEvent } from '../../core/input/KeyEvent';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import { shared } from '../../core/shared';
import type { ListenerOf } from '../../core/UiObject';
import type { UiEvent } from '../events/UiEvent';
import type { View } from '../View';
import type { ViewDescription } from '../ViewDescription';
import { hasBits, IsSetFlag } from './flags';
import { ViewDrag } from './ViewDrag';

const POINTER_EVENT = 2;

/** Gestures, scrolling, event objects, focus, keys and tooltips. */
export class ViewInput extends ViewDrag {
  // Gestures

  /** Called on a tap, after all ancestors were told of it. */
  OnPressGesture(): unknown {
    return false;
  }
  /** Called on a long press; true tells the host that it is handled. */
  OnLongPressGesture(): unknown {
    return false;
  }
  OnLeftToRightSwipeGesture(): void {}
  OnRightToLeftSwipeGesture(): void {}
  OnTopToBottomSwipeGesture(): void {}
  OnBottomToTopSwipeGesture(): void {}

  _OnTapGesture(this: View, isTouch?: boolean): void {
    this.m_parent?._OnChildPressGesture(this, isTouch);
    this.OnPressGesture();
  }
  /** A descendant was tapped: ancestors hear of it, the nearest first. */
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

  RegisterPlatformTargetPressGestureListener(): void {
    this._EnableGestures();
  }
  RegisterPlatformTargetLongPressGestureListener(): void {
    this._EnableGestures();
  }
  RegisterSystemViewLeftToRightSwipeGestureListener(): void {
    this._EnableGestures();
  }
  RegisterSystemViewRightToLeftSwipeGestureListener(): void {
    this._EnableGestures();
  }
  RegisterSystemViewTopToBottomSwipeGestureListener(): void {
    this._EnableGestures();
  }
  RegisterSystemViewBottomToTopSwipeGestureListener(): void {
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
  GetHorizontalScrollOffset(): number {
    return 0;
  }
  GetVerticalScrollOffset(): number {
    return 0;
  }

  // Event objects

  _OnEventReceived(event: UiEvent): void {
    this.OnEventReceived(event);
    if (event.IsType(POINTER_EVENT)) this._OnPointerEventReceived(event);
  }
  _OnPointerEventReceived(event: UiEvent): void {
    this.OnPointerEventReceived(event);
  }
  /** Called with the object of an event that began on this view; it tells of its later changes itself. */
  OnEventReceived(_event: UiEvent): void {}
  OnPointerEventReceived(_event: UiEvent): void {}

  // Focus

  IsFocusable(): boolean {
    return PlatformViewProxy.IsFocusable(this) === true;
  }
  SetFocusable(isFocusable: boolean): void {
    PlatformViewProxy.SetFocusable(this, isFocusable);
  }
  /** Asks the native view for the input focus; answers whether it took it. */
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
    if (this.OnFocusChanged(isFocused) === true) return true;
    return this._IsFocusChangeListenerRegistered() && this.BroadcastMessage('EFC', [isFocused]);
  }
  /** Called when the view gained or lost the focus; true keeps it from the focus listeners. */
  OnFocusChanged(_isFocused: boolean): unknown {
    return false;
  }

  // Keys. Before the view acts, its view group is asked first; afterwards it is asked last.

  OnPreviewKeyDown(_event: KeyEvent): boolean {
    return false;
  }
  OnPreviewKeyUp(_event: KeyEvent): boolean {
    return false;
  }
  OnKeyDown(_event: KeyEvent): boolean {
    return false;
  }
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
  UnregisterPreviewKeyDownMessageListener(listener: ListenerOf<'PKD'>): void {
    this.UnregisterMessageListener('PKD', listener);
  }
  RegisterPreviewKeyUpMessageListener(listener: ListenerOf<'PKU'>): void {
    this._Subscribe('PKU', listener);
  }
  UnregisterPreviewKeyUpMessageListener(listener: ListenerOf<'PKU'>): void {
    this.UnregisterMessageListener('PKU', listener);
  }
  RegisterKeyDownMessageListener(listener: ListenerOf<'EKD'>): void {
    this._Subscribe('EKD', listener);
  }
  UnregisterKeyDownMessageListener(listener: ListenerOf<'EKD'>): void {
    this.UnregisterMessageListener('EKD', listener);
  }
  RegisterKeyUpMessageListener(listener: ListenerOf<'EKU'>): void {
    this._Subscribe('EKU', listener);
  }
  UnregisterKeyUpMessageListener(listener: ListenerOf<'EKU'>): void {
    this.UnregisterMessageListener('EKU', listener);
  }
  RegisterFocusChangedMessageListener(listener: ListenerOf<'EFC'>): void {
    this._Subscribe('EFC', listener);
  }
  UnregisterFocusChangedMessageListener(listener: ListenerOf<'EFC'>): void {
    this.UnregisterMessageListener('EFC', listener);
  }

  _IsPreviewKeyDownListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.PreviewKeyDownListener);
  }
  _IsPreviewKeyUpListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.PreviewKeyUpListener);
  }
  _IsKeyDownListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.KeyDownListener);
  }
  _IsKeyUpListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.KeyUpListener);
  }
  _IsFocusChangeListenerRegistered(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.FocusChangedListener);
  }

  // Tooltips

  /** Hosts that ask for the view's description show it. Blanks, or no text, remove the tooltip. */
  SetTooltip(tooltip?: string | null): void {
    this.m_tooltip = tooltip?.trim() || null;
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
