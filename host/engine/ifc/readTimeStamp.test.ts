/*
 * Checks which spellings of a date readTimeStamp accepts, and which it answers with undefined.
 */
import { expect, test } from 'vitest';
import { readTimeStamp } from './readTimeStamp';

test.each([
  ['2024-05-03T14:30:00', '2024-05-03T14:30'],
  ['2024-05-03T14:30:00.125+02:00', '2024-05-03T12:30:00.125Z'],
  ['2024-05-03', '2024-05-03T00:00'],
  ['20240503T143000', '2024-05-03T14:30'],
  ['03.05.2024', '2024-05-03T00:00'],
  ['3.5.2024 9:05', '2024-05-03T09:05'],
  ['25/12/2024', '2024-12-25T00:00'],
  ['12/25/2024', '2024-12-25T00:00'],
  ['Fri May 03 14:30:00 2024', '2024-05-03T14:30'],
])('reads the time stamp "%s"', (text, date) => {
  // Without a zone, both sides mean local time, so these rows hold wherever the test runs.
  expect(readTimeStamp(text)).toBe(Date.parse(date));
});

test.each(['', '03/05/2024', '31.04.2024', '45.13.2024', '2024', '12:30', 'unknown'])(
  '"%s" is no time stamp',
  (text) => {
    expect(readTimeStamp(text)).toBeUndefined();
  },
);
