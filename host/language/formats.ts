import { language } from './language';

/** Sorts names as the user's language does, and "Pump 2" before "Pump 10". */
export const compareNames = new Intl.Collator(language.locale, { numeric: true }).compare;

const counts = new Intl.NumberFormat(language.locale);

/** Writes a whole number with the separators of the user's language. */
export function formatCount(count: number): string {
  return counts.format(count);
}
