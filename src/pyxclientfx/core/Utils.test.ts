/*
 * Tests the shared helpers against a simulated host that is created anew for each test, so its log
 * and its list of sent messages start fresh. Localized lookups are answered from a small string
 * table or made to fail. Messages to the user are inspected as the host received them, and held
 * requests can be refused later to see what is logged.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { createHost, type Host } from '../../../host/createHost';
import { takeMissing } from '../../../test/missing';
import { StatusType } from './enums';
import { Utils } from './Utils';

/**
 * Adds a request type for these tests only, so that the generic query helper accepts 'Query' and
 * knows the type of its reply.
 */
declare module './bridge/messageTypes' {
  interface Requests {
    Query: { request: { n: number }; reply: { n: number } };
  }
}

let host: Host;

beforeEach(() => {
  host = createHost({ strings: { pyxClientControls_msg: { COMMON_OK: 'Gut', COMMON_True: 'Ja', COMMON_False: '' } } });
  // Keeps these requests unanswered, so that a test can decide when and how one is refused.
  host.bridge.hold('ClientNotificationsManager.Messages.OutputMessage');
});

describe('a localized string', () => {
  it('is looked up, and true and false fall back to English', async () => {
    expect(await Utils.QueryString('pyxClientControls_msg', 'COMMON_OK')).toBe('Gut');
    expect(await Utils.QueryString('pyxClientControls_msg', 'Missing')).toBeUndefined();
    expect(takeMissing()).toHaveLength(1);
    expect([await Utils.GetTrueString(), await Utils.GetFalseString()]).toEqual(['Ja', 'False']);
  });

  it('is undefined when the lookup fails, and the failure is logged', async () => {
    host.onAction('getLocalizedStringsRequest', () => {
      throw new Error('no tables');
    });
    // The lookup's rejection handler logs and returns undefined, so the promise is fulfilled and
    // callers need no handler of their own.
    expect(await Utils.QueryString('some', 'KEY')).toBeUndefined();
    expect(host.log).toEqual([
      { level: 'error', namespace: 'Portable UI', message: 'LocalizeStrings failed for namespace/id some/KEY' },
    ]);
  });
});

describe('messages to the user', () => {
  it.each([
    [StatusType.OK, 12],
    [StatusType.Warning, 11],
    [StatusType.Error, 17],
    [StatusType.Info, 12],
    [StatusType.Pending, 13],
  ])('reach the message centre: status %i with priority %i', (status, priority) => {
    Utils.OutputMessage('brief', status);
    // `toEqual` treats an undefined member like an absent one, so this also holds if the details
    // are present but undefined.
    expect(host.sent[0].data).toEqual({ priority, briefMsg: 'brief', msgAttributes: 0, alertType: 0 });
  });

  it('include details only if there are any, and a rejected request is logged', async () => {
    Utils.OutputMessage('brief', StatusType.OK, 'long');
    Utils.SendUISyncMessage('ClashDetection.State.IsSyncActive');
    expect(host.sent.map(({ data }) => data)).toMatchObject([
      { detailedMsg: 'long' },
      { uiSyncMessage: 'ClashDetection.State.IsSyncActive' },
    ]);
    // The first message sent is the output message, which is the one on hold. Its refusal arrives
    // asynchronously, hence the wait before the log is read.
    host.bridge.refuse(host.sent[0], 'secret');
    await host.settle();
    // The message text is compared whole, so the reason given for the refusal must not appear in
    // it.
    expect(host.log).toMatchObject([
      { level: 'warning', message: 'ClientNotificationsManager.Messages.OutputMessage failed' },
    ]);
  });

  it('show a prompt in the tool prompt field unless another field is given', () => {
    Utils.OutputPrompt('Pick a point', '');
    Utils.OutputPrompt('Pick a line', 'Mine');
    expect(host.sent.map(({ data }) => data.fieldId)).toEqual(['PyxToolPrompt', 'Mine']);
  });
});

it('passes a reply to the success callback, and what that throws to the error callback', async () => {
  // Echoes the request, so the success callback receives the 5 that was sent.
  host.onWork('Query', (data) => data);
  const failures: string[] = [];
  Utils.RequestApplicationQuery(
    'Query',
    { n: 5 },
    ({ n }) => {
      // The error callback is attached after the success callback in the chain, so it receives
      // this error as well as a failed request.
      throw new Error(`got ${n}`);
    },
    (failure) => failures.push((failure as Error).message),
  );
  await host.settle();
  expect(failures).toEqual(['got 5']);
});
