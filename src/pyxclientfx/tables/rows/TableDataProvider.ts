import type { SortDirection } from '../../core/enums';
import type { Promise } from '../../core/Promise';
import type { CompositeFilterDescriptorCollection } from '../filters/CompositeFilterDescriptorCollection';
import type { TableRowItem } from './TableRowItem';

/**
 * The source of a table's rows. The listed rows are those that pass the filter, in sort order. Positions count among
 * them, or among all rows if `unfiltered` is true. After a sort or filter call, all answers are for the new listing.
 */
export interface TableDataProvider {
  readonly Count: Promise<number>;
  readonly UnfilteredCount: Promise<number>;
  GetRow(rowIndex: number, unfiltered?: boolean): Promise<TableRowItem | null | undefined>;
  /** Returns the row only if it is loaded. */
  GetLoadedRow(rowIndex: number, unfiltered?: boolean): TableRowItem | null | undefined;
  /** Finds a row by identity. Returns -1 if the provider doesn't hold it. */
  FindRowIndex(item: TableRowItem): number;
  /** Converts an answer of `FindRowIndex` to a listed position, for providers where the two differ. */
  GetFilteredRowIndexFromRowIndex?(rowIndex: number): number | undefined;
  Sort(columnIndex: number, sortDirection: SortDirection): void;
  ApplyFilter(filterText: string | null, caseSensitive: boolean): void;
  /** A provider may ignore column filters. */
  ApplyFilterDescriptors(filterDescriptors: CompositeFilterDescriptorCollection): void;
}
