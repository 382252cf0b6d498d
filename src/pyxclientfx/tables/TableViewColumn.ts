import type { Button } from '../controls/buttons/Button';
import { SortDirection } from '../core/enums';
import { Promise } from '../core/Promise';
import type { IconView } from '../images/IconView';
import { TypeConverterManager } from '../properties/converters/TypeConverterManager';
import type { TextView } from '../text/TextView';
import type { ColumnDescription } from './columns/ColumnDescription';
import { DistinctValues, distinctKey, MAXIMUM_DISTINCT_VALUES } from './columns/DistinctValues';
import { FilterableColumn } from './columns/FilterableColumn';
import { valueOfCell } from './rows/cells';
import type { TableDataProvider } from './rows/TableDataProvider';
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
    readonly m_tableView: TableView,
    description: ColumnDescription,
    index: number,
  ) {
    super(m_tableView, description, index);
    this.m_sortable = description.sortable ?? false;
  }

  /** Looks at the loaded rows, whether or not they pass the filter. */
  override GetDistinctValues(maximumValueCount = MAXIMUM_DISTINCT_VALUES): Promise<DistinctValues> {
    const provider = this.m_tableView.GetDataProvider();
    if (!provider) return Promise.Resolve(new DistinctValues());
    return provider.UnfilteredCount.Then((count) => {
      const converter = TypeConverterManager.GetConverter(this.FilterMemberType);
      const values = this._CollectValues(provider, count);
      this.m_hasUnlistedValues ||= values.length > maximumValueCount;
      return DistinctValues.from(lowest(values, maximumValueCount, (a, b) => converter.SortCompare(a, b)));
    });
  }

  OnlyUnique(value: unknown, index: number, values: readonly unknown[]): boolean {
    return values.indexOf(value) === index;
  }

  private _CollectValues(provider: TableDataProvider, count: number): unknown[] {
    const values = new Map<unknown, unknown>();
    this.m_hasUnlistedValues = false;
    for (let index = 0; index < count; index++) {
      const row = provider.GetLoadedRow(index, true);
      const cell = TableUtilities.GetCellFromRowWithKey(row, this.ColumnIndex, this.FilterMember);
      const value = valueOfCell(cell, this.ColumnDescription);
      const key = distinctKey(value);
      if (!cell) this.m_hasUnlistedValues = true;
      else if (!values.has(key)) values.set(key, value);
    }
    return [...values.values()];
  }
}

/** Returns the first values in sort order. Most of a long list is compared only once, with the last value kept. */
function lowest(values: unknown[], count: number, compare: (a: unknown, b: unknown) => number): unknown[] {
  let kept: unknown[] = [];
  let isFull = false;
  for (const value of values) {
    if (!isFull || compare(value, kept[count - 1]) < 0) kept.push(value);
    if (kept.length < 2 * count) continue;
    kept = kept.sort(compare).slice(0, count);
    isFull = true;
  }
  return kept.sort(compare).slice(0, count);
}
