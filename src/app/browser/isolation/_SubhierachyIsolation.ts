import { LOGE, LOGI } from '../../../pyxclientfx/core/log';
import { Promise } from '../../../pyxclientfx/core/Promise';
import { ArrayTreeDataProvider } from '../../../pyxclientfx/trees/model/ArrayTreeDataProvider';
import type { ITreeDisplayList } from '../../../pyxclientfx/trees/model/interfaces';
import type { TreeNodeItem } from '../../../pyxclientfx/trees/model/TreeNodeItem';
import type { BrowserTreeView } from '../tree/BrowserTreeView';
import { describeFailure } from '../tree/describeFailure';
import { navNodeOf } from '../tree/navNodes';
import { ArrayTreeDisplayList1 } from './ArrayTreeDisplayList1';
import { Spinner } from './Spinner';

const ROW_SPINNER_SIZE = 24;
const BLOCKING_SPINNER_SIZE = 72;

type Walk = Promise<TreeNodeItem[]>;

/** Makes a browser tree show only its selected rows, with their ancestors and subtrees. No control offers it. */
export class _SubhierachyIsolation {
  IsOn = false;
  private m_UsualHierarchy: ITreeDisplayList | null = null;
  /** The ids of the usual list's expanded items. The lists share items, so the isolated one changes their marks. */
  private m_expandedIds = new Set<number>();

  constructor(readonly tree: BrowserTreeView) {}

  /** Does nothing without a selection. The subtrees are added when they arrive. */
  Enable(): void {
    const selected = this.tree.GetSelectedItems();
    if (selected.length === 0) return;
    this.CleanClearSelection(selected);
    const walks = this.GetSubNodesToExpand(selected);
    this._IsolateHierarchy(selected);
    this._IsolateUnexpanded(selected, walks);
  }

  Disable(): void {
    this.IsOn = false;
    for (const item of this.m_UsualHierarchy?.GetVisibleLoadedDisplayNodes() ?? []) {
      if (item) item.expanded = this.m_expandedIds.has(item.id);
    }
    if (this.m_UsualHierarchy) this.tree.SetDisplayList(this.m_UsualHierarchy, true);
    this.m_UsualHierarchy = null;
    LOGI('IsolateHierarchy off');
  }

  /** Adds the item to the list's in-memory provider, after those of its ancestors that are not inserted yet. */
  private InsertIsolatedNode(item: TreeNodeItem, displayList: ITreeDisplayList, inserted: Set<TreeNodeItem>): void {
    if (inserted.has(item)) return;
    const provider = displayList.GetDataProvider() as ArrayTreeDataProvider;
    const parent = item.GetParentNode();
    if (parent) {
      this.InsertIsolatedNode(parent, displayList, inserted);
      provider.AddChildNode(parent, item);
    } else {
      provider.AddRootNode(item);
      displayList.GetDisplayCount();
    }
    inserted.add(item);
  }

  private CleanClearSelection(selected: readonly TreeNodeItem[]): void {
    for (const item of [...selected].reverse()) if (item.isSelected) this.tree.DeselectItem(item);
    this.tree.GetListView().ResetSelection();
  }

  /** Starts a walk for each selected parent, except an expanded one among whose children the user has chosen. */
  private GetSubNodesToExpand(selected: readonly TreeNodeItem[]): Walk[] {
    const hasSelectedChild = (item: TreeNodeItem) => selected.some((other) => other.GetParentNode() === item);
    return selected
      .filter((item) => item.hasChildren && !(item.expanded && hasSelectedChild(item)))
      .map((item) => {
        LOGI(`${item.expanded ? 'Expanded node pushing' : 'Unexpanded node expanding'}: ${item.displayLabel}`);
        return this.tree.GetAllSubtreeNodes(item);
      });
  }

  private _IsolateHierarchy(selected: readonly TreeNodeItem[]): void {
    const { tree } = this;
    const list = new ArrayTreeDisplayList1(new ArrayTreeDataProvider());
    const inserted = new Set<TreeNodeItem>();
    for (const item of selected) this.InsertIsolatedNode(item, list, inserted);
    if (!this.IsOn) this._RememberUsualHierarchy();
    this.IsOn = true;
    LOGI('Setting new display list with isolated subhierarchy');
    tree.SetDisplayList(list, true);
    LOGI('Isolate Hierarchy on');
    // A list loads only its roots by itself. This also gives rows to the children of the expanded ones.
    tree.Lifetime.Guard(list.SetDisplayRootNode(null).Then(() => list.GetDisplayCount())).Then((count) => {
      LOGI(`Display count: ${count}`);
      tree.Refresh();
    });
  }

  private _RememberUsualHierarchy(): void {
    this.m_UsualHierarchy = this.tree.GetDisplayList();
    this.m_expandedIds = new Set(this.tree._GetLoadedRows().flatMap((item) => (item?.expanded ? item.id : [])));
  }

  /** Drops the walks if the tree shows another list by the time they arrive. */
  private _IsolateUnexpanded(selected: readonly TreeNodeItem[], walks: readonly Walk[]): void {
    if (walks.length === 0) return;
    const { tree } = this;
    const list = tree.GetDisplayList();
    tree.Lifetime.Guard(Promise.All(walks))
      .Then((subtrees) => (tree.GetDisplayList() === list ? this._AddSubtrees(subtrees.flat(), list, selected) : null))
      .Catch((reason) => LOGE(`Error in 'BrowserTreeView.IsolateHierarchy': ${describeFailure(reason)}`));
  }

  private _AddSubtrees(
    items: readonly TreeNodeItem[],
    list: ITreeDisplayList,
    selected: readonly TreeNodeItem[],
  ): Promise<void> {
    LOGI(`Subhierachy child nodes: ${items.length}`);
    const inserted = new Set(selected);
    for (const item of items) this.InsertIsolatedNode(item, list, inserted);
    for (const row of list.GetVisibleLoadedDisplayNodes()) {
      if (row) LOGE(`Inav for ${row.displayLabel} = ${navNodeOf(row)?.NodeId}`);
    }
    return list.GetDisplayCount().Then(() => this.tree.Refresh());
  }

  _CreateActivityIndicatorView(): Spinner {
    const spinner = new Spinner();
    spinner.SetSize(ROW_SPINNER_SIZE);
    return spinner;
  }

  _CreateBlockView(): Spinner {
    const spinner = new Spinner();
    spinner.SetSize(BLOCKING_SPINNER_SIZE);
    spinner.SetDelay(0);
    return spinner;
  }
}
