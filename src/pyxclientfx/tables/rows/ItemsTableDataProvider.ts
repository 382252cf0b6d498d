import { SortDirection } from '../../core/enums';
import { Promise } from '../../core/Promise';
import { TypeConverterManager } from '../../properties/converters/TypeConverterManager';
import { PropertyUtilities } from '../../properties/PropertyUtilities';
import { type ColumnDescription, TABLE_COLUMN_TYPE, typenameOf } from '../columns/ColumnDescription';
import type { CompositeFilterDescriptorCollection } from '../filters/CompositeFilterDescriptorCollection';
import { type CellItem, recordOf, valueOfCell } from './cells';
import type { TableDataProvider } from './TableDataProvider';
import type { TableRowItem } from './TableRowItem';
import { TableUtilities } from './TableUtilities';

type Comparison<T> = (a: T, b: T) => number;

/** Serves rows from memory. The text filter and the column filters don't combine: the last one applied counts. */
export class ItemsTableDataProvider implements TableDataProvider {
  private m_items: TableRowItem[] = [];
  /** The listed rows, as indices into `m_items`. */
  private m_rowItemIndices: number[] = [];
  /** In upper case if case is ignored. */
  private m_filterText = '';
  private m_filterCaseSensitive = true;
  private m_filterDescriptors: CompositeFilterDescriptorCollection | null = null;

  /** Takes the same descriptions as the table. */
  constructor(private readonly m_columns: readonly ColumnDescription[]) {}

  get Count(): Promise<number> {
    return Promise.Resolve(this.m_rowItemIndices.length);
  }
  get UnfilteredCount(): Promise<number> {
    return Promise.Resolve(this.m_items.length);
  }

  /** Keeps the array itself, and lists all rows in their order, without filter or sort. */
  SetItems(items: TableRowItem[]): void {
    this.m_items = items;
    this._List(() => true);
  }

  /** Lists the row last if it passes the text filter. Returns its index among all rows. */
  AddRow(rowItem: TableRowItem): number {
    const index = this.m_items.push(rowItem) - 1;
    if (this.ItemContainsText(rowItem)) this.AddFilteredRow(index);
    return index;
  }

  /** Returns the new number of listed rows. */
  public AddFilteredRow(rowIndex: number): number {
    return this.m_rowItemIndices.push(rowIndex);
  }

  GetRow(rowIndex: number, unfiltered = false): Promise<TableRowItem | undefined> {
    return Promise.Resolve(this.GetLoadedRow(rowIndex, unfiltered));
  }
  GetLoadedRow(rowIndex: number, unfiltered = false): TableRowItem | undefined {
    return this.m_items[unfiltered ? rowIndex : this.m_rowItemIndices[rowIndex]];
  }

  /** Returns the index among all rows, or -1. */
  FindRowIndex(item: TableRowItem): number {
    return this.m_items.indexOf(item);
  }
  GetRowIndexFromFilteredRowIndex(filteredRowIndex?: number | null): number | undefined {
    return this.m_rowItemIndices[filteredRowIndex ?? -1];
  }
  GetFilteredRowIndexFromRowIndex(rowIndex?: number | null): number | undefined {
    const position = this.m_rowItemIndices.indexOf(rowIndex ?? -1);
    return position < 0 ? undefined : position;
  }

  // Filtering

  /** Lists the rows in their original order, so sort them again afterwards. */
  ApplyFilter(filterText: string | null | undefined, caseSensitive: boolean): void {
    this.m_filterCaseSensitive = caseSensitive;
    this.m_filterText = this._FoldCase(filterText ?? '');
    this._List((item) => this.ItemContainsText(item));
  }

  /** Searches text and property columns only. */
  public ItemContainsText(item: TableRowItem): boolean {
    if (!this.m_filterText) return true;
    return this.m_columns.some((column, index) => {
      const cell = TableUtilities.GetCellFromRowWithKey(item, index, column.key);
      return this._FoldCase(searchableText(cell, column)).includes(this.m_filterText);
    });
  }

  /** Lists the rows in their original order, so sort them again afterwards. */
  ApplyFilterDescriptors(filterDescriptors: CompositeFilterDescriptorCollection | null): void {
    this.m_filterDescriptors = filterDescriptors;
    this._List((item) => this.ItemPassesFilter(item));
  }

  public ItemPassesFilter(item: TableRowItem): boolean {
    return this.m_filterDescriptors?.EvaluateRow(item) ?? true;
  }

  // Sorting

  /** Orders the listed rows as `SortDispatcher` does. Each value is read once, not once per comparison. */
  Sort(columnIndex: number, sortDirection: SortDirection): void {
    const comparisons = this._GetSortChain(columnIndex).map((index): Comparison<number> => {
      const values = this.m_items.map((item) => this._GetValue(item, index));
      const compare = comparisonFor(this.m_columns[index]);
      if (sortDirection === SortDirection.Descending) return (a, b) => compare(values[b], values[a]);
      return (a, b) => compare(values[a], values[b]);
    });
    if (comparisons.length > 0) this.m_rowItemIndices.sort(comparisons.reduce(thenBy));
  }

  /** Compares by a column, and breaks ties along its chain of secondary columns. */
  SortDispatcher(a: TableRowItem, b: TableRowItem, columnIndex: number, sortDirection: SortDirection): number {
    return this._GetSortChain(columnIndex).reduce(
      (order, index) => order || this.SortRows(a, b, index, sortDirection),
      0,
    );
  }

  /** Compares by one column. Missing values come first. */
  private SortRows(a: TableRowItem, b: TableRowItem, columnIndex: number, sortDirection: SortDirection): number {
    const [first, second] = sortDirection === SortDirection.Descending ? [b, a] : [a, b];
    const compare = comparisonFor(this.m_columns[columnIndex]);
    return compare(this._GetValue(first, columnIndex), this._GetValue(second, columnIndex));
  }

  /** Returns the column and its secondary columns, each at most once. */
  private _GetSortChain(columnIndex: number): number[] {
    const chain: number[] = [];
    for (let index = columnIndex; this.m_columns[index] && !chain.includes(index); ) {
      chain.push(index);
      index = this.m_columns[index].secondarySortColumn ?? -1;
    }
    return chain;
  }

  private _GetValue(item: TableRowItem, columnIndex: number): unknown {
    return valueOfCell(item.cells?.[columnIndex], this.m_columns[columnIndex]);
  }

  private _FoldCase(text: string): string {
    return this.m_filterCaseSensitive ? text : text.toLocaleUpperCase();
  }

  private _List(passes: (item: TableRowItem) => boolean): void {
    this.m_rowItemIndices = [];
    for (const [index, item] of this.m_items.entries()) if (passes(item)) this.m_rowItemIndices.push(index);
  }
}

function searchableText(cell: CellItem | null, column: ColumnDescription): string {
  if (column.type === TABLE_COLUMN_TYPE.TEXT) return typeof cell?.value === 'string' ? cell.value : '';
  const record = column.type === TABLE_COLUMN_TYPE.PROPERTY ? recordOf(cell) : undefined;
  return record && column.propertyDescription
    ? PropertyUtilities.GetDisplayValue(column.propertyDescription, record)
    : '';
}

function comparisonFor(column: ColumnDescription | undefined): Comparison<unknown> {
  if (column?.type === undefined || column.type === TABLE_COLUMN_TYPE.ICON) return () => 0;
  const isProperty = column.type === TABLE_COLUMN_TYPE.PROPERTY;
  const typename = isProperty ? column.propertyDescription?.Typename : typenameOf(column.type);
  const converter = TypeConverterManager.GetConverter(typename);
  const ignoreCase = column.sortIgnoreCase ?? false;
  return (a, b) => converter.SortCompare(a, b, ignoreCase);
}

function thenBy<T>(first: Comparison<T>, second: Comparison<T>): Comparison<T> {
  return (a, b) => first(a, b) || second(a, b);
}
