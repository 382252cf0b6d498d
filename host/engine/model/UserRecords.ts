import { WorkQueue } from '../../bridge/WorkQueue';
import type { Collection, Storage } from '../../storage/Storage';
import { Signal } from '../Signal';
import type { Database } from './Database';
import { modelTexts } from './strings';

interface StoredRecord {
  kind: string;
  id: string;
  value: unknown;
}

/** What a record may say of its owner, whatever its kind. */
export interface Owned {
  /** Missing or empty if nobody was signed in. The record then belongs to every user of the device. */
  creatorId?: string;
  isShared?: boolean;
  /** The same, in records whose members the scripts name. */
  IsShared?: boolean;
}

/** Why records were read anew: another tab has changed some, or another user has signed in or out. */
export type RefreshReason = 'otherTab' | 'otherUser';

/**
 * What the users make for one model, such as views and sections, by kind and id. Each record is written to the storage
 * first, and then to the table `userRecord` of the model's database, where queries can join it with the elements. The
 * table has only what the current user may see: their own records, and those that others share.
 */
export class UserRecords {
  /** This tab has written or deleted a record of that kind. */
  readonly written = new Signal<[kind: string]>();
  readonly #refreshed = new Signal<[kind: string | undefined]>();
  readonly #stored: Collection<StoredRecord>;
  readonly #queue = new WorkQueue();

  /** `currentUserId` returns the empty text while nobody is signed in. */
  constructor(
    storage: Storage,
    srcPath: string,
    readonly database: Database,
    readonly currentUserId: () => string,
  ) {
    this.#stored = storage.collection(`userRecords:${srcPath}`);
    database.run('CREATE TEMP TABLE userRecord (kind TEXT, id TEXT, json TEXT NOT NULL, PRIMARY KEY (kind, id))');
  }

  /** Rereads all records, including those that another tab has written since. */
  load(): Promise<void> {
    return this.#queue.run(async () => {
      const records = await this.#stored.values();
      if (!this.database.isOpen) return;
      this.database.run('DELETE FROM userRecord');
      for (const record of records) if (this.#isVisible(record.value)) this.#insert(record);
    });
  }

  /** Like `load`, for an open model whose lists have to follow. Without a kind, because another user has signed in. */
  async refresh(kind?: string): Promise<void> {
    await this.load();
    if (this.database.isOpen) this.#refreshed.emit(kind);
  }

  /** Calls back when the records of one kind were read anew. Returns the function that unsubscribes. */
  onRefreshed(kind: string, listener: (reason: RefreshReason) => void): () => void {
    return this.#refreshed.subscribe((changedKind) => {
      if (changedKind === undefined) listener('otherUser');
      else if (changedKind === kind) listener('otherTab');
    });
  }

  list<T>(kind: string): T[] {
    const texts = this.database.column<string>('SELECT json FROM userRecord WHERE kind = ? ORDER BY id', [kind]);
    return texts.map((text) => JSON.parse(text));
  }

  isMine(value: unknown): boolean {
    const { creatorId } = Object(value) as Owned;
    return !creatorId || creatorId === this.currentUserId();
  }

  /** `value` is anything that JSON can hold. */
  async put(kind: string, id: string, value: unknown): Promise<void> {
    await this.update(kind, id, () => value);
  }

  /**
   * Changes a record as it is stored now, which another tab may have written. Nothing is written if `apply` throws, or
   * if the record belongs to another user.
   */
  update<T>(kind: string, id: string, apply: (stored: T | undefined) => T): Promise<T> {
    return this.#queue.run(async () => {
      let value!: T;
      await this.#stored.update(`${kind}/${id}`, (stored) => {
        this.#requireMine(stored);
        value = apply(stored?.value as T | undefined);
        return { kind, id, value };
      });
      if (this.database.isOpen && this.#isVisible(value)) this.#insert({ kind, id, value });
      this.written.emit(kind);
      return value;
    });
  }

  /** Does nothing if the record no longer exists. Rejects if it belongs to another user. */
  delete(kind: string, id: string): Promise<void> {
    return this.#queue.run(async () => {
      await this.#stored.update(`${kind}/${id}`, (stored) => {
        this.#requireMine(stored);
        return undefined;
      });
      if (this.database.isOpen) this.database.run('DELETE FROM userRecord WHERE kind = ? AND id = ?', [kind, id]);
      this.written.emit(kind);
    });
  }

  #requireMine(stored: StoredRecord | undefined): void {
    if (!this.isMine(stored?.value)) throw new Error(modelTexts.itBelongsToAnotherUser);
  }

  /** Sharing shows a record to the other users who are signed in. */
  #isVisible(value: unknown): boolean {
    const { isShared, IsShared } = Object(value) as Owned;
    return this.isMine(value) || ((isShared ?? IsShared) === true && this.currentUserId() !== '');
  }

  #insert({ kind, id, value }: StoredRecord): void {
    this.database.run('INSERT OR REPLACE INTO userRecord VALUES (?, ?, ?)', [kind, id, JSON.stringify(value)]);
  }
}
