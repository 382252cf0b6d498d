/*
 * Checks how numbers are read and written, names sorted and system tags normalized under different
 * languages. Each case sets the host's tag first and then calls the functions from `locale`, which
 * read it anew at each call.
 */
import { afterEach, expect, test } from 'vitest';
import { compareShownTexts } from './compareTexts';
import { host } from './hostFunctions';
import { isEnglish, localeTag, parseDecimal, withDecimalSign } from './locale';

afterEach(() => {
  host.__PYXCLIENTFXJS_LOCALE = undefined;
});

// In English, "1,500" may mean 1500 or 1.5, so `findMeanings` finds two meanings and the result is
// NaN. "1,5" lacks the three digits, so its comma simply becomes a point.
test.each([
  ['de', '1,5', 1.5],
  ['en', '1.5', 1.5],
  ['ja', '１．５', 1.5],
  ['en', '1,5', 1.5],
  ['en', '12,5 kg', 12.5],
  ['en', '1,500', Number.NaN],
  ['de', '1.500', Number.NaN],
])('in the language "%s", "%s" is %d', (tag, typed, number) => {
  host.__PYXCLIENTFXJS_LOCALE = tag;
  expect(parseDecimal(typed)).toBe(number);
  expect(withDecimalSign('2.25')).toBe(tag === 'de' ? '2,25' : '2.25');
});

test.each([
  ['fr', ['Eau', 'Équipement', 'Filtre']],
  ['en', ['Eau', 'Filtre', 'Équipement']],
])('names are sorted as in the language "%s"', (tag, sorted) => {
  host.__PYXCLIENTFXJS_LOCALE = tag;
  expect(['Équipement', 'Filtre', 'Eau'].sort(compareShownTexts)).toEqual(sorted);
});

test.each([
  ['de_AT', 'de-AT', false],
  ['en_US.UTF-8', 'en-US', true],
  ['en-US@posix', 'en-US', true],
  ['C', undefined, true],
  ['', undefined, true],
])('the tag "%s" of a system counts as %s', (tag, locale, isInEnglish) => {
  host.__PYXCLIENTFXJS_LOCALE = tag;
  expect([localeTag(), isEnglish()]).toEqual([locale, isInEnglish]);
});
