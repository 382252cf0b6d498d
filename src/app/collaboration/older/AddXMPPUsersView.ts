/*
 * Lets the user look for a collaboration partner and pick one from a list. Typed text goes to the
 * host as a message, and the answer comes back later through the subscription made in the
 * constructor. Search results and roster updates both end in _ShowUsers, which swaps the array
 * that the row callbacks read by position. The dialog that holds this view reads m_selectedItem
 * when its "Add" button is pressed.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { ListView } from '../../../pyxclientfx/lists/ListView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { GridListSelectionType } from '../../../yarrowui/core/enums';
import { DeviceIsPhone, GetDeviceScreenHeight, GetDeviceScreenWidth } from '../../../yarrowui/helpers/device';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import { Theme } from '../../kit/theme/Theme';
import { AvatarRow } from '../AvatarRow';
import type { CollaborationUser, ServiceMessage } from '../messages';
import { readUsers } from '../records';
import { INSET, ROW_HEIGHT } from './shared';

const SIZE = { width: 500, height: 300, roomOnPhone: 100 };

/** The content of the "Add User" dialog: a search box above the users that were found, or else above all users. */
export class AddXMPPUsersView extends ContainerView {
  private m_searchResults: CollaborationUser[] = [];
  m_selectedItem: CollaborationUser | null = null;
  private readonly m_list = new ListView();

  constructor(private m_rosterList?: CollaborationUser[] | null) {
    super();
    if (DeviceIsPhone()) this.SetDimensions(GetDeviceScreenWidth(), GetDeviceScreenHeight() - SIZE.roomOnPhone);
    else this.SetDimensions(SIZE.width, SIZE.height);
    const searchBox = new YarrowUiSearchBox();
    searchBox.OnSearchValueChange = (text) => this.OnSearchValueChange(text);
    this.FillH([searchBox], INSET, 0, INSET, null);
    searchBox.SetFocus();
    this._AddList();
    this.m_list.AlignTopToBottom(searchBox, INSET);
    // The row callbacks from _AddList are in place by now, so the first item count already has
    // rows to fill.
    this._ShowUsers(m_rosterList ?? []);
    this.Lifetime.OnWholeMessage('Tessivane.Message.Collabration.SearchResults', (message) =>
      this.OnResultReceived(message),
    );
  }

  /**
   * The new roster also becomes the fallback for later searches that find nobody.
   */
  SetRosterList(users: CollaborationUser[]): void {
    this.m_rosterList = users;
    this._ShowUsers(users);
  }

  OnSearchValueChange(text: string): void {
    sendWithoutReply('Tessivane.Message.Collabration.SearchUsers', text);
  }

  public OnResultReceived(message: ServiceMessage<'SearchResults'>): void {
    const users = readUsers(message.GetData());
    // Data that readUsers cannot turn into users leaves the list as it is. An empty result brings
    // back the whole roster, so a search without hits does not end in an empty list.
    if (users) this._ShowUsers(users.length > 0 ? users : (this.m_rosterList ?? []));
  }

  private _ShowUsers(users: CollaborationUser[]): void {
    this.m_searchResults = users;
    // Each message brings new user objects, while the rows compare by identity, so the selection
    // is carried over by jid. With "a" selected, a new list of b and a selects the new a object,
    // and a list of b alone leaves null.
    this.m_selectedItem = users.find(({ jid }) => jid === this.m_selectedItem?.jid) ?? null;
    this.m_list.SetItemCount(users.length);
  }

  private _Select(user: CollaborationUser): void {
    this.m_selectedItem = user;
    this.m_list.Update();
  }

  private _AddList(): void {
    const background = Theme.bottomDrawerPaneBackgroundColor;
    const selectionType = GridListSelectionType.SingleSelection;
    this.m_list.Configure({ id: 'SearchResultsListView', background, rowHeight: ROW_HEIGHT, selectionType });
    this.m_list.CreateItemView = () => new AvatarRow(INSET, background, (user) => this._Select(user));
    this.m_list.ConfigureItemView = (row: AvatarRow, position) => {
      // A position beyond the current array gives undefined, and the row is then left alone.
      const user = this.m_searchResults[position];
      if (user) row.ShowUser(user, user === this.m_selectedItem);
    };
    this.m_list.FitInView(this, INSET, 0, INSET, 0);
  }
}
