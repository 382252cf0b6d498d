const DAY = /^\d{4}-\d\d-\d\d/;
const DAY_ALONE = /^\d{4}-\d\d-\d\d$/;
/** The offset from UTC at the end of an instant. */
const ZONE = /T.*(Z|[+-]\d\d:?\d\d)$/i;
const MIDNIGHT = 'T00:00:00';

/**
 * Returns the day that a date text means on this device, or undefined if it means none. A day is its midnight without a
 * time zone, such as "2026-10-05T00:00:00", which every device reads as the same day.
 */
export function readDay(text: string): string | undefined {
  const date = new Date(DAY_ALONE.test(text) ? text + MIDNIGHT : text);
  if (!DAY.test(text) || Number.isNaN(date.getTime())) return undefined;
  const day = dayOf(date);
  // Dates such as February 30 are read as a day of the next month.
  return ZONE.test(text) || day.startsWith(text.slice(0, 10)) ? day : undefined;
}

export function dayFromToday(days: number): string {
  const date = new Date();
  date.setDate(date.getDate() + days);
  return dayOf(date);
}

function dayOf(date: Date): string {
  const [month, day] = [date.getMonth() + 1, date.getDate()].map((part) => String(part).padStart(2, '0'));
  return `${String(date.getFullYear()).padStart(4, '0')}-${month}-${day}${MIDNIGHT}`;
}
