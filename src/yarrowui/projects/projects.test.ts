/*
 * Runs the project dialog in a test host whose channel stands in for the project service, and
 * checks the visible texts, the requests sent and the calls of onSelect. The handlers read
 * favorites and recents at the moment of a request, so a test changes the service's answers by
 * truncating or reassigning them. Searches stay open until a test answers them, which lets it
 * choose the order of the replies. The host and its channel are shared by all tests, while
 * beforeEach resets the lists and the screen size. The last table calls getHighlightTextStyle
 * directly.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { cloudProjects } from '../../../host/services/projects/catalog';
import { ServiceFailure } from '../../../host/services/ServiceFailure';
import { signIn } from '../../../test/features/signIn';
import { frameOf, rootView } from '../../../test/screen';
import { pretendPlatform, startLibrary } from '../../../test/startLibrary';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import type { ProjectRecord } from '../../larkspur/projects/records';
import { DropDownControl } from '../../pyxclientfx/controls/dropdown/DropDownControl';
import type { KeyEvent } from '../../pyxclientfx/core/input/KeyEvent';
import { uiContext } from '../core/uiContext';
import { getHighlightTextStyle } from './highlightStyle';
import { Modes } from './modes';
import { YarrowUiWeftlineProjectDialog } from './YarrowUiWeftlineProjectDialog';

const host = startLibrary();
const { channel } = host.cloud;
const [northgate, harbour, riverside] = cloudProjects;
const onSelect = vi.fn();
let favorites: ProjectRecord[];
let recents: ProjectRecord[];
/** The searches that the service has yet to answer, oldest first. */
let searches: { term: string; answer(projects: ProjectRecord[]): void }[];
let dialog: YarrowUiWeftlineProjectDialog;

// Marks copies, so the catalogue records that the tests share do not gain a Favorite field.
channel.serve('QM.ProjectHandler.GetFavorites', () => favorites.map((project) => ({ ...project, Favorite: true })));
channel.serve('QM.ProjectHandler.GetRecents', () => recents);
channel.serve(
  'QM.ProjectHandler.GetProjects',
  ({ SearchTerm }) => new Promise((answer) => searches.push({ term: SearchTerm, answer })),
);

/**
 * Leaves out blank texts and those shaped like a project number, such as "AB-12", so that
 * expectations can list names and messages alone.
 */
const listTexts = () => visibleTexts(host, dialog.m_bodyPane).filter((text) => !/^(\s*|\w\w-\d+)$/.test(text));

async function openDialog(): Promise<void> {
  dialog = new YarrowUiWeftlineProjectDialog(rootView(), northgate, onSelect);
  await host.settle();
}

async function pickMode(title: string): Promise<void> {
  tapText(host, title);
  await host.settle();
}

/**
 * The default wait is long enough for the dialog to send the search; 50 milliseconds is not, and
 * the next text then replaces the waiting one.
 */
async function search(text: string, milliseconds = 100): Promise<void> {
  dialog.m_headerPane.searchBox.SetSearchValue(text);
  await host.settle(milliseconds);
}

/**
 * The position counts rows as shown, not entries of favorites: with the default order, row 0 is
 * Harbour although favorites starts with Northgate.
 */
async function tapStar(position: number): Promise<void> {
  host.input.tap(host.nativeOf(dialog.m_gridList.GetItemView(position)!.m_favButton));
  await host.settle();
}

/** The test host has no spinner of these platforms, so the dialog shows no busy view. */
function pretendHost(platform: 'Ios' | 'Wpf'): void {
  pretendPlatform(platform);
  vi.spyOn(YarrowUiWeftlineProjectDialog.prototype, 'PresentLoadingView').mockImplementation(() => {});
}

beforeEach(async () => {
  await signIn(host);
  host.resize(1000, 800);
  [favorites, recents, searches] = [[northgate, harbour], [riverside, northgate, harbour], []];
});

// The variable is still undefined if no test has opened a dialog yet. Clearing onSelect matters
// because it is one mock for all tests, and earlier calls would break the checks for exactly one.
afterEach(() => {
  dialog?.Dismiss();
  vi.restoreAllMocks();
  onSelect.mockClear();
});

// The dialog opens on favourites if there are some, otherwise on recents, otherwise on the search
// prompt. In the first case the single favourite wins over two recent projects.
test.each([
  [1, 2, [northgate.Name]],
  [0, 2, [riverside.Name, northgate.Name]],
  [0, 1, ['Search all projects by name or number']],
])('with %i favourites and %i recent projects it first shows %j', async (favoriteCount, recentCount, shown) => {
  // Shortening the arrays in place must happen before the dialog opens, because the first request
  // already reads them.
  favorites.length = favoriteCount;
  recents.length = recentCount;
  await openDialog();
  expect(listTexts()).toEqual(shown);
});

test("recent projects keep the service's order, and the user's order returns afterwards", async () => {
  await openDialog();
  // Descending is the reverse of the default order, so Northgate before Harbour at the end proves
  // that the user's choice survived the visit to Recent.
  dialog.m_gridList.SetSortDescending(true);
  await pickMode('Recent');
  expect([listTexts(), dialog.m_headerPane.sortButton.IsVisible()]).toEqual([recents.map(({ Name }) => Name), false]);
  await pickMode('Favorites');
  expect(listTexts()).toEqual([northgate.Name, harbour.Name]);
});

test('typing filters the favourites without a request, and a press hands over the project', async () => {
  await openDialog();
  await search('pl-10');
  expect([listTexts(), searches]).toEqual([[northgate.Name], []]);
  tapText(host, northgate.Name);
  expect(onSelect).toHaveBeenCalledExactlyOnceWith(expect.objectContaining(northgate));
  // Selecting a project reports it but does not close the dialog.
  expect(dialog.__destroyed).toBe(false);
});

test('a search waits for a pause, and only the newest one counts', async () => {
  await openDialog();
  await pickMode('Search');
  await search('x', 50);
  await search('r');
  await search('riv');
  expect(searches.map(({ term }) => term)).toEqual(['r', 'riv']);
  // The replies arrive in reverse order. Harbour, the late answer to 'r', must not replace
  // Riverside, yet it still has to bring the loading count back to 0.
  searches[1].answer([riverside]);
  searches[0].answer([harbour]);
  await host.settle();
  expect([listTexts(), dialog.m_loadingCount]).toEqual([[riverside.Name], 0]);

  // This is the third request, hence index 2. Emptying the box while it is open makes its answer
  // obsolete, so the prompt stays.
  await search('har');
  await search('');
  searches[2].answer([harbour]);
  await host.settle();
  expect([listTexts(), dialog.m_loadingCount]).toEqual([['Search all projects by name or number'], 0]);
});

test('the star removes a favourite without selecting the row, and changes back when the service refuses', async () => {
  // Only Harbour may be removed. It is row 0 at first; once it is gone, Northgate moves up to row
  // 0 and its removal is refused.
  channel.serve('QM.ProjectHandler.UnfavoriteProject', ({ $RemoteId }) => {
    if ($RemoteId !== harbour.$RemoteId) throw new ServiceFailure('Refused', 'Not this one');
    favorites = [northgate];
  });
  await openDialog();
  await tapStar(0);
  expect(listTexts()).toEqual([northgate.Name]);
  await tapStar(0);
  host.dialogs.topmost!.press('OK');
  expect(dialog.m_gridList.GetItemView(0)!.m_favButton._Describe().isChecked).toBe(true);
  expect(onSelect).not.toHaveBeenCalled();
});

test('a favourite whose star is pressed twice stays in the list', async () => {
  const answers: (() => void)[] = [];
  const serve = (name: 'UnfavoriteProject' | 'FavoriteProject', stored: ProjectRecord[]) =>
    channel.serve(`QM.ProjectHandler.${name}`, async () => {
      // The stored list changes only once the test lets the request go on, so both presses happen
      // before the service has changed anything.
      await new Promise<void>((answer) => answers.push(answer));
      favorites = stored;
      return null;
    });
  serve('UnfavoriteProject', [northgate]);
  serve('FavoriteProject', [northgate, harbour]);
  await openDialog();
  await tapStar(0);
  await tapStar(0);
  // Iterating an array also visits entries pushed during the loop, so a second request that is
  // sent only after the first answer gets released too.
  for (const answer of answers) {
    answer();
    await host.settle();
  }
  expect(listTexts()).toEqual([harbour.Name, northgate.Name]);
});

test('a mode that the user chooses while the first list loads stays, even if it is empty', async () => {
  favorites = recents = [];
  // The dialog is created here without openDialog, whose settling would finish the first load
  // before the tap.
  dialog = new YarrowUiWeftlineProjectDialog(rootView(), northgate, onSelect);
  tapText(host, 'Recent');
  await host.settle();
  // With both lists empty, the automatic choice would have ended at the search prompt; this text
  // shows that the user's choice held.
  expect(listTexts()).toEqual(['No Recent Projects']);
});

test('a list that cannot be loaded says so, and shows nothing of the earlier mode', async () => {
  await openDialog();
  channel.serve('QM.ProjectHandler.GetRecents', () => {
    throw new ServiceFailure('Offline', 'There is no connection.');
  });
  await pickMode('Recent');
  host.dialogs.topmost!.press('OK');
  // Puts the usual handler back, since the channel outlives this test.
  channel.serve('QM.ProjectHandler.GetRecents', () => recents);
  expect(listTexts()).toEqual(['The projects could not be loaded.']);
  await pickMode('Favorites');
  expect(listTexts()).toEqual([harbour.Name, northgate.Name]);
});

test('closing cancels a pending search and gives the screen-size hook back', async () => {
  const hook = uiContext().OnAvailableScreenSizeChangeAndroid;
  await openDialog();
  await pickMode('Search');
  // Without any waiting time the search is still pending when Cancel is pressed. The 1000
  // milliseconds afterwards would be ample for sending it.
  await search('r', 0);
  tapText(host, 'Cancel');
  await host.settle(1000);
  expect([searches, visibleTexts(host), uiContext().OnAvailableScreenSizeChangeAndroid]).toEqual([[], [], hook]);
});

test('the dialog follows the size of the screen, and keeps its mode when the picker changes kind', async () => {
  await openDialog();
  await pickMode('Recent');
  const frameAt = async (width: number, height: number) => {
    host.resize(width, height);
    await host.settle();
    return frameOf(dialog);
  };
  // Frames are left, top, width and height. A width of 600 on 700 leaves 50 on either side; at a
  // height of 400 the dialog keeps 8 above it and reaches the bottom edge, 8 + 392.
  expect(await frameAt(700, 800)).toEqual([50, 50, 600, 700]);
  expect(await frameAt(700, 400)).toEqual([50, 8, 600, 392]);
  // 479 and 480 lie on either side of the picker's limit, so the control is replaced twice, and
  // the drop-down must take over the mode.
  await frameAt(479, 800);
  expect((dialog.modePicker as DropDownControl).GetSelectedOptionIndex()).toBe(Modes.Recents);
  await frameAt(480, 800);
  expect(dialog.modePicker).not.toBeInstanceOf(DropDownControl);
});

test('a drag moves the dialog on both axes, and a smaller window centres it again', async () => {
  await openDialog();
  const [left, top] = frameOf(dialog);
  host.input.drag(dialog.toolbar, 150, 80);
  await host.settle();
  expect(frameOf(dialog).slice(0, 2)).toEqual([left + 150, top + 80]);
  // The resize discards the dragged offset: the dialog fills the width of 500 and is centred
  // vertically, with 50 above and below 700.
  host.resize(500, 800);
  await host.settle();
  expect(frameOf(dialog)).toEqual([0, 50, 500, 700]);
  expect(dialog.m_headerPane.sortButton.GetLeftPosition()).toBeGreaterThan(dialog.modePicker.GetRightPosition());
});

test('on iOS the dialog ends above the keyboard', async () => {
  pretendHost('Ios');
  await openDialog();
  // The dialog's lower edge is 8 + 392 = 400, which is the screen height of 800 less the 400 in
  // the message.
  uiContext().BroadcastMessage('EKS', [1000, 400]);
  await host.settle();
  expect(frameOf(dialog)).toEqual([200, 8, 600, 392]);
  uiContext().BroadcastMessage('EKH', [0, 0]);
  await host.settle();
  expect(frameOf(dialog)).toEqual([200, 150, 600, 500]);
});

test('keyboard users reach a row and its star, and press either with Enter', async () => {
  await openDialog();
  await pickMode('Recent');
  const pressKeys = async (...keys: string[]) => {
    for (const key of keys) host.keyboard.press(key);
    await host.settle();
  };
  const { m_favButton: star } = dialog.m_gridList.GetItemView(0)!;
  star.SetFocus();
  await pressKeys('Enter');
  expect([star._Describe().isChecked, onSelect.mock.calls]).toEqual([true, []]);
  // Tab leads from the star of row 0, Riverside, to row 1, so Enter now selects Northgate.
  await pressKeys('Tab', 'Enter');
  expect(onSelect).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ Name: northgate.Name }));
});

test('Escape closes the dialog on the Windows desktop', async () => {
  pretendHost('Wpf');
  await openDialog();
  uiContext().BroadcastMessage('EKD', [{ Code: uiContext().Keyboard.KeyCodes.Escape } as KeyEvent]);
  expect(dialog.__destroyed).toBe(true);
});

// Positions refer to the original text. "İİx" lower-cases to five units with x at index 4, which
// maps back to 2-3. In the last case the search text itself becomes two units, both from the
// character at 1, giving 1-2.
test.each([
  ['Alpha', '', []],
  ['Alpha', 'A', ['0-1', '4-5']],
  ['aaa', 'aa', ['0-2', '1-3']],
  ['İİx', 'x', ['2-3']],
  ['aİ', 'İ', ['1-2']],
])('in "%s", "%s" is highlighted at %j', (text, searchText, expected) => {
  const [whole, ...matches] = JSON.parse(getHighlightTextStyle(text, searchText, true)).indices;
  expect(whole).toEqual({ startpos: 0, endpos: text.length, transforms: [{ type: 'bold' }] });
  expect(matches.map((run: typeof whole) => `${run.startpos}-${run.endpos}`)).toEqual(expected);
});
