/*
 * Holds the alert text for a picture request that fails.
 */
import { StringTable } from '../../../pyxclientfx/core/facade/StringTable';

export const pictureStrings = new StringTable('Tessivane', {
  ALERT_RedlineFailed: 'The picture could not be made. Please try again.',
});
