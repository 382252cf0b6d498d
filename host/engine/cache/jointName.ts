/*
 * Looks for the words that names share at the start, then at the end, and settles for the first
 * name and a count if neither has a letter.
 */
import { sprintf } from 'sprintf-js';
import { cacheTexts } from './strings';

const SEPARATORS = /([\s_.-]+)/;
const SEPARATORS_AT_ENDS = /^[\s_.-]+|[\s_.-]+$/g;
const LETTER = /\p{L}/u;

/** A name for several files together: "House" for "House_Architecture" and "House_Electrical". */
export function jointName(names: readonly string[]): string {
  if (names.length === 1) return names[0];
  const words = names.map((name) => name.split(SEPARATORS));
  const start = commonStart(words);
  const end = commonStart(words.map((list) => [...list].reverse())).reverse();
  const candidates = [start, end].map((part) => part.join('').replace(SEPARATORS_AT_ENDS, ''));
  return candidates.find((name) => LETTER.test(name)) ?? sprintf(cacheTexts.nameAndMore, names[0], names.length - 1);
}

function commonStart([first, ...others]: string[][]): string[] {
  // A list that ends sooner gives `undefined` here, which counts as a difference: "House-Roof" and
  // "House" share just "House".
  const end = first.findIndex((entry, i) => others.some((list) => list[i] !== entry));
  return end < 0 ? first : first.slice(0, end);
}
