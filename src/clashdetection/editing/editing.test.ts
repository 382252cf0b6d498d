/*
 * Drives the clash job editor through an emulated host: the tests press controls by name, type
 * into fields and send messages, then compare the screen with the job store. They share one host
 * and one app, so the hooks open the review before each test and afterwards restore mocks, demand
 * that no alert is left and leave the editor. Another tab is played by writing to the store
 * directly and then sending JobsChangedElsewhere. Spies on Utilities and JobManager play calls
 * that fail or are slow.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { callScripts } from '../../../host/bridge/scripts';
import { type JobRecipe, jobFrom } from '../../../host/engine/clash/sampleJobs';
import type { Fields } from '../../../host/engine/clash/store/schema';
import type { PortableUiEditTextView } from '../../../host/views/text/PortableUiEditTextView';
import { appUser } from '../../../test/appUser';
import { askerOf } from '../../../test/features/askEngine';
import { showModel } from '../../../test/features/showModel';
import { startClashes } from '../../../test/startClashes';
import { visibleTexts } from '../../../test/visibleTexts';
import type { ViewedItem } from '../../app/display/messages';
import { ConfigurableUiEvent } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { Promise as FrameworkPromise } from '../../pyxclientfx/core/Promise';
import { screenContainer } from '../../yarrowui/core/uiContext';
import { l10n } from '../core/l10n';
import { ClashDetectionUi } from '../core/namespaces';
import { StateKey } from '../core/stateKeys';
import { Utilities } from '../core/Utilities';
import { JobManager } from '../jobs/JobManager';
import type { UiManager } from '../UiManager';
import { AddCategoriesOrModelsDialog } from './AddCategoriesOrModelsDialog';

const host = await startClashes({ width: 1280, height: 1000 });
const user = appUser(host);
const ask = askerOf(host);
const manager = (ClashDetectionUi._uiManager as UiManager)._editFrontstageManager;

const BACK = 'Back to the previous screen';
const JOB_MENU = 'Rename or delete the job';
const CATEGORIES = 'Add categories to a set';
const SEARCH = 'Add a search to a set';
const CLEARANCE = 'Set A: Clearance';
const CUBES: JobRecipe = { name: 'Cubes', setA: { categories: ['Cubes'] }, setB: { models: ['Structure'] } };
const [FLOOR, RED_CUBE] = [0, 2];

/**
 * Makes a new rejected promise for each call. It is the framework's own class, because the callers
 * chain with its Then and Catch, and the type never lets it replace methods with different
 * results.
 */
const refuse = () => FrameworkPromise.Reject<never>();
const stageId = () => getManager().Frontstage()?.GetFrontstageId();
/**
 * A search has no name of its own, so it is listed as 'Search'. The widget exists only while a job
 * is being edited.
 */
const rowsOfSetA = () => manager.setAWidget!.GetCriteriaItems().map((item) => ('name' in item ? item.name : 'Search'));
const sent = (name: string) => host.sent.filter(({ type }) => type === `ClashDetection.Message.${name}`);
const jobs = () => host.clashes.use(({ store }) => store.list('Job'));
/**
 * Takes the job that comes first in the store, so tests that use it count on starting with an
 * empty store.
 */
const firstJob = async () => (await jobs())[0];
const storedSetA = async () => JSON.parse((await firstJob()).ElementSetA_ExtendedData!);

function addJob(recipe: JobRecipe, fields: Fields<'Job'> = {}): Promise<number> {
  // The job goes straight into the store without the app being told. The given fields are spread
  // last and win over the recipe: with ElementSetA_ExtendedData set to '{broken', the categories
  // that the recipe gives Set A are replaced.
  return host.clashes.use((workspace) => workspace.store.add('Job', { ...jobFrom(recipe, workspace), ...fields }));
}

async function edit(jobId: number): Promise<void> {
  sendToUiThread('ClashDetection.Message.StartEditFrontstageWithExistingJob', { jobId });
  await host.settle(2000);
}

function field(name: string): PortableUiEditTextView {
  const isNamed = ({ id }: { id: number }) => callScripts('__describePyxClientFxJsView', id)?.name === name;
  // The last match is taken if several visible views have the name. The field must be on screen,
  // as the cast hides a missing one.
  return user.visibleViews().filter(isNamed).at(-1) as PortableUiEditTextView;
}

async function enter(input: PortableUiEditTextView, ...texts: string[]): Promise<void> {
  // Each text replaces the whole content, and there is no wait between them. Passing '5' and ''
  // therefore plays two quick edits, of which the app must keep the second.
  for (const text of texts) input.edit(text, text.length);
  await host.settle(2000);
}

async function rename(name: string, description: string): Promise<void> {
  await user.press(JOB_MENU, 'Rename');
  // The dialog's two fields come last in the list, after those of the editor behind it, so they
  // are counted from the end.
  const fields = user.fields();
  await enter(fields.at(-2)!, name);
  await enter(fields.at(-1)!, description);
  await user.press('Save');
}

/** Holds requests of one type, or of all, until the returned function is called. */
function delayRequests(heldType?: string): () => void {
  const [gate, release] = createGate();
  // The real method is kept before the spy replaces it. Looked up later, inside the mock, it would
  // be the mock itself, which would call itself without end.
  const send = Utilities.RequestApplicationQuery;
  vi.spyOn(Utilities, 'RequestApplicationQuery').mockImplementation((type, ...data) =>
    heldType && heldType !== type ? send(type, ...data) : gate.Then(() => send(type, ...data)),
  );
  return release;
}

function delayStatements(): () => void {
  // The editor reads the stored job through these statements, so holding them keeps an opened
  // editor waiting for its values.
  const [gate, release] = createGate();
  const execute = Utilities.ExecuteQxSql;
  vi.spyOn(Utilities, 'ExecuteQxSql').mockImplementation((...query) => gate.Then(() => execute(...query)));
  return release;
}

function createGate(): [gate: FrameworkPromise<void>, open: () => void] {
  // The promise's callback puts the real resolver here. It has to run within the constructor,
  // since the return below hands out whatever the variable holds by then; this empty function
  // would leave the gate shut.
  let open = () => {};
  const gate = new FrameworkPromise<void>((resolve) => {
    open = resolve;
  });
  return [gate, open];
}

function listenToClosedStages(listener: () => void): () => void {
  const events = new Lifetime();
  events.Listen(getManager(), ConfigurableUiEvent.FrontstageClosed, listener);
  // The manager outlives the test, so a listener that is not ended would go on recording during
  // later ones.
  return () => events.End();
}

/** Closes the alerts and returns their texts. */
function takeAlerts(): string[] {
  // The list is copied first, because pressing OK closes an alert and so can change the list
  // during the loop.
  const alerts = [...host.dialogs.shown];
  for (const alert of alerts) alert.press('OK');
  return alerts.map(({ message }) => message);
}

beforeEach(async () => {
  await showModel(host);
  await user.press('Find and review clashes');
  // Emptied after the review has opened, so that sent() counts only the messages that the test
  // itself causes.
  host.sent.length = 0;
});

afterEach(async () => {
  // The real methods come back first, so that the steps below are not refused or held by a spy.
  // The alerts come next: a test has to take the ones it expects, and any other fails it here.
  // Leaving the editor brings up the offer to run the job, hence the Cancel; a test that has
  // already left may still show that offer.
  vi.restoreAllMocks();
  expect(takeAlerts()).toEqual([]);
  if (stageId() === 'clashEdit') await user.press(BACK, 'Cancel');
  else if (visibleTexts(host).includes(l10n.TEXT_ProcessClashJobJustEditing)) await user.press('Cancel');
  expect(manager.asyncManager.AsyncOperationsInProgress()).toBe(false);
});

describe('a job', () => {
  test('is created, filled, coloured in the model, and run as it was entered', async () => {
    await user.press('Create a clash job', CATEGORIES, 'Cubes', 'Add to Set A');
    // A category that the set already holds is no longer offered for it.
    expect(visibleTexts(host, manager.m_addCategoriesDialog!)).not.toContain('Cubes');
    await user.press('Close', 'Add models to a set', 'Structure', 'Add to Set B', 'Close', 'Set A: Self check');
    // The unit in the entry counts: 250 cm is stored as 2.5, because the store holds metres.
    await enter(field(CLEARANCE), '250 cm');
    const { paints } = host.viewing.requireScene();
    // Set A holds the cubes and Set B the model Structure, and each set paints its elements in a
    // colour of its own.
    expect([paints.lookOf(RED_CUBE)?.color, paints.lookOf(FLOOR)?.color]).toEqual([0xdc4646, 0x1e96ff]);
    const job = await firstJob();
    expect(job).toMatchObject({ ElementSetA_Clearance: 2.5, ElementSetA_SelfCheck: true, SuppressTouching: false });

    await user.press('Edit the rules that suppress clashes');
    expect(visibleTexts(host, manager.m_jobRulesEditorDialog!)).toContain(l10n.TEXT_False);
    await user.press('Close', BACK);
    expect(visibleTexts(host)).toContain(l10n.TEXT_ProcessClashJobJustEditing);
    expect(await ask('ClashDetection.Message.ProcessClashJob', { jobId: job.QxInstanceId })).toMatchObject({
      resultCount: 5,
    });
  });

  test('is created and deleted once, and opens one dialog, however fast the buttons are pressed', async () => {
    async function pressTwice(name: string): Promise<void> {
      const { view } = user.controls().find((control) => control.name === name)!;
      // Both taps go to the view that was found before the first one, and nothing settles in
      // between, so the app has no time to disable or replace the control.
      host.input.tap(view);
      host.input.tap(view);
      await host.settle(2000);
    }
    await pressTwice('Create a clash job');
    expect(await jobs()).toHaveLength(1);
    const stored = await addJob(CUBES);
    await user.press(BACK, 'Cancel');
    for (let press = 0; press < 2; press++) {
      sendToUiThread('ClashDetection.Message.StartEditFrontstageWithExistingJob', { jobId: stored });
    }
    await host.settle(2000);
    // Two starts of the same job must fill the list once; a second filling would show Cubes twice.
    expect(rowsOfSetA()).toEqual(['Cubes']);
    for (const command of [CATEGORIES, SEARCH, 'Edit the rules that suppress clashes']) {
      await pressTwice(command);
      await user.press('Close');
      // One press has closed one dialog. If the double tap had opened two, the other's Close would
      // still be visible.
      expect(visibleTexts(host)).not.toContain('Close');
    }
    const deletion = { jobId: manager.jobId! };
    for (let press = 0; press < 2; press++) sendToUiThread('ClashDetection.Message.DeleteJob', deletion);
    await host.settle(2000);
    // One job was created by the button and one was added, so one remains. The second request for
    // the same id must neither delete another job nor raise an alert.
    expect([(await jobs()).length, takeAlerts()]).toEqual([1, []]);
  });

  test('whose editor does not open is reported and listed, and the next one can be created', async () => {
    // The host refuses to open the editor after the job has already been created. The job
    // therefore has to appear in the list, while the manager must not go on treating it as the
    // edited one.
    host.ui.refused.add('openFrontstage').add('open');
    await user.press('Create a clash job');
    host.ui.refused.clear();
    expect([takeAlerts(), stageId()]).toEqual([[l10n.TEXT_ErrorLoadingJob], 'clashReview']);
    expect([visibleTexts(host), manager.jobId]).toEqual([expect.arrayContaining([(await firstJob()).Name]), null]);
    sendToUiThread('ClashDetection.Message.StartEditFrontstageWithNewJob', {});
    // The user leaves the editor before its controls are ready.
    while (stageId() === 'clashReview') {
      // Runs the host in small steps and lets pending promises continue, so that the loop stops as
      // soon as the stage changes. Settling here would carry the editor past the moment that the
      // test needs.
      host.run();
      await null;
    }
    host.ui.openStage('clashReview');
    await host.settle(1000);
    await user.press('Cancel', 'Create a clash job');
    // Three jobs: the one whose editor was refused, the one that was left early and the one
    // created now.
    expect([(await jobs()).length, stageId()]).toEqual([3, 'clashEdit']);
  });

  test('whose editor closes is followed by a moment without an open frontstage', async () => {
    await edit(await addJob(CUBES));
    const isOpen: unknown[] = [];
    // The state is read inside the event, since it is true again as soon as the review has opened.
    const stopListening = listenToClosedStages(() => isOpen.push(host.stores.abstractState[StateKey.FrontstageOpened]));
    await user.press(BACK, 'Cancel');
    stopListening();
    expect([isOpen, host.stores.abstractState[StateKey.FrontstageOpened]]).toEqual([[false], true]);
  });

  test('that cannot be created leaves the review open', async () => {
    host.storage.failure = new Error('The disk is gone.');
    await user.press('Create a clash job');
    host.storage.failure = null;
    expect([takeAlerts(), stageId(), manager.jobId]).toEqual([[l10n.TEXT_ErrorCreatingJob], 'clashReview', null]);
  });

  test('is renamed unless another has that name, and a failed check is not called a duplicate', async () => {
    await edit(await addJob(CUBES));
    await addJob({ name: 'Other', setA: {} });
    await rename('Other', ' Text ');
    expect(takeAlerts()).toEqual(['A clash job named "Other" already exists.']);
    // The two fields are saved independently: the taken name is refused and stays Cubes, while the
    // description is stored without its surrounding spaces.
    expect(await firstJob()).toMatchObject({ Name: 'Cubes', Description: 'Text' });

    // Only the next statement fails, which is the check for an equal name. The alert must then
    // speak of a failed update, because nothing is known about a duplicate.
    vi.spyOn(Utilities, 'ExecuteQxSql').mockImplementationOnce(refuse);
    await rename('other', 'Text');
    expect(takeAlerts()).toEqual([l10n.TEXT_ErrorUpdatingJob]);
    // Spaces around the name are dropped and case counts, so "other" is allowed beside "Other".
    await rename(' other ', 'Text');
    expect((await firstJob()).Name).toBe('other');
    expect(visibleTexts(host)).toContain('Job: other');
  });

  test('that is shared is deleted only after a confirmation, and is then not offered for a run', async () => {
    await edit(await addJob(CUBES, { IsShared: true }));
    // A shared job counts as synced, which brings up the confirmation. Cancel must leave the job
    // in the store.
    await user.press(JOB_MENU, 'Delete', 'Cancel');
    expect(await jobs()).toHaveLength(1);
    await user.press(JOB_MENU, 'Delete', 'OK');
    expect([await jobs(), stageId()]).toEqual([[], 'clashReview']);
    expect(visibleTexts(host)).not.toContain(l10n.TEXT_ProcessClashJobJustEditing);
  });

  test('takes no presses in the list while it is being deleted', async () => {
    const jobId = await addJob(CUBES);
    sendToUiThread('ClashDetection.Message.RefreshJobsList', {});
    await host.settle();
    // Only the deletion itself is held. The question whether the job is synced still gets its
    // reply, so the app gets as far as covering the row.
    const release = delayRequests('ClashDetection.Message.DeleteClashJob');
    sendToUiThread('ClashDetection.Message.DeleteJob', { jobId, fromJobsList: true });
    await host.settle();
    await user.press('Job menu');
    // The job is still stored, but its row is covered, so the press has opened no menu and Share
    // is not offered.
    expect([(await jobs()).length, user.offers('Share')]).toEqual([1, false]);
    release();
    await host.settle(1000);
    expect(await jobs()).toEqual([]);
  });

  test('that is deleted leaves no button for editing one of its results', async () => {
    const jobId = await addJob({ ...CUBES, setA: { categories: ['Cubes'], clearance: 2.5 } });
    const canEdit = () => user.offers(l10n.TOOLTIP_EditClashResult);
    await edit(jobId);
    await user.press(BACK, 'Process');
    await host.settle(2000);
    // The button has to be seen here first; otherwise its absence after the deletion would prove
    // nothing.
    await user.press('Next clash');
    expect(canEdit()).toBe(true);
    await edit(jobId);
    await user.press(JOB_MENU, 'Delete');
    expect(canEdit()).toBe(false);
  });

  test('that another tab changes shows so, and the next change here keeps that', async () => {
    const jobId = await addJob(CUBES);
    await edit(jobId);
    // Reads the data of Set B under the name of Set A's field, so that writing it back gives Set A
    // the model Structure in place of the category Cubes.
    const { ElementSetB_ExtendedData: ElementSetA_ExtendedData } = await firstJob();
    const change = { Name: 'Floor', ElementSetA_ExtendedData, ElementSetA_SelfCheck: true, ElementSetA_Clearance: 0.5 };
    host.clashes.use(({ store }) => store.update('Job', jobId, change));
    host.send('ClashDetection.Message.JobsChangedElsewhere', {});
    await host.settle(1000);
    expect([rowsOfSetA(), field(CLEARANCE).text]).toEqual([['Structure'], '0.500']);
    expect(visibleTexts(host)).toContain('Job: Floor');
    await user.press(CATEGORIES, 'Slabs', 'Add to Set A', 'Close');
    // One category and one model show that Slabs was added to what the other tab had stored.
    // Working from the list that was read at the start would have stored two categories and no
    // model.
    expect(await storedSetA()).toMatchObject({ categoryIds: [expect.anything()], modelIds: [expect.anything()] });
  });

  test('a new description does not undo the name that another tab has given', async () => {
    const jobId = await addJob(CUBES);
    await edit(jobId);
    await user.press(JOB_MENU, 'Rename');
    host.clashes.use(({ store }) => store.update('Job', jobId, { Name: 'Floor' }));
    host.send('ClashDetection.Message.JobsChangedElsewhere', {});
    await host.settle(1000);
    // The dialog was opened while the job was still called Cubes. Only the description is touched,
    // so saving must not send the old name along with it.
    await enter(user.fields().at(-1)!, 'only the description');
    await user.press('Save');
    await host.settle(1000);
    expect(await firstJob()).toMatchObject({ Name: 'Floor', Description: 'only the description' });
  });

  test('a search that is still being compiled joins what another tab adds', async () => {
    const jobId = await addJob(CUBES);
    await edit(jobId);
    const { ElementSetB_ExtendedData: ElementSetA_ExtendedData } = await firstJob();
    // A search is compiled by the host before it is stored. That reply is held while the other tab
    // exchanges Cubes for Structure, so the search has to be added to the list as it is on
    // arrival. The empty categoryIds show that Cubes was not written back.
    const release = delayRequests('Tessivane.Query.ExecuteSearchForClash');
    await user.press(SEARCH, 'Add to Set A', 'Close');
    host.clashes.use(({ store }) => store.update('Job', jobId, { ElementSetA_ExtendedData }));
    host.send('ClashDetection.Message.JobsChangedElsewhere', {});
    await host.settle(1000);
    release();
    await host.settle(1000);
    expect([rowsOfSetA(), await storedSetA()]).toMatchObject([
      ['Structure', 'Search'],
      { categoryIds: [], modelIds: [expect.anything()] },
    ]);
  });

  test('what another tab adds to a set is no longer offered for it, and what is still offered stays selected', async () => {
    const jobId = await addJob({ name: 'Job', setA: {} });
    await edit(jobId);
    await user.press(CATEGORIES, 'Slabs');
    // jobFrom only builds the fields here; no second job is stored.
    const { ElementSetA_ExtendedData } = await host.clashes.use((workspace) => jobFrom(CUBES, workspace));
    host.clashes.use(({ store }) => store.update('Job', jobId, { ElementSetA_ExtendedData }));
    host.send('ClashDetection.Message.JobsChangedElsewhere', {});
    await host.settle(1000);
    const dialog = manager.m_addCategoriesDialog!;
    const offered = [dialog.listItems, dialog.GetSelectedItems()].map((items) => items.map(({ name }) => name));
    // Cubes has left the open dialog because the set now holds it, while Slabs is still offered
    // and still selected.
    expect([rowsOfSetA(), offered]).toEqual([['Cubes'], [['Slabs'], ['Slabs']]]);
    await user.press('Add to Set A', 'Close');
    expect(rowsOfSetA()).toEqual(['Cubes', 'Slabs']);
  });

  test('that another tab deletes ends its edit, and the user is told once', async () => {
    const jobId = await addJob(CUBES);
    await edit(jobId);
    // The first message comes while the job still exists and must not end the edit. After the
    // deletion two messages arrive, but only one alert may follow.
    host.send('ClashDetection.Message.JobsChangedElsewhere', {});
    await host.settle(1000);
    expect(stageId()).toBe('clashEdit');
    host.clashes.use(({ store }) => store.delete('Job', jobId));
    for (const _ of [1, 2]) host.send('ClashDetection.Message.JobsChangedElsewhere', {});
    await host.settle(1000);
    expect([stageId(), takeAlerts()]).toEqual(['clashReview', [l10n.TEXT_JobDeletedElsewhere]]);
    expect(visibleTexts(host)).not.toContain(l10n.TEXT_ProcessClashJobJustEditing);
  });

  test('deleted from the list does not affect the next edit, and a deletion without a job sends nothing', async () => {
    const [kept, jobId] = [await addJob(CUBES), await addJob(CUBES)];
    sendToUiThread('ClashDetection.Message.DeleteJob', { jobId, fromJobsList: true });
    await host.settle();
    sendToUiThread('ClashDetection.Message.DeleteJob');
    await host.settle();
    // No job is being edited, so the second message finds no id and stops before the host is asked
    // anything. The single question belongs to the first message.
    expect(sent('IsClashjobSynced')).toHaveLength(1);
    await edit(kept);
    await user.press(BACK);
    // The deletion has left a state that names no job. Leaving the next editor must replace it, or
    // this job would not be offered for a run.
    expect(visibleTexts(host)).toContain(l10n.TEXT_ProcessClashJobJustEditing);
  });

  test('gets the default name and description that the user has typed', async () => {
    await user.press('Create a clash job', JOB_MENU, 'Defaults');
    await enter(field('Name'), 'Level');
    await enter(field('Description'), 'Weekly');
    await enter(field('Name'), '');
    // An empty default name is refused, and the field returns to the last accepted one.
    expect([takeAlerts(), field('Name').text]).toEqual([[l10n.TEXT_ClashJobDefaultNameBlank], 'Level']);
    await user.press(BACK, 'Cancel');
    expect(host.viewing.tools.isDefaultActive).toBe(true);

    // A reload keeps the local state only.
    for (const key of [StateKey.DefaultName, StateKey.JobDescription]) delete host.stores.abstractState[key];
    await user.press('Create a clash job');
    expect(visibleTexts(host)).not.toContain('Select whole assembly');
    await user.press(JOB_MENU, 'Defaults');
    // The first job was created before the defaults were typed. The second is the first to use
    // them, and its name is the default followed by a number.
    expect((await jobs())[1]).toMatchObject({ Name: 'Level 1', Description: 'Weekly' });
    expect([field('Name').text, field('Description').text]).toEqual(['Level', 'Weekly']);
  });

  test('that is left for another model is not offered for a run there', async () => {
    await edit(await addJob(CUBES));
    await user.press(CATEGORIES);
    // Goes straight to another stage, so the job is left without the back button. The manager must
    // still forget the job and close its dialog.
    getManager().Frontstage('open')!.Open();
    await host.settle();
    expect([manager.jobId, manager.m_addCategoriesDialog]).toEqual([null, null]);
    await showModel(host);
    await user.press('Find and review clashes');
    expect(visibleTexts(host)).not.toContain(l10n.TEXT_ProcessClashJobJustEditing);
  });
});

describe('a set', () => {
  test('shows only the job that is being edited, and opening it rounds nothing', async () => {
    const first = await addJob({ name: 'First', setA: { categories: ['Cubes'], clearance: 0.12345, selfCheck: true } });
    const second = await addJob({ name: 'Second', setA: { models: ['Structure'] } });
    // The first job is opened twice to show that its values neither pile up nor change, and the
    // second shows that nothing of the first remains. The field shows 0.12345 as 0.123, which must
    // not be stored.
    for (const [jobId, rows, clearance] of [
      [first, ['Cubes'], '0.123'],
      [first, ['Cubes'], '0.123'],
      [second, ['Structure'], '0.000'],
    ] as const) {
      await edit(jobId);
      expect([rowsOfSetA(), field(CLEARANCE).text]).toEqual([rows, clearance]);
      await user.press(BACK, 'Cancel');
    }
    // One request for each opening of the first job, whose clearance is not zero, and none for the
    // second. Neither request carries a clearance.
    expect(sent('UpdateClashJob').map(({ data }) => data)).toEqual(
      Array(2).fill({ jobId: first, SuppressTouching: false }),
    );
  });

  test.each([
    ['keeps its categories if they could not be listed', true, 2],
    ['drops a category that the model does not have', false, 1],
  ])('%s', async (_name, isRefused, count) => {
    // The model has no category with the id 999. If the list of categories is refused, the editor
    // cannot tell, so adding a search stores both ids. With the list at hand, only the first id is
    // stored.
    const categoryIds = [host.engine.requireModel().categories[0].id, '999'];
    const ElementSetA_ExtendedData = JSON.stringify({ categoryIds, modelIds: [], search: '', searchMetaData: '' });
    if (isRefused) vi.spyOn(Utilities, 'GetLevels').mockImplementationOnce(refuse);
    await edit(await addJob(CUBES, { ElementSetA_ExtendedData }));
    await user.press(SEARCH, 'Add to Set A', 'Close');
    expect(await storedSetA()).toMatchObject({ categoryIds: categoryIds.slice(0, count), search: expect.any(String) });
    expect(rowsOfSetA().at(-1)).toBe('Search');
  });

  test('that cannot be read is not overwritten, and the other set still works', async () => {
    await edit(await addJob(CUBES, { ElementSetA_ExtendedData: '{broken' }));
    expect(takeAlerts()).toEqual([l10n.TEXT_ErrorLoadingJob]);
    await user.press(CATEGORIES, 'Slabs', 'Add to Set A');
    // The text of Set A is not valid JSON, so a change to that set is refused with an alert
    // instead of replacing the text. Removing Structure from Set B is still written.
    expect([takeAlerts(), rowsOfSetA()]).toEqual([[l10n.TEXT_ErrorUpdatingJob], []]);
    await user.press('Close', 'Delete Structure');
    const job = await firstJob();
    expect([job.ElementSetA_ExtendedData, job.ElementSetB_QxSql]).toEqual(['{broken', '']);
  });

  test('reports each failed write and shows the stored value again', async () => {
    await edit(await addJob(CUBES));
    for (const write of ['UpdateJobSetCriteria', 'UpdateJobSetClearance'] as const) {
      vi.spyOn(JobManager, write).mockImplementation(refuse);
    }
    const selfCheck = vi.spyOn(JobManager, 'UpdateJobSetSelfCheck').mockImplementation(refuse);
    for (const control of ['Delete Cubes', 'Set A: Self check', 'Set A: Self check']) {
      await user.press(control);
      expect(takeAlerts()).toEqual([l10n.TEXT_ErrorUpdatingJob]);
    }
    await enter(field(CLEARANCE), '2');
    expect([takeAlerts(), rowsOfSetA(), field(CLEARANCE).text]).toEqual([
      [l10n.TEXT_ErrorUpdatingJob],
      ['Cubes'],
      '0.000',
    ]);
    // Both presses ask for the switch to be turned on, because the first failure has put it back
    // to off. Without that, the second call would carry false.
    expect(selfCheck.mock.calls.map(([, , isOn]) => isOn)).toEqual([true, true]);

    vi.restoreAllMocks();
    // An entry changes both the clearance and SuppressTouching. If only the second write fails,
    // the stored clearance has to be 0 again and not 3.
    vi.spyOn(JobManager, 'UpdateSuppressTouching').mockImplementation(refuse);
    await enter(field(CLEARANCE), '3');
    expect([takeAlerts(), field(CLEARANCE).text, (await firstJob()).ElementSetA_Clearance]).toEqual([
      [l10n.TEXT_ErrorUpdatingJob],
      '0.000',
      0,
    ]);
  });

  test('takes its clearance in the chosen units, refuses bad entries, and stores the last of quick ones', async () => {
    vi.spyOn(Utilities, 'GetAppSettings').mockImplementation(() =>
      FrameworkPromise.Resolve({ OverrideUnitSystem: true, MasterUnits: 2125 }),
    );
    await edit(await addJob(CUBES));
    // An entry without a unit is read in the units of these settings, so 50 is stored as 0.05. A
    // refused entry brings 50 back into the field.
    await enter(field(CLEARANCE), '50');
    for (const [entry, alert] of [
      ['-', l10n.TEXT_NegativeClearance],
      ['wide', l10n.TEXT_InvalidClearance],
    ]) {
      await enter(field(CLEARANCE), entry);
      expect([takeAlerts(), Number(field(CLEARANCE).text)]).toEqual([[alert], 50]);
    }
    expect((await firstJob()).ElementSetA_Clearance).toBeCloseTo(0.05);
    await enter(field(CLEARANCE), '5', '');
    // Clearing the field stores 0 but leaves the field empty, so that the user can type on.
    expect([(await firstJob()).ElementSetA_Clearance, field(CLEARANCE).text]).toEqual([0, '']);
  });

  test('keeps the clearance that is typed before the job has been read, and stores it in that job', async () => {
    // The first job is opened and left so that an entry sent to the wrong job would show: its 0.5
    // must stay. In the second job the typed 2.5 has to outlast the stored 0.25, which arrives
    // later.
    await edit(await addJob({ ...CUBES, setA: { clearance: 0.5 } }));
    await user.press(BACK, 'Cancel');
    const release = delayStatements();
    await edit(await addJob({ name: 'Second', setA: { clearance: 0.25 } }));
    await enter(field(CLEARANCE), '2', '2.5');
    release();
    await host.settle(2000);
    expect((await jobs()).map((job) => job.ElementSetA_Clearance)).toEqual([0.5, 2.5]);
    expect(field(CLEARANCE).text).toBe('2.5');
  });

  test('the first key replaces a clearance that has arrived after the field was focused', async () => {
    const release = delayStatements();
    await edit(await addJob({ ...CUBES, setA: { clearance: 0.25 } }));
    host.keyboard.moveFocus(field(CLEARANCE));
    await host.settle();
    release();
    await host.settle(2000);
    // The key goes in at the selection. The value that arrived late must therefore be selected as
    // a whole, or the 3 would be added to the text 0.250.
    field(CLEARANCE).insert('3');
    await host.settle(2000);
    expect([field(CLEARANCE).text, (await firstJob()).ElementSetA_Clearance]).toEqual(['3', 3]);
  });

  test('a clearance that can mean two things is refused with what to type, and the set keeps its own', async () => {
    await edit(await addJob({ ...CUBES, setA: { categories: ['Cubes'], clearance: 0.25 } }));
    host.keyboard.moveFocus(field(CLEARANCE));
    // On the way to 1,23 the comma can only be a decimal sign, so 1.23 is stored. With one more
    // digit it could also separate thousands. The entry is then refused, and the set returns to
    // 0.25, the value from before the field was focused.
    await enter(field(CLEARANCE), '1', '1,2', '1,23');
    expect((await firstJob()).ElementSetA_Clearance).toBe(1.23);
    await enter(field(CLEARANCE), '1,234');
    expect([takeAlerts(), field(CLEARANCE).text]).toEqual([['Enter 1234 or 1.234'], '0.250']);
    expect((await firstJob()).ElementSetA_Clearance).toBe(0.25);
    // An entry that is continued at once raises no alert for its ambiguous beginning. The last one
    // is 20.5 feet, and 20.5 × 0.3048 = 6.2484.
    await enter(field(CLEARANCE), '1,234', '1,234.5', '20’ 6”');
    expect([takeAlerts(), (await firstJob()).ElementSetA_Clearance]).toEqual([[], expect.closeTo(6.2484)]);
  });

  test.each([
    ['1,500', '3', 'Enter 1500 or 1.5'],
    ['12..5', '', l10n.TEXT_InvalidClearance],
    ['50 c', '3', l10n.TEXT_InvalidClearance],
    ['5 mmm', '', l10n.TEXT_InvalidClearance],
  ])('the refusal of "%s" after the accepted entry "%s" leaves the job as it was', async (text, accepted, alert) => {
    await edit(await addJob({ name: 'Job', setA: {} }, { SuppressTouching: true }));
    const input = field(CLEARANCE);
    host.keyboard.moveFocus(input);
    if (accepted) await enter(input, accepted);
    // With the whole text selected, the first key replaces it.
    input.select(0, input.text.length);
    // Over a slow host, the replies to these keys arrive after the user has left the field.
    const release = delayRequests();
    for (const letter of text) input.insert(letter);
    host.keyboard.moveFocus(null);
    await host.settle();
    release();
    await host.settle();
    expect([takeAlerts(), Number(input.text)]).toEqual([[alert], Number(accepted)]);
    // SuppressTouching starts as true. The accepted 3 turns it off, while a refusal alone must
    // leave it on. An empty accepted text becomes 0, the clearance of a set without one.
    // Beginnings such as "1" or "1,5" are valid entries but must not stay stored.
    const stored = { ElementSetA_Clearance: Number(accepted), SuppressTouching: !accepted };
    expect(await firstJob()).toMatchObject(stored);
  });

  test.each([
    ['1 500 mm', 1.5],
    ['1.500,5 mm', 1.5005],
    ["1'50", 0.25],
  ])('a clearance of "%s" that is typed slowly is never another number', async (text, clearance) => {
    await edit(await addJob({ ...CUBES, setA: { categories: ['Cubes'], clearance: 0.25 } }));
    const input = field(CLEARANCE);
    host.keyboard.moveFocus(input);
    input.edit('', 0);
    for (const letter of text) {
      input.insert(letter);
      await host.settle(200);
      // The pause after each key is short, and an unfinished entry must not raise an alert in the
      // middle of typing.
      expect(host.dialogs.topmost).toBeUndefined();
    }
    await host.settle(2000);
    // The row that expects 0.25 is the refused one, where the set keeps its old value. The others
    // are read as 1500 mm and 1500.5 mm, which gives 1.5 and 1.5005.
    expect(takeAlerts()).toEqual(clearance === 0.25 ? [l10n.TEXT_InvalidClearance] : []);
    expect((await firstJob()).ElementSetA_Clearance).toBeCloseTo(clearance);
  });

  test('holds one search, which is edited through its menu', async () => {
    await edit(await addJob(CUBES));
    // Only the first request fails, so the same button works when it is pressed again. With a
    // search in the set the button then reads Update, and pressing it replaces that search instead
    // of adding another.
    vi.spyOn(Utilities, 'RequestApplicationQuery').mockImplementationOnce(refuse);
    await user.press(SEARCH, 'Add to Set A');
    expect(takeAlerts()).toEqual([l10n.TEXT_ErrorUpdatingJob]);
    await user.press('Add to Set A', 'Update Set A', 'Close');
    expect(rowsOfSetA()).toEqual(['Cubes', 'Search']);
    // The row's tooltip tells this search from that of the other set.
    expect(user.offers('All Classes')).toBe(true);

    host.input.longPress(user.find('Search'));
    await host.settle();
    await user.press('Edit');
    manager.m_addAdvancedCriteriaDialog!.advancedSearch.AddQuery();
    await user.press('Update Set A');
    expect([manager.m_addAdvancedCriteriaDialog, rowsOfSetA()]).toEqual([null, ['Cubes', 'Search']]);
    // The search began with one query group, and AddQuery has added the second.
    expect(JSON.parse((await storedSetA()).searchMetaData)).toHaveLength(2);
  });

  test('sends late changes to the job for which they were made', async () => {
    const [first, second] = [await addJob(CUBES), await addJob({ name: 'Second', setA: {} })];
    await edit(first);
    const release = delayRequests();
    await enter(field(CLEARANCE), '2');
    await user.press(SEARCH, 'Add to Set A', 'Close', BACK, 'Cancel');
    await edit(second);
    release();
    await host.settle(2000);
    // The held changes belong to the first job, although the second is open when they go out.
    // UNION shows that the search was joined with the categories in the first job's statement.
    expect((await jobs()).map((job) => [job.ElementSetA_Clearance, job.ElementSetA_QxSql?.includes('UNION')])).toEqual([
      [2, true],
      [0, false],
    ]);
    expect([rowsOfSetA(), manager.setAWidget!.clearanceValue.value]).toEqual([[], 0]);
  });
});

test('the list of models tells like-named ones apart while it is filtered, and keeps hidden choices', async () => {
  const dialog = new AddCategoriesOrModelsDialog('Models');
  const names = ['Steel', 'Piping', 'Piping', 'No id'];
  const chosenIds = () => dialog.GetSelectedItems().map(({ id }) => id);
  const items = names.map((name, index) => ({ name, id: index < 3 ? `${index}` : null }));
  // The first three items have the ids 0 to 2, the fourth has none, and a fifth has an id but no
  // name. The list has to cope with both gaps.
  dialog.PopulateListItems([...items, { id: '4' } as ViewedItem]);
  dialog.PresentCentered(screenContainer(), 160, true);
  dialog.searchBox.SetSearchValue('PIN');
  await host.settle();
  await user.press('Piping');
  // The filter ignores case, so PIN finds both items called Piping. Only the pressed one may be
  // chosen, which shows that choices are kept by id and not by name.
  expect(chosenIds()).toEqual(['2']);
  await user.press('Select All');
  expect(chosenIds()).toEqual(['1', '2']);
  dialog.searchBox.SetSearchValue('e');
  await user.press('Select All');
  // The letter e leaves only Steel visible. Select All adds it to the two hidden choices, whereas
  // Clear All below drops the hidden ones as well.
  expect(chosenIds()).toEqual(['0', '1', '2']);
  await user.press('Clear All');
  expect(chosenIds()).toEqual([]);
  await user.press('Close');
});
