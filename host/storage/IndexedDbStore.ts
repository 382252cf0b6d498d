import { promisifyRequest } from 'idb-keyval';
import { BlockedError, DatabaseConnection, RECORDS } from './DatabaseConnection';
import type { Change, RecordStore } from './RecordStore';
import { storageTexts } from './strings';

const UNAVAILABLE = storageTexts.noStorage;

/**
 * Keeps records in the browser's IndexedDB, each under the key [collection, key]. If the browser denies the database,
 * or another tab blocks it, the store is empty and refuses every write, so that what needs no storage still works.
 */
export class IndexedDbStore implements RecordStore {
  readonly #connection: DatabaseConnection;

  /** `report` gets what the user should know of, such as that the browser's data have been deleted. */
  constructor(report: (problem: string) => void = () => {}, databaseName = 'tessivane') {
    this.#connection = new DatabaseConnection(databaseName, report);
  }

  get(collection: string, key: string): Promise<unknown> {
    return this.#transact(
      'readonly',
      (store) => promisifyRequest(store.get([collection, key])),
      () => undefined,
    );
  }

  entries(collection: string): Promise<[string, unknown][]> {
    return this.#transact(
      'readonly',
      (store) => readAll(store, collection),
      () => [],
    );
  }

  write(changes: Change[]): Promise<void> {
    const refuse = (cause: unknown) => {
      throw cause instanceof BlockedError ? cause : new Error(UNAVAILABLE, { cause });
    };
    return this.#transact('readwrite', (store) => applyAll(store, changes), refuse);
  }

  /**
   * Safari refuses blobs in private windows. There, a transaction that also has other writes can then stay open, and
   * hold up all later ones, so a blob is first tried alone.
   */
  refusesBlobs(): Promise<boolean> {
    const tryBlob = async (store: IDBObjectStore) => {
      await promisifyRequest(store.put(new Blob(), ['trial']));
      store.transaction.abort();
      return false;
    };
    return this.#transact(
      'readwrite',
      (store) => tryBlob(store).catch(() => true),
      () => false,
    );
  }

  async #transact<T>(
    mode: IDBTransactionMode,
    work: (store: IDBObjectStore) => Promise<T>,
    ifDenied: (cause: unknown) => T,
  ): Promise<T> {
    let database: IDBDatabase;
    try {
      database = await this.#connection.open();
    } catch (error) {
      return ifDenied(error);
    }
    return work(database.transaction(RECORDS, mode).objectStore(RECORDS));
  }
}

async function readAll(store: IDBObjectStore, collection: string): Promise<[string, unknown][]> {
  // An array sorts after every text, so this range holds all keys of the collection.
  const range = IDBKeyRange.bound([collection], [collection, []]);
  const [keys, values] = await Promise.all([promisifyRequest(store.getAllKeys(range)), tryToRead(store.getAll(range))]);
  // Large values lie in files of their own. If the browser has lost one, only reading them one by one finds the others.
  const readable = values ?? (await Promise.all(keys.map((key) => tryToRead(store.get(key)))));
  return keys.map((key, i) => [(key as string[])[1], readable[i]]);
}

/** Resolves with undefined if the browser cannot read the value, and leaves the transaction open. */
function tryToRead<T>(request: IDBRequest<T>): Promise<T | undefined> {
  request.addEventListener('error', (event) => event.preventDefault());
  return promisifyRequest(request).catch(() => undefined);
}

/** Reads and writes in one transaction, so that no other tab can write in between. */
function applyAll(store: IDBObjectStore, changes: Change[]): Promise<void> {
  const { transaction } = store;
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error ?? new Error('The write was aborted'));
    const set = ({ collection, key, apply }: Change, stored?: unknown) => {
      try {
        const value = apply(stored);
        if (value === undefined) store.delete([collection, key]);
        else store.put(value, [collection, key]);
      } catch (error) {
        reject(error);
        transaction.abort();
      }
    };
    for (const change of changes) {
      if (change.isReplacement) {
        set(change);
        continue;
      }
      const read = store.get([change.collection, change.key]);
      read.onsuccess = () => set(change, read.result);
    }
  });
}
