import type { Channel } from '../../services/collaboration/Channel';

const NAME = 'tessivane.collaboration';

/**
 * Joins the tabs of this browser. Each tab holds a lock for as long as it lives, which tells the others of a crash
 * without any timer; browsers slow timers down in hidden tabs. Pages that are not served securely have no locks, and
 * notice only a tab that closes normally.
 */
export class TabChannel implements Channel {
  readonly tab = crypto.getRandomValues(new Uint32Array(4)).join('-');
  readonly #channel = new BroadcastChannel(NAME);
  #isLocked: Promise<void> | undefined;

  /** Waits for the lock, because the others would treat a tab without one as closed. */
  post(data: unknown): void {
    this.#isLocked ??= this.#lock();
    void this.#isLocked.then(() => this.#channel.postMessage(data));
  }

  listen(listener: (data: unknown) => void): void {
    this.#channel.addEventListener('message', ({ data }) => listener(data));
  }

  watch(tab: string, onGone: () => void): void {
    navigator.locks?.request(`${NAME}.${tab}`, { mode: 'shared' }, onGone).catch(() => {});
  }

  #lock(): Promise<void> {
    return new Promise((resolve) => {
      const holdForEver = () => new Promise(() => resolve());
      if (navigator.locks) navigator.locks.request(`${NAME}.${this.tab}`, holdForEver).catch(() => resolve());
      else resolve();
    });
  }
}
