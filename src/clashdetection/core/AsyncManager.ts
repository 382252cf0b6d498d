import { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { type Outcome, Promise } from '../../pyxclientfx/core/Promise';

const WAIT_TIMEOUT_MS = 30_000;

/** Counts the chains of host requests that its owner has running. */
export class AsyncManager {
  private m_count = 0;
  private m_lastTurn = Promise.Resolve();
  private readonly m_waiters = new Set<() => void>();

  /** The name serves diagnostics only; by convention it is that of the owner's class. */
  constructor(public readonly managerName: string) {}

  BeginAsync(): Promise<void> {
    this.m_count++;
    return Promise.Resolve();
  }

  /** Throws if no chain is open. */
  EndAsync(): Promise<void> {
    if (this.m_count === 0) throw new Error('Mismatched async operation');
    if (--this.m_count === 0) for (const resume of [...this.m_waiters]) resume();
    return Promise.Resolve();
  }

  /** Counts a chain from now until it has settled. The chain starts after the current work; its outcome is passed on. */
  Run<T>(chain: () => Outcome<T>): Promise<T> {
    return this.BeginAsync()
      .Then(chain)
      .Then(
        (value) => this.EndAsync().Then(() => value),
        (reason) => this.EndAsync().Then(() => Promise.Reject<T>(reason)),
      );
  }

  /** Like `Run`, but the chain starts only when the one from the previous call has settled. */
  RunInTurn(chain: () => Promise<void>): Promise<void> {
    const previous = this.m_lastTurn;
    this.m_lastTurn = this.Run(() => previous.Then(chain, chain));
    return this.m_lastTurn;
  }

  AsyncOperationsInProgress(): boolean {
    return this.m_count > 0;
  }

  /** Resolves when no chain is open, or rejects after 30 seconds. */
  WaitForAsyncs(): Promise<void> {
    if (this.m_count === 0) return Promise.Resolve();
    return new Promise<void>((resolve, reject) => {
      const wait = new Lifetime();
      const resume = () => {
        wait.End();
        resolve();
      };
      this.m_waiters.add(resume);
      wait.Add(() => this.m_waiters.delete(resume));
      wait.Delay(WAIT_TIMEOUT_MS, () => {
        wait.End();
        reject();
      });
    });
  }
}
