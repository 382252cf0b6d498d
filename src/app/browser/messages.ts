import type { CheckBoxState } from '../../pyxclientfx/core/enums';
import type { QxId } from '../../pyxclientfx/presentation/keys/QxInstanceKey';

/** An element, and the node that stands for it. */
export interface NodeInfo {
  Id: QxId;
  NodeId: QxId;
}

/** A tree that the model browser offers. */
export interface TreeEntry {
  name?: string;
  /** The id of its rule set. */
  id: string;
  queryDriven?: boolean;
}

declare module '../../pyxclientfx/presentation/nodes/INavNode' {
  interface NodeExtendedData {
    /** Whether the node's elements are shown. A host that sends this also sends an update whenever it changes. */
    CheckState?: CheckBoxState;
  }
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    /** Shows or hides all elements in the subtree of a node whose check box was pressed. */
    'Yarrow.Messages.BrowserTreeView.NodeCheckboxChecked': {
      request: { Items: NodeInfo[]; IsChecked: boolean };
      reply: unknown;
    };
    /** A list that is not empty replaces the built-in trees. */
    'ItemsBrowser.Query.LoadUserItemsGroups': { request: null; reply: { EmbeddedGroups?: TreeEntry[] } | null };
    /** While enabled, everything but the selection is greyed out. */
    'ItemsBrowser.Message.GrayoutSelection': { request: { enable: boolean }; reply: unknown };
  }
}
