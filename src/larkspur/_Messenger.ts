import { expectAnswer } from '../pyxclientfx/core/bridge/hostMistakes';
import type { Message } from '../pyxclientfx/core/bridge/Message';
import { type UntypedMessageType, untypedMessageType } from '../pyxclientfx/core/bridge/messageTypes';
import { sendWithoutReply } from '../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../pyxclientfx/core/facade/PyxClientFx';
import { Promise } from '../pyxclientfx/core/Promise';
import { Dialog } from '../pyxclientfx/popups/native/Dialog';
import type { OnCompleted, OnError, OnSuccess, ReplyEnvelope, ServiceError } from './envelope';
import type { ServiceName, ServiceReply, ServiceRequest } from './messages';
import { messengerStrings } from './strings';
import { QM_SIGNAL_GlobalError } from './vocabulary/envelope';

const OK = 'OK';
const DETAILS = 'DETAILS';
const ERROR_TEXTS = ['Message', 'MessageTitle', 'Description', 'DescriptionTitle'] as const;

/** Sends requests to the host's services, matches their replies by number, and shows errors that nobody handles. */
export class _Messenger {
  public static readonly L10N = messengerStrings.Texts;

  m_id = 0;
  /** The error that is on screen. */
  private currentError: ServiceError | null = null;

  constructor() {
    PyxClientFx.Messages.AddHandlerFunction(QM_SIGNAL_GlobalError, (message) => {
      const error = message.GetData()?.Error;
      if (error) this.DefaultErrorHandler(error);
    });
  }

  private GetNextId(): number {
    return ++this.m_id;
  }

  /**
   * Sends a request. The callbacks run before the promise settles. If `handler` is detached when the reply arrives,
   * only `onCompleted` runs and the promise stays pending. The reply is a message of its own, so a request waits for it
   * without a limit, even if the host refuses the request's envelope.
   */
  SendMessage<Name extends ServiceName>(
    messageType: Name,
    requestData?: ServiceRequest<Name> | null,
    onSuccess?: OnSuccess<ServiceReply<Name>>,
    onError?: OnError,
    handler?: { IsAttached(): boolean } | null,
    onCompleted?: OnCompleted,
  ): Promise<ServiceReply<Name>> {
    const id = this.GetNextId();
    const type = untypedMessageType(messageType);
    const promise = new Promise<ServiceReply<Name>>((resolve, reject) => {
      this._AwaitReply<ServiceReply<Name>>(type, id, (reply) => {
        onCompleted?.();
        if (handler && !handler.IsAttached()) return;
        if (reply.Data !== undefined) {
          onSuccess?.(reply.Data);
          resolve(reply.Data);
        } else if (reply.Error) {
          if (onError) onError(reply.Error);
          else this.DefaultErrorHandler(reply.Error);
          reject(reply.Error);
        }
      });
      sendWithoutReply(type, { Id: String(id), Data: requestData ?? {} });
    });
    // The callback or the dialog has reported the error, so a caller may ignore the rejection.
    promise.Catch(() => {});
    return promise;
  }

  /** Calls back once, with the first reply to the request. */
  private _AwaitReply<Data>(type: UntypedMessageType, id: number, onReply: (reply: ReplyEnvelope<Data>) => void): void {
    let isWaiting = true;
    const listener = (message: Message<UntypedMessageType>) => {
      const reply = message.GetData() as ReplyEnvelope<Data> | null;
      if (!reply) return;
      if (isReplyTo(id, reply)) {
        isWaiting = false;
        if (PyxClientFx.Messages.RemoveHandlerFunction(type, listener)) onReply(reply);
      } else if (!(Number(reply.Id) >= 1 && Number(reply.Id) <= this.m_id)) {
        // The host may have other callers, whose ids are their own. Then the right answer follows.
        expectAnswer(() => !isWaiting, `${type} with the "Id" of the request, but with another one`);
      }
    };
    PyxClientFx.Messages.AddHandlerFunction(type, listener);
  }

  /** Shows an error, unless it reports a cancellation or the same error is on screen already. */
  DefaultErrorHandler(error: ServiceError): void {
    if (error.WasCanceled || this.IsCurrentErrorEqual(error)) return;
    this.SetCurrentError(error);
    if (error.Description) this.ShowErrorOkDetails(error);
    else this.ShowErrorAlert(error.Message, error.MessageTitle);
  }

  public ShowErrorOkDetails(error: ServiceError): void {
    const { BUTTON_OK, BUTTON_Details } = _Messenger.L10N;
    const buttons = [
      { key: OK, text: BUTTON_OK },
      { key: DETAILS, text: BUTTON_Details },
    ];
    Dialog.CustomDialog(JSON.stringify({ title: error.MessageTitle, message: error.Message, buttons }), (key) => {
      if (key === DETAILS) this.ShowErrorAlert(error.Description, error.DescriptionTitle);
      else this.ClearCurrentError();
    });
  }

  public ShowErrorAlert(message?: string, title?: string): void {
    const buttons = [{ key: OK, text: _Messenger.L10N.BUTTON_OK }];
    Dialog.CustomDialog(JSON.stringify({ title, message, buttons }), () => this.ClearCurrentError());
  }

  private SetCurrentError(error: ServiceError): void {
    this.currentError = error;
  }

  private ClearCurrentError(): void {
    this.currentError = null;
  }

  /** Compares the four texts only. */
  private IsCurrentErrorEqual(error: ServiceError): boolean {
    const current = this.currentError;
    return current !== null && ERROR_TEXTS.every((text) => (current[text] ?? null) === (error[text] ?? null));
  }
}

/** A reply without an id is meant for every waiting request of its type. */
function isReplyTo(id: number, { Id }: ReplyEnvelope<unknown>): boolean {
  return Id === undefined || Id === '' || Number(Id) === id;
}
