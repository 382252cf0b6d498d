import type { Message } from '../core/bridge/Message';
import type { MessageManager } from '../core/bridge/MessageManager';
import type { EventType } from '../core/bridge/messageTypes';
import { callAll, removeFirst } from '../core/registrations';

export const ConnectionEventType = { Open: 0, Close: 1 } as const;
export type ConnectionEventType = (typeof ConnectionEventType)[keyof typeof ConnectionEventType];

/** Reports that the host opened or closed the model whose hierarchies and contents the views show. */
export interface ConnectionEvent {
  EventType: ConnectionEventType;
  [furtherField: string]: unknown;
}

export interface ConnectionListener {
  _OnConnectionEvent(event: ConnectionEvent): void;
}

/** Forwards the host's connection events to the views and services that must reset themselves. */
export class ConnectionManager {
  public m_messageManager: MessageManager;
  private m_listeners: ConnectionListener[];

  constructor(messageManager: MessageManager) {
    this.m_messageManager = messageManager;
    this.m_listeners = [];
    messageManager.AddHandler(this);
  }

  _GetMessageTypes(): EventType[] {
    return ['Message.PyxClientFx.Presentation.ConnectionEvent'];
  }

  _HandleMessage(message: Message<'Message.PyxClientFx.Presentation.ConnectionEvent'>): void {
    this.HandleEvent(message.GetData());
  }

  /** Notifies all listeners in registration order. */
  public HandleEvent(event: ConnectionEvent): void {
    callAll(this.m_listeners, (listener) => listener._OnConnectionEvent(event));
  }

  /** A listener that is registered twice is called twice. */
  AddListener(listener: ConnectionListener): void {
    this.m_listeners.push(listener);
  }

  /** Removes one registration. */
  RemoveListener(listener: ConnectionListener): void {
    removeFirst(this.m_listeners, listener);
  }
}
