import { IdKind, idAt } from '../model/ids';
import type { OpenModel } from '../model/OpenModel';
import type { Property } from '../model/types';
import { withPlainBlanks } from '../properties/blanks';
import { formatPropertyValue } from '../properties/formatPropertyValue';
import { foldCase } from '../search/ignoreCase';
import { sql } from '../search/Sql';
import { ELEMENT_LABEL } from '../search/searchCriteria';
import { readStoredTime, type TimeKind } from '../search/storedTimes';
import { roundDigits } from '../units/values';
import type { Operator } from './parseCondition';

/** A value in the form in which it is sorted. Truth values are 0 and 1, and times are seconds since 1970. */
export type Key = string | number;

/** The different values of one class in ascending order, and for each the elements that have it. */
interface SortedValues {
  keys: Key[];
  elements: number[][];
}

/** All values of one property, read once, so that each condition costs only as much as the elements that it finds. */
export class PropertyValues {
  readonly #byClass = new Map<number, SortedValues>();
  #spellings: Map<string, string[]> | undefined;

  constructor(
    model: OpenModel,
    readonly property: Property,
    private readonly timeKind: TimeKind = 'clock',
  ) {
    const { elementClasses } = model;
    const groups = new Map<number, Map<Key, number[]>>();
    for (const [element, value] of readValues(model, property)) {
      const key = this.#keyOf(value);
      if (key === null) continue;
      const group = groups.get(elementClasses[element]) ?? new Map<Key, number[]>();
      groups.set(elementClasses[element], group);
      if (!group.get(key)?.push(element)) group.set(key, [element]);
    }
    for (const [classId, group] of groups) {
      const keys = [...group.keys()].sort(compareKeys);
      this.#byClass.set(classId, { keys, elements: keys.map((key) => group.get(key)!) });
    }
  }

  /** In ascending order. */
  keysOf(classId: number): readonly Key[] {
    return this.#byClass.get(classId)?.keys ?? [];
  }

  /** The elements of a class whose value passes all tests. A value of the wrong type passes none. */
  find(classId: number, tests: readonly { operator: Operator; value: string }[]): number[] {
    const { keys = [], elements = [] } = this.#byClass.get(classId) ?? {};
    let [from, to] = [0, keys.length];
    for (const { operator, value } of tests) {
      const bound = this.#keyOf(value);
      if (bound === null) return [];
      const limit = withoutLastDigits(bound);
      const below = countWhile(keys, (key) => withoutLastDigits(key) < limit);
      const upTo = countWhile(keys, (key) => withoutLastDigits(key) <= limit);
      if (!operator.startsWith('<')) from = Math.max(from, operator === '>' ? upTo : below);
      if (!operator.startsWith('>')) to = Math.min(to, operator === '<' ? below : upTo);
    }
    return elements.slice(from, Math.max(from, to)).flat();
  }

  /** Returns all texts that are shown like the given one, but for their case. */
  spellingsOf(text: string): string[] {
    const fold = (spelling: string) => foldCase(formatPropertyValue(this.property, spelling, null));
    if (!this.#spellings) {
      this.#spellings = new Map();
      for (const key of new Set([...this.#byClass.values()].flatMap(({ keys }) => keys))) {
        const folded = fold(String(key));
        if (!this.#spellings.get(folded)?.push(String(key))) this.#spellings.set(folded, [String(key)]);
      }
    }
    return this.#spellings.get(fold(text)) ?? [];
  }

  /** Returns null for the empty text, which counts as no value, and for a value of the wrong type. */
  #keyOf(value: string | number): Key | null {
    if (value === '') return null;
    if (this.property.type === 'string') return withPlainBlanks(String(value)) || null;
    const number = this.#numberOf(value);
    return Number.isNaN(number) ? null : number;
  }

  #numberOf(value: string | number): number {
    const { type } = this.property;
    const text = String(value);
    if (type === 'dateTime') return readStoredTime(text)?.[this.timeKind] ?? Number.NaN;
    return type === 'boolean' ? Number(/^(1|true)$/i.test(text)) : Number(value);
  }
}

/** The last digits of equal numbers can differ, also because some are lost on the way through SQLite's JSON. */
function withoutLastDigits(key: Key): Key {
  return typeof key === 'number' ? roundDigits(key) : key;
}

export function compareKeys(a: Key, b: Key): number {
  return a < b ? -1 : Number(a > b);
}

/** One JSON text crosses from SQLite much faster than a row for each element. */
function readValues(model: OpenModel, property: Property): Iterable<[element: number, value: string | number]> {
  if (property === ELEMENT_LABEL) return model.labels.entries();
  const { text, parameters } = sql`
    SELECT json_group_array(json_array(elementId - CAST(${idAt(IdKind.element, 0)} AS INTEGER), value))
    FROM propertyValue WHERE propertyId = ${property.id} AND value IS NOT NULL`;
  return JSON.parse(model.database.column<string>(text, parameters)[0]);
}

/** A binary search: the keys that pass the test must come first. */
export function countWhile<Entry extends Key>(keys: readonly Entry[], test: (key: Entry) => boolean): number {
  let [low, high] = [0, keys.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if (test(keys[middle])) low = middle + 1;
    else high = middle;
  }
  return low;
}
