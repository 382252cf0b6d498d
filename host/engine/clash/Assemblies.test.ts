/*
 * Builds one small house and runs clash detection on it to show how assemblies behave. Sets are
 * chosen by category through a query, turned into elements by `elementsOfSet`, and given to
 * `detectClashes`, whose reports become pairs of labels. The tables vary the sets and the
 * suppression rules, while the model is read once and shared by all tests.
 */
import { beforeAll, expect, test } from 'vitest';
import { definitionFiles } from '../../assets/clashRules/definitionFiles';
import type { Part } from '../model/geometry/packGeometry';
import { box } from '../model/geometry/parts';
import { ModelBuilder } from '../model/ModelBuilder';
import type { OpenModel } from '../model/OpenModel';
import { readTestModel } from '../model/testModel';
import { elementsOfSet } from './elementsOfSet';
import type { DetectionReport } from './runs/DetectionReport';
import { detectClashes } from './runs/detectClashes';

let model: OpenModel;

/**
 * Two roofs on one storey, which consist of panels and rafters that all overlap. Each has a dormer with a window in the
 * panel, and a pipe goes through the first.
 */
beforeAll(async () => {
  const builder = new ModelBuilder('House');
  const add = (type: string, label: string, parent?: string, parts: Part[] = []) => {
    // Only the storey's class gets `IfcSpatialElement`, one of the places whose contents
    // `Assemblies` does not count as parts.
    const classId = builder.class('IFC', `Ifc${type}`, type, type === 'BuildingStorey' ? ['IfcSpatialElement'] : []);
    const category = builder.category(type);
    return builder.add({ label, classId, model: builder.model('House'), category, parent, parts });
  };
  const storey = add('BuildingStorey', 'Storey');
  for (const [name, x] of [
    ['1', 0],
    ['2', 4.9],
  ] as const) {
    const roof = add('Roof', `Roof ${name}`, storey);
    // Panel 1 reaches from x = 0 to 5 and panel 2 from 4.9 to 9.9, so they overlap by 0.1, far
    // more than the touching tolerance of 0.002.
    add('Panel', `Panel ${name}`, roof, [box([x, 0, 0], [x + 5, 5, 0.2], 0)]);
    add('Rafter', `Rafter ${name}`, roof, [box([x + 1, 0, 0.1], [x + 1.2, 5, 0.4], 0)]);
    // The inner call adds the dormer first, since the window needs its id as parent. The dormer
    // has no shape of its own, and its window lies two levels below the roof.
    add('Window', `Window ${name}`, add('Dormer', `Dormer ${name}`, roof), [box([x + 2, 1, 0.1], [x + 2.5, 2, 1], 0)]);
  }
  // At x = 3 to 3.1 the pipe meets panel 1 alone: window 1 ends at 2.5, and panel 2 begins at 4.9.
  add('Pipe', 'Pipe', storey, [box([3, 3, -1], [3.1, 3.1, 1], 0)]);
  model = await readTestModel(builder);
});

const selectCategories = (...names: string[]) => {
  const ids = model.categories.filter(({ name }) => names.includes(name)).map(({ id }) => id);
  return `SELECT QxInstanceId FROM pyx.SpatialElement WHERE CategoryId IN (${ids})`;
};

/** A set without another one to check it against is checked against itself. */
async function clashesOf(setA: string[], setB: string[], rule?: [definition: string, parameters: object]) {
  const [elementsA, elementsB] = [setA, setB].map((names) => elementsOfSet(model, selectCategories(...names)));
  const found: string[] = [];
  const report = (reported: DetectionReport) => {
    if (!('clashes' in reported)) return;
    for (const { first, second } of reported.clashes) found.push(`${model.labels[first]} / ${model.labels[second]}`);
  };
  const [definition = '', parameters] = rule ?? [];
  const job = {
    setA: { elements: elementsA, selfCheck: setB.length === 0, clearance: 0 },
    setB: { elements: elementsB, selfCheck: false, clearance: 0 },
    touchingTolerance: 0.002,
    suppressTouching: true,
    rules: rule ? [{ definition, isActive: true, parameters: JSON.stringify(parameters) }] : [],
    definitionFiles,
  };
  await detectClashes(model, job, { report, step() {}, pause() {} });
  return found;
}

const ifcClass = (className: string) => ({ schemaName: 'IFC', className });
/**
 * The query names roofs, while the clash is found on a panel, so the rule can only match through
 * the panel's assembly.
 */
const pairs = { value: 'SELECT a.QxInstanceId, b.QxInstanceId FROM IFC.IfcRoof a, IFC.IfcPipe b' };

// In the fourth case panel 1 is there for roof 1, but window 1 for dormer 1, which was chosen too.
// They stand for two different choices, so they may clash.
test.each<[string, string[], string[], string[]]>([
  ['An assembly clashes where its parts do', ['Roof'], ['Pipe'], ['Panel 1 / Pipe']],
  ['The parts of an assembly are not checked against each other', ['Roof'], [], ['Panel 1 / Panel 2']],
  [
    'Parts that were chosen are',
    ['Panel', 'Rafter'],
    [],
    ['Panel 1 / Rafter 1', 'Panel 1 / Panel 2', 'Panel 2 / Rafter 2'],
  ],
  [
    'An assembly is checked against the rest of the one that it is a part of',
    ['Roof'],
    ['Dormer'],
    ['Panel 1 / Window 1', 'Panel 2 / Window 2'],
  ],
  ['A storey brings in nothing', ['BuildingStorey'], ['Pipe'], []],
])('%s', async (_, setA, setB, expected) => {
  // `toEqual` also compares the order, so a change in the order of reported clashes fails here.
  expect(await clashesOf(setA, setB)).toEqual(expected);
});

// The storey is the counterexample: the way up from a panel ends at its roof, so a rule about
// storeys leaves the clash.
test.each<[string, object, boolean]>([
  ['ItemTypeSuppressionRule', { first: ifcClass('IfcRoof') }, true],
  ['ItemTypeSuppressionRule', { first: ifcClass('IfcBuildingStorey') }, false],
  ['BothItemTypesSuppressionRule', { first: ifcClass('IfcPipe'), second: ifcClass('IfcRoof') }, true],
  ['AnyCategory', { first: { value: 'Roof' } }, true],
  ['BinaryQxSqlSuppressionRule', { statement: pairs }, true],
])('%s applies to the parts of an assembly: %j', async (definition, parameters, isSuppressed) => {
  const found = await clashesOf(['Panel'], ['Pipe'], [definition, parameters]);
  expect(found).toEqual(isSuppressed ? [] : ['Panel 1 / Pipe']);
});

test('A set that has only storeys is empty, so that its job does not end without a clash', () => {
  expect(elementsOfSet(model, selectCategories('BuildingStorey'))).toEqual([]);
  // Three is the number of chosen elements, a storey and two roofs. With all their parts, the
  // roofs alone would make ten.
  expect(elementsOfSet(model, selectCategories('BuildingStorey', 'Roof'))).toHaveLength(3);
});

test('Elements are not related because one assembly is to itself', async () => {
  const category = 'pyx:GeometricElement3dIsInCategory';
  // The path leads from an element to its category and back to the elements in it. Panel 1 and
  // rafter 1 differ in category but share roof 1, which this path relates to itself. If that
  // counted, both clashes would be suppressed.
  const path = `pyx:SpatialElement.${category}:0:pyx:Category.${category}:1:pyx:SpatialElement`;
  const found = await clashesOf(['Panel'], ['Rafter'], ['RelatedItemsSuppressionRule', { path: { value: path } }]);
  expect(found).toEqual(['Panel 1 / Rafter 1', 'Panel 2 / Rafter 2']);
});
