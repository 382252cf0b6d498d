import type { Part } from '../model/geometry/packGeometry';
import { member, UNIT_BOX } from '../model/geometry/parts';
import { onCircle, turned } from '../model/geometry/shapes';
import { between, distance } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import { steps } from './SampleKit';

export const RAIL_HEIGHT = 1.1;
const POST_SPACING = 1.3;

/** One unit across, standing on the XY plane. */
export function unitSphere(rings: number, sides: number) {
  const profile = steps(0, 1, rings + 1).map((ring): [number, number] => {
    const [cos, sin] = onCircle(ring / rings / 2, 0.5);
    return [sin, 0.5 - cos];
  });
  return turned(profile, sides);
}

export const raised = ([x, y, z]: Point, height: number): Point => [x, y, z + height];

/** A thin square bar. */
export function bar(from: Point, to: Point, color: number, thickness = 0.05): Part {
  return member(UNIT_BOX, from, to, thickness, thickness, color);
}

/** Posts on a line, level or sloping, with a top rail and a knee rail. */
export function railing(from: Point, to: Point, color: number): Part[] {
  const spans = Math.ceil(distance(from, to) / POST_SPACING);
  const feet = steps(0, 1 / spans, spans + 1).map((share) => between(from, to, share));
  return [
    ...feet.map((foot) => bar(foot, raised(foot, RAIL_HEIGHT), color)),
    ...[RAIL_HEIGHT / 2, RAIL_HEIGHT].map((height) => bar(raised(from, height), raised(to, height), color)),
  ];
}
