import { withDecimalSign } from '../../../pyxclientfx/core/locale';
import { readTypedDate } from '../../../pyxclientfx/core/typed/readTypedDate';
import type { Query } from './Query';
import { QueryGroup, type QueryGroupRecord, queriesOf } from './QueryGroup';
import { QxPrimitiveType } from './QxPrimitiveType';
import { isPicked } from './records';

const DECIMAL = /\d*\.\d+/g;
/** Languages that write dates with points begin with the day, unless they begin with a year of four digits. */
const DATE_WITH_POINTS = /^\s*\d\d?\s*\.\s*\d\d?\s*\./;
const MIDNIGHT_OR_ZONE = /(T00:00:00)?\.000Z$/;

/** Returns a stored search as the user would type it, for the search editor, which reads all values in their language. */
export function readStoredGroups(records: QueryGroupRecord[]): QueryGroup[] {
  const groups = records.map((record) => new QueryGroup(record));
  for (const query of queriesOf(groups)) showAsTyped(query);
  return groups;
}

function showAsTyped({ QxProperty, PropertyValue }: Query): void {
  const { Value: stored } = PropertyValue;
  if (typeof stored !== 'string' || isPicked(QxProperty, PropertyValue)) return;
  const text = toTyped(stored, QxProperty.QxPrimitiveType);
  if (text !== stored) Object.assign(PropertyValue, { Value: text, DisplayValue: text });
}

function toTyped(stored: string, type: QxPrimitiveType | null): string {
  // Earlier versions stored texts as they had been typed, so a comma may be there already.
  const isNumber = type === QxPrimitiveType.Double || type === QxPrimitiveType.Integer;
  if (isNumber && !stored.includes(',')) return stored.replace(DECIMAL, withDecimalSign);
  if (type !== QxPrimitiveType.DateTime || !DATE_WITH_POINTS.test(stored)) return stored;
  const date = readTypedDate(stored, ['day', 'month', 'year']);
  return date ? date.toISOString().replace(MIDNIGHT_OR_ZONE, '').replace('T', ' ') : stored;
}
