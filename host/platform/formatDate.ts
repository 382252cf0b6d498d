import { language } from '../language/language';

const DATE_STYLES = [undefined, 'short', 'medium', 'long'] as const;
/** The longer style adds the seconds. Times are the user's own, so none names a zone. */
const TIME_STYLES = [undefined, 'short', 'medium'] as const;

/** A date, perhaps with a time, but without a zone. */
const CLOCK_READING = /^\d{4}-\d\d-\d\d(T\d\d:\d\d(:\d\d(\.\d+)?)?)?$/;

/** Creating a formatter takes far longer than using it, and a table formats a date for every row. */
const formatters = new Map<string, Intl.DateTimeFormat>();

/**
 * Formats a date and time in the user's language. Style 0 omits the date or the time; invalid input gives no text. A text
 * without a zone keeps its hour, also if clocks skip that hour where the user is.
 */
export function formatDate(dateTime: string, dateFormat: number, timeFormat: number): string {
  const timeZone = CLOCK_READING.test(dateTime) ? 'UTC' : undefined;
  const date = new Date(timeZone && dateTime.includes('T') ? `${dateTime}Z` : dateTime);
  const dateStyle = DATE_STYLES[dateFormat];
  const timeStyle = TIME_STYLES[timeFormat];
  if (Number.isNaN(date.getTime()) || !(dateStyle || timeStyle)) return '';
  const key = `${dateStyle} ${timeStyle} ${timeZone}`;
  const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(language.locale, { dateStyle, timeStyle, timeZone });
  formatters.set(key, formatter);
  return formatter.format(date);
}
