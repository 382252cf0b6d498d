/*
 * Holds the message shown when the packaging worker cannot be loaded.
 */
import { hostTexts } from '../../language/texts';

export const packagingTexts = hostTexts('Host.Packaging', {
  readerDidNotStart: 'The model reader could not be started. Check the connection, reload the page and try again.',
});
