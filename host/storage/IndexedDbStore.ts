import { createStore, promisifyRequest, type UseStore } from 'idb-keyval';
import type { Change, RecordStore } from './RecordStore';

/** Keeps records in the browser's IndexedDB, each under the key [collection, key]. */
export class IndexedDbStore implements RecordStore {
  #use: UseStore;

  constructor(databaseName = 'tessivane') {
    this.#use = createStore(databaseName, 'records');
  }

  async get(collection: string, key: string): Promise<unknown> {
    return this.#use('readonly', (store) => promisifyRequest(store.get([collection, key])));
  }

  async entries(collection: string): Promise<[string, unknown][]> {
    // An array sorts after every text, so this range holds all keys of the collection.
    const range = IDBKeyRange.bound([collection], [collection, []]);
    const [keys, values] = await this.#use('readonly', (store) =>
      Promise.all([promisifyRequest(store.getAllKeys(range)), promisifyRequest(store.getAll(range))]),
    );
    return keys.map((key, i) => [(key as string[])[1], values[i]]);
  }

  async write(changes: Change[]): Promise<void> {
    await this.#use('readwrite', (store) => applyAll(store, changes));
  }
}

/** Reads and writes in one transaction, so that no other tab can write in between. */
function applyAll(store: IDBObjectStore, changes: Change[]): Promise<void> {
  const { transaction } = store;
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error ?? new Error('The write was aborted'));
    for (const { collection, key, apply } of changes) {
      const read = store.get([collection, key]);
      read.onsuccess = () => {
        try {
          const value = apply(read.result);
          if (value === undefined) store.delete([collection, key]);
          else store.put(value, [collection, key]);
        } catch (error) {
          reject(error);
          transaction.abort();
        }
      };
    }
  });
}
