import { WorkQueue } from '../../bridge/WorkQueue';
import { modelTexts } from './strings';
import type { Owned, UserRecords } from './UserRecords';

/** The records of one kind in one model. Its operations run in the order in which they are called. */
export class RecordList<Item extends Owned & { guid: string }> {
  readonly #queue = new WorkQueue();

  constructor(
    readonly records: UserRecords,
    readonly kind: string,
  ) {}

  /** The user's own items, and those that other users share. */
  list(): Promise<Item[]> {
    return this.#queue.run(() => this.#read());
  }

  find(guid: string): Promise<Item | undefined> {
    return this.#queue.run(() => this.peek(guid));
  }

  /** Like `find`, without waiting for writes that are under way. */
  peek(guid: string): Item | undefined {
    return this.#read().find((item) => item.guid === guid);
  }

  /** Whether the user may change the item. */
  isMine(item: Item): boolean {
    return this.records.isMine(item);
  }

  /** Stores a new item, which belongs to the current user unless another is given. */
  add(item: Item, userId = this.records.currentUserId()): Promise<void> {
    const creatorId = userId || undefined;
    return this.#queue.run(() => this.records.put(this.kind, item.guid, { ...item, creatorId }));
  }

  /**
   * Changes an item as it is stored now, with no other operation in between. Rejects if it no longer exists, also if
   * another tab has deleted it, or if it belongs to another user.
   */
  change(guid: string, changed: (item: Item) => Item): Promise<Item> {
    return this.#queue.run(() =>
      this.records.update<Item>(this.kind, guid, (stored) => {
        if (!stored) throw new Error(modelTexts.itNoLongerExists);
        return changed(stored);
      }),
    );
  }

  /** Rejects if the item belongs to another user. */
  delete(guid: string): Promise<void> {
    return this.#queue.run(() => this.records.delete(this.kind, guid));
  }

  /** A write may outlast the model. */
  #read(): Item[] {
    return this.records.database.isOpen ? this.records.list<Item>(this.kind) : [];
  }
}
