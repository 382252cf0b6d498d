import { Promise } from '../../../pyxclientfx/core/Promise';
import { removeFirst } from '../../../pyxclientfx/core/registrations';
import { ListView } from '../../../pyxclientfx/lists/ListView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { HorizontalScrollView } from '../../../pyxclientfx/views/scrolling/HorizontalScrollView';
import { LoadingView } from '../../../yarrowui/busy/LoadingView';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { l10n } from '../../core/l10n';
import type { ColumnValue } from '../../core/messages';
import { UiTheme } from '../../core/UiTheme';
import { createCentredText } from '../../kit/formViews';
import type { StatementRow } from './PageCache';
import { type PagedColumn, PagedRowView } from './PagedRowView';

/** A column's share of a width that is not known yet. */
const UNKNOWN_SHARE = 10;

export interface FormatInfo {
  columns: readonly PagedColumn[];
  /** Resolves with one value for each column. */
  extractColumnValues(row: StatementRow, columns: readonly PagedColumn[]): Promise<unknown[]>;
}

/** The views of a paged list: a header and rows that scroll sideways together. A subclass supplies the rows. */
export abstract class PagedListView extends HorizontalScrollView {
  readonly listContainerView = new ContainerView();
  readonly listView = new ListView();
  readonly emptyView = createCentredText(l10n.TEXT_NoItemsFound, UiTheme.titleTextSize);
  readonly m_loadingView = this.Lifetime.Own(new LoadingView());
  readonly allItemViews: PagedRowView[] = [];
  headerView: PagedRowView;
  private m_titleWidths?: number[];
  /** The number of loads in progress. */
  private m_loadingCount = 0;
  /** The id of the record that each row shows. A row that shows nothing yet has none. */
  private readonly m_shownIds = new WeakMap<PagedRowView, ColumnValue>();

  /** The loading view is presented in `pane`. */
  constructor(
    readonly pane: ContainerView,
    readonly formatInfo: FormatInfo,
  ) {
    super();
    this._SetupListView();
    this._SetupEmptyView();
    this._SetupLayout();
    this._SetupLoadingView();
  }

  abstract GetItemCount(): number;
  abstract GetSelectedIndices(): readonly number[];
  abstract GetQxInstanceIdByIndex(position: number): ColumnValue;
  abstract GetIndexByQxInstanceId(id: ColumnValue): number | undefined;
  abstract RequestItemAtIndex(position: number): Promise<StatementRow | undefined>;
  /** Called when a press or a key has selected a row of the list view. */
  protected abstract _OnRowChosen(position: number): void;

  override Show(): Promise<void> {
    super.Show();
    return this.Refresh();
  }

  /** Fills the rows that the list view has created again. */
  Refresh(): Promise<void> {
    const count = this.GetItemCount();
    const rows = this.allItemViews.map((row) =>
      row.position !== undefined && row.position < count ? this._ConfigureItemView(row, row.position) : undefined,
    );
    return Promise.All(rows).Then(() => {});
  }

  ScrollToVerticalOffset(offset: number): void {
    this.listView.ScrollToVerticalOffset(offset);
  }

  ScrollToBottom(): Promise<void> {
    this.ScrollToVerticalOffset(this.GetItemCount() * UiTheme.listItemRowHeight - this.listView.GetHeight());
    return this.Refresh();
  }

  // Either the list or the empty view is shown.

  ShowListView(): void {
    this.HideEmptyView();
    this.listContainerView.Show();
    this.listContainerView.BringToFront();
  }

  ShowEmptyView(): void {
    this.HideListView();
    this.emptyView.Show();
    this.emptyView.BringToFront();
  }

  private HideListView(): void {
    this.listContainerView.Hide();
  }

  private HideEmptyView(): void {
    this.emptyView.Hide();
  }

  /** Shows the loading view until every call has been matched by `DismissLoadingView`. */
  PresentLoadingView(): void {
    if (++this.m_loadingCount > 1) return;
    this.m_loadingView.Show();
    this.m_loadingView.m_modalPresentationBackingView?.BringToFront();
    this.m_loadingView.BringToFront();
    this.m_loadingView.StartAnimating();
  }

  DismissLoadingView(): void {
    if (this.m_loadingCount > 0 && --this.m_loadingCount === 0) this.m_loadingView.StopAnimating();
  }

  // Column widths

  /** The columns share the width. If their offsets, minimums and titles need more, the list scrolls sideways. */
  private SetListViewItemColumnWidths(row: PagedRowView): void {
    const { columns } = this.formatInfo;
    if (columns.length === 0) return;
    const available = this.GetWidth();
    const share = available < 0 ? UNKNOWN_SHARE : available / columns.length;
    this.m_titleWidths ??= this.headerView.MeasureTexts();
    const titles = this.m_titleWidths;
    const widths = columns.map(({ widthOffset = 0, widthMin = 0 }, index) =>
      Math.max(share + widthOffset, widthMin, titles[index]),
    );
    for (const [index, width] of widths.entries()) row.columns[index].SetWidth(width);
    const sum = widths.reduce((total, width) => total + width);
    const total = Math.max(sum, available);
    if (this.listContainerView.GetWidth() !== total) this.listContainerView.SetWidth(total);
  }

  private SetupDynamicLayout(): void {
    for (const row of [this.headerView, ...this.allItemViews]) this.SetListViewItemColumnWidths(row);
  }

  override OnLayoutChanged(): void {
    this.SetupDynamicLayout();
  }

  // Rows

  private _CreateHeaderView(): PagedRowView {
    const header = this._CreateItemView(true);
    header.SetHeight(UiTheme.listHeaderHeight);
    return header;
  }

  _CreateItemView(isHeaderView = false): PagedRowView {
    const row = new PagedRowView(this.formatInfo.columns, isHeaderView);
    if (isHeaderView) return row;
    this.allItemViews.push(row);
    row.Lifetime.Add(() => removeFirst(this.allItemViews, row));
    this.SetListViewItemColumnWidths(row);
    const select = () => {
      const position = this._FindPosition(row);
      if (position !== undefined) this.listView.SelectItem(position, 0, true);
      return false;
    };
    row.RegisterPlatformTargetPressGestureListener();
    if (uiContext().IsAndroidPlatform()) row.OnPointerUp = select;
    else row.SetPressHandler(select);
    return row;
  }

  /** A row whose data could not be loaded stays empty. */
  _ConfigureItemView(row: PagedRowView, position: number, _section = 0): Promise<void> {
    if (row.position !== position) this._ShowRecord(row);
    row.position = position;
    const id = this.GetQxInstanceIdByIndex(position);
    row.SetPlatformTargetId(`ListItem_${position}`);
    row.SetSelected(this.GetSelectedIndices().includes(position));
    const { formatInfo } = this;
    return this.RequestItemAtIndex(position)
      .Then((item) => (item ? formatInfo.extractColumnValues(item, formatInfo.columns) : undefined))
      .Then((values) => {
        // While the page was loading, the list view may have reused the row, or a reload may have changed the order.
        if (row.isDestroyed || row.position !== position || id !== this.GetQxInstanceIdByIndex(position)) return;
        this._ShowRecord(row, id, values);
      });
  }

  private _ShowRecord(row: PagedRowView, id?: ColumnValue, values?: readonly unknown[]): void {
    if (values) {
      row.ShowValues(values);
      this.m_shownIds.set(row, id);
    } else {
      row.ShowNothing();
      this.m_shownIds.delete(row);
    }
  }

  /** After a reload, a row shows its former record until the new one arrives. A press means the one that it shows. */
  private _FindPosition(row: PagedRowView): number | undefined {
    const id = this.m_shownIds.get(row);
    return id === undefined ? row.position : this.GetIndexByQxInstanceId(id);
  }

  // Construction

  private _SetupListView(): void {
    const list = this.listView;
    this.headerView = this._CreateHeaderView();
    list.Configure({ id: 'List', background: UiTheme.dialogBackgroundColor, rowHeight: UiTheme.listItemRowHeight });
    list.IsArrowKeySelectionNavigationEnabled = true;
    list.OnItemSelected = (position) => this._OnRowChosen(position);
    list.CreateItemView = () => this._CreateItemView();
    list.ConfigureItemView = (row: PagedRowView, position) => void this._ConfigureItemView(row, position);
  }

  private _SetupEmptyView(): void {
    this.emptyView.SetBackgroundColor(UiTheme.backgroundColor);
  }

  private _SetupLayout(): void {
    this.listContainerView.FillV([this.headerView, this.listView]);
    this.FillH([this.listContainerView], 0, 0, null, 0);
    this.emptyView.FitInView(this);
    this.RequestLayoutChangedCallback();
  }

  private _SetupLoadingView(): void {
    this.m_loadingView.PresentCentered({ container: this.pane });
  }
}
