import type { Database, SqlValue } from '../../model/Database';
import { globForLike } from '../../search/compareValue';
import { clashTexts } from '../strings';
import type { Catalog } from './Catalog';
import { Translation } from './Translation';
import { withTimeLimit } from './timeLimit';

export interface Binding {
  /** Without the colon. */
  name: string;
  value: string | number | boolean | null;
  isInt64?: boolean;
}

export interface Query {
  qxSql: string;
  /** A parameter without a binding is null. */
  bindings?: readonly Binding[] | null;
  /** The most rows to return; without it, all. With 0 the statement is only checked. */
  stepCount?: number;
  /** Values for quoted placeholders: `{ user: 'ada' }` binds `'@user'`. */
  placeholders?: Record<string, string>;
}

/** Runs a statement of the scripts' dialect. It cannot change the database, all values are bound, and its time is limited. */
export function runQxSql(database: Database, catalog: Catalog, query: Query): { names: string[]; rows: SqlValue[][] } {
  const parameters: Record<string, SqlValue> = {};
  const replacements = new Map<string, string>();
  for (const { name, value, isInt64 } of query.bindings ?? []) {
    parameters[`:${name}`] = isInt64 ? wholeNumberText(value) : typeof value === 'boolean' ? Number(value) : value;
    // The library binds no whole number above 32 bits.
    if (isInt64) replacements.set(`:${name}`, `CAST(:${name} AS INTEGER)`);
    // SQLite's own LIKE is faster, but takes "Ü" and "ü" for two letters.
    if (typeof value === 'string' && /\P{ASCII}/u.test(value)) {
      parameters[`$${name}`] = globForLike(value);
      replacements.set(`LIKE :${name}`, `GLOB $${name}`);
    }
  }
  for (const [name, value] of Object.entries(query.placeholders ?? {})) {
    parameters[`@${name}`] = value;
    replacements.set(`'@${name}'`, `@${name}`);
  }
  const sql = Translation.toSql(query.qxSql, catalog, replacements);
  return withTimeLimit(database, () => database.read(sql, parameters, query.stepCount));
}

function wholeNumberText(value: Binding['value']): string | null {
  if (value === null) return null;
  const isWhole = typeof value === 'string' ? /^(-?\d+|0x[\da-f]+)$/i.test(value) : Number.isSafeInteger(value);
  if (!isWhole) throw new Error(clashTexts.needsWholeNumber);
  return BigInt(value).toString();
}
