/*
 * Drives the clash results panes through a running app: presses, searches and bridge messages go
 * in, and the checks read the visible texts, the hilited elements and the messages that were sent.
 * One host serves the whole suite, and open() prepares it for a test by choosing the pane class,
 * loading the model with its results, starting the review and emptying the message log. The first
 * group runs the same cases against both panes, and the later ones cover what is particular to the
 * table or to the paged pane. refresh() and search() wait for the host to settle, so a check after
 * them sees the finished list.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { uiConfiguration } from '../../../host/assets/ui/uiConfiguration';
import { ClashStore } from '../../../host/engine/clash/store/ClashStore';
import { appUser } from '../../../test/appUser';
import { addReport, hilitedElements, showModelWithResults, startReview } from '../../../test/data/clashResults';
import { BLUE, FLOOR, GREEN, RED } from '../../../test/features/openViewport';
import { runApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { Promise } from '../../pyxclientfx/core/Promise';
import { l10n } from '../core/l10n';
import { SyncManager } from '../issues/SyncManager';
import type { ClashResultsBrowserWidget } from './browser/ClashResultsBrowserWidget';
import type { ClashResultsPaneWithPageableView } from './paged/ClashResultsPaneWithPageableView';
import type { ResultsPaneBase } from './pane/ResultsPaneBase';
import type { ResultRecord } from './rows/ResultRecord';
import type { ClashResultsPane } from './table/ClashResultsPane';

/**
 * A copy, because open() writes the class of the pane into it, and the imported configuration must
 * not change with it.
 */
const configuration = structuredClone(uiConfiguration);
const host = await runApp({ configuration });
const user = appUser(host);
const SUBJECTS = ['Pump', 'Valve', 'Door', 'Fence'];
/**
 * open() replaces both the report ids and the pane, so a test must not keep either from an earlier
 * one. Report 0 holds Pump and Valve, report 1 holds Door and report 2 holds Fence.
 */
let reports: number[];
let pane: ResultsPaneBase;

/**
 * Keeps the order on screen, so the tests use it to check sorting as well as filtering. Only a
 * text that equals a subject counts.
 */
const subjects = () => visibleTexts(host, pane).filter((text) => SUBJECTS.includes(text));
const browser = () => getManager().Frontstage()?.GetControl('ClashResultsBrowserWidget') as ClashResultsBrowserWidget;
/**
 * Compares the end of the message type, so the tests can leave out its prefix. The messages stay
 * in the order of sending, which makes at(-1) the latest one.
 */
const sent = (type: string) => host.bridge.sent.filter((message) => message.type.endsWith(type));
/**
 * A status line without height counts as absent and gives null, whatever text it may still hold.
 */
const statusLine = () =>
  pane.clashIssueDownloadStatus.GetHeight() > 0 ? pane.clashIssueDownloadStatus.GetText() : null;

/**
 * The class id has to be in the configuration before startReview() creates the pane. The return
 * type names the global Promise because the import of the same name hides it, and an async
 * function must return the built-in one.
 */
async function open(classId: string): globalThis.Promise<void> {
  const review = configuration.stages.find(({ id }) => id === 'clashReview')!;
  review.contents!.find(({ id }) => id === 'ClashResultsPane')!.classId = classId;
  reports = await showModelWithResults(host);
  pane = await startReview(host);
  // Start-up sends messages of its own. Emptying the log here lets a test count from zero.
  host.bridge.sent.length = 0;
}

/**
 * No list or an empty one stands for all reports, whereas null inside a list stands for a job that
 * has never run. Ids may be numbers or strings.
 */
async function refresh(reportIds?: (number | string | null)[]): globalThis.Promise<void> {
  host.bridge.send('ClashDetection.Message.RefreshDataAndReloadTable', reportIds);
  await host.settle();
}

async function search(text: string): globalThis.Promise<void> {
  pane.searchBox.SetSearchValue(text);
  await host.settle();
}

// Both panes get the same four results but list them in different orders at first: the table by
// creation date, the paged pane with Door in front. The last value is the title that the browser
// shows once Pump is chosen.
describe.each([
  ['ClashResultsPane', ['Pump', 'Valve', 'Door', 'Fence'], 'Pump'],
  ['ClashResultsPaneWithPageableView', ['Door', 'Pump', 'Valve', 'Fence'], 'Piping'],
])('%s', (classId, order, browserTitle) => {
  beforeEach(() => open(classId));

  test('lists the results of the chosen reports, and none for jobs that have never run', async () => {
    expect(pane.constructor.name).toBe(classId);
    expect(subjects()).toEqual(order);
    expect(visibleTexts(host, pane)).toEqual(expect.arrayContaining(['C-1', 'Resolved', '10.00', 'Not Initialized']));
    await refresh([null, `${reports[0]}`, reports[2]]);
    expect(subjects()).toEqual(['Pump', 'Valve', 'Fence']);
    // A list with nothing but null must give no results at all. It must not fall back to all
    // reports, as the empty list below does.
    await refresh([null]);
    expect(subjects()).toEqual([]);
    expect(visibleTexts(host, pane)).toContain(l10n.TEXT_NoResultsToShowSoProcessJob);
    await refresh([]);
    expect(subjects()).toEqual(order);
  });

  test('says that the chosen jobs have found no clashes, once one of them has run', async () => {
    const isSaid = () => visibleTexts(host, pane).includes(l10n.TEXT_NoClashesInJobs);
    const report = await addReport(host, { Name: 'Roof' }, []);
    // The new report has finished without results, so the two ids together mean "run, but nothing
    // found". With null alone no run has finished, and the other text applies.
    await refresh([null, report]);
    expect(isSaid()).toBe(true);
    await refresh([null]);
    expect(isSaid()).toBe(false);
    // Leaves the empty report as the sole one. A refresh without a list then finds a finished run
    // but no results, so the notice must appear for all reports too.
    for (const id of reports) await host.clashes.use(({ store }) => store.delete('Report', id));
    await refresh();
    expect([isSaid(), subjects()]).toEqual([true, []]);
  });

  test('the status bar counts the results of the chosen reports', async () => {
    const counts = () => visibleTexts(host).find((text) => text.startsWith('Open:'));
    await refresh();
    const all = counts();
    await refresh([reports[0]]);
    // Report 0 holds one open and one resolved result, so the accepted one drops out. The fourth
    // result is not initialized and appears in neither text.
    expect([all, counts()]).toEqual(['Open: 1  Resolved: 1  Accepted: 1', 'Open: 1  Resolved: 1  Accepted: 0']);
  });

  test('what another tab changes shows at once, in a list that stays sorted', async () => {
    await user.press('Sort', 'Subject', 'Descending');
    const [door] = await host.clashes.use(({ store }) => store.list('Result', { Name: 'Door' }));
    // Writes to the store directly, so the pane learns of the change only through the message that
    // follows. Status 3 is resolved, which makes two together with the result that already had it.
    await host.clashes.use(({ store }) => store.update('Result', door.QxInstanceId, { ResultStatus: 3 }));
    // Unlike a refresh, which puts the table back into its original order, this message has to
    // keep the chosen sort order.
    host.bridge.send('ClashDetection.Message.ResultsChangedElsewhere', {});
    await host.settle();
    expect(subjects()).toEqual(['Valve', 'Pump', 'Fence', 'Door']);
    expect(visibleTexts(host, pane).filter((text) => text === 'Resolved')).toHaveLength(2);
    expect(visibleTexts(host).find((text) => text.startsWith('Open:'))).toMatch('Resolved: 2');
  });

  test('a chosen result is hilited and shown in the browser, unless it belongs to another model', async () => {
    await user.press('Pump');
    expect(hilitedElements(host)).toEqual([RED, GREEN]);
    expect(browser().titleTextView.GetText()).toBe(browserTitle);
    expect(visibleTexts(host, browser()).join(' ')).toMatch(/Equipment.*Cubes.*Red.*Equipment.*Cubes.*Green/);
    // The elements of Fence are not in the open model. The hilite of Pump must end, and the
    // browser must not be asked to show anything again, so the count stays at the one message from
    // Pump.
    await user.press('Fence');
    expect(sent('HiliteClashResults').at(-1)?.data).toEqual({ stopHilite: true });
    expect(sent('ShowBrowserWidget')).toHaveLength(1);
  });

  test('a result that no longer exists does not hilite the former pair', async () => {
    await user.press('Pump');
    // Takes the result of Door away while its row is still listed, as no reload follows. Pressing
    // the row then finds no pair of elements.
    await host.clashes.use(({ store }) => store.delete('Report', reports[1]));
    await user.press('Door');
    expect(sent('HiliteClashResults').at(-1)?.data).toEqual({ stopHilite: true });
    expect(sent('ShowBrowserWidget')).toHaveLength(1);
  });

  test('stepping wraps around, and only the last of several quick steps is hilited', async () => {
    await refresh([reports[0]]);
    // With nothing selected, a step back goes to the last row. The list is Pump, Valve, so this
    // selects Valve with its pair GREEN and BLUE.
    await user.press('Previous clash');
    expect(hilitedElements(host)).toEqual([GREEN, BLUE]);
    host.bridge.sent.length = 0;
    // The steps run without a pause, so each overtakes the one before: from Valve to Pump, to
    // Valve and to Pump again. One hilite for the last Pump must remain, and the overtaken steps
    // must not stay in progress.
    for (let step = 0; step < 3; step++) pane.OnForwardButtonPress();
    await host.settle();
    expect(hilitedElements(host)).toEqual([RED, GREEN]);
    expect(sent('HiliteClashResults')).toHaveLength(1);
    expect(pane.asyncManager.AsyncOperationsInProgress()).toBe(false);
  });

  test('searches regardless of case and over a reload, and sorts by the options of the sort button', async () => {
    // No subject contains this text, so the match comes from another column, and in another case.
    await search('PIP');
    expect(subjects()).toEqual(['Pump', 'Valve']);
    await refresh();
    expect(subjects()).toEqual(['Pump', 'Valve']);
    await search('pipe rack');
    expect(visibleTexts(host, pane)).toContain(l10n.TEXT_NoItemsFound);
    await search('');
    expect(visibleTexts(host, pane)).not.toContain(l10n.TEXT_NoResultsToShowSoProcessJob);
    await user.press('Sort', 'Subject', 'Descending');
    expect(subjects()).toEqual(['Valve', 'Pump', 'Fence', 'Door']);
  });

  test('a longer id comes after the shorter ones', async () => {
    // Compared as text, C-9999 would come before C-10000 in descending order, because 9 is greater
    // than 1. The expected order ranks the number with more digits higher.
    await addReport(host, { Name: 'Many' }, [
      { pair: [RED, GREEN], IdNumber: 'C-10000' },
      { pair: [RED, BLUE], IdNumber: 'C-9999' },
    ]);
    await refresh();
    await user.press('Sort', 'ID', 'Descending');
    const ids = visibleTexts(host, pane).filter((text) => /^C-\d/.test(text));
    expect(ids).toEqual(['C-10000', 'C-9999', 'C-1']);
  });

  test('isolating hides everything but the pair, until it is switched off', async () => {
    // Accepts either way of hiding, a look that hides the floor or an isolated set in the display,
    // so the test does not depend on which one the pane uses.
    const isFloorHidden = () => {
      const { paints, display } = host.viewing.requireScene();
      return Boolean(paints.lookOf(FLOOR)?.isHidden) || display.isolated !== null;
    };
    await user.press('Pump', 'Isolate clash');
    expect([isFloorHidden(), pane.isolateButton.IsActive()]).toEqual([true, true]);
    await user.press('Isolate clash');
    expect([isFloorHidden(), pane.isolateButton.IsActive()]).toEqual([false, false]);
  });

  test('a double press on edit asks for one form, and the button works again after a failure', async () => {
    // The form fails at once with the framework's own Promise, which is the one imported here. The
    // button has to recover from that rejection.
    const display = vi.spyOn(SyncManager.GetManager(), 'DisplayClashIssuesForm').mockReturnValue(Promise.Reject());
    await user.press('Door');
    // Both presses come before anything can settle, so the second one meets a request that is
    // still under way. The check below expects a single call.
    pane.OnEditButtonPress();
    pane.OnEditButtonPress();
    await host.settle();
    const [door] = await host.clashes.use(({ store }) => store.list('Result', { Name: 'Door' }));
    expect(display.mock.calls).toEqual([[pane, { selectedResultId: door.QxInstanceId }]]);
    expect(pane.editButton.IsEnabled()).toBe(true);
    display.mockRestore();
  });

  test('is busy only during a synchronization, and keeps an error in its status line', async () => {
    const sync = SyncManager.GetManager();
    const state = async () => {
      await host.settle();
      return [statusLine(), pane.searchBox.IsVisible()];
    };
    host.bridge.send('ClashIssues.Message.OnError', { error: 1, message: '' });
    expect(await state()).toEqual([expect.stringMatching(/^Sign in/), true]);
    // Calls the hooks of the manager directly, so no real synchronization runs. Between start and
    // end the search box is hidden and progress texts show in the status line.
    sync._OnSyncStarted();
    host.bridge.send('ClashIssues.Message.OnMessage', { message: 'Half done', is_progress: true });
    expect(await state()).toEqual(['Half done', false]);
    sync._OnSyncEnded();
    expect(await state()).toEqual([null, true]);
    sync._OnSyncStarted();
    host.bridge.send('ClashIssues.Message.OnError', { error: 2, message: 'Offline' });
    await host.settle();
    // The synchronization ends while the stage counts as closed. The error must outlast that end,
    // unlike the progress text above, which the end clears.
    host.stores.setState('ClashDetection.State.FronstStageOpened', false);
    sync._OnSyncEnded();
    expect(await state()).toEqual(['Offline', true]);
    await user.press('Pump');
  });

  test('shows a notice in the place of the results if the host offers none', async () => {
    await refresh([null]);
    host.stores.setState('ClashDetection.IsClashDetectionUiEnabled', false);
    pane.OnModelOpened();
    await host.settle();
    // Ending a load normally brings the results back. Here the notice has to stay in their place.
    pane.SetLoading(true);
    pane.SetLoading(false);
    expect(visibleTexts(host, pane)).toEqual(['No Clash Results', 'Clash detection is not available for this model.']);
  });
});

describe('the table', () => {
  // The cast holds because this group opens the table pane before each test.
  const table = () => (pane as ClashResultsPane).tableView;
  beforeEach(() => open('ClashResultsPane'));

  test('counts the results by status for the status bar', () => {
    const counts = { open: 1, accepted: 1, followup: 0, resolved: 1, notinitialized: 1 };
    expect(table().GetClashResultsStatusCounts()).toEqual(counts);
    expect(visibleTexts(host)).toContain('Open: 1  Resolved: 1  Accepted: 1');
  });

  test.each([
    ['Clearance', ['Pump', 'Fence', 'Door', 'Valve']],
    ['CreatedDate', ['Pump', 'Valve', 'Door', 'Fence']],
  ])('sorts %s by value, not by text', async (key, expected) => {
    // Sorts through the table itself, because the sort button does not offer Clearance. As text,
    // 10.00 would come before 9.00.
    table().SortColumn(table().FindColumnByKey(key));
    await host.settle();
    expect(subjects()).toEqual(expected);
  });

  test('a reload restores the original order, and the sort button can sort again', async () => {
    await user.press('Sort', 'Subject', 'Sort');
    await refresh();
    expect(subjects()).toEqual(SUBJECTS);
    // Subject was also the last choice before the reload. Choosing it again must still sort, as
    // the reload has undone the order.
    await user.press('Sort', 'Subject');
    expect(subjects()).toEqual(['Door', 'Fence', 'Pump', 'Valve']);
  });

  test('a reload keeps the selected result at its new place, without hiliting it again', async () => {
    // Sorted by subject, Pump stands third. The reload restores the original order and moves it to
    // the first place.
    await user.press('Sort', 'Subject', 'Sort', 'Pump');
    host.bridge.sent.length = 0;
    await refresh();
    const selectedSubjects = () =>
      table()
        .GetSelectedItems()
        .map((item) => (item.data as ResultRecord).name);
    expect([selectedSubjects(), sent('HiliteClashResults')]).toEqual([['Pump'], []]);
    pane.OnForwardButtonPress();
    // Shows that the step starts from the new place. From the first row it reaches Valve, while
    // from the old third place it would have reached Fence.
    expect(selectedSubjects()).toEqual([SUBJECTS[SUBJECTS.indexOf('Pump') + 1]]);
    await user.press('Pump');
    // Report 1 holds Door alone, so the selected result is gone, and both selection and hilite
    // must end.
    await refresh([reports[1]]);
    expect([selectedSubjects(), hilitedElements(host)]).toEqual([[], []]);
  });

  test('back from the job editor, which ends the hilite, no result is selected', async () => {
    await user.press('Pump');
    sendToUiThread('ClashDetection.Message.StartEditFrontstageWithNewJob', { name: 'Steel' });
    await host.settle(1000);
    await user.press('Back to the previous screen');
    expect(getManager().Frontstage()?.GetFrontstageId()).toBe('clashReview');
    expect([table().GetSelectedItems(), hilitedElements(host), pane.editButton.IsVisible()]).toEqual([[], [], false]);
  });

  test('a failed load keeps the rows, and an overtaken one is ignored', async () => {
    // Fails one access to the store. Later ones go through to the real method, since a spy calls
    // it once its prepared answers are used up.
    const use = vi.spyOn(host.clashes, 'use').mockRejectedValueOnce(new Error('Broken'));
    await refresh([reports[1]]);
    expect([subjects(), (pane as ClashResultsPane).isTableViewLoading]).toEqual([SUBJECTS, false]);
    // This promise never settles, so the load stays open until the test answers it by hand.
    use.mockReturnValueOnce(new globalThis.Promise(() => {}));
    await refresh();
    const overtaken = sent('ExecuteQxSql').at(-1)!;
    await refresh([reports[1]]);
    // The late answer has no rows. If the pane accepted it, the list would lose Door, which the
    // newer load has already shown.
    host.bridge.reply(overtaken, { rows: [] });
    await host.settle();
    expect(subjects()).toEqual(['Door']);
    use.mockRestore();
  });

  test('any node of a branch in the browser selects its element, also if a level is missing', async () => {
    const { ids } = host.engine.requireModel();
    // The first element has no category, so its branch starts at the class name. The second one
    // has a category node, which shows its count and holds the leaf.
    const element1Info = { elementId: ids[RED], elementQxClassName: 'Lone' };
    const element2Info = { elementId: ids[BLUE], elementQxClassName: 'Leaf', categoryDisplayLabel: 'Kind' };
    await user.press('Pump');
    const elementInfo = { element1Info, element2Info };
    host.bridge.send('ClashDetection.Message.ShowTreeViewForClashingElements', { clashJobName: 'Title', elementInfo });
    await host.settle();
    expect(visibleTexts(host, browser())).toEqual(['Title', 'Clashing Elements', 'Lone', 'Kind', ' (1)', 'Leaf']);
    // Presses the category instead of the leaf. The one element below it must be selected all the
    // same.
    await user.press('Kind');
    expect([...host.viewing.requireScene().selection.elements]).toEqual([BLUE]);
    const modelInfo = { name: 'Next', srcPath: '/next.kelvra', creationDate: 0 };
    // Another model makes the shown elements meaningless, so only the heading may remain.
    host.bridge.send('Tessivane.FrontStage.Message.ModelOpened', { modelInfo });
    await host.settle();
    expect(visibleTexts(host, browser())).toEqual(['Clashing Elements']);
  });
});

test('the host shows very many results in the paged pane, from the next review on', async () => {
  // Replaces the getter with a large count, so the paged pane appears although open() asks for the
  // table.
  const count = vi.spyOn(ClashStore.prototype, 'resultCount', 'get').mockReturnValue(20_000);
  await open('ClashResultsPane');
  expect(pane.constructor.name).toBe('ClashResultsPaneWithPageableView');
  count.mockRestore();
  // A reload with the small count must not swap the pane. The class changes when the review starts
  // again.
  await refresh();
  await user.press('Back to the previous screen');
  expect((await startReview<ResultsPaneBase>(host)).constructor.name).toBe('ClashResultsPane');
});

describe('the paged pane', () => {
  const paged = () => pane as ClashResultsPaneWithPageableView;
  beforeEach(() => open('ClashResultsPaneWithPageableView'));

  test('a reload keeps the selection, and zooms to it only if asked to', async () => {
    await user.press('Valve');
    // Pressing Valve has sent one hilite. A reload with false leaves it at one, and one with true
    // adds a second. Valve stands at index 2, after Door and Pump.
    for (const [updateView, hilites] of [
      [false, 1],
      [true, 2],
    ] as const) {
      paged().Reload(updateView);
      await host.settle();
      expect([paged().listView.GetSelectedIndex(), sent('HiliteClashResults').length]).toEqual([2, hilites]);
    }
  });

  test('counts the results once when the review opens', async () => {
    // The review is already open from the setup, so the test leaves it and empties the log to
    // observe one complete start.
    await user.press('Back to the previous screen');
    host.bridge.sent.length = 0;
    await startReview(host);
    // Recognizes the counting statement by its grouping, which the statement that lists results
    // does not have.
    const counting = sent('ExecuteQxSql').filter(({ data }) => data.qxSql.includes('GROUP BY Result.ResultStatus'));
    expect(counting).toHaveLength(1);
    expect(visibleTexts(host)).toContain('Open: 1  Resolved: 1  Accepted: 1');
  });

  test('a job name is matched exactly, but not what is typed after it', async () => {
    paged().SetSelectedReport('Access');
    await host.settle();
    expect(subjects()).toEqual(['Door']);
    // Without an argument the job filter is lifted, so the search that follows covers all jobs
    // again.
    paged().SetSelectedReport();
    await search('al');
    expect(subjects()).toEqual(['Valve']);
  });

  test('a model without an active project opens without an error dialog', async () => {
    const active = vi.spyOn(host.cloud.projects, 'active').mockRejectedValue(new Error('Offline'));
    pane.OnModelOpened();
    await host.settle();
    expect([active.mock.calls.length, host.dialogs.topmost]).toEqual([1, undefined]);
    active.mockRestore();
  });

  test('isolating does nothing without a pair, and a newly opened view empties the list until it is shown', async () => {
    await user.press('Isolate clash');
    // With no result selected there is no pair to isolate, so nothing may be selected and the
    // button must not stay pressed.
    expect([sent('SelectElements'), pane.isolateButton.IsActive()]).toEqual([[], false]);
    host.bridge.send('Tessivane.Message.OnViewOpened', {});
    await host.settle();
    expect(subjects()).toEqual([]);
    // Showing the pane is what loads the four results again.
    pane.Show();
    await host.settle();
    expect(subjects()).toHaveLength(4);
  });
});
