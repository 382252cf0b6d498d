/*
 * Holds the German wording of the notice as plain data without markup. Its three sections cover
 * the software, what is stored and where, and the distributor's own agreement, and each puts the
 * heading before the text.
 */
import type { LicenceText } from '../licenceDocument';

export const de: LicenceText = {
  title: 'Lizenzhinweis',
  introduction: 'Dieser Text dient nur der Information. Er ist kein Lizenzvertrag.',
  sections: [
    ['Über die Software', 'Tessivane ist eine App zum Betrachten und Prüfen von 3D-Modellen von Anlagen und Gebäuden.'],
    [
      'Was wo gespeichert wird',
      'Die App speichert Ihre Modelle, Ihre Einstellungen und Ihren Anmeldestatus auf diesem Gerät. Die Browserversion legt sie im Speicher des Browsers ab, speichert kein Passwort und sendet diese Daten an keinen Server. Wenn Sie die Websitedaten löschen, werden sie entfernt.',
    ],
    ['Ihr Vertrag', 'Wer diese App vertreibt, ersetzt diesen Hinweis durch den eigenen Lizenzvertrag.'],
  ],
};
