/*
 * Checks that a search finds just those values that look the same to the user, by formatting
 * values, searching for the resulting text and comparing the hits with what was shown alike. The
 * searches take the ways that the page has: typed text, the raw value that Find Similar sends, and
 * the stored form of both. Small models with a single property are built for this, and the
 * statements run directly on their databases, without the evaluator. Many checks are repeated for
 * each unit setting, as rounding depends on it.
 */
import { expect, test } from 'vitest';
import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import type { PropertyValue } from '../../../src/app/search/query/records';
import { ModelBuilder } from '../model/ModelBuilder';
import type { OpenModel } from '../model/OpenModel';
import { readTestModel } from '../model/testModel';
import type { LengthUnit, PropertyType, PropertyValue as StoredValue } from '../model/types';
import { formatPropertyValue } from '../properties/formatPropertyValue';
import { SETTABLE_LENGTH_UNITS } from '../settings/appSettings';
import { selectHits } from './hits';
import { rawValueOf } from './rawValueOf';
import { findHits } from './searchEvaluation';
import { toStoredSearch } from './typedValues';

/** One element for each value of the only property. */
function modelWith(type: PropertyType, unit: string, values: StoredValue[]): Promise<OpenModel> {
  const builder = new ModelBuilder('Values');
  const place = { model: builder.model('M'), category: builder.category('C'), classId: builder.class('S', 'C') };
  const property = builder.property({ group: 'G', label: 'P', type, unit });
  // The elements are added in the order of the values, so an index among the hits is also an index
  // into the values.
  for (const value of values) builder.add({ ...place, label: '', values: new Map([[property, value]]) });
  return readTestModel(builder);
}

function searchFor(PropertyValue: Partial<PropertyValue>): QueryGroupRecord[] {
  const query = {
    Operator: { LogicalValue: '=' },
    QxClass: { QxClassId: 0 },
    QxProperty: { QxPropertyName: 'P' },
    PropertyValue,
  };
  return [{ queries: [query] }] as QueryGroupRecord[];
}

const find = (model: OpenModel, search: QueryGroupRecord[], setting: LengthUnit | null) =>
  findHits(model, selectHits(model, search, setting));

/**
 * Many of these lie close together, such as 2500 and 2499.97, so that rounding shows them alike in
 * some units and apart in others.
 */
const LENGTHS = [250, 250, 250.0000018, 250.04, 12.25, 12.35, 12.3, 2.8, 2.77, 0.0004, 0, -98.425, 98.4, 2500, 2499.97];
/**
 * With null, each property is shown in its own unit.
 */
const SETTINGS = [null, ...SETTABLE_LENGTH_UNITS];

test.each<[PropertyType, string, StoredValue[]]>([
  ['double', 'mm', LENGTHS],
  ['double', 'ft²', LENGTHS],
  ['string', 'mm', ['250, 1000.5', '250, 1000.51', '250, 1000']],
])('a value (%s in %s) finds all that are shown like it, and no other', async (type, unit, values) => {
  const model = await modelWith(type, unit, values);
  const [property] = model.properties();
  for (const setting of SETTINGS) {
    const shown = values.map((value) => formatPropertyValue(property, value, setting));
    for (const [element, text] of shown.entries()) {
      // The expected hits come from the shown texts themselves, so no rounding rule is repeated
      // here.
      const alike = shown.flatMap((other, index) => (other === text ? index : []));
      // Whoever has chosen no unit and types none means all digits that are shown.
      const Value = setting ? text : text.replaceAll(` ${unit}`, '');
      const typed = searchFor({ Value, DisplayValue: Value });
      const raw = rawValueOf(model, model.ids[element], 'P', setting);
      const similar = searchFor({ ...raw, DisplayValue: text });
      const saved = [typed, similar].map((search) => toStoredSearch(model, search, setting));
      expect(find(model, typed, setting), text).toEqual(alike);
      // Both mean the same after the unit has been changed.
      for (const later of [null, SETTABLE_LENGTH_UNITS[1]]) {
        // The typed search is left out: with no unit chosen it is a bare number, whose meaning
        // changes with the setting. Its stored form has to keep the meaning.
        for (const search of [similar, ...saved]) expect(find(model, search, later), text).toEqual(alike);
      }
    }
  }
});

test('a text finds all that differ in their case only, however long they are', async () => {
  const long = 'Xy'.repeat(10_000);
  // The last text differs from the long ones only by the dot after 20,000 letters, so a comparison
  // of shortened texts would wrongly join them.
  const model = await modelWith('string', '', ['İIıi', 'iıIİ', 'ΟΔΟΣ', 'οδος', long, long.toLowerCase(), `${long}.`]);
  const found = model.ids.map((id) => find(model, searchFor(rawValueOf(model, id, 'P', null)), null));
  expect(found).toEqual([[0, 1], [0, 1], [2, 3], [2, 3], [4, 5], [4, 5], [6]]);
});

test('equal lengths are shown and found alike, however they were calculated', async () => {
  // At three decimals, 1.6845 lies halfway between 1.684 and 1.685. Without care, the tiny errors
  // of the other two would decide which way each is rounded.
  const values = [1.6845, 1.684499999999999, 1.6845000000000003];
  const model = await modelWith('double', 'm', values);
  const [property] = model.properties();
  for (const setting of SETTINGS) {
    const shown = new Set(values.map((value) => formatPropertyValue(property, value, setting)));
    expect(shown.size, [...shown].join()).toBe(1);
    expect(find(model, searchFor({ Value: [...shown][0] }), setting)).toEqual([0, 1, 2]);
  }
});

test.each([
  ['=', '120 V', [0, 1, 2]],
  ['=', ' 120\u00a0v ', [0, 1, 2]],
  ['!=', '120 V', [3, 4]],
  ['Like', '1__ V', [0, 1, 2]],
  ['Like', '%120 V %', [1, 4]],
  ['Contains', '120 V ', [0, 1, 2, 4]],
  ['IS NULL', '', [5]],
])('blanks that nobody sees make no difference: %s "%s"', async (LogicalValue, Value, expected) => {
  // The last value is only a blank and counts as empty: "IS NULL" finds it, and "!=" does not. For
  // "Contains", the blank after the V rules out "120 Volt", yet the end of a text will do in its
  // place.
  const model = await modelWith('string', '', ['120 V', ' 120 V ', '120\u00a0V', '120 Volt', '120 V AC', ' ']);
  const [{ queries }] = searchFor({ Value });
  const search = [{ queries: [{ ...queries[0], Operator: { LogicalValue } }] }] as QueryGroupRecord[];
  expect(find(model, search, null)).toEqual(expected);
});

test('a length that is typed in another unit than the one that is shown is rounded like it', async () => {
  const model = await modelWith('double', 'mm', [2500, 2490, 2498.2]);
  for (const setting of SETTINGS) {
    for (const text of ['98.4 in', '98.4"', `8' 2.43"`]) {
      const found = find(model, searchFor({ Value: text }), setting);
      // In inches, the lengths are 98.425, 98.031 and 98.354. With one decimal, the first and the
      // last become 98.4. With two, as the inch sign asks for, they are 98.43 and 98.35: 98.4"
      // finds none, and 8' 2.43", which is 98.43 inches, finds the first.
      expect(found, text).toEqual(text === '98.4 in' ? [0, 2] : text.startsWith('8') ? [0] : []);
    }
  }
});

test('a text that names its unit means the same in every unit, and finds what any of them shows like it', async () => {
  for (const unit of ['mm', 'ft']) {
    const values = [2.8, 2.77, 799.004, 1285.51632, 0];
    const model = await modelWith('double', unit, values);
    const [property] = model.properties();
    for (const [element, value] of values.entries()) {
      for (const setting of SETTINGS) {
        const search = searchFor({ Value: formatPropertyValue(property, value, setting) });
        // The hits under the first setting are the measure for those under all others.
        const [found, ...others] = SETTINGS.map((later) => find(model, search, later));
        expect(found).toContain(element);
        for (const other of others) expect(other).toEqual(found);
      }
    }
  }
  // With one decimal, 2.77 becomes 2.8, so the text has to find both lengths whatever the setting.
  const model = await modelWith('double', 'mm', [2.8, 2.77]);
  expect(SETTINGS.map((setting) => find(model, searchFor({ Value: '2.8 mm' }), setting))).toEqual(
    SETTINGS.map(() => [0, 1]),
  );
});

test('a date is found as it is shown, and one with a zone as the moment that it was', async () => {
  // The second and the fourth are the same moment, 23:00 universal time on 6 May, though the clock
  // of the second shows 7 May.
  const times = ['2024-05-06', '2024-05-07T01:00:00+02:00', '2024-05-07T00:00:00', '2024-05-06T23:00:00Z'];
  const model = await modelWith('dateTime', '', times);
  const DateValue = '2024-05-07T00:00:00.000Z';
  const findTyped = (Value: string) => find(model, searchFor({ Value, DateValue }), null);
  const texts = ['2024-05-07', '7.5.2024', '7.5.2024 0.00', '2024-05-07 01:00:00', '2024-05-07 01:00:00+02:00'];
  // A text without a zone is compared with the clock, so the whole 7 May finds the second and the
  // third. The last text names a zone and finds both times of that moment.
  expect(texts.map(findTyped)).toEqual([[1, 2], [1, 2], [2], [1], [1, 3]]);
  const similar = times.map((_, element) => String(rawValueOf(model, model.ids[element], 'P', null).Value));
  expect(similar.map(findTyped)).toEqual([[0], [1, 3], [2], [1, 3]]);
});
