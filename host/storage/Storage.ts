import { MemoryStore } from './MemoryStore';
import type { Change, RecordStore } from './RecordStore';
import { storageTexts } from './strings';

/** The message is for the user to read. */
export class StorageFullError extends Error {
  constructor(cause: unknown) {
    super(storageTexts.full, { cause });
  }
}

/** The content of a file: bytes where the browser refuses to store blobs. Elsewhere they would block the page. */
export type StoredContent = Blob | Uint8Array<ArrayBuffer>;

export function blobOf(content: StoredContent, type?: string): Blob {
  return 'arrayBuffer' in content ? content : new Blob([content], { type });
}

/**
 * Everything that survives a reload, as records in named collections. Nothing is cached here and records are written
 * one by one, so two tabs see each other's records and don't overwrite them. A write resolves once it is durable.
 */
export class Storage {
  /** For tests: while this is set, every write fails with it. */
  failure: Error | null = null;

  constructor(readonly store: RecordStore = new MemoryStore()) {}

  collection<T>(name: string): Collection<T> {
    return new Collection(this, name);
  }

  /** Returns a file's content as it can be stored. `blobOf` reverses this. */
  async storable(content: Blob): Promise<StoredContent> {
    return (await this.store.refusesBlobs?.()) ? new Uint8Array(await content.arrayBuffer()) : content;
  }

  /** Makes all the changes, each to another record, or none of them. `Collection.change` describes one. */
  write(...changes: Change[]): Promise<void> {
    return this.writeAll(changes);
  }

  /** Like `write`, for more changes than a call can have arguments. */
  async writeAll(changes: Change[]): Promise<void> {
    try {
      if (this.failure) throw this.failure;
      await this.store.write(changes);
    } catch (error) {
      const isFull = (error as Error | null)?.name === 'QuotaExceededError';
      throw isFull ? new StorageFullError(error) : error;
    }
  }
}

/** The records of one kind, by key. What is returned is a copy. */
export class Collection<T> {
  constructor(
    readonly storage: Storage,
    readonly name: string,
  ) {}

  get(key: string): Promise<T | undefined> {
    return this.storage.store.get(this.name, key) as Promise<T | undefined>;
  }

  /** Keys and values, in the order of the keys, without those that cannot be read. */
  async entries(): Promise<[string, T][]> {
    return (await this.allEntries()).filter((entry): entry is [string, T] => entry[1] !== undefined);
  }

  /** Like `entries`, with undefined for a value that the browser can no longer read. */
  allEntries(): Promise<[string, T | undefined][]> {
    return this.storage.store.entries(this.name) as Promise<[string, T | undefined][]>;
  }

  async values(): Promise<T[]> {
    return (await this.entries()).map(([, value]) => value);
  }

  put(key: string, value: T): Promise<void> {
    return this.storage.write(this.replacement(key, value));
  }

  delete(key: string): Promise<void> {
    return this.storage.write(this.replacement(key, undefined));
  }

  /** Reads, changes and writes a record with no other write in between. Returning undefined deletes it. */
  update(key: string, apply: (stored: T | undefined) => T | undefined): Promise<void> {
    return this.storage.write(this.change(key, apply));
  }

  /** Describes an update for `Storage.write`, which makes several at once. */
  change(key: string, apply: (stored: T | undefined) => T | undefined): Change {
    return { collection: this.name, key, apply: (stored) => apply(stored as T | undefined) };
  }

  /** Describes a `put`, or a `delete` without a value, for `Storage.write`. */
  replacement(key: string, value: T | undefined): Change {
    return { collection: this.name, key, apply: () => value, isReplacement: true };
  }
}
