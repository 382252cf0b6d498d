/*
 * Defines the English texts shown for collaboration, with `%s` and numbered marks for values
 * filled in later.
 */
import { hostTexts } from '../../language/texts';

export const collaborationTexts = hostTexts('Host.Collaboration', {
  browser: 'Browser',
  connectionHasEnded: 'The connection to %s has ended.',
  collaboration: 'Collaboration',
  hasToShowModel: '%1$s has to show "%2$s" to follow your view.',
  sharedView: 'Shared View',
});
