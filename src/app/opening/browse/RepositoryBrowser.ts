/*
 * Fills the browse page's picker from a repository and acts on presses on its tiles. The
 * constructor replaces four hooks of the picker, so a fetch by the picker waits for the active
 * project and then lists the last step of the path. A press asks the service for the item's main
 * action, which leads to another listing, to a document's files or to a download. The path and the
 * favourites are the page's own collections, shared by reference. Replies can come late, so a
 * listing number and the lifetime of the last press decide whether they still count.
 */
import type { ServiceError } from '../../../larkspur/envelope';
import { FileHandler } from '../../../larkspur/files/FileHandler';
import { Messenger } from '../../../larkspur/Messenger';
import { ProjectHandler } from '../../../larkspur/projects/ProjectHandler';
import type { ProjectRecord } from '../../../larkspur/projects/records';
import { FavoritesHandler } from '../../../larkspur/repositories/FavoritesHandler';
import { NavigationHandler } from '../../../larkspur/repositories/NavigationHandler';
import { RefreshHandler } from '../../../larkspur/repositories/RefreshHandler';
import type { MainAction, NavigationItem } from '../../../larkspur/repositories/records';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import type { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { Dialog } from '../../../pyxclientfx/popups/native/Dialog';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import type { RepositoryStep } from '../../../yarrowui/modelpicker/messages';
import { YarrowUiProjectPicker } from '../../../yarrowui/modelpicker/YarrowUiProjectPicker';
import { MultipleKelvrasForDocDialog } from '../../kit/dialogs/MultipleKelvrasForDocDialog';
import { storeFavorite } from '../favorites';
import { attachedFor } from '../ModelPage';
import { presentOverPage } from '../pageLayout';
import { browseStrings } from '../strings';
import { Breadcrumb } from './Breadcrumb';
import { DownloadModel } from './downloadModel';
import {
  FAVORITE_BUTTON_SIZE,
  type FavoriteTile,
  toggleMark,
  UpdateFavoriteButtonImage,
  withFavoriteButton,
} from './favoriteButton';
import {
  findContainerIcon,
  getSizeText,
  IsKsvNavigationItemNavigable,
  isModelType,
  PreprocessNavigationHandlerResponse,
  type RepositoryEntry,
  toEntries,
} from './navigationItems';

const PHONE_FAVORITE_BUTTON_SIZE = 36;
/**
 * Holds the picker's own versions of the hooks. Calling them through the instance would reach the
 * replacements assigned in the constructor and recurse without end.
 */
const defaults = YarrowUiProjectPicker.prototype;

interface BrowsingPage {
  readonly Lifetime: Lifetime;
  readonly m_picker: YarrowUiProjectPicker;
  readonly m_project?: ProjectRecord;
  /** Never empty. The browser changes it in place. */
  readonly m_ksvShortcutPath: RepositoryStep[];
  /** The ids of the favourite items. */
  readonly m_favorites: Set<string>;
  GetContainerView(): ContainerView;
  GetEmptyDescription(): string;
  ClearSearch(): void;
}

/** Makes the browse page's picker list a repository's folders, and downloads the models that the user picks there. */
export class RepositoryBrowser {
  readonly Lifetime: Lifetime;
  readonly m_ksvShortcutPathPane = new Breadcrumb((index) => this.OnShortcutPathPaneItemPressed(index));
  private readonly m_projectHandler: ProjectHandler;
  private readonly m_navigationHandler: NavigationHandler;
  private readonly m_refreshHandler: RefreshHandler;
  readonly m_fileHandler: FileHandler;
  private readonly m_favoritesHandler: FavoritesHandler;
  private readonly m_picker: YarrowUiProjectPicker;
  private readonly m_path: RepositoryStep[];
  private m_listingCount = 0;
  /** What the last press on an item leads to. A second press replaces it, so nothing opens twice. */
  private readonly m_selection: LatestRequest;

  /**
   * The page must already have its picker and a filled path, since both are read once here.
   */
  constructor(private readonly m_page: BrowsingPage) {
    this.Lifetime = m_page.Lifetime;
    this.m_selection = new LatestRequest(this.Lifetime);
    this.m_projectHandler = attachedFor(this.Lifetime, ProjectHandler);
    this.m_navigationHandler = attachedFor(this.Lifetime, NavigationHandler);
    this.m_refreshHandler = attachedFor(this.Lifetime, RefreshHandler);
    this.m_fileHandler = attachedFor(this.Lifetime, FileHandler);
    this.m_favoritesHandler = attachedFor(this.Lifetime, FavoritesHandler);
    // The page's own array, not a copy: the page reads its length for the empty text and keeps it
    // on unloading.
    this.m_path = m_page.m_ksvShortcutPath;
    this.m_picker = m_page.m_picker;
    this.m_picker.FetchItems = () => this.FetchKsvItems();
    this.m_picker.CreateItemView = () => this.CreateKsvItemView();
    this.m_picker.ConfigureItemView = (tile, position) => this.ConfigureKsvItemView(tile, position);
    this.m_picker.GetIconForItem = (entry) => this.GetIconForKsvItem(entry as RepositoryEntry);
  }

  // Listing

  private FetchKsvItems(): void {
    this.m_picker.PresentLoadingView();
    // Nothing from the reply is used, only that it came; after an error nothing is listed.
    this.m_projectHandler.GetActiveProject(
      () => {
        this.m_picker.DismissLoadingView();
        this._ListCurrentShortcut();
      },
      (error) => this.KsvErrorHandler(error),
    );
  }

  /** Lists an item's children, and drops whatever the last press on an item leads to. */
  NavigateToKsvShortcut(id: string, label: string): void {
    this._List(id, label, this.m_selection.Begin());
  }

  /**
   * Appends the item to the path, unless it is in the path already. A listing with a `selection` is dropped when the
   * next press ends that.
   */
  private _List(id: string, label: string, selection?: Lifetime): void {
    // Only the newest listing may show. If listing 1 still runs when listing 2 starts, the count
    // is 2 and the reply to 1 is dropped.
    const listingNumber = ++this.m_listingCount;
    const show = (response?: NavigationItem[][]) => {
      if (listingNumber !== this.m_listingCount || selection?.IsEnded) return this.m_picker.DismissLoadingView();
      // A step joins the path only with its reply, so a failed request leaves the breadcrumb as it
      // was. This precedes setting the items, so that an empty folder already has the text for its
      // new depth.
      if (!this.IsShortcutInKsvShortcutPath(id)) this.PushKsvShortcut(id, label);
      this.m_picker.ScrollToVerticalOffset(0);
      this.m_page.ClearSearch();
      this.SetKsvItems(PreprocessNavigationHandlerResponse(response));
    };
    this.m_picker.PresentLoadingView();
    // An item that is not found is shown without a response and joins the path like others, with
    // no error reported.
    this.m_navigationHandler.GetNavigation(id, show, (error) =>
      error.NotFound ? show() : this.KsvErrorHandler(error),
    );
  }

  private SetKsvItems(navigationItems: NavigationItem[]): void {
    this.m_picker.HandleFetchedItems(toEntries(navigationItems));
  }

  RefreshKSVNavigationItems(): void {
    const listAgain = () => {
      this.m_picker.DismissLoadingView();
      this._ListCurrentShortcut();
    };
    this.m_picker.PresentLoadingView();
    // A failed refresh still lists again, and then reports its error. The folder listed is the one
    // current at the reply, which differs from the refreshed one if the user has moved on.
    this.m_refreshHandler.RefreshViewCache(this.CurrentKsvShortcut().Id, listAgain, (error) => {
      listAgain();
      Messenger.global.DefaultErrorHandler(error);
    });
  }

  private KsvErrorHandler(error: ServiceError): void {
    this.m_picker.DismissLoadingView();
    Messenger.global.DefaultErrorHandler(error);
  }

  // The path

  CurrentKsvShortcut(): RepositoryStep {
    return this.m_path[this.m_path.length - 1];
  }

  IsShortcutInKsvShortcutPath(id: string): boolean {
    return this.m_path.some(({ Id }) => Id === id);
  }

  private PushKsvShortcut(id: string, label: string): void {
    this.m_path.push({ Id: id, Label: label });
    this.UpdateKsvShortcutPathPane();
  }

  UpdateKsvShortcutPathPane(): void {
    // The empty text depends on the depth: from two steps on it speaks of a folder, with one step
    // it can speak of the whole share.
    this.m_picker.SetEmptyDescription(this.m_page.GetEmptyDescription());
    this.m_ksvShortcutPathPane.ShowPath(this.m_path);
  }

  private OnShortcutPathPaneItemPressed(buttonIndex: number): void {
    // The last button stands for the folder on show, so pressing it does nothing.
    if (buttonIndex >= this.m_path.length - 1) return;
    // Without this, an earlier press that still awaits its reply could navigate or open a file
    // after the jump.
    this.m_selection.Cancel();
    // Shortens the shared array in place: in a path of four steps, a press on index 1 sets the
    // length to 2 and keeps steps 0 and 1.
    this.m_path.length = buttonIndex + 1;
    this.UpdateKsvShortcutPathPane();
    this._ListCurrentShortcut();
  }

  // Tiles

  private CreateKsvItemView(): FavoriteTile {
    const tile = defaults.CreateItemView.call(this.m_picker);
    tile.SetThumbnailBackgroundColor(ColorScheme.Current.BackgroundColor);
    return withFavoriteButton(tile, DeviceIsPhone() ? PHONE_FAVORITE_BUTTON_SIZE : FAVORITE_BUTTON_SIZE);
  }

  private ConfigureKsvItemView(tile: FavoriteTile, position: number): void {
    const entry = this.m_picker.GetItem(position) as RepositoryEntry | null;
    if (!entry) return;
    // The default set-up goes first, so that the texts, tooltip and press handler below have the
    // last word.
    defaults.ConfigureItemView.call(this.m_picker, tile, position);
    const sizeText = getSizeText(entry.ksvNavigationItem);
    tile.SetExtraText(0, sizeText);
    tile.SetExtraText(1, '');
    // Trimming removes the line break that is left over when there is no size text.
    tile.SetTooltip(`${entry.name}\n${sizeText}`.trim());
    tile.OnPressed(() => this.HandleNavigationItemSelection(entry));
    if (IsKsvNavigationItemNavigable(entry.ksvNavigationItem)) {
      tile.favButton?.Hide();
      return;
    }
    // The tile may have shown a navigable item before, which hid the button.
    tile.favButton?.Show();
    UpdateFavoriteButtonImage(tile, this.m_page.m_favorites.has(entry.id));
    tile.favButton?.OnPressed(() => this.OnKsvFavorite(entry));
  }

  private GetIconForKsvItem(entry: RepositoryEntry): string {
    return findContainerIcon(entry.ksvNavigationItem) ?? defaults.GetIconForItem.call(this.m_picker, entry);
  }

  // What the user does

  private HandleNavigationItemSelection({ id, name }: RepositoryEntry): void {
    const selection = this.m_selection.Begin();
    // Bound to this press, so a reply after a newer press does nothing. The methods called here
    // begin selections of their own, which end this one, but by then the callback is already
    // running. Other actions are ignored.
    const act = selection.Bind(({ ItemAction, ItemId }: MainAction) => {
      if (ItemAction === 'Navigate') this.NavigateToKsvShortcut(ItemId, name);
      else if (ItemAction === 'ShowFullProperties') this.GetFilesForDocument(id, name);
      else if (ItemAction === 'OpenFile') this._DownloadAndOpen({ Id: ItemId, Label: name });
    });
    this.m_navigationHandler.GetMainAction(id, act);
  }

  /** Opens a document's only file, or lets the user choose one. */
  GetFilesForDocument(id: string, name: string): void {
    const selection = this.m_selection.Begin();
    this.m_picker.PresentLoadingView();
    this.m_navigationHandler.GetDetailsTabData(
      `${id}:Files`,
      (lists) => {
        // This precedes the check because a reply to an ended selection must clear the loading
        // view too. Binding the callback to the selection would skip both.
        this.m_picker.DismissLoadingView();
        if (selection.IsEnded) return;
        // Only the first list counts. A missing one, or anything but an array, becomes an empty
        // list and ends in the alert.
        const files = lists?.[0];
        this._OpenOneOf(Array.isArray(files) ? files : [], name);
      },
      (error) => this.KsvErrorHandler(error),
    );
  }

  /** The host keeps favourites by their local file, so setting and clearing a mark both download the item first. */
  private OnKsvFavorite({ id, name }: RepositoryEntry): void {
    const { m_project: project, m_favorites: marks } = this.m_page;
    // The mark changes at once, before the download; a failed download or a failed store flips it
    // back.
    this._ToggleMark(id);
    // Passes the browser itself, and so the page's lifetime, which a later press on a tile does
    // not end.
    DownloadModel(
      this,
      { Id: id, Label: name },
      (model) => {
        // Read after the download, not at the press: if the user sets and clears the mark
        // meanwhile, both downloads store the cleared state.
        const isFavorite = marks.has(id);
        const takeBack = this.Lifetime.Bind(() => {
          // Takes the mark back only while it still has the value that failed to store, so a newer
          // change by the user stays.
          if (marks.has(id) === isFavorite) this.changeFavoriteButtonImageOnError(id);
        });
        storeFavorite(project, model, isFavorite, takeBack, this.m_favoritesHandler);
      },
      () => this.changeFavoriteButtonImageOnError(id),
    );
  }

  /** Takes a mark back. It goes by id, because the tiles may show other items by then than at the press. */
  private changeFavoriteButtonImageOnError(id: string): void {
    this._ToggleMark(id);
  }

  private _ToggleMark(id: string): void {
    toggleMark(this.m_page.m_favorites, id);
    this.m_picker.Refresh();
  }

  private _OpenOneOf(files: NavigationItem[], documentName: string): void {
    // An empty list gets the alert too. Past this check a single file must be a model, while a
    // model beside a file of another type makes two and brings up the dialog, which receives both.
    if (!files.some(({ IconType }) => isModelType(IconType))) {
      const { LABEL_NoKelvrasInDocument, LABEL_NoKelvras } = browseStrings.Texts;
      Dialog.Alert(LABEL_NoKelvrasInDocument, null, LABEL_NoKelvras);
    } else if (files.length === 1) {
      this._DownloadAndOpen(files[0]);
    } else {
      const dialog = new MultipleKelvrasForDocDialog(documentName, files, (file) => this._DownloadAndOpen(file));
      presentOverPage(dialog, this.m_page.GetContainerView());
    }
  }

  private _DownloadAndOpen(file: RepositoryStep): void {
    // The download belongs to a selection of its own, so the next press ends its lifetime. The
    // finished model goes to the picker's selection hook, where the page looks up its favourite
    // mark.
    const owner = { Lifetime: this.m_selection.Begin(), m_fileHandler: this.m_fileHandler };
    DownloadModel(owner, file, (model) => this.m_picker.OnProjectSelected(model));
  }

  private _ListCurrentShortcut(): void {
    const { Id, Label } = this.CurrentKsvShortcut();
    // Passes no selection, so only a newer listing can supersede this one. The step is in the path
    // already and is not appended again.
    this._List(Id, Label);
  }
}
