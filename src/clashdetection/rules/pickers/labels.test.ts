/*
 * Checks that `sortByLabel` reads the language at each call, with a label that German and Swedish
 * place differently.
 */
import { afterEach, expect, test } from 'vitest';
import { host } from '../../../pyxclientfx/core/hostFunctions';
import { sortByLabel } from './labels';

// Clears the tag so that the language of one case does not reach the next.
afterEach(() => {
  host.__PYXCLIENTFXJS_LOCALE = undefined;
});

// A host may set the language after the scripts were imported.
test.each([
  ['de', ['Äste', 'Zange']],
  ['sv', ['Zange', 'Äste']],
])('labels are sorted as in the language "%s"', (tag, sorted) => {
  host.__PYXCLIENTFXJS_LOCALE = tag;
  const entries = [{ DisplayLabel: 'Zange' }, { DisplayLabel: 'Äste' }];
  expect(sortByLabel(entries).map(({ DisplayLabel }) => DisplayLabel)).toEqual(sorted);
});
