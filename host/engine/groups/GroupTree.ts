import { sprintf } from 'sprintf-js';
import type { GroupingProperty, GroupType } from '../../../src/app/groups/messages';
import { IdKind, idAt } from '../model/ids';
import type { Id } from '../model/types';
import { groupTexts } from './strings';

export type EntryType = 'folder' | GroupType;

/** A folder or a group. */
export interface Entry {
  id: Id;
  type: EntryType;
  label: string;
  /** The content of a folder, or the subgroups of a manual group in their order. */
  children: Entry[];
  /** Only a manual group has elements. */
  elements: Id[];
  /** Only a generated group has properties, the top level first. */
  properties: GroupingProperty[];
}

export interface GroupTreeData {
  root: Entry;
  /** The ids of deleted entries are never used again. */
  usedIds: number;
}

export const GROUP_TYPES: readonly EntryType[] = ['manualUDG', 'generatedUDG'];

/** The folders and groups of one model. An operation throws if it names a missing entry, or one of the wrong type. */
export class GroupTree {
  constructor(readonly data: GroupTreeData = { root: createEntry(0, 'folder', 'Groups'), usedIds: 1 }) {}

  get root(): Entry {
    return this.data.root;
  }

  /** Each entry comes before its children. */
  get entries(): Entry[] {
    return withDescendants(this.root);
  }

  find(id: unknown): Entry | undefined {
    return this.entries.find((entry) => entry.id === String(id));
  }

  require(id: unknown, ...types: readonly EntryType[]): Entry {
    const entry = this.find(id);
    if (!entry) throw new Error(groupTexts.groupIsGone);
    if (!types.includes(entry.type)) throw new Error(`This cannot be done with a ${entry.type}`);
    return entry;
  }

  /** The list that holds the entry. */
  siblingsOf(entry: Entry): Entry[] {
    const parent = this.entries.find(({ children }) => children.includes(entry));
    if (!parent) throw new Error('This cannot be done with the root folder');
    return parent.children;
  }

  add(parent: Entry, type: EntryType, label: string): Entry {
    const entry = createEntry(this.data.usedIds++, type, label);
    parent.children.push(entry);
    return entry;
  }

  delete(entry: Entry): void {
    const siblings = this.siblingsOf(entry);
    siblings.splice(siblings.indexOf(entry), 1);
  }

  /** Puts a copy of the entry and its content right after it. */
  copy(entry: Entry): void {
    const siblings = this.siblingsOf(entry);
    const copy = structuredClone(entry);
    for (const copied of withDescendants(copy)) copied.id = idAt(IdKind.group, this.data.usedIds++);
    copy.label = sprintf(groupTexts.copyName, entry.label);
    for (let n = 2; siblings.some(({ label }) => label === copy.label); n++)
      copy.label = sprintf(groupTexts.numberedCopyName, entry.label, n);
    siblings.splice(siblings.indexOf(entry) + 1, 0, copy);
  }

  /** Moves the entry by one place, unless it is at that end of its list. */
  move(entry: Entry, step: 1 | -1): void {
    const siblings = this.siblingsOf(entry);
    const index = siblings.indexOf(entry);
    if (siblings[index + step]) [siblings[index], siblings[index + step]] = [siblings[index + step], entry];
  }
}

export function withDescendants(entry: Entry): Entry[] {
  return [entry, ...entry.children.flatMap(withDescendants)];
}

function createEntry(serial: number, type: EntryType, label: string): Entry {
  return { id: idAt(IdKind.group, serial), type, label, children: [], elements: [], properties: [] };
}
