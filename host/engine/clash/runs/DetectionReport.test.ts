/*
 * Checks that `soundClashes` drops each damaged report and keeps the sound one.
 */
import { expect, test } from 'vitest';
import { ClashType, ResultStatus } from '../store/schema';
import { soundClashes } from './DetectionReport';
import type { JudgedClash } from './saveRun';

test('clashes that a script has spoilt are left out', () => {
  const sound: JudgedClash = {
    first: 0,
    second: 2,
    type: ClashType.Clearance,
    distance: 0.5,
    status: ResultStatus.Open,
    setLabels: [1, 2],
  };
  // Each change spoils one field of the sound clash. With three elements, the index 3 is just out
  // of range.
  const changes: object[] = [
    { first: 3 },
    { first: -1 },
    { second: '1' },
    { second: 0.5 },
    { type: 9 },
    { distance: '0' },
    { distance: NaN },
    { status: { toString: 'text' } },
    { setLabels: null },
    { setLabels: [1, 3] },
  ];
  const spoilt = [null, ...changes.map((change) => ({ ...sound, ...change }))] as JudgedClash[];
  // The sound clash comes last, so damaged ones before it must not end the filtering.
  expect(soundClashes([...spoilt, sound], 3)).toEqual([sound]);
});
