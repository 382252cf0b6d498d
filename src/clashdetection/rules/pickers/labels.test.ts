import { afterEach, expect, test } from 'vitest';
import { host } from '../../../pyxclientfx/core/hostFunctions';
import { sortByLabel } from './labels';

afterEach(() => {
  host.__PYXCLIENTFXJS_LOCALE = undefined;
});

test.each([
  ['de', ['Äste', 'Zange']],
  ['sv', ['Zange', 'Äste']],
])(
  'labels are sorted as in the language "%s", which the host may set after the scripts are imported',
  (tag, sorted) => {
    host.__PYXCLIENTFXJS_LOCALE = tag;
    const entries = [{ DisplayLabel: 'Zange' }, { DisplayLabel: 'Äste' }];
  expect(sortByLabel(entries).map(({ DisplayLabel }) => DisplayLabel)).toEqual(sorted);
});
