/*
 * Gives the platform classes a lookup from a number to a text transformation, and one from an edit
 * field to its current text.
 */
import type { PortableUiEditTextView } from '../views/text/PortableUiEditTextView';
import type { TextTransformation } from '../views/text/PortableUiTextView';
import type { PlatformMethods } from './ClassCalls';

const TRANSFORMATIONS: Record<number, TextTransformation> = { 1: 'uppercase', 2: 'lowercase', 3: 'capitalize' };

export function textServices(): PlatformMethods {
  return {
    // Code 2 gives { name: 'lowercase' }; a code outside 1 to 3 gives a name of undefined.
    createTransformationMethod: (code: number) => ({ name: TRANSFORMATIONS[code] }),
    getEditTextValue: (field: PortableUiEditTextView) => field.text,
  };
}
