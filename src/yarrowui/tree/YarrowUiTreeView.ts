import { untypedMessageType } from '../../pyxclientfx/core/bridge/messageTypes';
import { sendRequest } from '../../pyxclientfx/core/bridge/send';
import { LatestRequest } from '../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGE } from '../../pyxclientfx/core/log';
import { ListView } from '../../pyxclientfx/lists/ListView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';
import { LoadingView } from '../busy/LoadingView';
import { screenContainer } from '../core/uiContext';
import { NODE_HEIGHT, type NodeOwner, NodeView } from './NodeView';
import { SpinnerBox } from './SpinnerBox';
import { createTreeNode, type NodeRow, type NodesReply, type TreeNode } from './treeNodes';

const SPINNER_SIZE = 48;
const OVERLAY_COLOR = 0x000000b2;
/** A root query that is faster than this does not dim the screen. */
const OVERLAY_DELAY = 50;

/**
 * A hierarchy as a list of indented rows. A node carries its children, or asks the host for them at each expansion. The
 * visible nodes are one flat array in display order, and a position is an index into it.
 */
export class YarrowUiTreeView extends ContainerView implements NodeOwner {
  static readonly NodeView = NodeView;

  readonly m_tree = new ListView();
  private m_treeData: TreeNode[] = [];
  /** Positions, in the order of selection. They are not renumbered when rows are inserted or removed. */
  m_selectedNodesIds: number[] = [];
  private m_shouldDisplayChildNodeCount = false;
  /** Replaces the list while the root level loads. */
  loading: SpinnerBox;
  /** Dims the whole screen while a query takes long. */
  private blockViewContainer: ContainerView & { loadingView: LoadingView };
  private readonly m_delayedOverlay = new LatestRequest(this.Lifetime);
  private readonly m_rootQuery = new LatestRequest(this.Lifetime);

  constructor() {
    super();
    this.m_tree.SetRowHeight(NODE_HEIGHT);
    this.m_tree.SetFocusable(true);
    this.m_tree.CreateItemView = () => this._CreateNodeView();
    this.m_tree.ConfigureItemView = (row, position, section) =>
      this._ConfigureNodeView(row as NodeView, position, section);
    this.m_tree.FitInView(this);
    this.SetBackgroundColor(ColorScheme.Current.AppBarBackground);
    this.SetupLoading();
  }

  // Hooks

  /** Orders siblings. The default keeps the host's order. */
  SortNodes(_a: TreeNode, _b: TreeNode): number {
    return 0;
  }
  /** Called before a row is filled; it may set the node's `isSelected`. */
  protected ShouldNodeBeSelected(_row: NodeView, _node: TreeNode): void {}
  /** Called after a press has changed the selection. */
  OnNodeSelected(_selectedPositions: number[]): void {}

  // Queries

  QueryRootNodes({ rootNodeQuery }: { rootNodeQuery: string }): void {
    this.SetLoading(true);
    this.m_rootQuery.Send(untypedMessageType(rootNodeQuery), {}).Then(
      (reply) => this.OnRootNodesReceived(reply as NodesReply),
      () => this._OnQueryFailed(rootNodeQuery),
    );
  }

  protected OnRootNodesReceived(reply: NodesReply): void {
    this.SetTreeData(this._CreateNodes(reply, 1));
    this.Refresh();
  }

  /** An override passes its reply to `OnChildNodeDataReceived`. */
  protected QueryChildNodes({ nodeData: node }: NodeRow): void {
    const type = node.queryMessage ?? '';
    this.Lifetime.Send(untypedMessageType(type), { data: node }).Then(
      (reply) => this.OnChildNodeDataReceived(node, reply as NodesReply),
      () => {
        node.isLoading = false;
        this._OnQueryFailed(type);
      },
    );
  }

  protected OnChildNodeDataReceived(parent: TreeNode, reply: NodesReply): void {
    parent.childNodes = this._CreateNodes(reply, (parent.nodeLevel || 1) + 1);
    parent.isLoading = false;
    // The parent may have moved meanwhile, or left the tree with a collapsed ancestor.
    const position = this.m_treeData.indexOf(parent);
    if (position >= 0) this._InsertChildNodes(parent, position);
    this.Refresh();
  }

  /** Tells the host of a press, if the node names a message for it. */
  private OnNodesSelectedQuery(node: TreeNode): void {
    if (node.nodeSelectedQuery != null) sendRequest(untypedMessageType(node.nodeSelectedQuery), node).Catch(() => {});
  }

  // The flat array

  /** Shows at the next `Refresh`. */
  SetTreeData(nodes: TreeNode[]): void {
    this.m_treeData = nodes;
  }

  GetNode(position: number): TreeNode | undefined {
    return this.m_treeData[position];
  }

  /** The tree's own array. Changes to it show at the next `Refresh`. */
  GetAllNodes(): TreeNode[] {
    return this.m_treeData;
  }

  /** Shows at the next `Refresh`. */
  public AddChildNode(node: TreeNode, position: number): void {
    node.childNodes ??= [];
    this.m_treeData.splice(position, 0, node);
  }

  /** Shows the flat array and ends the loading state. */
  Refresh(): void {
    this.m_tree.SetItemCount(this.m_treeData.length);
    this.SetLoading(false);
  }

  /** Like `Refresh`, for an unchanged number of rows. */
  Update(): void {
    this.m_tree.Update();
    this.SetLoading(false);
  }

  CollapseAllNodes(): void {
    let rootCount = 0;
    for (const node of this.m_treeData) {
      node.expanded = false;
      if ((node.nodeLevel || 1) === 1) this.m_treeData[rootCount++] = node;
    }
    this.m_treeData.length = rootCount;
    this.Refresh();
  }

  // Selection

  /** Neither refreshes the tree nor calls `OnNodeSelected`. */
  public SelectNode(position: number): void {
    const node = this.GetNode(position);
    if (!node) return;
    node.isSelected = true;
    this.m_selectedNodesIds.push(position);
  }

  /** Neither refreshes the tree nor calls `OnNodeSelected`. */
  public SelectNodes(positions: readonly number[]): void {
    for (const position of [...positions]) this.SelectNode(position);
  }

  /** Neither refreshes the tree nor calls `OnNodeSelected`. */
  public UnselectSingleNode(position: number): void {
    const node = this.GetNode(position);
    if (node) node.isSelected = false;
    const index = this.m_selectedNodesIds.indexOf(position);
    if (index >= 0) this.m_selectedNodesIds.splice(index, 1);
  }

  /** Neither refreshes the tree nor calls `OnNodeSelected`. */
  public UnselectAllSelectedNodes(): void {
    for (const node of this.m_treeData) node.isSelected = false;
    this.m_selectedNodesIds = [];
  }

  /** Rows that exist already keep their count label as it is. */
  public SetShouldDisplayChildNodeCount(shouldDisplay: boolean): void {
    this.m_shouldDisplayChildNodeCount = shouldDisplay;
  }

  public ShouldDisplayChildNodeCount(): boolean {
    return this.m_shouldDisplayChildNodeCount;
  }

  public SetTreeViewFocus(): void {
    View.SetFocusedView(this.m_tree);
  }

  // The loading state

  public SetupLoading(): void {
    this.loading = new SpinnerBox(SPINNER_SIZE);
    this.loading.FitInView(this);
    const overlay = Object.assign(new ContainerView(), { loadingView: new LoadingView() });
    overlay.SetBackgroundColor(OVERLAY_COLOR);
    overlay.loadingView.Midpoint().Align(overlay.Midpoint());
    overlay.AddView(overlay.loadingView);
    overlay.Hide();
    overlay.FitInView(screenContainer());
    this.blockViewContainer = this.Lifetime.Own(overlay);
  }

  SetLoading(isLoading: boolean): void {
    if (isLoading) {
      this.m_tree.Hide();
      this.loading.Start();
      this.m_delayedOverlay.Begin().Delay(OVERLAY_DELAY, () => {
        if (this.loading.IsVisible()) this.BlockViewInteraction(true);
      });
    } else {
      this.BlockViewInteraction(false);
      this.loading.Stop();
      this.m_tree.Show();
    }
  }

  BlockViewInteraction(isBlocked: boolean): void {
    const overlay = this.blockViewContainer;
    if (isBlocked) {
      overlay.loadingView.StartAnimating(0);
      overlay.Show();
      overlay.BringToFront();
    } else if (overlay.m_visible) {
      overlay.Hide();
      overlay.loadingView.StopAnimating();
    }
  }

  // For the list and its rows

  private _CreateNodeView(): NodeView {
    return new NodeView(this.m_shouldDisplayChildNodeCount, this);
  }

  private _ConfigureNodeView(row: NodeView, position: number, _section?: number): void {
    const node = this.GetNode(position);
    if (!node) return;
    this.ShouldNodeBeSelected(row, node);
    this._RecordIfSelected(node, position);
    row.ConfigureNode(node, position);
  }

  /** Expands a node. Children of a selected node come in selected. */
  _InsertChildNodes(parent: TreeNode, position: number): void {
    for (const [index, child] of (parent.childNodes ?? []).entries()) {
      if (parent.isSelected) child.isSelected = true;
      this._RecordIfSelected(child, position + 1 + index);
      this.AddChildNode(child, position + 1 + index);
    }
    parent.expanded = true;
    parent.isLoading = false;
  }

  /** A press selects the row alone; a press on a selected row clears the selection. */
  _OnNodePressed({ m_nodeId: position, nodeData: node }: NodeView): void {
    if (this.m_selectedNodesIds.length === 0 && node.isSelected) {
      node.isSelected = false;
    } else {
      const wasSelected = this.m_selectedNodesIds.includes(position);
      this.UnselectAllSelectedNodes();
      if (!wasSelected) this.SelectNode(position);
      this.OnNodesSelectedQuery(node);
      this.OnNodeSelected(this.m_selectedNodesIds);
    }
    this.Refresh();
  }

  private _CreateNodes(reply: NodesReply | null, level: number): TreeNode[] {
    const queryChildren = (row: NodeRow) => this.QueryChildNodes(row);
    const nodes = (reply?.data ?? []).map((hostNode) => createTreeNode(hostNode, level, queryChildren));
    return nodes.sort((a, b) => this.SortNodes(a, b));
  }

  private _RecordIfSelected(node: TreeNode, position: number): void {
    if (node.isSelected && !this.m_selectedNodesIds.includes(position)) this.m_selectedNodesIds.push(position);
  }

  private _OnQueryFailed(type: string): void {
    LOGE(`The tree query "${type}" failed`);
    this.Refresh();
  }
}
