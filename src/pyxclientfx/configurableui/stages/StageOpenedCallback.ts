import { Promise } from '../../core/Promise';
import type { FrontstageImpl } from './FrontstageImpl';

/** The promise that a frontstage of an id has finished opening. It is never rejected. */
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

  /** Stands for the next opening from now on. Whoever still waits for an opening goes on waiting. */
  Reset(): void {
    if (!this.m_fulfil) this.m_promise = null;
  }

  NotifyStageOpened(stage: FrontstageImpl): void {
    // Making the promise, when nobody asked for it yet, makes the function that fulfils it.
    void this.Promise;
    this.m_fulfil?.(stage);
    this.m_fulfil = null;
  }
}
