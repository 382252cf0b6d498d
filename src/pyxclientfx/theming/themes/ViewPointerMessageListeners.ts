/*
 * Connects the pointer down, up, cancel, enter and leave messages of a view to the matching calls
 * on the theme manager. Construction registers all five callbacks at once, so there is no separate
 * start step. Unregistering is final for an instance, because nothing sets its flag back to true;
 * listening again takes a new instance.
 */
import type { IView } from '../../core/viewTypes';
import type { _ThemeManager } from './ThemeManager';

/** Forwards the pointer events of one view to the theme manager. Its listeners never stop an event. */
export class _ViewPointerMessageListeners {
  private m_messageListenersRegistered: boolean;
  private __OnPointerDownBound: (view: IView, x: number, y: number, pointerId: number) => void;
  private __OnPointerUpBound: (x: number, y: number, pointerId: number) => void;
  private __OnPointerCancelBound: (x: number, y: number, pointerId: number) => void;
  private __OnPointerEnterBound: (x: number, y: number, pointerId: number) => void;
  private __OnPointerLeaveBound: (x: number, y: number, pointerId: number) => void;

  constructor(manager: _ThemeManager, view: IView) {
    this.m_messageListenersRegistered = true;
    // The callback passes on the view given to the constructor and ignores the one in the message,
    // so all five report the same view. Each callback is kept in a field so that the same function
    // object can be handed back when unregistering.
    this.__OnPointerDownBound = (_view, x, y, pointerId) => manager.ApplyThemesOnPointerDown(view, x, y, pointerId);
    this.__OnPointerUpBound = (x, y, pointerId) => manager.ApplyThemesOnPointerUp(view, x, y, pointerId);
    this.__OnPointerCancelBound = (x, y, pointerId) => manager.ApplyThemesOnPointerCancel(view, x, y, pointerId);
    this.__OnPointerEnterBound = (x, y, pointerId) => manager.ApplyThemesOnPointerEnter(view, x, y, pointerId);
    this.__OnPointerLeaveBound = (x, y, pointerId) => manager.ApplyThemesOnPointerLeave(view, x, y, pointerId);

    view.RegisterPointerDownMessageListener(this.__OnPointerDownBound);
    view.RegisterPointerUpMessageListener(this.__OnPointerUpBound);
    view.RegisterPointerCancelMessageListener(this.__OnPointerCancelBound);
    view.RegisterPointerEnterMessageListener(this.__OnPointerEnterBound);
    view.RegisterPointerLeaveMessageListener(this.__OnPointerLeaveBound);
  }

  /**
   * Expects the view that was given to the constructor, since the callbacks were registered on
   * that one.
   */
  UnregisterPointerMessageListeners(view: IView): void {
    if (!this.m_messageListenersRegistered) return;
    // Cleared before the removals, so a second call returns early even if it arrives while they
    // are running.
    this.m_messageListenersRegistered = false;
    view.UnregisterPointerDownMessageListener(this.__OnPointerDownBound);
    view.UnregisterPointerUpMessageListener(this.__OnPointerUpBound);
    view.UnregisterPointerCancelMessageListener(this.__OnPointerCancelBound);
    view.UnregisterPointerEnterMessageListener(this.__OnPointerEnterBound);
    view.UnregisterPointerLeaveMessageListener(this.__OnPointerLeaveBound);
  }
}
