import type { Host } from '../../host/createHost';
import { type Json, Spoiler } from './Spoiler';

const REPLY = '__pyxclientfx_response_message';
const DATA = '__pyxclientfx_message_data';
const STATUS = '__pyxclientfx_message_response_status';
const SCREEN_ITEM = 'PyxClientFx.Message.IConfigurable';
const LONGEST_DELAY_MS = 3000;

type Members = Record<string, Json>;

interface Entrances {
  __onPyxClientFxMessageReceived(type: string, text: string): void;
  executePyxClientFxPluginAction(action: string, args: string, callbackId: string | null): string;
}

/**
 * Until the returned function is called, the scripts hear from their host late, are refused, or get null and malformed
 * data in replies, results of actions and messages. The seed decides about each.
 */
export function misbehave(host: Host, seed: number): () => void {
  const scope = globalThis as typeof globalThis & Entrances;
  const { __onPyxClientFxMessageReceived: receive, executePyxClientFxPluginAction: run } = scope;
  const random = new Spoiler(seed);
  let lastMessageDue = 0;

  /** Some requests are answered by a message of their own type. */
  const isAnswer = (type: string) =>
    type.startsWith('PyxClientFx.Plugin.') || host.sent.some((sent) => sent.channel === 'work' && sent.type === type);

  function deliverSpoilt(type: string, text: string): void {
    const data = spoilMessage(random, type, text ? JSON.parse(text) : null);
    try {
      receive(type, data === null ? '' : JSON.stringify(data));
    } catch {
      // The host's own call tells it that its data was bad.
    }
    // A reply comes only once. Other messages tell of a state, so the true one still follows.
    if (type !== REPLY && !isAnswer(type)) receive(type, text);
  }

  scope.__onPyxClientFxMessageReceived = (type, text) => {
    const deliver = random.chance(0.3) ? deliverSpoilt : receive;
    const { now } = host.clock;
    let due = now + (random.chance(0.2) ? random.number() * LONGEST_DELAY_MS : 0);
    // Replies can overtake one another; messages keep their order.
    if (type !== REPLY) due = lastMessageDue = Math.max(lastMessageDue, due);
    host.clock.schedule(due - now, () => deliver(type, text));
  };

  scope.executePyxClientFxPluginAction = (action, args, callbackId) => {
    const response = run(action, args, callbackId);
    // A text that is missing stays missing until its control is created again.
    if (action === 'getLocalizedStringsRequest' || random.chance(0.7)) return response;
    if (random.chance(0.3)) return JSON.stringify({ responseType: -1 });
    const { responseType, ...result } = JSON.parse(response);
    return JSON.stringify({ ...(random.spoil(result) as Members), responseType });
  };

  return () => Object.assign(scope, { __onPyxClientFxMessageReceived: receive, executePyxClientFxPluginAction: run });
}

/** Keeps what pairs an answer with its request, because no answer at all is not a malformed one. */
function spoilMessage(random: Spoiler, type: string, content: Json): Json {
  const isRefused = random.chance(0.3);
  const members = content as Members | null;
  if (type === REPLY) {
    if (members![STATUS] !== 'success') return content;
    if (isRefused) return { ...members, [STATUS]: 'error', [DATA]: random.pick<Json>([null, '', { message: 'No' }]) };
    return { ...members, [DATA]: random.chance(0.5) ? null : random.spoil(members![DATA]) };
  }
  if (members?.callbackId) return { ...(random.spoil(members) as Members), callbackId: members.callbackId };
  if (type.startsWith('QM.') && members?.Id) {
    if (isRefused) return { Id: members.Id, Error: { Message: 'No', MessageTitle: 'No' } };
    return { Id: members.Id, Data: random.spoil(members.Data) };
  }
  // The id and the class of an item are the host's configuration, and an item keeps them for good.
  if (type === SCREEN_ITEM)
    return { ...members, options: null, notificationArgs: random.spoil(members!.notificationArgs) };
  return random.chance(0.4) ? null : random.spoil(content);
}
