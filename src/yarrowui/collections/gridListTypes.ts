import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import type { ThumbnailTileMode } from '../core/enums';

export const SortType = { String: 1, Numeric: 2 } as const;
export type SortType = (typeof SortType)[keyof typeof SortType];

export type Insets = readonly [left: number, top: number, right: number, bottom: number];
/** One inset for all four sides, or one for each. */
export type Margins = number | Insets;

export interface GridListItems<Item> {
  /** The owner's own list. */
  raw: Item[];
  /** The items that pass the filters. It is `raw` itself while nothing filters, so never sort it in place. */
  filtered?: Item[];
  /** Ascending copies of `filtered`, by sort field. */
  by?: Map<string, Item[]>;
}

/** What a grid list view leaves to the next view with the same picker id. */
export interface GridListSettings {
  mode?: ThumbnailTileMode;
  sortByField?: string;
  filterByFields?: string[];
  searchText?: string;
  scrollOffset?: number | null;
}

export const gridListViewL10nNames = { TOOLTIP_GridView: 'Grid View', TOOLTIP_ListView: 'List View' };
export const gridListStrings = new StringTable('YarrowUi', gridListViewL10nNames);
