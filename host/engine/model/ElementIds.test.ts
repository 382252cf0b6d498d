import { expect, test } from 'vitest';
import { shareInCommon, summarizeIds } from './ElementIds';

const COUNT = 10_000;

/** Ids that a tool has counted up, from a number on. */
const idsFrom = (start: number) =>
  summarizeIds(Array.from({ length: COUNT }, (_, i) => `1hOSvn6df7F8_7GcBW${(1e6 + start + i).toString(36)}`));

test.each([0, 0.2, 0.5, 1])('the summaries of two models tell that they share %d of their elements', (share) => {
  expect(Math.abs(shareInCommon(idsFrom(0), idsFrom(COUNT * (1 - share))) - share)).toBeLessThan(0.1);
});
