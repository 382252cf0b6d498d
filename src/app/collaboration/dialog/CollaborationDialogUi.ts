/*
 * Shows the user three lists of colleagues, one at a time, and turns picks, searches and star
 * presses into messages to the collaboration service. Requests return nothing directly: the
 * answers arrive later as separate messages, whose handlers fill the lists. The selected tab is
 * the shared state that decides which list takes the users, which group is asked for again and
 * whose selection the start button uses. Starting a session sends the request, opens the chat
 * window through UI messages and closes the dialog.
 */
import { sendToUiThread, sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { ColorScheme } from '../../../yarrowui/core/ColorScheme';
import { BUTTON_ROW_HEIGHT } from '../../../yarrowui/dialogs/ButtonDialogBase';
import { DeviceIsPhone, GetDeviceScreenWidth, GetFreeScreenHeight } from '../../../yarrowui/helpers/device';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import { PyxClientFxUiHorizontalPicker } from '../../../yarrowui/pickers/PyxClientFxUiHorizontalPicker';
import { BasicTextButton } from '../../kit/buttons/BasicTextButton';
import { IconToolButton } from '../../kit/buttons/IconToolButton';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { Theme } from '../../kit/theme/Theme';
import { CollaborationAlertDialogs } from '../CollaborationAlertDialogs';
import { Presence, Roster } from '../constants';
import type { CollaborationUser, ServiceMessage } from '../messages';
import { readUser, readUsers } from '../records';
import { session } from '../session';
import { l10n, withValue } from '../strings';
import { UserList } from './UserList';

/**
 * The values serve twice: as keys of `m_lists`, and, for the first two tabs, as the group names
 * sent to the service. Search has no group there, so it must not reach `RequestUsers`.
 */
const TabSelected = { SearchUser: 'Search', Favorites: Roster.Favourites, Recents: Roster.Recents } as const;
/** In the order of the picker's choices. */
const TABS = [TabSelected.Favorites, TabSelected.Recents, TabSelected.SearchUser];
type Tab = (typeof TABS)[number];

const SIZE = { width: 800, height: 400, toolbarHeight: 50, gap: 5, gapOnPhone: 3 };
const PICKER = { width: 390, height: 30 };
const SPACING = 5;
/**
 * Holds the sync button with a gap of 5 on both sides, which leaves it 60 - 2 * 5 = 50 wide.
 */
const SYNC_BUTTON_ROOM = 60;
/** Below this width the search box has no room beside the tabs, and gets a row of its own. */
const ONE_ROW_WIDTH = 600;

/** The content of the collaboration dialog, in which the user finds a colleague and asks for a session. */
export class CollaborationDialogUi extends ContainerView {
  private tabSelected: Tab = TabSelected.SearchUser;
  readonly tabPicker = new PyxClientFxUiHorizontalPicker();
  readonly searchBox = new YarrowUiSearchBox();
  readonly syncUsersButton = new IconToolButton(() => this.OnSyncUsers(), 'sync.png', l10n.TEXT_SyncUsers, true);
  /**
   * These initialisers run before `startSessionButton` and `m_lists` exist. The callbacks made in
   * `_CreateList` read both, so no list may get users or a selection until all fields are set.
   */
  private readonly favoritesGridList = this._CreateList();
  private readonly recentsGridList = this._CreateList();
  readonly searchGridList = this._CreateList();
  /** Belongs in the dialog's button row. */
  readonly startSessionButton = new BasicTextButton(() => this.OnStartSessionBtn(), null, l10n.LABEL_StartSession);
  private readonly m_toolbar = new ContainerView();
  private readonly m_lists: Record<Tab, UserList> = {
    Favorites: this.favoritesGridList,
    Recents: this.recentsGridList,
    Search: this.searchGridList,
  };

  constructor() {
    super();
    this.SetBackgroundColor(Theme.bottomDrawerPaneBackgroundColor);
    this._AddToolbar();
    for (const list of Object.values(this.m_lists)) {
      // The top edge stays open here and hangs on the toolbar instead, so the lists give way when
      // `FitToScreen` makes the toolbar two rows high.
      this.FillH([list], 0, null, 0, 0);
      list.AlignTopToBottom(this.m_toolbar, DeviceIsPhone() ? SIZE.gapOnPhone : SIZE.gap);
    }
    this.searchGridList.SetEmptyTexts(l10n.TEXT_SearchUsers, l10n.TEXT_PleaseUseSearchBoxForSearching);
    this.FitToScreen();

    // Taken off its object, the method would lose its `this`, hence the bind.
    const on = this.Lifetime.OnWholeMessage.bind(this.Lifetime);
    on('Tessivane.Message.Collabration.Update', (message) => this.OnUpdate(message));
    on('Tessivane.Message.Collabration.SearchResults', (message) => this.OnResultReceived(message));
    on('Tessivane.Message.Collabration.UserUpdated', (message) => this.OnUserUpdated(message));
    on('Tessivane.Message.Collabration.RosterStatus', () => this.OnRoasterStatus());
    on('Tessivane.Message.Collaboration.SyncUsersResponse', () => this.OnSyncResponse());
    // Matches the initial value of `tabSelected`, so that picker and state agree from the start.
    this.tabPicker.SelectChoice(TABS.indexOf(TabSelected.SearchUser));
  }

  private get _CurrentList(): UserList {
    return this.m_lists[this.tabSelected];
  }

  /** Sets the size, and arranges the toolbar for it. */
  FitToScreen(): void {
    const isPhone = DeviceIsPhone();
    const rowHeight = isPhone ? LayoutScheme.toolbarSize : SIZE.toolbarHeight;
    const width = isPhone ? GetDeviceScreenWidth() : Math.min(SIZE.width, GetDeviceScreenWidth());
    this.SetDimensions(width, isPhone ? GetFreeScreenHeight() - BUTTON_ROW_HEIGHT - rowHeight : SIZE.height);

    // At 800 wide, the tabs end at 5 + 390 and the search box spans 400 to 740. A phone 360 wide
    // gets two rows, with tabs of 360 - 2 * 5 = 350.
    const isOneRow = width >= ONE_ROW_WIDTH;
    this.m_toolbar.SetHeight(isOneRow ? rowHeight : 2 * rowHeight);
    this.tabPicker.SetDimensions(isOneRow ? PICKER.width : width - 2 * SPACING, PICKER.height);
    // Centres the tabs in the first row, not in the whole toolbar: (50 - 30) / 2 = 10 from the
    // top. The search box hangs on the toolbar's bottom edge and so drops into the second row if
    // there is one.
    this.tabPicker.AlignTopToTop(this.m_toolbar, (rowHeight - PICKER.height) / 2);
    this.searchBox.SetHeight(rowHeight);
    if (isOneRow) this.searchBox.AlignLeftToRight(this.tabPicker, SPACING);
    else this.searchBox.AlignLeftToLeft(this.m_toolbar, SPACING);
  }

  /**
   * Switches to the tab at this position in `TABS`. A group's list keeps its former users until
   * the answer to the new request arrives.
   */
  SetMode(index: number): void {
    // Has to come before the tab changes, while `_CurrentList` is still the list being left. It
    // also disables the start button.
    this._CurrentList.Select(null);
    this.tabSelected = TABS[index];
    const isSearch = this.tabSelected === TabSelected.SearchUser;
    if (isSearch) this.searchGridList.SetUsers([]);
    else this.RequestUsers(this.tabSelected);
    for (const list of Object.values(this.m_lists)) setShown(list, list === this._CurrentList);
    this._CurrentList.ShowItems();
    this.searchBox.SetEnabled(isSearch);
    if (!isSearch) this.searchBox.SetSearchValue('');
  }

  RequestUsers(group: string): void {
    sendWithoutReply('Tessivane.Message.Collaboration.RequestUsers', { group });
  }

  /**
   * A text starts a search, whose results reach `OnResultReceived`. An empty one returns the list
   * to its prompt at once, without asking the service.
   */
  OnSearchValueChange(searchValue: string): void {
    if (searchValue) {
      sendWithoutReply('Tessivane.Message.Collabration.SearchUsersInProject', { searchValue });
      return;
    }
    // The texts go first, because they show only when the users change.
    this.searchGridList.SetEmptyTexts(l10n.TEXT_SearchUsers, l10n.TEXT_PleaseUseSearchBoxForSearching);
    this.searchGridList.SetUsers([]);
  }

  /** The message doesn't name its group, so the users go to the one that is shown. */
  private OnUpdate(message: ServiceMessage<'Update'>): void {
    const users = readUsers(message.GetData());
    // An answer can arrive after the user has moved on to the search tab, where it must not
    // replace the results.
    if (!users || this.tabSelected === TabSelected.SearchUser) return;
    const list = this._CurrentList;
    if (list === this.favoritesGridList)
      list.SetEmptyTexts(l10n.TITLE_NoFavoriteUser, l10n.TEXT_ClickOnStarIconToFavorite);
    else list.SetEmptyTexts(l10n.TITLE_NoRecentUser, l10n.TEXT_StartCollaborationAndGetRecentUsers);
    list.SetUsers(users);
  }

  public OnResultReceived(message: ServiceMessage<'SearchResults'>): void {
    const users = readUsers(message.GetData());
    // Without a text, these are the late results of a search that the user has cleared.
    if (!users || !this.searchBox.m_box.GetText()) return;
    if (users.length === 0) this.searchGridList.SetEmptyTexts(l10n.TEXT_NoResultFound, '');
    this.searchGridList.SetUsers(users);
  }

  /**
   * Swaps in the new record by `jid`, keeping order and selection; a user who isn't listed changes
   * nothing. The hidden group lists can be skipped, as `SetMode` requests them again.
   */
  private OnUserUpdated(message: ServiceMessage<'UserUpdated'>): void {
    const updated = readUser(message.GetData());
    const list = this._CurrentList;
    if (updated) list.SetUsers(list.Users.map((user) => (user.jid === updated.jid ? updated : user)));
  }

  private OnRoasterStatus(): void {
    if (this.tabSelected !== TabSelected.SearchUser) this.RequestUsers(this.tabSelected);
  }

  /** The star changes when the service reports the change. Only the list of favourites drops its row at once. */
  OnFavorite(user: CollaborationUser): void {
    if (!user.isFavorited) {
      sendWithoutReply('Tessivane.Message.Collabration.AddUserToFavorites', user.jid);
      return;
    }
    // Compares objects, not `jid`s, so it drops just the record that the row was showing. If that
    // user was selected, `SetUsers` clears the selection too.
    this.favoritesGridList.SetUsers(this.favoritesGridList.Users.filter((favorite) => favorite !== user));
    sendWithoutReply('Tessivane.Message.Collabration.RemoveUserFromGroup', { jid: user.jid, group: Roster.Favourites });
  }

  /**
   * The button stays disabled until `OnSyncResponse`, so a second sync can't be started meanwhile.
   */
  private OnSyncUsers(): void {
    this.syncUsersButton.SetEnabled(false);
    sendWithoutReply('Tessivane.Message.Collabration.SyncUsers', '');
  }

  private OnSyncResponse(): void {
    this.syncUsersButton.SetEnabled(true);
  }

  OnStartSessionBtn(): void {
    const user = this._CurrentList.SelectedUser;
    if (!user) return;
    // The status is that of the latest record, so a user selected while available and since
    // reported as 'Unavailable' is refused here. Away and busy users can still be asked.
    if (user.status === Presence.Offline) inform(withValue(l10n.TEXT_IsNotAvailableForCollaboration, user.name));
    else if (session.IsEngaged) inform(l10n.TEXT_CloseCurrentSessionToStartNew);
    else requestSession(user);
  }

  /**
   * The selection callback looks at the list on show, not at the one that called, so a change in a
   * hidden list can't enable the start button wrongly.
   */
  private _CreateList(): UserList {
    const list = new UserList(
      (user) => this.OnFavorite(user),
      () => this.startSessionButton.SetEnabled(this._CurrentList.SelectedUser !== undefined),
    );
    list.SetEmptyTexts(l10n.TEXT_Loading, l10n.TEXT_PleaseWaitPopulatingLists);
    return list;
  }

  /**
   * Sets what doesn't depend on the screen size; `FitToScreen` adds the heights and the search
   * box's left edge.
   */
  private _AddToolbar(): void {
    const { m_toolbar: toolbar, tabPicker, searchBox, syncUsersButton } = this;
    toolbar.SetBackgroundColor(Theme.activeForegroundColor);
    this.FillH([toolbar], 0, 0, 0, null);

    // Must keep the order of `TABS`, since `SetMode` gets only the index.
    const titles = [l10n.LABEL_Favorites, l10n.LABEL_Recent, l10n.LABEL_Search];
    tabPicker.ConfigureFromTheme(ColorScheme.Light);
    tabPicker.ConfigureColors({ inactiveBackgroundColor: Theme.bottomDrawerPaneBackgroundColor });
    tabPicker.SetTitles(...titles);
    tabPicker.SetTooltips(...titles);
    tabPicker.OnChoicePicked = (index) => this.SetMode(index);
    tabPicker.AlignLeftToLeft(toolbar, SPACING);

    searchBox.OnSearchValueChange = (text) => this.OnSearchValueChange(text);
    searchBox.AlignRightToRight(toolbar, SYNC_BUTTON_ROOM);
    searchBox.AlignBottomToBottom(toolbar);
    syncUsersButton.SetHeight(PICKER.height);
    syncUsersButton.LeftEdgeMidpoint().Align(searchBox.RightEdgeMidpoint(), SPACING);
    syncUsersButton.AlignRightToRight(toolbar, SPACING);
    for (const view of [tabPicker, searchBox, syncUsersButton]) toolbar.AddView(view);
  }
}

function inform(message: string): void {
  CollaborationAlertDialogs.Alert(l10n.TITLE_Info, message);
}

/** The chat has to open before it is told to wait, and the dialog closes last. */
function requestSession(user: CollaborationUser): void {
  sendWithoutReply('Tessivane.Message.Collabration.InitSessionRequest', { jid: user.jid, sessionReqStatus: true });
  session.isRequestSent = true;
  sendToUiThread('Tessivane.Message.SetEngagedUserJid', user.jid);
  // Where no chat widget exists, `followSessionWithoutWidget` starts a new waiting chat on this
  // message, with an empty list of steps. Steps recorded earlier would be lost.
  sendToUiThread('Tessivane.Message.InvokeChatWindow', user);
  sendToUiThread('Tessivane.Message.DisableChatWindowContent', '');
  sendToUiThread('Tessivane.Message.RemoveCollabMainDialog', '');
}
