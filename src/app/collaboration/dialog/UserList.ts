import { YarrowUiGridListView } from '../../../yarrowui/collections/YarrowUiGridListView';
import { GridListSelectionType, ThumbnailTileMode } from '../../../yarrowui/core/enums';
import type { CollaborationUser } from '../messages';
import { LIST_BACKGROUND, type UserActions, UserRow } from './UserRow';

const ROW_HEIGHT = 50;

/** The users of one tab, in the order in which the service sent them. */
export class UserList extends YarrowUiGridListView<CollaborationUser, UserRow> {
  private m_users: CollaborationUser[] = [];
  /** Not a position: the list can change between the user's choice and the start of the session. */
  private m_selectedJid: string | null = null;
  private readonly m_actions: UserActions;

  /** `onSelected` is called whenever another user, or none, may be selected. */
  constructor(
    toggleFavorite: UserActions['toggleFavorite'],
    private readonly m_onSelected: () => void,
  ) {
    super('CollaborationUsers', ThumbnailTileMode.List);
    this.m_actions = { select: ({ jid }) => this.Select(jid), toggleFavorite };
    this.SetPlatformTargetId('UsersGridList');
    this.SetBackgroundColor(LIST_BACKGROUND);
    this.SetSelectionType(GridListSelectionType.SingleSelection);
    this.SetListRowHeight(ROW_HEIGHT);
    this.SetSortByField('');
  }

  get Users(): readonly CollaborationUser[] {
    return this.m_users;
  }

  get SelectedUser(): CollaborationUser | undefined {
    return this.m_users.find(({ jid }) => jid === this.m_selectedJid);
  }

  SetUsers(users: CollaborationUser[]): void {
    this.m_users = users;
    if (!this.SelectedUser) this.m_selectedJid = null;
    this.m_onSelected();
    this.FetchItems();
  }

  /** The texts show at the next change of the users. */
  SetEmptyTexts(title: string, description: string): void {
    this.SetEmptyTitle(title);
    this.SetEmptyDescription(description);
  }

  Select(jid: string | null): void {
    this.m_selectedJid = jid;
    this.m_onSelected();
    for (const [position] of this.m_users.entries()) {
      const row = this.GetItemView(position);
      if (row?.user) row.ShowUser(row.user, row.user.jid === jid);
    }
  }

  override FetchItems(): void {
    this.SetItems(this.m_users);
    this.UpdateFilteredItems();
  }

  override CreateItemView(): UserRow {
    return new UserRow(this.m_actions);
  }

  override ConfigureItemView(row: UserRow, position: number): void {
    const user = this.m_users[position];
    if (user) row.ShowUser(user, user.jid === this.m_selectedJid);
  }
}
