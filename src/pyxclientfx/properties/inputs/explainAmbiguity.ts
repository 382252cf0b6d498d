import { sprintf } from 'sprintf-js';
import { findMeanings } from '../../core/locale';
import { numberStrings } from '../strings';

/** Returns what to type instead of a text whose number can mean two things, or null for any other text. */
export function explainAmbiguity(text: string): string | null {
  const meanings = findMeanings(text);
  return meanings && sprintf(numberStrings.Texts.MSG_AmbiguousNumber, ...meanings);
}
