import { countWhile } from './PropertyValues';

const MOST_RANGES = 10;
/** The limits within a power of ten, for ranges that grow: 1, 2, 5, 10, 20, ... or 1, 10, 100, ... */
const SERIES = [[1, 2, 5], [1]];
const DIGITS = [1, 2, 5];

/** Returns the range of a number: from the first limit up to, but not including, the second. */
type RangeOf = (number: number) => [low: number, high: number];

/**
 * Sorts ascending numbers into at most ten ranges with round limits. The ranges have one size, or they grow with the
 * distance from 0 if that spreads the numbers more evenly.
 */
export function roundRanges(numbers: readonly number[]): RangeOf {
  const fullest = (rangeOf: RangeOf) => Math.max(...countsOf(numbers, rangeOf));
  const choices = [evenRanges(numbers), ...SERIES.map((series) => growingRanges(numbers, series))];
  return choices.reduce((best, next) => (fullest(next) < fullest(best) ? next : best));
}

/** How many of the ascending numbers each range holds. */
function countsOf(numbers: readonly number[], rangeOf: RangeOf): number[] {
  const counts: number[] = [];
  for (let start = 0, end = 0; start < numbers.length; start = end) {
    const [low] = rangeOf(numbers[start]);
    end = countWhile(numbers, (number) => rangeOf(number)[0] <= low);
    counts.push(end - start);
  }
  return counts;
}

/** The size is 1, 2 or 5 times a power of ten: the smallest with which the ranges are few enough. */
function evenRanges(numbers: readonly number[]): RangeOf {
  const [first, last] = [numbers[0], numbers[numbers.length - 1]];
  for (let exponent = Math.floor(Math.log10(last - first)) - 1; ; exponent++) {
    for (const digit of DIGITS) {
      const limit = (index: number) => scale(index * digit, exponent);
      const indexOf = (number: number) => {
        const near = Math.floor(number / limit(1));
        return [near + 1, near].find((index) => limit(index) <= number) ?? near - 1;
      };
      if (indexOf(last) - indexOf(first) < MOST_RANGES) {
        return (number) => [limit(indexOf(number)), limit(indexOf(number) + 1)];
      }
    }
  }
}

/** Negative numbers get the same ranges as positive ones. The first range is as long as it takes to have few enough. */
function growingRanges(numbers: readonly number[], series: readonly number[]): RangeOf {
  const sizes = Float64Array.from(numbers, Math.abs)
    .filter((size) => size > 0)
    .sort();
  const [from, to] = [sizes[0], sizes[sizes.length - 1]].map((size) => Math.floor(Math.log10(size)));
  const limits: number[] = [];
  for (let exponent = from; exponent <= to + 1; exponent++) {
    limits.push(...series.map((digit) => scale(digit, exponent)));
  }
  for (;;) {
    const rangeOf = rangesBetween([0, ...limits]);
    if (countsOf(numbers, rangeOf).length <= MOST_RANGES) return rangeOf;
    limits.shift();
  }
}

function rangesBetween(limits: readonly number[]): RangeOf {
  return (number) => {
    const next = limits.findIndex((limit) => (number < 0 ? limit >= -number : limit > number));
    return number < 0 ? [-limits[next], 0 - limits[next - 1]] : [limits[next - 1], limits[next]];
  };
}

/** Dividing by a power of ten gives the nearest number, unlike multiplying by 0.1. */
function scale(digits: number, exponent: number): number {
  return exponent < 0 ? digits / 10 ** -exponent : digits * 10 ** exponent;
}
