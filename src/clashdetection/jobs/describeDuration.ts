import { sprintf } from 'sprintf-js';
import { l10n } from '../core/l10n';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

/** A unit takes over shortly before a whole one is reached, so an estimate never reads "59 minutes". */
const UNITS = [
  { from: 22 * HOUR_MS, size: DAY_MS, one: 'TEXT_OneDay', many: 'FORMAT_Days' },
  { from: 45 * MINUTE_MS, size: HOUR_MS, one: 'TEXT_OneHour', many: 'FORMAT_Hours' },
  { from: 45_000, size: MINUTE_MS, one: 'TEXT_OneMinute', many: 'FORMAT_Minutes' },
] as const;

/** Formats an estimate, such as "a few seconds" or "3 minutes". */
export function describeDuration(milliseconds: number): string {
  const unit = UNITS.find(({ from }) => milliseconds >= from);
  if (!unit) return l10n.TEXT_FewSeconds;
  const count = Math.round(milliseconds / unit.size);
  return count === 1 ? l10n[unit.one] : sprintf(l10n[unit.many], count);
}
