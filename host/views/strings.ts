/*
 * Defines the message wording for native views under the name 'Host.Views'.
 */
import { hostTexts } from '../language/texts';

export const nativeViewTexts = hostTexts('Host.Views', {
  wrongApplication: 'The sign-in was issued for another application.',
});
