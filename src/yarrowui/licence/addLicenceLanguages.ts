import { eula_text } from './eulaText';
import { toLicenceDocument } from './licenceDocument';

/** By language code. */
const WORDINGS: Record<string, string> = {};

/**
 * Adds the agreement in the other languages. They are long, so a page loads this module only once the app shows, and a
 * document is built when somebody reads it.
 */
export function addLicenceLanguages(): void {
  for (const [language, wording] of Object.entries(WORDINGS)) {
    let document = '';
    Object.defineProperty(eula_text, language, {
      enumerable: true,
      configurable: true,
      get: () => (document ||= toLicenceDocument(language, wording)),
    });
  }
}
