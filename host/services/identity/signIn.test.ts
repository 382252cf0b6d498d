/*
 * Runs sign-ins through the app's own handler classes against a host whose records live in memory.
 * The tests share one host, one store and one handler, so a sign-in and a sign-out before each
 * test bring them to a known state. A reload is imitated by a second host over the same records,
 * which shows what outlasts the first. The tests follow the page and its tokens, then the life of
 * a session, and finally the messages of the older clients.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { WeftlineHandler } from '../../../src/larkspur/account/WeftlineHandler';
import { WeftlineSignInHandler } from '../../../src/larkspur/account/WeftlineSignInHandler';
import { installLarkspur } from '../../../src/larkspur/install';
import { Messenger } from '../../../src/larkspur/Messenger';
import type { EventType } from '../../../src/pyxclientfx/core/bridge/messageTypes';
import { sendWithoutReply } from '../../../src/pyxclientfx/core/bridge/send';
import { Lifetime } from '../../../src/pyxclientfx/core/lifetime/Lifetime';
import { installFramework } from '../../../src/pyxclientfx/install';
import {
  declareSignInWebViewFunctions,
  YarrowUiOlvikSignInWebView,
} from '../../../src/yarrowui/signin/YarrowUiOlvikSignInWebView';
import { serviceOutcome } from '../../../test/features/serviceOutcome';
import { startLayers } from '../../../test/startLayers';
import { Host } from '../../createHost';
import { MemoryStore } from '../../storage/MemoryStore';
import type { WebContentView } from '../../views/web/WebContentView';
import { accounts, HOUR, MINUTE } from './accounts';

/**
 * Differs from the default password, which the test of a wrong password submits and expects to be
 * refused.
 */
const password = 'correct horse';
const records = new MemoryStore();
const host = startLayers([installFramework, installLarkspur, declareSignInWebViewFunctions], {
  records,
  demoPassword: password,
});
const handler = new WeftlineSignInHandler(Messenger.global);
/**
 * Depends on the order of the accounts: an ordinary user, one who has yet to accept the terms, a
 * visitor with a session of five minutes, and a suspended one.
 */
const [ada, jonas, mei, sam] = accounts.map(({ email }) => email);
/**
 * Makes one awaited result of the handler's callbacks, with the reply in data or the refusal in
 * error.
 */
const outcome = serviceOutcome(host);
const isSignedIn = (of = host) => of.stores.abstractState.VantrelWeftline_SignedIn === true;
const signIn = (email: string) =>
  outcome((...callbacks) => handler.SignInWithCredentials(email, password, ...callbacks));
const useToken = (token: string, ignoreLastUser = false) =>
  outcome((...callbacks) => handler.SignInWithToken(token, ignoreLastUser, ...callbacks));

// Leaves ada as the last user, with nobody signed in. The failure is cleared first, since one left
// by an earlier test would make this sign-in fail too.
beforeEach(async () => {
  host.storage.failure = null;
  await signIn(ada);
  await outcome((...callbacks) => handler.SignOut(...callbacks));
});

/**
 * Returns the array at once and fills it as messages arrive, so it has to be called before the
 * action that it observes.
 */
function record(type: EventType): unknown[] {
  const received: unknown[] = [];
  new Lifetime().OnMessage(type, (data) => received.push(data));
  return received;
}

/**
 * The new host shares nothing with the first but the records. Waiting for the restored session
 * keeps a test from looking before the stored sign-in has been read.
 */
async function reload(): Promise<Host> {
  const reloaded = new Host({ records });
  await reloaded.cloud.session.restored;
  return reloaded;
}

/** Submits the sign-in page in the sign-in web view. */
async function submitPage(form: Record<string, string>, relyingParty = 'urn:vantrel:tessivane') {
  // Stays empty if the page refuses the form or the token is held back, and the returned token is
  // then undefined.
  const found = record('Yarrow.Message.OnTokenFound') as { token: string }[];
  const view = new YarrowUiOlvikSignInWebView();
  view.OnError = vi.fn();
  handler.GetFederatedSignInUrl('', (url) => view.StartOlvikLoginSession(`${url}&b=nbnr`, relyingParty));
  // The page has to be open before the form can be posted to it. The second wait gives the posted
  // form time to yield its token.
  await host.settle();
  const native = host.nativeOf<WebContentView>(view);
  native.navigate('', form);
  await host.settle();
  return { token: found[0]?.token, html: native.page?.html, onError: view.OnError };
}

describe('the sign-in page', () => {
  test('yields a token that signs in once and is neither stored nor logged', async () => {
    const { token } = await submitPage({ email: ada, password });
    expect(await useToken(token)).toEqual({ data: {} });
    expect(isSignedIn()).toBe(true);
    // The first use revoked the token, so the second fails at the check of the token, before the
    // last user matters.
    expect((await useToken(token)).error?.Message).toContain('not valid');
    const kept = JSON.stringify([await records.entries('signIns'), host.log, host.stores.abstractState]);
    expect(kept).not.toContain(token);
    expect(kept).not.toContain(password);
  });

  test.each([
    ['a wrong password', { email: ada, password: 'demo' }],
    ['markup as the address', { email: '"><img src=x>', password }],
  ])('refuses %s', async (_name, form) => {
    const { token, html } = await submitPage(form);
    expect(token).toBeUndefined();
    expect(html).toContain('is wrong');
    // The form shows the refused address again, so its opening angle bracket has to come back as
    // the reference &#60; and not start an element.
    expect(html).not.toContain('<img');
  });

  test('keeps a token that was issued for another relying party', async () => {
    const { token, onError } = await submitPage({ email: ada, password }, 'urn:other');
    expect(token).toBeUndefined();
    expect(onError).toHaveBeenCalledOnce();
  });

  test('its token expires', async () => {
    const { token } = await submitPage({ email: ada, password });
    // Lets 360,000 ms go by for the host, which has to be longer than the token lasts.
    await host.settle(6 * MINUTE);
    expect((await useToken(token)).error?.Message).toContain('expired');
  });

  test('another user is asked first, and a suspended one is refused', async () => {
    // The last user is ada here, so sam would be asked about too, were it not for the suspension.
    expect((await useToken((await submitPage({ email: sam, password })).token)).error?.Message).toContain('suspended');
    const { token } = await submitPage({ email: mei, password });
    // The question does not use up the token: the same one signs mei in below, once the last user
    // is ignored.
    expect((await useToken(token)).error?.AnotherUser).toBe(true);
    expect(isSignedIn()).toBe(false);
    expect(await useToken(token, true)).toEqual({ data: {} });
  });
});

describe('the session', () => {
  test('starts only when the terms are accepted, and survives a reload until the sign-out', async () => {
    expect(await signIn(jonas)).toEqual({ data: { Eula: expect.stringContaining('<html') } });
    // Until the terms are accepted, neither this host nor a reloaded one counts jonas as signed
    // in.
    expect([isSignedIn(), isSignedIn(await reload())]).toEqual([false, false]);
    await outcome((...callbacks) => handler.AcceptEula(...callbacks));
    expect((await reload()).stores.abstractState).toMatchObject({
      VantrelWeftline_SignedIn: true,
      VantrelWeftline_UserName: jonas,
    });
    expect(await signIn(jonas)).toEqual({ data: {} });
    // Takes back the acceptance, because a later test expects jonas to be shown the terms again.
    await outcome((...callbacks) => handler.ResetEula(...callbacks));
    await outcome((...callbacks) => handler.SignOut(...callbacks));
    expect(isSignedIn(await reload())).toBe(false);
  });

  test('does not start when it cannot be stored', async () => {
    host.storage.failure = new Error('The disk is gone');
    expect((await signIn(ada)).error?.Message).toBe('The disk is gone');
    expect(isSignedIn()).toBe(false);
  });

  test('starts on a full device too, where users have to delete a model first', async () => {
    // The kind of error makes the difference: this one lets the sign-in go on, while the plain
    // error of the previous test stops it.
    host.storage.failure = new DOMException('', 'QuotaExceededError');
    expect(await signIn(jonas)).toMatchObject({ data: { Eula: expect.any(String) } });
    await outcome((...callbacks) => handler.AcceptEula(...callbacks));
    expect(isSignedIn()).toBe(true);
  });

  test('ends on a full device too, also for tabs that open later', async () => {
    await signIn(ada);
    records.isFull = true;
    await outcome((...callbacks) => handler.SignOut(...callbacks));
    // There is room again before the reload, so the new host shows what the sign-out left in the
    // records. A sign-in still kept there would bring ada back.
    records.isFull = false;
    expect([isSignedIn(), isSignedIn(await reload())]).toEqual([false, false]);
  });

  test('expires after two warnings', async () => {
    const signals: unknown[] = [];
    handler.SetTokenExpiredHandler(() => signals.push('expired'));
    handler.SetTokenRenewFailedHandler((message) => signals.push(message.GetData()));
    await signIn(ada);
    // A sign-in of ada lasts 14 days, so 15 days take in both warnings and the end.
    await host.settle(15 * 24 * HOUR);
    expect(signals).toEqual([{ Hours: 12 }, { Hours: 0 }, 'expired']);
    expect(isSignedIn()).toBe(false);
  });

  test('of an account that has been suspended since is not restored', async () => {
    // The expiry lies far in the future, which leaves the suspension as the reason why no user is
    // restored.
    const stored = { userId: accounts[3].id, expiresAt: Number.MAX_SAFE_INTEGER };
    await records.write([{ collection: 'signIns', key: 'last', apply: () => stored }]);
    const reloaded = await reload();
    expect([reloaded.cloud.session.user, isSignedIn(reloaded)]).toEqual([null, false]);
  });

  test('that expired while the app was closed is reported once', async () => {
    await records.write([
      { collection: 'signIns', key: 'last', apply: () => ({ userId: accounts[0].id, expiresAt: 1 }) },
    ]);
    const reports = [];
    // Both runs read the same records, so the second stays silent only because of what the first
    // has changed there.
    for (let run = 0; run < 2; run++) {
      const reloaded = await reload();
      const send = vi.spyOn(reloaded, 'send');
      await reloaded.cloud.session.reportExpiry();
      reports.push(send.mock.calls.length);
      expect(isSignedIn(reloaded)).toBe(false);
    }
    expect(reports).toEqual([1, 0]);
  });
});

test('the older clients sign in, accept the terms and sign out', async () => {
  const signOn = async (credentials: { username: string; password: string }) => {
    // The host reads the credentials from Data, and without an id it answers with the events
    // recorded below.
    sendWithoutReply('Yarrow.Message.Weftline.SignIn', { ...credentials, Data: credentials });
    await host.settle();
  };
  const failed = record('Yarrow.Message.Weftline.SignIn_Failed');
  const reports = record('WeftlineSpaces.Message.StatusReport');
  const signedOut = record('Yarrow.Message.Weftline.SignOut_Succeeded');
  await signOn({ username: jonas, password: 'wrong' });
  await signOn({ username: jonas, password });
  // The sign-in before this has left jonas waiting for the terms, so the session begins here.
  sendWithoutReply('WeftlineSpaces.Message.AcceptEula', '{}');
  await host.settle();
  expect([failed.length, reports, isSignedIn()]).toMatchObject([1, [{ data: { statusCode: 0 } }], true]);
  await signOn({ username: jonas, password: '' });
  expect([signedOut.length, isSignedIn()]).toEqual([1, false]);
  // Covers the other older client, which gets its outcome through callbacks instead of events.
  await outcome((...callbacks) => new WeftlineHandler(Messenger.global).Login(ada, password, ...callbacks));
  expect(isSignedIn()).toBe(true);
});
