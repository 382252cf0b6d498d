import { withDecimalPoint } from '../../language/formats';
import type { LengthUnit } from '../model/types';
import { LENGTH_SYMBOLS, readLengthPower } from '../units/lengthUnits';
import { metresOf, readPlainQuantity, withMarks } from '../units/readTypedLength';
import { lengthTexts } from '../units/strings';
import { lengthFieldUnit, parsePlainValue } from '../units/values';
import { clashTexts } from './strings';

/** The editor appends the shown unit to what the user typed, who may have typed a unit or marks too. */
const APPENDED_UNIT = /(?<=[a-zа-я'"].*)\s+[a-zа-я]+$/;
/** A number or a sum, and the start of a unit. */
const UNFINISHED = /^(?<number>[\d.:][^a-zа-я\s]*)\s*(?<symbol>[a-zа-я]*)$/;
/** Such as `1' 6`, `1'-6 1/` or `1/2"`. */
const UNFINISHED_INCHES = /^(?=.*['"])((?<feet>[\d./]+)'[\s-]*)?(?<inches>[\d./\s]*)"?\s*[a-z]*$/;

/**
 * Returns metres, and throws if the text is not a distance. The editor parses after every key and resets the field on a
 * refusal, so unfinished entries such as ".", "1/" and "6 i" are accepted too, as are "1:6" and "3/2".
 */
export function parseDistance(text: string, shownUnit: LengthUnit): number {
  const entry = withMarks(withDecimalPoint(text)).toLowerCase().replace(APPENDED_UNIT, '');
  const length = metresOf(readPlainQuantity(entry), shownUnit);
  const metres = Number.isNaN(length) ? readUnfinished(entry, shownUnit) : length;
  if (metres < 0) throw new Error(lengthTexts.distanceCannotBeNegative);
  return metres;
}

function readUnfinished(entry: string, shownUnit: LengthUnit): number {
  const { number, symbol } = UNFINISHED.exec(withoutFootMarks(entry))?.groups ?? {};
  const unit = symbol ? findUnit(symbol, shownUnit) : shownUnit;
  if (!number || !unit) throw new Error(clashTexts.isNotADistance);
  return parsePlainValue(finish(number), lengthFieldUnit(unit));
}

/** Rewrites `1' 6 1/2"` as "1:6+1/2 ft". Other texts are returned unchanged. */
function withoutFootMarks(entry: string): string {
  const { feet = '', inches } = UNFINISHED_INCHES.exec(entry.replace(/\s*ft\s*(?=\d)/, "'"))?.groups ?? {};
  return feet || inches ? `${feet}:${inches.trim().replace(/\s+/g, '+')} ft` : entry;
}

/** Adds the zero before a decimal point, and drops an operator at the end. */
function finish(number: string): string {
  return number.replace(/(?<!\d)\./g, '0.').replace(/[-+*/]$/, '');
}

/** The start of a symbol does not count yet: "12 kg" must not become 12 km on its way. */
function findUnit(typed: string, shownUnit: LengthUnit): LengthUnit | null {
  const length = readLengthPower(typed);
  if (length) return { symbol: typed, metres: length.metres };
  return LENGTH_SYMBOLS.some((known) => known.startsWith(typed)) ? shownUnit : null;
}
