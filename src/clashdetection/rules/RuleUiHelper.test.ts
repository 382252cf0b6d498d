/*
 * Checks how rule definitions are read, how parameter values turn into text, links and typed
 * values, and what happens to the class labels when the model changes. A real host with the test
 * model supplies the labels, through a cache that is set up again before each test. The tables
 * hold one case per row: the input, then the expected result.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { readTestModel } from '../../../host/engine/model/testModel';
import { parseMarkup } from '../../../host/views/text/richTextMarkup';
import { startClashes } from '../../../test/startClashes';
import { host as pageHost } from '../../pyxclientfx/core/hostFunctions';
import { RuleParameterDefinitions } from './RuleParameterDefinitions';
import { RuleUiHelper } from './RuleUiHelper';
import type { ParameterType, RuleDefinition } from './ruleRecords';

const host = await startClashes();
host.engine.open(await readTestModel());
const requestsOf = (name: string) => host.sent.filter(({ type }) => type === `ClashDetection.Message.${name}`);

beforeEach(async () => {
  // One of the tests opens another model, which clears the cache, so it is filled anew each time.
  // Settling lets that finish before labels are looked up.
  RuleUiHelper.SetupRelatedItemsDisplayCache();
  await host.settle();
});

test('overlapping reads share one load, and the definitions use every parameter type', async () => {
  // Both reads start before anything settles, so the second finds the first still under way and
  // must receive the very same object.
  const reads = [RuleUiHelper.ReadRuleDefinitions(), RuleUiHelper.ReadRuleDefinitions()];
  await host.settle();
  const [first, second] = await Promise.all(reads);
  expect(first).toBe(second);
  expect(requestsOf('GetRuleDefinitionFiles')).toHaveLength(1);
  const definitions = Object.values(first) as RuleDefinition[];
  const types = new Set(definitions.flatMap((each) => Object.values(each.parameterDefinitions ?? {})));
  // Comparing the sets works in both directions: a type that no definition uses fails, and so does
  // a definition whose parameter has no known type.
  expect(types).toEqual(new Set(Object.values(RuleParameterDefinitions)));
  for (const { description, parameterDefinitions } of definitions) {
    const placeholders = [...description.matchAll(/\{(\w+)\}/g)].map(([, name]) => name);
    // The placeholders of a description must name its parameters once each and in the order of
    // their definition. The description is passed along so that a failure tells which rule it was.
    expect(placeholders, description).toEqual(Object.keys(parameterDefinitions ?? {}));
  }
});

test("another model does not get the previous model's classes", async () => {
  // The spy only watches; the real method still runs, which is why the label is gone at the end.
  const cleared = vi.spyOn(RuleUiHelper, 'ClearRelatedItemsDisplayCache');
  host.bridge.send('Tessivane.FrontStage.Message.ModelOpened');
  await host.settle();
  expect(cleared).toHaveBeenCalled();
  expect(RuleUiHelper.GetClassDisplayLabel('Test.Cube')).toBeUndefined();
});

const weight = { relationshipPath: 'Test:Cube', propertyName: 'Weight' };

// The last column tells whether the value is valid, which is not the same as having a good text:
// the path "a:b:c" gives "-Error-" and is still valid. In a relationship path the digit is the
// direction, so "Has:1" reads "Has(Rev)" and "On:0" plain "On".
test.each<[keyof typeof RuleParameterDefinitions, object | null, string, boolean]>([
  ['ClassKey', { schemaName: 'pyx', className: 'SpatialElement' }, 'Any Element', true],
  ['ClassKey', { schemaName: 'Gone', className: 'Pump' }, 'Pump', true],
  ['ClassKey', { className: 'Cube' }, '-Class-', false],
  ['PropertyKey', { ...weight, propertyName: 'UserLabel' }, 'Cube.Label', true],
  ['PropertyKey', { ...weight, relationshipPath: 'a:b:c' }, '-Error-', true],
  ['PropertyKey', null, '-Property-', false],
  ['PointArrayPropertyName', { value: 'AxisEndPoints' }, 'Axis End Points', true],
  [
    'RelationshipPath',
    { value: 'pyx:SpatialElement.s:Has:1:s:Level.s:On:0:Test:Cube' },
    'Any Element-Has(Rev)-Level-On-Cube',
    true,
  ],
  ['RelationshipPath', { value: 's:Has:0:s:Level' }, '-Has-Level', true],
  ['RelationshipPath', { value: 'Test:Cube.a:b:c' }, 'Test:Cube.a:b:c', true],
  ['PropertyExpression', { ...weight, operator: 'IS NULL' }, 'Cube.Weight (kg) IS NULL', true],
  ['PropertyExpression', { ...weight, operator: '>', propertyValue: 0 }, 'Cube.Weight (kg) > 0', true],
  [
    'PropertyExpression',
    { ...weight, operator: '=', propertyValue: 0, propertyValueDisplayLabel: 'False' },
    'Cube.Weight (kg) = False',
    true,
  ],
  ['QxSql', { value: 'a\r\nb\nc' }, 'abc', true],
  ['QxSql', { value: '' }, '', true],
  ['Tolerance', { value: 0 }, '0', true],
  ['LikeExpression', {}, '-LikeExpression-', false],
])('a %s of %j is shown as "%s"', (name, value, text, isValid) => {
  const type: ParameterType = RuleParameterDefinitions[name];
  expect([type.toDisplayString(value), type.validate(value)]).toEqual([text, isValid]);
  // Whatever the row, the defaults of its type must fail the check, so that an unset parameter
  // shows its default text.
  expect(type.validate(type.DefaultValues)).toBe(false);
});

test("a tolerance is shown with the language's decimal sign", () => {
  pageHost.__PYXCLIENTFXJS_LOCALE = 'de';
  const text = RuleParameterDefinitions.Tolerance.toDisplayString({ value: 0.5 });
  // Set back before the expectation, so that a failure here does not leave later tests with the
  // German decimal sign.
  pageHost.__PYXCLIENTFXJS_LOCALE = undefined;
  expect(text).toBe('0,5');
});

test('a value reaches its link unchanged, and its label never becomes markup', () => {
  // Each part of this text could go wrong: the tag as markup, the quotes inside the link, "$&" as
  // a replacement pattern, and "{b}" as a further placeholder.
  const value = `<a href="x">O'Häre & $& {b}</a>`;
  const parameterDefinitions = { a: RuleParameterDefinitions.LikeExpression };
  const describe = (type: string) =>
    RuleUiHelper.GenerateRuleDescriptionForDisplay(
      { parameters: { a: { value } } },
      { category: '', summary: '', context: { type }, description: '{a} {}{b}{ c', parameterDefinitions },
    );
  const { text, runs } = parseMarkup(describe('Generic'));
  // The known placeholder gives way to the value, while "{}" and "{b}", which have no definition,
  // leave nothing behind. The brace that is never closed stays as it was written.
  expect(text).toBe(`${value} { c`);
  // Reads the data back out of each link. The first carries the parameter, and the two unknown
  // placeholders carry null.
  const data = runs.map((run) => JSON.parse(decodeURIComponent(String(run.transforms[0].uri).split('data=')[1])));
  expect(data).toEqual([{ parameterName: 'a', parameterValue: { value } }, null, null]);
  // `encodeURIComponent` leaves an apostrophe as it is, so this form shows that it is encoded in
  // addition.
  expect(describe('Generic')).toContain('O%27H');
  expect(parseMarkup(describe('Fixed')).runs).toHaveLength(2);
});

test.each([
  ['True', 'boolean', false],
  [' 12 ', 'INT', 12],
  ['', 'double', 0],
  ['abc', 'double', Number.NaN],
  ['007', 'long', '007'],
  ['2025-05-12', 'dateTime', '2025-05-12T00:00:00.000Z'],
  ['2025-05-12 10:30', 'dateTime', '2025-05-12T10:30:00.000Z'],
  ['2025-05-12T10:30+02:00', 'dateTime', '2025-05-12T08:30:00.000Z'],
  ['soon', 'dateTime', undefined],
  ['{"x":1}', 'point2d', { x: 1 }],
  ['{"x', 'point3d', undefined],
  ['1', 'binary', undefined],
])('the text %j as %s', (text, type, expected) => {
  // The type name is matched without regard to case, and a "long" stays text, so "007" keeps its
  // zeros. A date without an offset is taken as UTC, while "10:30+02:00" becomes 08:30. Text that
  // cannot be read gives undefined, except for a double, where it gives NaN.
  expect(RuleUiHelper.StringToPrimitiveType(text, type)).toEqual(expected);
});
