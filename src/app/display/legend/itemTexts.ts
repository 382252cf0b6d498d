import { legendStrings } from '../strings';
import type { DisplayItem } from './DisplayItem';

/** The text of a row: the label of a single object, or else the count. */
export function getItemText(objectCount: number, instanceLabel?: string | null): string {
  const { Label_ItemfromSelection, Label_ItemsfromSelection } = legendStrings.Texts;
  if (objectCount === 1) return instanceLabel || `1 ${Label_ItemfromSelection}`;
  return `${objectCount ?? 0} ${Label_ItemsfromSelection}`;
}

/** How many of a row's objects are not among the given ones. */
export function countParentElements({ parentElemIds = [] }: DisplayItem, parentIds: readonly string[] = []): number {
  const own = new Set(parentElemIds.map(String));
  return parentElemIds.length - parentIds.filter((id) => own.has(String(id))).length;
}
