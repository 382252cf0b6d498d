import type { Change, RecordStore } from './RecordStore';

/** Keeps records in memory. Two hosts that get the same store behave like two tabs, or like a page and its reload. */
export class MemoryStore implements RecordStore {
  collections = new Map<string, Map<string, unknown>>();
  /** For tests: while this is set, the store refuses to keep anything, but still deletes, as a full browser does. */
  isFull = false;

  async get(collection: string, key: string): Promise<unknown> {
    return structuredClone(this.#records(collection).get(key));
  }

  async entries(collection: string): Promise<[string, unknown][]> {
    return structuredClone([...this.#records(collection)].sort(([a], [b]) => (a < b ? -1 : 1)));
  }

  async write(changes: Change[]): Promise<void> {
    const values = changes.map(({ collection, key, apply }) =>
      structuredClone(apply(structuredClone(this.#records(collection).get(key)))),
    );
    if (this.isFull && values.some((value) => value !== undefined)) throw new DOMException('', 'QuotaExceededError');
    changes.forEach(({ collection, key }, i) => {
      if (values[i] === undefined) this.#records(collection).delete(key);
      else this.#records(collection).set(key, values[i]);
    });
  }

  #records(collection: string): Map<string, unknown> {
    if (!this.collections.has(collection)) this.collections.set(collection, new Map());
    return this.collections.get(collection)!;
  }
}
