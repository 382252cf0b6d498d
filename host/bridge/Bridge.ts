import type {
  ActionArguments,
  ActionResult,
  AnswerData,
  EventData,
  EventType,
  PluginAction,
  ReplyData,
  RequestData,
  RequestType,
  SameTypeRequest,
} from '../../src/pyxclientfx/core/bridge/messageTypes';
import type { Clock } from './Clock';
import { callScripts } from './scripts';
import { WorkQueue } from './WorkQueue';

const ID = '__pyxclientfx_message_id';
const DATA = '__pyxclientfx_message_data';
const STATUS = '__pyxclientfx_message_response_status';
const RESPONSE = '__pyxclientfx_response_message';

/** A message that the scripts sent: a request to the engine, a UI-thread event, or a plug-in action. */
interface Sent {
  channel: 'work' | 'ui' | 'action';
  type: string;
  // biome-ignore lint/suspicious/noExplicitAny: each message has data of its own
  data: any;
  /** The id that the reply must carry; null for events and for actions without callbacks. */
  id: string | null;
}

/** A handler of any type, as the bridge stores it. */
type Handler = (data: never) => unknown;

/** Returns the result of a plug-in action, or a promise of it. What it throws becomes the error reply. */
export type ActionHandler<Action extends PluginAction> = (
  args: ActionArguments<Action>,
) => ActionResult<Action> | Promise<ActionResult<Action>>;

/** Returns the reply to a request, or a promise of it. What it throws becomes the error reply. */
export type WorkHandler<Type> = (data: RequestData<Type>) => ReplyData<Type> | Promise<ReplyData<Type>>;

/** The three channels between the scripts and the host's engine. Replies always arrive asynchronously. */
export class Bridge {
  /** Everything that the scripts have sent, for tests to inspect; recorded only while `isRecording`. */
  readonly sent: Sent[] = [];
  isRecording = true;
  #work = new Map<string, Handler>();
  #actions = new Map<string, Handler>();

  #uiListeners = new Map<string, Handler[]>();

  constructor(
    readonly clock: Clock,
    readonly reportMissing: (message: string) => void,
  ) {}

  /** Sets the one handler of a request type. */
  onWork<Type extends RequestType>(type: Type, handler: WorkHandler<Type>): void {
    this.#work.set(type, handler);
  }

  /**
   * Sets the handler of a request that is answered by a message of its own type. Scripts pair those answers with their
   * requests by order, so the requests of one type are handled one after the other. What the handler throws refuses one.
   */
  onSameTypeRequest<Type extends SameTypeRequest>(
    type: Type,
    handler: (data: RequestData<Type>) => AnswerData<Type> | Promise<AnswerData<Type>>,
  ): void {
    const queue = new WorkQueue();
    this.#work.set(type, (data: RequestData<Type>) => queue.run(async () => this.#send(type, await handler(data))));
  }

  /** Replies with success to requests that need no work in this host. */
  acknowledge(types: readonly RequestType[]): void {
    for (const type of types) this.#work.set(type, () => null);
  }

  /** Leaves requests of these types pending, so that a test can `reply` or `refuse` when it chooses. */
  hold(...types: RequestType[]): void {
    for (const type of types) this.#work.set(type, () => new Promise(() => {}));
  }

  /** Adds a listener for a message that the scripts send on the UI-thread channel. */
  onUi<Type extends EventType>(type: Type, listener: (data: EventData<Type>) => void): void {
    this.#uiListeners.set(type, [...(this.#uiListeners.get(type) ?? []), listener]);
  }

  onAction<Action extends PluginAction>(name: Action, handler: ActionHandler<Action>): void {
    this.#actions.set(name, handler);
  }

  /** Delivers a message to the scripts. */
  send<Type extends EventType>(type: Type, data?: EventData<Type>): void {
    this.#send(type, data);
  }

  #send(type: string, data: unknown): void {
    this.#deliver(type, data === undefined ? '' : JSON.stringify(data));
  }

  /** Replies to a pending request. */
  reply(request: Sent, result?: unknown): void {
    this.#sendReply(request, 'success', result);
  }

  /** Refuses a pending request. */
  refuse(request: Sent, error?: unknown): void {
    this.#sendReply(request, 'error', error);
  }

  receiveWork(type: string, envelope: string): void {
    const { [DATA]: data, [ID]: id } = JSON.parse(envelope);
    const request = this.#record({ channel: 'work', type, data, id });
    const handler = this.#work.get(type);
    if (!handler) {
      this.refuse(request, { message: this.#noHandler(type) });
      return;
    }
    this.clock.schedule(0, () => {
      try {
        const result = handler(data as never);
        if (result instanceof Promise) this.#replyLater(request, result);
        else this.reply(request, result);
      } catch (error) {
        this.refuse(request, describe(error));
      }
    });
  }

  /** The scripts use this channel to send events to one another, so the message is echoed back to them. */
  receiveUi(type: string, text: string): void {
    this.#record({ channel: 'ui', type, data: JSON.parse(text), id: null });
    for (const listener of this.#uiListeners.get(type) ?? [])
      this.clock.schedule(0, () => listener(JSON.parse(text) as never));
    this.#deliver(type, text);
  }

  /** Runs a plug-in action. If it returns a promise, the result is sent later as a message. */
  runAction(type: string, args: string, id: string | null): string {
    const data = JSON.parse(args);
    const request = this.#record({ channel: 'action', type, data, id });
    const handler = this.#actions.get(type);
    if (!handler) return respond(-1, { value: this.#noHandler(type) });
    try {
      const result = handler(data as never);
      if (!(result instanceof Promise)) return result === undefined ? respond(0) : respond(1, result as object);
      this.#replyLater(request, result);
      return respond(2);
    } catch (error) {
      return respond(-1, { value: describe(error) });
    }
  }

  #noHandler(type: string): string {
    const message = `There is no handler for "${type}"`;
    this.reportMissing(message);
    return message;
  }

  #replyLater(request: Sent, result: Promise<unknown>): void {
    result.then(
      (value) => this.reply(request, value),
      (error) => this.refuse(request, describe(error)),
    );
  }

  #sendReply(request: Sent, status: 'success' | 'error', data: unknown = null): void {
    if (request.id === null) return;
    if (request.channel === 'work') {
      this.#send(RESPONSE, { [ID]: request.id, [STATUS]: status, [DATA]: data });
      return;
    }
    const type = status === 'success' ? 'PyxClientFx.Plugin.ResponseSuccess' : 'PyxClientFx.Plugin.ResponseError';
    this.#send(type, { ...(data as object), callbackId: request.id });
  }

  #deliver(type: string, text: string): void {
    this.clock.schedule(0, () => callScripts('__onPyxClientFxMessageReceived', type, text));
  }

  #record(sent: Sent): Sent {
    if (this.isRecording) this.sent.push(sent);
    return sent;
  }
}

function respond(responseType: -1 | 0 | 1 | 2, fields?: object): string {
  return JSON.stringify({ responseType, ...fields });
}

function describe(error: unknown): unknown {
  return error instanceof Error ? { message: error.message } : error;
}
