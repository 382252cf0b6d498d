/** Joins the hosts that can work together. Each is known to the others by the id of its tab. */
export interface Channel {
  readonly tab: string;
  /** Delivers a copy to every other host, later and in order. */
  post(data: unknown): void;
  listen(listener: (data: unknown) => void): void;
  /** Calls back when a tab is gone, even one that crashed and could not say so. */
  watch(tab: string, onGone: () => void): void;
}

/** Joins hosts in one process. A channel that is alone in its network connects to nobody. */
export class MemoryNetwork {
  readonly #listeners = new Map<string, ((data: unknown) => void)[]>();
  readonly #watchers: { tab: string; onGone(): void }[] = [];
  #tabCount = 0;

  connect(): Channel {
    const tab = `tab-${++this.#tabCount}`;
    return {
      tab,
      post: (data) => this.#broadcast(tab, data),
      listen: (listener) => this.#listeners.set(tab, [...(this.#listeners.get(tab) ?? []), listener]),
      watch: (watched, onGone) => this.#watchers.push({ tab: watched, onGone }),
    };
  }

  /** Removes a host without giving it the time to say so. */
  crash({ tab }: Channel): void {
    this.#listeners.delete(tab);
    for (const watcher of this.#watchers) if (watcher.tab === tab) watcher.onGone();
  }

  #broadcast(sender: string, data: unknown): void {
    if (!this.#listeners.has(sender)) return;
    for (const [tab, listeners] of this.#listeners) {
      if (tab !== sender) for (const listener of listeners) listener(structuredClone(data));
    }
  }
}
