/*
 * Declares the captions 'Cancel' and 'OK' under the name 'Host.Platform'.
 */
import { hostTexts } from '../language/texts';

export const platformTexts = hostTexts('Host.Platform', {
  cancel: 'Cancel',
  ok: 'OK',
});
