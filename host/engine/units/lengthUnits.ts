import type { LengthUnit } from '../model/types';
import { unitSymbols } from './strings';

const METRES = new Map(
  Object.entries({
    ...{ mm: 0.001, cm: 0.01, dm: 0.1, m: 1, km: 1000, in: 0.0254, ft: 0.3048, yd: 0.9144 },
    // As Russians write them.
    ...{ мм: 0.001, см: 0.01, дм: 0.1, м: 1, км: 1000, дюйм: 0.0254, фут: 0.3048 },
  }),
);
const POWERS = new Map(Object.entries({ '': 1, '²': 2, '³': 3, 2: 2, 3: 3 }));
const LENGTH_POWER = /^([a-zа-я]+)([²³23]?)$/;

/** A unit of length (power 1), area (2) or volume (3). */
interface LengthPower {
  /** The size of the underlying unit of length. */
  metres: number;
  power: number;
  /** As it was written: empty for a length. */
  exponent: string;
}

/** Returns null for units of any other kind. */
export function readLengthPower(unit: string): LengthPower | null {
  const [, symbol = '', exponent = ''] = LENGTH_POWER.exec(unit) ?? [];
  const metres = METRES.get(symbol);
  return metres === undefined ? null : { metres, power: POWERS.get(exponent)!, exponent };
}

/** Returns a unit such as "m²" as the user's language writes it. */
export function unitText(unit: string): string {
  const [, symbol, exponent] = LENGTH_POWER.exec(unit) ?? [];
  return symbol && Object.hasOwn(unitSymbols, symbol)
    ? unitSymbols[symbol as keyof typeof unitSymbols] + exponent
    : unit;
}

/** Returns the unit whose power a value is shown in after the user has chosen a unit of length. */
export function shownUnit({ power }: LengthPower, chosen: LengthUnit): LengthUnit {
  return (power > 1 && chosen.forAreas) || chosen;
}
