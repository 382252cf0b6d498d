import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { ItemRequest, Operation } from '../envelope';
import type { FormDefinition } from '../forms/records';
import type {
  DetailsTab,
  DetailsTabData,
  ItemAction,
  MainAction,
  NavigationItem,
  NavigationRequest,
  NavigationTab,
  RepositoryRecord,
  SearchClass,
  SearchTemplate,
  ShortcutLists,
  ShortcutRecord,
} from './records';

/** The request and reply of each operation of the services that connect to repositories, browse them and search them. */
export interface RepositoryOperations {
  'QM.RepositoryShortcutHandler.GetLocalRepositories': Operation<NoData, RepositoryRecord[]>;
  'QM.RepositoryShortcutHandler.GetRemoteRepositories': Operation<
    { ServerUrl: string; DoValidateCertificate: boolean },
    RepositoryRecord[]
  >;
  'QM.RepositoryShortcutHandler.GetRepositoryInfo': Operation<ItemRequest, RepositoryRecord>;
  'QM.RepositoryShortcutHandler.GetRepository': Operation<ItemRequest, RepositoryRecord>;
  'QM.RepositoryShortcutHandler.VerifyOlvikUserAccess': Operation<RepositoryRecord, boolean>;
  'QM.RepositoryShortcutHandler.CreateRepository': Operation<RepositoryRecord & ItemRequest, null>;
  'QM.RepositoryShortcutHandler.UpdateRepository': Operation<RepositoryRecord & Partial<ItemRequest>, null>;
  'QM.RepositoryShortcutHandler.DeleteRepository': Operation<ItemRequest, null>;
  'QM.RepositoryShortcutHandler.GetShortcut': Operation<ItemRequest, ShortcutRecord>;
  'QM.RepositoryShortcutHandler.GetShortcuts': Operation<ItemRequest, ShortcutLists>;
  'QM.RepositoryShortcutHandler.CreateShortcut': Operation<
    { ItemId: string; Label: string; Description: string; Forms: FormDefinition[] },
    ShortcutRecord
  >;
  'QM.RepositoryShortcutHandler.UpdateShortcut': Operation<
    { ItemId: string; Label: string; Description: string; Forms: FormDefinition[] },
    null
  >;
  'QM.RepositoryShortcutHandler.DeleteShortcut': Operation<ItemRequest, null>;
  'QM.RepositoryShortcutHandler.GetFormsEnabledRepositories': Operation<ItemRequest, ShortcutRecord[]>;

  'QM.RefreshHandler.RefreshViewCache': Operation<ItemRequest, null>;

  'QM.NavigationHandler.GetMainAction': Operation<ItemRequest, MainAction>;
  'QM.NavigationHandler.GetItemActions': Operation<ItemRequest, { ItemActions: ItemAction[] }>;
  'QM.NavigationHandler.GetDetailsAction': Operation<ItemRequest, MainAction>;
  'QM.NavigationHandler.GetNavigation': Operation<NavigationRequest, NavigationItem[][]>;
  'QM.NavigationHandler.GetNavigationTabs': Operation<ItemRequest, { NavigationTabs: NavigationTab[] }>;
  'QM.NavigationHandler.GetNavigationItem': Operation<ItemRequest, NavigationItem>;
  'QM.NavigationHandler.GetDetailsTabs': Operation<ItemRequest, DetailsTab[]>;
  'QM.NavigationHandler.GetDetailsTabData': Operation<ItemRequest, DetailsTabData>;
  'QM.NavigationHandler.GetItemRepositoryInfo': Operation<ItemRequest, RepositoryRecord>;

  'QM.FavoritesHandler.GetFavorites': Operation<ItemRequest, NavigationItem[]>;
  'QM.FavoritesHandler.AddFavorite': Operation<ItemRequest, null>;
  'QM.FavoritesHandler.RemoveFavorite': Operation<ItemRequest, null>;
  'QM.FavoritesHandler.CancelFavorite': Operation<ItemRequest, null>;

  'QM.SearchHandler.SearchOffline': Operation<{ ItemId: string; SearchTerm: string }, NavigationItem[]>;
  'QM.SearchHandler.SearchOnline': Operation<{ ItemId: string; SearchTerm: string }, NavigationItem[]>;
  'QM.SearchHandler.SearchOfflineFavorites': Operation<{ ItemId: string; SearchTerm: string }, NavigationItem[]>;
  'QM.SearchHandler.SearchOfflineCheckedOut': Operation<{ ItemId: string; SearchTerm: string }, NavigationItem[]>;
  'QM.SearchHandler.GetAdvancedSearchSchema': Operation<ItemRequest, SearchClass[]>;
  'QM.SearchHandler.AdvancedSearchOnline': Operation<{ ItemId: string; SearchCriteria: unknown }, NavigationItem[]>;
  'QM.SearchHandler.GetAdvancedSearchTemplates': Operation<ItemRequest, SearchTemplate[]>;
  'QM.SearchHandler.SaveAdvancedSearchTemplates': Operation<{ ItemId: string; Templates: SearchTemplate[] }, null>;

  'QM.OpenQDLinkHandler.OpenLink': Operation<{ Link: string }, unknown>;
}
