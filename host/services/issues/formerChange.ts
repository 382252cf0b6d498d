import type { DataRecord } from '../../../src/forms/definitions';
import { isRecord, ROW_ID, withRowIds } from '../forms/rowIds';
import type { FieldChange } from './joinChange';
import { isSample } from './sampleIssues';

/** Rows that were stored without an id are known by their position. */
const POSITION = /^\d+$/;

/**
 * Returns the change that an earlier version stored as the new values of the changed fields. How the user had found these
 * is not known. So the user's tables replace the rows of that time, and rows that others have added since stay.
 */
export function formerChange(issueId: string, fields: DataRecord, present: DataRecord): FieldChange {
  const before: DataRecord = {};
  for (const [name, value] of Object.entries(fields)) {
    const found = present[name];
    if (Array.isArray(found)) before[name] = formerRows(found);
    // The user has cleared the field. The samples had few fields, and opening their forms added the others as null.
    else if (value === null && !isSample(issueId)) before[name] = found;
  }
  return { before, after: withRowIds(fields) };
}

function formerRows(rows: unknown[]): DataRecord[] {
  const isFormer = (row: DataRecord) => POSITION.test(String(row[ROW_ID]));
  const former = ([name, value]: [string, unknown]) => [name, Array.isArray(value) ? formerRows(value) : value];
  return rows
    .filter(isRecord)
    .filter(isFormer)
    .map((row) => Object.fromEntries(Object.entries(row).map(former)));
}
