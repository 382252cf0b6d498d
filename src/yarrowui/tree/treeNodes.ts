import type { View } from '../../pyxclientfx/views/View';

/** A node as the host describes it in the `data` of a root or child reply. */
interface HostNode {
  NodeLabel: string;
  ChildNodesCount?: number | string;
  /** The message type that asks for the node's children. */
  QueryMessage?: string;
  /** The message type to send when the node's row is pressed. */
  NodeSelectedQuery?: string | null;
  isSelected?: boolean;
}

export interface NodesReply {
  data?: HostNode[];
}

/** A row, as the function that queries its children sees it. */
export interface NodeRow extends View {
  nodeData: TreeNode;
}

/** One node of a tree view. It is sent to the host as it is, without its function. */
export interface TreeNode {
  displayLabel: string;
  childNodes?: TreeNode[];
  /** The number of children that the host has announced; it makes a row expandable before they are loaded. */
  childNodesCount?: number | string;
  childNodesSelected?: boolean;
  /** True: every expansion calls `queryFunction`. False: an expansion shows `childNodes`. */
  queryDriven?: boolean;
  queryFunction?: (row: NodeRow) => void;
  queryMessage?: string;
  nodeQxData?: HostNode;
  /** Root nodes have level 1. */
  nodeLevel?: number;
  nodeSelectedQuery?: string | null;
  expanded?: boolean;
  isLoading?: boolean;
  isSelected?: boolean;
}

export function createTreeNode(hostNode: HostNode, level: number, queryFunction: TreeNode['queryFunction']): TreeNode {
  return {
    displayLabel: hostNode.NodeLabel,
    childNodes: [],
    childNodesCount: hostNode.ChildNodesCount,
    childNodesSelected: false,
    queryDriven: true,
    queryFunction,
    queryMessage: hostNode.QueryMessage,
    nodeQxData: hostNode,
    nodeLevel: level,
    nodeSelectedQuery: hostNode.NodeSelectedQuery,
    expanded: false,
    isLoading: false,
    isSelected: level > 1 && !!hostNode.isSelected,
  };
}

/** Marks a node and its expanded descendants collapsed, and returns how many rows that hides. */
export function markCollapsed(node: TreeNode): number {
  if (!node.expanded || !node.childNodes?.length) return 0;
  node.expanded = false;
  return node.childNodes.reduce((hidden, child) => hidden + markCollapsed(child), node.childNodes.length);
}
