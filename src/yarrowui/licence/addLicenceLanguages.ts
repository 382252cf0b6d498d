import { eula_text } from './eulaText';
import { toLicenceDocument } from './licenceDocument';
import cs from './texts/cs.md?raw';
import de from './texts/de.md?raw';
import es from './texts/es.md?raw';
import fi from './texts/fi.md?raw';
import fr from './texts/fr.md?raw';
import it from './texts/it.md?raw';
import nl from './texts/nl.md?raw';
import pl from './texts/pl.md?raw';
import pt from './texts/pt.md?raw';
import sv from './texts/sv.md?raw';
import tr from './texts/tr.md?raw';
import zhCn from './texts/zh-cn.md?raw';

const WORDINGS = { cs, nl, fi, fr, de, it, pl, pt, 'zh-cn': zhCn, es, sv, tr };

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
