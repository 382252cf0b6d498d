import type { LengthUnit } from '../model/types';
import { readLengthOrSum } from '../units/readTypedLength';
import { lengthTexts } from '../units/strings';
import { clashTexts } from './strings';

/** The editor appends the shown unit to what the user typed, who may have typed a unit or marks too. */
const APPENDED_UNIT = /(?<=[\p{L}'"’”′″].*)\s+\p{L}+$/u;

/** Returns metres, and throws if the text is not a distance. */
export function parseDistance(text: string, shownUnit: LengthUnit): number {
  const metres = readLengthOrSum(text.replace(APPENDED_UNIT, ''), shownUnit);
  if (Number.isNaN(metres)) throw new Error(clashTexts.isNotADistance);
  if (metres < 0) throw new Error(lengthTexts.distanceCannotBeNegative);
  return metres;
}
