/*
 * Checks the joint name for each way it can come about: shared first words, shared last words, the
 * fallback with a count, and a single name.
 */
import { expect, test } from 'vitest';
import { jointName } from './jointName';

test.each([
  [['House_Architecture', 'House_Electrical'], 'House'],
  [['Mill Road 7 - MEP', 'Mill Road 7 - ARC', 'Mill Road 9'], 'Mill Road'],
  [['ARC-Depot', 'MEP-Depot'], 'Depot'],
  [['House', 'House-Roof'], 'House'],
  [['2024_Walls', '2024_Pipes'], '2024_Walls and 1 more'],
  [['Walls', 'Wards', 'Pipes'], 'Walls and 2 more'],
  [['2024_'], '2024_'],
])('%j are "%s"', (names, name) => {
  expect(jointName(names)).toBe(name);
});
