import type { UserRecords } from '../model/UserRecords';
import { GroupTree, type GroupTreeData } from './GroupTree';

const KIND = 'groups';
const RECORD_ID = 'tree';

/**
 * Keeps the groups of one model. They are one record, so that a change of many entries is written whole or not at all.
 * Reads and changes run in the order in which they are called.
 */
export class GroupStore {
  #tree: GroupTree;
  #last: Promise<unknown> = Promise.resolve();

  /** @param createInitial makes the groups that the model has until the first change */
  constructor(
    readonly records: UserRecords,
    createInitial: () => GroupTree,
  ) {
    const [stored] = records.list<GroupTreeData>(KIND);
    this.#tree = stored ? new GroupTree(stored) : createInitial();
  }

  /** As last written. A change replaces the whole tree, so a reader may keep this one. */
  get tree(): GroupTree {
    return this.#tree;
  }

  read<T>(query: (tree: GroupTree) => T | Promise<T>): Promise<T> {
    const result = this.#last.then(() => query(this.#tree));
    this.#last = result.catch(() => {});
    return result;
  }

  /** Edits a copy, which takes effect only after it was written. */
  change<T>(edit: (tree: GroupTree) => T): Promise<T> {
    return this.read(async ({ data }) => {
      const draft = new GroupTree(structuredClone(data));
      const result = edit(draft);
      await this.records.put(KIND, RECORD_ID, draft.data);
      this.#tree = draft;
      return result;
    });
  }
}
