/*
 * Checks that the translated agreements match the English one in structure and numbers, and that
 * unknown language codes fall back to English.
 */
import { expect, test } from 'vitest';
import { addLicenceLanguages } from './addLicenceLanguages';
import { eula_text, getLicenceDocument } from './eulaText';

// Must run before `test.each` below reads the keys of `eula_text`, or only English would be
// compared.
addLicenceLanguages();

/** Returns the kind of each paragraph after the date, and the numbers, sections and amounts in it. */
function outlineOf(document: string): string[] {
  const [, ...paragraphs] = document.matchAll(/<(p|li)( class="\w+")?>(.*?)<\/\1>/g);
  // Sorting lets a translation name its numbers in another order: "5 of 30" and "30 of 5" both
  // give `30 5`, as the sort compares strings.
  return paragraphs.map(([, , kind = '', text]) => `${kind} ${(text.match(/\d+/g) ?? []).sort().join(' ')}`);
}

test('the agreement has numbered sections, subsections, items and lists', () => {
  const count = (pattern: RegExp) => eula_text.en.match(pattern)?.length;
  expect(eula_text.en).toMatch(/^<html.*charset=utf-8.*<\/html>$/);
  expect([count(/>\d+\. <b>/g), count(/>\d+\.\d+\. /g), count(/>\([a-i]\) /g)]).toEqual([36, 24, 24]);
  expect(eula_text.en.match(/(?<=<ol start=")\d+/g)).toEqual(['1', '2', '4', '5']);
});

test.each(Object.keys(eula_text))(
  'the agreement in "%s" has the paragraphs and the numbers of the English one',
  (language) => {
    expect(outlineOf(eula_text[language])).toEqual(outlineOf(eula_text.en));
  },
);

test.each([
  ['zh-CN', 'en'],
  ['ja', 'en'],
  ['constructor', 'en'],
])('the code "%s" gives the document in "%s"', (code, language) => {
  expect(getLicenceDocument(code)).toContain(`<html lang="${language}">`);
});
