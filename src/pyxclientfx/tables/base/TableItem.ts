import type { View } from '../../views/View';

/** What a table needs of the item of a row. */
export interface TableItem {
  isSelected?: boolean;
  isDisabled?: boolean;
}

/** A row's view. Late work compares `ConfigurationId` to learn whether the list has reused the view meanwhile. */
export type ItemView = View & { ConfigurationId?: number };
