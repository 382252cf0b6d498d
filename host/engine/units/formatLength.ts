import { withDecimalSign } from '../../language/formats';
import type { LengthUnit } from '../model/types';
import { unitText } from './lengthUnits';
import { formatValue, lengthFieldUnit, roundDigits } from './values';

const INCHES_PER_FOOT = 12;
const INCH_DECIMALS = 2;

/** Formats metres for reading, to about a millimetre: "2.500 m", or for feet `8' 2.43"`. */
export function formatLength(metres: number, unit: LengthUnit): string {
  if (unit.symbol !== 'ft') return `${formatValue(metres, lengthFieldUnit(unit))} ${unitText(unit.symbol)}`;
  // Rounding first keeps the inches below 12.
  const inches = Number(roundDigits((Math.abs(metres) / unit.metres) * INCHES_PER_FOOT).toFixed(INCH_DECIMALS));
  const sign = metres < 0 && inches > 0 ? '-' : '';
  return `${sign}${Math.floor(inches / INCHES_PER_FOOT)}' ${withDecimalSign((inches % INCHES_PER_FOOT).toFixed(INCH_DECIMALS))}"`;
}
