import type { TableRowItem } from '../../tables/rows/TableRowItem';
import { Page } from './Page';

/** Caches a few pages of a table's rows. A page starts at the first row that was asked for, if there is room. */
export class PageContainer {
  /** In ascending order of their starts. */
  private m_pages: Page[] = [];

  constructor(
    private m_pageSize: number,
    private readonly m_maxPages: number,
  ) {}

  get PageSize(): number {
    return this.m_pageSize;
  }

  /** Drops all pages. */
  set PageSize(size: number) {
    this.m_pageSize = size;
    this.InvalidatePages();
  }

  InvalidatePages(): void {
    this.m_pages = [];
  }

  Contains(page: Page): boolean {
    return this.m_pages.includes(page);
  }

  GetPage(index: number): Page | null {
    return this.m_pages.find(({ PageStart, PageEnd }) => PageStart <= index && index < PageEnd) ?? null;
  }

  /** Returns null if no page covers the row, and undefined if its page doesn't hold it yet. */
  GetRow(index: number): TableRowItem | null | undefined {
    const page = this.GetPage(index);
    return page ? page.Rows[index - page.PageStart] : null;
  }

  /** Finds a row by identity. Returns -1 if no page holds it. */
  GetIndex(item: TableRowItem): number {
    const page = this.m_pages.find(({ Rows }) => Rows.includes(item));
    return page ? page.PageStart + page.Rows.indexOf(item) : -1;
  }

  /** Adds an empty page for a row that no page covers. If there are too many, the farther end page is dropped. */
  CreatePage(index: number): Page {
    const pages = this.m_pages;
    const position = pages.filter(({ PageStart }) => PageStart <= index).length;
    const page = this._FitPage(index, pages[position - 1], pages[position]);
    pages.splice(position, 0, page);
    if (pages.length > this.m_maxPages) {
      const pagesBehind = pages.length - position - 1;
      if (pagesBehind > position) pages.pop();
      else pages.shift();
    }
    return page;
  }

  /** Only a page that starts at row 0 can overlap the next one. */
  private _FitPage(index: number, before: Page | undefined, next: Page | undefined): Page {
    const size = this.m_pageSize;
    const start = next ? Math.min(index, next.PageStart - size) : index;
    if (before && next && before.PageEnd > start) return new Page(before.PageEnd, next.PageStart);
    const first = Math.max(0, start);
    return new Page(first, first + size);
  }
}
