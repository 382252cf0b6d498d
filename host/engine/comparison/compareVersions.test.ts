import { expect, test } from 'vitest';
import { IfcWriter } from '../../../test/data/IfcWriter';
import { readIfc } from '../ifc/readIfc';
import type { ModelBuilder } from '../model/ModelBuilder';
import { buildTestModel, readTestModel } from '../model/testModel';
import { buildSample } from '../samples/buildSample';
import { Comparison } from './Comparison';
import { compareVersions } from './compareVersions';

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
  return { comparison, otherData: labelsWith('hasOtherData'), otherGeometry: labelsWith('hasOtherGeometry') };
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
  expect(comparison.counts).toMatchObject({ deleted: 2, modified: 6 });
  expect((await compare(plant, revised)).comparison.counts).toEqual(comparison.counts);
}, 30_000);

test('imported versions may differ in their order, their property numbers and their zero', async () => {
  const earlier = await readWalls({
    Kept: { x: 0, properties: { Fire: 'F90', Finish: 'Paint' } },
    Moved: { x: 2000 },
    Changed: { x: 4000, properties: { Fire: 'F30' } },
    Gone: { x: 6000 },
  });
  const later = await readWalls({
    New: { x: 90_000, properties: { Finish: 'Tiles' } },
    Newer: { x: 92_000 },
    Newest: { x: 94_000 },
    Changed: { x: 4000, properties: { Fire: 'F60' } },
    Moved: { x: 2001 },
    Kept: { x: 0, properties: { Finish: 'Paint', Fire: 'F90' } },
  });
  expect(later.facts.origin).not.toEqual(earlier.facts.origin);
  const { comparison, otherData, otherGeometry } = await compare(later, earlier);
  expect([otherData, otherGeometry]).toEqual([['Changed'], ['Moved']]);
  expect(comparison.counts).toMatchObject({ added: 3, deleted: 1 });
  const [leftOfGone] = comparison.paint.ghosts!.geometry.boxes;
  expect(leftOfGone + later.facts.origin[0]).toBeCloseTo(500_006);
}, 30_000);

test('elements that share a global id are paired in their order', async () => {
  const [first, second] = [buildTestModel(), buildTestModel()];
  for (const element of [...first.elements, ...second.elements]) element.globalId = 'Same';
  second.elements.pop();
  expect((await compare(first, second)).comparison.counts).toEqual({ added: 1, deleted: 0, modified: 0, unchanged: 4 });
});
