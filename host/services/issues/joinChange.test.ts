/*
 * Checks `joinChange` on a list that the present data lacks.
 */
import { expect, test } from 'vitest';
import { joinChange } from './joinChange';

test('an entry in the second of three rooms stays there if the rooms were never stored', () => {
  const [first, second, third] = ['0', '1', '2'].map(($QxInstanceId) => ({ $QxInstanceId, Name: null }));
  const kitchen = { ...second, Name: 'Kitchen' };
  // Without the fallback to the rows before the change, only the kitchen would be returned.
  const change = { before: { Rooms: [first, second, third] }, after: { Rooms: [first, kitchen, third] } };
  expect(joinChange(change, {})).toEqual({ Rooms: [first, kitchen, third] });
});
