import { withDecimalSign } from '../pyxclientfx/core/locale';
import { readPlainNumber, readTypedNumber } from '../pyxclientfx/core/typed/readTypedNumber';
import type { DataRecord } from './definitions';

const NUMERIC_TYPES: (string | undefined)[] = ['Number', 'Integer', 'Double'];

/**
 * Returns the finite number that a value of a definition or of the host reads as, or undefined. A Boolean is 1 or 0, and
 * a blank text is 0. Texts have a decimal point, whatever the user's language.
 */
export function readNumber(value: unknown): number | undefined {
  if (typeof value === 'number') return Number.isFinite(value) ? value : undefined;
  if (typeof value === 'boolean') return Number(value);
  if (typeof value !== 'string') return undefined;
  return readNumber(value.trim() === '' ? 0 : readPlainNumber(value));
}

/** Reads a value of the form data, which the host has sent or the user has typed. */
export function readDataNumber(value: unknown): number | undefined {
  return readNumber(value) ?? (typeof value === 'string' ? readNumber(readTypedNumber(value)) : undefined);
}

/** Returns the text of a value. No value is the empty text; a date has the form in which it is sent to the host. */
export function textOf(value: unknown): string {
  if (value === undefined || value === null) return '';
  if (value instanceof Date) return value.toJSON() ?? '';
  return typeof value === 'object' ? JSON.stringify(value) : String(value);
}

/**
 * Returns a value as the user reads it: numbers have the decimal sign of their language. A text is a number only if the
 * data type says so.
 */
export function shownTextOf(value: unknown, dataType?: string): string {
  const isNumber = typeof value === 'number' || (NUMERIC_TYPES.includes(dataType) && readNumber(value) !== undefined);
  return isNumber ? withDecimalSign(textOf(value)) : textOf(value);
}

/** Reads a flag of a definition. Hosts send flags as Booleans, numbers or texts, so "false" and "0" are not set. */
export function isSet(flag: unknown): boolean {
  return typeof flag === 'string' && flag.toLowerCase() === 'false' ? false : Boolean(readNumber(flag) ?? flag);
}

export function isRecord(value: unknown): value is DataRecord {
  return typeof value === 'object' && value !== null;
}

/** Returns a record's own member. Names come from definitions, so "constructor" must not find an inherited one. */
export function memberOf(record: unknown, name: string): unknown {
  return isRecord(record) && Object.hasOwn(record, name) ? record[name] : undefined;
}

/** Tells whether a text in a script or a list query names a data field, as opposed to being a literal. */
export function isQxName(name: unknown, data: unknown): name is string {
  if (typeof name !== 'string' || readNumber(name) !== undefined) return false;
  if (name.startsWith('"') && name.endsWith('"')) return false;
  return /:./s.test(name) || (isRecord(data) && Object.hasOwn(data, name));
}

/** Returns a shallow copy of a record. */
export function clone<T extends object>(record: T): T {
  return { ...record };
}
