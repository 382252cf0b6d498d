/*
 * Makes the search feature available to the rest of the program in one call: it loads the texts,
 * puts the editor class and a request manager where other code looks for them, registers the
 * results widget, and publishes the classes and texts for use by name.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { Tessivane } from '../kit/Tessivane';
import { TessivaneUi } from '../shell/TessivaneUi';
import { AdvancedSearch } from './editor/AdvancedSearch';
import { QueryItemView } from './editor/QueryItemView';
import { Query } from './query/Query';
import { QueryGroup } from './query/QueryGroup';
import { PrimitiveTypeStringToEnum, QxPrimitiveType } from './query/QxPrimitiveType';
import { PropertyValue, QxClass, QxProperty } from './query/records';
import { SearchResultsPane } from './results/SearchResultsPane';
import { SearchResultsWidget } from './results/SearchResultsWidget';
import { SearchRequest } from './SearchRequest';
import { SearchRequestManager } from './SearchRequestManager';
import { editorSlot } from './searchDialog';
import { AdvancedSearchUi, loadSearchStrings, SearchUi } from './strings';
import { SaveSearchTemplateContainer } from './templates/SaveSearchTemplateContainer';
import { SaveSearchTemplateView } from './templates/SaveSearchTemplateView';
import { SearchTemplateToolbar } from './templates/SearchTemplateToolbar';

export function installSearch(): void {
  // Loaded first, so that the constructor and the registrations below can already rely on the
  // texts.
  loadSearchStrings();
  editorSlot.AdvancedSearch = AdvancedSearch;
  // This is the shared instance, while Tessivane receives the class below. A second call would
  // replace the instance, along with any state it holds.
  TessivaneUi.SearchRequestManager = new SearchRequestManager();
  getManager().RegisterControl('SearchResultsWidget', SearchResultsWidget);
  publish(Tessivane, { Query, QueryGroup, QxClass, QxProperty, PropertyValue });
  publish(Tessivane, { QxPrimitiveType, PrimitiveTypeStringToEnum, SearchRequest, SearchRequestManager });
  publish(Tessivane, { AdvancedSearch, QueryItemView, SearchResultsWidget, SearchResultsPane });
  publish(Tessivane, { SearchTemplateToolbar, SaveSearchTemplateView, SaveSearchTemplateContainer });
  publish(globalThis, { SearchUi, AdvancedSearchUi });
}
