/** A change of one record. Values are anything that `structuredClone` copies. */
export interface Change {
  collection: string;
  key: string;
  /** Gets the stored value, or undefined, and returns the one to store; undefined deletes the record. */
  apply(stored: unknown): unknown;
  /** `apply` doesn't use the stored value, so the change succeeds even if the browser can no longer read that. */
  isReplacement?: boolean;
}

/** Where records are really kept: in memory, or in the browser's database. */
export interface RecordStore {
  get(collection: string, key: string): Promise<unknown>;
  /** All records of a collection, in the order of their keys. A value that cannot be read is undefined. */
  entries(collection: string): Promise<[string, unknown][]>;
  /** Makes all the changes or none, and resolves once they are durable. */
  write(changes: Change[]): Promise<void>;
  /** Whether a value with a blob in it cannot be kept. */
  refusesBlobs?(): Promise<boolean>;
}
