/*
 * Plays sign-in, terms, demo, sign-out and expiry against a running app, and checks the open
 * frontstage, the loaded view groups and the messages sent to the host. One host serves all tests.
 * Before each one the user is signed out, the sign-in page is opened afresh and the records are
 * emptied, so that counts cover the test alone. A listener keeps `page` pointing at the latest
 * sign-in page, through which the tests reach its dialogs.
 */
import { beforeEach, expect, test } from 'vitest';
import { readTestModel } from '../../../host/engine/model/testModel';
import { accounts } from '../../../host/services/identity/accounts';
import type { WebContentView } from '../../../host/views/web/WebContentView';
import { signIn } from '../../../test/features/signIn';
import { runApp } from '../../../test/startApp';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { WeftlinePageViewGroup } from './WeftlinePageViewGroup';

let page: WeftlinePageViewGroup;
let loadedGroups: (string | null)[] = [];
const host = await runApp();
const [ada, jonas, mei] = accounts;
const stageId = () => getManager().Frontstage()?.GetFrontstageId();
/**
 * Matches the end of the type, so '.SignOut' counts the requests to sign out but not the messages
 * that end in 'SignOut_Succeeded'.
 */
const countSent = (type: string) => host.sent.filter((sent) => sent.type.endsWith(type)).length;

// This lifetime is never ended, so the listener stays for the whole run and sees each view group
// that loads.
new Lifetime().Listen(ViewGroup._GetMessageHandler(), 'VGL', (group) => {
  loadedGroups.push(group.GetName());
  if (group instanceof WeftlinePageViewGroup) page = group;
});

async function open(id: string): Promise<void> {
  getManager().Frontstage(id)?.Open();
  await host.settle();
}

async function press(text: string): Promise<void> {
  tapText(host, text);
  await host.settle();
}

async function submit({ email }: typeof ada): Promise<void> {
  // Stands in for the web page of the sign-in: the credentials go with the navigation instead of
  // being typed.
  host.nativeOf<WebContentView>(page.m_signInDialog!.loginView!).navigate('', { email, password: 'demo' });
  await host.settle();
  // Another test may have signed in as someone else.
  if (host.dialogs.topmost?.title === 'Different User') host.dialogs.topmost.press('OK');
  await host.settle();
}

beforeEach(async () => {
  await host.cloud.session.signOut();
  // Goes by way of another stage, so that the sign-in page is loaded anew even if it was already
  // open.
  await open('help');
  await open('weftline');
  // Emptied last, or the sign-out and the openings above would be counted in the test.
  host.sent.length = 0;
  loadedGroups = [];
});

// With no version stored the user counts as new and gets the guide; with 611 the guide counts as
// seen and the open page follows.
test.each([
  [null, 'qsg', ['Qsg']],
  [611, 'open', ['Open']],
])('with guide version %j, Demo opens "%s" without signing in', async (version, stage, groups) => {
  PyxClientFx.LocalState.SaveValue('Vantrel.Tessivane', 'QSG.LastShownVersion', version);
  await press('Demo');
  expect([stageId(), loadedGroups]).toEqual([stage, groups]);
  expect([countSent('SignIn_Succeeded'), countSent('SyncProjects')]).toEqual([0, 0]);
});

test('declining the terms signs out once and shows the sign-in again; accepting completes the sign-in', async () => {
  await submit(jonas);
  expect(visibleTexts(host)).not.toContain('Demo');
  // Aborting only asks for confirmation; the press on Decline carries it out.
  page.m_eula!.AbortEula();
  await press('Decline');
  expect([countSent('.SignOut'), countSent('SignOut_Succeeded')]).toEqual([1, 0]);
  expect(visibleTexts(host)).toEqual(expect.arrayContaining(['Vantrel Tessivane', 'Demo']));

  await submit(jonas);
  await press('Accept');
  expect([host.cloud.session.user, stageId()]).toEqual([jonas, 'open']);
  // Both counts are 1 although the user signed in twice, because the declined attempt reported no
  // success and synchronised nothing.
  expect([countSent('SignIn_Succeeded'), countSent('SyncProjects')]).toEqual([1, 1]);
});

test('a sign-in moves on when the synchronisation fails, and leaves no busy view', async () => {
  // The rejected request takes the failure callback of the synchronisation, which moves on just as
  // the success callback does.
  host.cloud.channel.serve('QM.ProjectHandler.SyncProjects', () => Promise.reject(new Error('Offline')));
  await submit(ada);
  expect([stageId(), host.dialogs.topmost]).toEqual(['open', undefined]);
  expect(visibleTexts(host)).not.toContain('Loading...');
});

test('a sign-in that is answered after the page was left does not touch the next page', async () => {
  // Replaced by the resolver of the pending request, so that the test decides when the host
  // answers.
  let answer = (_reply: object) => {};
  host.cloud.channel.serve(
    'QM.WeftlineSignInHandler.SignInWithToken',
    () =>
      new Promise((resolve) => {
        answer = resolve;
      }),
  );
  page.m_signInDialog!.OnJsonReceived('token');
  expect(visibleTexts(host)).toContain('Signing in...');
  await open('profile');
  answer({});
  await host.settle();
  // The full list of texts is compared, so a leftover of the sign-in page or its busy view would
  // fail the test.
  expect([stageId(), visibleTexts(host)]).toEqual(['profile', ['Profile', 'Signed in as', 'Sign Out']]);
});

test.each([
  ['the user', () => tapText(host, 'Sign Out')],
  ['the host', () => host.send('Yarrow.Message.Weftline.SignOut_Succeeded')],
])('a sign-out by %s clears the project once and leads to the sign-in page', async (_who, signOut) => {
  await signIn(host);
  await open('profile');
  expect(visibleTexts(host)).toContain(ada.email);
  signOut();
  await host.settle();
  // A repeated confirmation must not clear the project a second time, as the profile page has been
  // left by now.
  host.send('Yarrow.Message.Weftline.SignOut_Succeeded');
  await host.settle();
  expect([stageId(), countSent('ClearProject')]).toEqual(['weftline', 1]);
  expect(visibleTexts(host)).toContain('Demo');
});

test.each([true, false])(
  'a late confirmation of a sign-out clears the project unless somebody has signed in: %s',
  async (hasSignedIn) => {
    await signIn(host);
    await open('profile');
    // Keeps the host from confirming by itself, so that the confirmation sent further down is the
    // only one and comes late.
    host.onWork('Tessivane.Message.Weftline_SignOut_Succeeded', () => null);
    await press('Sign Out');
    if (hasSignedIn) await signIn(host);
    await open('help');
    host.send('Yarrow.Message.Weftline.SignOut_Succeeded');
    await host.settle();
    // The stage has to stay on the help page in both cases, because the late confirmation may
    // clear the project but not navigate.
    expect([stageId(), countSent('ClearProject')]).toEqual(['help', hasSignedIn ? 0 : 1]);
  },
);

test.each([
  ['an own model', 'open', false],
  ['an own model', 'qsg', false],
  ['a sample', 'open', true],
])('after an expiry, %s stays open; once the demo has opened "%s", that is %s', async (_what, nextStage, isSample) => {
  await signIn(host, mei);
  PyxClientFx.LocalState.SaveValue('Vantrel.Tessivane', 'QSG.LastShownVersion', nextStage === 'qsg' ? null : 611);
  host.engine.open(await readTestModel(), { srcPath: '/own.kelvra', isSample });
  // Left open on purpose while the session runs out. Afterwards no dialog may be shown and the
  // model must still be there, so the action has not run.
  host.dialogs.confirm('Delete', 'Delete the model?', () => host.engine.close());
  // Waits as long as the account's session lasts, which makes the sign-in expire.
  await host.settle(mei.sessionLength);
  host.dialogs.topmost?.press('OK');
  await host.settle();
  expect([stageId(), host.engine.model, host.dialogs.shown]).toEqual(['weftline', expect.anything(), []]);
  await press('Demo');
  // Going on with the demo closes the user's own model, while a sample stays open.
  expect([stageId(), host.engine.model !== null]).toEqual([nextStage, isSample]);
});

test('an older guide version adds the quick-start popup to the open page', async () => {
  PyxClientFx.LocalState.SaveValue('Vantrel.Tessivane', 'QSG.LastShownVersion', 610);
  await press('Demo');
  // Sorted, because the order in which the two groups load is not what is tested.
  expect(loadedGroups.sort()).toEqual(['Open', 'QsgPopup']);
});
