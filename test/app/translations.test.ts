/*
 * Holds the translated texts and help pages against the English ones. The languages come from the
 * JSON files in the translations folder, and a language's help pages are expected in a folder
 * named after its code. The last test tries the comparison itself on small made-up tables.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { expect, it, test } from 'vitest';
import translatedTexts from '../../tools/translatedTexts.json';
import { englishTexts, findChangedTexts, findDifferences, skeletonOf } from '../texts';

const TRANSLATIONS = 'host/assets/translations';
const HELP = 'host/page/public/help';

const codes = readdirSync(TRANSLATIONS)
  .filter((name) => name.endsWith('.json'))
  .map((name) => name.slice(0, -'.json'.length));
const helpPages = readdirSync(HELP).filter((name) => name.endsWith('.html'));

/**
 * Drops the tags and keeps lines of more than 40 characters, since short ones, such as a name, may
 * rightly be the same in two languages.
 */
const sentencesOf = (html: string) =>
  html
    .replace(/<[^>]+>/g, '')
    .split('\n')
    .filter((line) => line.length > 40);

test.runIf(codes.length > 0).each(codes)(
  'the translation "%s" has all texts, as the English ones are built',
  (code) => {
    const translation = JSON.parse(readFileSync(`${TRANSLATIONS}/${code}.json`, 'utf8'));
    expect(findDifferences(englishTexts(), translation)).toEqual([]);
  },
);

test('no English text has changed since it was translated', () => {
  expect(findChangedTexts(englishTexts(), translatedTexts)).toEqual([]);
});

test.runIf(codes.length > 0).each(codes)('the translation "%s" has all help pages', (code) => {
  const problems = helpPages.filter((page) => {
    const translated = `${HELP}/${code}/${page}`;
    if (!existsSync(translated)) return true;
    const [own, english] = [translated, `${HELP}/${page}`].map((path) => readFileSync(path, 'utf8'));
    // One long line shared with the English page is enough to count the page as untranslated.
    const isEnglish = sentencesOf(own).some((sentence) => sentencesOf(english).includes(sentence));
    return isEnglish || skeletonOf(own).join() !== skeletonOf(english).join();
  });
  expect(problems).toEqual([]);
});

it('finds every difference of a translation', () => {
  // `plain` and `order` are correct: numbered placeholders may change places. The other keys break
  // one rule each.
  const english = {
    A: { plain: 'One', gone: 'Two', order: '%s of %s', html: '<b>Bold</b>', blank: 'On ', dots: 'Wait…', line: 'a\nb' },
  };
  const translation = {
    A: { plain: 'Eins', order: '%2$s: %1$s', html: 'Fett', blank: 'An', dots: 'Warten', line: 'a b', more: 'Mehr' },
    B: { other: 'Anderes' },
  };
  expect(findDifferences(english, translation)).toEqual([
    'A/gone is missing',
    'A/html needs the tags </b> <b>',
    'A/blank has other blanks at its start or end',
    'A/dots has another "…" at its end',
    'A/line has other line breaks',
    'A/more has no English text',
    'B/other has no English text',
  ]);
  // A bare `%s` counts as `%1$s`, which `%d` does not replace.
  expect(findDifferences({ A: { a: '%s' } }, { A: { a: '%d' } })).toEqual(['A/a needs the placeholders %1$s']);
});
