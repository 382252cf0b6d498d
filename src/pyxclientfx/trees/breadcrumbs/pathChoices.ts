import { Promise } from '../../core/Promise';
import { ancestorsOf } from '../model/expandAncestors';
import type { ITreeDataProvider } from '../model/interfaces';
import type { TreeNodeItem } from '../model/TreeNodeItem';

export const ID_SEPARATOR = ':';

/** A path from the top of the hierarchy down to a node. */
export interface PathChoice {
  /** The labels, each after the path separator. */
  Label: string;
  /** The nodes' ids, each after a colon. */
  id: string;
}

const EMPTY_PATH: PathChoice = { Label: '', id: '' };

export function pathTo(node: TreeNodeItem, separator: string): PathChoice {
  return [...ancestorsOf(node), node].reduceRight((path, step) => prefixed(step, path, separator), EMPTY_PATH);
}

/**
 * Finds the paths below a parent whose nodes all have children and contain the part of their level in their label.
 * Never rejects: a level that cannot be had counts as empty.
 * @param parts lower-case texts, by node level
 */
export function findPaths(
  provider: ITreeDataProvider | null,
  parent: TreeNodeItem | null,
  parts: readonly string[],
  separator: string,
): Promise<PathChoice[]> {
  const matches = ({ hasChildren, displayLabel, nodeLevel }: TreeNodeItem) =>
    hasChildren && nodeLevel < parts.length && displayLabel.toLowerCase().includes(parts[nodeLevel]);
  const pathsThrough = (node: TreeNodeItem) =>
    findPaths(provider, node, parts, separator).Then((below) =>
      (below.length > 0 ? below : [EMPTY_PATH]).map((path) => prefixed(node, path, separator)),
    );
  if (!provider || (parent?.nodeLevel ?? 0) + 1 >= parts.length) return Promise.Resolve([]);
  const count = parent ? provider.GetChildNodesCount(parent) : provider.GetRootNodesCount();
  return Promise.All([loadLevel(provider, parent), count.Catch(() => 0)])
    .Then(([nodes, length]) => Promise.All(nodes.slice(0, length).filter(matches).map(pathsThrough)))
    .Then((paths) => paths.flat());
}

/** Resolves with the parent's children, or the roots for null; with none if the provider fails. */
export function loadLevel(provider: ITreeDataProvider | null, parent: TreeNodeItem | null): Promise<TreeNodeItem[]> {
  if (!provider) return Promise.Resolve([]);
  return (parent ? provider.GetChildNodes(parent) : provider.GetRootNodes()).Catch(() => []);
}

function prefixed(node: TreeNodeItem, path: PathChoice, separator: string): PathChoice {
  return { Label: separator + node.displayLabel + path.Label, id: ID_SEPARATOR + node.id + path.id };
}
