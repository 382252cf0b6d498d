/*
 * Registers handlers that translate the older interface's requests into calls on the engine's
 * projectFiles. It keeps no state of its own, and the lists live in the engine, by project.
 * Requests differ in where they carry the project id: some nest it under 'Project Info', which
 * idOf unpacks, and others have $RemoteId at the top level.
 */
import type { ServiceRequest } from '../../../src/larkspur/messages';
import type { ModelInfo, RepositoryStep } from '../../../src/yarrowui/modelpicker/messages';
import { ListMode } from '../../engine/cache/ProjectFiles';
import type { LocalCloud } from '../LocalCloud';
import { ServiceFailure } from '../ServiceFailure';

/** Serves the older interface to a project's favourite and recent models and folders, over the engine's own lists. */
export function serveModelLists({ channel, host: { projectFiles: files } }: LocalCloud): void {
  const idOf = (request: ServiceRequest<'QM.PyxProjectFileHandler.GetFavorites'>) => request['Project Info'].$RemoteId;
  const markFolder = (request: ServiceRequest<'QM.PyxProjectFileHandler.AddFavoriteFolder'>, isFavorite: boolean) => {
    // A folder is named either by a desktop path or by the steps through a repository. A missing
    // or empty desktop path gives way to the steps, and with neither the request fails.
    const folder = request['Desktop Folder Path'] || (request['Ksv Shortcut Path'] as RepositoryStep[] | undefined);
    if (!folder) throw ServiceFailure.notFound('noFolder');
    return files.setFavoriteFolder(idOf(request), folder, isFavorite);
  };

  // The mode is converted to a number, the form in which ListMode.Favorites is passed below.
  channel.serve('QM.PyxProjectFileHandler.GetModels', (request) => files.models(idOf(request), Number(request.Mode)));
  channel.serve('QM.PyxProjectFileHandler.GetFavorites', (request) => files.models(idOf(request), ListMode.Favorites));
  // Clear removes the mark. A request without it sets the mark.
  channel.serve('QM.PyxProjectFileHandler.SetFavorite', (request) =>
    files.setFavorite(idOf(request), request['Model Info'] as ModelInfo, !request.Clear),
  );
  channel.serve('QM.PyxProjectFileHandler.AddRecent', (request) =>
    files.addRecent(idOf(request), request['Model Info'] as ModelInfo),
  );
  channel.serve('QM.PyxProjectFileHandler.AddFavoriteFolder', (request) => markFolder(request, true));
  channel.serve('QM.PyxProjectFileHandler.RemoveFavoriteFolder', (request) => markFolder(request, false));
  channel.serve('QM.PyxProjectFileHandler.DeleteAllFolders', async ({ $RemoteId }) => {
    // Without a folder id the call covers the whole list. The lists are emptied in turn, so a
    // failure in the first leaves the favourites untouched.
    await files.deleteFolders($RemoteId, 'recentFolders');
    await files.deleteFolders($RemoteId, 'favoriteFolders');
  });

  // Registers three handlers for each list, six in all. The const assertion keeps the literal
  // types, so that the names built below, such as GetRecentFolders, are checked against the known
  // messages.
  for (const [kind, list] of [
    ['Recent', 'recentFolders'],
    ['Favorite', 'favoriteFolders'],
  ] as const) {
    channel.serve(`QM.PyxProjectFileHandler.Get${kind}Folders`, (request) => files.folders(idOf(request), list));
    channel.serve(`QM.PyxProjectFileHandler.Update${kind}Folders`, (request) =>
      files.renameRepository(request.$RemoteId, list, request.Id, request['New Name']),
    );
    // Passes the folder's id on, unlike DeleteAllFolders.
    channel.serve(`QM.PyxProjectFileHandler.Delete${kind}Folders`, ({ $RemoteId, Id }) =>
      files.deleteFolders($RemoteId, list, Id),
    );
  }
}
