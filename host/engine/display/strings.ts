/*
 * Holds texts that the display code shows, such as an alert's title.
 */
import { hostTexts } from '../../language/texts';

export const displayTexts = hostTexts('Host.Display', {
  clipDistance: 'Distance from the camera',
  pressModelToApply: 'Press the model to apply',
});
