import type { LengthUnit } from '../model/types';
import { LENGTH_SYMBOLS, readLengthPower } from '../units/lengthUnits';
import { lengthFieldUnit, parseValue } from '../units/values';
import { clashTexts } from './strings';

/** The editor appends the shown unit to what the user typed, who may have typed a unit too. The first one counts. */
const DISTANCE = /^(?<number>[\d.:][^a-z\s]*)\s*(?<symbol>[a-z]*)(\s+[a-z]+)?$/;
/** Such as `1' 6"`, `1'-6 1/2"` or `6"`. */
const FEET_AND_INCHES = /^(?=.*['"])((?<feet>[\d./]+)'[\s-]*)?(?<inches>[\d./\s]*)"?\s*[a-z]*$/;

/**
 * Returns metres, and throws if the text is not a distance. A comma counts as a decimal point. The editor parses after
 * every key and resets the field on a refusal, so unfinished entries such as ".", "1/" and "6 i" are accepted too.
 */
export function parseDistance(text: string, shownUnit: LengthUnit): number {
  const entry = withoutFootMarks(text.toLowerCase().replaceAll(',', '.').trim());
  const { number, symbol } = DISTANCE.exec(entry)?.groups ?? {};
  const unit = symbol ? findUnit(symbol) : shownUnit;
  if (!number || !unit) throw new Error(clashTexts.isNotADistance);
  const metres = parseValue(finish(number), lengthFieldUnit(unit));
  if (metres < 0) throw new Error(clashTexts.distanceCannotBeNegative);
  return metres;
}

/** Rewrites `1' 6 1/2"` as "1:6+1/2 ft". Other texts are returned unchanged. */
function withoutFootMarks(entry: string): string {
  const { feet = '', inches } = FEET_AND_INCHES.exec(entry)?.groups ?? {};
  return feet || inches ? `${feet}:${inches.trim().replace(/\s+/g, '+')} ft` : entry;
}

/** Adds the zero before a decimal point, and drops an operator at the end. */
function finish(number: string): string {
  return number.replace(/(?<!\d)\./g, '0.').replace(/[-+*/]$/, '');
}

function findUnit(typed: string): LengthUnit | null {
  const symbol = LENGTH_SYMBOLS.includes(typed) ? typed : LENGTH_SYMBOLS.find((known) => known.startsWith(typed));
  const length = symbol && readLengthPower(symbol);
  return length ? { symbol, metres: length.metres } : null;
}
