/*
 * Checks the rules for addresses in values and for the order of sections on plain data, without a
 * host or a screen.
 */
import { expect, it } from 'vitest';
import { findLink } from './findLink';
import type { PropertyInfo } from './messages';
import { filterSections, labelProperties } from './propertySections';

it.each([
  ['https://example.com/a?b=1', 'https://example.com/a?b=1'],
  ['http://example.org:8080/', 'http://example.org:8080/'],
  ['mailto:ann@example.com', 'mailto:ann@example.com'],
  ['See www.example.com', 'www.example.com'],
  ['file:///run.exe?https://www.example.com', 'https://www.example.com'],
  ['example.com', null],
  ['www.example.com and more words', null],
  ['HTTP://example.com', null],
  ['http://a', null],
])('the address in "%s" is %s', (text, link) => {
  expect(findLink(text)).toBe(link);
});

it('reads a hostile value in linear time', { timeout: 2000 }, () => {
  // Any of the letters could begin an address, and the space at the end rules out all of them.
  expect(findLink(`${'w'.repeat(100_000)} `)).toBeNull();
});

it('lists favourites first, even hidden and empty ones, and drops sections that are left empty', () => {
  const section = (values: Record<string, string>) =>
    Object.entries(values).map(([DisplayLabel, value]) => ({ DisplayLabel, value }) as PropertyInfo);
  const labels = ['Identity', 'Extended', 'Empty'];
  // Name occurs twice, so each gets its full label. A single space counts as a value, so Blank
  // stays although empty rows are hidden.
  const sent = [section({ Name: 'a', A: '1', Blank: ' ' }), section({ Name: 'b' }), section({ B: '' })];
  const before = structuredClone(sent);
  const shown = filterSections(
    { sections: labelProperties(sent, labels), labels },
    {
      favorites: ['B', 'X', 'Name [Identity]', 'A'],
      hidden: ['A', 'Name [Identity]'],
      favoritesLabel: 'Favorites',
      hidesEmpty: true,
    },
  );
  // The section Empty is dropped, yet its property B still appears among the favourites. The
  // unknown favourite X is skipped.
  expect(shown.labels).toEqual(['Favorites', 'Identity', 'Extended']);
  expect(shown.sections.map((rows) => rows.map(({ ShortLabel }) => ShortLabel))).toEqual([
    ['B', 'Name [Identity]', 'A'],
    ['Blank'],
    ['Name'],
  ]);
  // Neither labelling nor filtering may change the records that came in.
  expect(sent).toEqual(before);
});
