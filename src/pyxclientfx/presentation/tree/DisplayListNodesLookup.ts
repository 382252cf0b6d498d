import { looselyEquals } from '../../core/looselyEquals';
import type { ITreeDisplayListHolder, LoadedRows } from '../../trees/model/interfaces';
import type { TreeNodeItem } from '../../trees/model/TreeNodeItem';
import type { QxId } from '../keys/QxInstanceKey';
import type { INodesLookup } from './TreeDataProvider';

/** Finds the items that a view has loaded, by the ids of their navigation nodes. */
export class DisplayListNodesLookup implements INodesLookup {
  constructor(private readonly m_holder: ITreeDisplayListHolder) {}

  _FindTreeNode(nodeId: QxId): TreeNodeItem | null {
    return this._GetLoadedItems().find((item) => looselyEquals(item?.nodeQxData?.INavNode?.NodeId, nodeId)) ?? null;
  }

  /** Whether this is the parent id of the root level. While nothing is loaded, any id counts as that. */
  _IsRootNode(nodeId: QxId): boolean {
    const first = this._GetLoadedItems().find((item) => item);
    return !first || looselyEquals(first.nodeQxData?.INavNode?.ParentNodeId, nodeId);
  }

  _IndexTreeNodes(): Map<string, TreeNodeItem> {
    const items = new Map<string, TreeNodeItem>();
    for (const item of this._GetLoadedItems()) {
      const nodeId = String(item?.nodeQxData?.INavNode?.NodeId);
      if (item && !items.has(nodeId)) items.set(nodeId, item);
    }
    return items;
  }

  private _GetLoadedItems(): LoadedRows {
    return this.m_holder.GetDisplayList()?.GetAllLoadedDisplayNodes() ?? [];
  }
}
