import type { Clock } from '../../bridge/Clock';
import { Signal } from '../../engine/Signal';
import { type Account, accounts } from '../identity/accounts';
import type { Channel } from './Channel';
import { type Body, isPacket, type Kind, ONLINE_STATUSES, type OnlineStatus } from './packets';

/** Another tab that is online. Its user's name comes from the local accounts, never from the tab. */
export interface Peer {
  readonly tab: string;
  readonly account: Account;
  status: OnlineStatus;
  takesFiles: boolean;
}

type OwnPresence = Omit<Body<'presence'>, 'wantsReply'>;
type Handler<K extends Kind> = (body: Body<K>, peer: Peer) => void;

/** Knows which tabs are online, and exchanges packets with them. While this tab is offline it drops all packets. */
export class Peers {
  readonly presenceChanged = new Signal<[account: Account]>();
  /** A tab has closed or signed out, or this one has gone offline. */
  readonly left = new Signal<[peer: Peer]>();
  readonly #peers = new Map<string, Peer>();
  readonly #handlers = new Map<Kind, Handler<never>>();
  readonly #watchedTabs = new Set<string>();
  #own: OwnPresence | null = null;

  constructor(
    readonly channel: Channel,
    readonly clock: Clock,
  ) {
    channel.listen((data) => clock.schedule(0, () => this.#receive(data)));
  }

  /** Goes online, or tells the others of a change. */
  announce(presence: OwnPresence): void {
    if (this.#own?.userId !== presence.userId) this.leave();
    const wantsReply = this.#own === null;
    this.#own = presence;
    this.#post(null, 'presence', { ...presence, wantsReply });
  }

  /** Asks every tab for its presence again. */
  refresh(): void {
    if (this.#own) this.#post(null, 'presence', { ...this.#own, wantsReply: true });
  }

  leave(): void {
    if (!this.#own) return;
    this.#post(null, 'leave', {});
    this.#own = null;
    for (const tab of [...this.#peers.keys()]) this.#remove(tab);
  }

  tabsOf(email: string): Peer[] {
    return [...this.#peers.values()].filter(({ account }) => account.email === email);
  }

  /** A user with several tabs has the status of the one that is most available. */
  statusOf(email: string): OnlineStatus | 'Unavailable' {
    const tabs = this.tabsOf(email);
    return ONLINE_STATUSES.find((status) => tabs.some((tab) => tab.status === status)) ?? 'Unavailable';
  }

  /** Sets the one handler of a kind of packet. */
  on<K extends Kind>(kind: K, handler: Handler<K>): void {
    this.#handlers.set(kind, handler as Handler<never>);
  }

  send<K extends Kind>({ tab }: Peer, kind: K, body: Body<K>): void {
    this.#post(tab, kind, body);
  }

  #post<K extends Kind>(to: string | null, kind: K, body: Body<K>): void {
    if (this.#own) this.channel.post({ from: this.channel.tab, to, kind, body });
  }

  #receive(data: unknown): void {
    if (!this.#own || !isPacket(data) || (data.to !== null && data.to !== this.channel.tab)) return;
    const { from, kind, body } = data;
    const peer = this.#peers.get(from);
    if (kind === 'presence') this.#notePresence(from, body as Body<'presence'>, this.#own);
    else if (kind === 'leave') this.#remove(from);
    else if (peer) this.#handlers.get(kind)?.(body as never, peer);
  }

  #notePresence(tab: string, { userId, status, takesFiles, wantsReply }: Body<'presence'>, own: OwnPresence): void {
    const account = accounts.find(({ id, isSuspended }) => id === userId && !isSuspended);
    // A session is with a person: it must not pass to whoever signs in next in that tab.
    if (this.#peers.get(tab)?.account !== account) this.#remove(tab);
    if (!account) return;
    this.#peers.set(tab, Object.assign(this.#peers.get(tab) ?? { tab, account }, { status, takesFiles }));
    this.#watch(tab);
    if (wantsReply) this.#post(tab, 'presence', { ...own, wantsReply: false });
    this.presenceChanged.emit(account);
  }

  #watch(tab: string): void {
    if (this.#watchedTabs.has(tab)) return;
    this.#watchedTabs.add(tab);
    this.channel.watch(tab, () =>
      this.clock.schedule(0, () => {
        this.#watchedTabs.delete(tab);
        this.#remove(tab);
      }),
    );
  }

  #remove(tab: string): void {
    const peer = this.#peers.get(tab);
    if (!peer) return;
    this.#peers.delete(tab);
    this.left.emit(peer);
    this.presenceChanged.emit(peer.account);
  }
}
