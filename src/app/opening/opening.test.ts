/*
 * Drives the opening pages of the running app through one shared host: tests load a page by name,
 * tap what it shows, then check the visible texts, the messages sent and the alerts. Many reach
 * into a page's view group as well, to feed it lists or to call a handler directly. State outlives
 * a test, because the host, its stores and the frontstage manager are created once. The hook after
 * each test restores the project files, the direct-open setting and the spies; a test that changes
 * the window size or makes storage fail has to undo that itself.
 */
import { afterEach, describe, expect, it, test, vi } from 'vitest';
import { serveProjectFiles } from '../../../host/engine/cache/serveProjectFiles';
import { Viewport } from '../../../host/engine/view/Viewport';
import { cloudProjects } from '../../../host/services/projects/catalog';
import { openingPages } from '../../../test/features/openingPages';
import { showModel } from '../../../test/features/showModel';
import { signIn } from '../../../test/features/signIn';
import { runApp } from '../../../test/startApp';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { Promise as FrameworkPromise } from '../../pyxclientfx/core/Promise';
import { PyxViewportControl } from '../../pyxclientfx/viewport/PyxViewportControl';
import { uiContext } from '../../yarrowui/core/uiContext';
import { SelectionSetManager } from '../selection/SelectionSetManager';
import { TessivaneUi } from '../shell/TessivaneUi';
import { ModePicker } from './ModePicker';
import { KelvraIndexViewGroup } from './modelindex/KelvraIndexViewGroup';
import { parseFolderShortcut } from './open/folderShortcuts';
import type { OpenPageViewGroup } from './open/OpenPageViewGroup';

// The first use of a sample builds its model file.
vi.setConfig({ testTimeout: 30_000 });

const host = await runApp({ width: 1200, height: 900 });
const { browser, load, page, tap, texts, sent, alerts } = openingPages(host);
const OFFICE = '/samples/Office Building.kelvra';
const PLANT = '/samples/Process Plant.kelvra';
const STARTUP_FILE = 'Tessivane.Task.OpenStartupFile';
const ANNOUNCEMENT = 'Tessivane.FrontStage.Message.ModelOpened';
const FIT = 'Tessivane.FrontStage.Message.Camera.Fit_Iso';

/**
 * Written straight into the local store, so a change counts for later page loads without going
 * through the settings page.
 */
const setDirectOpen = (isOn: boolean) =>
  host.stores.adoptLocal('Vantrel.Tessivane', 'AppSettings.Message.DirectFileOpen', isOn);
/**
 * Gives undefined while there is no loading pane, so a test that expects false also proves that
 * the pane exists and is hidden.
 */
const isCovered = () => TessivaneUi.loadingPane?.IsVisible();
const refuse = () => {
  throw new Error('Refused');
};

/**
 * The type argument is gone at run time. If the model did not open, this would return whichever
 * page is current, and the caller would fail on the first index member it uses.
 */
async function openOffice() {
  await load('Open');
  await tap('Office Building', 1000);
  return page<KelvraIndexViewGroup>();
}

// Direct opening has to be off again, because openOffice expects to stop at the index page.
// Restoring the spies also gives back the real clock, which one test moves ahead by 31 days.
afterEach(() => {
  serveProjectFiles(host);
  setDirectOpen(false);
  vi.restoreAllMocks();
});

describe('the open page', () => {
  it('stays in demo mode unless the signed-in state is the Boolean true', async () => {
    // The text 'true' is truthy, so a loose check would offer the signed-in controls, such as
    // Change Project, that are ruled out below.
    host.stores.setState('VantrelWeftline_SignedIn', 'true');
    await load('Open');
    expect(texts()).toEqual(expect.arrayContaining(['Sample Project', 'Project Share', 'Process Plant']));
    for (const text of ['Change Project', 'On Device', 'Browse']) expect(texts()).not.toContain(text);
  });

  it('lists the models although the favourites cannot be read', async () => {
    host.onWork('Tessivane.Query.GetFavorites', refuse);
    await load('Open');
    expect(texts()).toContain('Process Plant');
  });

  it('says that the models are not available, instead of that there are none', async () => {
    host.onWork('Tessivane.Query.GetModels', refuse);
    await load('Open');
    expect(texts()).toContain('List Not Available');
    expect(texts()).not.toContain('No Recent Models');
  });

  it('keeps its list if that cannot be read again, but not the list of another mode', async () => {
    await load('Open');
    // The refusal starts only after the first load has filled the list. The message then makes the
    // page read it again, and the earlier rows have to survive. Recent and Favorites, chosen next,
    // must report their own failure instead of showing those rows.
    host.onWork('Tessivane.Query.GetModels', refuse);
    host.send('KelvraCache.Message.DocsDirChanged', {});
    await host.settle(1000);
    expect(texts()).toContain('Process Plant');
    for (const mode of ['Recent', 'Favorites']) {
      await tap(mode);
      expect(texts()).toContain('List Not Available');
      expect(texts()).not.toContain('Process Plant');
    }
  });

  it.each([768, 860, 1180])(
    'has the switch between the lists above the list in a window %i wide',
    async (windowWidth) => {
      // Copies the two numbers before the resize, so that the last step can give the shared host
      // its old size back. All three widths exceed the 760 below which panes are stacked; 768 is
      // just beyond that limit.
      const { width, height } = host.screen;
      host.resize(windowWidth, 800);
      const { header, right } = (await load<OpenPageViewGroup>('Open')).m_panes;
      const modePicker = header.GetViews().find((view) => view instanceof ModePicker);
      expect(modePicker?.GetLeftPosition()).toBeGreaterThanOrEqual(right.GetLeftPosition());
      host.resize(width, height);
    },
  );

  it('keeps a search text for each mode', async () => {
    const { m_searchBox: box } = (await load<OpenPageViewGroup>('Open')).m_panes.header;
    box.SetSearchValue('office');
    await tap('Recent');
    expect(box.m_box.GetText()).toBe('');
    // Favorites is the mode the page starts in, so this returns to the mode where 'office' was
    // typed. The text must come back and filter the list again.
    await tap('Favorites');
    expect(box.m_box.GetText()).toBe('office');
    expect(texts()).toContain('Office Building');
    expect(texts()).not.toContain('Process Plant');
  });

  it('ignores a list that arrives after that of a later mode', async () => {
    await load('Open');
    host.bridge.hold('Tessivane.Query.GetModels');
    await tap('Recent');
    await tap('Favorites');
    // Loading the page may already have sent queries of this kind, so only the last two are taken,
    // in the order of the taps. They are answered in reverse: the reply for Recent arrives last
    // and must neither replace the newer list nor leave the loading text behind.
    const [recent, favorites] = sent('Tessivane.Query.GetModels').slice(-2);
    host.bridge.reply(favorites, { models: [{ name: 'Newer', srcPath: '/a', sample: true }] });
    host.bridge.reply(recent, { models: [{ name: 'Older', srcPath: '/b', sample: true }] });
    await host.settle(1000);
    expect(texts()).toContain('Newer');
    expect(texts().join()).not.toMatch(/Older|Loading/);
  });

  it.each([
    [OFFICE, 'KelvraIndex', []],
    ['/missing.kelvra', 'Open', ['Error']],
  ])('tries the start-up file %s once', async (path, pageName, expectedAlerts) => {
    await load('Open');
    // Set after the first load, so it is the second one that picks the path up. A path that cannot
    // be opened leaves the user on the open page with a single alert.
    host.stores.setState(STARTUP_FILE, path);
    await load('Open');
    await host.settle(1000);
    expect([page().GetName(), alerts(), host.stores.abstractState[STARTUP_FILE]]).toEqual([
      pageName,
      expectedAlerts,
      '',
    ]);
  });

  it.each<[string, () => unknown]>([
    ['the open page', () => load('Open')],
    ['a page beyond it', () => openOffice()],
    ['the open model', () => showModel(host)],
    [
      'the settings over the open page',
      async () => {
        await load('Open');
        getManager().Frontstage('settings')!.Open();
      },
    ],
  ])('opens a file that the host is handed while the user is at %s', async (_, goThere) => {
    await goThere();
    await host.settle(1000);
    // The message below carries no path, so the state has to hold it before the message is sent.
    host.stores.setState(STARTUP_FILE, PLANT);
    host.send('Tessivane.Message.OpenStartupFile', {});
    await host.settle(3000);
    expect([getManager().Frontstage()?.GetFrontstageId(), page().GetName(), host.engine.source?.srcPath]).toEqual([
      'open',
      'KelvraIndex',
      PLANT,
    ]);
    browser().GoBack();
    await host.settle(1000);
    // The page name is read before the second GoBack runs. Its false shows that, wherever the user
    // started, the open page is the only step behind the index.
    expect([page().GetName(), browser().GoBack()]).toEqual(['Open', false]);
  });

  it.each([
    ['C:\\Jobs\\Pumps\\', { name: 'Pumps', tooltip: 'C:\\Jobs\\Pumps', desktopFolderPath: 'C:\\Jobs\\Pumps\\' }],
    ['[{"Id":"1","Label":"A"},{"Id":"2","Label":"B"}]', { name: 'B', tooltip: 'A > B' }],
  ])('reads the stored folder %s', (text, folder) => {
    // For the desktop path, the tooltip loses the closing separator and the name is its last part,
    // while desktopFolderPath keeps the text as stored. For the repository path, the labels A and
    // B give the name B and the tooltip 'A > B'.
    expect(parseFolderShortcut(text)).toMatchObject(folder);
  });

  // Each text fails at another point: the first parses but has no steps, the second holds a step
  // that is null, and the third is taken for JSON because of its bracket and does not parse.
  it.each(['[]', '[null]', '[old] drawings'])('skips the damaged folder %s', (text) => {
    expect(parseFolderShortcut(text)).toBeNull();
  });
});

test('a model shows when its licence ends, and is refused afterwards, which leaves the open one alone', async () => {
  await openOffice();
  // Kept to show that refusing an expired copy does not close or replace the model that is already
  // open.
  const openModel = host.engine.model;
  await load('Open');
  await tap('Project Share');
  expect(texts()).toEqual(
    expect.arrayContaining([expect.stringMatching(/^Expired /), expect.stringMatching(/^Expires /)]),
  );
  await tap('Office Building, Preliminary Copy', 1000);
  expect([alerts(), page().GetName(), host.engine.model]).toEqual([['Expired File'], 'Browse', openModel]);
  host.dialogs.topmost?.press('OK');
  await tap('Office Building, Tender Copy', 3000);
  expect(page().GetName()).toBe('KelvraIndex');

  // The licence ends while the model is open.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 31 * 24 * 3_600_000);
  // Date.now stays 31 × 24 × 3,600,000 = 2,678,400,000 ms ahead from here on, which is past the
  // end of the tender copy's licence. Choosing that copy again is refused and, unlike the first
  // refusal, leaves no model open.
  await load('Open');
  await tap('Project Share');
  await tap('Office Building, Tender Copy', 1000);
  expect([alerts(), host.engine.model]).toEqual([['Expired File'], null]);
});

describe('the model index page', () => {
  it('shows only its title bar before any model was chosen', async () => {
    // The page keeps its last parameters in a static field and falls back on them when loaded
    // without any, so a model from an earlier test would show here.
    KelvraIndexViewGroup.lastParams = {};
    await load('KelvraIndex');
    expect(texts()).toEqual(['Model Contents']);
  });

  it('shows a model that was opened without it', async () => {
    await showModel(host);
    await load('KelvraIndex');
    expect(texts()).toEqual(expect.arrayContaining(['Test', 'Front']));
  });

  it('leaves more than half of a low window to the views', async () => {
    const index = await openOffice();
    const { width, height } = host.screen;
    // This size counts as low, since 390 is under 500, but not as narrow, since 844 exceeds both
    // side-by-side widths, 568 and 760.
    host.resize(844, 390);
    await host.settle();
    expect(index.m_gridList.GetHeight()).toBeGreaterThan(390 / 2);
    host.resize(width, height);
    await host.settle();
  });

  it('opens the chosen view, announces the model once and remembers it as recent', async () => {
    // Selects an element first, so that the empty selection below proves that opening a model
    // clears it.
    SelectionSetManager.AddElementToSelection('0x1');
    const view = (await openOffice()).m_savedViews![1];
    expect(SelectionSetManager.GetSelectedElementIds()).toEqual([]);
    await tap(view.name, 1000);
    expect(getManager().Frontstage()?.GetFrontstageId()).toBe('3dModel');
    expect(sent('Tessivane.Command.OpenView').map(({ data }) => data)).toEqual([{ viewInfo: view, fromIndex: true }]);
    expect(sent(ANNOUNCEMENT)).toMatchObject([{ data: { modelInfo: { srcPath: OFFICE, projectInfo: { Id: 'P1' } } } }]);
    // The announcement above carries the project, but the entry for the recent list must not.
    expect(sent('Tessivane.Message.AddRecent')[0].data).not.toHaveProperty('modelInfo.projectInfo');
    // A view the user chose keeps its own camera, so no fit command is sent. Direct opening,
    // tested next, sends one.
    expect([sent('Tessivane.Message.DidOpenView').length, sent(FIT).length, isCovered()]).toEqual([1, 0, false]);
    await load('Open');
    await tap('Recent');
    expect(texts()).toContain('Office Building');
  });

  it('opens the first view directly when that is set, but not from the backstage', async () => {
    // Runs while direct opening is still off, so that the index page appears and its first view
    // can be read.
    const [first] = (await openOffice()).m_savedViews!;
    setDirectOpen(true);
    await load('Open');
    await tap('Office Building', 1000);
    expect(sent('Tessivane.Command.OpenView')).toMatchObject([{ data: { viewInfo: first } }]);
    expect([sent(FIT).length, isCovered()]).toEqual([1, false]);
    await load('KelvraIndex');
    expect(texts()).toContain(first.name);
  });

  it('removes the cover, announces nothing and says so when the viewport cannot open', async () => {
    const index = await openOffice();
    vi.spyOn(PyxViewportControl.prototype, 'IsOpen').mockReturnValue(false);
    // Rejects with the framework's own promise, whose chaining methods are capitalised, as in
    // Then. The import is renamed so that the native Promise stays usable in this file.
    vi.spyOn(PyxViewportControl.prototype, 'OpenView').mockImplementation(() => FrameworkPromise.Reject('No'));
    index.OpenSelectedItemView();
    await host.settle();
    // Reports an opened view after the failure. This late message must not trigger the
    // announcement or the command that follow a successful opening.
    host.send('PyxClientFx.Message.ViewOpened', { viewportHandle: TessivaneUi.GetPyxViewport()!.GetViewportHandle() });
    await host.settle();
    expect([sent(ANNOUNCEMENT), sent('Tessivane.Command.OpenView'), isCovered()]).toEqual([[], [], false]);
    expect(host.dialogs.topmost?.message).toContain('could not be opened');
    host.dialogs.topmost?.press('OK');
  });

  it('tells the user once that the chosen view cannot be shown', async () => {
    const [view] = (await openOffice()).m_savedViews!;
    vi.spyOn(Viewport.prototype, 'show').mockImplementationOnce(() => {
      throw new Error('Out of memory');
    });
    await expect(tap(view.name, 1000)).rejects.toThrow('Out of memory');
    await host.settle(1000);
    expect(host.dialogs.shown.map(({ message }) => message)).toEqual([expect.stringContaining('could not be opened')]);
    host.dialogs.topmost?.press('OK');
  });

  it("comes back when the host refuses to open the model's frontstage", async () => {
    const [view] = (await openOffice()).m_savedViews!;
    host.ui.refused.add('open').add('openFrontstage');
    await tap(view.name, 1000);
    // The second tap on the same view has to succeed, which shows that the refused attempt left
    // nothing behind that blocks another.
    host.ui.refused.clear();
    expect([isCovered(), texts().includes(view.name)]).toEqual([false, true]);
    await tap(view.name, 1000);
    expect(getManager().Frontstage()?.GetFrontstageId()).toBe('3dModel');
  });

  it('searches documents by file name, and previews the chosen one once', async () => {
    const index = await openOffice();
    // The first file is listed by its description and the second by its file name. A search that
    // also looked at descriptions would keep 'Manual' in the list.
    index.ProcessEmbeddedFiles({ fileList: [{ Name: 'a.pdf', Descr: 'Manual' }, { Name: 'manual.pdf' }] });
    host.onWork('Tessivane.Query.GetEmbeddedFile', ({ Name }) => ({ path: `/temp/${Name}` }));
    await tap('Documents');
    index.m_setupPane.m_searchBox.SetSearchValue('manual');
    expect(texts()).not.toContain('Manual');
    // Both taps start before either has ended. The expected array has one entry and its length
    // must match, so a second preview would fail the test.
    await Promise.all([tap('manual.pdf'), tap('manual.pdf')]);
    expect(sent('Tessivane.Message.PreviewFile')).toMatchObject([{ data: { path: '/temp/manual.pdf' } }]);
  });

  it('lists a view that has no thumbnail', async () => {
    const index = await openOffice();
    index.ProcessViews([{ ...index.m_savedViews![0], name: 'Plain', thumbnailFileName: undefined }]);
    expect(texts()).toEqual(expect.arrayContaining(['1 View', 'Plain']));
  });

  it('says which of its lists is not available', async () => {
    host.onWork('Tessivane.Method.GetEmbeddedFileList', refuse);
    const [view] = (await openOffice()).m_savedViews!;
    expect(texts()).toContain(view.name);
    await tap('Documents');
    expect(texts()).toContain('List Not Available');
  });

  it('takes the favourite mark back when it could not be stored', async () => {
    const index = await openOffice();
    const before = index.m_modelInfo.favorite;
    host.storage.failure = new Error('The storage is full');
    index.OnFavorite();
    // The mark changes at once, before storing has ended; only after the failure is known does it
    // return to its earlier value.
    expect(index.m_modelInfo.favorite).toBe(!before);
    await host.settle();
    host.storage.failure = null;
    expect([index.m_modelInfo.favorite, alerts()]).toEqual([before, ['The favorites were not changed']]);
  });

  it('stores the favourite mark', async () => {
    (await openOffice()).OnFavorite();
    await load('Open');
    expect(texts()).not.toContain('Office Building');
  });
});

describe('changing the project', () => {
  it('rebuilds the page for the chosen project, in its first mode', async () => {
    await signIn(host);
    const open = await load<OpenPageViewGroup>('Open');
    await tap('Recent');
    // On Android the project dialog replaces this handler while it is open. The identity check
    // below shows that the same function is back once the dialog has gone.
    const followKeyboard = uiContext().OnAvailableScreenSizeChangeAndroid;
    await tap('Change Project', 1000);
    await tap(cloudProjects[0].Name, 1000);
    expect(uiContext().OnAvailableScreenSizeChangeAndroid).toBe(followKeyboard);
    expect([open.m_project.Id, open.m_selectedMode]).toEqual([cloudProjects[0].Id, 0]);
    expect(texts()).not.toContain('Cancel');
    // The spread makes a new object with the same content, so the page must recognise the active
    // project by its data, not by reference, and return undefined because there is nothing to
    // switch.
    expect(open.SetProject({ ...cloudProjects[0] })).toBeUndefined();
  });

  it('opens the model that is chosen while the project share is looked up', async () => {
    const open = await load<OpenPageViewGroup>('Open');
    // Not awaited, so the model is picked while the lookup is still under way. Its later result
    // must not take the user away from the index page.
    open.OnBrowseProjectShare();
    open.m_picker.OnProjectSelected({ name: 'Office Building', srcPath: OFFICE, cachePath: OFFICE, creationDate: 0 });
    await host.settle(1000);
    expect(page().GetName()).toBe('KelvraIndex');
  });

  it('returns to the active project when the host refuses the new one', async () => {
    const open = await load<OpenPageViewGroup>('Open');
    // Read before the switch, because m_project may change while the new project is tried.
    const { Name } = open.m_project;
    open.SetProject({ Id: 'P99', $RemoteId: 'unknown', Name: 'Gone' });
    await host.settle(100);
    expect(alerts()).toHaveLength(1);
    expect(texts()).toContain(Name);
  });
});
