import { Promise } from '../../../pyxclientfx/core/Promise';
import { ArrayTreeDisplayList } from '../../../pyxclientfx/trees/model/ArrayTreeDisplayList';
import type { TreeNodeItem } from '../../../pyxclientfx/trees/model/TreeNodeItem';

/** The display list of an isolated sub-hierarchy, whose nodes arrive with the `expanded` marks of another list. */
export class ArrayTreeDisplayList1 extends ArrayTreeDisplayList {
  /** Resolves with 0 for an expanded node that has no children or no row below it, unless its rows are being restored. */
  override Expand(node: TreeNodeItem, expandedChild = false): Promise<number> {
    if (!node.expanded || expandedChild) return super.Expand(node, expandedChild);
    const hasRowBelow = this.FindDisplayNode(node) + 1 < this.GetVisibleLoadedDisplayNodes().length;
    return node.hasChildren && hasRowBelow ? super.Expand(node) : Promise.Resolve(0);
  }
}
