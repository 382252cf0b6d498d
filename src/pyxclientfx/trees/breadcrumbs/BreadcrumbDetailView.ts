import { Promise } from '../../core/Promise';
import type { ColumnDescription } from '../../tables/columns/ColumnDescription';
import type { TreeNodeItem } from '../model/TreeNodeItem';
import { TreeView } from '../TreeView';
import type { BreadcrumbView } from './BreadcrumbView';

/** A tree view that shows one level at a time: the children of its display root. */
export class BreadcrumbDetailView extends TreeView {
  /** Null for the top level. */
  private m_displayRootNode: TreeNodeItem | null = null;
  private m_breadCrumbView: BreadcrumbView | null = null;

  constructor(columns?: readonly ColumnDescription[] | null) {
    super(columns);
    this.SetShouldPropagateIsChecked(false);
    this.SetShouldPropagateIsSelected(false);
  }

  override GetNodeIndentation(_level: number): number {
    return 0;
  }

  /**
   * Moves to the node's children, or to the top level for null. Refresh the view when the promise is fulfilled. An
   * attached bar gains or loses one button, whatever the distance.
   */
  SetDisplayRootNode(
    rootNode: TreeNodeItem | null = null,
    createSplitButton = true,
    addToHistory = true,
  ): Promise<number> {
    const previous = this.m_displayRootNode;
    const goesUp = previous !== null && previous.nodeLevel >= (rootNode?.nodeLevel ?? 1);
    if (goesUp) previous.expanded = false;
    if (rootNode !== previous) this.m_listView.ScrollToVerticalOffset(0);
    this.m_displayRootNode = rootNode;
    this.m_displayList?.SetExpandChildren(false);
    const bar = this.m_breadCrumbView;
    if (bar && createSplitButton) {
      if (goesUp) bar.PopOneNodeLevel();
      else bar.CreateSplitButtonForLevel(rootNode);
      bar.LayoutSplitButtons();
    }
    if (addToHistory) bar?.AddNodeToHistory(rootNode);
    if (rootNode) rootNode.expanded = true;
    return this.m_displayList?.SetDisplayRootNode(rootNode) ?? Promise.Resolve(0);
  }

  /** Sets the bar that follows this view's moves, until the bar is destroyed. */
  SetBreadcrumbView(bar: BreadcrumbView | null): void {
    this.m_breadCrumbView = bar;
    bar?.Lifetime.Add(() => {
      if (this.m_breadCrumbView === bar) this.m_breadCrumbView = null;
    });
  }

  /** Its rows have no room for an expand box, so the keys don't expand them either. */
  override _ExpandsByKeyboard(): boolean {
    return false;
  }
}
