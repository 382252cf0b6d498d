const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

/** A unit takes over shortly before a whole one is reached, so an estimate never reads "59 minutes". */
const UNITS = [
  { from: 22 * HOUR_MS, size: DAY_MS, one: 'a day', many: 'days' },
  { from: 45 * MINUTE_MS, size: HOUR_MS, one: 'an hour', many: 'hours' },
  { from: 45_000, size: MINUTE_MS, one: 'a minute', many: 'minutes' },
];

/** Formats an estimate in English, such as "a few seconds" or "3 minutes". */
export function describeDuration(milliseconds: number): string {
  const unit = UNITS.find(({ from }) => milliseconds >= from);
  if (!unit) return 'a few seconds';
  const count = Math.round(milliseconds / unit.size);
  return count === 1 ? unit.one : `${count} ${unit.many}`;
}
