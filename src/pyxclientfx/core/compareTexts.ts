import { isEnglish, localeTag } from './locale';

/** Compares texts by their character codes, so that every host and every language sorts alike. */
export function compareTexts(a: string, b: string): number {
  return Number(a > b) - Number(a < b);
}

/** Compares names that the user reads as their language sorts them, which in English is by character codes. */
export function compareShownTexts(a: string, b: string): number {
  return isEnglish() ? compareTexts(a, b) : a.localeCompare(b, localeTag());
}
