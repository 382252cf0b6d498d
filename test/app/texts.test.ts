/*
 * Compares the English texts that are built into the scripts, flattened to one entry per namespace
 * and key of each table, with the host's own strings, with each other and with the result of
 * `englishTexts`.
 */
import { expect, it } from 'vitest';
import { strings } from '../../host/assets/strings/strings';
import { builtInTables } from '../../src/pyxclientfx/core/facade/builtInTexts';
import { englishTexts } from '../texts';

/** The project chooser and the other lists say this in different words, until a host has one text for both. */
const WORDED_TWICE = 'YarrowUi/LABEL_NoSearchResults';

const texts = englishTexts();
const builtIn = builtInTables.flatMap(({ namespace, texts }) =>
  Object.entries(texts).map(([key, text]) => ({ namespace, key, text, name: `${namespace}/${key}` })),
);

it('has no English text in the host that the scripts already have', () => {
  const repeated = builtIn.filter(({ namespace, key, text }) => strings[namespace]?.[key] === text);
  expect(repeated.map(({ name }) => name)).toEqual([]);
});

it('words a text alike in all features that have it', () => {
  const first = new Map<string, string>();
  for (const { name, text } of builtIn) if (!first.has(name)) first.set(name, text);
  const differing = builtIn.filter(({ name, text }) => text !== first.get(name)).map(({ name }) => name);
  // Equal sets are required, so this fails for a further name with two wordings, and also once the
  // wordings of the listed name agree.
  expect(new Set(differing)).toEqual(new Set([WORDED_TWICE]));
});

it('has words for every text', () => {
  const empty = builtIn.filter(({ namespace, key }) => !texts[namespace][key]);
  expect(empty.map(({ name }) => name)).toEqual([]);
});
