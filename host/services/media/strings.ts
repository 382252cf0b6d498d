/*
 * Titles of the dialogs shown when attaching or listing media fails.
 */
import { hostTexts } from '../../language/texts';

export const mediaTexts = hostTexts('Host.Media', {
  fileCouldNotBeAttached: 'The file could not be attached',
  attachmentsCouldNotBeRead: 'The attachments could not be read',
});
