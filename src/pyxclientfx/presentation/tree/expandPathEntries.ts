import { looselyEquals } from '../../core/looselyEquals';
import { Promise } from '../../core/Promise';
import type { TreeNodeItem } from '../../trees/model/TreeNodeItem';
import type { PageableTreeView } from '../../trees/PageableTreeView';
import type { NodePathEntry } from '../nodes/INavNode';
import { TreeDataProvider } from './TreeDataProvider';

/**
 * Expands the nodes of the entries without a refresh, and resolves with the last marked one. It takes them one by one,
 * because the row of each depends on the expansions above it.
 */
export function expandPathEntries(
  tree: PageableTreeView,
  entries: readonly NodePathEntry[],
  parent: TreeNodeItem | null = null,
): Promise<TreeNodeItem | null> {
  return entries.reduce(
    (previous, entry) => previous.Then((earlier) => expandEntry(tree, entry, parent).Then((later) => later ?? earlier)),
    Promise.Resolve<TreeNodeItem | null>(null),
  );
}

function expandEntry(
  tree: PageableTreeView,
  entry: NodePathEntry,
  parent: TreeNodeItem | null,
): Promise<TreeNodeItem | null> {
  return tree.Lifetime.Guard(findItem(tree, entry, parent)).Then((item) =>
    tree
      .ExpandItem(item, false)
      .Then(() => expandPathEntries(tree, entry.Children, item))
      .Then((markedBelow) => markedBelow ?? (entry.IsMarked ? item : null)),
  );
}

/** Rejects if the hierarchy has changed since the host made the entry. */
function findItem(
  tree: PageableTreeView,
  { Node, Index }: NodePathEntry,
  parent: TreeNodeItem | null,
): Promise<TreeNodeItem> {
  if (!Node) return Promise.Reject('Empty path');
  const list = tree.m_pageableDisplayList;
  return list
    .GetNodeDisplayIndex(parent, Index)
    .Then((row) => list.GetDisplayNode(row))
    .Then((item) => {
      if (!item) return Promise.Reject('Node not found');
      const isExpected = looselyEquals(TreeDataProvider.GetINavNodeFromTreeNodeItem(item).NodeId, Node.NodeId);
      return isExpected ? item : Promise.Reject('Found a node that was not expected');
    });
}
