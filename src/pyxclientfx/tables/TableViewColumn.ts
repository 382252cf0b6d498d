/*
 * Models a table column that holds its header views and sort state and can gather the distinct
 * values of its cells. The gathering waits for the data provider's unfiltered row count, then
 * walks the rows and feeds each cell's value to a collector, which compares values through the
 * converter for `FilterMemberType`. The values come back through a promise, while
 * `m_hasUnlistedValues` is set as a side effect in the same callback, so read that flag after the
 * promise has resolved.
 */
import type { Button } from '../controls/buttons/Button';
import { SortDirection } from '../core/enums';
import { Promise } from '../core/Promise';
import type { IconView } from '../images/IconView';
import { TypeConverterManager } from '../properties/converters/TypeConverterManager';
import type { TextView } from '../text/TextView';
import type { ColumnDescription } from './columns/ColumnDescription';
import { DistinctValues, MAXIMUM_DISTINCT_VALUES } from './columns/DistinctValues';
import { DistinctValuesCollector } from './columns/DistinctValuesCollector';
import { FilterableColumn } from './columns/FilterableColumn';
import { valueOfCell } from './rows/cells';
import { TableUtilities } from './rows/TableUtilities';
import type { TableView } from './TableView';

/** A column of a `TableView`, with its sort state. */
export class TableViewColumn extends FilterableColumn {
  m_titleView: TextView | null = null;
  m_sortIconView: IconView | null = null;
  m_filterButton: Button | null = null;
  m_sortable: boolean;
  m_sorted = false;
  /** Kept while the table is sorted by another column. */
  m_sortdirection: SortDirection = SortDirection.Ascending;

  constructor(
    private readonly m_tableView: TableView,
    description: ColumnDescription,
    index: number,
  ) {
    super(m_tableView, description, index);
    this.m_sortable = description.sortable ?? false;
  }

  /** Looks at the loaded rows, whether or not they pass the filter. */
  override GetDistinctValues(maximumValueCount = MAXIMUM_DISTINCT_VALUES): Promise<DistinctValues> {
    const provider = this.m_tableView.GetDataProvider();
    // Without a provider the result is an empty set, and `m_hasUnlistedValues` keeps its earlier
    // value.
    if (!provider) return Promise.Resolve(new DistinctValues());
    return provider.UnfilteredCount.Then((count) => {
      const converter = TypeConverterManager.GetConverter(this.FilterMemberType);
      const collector = new DistinctValuesCollector(maximumValueCount, (a, b) => converter.SortCompare(a, b));
      let hasRowsWithoutCell = false;
      for (let index = 0; index < count; index++) {
        const row = provider.GetLoadedRow(index, true);
        const cell = TableUtilities.GetCellFromRowWithKey(row, this.ColumnIndex, this.FilterMember);
        if (cell) collector.Add(valueOfCell(cell, this.ColumnDescription));
        else hasRowsWithoutCell = true;
      }
      const values = collector.GetValues();
      // Set when the list is incomplete, either because a row gave no cell or because the
      // collector cut its values.
      this.m_hasUnlistedValues = hasRowsWithoutCell || collector.IsCut;
      return values;
    });
  }

  /**
   * Predicate for `Array.filter` that keeps the first occurrence. For [3, 5, 3], the last 3 has
   * `indexOf` 0 but index 2, so it is dropped. `NaN` is never kept, since `indexOf` can't find it.
   */
  public OnlyUnique(value: unknown, index: number, values: readonly unknown[]): boolean {
    return values.indexOf(value) === index;
  }
}
