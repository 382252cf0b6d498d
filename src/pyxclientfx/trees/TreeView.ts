import { CheckBoxState } from '../core/enums';
import { LOGW } from '../core/log';
import { Promise } from '../core/Promise';
import { GetUniqueNumber } from '../core/publishing/globals';
import { Utils } from '../core/Utils';
import type { SectionListView } from '../lists/SectionListView';
import { storeCommittedValue } from '../properties/committedValues';
import type { PropertyDescription } from '../properties/PropertyDescription';
import type { PropertyRecord } from '../properties/PropertyRecord';
import type { ColumnDescription } from '../tables/columns/ColumnDescription';
import { createColumnSplitter, createHeaderCell } from '../tables/header/headerViews';
import { TableViewBase } from '../tables/TableViewBase';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import type { View } from '../views/View';
import { ArrayTreeDisplayList } from './model/ArrayTreeDisplayList';
import type { ITreeDataProvider, ITreeDisplayList, LoadedRows } from './model/interfaces';
import { TreeNodeItem } from './model/TreeNodeItem';
import type { ActivityIndicator } from './rows/LoadingView';
import { TreeNodeView } from './rows/TreeNodeView';
import { treeStrings } from './strings';
import { TreeViewColumn } from './TreeViewColumn';
import { SelectedNodes } from './view/SelectedNodes';
import { TreeCellEditing } from './view/TreeCellEditing';
import { TreeExpansion } from './view/TreeExpansion';
import { TreeKeyboard } from './view/TreeKeyboard';
import { TreeLoadingViews } from './view/TreeLoadingViews';
import { TreeRows } from './view/TreeRows';
import { treeHeaderLooks } from './view/treeHeaderLooks';

/**
 * Shows a hierarchy as the rows of a table. A row's position is its item id. At most one row is selected until
 * `SetSelectionMode` is called.
 */
export class TreeView extends TableViewBase<TreeNodeItem, TreeNodeView, TreeViewColumn> {
  static override readonly ViewType: number = 33;

  /** The list on the screen. Row operations read this, because the paged views override `GetDisplayList`. */
  m_displayList: ITreeDisplayList | null = null;
  private m_shouldDisplayChildNodeCount: boolean;
  private m_shouldDisplayCheckBoxes: boolean;
  private m_shouldPropagateIsSelected: boolean;
  private m_shouldPropagateIsChecked: boolean;
  private m_shouldUseImageViews: boolean;
  private m_cellEditingEnabled: boolean;
  /**
   * If set, labels that are too long are shortened to end this far before the right edge. By default they stay whole, and
   * the tree scrolls sideways.
   */
  LabelEndMargin: number | null = null;
  private m_queryRefresherCounter = 0;
  private m_l10nTrue?: string;
  private m_l10nFalse?: string;
  private m_loadingViews: TreeLoadingViews;
  private readonly m_selectedNodes: SelectedNodes = new SelectedNodes(this);
  private readonly m_editing: TreeCellEditing = new TreeCellEditing(this);
  private readonly m_rows: TreeRows = new TreeRows(this, this.m_selectedNodes, this.m_editing);
  private readonly m_expansion: TreeExpansion = new TreeExpansion(this, this.m_selectedNodes);

  constructor(columns?: readonly ColumnDescription[] | null) {
    super();
    new TreeKeyboard(this);
    treeStrings.Load();
    this.Lifetime.Guard(Promise.All([Utils.GetTrueString(), Utils.GetFalseString()])).Then((texts) => {
      [this.m_l10nTrue, this.m_l10nFalse] = texts;
    });
    this.RequestLayoutChangedCallback();
    this.UpdateColumnDescriptions(columns);
    this.SetupContent();
  }

  SetupContent(): void {
    this.m_listView.SetBackgroundColor(ColorScheme.Current.TreeBackgroundColor);
    this.m_listView.SetRowHeight(LayoutScheme.Current.TreeNodeHeight);
    this.m_shouldDisplayChildNodeCount = false;
    this.m_shouldDisplayCheckBoxes = true;
    this.m_shouldPropagateIsSelected = false;
    this.m_shouldPropagateIsChecked = true;
    this.m_shouldUseImageViews = false;
    this.m_cellEditingEnabled = false;
    this.SetupLoading();
  }

  override OnDestroy(): void {
    this.m_displayList?.GetDataProvider()?.RemoveChangesListener(this.m_displayList);
    super.OnDestroy();
  }

  // The content

  CreateNode(): TreeNodeItem {
    return new TreeNodeItem();
  }

  /** The first call creates a flat display list, unless the tree has a list already. */
  SetDataProvider(provider: ITreeDataProvider, refresh = true): void {
    if (this.m_displayList) this.m_displayList.SetDataProvider(provider);
    else this.m_displayList = new ArrayTreeDisplayList(provider);
    if (refresh) this.Refresh();
  }
  GetDataProvider(): ITreeDataProvider | null {
    return this.m_displayList?.GetDataProvider() ?? null;
  }

  /** The previous list keeps following its provider, so that it can be shown again. */
  SetDisplayList(displayList: ITreeDisplayList, refresh = false): void {
    this.m_displayList = displayList;
    if (refresh) this.Refresh();
  }
  /** Null until the tree has a provider or a list. */
  GetDisplayList(): ITreeDisplayList | null {
    return this.m_displayList;
  }

  /** Closes an open editor, and shows the rows anew when their count arrives. That also ends the loading state. */
  Refresh(applyFilter = false): void {
    const displayList = this.m_displayList;
    if (!displayList || this.Lifetime.IsEnded) return;
    this.CloseCellEditor();
    this.Lifetime.Guard(displayList.GetDisplayCount())
      .Then(
        (count) => displayList === this.m_displayList && this.m_rows.SetCount(count),
        () => LOGW('The rows of a tree could not be counted.'),
      )
      .Then(() => this.SetLoading(false));
    if (applyFilter) this.ForceApplyFilter();
    this.ColorizeFilterColumnIcons();
    this._UpdateLayoutIfRequired();
  }

  /** Configures the rows on the screen again, and ends the loading state. */
  Update(): void {
    this.m_listView.Update();
    this.SetLoading(false);
  }

  GetListView(): SectionListView {
    return this.m_listView;
  }
  public SetTreeViewFocus(): void {
    this.m_listView.SetFocus();
  }

  /** Returns the row view that shows the item, if its row is on the screen. */
  GetNodeView(item: TreeNodeItem): TreeNodeView | undefined {
    return this.m_rows.FindView(item);
  }
  public GetCellView(view: TreeNodeView, displayIndex: number): View | undefined {
    return view.GetCellView(displayIndex);
  }
  public _SetCellWidth(view: TreeNodeView | null, displayIndex: number, width: number): void {
    view?.SetCellWidth(displayIndex, width);
  }

  GetNodeIndentation(level: number): number {
    return LayoutScheme.Current.TreeNodeBaseIndent + level * LayoutScheme.Current.TreeNodeIndent;
  }
  /** Takes a row's width. A tree without columns scrolls sideways as far as its widest row. */
  ComputeLongestNode(width: number): void {
    this.m_rows.LongestRow = Math.max(this.m_rows.LongestRow, width);
  }
  public ResetLongestNode(): void {
    this.m_rows.LongestRow = 0;
  }
  /** What cells show for a true value. Undefined until the host has sent the text. */
  GetTrueText(): string | undefined {
    return this.m_l10nTrue;
  }
  GetFalseText(): string | undefined {
    return this.m_l10nFalse;
  }
  public IncrementQueryRefresherCounter(): void {
    this.m_queryRefresherCounter++;
  }
  public GetDecrementedQueryRefresherCounter(): number {
    return this.m_queryRefresherCounter > 0 ? --this.m_queryRefresherCounter : 0;
  }

  // Switches

  /** Set it before the rows are built. */
  SetShouldDisplayChildNodeCount(value: boolean): void {
    this.m_shouldDisplayChildNodeCount = value;
  }
  ShouldDisplayChildNodeCount(): boolean {
    return this.m_shouldDisplayChildNodeCount;
  }
  public SetShouldDisplayCheckBoxes(value: boolean): void {
    this.m_shouldDisplayCheckBoxes = value;
  }
  ShouldDisplayCheckBoxes(): boolean {
    return this.m_shouldDisplayCheckBoxes;
  }
  /** Whether the child of a selected node becomes selected when its row is shown. */
  SetShouldPropagateIsSelected(value: boolean): void {
    this.m_shouldPropagateIsSelected = value;
  }
  public ShouldPropagateIsSelected(): boolean {
    return this.m_shouldPropagateIsSelected;
  }
  /** Whether a node takes its parent's state, if that is On or Off, when its row is shown. */
  SetShouldPropagateIsChecked(value: boolean): void {
    this.m_shouldPropagateIsChecked = value;
  }
  ShouldPropagateIsChecked(): boolean {
    return this.m_shouldPropagateIsChecked;
  }
  /** Whether node icons keep their own colours. Set it before the rows are built. */
  public SetShouldUseImageViews(value: boolean): void {
    this.m_shouldUseImageViews = value;
  }
  ShouldUseImageViews(): boolean {
    return this.m_shouldUseImageViews;
  }
  /** Set it before the rows are built. */
  SetCellEditingEnabled(value: boolean): void {
    this.m_cellEditingEnabled = value;
  }
  IsCellEditingEnabled(): boolean {
    return this.m_cellEditingEnabled;
  }
  ShouldDisplayExpansionSymbols(): boolean {
    return true;
  }
  _ExpandsByKeyboard(): boolean {
    return this.ShouldDisplayExpansionSymbols();
  }

  // Expanding and collapsing. The selection stays with its nodes.

  ExpandNode(view: TreeNodeView, refresh = true): Promise<number> {
    this.ResetLongestNode();
    return this.ExpandItem(view.GetNodeData(), refresh);
  }
  /** Resolves with the number of children that got a row. */
  ExpandItem(item: TreeNodeItem, refresh = true): Promise<number> {
    return this.m_expansion.Expand(item, refresh);
  }
  /** Deselects the node's descendants, and resolves with the number of rows removed. */
  CollapseNode(view: TreeNodeView): Promise<number> {
    this.ResetLongestNode();
    return this.m_expansion.Collapse(view.GetNodeData());
  }
  /** Does nothing unless the item's row is on the screen. */
  CollapseItem(item: TreeNodeItem): Promise<number> | undefined {
    const view = this.GetNodeView(item);
    return view && this.CollapseNode(view);
  }
  CollapseAllNodes(): void {
    this._CollapseDisplayList();
    this.Refresh();
  }
  _CollapseDisplayList(): void {
    this.m_expansion.CollapseAll();
  }

  /** Expands the item's ancestors, and scrolls to its row. */
  MakeNodeVisible(item: TreeNodeItem): void {
    this.m_expansion.Reveal(item, () => this.ScrollNodeIntoView(item));
  }
  /** Does nothing for a node without a row. `MakeNodeVisible` gives it one first. */
  ScrollNodeIntoView(item: TreeNodeItem): void {
    this.m_expansion.ScrollTo(item);
  }

  /** Reads the whole hierarchy. It expands the roots that have `autoExpand`, and gives such deeper nodes a row. */
  ApplyAutoExpand(): void {
    this.m_expansion.WithRoots((roots) => this.ApplyAutoExpandToItems(roots));
  }
  private ApplyAutoExpandToItems(nodes: readonly TreeNodeItem[]): void {
    const visit = (node: TreeNodeItem) => {
      if (node.autoExpand && node.nodeLevel > 1) this.m_expansion.Reveal(node, () => this.Refresh());
      else if (node.autoExpand) this.ExpandItem(node);
    };
    this.m_expansion.Walk(nodes, visit, (children) => this.ApplyAutoExpandToItems(children));
  }

  // Column filters

  /** A tree has no filter dialog: the button applies the filters that code has set. */
  OpenColumnFilteringDialog(_columnIndex: number): void {
    this.ApplyFilterDescriptors();
  }
  public ForceApplyFilter(): void {
    if (this.m_filterDescriptors && this.IsColumnFilteringEnabled()) this.ApplyFilterDescriptors();
  }

  /** Hides nothing: it collapses the tree, and then opens the path to each node that passes. */
  ApplyFilterDescriptors(): void {
    if (!this.m_filterDescriptors || !this.IsColumnFilteringEnabled()) return;
    this.ResetSelection();
    this._CollapseDisplayList();
    this.m_expansion.WithRoots((roots) => this.ApplyFilterDescriptorsToNodes(roots));
    this.m_listView.ScrollToVerticalOffset(0);
    this.Refresh();
  }
  private ApplyFilterDescriptorsToNodes(nodes: readonly TreeNodeItem[]): void {
    const visit = (node: TreeNodeItem) => {
      if (this.ItemPassesFilter(node)) this.m_expansion.Reveal(node, () => this.Refresh());
    };
    this.m_expansion.Walk(nodes, visit, (children) => this.ApplyFilterDescriptorsToNodes(children));
  }
  ItemPassesFilter(node: TreeNodeItem): boolean {
    return !this.m_filterDescriptors?.Count || this.m_filterDescriptors.EvaluateRow(node);
  }

  // Check boxes

  _OnCheckBoxPressed(view: TreeNodeView): void {
    if (this.OnCheckBoxPressed(view.GetNodeData(), view)) return;
    view.SetCheckBoxState(view.GetCheckBoxState() === CheckBoxState.On ? CheckBoxState.Off : CheckBoxState.On);
  }
  /** Return true to handle the press and leave the state as it is. */
  OnCheckBoxPressed(_item: TreeNodeItem, _view: TreeNodeView): boolean {
    return false;
  }
  /** Called for each node that is fetched for a row, after it took its parent's state. */
  ShouldNodeCheckboxBeChecked(_row: number, _item: TreeNodeItem): void {}

  // Loading

  public SetupLoading(): void {
    this.m_loadingViews = new TreeLoadingViews(this);
  }
  /** Hides the rows behind an indicator, and blocks the screen if that lasts. Without an indicator it does nothing. */
  SetLoading(isLoading: boolean): void {
    if (!this.Lifetime.IsEnded) this.m_loadingViews.SetLoading(isLoading);
  }
  BlockViewInteraction(isBlocked: boolean): void {
    if (!this.Lifetime.IsEnded) this.m_loadingViews.Block(isBlocked);
  }
  GetLoadingActivityIndicatorView(): ActivityIndicator | null {
    return this.m_loadingViews.LoadingView.activityIndicatorView;
  }
  /** Called during construction. A tree without an indicator does not show that it is loading. */
  _CreateActivityIndicatorView(): ActivityIndicator | null {
    return null;
  }
  /** Called during construction. Without an indicator, the tree never blocks the screen. */
  _CreateBlockView(): ActivityIndicator | null {
    return null;
  }

  // Cells

  /** Return true to keep the press from the row. */
  OnCellItemPressed(view: TreeNodeView, displayIndex: number): boolean {
    if (this.IsCellEditingEnabled()) this.m_editing.OnCellPressed(view, displayIndex);
    return false;
  }
  /** Return true to keep the press from the row. */
  OnCellItemLongPressed(_view: TreeNodeView, _displayIndex: number): boolean {
    return false;
  }
  /** Return true to keep the press from the row. */
  OnCellItemSecondaryMouseButtonDown(
    _view: TreeNodeView,
    _index: number,
    _x: number,
    _y: number,
    _id: number,
  ): boolean {
    return false;
  }
  /** Return true to keep the press from the row. */
  OnCellItemSecondaryMouseButtonUp(_view: TreeNodeView, _index: number, _x: number, _y: number, _id: number): boolean {
    return false;
  }
  override OnItemPressed(item: TreeNodeItem | null | undefined, row: number): boolean {
    this.SetTreeViewFocus();
    return super.OnItemPressed(item, row);
  }
  override _OnItemPressed(item: TreeNodeItem, row: number): boolean {
    if (this.IsCellEditingEnabled()) this.m_editing.OnRowPressed(item, row);
    return false;
  }

  /** Opens an editor in the cell that was pressed last. */
  ActivateCellEditor(item: TreeNodeItem): void {
    this.m_editing.Activate(item);
  }
  /** The editor first commits what has been typed. */
  CloseCellEditor(): void {
    this.m_editing.Close();
  }
  /** Closes the editor, and stores the value unless `OnPropertyValueChanged` has handled it. */
  CommitPropertyValue(record: PropertyRecord, description: PropertyDescription, value: unknown): void {
    this.m_editing.Commit(record, description, value);
  }
  _OnPropertyValueChanged(...change: ValueChange): void {
    const [record, description, value] = change;
    if (!this.OnPropertyValueChanged(...change)) storeCommittedValue(record, description, value);
  }
  /** Return true to handle the change and leave the record as it is. An edited label changes all the same. */
  OnPropertyValueChanged(..._change: ValueChange): boolean {
    return false;
  }

  // Columns

  /** Without columns, the tree has no header and its rows have only the primary cell. */
  public UpdateColumnDescriptions(columns?: readonly ColumnDescription[] | null): void {
    this.SetColumnDescriptions(columns ?? null);
    if (!columns) return;
    this.m_header?.SetBackgroundColor(ColorScheme.Current.TreeHeaderBackgroundColor);
    this.SetHeaderHeight(LayoutScheme.Current.TreeHeaderHeight);
  }
  override _CreateColumnHeader(width: number, column: TreeViewColumn, _displayIndex: number): View {
    const { cell, filterButton } = createHeaderCell(this, column, width, treeHeaderLooks());
    filterButton?.OnPressed(() => this.OpenColumnFilteringDialog(column.ColumnIndex));
    return cell;
  }
  override _CreateColumnSplitter(displayIndex: number, delayed: boolean): View {
    return createColumnSplitter(this, displayIndex, delayed, treeHeaderLooks());
  }
  override _ReorderColumn(oldDisplayIndex: number, newDisplayIndex: number): void {
    this.ChangeDisplayIndex(oldDisplayIndex, newDisplayIndex);
    this.ShowHideColumn();
  }
  override _CreateTableColumn(description: ColumnDescription, index: number): TreeViewColumn {
    return new TreeViewColumn(this, description, index);
  }
  /** The column with the labels stays first. */
  override _GetLowestReorderColumn(): number {
    return 1;
  }

  // Rows

  _GetLoadedRows(): LoadedRows {
    return this.m_displayList?.GetVisibleLoadedDisplayNodes() ?? [];
  }
  override _FindItemId(item: TreeNodeItem): number | undefined {
    const list = this.m_displayList;
    let row = list?.FindDisplayNode(item) ?? -1;
    // A flat list looks for the very item, which an update may have replaced.
    if (row < 0 && !list?.GetLoadedDisplayNode) row = this._GetLoadedRows().findIndex((node) => node?.id === item.id);
    return row < 0 ? undefined : row;
  }
  override _LookupItemId(row: number): number {
    return row;
  }
  override _LookupListIndex(itemId: number): number {
    return itemId;
  }
  override _GetItem(row: number): Promise<TreeNodeItem | null> {
    return this.m_rows.Fetch(row);
  }
  override _GetLoadedItem(row: number): TreeNodeItem | null {
    const list = this.m_displayList;
    return (list?.GetLoadedDisplayNode ? list.GetLoadedDisplayNode(row) : this._GetLoadedRows()[row]) ?? null;
  }
  override _IsItemSelected(item: TreeNodeItem): boolean {
    return Boolean(this.ShouldPropagateIsSelected() && item.GetParentNode()?.isSelected) || super._IsItemSelected(item);
  }
  override UpdateItemSelection(row: number, isSelected: boolean, callback: RowCallback): void {
    this.m_selectedNodes.Remember(row, isSelected ? this._GetLoadedItem(row) : null);
    super.UpdateItemSelection(row, isSelected, callback);
  }
  override _CreateItemView(): TreeNodeView {
    return new TreeNodeView(this);
  }
  override _RepopulateItemViews(): void {
    this.m_rows.Rebuild();
  }
  override _Refresh(): void {
    this.Refresh();
  }
  override _ConfigureLoadingItemView(view: TreeNodeView, row: number): void {
    this.m_rows.ShowPlaceholder(view, row);
  }
  override _ConfigureItemViewSelection(
    view: TreeNodeView,
    _item: TreeNodeItem,
    _row: number,
    isSelected: boolean,
  ): void {
    view.SetBackgroundColor(
      isSelected ? ColorScheme.Current.TreeHighlightBackgroundColor : view.GetTreeBackgroundColor(),
    );
  }
  override _ConfigureItemView(view: TreeNodeView, item: TreeNodeItem, row: number): void {
    this.m_rows.ShowNode(view, item, row);
    // Ends the row's other configurations, such as the one that selecting it has just started.
    view.ConfigurationId = GetUniqueNumber();
  }
  override _OnItemsConfigured(): boolean {
    this.m_rows.FitWidth();
    this._UpdateLayoutIfRequired();
    return super._OnItemsConfigured();
  }
  override OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super.OnLayoutChanged(left, top, width, height);
    this.m_rows.FitWidth();
    if (this.LabelEndMargin === null) return;
    this.ResetLongestNode();
    this.m_listView.Update();
  }
}

type RowCallback = (item: TreeNodeItem, view: TreeNodeView | null, row: number) => void;

type ValueChange = [
  record: PropertyRecord,
  description: PropertyDescription,
  value: unknown,
  row: number,
  displayIndex: number,
];
