import { translations } from '../assets/strings/translations';
import type { Stores } from './Stores';

/** Chinese is written in traditional characters in these regions. */
const TRADITIONAL_CHINESE = /-(hant|tw|hk|mo)\b/;

/**
 * Chooses the language of this run: the stored one, or else the device's. Texts that its translation lacks stay
 * English. Call it before the scripts ask for their texts.
 */
export function applyLanguage(stores: Stores, deviceLanguage: string): void {
  const stored = stores.getLocal('Vantrel.Tessivane', 'Language.Code');
  stores.language = typeof stored === 'string' && stored ? stored : toLanguageCode(deviceLanguage);
  for (const [namespace, texts] of Object.entries(translations.get(stores.language) ?? {})) {
    stores.strings = { ...stores.strings, [namespace]: { ...stores.strings[namespace], ...texts } };
  }
}

/** Turns a tag such as "de-AT" into the code that the scripts use. */
function toLanguageCode(tag: string): string {
  const [language] = tag.toLowerCase().split('-');
  if (language !== 'zh') return language;
  return TRADITIONAL_CHINESE.test(tag.toLowerCase()) ? 'zh-tw' : 'zh-cn';
}
