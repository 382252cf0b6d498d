import type { Part } from '../../model/geometry/packGeometry';
import type { Point } from '../../model/types';
import { covers } from './covers';
import { EdgeKind } from './Folds';
import { hasSameTriangles, RELATIVE_TOLERANCE, TOLERANCE } from './hasSameTriangles';
import { CornerKind, RoundFaces } from './RoundFaces';
import { heightOver, PLANES, Surface } from './Surface';

/**
 * Whether the surfaces of two elements lie at the same places, however a file divides them into parts and triangles.
 * Round surfaces may have their corners elsewhere. `offset` leads from the first version's zero to the second's.
 */
export function hasSameGeometry(first: readonly Part[], second: readonly Part[], offset: Point): boolean {
  // Most elements have the same triangles, which is found out much faster.
  if (hasSameTriangles(first, second, offset)) return true;
  if (first.length === 0 || second.length === 0) return false;
  const centre = [12, 13, 14].map((at) => first[0].matrix[at]) as Point;
  const otherCentre = centre.map((value, axis) => value - offset[axis]) as Point;
  const [surface, other] = [new Surface(first, centre), new Surface(second, otherCentre)];
  const farthest = Math.max(...[...centre, ...otherCentre].map(Math.abs)) + Math.max(surface.size, other.size);
  const tolerance = TOLERANCE + 2 * RELATIVE_TOLERANCE * farthest;
  if (covers(other, surface, tolerance) && covers(surface, other, tolerance)) return true;
  return areRoundAlike(surface, other, tolerance);
}

/** The corners tell whether both stand for the same round surface, and the faces whether any is missing. */
function areRoundAlike(surface: Surface, other: Surface, tolerance: number): boolean {
  const [round, otherRound] = [new RoundFaces(surface), new RoundFaces(other)];
  if (round.largestGap === 0 && otherRound.largestGap === 0) return false;
  return (
    haveCornersOn(surface, round, other, otherRound, tolerance) &&
    haveCornersOn(other, otherRound, surface, round, tolerance) &&
    covers(other, surface, tolerance, { cover: otherRound, surface: round }) &&
    covers(surface, other, tolerance, { cover: round, surface: otherRound })
  );
}

function haveCornersOn(
  surface: Surface,
  round: RoundFaces,
  other: Surface,
  otherRound: RoundFaces,
  tolerance: number,
): boolean {
  const { vertices } = round.folds;
  return vertices.every(
    (vertex, corner) => vertex !== corner || isCornerOn(surface, round, other, otherRound, tolerance, corner),
  );
}

export function isCornerOn(
  surface: Surface,
  round: RoundFaces,
  other: Surface,
  otherRound: RoundFaces,
  tolerance: number,
  corner: number,
): boolean {
  const hasOtherFaces = surface.count !== other.count;
  const point = surface.corners.subarray(corner * 3, corner * 3 + 3);
  const kind = round.kinds[corner];
  const gap = round.gapsAround[Math.floor(corner / 3)];
  const heightOverPlane = (triangle: number, plane: number) =>
    heightOver(other.planes, triangle * PLANES + plane * 4, point, 0);
  /** Beside a face that ends there, the corner may lie on the next one, as that of a cone's base does. */
  const isBeyond = (edge: number, distance: number) => {
    const triangle = Math.floor(edge / 3);
    const beside = heightOverPlane(triangle, (edge % 3) + 1);
    if (beside <= tolerance) return false;
    if (otherRound.folds.kinds[edge] !== EdgeKind.sharp) return beside > tolerance + 0.3 * distance;
    const partner = otherRound.folds.partners[edge];
    return partner < 0 || Math.abs(heightOverPlane(Math.floor(partner / 3), 0)) > tolerance;
  };
  const isOn = (triangle: number) => {
    const height = heightOverPlane(triangle, 0);
    const distance = Math.abs(height);
    const otherGap = otherRound.gaps[triangle];
    if (distance <= tolerance && other.isBeside(triangle, point, tolerance)) return true;
    if (kind === CornerKind.flat || otherGap === 0) return false;
    if (other.isPastTip(triangle, point, tolerance + 3 * distance)) return false;
    if ([0, 1, 2].some((edge) => isBeyond(triangle * 3 + edge, distance))) return false;
    // Something has been cut out of a round face, so the corner lies below the circle.
    if (kind === CornerKind.onRoundFace) return distance <= tolerance + gap + otherGap;
    const { height: expected, doubt } = otherRound.heightAt(triangle, point);
    return Math.abs(height - expected) <= tolerance + 0.05 * distance + (hasOtherFaces ? doubt : 0);
  };
  return other.near(point, point, tolerance + gap + otherRound.largestGap).some(isOn);
}
