import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from '../BaseHandler';
import {
  QM_MSG_NavigationHandler_GetDetailsAction,
  QM_MSG_NavigationHandler_GetDetailsTabData,
  QM_MSG_NavigationHandler_GetDetailsTabs,
  QM_MSG_NavigationHandler_GetItemActions,
  QM_MSG_NavigationHandler_GetItemRepositoryInfo,
  QM_MSG_NavigationHandler_GetMainAction,
  QM_MSG_NavigationHandler_GetNavigation,
  QM_MSG_NavigationHandler_GetNavigationItem,
  QM_MSG_NavigationHandler_GetNavigationTabs,
} from '../vocabulary/messageNames';
import type {
  DetailsTab,
  DetailsTabData,
  ItemAction,
  MainAction,
  NavigationFilter,
  NavigationItem,
  NavigationTab,
  RepositoryRecord,
} from './records';

/** Browses the items of a repository: their children, actions and details. */
export class NavigationHandler extends BaseHandler {
  /** Returns what a tap on the item does. */
  GetMainAction(itemId: string, ...callbacks: CallbacksWithCompletion<MainAction>): Promise<MainAction> {
    return this._RequestWithCompletion(QM_MSG_NavigationHandler_GetMainAction, { ItemId: itemId }, callbacks);
  }

  GetItemActions(
    itemId: string,
    ...callbacks: CallbacksWithCompletion<{ ItemActions: ItemAction[] }>
  ): Promise<{ ItemActions: ItemAction[] }> {
    return this._RequestWithCompletion(QM_MSG_NavigationHandler_GetItemActions, { ItemId: itemId }, callbacks);
  }

  GetDetailsAction(itemId: string, ...callbacks: Callbacks<MainAction>): Promise<MainAction> {
    return this._Request(QM_MSG_NavigationHandler_GetDetailsAction, { ItemId: itemId }, callbacks);
  }

  /** Returns the item's children as a list of lists, to be joined in order. */
  GetNavigation(
    itemId: string,
    ...callbacks: CallbacksWithCompletion<NavigationItem[][]>
  ): Promise<NavigationItem[][]> {
    return this._RequestWithCompletion(QM_MSG_NavigationHandler_GetNavigation, { ItemId: itemId }, callbacks);
  }

  GetNavigationTabs(
    itemId: string,
    ...callbacks: CallbacksWithCompletion<{ NavigationTabs: NavigationTab[] }>
  ): Promise<{ NavigationTabs: NavigationTab[] }> {
    return this._RequestWithCompletion(QM_MSG_NavigationHandler_GetNavigationTabs, { ItemId: itemId }, callbacks);
  }

  GetNavigationItem(itemId: string, ...callbacks: CallbacksWithCompletion<NavigationItem>): Promise<NavigationItem> {
    return this._RequestWithCompletion(QM_MSG_NavigationHandler_GetNavigationItem, { ItemId: itemId }, callbacks);
  }

  public GetNavigationWithFilter(
    viewId: string,
    filter: NavigationFilter,
    ...callbacks: CallbacksWithCompletion<NavigationItem[][]>
  ): Promise<NavigationItem[][]> {
    return this._RequestWithCompletion(
      QM_MSG_NavigationHandler_GetNavigation,
      { ItemId: viewId, Filter: filter },
      callbacks,
    );
  }

  public GetNavigationWithNonReplaceableFilesDisabled(
    viewId: string,
    ...callbacks: CallbacksWithCompletion<NavigationItem[][]>
  ): Promise<NavigationItem[][]> {
    const request = { ItemId: viewId, DisableNonReplaceableFiles: true };
    return this._RequestWithCompletion(QM_MSG_NavigationHandler_GetNavigation, request, callbacks);
  }

  GetDetailsTabs(itemId: string, ...callbacks: CallbacksWithCompletion<DetailsTab[]>): Promise<DetailsTab[]> {
    return this._RequestWithCompletion(QM_MSG_NavigationHandler_GetDetailsTabs, { ItemId: itemId }, callbacks);
  }

  /** The files of a document are the first list of the tab whose id is the document's id followed by ":Files". */
  GetDetailsTabData(tabId: string, ...callbacks: Callbacks<DetailsTabData>): Promise<DetailsTabData> {
    return this._Request(QM_MSG_NavigationHandler_GetDetailsTabData, { ItemId: tabId }, callbacks);
  }

  GetItemRepositoryInfo(itemId: string, ...callbacks: Callbacks<RepositoryRecord>): Promise<RepositoryRecord> {
    return this._Request(QM_MSG_NavigationHandler_GetItemRepositoryInfo, { ItemId: itemId }, callbacks);
  }
}
