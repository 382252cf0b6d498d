/*
 * Checks how numbers and names are written, read and sorted once German is set. The language is
 * module state that the imported modules read while they load, so it is set first and holds for
 * both tests.
 */
import { expect, test } from 'vitest';
import { PropertyValue } from '../../src/app/search/query/records';
import type { Property } from '../engine/model/types';
import { setLanguage } from './language';

// These modules read the language when they are imported.
setLanguage('de', 'de-DE', { Words: { hello: 'Hallo' } });
/**
 * Static imports would run before the call above, so these are awaited instead.
 */
const { compareNames, formatCount } = await import('./formats');
const { formatLength } = await import('../engine/units/formatLength');
const { evaluate, lengthFieldUnit, parseValue } = await import('../engine/units/values');
const { readNumber } = await import('../engine/search/readNumber');
const { toStoredValue } = await import('../engine/search/typedValues');

const METRE = { symbol: 'm', metres: 1 };
const WEIGHT: Property = { id: 1, name: 'Weight', label: 'Weight', group: '', type: 'double', unit: 'kg' };
const readWeight = (Value: string) =>
  readNumber(WEIGHT, toStoredValue(WEIGHT, Object.assign(new PropertyValue(), { Value }), null));

test('in German, numbers are written with a decimal comma, and read with it or a point', () => {
  expect([formatLength(2.5, METRE), formatCount(12345)]).toEqual(['2,500 m', '12.345']);
  for (const typed of ['1,25', '1.25', '１．２５']) {
    expect(parseValue(typed, lengthFieldUnit(METRE))).toBe(1.25);
    expect(readWeight(`${typed} kg`)[0]).toBeCloseTo(1.245);
  }
  // A point before exactly three digits may mark thousands or a fraction, so the text is refused
  // rather than guessed at.
  expect(() => parseValue('1.125', lengthFieldUnit(METRE))).toThrow();
  expect(() => readWeight('1.125 kg')).toThrow('Weight: Enter 1125 or 1,125');
  expect(evaluate('1,5+2*0,25')).toBe('2');
  expect(evaluate('3/4')).toBe('0,75');
  // The keypad has no comma.
  expect(evaluate('1.125')).toBe('1,125');
});

test('in German, umlauts are sorted beside their vowels', () => {
  // Ö counts as O here, so "Ob" precedes "Öl", and 2 precedes 10 because digits compare as
  // numbers.
  expect(['Zange', 'Öltank 10', 'Oberlicht', 'Öltank 2'].sort(compareNames)).toEqual([
    'Oberlicht',
    'Öltank 2',
    'Öltank 10',
    'Zange',
  ]);
});
