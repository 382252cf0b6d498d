import type { NavNodeKey } from '../keys/NavNodeKey';
import type { QxId } from '../keys/QxInstanceKey';

/** One node of a hierarchy, as the host sends it. */
export interface INavNode {
  /** The same in every reply. Compare ids with `looselyEquals`. */
  NodeId: QxId;
  /** All root nodes of a hierarchy have the same parent id. */
  ParentNodeId: QxId;
  /** Stands for the node in the unified selection. */
  Key: NavNodeKey;
  Label: string;
  Description?: string;
  HasChildren: boolean;
  CollapsedImageId?: string;
  ExpandedImageId?: string;
  /** A colour in one of the notations that `StyleHelper` reads. */
  ForeColor?: string;
  BackColor?: string;
  /** May contain "Bold" and "Italic". */
  FontStyle?: string;
  IsCheckboxVisible?: boolean;
  IsChecked?: boolean;
  IsCheckboxEnabled?: boolean;
  /** Missing, empty or "0" if the node stands for no instance. */
  QxInstanceId?: QxId;
  ExtendedData: NodeExtendedData;
}

/** A feature adds its own members with `declare module`. */
export interface NodeExtendedData {
  AutoExpand?: boolean;
  RulesetId?: string;
  ClassName?: string;
}

/** One step on the paths to some nodes. Paths that begin alike share their first entries. */
export interface NodePathEntry {
  Node: INavNode | null;
  /** The node's position among its parent's children. */
  Index: number;
  /** Whether this is the node to scroll into view. */
  IsMarked: boolean;
  Children: NodePathEntry[];
}

/** A member of a node that has changed. */
export interface NodeChange {
  Name: string;
  OldValue: unknown;
}

/** Reports one node that was inserted, changed or deleted. */
export interface NodeUpdateRecord {
  Type: 'Insert' | 'Update' | 'Delete';
  /** For a deleted node, its last form. */
  Node: INavNode;
  /** Only with "Update". */
  Changes?: NodeChange[];
  /** Only with "Insert": the node's position among its siblings. */
  Position?: number;
}
