interface Place {
  collection: string;
  key: string;
}

/** Makes a record's new value from the stored one. Either is undefined if there is no record. */
interface Update extends Place {
  apply(stored: unknown): unknown;
}

/** Replaces a record, or deletes it if the value is undefined. That works even if the browser can no longer read it. */
interface Replacement extends Place {
  value: unknown;
}

/** A change of one record. Values are anything that `structuredClone` copies. */
export type Change = Update | Replacement;

/** Where records are really kept: in memory, or in the browser's database. */
export interface RecordStore {
  get(collection: string, key: string): Promise<unknown>;
  /** All records of a collection, in the order of their keys. A value that cannot be read is undefined. */
  entries(collection: string): Promise<[string, unknown][]>;
  /** Makes all the changes or none, and resolves once they are durable. */
  write(changes: Change[]): Promise<void>;
}
