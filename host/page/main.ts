import { language, languageCode, setLanguage } from '../language/language';
import { loadTranslation } from '../language/translations';
import { readStored } from './stored';

// The app's modules read their texts when they are imported, so the language comes first.
const code = languageCode(readStored('Vantrel.Tessivane', 'Language.Code'), navigator.language);

loadTranslation(code)
  .catch(() => console.warn(`The texts for "${code}" could not be loaded. The app starts in English.`))
  .then((translation) => {
    setLanguage(code, navigator.language, translation ?? undefined);
    document.documentElement.lang = language.textCode;
    Object.assign(document.getElementById('splash')?.dataset ?? {}, translation?.['Host.Splash']);
    return import('./start');
  });
