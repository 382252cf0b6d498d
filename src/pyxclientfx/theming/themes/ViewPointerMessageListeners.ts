import type { IView } from '../../core/viewTypes';
import type { _ThemeManager } from './ThemeManager';

/** Forwards the pointer events of one view to the theme manager. Its listeners never stop an event. */
export class _ViewPointerMessageListeners {
  private m_messageListenersRegistered: boolean;
  private m_onPointerDownBound: (view: IView, x: number, y: number, pointerId: number) => void;
  private m_onPointerUpBound: (x: number, y: number, pointerId: number) => void;
  private m_onPointerCancelBound: (x: number, y: number, pointerId: number) => void;
  private m_onPointerEnterBound: (x: number, y: number, pointerId: number) => void;
  private m_onPointerLeaveBound: (x: number, y: number, pointerId: number) => void;

  constructor(manager: _ThemeManager, view: IView) {
    this.m_messageListenersRegistered = true;
    this.m_onPointerDownBound = (_view, x, y, pointerId) => manager.ApplyThemesOnPointerDown(view, x, y, pointerId);
    this.m_onPointerUpBound = (x, y, pointerId) => manager.ApplyThemesOnPointerUp(view, x, y, pointerId);
    this.m_onPointerCancelBound = (x, y, pointerId) => manager.ApplyThemesOnPointerCancel(view, x, y, pointerId);
    this.m_onPointerEnterBound = (x, y, pointerId) => manager.ApplyThemesOnPointerEnter(view, x, y, pointerId);
    this.m_onPointerLeaveBound = (x, y, pointerId) => manager.ApplyThemesOnPointerLeave(view, x, y, pointerId);

    view.RegisterPointerDownMessageListener(this.m_onPointerDownBound);
    view.RegisterPointerUpMessageListener(this.m_onPointerUpBound);
    view.RegisterPointerCancelMessageListener(this.m_onPointerCancelBound);
    view.RegisterPointerEnterMessageListener(this.m_onPointerEnterBound);
    view.RegisterPointerLeaveMessageListener(this.m_onPointerLeaveBound);
  }

  UnregisterPointerMessageListeners(view: IView): void {
    if (!this.m_messageListenersRegistered) return;
    this.m_messageListenersRegistered = false;
    view.UnregisterPointerDownMessageListener(this.m_onPointerDownBound);
    view.UnregisterPointerUpMessageListener(this.m_onPointerUpBound);
    view.UnregisterPointerCancelMessageListener(this.m_onPointerCancelBound);
    view.UnregisterPointerEnterMessageListener(this.m_onPointerEnterBound);
    view.UnregisterPointerLeaveMessageListener(this.m_onPointerLeaveBound);
  }
}
