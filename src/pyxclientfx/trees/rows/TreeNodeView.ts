/*
 * Builds one row of a tree and fills it from a node. Building and filling are separate steps:
 * PopulateItemView makes the views, empty and partly hidden, and ConfigureNode then writes a node
 * into them, as often as the tree reuses the row. Filling runs from left to right, with the check
 * box and the icon each handing on the offset where the next part starts, until fitLabel settles
 * the width of the label. Presses go the other way, from handlers set while building to the tree,
 * which gets the row as an argument. The expanded, checked and loading states are kept in the
 * node, so they outlast the row's use for it.
 */
import { CheckBoxControl } from '../../controls/CheckBoxControl';
import type { PackedColor } from '../../core/colors';
import { isDesktopDevice } from '../../core/contexts/isDesktopDevice';
import { type CheckBoxState, FontStyle, FontWeight } from '../../core/enums';
import { shared } from '../../core/shared';
import { IconView } from '../../images/IconView';
import { ImageView } from '../../images/ImageView';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { toText } from '../../properties/converters/comparison';
import type { PropertyDescription } from '../../properties/PropertyDescription';
import type { PropertyRecord } from '../../properties/PropertyRecord';
import { TABLE_COLUMN_TYPE } from '../../tables/columns/ColumnDescription';
import { type CellItem, textOfCell } from '../../tables/rows/cells';
import type { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { BubblingContainerView } from '../../views/BubblingContainerView';
import { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';
import type { ViewDescription } from '../../views/ViewDescription';
import type { TreeNodeItem } from '../model/TreeNodeItem';
import { treeStrings } from '../strings';
import type { TreeView } from '../TreeView';
import { fitLabel } from './fitLabel';
import { forwardPresses } from './forwardPresses';
import { LoadingView } from './LoadingView';
import { NodeCell } from './NodeCell';
import { createCell, createLabel, fillCell } from './nodeCells';
import { PrimaryCell } from './PrimaryCell';
import { showChildCount } from './showChildCount';

/** Between the expand box, the check box, the icon and the text. */
const GAP = 4;
/** The room after the widest label. */
const END_MARGIN = 16;
/** An expansion that ends sooner shows no indicator. */
const LOADING_DELAY = 100;

/** One row of a tree view. The tree reuses it for other nodes, so everything that it shows comes from its node. */
export class TreeNodeView extends ContainerView {
  /** Tells the row's current configuration from earlier ones. */
  ConfigurationId = 0;
  /** Set by the first configuration. */
  m_nodeData: TreeNodeItem;
  /**
   * Read once per row, so a rebuild through PopulateItemView keeps this height even if the current
   * layout scheme has changed since.
   */
  private m_nodeHeight = LayoutScheme.Current.TreeNodeHeight;
  /**
   * A copy taken by ConfigureNode. A later change in the node shows only after the row is
   * configured again.
   */
  private m_hasChildren = false;
  private m_rowIndex = -1;
  m_expandCollapseIconHitBox: ContainerView;
  private m_expandCollapseIconView: IconView;
  m_checkBoxControl: CheckBoxControl;
  /**
   * Made when a loading delay first runs out, and then reused until the views are rebuilt.
   */
  private m_loadingView: LoadingView | null = null;
  private m_primaryCell: PrimaryCell;
  /** The indented content of the primary cell. */
  private m_cellView: ContainerView;
  /**
   * The tree's ShouldUseImageViews decides the kind when the row is built. Only an IconView is
   * tinted with the foreground colour.
   */
  private m_nodeIconView: IconView | ImageView;
  m_nodeDisplayLabel: TextView;
  m_nodeCountLabel: TextView;
  /**
   * Zero stands for a tree without columns. The primary cell exists even then, but its width is
   * left alone and the row reports its content width to the tree instead.
   */
  private m_columnCount = 0;
  /** By display index. */
  private m_nodeCells: NodeCell[] = [];

  /**
   * The field initialisers run after super() and before the rest of the body, so PopulateItemView
   * already finds the row height set.
   */
  constructor(readonly m_parentTreeView: TreeView) {
    super();
    this.GetWidthFromPlatformTarget();
    this.GetHeightFromPlatformTarget();
    this.PopulateItemView();
  }

  // Building

  /** Builds the views for the tree's current columns and switches, in an empty row. */
  PopulateItemView(): void {
    const tree = this.m_parentTreeView;
    // A loading view is aligned to the expand box, which is about to be replaced. Forgetting it
    // makes the next loading display build one that is aligned to the new box.
    this.m_loadingView = null;
    this.m_columnCount = tree.GetColumnCount();
    this.SetHeight(this.m_nodeHeight);
    this._CreatePrimaryCell();
    const views: View[] = [this.m_primaryCell];
    // Entry 0 wraps the primary cell, so callers can address it by display index like the others.
    // The loop below therefore starts at 1.
    this.m_nodeCells = [Object.assign(new NodeCell(), { m_primaryCell: this.m_primaryCell })];
    for (let displayIndex = 1; displayIndex < this.m_columnCount; displayIndex++) {
      const description = tree.GetDisplayColumn(displayIndex)?.m_columnDescription;
      if (!description) continue;
      const [cell, view] = createCell(description);
      // Of these cells, only those of property columns offer a press to the tree for editing. The
      // others hand it straight to the row.
      forwardPresses(this, view, displayIndex, description.type === TABLE_COLUMN_TYPE.PROPERTY);
      this.m_nodeCells.push(cell);
      views.push(view);
    }
    this.FillH(views);
  }

  private _CreatePrimaryCell(): void {
    this.m_primaryCell = new PrimaryCell();
    this.m_cellView = new BubblingContainerView();
    this.m_cellView.SetHeight(this.m_nodeHeight);
    // Only the right edge is fixed here. ConfigureNode sets the left edge from the node's level,
    // and the check box, the icon, the labels and the expand box move with it. That is why this
    // view must exist before the four calls below.
    this.m_cellView.AlignRightToRight(this.m_primaryCell);
    this.m_primaryCell.AddView(this.m_cellView);
    this.CreateCheckBox();
    this._CreateIcon();
    this._CreateLabels();
    this.CreateExpandCollapseLabel();
  }

  public CreateCheckBox(): void {
    const { TreeForegroundColor: color, TreeDisabledForegroundColor } = ColorScheme.Current;
    const { TreeNodeHeight, TreeLabelTextSize, TreeCheckBoxIconViewDimension } = LayoutScheme.Current;
    const box = new CheckBoxControl(
      { IconForegroundColor: color, LabelForegroundColor: color, DisabledForegroundColor: TreeDisabledForegroundColor },
      { Height: TreeNodeHeight, LabelTextSize: TreeLabelTextSize, IconViewDimension: TreeCheckBoxIconViewDimension },
    );
    box.OnCheckBoxPressed = () => this._OnCheckBoxPressed();
    // A mouse press that reached the row would start a drag selection.
    box.OnPointerDown = isDesktopDevice;
    // The list has the focus, and Space checks the selected row.
    box.SetFocusable(false);
    // Calls the class's own description with this box and replaces only the name, so a screen
    // reader hears the node's label. The node may still be unset here, because the box exists
    // before the first configuration.
    box._Describe = () => ({ ...CheckBoxControl.prototype._Describe.call(box), name: this.m_nodeData?.displayLabel });
    box.LeftEdgeMidpoint().Align(this.m_cellView.LeftEdgeMidpoint());
    box.Hide();
    this.m_cellView.AddView(box);
    this.m_checkBoxControl = box;
  }

  private _CreateIcon(): void {
    const { TreeNodeIconViewDimension: size } = LayoutScheme.Current;
    const icon = this.m_parentTreeView.ShouldUseImageViews() ? new ImageView() : new IconView();
    if (icon instanceof IconView) icon.SetIconColor(ColorScheme.Current.TreeForegroundColor);
    icon.SetDimensions(size, size);
    icon.Hide();
    this.m_cellView.AddView(icon);
    this.m_nodeIconView = icon;
  }

  private _CreateLabels(): void {
    const texts = new BubblingContainerView();
    texts.SetHeight(this.m_nodeHeight);
    this.m_nodeDisplayLabel = createLabel();
    this.m_nodeCountLabel = createLabel();
    // Only the label gets press handlers. Without pointer events, the count label doesn't catch a
    // press itself.
    this.m_nodeCountLabel.SetDisablePointerEvents();
    if (!this.m_parentTreeView.ShouldDisplayChildNodeCount()) this.m_nodeCountLabel.Hide();
    // Index 0 is the primary cell. Its label can be edited, so a press is offered to the tree
    // first if cell editing is enabled.
    forwardPresses(this, this.m_nodeDisplayLabel, 0, true);
    texts.FillH([this.m_nodeDisplayLabel, this.m_nodeCountLabel], 0, 0, null);
    this.m_cellView.AddView(texts);
    this.m_primaryCell.m_cellTextViews = texts;
  }

  public CreateExpandCollapseLabel(): void {
    const { TreeExpandCollapseHitBoxDimension: side, TreeExpandCollapseIconViewDimension: size } = LayoutScheme.Current;
    const hitBox = new BubblingContainerView();
    hitBox.SetDimensions(side, side);
    // The box hangs on the left edge of the indented content, outside of it, so deeper nodes carry
    // their box further to the right.
    hitBox.RightEdgeMidpoint().Align(this.m_cellView.LeftEdgeMidpoint(), GAP);
    hitBox.RegisterPlatformTargetPressGestureListener();
    const isWindows = shared.s_context?.IsWpfPlatform() ?? false;
    // Takes the mouse press for the same reason as the check box does: it must not reach the row
    // and start a drag selection.
    hitBox.OnPointerDown = () => isWindows || isDesktopDevice();
    // Exactly one of the two handlers is set, so one press toggles the node once. Without a shared
    // context, the press gesture is used.
    hitBox[isWindows ? 'OnPointerUp' : 'OnPressGesture'] = () => this._OnExpandCollapsePressed();
    hitBox._Describe = () => ({ role: 'button', name: this._NameExpandBox() });
    hitBox.Hide();
    const image = new IconView();
    image.SetDimensions(size, size);
    image.SetIconColor(ColorScheme.Current.TreeForegroundColor);
    image.Midpoint().Align(hitBox.Midpoint());
    hitBox.AddView(image);
    this.m_primaryCell.AddView(hitBox);
    this.m_expandCollapseIconHitBox = hitBox;
    this.m_expandCollapseIconView = image;
  }

  // Showing a node

  ConfigureNode(nodeData: TreeNodeItem, position: number): void {
    // The node must be stored before anything else, because the helpers below read it from the
    // field. Each of them also sets the hidden or default state, since the row may still show
    // another node.
    const tree = this.m_parentTreeView;
    this.m_nodeData = nodeData;
    this.m_rowIndex = position;
    this.m_hasChildren = nodeData.hasChildren;
    // A level of 0 or a missing level counts as 1.
    const indentation = tree.GetNodeIndentation(nodeData.nodeLevel || 1);
    this.m_cellView.AlignLeftToLeft(this.m_primaryCell, indentation);
    // The check box is placed first and its end is where the icon starts. For example, with a
    // check box of 20 and an icon of 16, the icon starts at 20 + 4 = 24 and the text at 24 + 16 +
    // 4 = 44. Without an icon the text starts at 24, and without both at 0.
    const textLeft = this._ShowIcon(this._ShowCheckBox());
    this.m_primaryCell.m_cellTextViews.AlignLeftToLeft(this.m_cellView, textLeft);
    // Must come before fitLabel, which may put the full label into the tooltip of a shortened one.
    // In the other order, the tooltip set here would overwrite it.
    this._ShowLabel();
    showChildCount(this);
    this._ShowExpandBox();
    const highlight = ColorScheme.Current.TreeHighlightBackgroundColor;
    this.SetBackgroundColor(nodeData.isSelected ? highlight : this.GetTreeBackgroundColor());
    const left = indentation + textLeft;
    const labelWidth = fitLabel(this, left);
    // With columns, the column widths rule. Without them, the tree learns how far this row
    // reaches: an indentation of 20, a text offset of 24, a label of 100 and the default margin of
    // 16 give 160. A LabelEndMargin of 0 is kept, and only null or undefined falls back to the
    // default.
    if (this.m_columnCount > 0) this._ShowCells();
    else tree.ComputeLongestNode(left + labelWidth + (tree.LabelEndMargin ?? END_MARGIN));
    // The stop is needed even if this node never loaded, because the row may still show the
    // indicator of the node before it.
    if (nodeData.isLoading) this.SetStartLoading();
    else this.SetStopLoading();
  }

  /** Returns where the next part of the content starts. */
  private _ShowCheckBox(): number {
    const box = this.m_checkBoxControl;
    if (!this.ShouldDisplayCheckBox()) {
      box.Hide();
      // A hidden check box takes no room, so the icon or the text moves to the start of the
      // content.
      return 0;
    }
    box.SetCheckedState(this.m_nodeData.checkBoxState);
    box.SetEnabled(this.m_nodeData.isCheckBoxEnabled);
    box.Show();
    return box.GetLayoutScheme().IconViewDimension + GAP;
  }

  /** Returns where the next part of the content starts. */
  private _ShowIcon(left: number): number {
    const { expanded, iconPathExpanded, iconPathCollapsed } = this.m_nodeData;
    // An expanded node without an expanded icon falls back to the collapsed one. If that is
    // missing too, the icon is hidden and its room is given to the text.
    const path = (expanded && iconPathExpanded) || iconPathCollapsed;
    const icon = this.m_nodeIconView;
    if (!path) {
      icon.Hide();
      return left;
    }
    // Compares the path objects by identity, so a row that is configured again with the same
    // object doesn't set its image anew.
    if (path !== icon.GetPathObject()) icon.SetPath(path);
    icon.LeftEdgeMidpoint().Align(this.m_cellView.LeftEdgeMidpoint(), left);
    icon.Show();
    return left + LayoutScheme.Current.TreeNodeIconViewDimension + GAP;
  }

  private _ShowLabel(): void {
    const node = this.m_nodeData;
    const record = this.m_primaryCell.m_propertyRecord;
    // The text of an earlier edit would reappear in the next node's editor.
    if (record.DisplayValue !== node.displayLabel) delete record.DisplayValue;
    record.Value = node.displayLabel;
    this.m_nodeDisplayLabel.SetText(node.displayLabel);
    this.SetTooltip(node.description || null);
    for (const label of [this.m_nodeDisplayLabel, this.m_nodeCountLabel]) {
      // The reset comes first because the lines below only switch bold and italic on. Without it,
      // a plain node would keep the style of a bold one shown earlier.
      this.SetTextViewDefaults(label);
      // A fore colour of 0 counts as unset and gives way to the scheme's colour.
      label.SetTextColor(node.labelForeColor || ColorScheme.Current.TreeForegroundColor);
      label.SetBackgroundColor(node.labelBackColor ?? 0);
      if (node.labelBold) label.SetTextWeight(FontWeight.Bold);
      if (node.labelItalic) label.SetTextStyle(FontStyle.Italic);
    }
  }

  private SetTextViewDefaults(textView: TextView): void {
    textView.SetTextWeight(FontWeight.Normal);
    textView.SetTextStyle(FontStyle.Normal);
  }

  private _ShowExpandBox(): void {
    // Asks the copy that ConfigureNode has just taken. A leaf hides the box, but the indentation
    // stays, so its content lines up with that of its siblings.
    if (this.m_hasChildren && this.m_parentTreeView.ShouldDisplayExpansionSymbols()) {
      this.SetExpanded(this.m_nodeData.expanded);
      this.m_expandCollapseIconHitBox.Show();
    } else this.m_expandCollapseIconHitBox.Hide();
  }

  private _ShowCells(): void {
    const { m_nodeData: node, m_parentTreeView: tree } = this;
    this.m_nodeCells.forEach((cell, displayIndex) => {
      const column = tree.GetDisplayColumn(displayIndex);
      if (!column) return;
      cell.SetWidth(column.m_trueWidth);
      // The primary cell needs only its width here. Its content was filled earlier, and its
      // colours come from the label and the row.
      if (cell.m_primaryCell) return;
      const { m_columnDescription: description } = column;
      // Items are looked up by the column's own index and key, not by its place on the screen. The
      // cell at display index 1 may show the column with index 3.
      const item = this.GetCellItem(node, column.ColumnIndex, description.key);
      cell.SetForegroundColor(this.DetermineCellForegroundColor(node, item, node.isSelected));
      cell.SetBackgroundColor(this.DetermineCellBackgroundColor(node, item, node.isSelected));
      // A boolean item whose value is null or undefined is formatted as false. The spread makes a
      // copy, so the node's own item keeps its unset value. Without an item, nothing is replaced.
      const isUnsetBoolean = description.type === TABLE_COLUMN_TYPE.BOOLEAN && item && item.value == null;
      fillCell(cell, item, textOfCell(isUnsetBoolean ? { ...item, value: false } : item, description, tree));
    });
  }

  GetCellItem(node: TreeNodeItem, columnIndex: number, columnKey: string): CellItem | undefined {
    return node.FindCell(columnIndex, columnKey);
  }

  /**
   * A selected row ignores the disabled state. Otherwise the item's own colour wins, even in a
   * disabled node, and the scheme's disabled or normal colour comes last. A colour of 0 counts as
   * unset.
   */
  private DetermineCellForegroundColor(node: TreeNodeItem, item: CellItem | undefined, selected: boolean): PackedColor {
    const scheme = ColorScheme.Current;
    if (selected) return item?.colors?.foreColorSelected || scheme.TreeHighlightForegroundColor;
    return (
      item?.colors?.foreColor || (node.isDisabled ? scheme.TreeDisabledForegroundColor : scheme.TreeForegroundColor)
    );
  }

  private DetermineCellBackgroundColor(
    _node: TreeNodeItem,
    item: CellItem | undefined,
    selected: boolean,
  ): PackedColor {
    if (selected) return item?.colors?.backColorSelected || ColorScheme.Current.TreeHighlightBackgroundColor;
    return item?.colors?.backColor || this.GetTreeBackgroundColor();
  }

  GetTreeBackgroundColor(): PackedColor {
    // Unlike the cell colours, a table background of 0 is used as it is. Only null or undefined
    // leads to the scheme's colour.
    return this.m_parentTreeView.GetTableBackgroundColor() ?? ColorScheme.Current.TreeBackgroundColor;
  }

  /** Shows the state in the expand box, and stores it in the node. */
  SetExpanded(expanded: boolean): void {
    const image = expanded ? 'expand_box_minus.png' : 'expand_box_plus.png';
    this.m_expandCollapseIconView.SetPath(new PlatformResourcePath(image));
    // Needs a configured row, since it writes to the node. The press handlers read this value to
    // choose between expanding and collapsing.
    this.m_nodeData.expanded = expanded;
  }

  /** Shows the state in the check box, and stores it in the node. */
  SetCheckBoxState(state: CheckBoxState): void {
    this.m_checkBoxControl.SetCheckedState(state);
    this.m_nodeData.checkBoxState = state;
  }

  // The loading display, in trees that supply an indicator

  public SetStartLoading(): void {
    const tree = this.m_parentTreeView;
    // Leaves before the flag is set, so in a tree without an indicator the node isn't marked as
    // loading here.
    if (!tree.GetLoadingActivityIndicatorView()) return;
    this.m_nodeData.isLoading = true;
    this.Lifetime.Delay(LOADING_DELAY, () => {
      // Checks the node that the row shows when the delay ends, which may be another one by then.
      // A load that ends after 60 ms has cleared the flag and shows nothing. One that ends after
      // 300 ms shows the indicator from about 100 ms on.
      if (!this.m_nodeData.isLoading) return;
      this.m_loadingView ??= this._AddLoadingView();
      tree.BlockViewInteraction(true);
      this.m_loadingView.Start();
    });
  }

  SetStopLoading(): void {
    // Clearing the flag also disarms a delay that is still running. The rest does no harm if no
    // loading view was ever made.
    this.m_nodeData.isLoading = false;
    this.m_loadingView?.Stop();
    this.m_parentTreeView.BlockViewInteraction(false);
  }

  private _AddLoadingView(): LoadingView {
    const { TreeLoadingViewDimension: side, TreeActivityIndicatorViewDimension } = LayoutScheme.Current;
    const view = new LoadingView();
    view.SetDimensions(side, side);
    view.Midpoint().Align(this.m_expandCollapseIconHitBox.Midpoint());
    view.SetBackgroundColor(ColorScheme.Current.TreeBackgroundColor);
    // Passing a size makes the indicator start without a delay of its own, as LOADING_DELAY has
    // already passed.
    view.SetIndicator(this.m_parentTreeView._CreateActivityIndicatorView(), TreeActivityIndicatorViewDimension);
    this.AddView(view);
    return view;
  }

  // Cells, by display index

  GetNodeCell(displayIndex: number): NodeCell | undefined {
    return this.m_nodeCells[displayIndex];
  }
  GetCellView(displayIndex: number): View | undefined {
    return this.GetNodeCell(displayIndex)?.GetActiveView();
  }
  SetCellWidth(displayIndex: number, width: number): void {
    // In a tree without columns the count is 0, so even index 0 is refused and the primary cell
    // keeps its width.
    if (displayIndex < this.m_columnCount) this.GetNodeCell(displayIndex)?.SetWidth(width);
  }

  RemoveEditor(displayIndex: number): void {
    const cell = this.GetNodeCell(displayIndex);
    const editor = cell?.m_editor;
    if (!editor) return;
    // Cleared first: an editor that has the focus commits when it is destroyed, which leads back here.
    cell.m_editor = undefined;
    this.RemoveView(editor);
  }

  _OnPropertyValueChanged(
    _record: PropertyRecord,
    _description: PropertyDescription,
    value: unknown,
    column: number,
  ): void {
    // Column 0 is the label, which belongs to the node itself. Values of other columns change
    // nothing here.
    if (column === 0) this.m_nodeData.displayLabel = toText(value);
  }

  // What the row shows

  GetParentTreeView(): TreeView {
    return this.m_parentTreeView;
  }
  GetNodeData(): TreeNodeItem {
    return this.m_nodeData;
  }
  /** Returns the position of the last configuration; -1 before the first. */
  GetRowIndex(): number {
    return this.m_rowIndex;
  }
  public GetNodeId(): number {
    // The id is the position of the last configuration, so it changes when the row is reused and
    // doesn't identify a node for long.
    return this.m_rowIndex;
  }
  IsSelected(): boolean {
    return this.m_nodeData.isSelected;
  }
  ShouldDisplayCheckBox(): boolean {
    // Both the tree's switch and the node's own must be on.
    return this.m_parentTreeView.ShouldDisplayCheckBoxes() && this.m_nodeData.displayCheckBox;
  }
  GetCheckBoxState(): CheckBoxState {
    return this.m_nodeData.checkBoxState;
  }
  IsExpanded(): boolean {
    return this.m_nodeData.expanded;
  }
  HasChildren(): boolean {
    return this.m_hasChildren;
  }

  private _NameExpandBox(): string {
    const { LABEL_CollapseNode, LABEL_ExpandNode } = treeStrings.Texts;
    return `${this.m_nodeData?.expanded ? LABEL_CollapseNode : LABEL_ExpandNode} ${this.m_nodeData?.displayLabel}`;
  }

  override _Describe(): ViewDescription {
    // Stays undefined for a leaf, so that it isn't described as collapsed. Before the first
    // configuration m_hasChildren is false, which also keeps IsExpanded from reading a missing
    // node.
    const isExpanded = this.m_hasChildren ? this.IsExpanded() : undefined;
    const isSelected = this.m_nodeData?.isSelected;
    return { ...super._Describe(), role: 'treeitem', isExpanded, isSelected, level: this.m_nodeData?.nodeLevel || 1 };
  }

  // Presses

  Expand(): void {
    // Must precede ExpandNode. If the tree ends the loading before that call returns, the stop
    // then follows the start. In the other order, the flag would stay set and the indicator would
    // appear after the expansion.
    this.SetStartLoading();
    this.m_parentTreeView.ExpandNode(this);
  }
  Collapse(): void {
    this.m_parentTreeView.CollapseNode(this);
  }

  _OnExpandCollapsePressed(): true {
    if (this.IsExpanded()) this.Collapse();
    else this.Expand();
    return true;
  }

  /** Always returns true, so that the tree alone changes the state. */
  _OnCheckBoxPressed(): true {
    // A disabled check box still takes the press, but the tree doesn't hear of it.
    if (this.m_nodeData.isCheckBoxEnabled) this.m_parentTreeView._OnCheckBoxPressed(this);
    return true;
  }

  /**
   * The handlers from forwardPresses call this method and the three below. If the tree returns
   * true, the press ends here; if it returns false, the row's own handler gets it.
   */
  OnCellItemPressed(displayIndex: number): boolean {
    return this.m_parentTreeView.OnCellItemPressed(this, displayIndex);
  }
  OnCellItemLongPressed(displayIndex: number): boolean {
    return this.m_parentTreeView.OnCellItemLongPressed(this, displayIndex);
  }
  /**
   * The coordinates are relative to the cell's view. forwardPresses converts them to the row's
   * only when it passes the press on to the row.
   */
  OnCellItemSecondaryMouseButtonDown(displayIndex: number, x: number, y: number, pointerId: number): boolean {
    return this.m_parentTreeView.OnCellItemSecondaryMouseButtonDown(this, displayIndex, x, y, pointerId);
  }
  OnCellItemSecondaryMouseButtonUp(displayIndex: number, x: number, y: number, pointerId: number): boolean {
    return this.m_parentTreeView.OnCellItemSecondaryMouseButtonUp(this, displayIndex, x, y, pointerId);
  }
}
