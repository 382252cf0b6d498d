import type { HierarchyNode } from './HierarchyNode';

interface NodeDifference {
  type: 'Insert' | 'Update' | 'Delete';
  node: HierarchyNode;
}

/**
 * Lists the steps that turn the built part of one hierarchy into another, in the order in which to apply them. Nodes
 * that are not listed keep their rows, and stay expanded and selected.
 */
export function compareHierarchies(before: HierarchyNode, after: HierarchyNode): NodeDifference[] {
  if (!before.hasBuiltChildren) return [];
  const kept = namesInPlace(before, after);
  const isKept = (node: HierarchyNode) => kept.has(node.definition.name);
  const deletions = before.children
    .filter((node) => !isKept(node))
    .map((node): NodeDifference => ({ type: 'Delete', node }));
  const others = after.children.flatMap((node): NodeDifference[] => {
    if (!isKept(node)) return [{ type: 'Insert', node }];
    const old = before.child(node.definition.name)!;
    const below = compareHierarchies(old, node);
    return looksOf(old) === looksOf(node) ? below : [{ type: 'Update', node }, ...below];
  });
  return [...deletions, ...others];
}

/** The children that both nodes have at the same place among those they share. The others have moved. */
function namesInPlace(before: HierarchyNode, after: HierarchyNode): Set<string> {
  const common = (parent: HierarchyNode, other: HierarchyNode) =>
    parent.children.map((node) => node.definition.name).filter((name) => other.child(name));
  const [oldOrder, newOrder] = [common(before, after), common(after, before)];
  return new Set(oldOrder.filter((name, i) => name === newOrder[i]));
}

function looksOf({ definition }: HierarchyNode): string {
  const { label, description, imageId, key, className, children } = definition;
  return JSON.stringify([label, description, imageId, key, className, Boolean(children)]);
}
