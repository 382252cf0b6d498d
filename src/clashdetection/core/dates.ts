import { DateFormat } from '../../pyxclientfx/core/enums';
import { uiContext } from '../../yarrowui/core/uiContext';

const TIME_WITHOUT_ZONE = /[T ]\d\d:[\d:.]+$/;

/** Reads a date and time of the clash results store, or returns null. A text that names no time zone is in UTC. */
export function parseUtc(text: string): Date | null {
  const date = new Date(TIME_WITHOUT_ZONE.test(text) ? `${text.replace(' ', 'T')}Z` : text);
  return Number.isNaN(date.getTime()) ? null : date;
}

/** Formats a stored date and time for the user's locale and time zone. An unreadable one gives an empty text. */
export function getDateTimeAsString(stored: string): string {
  const date = parseUtc(stored);
  return date ? uiContext().FormatLocalizedDate(date.toISOString(), DateFormat.Short) : '';
}
