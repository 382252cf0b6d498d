import { SortDirection } from '../../core/enums';
import type { Promise } from '../../core/Promise';
import type { PropertyRecord } from '../../properties/PropertyRecord';
import type { ColumnDescription } from '../../tables/columns/ColumnDescription';
import type { TableDataProvider } from '../../tables/rows/TableDataProvider';
import type { TableRowItem } from '../../tables/rows/TableRowItem';
import { ContentDataProvider } from '../content/ContentDataProvider';
import { type ContentDescriptor, ContentDisplayType } from '../contentModel/ContentDescriptor';
import { PresentationManager } from '../PresentationManager';
import { describeColumns } from './contentColumns';
import { instanceKeyOfRow } from './contentRows';
import type { Page } from './Page';
import { PageContainer } from './PageContainer';

const DEFAULT_PAGE_SIZE = 20;
const DEFAULT_PAGE_COUNT = 5;

/** Supplies a table with the content of the selection, page by page. The host sorts and filters it. */
export abstract class TableViewDataProvider extends ContentDataProvider implements TableDataProvider {
  private readonly m_pages: PageContainer;
  private m_sortColumnKey: string | null = null;
  private m_sortDirection: SortDirection = SortDirection.Ascending;
  private m_filterExpression: string | null = null;

  constructor(pageSize = DEFAULT_PAGE_SIZE, cachedPagesCount = DEFAULT_PAGE_COUNT) {
    super(ContentDisplayType.Grid);
    this.m_pages = new PageContainer(pageSize, cachedPagesCount);
  }

  /** A failure gives no columns. */
  GetColumns(): Promise<ColumnDescription[]> {
    return this.GetContentDescriptor()
      .Then(describeColumns)
      .Catch(() => []);
  }

  get Count(): Promise<number> {
    return this.GetContentSetSize();
  }

  /** The same as `Count`: only the host knows the rows that the filter leaves out. */
  get UnfilteredCount(): Promise<number> {
    return this.GetContentSetSize();
  }

  GetRow(rowIndex: number, _unfiltered?: boolean): Promise<TableRowItem | undefined> {
    const page = this.m_pages.GetPage(rowIndex) ?? this._RequestPage(rowIndex);
    return page.RowsPromise.Then((rows) => rows[rowIndex - page.PageStart]);
  }

  GetLoadedRow(rowIndex: number, _unfiltered?: boolean): TableRowItem | null | undefined {
    return this.m_pages.GetRow(rowIndex);
  }

  FindRowIndex(item: TableRowItem): number {
    return this.m_pages.GetIndex(item);
  }

  /** Takes effect when the columns have arrived, which is before a reload that follows asks for rows. */
  Sort(columnIndex: number, sortDirection: SortDirection): void {
    this.GetColumns().Then((columns) => {
      const column = columns[columnIndex];
      if (!column) return;
      this.m_sortColumnKey = column.key;
      this.m_sortDirection = sortDirection;
      this._InvalidateContentCache(false);
    });
  }

  /** The host decides what the expression means, and whether case matters. */
  ApplyFilter(filterExpression: string | null, _caseSensitive?: boolean): void {
    this.m_filterExpression = filterExpression;
    this.InvalidateContentCache();
  }

  /** The columns of this provider have no filters. */
  ApplyFilterDescriptors(): void {}

  /** Keeps the columns, the sort and the filter. */
  InvalidateContentCache(): void {
    this._InvalidateContentCache(true);
  }

  /** Resolves with true if the host changed the value. */
  SaveValueChange(record: PropertyRecord, rowItem: TableRowItem, newValue: unknown): Promise<boolean> {
    return PresentationManager.GetManager().SaveValueChange(record, { key: instanceKeyOfRow(rowItem) }, newValue);
  }

  override _InvalidateCache(): void {
    this.m_sortColumnKey = null;
    this.m_sortDirection = SortDirection.Ascending;
    this.m_filterExpression = null;
    super._InvalidateCache();
  }

  override _InvalidateContentCache(invalidateContentSetSize: boolean, invalidatePages = true): void {
    super._InvalidateContentCache(invalidateContentSetSize);
    if (invalidatePages) this.m_pages.InvalidatePages();
  }

  override _ConfigureContentDescriptor(descriptor: ContentDescriptor): void {
    super._ConfigureContentDescriptor(descriptor);
    const sortingField = this.m_sortColumnKey === null ? null : descriptor.GetFieldByName(this.m_sortColumnKey);
    if (sortingField) {
      descriptor.SortingField = sortingField;
      descriptor.SortDirection = this.m_sortDirection;
    }
    descriptor.FilterExpression = this.m_filterExpression;
  }

  private _RequestPage(rowIndex: number): Page {
    // The cached content is that of the previous page.
    this._InvalidateContentCache(false, false);
    const page = this.m_pages.CreatePage(rowIndex);
    page.ContentPromise = this.GetContent(page.PageStart, page.PageEnd - page.PageStart);
    // The base class only knows the request of the newest page, but no failed page may stay cached.
    page.RowsPromise.Catch(() => this.m_pages.Contains(page) && this._OnCurrentRequestFailed());
    return page;
  }
}
