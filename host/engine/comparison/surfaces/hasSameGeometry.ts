import type { Part } from '../../model/geometry/packGeometry';
import type { Point, Shape } from '../../model/types';
import { covers } from './covers';
import { EdgeKind, planeAt } from './Folds';
import { hasSameTriangles, RELATIVE_TOLERANCE, TOLERANCE } from './hasSameTriangles';
import { CornerKind, RoundFaces } from './RoundFaces';
import { heightOver, PLANES, Surface } from './Surface';

/** How far the corner of a round face may lie from where it is expected, as a share of its distance from the flat one. */
const SLACK = { alike: 0.1, otherwise: 0.35 };

/**
 * Whether the surfaces of two elements lie at the same places, however a file divides them into parts and triangles.
 * Round surfaces may have their corners elsewhere. Smaller changes are found if both were drawn by the same rules.
 * `offset` leads from the first version's zero to the second's. Pass the same `known` for all elements of two models, so
 * that each shape is compared once.
 */
export function hasSameGeometry(
  first: readonly Part[],
  second: readonly Part[],
  offset: Point,
  areDrawnAlike = false,
  known = new Map<string, boolean>(),
): boolean {
  // Most elements have the same triangles, which is found out much faster.
  if (hasSameTriangles(first, second, offset)) return true;
  if (first.length === 0 || second.length === 0) return false;
  const key = describePair(first, second, offset);
  const isSame = known.get(key) ?? haveSameSurface(first, second, offset, areDrawnAlike);
  known.set(key, isSame);
  return isSame;
}

const shapeNumbers = new WeakMap<Shape, number>();
let shapeCount = 0;

/** The same for all pairs of elements that look alike, wherever they stand. */
function describePair(first: readonly Part[], second: readonly Part[], offset: Point): string {
  const from = [12, 13, 14].map((at) => first[0].matrix[at]);
  const describe = ({ shape, matrix }: Part, move: readonly number[]) => {
    const number = shapeNumbers.get(shape) ?? ++shapeCount;
    shapeNumbers.set(shape, number);
    const placement = Array.from(matrix, (value, i) =>
      i < 12 ? value : value - (from[i - 12] ?? 0) + (move[i - 12] ?? 0),
    );
    return `${number}: ${placement.map((value) => Math.round(value * 1e5))}`;
  };
  return JSON.stringify([first.map((part) => describe(part, [])), second.map((part) => describe(part, offset))]);
}

function haveSameSurface(
  first: readonly Part[],
  second: readonly Part[],
  offset: Point,
  areDrawnAlike: boolean,
): boolean {
  const centre = [12, 13, 14].map((at) => first[0].matrix[at]) as Point;
  const otherCentre = centre.map((value, axis) => value - offset[axis]) as Point;
  const [surface, other] = [new Surface(first, centre), new Surface(second, otherCentre)];
  const farthest = Math.max(...[...centre, ...otherCentre].map(Math.abs)) + Math.max(surface.size, other.size);
  const tolerance = TOLERANCE + 2 * RELATIVE_TOLERANCE * farthest;
  if (covers(other, surface, tolerance, !areDrawnAlike) && covers(surface, other, tolerance, !areDrawnAlike))
    return true;
  return areRoundAlike(surface, other, tolerance, areDrawnAlike);
}

/** Normals that differ by less look the same way. */
const SAME_DIRECTION = 0.002;

/** A surface with its round faces. `isOutside` tells whether its holes have their corners outside of the circle. */
interface Side {
  surface: Surface;
  round: RoundFaces;
  isOutside: boolean;
  areDrawnAlike: boolean;
}

/** The corners tell whether both stand for the same round surface, and the faces whether any is missing. */
function areRoundAlike(surface: Surface, other: Surface, tolerance: number, areDrawnAlike: boolean): boolean {
  const [round, otherRound] = [new RoundFaces(surface), new RoundFaces(other)];
  if (round.largestGap === 0 && otherRound.largestGap === 0) return false;
  const haveHoles = round.haveHoles || otherRound.haveHoles;
  // Otherwise, the hole of a pipe could grow by as much as its corners may lie outside.
  const haveHolesAlike = haveHoles && areDrawnAlike && haveSameDirections(surface, other);
  const choices = haveHolesAlike ? [0, 3] : [0, 1, 2, 3];
  const haveSameCorners = (haveHoles ? choices : [0]).some((choice) => {
    const own = { surface, round, areDrawnAlike, isOutside: (choice & 1) > 0 };
    const others = { surface: other, round: otherRound, areDrawnAlike, isOutside: (choice & 2) > 0 };
    return haveCornersOn(own, others, tolerance) && haveCornersOn(others, own, tolerance);
  });
  return (
    haveSameCorners &&
    covers(other, surface, tolerance, !areDrawnAlike, { cover: otherRound, surface: round }) &&
    covers(surface, other, tolerance, !areDrawnAlike, { cover: round, surface: otherRound })
  );
}

/** Whether the faces of both look the same ways, as they do when a hole has only become wider. */
function haveSameDirections({ count, planes }: Surface, other: Surface): boolean {
  const isSame = (at: number, otherAt: number) =>
    [0, 1, 2].every((axis) => Math.abs(planes[at + axis] - other.planes[otherAt + axis]) < SAME_DIRECTION);
  if (count !== other.count) return false;
  for (let at = 0; at < count * PLANES; at += PLANES) {
    let otherAt = at;
    // Most triangles have the same number in both.
    for (let n = 0; n < count && !isSame(at, otherAt); n++) otherAt = (otherAt + PLANES) % (count * PLANES);
    if (!isSame(at, otherAt)) return false;
  }
  return true;
}

function haveCornersOn(side: Side, other: Side, tolerance: number): boolean {
  const { vertices } = side.round.folds;
  return vertices.every((vertex, corner) => vertex !== corner || isCornerOn(side, other, tolerance, corner));
}

/** Whether a corner of one side lies on the round surface for which the other stands, or on one of its flat faces. */
function isCornerOn(
  side: Side,
  { surface, round, isOutside, areDrawnAlike }: Side,
  tolerance: number,
  corner: number,
): boolean {
  const { planes } = surface;
  const slack = areDrawnAlike ? SLACK.alike : SLACK.otherwise;
  const point = side.surface.corners.subarray(corner * 3, corner * 3 + 3);
  const kind = side.round.kinds[corner];
  const ownGap = side.round.gapsAround[Math.floor(corner / 3)];
  const ownMargin = side.isOutside ? side.round.marginsAt[corner] : 0;
  /** Beside a face that ends there, the corner may lie on the next one, as that of a cone's base does. */
  const isBeyond = (edge: number, distance: number) => {
    const beside = heightOver(planes, planeAt(edge), point, 0);
    if (beside <= tolerance + (areDrawnAlike ? 0 : round.margins[Math.floor(edge / 3)])) return false;
    if (round.folds.kinds[edge] !== EdgeKind.sharp) return beside > tolerance + 0.3 * distance;
    const partner = round.folds.partners[edge];
    return partner < 0 || Math.abs(heightOver(planes, Math.floor(partner / 3) * PLANES, point, 0)) > tolerance;
  };
  const isOn = (triangle: number) => {
    const height = heightOver(planes, triangle * PLANES, point, 0);
    const distance = Math.abs(height);
    if (distance <= tolerance && surface.isBeside(triangle, point, tolerance)) return true;
    const gap = round.gaps[triangle];
    if (kind === CornerKind.flat || gap === 0) return false;
    if (surface.isPastTip(triangle, point, tolerance + 3 * distance)) return false;
    if ([0, 1, 2].some((edge) => isBeyond(triangle * 3 + edge, distance))) return false;
    // Something has been cut out of a round face, so the corner lies below the circle.
    const isCut = [0, 1, 2].some((each) => round.kinds[triangle * 3 + each] === CornerKind.onRoundFace);
    if (kind === CornerKind.onRoundFace || isCut) return distance <= tolerance + ownGap + round.gapsAround[triangle];
    const expected = round.heightAt(triangle, point);
    const margin = ownMargin - (isOutside ? round.margins[triangle] : 0);
    const doubt = areDrawnAlike ? 0 : expected.doubt;
    return Math.abs(height + margin - expected.height) <= tolerance + slack * distance + doubt;
  };
  return surface.near(point, point, tolerance + ownGap + round.largestGap).some(isOn);
}
