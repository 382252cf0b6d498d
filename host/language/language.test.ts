/*
 * Checks how the stored choice and the device's tag decide the language, and which locale and
 * texts follow from it.
 */
import { afterEach, expect, test } from 'vitest';
import { language, languageCode, setLanguage } from './language';
import { hostTexts, translated } from './texts';

// The language is shared module state, so each test must hand it back.
afterEach(() => setLanguage('en', 'en'));

const GERMAN = { Words: { hello: 'Hallo' } };

test.each([
  ['de', 'fr-FR', 'de', 'de'],
  ['', 'de-AT', 'de', 'de-AT'],
  ['en', 'de-AT', 'en', 'en-GB'],
  ['', 'en-US', 'en', 'en-US'],
  ['', 'en-US@posix', 'en', 'en-US'],
  ['', 'de_AT.UTF-8', 'de', 'de-AT'],
  ['', 'zh-Hant-HK', 'zh-tw', 'zh-Hant-HK'],
])('the stored language "%s" on a device in %s is %s, with the dates of %s', (stored, device, code, locale) => {
  const chosen = languageCode(stored, device);
  // An empty table means English texts. The device's own tag is kept only if its language is that
  // of the texts, so German on a French device gets plain "de".
  setLanguage(chosen, device, chosen === 'en' ? {} : GERMAN);
  expect([language.code, language.locale]).toEqual([code, locale]);
});

test('a text that the translation lacks stays English, and without a translation so do the dates', () => {
  const english = { hello: 'Hello', bye: 'Bye' };
  setLanguage('de', 'de', GERMAN);
  expect(hostTexts('Words', english)).toEqual({ hello: 'Hallo', bye: 'Bye' });
  expect(translated({ Words: english })).toEqual({ Words: { hello: 'Hallo', bye: 'Bye' } });
  setLanguage('hu', 'hu');
  expect([language.code, language.locale]).toEqual(['hu', 'en-GB']);
});
