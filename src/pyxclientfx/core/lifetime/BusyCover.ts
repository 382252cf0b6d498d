import type { Promise } from '../Promise';
import type { Lifetime, Release } from './Lifetime';

/** Shows one cover while any work is in progress, and removes it on success, failure or destruction of the owner. */
export class BusyCover {
  private m_workCount = 0;
  private m_hide: (() => void) | null = null;

  /** `m_show` presents the cover and returns the function that removes it. */
  constructor(
    private readonly m_owner: Lifetime,
    private readonly m_show: () => () => void,
  ) {}

  /** Shows the cover until the returned function is called. */
  Begin(): Release {
    if (this.m_owner.IsEnded) return () => {};
    if (this.m_workCount === 0) this.m_hide = this.m_show();
    this.m_workCount++;
    return this.m_owner.Add(() => this._Finish());
  }

  /**
   * Shows the cover until the promise settles. The returned promise settles after the cover is gone, and never once the
   * owner is destroyed. Pass the request's own promise: one from `LatestRequest` may never settle.
   */
  While<T>(promise: Promise<T>): Promise<T> {
    const finish = this.Begin();
    promise.Then(finish, finish);
    return this.m_owner.Guard(promise);
  }

  private _Finish(): void {
    if (--this.m_workCount > 0) return;
    const hide = this.m_hide;
    this.m_hide = null;
    hide?.();
  }
}
