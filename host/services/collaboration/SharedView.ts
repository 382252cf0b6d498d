import { sprintf } from 'sprintf-js';
import type { Bridge } from '../../bridge/Bridge';
import type { Viewing } from '../../engine/Viewing';
import type { Peer } from './Peers';
import type { Body } from './packets';
import type { Sessions } from './Sessions';
import { collaborationTexts } from './strings';

/** One side's request that the other follows its view. */
interface Offer {
  /** The later request has the higher number. */
  number: number;
  isAccepted: boolean;
}

/** Makes one side's camera follow the other's, once the follower has agreed. */
export class SharedView {
  #own: Offer | null = null;
  #received: Offer | null = null;
  #offerCount = 0;
  #isCameraQueued = false;
  /** The leader's newest camera, until a view has shown it. The follower may be on a page without one. */
  #framing: Body<'camera'> | null = null;

  constructor(
    readonly bridge: Bridge,
    readonly viewing: Viewing,
    private readonly sessions: Sessions,
  ) {
    bridge.onWork('Tessivane.Message.Collabration.SyncView', () => this.#offer());
    bridge.onWork('Tessivane.Message.Collabration.SyncViewReqAccept', () => this.#follow());
    bridge.onWork('Tessivane.Message.Collabration.StopSyncView', () => this.#stop(false));
    sessions.on('offerView', (offer, partner) => this.#onOffered(offer, partner));
    sessions.on('followView', () => this.#onFollowed());
    sessions.on('stopView', ({ hasOtherModel }, partner) => this.#onStopped(hasOtherModel, partner));
    sessions.on('camera', (framing) => {
      if (this.#isFollowing) this.#framing = framing;
      this.#showFraming();
    });
    viewing.viewports.activeViewChanged.subscribe(() => this.#showFraming());
    sessions.changed.subscribe(() => this.#reset());
    viewing.viewports.activeCameraChanged.subscribe(() => this.#sendCameraSoon());
  }

  /** Both may have asked at once, and both agreed. Then the later request holds. */
  get #isLeading(): boolean {
    return isInForce(this.#own, this.#received);
  }

  get #isFollowing(): boolean {
    return isInForce(this.#received, this.#own);
  }

  /** Empty while no view is open. */
  get #modelName(): string {
    return this.viewing.viewports.activeView?.scene.model.facts.name ?? '';
  }

  #offer(): void {
    // Two requests that cross each other have the same count, but only one side has asked for the session.
    const number = ++this.#offerCount + (this.sessions.isInviter ? 0.5 : 0);
    this.sessions.send('offerView', { modelName: this.#modelName, number });
    this.#own = { number, isAccepted: false };
  }

  #follow(): void {
    if (!this.#received || this.#received.isAccepted) throw new Error('No view is being offered');
    this.sessions.send('followView', {});
    this.#received.isAccepted = true;
  }

  #stop(hasOtherModel: boolean): void {
    this.#reset();
    this.sessions.send('stopView', { hasOtherModel });
  }

  #reset(): void {
    this.#own = null;
    this.#received = null;
    this.#framing = null;
  }

  #showFraming(): void {
    const view = this.viewing.viewports.activeView;
    if (!view || !this.#framing) return;
    view.moveCamera(view.cameraFor(this.#framing));
    this.#framing = null;
  }

  /** A camera means nothing in another model, so such an offer is refused without asking the user. */
  #onOffered({ modelName, number = 0 }: Body<'offerView'>, partner: Peer): void {
    this.#offerCount = Math.max(this.#offerCount, Math.floor(number));
    if (modelName !== this.#modelName) {
      this.#stop(true);
      return;
    }
    this.#received = { number, isAccepted: false };
    this.bridge.send('Tessivane.Message.Collabration.SyncViewReqRecv', partner.account.name);
  }

  #onFollowed(): void {
    if (!this.#own || this.#own.isAccepted) return;
    this.#own.isAccepted = true;
    if (!this.#isLeading) return;
    this.bridge.send('Tessivane.Message.Collabration.SyncViewReqAccepted', true);
    this.#sendCameraSoon();
  }

  #onStopped(hasOtherModel: boolean, partner: Peer): void {
    if (!this.#own && !this.#received) return;
    this.#reset();
    this.bridge.send('Tessivane.Message.Collabration.SyncViewReqAccepted', false);
    if (!hasOtherModel) return;
    const body = sprintf(collaborationTexts.hasToShowModel, partner.account.name, this.#modelName);
    this.bridge.send('Tessivane.Message.AlertDialog', { title: collaborationTexts.sharedView, body });
  }

  /** Sends one packet for a burst of changes. */
  #sendCameraSoon(): void {
    if (!this.#isLeading || this.#isCameraQueued) return;
    this.#isCameraQueued = true;
    this.bridge.clock.schedule(0, () => {
      this.#isCameraQueued = false;
      const view = this.viewing.viewports.activeView;
      if (!this.#isLeading || !view) return;
      const { width, height } = view.size;
      this.sessions.send('camera', { camera: view.camera, aspect: Math.max(1, width / height) });
    });
  }
}

function isInForce(offer: Offer | null, other: Offer | null): boolean {
  return offer?.isAccepted === true && !(other?.isAccepted && other.number > offer.number);
}
