import { LOGD, LOGI } from '../../core/log';
import { Promise } from '../../core/Promise';
import { removeFirst } from '../../core/registrations';
import type { ITreeDataProvider } from '../model/interfaces';
import type { TreeNodeItem } from '../model/TreeNodeItem';
import type { CancellationToken } from './CancellationToken';
import { PageableDisplayNode, type PageLoad } from './PageableDisplayNode';

const LOG_NAMESPACE = 'PortableUI.PageableTreeDisplayList';

/** What the paging needs of its display list. */
export interface IPagedList {
  GetDataProvider(): ITreeDataProvider | null;
  GetPageSize(): number;
  LoadingPromise: Promise<void> | null;
  readonly HierarchyValidationId: number;
}

type NodesLoadedCallback = (parent: PageableDisplayNode, index: number, nodes: TreeNodeItem[]) => void;

/** What all steps of one walk through the rows share. */
export interface Walk {
  readonly list: IPagedList;
  readonly token: CancellationToken;
  readonly onNodesLoaded?: NodesLoadedCallback | null;
}

interface FindResult {
  DidFind: boolean;
  /** The row of the node that was found, -1 for the branch itself; or else the branch's number of rows. */
  IteratedNodes: number;
  Node: PageableDisplayNode | null;
}

/** Counts, finds and loads the rows of a mirror of display nodes. */
export const PagingHelpers = {
  CreateDisplayRoot(nodesCount: number): PageableDisplayNode {
    return new PageableDisplayNode(null, null, 0, nodesCount);
  },

  UpdateDisplayNodeWithChildren(node: PageableDisplayNode, startIndex: number, items: readonly TreeNodeItem[]): void {
    items.forEach((item, offset) => {
      node.PlaceChild(item, startIndex + offset);
    });
    log(`Added ${items.length} loaded children to '${node.Label}'`);
  },

  /** Asks the provider for the node's number of children unless it is known. Storing it expands the node. */
  ResolveChildrenCount(
    node: PageableDisplayNode,
    provider: ITreeDataProvider | null,
    token: CancellationToken,
  ): Promise<number> {
    if (node.IsChildrenCountResolved || !provider) return Promise.Resolve(node.ChildrenCount);
    const { Item, TimesCollapsed } = node;
    return (Item ? provider.GetChildNodesCount(Item) : provider.GetRootNodesCount()).Then((count) => {
      if (token.IsCancelled() || node.TimesCollapsed !== TimesCollapsed || !node.IsLoaded) {
        log('Children resolved but the request is cancelled. Returned 0.');
        return 0;
      }
      node.ChildrenCount = count;
      log(`Resolved '${node.Label}' children count: ${count}`);
      return count;
    });
  },

  /** Resolves with the number of rows below the node; with 0 if its count cannot be had. */
  ComputeDisplayCount(
    node: PageableDisplayNode,
    provider: ITreeDataProvider | null,
    token: CancellationToken,
  ): Promise<number> {
    if (!node.IsExpanded) return Promise.Resolve(0);
    return PagingHelpers.ResolveChildrenCount(node, provider, token)
      .Then(() => resolveCounts(node.ExpandedChildren, provider, token))
      .Then(() => {
        const count = node.KnownRowCount;
        log(`Computed '${node.Label}' child count: ${count}`);
        return count;
      })
      .Catch(() => 0);
  },

  /**
   * Resolves with a node below the parent, loading its page if necessary, or with null. Never rejects.
   * @param iterateChildren whether the index is a row below the parent, rather than a child position
   */
  GetChildDisplayNode(
    parent: PageableDisplayNode,
    targetIndex: number,
    iterateChildren: boolean,
    walk: Walk,
  ): Promise<PageableDisplayNode | null> {
    return PagingHelpers.ResolveChildrenCount(parent, walk.list.GetDataProvider(), walk.token)
      .Then((count) => {
        if (count === 0) return Promise.Reject('Zero children');
        return iterateChildren ? findRow(parent, targetIndex, walk) : loadChild(parent, targetIndex, walk);
      })
      .Catch((reason) => {
        LOGD(LOG_NAMESPACE, `Child request rejected: ${reason}`);
        return null;
      });
  },

  /** Loads the page that starts at a child position. Until it is placed, other walks can wait for it. */
  LoadNodes(parent: PageableDisplayNode, index: number, { list, token, onNodesLoaded }: Walk): Promise<void> {
    const provider = list.GetDataProvider();
    const isWanted = () => !token.IsCancelled() && parent.PageLoads.includes(load);
    const request = () => {
      if (!isWanted() || !provider) {
        log('Nodes request cancelled. Returned empty list.');
        return [];
      }
      log(`Requesting nodes for '${parent.Label}'`);
      const page = { PageStart: index, PageSize: list.GetPageSize() };
      return parent.Item ? provider.GetChildNodes(parent.Item, page) : provider.GetRootNodes(page);
    };
    const place = (nodes: TreeNodeItem[]) => {
      if (isWanted()) {
        PagingHelpers.UpdateDisplayNodeWithChildren(parent, index, nodes);
        onNodesLoaded?.(parent, index, nodes);
      } else log('Nodes loaded but the request is cancelled.');
      list.LoadingPromise = null;
    };

    list.LoadingPromise ??= Promise.Resolve();
    const placed = list.LoadingPromise.Then(() => PagingHelpers.ResolveChildrenCount(parent, provider, token))
      .Then(request)
      .Then(place);
    const load: PageLoad = { start: index, token, placed };
    const forget = () => removeFirst(parent.PageLoads, load);
    parent.PageLoads.push(load);
    placed.Then(forget, forget);
    return placed;
  },

  /** Searches the loaded nodes for the item's id. */
  FindDisplayNodeInBranch(branch: PageableDisplayNode | null, item: TreeNodeItem | null | undefined): FindResult {
    if (!branch || !item) return { DidFind: false, IteratedNodes: 0, Node: null };
    const found = branch.Item?.id === item.id ? branch : findBelow(branch, item.id);
    if (!found) return { DidFind: false, IteratedNodes: branch.KnownRowCount, Node: null };
    let row = -1;
    for (let node = found; node !== branch && node.Parent; node = node.Parent) {
      row += node.Parent.CountRowsBefore(node.Index) + 1;
    }
    return { DidFind: true, IteratedNodes: row, Node: found };
  },

  /** Returns the item of each row, or null where it is not loaded, up to the branch's last loaded child's rows. */
  GetFlatNodesList(branch: PageableDisplayNode | null): (TreeNodeItem | null)[] {
    const lastChild = branch?.Children.at(-1);
    if (!branch || !lastChild) return [];
    const rows = new Array<TreeNodeItem | null>(branch.CountRowsBefore(lastChild.Index + 1)).fill(null);
    writeRows(branch, rows, 0);
    return rows;
  },
};

function log(message: string): void {
  LOGI(LOG_NAMESPACE, message);
}

/** Resolves the counts of expanded nodes and of their expanded descendants. */
function resolveCounts(
  nodes: readonly PageableDisplayNode[],
  provider: ITreeDataProvider | null,
  token: CancellationToken,
): Promise<unknown> {
  return Promise.All(nodes.map((node) => PagingHelpers.ComputeDisplayCount(node, provider, token)));
}

function findRow(branch: PageableDisplayNode, row: number, walk: Walk): Promise<PageableDisplayNode | null> {
  const passed = branch.ExpandedChildren.filter((child) => child.Index < row);
  return resolveCounts(passed, walk.list.GetDataProvider(), walk.token).Then(() => {
    if (walk.token.IsCancelled()) {
      log('Node requested but the request is cancelled. Returned null.');
      return null;
    }
    const place = branch.LocateRow(row);
    return loadChild(place.parent, place.position, walk).Then((child) => {
      if (child) log(`Returned '${child.Label}' for parent '${place.parent.Label}' at index ${place.row}`);
      return child;
    });
  });
}

function loadChild(parent: PageableDisplayNode, position: number, walk: Walk): Promise<PageableDisplayNode | null> {
  const loaded = parent.GetChild(position);
  if (loaded || position < 0 || position >= parent.ChildrenCount) return Promise.Resolve(loaded);
  const pageSize = walk.list.GetPageSize();
  const underWay = parent.PageLoads.find(
    ({ start, token }) => token === walk.token && start <= position && position < start + pageSize,
  );
  const start = underWay?.start ?? choosePageStart(parent, position, pageSize);
  return (underWay?.placed ?? PagingHelpers.LoadNodes(parent, start, walk)).Then(() => {
    // A short page that brought something is followed up. An empty one would be asked for again for ever.
    const hasAdvanced = !walk.token.IsCancelled() && parent.GetChild(start);
    return hasAdvanced ? loadChild(parent, position, walk) : parent.GetChild(position);
  });
}

/** A page continues the loaded children if it reaches the position that way, and otherwise starts near the position. */
function choosePageStart(parent: PageableDisplayNode, position: number, pageSize: number): number {
  const gapStart = parent.FindGapStart(position);
  return position < gapStart + pageSize ? gapStart : position - (position % pageSize);
}

function findBelow(branch: PageableDisplayNode, id: number): PageableDisplayNode | null {
  for (const child of branch.Children) {
    const found = child.Item?.id === id ? child : child.IsExpanded && findBelow(child, id);
    if (found) return found;
  }
  return null;
}

/** Writes the branch's loaded items from a row on, and returns the number of rows that the branch takes. */
function writeRows(branch: PageableDisplayNode, rows: (TreeNodeItem | null)[], firstRow: number): number {
  let descendantRows = 0;
  for (const child of branch.Children) {
    const row = firstRow + child.Index + descendantRows;
    rows[row] = child.Item;
    if (child.IsExpanded) descendantRows += writeRows(child, rows, row + 1);
  }
  return branch.ChildrenCount + descendantRows;
}
