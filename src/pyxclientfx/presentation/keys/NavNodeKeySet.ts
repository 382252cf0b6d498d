import { type NavNodeKey, NavNodeType } from './NavNodeKey';

/**
 * A set of node keys in insertion order. Keys that identify the same thing are one entry, whichever view they come from
 * and whatever other fields they have; the first one added is kept.
 */
export class NavNodeKeySet {
  /** The records by their text form. */
  private m_dictionary: Map<string, NavNodeKey>;

  constructor() {
    this.m_dictionary = new Map();
  }

  private get m_size(): number {
    return this.m_dictionary.size;
  }

  get Size(): number {
    return this.m_size;
  }

  get IsEmpty(): boolean {
    return this.m_size === 0;
  }

  /** Returns a string that is equal for all keys that identify the same thing. */
  public ToString(key: NavNodeKey): string {
    return identifyingValues(key).map(toText).join(':');
  }

  Add(key: NavNodeKey): void {
    const text = this.ToString(key);
    if (!this.m_dictionary.has(text)) this.m_dictionary.set(text, key);
  }

  Remove(key: NavNodeKey): void {
    this.m_dictionary.delete(this.ToString(key));
  }

  Contains(key: NavNodeKey): boolean {
    return this.m_dictionary.has(this.ToString(key));
  }

  Clear(): void {
    this.m_dictionary.clear();
  }

  /** Replaces the content. */
  InitFromArray(keys: readonly NavNodeKey[]): void {
    this.Clear();
    for (const key of keys) this.Add(key);
  }

  /** Replaces the content with that of another set. */
  InitFromSet(other: NavNodeKeySet): void {
    this.InitFromArray(other.AsArray());
  }

  /** Returns a new array; the keys in it are not copied. */
  AsArray(): NavNodeKey[] {
    return [...this.m_dictionary.values()];
  }
}

/** An element is the same wherever it is shown; a grouping node belongs to its place in one hierarchy. */
function identifyingValues(key: NavNodeKey): unknown[] {
  const { Type, NodeId, QxClassId } = key;
  switch (Type) {
    case NavNodeType.QxInstanceNode:
      return [Type, QxClassId, key.QxInstanceId];
    case NavNodeType.QxClassGroupingNode:
      return [NodeId, Type, QxClassId];
    case NavNodeType.QxPropertyGroupingNode:
      return [NodeId, Type, QxClassId, key.PropertyName, key.RangeIndex, key.GroupingValue];
    default:
      return [NodeId, Type, key.DisplayLabel];
  }
}

/** A number and a string with the same digits give the same text. Grouped values may be arrays or objects. */
function toText(value: unknown): string {
  return typeof value === 'object' ? JSON.stringify(value) : String(value);
}
