/*
 * Runs clash jobs through the same messages that the client sends and checks what is stored,
 * reported and drawn afterwards. One started framework serves the whole suite, and a counter gives
 * each test a model path of its own, so rows stored by one test do not show up in the next, while
 * opening again within a test finds the same rows. Jobs are written straight into the store; runs,
 * updates, rules and hilites go through the bridge. Tests that interfere in the middle of a run
 * schedule callbacks on the host's clock or hook the sending of progress, and must undo their
 * mocks, since the host lives on.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { JobProgress, ResultHilite } from '../../../src/clashdetection/core/messages';
import { sendRequest } from '../../../src/pyxclientfx/core/bridge/send';
import { askerOf } from '../../../test/features/askEngine';
import { BLUE, FLOOR, GREEN, openViewport, RED } from '../../../test/features/openViewport';
import { startFramework } from '../../../test/startFramework';
import { SAMPLE_FILES } from '../cache/ModelLibrary';
import { NotStartedError } from '../evaluation/Evaluation';
import type { Part } from '../model/geometry/packGeometry';
import { box } from '../model/geometry/parts';
import { ModelBuilder } from '../model/ModelBuilder';
import { readTestModel } from '../model/testModel';
import { buildSample } from '../samples/buildSample';
import { PLANTED_CLASHES } from '../samples/plant/buildPlant';
import { type JobRecipe, jobFrom } from './sampleJobs';
import { ClashStore } from './store/ClashStore';
import { ClashType, ResultStatus, RunStatus } from './store/schema';

/**
 * State key through which a run learns that it shall stop. The tests set it before a run, from a
 * scheduled callback or from within a progress message, and set it back to false before a run that
 * is meant to finish.
 */
const CANCEL = 'ClashDetection.Progress.RequestCancel';
/** The cubes stand on the floor, two metres apart. */
const CUBES_AND_FLOOR = {
  name: 'Job',
  setA: { categories: ['Cubes'], clearance: 2.5 },
  setB: { models: ['Structure'] },
};
/**
 * Colours arrive with red in the lowest byte, while the view reports red in the highest:
 * 0x000000cd is expected back as 0xcd0000, and the background 0x80e4e4ea as 0xeae4e4, without its
 * top byte.
 */
const RESULT_LOOKS = {
  healTimeout: 500,
  background: { color: 0x80e4e4ea, isHidden: false },
  setA: { hardColor: 0x000000cd, clearanceColor: 0x006161ff, isHidden: false },
  setB: { hardColor: 0x00cd0000, clearanceColor: 0x00ffa64d, isHidden: false },
};

const host = startFramework();
const ask = askerOf(host);
/**
 * Raised before each test and not in between, so the path stays the same for all calls of open
 * within one test.
 */
let modelCount = 0;

const pathOfModel = () => `/runs${modelCount}.kelvra`;
const open = async (builder?: ModelBuilder) =>
  host.engine.open(await readTestModel(builder), { srcPath: pathOfModel(), isSample: false });
/**
 * Goes around the messages and writes the recipe directly, which also returns the id that the
 * later requests need.
 */
const addJob = (recipe: JobRecipe) =>
  host.clashes.use((workspace) => workspace.store.add('Job', jobFrom(recipe, workspace)));
const run = (jobId: number) => ask('ClashDetection.Message.ProcessClashJob', { jobId });
/**
 * Lists the results of all jobs in the open store, not just of the last run. A test with two jobs
 * sees both reports together.
 */
const results = () => host.clashes.use(({ store }) => store.list('Result'));
/**
 * Counts through the statement interface, so it tells what a client would see. That can be less
 * than what is stored: comments of a result that is gone are left out.
 */
const countRows = async (name: string) =>
  (await ask('ClashDetection.Message.ExecuteQxSql', { qxSql: `SELECT COUNT(*) FROM ${name}`, stepCount: 1 }))
    ?.rows?.[0][0];
/**
 * Sends only this one property of set A. The categories and the clearance of the set stay as they
 * are, so a test can switch the pairs within set A on and off between runs.
 */
const checkSelf = (jobId: number, SelfCheck: boolean) =>
  ask('ClashDetection.Message.UpdateClashJob', { jobId, ElementSetA: { SelfCheck } });

/** Cubes in one place, each in the given category, so that every pair collides. */
function heapOf(categories: string[]): ModelBuilder {
  const builder = new ModelBuilder('Heap');
  // All elements share this one box, so n of them give n * (n - 1) / 2 hard pairs.
  const cube = { classId: builder.class('T', 'C'), model: builder.model('M'), parts: [box([0, 0, 0], [1, 1, 1], 0)] };
  // The category name doubles as the label, which is why the subjects of the results read like
  // "Wall / Beam".
  for (const name of categories) builder.add({ ...cube, label: name, category: builder.category(name) });
  return builder;
}

/** Opens a model whose job has 561 results, which is more than one batch. */
async function addLargeJob(): Promise<number> {
  // 34 * 33 / 2 = 561 pairs. A batch holds 500, so a run saves 500 results first and 61 after
  // that, and a test can step in between the two.
  await open(heapOf(Array(34).fill('Cubes')));
  // The job has no set B, so its pairs come from checking set A against itself.
  return addJob({ name: 'Job', setA: { models: ['M'], selfCheck: true } });
}

beforeEach(async () => {
  // Has to come before open, which takes its path from the counter.
  modelCount++;
  // A failure left by the previous test would make the writes of this one fail too.
  host.storage.failure = null;
  host.stores.setState(CANCEL, false);
  await open();
});

// Follows two results through three runs. The one between a cube and the floor is found each time;
// the one between two cubes disappears when the self check is off and comes back with it.
test('running again keeps what was entered for each clash, also while it is gone, and after a reload', async () => {
  const jobId = await addJob(CUBES_AND_FLOOR);
  await checkSelf(jobId, true);
  // Three cubes touch the floor, and two pairs of cubes are within the clearance of 2.5 at a
  // distance of 2 metres.
  expect(await run(jobId)).toEqual({ statusCode: RunStatus.Success, resultCount: 5 });
  const before = await results();
  const kept = before.find(({ Name }) => Name === 'Red / Floor')!;
  const lost = before.find(({ Name }) => Name === 'Red / Green')!;
  expect([kept.Type, lost.Type, lost.Clearance]).toEqual([ClashType.Touching, ClashType.Clearance, 2]);
  await host.clashes.use(async ({ store }) => {
    await store.update('Result', kept.QxInstanceId, { Name: 'Mine', ResultStatus: ResultStatus.Accepted });
    // Both results get a comment, so that the counts below tell whether the comment of the lost
    // one is hidden or really gone.
    for (const { QxInstanceId } of [kept, lost]) await store.add('Comment', { IssueId: QxInstanceId });
  });

  // Opens the same path again, so the rows now have to come from the storage.
  await open();
  await checkSelf(jobId, false);
  expect((await run(jobId))?.resultCount).toBe(3);
  await open();
  expect(await results()).toContainEqual({ ...kept, Name: 'Mine', ResultStatus: ResultStatus.Accepted });
  const countListed = async () => [await countRows('clash.Report'), await countRows('issue.Comment')];
  // One report remains although the job ran twice, and of the two comments only that of the result
  // still present is listed.
  expect([await countRows('clash.Result'), await countListed()]).toEqual([3, [1, 1]]);

  // With a clearance of 3 the same five pairs are found, as in the first run. The lost result must
  // return as it was, including its id, and its comment counts again: 2 instead of 1.
  await ask('ClashDetection.Message.UpdateClashJob', { jobId, ElementSetA: { SelfCheck: true, Clearance: 3 } });
  expect((await run(jobId))?.resultCount).toBe(5);
  expect([await countRows('clash.Result'), await countListed()]).toEqual([5, [1, 2]]);
  // Compares the whole row, so a new result for the same pair with a fresh id would fail here.
  expect(await results()).toContainEqual(lost);
});

// The form is prepared while the result exists, but saved only after a run has removed it. In the
// second case a further run has brought the result back before the form is saved.
test.each([
  ['not found again yet', false],
  ['found again before that', true],
])('what is saved about a clash that a run has deleted meanwhile is kept: %s', async (_, isFoundBefore) => {
  const jobId = await addJob(CUBES_AND_FLOOR);
  const runWith = async (selfCheck: boolean) => {
    await checkSelf(jobId, selfCheck);
    return (await run(jobId))?.resultCount;
  };
  await runWith(true);
  const { QxInstanceId: selectedResultId } = (await results()).find(({ Name }) => Name === 'Red / Green')!;
  // Loading and readying the form ties it to this result. SaveFormData carries no id, so it relies
  // on these two steps.
  const form = await ask('ClashIssues.Message.LoadFormDataForResult', { selectedResultId });
  await ask('ClashIssues.Message.ReadyForm', { data: form!.formData });
  expect(await runWith(false)).toBe(3);
  if (isFoundBefore) await runWith(true);
  const comment = { Author: 'Ada', DateModified: new Date().toISOString(), Text: 'Move it' };
  await ask('ClashIssues.Message.SaveFormData', { comments: [comment], attachments: [] });
  // While the pair is not found, the saved comment is stored but not listed, hence 0. If the pair
  // was found again first, it is listed at once.
  expect([await countRows('clash.Result'), await countRows('issue.Comment')]).toEqual(isFoundBefore ? [5, 1] : [3, 0]);
  // Either way the comment is there once the pair is found again, and it is there only once.
  expect([await runWith(true), await countRows('issue.Comment')]).toEqual([5, 1]);
});

test('the subject of a clash follows the names of its elements, until a user has set another', async () => {
  // Three elements give the pairs Wall / Pipe, Wall / Beam and Pipe / Beam, in this order.
  await open(heapOf(['Wall', 'Pipe', 'Beam']));
  const jobId = await addJob({ name: 'Job', setA: { models: ['M'], selfCheck: true } });
  await run(jobId);
  const [{ QxInstanceId }] = await results();
  // Renames the first result, Wall / Pipe. Its elements keep their names below, so "Mine" can only
  // stay if the run leaves a name set by a user alone.
  await host.clashes.use(({ store }) => store.update('Result', QxInstanceId, { Name: 'Mine' }));
  // The third element has another name in the new content of the same path. The two results with
  // it must take over that name, without becoming new results.
  await open(heapOf(['Wall', 'Pipe', 'Girder']));
  await run(jobId);
  expect((await results()).map(({ Name }) => Name)).toEqual(['Mine', 'Wall / Girder', 'Pipe / Girder']);
});

// Two results end up with the same status for different reasons: one because a user chose it, the
// other because of the rule. Removing the rule must reset only the second.
test('a status that a user has set stays when a rule that gives the same one comes and goes', async () => {
  const jobId = await addJob(CUBES_AND_FLOOR);
  await run(jobId);
  const [mine, other] = await results();
  const form = await ask('ClashIssues.Message.LoadFormDataForResult', { selectedResultId: mine.QxInstanceId });
  await ask('ClashIssues.Message.ReadyForm', { data: form!.formData });
  // Stands for the user's choice in the form. It is made between readying and saving, because the
  // form data must exist before it can be changed.
  host.forms.prepared!.data.Status = 'Accepted';
  host.forms.prepared!.isChanged = true;
  await ask('ClashIssues.Message.SaveFormData', { comments: [], attachments: [] });

  const byCategory = { relationshipPath: `pyx:SpatialElement.pyx:GeometricElement3dIsInCategory:0:pyx:Category` };
  // The comparison has no value to compare with, and "!=" then holds for the results of this job,
  // as the statuses after the run show.
  const parameters = { property: { ...byCategory, propertyName: 'Name' }, operator: { value: '!=' } };
  const definition = 'ComparePropertyValuesSuppressionRule';
  await ask('ClashDetection.Message.InsertClashRule', {
    jobId,
    rule: { definition, summary: 'Accept all', isActive: true, parameters },
  });
  // The rule's id is read from the store, since the deletion below needs it.
  const [{ QxInstanceId: ruleId }] = await host.clashes.use(({ store }) => store.list('Rule'));
  // Runs the job first, because a rule that was added or deleted takes effect on the stored
  // statuses with the next run. Rows are looked up by id, so their order does not matter.
  const statuses = async () => {
    await run(jobId);
    const rows = await results();
    return [mine, other].map((row) => rows.find(({ QxInstanceId }) => QxInstanceId === row.QxInstanceId)?.ResultStatus);
  };
  expect(await statuses()).toEqual([ResultStatus.Accepted, ResultStatus.Accepted]);
  await ask('ClashDetection.Message.DeleteClashRule', { ruleId });
  // The rule is gone: the status from the form stays Accepted, the one that came from the rule
  // falls back to Open.
  expect(await statuses()).toEqual([ResultStatus.Accepted, ResultStatus.Open]);
});

// Both shapes lie mostly within the outer cube, which spans 0 to 2. The cube has 0.8 of its width
// of 1 inside. The surface has no volume, so its share must come from its area: 1 of 1.2 in y,
// about 83 percent.
test.each([
  ['a cube', box([1.2, 0, 0], [2.2, 1, 1], 0)],
  ['a surface without thickness', box([1, -0.2, 0.5], [1, 1, 1], 0)],
])(
  'a result follows its elements into a newer file, and an element that holds most of %s is translucent',
  async (_, inner) => {
    const openWith = async (...labels: string[]) => {
      const builder = new ModelBuilder('Nested');
      const place = { classId: builder.class('T', 'C'), model: builder.model('M'), category: builder.category('C') };
      const parts: Record<string, Part[]> = {
        Outer: [box([0, 0, 0], [2, 2, 2], 0)],
        Inner: [inner],
      };
      for (const label of labels) {
        // The global id equals the label, so an element can be recognised in the second file
        // although its position there differs.
        builder.add({ ...place, label, globalId: label, parts: parts[label] });
      }
      await open(builder);
    };
    await openWith('Outer', 'Inner');
    const jobId = await addJob({ name: 'Job', setA: { models: ['M'], selfCheck: true } });
    await run(jobId);
    const [before] = await results();
    // The new element comes first and the other two swap places: Outer moves from index 0 to 2,
    // Inner stays at 1. A result tied to indices or to their order would be lost.
    await openWith('New', 'Inner', 'Outer');
    await run(jobId);
    const [after] = await results();
    // The id is the old one, while the first element is now Inner, the earlier of the two in the
    // new file.
    expect([after.QxInstanceId, after.ElementDisplayLabel1]).toEqual([before.QxInstanceId, 'Inner']);

    const pair = { idA: after.ElementId1!, idB: after.ElementId2!, isHard: true };
    await ask('ClashDetection.Message.HiliteClashResults', { ...RESULT_LOOKS, results: [pair] });
    // Element 1 is Inner and stays opaque. Element 2 is Outer, which would hide it and is
    // therefore drawn translucent.
    expect([1, 2].map((element) => host.viewing.requireScene().paints.lookOf(element)?.opacity === 1)).toEqual([
      true,
      false,
    ]);
  },
);

test('a run that is cancelled, invalid or cannot be stored loses no results', async () => {
  const jobId = await addJob(CUBES_AND_FLOOR);
  await run(jobId);
  const before = await results();

  // The request to stop is there before the run begins, so the run reports the three results it
  // found in the store.
  host.stores.setState(CANCEL, true);
  expect(await run(jobId)).toEqual({ statusCode: RunStatus.Aborted, resultCount: 3 });
  host.stores.setState(CANCEL, false);
  // Neither an empty statement nor one that deletes can select elements, and both are reported by
  // status rather than by a rejected request.
  for (const ProjectQxSql of ['', 'DELETE FROM element']) {
    await ask('ClashDetection.Message.UpdateClashJob', { jobId, ElementSetB: { ProjectQxSql } });
    expect((await run(jobId))?.statusCode).toBe(RunStatus.InvalidInput);
  }
  // Has to come before the failure is set, because this update writes to the storage as well.
  await checkSelf(jobId, true);
  host.storage.failure = new Error('Full');
  await expect(run(jobId)).rejects.toThrow('Full');
  // The storage still fails here, so the rows are compared as the open store holds them after the
  // refused write.
  expect(await results()).toEqual(before);
});

test('a run whose engine cannot be started does not blame the job', async () => {
  const jobId = await addJob(CUBES_AND_FLOOR);
  // A function rather than one shared promise, so a rejection comes into being only when something
  // asks for it.
  const fail = () => Promise.reject(new NotStartedError());
  const start = () => ({ hasEnded: false, started: fail(), run: fail, end: () => {} });
  host.evaluator.threads = { prepare: fail, start };
  const reply = await ask('ClashDetection.Message.ProcessClashJob', { jobId });
  // Later tests use the same host, so the threads that cannot start must not stay in place.
  host.evaluator.threads = null;
  const messages = await ask('ClientNotificationsManager.Messages.QueryMessageDetails', { maxMessages: 1 });
  // The status is Error and not InvalidInput, and the message speaks of the connection, so the
  // user does not look for the mistake in the job.
  expect([reply?.statusCode, messages?.[0].briefMsg]).toEqual([RunStatus.Error, expect.stringContaining('connection')]);
});

test('a run can be cancelled while it saves, and keeps what it has saved by then', async () => {
  const jobId = await addLargeJob();
  // Taken out of the workspace so that the callback below can look at the results without waiting.
  const store = await host.clashes.use(({ store }) => store);
  // Schedules itself again until the first results appear, which is when the first batch has been
  // stored, and only then asks the run to stop.
  const cancelAfterFirstBatch = () =>
    store.list('Result').length > 0
      ? host.stores.setState(CANCEL, true)
      : host.clock.schedule(0, cancelAfterFirstBatch);
  host.clock.schedule(0, cancelAfterFirstBatch);
  // Exactly one batch is kept. The next run must add the remaining 61 without storing the first
  // 500 twice.
  expect(await run(jobId)).toEqual({ statusCode: RunStatus.Aborted, resultCount: 500 });
  host.stores.setState(CANCEL, false);
  expect(await run(jobId)).toEqual({ statusCode: RunStatus.Success, resultCount: 561 });
  expect(await results()).toHaveLength(561);
});

// The two cases interrupt the saving in different ways, but both reject the request and leave one
// batch behind.
test.each([
  ['the storage fails', 'Full', () => (host.storage.failure = new Error('Full'))],
  ['the model is closed', 'closed', () => host.engine.close()],
])('if %s between two batches of results, the report is incomplete until the next run', async (_, reason, disturb) => {
  const jobId = await addLargeJob();
  const store = await host.clashes.use(({ store }) => store);
  const disturbAfterFirstBatch = () =>
    store.list('Result').length > 0 ? disturb() : host.clock.schedule(0, disturbAfterFirstBatch);
  host.clock.schedule(0, disturbAfterFirstBatch);
  await expect(run(jobId)).rejects.toThrow(reason);

  host.storage.failure = null;
  // The closed model has to be opened again. Doing so in both cases also makes the report's status
  // come from the storage.
  await open(heapOf(Array(34).fill('Cubes')));
  const statuses = async () =>
    (await ask('ClashDetection.Message.ExecuteQxSql', { qxSql: 'SELECT Status FROM clash.Report', stepCount: 9 }))
      ?.rows;
  // While the storage fails, nothing can be written after the interruption. Aborted must therefore
  // have been stored before the run was complete, and only a finished run replaces it by Success.
  expect(await statuses()).toEqual([[RunStatus.Aborted]]);
  expect((await run(jobId))?.resultCount).toBe(561);
  expect([await statuses(), (await results()).length]).toEqual([[[RunStatus.Success]], 561]);
});

test('if another tab changes a clash while a run is saved, both are kept, and the progress never goes back', async () => {
  const jobId = await addLargeJob();
  const store = await host.clashes.use(({ store }) => store);
  // Another tab that opened the store only now would be too late for the second batch.
  const disturb = () => {
    // Writes into the stored row as another tab would, past the store of this one, and leaves the
    // other fields as they are.
    const rename = (row?: { fields: object }) => ({ ...row!, fields: { ...row?.fields, Name: 'Mine' } });
    const { QxInstanceId } = store.list('Result')[0];
    host.storage.collection<{ fields: object }>(`clashRows:${pathOfModel()}`).update(String(QxInstanceId), rename);
    // The raised revision is how this tab notices that its rows are out of date. Without it the
    // rename would go unnoticed.
    host.storage
      .collection<number>(`clashCounters:${pathOfModel()}`)
      .update('revision', (revision = 0) => revision + 1);
  };
  const disturbAfterFirstBatch = () =>
    store.list('Result').length > 0 ? disturb() : host.clock.schedule(0, disturbAfterFirstBatch);
  host.clock.schedule(0, disturbAfterFirstBatch);
  const shares: number[] = [];
  // Collects each reported percentage in the order of sending.
  const send = vi.spyOn(host.bridge, 'send').mockImplementation((_, progress) => {
    shares.push((progress as JobProgress).percentComplete);
  });
  let time = 0;
  // Each reading of the clock is 200 ms later than the last, so progress that is limited by time
  // is reported often, however fast the machine is.
  const now = vi.spyOn(performance, 'now').mockImplementation(() => (time += 200));
  expect(await run(jobId)).toEqual({ statusCode: RunStatus.Success, resultCount: 561 });
  for (const spy of [send, now]) spy.mockRestore();
  // A copy is sorted, since sort changes its array. The list equals its sorted copy only if no
  // value is smaller than the one before.
  expect(shares).toEqual([...shares].sort((a, b) => a - b));
  // More than two messages from 90 percent on show that progress goes on near the end instead of
  // jumping to it.
  expect([shares[0], shares.filter((share) => share >= 90).length > 2]).toEqual([0, true]);
  const saved = await results();
  // The rename by the other tab survives, and repeating the write has neither lost nor doubled a
  // result.
  expect([saved.length, saved.filter(({ Name }) => Name === 'Mine').length]).toEqual([561, 1]);
});

test('a run counts the former results that it removes in its progress, and can be cancelled meanwhile', async () => {
  const jobId = await addLargeJob();
  await run(jobId);
  // The elements share one category, so this rule applies to each pair, and the next run has to
  // remove all 561 former results.
  const rule = { definition: 'SameCategory', summary: '', isActive: true, parameters: {} };
  await ask('ClashDetection.Message.InsertClashRule', { jobId, rule });
  const store = await host.clashes.use(({ store }) => store);
  const send = vi.spyOn(host.bridge, 'send').mockImplementation(() => {
    // Progress is the only hook here: as soon as a message is sent after the first removal, the
    // run is asked to stop.
    if (store.resultCount < 561) host.stores.setState(CANCEL, true);
  });
  let time = 0;
  const now = vi.spyOn(performance, 'now').mockImplementation(() => (time += 200));
  const outcome = await run(jobId);
  for (const spy of [send, now]) spy.mockRestore();
  // 561 - 500 = 61: one batch was removed before the run stopped, and the rest stays.
  expect(outcome).toEqual({ statusCode: RunStatus.Aborted, resultCount: 61 });
});

test.each([
  ['waits and is saved whole', false, { statusCode: RunStatus.Success, resultCount: 561 }],
  ['can be cancelled at once', true, { statusCode: RunStatus.Aborted, resultCount: 0 }],
])('while another tab saves a run of its own, this one %s', async (_, isCancelled, outcome) => {
  const jobId = await addLargeJob();
  const revisions = host.storage.collection<number>(`clashCounters:${pathOfModel()}`);
  let writeCount = 0;
  const writeElsewhere = async () => {
    await revisions.update('revision', (revision = 0) => revision + 1);
    // After each hundredth write the other tab pauses for 200 ms, otherwise it goes on at once.
    // That leaves 19 gaps, about 3.8 seconds in all, before the 2000 writes are done.
    if (++writeCount < 2000) host.clock.schedule(writeCount % 100 ? 0 : 200, writeElsewhere);
  };
  host.clock.schedule(0, writeElsewhere);
  // Sent without waiting, because the test itself has to move the clock on while the run is under
  // way.
  const reply = sendRequest('ClashDetection.Message.ProcessClashJob', { jobId });
  // At 500 ms the other tab is still writing, so the run is stopped while it waits and has stored
  // nothing.
  if (isCancelled) host.clock.schedule(500, () => host.stores.setState(CANCEL, true));
  await host.settle(60_000);
  expect([await reply, writeCount]).toEqual([outcome, 2000]);
});

test('two runs at once store each clash once, and deleting their job leaves neither rows nor pictures', async () => {
  const jobId = await addLargeJob();
  // Both requests are sent before the clock moves, so the runs overlap.
  const runs = [0, 1].map(() => sendRequest('ClashDetection.Message.ProcessClashJob', { jobId }));
  await host.settle();
  expect([(await runs[0])?.resultCount, (await runs[1])?.resultCount, (await results()).length]).toEqual([
    561, 561, 561,
  ]);

  // Builds the chain that the deletion has to follow: from the job over a result and its
  // attachment row to the picture itself.
  const FileName = host.attachments.add('clash.png', 'data:');
  await host.attachments.keep([FileName]);
  const [{ QxInstanceId: IssueId }] = await results();
  await host.clashes.use(({ store }) => store.add('Attachment', { IssueId, FileName }));
  await ask('ClashDetection.Message.DeleteClashJob', { jobIds: [jobId] });
  // Looks at the raw collections rather than at the store, which might merely hide rows that are
  // left over.
  for (const name of [`clashRows:${pathOfModel()}`, 'attachments']) {
    expect(await host.storage.collection(name).values()).toEqual([]);
  }
});

test('a tab sees what another has stored, and cannot write on the basis of older rows', async () => {
  const jobId = await addJob(CUBES_AND_FLOOR);
  // Opened before the run, so this tab's rows are out of date once the run has stored its results.
  const otherTab = await ClashStore.open(host, pathOfModel());
  await run(jobId);
  await expect(otherTab.add('Report', { JobId: jobId })).rejects.toThrow('Another tab');
  // After refreshing, the same tab may write again. Its deletion leaves 2 of 3 results, which the
  // first tab sees without being told.
  await otherTab.refresh();
  await otherTab.delete('Result', otherTab.list('Result')[0].QxInstanceId);
  expect(await results()).toHaveLength(2);
  otherTab.close();
});

test('spaces clash only where a set holds nothing else', async () => {
  await open(heapOf(['Space', 'Wall', 'Beam']));
  // The set holds a space among other elements, so the space is left out and only Wall / Beam
  // remains of the three pairs.
  await run(await addJob({ name: 'All', setA: { models: ['M'], selfCheck: true } }));
  // Here set A consists of nothing but the space, so the space takes part. The list then shows the
  // results of both jobs.
  await run(await addJob({ name: 'Keep clear', setA: { categories: ['Space'] }, setB: { categories: ['Beam'] } }));
  expect((await results()).map(({ Name }) => Name)).toEqual(['Wall / Beam', 'Space / Beam']);
});

test('the sample plant comes with jobs, whose runs report progress and can be cancelled halfway', async () => {
  const { srcPath } = SAMPLE_FILES.find(({ generatedFrom }) => generatedFrom === 'plant')!;
  const openPlant = async () =>
    host.engine.open(await readTestModel(buildSample('plant')), { srcPath, isSample: true });
  const listJobs = () => host.clashes.use(({ store }) => store.list('Job').map(({ QxInstanceId }) => QxInstanceId));
  await openPlant();
  const [entirePlant, trays] = await listJobs();

  const send = vi.spyOn(host.bridge, 'send').mockImplementation((_, progress) => {
    // Stops the run in the middle of the detection, before anything is saved.
    if ((progress as JobProgress).status === 'Detecting clashes') host.stores.setState(CANCEL, true);
  });
  // Each step seems to take a fifth of a second, so the first slice ends however fast the machine is.
  let time = 0;
  const now = vi.spyOn(performance, 'now').mockImplementation(() => (time += 200));
  expect((await run(entirePlant))?.statusCode).toBe(RunStatus.Aborted);
  for (const spy of [send, now]) spy.mockRestore();

  host.stores.setState(CANCEL, false);
  await run(entirePlant);
  // Both labels of a pair are sorted, and then the pairs, so neither the order of elements nor
  // that of results matters.
  const pairs = (await results()).map((row) => [row.ElementDisplayLabel1, row.ElementDisplayLabel2].sort());
  // Sorts a copy, so the imported list is not changed.
  expect(pairs.sort()).toEqual([...PLANTED_CLASHES].sort());
  await run(trays);
  expect((await results()).map(({ Type }) => Type)).toContain(ClashType.Clearance);

  await ask('ClashDetection.Message.DeleteClashJob', { jobIds: [entirePlant, trays] });
  // Opening the sample again must not bring back the jobs that the user has deleted.
  await openPlant();
  expect(await listJobs()).toEqual([]);
}, 60_000);

test('a sample gets no jobs where an older version of the app has stored some', async () => {
  const { srcPath } = SAMPLE_FILES.find(({ generatedFrom }) => generatedFrom === 'plantRevised')!;
  // Has to be stored before the model is opened, since that is when a sample would be given its
  // jobs.
  await host.storage.collection(`clashCounters:${srcPath}`).put('used', 1);
  host.engine.open(await readTestModel(), { srcPath, isSample: true });
  expect(await host.clashes.use(({ store }) => store.list('Job'))).toEqual([]);
});

test('a result is coloured over its job, and zoomed into the room that the margins leave', async () => {
  const { view } = await openViewport(host);
  const { ids } = view.scene.model;
  // Yields false for an element that is hidden and undefined for one that is visible without an
  // override, so the lists below tell the two apart.
  const colors = () => [RED, BLUE, FLOOR].map((element) => view.isVisible(element) && view.overrideOf(element).color);
  const look = (color: number, isHidden = false) => ({ color, isHidden });
  await ask('ClashDetection.Message.HiliteClashJobs', {
    jobIds: [await addJob(CUBES_AND_FLOOR)],
    background: look(0x80e4e4ea),
    setA: look(0x004646dc),
    setB: look(0x00ff961e),
  });
  // The job colours both cubes as set A and the floor as set B.
  expect(colors()).toEqual([0xdc4646, 0xdc4646, 0x1e96ff]);

  const hilite: ResultHilite = {
    ...RESULT_LOOKS,
    results: [{ idA: ids[RED], idB: ids[GREEN], isHard: true }],
    zoom: { margin: { left: 0, top: 0, right: 0.25, bottom: 0.25 } },
  };
  await ask('ClashDetection.Message.HiliteClashResults', hilite);
  // Only the chosen pair keeps a strong colour. The blue cube and the floor, though part of the
  // job, take the background's.
  expect(colors()).toEqual([0xcd0000, 0xeae4e4, 0xeae4e4]);
  // The pair reaches from x = -3.5 to 0.5. With a quarter of the width kept free on the right, it
  // has to lie within the left 0.75 of the view and nearly fill it.
  const [left, right] = [-3.5, 0.5].map((x) => view.project([x, -0.5, 0.5])!.x / view.size.width);
  expect([left > 0 && left < 0.15, right > 0.6 && right < 0.75]).toEqual([true, true]);

  await ask('ClashDetection.Message.HiliteClashResults', { ...hilite, background: look(0, true) });
  expect(colors()).toEqual([0xcd0000, false, false]);
  await ask('ClashDetection.Message.HiliteClashResults', { stopHilite: true });
  // Ending the hilite of the result uncovers the job's colours, which were kept underneath. Ending
  // that of the job removes the overrides altogether.
  expect(colors()).toEqual([0xdc4646, 0xdc4646, 0x1e96ff]);
  await ask('ClashDetection.Message.HiliteClashJobs', { stopHilite: true });
  expect(colors()).toEqual([undefined, undefined, undefined]);
});

test('of several hilites that follow each other quickly, the last one shows, and those between are not evaluated', async () => {
  const { view } = await openViewport(host);
  let finishFirst!: (sets: number[][]) => void;
  // The executor runs at once, so finishFirst is set before anything can call it.
  const first = new Promise<number[][]>((resolve) => {
    finishFirst = resolve;
  });
  // Only the first evaluation is held back. The later ones run as usual, which makes the requests
  // pile up behind the first.
  const evaluate = vi.spyOn(host.evaluator, 'run').mockReturnValueOnce(first);
  const jobIds = [await addJob(CUBES_AND_FLOOR)];
  const look = (color: number) => ({ color, isHidden: false });
  const hilite = (color: number) =>
    ask('ClashDetection.Message.HiliteClashJobs', { jobIds, background: look(0), setA: look(color), setB: look(0) });
  const replies = [1, 2, 3, 4].map(hilite);
  // Lets all four requests arrive before the first evaluation ends. Otherwise none would be
  // waiting that could be skipped.
  await host.settle();
  finishFirst([[RED], []]);
  await Promise.all([...replies, host.settle()]);
  // The fourth colour is 0x000004, which the view shows as 0x040000. Two evaluations mean that the
  // second and the third request were passed over.
  expect(view.overrideOf(RED).color).toBe(0x040000);
  expect(evaluate).toHaveBeenCalledTimes(2);
  evaluate.mockRestore();
});

test('the chosen pair shows in its colours and can be picked, whatever hid it before', async () => {
  const { view } = await openViewport(host);
  const { model, display } = view.scene;
  // Three different ways of hiding: the others are grayed out, the red cube is hidden itself, and
  // the floor is hidden with its model.
  display.isolate([BLUE], { graysOutOthers: true });
  display.hide([RED]);
  view.setDisplayed('hiddenModels', [model.models[model.elementModels[FLOOR]].id], false);
  const results = [{ idA: model.ids[RED], idB: model.ids[FLOOR], isHard: true }];
  await ask('ClashDetection.Message.HiliteClashResults', { ...RESULT_LOOKS, results });
  expect([RED, FLOOR].map((e) => [view.isDrawn(e), view.scene.isBackdrop(e), view.overrideOf(e).color])).toEqual([
    [true, false, 0xcd0000],
    [true, false, 0x0000cd],
  ]);
  await ask('ClashDetection.Message.HiliteClashResults', { stopHilite: true });
  // The hilite lifted the hiding only for its own duration, so both elements disappear again.
  expect([RED, FLOOR].map((element) => view.isDrawn(element))).toEqual([false, false]);
});
