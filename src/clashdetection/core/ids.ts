import { toWholeNumber } from '../../yarrowui/helpers/numbers';
import type { Binding, InstanceId } from './messages';

const WHOLE_NUMBER = /^(\d+|0x[\da-f]+)$/i;

/** Whether a value is a whole number that has lost no digit, or such a number as decimal or hexadecimal text. */
export function isInstanceId(value: unknown): value is InstanceId {
  if (typeof value === 'number') return Number.isSafeInteger(value) && value >= 0;
  return typeof value === 'string' && WHOLE_NUMBER.test(value);
}

/** Compares by value, so 42, "42" and "0x2a" are the same id. A value that is not an id equals nothing. */
export function isSameId(first: unknown, second: unknown): boolean {
  return isInstanceId(first) && isInstanceId(second) && BigInt(first) === BigInt(second);
}

/** Binds an id as a 64-bit integer. Throws if it is not an id. */
export function idBinding(name: string, id: unknown): Binding {
  if (!isInstanceId(id)) throw new Error(`The value for :${name} is not an id`);
  return { name, value: toWholeNumber(id), isInt64: true };
}
