import type { DataRecord } from '../../../src/forms/definitions';
import { isRecord, ROW_ID } from '../forms/rowIds';

/** What a user has done in a form: its data as they found it and as they left it. All rows have ids. */
export interface FieldChange {
  before: DataRecord;
  after: DataRecord;
}

/**
 * Makes a user's change on the data as others have left it meanwhile. Whatever the user has not touched stays as it is
 * there, at every depth. Of two values for the same field, the user's own holds. A row that one has deleted and the other
 * has changed stays.
 */
export function joinChange({ before, after }: FieldChange, present: DataRecord): DataRecord {
  return joinRecords(before, after, present);
}

/** Empty lists and records, and null, are no different from a missing value. */
export function isSame(a: unknown, b: unknown): boolean {
  if (!isObject(a) && !isObject(b)) return (a ?? null) === (b ?? null);
  if (!isObject(a ?? {}) || !isObject(b ?? {})) return false;
  const [first, second] = [a ?? {}, b ?? {}] as DataRecord[];
  return Object.keys({ ...first, ...second }).every((name) => isSame(first[name], second[name]));
}

function join(before: unknown, after: unknown, present: unknown): unknown {
  if (isSame(before, after)) return present;
  // A list that was never stored has the rows that the form began with.
  if (Array.isArray(after)) return joinRows(rowsIn(before), rowsIn(after), rowsIn(present ?? before));
  return isRecord(after) ? joinRecords(recordIn(before), after, recordIn(present)) : after;
}

function joinRecords(before: DataRecord, after: DataRecord, present: DataRecord): DataRecord {
  const names = Object.keys({ ...present, ...before, ...after });
  const joined = names.map((name) => [name, join(before[name], after[name], present[name])]);
  return Object.fromEntries(joined.filter(([, value]) => value !== undefined));
}

function joinRows(before: Rows, after: Rows, present: Rows): DataRecord[] {
  const kept = [...present].flatMap(([id, row]) => {
    const own = after.get(id);
    if (own) return [joinRecords(before.get(id) ?? {}, own, row)];
    return before.has(id) && isSame(before.get(id), row) ? [] : [row];
  });
  const added = [...after].filter(([id, row]) => !present.has(id) && !isSame(before.get(id), row));
  return [...kept, ...added.map(([, row]) => row)];
}

type Rows = Map<unknown, DataRecord>;

function rowsIn(value: unknown): Rows {
  return new Map((Array.isArray(value) ? value.filter(isRecord) : []).map((row) => [row[ROW_ID], row]));
}

function recordIn(value: unknown): DataRecord {
  return isRecord(value) ? value : {};
}

function isObject(value: unknown): value is object {
  return typeof value === 'object' && value !== null;
}
