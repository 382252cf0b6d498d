import { isEnglish, localeTag } from '../../../pyxclientfx/core/locale';

const DAY_ALONE = /^\d{4}-\d{2}-\d{2}$/;

/** Whether a value names a calendar day without a time of day. */
export function isDayAlone(value: unknown): value is string {
  return typeof value === 'string' && DAY_ALONE.test(value);
}

/** Reads a value of the form data as a date, or returns null. A day alone is that day in every time zone. */
export function parseDate(value: unknown): Date | null {
  if (!(value instanceof Date) && typeof value !== 'string' && typeof value !== 'number') return null;
  const date = new Date(isDayAlone(value) ? `${value}T00:00` : value);
  return Number.isNaN(date.getTime()) ? null : date;
}

/** Returns a date's local day as the user's language writes it. In English that is "Wed Oct 05 2016". */
export function formatDate(date: Date): string {
  if (isEnglish()) return date.toDateString();
  return date.toLocaleDateString(localeTag(), { weekday: 'short', day: 'numeric', month: 'short', year: 'numeric' });
}
