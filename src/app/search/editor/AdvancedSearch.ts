import { startTool } from '../../../pyxclientfx/core/facade/startTool';
import { LOGI } from '../../../pyxclientfx/core/log';
import { SectionListView } from '../../../pyxclientfx/lists/SectionListView';
import { Dialog } from '../../../pyxclientfx/popups/native/Dialog';
import type { TextField } from '../../../pyxclientfx/text/TextField';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../../pyxclientfx/theming/PlatformColors';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';
import { KeyboardScroller } from '../../../yarrowui/inputs/KeyboardScroller';
import type { YarrowUiFilterDropDown } from '../../../yarrowui/inputs/YarrowUiFilterDropDown';
import { LoadingView } from '../../kit/busy/LoadingView';
import { BasicTextButton } from '../../kit/buttons/BasicTextButton';
import { StaticSectionListView } from '../../kit/lists/StaticSectionListView';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { Theme } from '../../kit/theme/Theme';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { alertFailure } from '../alertFailure';
import { convertDate } from '../query/convertDate';
import { findCorrection } from '../query/findCorrection';
import { Query } from '../query/Query';
import { groupOf, type QueryGroup, queriesOf } from '../query/QueryGroup';
import type { ClassEntry, QxProperty, StandardValue } from '../query/records';
import { SearchRequestManager } from '../SearchRequestManager';
import { outcomeTexts, SearchUi } from '../strings';
import { EditorToolbar } from './EditorToolbar';
import { measureEditor } from './editorLayout';
import { GroupHeaderView } from './GroupHeaderView';
import { QueryItemView } from './QueryItemView';
import { findGroup, gather, moveQuery, removeQuery } from './rearrange';

const GAP_ABOVE_KEYBOARD = 10;

/** A row of the list shows one of its two views. */
type EditorRow = ContainerView & { condition: QueryItemView; header: GroupHeaderView };

/**
 * The editor in which the user builds a search from conditions. Its creator places its `SearchButton`, and puts the
 * editor into `TessivaneUi.AdvancedSearch` for scripts outside the bundle.
 */
export class AdvancedSearch extends ContainerView {
  layout = measureEditor();
  queryGroups: QueryGroup[] = [];
  /** Makes the rows mark a missing class or property. Nothing resets it. */
  forceDisplayOfValidationErrors = false;
  readonly SearchButton = new BasicTextButton(() => this.ExecuteSearch(), null, SearchUi.LABEL_Search);
  /** The ticked conditions, in the order in which they were ticked. */
  private selectedQueries: Query[] = [];
  searchCriteria: ClassEntry[] = [];
  private readonly m_toolbar = new EditorToolbar(this);
  private m_list = this._CreateList();
  private readonly m_loadingView = new LoadingView();
  private m_focusedField: View | null = null;
  private readonly m_keyboard = new KeyboardScroller(
    this,
    () => ({ field: this.selectedInput, scroller: this.m_list }),
    GAP_ABOVE_KEYBOARD,
  );

  /** The editor changes the given groups in place, once the search criteria have arrived. */
  constructor(groups?: QueryGroup[] | null) {
    super();
    this.Configure({ width: this.width, height: this.height, background: Theme.bottomDrawerPaneBackgroundColor });
    this.FillV([this.m_toolbar, this.layout.toolbarGap, this.m_list], 0, 0, 0, 0);
    this._AddLoadingView();
    this._LoadCriteria(groups);
    this.ShowHideSelectionBasedButtons();
    this.Lifetime.Listen(uiContext(), 'EKS', (width, height) => this.OnKeyboardShow(width, height));
    this.Lifetime.Listen(uiContext(), 'EKH', () => this.OnKeyboardHide());
    this.Refresh();
  }

  get width(): number {
    return this.layout.width;
  }

  get height(): number {
    return this.layout.height;
  }

  /** Lays the editor out for the screen's present size. */
  FitToScreen(): void {
    const layout = measureEditor();
    if (layout.width === this.width && layout.height === this.height) return;
    const resumeTyping = this._InterruptTyping();
    this.layout = layout;
    this.SetDimensions(layout.width, layout.height);
    this.m_toolbar.FitToWidth(layout.width);
    if (TessivaneUi.IsMobile()) this.m_list.SetRowHeight(layout.rowHeight);
    else this._ReplaceList();
    this.Refresh();
    resumeTyping();
  }

  /** To be called before the rows are built anew. The result gives the focus to the field in place of the present one. */
  private _InterruptTyping(): () => void {
    const fields = this._ValueFields;
    const index = fields.indexOf(View.GetFocusedView() as TextField);
    if (index < 0) return () => {};
    const [start, end] = [fields[index].GetTextSelectionStart(), fields[index].GetTextSelectionEnd()];
    return () => {
      const field = this._ValueFields[index];
      field?.SetFocus();
      field?.SetTextSelectionIndices(start, end);
    };
  }

  private get _ValueFields(): TextField[] {
    const rows = this.m_list instanceof StaticSectionListView ? (this.m_list.m_views as EditorRow[]) : [];
    return rows.flatMap(({ condition }) => condition.ValueFields);
  }

  /** Fills the `DateValue` of every date condition. */
  static ConvertStringsToDates(groups: QueryGroup[], isUserInput: boolean): true {
    for (const query of queriesOf(groups)) convertDate(query, isUserInput);
    return true;
  }

  // Running the search

  ExecuteSearch(): void {
    if (!this.ValidateQueries()) {
      LOGI('AdvancedSearch: validation failed');
      this.Refresh();
      return;
    }
    if (this.AlertToAmbiguity()) return;
    AdvancedSearch.ConvertStringsToDates(this.queryGroups, true);
    startTool('TessivaneTools', 'ClearSelection');
    SearchRequestManager.SetActiveSearchRequest(this.queryGroups);
    SearchRequestManager.FromAdvancedSearch = true;
    const dialog = TessivaneUi.AdvancedSearchDialog;
    dialog?.SendToBack();
    this.m_loadingView.StartLoading();
    SearchRequestManager.SendSearch(this.queryGroups);
    dialog?.Dismiss();
  }

  /** Whether every condition has a class record and a property record. Records with nothing chosen pass. */
  ValidateQueries(): boolean {
    const isValid = queriesOf(this.queryGroups).every((query) => query.QxClass && query.QxProperty);
    if (!isValid) this.forceDisplayOfValidationErrors = true;
    return isValid;
  }

  /** Tells the user what to type instead of a number that can mean two things. Returns whether there is one. */
  AlertToAmbiguity(): boolean {
    const correction = findCorrection(this.queryGroups);
    if (correction) Dialog.Alert(correction, null, SearchUi.Text_Error);
    return correction !== null;
  }

  ShouldDisplayValidationErrors(): boolean {
    return this.forceDisplayOfValidationErrors;
  }

  // Groups and criteria

  GetQueryGroups(): QueryGroup[] {
    return this.queryGroups;
  }

  /** Call `Refresh` to show them. */
  SetQueryGroups(groups: QueryGroup[]): void {
    this.queryGroups = groups;
  }

  GetQueryFromSectionIndex(section: number, index: number): Query | null {
    return this.queryGroups[section]?.queries[index] ?? null;
  }

  GetSearchCriteria(): ClassEntry[] {
    return this.searchCriteria;
  }

  private SetSearchCriteria(criteria: ClassEntry[]): void {
    LOGI('AdvancedSearch.SetSearchCriteria');
    this.searchCriteria = criteria;
    TessivaneUi.SearchCriteria = criteria;
    if (this.queryGroups.length === 0) this.AddQuery();
    this.m_toolbar.templateToolbar.Show();
    this.Refresh();
    this.m_loadingView.StopLoading();
  }

  /** Returns each value to which any of the properties is limited, or null if there are no properties. */
  public GetAllPossibleStandardValuesFromRawPropertySet(properties: QxProperty[]): StandardValue[] | null {
    if (properties.length === 0) return null;
    const values = properties.flatMap(({ StandardValues }) => StandardValues ?? []);
    return [...new Map(values.map((value) => [JSON.stringify([value.DisplayLabel, value.Value]), value])).values()];
  }

  public RawPropertySetContainsStandardValues(properties: QxProperty[]): boolean {
    return properties.some(({ StandardValues }) => StandardValues?.length);
  }

  // Ticked conditions

  ToggleQuerySelection(section: number, index: number): void {
    const query = this.GetQueryFromSectionIndex(section, index);
    if (!query) return;
    this.selectedQueries = this.selectedQueries.filter((other) => other.GetQueryId() !== query.GetQueryId());
    if (query.IsSelected()) {
      query.UnselectQuery();
    } else {
      query.SelectQuery();
      this.selectedQueries.push(query);
    }
  }

  /** The conditions keep their ticks. */
  private DeselectAllQueries(): void {
    this.selectedQueries = [];
    this.ShowHideSelectionBasedButtons();
  }

  ShowHideSelectionBasedButtons(): void {
    this.m_toolbar.ShowCommands(this._GetTicked().length, this.queryGroups.length);
  }

  /** Leaves out the conditions that a template has replaced since they were ticked. */
  private _GetTicked(): Query[] {
    const present = new Set(queriesOf(this.queryGroups));
    return this.selectedQueries.filter((query) => present.has(query));
  }

  // Commands

  AddQuery(): void {
    this.queryGroups.push(groupOf(new Query()));
  }

  private RemoveQueryById(id: string): void {
    removeQuery(this.queryGroups, id);
  }

  OnAddQueryButtonPressed(): void {
    DismissKeyboard();
    this.AddQuery();
    this.Refresh();
    this.ShowHideSelectionBasedButtons();
    this.Lifetime.Delay(0, () => this.m_list.ScrollToBottom());
  }

  OnDeleteConditionsButton(): void {
    DismissKeyboard();
    for (const query of this._GetTicked()) this.RemoveQueryById(query.GetQueryId());
    this.DeleteQueryCheck();
  }

  private OnDeleteGroupButton({ section }: GroupHeaderView): void {
    DismissKeyboard();
    this.queryGroups.splice(section, 1);
    this.DeleteQueryCheck();
  }

  /** Ends a deletion. The editor is never left without a condition. */
  private DeleteQueryCheck(): void {
    if (this.queryGroups.length === 0) this.AddQuery();
    this.DeselectAllQueries();
    this.Refresh();
  }

  OnGroupConditionsButton(): void {
    DismissKeyboard();
    gather(this.queryGroups, this._GetTicked(), this.GetGroupIndex());
    this.DeselectAllQueries();
    this.Refresh();
  }

  /** Returns the position of the group that holds the first ticked condition. */
  private GetGroupIndex(): number | undefined {
    const [first] = this._GetTicked();
    return first && findGroup(this.queryGroups, first.GetQueryId());
  }

  OnMoveConditionUpButtonPressed(): void {
    this._MoveTicked(-1);
  }

  OnMoveConditionDownButton(): void {
    this._MoveTicked(1);
  }

  private _MoveTicked(step: -1 | 1): void {
    DismissKeyboard();
    const [query] = this._GetTicked();
    if (query) moveQuery(this.queryGroups, query.GetQueryId(), step);
    this.Refresh();
  }

  // The list

  Refresh(): void {
    for (const [section, { queries }] of this.queryGroups.entries()) {
      this.m_list.SetItemCount(queries.length > 1 ? queries.length + 1 : queries.length, section, true);
    }
    this.m_list.SetSectionCount(this.queryGroups.length, true);
    this.UpdateSectionList();
  }

  private UpdateSectionList(): void {
    this.m_list.Update();
  }

  CreateItemView(): EditorRow {
    const views = { condition: new QueryItemView(this), header: this.CreateGroupHeaderView() };
    const row = Object.assign(new ContainerView(), views);
    for (const view of Object.values(views)) view.FitInView(row);
    return row;
  }

  private CreateGroupHeaderView(): GroupHeaderView {
    return new GroupHeaderView((header) => this.OnDeleteGroupButton(header));
  }

  ConfigureItemView(row: EditorRow, position: number, section: number): void {
    const { condition, header } = row;
    const { queries } = this.queryGroups[section];
    const isInGroup = queries.length > 1;
    const index = isInGroup ? position - 1 : position;
    setShown(header, index < 0);
    setShown(condition, index >= 0);
    if (index < 0) {
      header.section = section;
      row.SetBackgroundColor(Theme.listHeaderBackgroundColor);
      if (this.m_list instanceof StaticSectionListView) row.SetHeight(LayoutScheme.tableRowHeight);
      return;
    }
    row.SetBackgroundColor(isInGroup ? PlatformColors.Background._3 : ColorScheme.Current.ListRowBackgroundColor);
    setShown(condition.boolConditionButton, isInGroup ? index > 0 : section > 0);
    condition.section = section;
    condition.index = index;
    condition.ConfigureQueryItemView(queries[index], position, section);
  }

  // The on-screen keyboard

  /** The field that took the focus last, unless it has been destroyed. */
  private get selectedInput(): View | null {
    return this.m_focusedField?.Lifetime.IsEnded ? null : this.m_focusedField;
  }

  get scrolledFrom(): number | null {
    return this.m_keyboard.scrolledFrom;
  }

  OnSearchFieldFocus(field: View, _index?: number, _section?: number): void {
    this.m_focusedField = field;
  }

  OnSearchFieldBlur(selector?: YarrowUiFilterDropDown | null): void {
    selector?.CloseOptions();
    if (!uiContext().IsAndroidPlatform()) selector?._OnChange(false, false, false);
  }

  OnKeyboardShow(width: number, height: number): void {
    this.m_keyboard.OnKeyboardShow(width, height);
  }

  OnKeyboardHide(): void {
    this.m_keyboard.OnKeyboardHide();
  }

  // Construction

  /** The rows of the desktop's list are equally high, but a group's header needs one line also in a narrow window. */
  private _CreateList(): SectionListView | StaticSectionListView {
    const isStatic = TessivaneUi.IsMobile() || this.layout.lineCount > 1;
    const list = isStatic ? new StaticSectionListView() : new SectionListView();
    list.SetRowHeight(this.layout.rowHeight);
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (row: EditorRow, position: number, section: number) =>
      this.ConfigureItemView(row, position, section);
    return list;
  }

  /** The desktop's list reuses its rows, which keep the layout that they were created with. */
  private _ReplaceList(): void {
    this.RemoveView(this.m_list);
    this.m_list = this._CreateList();
    this.m_list.FitInView(this, 0, this.layout.toolbarHeight + this.layout.toolbarGap, 0, 0);
    this.m_loadingView.BringToFront();
  }

  private _AddLoadingView(): void {
    const loading = this.m_loadingView;
    loading.SetDarkSpinner(true);
    loading.OnStartLoading = () => {
      for (const view of [this.m_toolbar, this.m_list]) setShown(view, false);
    };
    loading.OnStopLoading = () => {
      for (const view of [this.m_toolbar, this.m_list]) setShown(view, true);
    };
    loading.FitInView(this);
    loading.StartLoading();
  }

  /** Until the criteria have arrived there is nothing to search with. */
  private _LoadCriteria(groups?: QueryGroup[] | null): void {
    this.SearchButton.SetEnabled(false);
    this.Lifetime.Guard(TessivaneUi.GetClassPropertyCriteria()).Then(
      (criteria) => {
        if (groups) this.queryGroups = groups;
        this.SetSearchCriteria(criteria as ClassEntry[]);
        this.SearchButton.SetEnabled(true);
      },
      (error) => {
        this.m_loadingView.StopLoading();
        this.m_toolbar.Hide();
        alertFailure('Tessivane.Query.LoadSearchCriteria', outcomeTexts.ALERT_Search_CriteriaFailed, error);
      },
    );
  }
}
