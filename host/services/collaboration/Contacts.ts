/*
 * Answers the scripts' questions about colleagues and tells them when one changes. A request reads
 * the signed-in user's stored groups, joins them with the local accounts and the presence that the
 * peers hold, and goes back over the bridge as JSON. A change to a group is stored first and
 * announced after that, so that the scripts read the new state. Invitations describe their sender
 * with the same function as the lists do.
 */
import type { CollaborationUser } from '../../../src/app/collaboration/messages';
import type { Bridge } from '../../bridge/Bridge';
import type { Collection, Storage } from '../../storage/Storage';
import { type Account, accounts } from '../identity/accounts';
import type { Session } from '../identity/Session';
import type { Peers } from './Peers';

/** The e-mail addresses in each of a user's groups. The newest of the recent partners comes first. */
type Groups = Record<'Favorites' | 'Recents', string[]>;

/**
 * Shared by all users without a record, so a change must build new arrays and leave these two
 * empty.
 */
const NO_GROUPS: Groups = { Favorites: [], Recents: [] };

/** The colleagues of the signed-in user: the search, the stored favourites and recent partners, and their presence. */
export class Contacts {
  readonly #groups: Collection<Groups>;

  constructor(
    readonly bridge: Bridge,
    storage: Storage,
    readonly signIn: Session,
    private readonly peers: Peers,
  ) {
    this.#groups = storage.collection('contacts');
    // No request waits for this update, so a failed read of the groups is dropped here and does
    // not become an unhandled rejection.
    peers.presenceChanged.subscribe((account) => void this.#announce(account.email).catch(() => {}));

    bridge.onWork('Tessivane.Message.Collaboration.RequestUsers', ({ group }) => this.#list(groupNamed(group)));
    bridge.onWork('Tessivane.Message.Collabration.SearchUsersInProject', ({ searchValue }) =>
      this.#search(searchValue),
    );
    bridge.onWork('Tessivane.Message.Collabration.AddUserToFavorites', (jid) => this.#change('Favorites', jid, true));
    bridge.onWork('Tessivane.Message.Collabration.AddUserToRecent', (jid) => this.#change('Recents', jid, true));
    bridge.onWork('Tessivane.Message.Collabration.RemoveUserFromGroup', ({ jid, group }) =>
      this.#change(groupNamed(group), jid, false),
    );
    // The tabs reply to the refresh later, and each reply arrives as a presence change. The two
    // messages therefore go out before the new presence is known.
    bridge.onWork('Tessivane.Message.Collabration.SyncUsers', () => {
      peers.refresh();
      bridge.send('Tessivane.Message.Collabration.RosterStatus');
      bridge.send('Tessivane.Message.Collaboration.SyncUsersResponse');
    });
  }

  #colleagues(): Account[] {
    const { user } = this.signIn;
    // Compares by identity, so the session must hold the very object from the accounts. With
    // nobody signed in there are no colleagues, and lists and searches come back empty.
    return user ? accounts.filter((account) => account !== user && !account.isSuspended) : [];
  }

  async #read(): Promise<Groups> {
    const { user } = this.signIn;
    return (user && (await this.#groups.get(user.id))) ?? NO_GROUPS;
  }

  #describe(account: Account, { Favorites }: Groups): CollaborationUser {
    return { ...userOf(account, this.peers), isFavorited: Favorites.includes(account.email) };
  }

  async #list(group: keyof Groups): Promise<void> {
    const groups = await this.#read();
    // Starts from the group to keep its stored order. An address that belongs to no current
    // colleague, such as a suspended one, is skipped but stays stored.
    const members = groups[group].flatMap((jid) => this.#colleagues().filter(({ email }) => email === jid));
    const users = members.map((account) => this.#describe(account, groups));
    this.bridge.send('Tessivane.Message.Collabration.Update', JSON.stringify(users));
  }

  async #search(text: string): Promise<void> {
    const groups = await this.#read();
    const wanted = text.trim().toLowerCase();
    // The line break stops a word from matching across the end of the name and the start of the
    // address. An empty search finds all colleagues.
    const found = this.#colleagues().filter(({ name, email }) => `${name}\n${email}`.toLowerCase().includes(wanted));
    const users = found.map((account) => this.#describe(account, groups));
    this.bridge.send('Tessivane.Message.Collabration.SearchResults', JSON.stringify(users));
  }

  /** The scripts have already removed a favourite's row, so they read the group again after a failure too. */
  async #change(group: keyof Groups, jid: string, isMember: boolean): Promise<void> {
    try {
      await this.#groups.update(this.signIn.requireUser().id, (groups = NO_GROUPS) => {
        // Taking the address out first prevents duplicates: adding "a" to ["b", "a"] gives ["a",
        // "b"].
        const others = groups[group].filter((member) => member !== jid);
        return { ...groups, [group]: isMember ? [jid, ...others] : others };
      });
      await this.#announce(jid);
    } finally {
      this.bridge.send('Tessivane.Message.Collabration.RosterStatus');
    }
  }

  async #announce(jid: string): Promise<void> {
    const groups = await this.#read();
    const account = this.#colleagues().find(({ email }) => email === jid);
    // The user's own second tab also causes presence changes, and they end here.
    if (!account) return;
    this.bridge.send('Tessivane.Message.Collabration.UserUpdated', JSON.stringify(this.#describe(account, groups)));
  }
}

/** A user's chat address is their e-mail address. */
export function userOf({ email, name }: Account, peers: Peers): CollaborationUser {
  // With several tabs the first one known is named. An invitation replaces it with the tab that
  // sent it.
  const resource = peers.tabsOf(email)[0]?.tab ?? '';
  return { jid: email, name, status: peers.statusOf(email), isFavorited: false, resource };
}

function groupNamed(name: string | undefined): keyof Groups {
  if (name !== 'Favorites' && name !== 'Recents') throw new Error(`There is no group "${name}"`);
  return name;
}
