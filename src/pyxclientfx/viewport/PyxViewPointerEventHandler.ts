/*
 * Receives pointer messages from the host, picks out those that carry the handle of one control's
 * viewport and passes them to the pointer methods of that control. Mouse and touch arrive as
 * separate messages: mouse positions pass unchanged, while touch positions are divided by the
 * screen density. A mouse press also starts a timer, which ends in a long press unless a move, a
 * release or another press cancels it first.
 */
import type { Message } from '../core/bridge/Message';
import { sendWithoutReply } from '../core/bridge/send';
import { UiContext } from '../core/contexts/UiContext';
import { PyxClientFx } from '../core/facade/PyxClientFx';
import type { Release } from '../core/lifetime/Lifetime';
import type { View } from '../views/View';
import type { ViewportPointerEvents } from './messages';

type PointerMessageType = keyof ViewportPointerEvents;
type ViewportHolder = View & { GetViewportHandle(): number };

const LONG_PRESS_DELAY = 500;
const NO_POINTER = -1;
const TOUCH_POINTER = 0;

/** Turns the host's pointer messages for one viewport into pointer events of that viewport's content control. */
export class PyxViewPointerEventHandler {
  private m_viewPortControl: ViewportHolder;
  /**
   * Mouse moves are passed on with this id, so the control can tell a drag from a move with no
   * button down, which carries -1.
   */
  private m_lastPointerDownId = NO_POINTER;
  private m_cancelLongPress: Release | null = null;

  constructor(viewportControl: ViewportHolder) {
    this.m_viewPortControl = viewportControl;
  }

  /** Forwards messages until the control is destroyed. */
  Register(): void {
    PyxClientFx.Messages.AddHandler(this);
    this.m_viewPortControl.Lifetime.Add(() => PyxClientFx.Messages.RemoveHandler(this));
  }

  _GetMessageTypes(): PointerMessageType[] {
    return [
      'PyxClientFx.Messages.Hub.OnViewportDown',
      'PyxClientFx.Messages.Hub.OnViewportUp',
      'PyxClientFx.Messages.Hub.OnViewportMove',
      'PyxClientFx.Messages.Hub.OnTouchDown',
      'PyxClientFx.Messages.Hub.OnTouchHold',
      'PyxClientFx.Messages.Hub.OnTouchMove',
      'PyxClientFx.Messages.Hub.OnTouchEnd',
    ];
  }

  _HandleMessage(message: Message<PointerMessageType>): void {
    const control = this.m_viewPortControl;
    const report = message.GetData();
    // A control without a viewport returns handle 0, and reports with handle 0 are dropped first,
    // so the two cannot match.
    if (!report?.viewHandle || report.viewHandle !== control.GetViewportHandle()) return;
    const { xPosition: x, yPosition: y, pointerId } = { xPosition: 0, yPosition: 0, pointerId: NO_POINTER, ...report };
    // Used for touch alone: at density 2, a touch reported at 300, 150 reaches the control as 150,
    // 75.
    const density = UiContext.GetContext()?.DeviceScreenDisplayDensity ?? 1;
    switch (message.GetType()) {
      case 'PyxClientFx.Messages.Hub.OnViewportDown':
        this._BeginPress(pointerId);
        control._OnPointerDown(x, y, pointerId, false, false);
        break;
      case 'PyxClientFx.Messages.Hub.OnViewportMove':
        // A move of any distance ends the wait. The release stays stored, so later moves call it
        // again.
        this.m_cancelLongPress?.();
        control._OnPointerMove(x, y, this.m_lastPointerDownId, false, false);
        break;
      case 'PyxClientFx.Messages.Hub.OnViewportUp':
        this.m_lastPointerDownId = NO_POINTER;
        this.m_cancelLongPress?.();
        control._OnPointerUp(x, y, pointerId, false, false);
        break;
      case 'PyxClientFx.Messages.Hub.OnTouchDown':
        control._OnPointerDown(x / density, y / density, TOUCH_POINTER, false, true);
        break;
      case 'PyxClientFx.Messages.Hub.OnTouchHold':
        control._OnLongPressGesture();
        break;
      case 'PyxClientFx.Messages.Hub.OnTouchMove':
        control._OnPointerMove(x / density, y / density, TOUCH_POINTER, false, true);
        break;
      case 'PyxClientFx.Messages.Hub.OnTouchEnd':
        control._OnPointerUp(x / density, y / density, TOUCH_POINTER, false, true);
    }
  }

  /** The host reports a held finger itself; a held mouse button is timed here. */
  private _BeginPress(pointerId: number): void {
    const control = this.m_viewPortControl;
    this.m_lastPointerDownId = pointerId;
    // Without this, a second press would leave the first timer running with nothing left to cancel
    // it.
    this.m_cancelLongPress?.();
    // The delay belongs to the control's lifetime, so a control destroyed during the wait gets no
    // long press.
    this.m_cancelLongPress = control.Lifetime.Delay(LONG_PRESS_DELAY, () => {
      control._OnLongPressGesture();
      sendWithoutReply('PyxClientFx.Messages.BlockViewportPointerUp');
    });
  }
}
