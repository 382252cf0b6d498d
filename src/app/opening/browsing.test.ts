/*
 * Drives the whole app through taps, page loads and direct calls on its views, against a simulated
 * host and cloud, to check browsing, downloads, favourites and repository connections. One app is
 * started, signed in and given a project at module level, and the tests share it, so a test that
 * changes lasting state, such as the screen size or a mocked platform, has to put it back. Single
 * service channels are replaced inside a test to delay, fail or empty an answer, and the hook
 * after each test serves the regular ones again. Most steps follow the pattern of act, settle,
 * then read the visible texts or the messages sent.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { cloudProjects } from '../../../host/services/projects/catalog';
import { Downloads } from '../../../host/services/repositories/Downloads';
import { ServiceFailure } from '../../../host/services/ServiceFailure';
import { openingPages } from '../../../test/features/openingPages';
import { signIn } from '../../../test/features/signIn';
import { runApp } from '../../../test/startApp';
import { Messenger } from '../../larkspur/Messenger';
import { ProjectHandler } from '../../larkspur/projects/ProjectHandler';
import { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../../yarrowui/core/uiContext';
import type { BrowseViewGroup } from './browse/BrowseViewGroup';
import type { FavoriteTile } from './browse/favoriteButton';
import type { RepositoryEntry } from './browse/navigationItems';
import { BytesFromSizeString } from './browse/navigationItems';
import type { KelvraIndexViewGroup } from './modelindex/KelvraIndexViewGroup';
import type { OpenPageViewGroup } from './open/OpenPageViewGroup';
import { FormatServerUrl } from './repositories/FormatServerUrl';
import type { RepositoriesViewGroup } from './repositories/RepositoriesViewGroup';
import { RepositoryConnectionDialog } from './repositories/RepositoryConnectionDialog';

// The first use of a sample builds its model file.
vi.setConfig({ testTimeout: 30_000 });

/**
 * This is the wide layout. The tests that resize the screen finish at the same size, because later
 * ones rely on it.
 */
const host = await runApp({ width: 1200, height: 1000 });
const { browser, load, page, tap, texts, sent, alerts } = openingPages(host);
/**
 * The first project is the active one throughout; the second serves only to make a model look
 * foreign.
 */
const [projectInfo] = cloudProjects;
const PLANT = 'PL-1040 Plant.kelvra';
await signIn(host);
new ProjectHandler(Messenger.global).SetActiveProject(projectInfo.$RemoteId);

/**
 * Looks up the current page at each call, so it stays right after the app has moved to another
 * page.
 */
const path = () => page<BrowseViewGroup>().m_ksvShortcutPath.map(({ Label }) => Label);

/**
 * Starts afresh from the opening page and presses one label after another; without folders it
 * stops at the root of the share.
 */
async function browseShare(...folders: string[]) {
  await load('Open');
  for (const text of ['Project Share', ...folders]) await tap(text);
  return page<BrowseViewGroup>();
}

/**
 * Goes to the root through the scripting method instead of a tap on the breadcrumb. The two
 * differ: this one leaves the path as it is.
 */
function leadToShare(browse: BrowseViewGroup) {
  const [share] = browse.m_ksvShortcutPath;
  browse.NavigateToKsvShortcut(share.Id, share.Label);
}

/**
 * Needs the exact name as the current list shows it, with the extension in a repository and
 * without it on the device. The tile must have a view at that moment, or the press throws.
 */
function pressStar(name: string) {
  const picker = page<BrowseViewGroup>().m_picker;
  const tile: FavoriteTile = picker.GetItemView(picker.FindPosition((model) => model.name === name))!;
  host.input.tap(host.nativeOf(tile.favButton!));
}

// Replaces the handlers that a test may have put on the download and repository channels, so that
// a promise that never settles does not reach the next test.
afterEach(() => {
  new Downloads(host.cloud).serve();
  host.cloud.repositories.serve();
});

describe('the browse page', () => {
  it('walks into folders, back by the breadcrumb, and clears the search on the way', async () => {
    const browse = await browseShare('Models');
    // The text "sit" matches "Site" but not "Archive", so the later tap on Archive can work only
    // if walking through the folders has cleared the search.
    browse.m_panes.toolbarBottom.m_searchBox.SetSearchValue('sit');
    await tap('Site');
    expect(path()).toEqual(['Project Share', 'Models', 'Site']);
    expect(texts()).toContain('PL-1040 Whole Site.kelvra');
    await tap('Project Share');
    await tap('Archive');
    // Archive is empty, and refreshing must neither leave the folder nor lose the path.
    browse.RefreshKSVNavigationItems();
    await host.settle();
    expect(path()).toEqual(['Project Share', 'Archive']);
    expect(texts()).toContain('There are no models in this folder.');
  });

  it('lets scripts walk into a folder', async () => {
    const browse = await browseShare('Models');
    // The id has to come from the listed entry, since scripts address a folder by id and pass the
    // label only for display in the path.
    const { id } = browse.m_picker.GetItem(
      browse.m_picker.FindPosition(({ name }) => name === 'Site'),
    ) as RepositoryEntry;
    expect(browse.IsShortcutInKsvShortcutPath(id)).toBe(false);
    browse.NavigateToKsvShortcut(id, 'Site');
    await host.settle();
    expect([browse.CurrentKsvShortcut()?.Id, browse.IsShortcutInKsvShortcutPath(id)]).toEqual([id, true]);
    expect(texts()).toContain('PL-1040 Whole Site.kelvra');
  });

  // The expected paths differ because the breadcrumb cuts the path back to the pressed entry,
  // while the script call lists the share again with "Models" still in the path.
  it.each<[string, (browse: BrowseViewGroup) => unknown, string[]]>([
    ['the breadcrumb', () => tap('Project Share'), ['Project Share']],
    ['a script', leadToShare, ['Project Share', 'Models']],
  ])('stays where %s has led, although a folder was pressed just before', async (_, lead, expectedPath) => {
    const browse = await browseShare('Models');
    const { items } = host.cloud;
    const find = items.find.bind(items);
    let answer = () => {};
    // Only the next lookup is held back, which is the one for Site. The lookups after it run at
    // once, so the answer for Site arrives last, as the stale one.
    vi.spyOn(items, 'find').mockImplementationOnce(async (id) => {
      await new Promise<void>((resolve) => {
        answer = resolve;
      });
      return find(id);
    });
    await tap('Site');
    await lead(browse);
    // Releases the answer for Site after the user has gone elsewhere. If it were still applied,
    // Site would join the path and Archive would be missing from the list.
    answer();
    await host.settle();
    expect([path(), texts()]).toEqual([expectedPath, expect.arrayContaining(['Archive'])]);
  });

  it('takes its progress view along when it is left during a download', async () => {
    await browseShare('Models');
    // The short wait stops in the middle of the download, while the progress box is still up.
    await tap(PLANT, 100);
    expect(texts()).toContain('Downloading...');
    browser().GoBack();
    await host.settle(100);
    expect(texts()).not.toContain('Downloading...');
    // Long enough for a download to finish. Had it gone on, the model's own page would have opened
    // over the opening page.
    await host.settle(1000);
    expect(page().GetName()).toBe('Open');
  });

  it('stops a download that the user cancels, and says nothing more', async () => {
    const browse = await browseShare('Models');
    // Marking a repository file downloads it first. The cancel has to take the mark back without
    // an alert.
    pressStar('PL-1040 Plant Rev B.kelvra');
    await host.settle(100);
    await tap('Cancel', 1000);
    expect([browse.m_favorites.size, alerts()]).toEqual([0, []]);
    expect(texts()).not.toContain('Downloading...');
  });

  it('names two downloads that run at once, and cancels both', async () => {
    const browse = await browseShare('Models');
    for (const name of [PLANT, 'PL-1040 Plant Rev B.kelvra']) pressStar(name);
    await host.settle(100);
    // Both downloads share one box, which joins their names with a comma, and a single Cancel ends
    // both.
    expect(texts()).toContain(`Downloading... ${PLANT}, PL-1040 Plant Rev B.kelvra`);
    await tap('Cancel', 1000);
    // The texts are joined because the box text now contains file names too; a comparison with the
    // exact text "Downloading..." would pass even with the box still open.
    expect([browse.m_favorites.size, texts().join()]).toEqual([0, expect.not.stringContaining('Downloading')]);
  });

  it('opens the second of two files that are pressed, and cancels the download of the first', async () => {
    await browseShare('Models');
    // The first download never ends, so it is surely still running when the second file is
    // pressed.
    host.cloud.channel.serve('QM.FileHandler.RetrieveFile', () => new Promise(() => {}));
    await tap('PL-1040 Plant Rev B.kelvra');
    // Serves real downloads again, for the second file only; the request already made stays
    // pending.
    new Downloads(host.cloud).serve();
    await tap(PLANT, 2000);
    expect([page().GetName(), texts()]).toEqual(['KelvraIndex', expect.arrayContaining(['PL-1040 Plant'])]);
    // Matches the first file alone, since the name of the second has no "Rev B". The array match
    // also requires that there is exactly one cancel message.
    const ItemId = expect.stringContaining('Rev B');
    expect(sent('QM.FileHandler.CancelRetrieveFile')).toMatchObject([{ data: { Data: { ItemId } } }]);
  });

  it('opens a downloaded model, and comes back to the same folder', async () => {
    await browseShare('Models');
    await tap(PLANT, 2000);
    expect(page().GetName()).toBe('KelvraIndex');
    browser().GoBack();
    await host.settle();
    // The path is restored along with the list, so the user need not walk down from the share
    // again.
    expect(path()).toEqual(['Project Share', 'Models']);
    expect(texts()).toContain(PLANT);
  });

  it('says for the models of other projects on the device which one they came from', async () => {
    await browseShare('Models');
    await tap(PLANT, 2000);
    const showsProject = async () => {
      await load('Browse', { deleteEnabled: true });
      // Proves that the list has loaded, so that a missing project name is not just the sign of an
      // empty page.
      expect(texts()).toContain('PL-1040 Plant');
      return texts().includes(projectInfo.Name);
    };
    expect(await showsProject()).toBe(false);
    // The model was downloaded under the first project. With another one current on the host, the
    // list has to name the first as its origin.
    host.models.projectId = cloudProjects[1].$RemoteId;
    expect(await showsProject()).toBe(true);
    // The menu has the name of the file too, not that of the model inside it.
    expect(host.engine.modelName).toBe('PL-1040 Plant');
  });

  it('offers the files of a document, and a double press opens one dialog', async () => {
    await browseShare();
    // The second tap starts before the first has been answered. Each dialog brings one Cancel
    // button, so counting these counts the dialogs.
    await Promise.all([tap('Design Review Package'), tap('Design Review Package')]);
    expect(texts().filter((text) => text === 'Cancel')).toHaveLength(1);
    host.cloud.channel.serve('QM.FileHandler.RetrieveFile', () => new Promise(() => {}));
    await tap(PLANT);
    // The id includes the document's name, which tells this file from the one of the same name in
    // the Models folder.
    const ItemId = expect.stringContaining(`Package/${PLANT}`);
    expect(sent('QM.FileHandler.RetrieveFile')).toMatchObject([{ data: { Data: { ItemId } } }]);
  });

  it('keeps a favourite of the repository, and lets the device listing clear it', async () => {
    await browseShare('Models');
    pressStar(PLANT);
    await host.settle(1000);
    expect(sent('QM.FavoritesHandler.AddFavorite')).toHaveLength(1);
    await load('Open');
    // The opening page shows the name without the extension, unlike the repository list, so the
    // star on the device is found under that shorter name.
    expect(texts()).toContain('PL-1040 Plant');
    await tap('On Device');
    pressStar('PL-1040 Plant');
    await load('Open');
    expect(texts()).not.toContain('PL-1040 Plant');
  });

  it('marks a downloaded model although its repository has gone', async () => {
    await browseShare('Models');
    await tap(PLANT, 2000);
    const index = page<KelvraIndexViewGroup>();
    // Points the model at an item that no repository can supply any more; the mark must still
    // flip, with no alert.
    index.m_modelInfo.cacheItemId = '4711/Gone.kelvra';
    const isFavorite = index.m_modelInfo.favorite;
    index.OnFavorite();
    await host.settle();
    expect([index.m_modelInfo.favorite, alerts()]).toEqual([!isFavorite, []]);
    // Flips the mark back, as the app and its favourites are shared with the tests that follow.
    index.OnFavorite();
    await host.settle();
  });

  it('reverts only the mark whose download failed, also after the list has changed', async () => {
    const browse = await browseShare('Models');
    // Collects one reject function for each request, in the order of the presses, so the first
    // entry belongs to the first file.
    const failures: (() => void)[] = [];
    host.cloud.channel.serve(
      'QM.FileHandler.RetrieveFile',
      () => new Promise((_, reject) => failures.push(() => reject(ServiceFailure.notFound('noFile')))),
    );
    pressStar(PLANT);
    pressStar('PL-1040 Plant Rev B.kelvra');
    // Replaces the listed tiles before the failure arrives. The mark therefore has to be found by
    // its key, not by the tile that was pressed.
    await tap('Site');
    failures[0]();
    await host.settle();
    expect([...browse.m_favorites]).toEqual([expect.stringContaining('Rev B')]);
    expect(alerts()).toHaveLength(1);
  });

  it('reverts the mark and says so when the downloaded file is no model', async () => {
    const browse = await browseShare('Models');
    // The download itself succeeds here; it is the reading of the file's details that fails, which
    // takes the other error path of the download.
    host.cloud.channel.serve('QM.FileHandler.RetrieveFile', () => '/missing.kelvra');
    pressStar(PLANT);
    await host.settle();
    expect([browse.m_favorites.size, alerts()]).toEqual([0, ['Error']]);
  });

  it('reverts the mark of a model that the host does not keep as a favourite', async () => {
    const browse = await browseShare('Models');
    // The file arrives and is readable, but the host refuses to store the favourite, so the mark
    // may not stay.
    host.bridge.onWork('Tessivane.Message.SetFavorite', () => Promise.reject({}));
    pressStar(PLANT);
    await host.settle(1000);
    expect(browse.m_favorites.size).toBe(0);
  });

  it('is reached through Browse on a narrow screen, and the pages follow a rotation', async () => {
    const open = await load<OpenPageViewGroup>('Open');
    const frames = () => Object.values(open.m_panes).map((pane) => host.nativeOf(pane).frame);
    const wideFrames = frames();
    host.resize(390, 844);
    await host.settle();
    // Left plus width is the right edge, so each of the three panes has to end exactly at the edge
    // of the narrow screen.
    expect(frames().map(({ left, width }) => left + width)).toEqual([390, 390, 390]);
    expect(texts()).toContain('Browse');
    host.resize(1200, 1000);
    await host.settle();
    expect(frames()).toEqual(wideFrames);
  });

  it('lists nothing for a project without a share', async () => {
    // An empty path stands for a project that has no share at all, which has a message other than
    // that of an empty folder.
    await load('Browse', { projectInfo, ksvShortcutPath: [], ksvRepositoryType: 'ProjectShare' });
    expect(texts()).toContain('No models have been shared with this project.');
  });

  // The number and unit must be parted by exactly one space, and the unit's first letter must
  // match in case. "3 KB" gives 3 * 1024 = 3072, and "1.5 bytes" is rounded down to 1. "2 kB"
  // fails on the small k, "2MB" has no unit after the split, "2  MB" has an empty one, and "MB 2"
  // does not start with a number.
  it.each([
    ['3 KB', 3072],
    ['1.5 bytes', 1],
    ['2 kB', -1],
    ['2MB', -1],
    ['2  MB', -1],
    ['MB 2', -1],
  ])('reads the size "%s"', (text, bytes) => expect(BytesFromSizeString(text)).toBe(bytes));
});

describe('repository connections', () => {
  // Gives undefined when no dialog is open, which the tests also use as the sign that it has
  // closed.
  const findDialog = () =>
    browser()
      .GetViews()
      .find((view) => view instanceof RepositoryConnectionDialog);

  // Calls the blur handler directly, since setting the text does not move the focus. Settling lets
  // the server's repositories arrive before the caller picks one.
  async function enterServer(address: string) {
    const dialog = findDialog()!;
    dialog.m_contentView.m_serverInput.SetText(address);
    dialog.OnBlurServerUrl();
    await host.settle();
    return dialog;
  }

  // Stops with the repository chosen and the dialog still open, so each caller decides how to sign
  // in or cancels.
  async function pick(repository: string) {
    await load('Repositories', { projectInfo });
    await tap('Connect Server');
    const dialog = await enterServer('documents.localhost');
    await tap(repository);
    return dialog;
  }

  async function submit({ m_contentView: form }: RepositoryConnectionDialog, password: string) {
    form.m_usernameInput.SetText('ada@example.com');
    form.m_passwordInput.SetText('');
    // The password goes in as keystrokes, not through SetText as the user name does, because the
    // form follows the typing in this field.
    host.type(form.m_passwordInput, password);
    form.OnBlurGenericInput(form.m_passwordInput);
    await tap('Done');
  }

  // A bare host gets the path "/ws", while an address that has a path, even just "/", keeps it.
  // Any scheme becomes https, and backslashes count as slashes.
  it.each([
    ['host', 'https://host/ws'],
    ['http://host/', 'https://host/'],
    ['ftp:\\\\host\\a', 'https://host/a'],
  ])('normalises the address %s', (typed, url) => expect(FormatServerUrl(typed)).toBe(url));

  it('trims a password only where its field holds the text, as on iOS', async () => {
    const { m_contentView: form } = await pick('Contractor Exchange');
    // Off iOS the spaces around the password belong to it and must survive.
    host.type(form.m_passwordInput, ' demo ');
    expect(form.GetPasswordText()).toBe(' demo ');
    vi.spyOn(uiContext(), 'IsIosPlatform').mockReturnValue(true);
    // Stands in for a field that returns its text itself, the case in which the spaces are cut
    // off.
    vi.spyOn(form.m_passwordInput, 'GetText').mockReturnValue(' demo ');
    expect(form.GetPasswordText()).toBe('demo');
    // Both spies sit on live objects, and uiContext is used by the whole app; left in place, they
    // would run the later tests as iOS.
    vi.restoreAllMocks();
    await tap('Cancel');
  });

  it('creates, renames and deletes a connection that has credentials of its own', async () => {
    await submit(await pick('Contractor Exchange'), 'demo');
    expect(findDialog()).toBeUndefined();
    const repositories = page<RepositoriesViewGroup>();
    // A new connection is appended, so the last entry is the one just created.
    const item = repositories.m_repositories.at(-1)!;
    expect(item.Label).toBe('Contractor Exchange');

    // Two presses in a row, without settling in between, must open a single dialog.
    for (const _press of [1, 2]) repositories.OnEditItem(item);
    await host.settle();
    expect(
      browser()
        .GetViews()
        .filter((view) => view instanceof RepositoryConnectionDialog),
    ).toHaveLength(1);
    expect(findDialog()?.m_doneButton.IsEnabled()).toBe(false);
    // The name has to change before submit runs, because submit ends by pressing Done.
    findDialog()?.m_contentView.m_nameInput.SetText('Partners');
    await submit(findDialog()!, 'demo');
    expect(sent('Tessivane.Message.UpdateRecentFolders')).toMatchObject([{ data: { newRepositoryName: 'Partners' } }]);

    repositories.OnDeleteItem(item);
    host.run();
    // Deleting waits for this confirmation. If no dialog were open, the press would be skipped and
    // the check for "Partners" below would fail.
    host.dialogs.topmost?.press('OK');
    await host.settle();
    expect(texts()).not.toContain('Partners');
    expect(sent('Tessivane.Message.DeleteRecentFolders')).toHaveLength(1);
  });

  it('sends a password untrimmed, and drops rejected credentials once the signed-in user is granted', async () => {
    const dialog = await pick('Engineering Archive');
    // Leaves the signed-in user, so that the connection is tried with the typed name and password.
    dialog.OnRemoveOlvikUser();
    await submit(dialog, ' wrong ');
    host.dialogs.topmost?.press('OK');
    // Picks the same repository again, this time as the signed-in user, after the typed
    // credentials were refused.
    dialog.m_repositoryPicker?.SelectOption(0);
    await host.settle();
    await tap('Done');
    const [rejected, accepted] = sent('QM.RepositoryShortcutHandler.CreateRepository').map(({ data }) => data);
    expect(rejected).toHaveProperty('Data.Password', ' wrong ');
    const later = [accepted, sent('QM.RepositoryShortcutHandler.VerifyOlvikUserAccess').at(-1)];
    // Searching the serialised messages finds a leftover password or user name at any depth. The
    // last access check is included as well as the successful creation.
    expect(JSON.stringify(later)).not.toMatch(/Password|Username/);
    expect(texts()).toContain('Engineering Archive');
  });

  it('leaves the focus in a password that is typed while the access of the signed-in user is checked', async () => {
    const { m_contentView: form, m_repositoryPicker: picker } = await pick('Engineering Archive');
    // Starts the access check and does not wait for it, so the typing below falls into the time
    // before the answer.
    picker?.SelectOption(0);
    host.type(form.m_passwordInput, 'se');
    await host.settle();
    expect([View.GetFocusedView(), form.m_passwordInput.IsVisible()]).toEqual([form.m_passwordInput, true]);
    await tap('Cancel');
  });

  it('keeps the pick for the same server, and drops it for another one that offers nothing', async () => {
    const dialog = await pick('Engineering Archive');
    // Another spelling of the address already entered, so the chosen repository has to survive and
    // Done stays enabled.
    await enterServer('http://documents.localhost');
    expect(dialog.m_doneButton.IsEnabled()).toBe(true);
    host.cloud.channel.serve('QM.RepositoryShortcutHandler.GetRemoteRepositories', () => []);
    await enterServer('other.localhost');
    expect([dialog.m_doneButton.IsEnabled(), dialog.m_remoteRepositories]).toEqual([false, []]);
  });

  it('connects to a server with an untrusted certificate only if the user agrees', async () => {
    // Reads all requests for the repository list afresh at each call; their order is what the test
    // compares at the end.
    const checks = () => sent('QM.RepositoryShortcutHandler.GetRemoteRepositories').map(({ data }) => data);
    const answer = (button: string) => {
      // Exactly one warning may be open, also after the address was entered twice.
      expect(alerts()).toEqual(['Untrusted Server']);
      host.dialogs.topmost?.press(button);
      return host.settle();
    };
    await load('Repositories', { projectInfo });
    await tap('Connect Server');
    const dialog = await enterServer('self-signed.localhost');
    // The warning takes the focus from the address.
    await enterServer('self-signed.localhost');
    await answer('Cancel');
    // The second entry of the address while the warning was open has sent no further request, and
    // refusing leaves nothing to choose from.
    expect([checks().length, dialog.m_remoteRepositories]).toEqual([1, []]);

    await enterServer('self-signed.localhost');
    await answer('Connect Anyway');
    await tap('Site Office');
    // The agreement holds for that server only.
    await enterServer('documents.localhost');
    await enterServer('self-signed.localhost');
    await answer('Connect Anyway');
    // In order: the refused attempt, the second attempt and its repeat without validation, the
    // other server, then the first server again, validated anew and repeated after the new
    // agreement.
    const expected = [true, true, false, true, true, false];
    expect(checks()).toMatchObject(expected.map((DoValidateCertificate) => ({ Data: { DoValidateCertificate } })));
    // The first tap picks the repository in the dialog, the last one opens the finished connection
    // in the list.
    for (const text of ['Site Office', 'Done', 'Site Office']) await tap(text);
    expect(texts()).toContain('As Built');
  });

  it('keeps the dialog on the screen when the screen shrinks, and fills a low page', async () => {
    const dialog = await pick('Engineering Archive');
    // The first screen is too small, so the dialog fills it. On the second it is centred, (1000 -
    // 500) / 2 = 250, and reaches the bottom, 140 + 560 = 700. The third leaves 860 below the top
    // edge, and the dialog takes only the 503 it needs; this is also the starting size again.
    for (const [width, height, frame] of [
      [390, 400, { left: 0, top: 0, width: 390, height: 400 }],
      [1000, 700, { left: 250, top: 140, width: 500, height: 560 }],
      [1200, 1000, { left: 350, top: 140, width: 500, height: 503 }],
    ] as const) {
      host.resize(width, height);
      await host.settle();
      expect(host.nativeOf(dialog).frame).toEqual(frame);
    }
  });

  it('opens a file from the picker, and reports one that cannot be read', async () => {
    // Set before the page loads, as the Computer entry depends on the host having a file picker.
    host.stores.setState('Tessivane.State.HasFilePicker', true);
    await load('Repositories', { projectInfo });
    await tap('Computer');
    expect(sent('Tessivane.Message.SelectProject')).toHaveLength(1);
    // Plays the host's answer to the picker. The unreadable file comes first, to show that the
    // page still accepts another choice after the alert.
    host.send('Tessivane.Message.ProjectSelected', '/missing.kelvra');
    await host.settle();
    expect(alerts()).toEqual(['Error']);
    host.send('Tessivane.Message.ProjectSelected', '/samples/Office Building.kelvra');
    await host.settle(1000);
    expect(page().GetName()).toBe('KelvraIndex');
  });
});
