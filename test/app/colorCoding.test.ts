import { expect, test } from 'vitest';
import { plantVisualizations } from '../../host/assets/plantVisualizations';
import { Coloring } from '../../host/engine/colorcoding/Coloring';
import { distinctColors } from '../../host/engine/colorcoding/distinctColors';
import { distinctValues } from '../../host/engine/colorcoding/distinctValues';
import { RuleMatcher } from '../../host/engine/colorcoding/RuleMatcher';

import { ModelBuilder } from '../../host/engine/model/ModelBuilder';
import type { OpenModel } from '../../host/engine/model/OpenModel';
import { readTestModel } from '../../host/engine/model/testModel';
import type { PropertyType, PropertyValue } from '../../host/engine/model/types';
import { buildPlant } from '../../host/engine/samples/plant/buildPlant';
import { Scene } from '../../host/engine/scene/Scene';
import { searchCriteria } from '../../host/engine/search/searchCriteria';
import { ModelView } from '../../host/engine/view/ModelView';
import { buildRules, setNameAndCategory } from '../../src/app/colorcoding/creation/buildRules';
import { DataVizData, type DataVizFile } from '../../src/app/colorcoding/data/DataVizData';
import { convertOlderRules } from '../../src/app/colorcoding/data/rules';
import { startFramework } from '../startFramework';

// The scripts write the conditions that the engine reads, so these tests take both.
startFramework();

/** One element of the class "C" for each value of the property "P", and a last one without a value. */
function modelWith(type: PropertyType, values: PropertyValue[]): Promise<OpenModel> {
  const builder = new ModelBuilder('Values');
  const kind = {
    classId: builder.class('S', 'C'),
    model: builder.model('M'),
    category: builder.category('K'),
    label: '',
  };
  const property = builder.property({ group: '', label: 'P', type, unit: '' });
  for (const value of values) builder.add({ ...kind, values: new Map([[property, value]]) });
  builder.add(kind);
  return readTestModel(builder);
}

function rulesFor(model: OpenModel, QxPropertyName: string) {
  const [AllClasses] = searchCriteria(model);
  const request = { QxProperty: { QxPropertyName, DisplayLabel: '' }, ClassLabel: '', AllClasses };
  return buildRules(distinctValues(model, request, null), []);
}

function show(coloring: Coloring, { Rules, ...older }: DataVizFile) {
  const DataViz = new DataVizData();
  Object.assign(DataViz.AuxData, older);
  DataViz.PersistedData.Rules = Rules;
  convertOlderRules(DataViz);
  return coloring.show({ DataViz, ActivateRequest: true, DisplayBackgroundElements: true });
}

const coloringOf = (model: OpenModel) => new Coloring(new Scene(model), async () => {});
const tenths = Array.from({ length: 25 }, (_, i) => (i - 4) * 0.1);

test.each<[string, PropertyType, PropertyValue[], number]>([
  ['texts with quotes and keywords', 'string', ["a' AND P = 'b", 'A', 'a', 'a', '12', 'two\nlines'], 5],
  ['truth values', 'boolean', [true, false, true], 2],
  ['whole numbers', 'int', [-3, 0, 10, 9], 4],
  ['numbers that look alike, tiny and huge ones', 'double', [0, 1 / 3, 0.33331, 1e-9, 2, 2.0004, 2.0006, 3e22], 6],
  ['many numbers, in ranges', 'double', [...tenths, 5000], 10],
  [
    'times in any notation',
    'dateTime',
    ['2025-05-12', '2025-05-12T00:00:00', '2025-05-12T02:00:00.5+02:00', '2024-01-01'],
    2,
  ],
])('the rules for %s take each element with a value exactly once', async (_, type, values, ruleCount) => {
  const model = await modelWith(type, values);
  const matcher = new RuleMatcher(model);
  const matches = rulesFor(model, 'P').map((rule) => matcher.elementsOf(rule.CriteriaSet!));
  expect(matches).toHaveLength(ruleCount);
  expect(matches.flat().sort((a, b) => a - b)).toEqual([...values.keys()]);
});

test('square brackets in the label of a property do not put its class into the name', async () => {
  const model = await modelWith('int', [1]);
  const [AllClasses] = searchCriteria(model);
  const QxProperty = { QxPropertyName: 'P', DisplayLabel: 'Width [mm] net' };
  const { DisplayLabel } = distinctValues(model, { QxProperty, ClassLabel: 'Wall', AllClasses }, null);
  const dataViz = new DataVizData();
  setNameAndCategory(dataViz, DisplayLabel, '');
  expect(dataViz.Header).toMatchObject({ Name: 'Width (mm) net', Category: 'Wall' });
});

test('evaluates comparisons, and refuses any other text', async () => {
  const matcher = new RuleMatcher(await modelWith('double', [0.1 + 0.2, 1, 2]));
  const find = (QueryCriteria: string, Class = 'C') => matcher.elementsOf([{ Schema: 'S', Class, QueryCriteria }]);
  expect(['P = 0.3', 'P>0.3 And P<=2', 'P < 1', 'p is null'].map((text) => find(text))).toEqual([
    [0],
    [1, 2],
    [0],
    [0, 1, 2, 3],
  ]);
  expect([find('P IS NULL'), find("P = ''")]).toEqual([[3], [3]]);
  expect([find("P = 'x'"), find('Q = 1'), find('P = 1', 'D'), find('P > 1 AND P < 1')].flat()).toEqual([]);
  for (const text of ['', 'P = ', 'P = 1 OR 1 = 1', 'P = 1 AND', "P = 'a'; DELETE FROM element"]) {
    expect(() => find(text), text).toThrow();
  }
});

test('an assembly colours its parts unless they have a rule, and the user and higher layers win over the rules', async () => {
  const coloring = coloringOf(await readTestModel());
  const { scene } = coloring;
  const view = new ModelView(scene, () => ({ width: 100, height: 100 }));
  const Rules = ["$label = 'Skid'", 'Weight = 100', 'Weight >= 100'].map((QueryCriteria, index) => {
    return { Name: '', QueryCriteria, ColorRed: 0, ColorGreen: 0, ColorBlue: index + 1 };
  });
  const colors = () => [2, 3, 4].map((element) => view.overrideOf(element).color);
  expect(await show(coloring, { QuerySchema: 'Test', QueryClasses: ['Cube'], Rules })).toEqual([1, 1, 2]);
  expect(colors()).toEqual([1, 2, 3]);
  scene.display.override([2], { color: 7 });
  scene.paints.set('clashes', { looks: new Map([[3, { color: 9, isBackdrop: true }]]) });
  expect(colors()).toEqual([7, 9, 3]);
  expect(scene.isBackdrop(3)).toBe(true);

  const overtaken = show(coloring, { QuerySchema: 'Test', QueryClasses: ['Cube'], Rules });
  coloring.clear();
  expect(await overtaken).toBeNull();
  expect(view.overrideOf(4).color).toBeUndefined();
});

test("every rule of the sample plant's visualizations finds elements, and a new legend is sorted", async () => {
  const builder = new ModelBuilder('Plant');
  buildPlant(builder, false);
  const model = await readTestModel(builder);
  for (const { FileData } of plantVisualizations(model.classes().map(({ name }) => name))) {
    expect(Math.min(...(await show(coloringOf(model), FileData))!)).toBeGreaterThan(0);
  }
  const names = rulesFor(model, 'Material').map(({ Name }) => Name);
  expect(names).toEqual([...names].sort());
});

test('no two of many colours are the same', () => {
  expect(new Set(distinctColors(500)).size).toBe(500);
});
