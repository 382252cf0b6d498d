import type { ITreeDisplayList } from './model/interfaces';
import { DEFAULT_PAGE_SIZE, PageableTreeDisplayList } from './paging/PageableTreeDisplayList';
import { TreeView } from './TreeView';

/** A tree view that loads its rows page by page, as they scroll into view. Its provider must honour page options. */
export class PageableTreeView extends TreeView {
  readonly m_pageableDisplayList: PageableTreeDisplayList;

  constructor(pageSize = DEFAULT_PAGE_SIZE) {
    super();
    this.m_pageableDisplayList = new PageableTreeDisplayList(null, pageSize);
    this.SetDisplayList(this.m_pageableDisplayList, false);
    this.Lifetime.Add(() => this.m_pageableDisplayList.AbortRequests());
  }

  /** Always returns the paged list, even while `SetDisplayList` has put another one on the screen. */
  override GetDisplayList(): ITreeDisplayList {
    return this.m_pageableDisplayList;
  }
}
