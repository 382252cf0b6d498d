import type { Query } from './Query';
import { QxPrimitiveType } from './QxPrimitiveType';
import type { RawValue } from './records';

const MS_PER_MINUTE = 60_000;
const ISO_DAY = /^\d{4}-\d\d-\d\d$/;

/** Computes a condition's `DateValue` from its `Value`. A typed date keeps its clock reading in universal time. */
export function convertDate({ QxProperty: property, PropertyValue: value }: Query, isUserInput: boolean): void {
  if (!property) return;
  if (property.QxPrimitiveType !== QxPrimitiveType.DateTime) {
    if (value.DateValue) value.DateValue = null;
    return;
  }
  const date = readDate(value.Value, isUserInput);
  if (!Number.isNaN(date.getTime())) value.DateValue = date.toISOString();
  else if (value.DateValue) delete value.DateValue;
}

function readDate(value: RawValue, isUserInput: boolean): Date {
  const input = typeof value === 'number' ? value : String(value).trim();
  const date = new Date(input);
  // A day without a time is already read as universal time. Shifting it would give the day before in western zones.
  if (!isUserInput || ISO_DAY.test(String(input))) return date;
  return new Date(date.getTime() - date.getTimezoneOffset() * MS_PER_MINUTE);
}
