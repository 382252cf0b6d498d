import { sendWithoutReply } from '../../core/bridge/send';
import { CheckBoxState } from '../../core/enums';
import type { TreeNodeView } from '../../trees/rows/TreeNodeView';
import { TreeDataProvider } from '../tree/TreeDataProvider';
import { RulesDrivenPresentationMessages } from './messages';

/** Runs the handling of a press on a row's check box, and tells the host if that changed the state. */
export function reportCheckBoxChange(row: TreeNodeView, handlePress: () => void): void {
  const item = row.GetNodeData();
  const stateBefore = item.checkBoxState;
  handlePress();
  const node = TreeDataProvider.GetINavNodeFromTreeNodeItem(item);
  if (item.checkBoxState === stateBefore || !node) return;
  sendWithoutReply(RulesDrivenPresentationMessages.NodeCheckboxValueChanged, {
    ConnectionId: '',
    NodeId: node.NodeId,
    IsChecked: item.checkBoxState === CheckBoxState.On,
  });
}
