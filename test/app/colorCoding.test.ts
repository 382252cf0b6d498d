/*
 * Builds small models in memory, derives legend rules from a property's values, and checks which
 * elements the rules find and how these are then coloured. Data runs from ModelBuilder through
 * searchCriteria and distinctValues to buildRules, and from there into RuleMatcher, which returns
 * element numbers, or into Coloring, which returns one count for each rule and paints a Scene that
 * a ModelView shows. The small models number their elements from 0 in the order of adding, so the
 * expected numbers depend on that order.
 */
import { describe, expect, test } from 'vitest';
import { plantVisualizations } from '../../host/assets/plantVisualizations';
import { Coloring, UNMATCHED } from '../../host/engine/colorcoding/Coloring';
import { distinctColors } from '../../host/engine/colorcoding/distinctColors';
import { distinctValues } from '../../host/engine/colorcoding/distinctValues';
import { RuleMatcher } from '../../host/engine/colorcoding/RuleMatcher';
import { roundRanges } from '../../host/engine/colorcoding/roundRanges';
import { box } from '../../host/engine/model/geometry/parts';
import { ModelBuilder } from '../../host/engine/model/ModelBuilder';
import type { OpenModel } from '../../host/engine/model/OpenModel';
import { readTestModel } from '../../host/engine/model/testModel';
import type { LengthUnit, PropertyType, PropertyValue } from '../../host/engine/model/types';
import { buildPlant } from '../../host/engine/samples/plant/buildPlant';
import { Scene } from '../../host/engine/scene/Scene';
import { searchCriteria } from '../../host/engine/search/searchCriteria';
import { ModelView } from '../../host/engine/view/ModelView';
import { buildRules, setNameAndCategory } from '../../src/app/colorcoding/creation/buildRules';
import { DataVizData, type DataVizFile, DataVizRuleDefinition } from '../../src/app/colorcoding/data/DataVizData';
import { convertOlderRules } from '../../src/app/colorcoding/data/rules';
import { startFramework } from '../startFramework';

// The scripts write the conditions that the engine reads, so these tests take both.
startFramework();

/** One element of the class "C" for each value of the property "P", and a last one without a value. */
function modelWith(type: PropertyType, values: PropertyValue[], unit = ''): Promise<OpenModel> {
  const builder = new ModelBuilder('Values');
  const kind = {
    classId: builder.class('S', 'C'),
    model: builder.model('M'),
    category: builder.category('K'),
    label: '',
  };
  const property = builder.property({ group: '', label: 'P', type, unit });
  // Values are added in order, so element i holds values[i], and the element without a value gets
  // the number values.length.
  for (const value of values) builder.add({ ...kind, values: new Map([[property, value]]) });
  builder.add(kind);
  return readTestModel(builder);
}

/**
 * Takes the same way as a new legend: the first entry of the search criteria stands for all
 * classes, distinctValues gathers what the property holds there, and buildRules turns that into
 * rules. Without a chosen unit the values keep the unit of the property.
 */
function rulesFor(model: OpenModel, QxPropertyName: string, chosenUnit: LengthUnit | null = null) {
  const [AllClasses] = searchCriteria(model);
  const request = { QxProperty: { QxPropertyName, DisplayLabel: '' }, ClassLabel: '', AllClasses };
  return buildRules(distinctValues(model, request, chosenUnit), []);
}

/**
 * Accepts a visualization in the older form, too. Members other than Rules, such as QuerySchema
 * and QueryClasses, go to AuxData, and the conversion runs last because it needs them together
 * with the rules. The result has one count of matched elements for each rule.
 */
function show(coloring: Coloring, { Rules, ...older }: DataVizFile) {
  const DataViz = new DataVizData();
  Object.assign(DataViz.AuxData, older);
  DataViz.PersistedData.Rules = Rules;
  convertOlderRules(DataViz);
  return coloring.show({ DataViz, ActivateRequest: true, DisplayBackgroundElements: true });
}

const coloringOf = (model: OpenModel) => new Coloring(new Scene(model), async () => {});
/**
 * Runs from -0.4 to 2 with the rounding errors of binary fractions, such as 3 * 0.1 =
 * 0.30000000000000004, so that borders between ranges are tested with inexact numbers.
 */
const tenths = Array.from({ length: 25 }, (_, i) => (i - 4) * 0.1);

// The last column is the number of rules. Equal texts share one while A and a stay apart, which
// makes 5 from 6 texts. Long lists turn into ranges: the 40 whole numbers from -5 to 34 give 8
// rules.
test.each<[string, PropertyType, PropertyValue[], number]>([
  ['texts with quotes and keywords', 'string', ["a' AND P = 'b", 'A', 'a', 'a', '12', 'two\nlines'], 5],
  ['truth values', 'boolean', [true, false, true], 2],
  ['whole numbers', 'int', [-3, 0, 10, 9], 4],
  ['numbers that look alike, tiny and huge ones', 'double', [0, 1 / 3, 0.33331, 1e-9, 2, 2.0004, 2.0006, 3e22], 6],
  ['article numbers, and equal sizes', 'double', [4006381333931, 4006381333934, 1.6845, 1.684499999999999], 3],
  ['many numbers, in ranges', 'double', [...tenths, 5000], 10],
  ['many whole numbers, in ranges', 'int', Array.from({ length: 40 }, (_, i) => i - 5), 8],
  [
    'times in any notation',
    'dateTime',
    ['2025-05-12', '2025-05-12T00:00:00', '2025-05-12T02:00:00.5+02:00', '2024-01-01'],
    3,
  ],
])('the rules for %s take each element with a value exactly once', async (_, type, values, ruleCount) => {
  const model = await modelWith(type, values);
  const matcher = new RuleMatcher(model);
  const matches = rulesFor(model, 'P').map((rule) => matcher.elementsOf(rule.CriteriaSet!));
  expect(matches).toHaveLength(ruleCount);
  // The lists are joined without removing duplicates, so an element that two rules take would
  // appear twice, and one that is missed would leave a gap. The element without a value must not
  // appear at all. The comparison function is needed because sort otherwise orders numbers as
  // text.
  expect(matches.flat().sort((a, b) => a - b)).toEqual([...values.keys()]);
});

describe('a label that several property sets have', () => {
  /** Each element has a class of its own, and values by property set. */
  async function modelOf(unit: string, ...elements: Record<string, number>[]): Promise<OpenModel> {
    const builder = new ModelBuilder('Sets');
    const place = { model: builder.model('M'), category: builder.category('K'), label: '' };
    for (const [index, sets] of elements.entries()) {
      // Only the set Doors gets the unit under test; the other sets stay in metres.
      const values = Object.entries(sets).map(([group, value]) => {
        const property = { group, label: 'Width', type: 'double', unit: group === 'Doors' ? unit : 'm' } as const;
        return [builder.property(property), value] as const;
      });
      builder.add({ ...place, classId: builder.class('S', `C${index}`), values: new Map(values) });
    }
    return readTestModel(builder);
  }
  const offeredIn = (model: OpenModel) => searchCriteria(model)[0].Properties.filter((each) => !each.IsSearchOnly);

  test.each(['m', 'mm'])('is coloured as one property, also if one set is in %s', async (unit) => {
    // Scales the numbers of Doors so that both sets describe the same lengths: 0.9 in Walls and
    // 900 in Doors are equal if Doors is in mm.
    const thousandth = unit === 'mm' ? 1000 : 1;
    const many = Array.from(
      { length: 30 },
      (_, i): Record<string, number> => (i % 2 ? { Walls: i / 7 } : { Doors: (i / 7) * thousandth }),
    );
    for (const elements of [[{ Walls: 0.9 }, { Doors: 0.9 * thousandth }, { Doors: 2.1 * thousandth }], many]) {
      const model = await modelOf(unit, ...elements);
      const width = offeredIn(model).find(({ DisplayLabel }) => DisplayLabel === 'Width')!;
      const rules = rulesFor(model, width.QxPropertyName);
      const matches = rules.map((rule) => new RuleMatcher(model).elementsOf(rule.CriteriaSet!));
      expect(matches.flat().sort((a, b) => a - b)).toEqual([...elements.keys()]);
      // The short list has a rule for each length: elements 0 and 1 share 0.9 m, and element 2 has
      // 2.1 m. The 30 lengths of the long list are checked for coverage alone.
      if (elements !== many)
        expect([rules.map(({ Name }) => Name), matches]).toEqual([
          ['0.9 m', '2.1 m'],
          [[0, 1], [2]],
        ]);
    }
  });

  test('is listed without the name of a set, while a text of the same label has it', async () => {
    const builder = new ModelBuilder('Sets');
    const place = { model: builder.model('M'), category: builder.category('K'), label: '' };
    const sets = [
      ['Walls', 'double', 1],
      ['Doors', 'double', 2],
      ['Notes', 'string', 'n/a'],
    ] as const;
    // The two numeric properties merge into a plain Width. The text cannot join them, so it is
    // told apart by the name of its set.
    for (const [group, type, value] of sets) {
      const property = builder.property({ group, label: 'Width', type, unit: '' });
      builder.add({ ...place, classId: builder.class('S', group), values: new Map([[property, value]]) });
    }
    const labels = offeredIn(await readTestModel(builder)).map((each) => each.DisplayLabel);
    expect(labels).toEqual(['(Element Label)', 'Width', 'Width (Notes)']);
  });

  test('stays apart where an element has two different values', async () => {
    // The first element has 1 in Walls and 2 in Doors. One merged property could not give it a
    // single colour, so both keep the name of their set.
    const labels = offeredIn(await modelOf('m', { Walls: 1, Doors: 2 }, { Doors: 3 })).map((each) => each.DisplayLabel);
    expect(labels).toEqual(['(Element Label)', 'Width (Walls)', 'Width (Doors)']);
  });
});

// Ranges are round in the unit that the legend shows: 1 to 18 m² is about 11 to 194 ft², hence
// steps of 20. Whole numbers get ranges that share no border, 0 – 9 and then 10 – 19. Where the
// values crowd at the low end and one lies far out, the ranges differ in width.
test.each<[PropertyType, string, number[], LengthUnit | null, string[]]>([
  ['double', 'm', [1, 18], null, ['0 – 2 m', '2 – 4 m', '4 – 6 m']],
  ['double', 'm²', [1, 18], { symbol: 'ft', metres: 0.3048 }, ['0 – 20 ft²', '20 – 40 ft²', '40 – 60 ft²']],
  ['double', 'm³', [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 30, 40, 900], null, ['0 – 1 m³', '1 – 2 m³', '2 – 5 m³']],
  ['int', '', [0, 99], null, ['0 – 9', '10 – 19', '20 – 29']],
])('many numbers (%s %s) get ranges that are round in the shown unit', async (type, unit, values, chosen, expected) => {
  const [low, high] = values;
  // A pair gives the ends of 35 evenly spread, rounded numbers, enough to get ranges instead of
  // single values; a longer list is used as it stands.
  const all =
    values.length > 2 ? values : Array.from({ length: 35 }, (_, i) => low + Math.round((i * (high - low)) / 34));
  const names = rulesFor(await modelWith(type, all, unit), 'P', chosen).map(({ Name }) => Name);
  expect(names.slice(0, 3)).toEqual(expected);
});

test('a model can have more different numbers than a call takes arguments', () => {
  // Spreading an array of this length into a call such as Math.min would exceed the engine's
  // limit. The function that roundRanges returns gives the range around a number, here the one
  // that holds 5.
  const numbers = Array.from({ length: 1_000_000 }, (_, i) => i - 1);
  expect(roundRanges(numbers)(5)).toEqual([0, 200_000]);
});

test('texts are listed in the order in which people count', async () => {
  const model = await modelWith('string', ['Type 10', 'Type 2', 'type 1']);
  // A plain sort would give Type 10, Type 2, type 1, as it compares character by character and
  // puts capitals first.
  expect(rulesFor(model, 'P').map(({ Name }) => Name)).toEqual(['type 1', 'Type 2', 'Type 10']);
});

test('square brackets in the label of a property do not put its class into the name', async () => {
  const model = await modelWith('int', [1]);
  const [AllClasses] = searchCriteria(model);
  const QxProperty = { QxPropertyName: 'P', DisplayLabel: 'Width [mm] net' };
  // The label that comes back holds the property and its class in one text, which
  // setNameAndCategory takes apart again. The property's own square brackets come out as round
  // ones, so they cannot be mistaken for the part with the class.
  const { DisplayLabel } = distinctValues(model, { QxProperty, ClassLabel: 'Wall', AllClasses }, null);
  const dataViz = new DataVizData();
  setNameAndCategory(dataViz, DisplayLabel, '');
  expect(dataViz.Header).toMatchObject({ Name: 'Width (mm) net', Category: 'Wall' });
});

test('the search results get their colour whatever the case, unless another rule names a spelling', async () => {
  const coloring = coloringOf(await modelWith('string', ['Steel', 'steel', 'STEEL', 'Oak']));
  const show = async (...conditions: string[]) => {
    const DataViz = new DataVizData();
    // Starts from a fresh definition, so that members other than the criteria keep their defaults.
    DataViz.PersistedData.Rules = conditions.map((QueryCriteria) =>
      Object.assign(new DataVizRuleDefinition(), { CriteriaSet: [{ Schema: 'S', Class: 'C', QueryCriteria }] }),
    );
    return coloring.show({ DataViz, ActivateRequest: true, DisplayBackgroundElements: true });
  };
  // Alone, the rule takes all three spellings of steel. Once each spelling has a rule of its own,
  // each rule keeps to its own element. Oak is never counted.
  expect(await show("P = 'steel'")).toEqual([3]);
  expect(await show("P = 'Steel'", "P = 'steel'", "P = 'STEEL'")).toEqual([1, 1, 1]);
});

test('blanks that nobody sees make no new values', async () => {
  const model = await modelWith('string', ['Steel', ' Steel', 'Steel\u00a0', '120 V', '120\u00a0V', ' ']);
  const Rules = rulesFor(model, 'P');
  // Outer blanks are dropped and a no-break space counts as a plain one: three elements fall under
  // Steel and two under 120 V. The text that is only a blank gets no rule. The counts below show
  // that the rules still find the elements with the unusual blanks.
  expect(Rules.map(({ Name }) => Name)).toEqual(['120 V', 'Steel']);
  expect(await show(coloringOf(model), { Rules })).toEqual([2, 3]);
});

test('lists of lengths that look the same are one value', async () => {
  const model = await modelWith('string', ['250, 1000.5', '250, 1000.5000002', '250, 1000'], 'mm');
  const Rules = rulesFor(model, 'P');
  // The unit is put after each number of a list. 1000.5 and 1000.5000002 look the same when shown,
  // so the second rule has to find both elements.
  expect(Rules.map(({ Name }) => Name)).toEqual(['250 mm, 1000 mm', '250 mm, 1000.5 mm']);
  expect(await show(coloringOf(model), { Rules })).toEqual([1, 2]);
});

// Run it with TZ=Europe/Berlin, too, where clocks skip the first of these hours and repeat the other.
test('a legend by date shows the day, and the hour if the properties have one, whatever the zone', async () => {
  const values = ['2026-03-29T02:30:00', '2026-10-25T02:30:00Z', '2026-10-25T02:30:00+01:00', '2026-11-01'];
  // Newer locale data puts a narrow no-break space before AM, so any white space is made a plain
  // space before the comparison.
  const names = rulesFor(await modelWith('dateTime', values), 'P').map(({ Name }) => Name.replace(/\s/g, ' '));
  // The two October values differ in their offset alone. Both are shown with the time as written,
  // 2:30, and share one entry.
  expect(names).toEqual(['3/29/26, 2:30:00 AM', '10/25/26, 2:30:00 AM', '11/1/26']);
});

test('evaluates comparisons, and refuses any other text', async () => {
  const matcher = new RuleMatcher(await modelWith('double', [0.1 + 0.2, 1, 2]));
  const find = (QueryCriteria: string, Class = 'C') => matcher.elementsOf([{ Schema: 'S', Class, QueryCriteria }]);
  // Equality allows for rounding, so 0.1 + 0.2 matches 0.3 and is not greater than it. Keywords
  // work in any case, but property names do not: p is unknown here, so it is null for all four
  // elements, the one without a value included.
  expect(['P = 0.3', 'P>0.3 And P<=2', 'P < 1', 'p is null'].map((text) => find(text))).toEqual([
    [0],
    [1, 2],
    [0],
    [0, 1, 2, 3],
  ]);
  expect([find('P IS NULL'), find("P = ''")]).toEqual([[3], [3]]);
  // An unknown property or class, or a contradiction, finds nothing but is no error. Text that
  // does not parse throws instead, so a broken rule cannot pass for one without matches.
  expect([find("P = 'x'"), find('Q = 1'), find('P = 1', 'D'), find('P > 1 AND P < 1')].flat()).toEqual([]);
  for (const text of ['', 'P = ', 'P = 1 OR 1 = 1', 'P = 1 AND', "P = 'a'; DELETE FROM element"]) {
    expect(() => find(text), text).toThrow();
  }
});

test('rooms are shown if the displayed rules match nothing else but the places around them', async () => {
  const builder = new ModelBuilder('House');
  const kind = { classId: builder.class('S', 'C'), model: builder.model('M') };
  const [name, storey, volume] = ['Name', 'Storey', 'Volume'].map((label) =>
    builder.property({ group: '', label, type: 'string', unit: '' }),
  );
  // Returns the id that later elements name as their parent. Only elements with a parent get a
  // box, so the house and the foundation have no geometry. The numbers are 0 for the house, 1 for
  // the kitchen, 2 for the wall, 3 for the door and 4 for the foundation.
  const add = (label: string, category: string, values: [number, string][], parent?: string) =>
    builder.add({
      ...kind,
      label,
      parent,
      category: builder.category(category),
      parts: parent ? [box([0, 0, 0], [1, 1, 1], 0xffffffff)] : [],
      values: new Map([[storey, '1'], ...values]),
    });
  const building = add('House', 'Building', [
    [name, 'House'],
    [volume, '60 m³'],
  ]);
  const ofKitchen: [number, string][] = [
    [name, 'Kitchen'],
    [volume, '50 m³'],
  ];
  add('Kitchen', 'Space', ofKitchen, building);
  add('Outer wall', 'Wall', [[volume, '2 m³']], building);
  add('Door', 'Door', [], building);
  add('Foundation', 'Building Storey', [[name, 'Foundation']]);
  const model = await readTestModel(builder);
  const coloring = coloringOf(model);
  const view = new ModelView(coloring.scene, { measure: () => ({ width: 100, height: 100 }) });
  // The second category is Space, the kitchen's. Hiding it means that the room can be seen only if
  // the colouring brings it out.
  view.setDisplayed('hiddenCategories', [model.categories[1].id], false);
  const colorBy = async (property: string, hidden?: string) => {
    const DataViz = new DataVizData();
    DataViz.PersistedData.Rules = rulesFor(model, property);
    for (const rule of DataViz.PersistedData.Rules) rule.IsDisplayed = rule.Name !== hidden;
    await coloring.show({ DataViz, ActivateRequest: true, DisplayBackgroundElements: true });
    // Tells whether the kitchen is visible, then whether the wall and the door have the colour of
    // elements without a match.
    return [view.isVisible(1), ...[2, 3].map((element) => view.overrideOf(element).color === UNMATCHED.color)];
  };
  // Only the house, the kitchen and the foundation have names, so the room is shown. Every element
  // has a storey, so by Storey the wall and the door match as well, and the room stays hidden.
  expect(await colorBy('Name')).toEqual([true, true, true]);
  expect(await colorBy('Storey')).toEqual([false, false, false]);
  // The room has a colour of its own here, but it would cover the walls. The door has no volume, only its building has.
  expect(await colorBy('Volume')).toEqual([false, false, true]);
  // With the wall's rule switched off, the displayed rules match just the house and the kitchen,
  // so the room appears. The wall does not take the unmatched colour, since it still has a rule.
  expect(await colorBy('Volume', '2 m³')).toEqual([true, false, true]);
  expect(await colorBy('Volume', '50 m³')).toEqual([false, false, true]);
  // The kitchen's own rule is switched off here, so even a preview of the house around it must not
  // bring the room out.
  await colorBy('Name', 'Kitchen');
  coloring.scene.display.preview([0], {});
  expect(view.isVisible(1)).toBe(false);
});

test('an assembly colours its parts unless they have a rule, and the user and higher layers win over the rules', async () => {
  const coloring = coloringOf(await readTestModel());
  const { scene } = coloring;
  const view = new ModelView(scene, { measure: () => ({ width: 100, height: 100 }) });
  const Rules = ["$label = 'Skid'", 'Weight = 100', 'Weight >= 100'].map((QueryCriteria, index) => {
    // With red and green at 0 the colour number equals the rule's position, counted from 1, so the
    // colours below tell which rule won.
    return { Name: '', QueryCriteria, ColorRed: 0, ColorGreen: 0, ColorBlue: index + 1 };
  });
  const colors = () => [2, 3, 4].map((element) => view.overrideOf(element).color);
  // An element of weight 100 meets both weight rules, hence the counts 1 and 2. It gets colour 2,
  // so the earlier rule wins.
  expect(await show(coloring, { QuerySchema: 'Test', QueryClasses: ['Cube'], Rules })).toEqual([1, 1, 2]);
  expect(colors()).toEqual([1, 2, 3]);
  // The user's override beats the rule on element 2, and the clashes layer beats it on element 3.
  // Element 4, which neither touches, keeps colour 3.
  scene.display.override([2], { color: 7 });
  scene.paints.set('clashes', { looks: new Map([[3, { color: 9, isBackdrop: true }]]) });
  expect(colors()).toEqual([7, 9, 3]);
  expect(scene.isBackdrop(3)).toBe(true);

  // Not awaited on purpose: clear comes while the showing is under way. The overtaken call must
  // answer null and must not paint afterwards, or the cleared colours would return.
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
    // The smallest count stands for all rules of a file: if it is above 0, none of them is without
    // elements.
    expect(Math.min(...(await show(coloringOf(model), FileData))!)).toBeGreaterThan(0);
  }
  const names = rulesFor(model, 'Material').map(({ Name }) => Name);
  // Sorts a copy, because sort works in place and the array would otherwise be compared with
  // itself.
  expect(names).toEqual([...names].sort());
});

test('no two of many colours are the same', () => {
  expect(new Set(distinctColors(500)).size).toBe(500);
});
