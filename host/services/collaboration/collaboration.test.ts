/*
 * Runs several signed-in tabs in one process, joined by a network in memory and by shared records,
 * and tests chat, presence, shared views and files between them. A test speaks as the scripts of a
 * tab, lets the hosts settle so that scheduled packets arrive, and then takes the messages which
 * that tab's scripts were sent. Taking messages also removes them, so a later check sees just the
 * newer ones. Where two actions must cross each other, the test leaves out the settling between
 * them.
 */
import { expect, test } from 'vitest';
import { answerInvitation, type Colleague, settleAll, startColleague } from '../../../test/features/colleagues';
import { Host } from '../../createHost';
import { ModelBuilder } from '../../engine/model/ModelBuilder';
import { readTestModel } from '../../engine/model/testModel';
import { MemoryStore } from '../../storage/MemoryStore';
import { type Account, accounts } from '../identity/accounts';
import type { TabSignIn } from '../identity/Session';
import { MemoryNetwork } from './Channel';

const [ADA, JONAS, MEI] = accounts;

/**
 * Opens one tab for each argument, so naming a user twice gives that user two tabs. The last
 * settling lets the tabs learn of each other, without which an invitation would find no tab to go
 * to.
 */
async function startTabs(...users: Account[]) {
  const network = new MemoryNetwork();
  const records = new MemoryStore();
  const tabs: Colleague[] = [];
  for (const user of users) tabs.push(await startColleague(user, network.connect(), records));
  const settle = () => settleAll(...tabs.map(({ host }) => host));
  const invite = (from: Colleague, to: Colleague) => {
    from.say('InitSessionRequest', { jid: to.jid, sessionReqStatus: true });
    return settle();
  };
  const join = async (from: Colleague, to: Colleague) => {
    await invite(from, to);
    answerInvitation(to, true);
    await settle();
  };
  const search = async (tab: Colleague, searchValue: string) => {
    tab.say('SearchUsersInProject', { searchValue });
    await settle();
    const users: Record<string, string>[] = JSON.parse(String(tab.take('SearchResults')[0]));
    return users.map(({ name, status, isFavorited }) => `${name}, ${status}${isFavorited ? ', favourite' : ''}`);
  };
  await settle();
  return { network, tabs, settle, invite, join, search };
}

const cameraOf = ({ host }: Colleague) => host.viewing.viewports.requireView().camera;
/**
 * Changes only the eye, so its x coordinate shows whose movement a camera came from.
 */
const moveCamera = (tab: Colleague, x: number) =>
  tab.host.viewing.viewports.requireView().moveCamera({ ...cameraOf(tab), eye: [x, -15, 3] });

test('each tab keeps its own user over a reload, whoever signs in or out in another', async () => {
  const records = new MemoryStore();
  // A new host stands for the reloaded page. What survives is the shared records and the object of
  // the tab's own sign-in, so passing a fresh object stands for a new tab.
  const reload = async (tabSignIn: TabSignIn) => {
    const { session } = new Host({ records, tabSignIn }).cloud;
    await session.restored;
    return session;
  };
  const [first, second]: TabSignIn[] = [{}, {}];
  await (await reload(first)).begin(ADA);
  const opened = await reload(second);
  // The second tab has no sign-in of its own yet and takes over the user who signed in through the
  // first.
  expect(opened.user).toBe(ADA);
  await opened.signOut();
  await opened.begin(MEI);
  expect([(await reload(first)).user, (await reload(second)).user]).toEqual([ADA, MEI]);

  await (await reload(first)).signOut();
  // The new tab gets the user who signed in last, and the sign-out in the first tab has not undone
  // that.
  expect([(await reload(first)).user, (await reload(second)).user, (await reload({})).user]).toEqual([null, MEI, MEI]);
});

test('the search finds colleagues with their presence, and each user has favourites of their own', async () => {
  const { tabs, search, join, settle } = await startTabs(ADA, JONAS);
  const [ada, jonas] = tabs;
  ada.say('AddUserToFavorites', MEI.email);
  jonas.say('AddUserToFavorites', ADA.email);
  await settle();
  // No name contains the word, so the matches come from the addresses, whatever the case. The
  // searching user is not in the result.
  expect(await search(ada, 'EXAMPLE')).toEqual(['Jonas Lindqvist, Available', 'Mei Tanaka, Unavailable, favourite']);
  expect(await search(jonas, 'a')).toEqual(['Ada Okafor, Available, favourite', 'Mei Tanaka, Unavailable']);

  jonas.host.collaboration.setAttention('hidden');
  await settle();
  expect(await search(ada, 'jonas')).toEqual(['Jonas Lindqvist, Away']);
  await join(ada, jonas);
  // The session outweighs the hidden tab, which would otherwise show as away.
  expect(await search(ada, 'jonas')).toEqual(['Jonas Lindqvist, Do not Disturb']);

  // Only writing fails from here on. The search can still read the groups, and finds the favourite
  // that could not be removed.
  ada.host.storage.failure = new Error('Full');
  ada.say('RemoveUserFromGroup', { jid: MEI.email, group: 'Favorites' });
  expect(await search(ada, 'mei')).toEqual(['Mei Tanaka, Unavailable, favourite']);
});

test('an invitation reaches all tabs of a user, and only the one that accepts joins the session', async () => {
  const { tabs, join, settle } = await startTabs(ADA, JONAS, JONAS);
  const [ada, jonas, idleTab] = tabs;
  await join(ada, jonas);
  // The first acceptance withdraws the invitation from the user's other tab, whose scripts hear of
  // it as a stopped session.
  expect(idleTab.take('SessionStoppedResponse')).toEqual([ADA.email]);
  // This acceptance comes too late. It must be answered with another stop, because the scripts of
  // that tab assume that their session has begun.
  answerInvitation(idleTab, true);
  ada.say('SendMsg', { message: 'Hello' });
  await settle();
  expect(idleTab.take('SessionStoppedResponse')).toEqual([ADA.email]);
  expect([jonas.take('RecvdMsg'), idleTab.take('RecvdMsg')]).toEqual([['{"message":"Hello"}'], []]);
  expect(ada.take('InitSessionRequestAccepted')).toHaveLength(1);
});

test('an acceptance that crosses the withdrawal begins no session', async () => {
  const { tabs, invite, settle } = await startTabs(ADA, JONAS);
  const [ada, jonas] = tabs;
  await invite(ada, jonas);
  answerInvitation(jonas, true);
  // Nothing settles between the acceptance and this, so the two cross. The inviter no longer holds
  // the invitation and ignores the answer, while the stop packet ends what the acceptance began on
  // the other side.
  ada.say('SessionStopped', { jid: jonas.jid, sessionReqStatus: true });
  await settle();
  expect(tabs.map(({ host }) => host.collaboration.sessions.partner)).toEqual([null, null]);
  expect(jonas.take('SessionStoppedResponse')).toEqual([ADA.email]);
});

test('a chat goes on if its user accepts what another tab of the partner has withdrawn', async () => {
  const { tabs, join, invite, settle } = await startTabs(ADA, JONAS, ADA);
  const [ada, jonas, otherAda] = tabs;
  await join(ada, jonas);
  // The second tab belongs to the same user as the current partner. Its withdrawal sends no stop
  // message, since that would name the partner and end the chat with the first tab.
  await invite(otherAda, jonas);
  otherAda.say('SessionStopped', { jid: jonas.jid, sessionReqStatus: true });
  await settle();
  // The scripts end the session that they have before they accept another.
  jonas.say('SessionStopped', { jid: ada.jid, sessionReqStatus: true });
  // Must follow without settling. The stop before it takes effect only on the next turn of the
  // clock, and until then accepting the withdrawn invitation cancels it.
  answerInvitation(jonas, true);
  await settle();
  ada.say('SendMsg', { message: 'Hello' });
  await settle();
  expect([jonas.take('RecvdMsg'), jonas.take('SessionStoppedResponse')]).toEqual([['{"message":"Hello"}'], []]);
});

test.each([
  { way: 'one after the other', isTogether: false },
  { way: 'at the same moment', isTogether: true },
])('two who ask $way to share their views, and both agree, follow one camera', async ({ isTogether }) => {
  const { tabs, join, settle } = await startTabs(ADA, JONAS);
  const [ada, jonas] = tabs;
  await join(ada, jonas);
  ada.say('SyncView', jonas.jid);
  // Settling lets the second side count on from the first request. The numbers are then 1.5 and 2,
  // so the second leads. Without it they are 1.5 and 1, and the side that asked for the session
  // leads.
  if (!isTogether) await settle();
  jonas.say('SyncView', ada.jid);
  await settle();
  for (const tab of tabs) tab.say('SyncViewReqAccept', '');
  await settle();
  moveCamera(ada, 1);
  await settle();
  moveCamera(jonas, 2);
  await settle();
  const cameras = tabs.map((tab) => cameraOf(tab).eye[0]);
  // The later request holds. Of two that cross, it is that of whoever has asked for the session.
  expect(cameras).toEqual(isTogether ? [1, 2] : [2, 2]);
  // The leader moves last here, and both cameras must end at its position.
  moveCamera(isTogether ? ada : jonas, 3);
  await settle();
  expect(tabs.map((tab) => cameraOf(tab).eye[0])).toEqual([3, 3]);
});

// A crashed tab posts no leave packet, so the others learn of it only by watching its channel. In
// the other cases the tab says that it leaves, even when a new user goes online in it straight
// away.
test.each<[string, (tab: Colleague, network: MemoryNetwork) => unknown]>([
  ['closes', ({ host }) => host.collaboration.setAttention('closing')],
  ['crashes', ({ channel }, network) => network.crash(channel)],
  ['signs out', ({ host }) => host.cloud.session.signOut()],
  ['signs in as another user', ({ host }) => host.cloud.session.begin(MEI)],
])('a partner whose tab %s is disconnected', async (_, leave) => {
  const { network, tabs, join, settle, search } = await startTabs(ADA, JONAS);
  const [ada, jonas] = tabs;
  await join(ada, jonas);
  await leave(jonas, network);
  await settle();
  expect(ada.take('UserDisconnected')).toHaveLength(1);
  expect(await search(ada, 'jonas')).toEqual(['Jonas Lindqvist, Unavailable']);
});

test('packets of strangers, of other sessions and of a wrong shape are dropped', async () => {
  const { tabs, invite, settle } = await startTabs(ADA, JONAS, MEI);
  const [ada, jonas, mei] = tabs;
  await invite(ada, jonas);
  const { sessionId } = JSON.parse(String(jonas.take('InitSessionRequestReceive')[0]));
  // Posts straight to the channel and so passes by the sender's own checks. The body is spread
  // last, which lets a test replace the valid session id.
  const forge = ({ channel }: Colleague, kind: string, body: object) =>
    channel.post({ from: channel.tab, to: ada.channel.tab, kind, body: { sessionId, ...body } });
  // Carries the right id but comes from a tab that was not invited. It is sent before the real
  // answer, so it would win the session if the sender went unchecked.
  forge(mei, 'answer', { isAccepted: true });
  jonas.say('InitSessionRequestResponse', { jid: ada.jid, sessionReqStatus: true, sessionId });
  const camera = cameraOf(ada);
  // Apart from the changes this is a valid camera with a different eye, so accepting it would
  // show.
  const framing = (changes: object) => ({ camera: { ...camera, eye: [9, 9, 9], ...changes }, aspect: 1 });
  await settle();

  forge(mei, 'chat', { text: 'A stranger' });
  forge(mei, 'stop', {});
  forge(jonas, 'chat', { text: 'Another session', sessionId: 'old' });
  forge(jonas, 'chat', { text: { length: 1 } });
  // Plain objects inherit this name, so a lookup of the kind in such an object could take it for a
  // known one.
  forge(jonas, 'constructor', {});
  // Well formed and from the partner, but dropped because nobody has agreed to follow a view yet.
  forge(jonas, 'camera', framing({}));
  jonas.channel.post(null);
  jonas.say('SyncView', ada.jid);
  await settle();
  ada.say('SyncViewReqAccept', '');
  // Only the follower's host settles from here on. The leader's would answer the agreement with
  // its real camera, which could replace the one that is checked below.
  await ada.host.settle();
  // The follower has agreed by now, so only the shape of these cameras can keep them out. Each
  // spoils one property, and the second puts the eye on its own target, which leaves no direction
  // to look in.
  for (const changes of [
    { eye: [0, Number.NaN, 0] },
    { eye: camera.target },
    { fieldOfView: 0 },
    { up: null },
    { pivotOffset: 1 },
  ]) {
    forge(jonas, 'camera', framing(changes));
  }
  // The number is finite and positive, so a check for those two alone would let it through.
  forge(jonas, 'camera', { ...framing({}), aspect: Number.MAX_VALUE });
  await ada.host.settle();
  expect(ada.take('RecvdMsg')).toEqual([]);
  // Compares by identity: not even an equal camera may have been set.
  expect(cameraOf(ada)).toBe(camera);
  expect(ada.host.collaboration.sessions.partner?.account).toBe(JONAS);
});

test('the follower’s camera follows the leader’s until either stops, and only in the same model', async () => {
  const { tabs, join, settle } = await startTabs(ADA, JONAS);
  const [ada, jonas] = tabs;
  await join(ada, jonas);
  moveCamera(ada, 1);
  ada.say('SyncView', jonas.jid);
  await settle();
  // An offer alone moves nothing. The camera comes with the agreement, without a further movement
  // of the leader.
  expect(cameraOf(jonas).eye[0]).toBe(0);
  jonas.say('SyncViewReqAccept', '');
  await settle();
  expect(cameraOf(jonas)).toEqual(cameraOf(ada));
  // The follower may move on its own, but the leader's next movement overrides it.
  moveCamera(jonas, 5);
  moveCamera(ada, 2);
  await settle();
  expect([cameraOf(ada).eye[0], cameraOf(jonas).eye[0]]).toEqual([2, 2]);

  // The follower catches up after a visit to a page without a view.
  const { viewports } = jonas.host.viewing;
  viewports.close(viewports.all[0]);
  moveCamera(ada, 4);
  await settle();
  // No settling is needed, because the camera that arrived meanwhile was kept and is shown as soon
  // as a view becomes active.
  viewports.open(viewports.all[0], 'Front');
  expect(cameraOf(jonas).eye[0]).toBe(4);

  jonas.say('StopSyncView', ada.jid);
  await settle();
  moveCamera(ada, 3);
  await settle();
  expect(cameraOf(jonas).eye[0]).toBe(4);

  // Empties the earlier request, so that the check below sees only what the last offer causes.
  jonas.take('SyncViewReqRecv');
  // Opening another model only asks the scripts to end the session. None do so here, so the
  // session lasts and the offer reaches a tab with a different model.
  jonas.host.engine.open(await readTestModel(new ModelBuilder('Another Model')));
  ada.say('SyncView', jonas.jid);
  await settle();
  expect(jonas.take('EndSessionOnProjectClose')).toHaveLength(1);
  expect(jonas.take('SyncViewReqRecv')).toEqual([]);
  // The agreement gives the first value, the follower's stop the second and the refusal for the
  // other model the third.
  expect(ada.take('SyncViewReqAccepted')).toEqual([true, false, false]);
});

test('a file arrives only if it was chosen, fits the limit and is accepted by a side that takes files', async () => {
  const { tabs, join, settle } = await startTabs(ADA, JONAS);
  const [ada, jonas] = tabs;
  const offer = (file: File, path?: string) => {
    ada.host.collaboration.files.choose(file);
    const [chosen] = ada.take('Tessivane.Message.FileSelected');
    ada.say('SendFileRequest', { jid: jonas.jid, filePath: path ?? String(chosen), resource: '' });
    return settle();
  };
  const notes = new File(['Hello'], 'notes.txt');
  await join(ada, jonas);
  await offer(notes);
  expect(ada.take('FileTransferNotSupported')).toHaveLength(1);

  const saved = new Map<string, Blob>();
  jonas.host.collaboration.files.save = (name, content) => saved.set(name, content);
  // Setting the function tells nobody. Logging in again announces the presence anew, and the
  // partner learns that this tab takes files.
  jonas.say('Login', '');
  await settle();
  await offer(notes, '/another/file');
  // Claims 1,073,741,824 bytes without holding them, against a limit of 104,857,600.
  await offer(Object.defineProperty(new File([], 'huge'), 'size', { value: 2 ** 30 }));
  expect(ada.take('FileLargeWarning')).toEqual(['{"sizeLimit":100}']);
  expect(jonas.take('FileRequestReceived')).toEqual([]);

  await offer(notes);
  jonas.say('FileRequestRejected', '');
  await settle();
  expect([ada.take('SentFileRequestRejected').length, saved.size]).toEqual([1, 0]);

  await offer(notes);
  // The name given on acceptance is the one that the file is saved under, not the sender's.
  jonas.say('FileRequestAccepted', 'copy.txt');
  await settle();
  expect(await saved.get('copy.txt')?.text()).toBe('Hello');
  // The sender reports success only after the receiver has confirmed that it saved the file.
  expect([ada.take('StatusFileSent').length, jonas.take('StatusFileReceived').length]).toEqual([1, 1]);
});
