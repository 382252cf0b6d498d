/*
 * Lets the app browse, search and mark the contents of repositories. An item has no stored record:
 * its id is a path, which find resolves step by step from the repository's root, and childrenOf
 * builds the ids of the next level from it. Most handlers therefore start with find, collect
 * children or descendants, and end in #describe, which adds the user's favourite marks. Only those
 * marks are stored, as item ids under the user's id.
 */
import type {
  DetailsTab,
  DetailsTabData,
  ItemAction,
  NavigationItem,
  NavigationRequest,
} from '../../../src/larkspur/repositories/records';
import { SAMPLES } from '../../engine/samples/catalog';
import { withDecimalSign } from '../../language/formats';
import type { Collection } from '../../storage/Storage';
import type { LocalCloud } from '../LocalCloud';
import { ServiceFailure } from '../ServiceFailure';
import { withMember } from '../withMember';
import type { Entry, FileEntry } from './contents';
import type { Repository } from './Repositories';
import { repositoryTexts } from './strings';

/**
 * The type parameter lets findFile promise a file, so that its callers can read the sample without
 * checking the kind again.
 */
export interface Item<Kind extends Entry = Entry> {
  /**
   * The repository's id and the entry names below it, joined by "/", as in "100/A/B". Renaming an
   * entry changes its id and the ids of everything below it.
   */
  id: string;
  entry: Kind;
  repository: Repository;
}

/**
 * How the app shows an entry of each kind, and what its main action is. The satisfies clause makes
 * a new kind of entry fail to compile until it has a row here.
 */
const KINDS = {
  folder: { IconType: 'Folder', FlurryDataType: 'FOLDER', action: 'Navigate' },
  document: { IconType: 'Document', FlurryDataType: 'DOCUMENT', action: 'ShowFullProperties' },
  file: { IconType: 'kelvra', FlurryDataType: 'FILE', action: 'OpenFile' },
} as const satisfies Record<Entry['kind'], Partial<NavigationItem> & { action: ItemAction }>;

/**
 * Both the divisor and the limit from which formatSize changes to megabytes.
 */
const KILOBYTE = 1024;

/** The folders, documents and files of the repositories: browsing, searching and favourite marks. */
export class Items {
  /** The ids of each user's favourite items. */
  readonly #favorites: Collection<string[]>;

  constructor(readonly cloud: LocalCloud) {
    this.#favorites = cloud.host.storage.collection('favoriteItems');
  }

  serve(): void {
    this.#serveNavigation();
    const { channel } = this.cloud;
    // The item is looked up first, so that a mark is not stored for one that doesn't exist.
    // Removing a mark needs no lookup and works for an item that is gone.
    channel.serve('QM.FavoritesHandler.AddFavorite', ({ ItemId }) =>
      this.find(ItemId).then(() => this.#setFavorite(ItemId, true)),
    );
    channel.serve('QM.FavoritesHandler.RemoveFavorite', ({ ItemId }) => this.#setFavorite(ItemId, false));
    // Every name contains the empty term, so this gives all favourites below the item, though not
    // the item itself.
    channel.serve('QM.FavoritesHandler.GetFavorites', ({ ItemId }) => this.#searchFavorites(ItemId, ''));
    channel.serve('QM.SearchHandler.SearchOnline', ({ ItemId, SearchTerm }) => this.#search(ItemId, SearchTerm));
    channel.serve('QM.SearchHandler.SearchOffline', ({ ItemId, SearchTerm }) => this.#search(ItemId, SearchTerm));
    channel.serve('QM.SearchHandler.SearchOfflineFavorites', ({ ItemId, SearchTerm }) =>
      this.#searchFavorites(ItemId, SearchTerm),
    );
    channel.serve('QM.FileHandler.GetFileInfo', async ({ ItemId }) => {
      // For a document, the label and size are those of its first file, while the id stays the
      // document's.
      const { id, entry } = await this.findFile(ItemId);
      return { Id: id, Label: entry.name, Size: sizeOf(entry), IsReadOnly: true, IconType: KINDS.file.IconType };
    });
  }

  async find(itemId: string): Promise<Item> {
    const { repositories } = this.cloud;
    // For "100/A/B" this gives the repository 100 and the names A and B. A shortcut's id is first
    // exchanged for the path it leads to, so the items below carry ids on the real path, not on
    // the shortcut's.
    const [repositoryId, ...names] = (await repositories.followShortcut(itemId)).split('/');
    const repository = await repositories.find(repositoryId);
    // A repository has no entry of its own. Wrapping it in a folder lets the walk below begin like
    // any other step, and an id without names returns this root.
    const root: Item = {
      id: repositoryId,
      repository,
      entry: { kind: 'folder', name: repository.record.Label, entries: repository.entries },
    };
    return names.reduce((parent, name) => {
      // Names must match exactly, including case. A file has no children, so a path that goes on
      // past a file fails here too.
      const child = childrenOf(parent).find(({ entry }) => entry.name === name);
      if (!child) throw ServiceFailure.notFound('noItem');
      return child;
    }, root);
  }

  /** A document stands for its first file, so that it can be a favourite too. */
  async findFile(itemId: string): Promise<Item<FileEntry>> {
    const item = await this.find(itemId);
    const entry = item.entry.kind === 'document' ? item.entry.entries[0] : item.entry;
    // Refuses folders, and also a document with no entries, for which entry is undefined.
    if (entry?.kind !== 'file') throw ServiceFailure.notFound('noFile');
    // The id stays the one of the document, so a document and its first file keep separate ids.
    return { ...item, entry };
  }

  #serveNavigation(): void {
    const { channel } = this.cloud;
    // The main action depends on the kind alone, and GetItemActions offers it as the single
    // choice.
    const actionOf = async (id: string) => KINDS[(await this.find(id)).entry.kind].action;
    const repositoryOf = async (id: string) => (await this.find(id)).repository.record;
    channel.serve('QM.NavigationHandler.GetNavigation', (request) => this.#list(request));
    channel.serve(
      'QM.NavigationHandler.GetNavigationItem',
      async ({ ItemId }) => (await this.#describe([await this.find(ItemId)]))[0],
    );
    channel.serve('QM.NavigationHandler.GetNavigationTabs', () => ({
      NavigationTabs: ['Normal' as const, 'Favorites' as const],
    }));
    channel.serve('QM.NavigationHandler.GetMainAction', async ({ ItemId }) => ({
      ItemAction: await actionOf(ItemId),
      ItemId,
    }));
    channel.serve('QM.NavigationHandler.GetItemActions', async ({ ItemId }) => ({
      ItemActions: [await actionOf(ItemId)],
    }));
    channel.serve('QM.NavigationHandler.GetDetailsAction', ({ ItemId }) => ({
      ItemAction: 'ShowFullProperties' as const,
      ItemId,
    }));
    channel.serve('QM.NavigationHandler.GetDetailsTabs', async ({ ItemId }) => tabsOf(await this.find(ItemId)));
    channel.serve('QM.NavigationHandler.GetDetailsTabData', ({ ItemId }) => this.#tabData(ItemId));
    channel.serve('QM.NavigationHandler.GetItemRepositoryInfo', ({ ItemId }) => repositoryOf(ItemId));
    channel.serve('QM.RepositoryShortcutHandler.GetRepositoryInfo', ({ ItemId }) => repositoryOf(ItemId));
    // No listing is cached here, so a refresh only checks that the item still exists.
    channel.serve('QM.RefreshHandler.RefreshViewCache', async ({ ItemId }) => void (await this.find(ItemId)));
  }

  async #list({ ItemId, Filter }: NavigationRequest): Promise<NavigationItem[][]> {
    // Without a filter everything passes. 'Containers' leaves folders only, so documents drop out
    // although they have entries. Another filter lets nothing through.
    const passes = ({ entry }: Item) => !Filter || (Filter === 'Containers' && entry.kind === 'folder');
    return [await this.#describe(childrenOf(await this.find(ItemId)).filter(passes))];
  }

  async #tabData(tabId: string): Promise<DetailsTabData> {
    // A tab's id is the item's id, a colon and the tab's name: "100/A:Files" belongs to "100/A".
    // Cutting at the last colon allows for names that contain one.
    const item = await this.find(tabId.slice(0, tabId.lastIndexOf(':')));
    const tab = tabsOf(item).find(({ Id }) => Id === tabId);
    // Tabs are worked out from the item again, so asking for the Files tab of a folder ends here.
    if (!tab) throw ServiceFailure.notFound('noTab');
    if (tab.Format === 'Items') return [await this.#describe(childrenOf(item))];
    const values = { Name: item.entry.name, Repository: item.repository.record.Label };
    const Properties = Object.entries(values).map(([Label, Value]) => ({ Label, Type: 'string' as const, Value }));
    return [{ Label: repositoryTexts.general, Properties }];
  }

  async #search(itemId: string, term: string): Promise<NavigationItem[]> {
    // The search covers all levels below the item, but compares names only, not paths, and ignores
    // case.
    const below = descendantsOf(await this.find(itemId));
    return this.#describe(below.filter(({ entry }) => entry.name.toLowerCase().includes(term.toLowerCase())));
  }

  async #searchFavorites(itemId: string, term: string): Promise<NavigationItem[]> {
    // The marks are known only after #describe, so the filter comes last.
    return (await this.#search(itemId, term)).filter((item) => item.IsFavorite);
  }

  #setFavorite(itemId: string, isFavorite: boolean): Promise<void> {
    return this.#favorites.update(this.cloud.session.requireUser().id, (ids = []) =>
      withMember(ids, itemId, isFavorite),
    );
  }

  async #describe(items: Item[]): Promise<NavigationItem[]> {
    // Read once for the whole list. This needs a signed-in user, even when the list is empty.
    const favorites = (await this.#favorites.get(this.cloud.session.requireUser().id)) ?? [];
    return items.map(({ id, entry }) => ({
      Id: id,
      Label: entry.name,
      SubLabel1: entry.kind === 'file' ? { Label: repositoryTexts.size, Value: formatSize(sizeOf(entry)) } : undefined,
      IconType: KINDS[entry.kind].IconType,
      FlurryDataType: KINDS[entry.kind].FlurryDataType,
      IsFavorite: favorites.includes(id),
      IsReadOnly: true,
    }));
  }
}

function childrenOf({ id, entry, repository }: Item): Item[] {
  if (entry.kind === 'file') return [];
  // The id made here must be one that find can resolve, so the separator has to be the same in
  // both places.
  return entry.entries.map((child) => ({ id: `${id}/${child.name}`, entry: child, repository }));
}

function descendantsOf(item: Item): Item[] {
  // Puts each child directly before its own descendants, so results follow the order of the tree.
  return childrenOf(item).flatMap((child) => [child, ...descendantsOf(child)]);
}

function tabsOf({ id, entry }: Item): DetailsTab[] {
  // The part after the colon is what #tabData cuts off again, so it must not contain a colon
  // itself.
  const tabs: DetailsTab[] = [{ Id: `${id}:Properties`, Label: repositoryTexts.properties, Format: 'Properties' }];
  if (entry.kind === 'document') tabs.push({ Id: `${id}:Files`, Label: repositoryTexts.files, Format: 'Items' });
  return tabs;
}

function sizeOf({ sample }: FileEntry): number {
  // A file has no content of its own but refers to a sample, and takes its size from there.
  return SAMPLES[sample].fileSize;
}

/** The browse page shows a size only in this form: a number, a blank and a unit. */
function formatSize(bytes: number): string {
  const kilobytes = bytes / KILOBYTE;
  // Kilobytes are rounded up, so a file of 1 byte shows as 1 KB and one of 1500 bytes as 2 KB.
  // From 1024 KB on, megabytes get one decimal: 1572864 bytes are 1536 KB, or 1.5 MB.
  return kilobytes < KILOBYTE
    ? `${Math.ceil(kilobytes)} KB`
    : `${withDecimalSign((kilobytes / KILOBYTE).toFixed(1))} MB`;
}
