import { expectOfHost } from '../../core/bridge/hostMistakes';
import { Promise } from '../../core/Promise';
import type { FrontstageImpl } from './FrontstageImpl';

/** The last request for a stage, until a stage has opened or the host has refused. */
let s_awaitedRequest: object | null = null;

/** Holds the promise that resolves when the frontstage with an id has finished opening. It is never rejected. */
export class StageOpenedCallback {
  private m_promise: Promise<FrontstageImpl> | null = null;
  private m_fulfil: ((stage: FrontstageImpl) => void) | null = null;
  private m_request: object | null = null;

  constructor(private readonly m_frontstageId: string) {}

  get Promise(): Promise<FrontstageImpl> {
    this.m_promise ??= new Promise<FrontstageImpl>((fulfil) => {
      this.m_fulfil = fulfil;
    });
    return this.m_promise;
  }

  /** Makes the promise refer to the next opening. Callers that are still waiting keep waiting. */
  Reset(): void {
    if (!this.m_fulfil) this.m_promise = null;
  }

  /** To be called with each request for the stage. If the host accepts it, it has to open the stage soon. */
  Await(): void {
    const request = {};
    this.m_request = s_awaitedRequest = request;
    expectOfHost(
      () => s_awaitedRequest !== request,
      `The host has agreed to open the stage "${this.m_frontstageId}", but has not`,
    );
  }

  NotifyRefused(): void {
    if (s_awaitedRequest === this.m_request) s_awaitedRequest = null;
  }

  NotifyStageOpened(stage: FrontstageImpl): void {
    s_awaitedRequest = null;
    // Reading the property creates the promise and its resolve function if they don't exist yet.
    void this.Promise;
    this.m_fulfil?.(stage);
    this.m_fulfil = null;
  }
}
