import { compareTexts } from '../../pyxclientfx/core/compareTexts';
import { localeTag } from '../../pyxclientfx/core/locale';
import { uiContext } from '../core/uiContext';

type Comparison = (a: string, b: string) => number;

const IGNORE_CASE_AND_ACCENTS = { sensitivity: 'base' } as const;

/** Whether the script engine can compare texts regardless of case and accents. */
export function HaveFullLocaleCompare(): boolean {
  return comparesEqual(() => 'a'.localeCompare('A', undefined, IGNORE_CASE_AND_ACCENTS));
}

/** Whether the script engine has a locale comparison at all. */
export function HavePartialLocaleCompare(): boolean {
  return comparesEqual(() => 'a'.localeCompare('A'.toLowerCase()));
}

function comparesEqual(compare: () => number): boolean {
  try {
    return compare() === 0;
  } catch {
    return false;
  }
}

/** Sorts records in place by a text field, ignoring case. A record without the field sorts as an empty text. */
export function SortArrayByStringField<Item>(list: Item[], field: keyof Item): void {
  const compare = chooseComparison();
  list.sort((a, b) => compare(String(a[field] ?? ''), String(b[field] ?? '')));
}

function chooseComparison(): Comparison {
  if (HaveFullLocaleCompare()) {
    // One collator for the whole sort: `localeCompare` with options would build one for each pair.
    const compare: Comparison =
      typeof Intl === 'undefined'
        ? (a, b) => a.localeCompare(b, localeTag(), IGNORE_CASE_AND_ACCENTS)
        : new Intl.Collator(localeTag(), IGNORE_CASE_AND_ACCENTS).compare;
    return uiContext().IsAndroidPlatform() ? inLowerCase(compare) : compare;
  }
  if (HavePartialLocaleCompare()) return inLowerCase((a, b) => a.localeCompare(b, localeTag()));
  return inLowerCase(compareTexts);
}

function inLowerCase(compare: Comparison): Comparison {
  return (a, b) => compare(a.toLowerCase(), b.toLowerCase());
}

/** The tables of the two `ArrayToMap…` functions have no inherited members, so any text is a safe key. */
export function ArrayToMapOfBools(list: readonly (string | number)[]): Record<string, true | undefined> {
  const table = Object.create(null);
  for (const element of list) table[element] = true;
  return table;
}

/** Leaves out records whose key is missing, empty or 0. Of records with the same key, the last one stays. */
export function ArrayToMapOfObjects<Item>(
  list: readonly Item[],
  keyField: keyof Item,
): Record<string, Item | undefined> {
  const table = Object.create(null);
  for (const item of list) if (item[keyField]) table[String(item[keyField])] = item;
  return table;
}

/** Returns the value at a member path such as "owners[0].name", or undefined. An empty path returns the record. */
export function ExtractItemMemberByFilterField(record: unknown, path?: string | null): unknown {
  return createMemberReader(path)(record);
}

/** Like `ExtractItemMemberByFilterField`, for many records: the path is parsed once. */
export function createMemberReader(path?: string | null): (record: unknown) => unknown {
  const names = path
    ? path
        .replace(/\[(\w+)\]/g, '.$1')
        .replace(/^\./, '')
        .split('.')
    : [];
  return (record) => {
    let value = record;
    for (const name of names) {
      if (typeof value !== 'object' || value === null) return undefined;
      value = (value as Record<string, unknown>)[name];
    }
    return value;
  };
}
