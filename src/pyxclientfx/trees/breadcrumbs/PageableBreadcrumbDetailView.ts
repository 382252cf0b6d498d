import type { Promise } from '../../core/Promise';
import type { TreeNodeItem } from '../model/TreeNodeItem';
import { attachPagedList } from '../paging/attachPagedList';
import { DEFAULT_PAGE_SIZE, type PageableTreeDisplayList } from '../paging/PageableTreeDisplayList';
import { BreadcrumbDetailView } from './BreadcrumbDetailView';

/** A breadcrumb detail view that loads its rows page by page. It can move only to nodes that it has loaded. */
export class PageableBreadcrumbDetailView extends BreadcrumbDetailView {
  readonly m_pageableDisplayList: PageableTreeDisplayList;

  constructor(pageSize = DEFAULT_PAGE_SIZE) {
    super();
    this.m_pageableDisplayList = attachPagedList(this, pageSize);
  }

  override GetDisplayList(): PageableTreeDisplayList {
    return this.m_pageableDisplayList;
  }

  override SetDisplayRootNode(
    rootNode: TreeNodeItem | null = null,
    createSplitButton = true,
    addToHistory = true,
  ): Promise<number> {
    const moved = super.SetDisplayRootNode(rootNode, createSplitButton, addToHistory);
    // After a move up, the list still has the levels in between expanded, and would mix their rows into this level.
    this._CollapseDisplayList();
    return moved;
  }
}
