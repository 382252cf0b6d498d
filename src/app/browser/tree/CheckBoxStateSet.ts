import { CheckBoxState } from '../../../pyxclientfx/core/enums';
import type { INavNode } from '../../../pyxclientfx/presentation/nodes/INavNode';
import type { TreeNodeItem } from '../../../pyxclientfx/trees/model/TreeNodeItem';
import { NodeInfoDTO } from './NodeInfoDTO';
import { navNodeOf, standsForInstance } from './navNodes';

/** Tells the host which elements a press on a check box has switched on or off. */
export class CheckBoxStateSet {
  readonly Items: NodeInfoDTO[] = [];
  readonly IsChecked: boolean;

  constructor(state: CheckBoxState) {
    this.IsChecked = state === CheckBoxState.On;
  }

  Add(node: INavNode): void {
    this.Items.push(new NodeInfoDTO(node.QxInstanceId ?? '', node.NodeId));
  }

  /** Adds the item if it stands for an element. Returns its navigation node either way. */
  AddInstance(item: TreeNodeItem): INavNode | undefined {
    const node = navNodeOf(item);
    if (node && standsForInstance(node)) this.Add(node);
    return node;
  }
}
