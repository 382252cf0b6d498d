/*
 * Holds the English wording of the notice as a title, an introduction and pairs of heading and
 * text. The typographic apostrophes, as in “browser’s”, need no escaping inside the single-quoted
 * strings.
 */
import type { LicenceText } from '../licenceDocument';

export const en: LicenceText = {
  title: 'Licence Notice',
  introduction: 'This text is for information only. It is not a licence agreement.',
  sections: [
    ['About the software', 'Tessivane is an app for viewing and reviewing 3D models of plants and buildings.'],
    [
      'What is stored, and where',
      'The app keeps your models, settings and sign-in state on this device. The browser version keeps them in the browser’s storage, stores no password and sends none of this data to a server. Clearing the site’s data removes it.',
    ],
    ['Your agreement', 'Whoever distributes this app replaces this notice with their own licence agreement.'],
  ],
};
