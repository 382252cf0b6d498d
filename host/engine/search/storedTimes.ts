import { type Sql, sql } from './Sql';

const ISO_TIME = /^(\d{4}-\d\d-\d\d)(?:[T ](\d\d:\d\d(?::\d\d)?)(?:[.,]\d+)?)?(?:(Z)|([+-])(\d\d):?(\d\d)?)?$/i;
const LENGTHS = { withSeconds: 'yyyy-mm-ddThh:mm:ss'.length, withMinutes: 'yyyy-mm-ddThh:mm'.length };
const SECONDS_PER_MINUTE = 60;
const MS_PER_SECOND = 1000;

/** How times are compared: by what their clocks show, as the properties do, or by when that was. */
export type TimeKind = 'clock' | 'moment';

/** A date or time as the model has it. */
interface StoredTime extends Record<TimeKind, number> {
  hasZone: boolean;
  hasTime: boolean;
}

/**
 * Reads a text in the model's form, in which a blank may stand for the "T". Both times are in seconds since 1970. A time
 * without a zone counts as universal time. Returns null for any other text.
 */
export function readStoredTime(text: string): StoredTime | null {
  const [, day, time, universal, sign, hours = 0, minutes = 0] = ISO_TIME.exec(text.trim()) ?? [];
  const date = new Date(`${day}T${time ?? '00:00'}Z`);
  // Some engines turn 31 June into 1 July.
  if (Number.isNaN(date.getTime()) || !date.toISOString().startsWith(day)) return null;
  const clock = date.getTime() / MS_PER_SECOND;
  const offset = (Number(hours) * 60 + Number(minutes)) * SECONDS_PER_MINUTE;
  const hasZone = Boolean(universal ?? sign);
  return { clock, moment: sign === '-' ? clock + offset : clock - offset, hasZone, hasTime: Boolean(time) };
}

/** The same numbers for a column of the database. */
export function timeColumn(column: Sql, kind: TimeKind): Sql {
  if (kind === 'moment') return sql`unixepoch(${column})`;
  const { withSeconds, withMinutes } = LENGTHS;
  return sql`coalesce(unixepoch(substr(${column}, 1, ${withSeconds})), unixepoch(substr(${column}, 1, ${withMinutes})))`;
}
