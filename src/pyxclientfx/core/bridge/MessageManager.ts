import { host } from '../hostFunctions';
import { VaAssert } from '../log';
import { Promise } from '../Promise';
import { callEach, removeFirst } from '../registrations';
import { shared, uid } from '../shared';
import {
  expectAnswer,
  hostMistake,
  parseHostText,
  promptRequests,
  reportHostFailure,
  reportHostMistake,
} from './hostMistakes';
import {
  Message,
  PYXCLIENTFX_MESSAGE_DATA,
  PYXCLIENTFX_MESSAGE_ID,
  PYXCLIENTFX_MESSAGE_RESPONSE_STATUS,
  PYXCLIENTFX_RESPONSE_MESSAGE_TYPE,
} from './Message';
import { type EventType, type ReplyData, type RequestType, untypedMessageType } from './messageTypes';

/** An object that receives messages of the types it names; an empty list of types means all of them. */
interface MessageHandler {
  _GetMessageTypes(): readonly EventType[];
  _HandleMessage(message: Message<EventType>): void;
}

export type MessageHandlerFunction<Type extends EventType = EventType> = (message: Message<Type>) => void;

interface PendingRequest {
  resolve(data: unknown): void;
  reject(reason: unknown): void;
}

interface Reply {
  [PYXCLIENTFX_MESSAGE_ID]?: unknown;
  [PYXCLIENTFX_MESSAGE_RESPONSE_STATUS]?: string;
  [PYXCLIENTFX_MESSAGE_DATA]?: unknown;
}

/**
 * Routes all messages between the scripts and the host: requests to the host's work thread and their replies,
 * notifications on the UI thread, and messages that the host initiates.
 */
export class MessageManager {
  m_specificMessageHandlers: Map<string, MessageHandler[]>;
  m_commonMessageHandlers: MessageHandler[];
  m_specificMessageHandlerFunctions: Map<string, MessageHandlerFunction[]>;
  m_pendingCallbacks: Map<string, PendingRequest>;

  /** Defines the global function through which the host delivers messages, so only one manager may exist. */
  constructor() {
    this.m_specificMessageHandlers = new Map();
    this.m_commonMessageHandlers = [];
    this.m_specificMessageHandlerFunctions = new Map();
    this.m_pendingCallbacks = new Map();
    Object.assign(globalThis, {
      __onPyxClientFxMessageReceived: (type: string, text?: string | null) => this._OnMessageReceived(type, text),
    });
  }

  /** Sends a request to the host's work thread. The promise settles when the reply arrives; there is no timeout. */
  Send<Type extends RequestType>(message: Message<Type>): Promise<ReplyData<Type>> {
    return new Promise<ReplyData<Type>>((resolve, reject) => {
      message._SetId(uid());
      const id = message._GetId();
      this.m_pendingCallbacks.set(id, { resolve: resolve as PendingRequest['resolve'], reject });
      try {
        host.__sendMessageToWorkThread(message.GetType(), JSON.stringify(message._GetJson()));
      } catch (failure) {
        this.m_pendingCallbacks.delete(id);
        reportHostFailure('__sendMessageToWorkThread', failure);
        throw failure;
      }
      const type = message.GetType();
      if (promptRequests.has(type)) expectAnswer(() => !this.m_pendingCallbacks.has(id), type);
    });
  }

  /** Sends a notification on the UI thread, to the host and to the scripts' own handlers. */
  SendToUiThread<Type extends EventType>(message: Message<Type>): void {
    // A host that has shut down has removed the function, and nobody is left to notify.
    host.__sendMessageToUiThread?.(message.GetType(), JSON.stringify(message.GetData()));
  }

  /** Registers a handler for its message types. A handler that is registered twice is called twice. */
  AddHandler(handler: MessageHandler): void {
    const types = handler._GetMessageTypes();
    if (types.length === 0) this.m_commonMessageHandlers.push(handler);
    for (const type of types) append(this.m_specificMessageHandlers, type, handler);
  }

  /** Removes one registration of the handler and returns whether there was one. */
  RemoveHandler(handler: MessageHandler): boolean {
    const types = handler._GetMessageTypes();
    if (types.length === 0) return removeFirst(this.m_commonMessageHandlers, handler);
    const removals = types.map((type) => removeFirst(this.m_specificMessageHandlers.get(type), handler));
    return removals.includes(true);
  }

  /** A function that is added twice is called twice. */
  AddHandlerFunction<Type extends EventType>(type: Type, handler: MessageHandlerFunction<Type>): void {
    append(this.m_specificMessageHandlerFunctions, type, handler as MessageHandlerFunction);
  }

  /** Removes one registration of the function and returns whether there was one. */
  RemoveHandlerFunction<Type extends EventType>(type: Type, handler: MessageHandlerFunction<Type>): boolean {
    return removeFirst(this.m_specificMessageHandlerFunctions.get(type), handler as MessageHandlerFunction);
  }

  /**
   * Delivers a message to all its handlers, even if one throws, and then rethrows the first error. Messages that arrive
   * after shutdown are dropped.
   */
  private _OnMessageReceived(type: string, text?: string | null): void {
    if (!shared.s_views) return;
    if (/^[[{]/.test(type)) throw hostMistake('__onPyxClientFxMessageReceived takes the type first, and then the text');
    const content = text ? parseHostText(text, `What the host has sent as "${type}"`) : null;
    if (type === PYXCLIENTFX_RESPONSE_MESSAGE_TYPE) {
      this._HandleResponse(content as Reply | null);
      return;
    }
    const message = new Message(untypedMessageType(type), content);
    const handle = (handler: MessageHandler) => handler._HandleMessage(message);
    const failures = [
      ...this._CallHandlers(this.m_specificMessageHandlers.get(type), handle),
      ...this._CallHandlers(this.m_commonMessageHandlers, handle),
      ...this._CallHandlers(this.m_specificMessageHandlerFunctions.get(type), (handler) => handler(message)),
    ];
    if (failures.length > 0) throw failures[0];
  }

  /** Settles the request with the reply's id. Replies to unknown or already settled requests are dropped. */
  private _HandleResponse(reply: Reply | null): void {
    const id = String(reply?.[PYXCLIENTFX_MESSAGE_ID]);
    const request = this.m_pendingCallbacks.get(id);
    if (!reply || !request) {
      reportHostMistake('The host has replied to a request that is not waiting', `: its id is ${id}`);
      return;
    }
    this.m_pendingCallbacks.delete(id);
    const data = reply[PYXCLIENTFX_MESSAGE_DATA];
    const status = reply[PYXCLIENTFX_MESSAGE_RESPONSE_STATUS];
    if (status === 'success') {
      request.resolve(data);
      return;
    }
    if (status !== 'error') {
      VaAssert(false, 'Invalid response status');
      reportHostMistake('A reply of the host has neither the status "success" nor "error"');
    }
    request.reject(data);
  }

  /** Calls each handler that is still registered when its turn comes, and returns the errors thrown. */
  private _CallHandlers<Handler>(handlers: Handler[] | undefined, call: (handler: Handler) => void): unknown[] {
    return callEach(handlers ?? [], call);
  }
}

function append<Handler>(lists: Map<string, Handler[]>, type: string, handler: Handler): void {
  const list = lists.get(type);
  if (list) list.push(handler);
  else lists.set(type, [handler]);
}
