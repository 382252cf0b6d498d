import { hostTexts } from './texts';

export const numberTexts = hostTexts('Host.Numbers', {
  /** Has two numbers, such as 1500 and 1,5. No full stop follows the second one. */
  enterOneOfTwo: 'Enter %1$s or %2$s',
});
