/*
 * Holds the texts of the notice after the cache is cleared, where %s takes the number of removed
 * downloads.
 */
import { hostTexts } from '../../language/texts';

export const settingTexts = hostTexts('Host.Settings', {
  cacheCleared: 'Cache Cleared',
  removedDownloads: 'Downloaded models removed from this device: %s',
});
