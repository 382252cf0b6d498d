import { sprintf } from 'sprintf-js';
import type { Bridge } from '../../bridge/Bridge';
import type { Viewing } from '../../engine/Viewing';
import type { Peer } from './Peers';
import type { Body } from './packets';
import type { Sessions } from './Sessions';
import { collaborationTexts } from './strings';

/** Makes one side's camera follow the other's, once the follower has agreed. */
export class SharedView {
  #role: 'none' | 'offering' | 'leading' | 'following' = 'none';
  #isOffered = false;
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
    sessions.on('offerView', ({ modelName }, partner) => this.#onOffered(modelName, partner));
    sessions.on('followView', () => this.#onFollowed());
    sessions.on('stopView', ({ hasOtherModel }, partner) => this.#onStopped(hasOtherModel, partner));
    sessions.on('camera', (framing) => {
      if (this.#role === 'following') this.#framing = framing;
      this.#showFraming();
    });
    viewing.viewports.activeViewChanged.subscribe(() => this.#showFraming());
    sessions.changed.subscribe(() => this.#reset());
    viewing.viewports.activeCameraChanged.subscribe(() => this.#sendCameraSoon());
  }

  /** Empty while no view is open. */
  get #modelName(): string {
    return this.viewing.viewports.activeView?.scene.model.facts.name ?? '';
  }

  #offer(): void {
    this.sessions.send('offerView', { modelName: this.#modelName });
    this.#role = 'offering';
  }

  #follow(): void {
    if (!this.#isOffered) throw new Error('No view is being offered');
    this.sessions.send('followView', {});
    this.#isOffered = false;
    this.#role = 'following';
  }

  #stop(hasOtherModel: boolean): void {
    this.#reset();
    this.sessions.send('stopView', { hasOtherModel });
  }

  #reset(): void {
    this.#role = 'none';
    this.#isOffered = false;
    this.#framing = null;
  }

  #showFraming(): void {
    const view = this.viewing.viewports.activeView;
    if (!view || !this.#framing) return;
    view.moveCamera(view.cameraFor(this.#framing));
    this.#framing = null;
  }

  /** A camera means nothing in another model, so such an offer is refused without asking the user. */
  #onOffered(modelName: string, partner: Peer): void {
    if (modelName !== this.#modelName) {
      this.#stop(true);
      return;
    }
    this.#isOffered = true;
    this.bridge.send('Tessivane.Message.Collabration.SyncViewReqRecv', partner.account.name);
  }

  #onFollowed(): void {
    if (this.#role !== 'offering') return;
    this.#role = 'leading';
    this.bridge.send('Tessivane.Message.Collabration.SyncViewReqAccepted', true);
    this.#sendCameraSoon();
  }

  #onStopped(hasOtherModel: boolean, partner: Peer): void {
    if (this.#role === 'none' && !this.#isOffered) return;
    this.#reset();
    this.bridge.send('Tessivane.Message.Collabration.SyncViewReqAccepted', false);
    if (!hasOtherModel) return;
    const body = sprintf(collaborationTexts.hasToShowModel, partner.account.name, this.#modelName);
    this.bridge.send('Tessivane.Message.AlertDialog', { title: collaborationTexts.sharedView, body });
  }

  /** Sends one packet for a burst of changes. */
  #sendCameraSoon(): void {
    if (this.#role !== 'leading' || this.#isCameraQueued) return;
    this.#isCameraQueued = true;
    this.bridge.clock.schedule(0, () => {
      this.#isCameraQueued = false;
      const view = this.viewing.viewports.activeView;
      if (this.#role !== 'leading' || !view) return;
      const { width, height } = view.size;
      this.sessions.send('camera', { camera: view.camera, aspect: Math.max(1, width / height) });
    });
  }
}
