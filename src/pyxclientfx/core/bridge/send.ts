import { PyxClientFx } from '../facade/PyxClientFx';
import { LOGW } from '../log';
import type { Promise } from '../Promise';
import { Message } from './Message';
import type { DataArgument, EventType, MessageData, ReplyData, RequestData, RequestType } from './messageTypes';

/** Sends a request to the work thread. Views use `Lifetime.Send`, which drops replies that come too late. */
export function sendRequest<Type extends RequestType>(
  type: Type,
  ...[data]: DataArgument<RequestData<Type>>
): Promise<ReplyData<Type>> {
  // An event of the same name may carry other data, and a message is typed as the event.
  return PyxClientFx.Messages.Send(new Message(type, ...([data] as DataArgument<MessageData<Type>>)));
}

/** Sends a request whose reply nobody reads. A refusal is logged. */
export function sendWithoutReply<Type extends RequestType>(type: Type, ...data: DataArgument<RequestData<Type>>): void {
  sendRequest(type, ...data).Catch(() => LOGW(`${type} failed`));
}

/** Sends a message on the UI-thread channel, to the host and to the scripts' own handlers. */
export function sendToUiThread<Type extends EventType>(type: Type, ...data: DataArgument<MessageData<Type>>): void {
  PyxClientFx.Messages.SendToUiThread(new Message(type, ...data));
}
