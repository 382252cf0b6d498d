import { language } from '../language/language';

const DATE_STYLES = [undefined, 'short', 'medium', 'long'] as const;
/** The longer style adds the seconds. Times are the user's own, so none names a zone. */
const TIME_STYLES = [undefined, 'short', 'medium'] as const;

/** Creating a formatter takes far longer than using it, and a table formats a date for every row. */
const formatters = new Map<string, Intl.DateTimeFormat>();

/** Formats a date and time in the user's language. Style 0 omits the date or the time; invalid input gives no text. */
export function formatDate(dateTime: string, dateFormat: number, timeFormat: number): string {
  const isDateAlone = /^\d{4}-\d{2}-\d{2}$/.test(dateTime);
  const date = new Date(isDateAlone ? `${dateTime}T00:00` : dateTime);
  const dateStyle = DATE_STYLES[dateFormat];
  const timeStyle = TIME_STYLES[timeFormat];
  if (Number.isNaN(date.getTime()) || !(dateStyle || timeStyle)) return '';
  const key = `${dateStyle} ${timeStyle}`;
  const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(language.locale, { dateStyle, timeStyle });
  formatters.set(key, formatter);
  return formatter.format(date);
}
