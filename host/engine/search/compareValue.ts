import { sprintf } from 'sprintf-js';
import type { PropertyValue } from '../../../src/app/search/query/records';
import type { LengthUnit, Property } from '../model/types';
import { readNumber } from './readNumber';
import { type Sql, sql } from './Sql';
import { searchTexts } from './strings';

const SECONDS_PER_DAY = 86_400;
const LIKE_WILDCARDS = new Map([
  ['%', '*'],
  ['_', '?'],
]);

/** All values from `low` to `high` count as equal to the one that the user gave. */
type Range = [low: string | number, high: string | number];

/** Compares a column with a condition's value. "Like" knows the wildcards % and _; all else is taken literally. */
export function compareValue(
  column: Sql,
  property: Property,
  operator: string,
  value: PropertyValue,
  chosenUnit: LengthUnit | null,
): Sql {
  const text = String(value.Value ?? '');
  if (operator === 'Like') return sql`${column} GLOB ${toGlob(text, LIKE_WILDCARDS)}`;
  if (operator === 'Contains') return sql`${column} GLOB ${`*${toGlob(text)}*`}`;
  switch (property.type) {
    case 'string':
      return operator === '=' ? sql`${column} GLOB ${toGlob(text)}` : compareWithRange(column, operator, [text, text]);
    case 'dateTime':
      return compareWithRange(sql`unixepoch(${column})`, operator, readSeconds(property, value));
    case 'boolean':
      return compareWithRange(column, operator, readBoolean(property, text));
    default:
      return compareWithRange(column, operator, readNumber(property, value.Value, chosenUnit));
  }
}

function compareWithRange(column: Sql, operator: string, [low, high]: Range): Sql {
  switch (operator) {
    case '<':
      return sql`${column} < ${low}`;
    case '<=':
      return sql`${column} <= ${high}`;
    case '=':
      return sql`${column} BETWEEN ${low} AND ${high}`;
    case '>=':
      return sql`${column} >= ${low}`;
    case '>':
      return sql`${column} > ${high}`;
    default:
      throw new Error(sprintf(searchTexts.noSuchComparison, operator));
  }
}

/** Returns a pattern that ignores case. SQLite's LIKE does that for English letters only. */
function toGlob(text: string, wildcards?: Map<string, string>): string {
  return Array.from(text, (character) => {
    const cases = new Set([character, character.toLowerCase(), character.toUpperCase()]);
    const forms = [...cases].filter((form) => form.length === character.length);
    const needsBrackets = forms.length > 1 || '*?['.includes(character);
    return wildcards?.get(character) ?? (needsBrackets ? `[${forms.join('')}]` : character);
  }).join('');
}

function readBoolean({ label }: Property, text: string): Range {
  if (text === '1' || text === 'true') return [1, 1];
  if (text === '0' || text === 'false') return [0, 0];
  throw new Error(sprintf(searchTexts.needsTrueOrFalse, label));
}

/** A date without a time stands for the whole day. */
function readSeconds({ label }: Property, { DateValue, Value }: PropertyValue): Range {
  const start = Math.floor(Date.parse(DateValue ?? '') / 1000);
  if (Number.isNaN(start)) throw new Error(sprintf(searchTexts.needsDate, label));
  const hasTime = String(Value).includes(':') || start % SECONDS_PER_DAY !== 0;
  return [start, hasTime ? start : start + SECONDS_PER_DAY - 1];
}
