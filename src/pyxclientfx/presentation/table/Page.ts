import { Promise } from '../../core/Promise';
import type { TableRowItem } from '../../tables/rows/TableRowItem';
import type { Content } from '../contentModel/Content';
import { CreateRowItemFromContentRecord } from './contentRows';

/** The rows of a table from `PageStart` up to, but not including, `PageEnd`. */
export class Page {
  /** Empty until the content has arrived. */
  Rows: TableRowItem[] = [];
  private m_rowsPromise: Promise<TableRowItem[]> | null = null;

  constructor(
    readonly PageStart: number,
    readonly PageEnd: number,
  ) {}

  get RowsPromise(): Promise<TableRowItem[]> {
    return this.m_rowsPromise ?? Promise.Resolve([]);
  }

  set ContentPromise(request: Promise<Content>) {
    this.m_rowsPromise = request.Then((content) => {
      FillPageFromContentResponse(this, content);
      return this.Rows;
    });
  }
}

/** Ignores the items that don't fit. Fewer items leave the page short. */
function FillPageFromContentResponse(page: Page, { Descriptor, ContentSet }: Content): void {
  const records = ContentSet.slice(0, page.PageEnd - page.PageStart);
  page.Rows = records.map((record) => CreateRowItemFromContentRecord(Descriptor, record));
}
