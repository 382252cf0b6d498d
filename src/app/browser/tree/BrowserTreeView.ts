import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { CheckBoxState, SelectionMode } from '../../../pyxclientfx/core/enums';
import { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { LOGE, LOGI } from '../../../pyxclientfx/core/log';
import { looselyEquals } from '../../../pyxclientfx/core/looselyEquals';
import { Promise } from '../../../pyxclientfx/core/Promise';
import type { QxId } from '../../../pyxclientfx/presentation/keys/QxInstanceKey';
import type { INavNode } from '../../../pyxclientfx/presentation/nodes/INavNode';
import { RulesDrivenTreeView } from '../../../pyxclientfx/presentation/rules/RulesDrivenTreeView';
import { DisplayListNodesLookup } from '../../../pyxclientfx/presentation/tree/DisplayListNodesLookup';
import { TreeDataProvider } from '../../../pyxclientfx/presentation/tree/TreeDataProvider';
import type { ITreeDisplayList } from '../../../pyxclientfx/trees/model/interfaces';
import type { TreeNodeItem } from '../../../pyxclientfx/trees/model/TreeNodeItem';
import type { TreeNodeView } from '../../../pyxclientfx/trees/rows/TreeNodeView';
import { _SubhierachyIsolation } from '../isolation/_SubhierachyIsolation';
import { browserStrings } from '../strings';
import { CheckBoxStateSet } from './CheckBoxStateSet';
import { CheckStateMemory } from './CheckStateMemory';
import { describeFailure } from './describeFailure';
import type { NodeInfoDTO } from './NodeInfoDTO';
import { navNodeOf } from './navNodes';

const BrowserTreeViewMessages = {
  NodeCheckboxChecked: 'Yarrow.Messages.BrowserTreeView.NodeCheckboxChecked',
} as const;

/** A rules-driven tree whose check boxes switch whole subtrees on and off, loaded or not. */
export class BrowserTreeView extends RulesDrivenTreeView {
  readonly SubhierachyIsolation: _SubhierachyIsolation = new _SubhierachyIsolation(this);
  private readonly m_ItemStates = new CheckStateMemory();
  /** The ids of the nodes whose presses have not finished, the oldest first. */
  private readonly m_pressedNodeIds: QxId[] = [];
  /** Shared by all trees, because the user may choose another one while a press is under way. */
  private static s_lastPress: Promise<unknown> = Promise.Resolve();
  private m_formerHeight = 0;

  constructor(rulesetId: string, enableUnifiedSelection = true) {
    super(rulesetId, enableUnifiedSelection);
    this.SetSelectionMode(SelectionMode.UserSingle);
  }

  public static GetINavFor(item: TreeNodeItem | null | undefined): INavNode | undefined {
    return navNodeOf(item);
  }

  /** Returns the list on the screen, which is not the paged one during an isolation. */
  override GetDisplayList(): ITreeDisplayList {
    return this.m_displayList ?? super.GetDisplayList();
  }

  /** The host's updates go to the paged list even during an isolation, so that it is current when it returns. */
  override get NodesLookup(): DisplayListNodesLookup {
    return new DisplayListNodesLookup({ GetDisplayList: () => this.m_pageableDisplayList });
  }

  // Check states

  /** Sets the state of the nodes that no press has changed. */
  SetDefaultCheckState(state: CheckBoxState): void {
    this.m_ItemStates.Default = state;
  }

  public GetDefaultCheckState(_state?: CheckBoxState): CheckBoxState {
    return this.m_ItemStates.Default;
  }

  /** Replaces whatever was remembered for the node, because a descendant's old state can differ from its parent's. */
  private SetNewItemState(nodeId: QxId, _before: CheckBoxState, after: CheckBoxState): void {
    this.m_ItemStates.Set(nodeId, after);
  }

  /** Undoes the base's copying of the parent's state, which also happens when only the selection changes. */
  override ShouldNodeCheckboxBeChecked(_row: number, item: TreeNodeItem): void {
    const node = TreeDataProvider.GetINavNodeFromTreeNodeItem(item);
    if (node) item.checkBoxState = this.m_ItemStates.Get(node);
  }

  override _ConfigureItemView(view: TreeNodeView, item: TreeNodeItem, row: number): void {
    const node = navNodeOf(item);
    if (node) {
      item.checkBoxState = this.m_ItemStates.Get(node);
      item.displayLabel = this._LabelOf(node);
    }
    super._ConfigureItemView(view, item, row);
  }

  // Presses

  override _OnCheckBoxPressed(view: TreeNodeView): void {
    const item = view.GetNodeData();
    if (!item) return;
    const before = item.checkBoxState;
    super._OnCheckBoxPressed(view);
    const after = item.checkBoxState;
    const node = after === before ? undefined : navNodeOf(item);
    if (!node) return;
    this.m_ItemStates.AnticipateReport(node, after);
    if (this.ShouldPropagateIsChecked()) this._SwitchSubtree(item, node, before);
    else this._SwitchNode(node, after);
  }

  private _SwitchNode(node: INavNode, state: CheckBoxState): void {
    const payload = new CheckBoxStateSet(state);
    payload.Add(node);
    LOGI(`sending ${BrowserTreeViewMessages.NodeCheckboxChecked}`);
    sendWithoutReply(BrowserTreeViewMessages.NodeCheckboxChecked, payload);
  }

  /**
   * Walks run side by side but finish in press order; otherwise a long one would undo a later press. The host hears of
   * the press even if this tree has been replaced by then, but not if another model has been opened.
   */
  private _SwitchSubtree(item: TreeNodeItem, node: INavNode, before: CheckBoxState): void {
    const after = item.checkBoxState;
    this.m_pressedNodeIds.push(node.NodeId);
    this._ShowLabel(item, node);
    const walk = this.GetAllSubtreeNodes(item).Catch((reason) => {
      LOGE(`Error in BrowserTreeView.GetAllSubtreeNodes: ${describeFailure(reason)}`);
    });
    const model = new Lifetime();
    model.OnMessage('Tessivane.FrontStage.Message.ModelOpened', () => {
      model.End();
      BrowserTreeView.s_lastPress = Promise.Resolve();
    });
    BrowserTreeView.s_lastPress = BrowserTreeView.s_lastPress
      .Then(() => walk)
      .Then((subtree) => {
        try {
          if (subtree && !model.IsEnded) this._FinishPress(subtree, before, after);
        } catch (error) {
          LOGE(`Error in BrowserTreeView._OnCheckBoxPressed ${describeFailure(error)}`);
        }
        model.End();
        this.m_pressedNodeIds.shift();
        if (!this.Lifetime.IsEnded) this._ShowLabel(item, node);
      });
  }

  private _FinishPress(subtree: readonly TreeNodeItem[], before: CheckBoxState, after: CheckBoxState): void {
    const payload = new CheckBoxStateSet(after);
    for (const item of subtree) {
      const node = payload.AddInstance(item);
      if (!node) continue;
      this.SetNewItemState(node.NodeId, before, after);
      // The host's updates do not reach the items of an isolated list.
      this.m_ItemStates.AnticipateReport(node, after);
    }
    LOGI(`BrowserTreeView._OnCheckBoxPressed: child items count: ${payload.Items.length}`);
    sendWithoutReply(BrowserTreeViewMessages.NodeCheckboxChecked, payload);
    if (this.Lifetime.IsEnded) return;
    const [pressed] = subtree;
    pressed.checkBoxState = after;
    this.PropagateCheckStatesVisual(pressed);
  }

  private _LabelOf({ NodeId, Label }: INavNode): string {
    return this.m_pressedNodeIds.includes(NodeId) ? Label + browserStrings.Texts.TEXT_WorkingSuffix : Label;
  }

  /** Looks for the row anew: during a walk, its view can be reused and an update can replace its item. */
  private _ShowLabel(pressed: TreeNodeItem, node: INavNode): void {
    const row = this.FindDisplayNode(pressed);
    const item = this._GetLoadedItem(row) ?? pressed;
    item.displayLabel = pressed.displayLabel = this._LabelOf(node);
    this.GetNodeView(item)?.ConfigureNode(item, row);
  }

  // Subtrees

  /** Resolves with the item and all its descendants, each before its children. Rejects if any level fails to load. */
  GetAllSubtreeNodes(item: TreeNodeItem): Promise<TreeNodeItem[]> {
    return this.recursiveSubItems([item]);
  }

  /** A walk keeps its provider, so that an isolation that begins meanwhile does not cut off the deeper levels. */
  private recursiveSubItems(
    items: readonly TreeNodeItem[],
    provider = this.GetDataProvider(),
  ): Promise<TreeNodeItem[]> {
    const parts = items.map((item) => {
      if (!item.hasChildren || !provider) return [item];
      const children =
        provider instanceof TreeDataProvider ? provider.GetChildNodesOrReject(item) : provider.GetChildNodes(item);
      return children.Then((list) => this.recursiveSubItems(list, provider)).Then((below) => [item, ...below]);
    });
    return Promise.All(parts).Then(BrowserTreeView.flatten);
  }

  private static flatten<T>(lists: readonly T[][]): T[] {
    return lists.flat();
  }

  /** Reports the item's descendants to a display list as inserted, and the item too unless this is the first call. */
  private FillVisible(displayList: ITreeDisplayList, item: TreeNodeItem, isFirstCall: boolean): void {
    if (!isFirstCall) displayList._OnTreeNodeInserted(item.GetParentNode(), item, 0);
    displayList
      .GetDataProvider()
      ?.GetChildNodes(item)
      .Then((children) => {
        for (const child of children) this.FillVisible(displayList, child, false);
      });
  }

  // Showing a new state in the loaded rows

  private PropagateCheckStatesVisual(item: TreeNodeItem): void {
    const row = this.FindDisplayNode(item);
    if (row < 0) {
      LOGE('BrowserTreeView.PropagateCheckStatesVisual - display node not found!');
      return;
    }
    this._ShowState(this._GetLoadedItem(row) ?? item, row, item.checkBoxState);
    this.PropagateChildStatesVisual(item, row);
    this.PropagateParentStatesVisual(item, row);
  }

  /** Returns the first row with the item's node id, or -1. */
  FindDisplayNode(item: TreeNodeItem): number {
    const nodeId = navNodeOf(item)?.NodeId;
    return this._GetLoadedRows().findIndex((other) => other && looselyEquals(navNodeOf(other)?.NodeId, nodeId));
  }

  private PropagateChildStatesVisual(item: TreeNodeItem, row: number): void {
    for (const [below, belowRow] of this._GetLoadedDescendants(item, row)) {
      this._ShowState(below, belowRow, item.checkBoxState);
    }
  }

  private PropagateParentStatesVisual(item: TreeNodeItem, row: number): void {
    const parent = item.GetParentNode();
    const node = parent && navNodeOf(parent);
    if (!parent || !node) return;
    const parentRow = this.GetParentDisplayIndex(item.nodeLevel - 1, row);
    if (parentRow < 0) {
      const label = parent.displayLabel;
      LOGE(`BrowserTreeView.PropagateParentStatesVisual: could not find display position for node '${label}'`);
      return;
    }
    // A parent that is an element itself has not been switched along with its child.
    const agrees = (child: TreeNodeItem) => this._StateOf(child) === item.checkBoxState;
    const isUniform = !node.QxInstanceId && this.GetLoadedChildrenFor(parent, parentRow).every(agrees);
    const state = isUniform ? item.checkBoxState : CheckBoxState.Partial;
    const shownParent = this._GetLoadedItem(parentRow) ?? parent;
    this.SetNewItemState(node.NodeId, parent.checkBoxState, state);
    this._ShowState(shownParent, parentRow, state);
    this.PropagateParentStatesVisual(shownParent, parentRow);
  }

  /** Returns the nearest row of that level above a child's row, or -1. */
  private GetParentDisplayIndex(level: number, childRow: number): number {
    const rows = this._GetLoadedRows();
    let row = childRow - 1;
    while (row >= 0 && rows[row]?.nodeLevel !== level) row--;
    return Math.max(row, -1);
  }

  private GetLoadedChildrenFor(item: TreeNodeItem, row: number): TreeNodeItem[] {
    const descendants = this._GetLoadedDescendants(item, row).map(([below]) => below);
    return descendants.filter((below) => below.nodeLevel === item.nodeLevel + 1);
  }

  private _GetLoadedDescendants(item: TreeNodeItem, itemRow: number): [item: TreeNodeItem, row: number][] {
    const rows = this._GetLoadedRows();
    const descendants: [TreeNodeItem, number][] = [];
    for (let row = itemRow + 1; row < rows.length; row++) {
      const below = rows[row];
      if (below && below.nodeLevel <= item.nodeLevel) break;
      if (below) descendants.push([below, row]);
    }
    return descendants;
  }

  /** The item's own member is out of date while its row is off the screen. */
  private _StateOf(item: TreeNodeItem): CheckBoxState {
    const node = navNodeOf(item);
    return node ? this.m_ItemStates.Get(node) : item.checkBoxState;
  }

  private _ShowState(item: TreeNodeItem, row: number, state: CheckBoxState): void {
    item.checkBoxState = navNodeOf(item)?.ExtendedData.CheckState ?? state;
    const view = this._GetRowView(row);
    if (view?.GetNodeData() === item) view.SetCheckBoxState(item.checkBoxState);
  }

  // The selection

  /** Keeps the selected row in sight when the tree shrinks, as it does when the properties of that row open below it. */
  override OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super.OnLayoutChanged(left, top, width, height);
    if (height < this.m_formerHeight) this._ScrollToSelectedRow();
    this.m_formerHeight = height;
  }

  private _ScrollToSelectedRow(): void {
    const selected = this.GetSelectedItems();
    const row = selected.length === 1 ? this.GetDisplayList().FindDisplayNode(selected[0]) : -1;
    if (row >= 0) this.GetListView().ScrollItemIntoView(row);
  }

  public IsSelectionEmpty(): boolean {
    return this.GetListView().GetSelectedItemCount() === 0;
  }

  /** Returns the selected rows that stand for elements. */
  SelectedItemsDTO(): NodeInfoDTO[] {
    const entries = new CheckBoxStateSet(CheckBoxState.On);
    for (const item of this.GetSelectedItems()) entries.AddInstance(item);
    return entries.Items;
  }
}
