/*
 * Checks how distinct values become named, coloured rules with conditions, and how labels and find
 * similar requests are turned into names and conditions. The expected conditions are compared as
 * literal text, so a change in spacing or in the case of a keyword fails here too.
 */
import { expect, test } from 'vitest';
import type { FindSimilarRequest } from '../../search/messages';
import { QxPrimitiveType } from '../../search/query/QxPrimitiveType';
import { DataVizData } from '../data/DataVizData';
import { DataVizUi } from '../data/DataVizUi';
import type { DistinctValue, DistinctValues } from '../messages';
import { buildRules, setNameAndCategory } from './buildRules';

/**
 * Makes one class for each list of values, C0, C1 and so on, all with the property P.
 */
function valuesOf(QxPrimitiveTypeName: string, ...DistinctValuesSet: DistinctValue[][]): DistinctValues {
  const PropertySet = DistinctValuesSet.map((_, i) => ({
    QxClassName: `C${i}`,
    QxSchemaName: 'S',
    QxPropertyName: 'P',
  }));
  return { PropertySet, DistinctValuesSet, QxPrimitiveTypeName, DisplayLabel: '', ClassLabel: '' };
}

test('makes one rule for each value, in the order of first occurrence, with a criterion for each class', () => {
  // The number 1 and the text '1' are one value, so four entries give three rules, and the rule
  // for 1 has criteria for both classes. Two colours are supplied: 0xffb300 splits into 255, 179
  // and 0, and the third rule falls back to black.
  const rules = buildRules(valuesOf('int', [7, 1], ['1', 3]), [0xffb300, 0x010203]);
  expect(rules).toMatchObject([
    { Name: '7', ColorRed: 255, ColorGreen: 179, ColorBlue: 0, CriteriaSet: [{ Class: 'C0', QueryCriteria: 'P = 7' }] },
    { Name: '1', ColorBlue: 3, CriteriaSet: [{ Class: 'C0' }, { Class: 'C1', QueryCriteria: 'P = 1' }] },
    { Name: '3', ColorRed: 0, ColorGreen: 0, ColorBlue: 0 },
  ]);
});

// The awkward cases: a quote is doubled, text that is no number is quoted even for a numeric type,
// null becomes a test for no value, and very small or large limits are written out, because
// JavaScript would print -1.5e-7 with an exponent.
test.each<[string, DistinctValue, string, string]>([
  ['string', "O'Neil", "O'Neil", "P = 'O''Neil'"],
  ['boolean', 0, 'False', 'P = 0'],
  ['boolean', 1, 'True', 'P = 1'],
  ['int', '1 OR 1=1', '1 OR 1=1', "P = '1 OR 1=1'"],
  ['int', null, 'null', 'P IS NULL'],
  [
    'double',
    { ActualValue: 0, Minimum: -1.5e-7, UpperLimit: 1.25e21 },
    '0',
    'P >= -0.00000015 AND P < 1250000000000000000000',
  ],
])('names and tests the %s value %j', (type, value, Name, QueryCriteria) => {
  expect(buildRules(valuesOf(type, [value]), [])).toMatchObject([{ Name, CriteriaSet: [{ QueryCriteria }] }]);
});

test('names a standard value by its label, and any other by its text', () => {
  // The standard value is the text '1' and the distinct value the number 1, so the lookup has to
  // compare them as text.
  const values = { ...valuesOf('int', [1, 2]), StandardValues: [{ Value: '1', DisplayLabel: 'Open' }] };
  expect(buildRules(values, []).map(({ Name }) => Name)).toEqual(['Open', '2']);
});

// Brackets and colons become spaces, which explains the double ones. Text after the last bracket,
// as in the final case, breaks the pattern, so the whole label is the name and the class label the
// category.
test.each([
  ['Length [Wall]', 'Length', 'Wall'],
  ['Length [m] [Wall]', 'Length  m ', 'Wall'],
  ['Length []', 'Length', ''],
  ['Width: Overall', 'Width  Overall', 'Class'],
  ['Length [Wall] 2', 'Length  Wall  2', 'Class'],
])('takes the name and the category from the label "%s"', (label, Name, Category) => {
  const dataViz = new DataVizData();
  setNameAndCategory(dataViz, label, 'Class');
  expect(dataViz.Header).toMatchObject({ Name, Category });
});

// The tolerance widens a number to both sides, 2.5 with 0.5 giving 2 to 3, both included. It has
// no effect on a string or an empty value.
test.each<[Partial<FindSimilarRequest>, string]>([
  [{ QxPrimitiveType: QxPrimitiveType.String, PropertyValue: "it's", Tolerance: 1 }, "P = 'it''s'"],
  [{ PropertyValue: 2.5, Tolerance: 0.5 }, 'P >= 2 And P <= 3'],
  [{ PropertyValue: '2', Tolerance: 0 }, 'P >= 2 And P <= 2'],
  [{ PropertyValue: true }, 'P = 1'],
  [{ PropertyValue: '', Tolerance: 0.5 }, 'P IS NULL'],
])('turns the find similar %j into a condition', (request, QueryCriteria) => {
  const common = { QxPropertyName: 'P', propertyDisplayLabel: 'Top_Level_Height', PropertyDisplayValue: 'x' };
  DataVizUi.CreateTempDataViz({ ...common, ...request } as FindSimilarRequest);
  // Just the first underscore of the label turns into a space in the header, while the name of the
  // rule keeps the label as it is.
  expect(DataVizUi.TempDataViz).toMatchObject({
    Header: { Name: 'Top Level_Height' },
    PersistedData: { Rules: [{ Name: 'Top_Level_Height = x', CriteriaSet: [{ QueryCriteria }] }] },
  });
});
