/*
 * Checks that IFC files read together share the places they have in common. Each test writes small
 * files in memory, reads them into one model and turns its tree into nested text such as
 * "Tower(Ground() Roof())". Comparing that text shows both which places were merged and under
 * which of them each wall or pipe ended up.
 */
import { describe, expect, test } from 'vitest';
import { IfcWriter } from '../../../test/data/IfcWriter';
import { readTestModel } from '../model/testModel';
import { readIfcFiles } from './readIfc';

test('the files of one house share its storeys, and another building keeps its own', async () => {
  const house = (building: string, storeys: Record<string, number>, wall: string) => {
    const ifc = new IfcWriter();
    const own = ifc.root('IFCBUILDING', `'${building}',$,$,$,$,$,.ELEMENT.,$,$,$`);
    ifc.aggregate(ifc.building, own);
    for (const [name, height] of Object.entries(storeys))
      ifc.aggregate(own, ifc.root('IFCBUILDINGSTOREY', `'${name}',$,$,$,$,$,.ELEMENT.,${height}.`));
    ifc.element('IFCWALL', wall, [0, 0, 0], ifc.body(ifc.block([4000, 200, 3000])));
    return { name: wall, content: new Blob([ifc.finish()]) };
  };
  // The order matters: the unnamed building joins Tower because Tower is the sole candidate when
  // it is read. Annex has a name of its own, so it stays separate, and its Ground is not compared
  // with Tower's.
  const files = [
    house('Tower', { Ground: 0, Roof: 9000 }, 'A'),
    house('', { Ground: 0, Middle: 3000 }, 'B'),
    house('Annex', { Ground: 0 }, 'C'),
  ];
  const model = await readTestModel(await readIfcFiles(files, 'House'));
  const outline = (element: number): string =>
    `${model.labels[element]}(${model.childrenOf(element).map(outline).join(' ')})`;
  expect(model.childrenOf(-1).map(outline)).toEqual([
    'Project(Site(Building(Tower(Ground() Roof() Middle()) Level 1(A() B() C()) Annex(Ground()))))',
  ]);
  // Heights are written in millimetres and kept in metres, so 3000 becomes 3.
  const heights = ['Ground', 'Middle', 'Roof'].map((label) => model.facts.storeyHeights![model.findByLabel(label)[0]]);
  expect(heights).toEqual([0, 3, 9]);
});

describe('two files with a building of their own', () => {
  /** Has a pipe in each storey, named after the file and the storey. */
  const house = (file: string, building: string, storeys: Record<string, number>, x = 0) => {
    const ifc = new IfcWriter('IFC4', 'mm', [x, 0, 0]);
    const own = ifc.root('IFCBUILDING', `'${building}',$,$,$,$,$,.ELEMENT.,$,$,$`);
    ifc.aggregate(ifc.building, own);
    for (const [name, height] of Object.entries(storeys)) {
      const storey = ifc.root('IFCBUILDINGSTOREY', `'${name}',$,$,$,$,$,.ELEMENT.,${height}.`);
      ifc.aggregate(own, storey);
      // The label keeps the pipe's file and original storey, which reveals the storey that took it
      // in.
      const pipe = ifc.product('IFCPIPESEGMENT', `${file}:${name}`, [0, 0, 0], ifc.body(ifc.block([100, 100, 100])));
      ifc.root('IFCRELCONTAINEDINSPATIALSTRUCTURE', `$,$,(${pipe}),${storey}`);
    }
    return { name: file, content: new Blob([ifc.finish()]) };
  };
  const first = house('A', 'Tower', { 'Level 1': 0, 'Level 2': 3000 });

  // The surest pairs are made first, and a storey can be taken once. In the first case B's Level 0
  // at 0.1 m joins A's Level 1 at 0 m, and B's Level 1 at 3.1 m joins A's Level 2 at 3 m. B's
  // Level 2 then finds its namesake taken and is added as a second one.
  test.each([
    [
      'counted from another number',
      house('B', 'Tower', { 'Level 0': 100, 'Level 1': 3100, 'Level 2': 6000 }),
      ['Tower(Level 1(A:Level 1 B:Level 0) Level 2(A:Level 2 B:Level 1) Level 2(B:Level 2))'],
    ],
    [
      'with other names',
      house('B', 'Tower', { Ground: -150, Upper: 3000, Roof: 6000 }),
      ['Tower(Level 1(A:Level 1 B:Ground) Level 2(A:Level 2 B:Upper) Roof(B:Roof))'],
    ],
    [
      'measured from another zero',
      house('B', 'Tower', { 'Level 1': 90_000, 'Level 2': 93_000 }),
      ['Tower(Level 1(A:Level 1 B:Level 1) Level 2(A:Level 2 B:Level 2))'],
    ],
    [
      'with one name for two of them',
      house('B', 'Tower', { 'Level 1': 0, 'Level 1 ': 50 }),
      ['Tower(Level 1(A:Level 1 B:Level 1) Level 1 (B:Level 1 ) Level 2(A:Level 2))'],
    ],
    [
      'of a house far away, which has the same name',
      house('B', 'Tower', { 'Level 1': 0 }, 100_000),
      ['Tower(Level 1(A:Level 1) Level 2(A:Level 2))', 'Tower(Level 1(B:Level 1))'],
    ],
  ])('storeys %s', async (_, second, expected) => {
    const model = await readTestModel(await readIfcFiles([first, second], 'House'));
    const sortedChildren = (element: number) => {
      // Whatever has no height, such as a pipe, counts as 0, and the stable sort leaves equals in
      // file order.
      const heightOf = (child: number) => model.facts.storeyHeights![model.ids[child]] ?? 0;
      return [...model.childrenOf(element)].sort((a, b) => heightOf(a) - heightOf(b));
    };
    const outline = (element: number): string => {
      const children = sortedChildren(element).map(outline);
      return children.length > 0 ? `${model.labels[element]}(${children.join(' ')})` : model.labels[element];
    };
    const towers = model.findByLabel('Tower').map((id) => outline(model.indexOf(id)));
    expect(towers).toEqual(expected);
  });
});
