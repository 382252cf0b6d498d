/** The type under which listeners are stored, whatever their code. */
export type MessageListener = (...args: never[]) => unknown;

/**
 * The arguments of each broadcast, by its code. The module that broadcasts a code adds it with `declare module`. A code
 * that two kinds of object broadcast with different arguments has a union of both lists.
 */
// biome-ignore lint/suspicious/noEmptyInterface: the broadcasting modules add their members
export interface ListenerCodes {}

/** The same for the host's notifications. The host chooses their names, so a name may be in both maps. */
// biome-ignore lint/suspicious/noEmptyInterface: the configurable UI adds the members
export interface NotificationCodes {}

export type ListenerCode = keyof ListenerCodes | keyof NotificationCodes;
export type ListenerOf<Code extends ListenerCode> = Listener<ArgumentsOf<Code>>;

type ArgumentsOf<Code> =
  | (Code extends keyof ListenerCodes ? ListenerCodes[Code] : never)
  | (Code extends keyof NotificationCodes ? NotificationCodes[Code] : never);
type Listener<Args> = Args extends unknown[] ? (...args: Args) => unknown : never;

/**
 * An object that broadcasts events under short codes. Listeners are called in order of registration, with the object as
 * `this`. The first listener that returns true stops the broadcast.
 */
export class UiObject {
  m_messageListeners: MessageListener[];
  m_messageListenerEvents: string[];
  /** Set once the object is destroyed, which also stops a broadcast in progress. */
  __destroyed?: boolean;

  constructor() {
    this._ClearMessageListeners();
  }

  /** Adds a listener for one code. The same function may be registered several times. */
  RegisterMessageListener<Code extends ListenerCode>(code: Code, listener?: ListenerOf<Code> | null): void {
    if (!listener) return;
    this.m_messageListenerEvents.push(code);
    this.m_messageListeners.push(listener);
  }

  /**
   * Calls the listeners of a code and returns whether one of them returned true. Listeners that are removed meanwhile are
   * still called, and new ones are not.
   */
  BroadcastMessage<Code extends ListenerCode>(code: Code, args?: Readonly<ArgumentsOf<Code>> | null): boolean {
    const events = this.m_messageListenerEvents;
    if (!events.includes(code)) return false;
    const listeners = this.m_messageListeners.filter((_, i) => events[i] === code);
    for (const listener of listeners) {
      if (Reflect.apply(listener, this, (args ?? []) as unknown[]) === true) return true;
      if (this.__destroyed) return false;
    }
    return false;
  }

  /** Removes every registration of this function for the code, or for all codes if `code` is null. */
  UnregisterMessageListener(code: ListenerCode | null, listener?: MessageListener | null): void {
    for (let i = this.m_messageListeners.length - 1; i >= 0; i--) {
      if (this.m_messageListeners[i] !== listener) continue;
      if (code !== null && this.m_messageListenerEvents[i] !== code) continue;
      this.m_messageListeners.splice(i, 1);
      this.m_messageListenerEvents.splice(i, 1);
    }
  }

  /** A hook for messages that reach the object by type. */
  OnMessageReceived(_messageType: unknown, _messageData: unknown): boolean {
    return false;
  }

  /** Adds a listener and does whatever else the object needs to start broadcasting the code. */
  _Subscribe<Code extends ListenerCode>(code: Code, listener: ListenerOf<Code>): void {
    this.RegisterMessageListener(code, listener);
  }

  _ClearMessageListeners(): void {
    this.m_messageListeners = [];
    this.m_messageListenerEvents = [];
  }
}

/** The methods as plain functions, for objects that keep the two listener lists themselves instead of subclassing. */
export const {
  RegisterMessageListener: s_UiObject_RegisterMessageListener,
  BroadcastMessage: s_UiObject_BroadcastMessage,
  UnregisterMessageListener: s_UiObject_UnregisterMessageListener,
  OnMessageReceived: s_UiObject_OnMessageReceived,
} = UiObject.prototype;

/** Creates a plain event broadcaster. */
export function createMessageHandler(): UiObject {
  return new UiObject();
}
