import { WidgetState, ZoneState } from '../../../pyxclientfx/configurableui/enums';
import type { ZoneStateChangeEventArgs } from '../../../pyxclientfx/configurableui/widgets/ZoneStateChangeEventArgs';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { LOGW } from '../../../pyxclientfx/core/log';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { View } from '../../../pyxclientfx/views/View';
import { AdjustViewForZoneSettingsButton } from '../../../yarrowui/helpers/views';
import type { ModelInfo } from '../../../yarrowui/modelpicker/messages';
import { FullHeightWidget } from '../../kit/bars/FullHeightWidget';
import { Theme } from '../../kit/theme/Theme';
import { GetRightPaneTopMargin } from '../../kit/theme/UiUtils';
import { TessivaneUi } from '../../shell/TessivaneUi';
import type { SearchHit } from '../messages';
import type { QueryGroupRecord } from '../query/QueryGroup';
import { SearchRequest } from '../SearchRequest';
import { SearchRequestManager } from '../SearchRequestManager';
import { dropTemporaryColorCoding } from '../slots';
import { forgetSearchOfFormerModel } from './forgetSearchOfFormerModel';
import { ResultsView } from './ResultsView';
import { zoomToSelection } from './zoomToSelection';

const SOURCE = 'SearchResults';
const EXTENDED_DATA = { RulesetId: 'Properties' };
const BORDER = 1;

/** Lists the hits of the last search. Its highlights follow the unified selection; a press selects and zooms. */
export class SearchResultsWidget extends FullHeightWidget {
  /** A copy of the listed search. Without one, the widget ignores changes of the selection. */
  public ActiveSearchRequest: SearchRequest | null = null;
  m_results: ResultsView;
  /** True if the zone was minimized before the results came. */
  private m_hasOpenedZone = false;

  override _Initialize(): void {
    super._Initialize();
    this.Lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', (data) => this.OnModelOpened(data.modelInfo));
    this._AddResults();
    this._RestoreSearch();
    PyxClientFx.Selection.AddListener(this);
    this.Lifetime.Add(() => PyxClientFx.Selection.RemoveListener(this));
    this.Lifetime.OnMessage('Tessivane.Message.OnProjectClose', () => this.OnProjectClose());
  }

  override ShouldAutoActivate(): boolean {
    return true;
  }

  OnOpen(): void {
    this.Refresh();
  }

  override OnZoneStateChange(args: ZoneStateChangeEventArgs): void {
    const state = args.GetNewState();
    if (state !== ZoneState.Minimized && state !== ZoneState.Off) this.Refresh();
  }

  // Showing results

  /** Lists the request manager's hits, and brings the widget into view. */
  SetupForResults(description: string, conditionCount: number, groups: readonly QueryGroupRecord[]): void {
    this._AdoptSearch(description, conditionCount, groups);
    this.SetFocusedView();
    this.m_results.list.ResetSelection();
    this.Refresh();
    this.m_results.list.ScrollToTop();
    const zone = this.GetZone();
    if (zone?.GetCurrentState() === ZoneState.Minimized) {
      this.m_hasOpenedZone = true;
      zone.ChangeZoneState(ZoneState.Open);
    }
    if (this.GetCurrentState() !== WidgetState.Open) this.ChangeWidgetState(WidgetState.Open);
    else zone?.GetWidgetStack()?.ChangeActiveWidget(this);
  }

  SetQueryDescription(text: string, conditionCount: number): void {
    this.m_results.SetDescription(text, conditionCount);
  }

  private SetFocusedView(): void {
    View.SetFocusedView(this.m_results.list);
  }

  Refresh(): void {
    this.m_results.CountHits();
    this.m_results.list.Update();
    this.m_results.ShowControls(true);
  }

  // Selecting

  IsItemSelected(position: number): boolean {
    const hit = SearchRequestManager.GetSearchResult(position);
    return hit !== null && PyxClientFx.Selection.Selection.Contains(hit);
  }

  /** A press never deselects. */
  public ToggleItemSelection(position: number, section = 0, resetSelection = false): void {
    const { list } = this.m_results;
    list.ResetSelection();
    list.SelectItem(position, section, resetSelection);
    const hit = SearchRequestManager.GetSearchResult(position);
    if (hit) this.Lifetime.Delay(0, () => this._SelectAndZoom([hit]));
  }

  OnSelectAllPressed(): void {
    this._SelectAndZoom(SearchRequestManager.GetSearchResults());
  }

  _OnSelectionChanged(): void {
    if (this.ActiveSearchRequest) this.Refresh();
  }

  private _SelectAndZoom(hits: SearchHit[]): void {
    this.Lifetime.Guard(PyxClientFx.Selection.ReplaceSelection(SOURCE, false, hits, EXTENDED_DATA)).Then(
      () => {
        zoomToSelection();
        this.UncoverContent();
      },
      () => LOGW('The search results could not be selected'),
    );
  }

  // Ending the search

  /** The button still shows for a moment after the search has been cleared. */
  OnEditQuery(): void {
    if (this.ActiveSearchRequest) SearchRequestManager.EditQueryFromAdvancedSearch();
  }

  OnClearAllPressed(): void {
    // Another panel, for which nobody asked, would take the place of the results.
    if (this.m_hasOpenedZone) this.GetZone()?.ChangeZoneState(ZoneState.Minimized);
    this.m_hasOpenedZone = false;
    this.Empty();
    TessivaneUi.PropertiesPane?.Refresh();
    dropTemporaryColorCoding();
  }

  /** Forgets the search, clears the selection and turns the widget off. */
  Empty(): void {
    this.ActiveSearchRequest = null;
    SearchRequestManager.ClearSearchRequest();
    // The host refuses this once the model has closed; the selection is gone then anyway.
    PyxClientFx.Selection.ClearSelection(SOURCE, false, EXTENDED_DATA).Catch(() => {});
    this.m_results.CountHits();
    this.ChangeWidgetState(WidgetState.Off);
  }

  OnProjectClose(): void {
    this.Empty();
  }

  OnModelOpened(modelInfo: ModelInfo): void {
    forgetSearchOfFormerModel(modelInfo);
    this.ActiveSearchRequest = null;
    this.ChangeWidgetState(WidgetState.Off);
  }

  /** Returning from another page builds the widget again. */
  private _RestoreSearch(): void {
    const search = SearchRequestManager.s_listedSearch;
    if (search) {
      this._AdoptSearch(search.description, search.conditionCount, search.groups);
      this.Refresh();
    }
    this.ChangeWidgetState(search ? WidgetState.Open : WidgetState.Off);
  }

  private _AdoptSearch(text: string, conditionCount: number, groups: readonly QueryGroupRecord[]): void {
    this.ActiveSearchRequest = new SearchRequest(groups);
    this.SetQueryDescription(text, conditionCount);
  }

  private _AddResults(): void {
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    this.m_results = new ResultsView(this);
    const { list } = this.m_results;
    list.SetBackgroundColor(Theme.bottomDrawerPaneBackgroundColor);
    list.IsItemSelected = (position) => this.IsItemSelected(position);
    list.ToggleItemSelection = (...item) => this.ToggleItemSelection(...item);
    // The highlights follow the unified selection alone, so a key that moves the list's selection acts as a press.
    const moveSelection = list.OnKeyDown.bind(list);
    list.OnKeyDown = (event) => {
      const hasMoved = moveSelection(event);
      if (hasMoved) this.ToggleItemSelection(list.GetLastSelectedItem().index);
      return hasMoved;
    };
    this.m_results.CountHits();
    this.m_results.FitInView(this, BORDER, GetRightPaneTopMargin(), BORDER, BORDER);
    if (this._GetZoneSettingsButton()) AdjustViewForZoneSettingsButton(this.m_results.description, true);
  }
}
