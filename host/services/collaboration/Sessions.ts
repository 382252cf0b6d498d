import { sprintf } from 'sprintf-js';
import type { IncomingSessionRequest, SessionAnswer } from '../../../src/app/collaboration/messages';
import type { Bridge } from '../../bridge/Bridge';
import { Signal } from '../../engine/Signal';
import { userOf } from './Contacts';
import type { Peer, Peers } from './Peers';
import type { Body, Kind } from './packets';
import { collaborationTexts } from './strings';

/** The kinds of packet that belong to a session. */
type SessionKind = Exclude<Kind, 'presence' | 'leave' | 'invite' | 'answer' | 'stop'>;

/** Invitations, and the one session that this tab holds. It accepts session packets only from its partner. */
export class Sessions {
  /** A session has begun or ended. */
  readonly changed = new Signal();
  #current: { id: string; partner: Peer } | null = null;
  /** The user has ended the session just now, perhaps only to accept an invitation. */
  #isEnding = false;
  /** This user's invitation. It goes to all tabs of the invited user, and the first answer counts. */
  #sent: { id: string; jid: string; tabs: Set<Peer> } | null = null;
  /** The senders of the unanswered invitations, by session id. */
  readonly #received = new Map<string, Peer>();
  #invitationCount = 0;

  constructor(
    readonly bridge: Bridge,
    private readonly peers: Peers,
  ) {
    bridge.onWork('Tessivane.Message.Collabration.InitSessionRequest', ({ jid }) => this.#invite(jid));
    bridge.onWork('Tessivane.Message.Collabration.InitSessionRequestResponse', (answer) => this.#answer(answer));
    bridge.onWork('Tessivane.Message.Collabration.SessionStopped', ({ jid }) => {
      if (jid === this.partner?.account.email || jid === this.#sent?.jid) this.#stopSoon();
    });
    peers.on('invite', ({ sessionId }, peer) => this.#onInvited(sessionId, peer));
    peers.on('answer', (answer, peer) => this.#onAnswered(answer, peer));
    peers.on('stop', ({ sessionId }, peer) => this.#onStopped(sessionId, peer));
    peers.left.subscribe((peer) => this.#onLeft(peer));
  }

  get partner(): Peer | null {
    return this.#current?.partner ?? null;
  }

  /** Whether there is a session, or this user waits for an answer. */
  get isEngaged(): boolean {
    return this.#current !== null || this.#sent !== null;
  }

  /** Whether this side has asked for the session. Only one of the two has. */
  get isInviter(): boolean {
    return this.#current?.id.startsWith(`${this.peers.channel.tab}/`) ?? false;
  }

  requirePartner(): Peer {
    if (!this.#current) throw new Error('There is no session');
    return this.#current.partner;
  }

  /** Sends a packet to the partner. Throws without a session. */
  send<K extends SessionKind>(kind: K, body: Omit<Body<K>, 'sessionId'>): void {
    this.peers.send(this.requirePartner(), kind, { ...body, sessionId: this.#current?.id } as Body<K>);
  }

  /** Handles the packets of the partner in the current session, and drops all others. */
  on<K extends SessionKind>(kind: K, handler: (body: Body<K>, partner: Peer) => void): void {
    this.peers.on(kind, (body, peer) => {
      if (this.#isCurrent((body as Body<SessionKind>).sessionId, peer)) handler(body, peer);
    });
  }

  #isCurrent(id: string, peer: Peer): boolean {
    return this.#current?.id === id && this.#current.partner === peer;
  }

  #invite(jid: string): void {
    this.#stop();
    const tabs = new Set(this.peers.tabsOf(jid));
    if (tabs.size === 0) {
      this.bridge.send('Tessivane.Message.Collabration.InitSessionRequestRejected');
      return;
    }
    const id = `${this.peers.channel.tab}/${++this.#invitationCount}`;
    this.#sent = { id, jid, tabs };
    for (const tab of tabs) this.peers.send(tab, 'invite', { sessionId: id });
  }

  #answer({ jid, sessionId, sessionReqStatus: isAccepted }: SessionAnswer): void {
    const id = String(sessionId);
    const partner = this.#received.get(id);
    if (!partner && isAccepted && this.#isEnding && this.partner?.account.email === jid) {
      // Another tab of the partner has withdrawn this invitation. The chat that the user gave up for it goes on.
      this.#isEnding = false;
      return;
    }
    if (!partner) {
      // The invitation was withdrawn just now, but the scripts assume that the session has begun.
      if (isAccepted) this.bridge.send('Tessivane.Message.Collabration.SessionStoppedResponse', jid);
      return;
    }
    this.#received.delete(id);
    if (isAccepted) this.#stop();
    this.peers.send(partner, 'answer', { sessionId: id, isAccepted });
    if (isAccepted) this.#setCurrent({ id, partner });
  }

  #stopSoon(): void {
    this.#withdraw();
    this.#isEnding = true;
    this.bridge.clock.schedule(0, () => this.#isEnding && this.#stop());
  }

  /** Ends the session or withdraws the invitation, and notifies the other side. */
  #stop(): void {
    this.#withdraw();
    this.#isEnding = false;
    if (!this.#current) return;
    this.peers.send(this.#current.partner, 'stop', { sessionId: this.#current.id });
    this.#setCurrent(null);
  }

  #withdraw(): void {
    if (!this.#sent) return;
    for (const tab of this.#sent.tabs) this.peers.send(tab, 'stop', { sessionId: this.#sent.id });
    this.#sent = null;
  }

  #onInvited(sessionId: string, peer: Peer): void {
    if (this.#received.has(sessionId)) return;
    this.#received.set(sessionId, peer);
    const userinfo = { ...userOf(peer.account, this.peers), resource: peer.tab };
    const request: IncomingSessionRequest = { userinfo, sessionId, device: collaborationTexts.browser };
    this.bridge.send('Tessivane.Message.Collabration.InitSessionRequestReceive', JSON.stringify(request));
  }

  #onAnswered({ sessionId, isAccepted }: Body<'answer'>, peer: Peer): void {
    if (this.#sent?.id !== sessionId || !this.#sent.tabs.delete(peer)) return;
    this.#withdraw();
    if (isAccepted) this.#setCurrent({ id: sessionId, partner: peer });
    this.bridge.send(`Tessivane.Message.Collabration.InitSessionRequest${isAccepted ? 'Accepted' : 'Rejected'}`);
  }

  #onStopped(sessionId: string, peer: Peer): void {
    if (this.#isCurrent(sessionId, peer)) this.#setCurrent(null);
    else if (this.#received.get(sessionId) === peer) this.#received.delete(sessionId);
    else return;
    // The message names only the user, so a withdrawal by the partner's second tab would end the chat with the first.
    if (peer.account === this.partner?.account) return;
    this.bridge.send('Tessivane.Message.Collabration.SessionStoppedResponse', peer.account.email);
  }

  #onLeft(peer: Peer): void {
    for (const id of [...this.#received.keys()]) this.#onStopped(id, peer);
    const wasLastInvited = this.#sent?.tabs.delete(peer) && this.#sent.tabs.size === 0;
    if (!wasLastInvited && peer !== this.partner) return;
    this.#sent = null;
    this.#setCurrent(null);
    this.bridge.send('Tessivane.Message.Collabration.UserDisconnected');
    // The scripts close the chat without telling the user why.
    const body = sprintf(collaborationTexts.connectionHasEnded, peer.account.name);
    this.bridge.send('Tessivane.Message.AlertDialog', { title: collaborationTexts.collaboration, body });
  }

  #setCurrent(session: { id: string; partner: Peer } | null): void {
    this.#current = session;
    this.changed.emit();
  }
}
