import { localeTag, withNormalWidth } from '../locale';

/** A year, a month, or a moment with its zone, as the properties show it or with a "T". */
const OTHER_ISO_FORMS = /^\d{4}(-\d\d)?$|^\d{4}-\d\d-\d\d[T ]\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:?\d\d)$/;
const DAY_LENGTH = 'yyyy-mm-dd'.length;
/** Three numbers, with the marks of any language between them, as in "2025年6月1日". */
const DAY = /^(\d+)[\s./년年-]+(\d+)[\s./월月-]+(\d+)[.일日]?/;
/** Such as "10:30", "1:05 pm", "klo 13.05", "오후 1:05" and "下午1:05". */
const TIME =
  /^[,T\s]*(?:klo\s*)?([ap]m|오전|오후|[上下]午|凌晨|清晨|早上|中午|晚上)?\s*(\d\d?)[:.]([0-5]\d)(?:[:.]([0-5]\d)(?:\.\d+)?)?\s*([ap]m)?$/i;
const AFTERNOON = /^(p|오후|下午|中午|晚上)/i;
/** Such as "1 June 2025", "June 1, 2025", "1 de junio de 2025" or "1 июня 2025 г.". */
const DAY_WITH_NAME =
  /^(?:(\d\d?)(?:er)?[.\s]+(?:de )?)?([^\d\s.,]{3,})[.\s]+(?:de )?(?:(\d\d?),?\s+)?(\d{4})(?: г\.)?/;
const MONTHS = Array.from({ length: 12 }, (_, month) => month);
/** Two digits from here on mean a year of the last century. */
const FIRST_YEAR_OF_1900 = 50;
const NOON = 12;

/**
 * Returns the date that a user typed, or null if the text is none. Its numbers are in the given order, which is that of
 * their language, or begin with a year of four digits. As in the model, a time without a zone is in universal time, so
 * that it means the same on every device.
 */
export function readTypedDate(text: string, languageOrder = orderOfLanguage()): Date | null {
  const plain = withNormalWidth(text).trim();
  if (OTHER_ISO_FORMS.test(plain)) {
    const day = plain.slice(0, DAY_LENGTH);
    return day === plain || readTypedDate(day) ? validDate(Date.parse(plain.replace(' ', 'T'))) : null;
  }
  const dated = plain.replace(DAY_WITH_NAME, withMonthNumber);
  const [day, ...numbers] = DAY.exec(dated) ?? [];
  const time = day === undefined ? null : readTime(dated.slice(day.length));
  if (time === null) return null;
  const order = /^\d{4}/.test(dated) ? ['year', 'month', 'day'] : languageOrder;
  return dateOf((part) => numbers[order.indexOf(part)], time);
}

function withMonthNumber(text: string, before: string | undefined, name: string, after: string, year: string): string {
  const isNamed = (month: number) =>
    [localeTag(), 'en'].some((language) => {
      const day = new Date(2000, month, 1).toLocaleDateString(language, { day: 'numeric', month: 'long' });
      return ` ${day}`.toLowerCase().includes(` ${name.toLowerCase()}`);
    });
  const month = MONTHS.findIndex(isNamed) + 1;
  return month > 0 ? `${year}-${month}-${before ?? after}` : text;
}

function orderOfLanguage(): string[] {
  const parts = new Intl.DateTimeFormat(localeTag()).formatToParts(new Date());
  return parts.map(({ type }) => type).filter((type) => type !== 'literal');
}

/** Returns milliseconds, or null if the text is neither a time nor empty. */
function readTime(text: string): number | null {
  if (text === '') return 0;
  const [isTime, before, hours, minutes, seconds = 0, half = before] = TIME.exec(text) ?? [];
  const hour = half ? (Number(hours) % NOON) + (AFTERNOON.test(half) ? NOON : 0) : Number(hours);
  return isTime && hour < 24 ? Date.UTC(1970, 0, 1, hour, Number(minutes), Number(seconds)) : null;
}

/** Returns null for days that don't exist, such as 31 June. */
function dateOf(partOf: (part: string) => string, time: number): Date | null {
  const [year, month, day] = [partOf('year'), Number(partOf('month')), Number(partOf('day'))];
  if (year.length !== 2 && year.length !== 4) return null;
  const century = year.length === 4 ? 0 : Number(year) < FIRST_YEAR_OF_1900 ? 2000 : 1900;
  const date = new Date(Date.UTC(century + Number(year), month - 1, day) + time);
  return date.getUTCMonth() === month - 1 && date.getUTCDate() === day ? date : null;
}

function validDate(time: number): Date | null {
  return Number.isNaN(time) ? null : new Date(time);
}
