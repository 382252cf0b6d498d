import type { Collection, Storage } from '../../storage/Storage';
import type { Database } from './Database';

interface StoredRecord {
  kind: string;
  id: string;
  value: unknown;
}

/**
 * What the user makes for one model, such as views and sections, by kind and id. Each record is written to the storage
 * first, and then to the table `userRecord` of the model's database, where queries can join it with the elements.
 */
export class UserRecords {
  #stored: Collection<StoredRecord>;

  constructor(
    storage: Storage,
    srcPath: string,
    readonly database: Database,
  ) {
    this.#stored = storage.collection(`userRecords:${srcPath}`);
    database.run('CREATE TEMP TABLE userRecord (kind TEXT, id TEXT, json TEXT NOT NULL, PRIMARY KEY (kind, id))');
  }

  /** Rereads all records, including those that another tab has written since. */
  async load(): Promise<void> {
    const records = await this.#stored.values();
    if (!this.database.isOpen) return;
    this.database.run('DELETE FROM userRecord');
    for (const record of records) this.#insert(record);
  }

  list<T>(kind: string): T[] {
    const texts = this.database.column<string>('SELECT json FROM userRecord WHERE kind = ? ORDER BY id', [kind]);
    return texts.map((text) => JSON.parse(text));
  }

  /** `value` is anything that JSON can hold. */
  async put(kind: string, id: string, value: unknown): Promise<void> {
    await this.update(kind, id, () => value);
  }

  /** Changes a record as it is stored now, which another tab may have written. If `apply` throws, nothing is written. */
  async update<T>(kind: string, id: string, apply: (stored: T | undefined) => T): Promise<T> {
    let value!: T;
    await this.#stored.update(`${kind}/${id}`, (stored) => {
      value = apply(stored?.value as T | undefined);
      return { kind, id, value };
    });
    if (this.database.isOpen) this.#insert({ kind, id, value });
    return value;
  }

  async delete(kind: string, id: string): Promise<void> {
    await this.#stored.delete(`${kind}/${id}`);
    if (this.database.isOpen) this.database.run('DELETE FROM userRecord WHERE kind = ? AND id = ?', [kind, id]);
  }

  #insert({ kind, id, value }: StoredRecord): void {
    this.database.run('INSERT OR REPLACE INTO userRecord VALUES (?, ?, ?)', [kind, id, JSON.stringify(value)]);
  }
}
