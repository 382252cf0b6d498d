import type { Promise } from '../../../pyxclientfx/core/Promise';
import { removeFirst } from '../../../pyxclientfx/core/registrations';
import type { ColumnValue } from '../../core/messages';

export type StatementRow = ColumnValue[];

export interface Page {
  index: number;
  rows: StatementRow[];
  isFilled: boolean;
  /** The callbacks that wait for the rows, in request order. */
  onFilled: ((page: Page) => void)[];
}

/** Holds the pages that were requested last. All requests for a page that is being loaded share that load. */
export class PageCache {
  /** The oldest first. */
  pages: Page[] = [];

  constructor(
    private readonly m_capacity: number,
    private readonly m_load: (pageIndex: number) => Promise<StatementRow[]>,
  ) {}

  Find(pageIndex: number): Page | undefined {
    return this.pages.find(({ index }) => index === pageIndex);
  }

  /** If the load fails, the callback gets a page without rows, and the next request loads it again. */
  Fill(pageIndex: number, callback: (page: Page) => void): void {
    const page = this.Find(pageIndex) ?? this._Load(pageIndex);
    if (page.isFilled) callback(page);
    else page.onFilled.push(callback);
  }

  /** Loads in progress still serve the callbacks that wait for them. */
  Clear(): void {
    this.pages = [];
  }

  private _Load(index: number): Page {
    const page: Page = { index, rows: [], isFilled: false, onFilled: [] };
    if (this.pages.length >= this.m_capacity) this.pages.shift();
    this.pages.push(page);
    this.m_load(index)
      .Then(
        (rows) => void Object.assign(page, { rows, isFilled: true }),
        () => void removeFirst(this.pages, page),
      )
      .Then(() => {
        for (const callback of page.onFilled.splice(0)) callback(page);
      });
    return page;
  }
}
