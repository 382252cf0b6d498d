/*
 * Connects bridge messages about favourites, recent models and recent folders to `projectFiles`.
 * Most handlers settle on a project through `idOf` and pass the rest of the request on. The
 * project id that one message stores in `models.projectId` serves later requests that name no
 * project.
 */
import type { ProjectKey } from '../../../src/app/opening/messages';
import { alertOnFailure } from '../../bridge/alertOnFailure';
import type { CacheHost } from './CacheHost';
import { SAMPLE_PROJECT_ID } from './ProjectFiles';
import { cacheTexts } from './strings';

/** Serves the requests for a project's favourite and recent models and folders. */
export function serveProjectFiles({ bridge, models, projectFiles }: CacheHost): void {
  // The request's own project wins, then the one stored last, then the sample project. It is
  // worked out anew for each request, so a change of project takes effect at once.
  const idOf = (project?: ProjectKey) => project?.$RemoteId ?? models.projectId ?? SAMPLE_PROJECT_ID;

  bridge.onWork('Tessivane.Method.SetWeftlineProjectId', ({ projectId }) => {
    models.projectId = projectId;
  });
  bridge.onWork('Tessivane.Query.GetModels', async ({ projectInfo, mode }) => ({
    models: await projectFiles.models(idOf(projectInfo), mode),
  }));
  bridge.onWork('Tessivane.Query.GetFavorites', async ({ projectInfo }) => ({
    favorites: await projectFiles.favorites(idOf(projectInfo)),
  }));
  // The flag is turned round: `clear: true` passes false to `setFavorite`, and a request without
  // `clear` passes true.
  bridge.onWork('Tessivane.Message.SetFavorite', ({ projectInfo, modelInfo, clear }) =>
    alertOnFailure(
      bridge,
      cacheTexts.favoritesWereNotChanged,
      projectFiles.setFavorite(idOf(projectInfo), modelInfo, !clear),
    ),
  );
  bridge.onWork('Tessivane.Message.AddRecent', ({ projectInfo, modelInfo }) =>
    projectFiles.addRecent(idOf(projectInfo), modelInfo),
  );
  bridge.onWork('Tessivane.Query.GetRecentFolders', async ({ projectInfo }) => ({
    folderPaths: await projectFiles.folders(idOf(projectInfo), 'recentFolders'),
  }));
  bridge.onWork('Tessivane.Message.DeleteRecentFolders', ({ projectId, repositoryShortcutId }) =>
    projectFiles.deleteFolders(projectId, 'recentFolders', repositoryShortcutId),
  );
  bridge.onWork('Tessivane.Message.UpdateRecentFolders', ({ projectId, repositoryShortcutId, newRepositoryName }) =>
    projectFiles.renameRepository(projectId, 'recentFolders', repositoryShortcutId, newRepositoryName),
  );
}
