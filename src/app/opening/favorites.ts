import type { ServiceError } from '../../larkspur/envelope';
import { Messenger } from '../../larkspur/Messenger';
import type { FavoritesHandler } from '../../larkspur/repositories/FavoritesHandler';
import { sendRequest } from '../../pyxclientfx/core/bridge/send';
import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LOGW } from '../../pyxclientfx/core/log';
import type { Promise } from '../../pyxclientfx/core/Promise';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import type { ModelInfo } from '../../yarrowui/modelpicker/messages';
import type { FavoriteModel, ProjectKey } from './messages';

/** Returns the paths or the repository ids of a project's favourite models; none if the host fails. */
export function fetchFavorites(
  owner: Lifetime,
  projectInfo: ProjectKey | undefined,
  key: keyof FavoriteModel,
): Promise<Set<string>> {
  return owner.Send('Tessivane.Query.GetFavorites', { projectInfo }).Then(
    (reply) => new Set((reply?.favorites ?? []).flatMap((favorite) => favorite[key] || [])),
    () => {
      LOGW('The favourite models could not be read');
      return new Set<string>();
    },
  );
}

/**
 * Stores a model's favourite mark; with a handler, also in the repository that the model came from. `onRefused` takes
 * back what the page shows; the host tells the user why.
 */
export function storeFavorite(
  projectInfo: ProjectKey | undefined,
  modelInfo: ModelInfo,
  isFavorite: boolean,
  onRefused: () => void,
  repository?: FavoritesHandler,
): void {
  sendRequest('Tessivane.Message.SetFavorite', { clear: !isFavorite, projectInfo, modelInfo }).Catch(() => {
    LOGW('A favourite mark could not be stored');
    onRefused();
  });
  if (!modelInfo.cacheItemId) return;
  // The connection to the repository may have been deleted since. The mark counts all the same.
  const onError = (error: ServiceError) => error.NotFound || Messenger.global.DefaultErrorHandler(error);
  if (isFavorite) repository?.AddFavorite(modelInfo.cacheItemId, undefined, onError);
  else repository?.RemoveFavorite(modelInfo.cacheItemId, undefined, onError);
}

export function getFavoriteImage(isFavorite: boolean): ResourcePath {
  return new ResourcePath(isFavorite ? 'favorite_button_on.png' : 'favorite_button_off.png');
}
