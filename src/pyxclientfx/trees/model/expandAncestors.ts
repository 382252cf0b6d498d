import { Promise } from '../../core/Promise';
import type { ITreeDisplayList } from './interfaces';
import type { TreeNodeItem } from './TreeNodeItem';

/** Returns the node's ancestors, the outermost first. */
export function ancestorsOf(node: TreeNodeItem): TreeNodeItem[] {
  const ancestors: TreeNodeItem[] = [];
  for (let parent = node.GetParentNode(); parent; parent = parent.GetParentNode()) ancestors.unshift(parent);
  return ancestors;
}

/** Expands the ancestors of a node that has no row: the outermost at once, each other one after the one before it. */
export function expandAncestors(list: ITreeDisplayList, node: TreeNodeItem): Promise<unknown> {
  const [outermost, ...others] = ancestorsOf(node);
  if (!outermost || list.FindDisplayNode(node) >= 0) return Promise.Resolve();
  return others.reduce((previous, ancestor) => previous.Then(() => list.Expand(ancestor)), list.Expand(outermost));
}
