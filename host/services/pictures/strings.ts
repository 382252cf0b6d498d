/*
 * Holds the display texts for adding, drawing on and attaching pictures, registered under
 * 'Host.Pictures'.
 */
import { hostTexts } from '../../language/texts';

export const pictureTexts = hostTexts('Host.Pictures', {
  attachmentIsMissing: 'An attachment is missing.',
  drawPrompt: 'Drag to draw on the picture',
  photoCouldNotBeAdded: 'The photo could not be added',
  screenshotFile: 'Screenshot',
});
