import type { Point } from '../../model/types';
import type { Argument, MesherInput } from './MesherInput';
import type { Corner, Outline } from './outlines';

/** How many digits a coordinate has, as far as they tell the shape. All of them would fill the memory. */
const DIGITS = 9;
/** Where a section turns about an axis that it touches, its corners have to meet there exactly. */
export const ALL_DIGITS = 14;

export function addPoints(input: MesherInput, points: readonly (Corner | Point)[], digits = DIGITS): string {
  const extents = points[0].map((first, axis) =>
    points.reduce((most, at) => Math.max(most, Math.abs(at[axis] - first)), 0),
  );
  const decimals = Math.min(20, Math.max(0, digits - Math.ceil(Math.log10(Math.max(...extents)))));
  const written = points.map((point) => `(${point.map((value) => short(value, decimals))})`);
  return input.add(`IFCCARTESIANPOINTLIST${points[0].length}D`, written);
}

export function addLines(input: MesherInput, corners: readonly (Corner | Point)[], digits?: number): string {
  return input.add('IFCINDEXEDPOLYCURVE', addPoints(input, corners, digits), '$', '$');
}

/** The type and the arguments of a profile with this outline. */
export type Profile = [type: string, ...values: Argument[]];

export function profileOf(input: MesherInput, { outer, holes }: Outline, kind = '.AREA.', digits?: number): Profile {
  const [first, ...others] = [outer, ...holes].map((loop) => addLines(input, [...loop, loop[0]], digits));
  return others.length > 0
    ? ['IFCARBITRARYPROFILEDEFWITHVOIDS', kind, '$', first, others]
    : ['IFCARBITRARYCLOSEDPROFILEDEF', kind, '$', first];
}

function short(value: number, digits: number): string {
  const text = String(Number(value.toFixed(digits)))
    .toUpperCase()
    .replace('+', '');
  return text.includes('.') ? text : text.replace(/^-?\d+/, '$&.');
}
