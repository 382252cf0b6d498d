import { add, distance, dot, length, normalize, scale, subtract } from '../../model/geometry/vectors';
import type { Point } from '../../model/types';

/** Raise this when circles or holes get their corners elsewhere, so that comparisons with older models allow for that. */
export const ROUND_RULES = 2;
/** In metres. Flat faces lie at most 1 mm from the round surface for which they stand, and rounding needs a little. */
const GREATEST_DEVIATION = 0.00095;
const QUARTER = Math.PI / 2;
export const FULL_TURN = 4 * QUARTER;
/** With fewer, the faces of a thin pipe would meet at an angle at which the viewport draws edges. */
const LEAST_LINES_IN_QUARTER = 3;
/** A damaged file may have a radius of any size. */
const MOST_LINES_IN_QUARTER = 2500;
const NEARLY_ZERO = 1e-6;

export interface Fineness {
  /** How many metres one unit of a shape's coordinates makes in the model. */
  metres: number;
  /** The share of the greatest deviation that the shape may use up. Without it, 1. */
  share?: number;
  /** Returns the radius that counts for an arc, where that is not its own. */
  countedRadius?(radius: number): number;
  /**
   * Lays the corners of arcs outside instead of on them, except for the ends. The first and the last line then have the
   * curve's direction there, so that the ends of what is swept along them are not tilted.
   */
  isOutside?: boolean;
}

/**
 * The fineness for one shape. Two radii that differ by less than the greatest deviation count as one: both sides of thin
 * sheet get equally many lines, and these don't cross.
 */
export function finenessAt(metres: number): Fineness {
  const radii: number[] = [];
  const countedRadius = (radius: number) => {
    const known = radii.find((other) => Math.abs(other - radius) * metres < GREATEST_DEVIATION);
    return known ?? radii[radii.push(radius) - 1];
  };
  return { metres, countedRadius };
}

/** An ellipse, or a circle. Both axes are as long as the ellipse reaches in their directions. */
export interface Conic {
  centre: Point;
  x: Point;
  y: Point;
}

/**
 * How many straight lines stand for an arc. All quarters of a circle have equally many, so that
 * circles reach their full width.
 */
export function linesOfArc(radius: number, angle: number, { metres, share = 1, countedRadius }: Fineness): number {
  const metresOfRadius = (countedRadius?.(radius) ?? radius) * metres;
  const lineAngle = 4 * Math.asin(Math.sqrt(Math.min(1, (GREATEST_DEVIATION * share) / (2 * metresOfRadius))));
  const inQuarter = Math.min(MOST_LINES_IN_QUARTER, Math.max(LEAST_LINES_IN_QUARTER, Math.ceil(QUARTER / lineAngle)));
  return Math.max(1, Math.ceil((inQuarter * Math.abs(angle)) / QUARTER - NEARLY_ZERO));
}

/** The corners of the lines that stand for an arc, and how far each of them is turned from the first one. */
export function followArc(conic: Conic, from: number, angle: number, fineness: Fineness) {
  const { isOutside } = fineness;
  const lines = linesOfArc(Math.max(length(conic.x), length(conic.y)), angle, fineness);
  const lineAngle = angle / lines;
  const reach = isOutside ? 1 / Math.cos(lineAngle / 2) : 1;
  const hasTangents = isOutside && Math.abs(angle) < FULL_TURN;
  const turns = hasTangents
    ? [0, ...Array.from({ length: lines }, (_, i) => (i + 0.5) * lineAngle), angle]
    : Array.from({ length: lines + 1 }, (_, i) => i * lineAngle);
  const isEnd = (turn: number) => hasTangents && (turn === 0 || turn === angle);
  return { turns, corners: turns.map((turn) => pointAt(conic, from + turn, isEnd(turn) ? 1 : reach)) };
}

export function angleOf({ centre, x, y }: Conic, point: Point): number {
  const offset = subtract(point, centre);
  return Math.atan2(dot(offset, y) / dot(y, y), dot(offset, x) / dot(x, x));
}

function pointAt({ centre, x, y }: Conic, angle: number, reach: number): Point {
  return add(centre, add(scale(x, Math.cos(angle) * reach), scale(y, Math.sin(angle) * reach)));
}

/** Rounds the corners of lines, each with its own radius. Fillets that would overlap get smaller. */
export function roundCorners(corners: Point[], radii: number[], isClosed: boolean, fineness: Fineness): Point[] {
  return corners.flatMap((corner, i) => {
    const neighbours = [i - 1, i + 1].map((at) => (isClosed ? (at + corners.length) % corners.length : at));
    if (!(radii[i] > 0) || !neighbours.every((at) => at in corners)) return [corner];
    const [a, b] = neighbours.map((at) => normalize(subtract(corners[at], corner)));
    const turn = Math.PI - Math.acos(Math.min(1, Math.max(-1, dot(a, b))));
    const room = neighbours.map((at) => (distance(corner, corners[at]) * radii[i]) / (radii[i] + radii[at]));
    const reach = Math.min(radii[i] * Math.tan(turn / 2), ...room);
    const bend = Math.sin(turn);
    if (!(bend > NEARLY_ZERO)) return [corner];
    const radius = reach / Math.tan(turn / 2);
    const centre = add(corner, scale(add(a, b), radius / bend));
    const x = subtract(add(corner, scale(a, reach)), centre);
    // The arc begins in the direction that leads to the corner.
    return followArc({ centre, x, y: scale(a, -radius) }, 0, turn, fineness).corners;
  });
}
