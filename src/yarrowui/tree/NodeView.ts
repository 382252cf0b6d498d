import { VerticalAlignment } from '../../pyxclientfx/core/enums';
import type { KeyEvent } from '../../pyxclientfx/core/input/KeyEvent';
import type { IconView } from '../../pyxclientfx/images/IconView';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme as FrameworkColors } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../pyxclientfx/views/View';
import type { ViewDescription } from '../../pyxclientfx/views/ViewDescription';
import { ColorScheme } from '../core/ColorScheme';
import { uiContext } from '../core/uiContext';
import { pressByKeyboard } from '../helpers/pressByKeyboard';
import { CreateResourceIconView } from '../helpers/views';
import { SpinnerBox } from './SpinnerBox';
import { markCollapsed, type TreeNode } from './treeNodes';

export const NODE_HEIGHT = 44;
const TEXT_SIZE = 16;
const COUNT_GAP = 4;
const ICON_SIZE = 24;
const WHITE = 0xffffffff;
/** An expansion that is faster than this shows no spinner. */
const SPINNER_DELAY = 100;
/** How far above a row that was built without a tree view that view is expected. */
const TREE_VIEW_DEPTH = 4;

/** What a row needs of its tree view. */
export interface NodeOwner {
  GetNode(position: number): TreeNode | undefined;
  GetAllNodes(): TreeNode[];
  Refresh(): void;
  BlockViewInteraction(isBlocked: boolean): void;
  _InsertChildNodes(parent: TreeNode, position: number): void;
  _OnNodePressed(row: NodeView): void;
}

/** A row of a tree view. The list reuses it for other nodes. */
export class NodeView extends ContainerView {
  nodeData: TreeNode = { displayLabel: '' };
  /** The row's position. */
  m_nodeId = -1;
  private m_nodeLevel = 1;
  private m_hasChildren = false;
  private readonly m_nodeHeight = NODE_HEIGHT;
  private readonly m_nodeIndent = NODE_HEIGHT;
  readonly m_nodeDisplayLabel = this._AddLabel();
  private readonly m_nodeCountLabel = this._AddLabel();
  m_expandCollapseIconHitBox: ContainerView;
  private m_expandCollapseIconView: IconView;
  /** Covers the expander during a slow expansion; created on first need. */
  loading?: SpinnerBox;

  constructor(
    displayChildNodeCount = false,
    private readonly m_parentTreeView?: NodeOwner | null,
  ) {
    super();
    this.SetHeight(this.m_nodeHeight);
    this.m_nodeCountLabel.AlignLeftToRight(this.m_nodeDisplayLabel);
    this.m_nodeCountLabel.SetTextPadding(COUNT_GAP, 0, 0, 0);
    if (!displayChildNodeCount) this.m_nodeCountLabel.Hide();
    this.CreateExpandCollapseLabel();
    onPress(this, () => this._OnNodePressed());
    pressByKeyboard(this, () => this._OnNodePressed());
  }

  ConfigureNode(node: TreeNode, position: number): void {
    this.nodeData = node;
    this.m_nodeId = position;
    this.m_nodeLevel = node.nodeLevel || 1;
    this.m_hasChildren = !!(node.childNodesCount || node.childNodes?.length);
    this.m_nodeDisplayLabel.AlignLeftToLeft(this, this.m_nodeLevel * this.m_nodeIndent);
    this.m_nodeDisplayLabel.SetText(node.displayLabel);
    this.m_nodeCountLabel.SetText(node.childNodesCount ? `(${node.childNodesCount})` : '');
    setShown(this.m_expandCollapseIconHitBox, this.m_hasChildren);
    this._ShowState();
    if (node.isLoading) this.SetStartLoading();
    else this.SetStopLoading();
  }

  IsExpanded(): boolean {
    return !!this._getParentTreeView()?.GetNode(this.m_nodeId)?.expanded;
  }

  IsSelected(): boolean {
    return !!this._getParentTreeView()?.GetNode(this.m_nodeId)?.isSelected;
  }

  HasChildren(): boolean {
    return this.m_hasChildren;
  }

  /** Shows the children that the node carries. */
  Expand(): void {
    const tree = this._getParentTreeView();
    if (!tree || this.nodeData.expanded) return;
    tree._InsertChildNodes(this.nodeData, this.m_nodeId);
    this._ShowState();
    tree.Refresh();
  }

  Collapse(): void {
    this.CollapseChildNodes(this.nodeData, this.m_nodeId);
    this.nodeData.expanded = false;
    this._ShowState();
    this._getParentTreeView()?.Refresh();
  }

  /** Removes the visible descendants of a node, which follow its position. */
  private CollapseChildNodes(node: TreeNode, position: number): void {
    this._getParentTreeView()
      ?.GetAllNodes()
      .splice(position + 1, markCollapsed(node));
  }

  public SetStartLoading(): void {
    this.nodeData.isLoading = true;
    // By then the row may show another node.
    this.Lifetime.Delay(SPINNER_DELAY, () => {
      if (!this.nodeData.isLoading) return;
      this.loading ??= this._AddLoadingBox();
      this.loading.Start();
      this._getParentTreeView()?.BlockViewInteraction(true);
    });
  }

  public SetStopLoading(): void {
    this.nodeData.isLoading = false;
    this.loading?.Stop();
    this._getParentTreeView()?.BlockViewInteraction(false);
  }

  public CreateExpandCollapseLabel(): void {
    const box = new ContainerView();
    box.SetDimensions(this.m_nodeIndent, this.m_nodeHeight);
    box.RightEdgeMidpoint().Align(this.m_nodeDisplayLabel.LeftEdgeMidpoint());
    onPress(box, () => this._OnExpandCollapsePressed());
    this.m_expandCollapseIconHitBox = box;
    this.m_expandCollapseIconView = CreateResourceIconView('expand_box_plus.png', WHITE, ICON_SIZE, ICON_SIZE);
    this.m_expandCollapseIconView.Midpoint().Align(box.Midpoint());
    box.AddView(this.m_expandCollapseIconView);
    this.AddView(box);
  }

  /** The right arrow expands and the left one collapses. */
  override OnKeyDown(event: KeyEvent): boolean {
    const { Left, Right } = uiContext().Keyboard.KeyCodes;
    const togglesNode = this.m_hasChildren && event.Code === (this.IsExpanded() ? Left : Right);
    return togglesNode ? this._OnExpandCollapsePressed() : super.OnKeyDown(event);
  }

  _OnNodePressed(): boolean {
    // The arrow keys continue from the pressed row.
    this.SetFocus();
    this._getParentTreeView()?._OnNodePressed(this);
    return true;
  }

  public _OnExpandCollapsePressed(): boolean {
    const node = this.nodeData;
    // A second query would insert the children twice.
    if (node.isLoading) return true;
    if (node.expanded) {
      this.Collapse();
    } else if (node.queryDriven) {
      this.SetStartLoading();
      node.queryFunction?.(this);
    } else if (this.m_hasChildren) {
      this.Expand();
    }
    return true;
  }

  private _getParentTreeView(): NodeOwner | null {
    if (this.m_parentTreeView) return this.m_parentTreeView;
    let ancestor: View | null = this;
    for (let level = 0; level < TREE_VIEW_DEPTH; level++) ancestor = ancestor?.GetParent() ?? null;
    return ancestor && isNodeOwner(ancestor) ? ancestor : null;
  }

  private _ShowState(): void {
    const { HighlightBackgroundColor, ListItemBackgroundColor } = ColorScheme.current;
    const isOnDark = this.IsSelected() || ColorScheme.current === ColorScheme.Dark;
    const foreground = isOnDark ? WHITE : FrameworkColors.Current.ForegroundColor;
    this.SetBackgroundColor(this.IsSelected() ? HighlightBackgroundColor : ListItemBackgroundColor);
    this.m_nodeDisplayLabel.SetTextColor(foreground);
    this.m_nodeCountLabel.SetTextColor(foreground);
    this.m_expandCollapseIconView.SetIconColor(foreground);
    this.m_expandCollapseIconView.SetPath(
      new ResourcePath(this.IsExpanded() ? 'expand_box_minus.png' : 'expand_box_plus.png'),
    );
  }

  private _AddLabel(): TextView {
    const label = new TextView();
    label.SetHeight(NODE_HEIGHT);
    label.SetTextSize(TEXT_SIZE);
    label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label.GetWidthFromPlatformTarget();
    label.SetDisablePointerEvents();
    label.AlignTopToTop(this);
    this.AddView(label);
    return label;
  }

  private _AddLoadingBox(): SpinnerBox {
    const box = new SpinnerBox(ICON_SIZE);
    box.SetDimensions(this.m_nodeIndent, this.m_nodeHeight);
    box.SetBackgroundColor(ColorScheme.current.ListItemBackgroundColor);
    box.Midpoint().Align(this.m_expandCollapseIconHitBox.Midpoint());
    this.AddView(box);
    return box;
  }

  override _Describe(): ViewDescription {
    const isExpanded = this.HasChildren() ? this.IsExpanded() : undefined;
    const isSelected = this.IsSelected();
    return { ...super._Describe(), role: 'treeitem', isExpanded, isSelected, level: this.m_nodeLevel };
  }
}

function isNodeOwner(view: View): view is View & NodeOwner {
  return '_InsertChildNodes' in view;
}

function onPress(view: View, handler: () => boolean): void {
  view.RegisterPlatformTargetPressGestureListener();
  if (uiContext().IsWpfPlatform()) view.OnPointerUp = handler;
  else view.OnPressGesture = handler;
}
