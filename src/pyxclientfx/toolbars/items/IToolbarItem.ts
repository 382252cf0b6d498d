import type { View } from '../../views/View';
import type { ToolbarItemType } from '../enums';
import type { Toolbar } from '../Toolbar';

/** What a toolbar needs of every item. One item may have several views at once: on the strip, in a panel, in a tray. */
export interface IToolbarItem {
  /** The id of the group that lists the item, set by the data provider. */
  parentId?: string | null;
  GetItemId(): string;
  CreateItemView(type: ToolbarItemType, toolbar: Toolbar, history?: boolean): View | null;
  IsActive(): boolean;
  IsEnabled(): boolean;
  IsVisible(): boolean;
  /** Does not notify the item's views. */
  SetActiveInternal(value: boolean): void;
  /** Does not notify the item's views. */
  SetEnabledInternal(value: boolean): void;
  /** Does not notify the item's views. */
  SetVisibleInternal(value: boolean): void;
}
