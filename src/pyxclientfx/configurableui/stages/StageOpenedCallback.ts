import { Promise } from '../../core/Promise';
import type { FrontstageImpl } from './FrontstageImpl';

/** Holds the promise that resolves when the frontstage with an id has finished opening. It is never rejected. */
export class StageOpenedCallback {
  private m_promise: Promise<FrontstageImpl> | null = null;
  private m_fulfil: ((stage: FrontstageImpl) => void) | null = null;

  constructor(readonly m_frontstageId: string) {}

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

  NotifyStageOpened(stage: FrontstageImpl): void {
    // Reading the property creates the promise and its resolve function if they don't exist yet.
    void this.Promise;
    this.m_fulfil?.(stage);
    this.m_fulfil = null;
  }
}
