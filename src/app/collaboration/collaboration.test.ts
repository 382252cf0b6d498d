/*
 * Runs the real app against simulated colleagues on an in-memory network and checks what the user
 * sees, what the host was sent and what the colleagues received. One signed-in app serves all
 * tests, so each test begins with one of the start helpers and the cleanup ends its session. Input
 * comes in three ways: presses and typing by the user, messages that a colleague says over the
 * network, and messages that are fed straight to the app. Each helper settles the app and its
 * colleagues before it returns, so that a check sees the final state.
 */
import { afterEach, beforeAll, describe, expect, test, vi } from 'vitest';
import { MemoryNetwork } from '../../../host/services/collaboration/Channel';
import { type Account, accounts } from '../../../host/services/identity/accounts';
import { appUser } from '../../../test/appUser';
import { answerInvitation, type Colleague, PREFIX, settleAll, startColleague } from '../../../test/features/colleagues';
import { showModel } from '../../../test/features/showModel';
import { signIn } from '../../../test/features/signIn';
import { findViews } from '../../../test/screen';
import { type AppHost, frameOf, runApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';
import { ZoneState } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { untypedMessageType } from '../../pyxclientfx/core/bridge/messageTypes';
import type { TextView } from '../../pyxclientfx/text/TextView';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { uiContext } from '../../yarrowui/core/uiContext';
import { TessivaneUi } from '../shell/TessivaneUi';
import { AvatarRow } from './AvatarRow';
import type { CollaborationChatWidget } from './chat/CollaborationChatWidget';
import { CollaborationDialogUi } from './dialog/CollaborationDialogUi';
import { session } from './session';
import { l10n, withValue } from './strings';

/**
 * Ada is the signed-in user; the others are offline until a test adds them as colleagues.
 */
const [ADA, JONAS, MEI] = accounts;
const TOOL = 'Work with a colleague';

/**
 * Shared by the app and all colleagues, so that they can reach each other.
 */
const network = new MemoryNetwork();
let host: AppHost;
let colleagues: Colleague[] = [];

beforeAll(async () => {
  host = await runApp({ channel: network.connect() });
  await signIn(host, ADA);
});

// Leaving the model for the open page ends the session.
afterEach(async () => {
  // Restores a mocked platform check before the cleanup operates the app.
  vi.restoreAllMocks();
  TessivaneUi.CollabDialog?.Dismiss();
  await openStage('open');
  // The colleagues go last, after the session with them has ended.
  for (const { channel } of colleagues) network.crash(channel);
  colleagues = [];
});

/**
 * Reads the list at each call, so colleagues who join later are settled too.
 */
const settle = () => settleAll(host, ...colleagues.map((colleague) => colleague.host));
const texts = () => visibleTexts(host);
/**
 * The dot makes the whole last part of the type match: FileRequestRejected does not also find
 * SentFileRequestRejected.
 */
const sent = (name: string) => host.sent.filter(({ type }) => type.endsWith(`.${name}`)).map(({ data }) => data);
/**
 * The cast hides a null: the widget is missing before the first chat and on a stage that destroys
 * it.
 */
const chat = () => session.chatWidget as CollaborationChatWidget;
const dialog = () => TessivaneUi.CollabDialogUi as CollaborationDialogUi;
const lines = () => chat().messages.map(({ message }) => message);

async function press(...names: string[]): Promise<void> {
  // One at a time, because a press may open what the next name refers to.
  for (const name of names) await appUser(host).press(name).then(settle);
}

async function openStage(id: string): Promise<void> {
  getManager().Frontstage(id)?.Open();
  await host.settle(1000);
  await settle();
}

/** Delivers a message that the local service would not send. */
function hear(name: string, data?: unknown): Promise<void> {
  // The untyped message type lets a test send malformed data that the typed messages would refuse.
  host.send(untypedMessageType(PREFIX + name), data);
  return settle();
}

async function addColleague(account: Account): Promise<Colleague> {
  const colleague = await startColleague(account, network.connect());
  // Added before settling, so that the newcomer's own host is settled as well.
  colleagues.push(colleague);
  await settle();
  return colleague;
}

async function search(text: string): Promise<void> {
  await press(TOOL);
  host.type(dialog().searchBox.m_box, `${text}\n`);
  await settle();
}

function beInvited(by: Colleague): Promise<void> {
  by.say('InitSessionRequest', { jid: ADA.email, sessionReqStatus: true });
  return settle();
}

/** Ada looks at a model. Returns Jonas, who is online in another tab. */
async function start(hasFilePicker = false): Promise<Colleague> {
  // Has to be set before the model is shown, because a chat asks for it just once, in
  // WhenSupported.
  host.stores.setState('Tessivane.State.HasFilePicker', hasFilePicker);
  await showModel(host);
  // Drops what was sent while the model opened, so that a test counts only its own messages.
  host.sent.length = 0;
  return addColleague(JONAS);
}

/**
 * Stops with the invitation still open; the test decides how Jonas answers.
 */
async function startAsking(): Promise<Colleague> {
  const jonas = await start();
  await search('jonas');
  await press(JONAS.name, 'Start Session');
  return jonas;
}

/**
 * Here Jonas invites and Ada accepts, so the chat starts without a line about waiting.
 */
async function startInSession(hasFilePicker = false): Promise<Colleague> {
  const jonas = await start(hasFilePicker);
  await beInvited(jonas);
  await press('Accept');
  return jonas;
}

describe('the dialog', () => {
  test('keeps favourites, and refuses a session with a user who is offline', async () => {
    await start();
    await search('mei');
    // Nobody is selected yet. Once Mei is, the button can be pressed, and the refusal comes as a
    // message.
    expect(dialog().startSessionButton.IsEnabled()).toBe(false);
    await press('Add to favorites', 'Favorites', MEI.name, 'Start Session');
    expect(texts()).toContain(withValue(l10n.TEXT_IsNotAvailableForCollaboration, MEI.name));
    await press('OK', 'Remove from favorites', 'Start Session');
    expect(texts()).toContain(l10n.TITLE_NoFavoriteUser);
    // Neither of the two presses has sent a request.
    expect(sent('InitSessionRequest')).toEqual([]);
    await press('Refresh the users');
    dialog().tabPicker.SelectChoice(2);
    expect(texts()).toContain(l10n.TEXT_SearchUsers);
    expect(dialog().syncUsersButton.IsEnabled()).toBe(true);
  });

  test('shows square avatars', async () => {
    await start();
    await search('mei');
    const [row] = findViews(AvatarRow);
    // A frame holds left, top, width and height; the slice keeps the last two.
    expect(frameOf(row.icon).slice(2)).toEqual([25, 25]);
  });

  test('lets the keyboard choose a user, although the row holds a star', async () => {
    await start();
    await search('jonas');
    dialog().searchBox.m_box.SetFocus();
    for (const key of ['Tab', 'Tab', 'Tab', 'Enter']) host.keyboard.press(key);
    expect(dialog().searchGridList.SelectedUser?.name).toBe(JONAS.name);
  });

  test('replaces one that is still open', async () => {
    await start();
    const first = dialog();
    // Opens the tool by message, without closing the first dialog.
    host.send('Tessivane.Message.CollaborationTool');
    await settle();
    expect(dialog()).not.toBe(first);
    expect(findViews(CollaborationDialogUi)).toEqual([dialog()]);
  });

  test('shows nothing of a search that was cleared before its results arrived', async () => {
    await start();
    await search('jonas');
    await press('Clear search');
    // These results belong to the search that was just cleared, so the hint has to stay.
    await hear('SearchResults', JSON.stringify([{ jid: JONAS.email, name: JONAS.name }]));
    expect(texts()).toContain(l10n.TEXT_SearchUsers);
  });

  test('asks the selected user even if the list has changed', async () => {
    await start();
    await search('jonas');
    await press(JONAS.name);
    // Mei now takes the first place and Jonas the second, with an unknown status. A selection kept
    // by position would ask Mei.
    const users = [MEI, JONAS].map(({ email, name }) => ({ jid: email, name, status: 'Unheard of' }));
    await hear('SearchResults', JSON.stringify(users));
    dialog().OnStartSessionBtn();
    await settle();
    expect(sent('InitSessionRequest')).toEqual([{ jid: JONAS.email, sessionReqStatus: true }]);
    expect([TessivaneUi.CollabDialog, TessivaneUi.CollabDialogUi]).toEqual([null, null]);
  });
});

describe('a session', () => {
  test('is asked for, carries lines both ways, and stays readable after the peer has ended it', async () => {
    const jonas = await startAsking();
    expect(chat().syncViewButton.IsEnabled()).toBe(false);
    answerInvitation(jonas, true);
    await settle();
    // The first line is blank and sends nothing; the second is trimmed, so Jonas receives a single
    // "Hello".
    host.type(chat().msgTextbox, '  \n Hello \n');
    jonas.say('SendMsg', { message: 'x'.repeat(46) });
    await settle();
    expect(jonas.take('RecvdMsg')).toEqual(['{"message":"Hello"}']);
    expect(lines()).toEqual([l10n.TEXT_WaitingForSessionResponse, l10n.TEXT_RequestAccepted, 'Hello', 'x'.repeat(46)]);
    // One line of text gives a row of 40 and each further line adds 21: the 46 letters wrap to two
    // lines and give 61.
    expect([2, 3].map((position) => chat().msgListView.GetItemView(position)?.GetHeight())).toEqual([40, 61]);
    await hear('RecvdMsg', JSON.stringify({ message: 'Three\nshort\nlines' }));
    // Three lines: 40 + 2 * 21 = 82.
    expect(chat().msgListView.GetItemView(4)?.GetHeight()).toBe(82);

    await press(TOOL, 'Recent', JONAS.name, 'Start Session');
    expect(texts()).toContain(l10n.TEXT_CloseCurrentSessionToStartNew);
    await press('OK', 'Cancel');
    jonas.say('SessionStopped', { jid: ADA.email, sessionReqStatus: true });
    await settle();
    expect(texts()).toContain('Jonas Lindqvist has ended the session.');
    host.type(chat().msgTextbox, 'Wait\n');
    await settle();
    // The text stays in the chat, followed by a notice that it was not sent.
    expect(lines().slice(-2)).toEqual(['Wait', l10n.TEXT_MessageNotSent]);
    await press('End the session');
    expect(texts()).not.toContain(JONAS.name);
    // Jonas had already ended the session, so closing the chat sends him no stop.
    expect(sent('SessionStopped')).toEqual([]);
  });

  test.each([ZoneState.Open, ZoneState.Minimized])('leaves its zone as it was before: %s', async (state) => {
    await startInSession();
    const zone = chat().GetZone()!;
    await press('End the session');
    // Sets the state while no session runs; the next session opens the zone and its end has to
    // bring this state back.
    zone.ChangeZoneState(state);
    await beInvited(colleagues[0]);
    await press('Accept');
    expect(zone.GetCurrentState()).toBe(ZoneState.Open);
    await press('End the session');
    expect(zone.GetCurrentState()).toBe(state);
  });

  test('shows each line in full, and the newest, also in a small window', async () => {
    const jonas = await startAsking();
    answerInvitation(jonas, true);
    await settle();
    // Wide, narrow and Chinese characters, 90 of each without a space, so that wrapping cannot
    // rely on word breaks.
    for (const letter of ['W', 'i', '压']) jonas.say('SendMsg', { message: letter.repeat(90) });
    await settle();
    const { width, height } = host.screen;
    // The original size comes last, which also restores the screen for the tests that follow.
    for (const size of [
      { width: 320, height: 600 },
      { width, height },
    ]) {
      host.resize(size.width, size.height);
      await host.settle(1000);
      chat().GetZone()?.ChangeZoneState(ZoneState.Open);
      await host.settle(1000);
      const list = chat().msgListView;
      const row = list.GetItemView(lines().length - 1) as ContainerView;
      const bubble = row.GetViews()[0] as TextView;
      // At its own width the text needs no more height than the bubble has, so no line is cut off.
      expect(bubble.GetHeight()).toBeGreaterThanOrEqual(bubble.Measure(bubble.GetWidth(), 0).height);
      const [, listTop, , listHeight] = frameOf(list);
      const [, top, , bubbleHeight] = frameOf(bubble);
      // The bottom of the newest bubble lies within the list, so the list has scrolled down to it.
      expect(top + bubbleHeight).toBeLessThanOrEqual(listTop + listHeight);
    }
  });

  test('off Android, the answer replaces the waiting line and not a line that came after it', async () => {
    const jonas = await startAsking();
    // Arrives between the waiting line and the answer, so replacing simply the last line would
    // destroy it.
    await hear('RecvdMsg', '{"message":"One moment"}');
    // Without this the waiting line stays and the answer is added below it, as in the first test
    // of this block.
    vi.spyOn(uiContext(), 'IsAndroidPlatform').mockReturnValue(false);
    answerInvitation(jonas, false);
    await settle();
    expect(lines()).toEqual([l10n.TEXT_RequestRejected, 'One moment']);
    expect(session.IsEngaged).toBe(false);
  });

  test('answers that come after a withdrawal, and malformed messages, change nothing', async () => {
    const jonas = await startAsking();
    await press('End the session');
    expect(jonas.take('SessionStoppedResponse')).toEqual([ADA.email]);
    // Taken after the withdrawal; all the messages below are compared with it at once.
    const before = [texts(), lines()];
    for (const name of ['InitSessionRequestAccepted', 'SyncViewReqAccepted', 'SyncViewReqRecv'])
      await hear(name, false);
    for (const name of ['RecvdMsg', 'InitSessionRequestReceive', 'FileRequestReceived', 'FileSharingResponse']) {
      // Broken JSON, a valid null, and members of the wrong type: with four message names that
      // makes twelve messages.
      for (const text of ['{', 'null', '{"message":{},"userinfo":1}']) await hear(name, text);
    }
    expect([texts(), lines()]).toEqual(before);
    expect(session.IsEngaged).toBe(false);
  });

  test('a request can be declined or withdrawn, and accepting one ends the current session first', async () => {
    const jonas = await startInSession();
    const mei = await addColleague(MEI);
    const question = withValue(l10n.TEXT_AlreadyInSession, MEI.name);
    await beInvited(mei);
    await press('Decline');
    expect(mei.take('InitSessionRequestRejected')).toHaveLength(1);
    await beInvited(mei);
    expect(texts()).toContain(question);
    // Mei withdraws her request. The question has to go, while the session with Jonas continues.
    mei.say('SessionStopped', { jid: ADA.email, sessionReqStatus: true });
    await settle();
    expect(texts()).not.toContain(question);
    expect(session.isInSession).toBe(true);

    await beInvited(mei);
    await press('Accept');
    // Jonas is told of the end, although Ada only accepted another request.
    expect(jonas.take('SessionStoppedResponse')).toEqual([ADA.email]);
    expect(mei.take('InitSessionRequestAccepted')).toHaveLength(1);
    expect(texts()).toContain(MEI.name);
  });

  test('ends on the open page, and one that is accepted on another page shows on returning to the model', async () => {
    const jonas = await startInSession();
    await openStage('open');
    expect(jonas.take('SessionStoppedResponse')).toEqual([ADA.email]);
    await beInvited(jonas);
    expect(texts()).toContain(withValue(l10n.TEXT_WantsToConnectBut3dModelNotActive, JONAS.name));
    await press('Accept');
    // Said while no model is open; the chat has to show it on the return.
    jonas.say('SendMsg', { message: 'Are you there?' });
    await settle();
    await openStage('3dModel');
    expect(texts()).toEqual(expect.arrayContaining([JONAS.name, 'Are you there?']));
  });

  test.each([
    ['settings', 'keep'],
    ['help', 'destroy'],
  ])('lasts through the %s, which %s the panel, and then shows what came meanwhile', async (stage, fate) => {
    const jonas = await startInSession(true);
    await hear('RecvdMsg', '{"message":"Before"}');
    await press('Share your view');
    await openStage(stage);
    // Confirms the premise of each case: the settings keep the widget, the help page destroys it.
    expect(session.chatWidget === null).toBe(fate === 'destroy');
    await hear('RecvdMsg', '{"message":"Meanwhile"}');
    await hear('FileRequestReceived', JSON.stringify({ from: JONAS.name, fileName: 'plan.pdf' }));
    await openStage('3dModel');
    // The offer made meanwhile still asks its question, and the button still offers to stop, so
    // the sharing has survived the change of stage.
    await press('Accept', 'Stop sharing the view');
    expect(texts()).toEqual(expect.arrayContaining(['Before', 'Meanwhile']));
    // Changing the stage must not have told Jonas that the session was over.
    expect([sent('SaveFile'), jonas.take('SessionStoppedResponse')]).toEqual([[{ fileName: 'plan.pdf' }], []]);

    await openStage(stage);
    // The end has to reach Jonas from a stage other than the model too.
    await hear('EndSessionOnProjectClose');
    expect(jonas.take('SessionStoppedResponse')).toEqual([ADA.email]);
  });

  test.each(['settings', 'help'])(
    'an answer, an offer and a stop that come in the %s show in their order',
    async (stage) => {
      const jonas = await startAsking();
      await openStage(stage);
      answerInvitation(jonas, true);
      await settle();
      await hear('SyncViewReqRecv', JONAS.name);
      jonas.say('SessionStopped', { jid: ADA.email, sessionReqStatus: true });
      await settle();
      await openStage('3dModel');
      const closed = withValue(l10n.TEXT_ClosedSession, JONAS.name);
      // The slice skips the waiting line, which came before the stage changed.
      expect(lines().slice(1)).toEqual([l10n.TEXT_RequestAccepted, l10n.TEXT_ViewSyncRequestReceived, closed]);
      // The session ended after the request, so its question must not be left open.
      expect(texts()).not.toContain(l10n.TITLE_SyncView);
      expect([session.IsEngaged, chat().syncViewButton.IsEnabled()]).toEqual([false, false]);
    },
  );

  test.each(['walk', 'screenshot'])(
    'lasts through the stage "%s", and can end while the widget has no zone',
    async (stage) => {
      const jonas = await startInSession();
      await openStage(stage);
      expect(session.isInSession).toBe(true);
      // Ends the session from the side of Jonas while Ada's widget has no zone.
      jonas.host.collaboration.setAttention('closing');
      await settle();
      expect(session.isInSession).toBe(false);
      host.dialogs.topmost?.press('OK');
      await openStage('3dModel');
      expect(texts()).not.toContain(JONAS.name);
    },
  );
});

describe('the shared view', () => {
  test('is offered and stopped with one button, and only the newest request of the peer is shown', async () => {
    const jonas = await startInSession();
    await press('Share your view', 'Stop sharing the view');
    // Jonas learns of the stop as an acceptance with the value false.
    expect([jonas.take('SyncViewReqRecv'), jonas.take('SyncViewReqAccepted')]).toEqual([[ADA.name], [false]]);

    // In a replacement string "$&" stands for the matched text, so a careless insertion would
    // garble this name.
    await hear('SyncViewReqRecv', '$& Co');
    // "$$" yields one dollar sign, so the expected text contains the name exactly as it was sent.
    expect(texts()).toContain(l10n.TEXT_AllowSynchronization.replace('{0}', '$$& Co'));
    jonas.say('SyncView', ADA.email);
    await settle();
    // A single press has to be enough: the second request replaced the question of the first.
    await press('OK');
    expect(texts()).not.toContain(l10n.TITLE_SyncView);
    expect(jonas.take('SyncViewReqAccepted')).toEqual([true]);

    jonas.say('StopSyncView', ADA.email);
    await settle();
    expect(lines().at(-1)).toBe(withValue(l10n.TEXT_EndedViewSync, JONAS.name));
    // Succeeds only if the button offers sharing again after the peer has stopped.
    await press('Share your view');
  });
});

describe('files', () => {
  // Mixes both kinds of path separator; of all this only "run.bat" may reach the save dialog.
  const offer = JSON.stringify({ from: JONAS.name, fileName: '..\\..\\startup/run.bat' });

  test('a host without file dialogs declines an accepted file and says why', async () => {
    await startInSession();
    await hear('FileRequestReceived', offer);
    await press('Accept');
    expect(sent('FileRequestRejected')).toEqual(['']);
    expect(texts()).toContain('Sending file data to mobile devices not supported.');
    await press('OK');
    // Without file dialogs the button for sending cannot be pressed either.
    await expect(press('Send a file')).rejects.toThrow();
  });

  test('the save dialog gets the bare name, and cancelling it declines the file', async () => {
    await startInSession(true);
    await hear('FileRequestReceived', offer);
    await press('Accept');
    expect(sent('SaveFile')).toEqual([{ fileName: 'run.bat' }]);
    // The empty path is what a cancelled save dialog reports.
    host.send('Tessivane.Message.SavedFilePath', '');
    await settle();
    expect([sent('FileRequestRejected'), sent('FileRequestAccepted')]).toEqual([[''], []]);
  });

  test('each transfer has one progress line, which never overwrites a line of a later chat', async () => {
    await startInSession();
    const report = (progress: number) => hear('FileSharingResponse', JSON.stringify({ progress }));
    await report(10);
    await report(90);
    await hear('StatusFileSent');
    await report(5);
    // 10 starts a line, 90 rewrites it, the end adds its own line, and 5 starts a new one: four
    // messages, three lines.
    expect(lines()).toEqual(['Transferring the file: 90%', l10n.TEXT_StatusFileSent, 'Transferring the file: 5%']);

    await beInvited(await addColleague(MEI));
    await press('Accept');
    await hear('RecvdMsg', '{"message":"Hi"}');
    await report(20);
    // The transfer at 5% was still open when the chat changed, yet 20% gets a new line below "Hi".
    expect(lines()).toEqual(['Hi', 'Transferring the file: 20%']);
  });
});

// Signs Ada out, so it has to stay last: the other tests rely on the one sign-in at the start.
test('the tool says that it needs a sign-in only to those who have not signed in', async () => {
  await start();
  const { names } = appUser(host);
  expect(names()).toContain(TOOL);
  await openStage('help');
  await host.cloud.session.signOut();
  await showModel(host);
  expect(names()).toContain(`${TOOL} (needs a sign-in)`);
});
