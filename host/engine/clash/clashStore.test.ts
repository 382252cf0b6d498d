/*
 * Checks what the clash store accepts, keeps and gives back: jobs with their reports, results and
 * comments, the statements with which the client reads them, the statements that select elements
 * of a model, and the distances that go into a job. The tests share one host, and each opens a
 * model at a new path, signed out and with a working storage. Most of them create jobs by message
 * and read them back by statement, so both sides are tested together; opening the same path again
 * shows what has reached the storage.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import type { Statement } from '../../../src/clashdetection/core/messages';
import { askerOf } from '../../../test/features/askEngine';
import { BLUE, FLOOR, GREEN, RED, SKID } from '../../../test/features/openViewport';
import { startFramework } from '../../../test/startFramework';
import { box } from '../model/geometry/parts';
import { buildTestModel, readTestModel } from '../model/testModel';
import { buildSample } from '../samples/buildSample';
import { ELEMENT_LABEL } from '../search/searchCriteria';
import { selectElements } from './qxsql/queryModel';

const host = startFramework();
const ask = askerOf(host);
let modelCount = 0;

/**
 * The apostrophe in the path is deliberate: a statement that inserts the model's name into a
 * quoted text breaks unless the name is escaped.
 */
const open = async (builder = buildTestModel()) =>
  host.engine.open(await readTestModel(builder), { srcPath: `/store/O'Hare ${modelCount}.kelvra`, isSample: false });
/**
 * Asks for up to 1000 rows unless the caller passes a stepCount of its own, which wins because it
 * is spread last.
 */
const rows = async (qxSql: string, more: Partial<Statement> = {}) =>
  (await ask('ClashDetection.Message.ExecuteQxSql', { qxSql, stepCount: 1000, ...more }))?.rows;
const createJob = async (name?: string) => (await ask('ClashDetection.Message.CreateClashJob', { name })).jobId;

function signIn(name: string): void {
  host.stores.setState('VantrelWeftline_UserName', name);
  // Without a name there is no id either, because && stops at the empty name.
  host.stores.setState('VantrelWeftline_UserId', name && `id of ${name}`);
}

/** Gives a job a report with one result, which has a comment. */
const addResult = (jobId: number | string) =>
  host.clashes.use(async ({ store, uris }) => {
    // Each row needs the id of the one before, so report, result and comment are added in this
    // order. The job's id may be a string, as messages allow, while the store is given a number.
    const ReportId = await store.add('Report', { JobId: Number(jobId) });
    const IssueId = await store.add('Result', { ReportId, Name: 'Hit', ElementUri1: uris.uriOf(RED) });
    await store.add('Comment', { IssueId, Text: 'Move it' });
    return ReportId;
  });

beforeEach(async () => {
  modelCount++;
  host.storage.failure = null;
  // Signs out before the model is opened, so a test that does not sign in creates jobs that belong
  // to no user.
  signIn('');
  await open();
});

test('a statement on the jobs that would run for hours is stopped', async () => {
  for (let i = 0; i < 4; i++) await createJob();
  // Thirty copies of a table with 4 rows give 4 to the power of 30 combinations, more than 10 to
  // the power of 18, which no machine counts in time.
  const joined = Array.from({ length: 30 }, (_, i) => `clash.Job job${i}`).join();
  let now = 0;
  // Each reading of the clock adds 100 ms, so the limit of 5 seconds is reached after about 50
  // readings instead of in real time.
  const clock = vi.spyOn(performance, 'now').mockImplementation(() => (now += 100));
  await expect(rows(`SELECT count(*) FROM ${joined}`)).rejects.toThrow('stopped after 5 seconds');
  clock.mockRestore();
  // A short statement must still work after the long one has been stopped.
  expect(await rows('SELECT count(*) FROM clash.Job')).toEqual([[4]]);
});

test('updates change only what they name, and a job survives a reload', async () => {
  const jobId = await createJob();
  // The second update touches the same set as the first. The data from the first must survive it,
  // so sets are merged and not replaced.
  for (const update of [
    { ElementSetA: { ExtendedData: '{}', ProjectQxSql: 'SELECT 1' } },
    { ElementSetA: { SelfCheck: true } },
    { ElementSetB: { Clearance: 0.25 } },
    { SuppressTouching: false },
  ]) {
    // The id is sent as a string here and bound as a number below, and both must find the same
    // job.
    await ask('ClashDetection.Message.UpdateClashJob', { jobId: String(jobId), ...update });
  }
  await open();
  // Properties are named with and without the class in front, and both forms have to be
  // understood.
  const columns = 'Name, ElementSetA.ExtendedData, ElementSetA.SelfCheck, Job.ElementSetB.Clearance, SuppressTouching';
  const bindings = [{ name: 'jobId', value: jobId, isInt64: true }];
  expect(await rows(`SELECT ${columns} FROM clash.Job WHERE QxInstanceId=:jobId`, { bindings })).toEqual([
    ['Clash Job 1', '{}', true, 0.25, false],
  ]);
  // The first job was named by default as number 1, so the next free name carries number 2.
  expect(await ask('ClashDetection.Message.GetNewDefaultJobName', {})).toEqual({ defaultJobName: 'Clash Job 2' });
});

test('a write that fails is refused and changes nothing', async () => {
  const jobId = await createJob('Kept');
  await expect(ask('ClashDetection.Message.UpdateClashJob', { jobId: 99, Name: 'X' })).rejects.toThrow('no longer');
  await expect(ask('ClashDetection.Message.UpdateClashJob', { jobId, TouchingTolerance: 5 })).rejects.toThrow('range');
  // From here on the requests are valid, and it is the storage that refuses them.
  host.storage.failure = new Error('Full');
  await expect(createJob('New')).rejects.toThrow('Full');
  await expect(ask('ClashDetection.Message.UpdateClashJob', { jobId, Name: 'X' })).rejects.toThrow('Full');
  await expect(ask('ClashDetection.Message.DeleteClashJob', { jobIds: [jobId] })).rejects.toThrow('Full');
  // The failure is still set, so this shows what the open store holds. A change made there before
  // the write succeeded would show up as "New", as "X" or as no row at all.
  expect(await rows('SELECT Name FROM clash.Job')).toEqual([['Kept']]);
});

test('a deleted job takes its results and their comments with it', async () => {
  const jobIds = [await createJob(), await createJob()];
  for (const jobId of jobIds) await addResult(jobId);
  await ask('ClashDetection.Message.DeleteClashJob', { jobIds: [jobIds[0]] });
  await open();
  for (const name of ['clash.Job', 'clash.Report', 'clash.Result', 'issue.Comment']) {
    // One of two is left of each kind. Opening again before counting makes sure that the rows are
    // gone from the storage too.
    expect(await rows(`SELECT COUNT(*) FROM ${name}`)).toEqual([[1]]);
  }
});

test('users see their own jobs, the shared ones, and those made without signing in', async () => {
  // Created while nobody is signed in. The list below shows it to the signed-in user under that
  // user's own id.
  const reportId = await addResult(await createJob('Anonymous'));
  // The apostrophe has to survive being inserted between the quotes of the statement below, like
  // the one in the model's path.
  signIn("o'neil");
  await createJob('Own');
  signIn('other');
  await createJob('Private');
  await ask('ClashDetection.Message.UpdateClashJob', { jobId: await createJob('Shared'), IsShared: true });
  signIn("o'neil");
  const jobs = `SELECT Job.Name, Report.QxInstanceId, Job.CreatedByUserId FROM clash.Job
    LEFT JOIN clash.JobHasReport ON Job.QxInstanceId = JobHasReport.SourceQxInstanceId
    LEFT JOIN clash.Report ON Report.QxInstanceId = JobHasReport.TargetQxInstanceId
    WHERE (UPPER(Job.CreatedBy) = UPPER('@weftlineUserName') OR Job.IsShared = 1) AND Job.PyxDbName = '@kelvraName'`;
  expect(await rows(jobs, { bindModelName: true, bindUserName: true })).toEqual([
    ['Anonymous', reportId, "id of o'neil"],
    ['Own', null, "id of o'neil"],
    ['Shared', null, 'id of other'],
  ]);
  const [shared] = await host.clashes.use(({ store }) => store.list('Job', { Name: 'Shared' }));
  const jobId = shared.QxInstanceId;
  // A shared job can be seen by others but changed only by the user who made it. The same holds
  // for deleting it and its rules.
  await expect(ask('ClashDetection.Message.UpdateClashJob', { jobId, Name: 'Mine' })).rejects.toThrow('another user');
  await expect(ask('ClashDetection.Message.DeleteClashJob', { jobIds: [jobId] })).rejects.toThrow('another user');
  // Added directly in the store, past the check for the owner, so that there is a rule whose
  // deletion can be refused.
  const ruleId = await host.clashes.use(({ store }) => store.add('Rule', { JobId: jobId }));
  await expect(ask('ClashDetection.Message.DeleteClashRule', { ruleId })).rejects.toThrow('another user');
});

test('results are joined through relationships, counted, and resolved to elements', async () => {
  const reportId = await addResult(await createJob('First'));
  await addResult(await createJob('Second'));
  const results = `SELECT Job.Name, CachedObjectInfo.ChangeStatus, ElementUriToId(Result.ElementUri1) FROM clash.Result
    JOIN clash.Report USING clash.ReportHasResults JOIN clash.Job USING clash.JobHasReport
    Inner JOIN TRV.CachedObjectInfo On Result.QxInstanceId = CachedObjectInfo.InstanceId
    AND Result.GetQxClassId()=CachedObjectInfo.ClassId WHERE Report.QxInstanceId IN (:p0,:p1)`;
  // Only p0 gets a value. The unbound p1 counts as null and matches nothing, so the second job's
  // report stays out.
  expect(await rows(results, { bindings: [{ name: 'p0', value: String(reportId), isInt64: true }] })).toEqual([
    ['First', null, host.engine.requireModel().ids[RED]],
  ]);
  const counts = `SELECT Report.QxInstanceId, COUNT(*) FROM clash.Report, clash.ReportHasResults
    WHERE Report.QxInstanceId = ReportHasResults.SourceQxInstanceId GROUP BY Report.QxInstanceId`;
  // The statement has one row for each of the two reports, and stepCount cuts it to the first.
  expect(await rows(counts, { stepCount: 1 })).toEqual([[reportId, 1]]);
  expect(await rows(counts, { stepCount: 0 })).toEqual([]);
});

// SQLite's own LIKE ignores case only for ASCII letters, so Ü and ü need extra care. Brackets,
// stars and question marks must count as plain characters. With Ü as the escape character, "Ü%"
// stands for a real percent sign, so only "50%" matches.
test.each([
  ['LIKE :text', '%über%', ['Überbau']],
  ['LIKE :text', 'ÜBER_AU', ['Überbau']],
  ['NOT LIKE :text', '%Ü[*?]%', ['Überbau', '50%']],
  ["LIKE :text ESCAPE 'Ü'", '%Ü%', ['50%']],
])('a bound text is compared in any case: %s, %s', async (comparison, value, expected) => {
  for (const name of ['Überbau', '50%', 'ü[*?]']) await createJob(name);
  const statement = `SELECT Name FROM clash.Job WHERE Name ${comparison}`;
  expect((await rows(statement, { bindings: [{ name: 'text', value }] }))?.flat()).toEqual(expected);
});

// Some statements hide a second one behind a semicolon in a text or a comment, some begin
// harmlessly and then write, and others name a class, a property or a relationship that does not
// fit.
test.each([
  'DELETE FROM Job',
  'SELECT 1; DELETE FROM Job',
  "SELECT ';' /* ; */; DELETE FROM element",
  'WITH one AS (SELECT 1) DELETE FROM Job',
  'SELECT * FROM (WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n) SELECT i FROM n)',
  'PRAGMA query_only = OFF',
  "/* SELECT */ ATTACH ':memory:' AS other",
  'SELECT 1 -- \n; DELETE FROM Job',
  'SELECT Nothing FROM clash.Job',
  'SELECT 1 FROM clash.Nothing',
  'SELECT 1 FROM clash.Job JOIN clash.Result USING clash.JobHasRules',
  "SELECT 'unclosed",
])('%s is refused, even when it is only to be checked', async (statement) => {
  // Tries both databases. With a stepCount of 0 no row is asked for, so the refusal has to come
  // from checking the statement and not from reading its rows.
  for (const shouldUsePyxDb of [false, true]) {
    await expect(rows(statement, { stepCount: 0, shouldUsePyxDb })).rejects.toThrow();
  }
});

test('statements select elements of the model', () => {
  const model = host.engine.requireModel();
  const elements = 'SELECT el.QxInstanceId, el.GetQxClassId() FROM pyx.SpatialElement el JOIN';
  const inModel = `${elements} pyx.Model model USING pyx.ModelContainsElements WHERE model.QxInstanceId IN`;
  const inCategory = `${elements} pyx.Category cat USING pyx.GeometricElement3dIsInCategory WHERE cat.QxInstanceId IN`;
  const related = 'SELECT b.QxInstanceId FROM Test.Cube a JOIN [Test].[Cube] AS b USING pyx.ElementOwnsChildElements';
  const cases: [string, number[]][] = [
    [`${inModel} (${model.models[0].id})`, [FLOOR]],
    [`${inModel} (1,2) UNION ${inCategory} (${model.categories[1].id})`, [SKID, RED, GREEN, BLUE]],
    ['SELECT QxInstanceId FROM Test.Cube WHERE weight >= 100', [GREEN, BLUE]],
    [related, [RED, GREEN]],
    [`${related} BACKWARD`, [SKID]],
    ['', []],
  ];
  for (const [statement, expected] of cases) expect(selectElements(model, statement).sort()).toEqual(expected);
});

// Labels that would change the statement if they were pasted in unescaped: quotes, comments,
// placeholders, and "$&", which has a meaning of its own in the replacement text of
// String.replace.
test.each(["O'Neil", "' OR 1=1 --", "x'); DELETE FROM element; --", '? :p FROM pyx.Model', '$&'])(
  'the statement of a search for %s finds just that',
  async (label) => {
    const builder = buildTestModel();
    const place = {
      classId: builder.class('Test', 'Cube'),
      model: builder.model('M'),
      category: builder.category('C'),
    };
    // The only element with this label, so a statement that matches too much or too little gives
    // another list.
    const id = builder.add({ ...place, label, parts: [box([0, 0, 0], [1, 1, 1], 0)] });
    await open(builder);
    const query = {
      Condition: { LogicalValue: 'And' },
      Operator: { LogicalValue: '=' },
      QxClass: { QxClassId: 0 },
      QxProperty: { QxPropertyName: ELEMENT_LABEL.name },
      PropertyValue: { Value: label },
    };
    const queryGroups = [{ queries: [query] }] as QueryGroupRecord[];
    const { QXSQL } = await ask('Tessivane.Query.ExecuteSearchForClash', { queryGroups });
    const model = host.engine.requireModel();
    // The search speaks of ids and the selection of indices, so the id is translated before the
    // two are compared.
    expect(selectElements(model, QXSQL)).toEqual([model.indexOf(id)]);
  },
);

// The reply contains the search with its unit written out. Feeding each reply into the next
// request imitates a stored search that is updated after the unit has changed.
test('a stored search keeps its lengths when it is updated after a change of units', async () => {
  await open(buildSample('plant'));
  const model = host.engine.requireModel();
  const { name } = model.properties().find(({ type, unit }) => type === 'double' && unit === 'm')!;
  const query = {
    Condition: { LogicalValue: 'And' },
    Operator: { LogicalValue: '>' },
    QxClass: { QxClassId: 0 },
    QxProperty: { QxPropertyName: name },
    PropertyValue: { Value: '2' },
  };
  let queryGroups = [{ queries: [query] }] as QueryGroupRecord[];
  const sets: number[][] = [];
  for (const unitCode of [2075, 2125, 1100]) {
    await ask('AppSettings.Message.OverrideUnitSystem', {
      'AppSettings.Message.OverrideUnitSystem': true,
      'AppSettings.Message.MasterUnits': unitCode,
      'AppSettings.Message.SubUnits': unitCode,
    });
    const reply = await ask('Tessivane.Query.ExecuteSearchForClash', { queryGroups });
    // Without this line the bare "2" would be read in a new unit each time and select other
    // elements.
    queryGroups = reply.queryGroups;
    sets.push(selectElements(model, reply.QXSQL));
  }
  expect(queryGroups[0].queries[0].PropertyValue.Value).toBe('2 m');
  // Makes sure that the comparison below is not one between empty lists.
  expect(sets[0]).not.toEqual([]);
  expect(sets).toEqual([sets[0], sets[0], sets[0]]);
});

test('distances are read and written in the chosen unit', async () => {
  const inUnit = (code: number) => ({ shouldOverrideUnitSystem: true, masterUnitOverride: code, subUnitOverride: 0 });
  const [millimetres, feet] = [inUnit(2125), inUnit(1100)];
  const parse = async (value: string, units = millimetres) =>
    (await ask('ClashDetection.Message.ParseDistanceString', { value, ...units })).value;
  expect(await ask('ClashDetection.Message.FormatDistanceString', { value: 0.025, ...millimetres })).toEqual({
    value: '25.0',
    unitLabel: 'mm',
  });
  // The unit at the end is the one of the field, and a unit typed with the number takes
  // precedence: "2.5cm mm" is 25 mm. Wide digits, a decimal comma and Cyrillic letters are read as
  // well. The second argument of expect names the failing text.
  for (const text of ['25 mm', '25. mm', '25,0 ', '２５ mm', '2.5cm mm', '0.025 m', '25 мм'])
    expect(await parse(text), text).toBeCloseTo(0.025);
  const names = ['18 inches', '1 foot 6 inches', '1.5 feet'];
  // All of these are 1.5 feet, or 18 * 0.0254 = 0.4572 metres. "1:6" means 1 foot 6 inches, and in
  // 1'-5 2/2" the fraction adds the sixth inch.
  for (const entry of ['1:6', `1' 6"`, `1'-5 2/2"`, '18"', '3/2', '.4572m', '45,72 cm', '1 ft 6 in', ...names])
    expect(await parse(`${entry} ft`, feet), entry).toBeCloseTo(0.4572, 6);
  // The comma may stand between thousands.
  await expect(parse('1,500 mm')).rejects.toThrow();
  // Refused instead of read in part: no number, an unknown unit or one that is no length, a
  // division by zero, and two numbers without a unit between them.
  for (const text of [
    ' mm',
    'abc mm',
    '1x mm',
    '50 c mm',
    '5 mmm mm',
    '12 kg mm',
    '1-2 mm',
    '1/0 mm',
    '1 2 mm',
    "' mm",
    "1'2' mm",
  ])
    await expect(parse(text)).rejects.toThrow();
});
