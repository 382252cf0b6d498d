const TIME = String.raw`(?:[T ,]+(\d{1,2}:\d{2}(?::\d{2}(?:\.\d+)?)?)\s*(Z|[+-]\d{2}:?\d{2})?)?`;
/** As the standard has it, also without the hyphens. */
const YEAR_FIRST = new RegExp(String.raw`^(\d{4})[-/.]?(\d{2})[-/.]?(\d{2})${TIME}$`);
const YEAR_LAST = new RegExp(String.raw`^(\d{1,2})([./-])(\d{1,2})\2(\d{4})${TIME}$`);

/**
 * Returns the milliseconds since 1970 of a file's time stamp, or undefined if it is none. With points between its
 * numbers, a date begins with the day. With strokes it may begin with either, so that "03/05/2024" says nothing.
 */
export function readTimeStamp(text: string): number | undefined {
  const stamp = text.trim().replace(/T(\d{2})(\d{2})(\d{2})/, 'T$1:$2:$3');
  const [, year, month, day, ...time] = YEAR_FIRST.exec(stamp) ?? [];
  if (year) return toTime(year, month, day, time);
  const [, first, sign, second, lastYear, ...lastTime] = YEAR_LAST.exec(stamp) ?? [];
  if (!lastYear) return /[a-z]{3}/i.test(stamp) ? Date.parse(stamp) || undefined : undefined;
  const isDayFirst = sign === '.' || Number(first) > 12 || first === second;
  if (!isDayFirst && Number(second) <= 12) return undefined;
  return isDayFirst ? toTime(lastYear, second, first, lastTime) : toTime(lastYear, first, second, lastTime);
}

function toTime(year: string, month: string, day: string, [time = '00:00', zone = '']: string[]): number | undefined {
  const [date, clock] = [[year, month.padStart(2, '0'), day.padStart(2, '0')].join('-'), time.padStart(5, '0')];
  // JavaScript would take the 31st of April for the first of May.
  const isReal = new Date(`${date}T00:00Z`).getUTCDate() === Number(day);
  return isReal ? Date.parse(`${date}T${clock}${zone}`) || undefined : undefined;
}
