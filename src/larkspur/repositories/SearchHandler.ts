import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from '../BaseHandler';
import {
  QM_MSG_SearchHandler_AdvancedSearchOnline,
  QM_MSG_SearchHandler_GetAdvancedSearchSchema,
  QM_MSG_SearchHandler_GetAdvancedSearchTemplates,
  QM_MSG_SearchHandler_SaveAdvancedSearchTemplates,
  QM_MSG_SearchHandler_SearchOffline,
  QM_MSG_SearchHandler_SearchOfflineCheckedOut,
  QM_MSG_SearchHandler_SearchOfflineFavorites,
  QM_MSG_SearchHandler_SearchOnline,
} from '../vocabulary/messageNames';
import type { NavigationItem, SearchClass, SearchTemplate } from './records';

/** Searches the items of a repository, on its server or in the device's cache. */
export class SearchHandler extends BaseHandler {
  SearchOffline(
    itemId: string,
    searchTerm: string,
    ...callbacks: Callbacks<NavigationItem[]>
  ): Promise<NavigationItem[]> {
    return this._Request(QM_MSG_SearchHandler_SearchOffline, { ItemId: itemId, SearchTerm: searchTerm }, callbacks);
  }

  SearchOnline(
    itemId: string,
    searchTerm: string,
    ...callbacks: CallbacksWithCompletion<NavigationItem[]>
  ): Promise<NavigationItem[]> {
    return this._RequestWithCompletion(
      QM_MSG_SearchHandler_SearchOnline,
      { ItemId: itemId, SearchTerm: searchTerm },
      callbacks,
    );
  }

  SearchOfflineFavorites(
    viewId: string,
    searchTerm: string,
    ...callbacks: Callbacks<NavigationItem[]>
  ): Promise<NavigationItem[]> {
    return this._Request(
      QM_MSG_SearchHandler_SearchOfflineFavorites,
      { ItemId: viewId, SearchTerm: searchTerm },
      callbacks,
    );
  }

  SearchOfflineCheckedOut(
    viewId: string,
    searchTerm: string,
    ...callbacks: Callbacks<NavigationItem[]>
  ): Promise<NavigationItem[]> {
    return this._Request(
      QM_MSG_SearchHandler_SearchOfflineCheckedOut,
      { ItemId: viewId, SearchTerm: searchTerm },
      callbacks,
    );
  }

  GetAdvancedSearchSchema(referenceItemId: string, ...callbacks: Callbacks<SearchClass[]>): Promise<SearchClass[]> {
    return this._Request(QM_MSG_SearchHandler_GetAdvancedSearchSchema, { ItemId: referenceItemId }, callbacks);
  }

  AdvancedSearchOnline(
    referenceItemId: string,
    searchCriteria: unknown,
    ...callbacks: Callbacks<NavigationItem[]>
  ): Promise<NavigationItem[]> {
    const request = { ItemId: referenceItemId, SearchCriteria: searchCriteria };
    return this._Request(QM_MSG_SearchHandler_AdvancedSearchOnline, request, callbacks);
  }

  GetAdvancedSearchTemplates(
    referenceItemId: string,
    ...callbacks: Callbacks<SearchTemplate[]>
  ): Promise<SearchTemplate[]> {
    return this._Request(QM_MSG_SearchHandler_GetAdvancedSearchTemplates, { ItemId: referenceItemId }, callbacks);
  }

  SaveAdvancedSearchTemplates(
    referenceItemId: string,
    templates: SearchTemplate[],
    ...callbacks: Callbacks<null>
  ): Promise<null> {
    const request = { ItemId: referenceItemId, Templates: templates };
    return this._Request(QM_MSG_SearchHandler_SaveAdvancedSearchTemplates, request, callbacks);
  }
}
