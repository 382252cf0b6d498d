import { SortArrayByStringField } from '../helpers/records';
import { SortType } from './gridListTypes';

/** Sorts in place, ascending. Without a type, the first item's member decides between text and number. */
export function sortItems(items: object[], field: string, type?: SortType): void {
  const records = items as Record<string, unknown>[];
  const isText = type ? type === SortType.String : typeof records[0][field] === 'string';
  if (isText) SortArrayByStringField(records, field);
  // A missing number counts as 0: NaN would leave the other items unsorted too.
  else records.sort((a, b) => (Number(a[field]) || 0) - (Number(b[field]) || 0));
}
