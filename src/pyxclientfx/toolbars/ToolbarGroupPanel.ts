/*
 * Shows the innermost of a stack of groups as a titled grid of item views, and sizes itself to
 * what those views and the title report. Stepping into a group or back changes the stack and
 * rebuilds the grid at its smallest size. Layout reports then arrive from the items and the title,
 * and each one that needs more room widens or heightens the cells, which resizes the grid and the
 * panel. After a change of size the toolbar is asked to place the panel again. Hiding empties the
 * stack, so the next opening starts at the first level.
 */
import { STATUS_BAR_HEIGHT } from '../configurableui/room/statusBarHeight';
import { Button } from '../controls/buttons/Button';
import { ButtonState } from '../core/enums';
import type { Release } from '../core/lifetime/Lifetime';
import { LOGE } from '../core/log';
import { IconView } from '../images/IconView';
import { TextView } from '../text/TextView';
import { LayoutScheme } from '../theming/LayoutScheme';
import { PlatformColors } from '../theming/PlatformColors';
import { PlatformTextStyles } from '../theming/platformStyles';
import { ContainerView } from '../views/ContainerView';
import { setAccessibleName } from '../views/helpers/setAccessibleName';
import { setShown } from '../views/helpers/setShown';
import { VerticalFlowGridLayoutView } from '../views/layouts/VerticalFlowGridLayoutView';
import { configureIconPair, configureTextPair } from './buttons/decorations';
import { ToolbarItemType } from './enums';
import type { IToolbarItem } from './items/IToolbarItem';
import type { ToolbarGroupItem } from './items/ToolbarGroupItem';
import { screenOf } from './screen';
import { toolbarStrings } from './strings';
import type { Toolbar } from './Toolbar';

const { Dark, Light } = PlatformColors.Text;

/** Makes the arrow look centred in its round button. */
const BACK_ICON_SHIFT = { x: -0.55, y: -0.25 };

/**
 * The floating panel that lists a group's items under its title. It keeps the groups that the user has stepped through,
 * and shows the innermost one. It sizes itself from its content; the toolbar places it.
 */
export class ToolbarGroupPanel extends ContainerView {
  /** The open groups, outermost first, and the items of each. */
  private m_groups: ToolbarGroupItem[] = [];
  /**
   * Pushed, popped and cleared together with `m_groups`, so an index means the same group in both.
   */
  private m_groupItems: (readonly IToolbarItem[])[] = [];
  /**
   * 0 from the time the panel is hidden until items are set again; title reports are ignored
   * meanwhile.
   */
  private m_columnCount = 0;
  private m_rowCount = 0;
  /** Makes the first layout report after a refresh count, even if nothing grew. */
  private m_startRefreshing = false;
  readonly m_label = new TextView();
  private readonly m_labelShadow = new TextView();
  readonly m_backButton = new Button();
  readonly m_itemViewGrid = new VerticalFlowGridLayoutView();
  /**
   * Withdraws the `UpdateLayout` call that is still waiting, so that a burst of item reports ends
   * in one call.
   */
  private m_cancelUpdateLayout: Release | null = null;

  constructor(private readonly m_toolbar: Toolbar) {
    super();
    this._AddTitle();
    this._AddBackButton();
    this._AddGrid();
    this.SetBackgroundColor(PlatformColors.Background._5);
    this.SetCornerRadius(LayoutScheme.Current.Toolbar.CornerRadius);
    this.SetBorderColor(PlatformColors.Background._4);
    this.RequestLayoutChangedCallback();
  }

  /** How many groups are open; 0 while the panel is closed. */
  private get m_groupLevel(): number {
    return this.m_groups.length;
  }

  /** Shows a group as the next level. */
  RegisterGroup(group: ToolbarGroupItem, groupItems: readonly IToolbarItem[]): void {
    const id = group.GetItemId();
    // Groups are compared by id, so a second object with the id of an open group is refused too,
    // and the panel stays as it is.
    if (this.m_groups.some((open) => open.GetItemId() === id)) {
      LOGE(`ERROR: [ToolbarGroupPanel.RegisterGroup] skip adding group ${id}group already included`);
      return;
    }
    this.m_groups.push(group);
    this.m_groupItems.push(groupItems);
    this.Refresh();
  }

  /** Goes back to the enclosing group. */
  public UnregisterGroup(): void {
    this.m_groups.pop();
    this.m_groupItems.pop();
    this.Refresh();
  }

  Refresh(): void {
    // Set before the views are rebuilt, so that the reports which follow are measured against the
    // new state.
    this.m_startRefreshing = true;
    // The first level has no enclosing group to go back to.
    setShown(this.m_backButton, this.m_groupLevel > 1);
    // Comes before the title, because the title's report is divided by the column count that is
    // chosen here.
    this.SetItems(this.m_groupItems.at(-1) ?? []);
    for (const title of [this.m_label, this.m_labelShadow]) {
      title.SetText(this.m_groups.at(-1)?.label ?? '');
      title.RequestSystemViewLayout();
    }
    // Comes last, since it may show the panel, which by now has its new items, title and starting
    // size.
    this.m_toolbar.LayoutPanel(this.m_groupLevel);
  }

  /** For keyboard users: the panel comes last in the focus order, far from its button. */
  FocusFirstItem(): void {
    // `some` stops at the first enabled view that accepts the focus; disabled or refusing views
    // are passed over.
    this.m_itemViewGrid.GetViews().some((view) => view.IsEnabled() && view.SetFocus());
  }

  /** Starts again from the smallest size. The panel grows as the items report theirs. */
  public SetItems(items: readonly IToolbarItem[]): void {
    const sizes = LayoutScheme.Current.Toolbar;
    const grid = this.m_itemViewGrid;
    const isLong = items.length > sizes.GroupPanelMaxItemForSingleColumnDisplay;
    grid.RemoveAllViews();
    // The count must be set before the column width, because the grid's width is computed from
    // both.
    this._SetColumnCount(isLong && this._FitsTwoColumns(sizes.GroupPanelButtonMinWidth) ? 2 : 1, items.length);
    grid.SetHeight(0);
    grid.SetRowHeight(0);
    this._SetColumnWidth(sizes.GroupPanelButtonMinWidth);
    // The grid has no height yet, so the panel starts as high as its title and margins alone.
    this.SetDimensions(this.CalculatePanelWidth(), this.CalculatePanelHeight());
    for (const item of items) this._AddItemView(item);
  }

  private _SetColumnCount(count: number, itemCount: number): void {
    this.m_columnCount = count;
    // Rounds up so that a partly filled row counts: 7 items in 2 columns take 4 rows.
    this.m_rowCount = Math.ceil(itemCount / count);
    this.m_itemViewGrid.SetMaximumColumnCount(count);
  }

  /**
   * A phone may have room for one column only, above all in a language with long words. There the panel covers the
   * toolbar only if one column would be too high for the screen.
   */
  private _FitsTwoColumns(columnWidth: number): boolean {
    const sizes = LayoutScheme.Current.Toolbar;
    const screen = screenOf(this);
    // Without a screen width there is nothing to compare with, so two columns are kept.
    if (!screen?.GetWidth()) return true;
    const { m_itemViewGrid: grid } = this;
    // With columns of 100, a spacing of 4 and a margin of 8, this is 204 + 16 = 220.
    const width = lengthOf(2, columnWidth, grid.GetHorizontalSpacing()) + 2 * sizes.GroupPanelMargin;
    if (width <= this.m_toolbar.GetPanelRoom()) return true;
    // Reads the innermost group's items from the stack, so they must be pushed before the panel
    // refreshes.
    const itemCount = this.m_groupItems.at(-1)?.length ?? 0;
    const rowsHeight = lengthOf(itemCount, sizes.GroupPanelButtonHeight, grid.GetMinimumVerticalSpacing());
    // Reached when two columns would cover the toolbar. They must still fit the screen's width,
    // and a single column must be too high for it.
    return width <= screen.GetWidth() && this._HeightAround(rowsHeight) > screen.GetHeight();
  }

  /**
   * The title has no part in this sum; a long title counts only because it has widened the columns
   * before.
   */
  private CalculatePanelWidth(): number {
    return this.m_itemViewGrid.GetWidth() + 2 * LayoutScheme.Current.Toolbar.GroupPanelMargin;
  }

  private CalculatePanelHeight(): number {
    return this._HeightAround(this.m_itemViewGrid.GetHeight());
  }

  private _HeightAround(gridHeight: number): number {
    const { GroupPanelMargin, GroupPanelTitleHeight, GroupPanelTitleViewGridMargin } = LayoutScheme.Current.Toolbar;
    // An empty grid also drops the gap below the title.
    const belowTitle = gridHeight > 0 ? GroupPanelTitleViewGridMargin + gridHeight : 0;
    return 2 * GroupPanelMargin + GroupPanelTitleHeight + belowTitle;
  }

  /** Grows the cells, and the items with them. Cells never shrink while one group shows. */
  private ResizeViewGrid(newColumnWidth: number, newRowHeight: number): void {
    const grid = this.m_itemViewGrid;
    const isWider = newColumnWidth > grid.GetColumnWidth();
    // Folding goes one way: wider cells can turn two columns into one, and only setting the items
    // again can bring the second back.
    const isFolded = isWider && this.m_columnCount > 1 && !this._FitsTwoColumns(newColumnWidth);
    if (isFolded) this._SetColumnCount(1, this.m_groupItems.at(-1)?.length ?? 0);
    // A fold adds rows, so the grid's height must be computed again even if the rows keep their
    // height.
    const isHigher = isFolded || newRowHeight > grid.GetRowHeight();
    if (isWider) {
      // Runs after the fold, so the grid's width already follows the new column count.
      this._SetColumnWidth(newColumnWidth);
      for (const view of grid.GetViews()) if (view.GetWidth() < newColumnWidth) view.SetWidth(newColumnWidth);
      this.SetWidth(this.CalculatePanelWidth());
    }
    if (isHigher) {
      // On a fold the reported height may be less than the present row height, which must not
      // shrink.
      const rowHeight = Math.max(newRowHeight, grid.GetRowHeight());
      // For 7 items with rows of 30 and a spacing of 2, two columns give 4 × 30 + 3 × 2 = 126, and
      // a fold to one column gives 7 × 30 + 6 × 2 = 222.
      grid.SetHeight(lengthOf(this.m_rowCount, rowHeight, grid.GetMinimumVerticalSpacing()));
      grid.SetRowHeight(rowHeight);
      for (const view of grid.GetViews()) if (view.GetHeight() < rowHeight) view.SetHeight(rowHeight);
      this.SetHeight(this.CalculatePanelHeight());
    }
    if (isWider || isHigher) this.m_toolbar.LayoutPanel(this.m_groupLevel);
  }

  /**
   * Runs after a delay of 0 and compares the panel with the grid as it is by then. If the two
   * already agree, the toolbar is not troubled again.
   */
  UpdateLayout(): void {
    const width = this.CalculatePanelWidth();
    const height = this.CalculatePanelHeight();
    if (width === this.GetWidth() && height === this.GetHeight()) return;
    this.SetDimensions(width, height);
    this.m_toolbar.LayoutPanel(this.m_groupLevel);
  }

  private OnItemLayoutChanged(_left: number, _top: number, width: number, height: number): void {
    const grid = this.m_itemViewGrid;
    // A view that fits its cell changes nothing, which also ends the round of reports that
    // resizing the views sets off.
    if (width <= grid.GetColumnWidth() && height <= grid.GetRowHeight() && !this.m_startRefreshing) return;
    this.m_startRefreshing = false;
    this.m_cancelUpdateLayout?.();
    this.ResizeViewGrid(width, height);
    this.m_cancelUpdateLayout = this.Lifetime.Delay(0, () => this.UpdateLayout());
  }

  /** Widens the columns until the title fits above them, with room for the back button. */
  private OnTitleLayoutChanged(_left: number, _top: number, width: number, _height: number): void {
    const grid = this.m_itemViewGrid;
    const columns = this.m_columnCount;
    this.m_startRefreshing = false;
    // A hidden panel has no columns, and the division below would give an infinite width.
    if (columns === 0) return;
    const contentWidth = width + 2 * LayoutScheme.Current.Toolbar.GroupPanelTitleSideMargin;
    // Shares the width among the columns after taking off the gaps. A title of 200 with side
    // margins of 30 needs 260; two columns with a spacing of 4 get (260 − 4) / 2 = 128 each.
    this.ResizeViewGrid((contentWidth - grid.GetHorizontalSpacing() * (columns - 1)) / columns, grid.GetRowHeight());
  }

  /** On a low screen the panel overlaps the status bar. That has the same colour, so there the panel has a border. */
  override OnLayoutChanged(_left: number, _top: number, _width: number, height: number): void {
    const statusBarTop = (screenOf(this)?.GetHeight() ?? 0) - STATUS_BAR_HEIGHT;
    // A panel that ends exactly at the top of the status bar does not count as overlapping.
    const isOverStatusBar = this.GetYPosition() + height > statusBarTop;
    this.SetBorderWidth(isOverStatusBar ? LayoutScheme.Current.Toolbar.BorderWidth : 0);
  }

  /**
   * The item views stay in the grid until the next `SetItems` removes them.
   */
  override _OnHide(): void {
    super._OnHide();
    this.m_groups = [];
    this.m_groupItems = [];
    this.m_columnCount = 0;
    this.m_rowCount = 0;
  }

  private _SetColumnWidth(width: number): void {
    const grid = this.m_itemViewGrid;
    grid.SetColumnWidth(width);
    // Uses the current column count, so a changed count must be stored first.
    grid.SetWidth(lengthOf(this.m_columnCount, width, grid.GetHorizontalSpacing()));
  }

  private _AddItemView(item: IToolbarItem): void {
    const view = item.CreateItemView(ToolbarItemType.GroupPanel, this.m_toolbar);
    if (!view) return;
    // Each view reports its own frame, so a single large item can enlarge the cells of all.
    view.OnLayoutChanged = (...frame) => this.OnItemLayoutChanged(...frame);
    view.RequestLayoutChangedCallback();
    this.m_itemViewGrid.AddView(view);
  }

  private _AddTitle(): void {
    const { GroupPanelTitleHeight, GroupPanelMargin } = LayoutScheme.Current.Toolbar;
    const { m_label: title, m_labelShadow: shadow } = this;
    configureTextPair(title, shadow, GroupPanelTitleHeight);
    title.TopEdgeMidpoint().Align(this.TopEdgeMidpoint(), 0, false, GroupPanelMargin);
    title.SetTextColor(Light._88);
    shadow.SetTextColor(Dark._88);
    title.OnLayoutChanged = (...frame) => this.OnTitleLayoutChanged(...frame);
    title.RequestLayoutChangedCallback();
    // The shadow is added first, so that the title lies over it.
    for (const view of [shadow, title]) {
      view.SetStyle(PlatformTextStyles.Current.Title);
      this.AddView(view);
    }
  }

  private _AddBackButton(): void {
    const {
      GroupPanelBackButtonSize: size,
      GroupPanelMargin,
      GroupPanelButtonIconMargin,
    } = LayoutScheme.Current.Toolbar;
    const button = this.m_backButton;
    button.SetDimensions(size, size);
    button.SetCornerRadius(size / 2);
    button.AlignLeftToLeft(this, GroupPanelMargin + GroupPanelButtonIconMargin);
    button.VerticalAxisCenterline().Align(this.m_label.VerticalAxisCenterline());
    button.OnPressed(() => this.UnregisterGroup());
    setAccessibleName(button, toolbarStrings.Texts.LABEL_BackToToolbar);
    addBackIcon(button, size);
    this.AddView(button);
  }

  private _AddGrid(): void {
    const sizes = LayoutScheme.Current.Toolbar;
    const grid = this.m_itemViewGrid;
    // The grid hangs from the title's lower edge by the same margin that `_HeightAround` adds;
    // change both together.
    grid.TopEdgeMidpoint().Align(this.m_label.BottomEdgeMidpoint(), 0, false, sizes.GroupPanelTitleViewGridMargin);
    grid.SetRowHeight(sizes.GroupPanelButtonHeight);
    grid.SetHorizontalSpacing(sizes.GroupPanelViewGridHorizontalSpacing);
    // Minimum and maximum are equal, which fixes the spacing. The height sums in this class use
    // the minimum and rely on that.
    grid.SetMinimumVerticalSpacing(sizes.GroupPanelViewGridVerticalSpacing);
    grid.SetMaximumVerticalSpacing(sizes.GroupPanelViewGridVerticalSpacing);
    // The panel sets the cell sizes and the grid's width itself, from the reports of the items and
    // the title.
    grid.SuppressAutomaticItemHeight();
    grid.SuppressAutomaticItemWidth();
    grid.SuppressAutomaticWidth();
    this.AddView(grid);
  }
}

function addBackIcon(button: Button, size: number): void {
  const icon = new IconView();
  const shadow = new IconView();
  configureIconPair(icon, shadow, size, size, 'toolbar/back_24.png');
  icon.LeftTopCorner().Align(button.LeftTopCorner(), BACK_ICON_SHIFT.x, false, BACK_ICON_SHIFT.y);
  button.AddView(shadow);
  button.AddView(icon);
  button.OnApplyStyle((state) => {
    const [color, shadowColor] = backIconColors(state);
    icon.SetIconColor(color);
    shadow.SetIconColor(shadowColor);
    return false;
  });
}

/**
 * Hover and press share the icon's tint and differ only in the shadow; other states get the light
 * icon.
 */
function backIconColors(state: ButtonState): [icon: number, shadow: number] {
  if (state === ButtonState.MouseOver) return [PlatformColors.Primary.Tint, Dark._100];
  if (state === ButtonState.Pressed) return [PlatformColors.Primary.Tint, Dark._0];
  return [Light._88, Dark._88];
}

/** The length of a line of equal cells. */
function lengthOf(count: number, cellSize: number, spacing: number): number {
  // The gaps are one fewer than the cells: 3 cells of 40 with a spacing of 2 give 124. `Math.max`
  // keeps an empty line at 0 instead of a negative length.
  return count * cellSize + Math.max(0, count - 1) * spacing;
}
