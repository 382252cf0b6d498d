/*
 * Shows the clash jobs in a grid list and keeps the user's choice of them. `Reload` and `_Follow`
 * both go through `_Load`, and only the newest load reaches `_FinishLoad`, which picks the list or
 * the empty view and hands the records to the grid list. Presses on a row run the other way:
 * through the grid list's replaced `SelectItem` and `DeselectItem` into `_SetSelected`, which
 * changes the record, then the check box, and then calls the selection hook. Menu commands look
 * their job up again by id when they are used.
 */
import { sprintf } from 'sprintf-js';
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { LOGI, LOGW } from '../../pyxclientfx/core/log';
import { looselyEquals } from '../../pyxclientfx/core/looselyEquals';
import { Promise } from '../../pyxclientfx/core/Promise';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../pyxclientfx/views/helpers/setAccessibleName';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import { SearchPanel } from '../../yarrowui/collections/SearchPanel';
import { YarrowUiGridListView } from '../../yarrowui/collections/YarrowUiGridListView';
import { GridListSelectionType, ThumbnailTileMode } from '../../yarrowui/core/enums';
import { onPress } from '../../yarrowui/helpers/pressByKeyboard';
import { AsyncManager } from '../core/AsyncManager';
import { isSameId } from '../core/ids';
import { l10n } from '../core/l10n';
import type { InstanceId } from '../core/messages';
import { refreshResults } from '../core/refreshResults';
import { EnableClashJobCreation } from '../core/reviewLayouts';
import { Utilities } from '../core/Utilities';
import type { ClashDetectionToolbar } from '../kit/ClashDetectionToolbar';
import { Icons } from '../kit/Icons';
import { Theme } from '../kit/Theme';
import { BusyCursor } from './BusyCursor';
import { createEmptyJobsView } from './createEmptyJobsView';
import { createJobsTitleBar } from './createJobsTitleBar';
import { ItemView } from './ItemView';
import { JobManager } from './JobManager';
import {
  buildJobsStatement,
  type JobRecord,
  type JobsQueryInfo,
  keepChoice,
  type LoadedJobs,
  loadJobs,
} from './jobQueries';
import { showJobMenu } from './showJobMenu';
import { showProcessedJob } from './showProcessedJob';

const GRID_LIST_ID = 'JobsGridListView';
/**
 * Index into `queryInfo.select`, counted from 0, of the column whose formatter `_FillRow` borrows.
 * It has to follow any change in the order of those columns.
 */
const LAST_RUN_COLUMN = 4;
const ROW_HEIGHT = 60;
const MENU_BUTTON_SIZE = 48;

/**
 * Lists the clash jobs of the open model, each with a check box. A job's `isSelected` alone says whether it is chosen,
 * so the choice survives sorting and searching. All positions are display positions.
 */
export class JobsListView extends ContainerView {
  /**
   * The records of the last load shown. A display position is no index into this array;
   * `RequestItemAtIndex` translates one.
   */
  jobs: JobRecord[] = [];
  readonly asyncManager = new AsyncManager('JobsListView');
  private readonly m_statement: string;
  private readonly m_listContainer = new ContainerView();
  private readonly m_gridList = new YarrowUiGridListView<JobRecord, ItemView>(GRID_LIST_ID, ThumbnailTileMode.List, 0);
  private readonly m_busyCursor = new BusyCursor();
  private m_titleBar: ClashDetectionToolbar;
  private m_emptyView: ContainerView;
  /**
   * Null while no search is open. `_OnRowPressed` reads it to decide whether a press may untick a
   * job.
   */
  private m_searchPanel: SearchPanel<JobRecord, ItemView> | null = null;
  private m_userId: InstanceId = '';
  /**
   * Compared by identity: a load that is no longer this promise has been overtaken.
   */
  private m_newestLoad = Promise.Resolve();

  constructor(readonly queryInfo: JobsQueryInfo) {
    // Built before `super()`, which is possible because it does not touch `this`. If it throws, no
    // view has been created yet.
    const statement = buildJobsStatement(queryInfo);
    super();
    this.m_statement = statement;
    this.SetBorderWidth(LayoutScheme.Current.WidgetBorderSize);
    // The list covers its widget, and with it the widget's own border.
    this.SetBorderColor(ColorScheme.Current.WidgetBorder);
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    // The order matters: the list and the empty view are both aligned to the title bar, and
    // `_ShowJobs` needs the grid list's row callbacks in place.
    this.SetupTitleBar();
    this.SetupListView();
    this.SetupBusyCursor();
    this.SetupEmptyView();
    this._ShowJobs([]);
    this.Lifetime.OnMessage('ClashDetection.Message.RefreshJobsList', () => this._RefreshList());
    this.Lifetime.OnMessage('ClashDetection.Message.JobsChangedElsewhere', () => this._Follow());
  }

  /** Hook, called once for each change of the chosen jobs. The row is null if the job has none in sight. */
  OnClashJobItemViewSelected(_row: ItemView | null, _position: number, _section: number): Promise<void> {
    // Neither `_SetSelected` nor `_FinishLoad` waits for the promise that an override returns.
    return Promise.Resolve();
  }

  // Loading

  /**
   * Loads the jobs and chooses all of them, unless the choice is kept. A load that a newer one has overtaken settles like
   * that one.
   */
  Reload(keepsChoice = false): Promise<void> {
    if (this.Lifetime.IsEnded) return Promise.Resolve();
    this.ShowListView();
    this.ShowBusyCursor();
    return this._Load(keepsChoice);
  }

  /** Takes over what another tab has changed. The list stays usable meanwhile, and the choice stays as it is. */
  private _Follow(): void {
    const load = this._Load(true);
    load.Then(
      () => {
        // An overtaken load settles together with the newer one. If two messages arrive in quick
        // succession, both promises resolve, but only the second passes this test, so the results
        // are refreshed once.
        if (load === this.m_newestLoad) refreshResults();
      },
      () => LOGW('The changed clash jobs could not be loaded'),
    );
  }

  private _Load(keepsChoice: boolean): Promise<void> {
    const finish = (loaded: LoadedJobs | null) => {
      // Returning the newer promise makes this one settle with it. The busy cursor stays as it is
      // until that load reaches `_FinishLoad`.
      if (this.m_newestLoad !== load) return this.m_newestLoad;
      // The view may have ended while the query ran. The load then resolves without touching its
      // views.
      return this.Lifetime.IsEnded ? undefined : this._FinishLoad(loaded, keepsChoice);
    };
    // A failure also goes through `finish`, as null, so that an overtaken load that failed still
    // takes the outcome of the newer one.
    const load: Promise<void> = loadJobs(this.m_statement).Then(finish, () => finish(null));
    this.m_newestLoad = load;
    return load;
  }

  Refresh(): Promise<void> {
    // Redraws from the records at hand; `Reload` is the one that queries again.
    this.m_gridList.Refresh();
    return Promise.Resolve();
  }

  Clear(): Promise<void> {
    // Does not call the selection hook and does not cancel a load under way, which will fill the
    // list when it ends.
    this._ShowJobs([]);
    this.ShowEmptyView();
    return Promise.Resolve();
  }

  private ShowBusyCursor(): void {
    this.m_busyCursor.Start();
  }

  private HideBusyCursor(): void {
    this.m_busyCursor.Stop();
  }

  private ShowEmptyView(): void {
    // The panel searches the list that is about to be hidden, so it is closed first.
    this.m_searchPanel?.OnClose();
    this.HideListView();
    this.m_emptyView.Show();
  }

  private ShowListView(): void {
    this.HideEmptyView();
    this.m_listContainer.Show();
  }

  private HideEmptyView(): void {
    this.m_emptyView.Hide();
  }

  private HideListView(): void {
    this.m_listContainer.Hide();
  }

  // The displayed jobs

  GetItemCount(): number {
    // Counts what the grid list reports, not `jobs`, and takes a missing answer as 0.
    return this.m_gridList.GetItemsBy()?.length ?? 0;
  }

  RequestItemAtIndex(position: number): JobRecord | null {
    return this.m_gridList.GetItem(position);
  }

  public RequestItemByQxInstanceId(jobId: InstanceId): JobRecord | null {
    return this.RequestItemAtIndex(this._FindPosition(jobId));
  }

  // The choice

  GetSelectedIndices(): number[] {
    // Asks the record at each display position, because `isSelected` is the only store of the
    // choice. With four rows of which the second and the last are ticked, the result is [1, 3].
    const positions = Array.from({ length: this.GetItemCount() }, (_, position) => position);
    return positions.filter((position) => this.RequestItemAtIndex(position)?.isSelected);
  }

  /** Returns -1 if no job is chosen. */
  public GetSelectedIndex(): number {
    return this.m_gridList.FindPosition((job) => job.isSelected);
  }

  GetSelectedJobs(): JobRecord[] {
    // The empty array makes `flatMap` drop a position without a record, so the result holds no
    // null.
    return this.GetSelectedIndices().flatMap((position) => this.RequestItemAtIndex(position) ?? []);
  }

  public GetSelectedJobIds(): InstanceId[] {
    return this.GetSelectedJobs().map((job) => job.jobId);
  }

  /** One entry for each chosen job; null for one that has never run. */
  public GetSelectedJobReportIds(): (InstanceId | null)[] {
    return this.GetSelectedJobs().map((job) => job.reportId);
  }

  SelectByQxInstanceId(jobId: InstanceId): Promise<void> {
    return this.SelectByIndex(this._FindPosition(jobId));
  }

  /** Scrolls a job into view, and chooses it unless it is chosen already. */
  public SelectByIndex(position: number): Promise<void> {
    const job = this.RequestItemAtIndex(position);
    if (job) this.m_gridList.ScrollItemIntoView(position, 0);
    // Without the test for `isSelected`, choosing a chosen job would call the hook although
    // nothing has changed.
    if (job && !job.isSelected) this._SetSelected(position, true);
    return Promise.Resolve();
  }

  /** Does not call the selection hook. */
  DeselectAll(): void {
    // The records come first, because the refresh below fills the check boxes from them.
    // `GetSelectedJobs` has finished its array before the loop starts, so unticking does not
    // disturb the walk.
    for (const job of this.GetSelectedJobs()) job.isSelected = false;
    this.m_gridList.DeselectAll();
    this.m_gridList.Refresh();
  }

  // Commands

  /** Its row takes no presses until the list has been loaded without it, or until the deletion fails. */
  CoverDeletedJob(jobId: InstanceId, deletion: Promise<unknown>): void {
    // Matched by id rather than by position, since sorting or loading can move the job to another
    // row.
    this.m_gridList.Deletions.Add((job) => isSameId(job.jobId, jobId), deletion);
  }

  private OnOrderButtonPressed(): void {
    this.m_gridList.SetSortDescending(!this.m_gridList.GetSortDescending());
    this.m_gridList.UpdateFilteredItems();
  }

  OnSearchButtonPressed(): void {
    // Allows one panel at a time, and none over an empty list.
    if (this.m_searchPanel || this.jobs.length === 0) return;
    const panel = new SearchPanel(this.m_gridList, this.m_listContainer, 'jobId');
    panel.FitInView(this);
    this.m_searchPanel = panel;
    // Once the panel's lifetime ends, a press on a chosen row unticks it again and a new search
    // can be opened.
    panel.Lifetime.Add(() => {
      this.m_searchPanel = null;
    });
  }

  private OnCreateNewPressed(): void {
    sendToUiThread('ClashDetection.Message.StartEditFrontstageWithNewJob', {});
  }

  /** The menu stays with its job, even if the list is loaded again while it is open. */
  private ContextMenuHandler(row: ItemView, position: number): boolean {
    const job = this.RequestItemAtIndex(position);
    if (!job) return true;
    // Looked up at the moment a command is used. If the menu was opened at position 2 and a reload
    // has moved the job to 5, the command gets 5. If the job is gone, the position is -1, and the
    // commands do nothing when no record is found.
    const positionNow = () => this._FindPosition(job.jobId);
    const commands = {
      edit: () => this.OnEditSelected(positionNow()),
      delete: () => this.OnDeleteSelected(positionNow()),
      share: () => this.OnShareSelected(positionNow()),
      process: () => this.OnProcessSelected(positionNow()),
    };
    // Tied to the list's lifetime, so that the menu does not outlive the view its commands work
    // on.
    this.Lifetime.Own(showJobMenu(row, job.isShared, commands));
    return true;
  }

  private OnEditSelected(position: number): void {
    const job = this.RequestItemAtIndex(position);
    if (job) sendToUiThread('ClashDetection.Message.StartEditFrontstageWithExistingJob', { jobId: job.jobId });
  }

  private OnDeleteSelected(position: number): void {
    const job = this.RequestItemAtIndex(position);
    if (job) sendToUiThread('ClashDetection.Message.DeleteJob', { jobId: job.jobId, fromJobsList: true });
  }

  private OnShareSelected(position: number): void {
    const job = this.RequestItemAtIndex(position);
    if (!job) return;
    // The record is left alone; the reload brings the new value. That reload does not keep the
    // choice, so all jobs are chosen afterwards.
    JobManager.UpdateJobIsShared(job.jobId, !job.isShared).Then(
      () => this._RefreshList(),
      () => Utilities.ShowError(l10n.TEXT_ErrorUpdatingJob),
    );
  }

  private OnProcessSelected(position: number): Promise<void> {
    const job = this.RequestItemAtIndex(position);
    if (!job) return Promise.Resolve();
    // Copied out before the run, because a reload may replace the records while the job is being
    // processed.
    const { jobId, name } = job;
    // `ProcessJob` also resolves after a run that failed, so a bad outcome does not keep
    // `showProcessedJob` from being called.
    return this.asyncManager.Run(() => JobManager.ProcessJob(jobId, name)).Then(() => showProcessedJob(jobId));
  }

  private _RefreshList(): void {
    this.Reload().Catch(() => Utilities.ShowError(l10n.TEXT_ErrorReloadingView));
  }

  private _FinishLoad(loaded: LoadedJobs | null, keepsChoice: boolean): Promise<void> {
    this.HideBusyCursor();
    // Jobs bring up the list, and a load that found none brings up the empty view. A failed load
    // does so only if the choice was not to be kept; after a failed `_Follow` the old list stays
    // in sight.
    if (loaded?.jobs.length) this.ShowListView();
    else if (loaded || !keepsChoice) this.ShowEmptyView();
    if (!loaded) return Promise.Reject('');
    // Must run before `_ShowJobs` replaces `this.jobs`, as both branches need the old records.
    // Without `keepsChoice` all new jobs are chosen, so the choice changes if any old one was
    // unticked: of three jobs with one unticked, the reload ticks all and the hook is called.
    const changesChoice = keepsChoice ? keepChoice(loaded.jobs, this.jobs) : this.jobs.some((job) => !job.isSelected);
    // Set before the rows are filled, because `_FillRow` compares it with each job's creator.
    this.m_userId = loaded.userId;
    this._ShowJobs(loaded.jobs);
    // Otherwise the results would stay filtered by a choice that the check boxes no longer show.
    if (changesChoice) this.OnClashJobItemViewSelected(null, 0, 0);
    return Promise.Resolve();
  }

  private _ShowJobs(jobs: JobRecord[]): void {
    // The one place in this class that replaces the records, which keeps `jobs` and the grid list
    // on the same set.
    this.jobs = jobs;
    this.m_gridList.SetItems(jobs);
    this.m_gridList.Refresh();
    this.m_gridList.UpdateFilteredItems();
  }

  private _FindPosition(jobId: InstanceId): number {
    return this.m_gridList.FindPosition((job) => isSameId(job.jobId, jobId));
  }

  private _SetSelected(position: number, isSelected: boolean): void {
    const job = this.RequestItemAtIndex(position);
    if (!job) return;
    // The record is changed before the hook runs, so an override that asks for the chosen jobs
    // gets the new choice. A job without a row in sight skips the check box but still calls the
    // hook.
    job.isSelected = isSelected;
    const row = this.m_gridList.GetItemView(position, 0);
    row?.SetChecked(isSelected);
    this.OnClashJobItemViewSelected(row, position, 0);
  }

  /** An open search panel has replaced the grid list's `SelectItem`, and takes any press as its pick. */
  private _OnRowPressed(row: ItemView): boolean {
    const isUnchoosing = !this.m_searchPanel && this.RequestItemAtIndex(row.position)?.isSelected;
    if (isUnchoosing) this.m_gridList.DeselectItem(row, row.position, 0, false);
    else this.m_gridList.SelectItem(row, row.position, 0);
    return true;
  }

  // Building the views

  private SetupTitleBar(): void {
    const onSearch = () => this.OnSearchButtonPressed();
    const bar = createJobsTitleBar(onSearch, () => this.OnOrderButtonPressed());
    bar.AlignLeftToLeft(this, LayoutScheme.Current.SmallMargin);
    bar.AlignTopToTop(this, insideBorder());
    bar.AlignRightToRight(this, insideBorder());
    this.AddView(bar);
    this.m_titleBar = bar;
  }

  private SetupListView(): void {
    this._AddBelowTitleBar(this.m_listContainer, 0);
    const list = this.m_gridList;
    list.Configure({ id: GRID_LIST_ID });
    // These assignments replace the grid list's own callbacks. `_OnRowPressed` calls `SelectItem`
    // and `DeselectItem` on the list and so ends up in `_SetSelected`.
    list.CreateItemView = () => this._CreateRow();
    list.ConfigureItemView = (row, position) => this._FillRow(row, position);
    list.SelectItem = (_row, position) => this._SetSelected(position, true);
    list.DeselectItem = (_row, position) => this._SetSelected(position, false);
    list.SetMinColumnWidth(LayoutScheme.Current.TemplateGridColumnWidth);
    list.SetListRowHeight(ROW_HEIGHT);
    list.SetMinimumHorizontalSpacing(10);
    list.SetVerticalSpacing(1);
    list.SetSelectionType(GridListSelectionType.MultiSelection);
    list.FitInView(this.m_listContainer);
  }

  private SetupBusyCursor(): void {
    this.m_busyCursor.spinnerView.SetDark(true);
    this.m_busyCursor.spinnerView.SetDelay(0);
    this.m_busyCursor.FitInView(this);
  }

  private SetupEmptyView(): void {
    // Without a handler the empty view gets no button for creating a job.
    this.m_emptyView = createEmptyJobsView(EnableClashJobCreation() ? () => this.OnCreateNewPressed() : undefined);
    this.HideEmptyView();
    this._AddBelowTitleBar(this.m_emptyView, LayoutScheme.Current.VerySmallMargin);
  }

  private _AddBelowTitleBar(view: ContainerView, gap: number): void {
    view.FitInView(this, insideBorder(), 0, insideBorder(), insideBorder());
    view.AlignTopToBottom(this.m_titleBar, gap);
  }

  private _CreateRow(): ItemView {
    const row = new ItemView();
    const button = new Button();
    button.SetDimensions(MENU_BUTTON_SIZE, MENU_BUTTON_SIZE);
    button.SetIcon(new ResourcePath(Icons.ContextMenu), ColorScheme.Current.ForegroundColor, MENU_BUTTON_SIZE);
    setAccessibleName(button, l10n.TOOLTIP_JobMenu);
    // Reads `row.position` at the time of the press, since `_FillRow` may have given the row
    // another position by then.
    button.OnPressed(() => this.ContextMenuHandler(row, row.position));
    row.AddContextMenu(button);
    onPress(row, () => this._OnRowPressed(row));
    return row;
  }

  private _FillRow(row: ItemView, position: number): void {
    const job = this.RequestItemAtIndex(position);
    // Only logs; the check for a missing record below is what stops the filling.
    if (position >= this.GetItemCount()) LOGI(`Request(${position}) beyond bounds(${this.GetItemCount()})!`);
    if (!job || row.isDestroyed) return;
    row.position = position;
    row.Configure({ id: `ListItem_${position}`, background: Theme.listItemBackgroundColor });
    // The menu button appears only on jobs that the current user has created.
    setShown(row.contextMenu, looselyEquals(job.createdByUserId, this.m_userId));
    row.SetChecked(job.isSelected);
    row.SetTitle(job.name);
    row.SetLastRun(
      this.queryInfo.select[LAST_RUN_COLUMN]?.getAsString?.(job.lastProcessed, job, LAST_RUN_COLUMN) ?? '',
    );
    // A count of 0 and a missing count both leave the label empty; a count of 12 is put into the
    // label's format.
    row.SetClashCount(job.clashCount ? sprintf(l10n.TEXT_ClashCountLabel, job.clashCount) : '');
    row.SetTooltip(`${job.name}\n${job.description}`);
    row.SetShared(job.isShared);
  }
}

/**
 * Keeps content off the border that this view draws itself: a border size of 1 gives an inset of
 * 2.
 */
function insideBorder(): number {
  return LayoutScheme.Current.WidgetBorderSize + 1;
}
