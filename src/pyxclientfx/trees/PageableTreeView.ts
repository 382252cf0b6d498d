import type { ITreeDisplayList } from './model/interfaces';
import { attachPagedList } from './paging/attachPagedList';
import { DEFAULT_PAGE_SIZE, type PageableTreeDisplayList } from './paging/PageableTreeDisplayList';
import { TreeView } from './TreeView';

/** A tree view that loads its rows page by page, as they scroll into view. Its provider must honour page options. */
export class PageableTreeView extends TreeView {
  readonly m_pageableDisplayList: PageableTreeDisplayList;

  constructor(pageSize = DEFAULT_PAGE_SIZE) {
    super();
    this.m_pageableDisplayList = attachPagedList(this, pageSize);
  }

  /** Always returns the paged list, even while `SetDisplayList` has put another one on the screen. */
  override GetDisplayList(): ITreeDisplayList {
    return this.m_pageableDisplayList;
  }
}
