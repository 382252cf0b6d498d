import type { QxId } from '../../../pyxclientfx/presentation/keys/QxInstanceKey';
import { TreeDataProvider } from '../../../pyxclientfx/presentation/tree/TreeDataProvider';
import type { TreeNodeItem } from '../../../pyxclientfx/trees/model/TreeNodeItem';

/** What a row of a rule-driven tree stands for. */
export interface NodeItem {
  /** Empty for a row that only groups others. */
  id: QxId;
  label: string;
  className: string;
}

export function ItemFromNode(node: TreeNodeItem): NodeItem {
  const { QxInstanceId, Label, ExtendedData } = TreeDataProvider.GetINavNodeFromTreeNodeItem(node);
  return { id: QxInstanceId ?? '', label: Label, className: ExtendedData.ClassName ?? '' };
}
