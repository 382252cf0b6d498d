/*
 * Holds the reasons given when a form value is refused; the placeholders in them are filled in
 * with `sprintf`.
 */
import { hostTexts } from '../../language/texts';

/**
 * The range text numbers its placeholders, minimum first, so a rewording can swap them without
 * changing the call.
 */
export const formValueTexts = hostTexts('Host.FormValues', {
  valueIsRequired: 'A value is required',
  commentIsRequired: 'This answer needs a comment',
  textIsTooLong: 'The text has more than %s characters',
  valueIsNoChoice: 'The value is not one of the choices',
  valueIsNoNumber: 'This is not a number',
  valueIsNotWhole: 'This is not a whole number',
  valueIsTooSmall: 'The smallest number is %s',
  valueIsTooLarge: 'The largest number is %s',
  valueIsOutOfRange: 'The number must lie between %1$s and %2$s',
  valueIsNoBoolean: 'The value is not a Boolean',
  valueIsNoDate: 'The value is not a date',
  row: 'row %s',
});
