import { CheckBoxState } from '../../../pyxclientfx/core/enums';
import type { QxId } from '../../../pyxclientfx/presentation/keys/QxInstanceKey';
import type { INavNode } from '../../../pyxclientfx/presentation/nodes/INavNode';

/**
 * The states of a tree's check boxes, by node id, so that they outlast the rows. A state that the host reports with a
 * node overrides the remembered one: only the host knows what was hidden or shown outside the tree.
 */
export class CheckStateMemory {
  Default: CheckBoxState = CheckBoxState.Off;
  /** Only those that differed from the default. */
  private readonly m_states = new Map<string, CheckBoxState>();

  Get(node: INavNode): CheckBoxState {
    return node.ExtendedData.CheckState ?? this.m_states.get(String(node.NodeId)) ?? this.Default;
  }

  Set(nodeId: QxId, state: CheckBoxState): void {
    if (state === this.Default) this.m_states.delete(String(nodeId));
    else this.m_states.set(String(nodeId), state);
  }

  /** Keeps a pressed box from returning to the reported state until the host's next report arrives. */
  AnticipateReport(node: INavNode, state: CheckBoxState): void {
    if (node.ExtendedData.CheckState !== undefined) node.ExtendedData.CheckState = state;
  }
}
