import { toLicenceDocument } from './licenceDocument';
import en from './texts/en.md?raw';

/**
 * The app's licence agreement by language code, each a whole HTML document. `addLicenceLanguages` adds those that are
 * not English.
 */
export const eula_text: Record<string, string> = { en: toLicenceDocument('en', en) };

/** Returns the document of the exact language code, or the English one. */
export function getLicenceDocument(languageCode: string): string {
  return (Object.hasOwn(eula_text, languageCode) && eula_text[languageCode]) || eula_text.en;
}
