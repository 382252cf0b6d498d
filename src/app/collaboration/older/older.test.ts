/*
 * Drives the older collaboration screens in one running app that all the tests share. The tests
 * play the service's part through `hear`, press controls by name, and then check the visible texts
 * or the requests recorded in `host.sent`. The bridge acknowledges the listed requests, so the
 * answers come from the tests themselves. Loaded screens stay loaded from one test to the next,
 * which makes the order of the tests matter.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { model } from '../../../../host/assets/ui/stages/model';
import { uiConfiguration } from '../../../../host/assets/ui/uiConfiguration';
import { appUser } from '../../../../test/appUser';
import { PREFIX } from '../../../../test/features/colleagues';
import { showModel } from '../../../../test/features/showModel';
import { type AppHost, runApp } from '../../../../test/startApp';
import { visibleTexts } from '../../../../test/visibleTexts';
import { untypedMessageType } from '../../../pyxclientfx/core/bridge/messageTypes';
import { PlatformInterface } from '../../../pyxclientfx/core/platform/PlatformInterface';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { BottomDrawer } from '../../../yarrowui/drawers/activeDrawers';
import { PyxClientFxUiDrawer } from '../../../yarrowui/drawers/PyxClientFxUiDrawer';
import { Tessivane } from '../../kit/Tessivane';
import { session } from '../session';

/**
 * The `jid` differs from the name, as in "Ann@x" for Ann, so an expected request shows which of
 * the two was sent.
 */
const person = (name: string, status = 'Available') => ({
  jid: `${name}@x`,
  name,
  status,
  isFavorited: false,
  resource: 'r',
});
const [ANN, BOB, EVE] = [person('Ann'), person('Bob'), person('Eve', 'Unavailable')];
/** The local service speaks only the current dialect, so these requests go no further. */
const REQUESTS = [
  ...['RequestForLoggedInUser', 'SearchUsers', 'AddUserToFavorite', 'RemoveUserFromGroup', 'AddUserToRecent'],
  ...['InitSessionRequest', 'InitSessionRequestResponse', 'SessionStopped', 'SendMsg', 'SyncView', 'StopSyncView'],
  ...['SyncViewReqAccept', 'SendFileRequest', 'FileRequestAccepted'],
];
const panels = model.panels?.map((panel) =>
  panel.position === 'bottom' ? { ...panel, initialDrawers: [{ classId: 'Users' }] } : panel,
);
/** A host of the older generation lists the users pane, and no chat widget. */
const olderStage = { ...model, panels, widgets: model.widgets?.filter(({ id }) => id !== 'CollaborationChatWidget') };
/**
 * The stage is found by identity: `model` has to be the very object that `uiConfiguration` lists,
 * or the older stage would not be put in.
 */
const configuration = {
  ...uiConfiguration,
  stages: uiConfiguration.stages.map((stage) => (stage === model ? olderStage : stage)),
};

let host: AppHost;

beforeAll(async () => {
  host = await runApp({ configuration, width: 1280, height: 900 });
  host.bridge.acknowledge(REQUESTS.map((name) => untypedMessageType(PREFIX + name)));
});

// Mocks go first, so that the rejection is handled on the real platform checks. The rejection ends
// a request that a test left waiting. The record is emptied last, so that nothing sent during this
// cleanup counts in the next test.
afterEach(async () => {
  vi.restoreAllMocks();
  await hear('InitSessionRequestRejected');
  host.sent.length = 0;
});

const press = (...names: string[]) => appUser(host).press(...names);
const texts = () => visibleTexts(host);
/**
 * Returns the data of the matching requests in the order sent. The dot before the name matters:
 * without it, "SyncView" would also match "StopSyncView".
 */
const sent = (name: string) => host.sent.filter(({ type }) => type.endsWith(`.${name}`)).map(({ data }) => data);

/**
 * A name with a dot is taken as a full message type; any other gets the prefix of the
 * collaboration messages.
 */
function hear(name: string, data?: unknown): Promise<void> {
  host.send(untypedMessageType(name.includes('.') ? name : PREFIX + name), data);
  return host.settle(1000);
}

/**
 * The state has to be set before loading, because the installation reads it to decide whether to
 * register the pane. Settling gives that asynchronous read time to finish.
 */
function loadOlderScreens(isEnabled: boolean): Promise<void> {
  host.stores.setState('Tessivane.State.IsCollaborationEnabled', isEnabled);
  (Tessivane.LoadCollabration as () => void)();
  return host.settle();
}

async function start(): Promise<void> {
  await loadOlderScreens(true);
  await showModel(host);
  BottomDrawer()?.Open().Show();
  await hear('LoggedIn', 'Me');
  // Bob is a favorite but is not in "Default-G", the group of all users. A list of all users thus
  // offers Ann and Eve, while the favorites hold all three.
  await hear('Update', JSON.stringify({ Favorites: [BOB, EVE, ANN], 'Default-G': [ANN, EVE] }));
}

async function startInSession(): Promise<void> {
  await start();
  await hear('InitSessionRequestReceive', JSON.stringify(ANN));
  await press('Accept');
}

test('the older screens are loaded only on request, and register their pane only if collaboration is enabled', async () => {
  const register = vi.spyOn(PyxClientFxUiDrawer, 'RegisterDrawerPane');
  // This holds only before the first load, which publishes the screens into `Tessivane`, so this
  // test has to run ahead of those that call `start`.
  expect(Tessivane.TessivaneUsersPane).toBeUndefined();
  await loadOlderScreens(false);
  expect(register).not.toHaveBeenCalled();
  await loadOlderScreens(true);
  expect(register).toHaveBeenCalledWith('Users', Tessivane.TessivaneUsersPane);
});

test('"Start Session" asks the checked user, whatever star was pressed, and the acceptance ends the wait', async () => {
  await start();
  expect(sent('RequestForLoggedInUser')).toEqual([{}]);
  expect(texts()).not.toContain('Ann');
  await press('Recents', 'Favorites', 'Eve', 'Start Session');
  expect(texts()).toContain('User is not available for collaboration');
  // The star's tooltip stays the same whether or not the user is a favorite, so the same name is
  // pressed twice. Both presses reach Eve's star: the first adds her, the second removes her. Ann
  // remains the checked user.
  await press('OK', 'Ann', 'Add to Favorite', 'Add to Favorite', 'Start Session');
  expect([sent('AddUserToFavorite'), sent('RemoveUserFromGroup')]).toEqual([
    [EVE.jid],
    [{ jid: EVE.jid, gName: 'Favorites' }],
  ]);
  // "Start Session" was pressed twice, but the attempt with Eve, who is unavailable, sent no
  // request.
  expect(sent('InitSessionRequest')).toEqual([{ jid: ANN.jid, sessionReqStatus: true }]);
  expect(texts()).toContain('Session initiation request sent to Ann. Please wait for acceptance...');

  await hear('InitSessionRequestAccepted');
  await press('Share File', 'Stop Session', 'OK');
  expect(sent('SessionStopped')).toEqual([{ jid: ANN.jid, sessionReqStatus: true }]);
  await hear('SessionStoppedResponse', ANN.jid);
  // The notice leaves the pane in place until OK is pressed. Texts are compared whole, so the
  // leading space is part of the expected one.
  expect(texts()).toEqual(expect.arrayContaining([' Ann has cancelled the collaboration session', 'Stop Session']));
  await press('OK');
  expect(texts()).not.toContain('Stop Session');
});

test('"Add User" needs a choice, and lists all users when a search finds nobody', async () => {
  await start();
  await press('Add User', 'Add');
  expect(texts()).toContain('Please select user to add');
  await press('OK');
  await hear('SearchResults', JSON.stringify([BOB]));
  // The search result has replaced the list with Bob alone, so there is no Ann to press.
  await expect(press('Ann')).rejects.toThrow();
  await hear('SearchResults', '[]');
  await press('Ann', 'Add');
  // The count of 1 also shows that the earlier "Add" without a choice sent nothing.
  expect([sent('AddUserToRecent'), sent('InitSessionRequest').length]).toEqual([[ANN.jid], 1]);
  await hear('InitSessionRequestRejected');
  // Joining the texts allows a search for a part of one; `toContain` on the array would compare
  // whole texts.
  expect(texts().join()).not.toContain('Please wait');
});

test('the side pane of an accepted request chats and shares the view', async () => {
  await startInSession();
  expect(sent('InitSessionRequestResponse')).toEqual([{ jid: ANN.jid, sessionReqStatus: true }]);
  // Accepting a request in the older pane sets neither flag of the shared `session` object.
  expect(session.IsEngaged).toBe(false);
  await hear('RecvdMsg', JSON.stringify({ username: 'Ann', message: 'Hi' }));
  const fields = appUser(host).fields();
  // Of the fields on screen, the one with the smallest y is the chat's. The line break sends the
  // message, and the spaces around it are trimmed: " Hello " arrives as "Hello".
  host.type(fields.reduce((a, b) => (a.windowPosition.y < b.windowPosition.y ? a : b)).id, ' Hello \n');
  await host.settle();
  expect(texts()).toEqual(expect.arrayContaining(['Ann: Hi', 'Me: Hello']));
  expect(sent('SendMsg')).toEqual([{ jid: ANN.jid, message: 'Hello' }]);

  // Two presses of the same name lead to a single request.
  await press('Sync View', 'Sync View');
  expect(sent('SyncView')).toEqual([ANN.jid]);
  // The verdict is in the data, not in the message's name: false means that Ann declined.
  await hear('SyncViewReqAccepted', false);
  expect(texts()).toContain('Sync view request rejected by Ann. Please try later.');
  await hear('SyncViewReqRecv', 'Ann');
  await press('OK', 'Stop Sync');
  expect([sent('SyncViewReqAccept'), sent('StopSyncView')]).toEqual([[''], ['']]);
});

test('the side pane offers saved redlines, and a cancelled save dialog declines a file', async () => {
  await startInSession();
  await hear('Tessivane.Method.SaveRedline', '/redline.png');
  // The `resource` is the one from Ann's own record, which came with her session request.
  expect(sent('SendFileRequest')).toEqual([{ jid: ANN.jid, filePath: '/redline.png', resource: 'r' }]);

  // The offered name contains a folder, and the save dialog must be asked for "plan.pdf" alone.
  await hear('FileRequestReceived', JSON.stringify({ from: 'Ann', fileName: '../plan.pdf' }));
  vi.spyOn(uiContext(), 'IsWpfPlatform').mockReturnValue(true);
  await press('OK');
  expect(sent('SaveFile')).toEqual([{ fileName: 'plan.pdf' }]);
  await hear('Tessivane.Message.SavedFilePath', '');
  expect([sent('FileRequestRejected'), sent('FileRequestAccepted')]).toEqual([[''], []]);
  await hear('Tessivane.Message.SavedFilePath', 'C:/plan.pdf');
  expect(texts()).toContain('File transfer in progress...');
});

test('on iOS the side pane asks the host for pictures, and tells it of a file that it cannot take', async () => {
  await start();
  // `startInSession` would press "Accept" too early: the iOS mocks have to be in place before
  // that.
  await hear('InitSessionRequestReceive', JSON.stringify(ANN));
  const delegate = { capturePyxViewport: vi.fn(), capturePhoto: vi.fn(), selectPhoto: vi.fn() };
  const GetClass = (name: string) => (name === 'AppDelegate' ? delegate : undefined);
  vi.spyOn(PlatformInterface, 'GetIosInterface').mockReturnValue({ GetClass } as never);
  vi.spyOn(uiContext(), 'IsIosPlatform').mockReturnValue(true);
  await press('Accept', 'Capture Screenshot', 'Capture Photo', 'Share File');
  // This checks that each method ran once, not which button called it.
  for (const method of Object.values(delegate)) expect(method).toHaveBeenCalledOnce();
  await hear('FileRequestReceived', JSON.stringify({ from: 'Ann', fileName: 'plan.pdf' }));
  await press('OK');
  expect(sent('FileTransferNotSupported')).toEqual(['']);
});
