/*
 * Checks which differences between two versions count as changes and which do not. The tests
 * mostly build two models from one small model or from rows of walls, alter one and run the real
 * comparison. They then look at the labels of changed elements, the counts and the boxes of the
 * ghosts. The first builder given to the helper is the open version, so labels come from it and a
 * shift leads from it to the other.
 */
import { expect, test } from 'vitest';
import { IfcWriter } from '../../../test/data/IfcWriter';
import { moveMatrix } from '../ifc/geometry/places';
import { readIfc, readIfcFiles } from '../ifc/readIfc';
import { box } from '../model/geometry/parts';
import type { ModelBuilder } from '../model/ModelBuilder';
import { buildTestModel, readTestModel } from '../model/testModel';
import { buildSample } from '../samples/buildSample';
import { Comparison } from './Comparison';
import { compareVersions } from './compareVersions';

/**
 * Runs the generator to its end without pauses. The open version counts as the newer one when the
 * dates are equal, which decides what is called added and what deleted.
 */
async function compare(openBuilder: ModelBuilder, otherBuilder: ModelBuilder) {
  const [open, other] = await Promise.all([openBuilder, otherBuilder].map(readTestModel));
  const steps = compareVersions(open, other);
  let step = steps.next();
  while (!step.done) step = steps.next();
  const differences = step.value;
  const labelsWith = (change: 'hasOtherData' | 'hasOtherGeometry') =>
    differences.matches.filter((match) => match[change]).map(({ first }) => open.labels[first]);
  const comparison = new Comparison(
    open,
    other,
    differences,
    'Other',
    open.facts.creationDate >= other.facts.creationDate,
  );
  const [otherData, otherGeometry] = [labelsWith('hasOtherData'), labelsWith('hasOtherGeometry')];
  return { comparison, shift: differences.shift, otherData, otherGeometry };
}

interface Wall {
  /** In millimetres. */
  x: number;
  properties?: Record<string, string>;
}

/** Each wall's name is its global id. */
function readWalls(walls: Record<string, Wall>): Promise<ModelBuilder> {
  const ifc = new IfcWriter('IFC4', 'mm', [500_000_000, 0, 0]);
  for (const [name, { x, properties = {} }] of Object.entries(walls)) {
    const wall = ifc.element('IFCWALL', name, [x, 0, 0], ifc.body(ifc.block([1000, 200, 3000])));
    const values = Object.entries(properties).map(
      ([key, value]) => `IFCPROPERTYSINGLEVALUE('${key}',$,IFCLABEL('${value}'),$)`,
    );
    if (values.length > 0) ifc.define(wall, ifc.propertySet('Common', values));
  }
  // Puts the quoted name in place of the numeric id, so '12',$,'Kept' becomes 'Kept',$,'Kept'. In
  // the replacement, $$ is a plain dollar sign. A name with a space does not match and keeps its
  // numeric id.
  const text = new TextDecoder().decode(ifc.finish()).replace(/IFCWALL\('\d+',\$,('\w+')/g, 'IFCWALL($1,$$,$1');
  return readIfc(new TextEncoder().encode(text), 'Walls', () => {});
}

test('finds the changes of the revised plant, whichever version is open', async () => {
  const [plant, revised] = [buildSample('plant'), buildSample('plantRevised')];
  const { comparison, otherData, otherGeometry } = await compare(revised, plant);
  expect(otherGeometry).toEqual([expect.stringContaining('LP-10'), expect.stringContaining('V-307')]);
  expect(otherData.map((label) => label.split(' ').at(-1))).toEqual([
    'P-103A',
    'MP-103A',
    'P-103B',
    'MP-103B',
    'V-307',
  ]);
  // V-307 has changed in both ways, so five and two labels make six modified elements, not seven.
  expect(comparison.counts).toMatchObject({ deleted: 2, modified: 6 });
  expect((await compare(plant, revised)).comparison.counts).toEqual(comparison.counts);
}, 30_000);

// Kept has its properties in another order, Moved is off by 1 mm, and Changed has another value.
// Drawn and Drawn anew differ in id and name but stand in the same place, so they are a pair with
// other data.
test('imported versions may differ in their order, their property numbers and their zero', async () => {
  const earlier = await readWalls({
    Kept: { x: 0, properties: { Fire: 'F90', Finish: 'Paint' } },
    Moved: { x: 2000 },
    Changed: { x: 4000, properties: { Fire: 'F30' } },
    Gone: { x: 6000 },
    Drawn: { x: 8000 },
  });
  const later = await readWalls({
    New: { x: 90_000, properties: { Finish: 'Tiles' } },
    Newer: { x: 92_000 },
    Newest: { x: 94_000 },
    'Drawn anew': { x: 8000 },
    Changed: { x: 4000, properties: { Fire: 'F60' } },
    Moved: { x: 2001 },
    Kept: { x: 0, properties: { Finish: 'Paint', Fire: 'F90' } },
  });
  expect(later.facts.origin).not.toEqual(earlier.facts.origin);
  const { comparison, otherData, otherGeometry } = await compare(later, earlier);
  expect([otherData, otherGeometry]).toEqual([['Drawn anew', 'Changed'], ['Moved']]);
  expect(comparison.counts).toMatchObject({ added: 3, deleted: 1 });
  // Elements that only the other version has come first among the ghosts, so this is the left side
  // of Gone, 6 m beyond 500,000 m. Ghosts are placed relative to the open version's origin, hence
  // the sum below.
  const [leftOfGone] = comparison.paint.ghosts!.geometry.boxes;
  expect(leftOfGone + later.facts.origin[0]).toBeCloseTo(500_006);
}, 30_000);

// Each row alters the second of two equal models and lists the labels whose data then counts as
// changed. A weight of 100,000 g or 100.000000004 kg passes for 100 kg, but 100.00001 kg does not.
// Renaming the skid changes the skid alone, not the elements below it.
test.each<[string, (builder: ModelBuilder) => void, string[]]>([
  ['the last digits of a number', (builder) => setWeight(builder, 100.000000004, 'kg'), []],
  ['another unit', (builder) => setWeight(builder, 100_000, 'g'), []],
  ['the eighth digit of a number', (builder) => setWeight(builder, 100.00001, 'kg'), ['Green']],
  ['a value that stands for none', (builder) => builder.elements[GREEN].values!.set(typeOf(builder), 'NOTDEFINED'), []],
  ['an empty text', (builder) => builder.elements[GREEN].values!.set(typeOf(builder), ''), []],
  ['a value', (builder) => builder.elements[GREEN].values!.set(typeOf(builder), 'Valve'), ['Green']],
  ['the class of the standard case', (builder) => setClass(builder, 'CubeStandardCase'), []],
  ['another class', (builder) => setClass(builder, 'Ball'), ['Green']],
  ['an attribute that an older schema has', (builder) => setAttribute(builder, 'CompositionType', 'ELEMENT'), []],
  [
    'another parent',
    (builder) => Object.assign(builder.elements[GREEN], { parent: builder.elements[0].id }),
    ['Green'],
  ],
  ['the name of its parent', (builder) => Object.assign(builder.elements[SKID], { label: 'Frame' }), ['Skid']],
  ['a system', (builder) => builder.relate('Groups', builder.elements[SKID].id, builder.elements[GREEN].id), ['Green']],
])('compares the data of an element that differs in %s', async (_, change, changed) => {
  const builder = buildTestModel();
  change(builder);
  expect((await compare(buildTestModel(), builder)).otherData).toEqual(changed);
});

/**
 * Places in the element list of the test model. The rows above use them inside functions, which
 * run after this line.
 */
const [SKID, GREEN, BLUE] = [1, 3, 4];
const typeOf = (builder: ModelBuilder) =>
  builder.property({ group: 'Design', label: 'Type', type: 'string', unit: '' });

function setWeight(builder: ModelBuilder, weight: number, unit: string): void {
  const property = builder.property({ group: 'Design', label: 'Weight', type: 'double', unit });
  builder.elements[GREEN].values = new Map([[property, weight]]);
}

function setAttribute(builder: ModelBuilder, label: string, value: string): void {
  const property = builder.property({ group: 'Attributes', label, type: 'string', unit: '' });
  builder.elements[GREEN].values!.set(property, value);
}

function setClass(builder: ModelBuilder, name: string, element = GREEN): void {
  builder.elements[element].classId = builder.class('Test', name);
}

// This needs the two names to be taken for one attribute. By name alone, each side would lack one
// that the other has.
test('attributes keep their values under the names of a newer schema', async () => {
  const [first, second] = [buildTestModel(), buildTestModel()];
  setAttribute(first, 'ShapeType', 'STRAIGHT');
  setAttribute(second, 'PredefinedType', 'STRAIGHT');
  expect((await compare(first, second)).otherData).toEqual([]);
});

// The more exact class and the further attribute are excused only once the schemas differ, so the
// same pair is compared before and after the second becomes IFC4. A description is a change even
// then.
test('a newer schema may have a more exact class and further attributes', async () => {
  const [first, second] = [buildTestModel(), buildTestModel()];
  second.elements[GREEN].classId = second.class('Test', 'Die', 'Die', ['Cube']);
  setAttribute(second, 'PredefinedType', 'SOLID');
  expect((await compare(first, second)).otherData).toEqual(['Green']);
  second.facts.schemas = ['IFC4'];
  expect((await compare(first, second)).otherData).toEqual([]);
  setAttribute(second, 'Description', 'Heavy');
  expect((await compare(first, second)).otherData).toEqual(['Green']);
});

test('nameless elements keep their data when their lines have other numbers', async () => {
  const [first, second] = [buildTestModel(), buildTestModel()];
  first.elements[GREEN].label = 'Cubes #45';
  second.elements[GREEN].label = 'Cubes #46';
  expect((await compare(first, second)).otherData).toEqual([]);
});

test('a shift that nearly all elements share is no change of theirs, and their former shapes follow it', async () => {
  const names = ['A', 'B', 'C', 'D', 'E', 'F', 'G', 'H'];
  const wallsFrom = (start: number, step = 2000) =>
    readWalls(Object.fromEntries(names.map((name, i) => [name, { x: start + i * step }])));
  const moved = await compare(await wallsFrom(0), await wallsFrom(5_000_000));
  expect([moved.otherGeometry, moved.shift?.map(Math.round)]).toEqual([[], [5000, 0, 0]]);
  // With steps of 2001 mm each wall is off by another distance, from 0 for A to 7 mm for H. No
  // shift is shared, so all but A have changed.
  expect((await compare(await wallsFrom(0), await wallsFrom(0, 2001))).otherGeometry).toEqual(names.slice(1));

  const single = await readWalls({ A: { x: 0 } });
  // A is the one pair, and its shift of 5000 m holds for the ghosts too. B, the first ghost,
  // stands 5002 m along in its own version and is shown at 2 m.
  const { comparison } = await compare(single, await wallsFrom(5_000_000));
  expect(comparison.paint.ghosts!.geometry.boxes[0] + single.facts.origin[0]).toBeCloseTo(500_002);
});

test('a turn that all elements share is no change of theirs, and deleted ones follow it', async () => {
  const [open, other] = [buildTestModel(), buildTestModel()];
  other.add({ ...other.elements[BLUE], globalId: 'Old', parts: [box([4, 2, 0], [5, 3, 1], 0xffff00ff)] });
  // The extra element Old is moved along with the rest. Its ghost has to come back to the corner
  // at 4, 2 where its box was built.
  for (const part of other.elements.flatMap(({ parts = [] }) => parts)) {
    const matrix = Array.from(part.matrix);
    moveMatrix(matrix, { turn: 2, shift: [7, 8, 0] });
    Object.assign(part, { matrix });
  }
  const { comparison, otherGeometry } = await compare(open, other);
  expect(otherGeometry).toEqual([]);
  const [x, y] = comparison.paint.ghosts!.geometry.boxes;
  expect([x, y]).toEqual([expect.closeTo(4, 4), expect.closeTo(2, 4)]);
});

test('two of three walls that have changed places are no turn of all', async () => {
  const [earlier, later] = [
    { A: 0, B: 2000, C: 4000 },
    { A: 4000, B: 2000, C: 0 },
  ].map((places) => readWalls(Object.fromEntries(Object.entries(places).map(([name, x]) => [name, { x }]))));
  // By place alone this would fit a half turn about B, yet A and C have to be listed as changed.
  expect((await compare(await earlier, await later)).otherGeometry).toEqual(['A', 'C']);
});

test('elements that share a global id are paired by what they are', async () => {
  const [first, second] = [buildTestModel(), buildTestModel()];
  for (const element of [...first.elements, ...second.elements]) element.globalId = 'Same';
  // Leaves the first model with one element more. With equal dates the open version is the newer
  // one, so that element counts as added.
  second.elements.splice(2, 1);
  const { comparison, otherData } = await compare(first, second);
  expect(comparison.counts).toEqual({ added: 1, deleted: 0, modified: 0, unchanged: 4 });
  expect(otherData).toEqual([]);
});

// BLUE has a new id in the second model, so the id cannot pair it. Two equal candidates leave it
// unpaired, as neither can be told from the other. In the last row BLUE still finds its twin, and
// the skid, which has no shape to go by, accounts for both counts.
test.each<[string, (second: ModelBuilder) => void, { added: number; deleted: number }]>([
  ['in the same place is the same', () => {}, { added: 0, deleted: 0 }],
  [
    'in another place is another',
    ({ elements }) => Object.assign(elements[BLUE], { parts: [box([2.51, -0.5, 0], [3.51, 0.5, 1], 0x0000ffff)] }),
    { added: 1, deleted: 1 },
  ],
  ['as another class is another', (second) => setClass(second, 'Ball', BLUE), { added: 1, deleted: 1 }],
  [
    'twice may be either',
    (second) => second.add({ ...second.elements[BLUE], globalId: 'Newest' }),
    { added: 2, deleted: 1 },
  ],
  [
    'without a shape is another',
    ({ elements }) => Object.assign(elements[SKID], { globalId: 'New skid' }),
    { added: 1, deleted: 1 },
  ],
])('an element that was drawn anew %s', async (_, change, counts) => {
  const [first, second] = [buildTestModel(), buildTestModel()];
  second.elements[BLUE].globalId = 'New';
  // Keeps the second model the newer one in both directions. With equal dates, added and deleted
  // would swap with the open version.
  second.facts.creationDate = 1;
  change(second);
  expect((await compare(second, first)).comparison.counts).toMatchObject(counts);
  expect((await compare(first, second)).comparison.counts).toMatchObject(counts);
});

test('shared storeys stay the same when the file of another discipline comes first', async () => {
  const discipline = ([name, building]: string[]) => {
    const ifc = new IfcWriter();
    ifc.element('IFCBEAM', name, [0, 0, 0], ifc.body(ifc.block([1000, 200, 300])));
    const text = new TextDecoder().decode(ifc.finish()).replace("'Building'", building);
    // Ids that begin with ten zeros get the file's name in front, so the two files share none of
    // them.
    return { name, content: new Blob([text.replace(/\('(?=0{10})/g, `('${name}`)]) };
  };
  const [electrical, structure] = [
    ['Electrical', "'East Wing'"],
    ['Structure', '$'],
  ].map(discipline);
  const earlier = await readIfcFiles([structure], 'House');
  const later = await readIfcFiles([electrical, structure], 'House');
  // The one addition comes from the electrical file. The rest has to find its twins although that
  // file now comes first and names the building differently.
  expect((await compare(later, earlier)).comparison.counts).toEqual({
    added: 1,
    deleted: 0,
    modified: 0,
    unchanged: 5,
  });
}, 30_000);
