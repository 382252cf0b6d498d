/*
 * Lists the partners by group in a grid and runs a collaboration session from the first request to
 * its end. Host messages replace the rosters, announce requests and answers, and end sessions; the
 * user's choices go back as messages without a direct reply. A session gets a new side pane in the
 * right drawer, which waits for acceptance if this user did the asking. A busy or available
 * status, shared through loggedIn, keeps "Start Session" from interrupting a session that was
 * accepted.
 */
import { Analytics } from '../../../larkspur/Analytics';
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { TessivaneBasicTextButton } from '../../../yarrowui/buttons/TessivaneBasicTextButton';
import { YarrowUiGridListView } from '../../../yarrowui/collections/YarrowUiGridListView';
import { YarrowUiGridListViewModeButton } from '../../../yarrowui/collections/YarrowUiGridListViewModeButton';
import { ColorScheme } from '../../../yarrowui/core/ColorScheme';
import { ThumbnailTileMode } from '../../../yarrowui/core/enums';
import { BottomDrawer, RightDrawer } from '../../../yarrowui/drawers/activeDrawers';
import { isInClosedDrawer } from '../../../yarrowui/drawers/isInClosedDrawer';
import type { PyxClientFxUiDrawer } from '../../../yarrowui/drawers/PyxClientFxUiDrawer';
import { DeviceIsPhone, DismissKeyboard, GetDeviceScreenWidth } from '../../../yarrowui/helpers/device';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import { PyxClientFxUiHorizontalPicker } from '../../../yarrowui/pickers/PyxClientFxUiHorizontalPicker';
import { TessivaneToolbar } from '../../kit/bars/TessivaneToolbar';
import { TessivaneDialog } from '../../kit/dialogs/TessivaneDialog';
import { followScreenSize } from '../../kit/followScreenSize';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { Theme } from '../../kit/theme/Theme';
import { Presence, Roster } from '../constants';
import { createQuestionContent, presentModally, presentQuestion } from '../messageDialogs';
import type { CollaborationUser } from '../messages';
import { readGroups, readUser } from '../records';
import { AddXMPPUsersView } from './AddXMPPUsersView';
import { CollaborationDialog, olderKit } from './CollaborationDialog';
import { CollaborationSidePane, toolButton } from './CollaborationSidePane';
import { DEFAULT_GROUP, isCollaborationEnabled, loggedIn, QUESTION_BACKGROUND } from './shared';
import { UserTile } from './UserTile';

const PICKER = { width: 170, height: 32 };
const FILTER_WIDTH = 260;
/** Below this width the search box has no room in the toolbar, and gets a row of its own. */
const ONE_ROW_WIDTH = 728;
const GRID = { minColumnWidth: 180, listRowHeight: 60 };
const REQUEST_HEIGHT = 100;

/** A pane of the bottom drawer that lists partners, answers their requests, and puts a session into the right drawer. */
export class TessivaneUsersPane extends ContainerView {
  /**
   * Keyed by group name and replaced as a whole by each readable update. User objects therefore do
   * not last, and anything that has to outlive an update is matched by jid.
   */
  private m_rosters = new Map<string, CollaborationUser[]>();
  private m_selectedRoster: string = Roster.Favourites;
  /** The user for whom the next side pane is made. */
  private m_selectedUser: CollaborationUser | null = null;
  /**
   * Null means that there is no session and no pending request on screen. The methods that add,
   * remove and unlock the pane all test it.
   */
  private m_collaborationSidePane: CollaborationSidePane | null = null;
  private readonly m_usersGridList = new YarrowUiGridListView<CollaborationUser, UserTile>(
    'UsersGridList',
    ThumbnailTileMode.Tile,
  );
  /** The user whom "Start Session" asks. Neither a star nor an incoming request changes it. */
  private m_checkedUser: CollaborationUser | null = null;
  /**
   * The drawer that received the pane, kept so that the pane is taken out of that same drawer.
   */
  private m_sidePaneDrawer: PyxClientFxUiDrawer | null = null;
  /**
   * Set only while the "Add User" dialog is open, so that roster updates can reach it.
   */
  private m_addUserView: AddXMPPUsersView | null = null;
  private readonly m_filterBox = new YarrowUiSearchBox();
  private readonly m_startButton = toolButton('sync_view_24x24.png', 'Start Session', () => this._OnStartPressed());

  constructor() {
    super();
    const background = Theme.bottomDrawerPaneBackgroundColor;
    this.Configure({ id: 'Users', background, drawerIcon: 'user.png', drawerTooltip: 'Users' });
    this._ConfigureGrid();
    this._AddToolbar();

    const on = this.Lifetime.OnMessage.bind(this.Lifetime);
    on('Tessivane.Message.Collabration.LoggedIn', (name) => {
      // Shared state, not a field of this pane: the chat view puts this name in front of the
      // user's own lines.
      loggedIn.m_loggedInUser = name;
    });
    on('Tessivane.Message.Collabration.Update', (text) => this._OnRosterUpdate(text));
    on('Tessivane.Message.Collabration.InitSessionRequestReceive', (text) => {
      const requester = readUser(text);
      // A request that cannot be read raises no dialog and gets no answer.
      if (requester) this.ShowIncommingRequestDialog(requester);
    });
    on('Tessivane.Message.Collabration.InitSessionRequestAccepted', () => this._OnAccepted());
    on('Tessivane.Message.Collabration.InitSessionRequestRejected', () => this.RemoveSidePane());
    on('Tessivane.Message.Collabration.SessionStoppedResponse', () => this._OnStopped());
    // The name is requested after the subscriptions above, so the answer finds its listener.
    // Nothing is requested when collaboration is disabled.
    this.Lifetime.Guard(isCollaborationEnabled()).Then((isEnabled) => {
      if (isEnabled) sendWithoutReply('Tessivane.Message.Collabration.RequestForLoggedInUser', {});
    });
  }

  OnPageSelected(): void {
    // The page can be selected while its drawer is closed, and the search box must not take the
    // focus then.
    if (!isInClosedDrawer(this)) this.m_filterBox.SetFocus();
  }

  OnDrawerItemSelected(): void {
    Analytics.log('LEVELMODEL_TAB');
  }

  /**
   * Looks through all groups and returns the first match, since the same person may be in more
   * than one of them.
   */
  private GetUser(jid: string): CollaborationUser | null {
    return [...this.m_rosters.values()].flat().find((user) => user.jid === jid) ?? null;
  }

  // The grid

  /** If the last update lacks the group, the grid keeps what it shows. */
  FetchItems(): void {
    const users = this.m_rosters.get(this.m_selectedRoster);
    if (!users) return;
    this.m_usersGridList.Show();
    this.m_usersGridList.SetItems(users);
    this.m_usersGridList.UpdateFilteredItems();
    // The new items may be new objects, so the checked user is found again by jid. If the group
    // shown now lacks that user, the check is cleared and the start button disappears.
    this._Check(users.find(({ jid }) => jid === this.m_checkedUser?.jid) ?? null);
  }

  CreateItemView(): UserTile {
    const toggleCheck = (user: CollaborationUser) => {
      this.m_selectedUser = user;
      // Choosing the checked user again removes the check. The handler gets the user from the tile
      // and reads m_checkedUser at the time of the press, so it stays right when a tile later
      // shows someone else.
      this._Check(user === this.m_checkedUser ? null : user);
    };
    return new UserTile(this.m_usersGridList.GetMode(), toggleCheck, (user) => this._ToggleFavorite(user));
  }

  ConfigureItemView(tile: UserTile, position: number): void {
    // The position counts in the list that the grid holds at the moment, not in the roster. Where
    // there is no such item, the tile is left as it is.
    const user = this.m_usersGridList.GetItemsBy()?.[position];
    if (user) tile.ShowUser(user, user === this.m_checkedUser);
  }

  // Sessions

  private StartNewSession(): void {
    // Callers set m_selectedUser first. An offline user gets no request, only an alert.
    const user = this.m_selectedUser;
    if (!user) return;
    if (user.status === Presence.Offline) {
      CollaborationDialog.Alert('', 'User is not available for collaboration');
      return;
    }
    sendWithoutReply('Tessivane.Message.Collabration.InitSessionRequest', { jid: user.jid, sessionReqStatus: true });
    this.JoinSession();
    // The pane is missing when there is no right drawer. Otherwise it shows the waiting text until
    // _OnAccepted unlocks it or a rejection removes it.
    this.m_collaborationSidePane?.WaitForSession(user.name);
  }

  private InitSession(requester: CollaborationUser): void {
    // The roster's own object is preferred, and the data of the request serves for somebody who is
    // in no group.
    this.m_selectedUser = this.GetUser(requester.jid) ?? requester;
    this.JoinSession();
  }

  private JoinSession(): void {
    // The old pane has to go first. AddSidePane keeps an existing pane, and that one is bound to
    // its former partner for good.
    this.RemoveSidePane();
    this.AddSidePane();
  }

  /** Without a right drawer, nothing is shown. */
  private AddSidePane(): void {
    const drawer = RightDrawer();
    if (!drawer || !this.m_selectedUser) return;
    // With a pane already present, only the drawer is opened and shown.
    if (!this.m_collaborationSidePane) {
      this.m_collaborationSidePane = new CollaborationSidePane(this.m_selectedUser);
      this.m_sidePaneDrawer = drawer.AddDrawerItem(this.m_collaborationSidePane);
    }
    drawer.Open().Show();
    if (DeviceIsPhone()) BottomDrawer()?.Close();
  }

  private RemoveSidePane(): void {
    // Without a pane the status is left alone too. With one, the status returns to Available,
    // which lets "Start Session" work again.
    if (!this.m_collaborationSidePane) return;
    this.m_sidePaneDrawer?.RemoveDrawerItem(this.m_collaborationSidePane);
    this.m_collaborationSidePane = null;
    loggedIn.m_loggedInUserStatus = Presence.Available;
  }

  // Dialogs

  private ShowAddUserDialog(): void {
    // Before the first roster update there is no such group, and the dialog opens with an empty
    // list.
    const content = new AddXMPPUsersView(this.m_rosters.get(DEFAULT_GROUP));
    // Refers to the dialog that is declared further down, which works because it runs only on a
    // press, when the dialog exists.
    const add = () => {
      const user = content.m_selectedItem;
      // The dialog stays open here, so the user can still choose somebody.
      if (!user) return CollaborationDialog.Alert('', 'Please select user to add');
      this.m_selectedUser = user;
      sendWithoutReply('Tessivane.Message.Collabration.AddUserToRecent', user.jid);
      // The dialog closes before the session starts, because StartNewSession may present an alert
      // of its own.
      dialog.Dismiss();
      this.StartNewSession();
    };
    const dialog = new TessivaneDialog('Add User', content, 'Cancel', [new TessivaneBasicTextButton(add, null, 'Add')]);
    this.m_addUserView = content;
    // Runs however the dialog was closed, so later roster updates no longer go to a view that has
    // been dismissed.
    dialog.DidDismiss = () => {
      this.m_addUserView = null;
    };
    presentModally(this.Lifetime.Own(dialog));
  }

  private ShowIncommingRequestDialog(requester: CollaborationUser): void {
    const { jid, name } = requester;
    const question = `${name} has requested to initiate a collaboration session with you. Do you want to accept?`;
    const content = createQuestionContent(question, QUESTION_BACKGROUND, REQUEST_HEIGHT);
    presentQuestion(olderKit, 'User Request', content, { close: 'Ignore', accept: 'Accept' }, (sessionReqStatus) => {
      // On acceptance the pane is made before the answer goes out, so a message that the host
      // sends in return already finds it. Ignoring the request also sends an answer, with
      // sessionReqStatus set to false.
      if (sessionReqStatus) this.InitSession(requester);
      sendWithoutReply('Tessivane.Message.Collabration.InitSessionRequestResponse', { jid, sessionReqStatus });
    });
  }

  private _OnRosterUpdate(text: string): void {
    const rosters = readGroups(text);
    // An update that cannot be read keeps the previous rosters.
    if (!rosters) return;
    this.m_rosters = rosters;
    const allUsers = rosters.get(DEFAULT_GROUP);
    if (allUsers) this.m_addUserView?.SetRosterList(allUsers);
  }

  private _OnStartPressed(): void {
    // This class sets Busy in _OnAccepted, not when the request goes out. A user who is still
    // waiting can therefore ask somebody else, and the new pane replaces the waiting one.
    if (loggedIn.m_loggedInUserStatus === Presence.Busy) {
      CollaborationDialog.Alert(
        'Warning',
        'You are already in session. Please stop existing session and then try again.',
      );
      return;
    }
    // Copied at the last moment, because an incoming request or the "Add User" dialog may have
    // pointed m_selectedUser at another person since the check was made.
    this.m_selectedUser = this.m_checkedUser;
    this.StartNewSession();
  }

  private _OnAccepted(): void {
    // An acceptance that arrives after the pane was removed must not mark the user as busy, since
    // no pane would be left whose removal resets the status.
    if (!this.m_collaborationSidePane) return;
    this.m_collaborationSidePane.ShowToolBar();
    loggedIn.m_loggedInUserStatus = Presence.Busy;
  }

  private _OnStopped(): void {
    const pane = this.m_collaborationSidePane;
    // The partner of the open pane is named if there is one, and otherwise the user selected last.
    // With neither, there is nobody to name and no alert.
    const partner = pane?.m_selectedUser ?? this.m_selectedUser;
    if (!partner) return;
    CollaborationDialog.Alert('Session', ` ${partner.name} has cancelled the collaboration session`, () => {
      // The user may have accepted another request while the alert was open.
      if (pane === this.m_collaborationSidePane) this.RemoveSidePane();
    });
  }

  /**
   * The only place that changes the checked user, so the start button is visible exactly while
   * somebody is checked. The refresh lets the tiles draw the mark anew.
   */
  private _Check(user: CollaborationUser | null): void {
    this.m_checkedUser = user;
    setShown(this.m_startButton, user !== null);
    this.m_usersGridList.Refresh();
  }

  private _ToggleFavorite(user: CollaborationUser): void {
    const { jid, isFavorited } = user;
    // Removal uses the general group message and has to name the group, while adding a favourite
    // has a message of its own that needs only the jid.
    if (isFavorited)
      sendWithoutReply('Tessivane.Message.Collabration.RemoveUserFromGroup', { jid, gName: Roster.Favourites });
    else sendWithoutReply('Tessivane.Message.Collabration.AddUserToFavorite', jid);
    // The star changes at once, without waiting for the host. The next roster update brings new
    // objects that carry the host's own value.
    user.isFavorited = !isFavorited;
    this.m_usersGridList.Refresh();
  }

  private _ConfigureGrid(): void {
    const grid = this.m_usersGridList;
    grid.Configure({ id: 'UsersGridList', background: Theme.bottomDrawerPaneBackgroundColor });
    grid.SetMinColumnWidth(GRID.minColumnWidth);
    grid.SetListRowHeight(GRID.listRowHeight);
    grid.SetThumbnailAspect(1);
    grid.SetMinimumHorizontalSpacing(0);
    grid.SetVerticalSpacing(0);
    // The grid calls back into this class for its data and its tiles, so these hooks must be set
    // before it shows any items.
    grid.FetchItems = () => this.FetchItems();
    grid.CreateItemView = () => this.CreateItemView();
    grid.ConfigureItemView = (tile, position) => this.ConfigureItemView(tile, position);
  }

  private _AddToolbar(): void {
    const { m_filterBox: filterBox, m_usersGridList: grid } = this;
    const picker = this._CreateGroupPicker();
    const addButton = toolButton('add.png', 'Add User', () => this.ShowAddUserDialog());
    const toolbar = new TessivaneToolbar(null, [picker], [this.m_startButton, addButton]);
    // Nobody is checked yet, and _Check shows the button as soon as somebody is.
    this.m_startButton.Hide();

    filterBox.HorizontalAxisCenterline().Align(toolbar.HorizontalAxisCenterline());
    filterBox.OnAdjustForKeyboard = (amount) => BottomDrawer()?.ChangeSizeBy(amount);
    filterBox.OnSearchValueChange = (text) => {
      // Text that the grid already has is not set a second time.
      if (text !== grid.GetSearchText()) grid.SetSearchText(text);
    };
    const modeButton = new YarrowUiGridListViewModeButton(grid, Theme.toolbarForegroundColor);
    modeButton.OnModeChanged = DismissKeyboard;
    modeButton.AlignTopToTop(toolbar);

    this.FillV([toolbar, grid]);
    // Both belong to the pane and not to the toolbar, because the arrangement below moves the
    // search box out of the toolbar row on narrow screens.
    for (const view of [filterBox, modeButton]) this.AddView(view);
    const arrange = () => {
      const screenWidth = GetDeviceScreenWidth();
      // At a width of 727 the box gets its own row below the toolbar, as wide as the screen less
      // two margins, and the grid starts below the box. At 728 it is 260 wide and shares the
      // toolbar's row, and the grid starts below the toolbar.
      if (screenWidth < ONE_ROW_WIDTH) {
        filterBox.SetWidth(screenWidth - 2 * LayoutScheme.smallMargin);
        filterBox.AlignTopToBottom(toolbar);
        modeButton.AlignLeftToRight(picker);
        grid.AlignTopToBottom(filterBox);
      } else {
        filterBox.SetWidth(FILTER_WIDTH);
        filterBox.AlignTopToTop(toolbar);
        // The negative offset puts the button directly to the left of the search box: a button 40
        // wide starts 40 before the box.
        modeButton.AlignLeftToLeft(filterBox, -modeButton.GetWidth());
        grid.AlignTopToBottom(toolbar);
      }
    };
    // Run once for the current size, then handed to followScreenSize for later changes. Both
    // branches set the same four things, so switching from one to the other leaves nothing of the
    // old arrangement behind.
    arrange();
    followScreenSize(this, arrange);
  }

  private _CreateGroupPicker(): PyxClientFxUiHorizontalPicker {
    const picker = new PyxClientFxUiHorizontalPicker();
    const { smallMargin } = LayoutScheme;
    picker.ConfigureFromTheme(ColorScheme.Light);
    picker.Configure({ ...PICKER, margin: [smallMargin, 0, smallMargin, 0] });
    picker.SetTitles('Favorites', 'Recents');
    picker.OnChoicePicked = (index) => {
      DismissKeyboard();
      // The index follows the order of the titles above, so the two have to change together. The
      // group is stored before the grid is asked to show its items, because FetchItems reads it.
      this.m_selectedRoster = index === 0 ? Roster.Favourites : Roster.Recents;
      this.m_usersGridList.ShowItems();
    };
    return picker;
  }
}
