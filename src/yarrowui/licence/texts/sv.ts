/*
 * Supplies the Swedish licence notice as a constant, covering the software, the stored data and
 * the agreement in that order.
 */
import type { LicenceText } from '../licenceDocument';

/**
 * The reader is addressed informally (“dina”, “ditt”), so new sentences should keep that form.
 */
export const sv: LicenceText = {
  title: 'Licensmeddelande',
  introduction: 'Den här texten är endast information. Den är inget licensavtal.',
  sections: [
    ['Om programvaran', 'Tessivane är en app för att visa och granska 3D-modeller av anläggningar och byggnader.'],
    [
      'Vad som sparas, och var',
      'Appen sparar dina modeller, dina inställningar och din inloggningsstatus på den här enheten. Webbläsarversionen sparar dem i webbläsarens lagring, sparar inget lösenord och skickar inte dessa data till någon server. Om du rensar webbplatsens data tas de bort.',
    ],
    ['Ditt avtal', 'Den som distribuerar appen ersätter det här meddelandet med sitt eget licensavtal.'],
  ],
};
