import type { LengthUnit, Property } from '../model/types';
import { formatPropertyValue } from './formatPropertyValue';

/** In any unit, two values that are so far apart are shown differently. */
const FAR_APART = 10;

/** Returns the lowest and the highest number that `formatPropertyValue` shows like the given one. */
export function shownAlike(
  property: Property,
  value: number,
  chosen: LengthUnit | null,
): [lowest: number, highest: number] {
  const shown = formatPropertyValue(property, value, chosen);
  const isAlike = (other: number) => formatPropertyValue(property, other, chosen) === shown;
  const distance = 2 * Math.abs(value) + FAR_APART;
  return [findLast(isAlike, value, value - distance), findLast(isAlike, value, value + distance)];
}

/** Halves the way from a number that passes the test to one that doesn't, until no number is left between them. */
function findLast(test: (number: number) => boolean, start: number, end: number): number {
  let [passing, failing] = [start, end];
  for (;;) {
    const middle = (passing + failing) / 2;
    if (middle === passing || middle === failing) return passing;
    if (test(middle)) passing = middle;
    else failing = middle;
  }
}
