/*
 * Keeps the DateValue of a condition in step with its Value: ISO text in UTC for a readable date,
 * and no leftover from an earlier value otherwise.
 */
import { readTypedDate } from '../../../pyxclientfx/core/typed/readTypedDate';
import type { Query } from './Query';
import { QxPrimitiveType } from './QxPrimitiveType';
import type { RawValue } from './records';

/** Computes a condition's `DateValue` from its `Value`, which a user has typed or the host has sent. */
export function convertDate({ QxProperty: property, PropertyValue: value }: Query, isUserInput: boolean): void {
  if (!property) return;
  if (property.QxPrimitiveType !== QxPrimitiveType.DateTime) {
    if (value.DateValue) value.DateValue = null;
    return;
  }
  const date = isUserInput ? readTypedDate(String(value.Value)) : readSentDate(value.Value);
  if (date) value.DateValue = date.toISOString();
  else if (value.DateValue) delete value.DateValue;
}

function readSentDate(value: RawValue): Date | null {
  // A number counts as milliseconds since 1970 in UTC, so 0 gives 1970-01-01T00:00:00.000Z.
  const date = new Date(typeof value === 'number' ? value : String(value).trim());
  return Number.isNaN(date.getTime()) ? null : date;
}
