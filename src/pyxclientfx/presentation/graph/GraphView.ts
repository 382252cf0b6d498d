import type { Message } from '../../core/bridge/Message';
import type { EventType } from '../../core/bridge/messageTypes';
import { sendToUiThread } from '../../core/bridge/send';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import { LOGW } from '../../core/log';
import { looselyEquals } from '../../core/looselyEquals';
import type { Promise } from '../../core/Promise';
import { ArrayTreeDisplayList } from '../../trees/model/ArrayTreeDisplayList';
import type { ITreeDataChangesListener } from '../../trees/model/interfaces';
import { TreeNodeItem } from '../../trees/model/TreeNodeItem';
import { ContainerView } from '../../views/ContainerView';
import { layOutSoon } from '../../views/helpers/layOutSoon';
import type { QxId } from '../keys/QxInstanceKey';
import { RulesDrivenPresentationManager } from '../rules/RulesDrivenPresentationManager';
import { RulesDrivenTreeDataProvider } from '../rules/RulesDrivenTreeDataProvider';
import { DisplayListNodesLookup } from '../tree/DisplayListNodesLookup';
import { GraphDrawing } from './GraphDrawing';
import type { GraphNodeView } from './GraphNodeView';
import { GraphSelection, nodeIdOf, pathTo } from './GraphSelection';
import { boxOf, centerOf, type GraphLayout, layOutOverallCentered, layOutParentCentered } from './graphLayouts';
import { SchemaEditorMessages, TreeStyle } from './messages';

const { SelectPathInGraphView, SelectPathInClassTreeView, SetTreeStyle } = SchemaEditorMessages;
const NO_NODE = -1;
/** The room on each side of an overall centred graph. */
const FIXED_PADDING = 1000;

/**
 * Draws one path of a hierarchy as a diagram: the roots, the ancestors of the selected node, its siblings and its
 * children. Messages keep the selection in step with a class tree. Each refresh reads the view's size.
 */
export class GraphView extends ContainerView implements ITreeDataChangesListener {
  private readonly m_dataProvider: RulesDrivenTreeDataProvider;
  private readonly m_displayList: ArrayTreeDisplayList;
  private readonly m_selection: GraphSelection;
  private m_rootsLoaded: Promise<unknown>;
  private m_layout: GraphLayout = { width: 0, height: 0, edges: [] };
  private m_drawing: GraphDrawing | null = null;
  private m_treeStyle: string = TreeStyle.ParentCentered;
  /** True while a selection that a message asked for is under way. */
  private m_isBlockingAll = false;
  /** The node that was pressed last. The class tree repeats its path, which must not select it again. */
  private m_curBlockingId: QxId = NO_NODE;
  /** How far the middle of the view is from the axis of an overall centred graph. It is kept across layouts. */
  private m_savedZeroOffset = 0;
  private m_keepOffsetAtZero = false;

  /** The initial node may be an item of another tree over the same hierarchy. */
  constructor(rulesetId: string, initialNode: TreeNodeItem | null = null) {
    super();
    this.m_dataProvider = new RulesDrivenTreeDataProvider(this, new DisplayListNodesLookup(this), rulesetId);
    this.m_dataProvider.AddChangesListener(this);
    this.m_displayList = new ArrayTreeDisplayList(this.m_dataProvider);
    this.m_selection = new GraphSelection(this.m_displayList);
    PyxClientFx.Messages.AddHandler(this);
    RulesDrivenPresentationManager.GetUserSettings('Schemas').SetSettingBoolValue('UseCenteredGraphLayout', false);
    this.SetupContent(initialNode);
  }

  override OnDestroy(): void {
    this.m_dataProvider.RemoveChangesListener(this);
    this.m_dataProvider.OnDestroy();
    PyxClientFx.Messages.RemoveHandler(this);
    super.OnDestroy();
  }

  // The hierarchy

  GetDataProvider(): RulesDrivenTreeDataProvider {
    return this.m_dataProvider;
  }

  GetDisplayList(): ArrayTreeDisplayList {
    return this.m_displayList;
  }

  CreateNode(): TreeNodeItem {
    return new TreeNodeItem();
  }

  /** Looks only at the loaded nodes. */
  public FindTreeNode(predicate: (node: TreeNodeItem) => boolean): TreeNodeItem | null {
    return this._Rows.find(predicate) ?? null;
  }

  /** Loads the roots if they are missing, selects the node and draws the graph. */
  SetupContent(node: TreeNodeItem | null = null): void {
    this.m_rootsLoaded = this.Lifetime.Guard(this.m_displayList.GetDisplayCount());
    this._RefreshAfter(this.m_rootsLoaded.Then(() => this.SelectNode(node)));
  }

  // The display list applies the single changes.
  _OnTreeNodeInserted(): void {}
  _OnTreeNodeUpdated(): void {}
  _OnTreeNodeDeleted(): void {}
  _OnFullTreeUpdateRequested(): void {}

  _OnTreeUpdateFinished(): void {
    this.SetupContent();
  }

  // Selection

  GetSelectedNode(): TreeNodeItem | null {
    return this.m_selection.Selected;
  }

  /** Marks the node at the next `Refresh`. `SelectNode` also shows its children and hides the other branches. */
  public SetSelectedNode(node: TreeNodeItem | null): void {
    this.m_selection.Selected = node;
  }

  /** Call `Refresh` once the promise has resolved. */
  public SelectNode(node: TreeNodeItem | null = null): Promise<unknown> {
    return this.m_selection.Select(node);
  }

  /** Call `Refresh` once the promise has resolved. */
  public SelectNodeByIdPath(ids: readonly QxId[]): Promise<unknown> {
    return this.m_rootsLoaded.Then(() => this.m_selection.SelectByIds(ids));
  }

  /** Selects the box's node, or its parent if it is selected already. The press is never consumed. */
  OnNodePressed(box: GraphNodeView): boolean {
    if (this.m_isBlockingAll) return false;
    const pressed = box.GetNodeData();
    const node = pressed === this.GetSelectedNode() ? pressed.GetParentNode() : pressed;
    this.m_curBlockingId = node ? nodeIdOf(node) : NO_NODE;
    this._RefreshAfter(this.SelectNode(node));
    if (node) sendToUiThread(SelectPathInClassTreeView, pathTo(node).map(nodeIdOf));
    return false;
  }

  _GetMessageTypes(): EventType[] {
    return [SelectPathInGraphView, SetTreeStyle];
  }

  _HandleMessage(message: Message<typeof SelectPathInGraphView | typeof SetTreeStyle>): void {
    const data = message.GetData();
    if (message.GetType() === SetTreeStyle) this._SwitchStyle(String(data));
    else if (Array.isArray(data)) this._FollowClassTree(data);
  }

  // Drawing

  /** Applies to the next refresh. */
  SetTreeStyle(style: string): void {
    this.m_treeStyle = style;
  }

  Refresh(): void {
    this.Layout();
    this.Draw();
    this.Focus();
    layOutSoon(this);
  }

  /** An unknown style keeps the last layout. */
  Layout(): void {
    if (this.m_treeStyle === TreeStyle.ParentCentered) this.LayoutParentCenteredTree();
    if (!this._IsOverallCentered) return;
    // This needs the width of the previous layout.
    const drawing = this.m_keepOffsetAtZero ? null : this.m_drawing;
    this.m_savedZeroOffset = drawing ? drawing.HorizontalOffset - this._OffsetOfAxis : 0;
    this.LayoutOverallCenteredTree();
  }

  private LayoutParentCenteredTree(): void {
    this.m_layout = layOutParentCentered(this._Rows);
  }

  private LayoutOverallCenteredTree(): void {
    this.m_layout = layOutOverallCentered(this._Rows);
  }

  /** Builds all views anew. If a box had the keyboard focus, one of the new boxes gets it. */
  Draw(): void {
    const focusedNode = this.m_drawing?.FocusedNode;
    const padding = this._IsOverallCentered ? FIXED_PADDING : this.GetWidth() / 2;
    this.RemoveAllViews();
    this.m_drawing = new GraphDrawing(this, this.m_layout, padding);
    if (focusedNode) this.m_drawing.FocusNode(this.GetSelectedNode() ?? focusedNode);
  }

  /** Scrolls the selected node to the middle. An overall centred graph keeps its horizontal position instead. */
  Focus(): void {
    const { Selected: selected, LastSelected: lastSelected } = this.m_selection;
    const y = selected ? boxOf(selected).y + (boxOf(selected).h - this.GetHeight()) / 2 : 0;
    if (this._IsOverallCentered) {
      this.m_keepOffsetAtZero = false;
      this.m_drawing?.ScrollTo(this._OffsetOfAxis + this.m_savedZeroOffset, y);
    } else {
      // With half a view of padding, scrolling to a layout coordinate puts it in the middle.
      const node = selected ?? lastSelected;
      this.m_drawing?.ScrollTo(node ? centerOf(boxOf(node)) : this.m_layout.width / 2, y);
    }
  }

  private get _Rows(): readonly TreeNodeItem[] {
    return this.m_displayList.GetAllLoadedDisplayNodes();
  }

  private get _IsOverallCentered(): boolean {
    return this.m_treeStyle === TreeStyle.OverallCentered;
  }

  /** The scroll offset that puts the axis of an overall centred graph in the middle of the view. */
  private get _OffsetOfAxis(): number {
    return FIXED_PADDING + (this.m_layout.width - this.GetWidth()) / 2;
  }

  private _SwitchStyle(style: string): void {
    this.SetTreeStyle(style);
    this.m_savedZeroOffset = 0;
    this.m_keepOffsetAtZero = true;
    this.Refresh();
  }

  private _FollowClassTree(path: readonly QxId[]): void {
    if (this.m_isBlockingAll || looselyEquals(path.at(-1), this.m_curBlockingId)) return;
    // The class tree has left the pressed node, so a later path to that node is no echo.
    this.m_curBlockingId = NO_NODE;
    this.m_isBlockingAll = true;
    this._RefreshAfter(this.SelectNodeByIdPath(path)).Then(() => {
      this.m_isBlockingAll = false;
    });
  }

  /** The promise is fulfilled after a failure too. */
  private _RefreshAfter(selecting: Promise<unknown>): Promise<void> {
    return this.Lifetime.Guard(selecting)
      .Then(() => this.Refresh())
      .Catch(() => LOGW('A node of the graph could not be selected.'));
  }
}
