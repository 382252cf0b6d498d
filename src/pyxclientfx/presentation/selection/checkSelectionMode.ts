import { SelectionMode } from '../../core/enums';

/** The unified selection can hold any number of a view's rows, which the mode `Single` could not show. */
export function checkSelectionMode(mode: SelectionMode): void {
  if (mode === SelectionMode.Single) throw new Error('SelectionMode.Single is not supported.');
}
