import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from '../BaseHandler';
import {
  QM_MSG_FavoritesHandler_AddFavorite,
  QM_MSG_FavoritesHandler_CancelFavorite,
  QM_MSG_FavoritesHandler_GetFavorites,
  QM_MSG_FavoritesHandler_RemoveFavorite,
} from '../vocabulary/messageNames';
import type { NavigationItem } from './records';

/** Marks repository items as favourites. */
export class FavoritesHandler extends BaseHandler {
  GetFavorites(shortcutId: string, ...callbacks: CallbacksWithCompletion<NavigationItem[]>): Promise<NavigationItem[]> {
    return this._RequestWithCompletion(QM_MSG_FavoritesHandler_GetFavorites, { ItemId: shortcutId }, callbacks);
  }

  AddFavorite(itemId: string, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_FavoritesHandler_AddFavorite, { ItemId: itemId }, callbacks);
  }

  RemoveFavorite(itemId: string, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_FavoritesHandler_RemoveFavorite, { ItemId: itemId }, callbacks);
  }

  CancelFavorite(itemId: string, ...callbacks: Callbacks<null>): void {
    this._Request(QM_MSG_FavoritesHandler_CancelFavorite, { ItemId: itemId }, callbacks);
  }
}
