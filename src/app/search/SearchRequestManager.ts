import { sprintf } from 'sprintf-js';
import { Analytics } from '../../larkspur/Analytics';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { LatestRequest } from '../../pyxclientfx/core/lifetime/LatestRequest';
import { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import type { ElementId } from '../selection/messages';
import { SelectionSetManager } from '../selection/SelectionSetManager';
import type { SearchRequests } from '../shell/slots';
import { TessivaneUi } from '../shell/TessivaneUi';
import { alertFailure, describeFailure } from './alertFailure';
import { dismissBusyView, showBusyView } from './busyView';
import type { FindSimilarRequest, SearchHit, SearchResults } from './messages';
import { convertDate } from './query/convertDate';
import { createOperator } from './query/operators';
import { Query } from './query/Query';
import { describeGroups, QueryGroup, type QueryGroupRecord, queriesOf } from './query/QueryGroup';
import type { SearchResultsWidget } from './results/SearchResultsWidget';
import { SearchRequest } from './SearchRequest';
import { openSearchDialog, releaseSearchDialog } from './searchDialog';
import { colorCodingSlot, dropTemporaryColorCoding } from './slots';
import { outcomeTexts, SearchUi } from './strings';

const EDIT_KEY = 'Edit';

/** What the results widget shows besides the hits. */
interface ListedSearch {
  readonly description: string;
  readonly conditionCount: number;
  readonly groups: readonly QueryGroup[];
}

/**
 * Keeps the active search request and the hits of the last search, class-wide. The single instance handles the host's
 * messages, and passes on what other features ask of the hub's slot.
 */
export class SearchRequestManager implements SearchRequests {
  static s_searchRequest: SearchRequest | null = null;
  /** In the host's order. */
  static s_searchInstances: SearchHit[] = [];
  /** The search that found the hits. A results widget that is built later, after a visit to another page, lists it. */
  static s_listedSearch: ListedSearch | null = null;
  /** True while the active request is one that the editor ran. */
  static FromAdvancedSearch = false;
  private static readonly s_rawValue = new LatestRequest(new Lifetime());
  private static readonly s_search = new LatestRequest(new Lifetime());
  /** Set after a search has taken too long: its results may still come. */
  static s_onLateResults: (() => void) | null = null;

  readonly GetSearchRequest = SearchRequestManager.GetSearchRequest;
  readonly GetSearchResults = SearchRequestManager.GetSearchResults;
  readonly ClearSearchRequest = SearchRequestManager.ClearSearchRequest;
  readonly FindSimilar = SearchRequestManager.FindSimilar;

  constructor() {
    const { Messages } = PyxClientFx;
    Messages.AddHandlerFunction('Tessivane.Method.QxSearch', (message) => showResults(message.GetData()));
    Messages.AddHandlerFunction('Tessivane.Message.SearchToolStarted', () => {
      Analytics.trackFeature('ADVANCED_SEARCH');
      openSearchDialog();
    });
    // The model can close while another page is open, and with it no results widget exists.
    Messages.AddHandlerFunction('Tessivane.Message.OnProjectClose', () => SearchRequestManager.ClearSearchRequest());
  }

  get FromAdvancedSearch(): boolean {
    return SearchRequestManager.FromAdvancedSearch;
  }

  // The hits

  static GetSearchResults(): SearchHit[] {
    return SearchRequestManager.s_searchInstances;
  }

  static GetSearchResult(index: number): SearchHit | null {
    return SearchRequestManager.s_searchInstances[index] ?? null;
  }

  static ClearSearchInstances(): void {
    SearchRequestManager.s_searchInstances = [];
    SearchRequestManager.s_listedSearch = null;
  }

  public static GetElementIdToSelectOnClear(): ElementId | null {
    return SearchRequestManager.GetSearchResult(0)?.ElementId ?? null;
  }

  /** Adds the hits to the app's selection set. */
  static SelectItemsFromSearchResults(): void {
    for (const hit of SearchRequestManager.s_searchInstances) SelectionSetManager.AddElementToSelection(hit.ElementId);
  }

  // The request

  static GetSearchRequest(): SearchRequest | null {
    return SearchRequestManager.s_searchRequest;
  }

  public static GetActiveSearchRequest(): SearchRequest | null {
    return SearchRequestManager.s_searchRequest;
  }

  /** An empty request counts. */
  static HasActiveSearchRequest(): boolean {
    return SearchRequestManager.s_searchRequest !== null;
  }

  /** Makes a copy of the groups the active request. */
  static SetActiveSearchRequest(groups: readonly QueryGroupRecord[]): void {
    SearchRequestManager.s_searchRequest = new SearchRequest(groups);
  }

  static NewSearchRequest(): void {
    SearchRequestManager.s_searchRequest = new SearchRequest();
  }

  static ClearSearchRequest(): void {
    SearchRequestManager.s_rawValue.Cancel();
    SearchRequestManager.ClearSearchInstances();
    SearchRequestManager.NewSearchRequest();
    SearchRequestManager.FromAdvancedSearch = false;
  }

  // Searching

  /** Covers the screen until the results arrive. After a refusal, the user may correct the active request. */
  static SendSearch(queryGroups: QueryGroup[], onAccepted?: () => void, onOverdue?: () => void): void {
    SearchRequestManager.s_onLateResults = null;
    const cancel = () => {
      SearchRequestManager.s_search.Cancel();
      onOverdue?.();
      sendWithoutReply('Tessivane.Message.CancelSearch', {});
    };
    showBusyView(cancel, onOverdue);
    // A search that is still running makes way for this one, and its refusal is no news.
    SearchRequestManager.s_search.Send('Tessivane.Message.ExecuteSearch', { queryGroups }).Then(
      () => onAccepted?.(),
      (error) => {
        dismissBusyView();
        const message = describeFailure('Tessivane.Message.ExecuteSearch', outcomeTexts.ALERT_Search_Failed, error);
        offerToEdit(SearchUi.Text_Error, message);
      },
    );
  }

  /** Adds a condition for the property's value to the first group of the active request, and runs that group. */
  static FindSimilar(request: FindSimilarRequest): void {
    SearchRequestManager.FromAdvancedSearch = false;
    SearchRequestManager.s_rawValue.Send('Tessivane.Method.GetRawValue', request).Then(
      ({ Value, Tolerance, InOwnUnits }) => {
        request.PropertyValue = Value;
        request.Tolerance = Tolerance;
        request.InOwnUnits = InOwnUnits;
        colorCodingSlot.DataVizUi?.CreateTempDataViz(request);
        searchSimilar(requireFirstGroup(), createSimilarQuery(request));
      },
      (error) => alertFailure('Tessivane.Method.GetRawValue', outcomeTexts.ALERT_Search_Failed, error),
    );
  }

  /** The editor gets a copy, so that cancelling leaves the active request as it is. */
  static EditQueryFromAdvancedSearch(): void {
    openSearchDialog(new SearchRequest(SearchRequestManager.s_searchRequest?.queryGroups).queryGroups);
  }

  static DisplayNoResultsMessage(results: SearchResults, queryLabel: string): void {
    const fill = (format: string) => format.split('%s').join(queryLabel);
    const title = outcomeTexts.ALERT_Search_NoResults_Title;
    if (results.QueryGroups) offerToEdit(title, fill(outcomeTexts.ALERT_Search_NoResults_MessageEdit));
    else Dialog.Alert(fill(outcomeTexts.ALERT_Search_NoResults_Message), null, title);
  }
}

/** The new condition is part of the active request unless its search takes too long, so that the user can repeat it. */
function searchSimilar(group: QueryGroup, query: Query): void {
  const markProperties = () => findControl<{ Update(): void }>('PropertiesWidget')?.Update();
  group.AddQuery(query);
  SearchRequestManager.SendSearch([group], markProperties, () => {
    group.RemoveQuery(group.queries.indexOf(query));
    markProperties();
    SearchRequestManager.s_onLateResults = () => {
      group.AddQuery(query);
      markProperties();
    };
  });
}

function showResults(results: SearchResults): void {
  dismissBusyView();
  SearchRequestManager.s_onLateResults?.();
  SearchRequestManager.s_onLateResults = null;
  // Results that come late must leave alone a dialog that the user has opened since.
  if (TessivaneUi.AdvancedSearchDialog?.Lifetime.IsEnded) releaseSearchDialog();
  if (results.HitFetchLimit) {
    Dialog.Alert(SearchUi.ALERT_Search_TooManyResults_Message, null, SearchUi.ALERT_Search_TooManyResults_Title);
  }
  const hits = [...(results.QxClassGroups?.[0]?.QxInstances ?? [])];
  SearchRequestManager.ClearSearchInstances();
  SearchRequestManager.s_searchInstances = hits;
  SelectionSetManager.ClearSelection();
  const groups = new SearchRequest(results.QueryGroups).queryGroups;
  const label = describeGroups(groups);
  const format = hits.length === 1 ? outcomeTexts.MESSAGE_SearchResult : outcomeTexts.MESSAGE_SearchResults;
  const description = sprintf(format, hits.length, label);
  const conditionCount = queriesOf(groups).length;
  const widget = findResultsWidget();
  // The colours of the last find similar don't suit the results of another search.
  if (hits.length === 0 || SearchRequestManager.FromAdvancedSearch) dropTemporaryColorCoding();
  if (hits.length > 0) {
    SearchRequestManager.SelectItemsFromSearchResults();
    SearchRequestManager.s_listedSearch = { description, conditionCount, groups };
    widget?.SetupForResults(description, conditionCount, groups);
    return;
  }
  // The widget may still show the search before.
  widget?.SetQueryDescription(description, conditionCount);
  widget?.Refresh();
  SearchRequestManager.DisplayNoResultsMessage(results, label);
}

/** Lets the user edit the active request, or else ends the search. */
function offerToEdit(title: string, message: string): void {
  const buttons = [
    { key: EDIT_KEY, text: SearchUi.Text_Edit },
    { key: 'Ok', text: outcomeTexts.Text_OK, isCancel: true },
  ];
  Dialog.CustomDialog(JSON.stringify({ title, message, buttons }), (key) => {
    if (key === EDIT_KEY) {
      SearchRequestManager.EditQueryFromAdvancedSearch();
      return;
    }
    findResultsWidget()?.Empty();
    if (SearchRequestManager.HasActiveSearchRequest()) SearchRequestManager.NewSearchRequest();
  });
}

function requireFirstGroup(): QueryGroup {
  if (!SearchRequestManager.s_searchRequest?.queryGroups.length) {
    SearchRequestManager.SetActiveSearchRequest([new QueryGroup()]);
  }
  return SearchRequestManager.s_searchRequest!.queryGroups[0];
}

function createSimilarQuery(request: FindSimilarRequest): Query {
  const { QxClassName, QxSchemaName, QxPropertyName, QxPrimitiveType } = request;
  const query = new Query();
  if (request.PropertyValue === '') query.Operator = createOperator('IS NULL');
  query.QxClass = { DisplayLabel: request.classDisplayLabel, QxClassId: 0, QxClassName, QxSchemaName };
  Object.assign(query.QxProperty, { DisplayLabel: request.propertyDisplayLabel, QxPropertyName, QxPrimitiveType });
  query.PropertyValue.DisplayValue = request.PropertyDisplayValue;
  query.PropertyValue.Value = request.PropertyValue;
  if (request.InOwnUnits !== undefined) query.PropertyValue.InOwnUnits = request.InOwnUnits;
  // The other conditions have their dates already. Converting a typed one again would shift it by the time zone.
  convertDate(query, false);
  return query;
}

function findResultsWidget(): SearchResultsWidget | undefined {
  return findControl('SearchResultsWidget');
}

function findControl<Control>(id: string): Control | undefined {
  return (getManager().Frontstage()?.GetControl(id) ?? undefined) as Control | undefined;
}
