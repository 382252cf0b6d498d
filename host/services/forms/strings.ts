import { hostTexts } from '../../language/texts';

export const formValueTexts = hostTexts('Host.FormValues', {
  valueIsRequired: 'A value is required',
  textIsTooLong: 'The text is too long',
  valueIsNoChoice: 'The value is not one of the choices',
  valueIsOfWrongType: 'The value is not of the type %s',
  valueIsOutOfRange: 'The value is out of range',
  valueIsNoBoolean: 'The value is not a Boolean',
  valueIsNoDate: 'The value is not a date',
});
