/*
 * Runs the shipped rule definitions, and a few written here as scripts, against the sample plant,
 * and checks which pairs of elements they keep out of the detection or accept afterwards. A test
 * turns rules into a RuleRun, whose errors land in a shared list, and then puts a fixed set of
 * named pairs to that run. Errors can come up while the run is built or while pairs are judged, so
 * they are compared last. The model is read once and shared, so nothing a test runs may change it.
 * The last tests also put paths and statements to the query engine directly.
 */
import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { definitionFiles } from '../../../assets/clashRules/definitionFiles';
import type { OpenModel } from '../../model/OpenModel';
import { readTestModel } from '../../model/testModel';
import { buildSample } from '../../samples/buildSample';
import { PLANTED_CLASHES } from '../../samples/plant/buildPlant';
import { queryModel } from '../qxsql/queryModel';
import { RuleRun } from './RuleRun';
import { describeRelatedItems } from './relatedItems';
import { joinPath, possibleRelationships } from './relationships';

let model: OpenModel;
/**
 * The log callback in `start` looks this variable up whenever it is called, so the fresh array of
 * each test receives the errors of that test's runs.
 */
let errors: string[];

beforeAll(async () => {
  model = await readTestModel(buildSample('plant'));
});
beforeEach(() => {
  errors = [];
});

/**
 * Expected lists must name pairs in the order of these keys, because `pairsWhere` goes through the
 * entries in turn. The first four depend on the order of PLANTED_CLASHES.
 */
const PAIRS = {
  column: PLANTED_CLASHES[0],
  tray: PLANTED_CLASHES[1],
  pole: PLANTED_CLASHES[2],
  box: PLANTED_CLASHES[3],
  /** Two lengths of one straight pipe, with a valve between them. */
  inLine: ['Pipe 100-UA-901-1', 'Pipe 100-UA-901-2'],
  joined: ['Pipe 100-UA-901-1', 'Flange 100-UA-901-1'],
  /** The motor drives the pump. */
  drive: ['Pump P-101A', 'Motor MP-101A'],
};

/**
 * Parameters are stored as JSON text, and the run has to parse them.
 */
const rule = (definition: string, parameters: object = {}) => ({
  definition,
  isActive: true,
  parameters: JSON.stringify(parameters),
});
/**
 * Keeps the messages of level error and drops the rest, so a line that merely informs doesn't fail
 * a test.
 */
const start = (rules: ReturnType<typeof rule>[], files = definitionFiles) =>
  new RuleRun(model, rules, (level, message) => level === 'error' && errors.push(message), files);
const indexOf = (label: string) => model.labels.indexOf(label);

/** The names of the pairs for which a test holds. It must give the same answer for both orders. */
function pairsWhere(holds: (a: number, b: number) => boolean): string[] {
  // A name adds one entry to the result and an empty array adds none, so this both filters and
  // maps.
  return Object.entries(PAIRS).flatMap(([name, labels]) => {
    const [a, b] = labels.map(indexOf);
    // An unknown label has the index -1. Without this check, a misspelt label would look like a
    // pair that the rule leaves alone.
    expect(Math.min(a, b), name).toBeGreaterThanOrEqual(0);
    expect(holds(b, a)).toBe(holds(a, b));
    return holds(a, b) ? name : [];
  });
}
const ignoredBy = (run: RuleRun) => pairsWhere((a, b) => run.ignoresPair(a, b));
/**
 * statusOf gives undefined for a pair that no rule has judged, which counts as not accepted here.
 */
const acceptedBy = (run: RuleRun) => pairsWhere((a, b) => run.statusOf(a, b) === 1);

const plantClass = (className: string) => ({ schemaName: 'ProcessPlant', className });
/**
 * The value may be left out for operators such as IS NOT NULL, which compare with nothing.
 */
const where = (relationshipPath: string, propertyName: string, operator: string, propertyValue: unknown = null) => ({
  relationshipPath,
  propertyName,
  operator,
  propertyValue,
});
const ANY = 'pyx:SpatialElement';
/**
 * A path is a class followed by steps of relationship, direction and class. Direction 0 follows
 * the relationship, 1 goes against it: the motor drives the pump, so the path from the pump to the
 * motor needs 1.
 */
const IN_CATEGORY = `${ANY}.pyx:GeometricElement3dIsInCategory:0:pyx:Category`;

describe('the shipped definitions', () => {
  // Each row gives a definition, its parameters and the pairs it must ignore. Some rows confirm
  // each other: SameModel and the path from an element up to its model and down again both find
  // inLine, joined and drive.
  test.each<[string, object, string[]]>([
    ['ItemTypeSuppressionRule', { first: plantClass('LightPole') }, ['pole']],
    ['BothItemTypesSuppressionRule', { first: plantClass('Pipe'), second: plantClass('Column') }, ['column']],
    ['PropertyValueSuppressionRule', { first: where('ProcessPlant:Pipe', 'Insulated', '=', 1) }, ['tray']],
    ['PropertyValueSuppressionRule', { first: where(IN_CATEGORY, 'Name', '=', 'Foundations') }, ['box']],
    [
      'BothPropertyValuesSuppressionRule',
      { first: where(ANY, 'Voltage', 'IS NOT NULL'), second: where(ANY, 'NominalSize', '>=', 250) },
      ['pole'],
    ],
    ['AnyCategory', { first: { value: 'cable%' } }, ['tray']],
    ['BothCategories', { first: { value: 'Steel%' }, second: { value: 'Pipes' } }, ['column']],
    ['SameCategory', {}, ['inLine', 'drive']],
    ['AnyModel', { first: { value: 'Electrical' } }, ['tray', 'pole', 'box']],
    ['BothModels', { first: { value: 'Electrical' }, second: { value: 'Piping' } }, ['tray', 'pole']],
    ['SameModel', {}, ['inLine', 'joined', 'drive']],
    [
      'RelatedItemsSuppressionRule',
      { path: { value: 'ProcessPlant:Pump.pyx:Drives:1:ProcessPlant:Motor' } },
      ['drive'],
    ],
    ['RelatedItemsSuppressionRule', { path: { value: 'ProcessPlant:Pump.pyx:Drives:0:ProcessPlant:Motor' } }, []],
    [
      'RelatedItemsSuppressionRule',
      { path: { value: `${ANY}.pyx:ModelContainsElements:1:pyx:Model.pyx:ModelContainsElements:0:${ANY}` } },
      ['inLine', 'joined', 'drive'],
    ],
    [
      'UnaryQxSqlSuppressionRule',
      { statement: { value: 'SELECT QxInstanceId FROM ProcessPlant.JunctionBox' } },
      ['box'],
    ],
    ['BinaryQxSqlSuppressionRule', { statement: { value: 'SELECT * FROM pyx.ConnectsTo' } }, ['joined']],
  ])('%s keeps the right pairs out of the detection', (name, parameters, expected) => {
    expect(ignoredBy(start([rule(name, parameters)]))).toEqual(expected);
    // A rule that failed would ignore nothing, so a row that expects no pairs proves something
    // only together with this check.
    expect(errors).toEqual([]);
  });

  test('equipment is not checked against its own pipelines', () => {
    const run = start([rule('EquipmentAndConnectedPipes')]);
    const pump = indexOf('Pump P-101A');
    // Collects the parents of everything the pump is not checked against. Many parts share a
    // pipeline, and the set keeps each parent once, so two entries remain for two pipelines.
    const lines = new Set(
      model.ids.flatMap((_, element) => (run.ignoresPair(pump, element) ? model.parents[element] : [])),
    );
    expect([...lines].map((line) => model.labels[line].split(' ')[0])).toEqual(['Pipeline', 'Pipeline']);
  });

  // The rows for = and != on this property are no complements. A pair in which an element has no
  // line number fits neither, so != accepts nothing.
  const lineNumber = { relationshipPath: ANY, propertyName: 'LineNumber' };
  const points = { value: 'AxisEndPoints' };

  // These rules judge clashes after the detection. They must ignore no pair beforehand, and show
  // their effect only in the status.
  test.each<[string, object, string[]]>([
    ['ComparePropertyValuesSuppressionRule', { property: lineNumber, operator: { value: '=' } }, ['inLine', 'joined']],
    ['ComparePropertyValuesSuppressionRule', { property: lineNumber, operator: { value: '!=' } }, []],
    [
      'ComparePropertyValuesSuppressionRule',
      { property: { relationshipPath: IN_CATEGORY, propertyName: 'Name' }, operator: { value: '!=' } },
      ['column', 'tray', 'pole', 'box', 'joined'],
    ],
    ['ConnectedByConnectPointsSuppressionRule', { points, tolerance: { value: 0.1 } }, ['joined']],
    ['ConnectPointsAreOnLineSuppressionRule', { points, tolerance: { value: 0.001 } }, ['inLine']],
  ])('%s accepts the right clashes', (name, parameters, expected) => {
    const run = start([rule(name, parameters)]);
    expect([ignoredBy(run), acceptedBy(run), errors]).toEqual([[], expected, []]);
  });

  // Each value would alter the statement or script if it were pasted in as plain text. It must
  // match nothing instead. Errors are not compared, because a row may be refused or may simply
  // find no element.
  test.each<[string, object]>([
    ['ItemTypeSuppressionRule', { first: plantClass('Valve] UNION SELECT id FROM [element') }],
    ['PropertyValueSuppressionRule', { first: where(ANY, 'Tag', "= 'x' OR 1 =", 1) }],
    ['PropertyValueSuppressionRule', { first: where(ANY, 'Tag] IS NULL OR [Tag', 'IS NOT NULL') }],
    ['PropertyValueSuppressionRule', { first: where(ANY, 'Tag', '=', "x' OR '1'='1") }],
    ['RelatedItemsSuppressionRule', { path: { value: `${ANY}] item0, [element` } }],
    ['AnyCategory', { first: { value: `'); globalThis.isBroken = true; ('` } }],
    ['UnaryQxSqlSuppressionRule', { statement: { value: 'DELETE FROM element' } }],
  ])('a stored parameter of %s cannot change what is run', (name, parameters) => {
    expect(ignoredBy(start([rule(name, parameters)]))).toEqual([]);
    // The pump must still be there after the DELETE row, as later tests use the same model.
    expect(model.findByLabel('Pump P-101A')).toHaveLength(1);
  });
});

test('a rule that fails is logged once and suppresses nothing, while the others go on', () => {
  // The status is set before the script throws, since `process` doesn't exist there. So this also
  // shows that a half-finished judgement is dropped.
  const source = `RuleDefinitions.Broken = { context: { postDetection: true }, process(clash) {
    clash.ResultStatus = ResultStatusEnum.Accepted;
    return process.exit();
  } };`;
  const rules = [
    rule('Broken'),
    rule('Unknown'),
    { ...rule('SameModel'), parameters: '{' },
    { ...rule('SameModel'), isActive: false },
    rule('UnaryQxSqlSuppressionRule', { statement: { value: 'SELECT nothing' } }),
    rule('ItemTypeSuppressionRule', { first: plantClass('LightPole') }),
  ];
  const run = start(rules, new Map([...definitionFiles, ['broken.js', source]]));
  expect([ignoredBy(run), acceptedBy(run)]).toEqual([['pole'], []]);
  // The order is that of the stages, not of the rules: the third rule's bad JSON is reported
  // before the second rule's lacking definition. The inactive rule logs nothing. Broken is asked
  // about seven pairs, three times each, but is logged once.
  expect(errors).toEqual(
    ['not JSON', 'no definition', 'statement', 'Broken failed'].map((text) => expect.stringContaining(text)),
  );
  // Globals of the rule scripts must not leak into the host.
  expect(globalThis).not.toHaveProperty('clashRuleManager');
});

// The second script makes the clash contain itself, which JSON cannot express. The third throws an
// object without a prototype, so turning it into a string would throw again.
test.each([
  ['gives a status that does not exist', 'clash.ResultStatus = 9; return true', 'status'],
  ['gives a status that is no data', 'clash.ResultStatus = clash; return true', 'circular'],
  ['throws what has no text', 'throw Object.create(null)', 'failed'],
  ['initializes no status', 'clash.ResultStatus = ResultStatusEnum.NotInitialized; return true', ''],
])('a clash stays open if the rule that judges it %s', (_, source, error) => {
  // The definition is frozen, so the run must manage without storing anything on it.
  const script = `RuleDefinitions.Odd = Object.freeze({ context: { postDetection: true }, process(clash) { ${source} } });`;
  const run = start([rule('Odd')], new Map([...definitionFiles, ['odd.js', script]]));
  // Stricter than `acceptedBy`: no status at all may come back, whichever it is.
  expect(pairsWhere((a, b) => run.statusOf(a, b) !== undefined)).toEqual([]);
  expect(errors).toEqual(error ? [expect.stringContaining(error)] : []);
});

test('the user is told of each rule that gives no filter, by its name', () => {
  const script = `
    RuleDefinitions.Empty = { process() {} };
    RuleDefinitions.Circular = { process(filter) { Object.assign(filter, { qxSql: 'SELECT 1', filter }); } };`;
  // Two rules share the definition Empty but have summaries of their own, Rule 1 and Rule 2. Each
  // must get its own message.
  const rules = ['Circular', 'Empty', 'Empty'].map((name, i) => ({ ...rule(name), summary: `Rule ${i}` }));
  // No pair is asked about, so the filters are made, and their failures logged, while the run is
  // built.
  start(rules, new Map([...definitionFiles, ['odd.js', script]]));
  expect(errors).toEqual(rules.map(({ summary }) => expect.stringContaining(`The rule "${summary}"`)));
});

test('rule scripts have the whole standard library of the language, and nothing of the host', () => {
  const script = `RuleHelper.LogError([parseFloat('1.5'), isNaN(NaN), typeof Symbol, typeof TypeError, typeof process].join());`;
  // This script is the only file and there are no rules, so RuleHelper comes from the run itself,
  // and files are run even if no rule needs them.
  start([], new Map([['library.js', script]]));
  expect(errors).toEqual(['1.5,true,function,function,undefined']);
});

test('what the user typed into a rule stays out of the log', () => {
  const lines: string[] = [];
  // Takes lines of every level, unlike `start`, since the typed text must appear in none of them.
  new RuleRun(model, [rule('AnyCategory', { first: { value: 'secret' } })], (_, message) => lines.push(message));
  expect(lines).toEqual(['Filters 1']);
});

test('every property that the pickers offer can be used in a rule', () => {
  const { ClassKeys, RelatedClassKeys, ClassInfoMap } = describeRelatedItems(model);
  // A class offers its own properties and those of its base classes, all reached by the path of
  // the offered class. Array properties are left out.
  const rules = [...ClassKeys, ...RelatedClassKeys].flatMap((key) => {
    const { RelationshipPath, BaseClassKeys } = ClassInfoMap[key];
    return [key, ...BaseClassKeys]
      .flatMap((each) => Object.values(ClassInfoMap[each].Properties))
      .filter(({ IsArray }) => !IsArray)
      .map(({ Name }) => rule('PropertyValueSuppressionRule', { first: where(RelationshipPath, Name, '=', 'none') }));
  });
  start(rules);
  // The count guards against an empty list, with which the test would pass without trying
  // anything.
  expect([rules.length > 100, errors]).toEqual([true, []]);
});

test.each(['ProcessPlant:Pump', 'ProcessPlant:Pipeline', 'pyx:Model'])(
  'every relationship offered for %s leads to elements, from either end',
  (root) => {
    const [schema, name] = root.split(':');
    const paths = possibleRelationships(model, schema, name).flatMap((step) =>
      step.otherEndClasses.map(
        (end) =>
          `${root}.pyx:${step.relationshipClassName}:${step.direction}:${end.otherEndClassSchemaName}:${end.otherEndClassName}`,
      ),
    );
    expect(paths.length).toBeGreaterThan(4);
    for (const path of paths) {
      // Counts the rows of the path joined from its root, then from its far end.
      const [forward, backward] = [false, true].map(
        (reverse) => queryModel(model, { qxSql: `SELECT count(*) ${joinPath(path, reverse).text}` })[0][0],
      );
      // Checks two things at once. Counts of 12 and 12 give [12, true] on both sides, while 0 and
      // 0 give [0, false] against [0, true] and fail.
      expect([forward, forward !== 0], path).toEqual([backward, true]);
    }
  },
);

test.each([
  'SELECT count(*) FROM pyx.Element a, pyx.Element b, pyx.Element c, pyx.Element d',
  'SELECT count(*) FROM element a, element b JOIN element c ON c.id <> a.id, propertyValue',
  'SELECT a.QxInstanceId FROM pyx.Element a, pyx.Element b, pyx.Element c WHERE a.ModelId + b.ModelId < c.QxClassId',
])('a statement that would run for hours is stopped: %s', (qxSql) => {
  // Each reading of the clock adds 100 ms, so the limit of 5 seconds is reached after about 50
  // readings, with hardly any real waiting.
  let now = 0;
  const clock = vi.spyOn(performance, 'now').mockImplementation(() => (now += 100));
  expect(() => queryModel(model, { qxSql })).toThrow('stopped after 5 seconds');
  clock.mockRestore();
  // The model must still answer after a statement was stopped. The real clock is back by now, so
  // this query isn't cut short.
  expect(queryModel(model, { qxSql: 'SELECT count(*) FROM pyx.Element' })).toEqual([[model.ids.length]]);
});
