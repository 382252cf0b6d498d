import type { HostObject } from '../../core/hostFunctions';
import { shared, uid } from '../../core/shared';
import { CustomDialog, type PickHandler } from './CustomDialog';
import * as native from './nativeDialogs';

export type AnswerHandler = (isConfirmed: boolean) => void;

const ALERT = 'DTA';
const CONFIRMATION = 'DTC';
/** The id of the button that confirms; every other one declines. */
const CONFIRMING_BUTTON = 1;

/** The host's own message boxes. The host may close one without an answer: then its callback is never called. */
export class Dialog {
  m_id: number;
  public m_type: string;
  public m_message: string | null;
  m_title: string | null;
  private m_callback: AnswerHandler | null;
  m_platformTarget: HostObject | null;
  __destroyed: boolean;

  constructor(dialogType: string) {
    this.m_message = null;
    this.m_title = null;
    this.m_callback = null;
    this.m_type = dialogType;
    this.__destroyed = false;
    this.m_id = uid();
    shared.s_views?.set(this.m_id, this);
    this.m_platformTarget = native.createDialog(this.m_id, dialogType);
  }

  /** Shows a message to the user. */
  static Alert(message: string, callback?: AnswerHandler | null, title?: string | null): void {
    Dialog._Open(ALERT, message, callback, title);
  }

  /** Asks a question to be confirmed or declined. */
  static Confirm(message: string, callback?: AnswerHandler | null, title?: string | null): void {
    Dialog._Open(CONFIRMATION, message, callback, title);
  }

  /**
   * Offers a choice; the callback gets the key of the picked button. The options are JSON:
   * `{"title": …, "message": …, "buttons": [{"key": "OK", "text": "OK"}, {"key": "CANCEL", "text": …, "isCancel": true}]}`.
   */
  static CustomDialog(jsonOptions: string, callback?: PickHandler | null): void {
    const dialog = new CustomDialog(jsonOptions);
    dialog.SetCallback(callback);
    dialog.Show();
  }

  static _Open(type: string, message: string, callback?: AnswerHandler | null, title?: string | null): void {
    const dialog = new Dialog(type);
    dialog._SetMessage(message);
    dialog._SetTitle(title);
    dialog._SetCallback(callback);
    dialog._Show();
  }

  _OnDestroy(): void {
    if (this.__destroyed) return;
    this.__destroyed = true;
    this.m_message = null;
    this.m_title = null;
    this.m_callback = null;
    this.m_platformTarget = null;
    shared.s_views?.delete(this.m_id);
  }

  /** Called by the host with the button that was pressed. */
  _OnPlatformTargetMessage(_messageType: number, messageId: number, _content?: number, _group?: number): number {
    try {
      this.m_callback?.(messageId === CONFIRMING_BUTTON);
    } finally {
      this._OnDestroy();
    }
    return 0;
  }

  private _SetCallback(callback?: AnswerHandler | null): void {
    this.m_callback = callback ?? null;
  }

  private _SetMessage(message: string): void {
    this.m_message = message;
    native.setMessage(this, message);
  }

  public _SetTitle(title?: string | null): void {
    this.m_title = title || '';
    native.setTitle(this, this.m_title);
  }

  public _Show(): void {
    native.show(this);
  }
}
