import { WorkQueue } from '../../bridge/WorkQueue';
import type { UserRecords } from './UserRecords';

/** The user's records of one kind in one model. Its operations run in the order in which they are called. */
export class RecordList<Item extends { guid: string }> {
  readonly #queue = new WorkQueue();

  constructor(
    readonly records: UserRecords,
    readonly kind: string,
  ) {}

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

  put(item: Item): Promise<void> {
    return this.#queue.run(() => this.records.put(this.kind, item.guid, item));
  }

  /** Replaces an item with a changed one, with no other operation in between. Rejects if the item does not exist. */
  change(guid: string, changed: (item: Item) => Item): Promise<Item> {
    return this.#queue.run(async () => {
      const former = this.peek(guid);
      if (!former) throw new Error('It no longer exists.');
      const item = changed(former);
      await this.records.put(this.kind, guid, item);
      return item;
    });
  }

  delete(guid: string): Promise<void> {
    return this.#queue.run(() => this.records.delete(this.kind, guid));
  }

  /** A write may outlast the model. */
  #read(): Item[] {
    return this.records.database.isOpen ? this.records.list<Item>(this.kind) : [];
  }
}
