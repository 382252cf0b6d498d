/*
 * Supplies the Italian licence notice as a constant whose sections run from the software, through
 * stored data, to the contract.
 */
import type { LicenceText } from '../licenceDocument';

/**
 * Keep the typographic apostrophe in words such as “un’app”: a straight one would close the
 * single-quoted literal.
 */
export const it: LicenceText = {
  title: 'Avviso di licenza',
  introduction: 'Questo testo ha solo scopo informativo. Non è un contratto di licenza.',
  sections: [
    [
      'Informazioni sul software',
      'Tessivane è un’app per visualizzare e revisionare modelli 3D di impianti ed edifici.',
    ],
    [
      'Cosa viene salvato, e dove',
      'L’app conserva i modelli, le impostazioni e lo stato di accesso su questo dispositivo. La versione per browser li conserva nella memoria del browser, non salva alcuna password e non invia questi dati a nessun server. Cancellando i dati del sito vengono rimossi.',
    ],
    ['Il contratto', 'Chi distribuisce questa app sostituisce questo avviso con il proprio contratto di licenza.'],
  ],
};
