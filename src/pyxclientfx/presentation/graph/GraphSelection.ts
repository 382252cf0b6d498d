import { looselyEquals } from '../../core/looselyEquals';
import { Promise } from '../../core/Promise';
import type { ArrayTreeDisplayList } from '../../trees/model/ArrayTreeDisplayList';
import { ancestorsOf } from '../../trees/model/expandAncestors';
import type { TreeNodeItem } from '../../trees/model/TreeNodeItem';
import type { QxId } from '../keys/QxInstanceKey';
import { TreeDataProvider } from '../tree/TreeDataProvider';
import { boxOf } from './graphLayouts';

type Found = TreeNodeItem | null;

export function nodeIdOf(node: TreeNodeItem): QxId {
  return TreeDataProvider.GetINavNodeFromTreeNodeItem(node).NodeId;
}

/** Returns the nodes from the root down to this one. */
export function pathTo(node: Found): TreeNodeItem[] {
  return node ? [...ancestorsOf(node), node] : [];
}

/** The selected node of a graph. It keeps only the chain from a root to that node expanded, and marks what is drawn. */
export class GraphSelection {
  Selected: Found = null;
  /** The node that was selected before. A graph without a selection scrolls to it. */
  LastSelected: Found = null;
  /** Counts the selections, so that one whose children arrive late gives way to a newer one. */
  private m_version = 0;

  constructor(private readonly m_list: ArrayTreeDisplayList) {}

  /** A node of another tree is matched by the labels on its path. */
  Select(node: Found): Promise<unknown> {
    const version = ++this.m_version;
    if (!node) {
      this._ShowRootsOnly();
      return Promise.Resolve();
    }
    const finding = this.m_list.IsInDisplayList(node) ? this._Expand(node) : this._FindByLabels(pathTo(node));
    return finding.Then((found) => version === this.m_version && this._Apply(found));
  }

  /** An id that no loaded row has is skipped. If it is the last one, nothing is selected. */
  SelectByIds(ids: readonly QxId[]): Promise<unknown> {
    this.m_version++;
    const findRow = (id: QxId) => this._Rows.find((row) => looselyEquals(nodeIdOf(row), id));
    return this._Walk(ids, findRow).Then((node) => this.Select(node));
  }

  private get _Rows(): readonly TreeNodeItem[] {
    return this.m_list.GetAllLoadedDisplayNodes();
  }

  private _FindByLabels(path: readonly TreeNodeItem[]): Promise<Found> {
    // After a step without a match the parent is null, which no row below the roots has.
    return this._Walk(path, ({ nodeLevel, displayLabel }, parent) => {
      const matches = this._Rows.filter(
        (row) => row.nodeLevel === nodeLevel && row.displayLabel === displayLabel && row.GetParentNode() === parent,
      );
      return matches.length === 1 ? matches[0] : undefined;
    });
  }

  /** Collapses everything, and then expands the row of each step in turn. Resolves with the row of the last step. */
  private _Walk<Step>(
    steps: readonly Step[],
    find: (step: Step, previous: Found) => Found | undefined,
  ): Promise<Found> {
    this.m_list.CollapseAllNodes();
    return steps.reduce(
      (walk, step) => walk.Then((previous) => this._Expand(find(step, previous) ?? null)),
      Promise.Resolve<Found>(null),
    );
  }

  private _Expand(node: Found): Promise<Found> {
    return node ? this.m_list.Expand(node).Then(() => node) : Promise.Resolve<Found>(null);
  }

  private _Apply(node: Found): void {
    this.LastSelected = this.LastSelected ? this.Selected : node;
    if (!node) {
      this._ShowRootsOnly();
      return;
    }
    this.Selected = node;
    const path = pathTo(node);
    const rows = this._Rows.filter(({ nodeLevel }) => nodeLevel <= node.nodeLevel + 1);
    for (const row of rows) {
      const isNearNode = row.nodeLevel >= node.nodeLevel;
      boxOf(row).visible = isNearNode || row.nodeLevel === 1 || path.includes(row);
      if (isNearNode && row !== node) this.m_list.Collapse(row, true);
    }
  }

  private _ShowRootsOnly(): void {
    this.m_list.CollapseAllNodes();
    for (const row of this._Rows) boxOf(row).visible = true;
    this.Selected = null;
  }
}
