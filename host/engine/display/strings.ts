import { hostTexts } from '../../language/texts';

export const displayTexts = hostTexts('Host.Display', {
  pressModelToApply: 'Press the model to apply',
});
