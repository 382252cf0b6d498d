/*
 * Checks which differences between two values still count as the same data. Each table row becomes
 * two summaries that are alike except for one value and its unit, and `hasSameData` compares them
 * without a schema change. The first table holds pairs that must match, the second pairs that must
 * not.
 */
import { expect, test } from 'vitest';
import { hasSameData } from './hasSameData';
import type { Summary } from './readElementData';

type Value = string | number;

/**
 * Factors to metres, so 2300 with 0.001 equals 2.3 with 1.
 */
const METRE = 1;
const MILLIMETRE = 0.001;
const FOOT = 0.3048;

function areSame(first: Value, second: Value, firstUnit: number, secondUnit: number): boolean {
  const summarize = (value: Value, unit: number) =>
    JSON.stringify(['Wall', 'Wall', 'Walls', [], [[0, value, unit]]] satisfies Summary);
  const [a, b] = [summarize(first, firstUnit), summarize(second, secondUnit)];
  const isSame = hasSameData(a, b, null);
  // Either version may come first, so swapping them must not change the result.
  expect(hasSameData(b, a, null)).toBe(isSame);
  return isSame;
}

// 7.799955 keeps six decimals, so a difference of 0.0000003 is within its 0.00000051.
test.each<[first: Value, second: Value, firstUnit?: number, secondUnit?: number]>([
  // Fewer digits or decimals, and zeros at the end that are left out.
  [7.7999547, 7.799955],
  [-7.7999547, -7.799955],
  [7.79999996, 7.8],
  [46_105_126.5482, 46_105_130],
  [1.2345678e-7, 1.234568e-7],
  [-3e-17, 0],
  // Single precision, and the last digits of a calculation.
  [1234.56789012345, Math.fround(1234.56789012345)],
  [18.11546426300095, 18.11547],
  [12.3456789012345, 12.3456789012346],
  // Other units.
  [2300, 2.3, MILLIMETRE, METRE],
  [12.5, 3.81, FOOT, METRE],
  [25.5904025, 7.799955, FOOT, METRE],
  ['1000.5, 2300', '1.0005, 2.3', MILLIMETRE, METRE],
  ['7.7999547, 2', '7.799955, 2'],
])('%s is the same as %s', (first, second, firstUnit = METRE, secondUnit = METRE) => {
  expect(areSame(first, second, firstUnit, secondUnit)).toBe(true);
});

// 0.33 counts as 0.330000 with its zeros left out, so 0.333333 is too far away to be its longer
// form.
test.each<[first: Value, second: Value, firstUnit?: number, secondUnit?: number]>([
  [4_006_381_333_931, 4_006_381_333_948],
  ['12345678901234567', '12345678901234568'],
  [1_234_567.89, 1_234_567.95],
  [5_412_345.678, 5_412_345.978],
  [12_345.67, 12_345.7],
  [0.333333, 0.33],
  [1.2e-7, 1.3e-7],
  [2.5, -2.5],
  // It has six decimals only once it is converted.
  [12.345, 3.76276, FOOT, METRE],
  [1, 305, FOOT, MILLIMETRE],
  [1000, 1000, MILLIMETRE, METRE],
  ['7.7999547, 2', '7.799955, 3'],
  ['Revision 1.20', 'Revision 1.2'],
  ['007', '7'],
])('%s is another value than %s', (first, second, firstUnit = METRE, secondUnit = METRE) => {
  expect(areSame(first, second, firstUnit, secondUnit)).toBe(false);
});
