import type { QxId } from '../../pyxclientfx/presentation/keys/QxInstanceKey';

/** An element, and the node that stands for it. */
export interface NodeInfo {
  Id: QxId;
  NodeId: QxId;
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    /** Shows or hides all elements in the subtree of a node whose check box was pressed. */
    'Yarrow.Messages.BrowserTreeView.NodeCheckboxChecked': {
      request: { Items: NodeInfo[]; IsChecked: boolean };
      reply: unknown;
    };
  }
}
