import { afterEach, expect, test } from 'vitest';
import { compareShownTexts } from './compareTexts';
import { host } from './hostFunctions';
import { parseDecimal, withDecimalSign } from './locale';

afterEach(() => {
  host.__PYXCLIENTFXJS_LOCALE = undefined;
});

test.each([
  ['de', '1,5', 1.5],
  ['en', '1.5', 1.5],
  ['ja', '１．５', 1.5],
  ['en', '1,5', 1.5],
  // A comma can separate thousands, and the number ends there.
  ['en', '1,500', 1],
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
