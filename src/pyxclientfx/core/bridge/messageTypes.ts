declare const untyped: unique symbol;

/** A message type that is only known at run time. Its data and its reply are `unknown`. */
export type UntypedMessageType = '(untyped)' & { readonly [untyped]: true };

/**
 * Requests to the host's work thread, by message type. Each feature adds its own in its `messages.ts`:
 *
 * ```ts
 * declare module '../core/bridge/messageTypes' {
 *   interface Requests {
 *     'Views.Query.RefreshViews': { request: { viewTypeMask: number }; reply: { data: SavedView[] } };
 *   }
 * }
 * ```
 */
// biome-ignore lint/suspicious/noEmptyInterface: features add their members
export interface Requests {}

/** The data of messages that have no reply, by type: those that the host sends, and those of the UI-thread channel. */
// biome-ignore lint/suspicious/noEmptyInterface: features add their members
export interface Events {}

/** The actions of the host's plug-in, by name, in the form of `Requests`. No result is typed as `undefined`. */
// biome-ignore lint/suspicious/noEmptyInterface: features add their members
export interface PluginActions {}

export type PluginAction = keyof PluginActions;
export type ActionArguments<Action extends PluginAction> = PluginActions[Action]['request'];
export type ActionResult<Action extends PluginAction> = PluginActions[Action]['reply'];

/** The data of a message that carries an empty object. */
export type NoData = Record<string, never>;

export type RequestType = keyof Requests | UntypedMessageType;
export type EventType = keyof Events | UntypedMessageType;
export type MessageType = RequestType | EventType;

export type RequestData<Type> = Type extends keyof Requests ? Requests[Type]['request'] : unknown;
export type ReplyData<Type> = Type extends keyof Requests ? Requests[Type]['reply'] : unknown;
export type EventData<Type> = Type extends keyof Events ? Events[Type] : unknown;
/** The data that a handler gets. For a type that is both a request and an event, that is the data of the event. */
export type MessageData<Type> = Type extends keyof Events ? Events[Type] : RequestData<Type>;

/** The requests whose entry has an `answer`: the host sends it as a message of the request's own type. */
export type SameTypeRequest = {
  [Type in keyof Requests]: Requests[Type] extends { answer: unknown } ? Type : never;
}[keyof Requests];
export type AnswerData<Type extends keyof Requests> = Requests[Type] extends { answer: infer Answer } ? Answer : never;
/** The entry in `Requests` of such a request. Its reply only tells whether the host has refused it. */
export type AnsweredBySameType<Request, Answer> = { request: Request; reply: unknown; answer: Answer };

/** The data as an argument list: it may be left out where null is allowed. */
export type DataArgument<Data> = null extends Data ? [data?: Data] : [data: Data];

/** The only way to use a message type that arrives as data, such as the id of a toolbar item. */
export function untypedMessageType(type: string): UntypedMessageType {
  return type as UntypedMessageType;
}
