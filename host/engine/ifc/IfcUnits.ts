import { IFCPROJECT } from 'web-ifc';
import type { LengthUnit } from '../model/types';
import { readLengthPower } from '../units/lengthUnits';
import { type Entity, type IfcFile, references, textOf } from './IfcFile';

const PREFIXES = new Map<string, [symbol: string, factor: number]>([
  ['TERA', ['T', 1e12]],
  ['GIGA', ['G', 1e9]],
  ['MEGA', ['M', 1e6]],
  ['KILO', ['k', 1e3]],
  ['HECTO', ['h', 1e2]],
  ['DECA', ['da', 1e1]],
  ['DECI', ['d', 1e-1]],
  ['CENTI', ['c', 1e-2]],
  ['MILLI', ['m', 1e-3]],
  ['MICRO', ['µ', 1e-6]],
  ['NANO', ['n', 1e-9]],
  ['PICO', ['p', 1e-12]],
]);

const SYMBOLS = new Map(
  Object.entries({
    METRE: 'm',
    MILLIMETRE: 'mm',
    SQUARE_METRE: 'm²',
    CUBIC_METRE: 'm³',
    GRAM: 'g',
    SECOND: 's',
    AMPERE: 'A',
    VOLT: 'V',
    WATT: 'W',
    JOULE: 'J',
    NEWTON: 'N',
    PASCAL: 'Pa',
    HERTZ: 'Hz',
    KELVIN: 'K',
    DEGREE_CELSIUS: '°C',
    RADIAN: 'rad',
    LUMEN: 'lm',
    LUX: 'lx',
    CANDELA: 'cd',
    DEGREE: '°',
    FOOT: 'ft',
    FEET: 'ft',
    SQUARE_FOOT: 'ft²',
    CUBIC_FOOT: 'ft³',
    INCH: 'in',
    SQUARE_INCH: 'in²',
    CUBIC_INCH: 'in³',
    YARD: 'yd',
    POUND: 'lb',
  }),
);

const MEASURE = /^IFC(?:POSITIVE|NONNEGATIVE)?(\w+)MEASURE$/;
/** Units are defined in terms of each other. A damaged file may do so in a circle. */
const DEEPEST_DEFINITION = 8;

const DEGREE = Math.PI / 180;

/** The units that a file's values are in. */
export class IfcUnits {
  readonly length: LengthUnit;
  /** How many radians make one unit of the file's angles. */
  readonly radians: number;
  /** The project whose units count. A file should have only one. */
  readonly projectId: number | undefined;
  /** The entities that define the unit of length. There should be only one. */
  readonly lengthUnitIds: number[];
  /** By type, such as "AREAUNIT". */
  #symbols = new Map<string, string>();

  constructor(readonly file: IfcFile) {
    this.projectId = file.idsOf(IFCPROJECT).find((id) => file.get(id).UnitsInContext);
    const ids = references(file.follow(file.get(this.projectId).UnitsInContext).Units);
    const typeOf = (unit: Entity) => (unit.Currency ? 'MONETARYUNIT' : textOf(unit.UnitType));
    // Of several units for one type, the first counts.
    for (const unit of ids.map((id) => file.get(id)).reverse()) this.#symbols.set(typeOf(unit), this.symbolOf(unit));
    const angleUnit = ids.find((id) => typeOf(file.get(id)) === 'PLANEANGLEUNIT');
    const radians = this.factorOf(file.get(angleUnit));
    // Many files round the number that makes a degree.
    this.radians = Math.abs(radians / DEGREE - 1) < 0.01 ? DEGREE : radians;
    this.lengthUnitIds = ids.filter((id) => typeOf(file.get(id)) === 'LENGTHUNIT');
    const [first] = this.lengthUnitIds;
    this.length = {
      symbol: this.symbolFor('IFCLENGTHMEASURE') || 'm',
      metres: first ? this.factorOf(file.get(first)) : 1,
    };
  }

  /** The symbol of the project's unit for a type of value such as "IFCAREAMEASURE", or the empty text. */
  symbolFor(valueType = ''): string {
    return (valueType.endsWith('MEASURE') && this.#symbols.get(valueType.replace(MEASURE, '$1UNIT'))) || '';
  }

  symbolOf(unit: Entity): string {
    if (!unit.Elements) return simpleSymbol(unit);
    const elements = this.file.followAll(unit.Elements).map(({ Unit, Exponent }) => {
      const exponent = textOf(Exponent);
      const symbol = simpleSymbol(this.file.follow(Unit)) + (exponent === '1' ? '' : superscript(exponent));
      return { symbol, isDivisor: exponent.startsWith('-') };
    });
    // Whatever the file's order, a density is in "kg·m⁻³".
    return elements
      .sort((a, b) => Number(a.isDivisor) - Number(b.isDivisor))
      .map(({ symbol }) => symbol)
      .join('·');
  }

  /** The length in metres of a unit by its name, such as "METRE" or "ft". */
  metresOf(name: string): number | undefined {
    const unit = readLengthPower(SYMBOLS.get(keyOf(name)) ?? name.toLowerCase());
    return unit?.power === 1 ? unit.metres : undefined;
  }

  /** How many base units, such as metres, make one of this unit. */
  factorOf(unit: Entity, depth = 0): number {
    if (!unit.ConversionFactor || depth > DEEPEST_DEFINITION) return PREFIXES.get(textOf(unit.Prefix))?.[1] ?? 1;
    const { ValueComponent, UnitComponent } = this.file.follow(unit.ConversionFactor);
    return (Number(textOf(ValueComponent)) || 1) * this.factorOf(this.file.follow(UnitComponent), depth + 1);
  }
}

function simpleSymbol(unit: Entity): string {
  if (unit.Currency) return textOf(unit.Currency);
  const name = textOf(unit.Name);
  const symbol = SYMBOLS.get(keyOf(name)) ?? name.toLowerCase();
  return (PREFIXES.get(textOf(unit.Prefix))?.[0] ?? '') + symbol;
}

function keyOf(name: string): string {
  return name.toUpperCase().replaceAll(' ', '_');
}

function superscript(wholeNumber: string): string {
  return wholeNumber.replace('-', '⁻').replace(/\d/g, (digit) => '⁰¹²³⁴⁵⁶⁷⁸⁹'[Number(digit)]);
}
