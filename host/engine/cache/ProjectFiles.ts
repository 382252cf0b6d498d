import type { FavoriteModel } from '../../../src/app/opening/messages';
import type { ModelInfo, RepositoryStep } from '../../../src/yarrowui/modelpicker/messages';
import type { Collection, Storage } from '../../storage/Storage';
import type { ModelCache } from './ModelCache';
import { SAMPLE_FILES } from './ModelLibrary';

export const SAMPLE_PROJECT_ID = '00000000-0000-0000-0000-000000000000';
const MOST_RECENT_MODELS = 20;
const MOST_RECENT_FOLDERS = 8;

export const ListMode = { Favorites: 0, Recent: 1 } as const;

/** A folder of the device by its path, or a folder of a repository by the steps that lead to it. */
export type Folder = string | RepositoryStep[];
type FolderList = 'recentFolders' | 'favoriteFolders';

interface Lists {
  favorites: FavoriteModel[];
  /** Paths, the latest first. */
  recent: string[];
  recentFolders: Folder[];
  favoriteFolders: Folder[];
}

/** The favourite and recent models and folders of each project, by the project's cloud id. */
export class ProjectFiles {
  #projects: Collection<Lists>;

  constructor(
    storage: Storage,
    readonly cache: ModelCache,
  ) {
    this.#projects = storage.collection('projectFiles');
  }

  async favorites(projectId: string): Promise<FavoriteModel[]> {
    return (await this.#read(projectId)).favorites;
  }

  /** The favourite or the recent models that are still on the device. */
  async models(projectId: string, mode: number): Promise<ModelInfo[]> {
    const { favorites, recent } = await this.#read(projectId);
    const paths = mode === ListMode.Recent ? recent : favorites.map(({ path }) => path);
    const files = await Promise.all(paths.map((path) => this.cache.library.find(path)));
    return files.flatMap((file) => (file ? [this.cache.describe(file)] : []));
  }

  setFavorite(projectId: string, { srcPath, cacheItemId }: ModelInfo, isFavorite: boolean): Promise<void> {
    return this.#change(projectId, (lists) => {
      lists.favorites = lists.favorites.filter(({ path }) => path !== srcPath);
      if (isFavorite) lists.favorites.push({ path: srcPath, cacheItemId });
    });
  }

  /** Also remembers the repository folder in which the model was found. */
  addRecent(projectId: string, { srcPath, ksvShortcutPath }: ModelInfo): Promise<void> {
    return this.#change(projectId, (lists) => {
      lists.recent = [...new Set([srcPath, ...lists.recent])].slice(0, MOST_RECENT_MODELS);
      if (!ksvShortcutPath?.length) return;
      const others = without(lists.recentFolders, ksvShortcutPath);
      lists.recentFolders = [ksvShortcutPath, ...others].slice(0, MOST_RECENT_FOLDERS);
    });
  }

  /** Takes a deleted model off the lists of all projects. */
  async forgetModel(srcPath: string): Promise<void> {
    for (const [projectId] of await this.#projects.entries()) {
      await this.#change(projectId, (lists) => {
        lists.favorites = lists.favorites.filter(({ path }) => path !== srcPath);
        lists.recent = lists.recent.filter((path) => path !== srcPath);
      });
    }
  }

  /** Each folder as the scripts expect it: a path, or the JSON text of its steps. */
  async folders(projectId: string, list: FolderList): Promise<string[]> {
    return (await this.#read(projectId))[list].map((folder) =>
      typeof folder === 'string' ? folder : JSON.stringify(folder),
    );
  }

  setFavoriteFolder(projectId: string, folder: Folder, isFavorite: boolean): Promise<void> {
    return this.#change(projectId, (lists) => {
      lists.favoriteFolders = [...without(lists.favoriteFolders, folder), ...(isFavorite ? [folder] : [])];
    });
  }

  renameRepository(projectId: string, list: FolderList, repositoryId: string, label: string): Promise<void> {
    return this.#change(projectId, (lists) => {
      for (const folder of lists[list]) if (liesIn(folder, repositoryId)) folder[0].Label = label;
    });
  }

  /** Removes the folders of one repository from a list, or without a repository all folders. */
  deleteFolders(projectId: string, list: FolderList, repositoryId?: string): Promise<void> {
    return this.#change(projectId, (lists) => {
      lists[list] = lists[list].filter((folder) => repositoryId !== undefined && !liesIn(folder, repositoryId));
    });
  }

  async #read(projectId: string): Promise<Lists> {
    return (await this.#projects.get(projectId)) ?? initialLists(projectId);
  }

  #change(projectId: string, change: (lists: Lists) => void): Promise<void> {
    return this.#projects.update(projectId, (lists = initialLists(projectId)) => {
      change(lists);
      return lists;
    });
  }
}

/** The samples start as the favourites of the sample project, so that a new user's first list is not empty. */
function initialLists(projectId: string): Lists {
  const favorites = projectId === SAMPLE_PROJECT_ID ? SAMPLE_FILES.map(({ srcPath }) => ({ path: srcPath })) : [];
  return { favorites, recent: [], recentFolders: [], favoriteFolders: [] };
}

function liesIn(folder: Folder, repositoryId: string): folder is RepositoryStep[] {
  return typeof folder !== 'string' && folder[0]?.Id === repositoryId;
}

function without(folders: Folder[], unwanted: Folder): Folder[] {
  const identify = (folder: Folder) => JSON.stringify(typeof folder === 'string' ? folder : folder.map(({ Id }) => Id));
  return folders.filter((folder) => identify(folder) !== identify(unwanted));
}
