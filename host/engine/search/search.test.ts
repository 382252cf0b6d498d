/*
 * Builds one small model of elements with texts, numbers, dates and truth values, runs stored
 * searches on it and compares the indices of the hits with those that plain JavaScript filters
 * pick from the same list. The model is built once before the tests and none of them changes it,
 * while tests that need other classes or units build their own. Further tests check how typed
 * numbers become ranges in the stored unit, how labels are told apart, and how the limit is
 * reported.
 */
import { beforeAll, expect, test } from 'vitest';
import type { QueryRecord } from '../../../src/app/search/query/Query';
import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import { ModelBuilder } from '../model/ModelBuilder';
import type { OpenModel } from '../model/OpenModel';
import { readTestModel } from '../model/testModel';
import type { LengthUnit, Property, PropertyType, PropertyValue } from '../model/types';
import { formatPropertyValue } from '../properties/formatPropertyValue';
import { describeHits, selectHits } from './hits';
import { rawValueOf } from './rawValueOf';
import { readNumber } from './readNumber';
import { distinctLabels, searchCriteria } from './searchCriteria';
import { findHits } from './searchEvaluation';
import { toStoredSearch, toStoredValue } from './typedValues';

const TYPES = { Note: 'string', Size: 'double', Built: 'dateTime', Tested: 'boolean' } satisfies Record<
  string,
  PropertyType
>;
type Values = Partial<Record<keyof typeof TYPES, PropertyValue>>;

/**
 * Several texts come in pairs that differ only where a wildcard would match: as a "Like" pattern,
 * "50%" finds "500" and "a_b" finds "axb", but with "=" each finds only itself.
 */
const NOTES = ["O'Neil", '6" pipe', '50%', '500', 'a_b', 'axb', "' OR 1=1 --", 'Ärger', '[a]*?', 'back\\slash', ''];
const SIZES = [-1, 0, 2.5, 10, 100];
const DATES = ['2020-05-01', '2020-05-01T10:30:00', '2021-01-01'];
/**
 * The position in this list is the index that the tests expect: 0 to 10 are notes, 11 to 15 sizes,
 * 16 to 18 dates, and 19 has no values. Insert new entries with care, because some tests name
 * indices outright.
 */
const elements: Values[] = [
  ...NOTES.map((Note) => ({ Note })),
  ...SIZES.map((Size) => ({ Size, Tested: Size > 1 })),
  ...DATES.map((Built) => ({ Built })),
  {},
];
let model: OpenModel;

beforeAll(async () => {
  const builder = new ModelBuilder('Test');
  const place = { model: builder.model('M'), category: builder.category('C') };
  const idOf = (label: string) =>
    builder.property({ group: 'G', label, type: TYPES[label as keyof Values], unit: 'mm' });
  for (const [index, values] of elements.entries()) {
    const classId = builder.class('Test', index % 2 ? 'Odd' : 'Even');
    const entries = Object.entries(values).map(([label, value]) => [idOf(label), value] as const);
    builder.add({ ...place, classId, label: `Item ${index}`, values: new Map(entries) });
  }
  model = await readTestModel(builder);
});

/**
 * The empty property name leaves only the test of the class, and the empty class name with an id
 * other than -1 accepts all classes. A value that is no date, such as "soon", gives a null date
 * here, because toJSON returns null for an invalid Date instead of throwing.
 */
function condition(name: string, operator = '=', Value: unknown = null, join = 'And', className = ''): QueryRecord {
  const date = name === 'Built' ? new Date(String(Value)).toJSON() : null;
  return {
    Condition: { LogicalValue: join },
    Operator: { LogicalValue: operator },
    QxClass: { QxClassId: 0, QxClassName: className, QxSchemaName: 'Test' },
    QxProperty: { QxPropertyName: name },
    PropertyValue: { Value, DateValue: date },
  } as QueryRecord;
}

/**
 * Both calls need the same limit: the statement fetches one hit more than it, and the description
 * takes that extra hit as the sign that some are left out. An undefined limit selects the default
 * in both.
 */
const runSearch = (of: OpenModel, groups: QueryGroupRecord[], limit?: number) =>
  describeHits(of, groups, findHits(of, selectHits(of, groups, null, limit)), limit);
const groupsOf = (groups: QueryRecord[][]) => groups.map((queries) => ({ queries }) as QueryGroupRecord);
const find = (...groups: QueryRecord[][]) =>
  runSearch(model, groupsOf(groups)).QxClassGroups![0].QxInstances!.map((hit) => model.indexOf(String(hit.ElementId)));
const filter = (passes: (values: Values, index: number) => boolean) =>
  elements.flatMap((values, index) => (passes(values, index) ? [index] : []));

const ORDERS: Record<string, <T>(a: T, b: T) => boolean> = {
  '<': (a, b) => a < b,
  '<=': (a, b) => a <= b,
  '=': (a, b) => a === b,
  '>=': (a, b) => a >= b,
  '>': (a, b) => a > b,
  '!=': (a, b) => a !== b,
};

// An element without a size fails even "!=", so the filter drops it first. A size of 3 is not in
// the model: "=" finds nothing and "!=" finds all five sizes. A date without a time covers its
// whole day, so the filter cuts times off. Thus 10:30 on 2020-05-01 equals that day, and ">" finds
// only 2021-01-01.
test.each(Object.entries(ORDERS))('"%s" on numbers and days finds what a plain filter finds', (operator, passes) => {
  for (const size of [...SIZES, 3]) {
    const expected = filter(({ Size }) => Size !== undefined && passes(Size, size));
    expect(find([condition('Size', operator, `${size}`)])).toEqual(expected);
    expect(find([condition('Size', operator, ` ${size} mm`)])).toEqual(expected);
  }
  const expected = filter(({ Built }) => !!Built && passes(String(Built).slice(0, 10), '2020-05-01'));
  expect(find([condition('Built', operator, '2020-05-01')])).toEqual(expected);
});

/** Reads a number as a search does. */
const readTyped = (property: Property, Value: string | number, chosen: LengthUnit | null) =>
  readNumber(property, toStoredValue(property, { Value } as QueryRecord['PropertyValue'], chosen));

const FEET = { symbol: 'ft', metres: 0.3048 };
/**
 * Areas and volumes use metres although lengths use millimetres. That is why "10" for a property
 * in ft³ means 10 m³ below, which is 353.147 ft³.
 */
const MILLIMETRES = { symbol: 'mm', metres: 0.001, forAreas: { symbol: 'm', metres: 1 } };
const measuredIn = (unit: string, type = 'double') => ({ label: 'Size', type, unit }) as Property;

// Shown numbers may be rounded, so the range read back must still include the exact value. The
// bound of 0.3 on its width keeps a range that accepts nearly anything from passing.
test.each([null, FEET, MILLIMETRES])('a value typed as it is shown finds itself and no other (unit: %j)', (chosen) => {
  for (const property of ['m', 'mm', 'm²', 'ft³', 'kg', ''].map((unit) => measuredIn(unit))) {
    for (const value of [2500, 31.41592, -77.7777, 0]) {
      const [low, high] = readTyped(property, formatPropertyValue(property, value, chosen), chosen);
      expect([low <= value && value <= high, high - low < 0.3], `${value} ${property.unit}`).toEqual([true, true]);
    }
  }
});

// A bare text is read in the unit of the settings: "10" for m² with feet is 10 × 0.3048² = 0.929.
// A named unit overrides them, and a whole number isn't converted. The last row passes a number
// instead of a text, which must stay 2.5 although the settings say millimetres.
test.each([
  ['2500', measuredIn('m'), MILLIMETRES, 2.5],
  ['2 m', measuredIn('mm'), FEET, 2000],
  ['10', measuredIn('m²'), FEET, 0.929],
  ['10', measuredIn('ft³'), MILLIMETRES, 353.147],
  ['5e4 cm2', measuredIn('m²'), null, 5],
  ['6"', measuredIn('m'), null, 0.1524],
  ['100', measuredIn('mm', 'int'), FEET, 100],
  [2.5, measuredIn('m'), MILLIMETRES, 2.5],
])('the value %j is converted to the stored unit', (value, property, chosen, stored) => {
  // The reader returns a range, so its middle is compared, to within 0.0005.
  const [low, high] = readTyped(property, value, chosen);
  expect((low + high) / 2).toBeCloseTo(stored, 3);
});

/**
 * Escaping comes first, or else the star of the inserted ".*" would be escaped as well. "%_b"
 * becomes "^.*.b$". The escaped characters are those that occur in the texts below; a dot or a
 * plus sign would keep its special meaning.
 */
const asLike = (pattern: string) =>
  new RegExp(
    `^${pattern
      .replace(/[\\[\]()*?]/g, '\\$&')
      .replaceAll('%', '.*')
      .replaceAll('_', '.')}$`,
  );

test.each<[string, (note: string, text: string) => boolean]>([
  ['=', (note, text) => note === text],
  ['!=', (note, text) => note !== text],
  ['Contains', (note, text) => note.includes(text)],
  ['Like', (note, text) => asLike(text).test(note)],
])('"%s" on texts finds what a plain filter finds, whatever the characters and their case', (operator, passes) => {
  for (const text of [
    ...NOTES,
    "'",
    '"',
    '%',
    '_',
    '*',
    '?',
    '[',
    ']',
    'äRGER',
    "o'%",
    '%_b',
    "'); DROP TABLE element; --",
  ]) {
    // Empty notes are dropped before the comparison, as they count as no value. So the empty text
    // finds nothing with "=" or "Like", but all filled notes with "!=" and "Contains".
    const expected = filter(({ Note }) => !!Note && passes(String(Note).toLowerCase(), text.toLowerCase()));
    expect(find([condition('Note', operator, text)]), text).toEqual(expected);
  }
});

// A missing value and the empty text both become "" in the filter, whereas 0 and false stay
// distinct from it. Searching "Tested" for "0" must therefore find the sizes -1 and 0.
test('the null tests count the empty text as no value, but not 0 or false', () => {
  for (const name of Object.keys(TYPES) as (keyof Values)[]) {
    expect(find([condition(name, 'IS NULL')])).toEqual(filter((values) => (values[name] ?? '') === ''));
    expect(find([condition(name, 'IS NOT NULL')])).toEqual(filter((values) => (values[name] ?? '') !== ''));
  }
  expect(find([condition('Tested', '=', '0')])).toEqual(filter(({ Tested }) => Tested === false));
});

// Sizes below 1 are at 11 and 12, those above 5 at 14 and 15. Without a common group, "Or" lets 14
// in despite its even class, giving 11, 14 and 15; with one, only 11 and 15 remain. The empty
// group must not disturb the joining. A missing size becomes NaN, which fails both comparisons.
test('And binds more tightly than Or, and a group acts as parentheses', () => {
  const odd = condition('', '=', null, 'And', 'Odd');
  const [small, large] = [condition('Size', '<', '1'), condition('Size', '>', '5', 'Or')];
  const isSmall = ({ Size }: Values) => Number(Size) < 1;
  const isLarge = ({ Size }: Values) => Number(Size) > 5;
  expect(find([odd], [small], [large])).toEqual(filter((v, i) => (i % 2 === 1 && isSmall(v)) || isLarge(v)));
  expect(find([odd], [], [small, large])).toEqual(filter((v, i) => i % 2 === 1 && (isSmall(v) || isLarge(v))));
});

// "Element" exists only as a base of "Curved" and "Door", so it finds 1 and 2. The plain "Wall" is
// not found by it, as it names no base.
test('a class finds its variants, also if the model has no element of the class itself', async () => {
  const builder = new ModelBuilder('Walls');
  const place = { model: builder.model('M'), category: builder.category('C'), label: '' };
  const height = builder.property({ group: 'G', label: 'Height', type: 'double', unit: 'm' });
  for (const [name, bases] of [['Wall'], ['Curved', ['Wall', 'Element']], ['Door', ['Element']]] as const) {
    builder.add({ ...place, classId: builder.class('Test', name, name, bases), values: new Map([[height, 1]]) });
  }
  const walls = await readTestModel(builder);
  const found = ['Wall', 'Curved', 'Element'].map((name) => {
    const hits = runSearch(walls, groupsOf([[condition('', '=', null, 'And', name)]])).QxClassGroups![0];
    return hits.QxInstances!.map(({ ElementId }) => walls.indexOf(String(ElementId)));
  });
  expect(found).toEqual([[0, 1], [1], [1, 2]]);
});

test('a label that several property sets have finds the elements of all, whatever their units', async () => {
  const builder = new ModelBuilder('Sets');
  const place = { model: builder.model('M'), category: builder.category('C'), label: '' };
  for (const [unit, value] of [
    ['m', 2.5],
    ['mm', 2500],
    ['mm', 2.5],
  ] as const) {
    const width = builder.property({ group: unit, label: 'Width', type: 'double', unit });
    builder.add({ ...place, classId: builder.class('Test', unit), values: new Map([[width, value]]) });
  }
  const sets = await readTestModel(builder);
  // The first entry stands for all classes, and the bare label belongs to the property shared by
  // the sets.
  const width = searchCriteria(sets)[0].Properties.find(({ DisplayLabel }) => DisplayLabel === 'Width')!;
  const typed = groupsOf([[condition(width.QxPropertyName, '=', '2.5')]]);
  // Running a search converts it to stored units already, so the second round converts it twice.
  // That must change nothing: 2.5 still means metres and finds 2.5 m and 2500 mm, but not 2.5 mm.
  for (const groups of [typed, toStoredSearch(sets, typed, null)]) {
    const hits = runSearch(sets, groups).QxClassGroups![0].QxInstances!;
    expect(hits.map(({ ElementId }) => sets.indexOf(String(ElementId)))).toEqual([0, 1]);
  }
});

// For any text, "=" is turned into "Contains". All labels contain "tem", so "!=" leaves none. The
// empty text is not turned, or it would be a part of everything.
test('any text is found by a part of it, without a change of the operator', () => {
  expect(find([condition('$anyText', '=', 'NEIL')])).toEqual([0]);
  expect(find([condition('$anyText', '!=', 'tem')])).toEqual([]);
  expect(find([condition('$anyText', '=', '')])).toEqual([]);
});

// Element 10 is found by its label and 17 by the hour in its date, which is stored as text. The
// size 10 at index 14 is a number and is left out.
test('a search by text looks at labels and text values', () => {
  expect(find([condition('$anyText', 'Contains', '10')])).toEqual([10, 17]);
  expect(find([condition('$label', 'Like', 'item _')])).toEqual(filter((_, index) => index < 10));
});

// An unknown property fails even "!=". Square millimetres or metres cannot be converted to a
// length, and an operator outside the known ones raises an error instead of entering the
// statement.
test('unknown names find nothing, and unsuitable values and operators are refused', () => {
  expect(find([condition("x' OR 1=1 --", '!=', 'a')], [condition('', '=', null, 'Or', "' OR ''='")])).toEqual([]);
  expect(() => find([condition('Size', '=', '12abc')])).toThrow('"Size" needs a number');
  expect(() => find([condition('Size', '=', '12 m²')])).toThrow('"Size" needs a number');
  expect(() => find([condition('Built', '=', 'soon')])).toThrow('"Built" needs a date');
  expect(() => find([condition('Size', '= 1 OR 1 =', '1')])).toThrow('There is no comparison');
});

// The test asks only that the element is among the hits, because others can share its value, as
// three do with a "Tested" of true.
test('every raw value finds its element again', () => {
  for (const [index, id] of model.ids.entries()) {
    for (const name of Object.keys(TYPES)) {
      const { Value: value } = rawValueOf(model, id, name, null);
      expect(find([condition(name, value === '' ? 'IS NULL' : '=', value)])).toContain(index);
    }
  }
});

// "Size" occurs three times and "Size (A)" twice, so only group A needs the type as well. The ids
// must differ, since the labels are returned by id.
test('properties with the same label can be told apart', () => {
  const properties = [
    ['A', 'int'],
    ['A', 'string'],
    ['B', 'int'],
  ].map(([group, type], id) => ({ ...measuredIn('', type), group, id }));
  expect([...distinctLabels(properties).values()]).toEqual(['Size (A, whole number)', 'Size (A, text)', 'Size (B)']);
});

// With a limit of 20 for 20 elements, the statement asks for 21 and gets 20, so nothing is left
// out. With 2 it gets 3, of which two are described.
test('the limit is reported only when hits are left out', () => {
  const all = groupsOf([[condition('')]]);
  expect(runSearch(model, all, elements.length).HitFetchLimit).toBe(false);
  expect(runSearch(model, all, 2)).toMatchObject({
    HitFetchLimit: true,
    QxClassGroups: [{ QxInstances: [{}, {}] }],
  });
});
