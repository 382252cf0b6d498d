import { hostTexts } from '../../language/texts';

/** The symbols of the units in which lengths are shown. */
export const unitSymbols = hostTexts('Host.Units', { mm: 'mm', cm: 'cm', m: 'm', in: 'in', ft: 'ft' });

export const lengthTexts = hostTexts('Host.Lengths', {
  /** Shown below the label of the field. */
  needsLength: 'Enter a length, such as 2.5 m.',
  distanceCannotBeNegative: 'A distance cannot be negative.',
});
