import type { Viewing } from '../../engine/Viewing';
import type { CloudHost } from '../CloudHost';
import type { LocalCloud } from '../LocalCloud';
import type { Channel } from './Channel';
import { Contacts } from './Contacts';
import { FileExchange } from './FileExchange';
import { Peers } from './Peers';
import { Sessions } from './Sessions';
import { SharedView } from './SharedView';

/** How much of the user's attention the tab has. One that is closing is offline. */
type Attention = 'shown' | 'hidden' | 'closing';

/**
 * The chat and presence service. It joins the tabs of one browser, each signed in as a local account. A user is online
 * from the first view that they open until they sign out or close the tab.
 */
export class Collaboration {
  private readonly peers: Peers;
  readonly sessions: Sessions;
  readonly files: FileExchange;
  #isLoginWanted = false;
  #attention: Attention = 'shown';

  constructor(
    readonly host: CloudHost & { readonly cloud: LocalCloud; readonly viewing: Viewing },
    channel: Channel,
  ) {
    const { bridge } = host;
    this.peers = new Peers(channel, host.clock);
    this.sessions = new Sessions(bridge, this.peers);
    this.files = new FileExchange(bridge, this.sessions);
    new Contacts(bridge, host.storage, host.cloud.session, this.peers);
    new SharedView(bridge, host.viewing, this.sessions);
    this.#serveChat();

    bridge.onWork('Tessivane.Message.Collabration.Login', () => {
      this.#isLoginWanted = true;
      this.#announce();
    });
    host.cloud.session.onChange(() => this.#onSignInChanged());
    this.sessions.changed.subscribe(() => this.#announce());
    host.engine.onOpen(() => () => {
      if (this.sessions.isEngaged) bridge.send('Tessivane.Message.Collabration.EndSessionOnProjectClose');
    });
  }

  setAttention(attention: Attention): void {
    this.#attention = attention;
    this.#announce();
  }

  #serveChat(): void {
    const { bridge } = this.host;
    bridge.onWork('Tessivane.Message.Collabration.SendMsg', ({ message }) =>
      this.sessions.send('chat', { text: message }),
    );
    this.sessions.on('chat', ({ text }) =>
      bridge.send('Tessivane.Message.Collabration.RecvdMsg', JSON.stringify({ message: text })),
    );
  }

  /** The scripts log in when a view opens. A user who signs in after that must not have to open another. */
  #onSignInChanged(): void {
    const { stores, cloud, viewing } = this.host;
    stores.setState('Tessivane.State.IsCollaborationEnabled', cloud.session.user !== null);
    this.#isLoginWanted = viewing.viewports.hasView;
    this.#announce();
  }

  #announce(): void {
    const { user } = this.host.cloud.session;
    if (!user || !this.#isLoginWanted || this.#attention === 'closing') {
      this.peers.leave();
      return;
    }
    const idleStatus = this.#attention === 'shown' ? 'Available' : 'Away';
    const status = this.sessions.partner ? 'Do not Disturb' : idleStatus;
    this.peers.announce({ userId: user.id, status, takesFiles: this.files.save !== null });
  }
}
