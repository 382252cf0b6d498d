import type { Promise } from '../../core/Promise';
import type { TreeNodeItem } from './TreeNodeItem';

/** Asks for at most `PageSize` children, from the child position `PageStart` on. */
export interface TreePageOptions {
  PageStart: number;
  PageSize: number;
}

/** Receives a provider's change notices. A null parent stands for the top level. */
export interface ITreeDataChangesListener {
  _OnTreeNodeInserted(parent: TreeNodeItem | null, node: TreeNodeItem, position: number): void;
  _OnTreeNodeUpdated(oldNode: TreeNodeItem, newNode: TreeNodeItem): void;
  /** The node is null if the provider has no item for it, because it was never loaded. */
  _OnTreeNodeDeleted(parent: TreeNodeItem | null, node: TreeNodeItem | null): void;
  _OnTreeUpdateFinished(): void;
  _OnFullTreeUpdateRequested(): void;
}

/** Supplies a hierarchy. A provider that does not page ignores the page options and returns whole lists. */
export interface ITreeDataProvider {
  AddChangesListener(listener: ITreeDataChangesListener): void;
  RemoveChangesListener(listener: ITreeDataChangesListener): void;
  GetRootNodes(pageOptions?: TreePageOptions): Promise<TreeNodeItem[]>;
  GetRootNodesCount(): Promise<number>;
  GetChildNodes(parent: TreeNodeItem, pageOptions?: TreePageOptions): Promise<TreeNodeItem[]>;
  GetChildNodesCount(parent: TreeNodeItem): Promise<number>;
}

/** Nodes in row order. A row whose node is not loaded is null, and the list may end before the last row. */
export type LoadedRows = readonly (TreeNodeItem | null)[];

/** Turns a provider's hierarchy into the rows that a tree view shows. */
export interface ITreeDisplayList extends ITreeDataChangesListener {
  SetDataProvider(provider: ITreeDataProvider): void;
  GetDataProvider(): ITreeDataProvider | null;
  GetDisplayCount(): Promise<number>;
  GetDisplayNode(index: number): Promise<TreeNodeItem | null | undefined>;
  /** Returns the node's row, or -1. */
  FindDisplayNode(node: TreeNodeItem): number;
  GetVisibleLoadedDisplayNodes(): LoadedRows;
  /** Includes the nodes outside the display root, if the list keeps them. */
  GetAllLoadedDisplayNodes(): LoadedRows;
  /** A list whose rows are mostly not loaded offers this, so that reading one row doesn't build them all. */
  GetLoadedDisplayNode?(row: number): TreeNodeItem | null;
  /** Shows the node's children, and resolves with their number; with 0 if the node was expanded already. */
  Expand(node: TreeNodeItem, expandedChild?: boolean): Promise<number>;
  /** A list whose expansions wait for the host offers this, because they can be overtaken by a collapse. */
  IsExpanded?(node: TreeNodeItem): boolean;
  ExpandAncestors(node: TreeNodeItem): Promise<unknown>;
  /** Hides the node's descendants, and resolves with the number of rows removed. */
  Collapse(node: TreeNodeItem, collapseDescendants?: boolean): Promise<number>;
  CollapseAllNodes(): void;
  /** Shows only the node's children, or the top level for null, and resolves with their number. */
  SetDisplayRootNode(rootNode?: TreeNodeItem | null): Promise<number>;
  /** Sets whether a newly shown level expands again those of its nodes that are marked as expanded. */
  SetExpandChildren(value: boolean): void;
}

/** Makes node items for a provider. Every tree view is one. */
export interface ITreeNodeFactory {
  CreateNode(): TreeNodeItem;
}

/** Gives access to the rows of a tree view. */
export interface ITreeDisplayListHolder {
  GetDisplayList(): ITreeDisplayList | null;
}
