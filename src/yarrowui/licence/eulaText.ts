import { toLicenceDocument } from './licenceDocument';
import { cs } from './texts/cs';
import { de } from './texts/de';
import { en } from './texts/en';
import { es } from './texts/es';
import { fi } from './texts/fi';
import { fr } from './texts/fr';
import { it } from './texts/it';
import { nl } from './texts/nl';
import { pl } from './texts/pl';
import { pt } from './texts/pt';
import { sv } from './texts/sv';
import { tr } from './texts/tr';
import { zhCn } from './texts/zhCn';

const TEXTS = { cs, nl, en, fi, fr, de, it, pl, pt, 'zh-cn': zhCn, es, sv, tr };

/** The app's licence document by language code. Whoever ships the app puts their own agreement into `texts/`. */
export const eula_text: Record<string, string> = Object.fromEntries(
  Object.entries(TEXTS).map(([language, text]) => [language, toLicenceDocument(language, text)]),
);

/** Returns the document of the exact language code, or the English one. */
export function getLicenceDocument(languageCode: string): string {
  return (Object.hasOwn(eula_text, languageCode) && eula_text[languageCode]) || eula_text.en;
}
