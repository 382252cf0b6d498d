import { WorkQueue } from '../../bridge/WorkQueue';
import type { UserRecords } from '../model/UserRecords';
import { GroupTree, type GroupTreeData } from './GroupTree';

/** Of the record that holds the groups. */
export const KIND = 'groups';
const RECORD_ID = 'tree';

/**
 * Keeps the groups of one model. They are one record, so that a change of many entries is written whole or not at all.
 * Reads and changes run in the order in which they are called.
 */
export class GroupStore {
  #tree: GroupTree;
  readonly #queue = new WorkQueue();

  /** @param createInitial makes the groups that the model has until the first change */
  constructor(
    readonly records: UserRecords,
    createInitial: () => GroupTree,
  ) {
    this.#tree = this.#readStored() ?? createInitial();
  }

  /** Takes over the groups as another tab has left them. */
  reload(): Promise<void> {
    return this.read((tree) => {
      this.#tree = this.#readStored() ?? tree;
    });
  }

  /** As last written. A change replaces the whole tree, so a reader may keep this one. */
  get tree(): GroupTree {
    return this.#tree;
  }

  read<T>(query: (tree: GroupTree) => T | Promise<T>): Promise<T> {
    return this.#queue.run(() => query(this.#tree));
  }

  /** Edits the stored tree, so that another tab's changes are kept. The edit takes effect only after it was written. */
  change<T>(edit: (tree: GroupTree) => T): Promise<T> {
    return this.read(async ({ data }) => {
      let result!: T;
      const written = await this.records.update<GroupTreeData>(KIND, RECORD_ID, (stored) => {
        const draft = new GroupTree(stored ?? structuredClone(data));
        result = edit(draft);
        return draft.data;
      });
      this.#tree = new GroupTree(written);
      return result;
    });
  }

  #readStored(): GroupTree | undefined {
    const [stored] = this.records.database.isOpen ? this.records.list<GroupTreeData>(KIND) : [];
    return stored && new GroupTree(stored);
  }
}
