/*
 * Connects the list of hits with two other holders of a selection: the app's `SelectionSetManager`
 * and the host. A press clears the first two and selects one row, whose `OnItemSelected` adds the
 * element to the set and tells the host. Selecting everything fills the set first, marks the rows
 * while selection events are ignored, and sends the host a single request. Highlights are read
 * back from the set, so the list must be updated after the set has changed.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { startTool } from '../../../pyxclientfx/core/facade/startTool';
import { LOGW } from '../../../pyxclientfx/core/log';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { View } from '../../../pyxclientfx/views/View';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { Theme } from '../../kit/theme/Theme';
import { GetRightPaneTopMargin } from '../../kit/theme/UiUtils';
import { SelectionSetManager } from '../../selection/SelectionSetManager';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { SearchRequestManager } from '../SearchRequestManager';
import { dropTemporaryColorCoding } from '../slots';
import { SearchUi } from '../strings';
import { forgetSearchOfFormerModel } from './forgetSearchOfFormerModel';
import { ResultsView } from './ResultsView';
import { zoomToSelection } from './zoomToSelection';

const TITLE = { height: LayoutScheme.toolbarSize, margin: [10, 0, 10, 0] } as const;

/**
 * Lists the hits of the last search in a drawer. Unlike `SearchResultsWidget`, which the app uses instead, it keeps its
 * selection in the app's own selection set and asks the host directly to select elements.
 */
export class SearchResultsPane extends ContainerView {
  /**
   * This runs before the rest of the constructor, so the view receives a pane that is not yet set
   * up and may only keep the reference.
   */
  private readonly m_results = new ResultsView(this);

  constructor() {
    super();
    this.Configure({
      drawerIcon: 'search_list.png',
      drawerTooltip: SearchUi.TOOLTIP_SearchResults,
      drawerPriority: 1,
      background: Theme.rightDrawerPaneBackgroundColor,
    });
    const title = new TextView();
    title.Configure({ ...TITLE, text: { text: SearchUi.Text_SearchResults, size: LayoutScheme.titleFontSize } });
    this.FillV([title, this.m_results], 0, GetRightPaneTopMargin(), 0, 0);
    const { list } = this.m_results;
    // From here on the selection set decides which rows are highlighted, not the list's own record
    // of selected rows.
    list.IsItemSelected = (position) => this.IsItemSelected(position);
    list.OnItemSelected = (position) => this.OnItemSelected(position);
    list.ToggleItemSelection = (position) => this.ToggleItemSelection(position);
    this.Lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', ({ modelInfo }) => {
      forgetSearchOfFormerModel(modelInfo);
      // Drops the shared reference, so that code going through `TessivaneUi` no longer reaches a
      // pane made for the former model.
      TessivaneUi.SearchResultsPane = null;
    });
  }

  /**
   * Shows the list but leaves the buttons as they are; `Refresh` brings those back.
   */
  public SetQueryDescription(text: string, conditionCount: number): void {
    this.m_results.SetDescription(text, conditionCount);
    this.m_results.CountHits();
    this.m_results.list.Update();
    this.m_results.list.Show();
  }

  Refresh(isInitialLoad = false): void {
    this.m_results.CountHits();
    // The rows must be counted first, since selecting all of them depends on the new count. On an
    // initial load only the rows are marked: neither the selection set nor the host is told from
    // here.
    if (isInitialLoad) this._SelectAllRowsSilently();
    this.m_results.list.Update();
    this.m_results.ShowControls(true);
  }

  public SetFocusedView(): void {
    View.SetFocusedView(this.m_results.list);
  }

  IsItemSelected(position: number): boolean {
    const hit = SearchRequestManager.GetSearchResult(position);
    // While selection is being ignored, every row counts as not selected, so the list should not
    // be redrawn during that time.
    return (
      !!hit && !SelectionSetManager.ShouldIgnoreSelection() && SelectionSetManager.IsElementSelected(hit.ElementId)
    );
  }

  OnItemSelected(position: number): void {
    const hit = SearchRequestManager.GetSearchResult(position);
    // Without this check, marking all rows would send the host one request, with a zoom, for each
    // hit.
    if (!hit || SelectionSetManager.ShouldIgnoreSelection()) return;
    SelectionSetManager.AddElementToSelection(hit.ElementId);
    const request = { elementIds: [hit.ElementId], ignoreOnSelectionChanged: false, zoomToSelection: true };
    sendWithoutReply('Tessivane.METHOD.SelectElements', request);
  }

  /** Leaves the pressed hit as the only selected one, also if it was selected before. */
  ToggleItemSelection(position: number): void {
    const { list } = this.m_results;
    list.ResetSelection();
    // The set has to be emptied before `SelectItem`, whose callback adds the pressed hit to it. In
    // the other order the new hit would be lost.
    SelectionSetManager.ClearSelection();
    list.SelectItem(position);
    list.Update();
  }

  OnSelectAllPressed(): void {
    if (SelectionSetManager.ShouldIgnoreSelection()) return;
    SelectionSetManager.ClearSelection();
    // Fills the selection set from the hits. The ids for the request are read from that set below,
    // so this has to come after the clearing and before the request is built.
    SearchRequestManager.SelectItemsFromSearchResults();
    this._SelectAllRowsSilently();
    this.m_results.list.Update();
    const request = { elementIds: SelectionSetManager.GetSelectedElementIds(), ignoreOnSelectionChanged: false };
    // The zoom waits for the host's reply, because it works on the selection that this request
    // makes. A failure is only logged, and the rows stay marked.
    this.Lifetime.Send('Tessivane.METHOD.SelectElements', request).Then(
      () => zoomToSelection(),
      () => LOGW('The search results could not be selected'),
    );
  }

  OnClearAllPressed(): void {
    startTool('TessivaneTools', 'ClearSelection');
    // The hits must be gone before `CountHits`, which would otherwise keep the old number of rows.
    SearchRequestManager.ClearSearchRequest();
    this.m_results.CountHits();
    TessivaneUi.PropertiesPane?.Refresh();
    dropTemporaryColorCoding();
  }

  OnEditQuery(): void {
    SearchRequestManager.EditQueryFromAdvancedSearch();
  }

  private _SelectAllRowsSilently(): void {
    // Between these two calls `OnItemSelected` returns at once. Callers update the list only
    // afterwards, since `IsItemSelected` answers false until ignoring has stopped.
    SelectionSetManager.IgnoreSelection();
    this.m_results.list.SelectAllItems();
    SelectionSetManager.StopIgnoreSelection();
  }
}
