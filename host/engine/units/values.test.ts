/*
 * Checks the arithmetic on typed text apart from its conversion to metres or radians, where each
 * part between colons is weighed by the unit of the field.
 */
import { expect, it } from 'vitest';
import { ANGLE_UNIT, evaluate, formatValue, lengthFieldUnit, parseValue } from './values';

const METRES = lengthFieldUnit({ symbol: 'm', metres: 1 });
const FEET = lengthFieldUnit({ symbol: 'ft', metres: 0.3048 });

it.each([
  ['2+3*4', '14'],
  ['-5-1/4', '-5.25'],
  ['8/2/2', '2'],
  ['0.1+0.2', '0.3'],
  ['1/10000000', '0.0000001'],
  ['6:3/4', '6:0.75'],
  ['-0:6', '-0:6'],
  ['12:', '12:0'],
  ['5.', '5'],
  ['', ''],
])('evaluates "%s" to "%s"', (text, result) => {
  expect(evaluate(text)).toBe(result);
});

// 1/0 and 0/0 give Infinity and NaN, which both fail the comparison with the largest value.
it.each(['1.5.', '1.5.2', '5*', '-', '*2', '1/0', '0/0', '1:2:3:4', '1e3', 'alert(1)'])('refuses "%s"', (text) => {
  expect(() => evaluate(text)).toThrow();
});

it('reads the parts of a value in the unit of its field', () => {
  expect(parseValue('2:50', METRES)).toBeCloseTo(2.05);
  expect(parseValue('-1:6', FEET)).toBeCloseTo(-0.4572);
  expect(parseValue('-0:6', FEET)).toBeCloseTo(-0.1524);
  // 44 + 59/60 + 60/3600 makes 45 degrees.
  expect(parseValue('44:59:60', ANGLE_UNIT)).toBeCloseTo(Math.PI / 4, 9);
  // A length takes two parts, though the arithmetic alone accepts three.
  expect(() => parseValue('1:2:3', METRES)).toThrow();
});

it('shows no negative zero', () => {
  expect([formatValue(-0.0001, METRES), formatValue(-0.4572, FEET)]).toEqual(['0.000', '-1.50']);
});
