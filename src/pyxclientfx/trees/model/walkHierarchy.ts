import { Promise } from '../../core/Promise';
import type { ITreeDataProvider } from './interfaces';
import type { TreeNodeItem } from './TreeNodeItem';

/**
 * One step of a walk through a whole hierarchy: visits each node, and passes its children to `next` when they arrive. A
 * child list that cannot be had ends the walk below that node. Resolves when the results of all `next` calls have.
 */
export function walkLevel(
  provider: ITreeDataProvider | null,
  nodes: readonly TreeNodeItem[],
  visit: (node: TreeNodeItem) => void,
  next: (children: TreeNodeItem[]) => unknown,
): Promise<unknown> {
  return Promise.All(
    nodes.map((node) => {
      visit(node);
      return provider?.GetChildNodes(node).Then(next, () => {});
    }),
  );
}
