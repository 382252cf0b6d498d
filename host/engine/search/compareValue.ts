import { sprintf } from 'sprintf-js';
import type { PropertyValue } from '../../../src/app/search/query/records';
import type { Property } from '../model/types';
import { BLANKS, withPlainBlanks } from '../properties/blanks';
import { casesOf } from './ignoreCase';
import { readNumber } from './readNumber';
import { type Sql, sql } from './Sql';
import { readStoredTime, timeColumn } from './storedTimes';
import { searchTexts } from './strings';

const SECONDS_PER_DAY = 86_400;
/** Each letter is a list of its forms in a pattern. */
const PIECE_LENGTH = 3000;
const LIKE_WILDCARDS = new Map([
  ['%', '*'],
  ['_', '?'],
]);

/** All values from `low` to `high` count as equal to the one that the user gave. */
type Range = [low: string | number, high: string | number];

/**
 * Compares a column with a stored condition's value. "Like" knows the wildcards % and _; all else is taken literally. Blanks
 * at the ends of either text don't count.
 */
export function compareValue(column: Sql, property: Property, operator: string, value: PropertyValue): Sql {
  const text = String(value.Value ?? '');
  if (operator === 'Like') {
    // A wildcard can stand for such a blank, too.
    return sql`(${column} GLOB ${globForLike(text)} OR ${trimmed(column)} GLOB ${globForLike(withPlainBlanks(text))})`;
  }
  // "Pipe " finds "Pipe 2" and "Steel Pipe", but no "Pipeline".
  if (operator === 'Contains') return sql`' ' || ${column} || ' ' GLOB ${`*${toGlob(text)}*`}`;
  switch (property.type) {
    case 'string':
      return operator === '='
        ? equalsText(trimmed(column), withPlainBlanks(text))
        : compareWithRange(column, operator, [text, text]);
    case 'dateTime':
      return compareTimes(column, property, operator, text);
    case 'boolean':
      return compareWithRange(column, operator, readBoolean(property, text));
    default:
      return compareWithRange(column, operator, readNumber(property, value));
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

function trimmed(column: Sql): Sql {
  return sql`trim(${column}, ${BLANKS})`;
}

/** Compares a long text in pieces, because SQLite refuses patterns above 50,000 bytes. */
function equalsText(column: Sql, text: string): Sql {
  const letters = Array.from(text);
  if (letters.length <= PIECE_LENGTH) return sql`${column} GLOB ${toGlob(text)}`;
  const [piece, rest] = [letters.slice(0, PIECE_LENGTH), letters.slice(PIECE_LENGTH)].map((part) => part.join(''));
  const isRestEqual = equalsText(sql`substr(${column}, ${PIECE_LENGTH + 1})`, rest);
  return sql`substr(${column}, 1, ${PIECE_LENGTH}) GLOB ${toGlob(piece)} AND ${isRestEqual}`;
}

/** Returns the pattern with which GLOB finds what LIKE does, and which ignores the case of all letters. */
export function globForLike(pattern: string): string {
  return toGlob(pattern, LIKE_WILDCARDS);
}

/** Returns a pattern that ignores case. SQLite's LIKE does that for English letters only. */
function toGlob(text: string, wildcards?: Map<string, string>): string {
  return Array.from(text, (character) => {
    const forms = casesOf(character);
    const needsBrackets = forms.length > 1 || '*?['.includes(character);
    return wildcards?.get(character) ?? (needsBrackets ? `[${forms.join('')}]` : character);
  }).join('');
}

function readBoolean({ label }: Property, text: string): Range {
  if (text === '1' || text === 'true') return [1, 1];
  if (text === '0' || text === 'false') return [0, 0];
  throw new Error(sprintf(searchTexts.needsTrueOrFalse, label));
}

/** A time with a zone is a moment. Any other is what the clock shows, whatever the zone, and a date is the whole day. */
function compareTimes(column: Sql, { label }: Property, operator: string, text: string): Sql {
  const time = readStoredTime(text);
  if (!time) throw new Error(sprintf(searchTexts.needsDate, label));
  const kind = time.hasZone ? 'moment' : 'clock';
  const start = time[kind];
  const end = time.hasTime ? start : start + SECONDS_PER_DAY - 1;
  return compareWithRange(timeColumn(column, kind), operator, [start, end]);
}
