/*
 * Checks how typed numbers, lengths and dates are understood. Scripts and host have separate
 * readers for numbers and lengths, and the tables are put to both, which must agree; dates are
 * tried on the scripts' reader. The language is set twice: `setLanguage` for the host and
 * `__PYXCLIENTFXJS_LOCALE` for the scripts. The host's modules are imported after a reset, so that
 * they see the new language.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { host } from '../../src/pyxclientfx/core/hostFunctions';
import { findMeanings } from '../../src/pyxclientfx/core/locale';
import { readTypedDate } from '../../src/pyxclientfx/core/typed/readTypedDate';
import { readTypedLength } from '../../src/pyxclientfx/core/typed/readTypedLength';
import { readTypedNumber } from '../../src/pyxclientfx/core/typed/readTypedNumber';

/**
 * The order matters: it is the order of the value columns in `NUMBERS`, which are looked up by a
 * language's position here.
 */
const LANGUAGES = ['de', 'en', 'ja'];

/** What each text means in German, English and Japanese. */
const NUMBERS: [text: string, ...values: number[]][] = [
  ['12.5', 12.5, 12.5, 12.5],
  [' 12,5 ', 12.5, 12.5, 12.5],
  ['１２．５', 12.5, 12.5, 12.5],
  ['−.5', -0.5, -0.5, -0.5],
  ['1e3', 1000, 1000, 1000],
  // The mark that is not the language's decimal sign may set thousands apart.
  ...['1,500', '-12,345', '999,000'].map((text): [string, number, number, number] => [
    text,
    Number(text.replace(',', '.')),
    NaN,
    NaN,
  ]),
  ...['1.500', '-12.345', '999.000'].map((text): [string, number, number, number] => [
    text,
    NaN,
    Number(text),
    Number(text),
  ]),
  // These cannot, because of the digits before or after it.
  ...['0.500', '0,500', '.500', ',500'].map((text): [string, number, number, number] => [text, 0.5, 0.5, 0.5]),
  ...['1234.567', '1234,567', '1 234.567', "1'234,567"].map((text): [string, number, number, number] => [
    text,
    1234.567,
    1234.567,
    1234.567,
  ]),
  ["1'234", 1234, 1234, 1234],
  ['1’234’567', 1234567, 1234567, 1234567],
  // The last two have the spaces of French and Russian.
  ...['1.234,5', '1,234.5', '1 234,5', '1\u00a0234,5', '1\u202f234,5'].map((text): [string, number, number, number] => [
    text,
    1234.5,
    1234.5,
    1234.5,
  ]),
  // Texts that were copied with the end of their sentence.
  ...['1,500.', '1.500,'].map((text): [string, number, number, number] => [text, NaN, NaN, NaN]),
  ['-1.234.567', -1234567, -1234567, -1234567],
  ...[
    '',
    '-',
    '.',
    '12 kg',
    '1.2.3',
    '0.390.000',
    '1,2,3',
    '12 34',
    '1.234.56',
    '30 m2',
    '0x1F',
    'Infinity',
    '1e999',
  ].map((text): [string, number, number, number] => [text, NaN, NaN, NaN]),
];

/** What each text means, in metres, where the set unit is the millimetre. */
const LENGTHS: [text: string, metres: number][] = [
  ['5250', 5.25],
  ['2,5 m', 2.5],
  ['-2.5M', -2.5],
  ['２．５ｍ', 2.5],
  ['5 м', 5],
  ['10 ft', 3.048],
  ['5 inches', 0.127],
  ['1 Inch', 0.0254],
  ['2,5 metres', 2.5],
  ['12millimeters', 0.012],
  ['20 feet 6 inches', 6.2484],
  ['3 1/2 inches', 0.0889],
  [`20' 6"`, 6.2484],
  ['20’ 6”', 6.2484],
  ['20 ft 6 in', 6.2484],
  [`-20'-6 1/2"`, -6.2611],
  [`6,5"`, 0.1651],
  [`1/2"`, 0.0127],
  ['1 234,5 mm', 1.2345],
  [`1'234.5`, 1.2345],
  ...[
    '',
    'm',
    '12 kg',
    '5 mmm',
    '50 c',
    '5 inchess',
    '5 ft in',
    '30 m2',
    `6'6'`,
    `6'13`,
    `5'100"`,
    `1/0"`,
    `"`,
    '5 m 3',
    `5 m"`,
    '1e999 m',
  ].map((text): [string, number] => [text, NaN]),
];

describe.each(LANGUAGES)('in the language "%s", scripts and host read alike', (language) => {
  // The scripts' readers are imported once at the top and survive the reset, so they have to look
  // at the locale when they are called. The host's readers are loaded anew inside the tests.
  beforeEach(async () => {
    vi.resetModules();
    const { setLanguage } = await import('../../host/language/language');
    setLanguage(language, language, { Words: {} });
    host.__PYXCLIENTFXJS_LOCALE = language;
  });

  afterEach(() => {
    host.__PYXCLIENTFXJS_LOCALE = undefined;
  });

  test('numbers', async () => {
    const ofHost = await import('../../host/language/readTypedNumber');
    for (const [text, ...values] of NUMBERS) {
      // For '1,500' this is 1.5 in German and NaN in English and Japanese, where the comma might
      // also set thousands apart. `toEqual` holds NaN equal to NaN, so a refusal can be compared
      // like a number.
      const expected = values[LANGUAGES.indexOf(language)];
      expect([readTypedNumber(text), ofHost.readTypedNumber(text)], text).toEqual([expected, expected]);
    }
  });

  test('lengths', async () => {
    const ofHost = await import('../../host/engine/units/readTypedLength');
    for (const [text, metres] of LENGTHS) {
      // The same unit in two forms: the scripts take its symbol, the host also its size in metres.
      // A text without a unit is in millimetres, so '5250' gives 5.25.
      const read = [readTypedLength(text, 'mm'), ofHost.readTypedLength(text, { symbol: 'mm', metres: 0.001 })];
      // Rounding hides the floating-point error of inches: 20' 6 1/2" is 246.5 inches, or 6.2611
      // m. NaN survives the way through `toFixed` and `Number`.
      const rounded = read.map((length) => Number(length.toFixed(6)));
      expect(rounded, text).toEqual([metres, metres]);
    }
  });
});

// A row holds the language, its decimal sign and the other mark, which has two possible meanings
// before three digits.
test.each([
  ['en-IN', '.', ','],
  ...['cs', 'de', 'es', 'fi', 'fr', 'it', 'nl', 'pl', 'pt', 'ru', 'sv', 'tr', 'de-AT'].map((tag) => [tag, ',', '.']),
  ...['en', 'ja', 'ko', 'zh-CN', 'zh-TW', 'de-CH', 'es-MX'].map((tag) => [tag, '.', ',']),
])('in the language "%s", numbers are read as they are written', async (tag, sign, other) => {
  vi.resetModules();
  const { setLanguage } = await import('../../host/language/language');
  setLanguage(tag, tag, { Words: {} });
  host.__PYXCLIENTFXJS_LOCALE = tag;
  const { explainAmbiguity } = await import('../../host/language/formats');
  const ofHost = await import('../../host/language/readTypedNumber');
  // No number has more than three decimals, because `toLocaleString` rounds to three by default
  // and the way back would then fail. 2.125 and -12.345 are written with the language's own sign
  // before three digits, which must not count as ambiguous.
  for (const number of [1234567.5, 1234.5, 12345.678, 2.125, -12.345, 0.125]) {
    // Grouping differs by more than the mark: 'en-IN' writes 12,34,567.5, and other languages
    // separate with special spaces.
    const written = number.toLocaleString(tag, { useGrouping: true });
    expect([readTypedNumber(written), ofHost.readTypedNumber(written)], written).toEqual([number, number]);
  }
  // In German this is '-1.500 mm', which may mean -1500 or -1,5. Both readings keep the minus and
  // drop the unit.
  const ambiguous = `-1${other}500 mm`;
  expect(findMeanings(ambiguous)).toEqual(['-1500', `-1${sign}5`]);
  expect(explainAmbiguity(ambiguous)).toBe(`Enter -1500 or -1${sign}5`);
  // With the language's decimal sign there is one meaning, hence nothing to explain.
  expect(findMeanings(`1${sign}500`)).toBeNull();
  host.__PYXCLIENTFXJS_LOCALE = undefined;
});

// The language decides the order of day and month: '1/6/2025' is the first of June in 'en-GB' and
// the sixth of January in 'en-US'. Days that do not exist, such as 31 June, must be refused and
// not roll over into the next month.
test.each([
  ['de', '1.6.2025', '2025-06-01T00:00'],
  ['de', '13.06.25 10:30', '2025-06-13T10:30'],
  ['de', '1. Juni 2025', '2025-06-01T00:00'],
  ['de', '1.13.2025', undefined],
  ['fr', '1er juin 2025', '2025-06-01T00:00'],
  ['ru', '1 июня 2025 г.', '2025-06-01T00:00'],
  ['en-GB', '1/6/2025', '2025-06-01T00:00'],
  ['en-GB', 'June 1, 2025', '2025-06-01T00:00'],
  ['en-US', '1/6/2025 1:05 pm', '2025-01-06T13:05'],
  ['ja', '2025年6月1日', '2025-06-01T00:00'],
  ['ja', '２０２５／６／１', '2025-06-01T00:00'],
  ['ko', '2025. 6. 1.', '2025-06-01T00:00'],
  ['fi', '1.6.2025 klo 13.05', '2025-06-01T13:05'],
  ['ko', '2025. 6. 1. 오후 1:05:30', '2025-06-01T13:05'],
  ['ko', '2025년 6월 1일 오전 12:05', '2025-06-01T00:05'],
  ['zh-TW', '2025/6/1 下午1:05:30', '2025-06-01T13:05'],
  ['zh-TW', '2025年6月1日凌晨12:05', '2025-06-01T00:05'],
  ['zh-TW', '2025/6/1 清晨6:05', '2025-06-01T06:05'],
  ['en-US', '2025-06-01', '2025-06-01T00:00'],
  ['de', '2025-06-01T10:00:00.000Z', '2025-06-01T10:00'],
  ['de', '2026-10-25 02:30:00+02:00', '2026-10-25T00:30'],
  ['de', '2025', '2025-01-01T00:00'],
  ['de', '31.6.2025', undefined],
  ['de', '2025-06-31 10:00Z', undefined],
  ['de', '12 kg', undefined],
  ['de', 'Raum 12', undefined],
  ['de', '1.6.2025 25:00', undefined],
])('in the language "%s", the date "%s" is %s', (language, text, expected) => {
  host.__PYXCLIENTFXJS_LOCALE = language;
  // The comparison is in UTC, so a date typed without a zone must be taken as UTC, while
  // '02:30:00+02:00' becomes 00:30. The slice ends after the minutes and drops the seconds of
  // '1:05:30'; a refused text yields undefined through `?.`.
  expect(readTypedDate(text)?.toISOString().slice(0, 16)).toBe(expected);
});
