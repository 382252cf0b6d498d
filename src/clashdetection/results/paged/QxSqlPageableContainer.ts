import { Promise } from '../../../pyxclientfx/core/Promise';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { SortableList } from '../../../yarrowui/sorting/SortOptionsView';
import { idBinding, isSameId } from '../../core/ids';
import type { Binding, ColumnValue, InstanceId } from '../../core/messages';
import { ALL_ROWS, Utilities } from '../../core/Utilities';
import { reportBindings } from '../rows/resultQueries';
import { type Page, PageCache, type StatementRow } from './PageCache';
import { type FormatInfo, PagedListView } from './PagedListView';
import { bindingsOf, buildStatements, filterCondition, type QueryInfo } from './PagedStatements';

interface CacheInfo {
  pageSize: number;
  cacheSizeInPages: number;
}

/**
 * Lists the rows of a statement over the clash results store. It loads the ids of all rows at once, and the rows a page
 * at a time as they are shown. The selection is kept by id across reloads. Nothing is loaded until the owner asks.
 */
export class QxSqlPageableContainer extends PagedListView implements SortableList {
  public sortDirection: 'ASC' | 'DESC' = 'ASC';
  sortByField: string | null = null;
  idQuery: string;
  itemQuery: string;
  /** The rows of the id statement. Each holds only its id. */
  private qxInstanceIdsByIndex: StatementRow[] = [];
  private selectedIndices: number[] = [];
  private backedupSelectedQxInstanceIds: ColumnValue[] = [];
  private readonly m_cache: PageCache;
  private m_latestReload = Promise.Resolve();
  private m_isMirroringSelection = false;

  /** Throws if the query has no `from`. */
  constructor(
    pane: ContainerView,
    readonly queryInfo: QueryInfo,
    formatInfo: FormatInfo,
    private readonly cacheInfo: CacheInfo,
    readonly allowMultiSelect = false,
  ) {
    // Built first, so that a faulty query leaves no views behind.
    const statements = buildStatements(queryInfo, cacheInfo.pageSize);
    super(pane, formatInfo);
    Object.assign(this, statements);
    this.m_cache = new PageCache(cacheInfo.cacheSizeInPages, (pageIndex) => this._LoadPage(pageIndex));
  }

  /** Hook, called after every selection change except `DeselectAll`, and after every reload that finds rows. */
  OnItemSelected(_selectedIndices: readonly number[]): Promise<void> {
    return Promise.Resolve();
  }

  // Changing the statement

  /** Also reloads the list. */
  SetSortByField(field: string): Promise<void> {
    this.sortByField = field;
    this.queryInfo.orderBy = `ORDER BY ${field} ${this.sortDirection}`;
    return this._Requery();
  }

  /** Without a sort field, it only remembers the direction. */
  SetSortDescending(descending: boolean): Promise<void> {
    this.sortDirection = descending ? 'DESC' : 'ASC';
    return this.sortByField ? this.SetSortByField(this.sortByField) : Promise.Resolve();
  }

  /** The sort button asks for this. A paged list has no display modes. */
  GetMode(): undefined {
    return undefined;
  }

  /** Lists the rows whose property equals a parameter of `SetBindings`. Without arguments, removes that condition. */
  Select(propertyName?: string | null, bindingField?: string | null): Promise<void> {
    if (propertyName && bindingField) this.queryInfo.where = `WHERE ${propertyName} = :${bindingField}`;
    else Object.assign(this.queryInfo, { where: null, bindings: null });
    return this._Requery();
  }

  /** Takes effect with the next reload. */
  SetBindings(bindings: Binding[] | null): void {
    this.queryInfo.bindings = bindings;
  }

  /** Searches the text columns. Unless the match is exact, "%" and "_" in the text are wildcards. */
  SetFilter(filterText?: string | null, exactMatch = false): Promise<void> {
    this.ClearFilter();
    if (filterText) {
      const names = this.formatInfo.columns.flatMap(({ name, type }) => (name && type === 'string' ? [name] : []));
      this.queryInfo.whereFilter = filterCondition(names, exactMatch);
      this.queryInfo.filterBindings = [{ name: 'filter', value: exactMatch ? filterText : `%${filterText}%` }];
    }
    return this._Requery();
  }

  /** Takes effect with the next change of the statement. */
  ClearFilter(): void {
    Object.assign(this.queryInfo, { whereFilter: null, filterBindings: null });
  }

  /** An empty list removes the restriction. A list without any valid id matches no row. */
  SetupReportIdFilter(reportIds: readonly (InstanceId | null)[]): Promise<void> {
    if (reportIds.length === 0) return this.ClearReportIdFilter();
    Object.assign(this.queryInfo, { reportIdFilter: reportIds, reportIdBindings: reportBindings(reportIds) });
    return this._Requery();
  }

  /** Also reloads the list. */
  public ClearReportIdFilter(): Promise<void> {
    Object.assign(this.queryInfo, { reportIdFilter: null, reportIdBindings: null });
    return this._Requery();
  }

  // Loading

  /** Loads the ids. If a later reload overtakes this one, the promise settles with that one. */
  Reload(): Promise<void> {
    const bindings = bindingsOf(this.queryInfo);
    const reload: Promise<void> = this._Query(this.idQuery, bindings.length > 0 ? bindings : null, ALL_ROWS).Then(
      (rows) => (reload === this.m_latestReload ? this._ShowIds(rows) : this.m_latestReload),
      () => (reload === this.m_latestReload ? this._Fail() : this.m_latestReload),
    );
    this.m_latestReload = reload;
    return reload;
  }

  /** Shows the same rows as they are stored by now. The user's place in the list stays. */
  Follow(): Promise<void> {
    this.m_cache.Clear();
    return this.Refresh();
  }

  /** Resolves with undefined if there is no such row, or if it could not be loaded. */
  override RequestItemAtIndex(position: number): Promise<StatementRow | undefined> {
    const { pageSize } = this.cacheInfo;
    return new Promise((resolve) =>
      this.FillPageAtIndex(Math.floor(position / pageSize), ({ rows }) => resolve(rows[position % pageSize])),
    );
  }

  public FillPageAtIndex(pageIndex: number, callback: (page: Page) => void): void {
    this.m_cache.Fill(pageIndex, callback);
  }

  public GetPageFromCache(pageIndex: number): Page | undefined {
    return this.m_cache.Find(pageIndex);
  }
  get cachedPages(): readonly Page[] {
    return this.m_cache.pages;
  }

  override GetItemCount(): number {
    return this.qxInstanceIdsByIndex.length;
  }

  GetQxInstanceIdByIndex(position: number): ColumnValue {
    return this.qxInstanceIdsByIndex[position]?.[0];
  }

  GetIndexByQxInstanceId(id: ColumnValue): number | undefined {
    const position = this.qxInstanceIdsByIndex.findIndex(([listed]) => isSameId(listed, id));
    return position < 0 ? undefined : position;
  }

  Clear(): Promise<void> {
    this._Clear();
    this.ShowEmptyView();
    return Promise.Resolve();
  }

  _Clear(): void {
    this.m_cache.Clear();
    this.qxInstanceIdsByIndex = [];
    this.listView.SetItemCount(0);
    this._SetSelection([]);
  }

  // Selection

  ToggleSelectionAtIndex(position: number): Promise<void> {
    const isRemoved = this.allowMultiSelect && this.selectedIndices.includes(position);
    if (!isRemoved) return this.SelectByIndex(position);
    return this._ChangeSelection(this.selectedIndices.filter((selected) => selected !== position));
  }

  SelectByIndex(position: number): Promise<void> {
    return this._ChangeSelection(
      this.allowMultiSelect ? [...new Set([...this.selectedIndices, position])] : [position],
    );
  }

  /** Does nothing if the id is not listed. */
  SelectByQxInstanceId(id: ColumnValue): Promise<void> {
    const position = this.GetIndexByQxInstanceId(id);
    return position === undefined ? Promise.Resolve() : this.SelectByIndex(position);
  }

  DeselectAll(): Promise<void> {
    this._SetSelection([]);
    return this.Refresh();
  }

  /** Returns the first selected position, or -1. */
  GetSelectedIndex(): number {
    return this.selectedIndices[0] ?? -1;
  }

  override GetSelectedIndices(): readonly number[] {
    return this.selectedIndices;
  }

  /** An empty selection leaves an earlier backup in place. */
  private BackupSelectedIndices(): void {
    if (this.selectedIndices.length === 0) return;
    this.backedupSelectedQxInstanceIds = this.selectedIndices.map((position) => this.GetQxInstanceIdByIndex(position));
  }

  /** Selects the backed-up ids that are still listed, in list order. */
  private RestoreSelectedIndices(): void {
    const backup = this.backedupSelectedQxInstanceIds.splice(0);
    const positions = backup.flatMap((id) => this.GetIndexByQxInstanceId(id) ?? []);
    this._SetSelection(positions.sort((a, b) => a - b));
    if (this.GetItemCount() > 0 || backup.length > 0) this.OnItemSelected(this.selectedIndices);
  }

  protected override _OnRowChosen(position: number): void {
    if (!this.m_isMirroringSelection) this.ToggleSelectionAtIndex(position);
  }

  private _ChangeSelection(positions: number[]): Promise<void> {
    this._SetSelection(positions);
    return this.Lifetime.Guard(this.OnItemSelected(positions)).Then(() => this.Refresh());
  }

  /** The list view ignores a press on the row that it considers selected, and its arrow keys start from that row. */
  private _SetSelection(positions: number[]): void {
    this.selectedIndices = positions;
    const latest = positions.at(-1);
    this.m_isMirroringSelection = true;
    if (latest === undefined) this.listView.ResetSelection();
    else this.listView.SelectItem(latest, 0, true);
    this.m_isMirroringSelection = false;
  }

  private _Requery(): Promise<void> {
    Object.assign(this, buildStatements(this.queryInfo, this.cacheInfo.pageSize));
    return this.Reload();
  }

  private _ShowIds(rows: StatementRow[] | undefined): void {
    this.BackupSelectedIndices();
    this._Clear();
    this.ShowListView();
    if (!rows) return;
    this.qxInstanceIdsByIndex = rows;
    this.RestoreSelectedIndices();
    this.listView.SetItemCount(rows.length);
  }

  private _LoadPage(pageIndex: number): Promise<StatementRow[]> {
    const { pageSize } = this.cacheInfo;
    const ids = this.qxInstanceIdsByIndex.slice(pageIndex * pageSize, (pageIndex + 1) * pageSize);
    if (ids.length === 0) return Promise.Resolve([]);
    const bindings = [...ids.map(([id], i) => idBinding(`p${i}`, id)), ...bindingsOf(this.queryInfo)];
    return this._Query(this.itemQuery, bindings, pageSize).Then(
      (rows) => {
        this.ShowListView();
        return rows ?? [];
      },
      () => this._Fail(),
    );
  }

  /** Runs a statement under the loading view. The reply is dropped if the list has been destroyed by then. */
  private _Query(qxSql: string, bindings: Binding[] | null, stepCount: number): Promise<StatementRow[] | undefined> {
    this.PresentLoadingView();
    const request = this.Lifetime.Guard(Utilities.ExecuteQxSql(qxSql, bindings, stepCount));
    const dismiss = () => this.DismissLoadingView();
    request.Then(dismiss, dismiss);
    return request.Then((reply) => reply?.rows);
  }

  private _Fail(): Promise<never> {
    this.ShowEmptyView();
    return Promise.Reject();
  }
}
