/*
 * Holds what the screens of saved views have in common: the grid list, the busy overlay, the
 * camera-only check box and the requests to the host. The grid list asks the screen for its items
 * and item views through hooks, and the screen calls Fetch, which fills the list from the newest
 * reply. Creating a view reserves its name in a map shared by the lists, so that no dialog offers
 * it again before a fetched list contains it. Deleting and sharing end in a refresh through the
 * screen.
 */
import { Analytics } from '../../larkspur/Analytics';
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { sendRequest } from '../../pyxclientfx/core/bridge/send';
import { LatestRequest } from '../../pyxclientfx/core/lifetime/LatestRequest';
import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LOGE, LOGI } from '../../pyxclientfx/core/log';
import type { Promise } from '../../pyxclientfx/core/Promise';
import type { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { YarrowUiGridListView } from '../../yarrowui/collections/YarrowUiGridListView';
import type { ThumbnailTileMode } from '../../yarrowui/core/enums';
import { LocalStateAdapter } from '../../yarrowui/core/LocalStateAdapter';
import { DeviceIsPhone, GetDeviceScreenWidth } from '../../yarrowui/helpers/device';
import { LoadingOverlay } from '../kit/busy/LoadingOverlay';
import { IconToolButton } from '../kit/buttons/IconToolButton';
import { followScreenSize } from '../kit/followScreenSize';
import { Theme } from '../kit/theme/Theme';
import { TessivaneUi } from '../shell/TessivaneUi';
import { CreateViewDialog } from './CreateViewDialog';
import type { SavedViewInfo } from './messages';
import { SavedViewsUi } from './SavedViewsUi';
import type { SavedViewTile } from './SavedViewTile';
import { savedViewStrings } from './strings';

/** What the drawer pane and the popup panel do each in their own way. */
interface SavedViewScreen<Tile extends SavedViewTile> {
  readonly Lifetime: Lifetime;
  /**
   * Undefined until a model is known, in which case Fetch asks for the views without a project
   * directory.
   */
  readonly modelInfo?: { projectInfoDir?: string };
  FetchItems(): void;
  CreateItemView(): Tile;
  ConfigureItemView(view: Tile, position: number): void;
  OnAddButtonPress(): void;
  OnRefresh(): void;
}

export interface SavedViewListLook {
  /** Names the screen in the log. */
  name: string;
  mode: ThumbnailTileMode;
  styleText(text: TextView): void;
  cleanName?(name: string): string;
}

/**
 * Told to the screen with each list that arrives, before the items are put into the grid.
 */
interface ListFacts {
  isSample: boolean;
  haveUserViews: boolean;
}

const LIST_ID = 'SaveViewsGridListView';
const ROW_HEIGHT = 60;
const MIN_COLUMN_WIDTH = { phone: 160, other: 200 };
const CHECK_SIZE = 32;
const CAMERA_ONLY_KEY = 'SavedViews.ApplyCameraOnly';

/** The names of new views, until a list has them: true once the host has created the view. Both screens share them. */
const newNames = new Map<string, boolean>();

const settings = LocalStateAdapter('Vantrel.Tessivane');

/** The list, the busy overlay, the buttons and the requests that both screens of saved views have. */
export class SavedViewList<Tile extends SavedViewTile> {
  readonly gridList: YarrowUiGridListView<SavedViewInfo, Tile>;
  readonly loading = new LoadingOverlay();
  cameraOnly = false;
  private readonly m_fetch: LatestRequest;
  private m_cameraOnlyButton?: Button;
  /**
   * Set by the first press, after which a stored setting that arrives late is ignored.
   */
  private m_hasToggled = false;
  /** Includes the names of the views that a search hides. */
  private m_names: string[] = [];

  constructor(
    private readonly m_screen: SavedViewScreen<Tile>,
    private readonly m_look: SavedViewListLook,
  ) {
    // The screen is usually still in its own constructor here, so nothing but its Lifetime is
    // read. Its other members are used later, through closures.
    this.m_fetch = new LatestRequest(m_screen.Lifetime);
    this.gridList = this._CreateGridList();
    // The overlay shows from the start and stays until a fetch has succeeded or failed.
    this.loading.SetLoading(true);
  }

  /**
   * Builds a new array on each call, so a caller holds a snapshot. A name can occur twice while it
   * is both in the fetched list and still in newNames.
   */
  get Names(): readonly string[] {
    return [...this.m_names, ...newNames.keys()];
  }

  Refresh(): void {
    LOGI(`${this.m_look.name} OnRefresh`);
    this.gridList.ShowItems();
  }

  /** Asks for the views. Only the newest request counts, and it removes the busy overlay. */
  Fetch(onReply: (facts: ListFacts) => void): void {
    const request = this.m_fetch.Begin();
    // Collected before the request goes out, because just these views are sure to exist when the
    // host answers. If A is true and B is false now, and B is created while the request is under
    // way, the reply removes A alone. B may be missing from that reply, so it stays reserved until
    // a later fetch.
    const createdNames = [...newNames.keys()].filter((name) => newNames.get(name));
    const show = (views: SavedViewInfo[], isSample: boolean, haveUserViews: boolean) => {
      this.m_names = views.map(({ name }) => name);
      for (const name of createdNames) newNames.delete(name);
      // Runs before the items are set, so that a screen can leave its edit mode first and the
      // items are then configured for the right mode.
      onReply({ isSample, haveUserViews });
      this.gridList.Show();
      this.loading.SetLoading(false);
      this.gridList.SetItems(views);
      this.gridList.UpdateFilteredItems();
    };
    // The old items and the reserved names stay as they are after a failure.
    const fail = (error: unknown) => {
      this.loading.SetLoading(false);
      LOGE(`${this.m_look.name} onViewListError: ${JSON.stringify(error)}`);
    };
    // Both callbacks are bound to this request, so an overtaken one can neither replace newer
    // items nor take the overlay away too early.
    SavedViewsUi.GetSavedViews(this.m_screen.modelInfo?.projectInfoDir, request.Bind(show), request.Bind(fail));
  }

  Apply(savedView: SavedViewInfo): void {
    SavedViewsUi.OpenSavedView(savedView, false, this.cameraOnly);
    Analytics.log('SAVEDVIEW_APPLY');
  }

  /** Opens the dialog for a new view. `refresh` is called before the view is created, and again afterwards. */
  AskForNewView(refresh = () => {}): void {
    LOGI('OnAddButtonPress');
    const onAccepted = (name: string) => {
      refresh();
      // Reserves the name while the host is still working, so a dialog opened in the meantime
      // treats it as taken.
      newNames.set(name, false);
      sendRequest('Views.Query.CreateView', { name }).Then(
        () => {
          // Marked before the refresh, because Fetch releases just the names that are already true
          // when it starts.
          newNames.set(name, true);
          refresh();
        },
        () => {
          // Frees the name, so that the user can try it again.
          newNames.delete(name);
          LOGE('Error creating user view');
        },
      );
    };
    // The look supplies styleText and cleanName. The taken names are those at the moment of
    // opening.
    new CreateViewDialog({ ...this.m_look, takenNames: this.Names, onAccepted }).Present();
  }

  Delete(viewInfo: SavedViewInfo): void {
    const deletion = sendRequest('Views.Query.DeleteView', { viewInfo });
    // Compares ids instead of objects, since each fetch brings new objects for the same views.
    this.gridList.Deletions.Add(({ id }) => id === viewInfo.id, deletion);
    this._RefreshAfter(deletion, 'Error deleting user view');
  }

  Share(viewInfo: SavedViewInfo): void {
    this._RefreshAfter(sendRequest('Views.Query.ShareView', { viewInfo }), 'Error sharing user view');
  }

  /** Refreshes the list whether or not the host has made the change. */
  private _RefreshAfter(change: Promise<unknown>, failure: string): void {
    // Catch logs the failure and turns it into a normal result, so Then runs in both cases. Guard
    // ties the refresh to the life of the screen.
    this.m_screen.Lifetime.Guard(change.Catch(() => LOGE(failure))).Then(() => this.m_screen.OnRefresh());
  }

  CreateAddButton(): IconToolButton {
    const onPressed = () => this.m_screen.OnAddButtonPress();
    return new IconToolButton(onPressed, 'add.png', savedViewStrings.Texts.TOOLTIP_CreateSavedView, true);
  }

  /**
   * Meant to be called once per list: _SetCameraOnly updates the button that was created last, so
   * an earlier one would keep an outdated icon.
   */
  CreateCameraOnlyButton(): Button {
    const button = new Button();
    this.m_cameraOnlyButton = button;
    // Shows the unchecked box until the stored setting arrives. The button must already be in its
    // field, or it would get no icon.
    this._SetCameraOnly(false);
    button.SetLabel(savedViewStrings.Texts.LABEL_ApplyCameraOnly);
    this.m_look.styleText(button.GetLabelView()!);
    button.GetWidthFromPlatformTarget();
    // Otherwise, the check box would take the size of the picture's file.
    button.GetIconView()!.OnPathSetSuccess = () => {};
    button.OnPressed(() => this.OnCameraOnlyButtonPress());
    // If the user presses twice before a stored true arrives, the box is off again and has to stay
    // off. A stored false needs no action, as the box starts unchecked.
    const showStored = (isOn: unknown) => {
      if (isOn && !this.m_hasToggled) this._SetCameraOnly(true);
    };
    settings.GetValue(CAMERA_ONLY_KEY, button.Lifetime.Bind(showStored));
    return button;
  }

  private OnCameraOnlyButtonPress(): void {
    this.m_hasToggled = true;
    this._SetCameraOnly(!this.cameraOnly);
    settings.SaveValue(CAMERA_ONLY_KEY, this.cameraOnly);
  }

  private _SetCameraOnly(isOn: boolean): void {
    this.cameraOnly = isOn;
    const icon = TessivaneUi.GetCheckResourcePath(isOn);
    this.m_cameraOnlyButton?.SetIcon(icon, ColorScheme.Current.ForegroundColor, CHECK_SIZE);
  }

  private _CreateGridList(): YarrowUiGridListView<SavedViewInfo, Tile> {
    const screen = this.m_screen;
    const list = new YarrowUiGridListView<SavedViewInfo, Tile>(LIST_ID, this.m_look.mode);
    list.SetPlatformTargetId(LIST_ID);
    list.SetBackgroundColor(Theme.bottomDrawerPaneBackgroundColor);
    list.SetRememberLastSettings(true);
    // Below 400, two columns of 200 no longer fit. A screen of 380 would get a single column, but
    // with the phone's minimum of 160 it has room for two.
    const isNarrow = () => DeviceIsPhone() || GetDeviceScreenWidth() < 2 * MIN_COLUMN_WIDTH.other;
    const fitColumns = () => list.SetMinColumnWidth(isNarrow() ? MIN_COLUMN_WIDTH.phone : MIN_COLUMN_WIDTH.other);
    followScreenSize(list, fitColumns);
    fitColumns();
    list.SetListRowHeight(ROW_HEIGHT);
    list.SetThumbnailAspect(1);
    list.SetMinimumHorizontalSpacing(0);
    list.SetVerticalSpacing(0);
    // These hooks look up the screen's methods when they are called, because the screen may not be
    // fully constructed yet.
    list.FetchItems = () => screen.FetchItems();
    list.CreateItemView = () => screen.CreateItemView();
    list.ConfigureItemView = (view, position) => screen.ConfigureItemView(view, position);
    return list;
  }
}
