/*
 * Handles presses in a tree where a node without a parent is a category and a node with one is a
 * sub-category. The base class's handler runs first; then the box's state is read from the node,
 * copied into the record that the node carries, and passed on. A category goes to the viewport, a
 * sub-category goes as a message to the host.
 */
import { sendWithoutReply } from '../../core/bridge/send';
import { CheckBoxState } from '../../core/enums';
import type { ColumnDescription } from '../../tables/columns/ColumnDescription';
import type { TreeNodeItem } from '../../trees/model/TreeNodeItem';
import type { TreeNodeView } from '../../trees/rows/TreeNodeView';
import { TreeView } from '../../trees/TreeView';
import type { PyxViewportControl } from '../../viewport/PyxViewportControl';
import type { CategoryRecord, SubCategoryRecord } from './messages';

/** The categories of a view with their sub-categories. A press on a check box switches one in the picture at once. */
export class CategoryTreeView extends TreeView {
  private static readonly MESSAGE_SetSubcategoryState = 'PyxClientFx.Message.SetSubCategoryDisplayValue';

  constructor(
    private readonly m_viewPort: PyxViewportControl,
    columns?: readonly ColumnDescription[] | null,
  ) {
    super(columns);
  }

  override _OnCheckBoxPressed(view: TreeNodeView): void {
    super._OnCheckBoxPressed(view);
    const node = view.GetNodeData();
    const parent = node.GetParentNode();
    if (parent) this._SwitchSubCategory(node, parent);
    else this._SwitchCategory(node);
  }

  private _SwitchCategory(node: TreeNodeItem): void {
    const category = node.GetApplicationDataEntry('category') as CategoryRecord;
    category.isDisplayed = isOn(node);
    this.m_viewPort.SetCategoryDisplay({
      categoryId: category.id,
      shouldCategoryBeDisplayed: category.isDisplayed,
      immediateHeal: true,
    });
  }

  /** The category's mark follows its sub-categories, but only a press on its own box switches the category. */
  private _SwitchSubCategory(node: TreeNodeItem, parent: TreeNodeItem): void {
    const subCategory = node.GetApplicationDataEntry('subcategory') as SubCategoryRecord;
    // The record holds the opposite of the mark: a box that is off gives invisible = true. It has
    // to be set before the send below, which passes the whole record.
    subCategory.appearance.invisible = !isOn(node);
    if (!isOn(node) && isOn(parent)) this._SetMark(parent, CheckBoxState.Partial);
    else this._MarkFromChildren(parent);
    sendWithoutReply(CategoryTreeView.MESSAGE_SetSubcategoryState, subCategory);
  }

  /**
   * Derives the mark from all children: On if each is on, Off if none is, else Partial. One of two
   * on gives Partial.
   */
  private _MarkFromChildren(parent: TreeNodeItem): void {
    this.Lifetime.Guard(this.GetDataProvider()!.GetChildNodes(parent)).Then((children) => {
      const mixed = children.some(isOn) ? CheckBoxState.Partial : CheckBoxState.Off;
      this._SetMark(parent, children.every(isOn) ? CheckBoxState.On : mixed);
    });
  }

  /**
   * The node is written as well as its view, because isOn reads the node and a node may have no
   * view at the moment.
   */
  private _SetMark(node: TreeNodeItem, mark: CheckBoxState): void {
    node.checkBoxState = mark;
    this.GetNodeView(node)?.SetCheckBoxState(mark);
  }
}

function isOn(node: TreeNodeItem): boolean {
  return node.checkBoxState === CheckBoxState.On;
}
