/*
 * Runs the message manager against a simulated host, in both directions. Requests go out through
 * `Send` and are settled by replies matched on their id; incoming messages enter through the
 * global function that the manager defines, which `receive` calls directly. A new host is made
 * before each test, but the manager and its registrations last for the whole file, so a handler
 * that one test leaves behind would also hear that type in later tests.
 */
import { beforeAll, beforeEach, describe, expect, it } from 'vitest';
import { callScripts } from '../../../../host/bridge/scripts';
import { createHost, type Host } from '../../../../host/createHost';
import { host as hostFunctions } from '../hostFunctions';
import { Message } from './Message';
import { MessageManager } from './MessageManager';
import { untypedMessageType as type } from './messageTypes';

let host: Host;
let messages: MessageManager;

beforeAll(() => {
  // One manager serves all tests, because its constructor sets the global function through which
  // messages are delivered.
  messages = new MessageManager();
});

beforeEach(() => {
  host = createHost();
  host.bridge.hold(...['First', 'Second', 'Odd'].map(type));
});

const receive = (name: string, data?: unknown) =>
  callScripts('__onPyxClientFxMessageReceived', name, data === undefined ? '' : JSON.stringify(data));

describe('a request', () => {
  it('settles with the reply that has its id, in whatever order replies arrive', async () => {
    const first = messages.Send(new Message(type('First'), { n: 1 }));
    const second = messages.Send(new Message(type('Second')));
    const [sentFirst, sentSecond] = host.sent;
    expect([sentFirst.data, sentSecond.data]).toEqual([{ n: 1 }, null]);
    // The second request is answered first, so matching replies by order of sending would settle
    // the wrong promise.
    host.bridge.refuse(sentSecond, { code: 7 });
    host.bridge.reply(sentFirst, 'one');
    // The first reply has removed the pending entry, so this one finds no request and is dropped.
    host.bridge.reply(sentFirst, 'again');
    host.run();
    expect(await first).toBe('one');
    expect(await second.Catch((reason) => reason)).toEqual({ code: 7 });
    expect(messages.m_pendingCallbacks.size).toBe(0);
  });

  it('accepts a reply that arrives before the host call has returned', async () => {
    // Sends the envelope straight back, id and data included, while `Send` is still running. This
    // works only because `Send` stores the pending entry before it calls the host.
    hostFunctions.__sendMessageToWorkThread = (_type, envelope) =>
      receive('__pyxclientfx_response_message', {
        ...JSON.parse(envelope),
        __pyxclientfx_message_response_status: 'success',
      });
    expect(await messages.Send(new Message(type('Echo'), [1, 2]))).toEqual([1, 2]);
  });

  it('is rejected by a reply of unknown status', async () => {
    const request = messages.Send(new Message(type('Odd')));
    receive('__pyxclientfx_response_message', {
      __pyxclientfx_message_id: host.sent[0].id,
      __pyxclientfx_message_response_status: 'maybe',
      __pyxclientfx_message_data: 'what',
    });
    expect(await request.Catch((reason) => reason)).toBe('what');
  });

  it('is rejected and does not stay pending when the host call throws', async () => {
    // `Send` deletes the pending entry and throws the error on inside the promise's executor,
    // which turns it into a rejection.
    hostFunctions.__sendMessageToWorkThread = () => {
      throw new Error('no work thread');
    };
    expect(await messages.Send(new Message(type('Lost'))).Catch((reason) => reason.message)).toBe('no work thread');
    expect(messages.m_pendingCallbacks.size).toBe(0);
  });
});

describe('an incoming message', () => {
  const calls: string[] = [];
  const handler = (name: string, types: string[]) => ({
    _GetMessageTypes: () => types.map(type),
    _HandleMessage: (message: Message) => void calls.push(`${name} ${message.GetType()} ${message.GetData()}`),
  });
  // Empties the array in place, because the handlers hold on to this same array.
  beforeEach(() => calls.splice(0));

  it('reaches handlers of its type, then handlers of all types, then functions, only while registered', () => {
    const [specific, common] = [handler('specific', ['News', 'Other']), handler('common', [])];
    const once = (message: Message) => {
      calls.push(`once ${message.GetData()}`);
      // The function removes itself while the list is being worked through, and `last` after it
      // must still get its turn.
      expect(messages.RemoveHandlerFunction(type('News'), once)).toBe(true);
    };
    messages.AddHandlerFunction(type('News'), once);
    messages.AddHandlerFunction(type('News'), () => calls.push('last'));
    messages.AddHandler(common);
    messages.AddHandler(specific);
    // The second registration counts separately, so one `News` message reaches this handler twice.
    messages.AddHandler(specific);
    receive('News', 'x');
    expect(calls.splice(0)).toEqual(['specific News x', 'specific News x', 'common News x', 'once x', 'last']);

    // Takes away one of the two registrations for each type. The next message therefore reaches
    // `specific` once, the second removal still returns true, and the third returns false.
    expect(messages.RemoveHandler(specific)).toBe(true);
    expect(messages.RemoveHandler(common)).toBe(true);
    receive('News');
    expect(calls).toEqual(['specific News null', 'last']);
    expect(messages.RemoveHandler(specific)).toBe(true);
    expect(messages.RemoveHandler(specific)).toBe(false);
    expect(messages.RemoveHandlerFunction(type('News'), once)).toBe(false);
  });

  it('reaches all handlers even if one throws, skips removed ones, and rethrows the first error', () => {
    const removed = () => calls.push('removed');
    messages.AddHandlerFunction(type('Alarm'), () => {
      // `removed` is still waiting for its turn here, so it must not be called for this very
      // message.
      messages.RemoveHandlerFunction(type('Alarm'), removed);
      throw new Error('first');
    });
    messages.AddHandlerFunction(type('Alarm'), removed);
    messages.AddHandlerFunction(type('Alarm'), () => {
      calls.push('reached');
      throw new Error('second');
    });
    // Both remaining functions throw, but the caller sees only the first error, after the last
    // function has run.
    expect(() => receive('Alarm')).toThrow('first');
    expect(calls).toEqual(['reached']);
  });

  it("reaches the scripts' own handlers when they send it on the UI thread", () => {
    const data: unknown[] = [];
    messages.AddHandlerFunction(type('Announced'), (message) => data.push(message.GetData()));
    messages.SendToUiThread(new Message(type('Announced')));
    messages.SendToUiThread(new Message(type('Announced'), { a: 1 }));
    // Sending does not call the handlers itself; they get the messages when the host runs.
    expect(data).toEqual([]);
    host.run();
    expect(data).toEqual([null, { a: 1 }]);
  });
});
