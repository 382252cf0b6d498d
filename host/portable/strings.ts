/*
 * Defines the portable host's own texts under 'Host.Portable'; %s marks the version's place.
 */
import { hostTexts } from '../language/texts';

export const portableTexts = hostTexts('Host.Portable', {
  screenshotFailed: 'The screenshot could not be taken',
  softwareUpdate: 'Software update',
  thisIsVersion: 'This is version %s. Reload the page to get the newest.',
});
