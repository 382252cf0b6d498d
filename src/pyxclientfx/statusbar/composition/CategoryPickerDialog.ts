/*
 * Builds the popup's content once, in the constructor: a check box tree filled from category
 * records, with an optional strip for the Manage button below it. Each record becomes a root node
 * and its sub-categories become child nodes, with marks taken from the records. The content gets
 * its full size from the node count before the base class takes it over, because that size is the
 * upper limit when the screen's height changes.
 */
import { CheckBoxState, Corners } from '../../core/enums';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformTextSizes } from '../../theming/platformStyles';
import { ArrayTreeDataProvider } from '../../trees/model/ArrayTreeDataProvider';
import type { TreeNodeItem } from '../../trees/model/TreeNodeItem';
import type { PyxViewportControl } from '../../viewport/PyxViewportControl';
import { ContainerView } from '../../views/ContainerView';
import { dialogRowHeight, StatusFieldDialog } from '../StatusFieldDialog';
import { CategoryTreeView } from './CategoryTreeView';
import { addManageButton } from './manageButton';
import type { CategoryRecord } from './messages';

/**
 * Further rows are reached by scrolling and add nothing to the dialog's height.
 */
const MAX_VISIBLE_ROWS = 20;
/** The content's width, as a multiple of the body text size. */
const WIDTH_FACTOR = 20;

/** Shows the categories and sub-categories of a viewport's view as a tree with check boxes. */
export class CategoryPickerDialog extends StatusFieldDialog {
  private readonly m_categoryTreeView: CategoryTreeView;

  /** The Manage button opens the frontstage "categoryManager", so an app without that stage leaves the button out. */
  constructor(
    title: string | undefined,
    viewport: PyxViewportControl,
    categories: CategoryRecord[],
    showManageButton = true,
  ) {
    super(title);
    const { SmallMargin, StatusDialogCornerRadius } = LayoutScheme.Current;
    const content = new ContainerView();
    content.SetBackgroundColor(ColorScheme.Current.StatusBarButtonBackgroundColor_Normal);
    const tree = new CategoryTreeView(viewport);
    this.m_categoryTreeView = tree;
    tree.LeftTopCorner().Align(content.LeftTopCorner());
    tree.RightEdge().Align(content.RightEdge());
    tree.BottomEdge().Align(showManageButton ? this._AddManageStrip(content).TopEdge() : content.BottomEdge());
    tree.SetCellEditingEnabled(false);
    // Parent and child marks are independent: a category that is off may have sub-categories that
    // are on, and propagation would blur that.
    tree.SetShouldPropagateIsChecked(false);
    const provider = new ArrayTreeDataProvider();
    tree.SetDataProvider(provider, false);
    for (const category of categories) this._AddCategory(provider, category);
    content.AddView(tree);
    // The provider was attached while still empty, so the tree is refreshed once all nodes are in.
    tree.Refresh();

    // Children of collapsed categories count too, which leaves room to expand them. Three
    // categories with 2, 0 and 5 sub-categories give 10 rows, or 12 with the two reserved for the
    // Manage strip; 30 nodes give 20, or 22.
    const nodeCount = categories.reduce((count, { subCategories }) => count + 1 + subCategories.length, 0);
    const rowCount = Math.min(nodeCount, MAX_VISIBLE_ROWS) + (showManageButton ? 2 : 0);
    content.SetDimensions(PlatformTextSizes.Current.Body * WIDTH_FACTOR, rowCount * dialogRowHeight() + SmallMargin);
    content.SetCornerRadius(StatusDialogCornerRadius, Corners.Top);
    // Must come after the dimensions are set, since the content's height at this moment is kept as
    // the wanted height.
    this._SetScrollingContent(content);
  }

  private _AddManageStrip(content: ContainerView): ContainerView {
    const colors = ColorScheme.Current;
    const strip = new ContainerView();
    strip.SetHeight(dialogRowHeight() + 2 * LayoutScheme.Current.SmallMargin);
    strip.LeftEdge().Align(content.LeftEdge());
    strip.RightBottomCorner().Align(content.RightBottomCorner());
    strip.SetBackgroundColor(colors.TreeBackgroundColor);
    addManageButton(this, strip, 'categoryManager', {
      foreground: colors.TreeForegroundColor,
      background: colors.TreeBackgroundColor,
      border: colors.StatusBarButtonBackgroundColor_Normal,
    });
    content.AddView(strip);
    return strip;
  }

  private _AddCategory(provider: ArrayTreeDataProvider, category: CategoryRecord): void {
    const node = this._CreateNode(category.label, markOf(category), { category });
    node.iconPathCollapsed = new PlatformResourcePath('categories_24.png');
    // Only displayed categories start expanded.
    node.autoExpand = category.isDisplayed;
    provider.AddRootNode(node);
    for (const subcategory of category.subCategories) {
      const mark = subcategory.appearance.invisible ? CheckBoxState.Off : CheckBoxState.On;
      provider.AddChildNode(node, this._CreateNode(subcategory.label, mark, { subcategory }));
    }
  }

  /**
   * The key in the data, category or subcategory, tells the two kinds of node apart.
   */
  private _CreateNode(label: string, mark: CheckBoxState, data: Record<string, unknown>): TreeNodeItem {
    const node = this.m_categoryTreeView.CreateNode();
    node.displayLabel = label;
    node.displayCheckBox = true;
    node.isCheckBoxEnabled = true;
    node.isEditable = true;
    node.checkBoxState = mark;
    node.AddApplicationData(data);
    return node;
  }
}

/**
 * A hidden category is Off whatever its sub-categories say. A displayed one is Partial as soon as
 * one sub-category is invisible, even if all are, and On if none is or it has none.
 */
function markOf({ isDisplayed, subCategories }: CategoryRecord): CheckBoxState {
  if (!isDisplayed) return CheckBoxState.Off;
  return subCategories.some(({ appearance }) => appearance.invisible) ? CheckBoxState.Partial : CheckBoxState.On;
}
