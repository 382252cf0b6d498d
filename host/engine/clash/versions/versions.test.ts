/*
 * Opens small generated houses one after another in a single framework and checks which clash
 * jobs, results and comments carry over between files. The folder in a path stands for a version,
 * while the file name stays the same unless a test changes it. Jobs are added through the clash
 * workspace and then run and queried by messages, so the checks see what the page would get. The
 * framework keeps its storage between tests, so each test works under a file name of its own.
 */
import { beforeEach, expect, test } from 'vitest';
import type { QueryGroupRecord } from '../../../../src/app/search/query/QueryGroup';
import { askerOf } from '../../../../test/features/askEngine';
import { startFramework } from '../../../../test/startFramework';
import { box } from '../../model/geometry/parts';
import { ModelBuilder } from '../../model/ModelBuilder';
import { readTestModel } from '../../model/testModel';
import { jobFrom } from '../sampleJobs';

/**
 * A part without a weight, or with a weight of 0, gets no property values. `hasShape` counts as
 * true if it is left out, and a part without a shape cannot clash.
 */
interface Part {
  globalId: string;
  category: string;
  weight?: number;
  hasShape?: boolean;
}

/**
 * Shared by houses and by the file of another discipline below, so one equal `globalId` alone must
 * not make two files versions of each other.
 */
const SITE = { globalId: 'site', category: 'Site', hasShape: false };
const HOUSE: Part[] = [
  SITE,
  { globalId: 'wall', category: 'Walls', weight: 900 },
  { globalId: 'pipe', category: 'Pipes', weight: 20 },
  { globalId: 'lamp', category: 'Lamps', weight: 1 },
];
/** Its categories, classes and properties are counted in another order. */
const REVISED_HOUSE: Part[] = [{ globalId: 'door', category: 'Doors' }, ...[...HOUSE].reverse()];

const host = startFramework();
const ask = askerOf(host);
/**
 * Part of each default file name. It rises before each test, so that jobs stored by an earlier
 * test do not turn up in a later one.
 */
let houseCount = 0;

/** All elements are in one place, so each pair collides. */
function build(parts: Part[]): ModelBuilder {
  const builder = new ModelBuilder('House');
  const model = builder.model('House');
  for (const { globalId, category, weight, hasShape = true } of parts) {
    const group = { group: 'Design', type: 'double', unit: 'kg' } as const;
    // Adds a property that no element has a value for, so that the model knows more than `Weight`.
    if (!weight) builder.property({ ...group, label: 'Height' });
    const values = weight ? new Map([[builder.property({ ...group, label: 'Weight' }), weight]]) : undefined;
    const place = { model, category: builder.category(category), classId: builder.class('T', category) };
    builder.add({ ...place, label: globalId, globalId, values, parts: hasShape ? [box([0, 0, 0], [1, 1, 1], 0)] : [] });
  }
  return builder;
}

/**
 * The default name is worked out at each call, so two calls within one test differ only in the
 * folder: `/documents/v1/House 3.kelvra` and `/documents/v2/House 3.kelvra`.
 */
const pathIn = (folder: string, name = `House ${houseCount}`) => `/documents/${folder}/${name}.kelvra`;
const open = async (parts: Part[], srcPath: string) =>
  host.engine.open(await readTestModel(build(parts)), { srcPath, isSample: false });
const addJob = (name: string, a: string, b: string) =>
  host.clashes.use((workspace) =>
    workspace.store.add('Job', jobFrom({ name, setA: { categories: [a] }, setB: { categories: [b] } }, workspace)),
  );
const run = (jobId: number) => ask('ClashDetection.Message.ProcessClashJob', { jobId });
/**
 * Rows are flattened into one list, so a query for two columns gives their values in turn, row by
 * row.
 */
const list = async (qxSql: string) =>
  (await ask('ClashDetection.Message.ExecuteQxSql', { qxSql, stepCount: 99 }))?.rows?.flat();
const jobs = () => list('SELECT Name FROM clash.Job');

/** Finds the elements whose property is below the value. */
const queryFor = (QxPropertyName: string, Value: string) => ({
  Condition: { LogicalValue: 'And' },
  Operator: { LogicalValue: '<' },
  QxClass: { QxClassId: 0 },
  QxProperty: { QxPropertyName },
  PropertyValue: { Value },
});

/** As the job editor does. */
async function searchForSetB(jobId: number, queryGroups: QueryGroupRecord[]): Promise<void> {
  // The answer holds both the compiled statement and the query groups. Both are stored: the
  // statement is what runs, and the groups are what a version with another numbering compiles
  // again.
  const search = await ask('Tessivane.Query.ExecuteSearchForClash', { queryGroups });
  const criteria = { categoryIds: [], modelIds: [], search: search.QXSQL };
  const ExtendedData = JSON.stringify({ ...criteria, searchMetaData: JSON.stringify(search.queryGroups) });
  await ask('ClashDetection.Message.UpdateClashJob', {
    jobId,
    ElementSetB: { ExtendedData, ProjectQxSql: search.QXSQL },
  });
}

beforeEach(() => {
  houseCount++;
});

test('a revised file has the jobs of the former one, with their results, and its sets mean the same', async () => {
  await open(HOUSE, pathIn('v1'));
  const jobId = await addJob('Pipes', 'Walls', 'Pipes');
  // A query names a property by its `name`, which can differ from its label, so the name is looked
  // up in the open model.
  const weight = host.engine
    .requireModel()
    .properties()
    .find(({ label }) => label === 'Weight')!;
  const lightJob = await addJob('Light things', 'Walls', 'Lamps');
  // Of the weights 900, 20 and 1, only that of the lamp is below 5, so set B is the lamp alone.
  await searchForSetB(lightJob, [{ queries: [queryFor(weight.name, '5')] }] as QueryGroupRecord[]);
  // Scripts that store a statement without criteria have to see to its ids themselves.
  const oddJob = await addJob('Odd', 'Walls', 'Lamps');
  // `{` is not valid JSON, so the criteria are read as empty and the set must keep its statement
  // as it is.
  const odd = { ExtendedData: '{', ProjectQxSql: 'SELECT 1' };
  await ask('ClashDetection.Message.UpdateClashJob', { jobId: oddJob, ElementSetA: odd });
  await run(jobId);
  const [result] = await host.clashes.use(({ store }) => store.list('Result'));
  await host.clashes.use(({ store }) => store.add('Comment', { IssueId: result.QxInstanceId, Text: 'Move it' }));

  // Goes to the revised house, back and forth again, so that sets are translated in both
  // directions and from sets that were already translated.
  for (const [parts, folder] of [
    [REVISED_HOUSE, 'v2'] as const,
    [HOUSE, 'v1'] as const,
    [REVISED_HOUSE, 'v2'] as const,
  ]) {
    await open(parts, pathIn(folder));
    expect(await jobs()).toEqual(['Pipes', 'Light things', 'Odd']);
    const stored = await list(`SELECT ElementSetA.ExtendedData, ElementSetA.QxSql FROM clash.Job WHERE Name = 'Odd'`);
    // The query lists its columns in the order of the members of `odd`.
    expect(stored).toEqual(Object.values(odd));
    for (const id of [jobId, lightJob]) expect(await run(id)).toEqual({ statusCode: 0, resultCount: 1 });
    expect(await list('SELECT Name FROM clash.Result')).toEqual(['wall / pipe', 'wall / lamp']);
    // The comment was added before the first change of version, so it has to outlast each new run
    // of its job.
    expect(await list('SELECT Text FROM issue.Comment')).toEqual(['Move it']);
  }
});

test('a search and a rule test the same properties in each version, although files number like-named ones anew', async () => {
  const openWith = async (groups: string[], folder: string) => {
    const builder = new ModelBuilder('House');
    const model = builder.model('House');
    // The order of the groups decides the names: the first property is `Width` and the second
    // `Width_2`.
    const widths = groups.map((group) => builder.property({ group, label: 'Width', type: 'double', unit: '' }));
    for (const [label, inside, outside] of [
      ['wall', 9, 9],
      ['pipe', 9, 2],
      ['lamp', 3, 2],
      ['duct', 2, 9],
    ] as const) {
      const values = new Map(widths.map((id, i) => [id, groups[i] === 'Inside' ? inside : outside]));
      const category = builder.category(label === 'wall' ? 'Walls' : 'Others');
      const parts = [box([0, 0, 0], [1, 1, 1], 0)];
      builder.add({ model, category, classId: builder.class('T', 'Part'), label, globalId: label, values, parts });
    }
    await host.engine.open(await readTestModel(builder), { srcPath: pathIn(folder), isSample: false });
  };
  await openWith(['Inside', 'Outside'], 'v1');
  const jobId = await addJob('Narrow things', 'Walls', 'Others');
  // In the first version `Width_2` is the outside width. Below 5 are the pipe and the lamp, both
  // with 2. Taken literally in the second version, the name would mean the inside width and find
  // the lamp with 3 and the duct with 2.
  const queryGroups = [{ queries: [queryFor('Width_2', '5')] }] as QueryGroupRecord[];
  await searchForSetB(jobId, queryGroups);
  // `Width` is the inside width here, and only the lamp has 3, so the rule suppresses the clash of
  // wall and lamp.
  const first = { relationshipPath: 'pyx:SpatialElement', propertyName: 'Width', operator: '=', propertyValue: 3 };
  const rule = { definition: 'PropertyValueSuppressionRule', isActive: true, parameters: { first }, summary: '' };
  await ask('ClashDetection.Message.InsertClashRule', { rule, jobId });
  for (const [groups, folder] of [
    [['Inside', 'Outside'], 'v1'] as const,
    [['Outside', 'Inside'], 'v2'] as const,
    [['Outside'], 'v3'] as const,
  ]) {
    await openWith([...groups], folder);
    await run(jobId);
    // The last version lacks the property of the rule.
    const found = groups.length > 1 ? ['wall / pipe'] : ['wall / pipe', 'wall / lamp'];
    // In the last version the outside width is called `Width`, and the search follows it there.
    // The rule's inside width is missing and its name is taken, so it becomes `Width_`, which
    // matches nothing, and the lamp's clash is no longer suppressed.
    expect(await list('SELECT Name FROM clash.Result')).toEqual(found);
  }
});

// Each case changes one thing about the second file. What it leaves out falls back to the same
// house, the same file name and project A.
test.each<[string, boolean, { parts?: Part[]; name?: string; project?: string }]>([
  ['a later version', true, { parts: REVISED_HOUSE }],
  [
    'another house of this name',
    false,
    { parts: HOUSE.map((part) => ({ ...part, globalId: `other ${part.globalId}` })) },
  ],
  ['another discipline on the same site', false, { parts: [SITE, { globalId: 'duct', category: 'Ducts' }] }],
  ['a file with another name', false, { name: 'Garage' }],
  ['a copy in another project', false, { project: 'B' }],
])('%s shares the jobs: %s', async (_, isShared, { parts = HOUSE, name, project = 'A' }) => {
  const place = async (srcPath: string, projectId: string) =>
    host.models.library.save({ srcPath, name: 'House', creationDate: 0, fileSize: 0, projectId });
  // Both files are in the library with their projects before either is opened.
  await place(pathIn('v1'), 'A');
  await place(pathIn('v2', name), project);
  await open(HOUSE, pathIn('v1'));
  await addJob('Pipes', 'Walls', 'Pipes');
  await open(parts, pathIn('v2', name));
  expect(await jobs()).toEqual(isShared ? ['Pipes'] : []);
});

// Builds the old state by running a job in each file, taking the stored rows out and putting them
// back without origins.
test.each([
  ['', false],
  [', also if the former file is deleted', true],
])('jobs that an older version of the app has stored for each file are brought together%s', async (_, isDeleted) => {
  const name = `House ${houseCount}.kelvra`;
  const paths: string[] = [];
  const stored: [path: string, key: string, row: object][] = [];
  const rowsAt = (path: string) => host.storage.collection<{ fields: object }>(`clashRows:${path}`);
  for (const [i, parts] of [HOUSE, REVISED_HOUSE].entries()) {
    const path = await host.models.importFile(name, new Uint8Array(await build(parts).write()));
    await host.models.open(path);
    await run(await addJob(`Job ${i}`, 'Walls', 'Pipes'));
    await host.clashes.use(({ store }) => {
      const [{ QxInstanceId: IssueId }] = store.list('Result');
      return store.add('Comment', { IssueId, Text: `Of job ${i}` });
    });
    paths.push(path);
    // As it was stored then: apart, and without the names of what the sets were made of.
    for (const [key, row] of await rowsAt(path).entries()) {
      const fields = { ...row.fields, ElementSetA_Origin: undefined, ElementSetB_Origin: undefined };
      stored.push([path, key, { ...row, fields }]);
      await rowsAt(path).delete(key);
    }
    // Whatever the first file has left under the shared name is gone before the second one is
    // opened.
    await host.storage.collection('clashVersions').delete(name);
  }
  // The rows return only after both files have been handled, so that the second file cannot pick
  // up the first one's job too early.
  for (const [path, key, row] of stored) await host.storage.collection(`clashRows:${path}`).put(key, row);
  host.engine.close();
  if (isDeleted) await host.models.delete(paths[0]);
  await host.models.open(paths[1]);
  expect((await jobs())?.sort()).toEqual(['Job 0', 'Job 1']);
  for (const id of (await list('SELECT QxInstanceId FROM clash.Job')) as number[])
    expect(await run(id)).toEqual({ statusCode: 0, resultCount: 1 });
  expect(await list('SELECT Name FROM clash.Result')).toEqual(['wall / pipe', 'wall / pipe']);
  const comments =
    'SELECT JobName, Text FROM clash.Result JOIN issue.Comment USING issue.IssueCommentRel ORDER BY Text';
  // Two columns in turn: each comment still belongs to the result of its own job.
  expect(await list(comments)).toEqual(['Job 0', 'Of job 0', 'Job 1', 'Of job 1']);
  // The rows have moved away from the key of the single file.
  expect((await rowsAt(paths[1]).entries()).length).toBe(0);
  if (isDeleted) return;
  await host.models.open(paths[0]);
  expect((await jobs())?.length).toBe(2);
});

test('a new version of a model with very many clashes is known to have them before they are read', async () => {
  await open(HOUSE, pathIn('v1'));
  const add = (_: unknown, i: number) => ({ kind: 'add', table: 'Result', id: i + 1, fields: {} }) as const;
  await host.clashes.use(({ store }) => store.write(Array.from({ length: 20_000 }, add)));
  await open(REVISED_HOUSE, pathIn('v2'));
  // Read straight after opening, with no access to the store in between that could have loaded the
  // 20,000 rows.
  expect(host.clashes.hasManyResults).toBe(true);
  // Another file name is no version of the house, so the flag must fall back to false.
  await open(HOUSE, pathIn('v1', 'Garage'));
  expect(host.clashes.hasManyResults).toBe(false);
});
