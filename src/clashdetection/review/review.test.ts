/*
 * Drives the clash review as a user would, by presses, typing and messages, on one host that the
 * tests share. They create jobs, open the review, and then compare three things: the texts on the
 * screen, the jobs the list holds as chosen, and the messages that went out. Opening through
 * `openReview` empties the message log, so expectations about `sent` concern what came after. Runs
 * of a job end at no fixed moment, so those tests wait by repeating their expectations.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { Host } from '../../../host/createHost';
import type { ClashWorkspace } from '../../../host/engine/clash/Clashes';
import { readTestModel } from '../../../host/engine/model/testModel';
import { MemoryNetwork } from '../../../host/services/collaboration/Channel';
import { MemoryStore } from '../../../host/storage/MemoryStore';
import { appUser } from '../../../test/appUser';
import { showModelWithResults } from '../../../test/data/clashResults';
import { settleAll } from '../../../test/features/colleagues';
import { showModel } from '../../../test/features/showModel';
import { startClashes } from '../../../test/startClashes';
import { visibleTexts } from '../../../test/visibleTexts';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendRequest, sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { Promise as FrameworkPromise } from '../../pyxclientfx/core/Promise';
import { closeTopmostView } from '../../pyxclientfx/views/helpers/closableViews';
import { l10n } from '../core/l10n';
import * as layouts from '../core/reviewLayouts';
import { NOT_RETURNING, StateKey } from '../core/stateKeys';
import { Utilities } from '../core/Utilities';
import type { ClashJobsWidget } from '../jobs/ClashJobsWidget';
import { JobManager } from '../jobs/JobManager';

/**
 * Records and network stand apart from the host, so that a second `Host` can be made on the same
 * ones and act as another browser tab.
 */
const records = new MemoryStore();
const network = new MemoryNetwork();
const host = await startClashes({ width: 1280, height: 1000, records, channel: network.connect() });
const user = appUser(host);
const OPEN = 'Find and review clashes';
const BACK = 'Back to the previous screen';

const widget = () => getManager().Frontstage()!.GetControl('ClashJobsWidget') as ClashJobsWidget;
/**
 * The first visible text of the widget does not belong to the rows and is cut off. With a single
 * job that has never run, the result is just its name.
 */
const rowTexts = () => visibleTexts(host, widget()).slice(1);
const chosenNames = () =>
  widget()
    .listView.GetSelectedJobs()
    .map(({ name }) => name);
const state = () => host.stores.abstractState;
/**
 * Gives the payloads of one message in the order of sending, so `at(-1)` is the latest and the
 * length tells how often it was sent.
 */
const sent = (name: string) =>
  host.sent.filter(({ type }) => type === `ClashDetection.Message.${name}`).map(({ data }) => data);

/**
 * Creates jobs by the same message that the page uses, then gives each an element set checked
 * against itself, so that it has something to run on. The ids come back in the order of the names,
 * whatever order the list shows.
 */
async function addJobs(...names: string[]): Promise<number[]> {
  const ids: number[] = [];
  for (const name of names) {
    sendRequest('ClashDetection.Message.CreateClashJob', { name }).Then((reply) => {
      const jobId = Number(reply?.jobId);
      const set = { ProjectQxSql: 'SELECT QxInstanceId FROM pyx.SpatialElement', SelfCheck: true, Clearance: 100 };
      ids.push(jobId);
      JobManager._UpdateJob({ jobId, ElementSetA: set });
    });
    // Settling inside the loop lets the reply arrive before the next request. Otherwise `ids`
    // could be returned still empty, and callers that take it apart, such as `const [steel]`,
    // would get undefined.
    await host.settle();
  }
  return ids;
}

async function openReview(): Promise<void> {
  await user.press(OPEN);
  // Comes after the press, so the messages that opening itself causes are not counted. A test that
  // expects exactly one hilite depends on this.
  host.sent.length = 0;
}

/**
 * Replaces the text of a field. The index may be negative: -1 is the last field on the page, -2
 * the one before it.
 */
async function type(index: number, text: string): Promise<void> {
  const fields = user.fields();
  const field = fields.at(index)!;
  // Selects the present text from 0 to its length, so that typing overwrites it and does not add
  // to it.
  field.View_SetTextSelectionIndices(0, field.text.length);
  field.type(text);
  await host.settle(2000);
}

// The host is shared, and the expected rows name just the jobs that a test adds itself, so every
// test has to start from a freshly shown model.
beforeEach(() => showModel(host));

// The spies sit on modules and objects that all tests use. One left in place would, for example,
// let a later test create jobs where it expects that to be impossible.
afterEach(() => {
  vi.restoreAllMocks();
});

describe('the jobs list', () => {
  test('starts with every job chosen, and each press changes the choice once', async () => {
    const [steel] = await addJobs('Steel', 'Ducts');
    await openReview();
    expect([rowTexts(), chosenNames()]).toEqual([
      ['Ducts', 'Steel'],
      ['Ducts', 'Steel'],
    ]);

    // Both jobs start chosen, so this press takes Ducts out and leaves Steel, which gives one
    // hilite with Steel's id alone.
    await user.press('Ducts');
    expect(sent('HiliteClashJobs')).toMatchObject([{ jobIds: [steel] }]);
    // Sorting turns the rows round but leaves the choice alone. It adds no reload either, as the
    // two payloads expected at the end stem from the two presses on jobs.
    await user.press(l10n.TOOLTIP_SortClashJobs);
    expect([rowTexts(), chosenNames()]).toEqual([['Steel', 'Ducts'], ['Steel']]);
    await user.press('Steel');
    expect(sent('HiliteClashJobs').at(-1)).toEqual({ stopHilite: true });
    // A reload carries one report id per chosen job, or null in its place if the job has never
    // run. So `[null]` stands for Steel alone, while a bare null says that no job is chosen.
    expect(sent('RefreshDataAndReloadTable')).toEqual([[null], null]);
  });

  test('a job that is picked in the search ends up chosen, and the others stay as they were', async () => {
    await addJobs('Steel', 'Ducts', 'Pipes');
    await openReview();
    // Unchecks Steel and Pipes, so Ducts alone is chosen when the search begins.
    await user.press('Steel', 'Pipes');
    // The first round picks a job that is not chosen, the second one that already is. Both must
    // end with Ducts and Steel: a pick in the search adds a job and, unlike a press on its row,
    // does not switch it off.
    for (const name of ['Steel', 'Ducts']) {
      widget().listView.OnSearchButtonPressed();
      await type(-1, name.slice(0, 3));
      await user.press(name);
      expect([rowTexts(), chosenNames()]).toEqual([
        ['Ducts', 'Pipes', 'Steel'],
        ['Ducts', 'Steel'],
      ]);
    }
  });

  test('the keyboard reaches a row as well as its menu button, and Space unchecks the job', async () => {
    await addJobs('Steel');
    await openReview();
    host.keyboard.moveFocus(user.find(l10n.TOOLTIP_SortClashJobs));
    // From the sort button the first Tab reaches the row, Space unchecks it, and the second Tab
    // goes on to the menu button in that same row.
    for (const key of ['Tab', 'Space', 'Tab']) host.keyboard.press(key);
    await host.settle();
    expect(chosenNames()).toEqual([]);
    expect(host.keyboard.focused).toBe(user.find('Job menu'));
  });

  test('going back closes the search, not the review', async () => {
    await addJobs('Steel');
    await openReview();
    widget().listView.OnSearchButtonPressed();
    await host.settle();
    // The result true means that something was there to close. That the row is still listed
    // afterwards shows it was the search and not the review.
    expect(closeTopmostView()).toBe(true);
    await host.settle();
    expect(rowTexts()).toEqual(['Steel']);
  });

  test('after its first run a job shows its clashes, and choosing it filters by the new report', async () => {
    await addJobs('Steel');
    await openReview();
    expect(visibleTexts(host)).toContain(l10n.TEXT_NoResultsToShowSoProcessJob);
    await user.press('Job menu', 'Process');
    // The row gains its time and its clash count when the run has ended, so the expectation is
    // tried again until it holds.
    await vi.waitFor(async () => {
      await host.settle(1000);
      expect(rowTexts()).toEqual(['Steel', expect.stringMatching(/\d:\d\d/), expect.stringMatching(/^Clashes: \d+$/)]);
    });
    expect(visibleTexts(host)).not.toContain(l10n.TEXT_NoResultsToShowSoProcessJob);
    // The job is already chosen, so the first press drops it and the second chooses it again. The
    // last reload then carries a number, where a job without a run would give null.
    await user.press('Steel', 'Steel');
    expect(sent('RefreshDataAndReloadTable').at(-1)).toEqual([expect.any(Number)]);
  });

  test('a job that has run joins the chosen ones, which are hilited in the order of the list', async () => {
    const [steel, pipes] = await addJobs('Steel', 'Pipes', 'Ducts');
    await openReview();
    // The first two presses leave Pipes as the sole choice. Three rows have a button named "Job
    // menu", and the press reaches the one in the last row, which is Steel, as the expectations
    // below bear out.
    await user.press('Steel', 'Ducts', 'Job menu', 'Process');
    await vi.waitFor(async () => {
      await host.settle(1000);
      expect(rowTexts()).toContainEqual(expect.stringMatching(/^Clashes: \d+$/));
    });
    expect(chosenNames()).toEqual(['Pipes', 'Steel']);
    // Steel was created before Pipes and joined the choice after it, yet Pipes comes first,
    // because the list is sorted by name. The report ids of the reload follow the same order: null
    // for Pipes, which has not run, then a number for Steel.
    expect(sent('HiliteClashJobs').at(-1)).toMatchObject({ jobIds: [pipes, steel] });
    expect(sent('RefreshDataAndReloadTable').at(-1)).toEqual([null, expect.any(Number)]);
  });

  test('the list follows what another tab changes, and keeps the choice', async () => {
    const [, pipesId] = await addJobs('Steel', 'Pipes');
    await openReview();
    await user.press('Pipes');
    const otherTab = new Host({ records, channel: network.connect() });
    // Opened under the source of the first host, so that both tabs work on the same model and its
    // jobs.
    otherTab.engine.open(await readTestModel(), host.engine.source!);
    const inOtherTab = async (change: (space: ClashWorkspace) => Promise<unknown>) => {
      otherTab.clashes.use(change);
      // Both hosts have to settle: the change leaves one and must be taken in by the other before
      // the list is read.
      await settleAll(otherTab, host);
    };
    // Pipes was unchecked before it is renamed. Under its new name it moves above Steel and is
    // still unchecked, so the choice goes with the job and not with its name or its place.
    await inOtherTab(({ store }) => store.update('Job', pipesId, { Name: 'Ducts' }));
    expect([rowTexts(), chosenNames()]).toEqual([['Ducts', 'Steel'], ['Steel']]);
    // Swaps the choice, leaving the renamed job as the only chosen one. Deleting it must then
    // empty the choice and not fall back to Steel.
    await user.press('Ducts', 'Steel');
    await inOtherTab(({ store }) => store.delete('Job', pipesId));
    expect([rowTexts(), chosenNames()]).toEqual([['Steel'], []]);
    await host.settle(1000);
    expect(sent('HiliteClashJobs').at(-1)).toEqual({ stopHilite: true });
  });

  test('the chosen jobs stay hilited when another tab deletes one of them during a search', async () => {
    const [, pipesId] = await addJobs('Steel', 'Pipes', 'Doors');
    await openReview();
    // Takes Doors out, so Pipes and Steel are chosen when the search opens. Once Pipes is deleted,
    // Steel remains, and the reload must have exactly one entry.
    await user.press('Doors');
    widget().listView.OnSearchButtonPressed();
    // The record is deleted in this host's own workspace and the news of it is sent by hand, so
    // the test needs no second host.
    await host.clashes.use(({ store }) => store.delete('Job', pipesId));
    sendToUiThread('ClashDetection.Message.JobsChangedElsewhere', {});
    await host.settle(1000);
    expect(sent('HiliteClashJobs').at(-1)).not.toHaveProperty('stopHilite');
    expect(sent('RefreshDataAndReloadTable').at(-1)).toHaveLength(1);
  });

  test("others' jobs are listed only if they are shared, and have no menu", async () => {
    // Jobs created while this name and id are set belong to that user. After the two are changed
    // further down, the same jobs count as someone else's: the unshared one leaves the list, and
    // the shared one stays without its menu button.
    host.stores.setState('VantrelWeftline_UserName', 'ann');
    host.stores.setState('VantrelWeftline_UserId', 'ann-id');
    await addJobs('Private', 'Shared');
    await openReview();
    await user.press('Job menu', 'Share');
    host.stores.setState('VantrelWeftline_UserName', '');
    host.stores.setState('VantrelWeftline_UserId', '');
    sendToUiThread('ClashDetection.Message.RefreshJobsList');
    await host.settle();
    expect(rowTexts()).toEqual(['Shared']);
    expect(user.names()).not.toContain('Job menu');
  });

  test('a failed share and a failed refresh are reported', async () => {
    await addJobs('Steel');
    await openReview();
    vi.spyOn(JobManager, 'UpdateJobIsShared').mockImplementation(() => FrameworkPromise.Reject());
    await user.press('Job menu', 'Share');
    expect(host.dialogs.topmost?.message).toBe(l10n.TEXT_ErrorUpdatingJob);
    await user.press('OK');

    // Rejects the next read alone; later ones reach the real function again. The dialog of the
    // failed share was closed first, since the test looks at the topmost dialog.
    vi.spyOn(Utilities, 'ExecuteQxSql').mockImplementationOnce(() => FrameworkPromise.Reject());
    sendToUiThread('ClashDetection.Message.RefreshJobsList');
    await host.settle();
    expect(host.dialogs.topmost?.message).toBe(l10n.TEXT_ErrorReloadingView);
    await user.press('OK');
  });

  test('shows at once each time the review opens, also after a clash was shown in its place', async () => {
    await showModelWithResults(host);
    // Two rounds, because the second opens the review after a clash has taken its place and the
    // user has gone back. The empty rows after pressing "Pump" show that the widget really was out
    // of sight in between.
    for (let review = 0; review < 2; review++) {
      await user.press(OPEN);
      expect(rowTexts()).toContain('Piping');
      await user.press('Pump');
      expect(rowTexts()).toEqual([]);
      await user.press(BACK);
    }
  });

  test('a widget that the host keeps lists the jobs of the next model', async () => {
    const [steel] = await addJobs('Steel', 'Ducts');
    await openReview();
    await user.press('Ducts');
    // Steel is the one job still chosen at this point. Removing it without a message leaves the
    // widget with an outdated list until the model is opened.
    await host.clashes.use(({ store }) => store.delete('Job', steel));
    const modelInfo = { name: 'Next', srcPath: '/next.kelvra', creationDate: 0 };
    sendToUiThread('Tessivane.FrontStage.Message.ModelOpened', { modelInfo });
    await host.settle(1000);
    // Ducts had been unchecked, but the next model starts with its jobs chosen again. The single
    // hilite is the one from the press on Ducts, so the change of model sent none.
    expect([rowTexts(), chosenNames(), sent('HiliteClashJobs').length]).toEqual([['Ducts'], ['Ducts'], 1]);
  });

  test('the cover of a sync goes away even if the sync ends between two frontstages', async () => {
    await openReview();
    widget().OnSyncStarted();
    await host.settle();
    expect(widget().loadingViewContainer.IsVisible()).toBe(true);
    // Marks the frontstage as not open before the sync ends. The cover must still go, while the
    // list must not be asked to refresh.
    host.stores.setState(StateKey.FrontstageOpened, false);
    widget().OnSyncEnded();
    await host.settle();
    expect([widget().loadingViewContainer.IsVisible(), sent('RefreshJobsList')]).toEqual([false, []]);
  });
});

describe('opening the review', () => {
  // Puts the state in place that the job editor leaves for the review: the button by which the
  // user left, and the job concerned.
  const returnFromEditor = (path: string, jobId: number) =>
    host.stores.setState(StateKey.IsReturningFromEdit, { isReturningFromEditFrontstage: true, path, jobId });

  test('without a job, only a host that can create jobs asks for a name', async () => {
    await openReview();
    expect(rowTexts()).toEqual([l10n.TEXT_NoClashJobs, l10n.TEXT_CreateClashJobsBeforeViewResults]);
    expect(visibleTexts(host)).not.toContain(l10n.TEXT_CreateClashJob);

    // Without this the host cannot create jobs, which is why the first opening merely showed the
    // two texts. The question is asked when the review opens, so the test has to go back and open
    // it again.
    vi.spyOn(layouts, 'EnableClashJobCreation').mockReturnValue(true);
    await user.press(BACK, OPEN);
    // The name is the last field but one. Two blanks count as no name, so the dialog refuses them
    // with a message and sends nothing.
    await type(-2, '  ');
    await user.press('Create');
    expect(host.dialogs.topmost?.message).toBe(l10n.TEXT_NoEmptyJobName);

    // Coming back after deleting a job must not lead straight to the question for a new one. This
    // holds for one opening: the next one asks again.
    returnFromEditor('DeleteButton', -1);
    await user.press('OK', BACK, OPEN);
    expect(visibleTexts(host)).not.toContain(l10n.TEXT_CreateClashJob);

    await user.press(BACK, OPEN);
    await type(-2, ' Steel ');
    await user.press('Create');
    // The blanks around " Steel " are gone, and a description left alone is sent as an empty text,
    // not left out.
    expect(sent('StartEditFrontstageWithNewJob')).toEqual([{ name: 'Steel', description: '' }]);
  });

  test('after an edit it offers once to run the job, and a double press runs it once', async () => {
    const [jobId] = await addJobs('Steel');
    returnFromEditor('BackButton', jobId);
    await openReview();
    // Opening the review resets the state, so a later opening makes no second offer for the same
    // edit.
    expect(state()[StateKey.IsReturningFromEdit]).toEqual(NOT_RETURNING);
    const button = user.find('Process');
    // Both taps go to the same button with no wait between them, so the second arrives before the
    // first has had time to take the offer away. One message must come of it.
    host.input.tap(button);
    host.input.tap(button);
    await vi.waitFor(async () => {
      await host.settle(1000);
      expect(visibleTexts(host)).not.toContain(l10n.TEXT_ProcessClashJobJustEditing);
    });
    expect(sent('ProcessClashJob')).toEqual([{ jobId }]);
    expect(rowTexts()).toHaveLength(3);
  });

  test('offers nothing once the user has left it', async () => {
    await addJobs('Steel');
    // Kept before the spy takes its place; calling `Utilities.ExecuteQxSql` from inside the mock
    // would call the mock again.
    const read = Utilities.ExecuteQxSql;
    vi.spyOn(layouts, 'EnableClashJobCreation').mockReturnValue(true);
    vi.spyOn(Utilities, 'ExecuteQxSql').mockImplementation((statement, ...rest) => {
      // Just the counting statement is answered by the test. It moves the user to another stage
      // while the answer is awaited and then reports 0 jobs, which would otherwise bring up the
      // question for a name.
      if (!statement.includes('COUNT')) return read(statement, ...rest);
      host.ui.openStage('3dModel');
      return FrameworkPromise.Resolve({ rows: [[0]] });
    });
    await openReview();
    expect(visibleTexts(host)).not.toContain(l10n.TEXT_CreateClashJob);
  });
});

describe('leaving the review', () => {
  test('clears the hilites and the selection, and returns to one view', async () => {
    await openReview();
    await user.press(BACK);
    expect([sent('HiliteClashJobs'), sent('HiliteClashResults')]).toEqual([
      [{ stopHilite: true }],
      [{ stopHilite: true }],
    ]);
    // Going back clears the selection once and brings the layout back to a single view.
    expect([sent('ClearSelection').length, layouts.IsCurrentLayoutSingleContent()]).toEqual([1, true]);
  });

  test('for a screenshot keeps them, and the flag ends with that stage', async () => {
    await openReview();
    host.stores.setState(StateKey.OpenScreenshotStage, true);
    // Goes to the screenshot stage and back. Neither step may clear anything, and the flag must be
    // down at the end, or the next ordinary departure would keep its hilites too.
    for (const stage of ['screenshot', 'clashReview']) {
      host.ui.openStage(stage);
      await host.settle(1000);
    }
    expect([sent('HiliteClashResults'), sent('ClearSelection')]).toEqual([[], []]);
    expect(state()[StateKey.OpenScreenshotStage]).toBe(false);
  });
});

test('on a phone, the jobs leave the results in sight after a run', async () => {
  await addJobs('Steel');
  // At this width the jobs open as a panel over the results, so the list has to be called up by a
  // press first.
  host.resize(390, 844);
  await openReview();
  await user.press('Clash jobs');
  // Only scraps of them would show beside the panel.
  expect(user.names()).not.toContain('Previous clash');
  await user.press('Job menu');
  expect(rowTexts()).toEqual(['Steel']);
  await user.press('Process');
  await vi.waitFor(async () => {
    await host.settle(1000);
    expect(visibleTexts(host)).toContain('C-0001');
  });
  // The run has closed the panel: the widget shows no text any more, and the button for the
  // previous clash is within reach again.
  expect(visibleTexts(host, widget())).toEqual([]);
  expect(user.names()).toContain('Previous clash');
});

test('without a model, the review is refused and the present page stays as it is', async () => {
  host.engine.close();
  // Read after the model is closed, so that the comparison shows the effect of the press alone.
  const before = user.names();
  await user.press(OPEN);
  expect([getManager().Frontstage()?.GetFrontstageId(), user.names()]).toEqual(['3dModel', before]);
});
