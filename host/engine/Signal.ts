/** Notifies subscribers of one kind of event, at once and in the order in which they subscribed. */
export class Signal<Args extends unknown[] = []> {
  #listeners = new Set<(...args: Args) => void>();

  get listenerCount(): number {
    return this.#listeners.size;
  }

  /** Returns the function that unsubscribes. */
  subscribe(listener: (...args: Args) => void): () => void {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  }

  emit(...args: Args): void {
    for (const listener of [...this.#listeners]) if (this.#listeners.has(listener)) listener(...args);
  }
}
