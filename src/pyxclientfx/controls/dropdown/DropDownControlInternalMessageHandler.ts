import { callAll, removeFirst } from '../../core/registrations';
import { shared } from '../../core/shared';
import type { DropDownControl } from './DropDownControl';

/**
 * Forwards the back button and screen changes to every existing drop-down. They share one listener so that it can be
 * the first that the UI context calls. It consumes a back press only if that was meant to close just one thing.
 */
export class DropDownControlInternalMessageHandler {
  m_messageListeners: DropDownControl[] = [];
  /** Whether the last back press closed a list. Later listeners of that press must then close nothing else. */
  m_hasClosedList = false;

  private m_onContextScreenChangeAndroid = (widthChange: number, heightChange: number): boolean => {
    this._ForEach((dropDown) => dropDown._OnContextScreenChangeAndroid(widthChange, heightChange));
    return false;
  };

  private m_onBackButtonPressed = (closesOnly = false): boolean => {
    this.m_hasClosedList = this.m_messageListeners.some((dropDown) => dropDown.IsOpen());
    this._ForEach((dropDown) => dropDown._OnBackButtonPressed());
    return closesOnly && this.m_hasClosedList;
  };

  /** To be called for each new UI context. */
  OnContextCreated(): void {
    shared.s_context?.RegisterScreenChangeAndroidMessageListener(this.m_onContextScreenChangeAndroid);
    shared.s_context?.RegisterBackButtonPressedAndroidMessageListener(this.m_onBackButtonPressed);
  }

  RegisterDropDownControl(dropDown: DropDownControl): void {
    if (!this.m_messageListeners.includes(dropDown)) this.m_messageListeners.push(dropDown);
  }

  UnregisterDropDownControl(dropDown: DropDownControl): void {
    removeFirst(this.m_messageListeners, dropDown);
  }

  /** A closing drop-down may destroy others; those are skipped. */
  private _ForEach(tell: (dropDown: DropDownControl) => void): void {
    callAll(this.m_messageListeners, tell);
  }
}
