import { type Move, moved, moveMatrix } from '../ifc/geometry/places';
import { type Part, packGeometry, partsOf } from '../model/geometry/packGeometry';
import { add, cross, distance, length, scale, subtract } from '../model/geometry/vectors';
import type { OpenModel } from '../model/OpenModel';
import type { Geometry, Point } from '../model/types';
import { leastShare, sampleOf, TOLERANCE } from './findShift';

const SAMPLE_SIZE = 300;
/** Of three in a row, two that have changed places look like half a turn of all. */
const LEAST_COUNT = 4;
/** In metres. Between elements that are closer, or nearly above each other, the direction is not exact enough. */
const LEAST_DISTANCE = 0.5;
/**
 * In metres. The first guess may be rather wrong at the ends of a long site. Step by step, the elements that were moved a
 * little by themselves are left out.
 */
const TOLERANCES = [0.05, 0.01, 0.002, 0.0005, TOLERANCE, TOLERANCE];

/** Where an element is in both versions. */
type Pair = [from: Point, to: Point];

/**
 * Finds how nearly all elements have been turned about the vertical, as they are when one version is written along the
 * building and the other along the map. Returns the way from the second version's coordinates to those of the first, or
 * null. `offset` leads from the first version's zero to the second's.
 */
export function findTurn(first: OpenModel, second: OpenModel, twins: Int32Array, offset: Point): Move | null {
  const pairs = sampleOf(first, second, twins, SAMPLE_SIZE)
    .map(
      (element): Pair => [
        middleOf(partsOf(second.geometry, twins[element])),
        middleOf(partsOf(first.geometry, element)),
      ],
    )
    .filter((pair) => pair.flat().every(Number.isFinite));
  const share = leastShare(first, median(pairs.map(([from, to]) => distance(add(from, offset), to))));
  const least = Math.max(LEAST_COUNT, share * pairs.length);
  let move = guess(pairs);
  for (const tolerance of TOLERANCES) {
    const common = pairs.filter(([from, to]) => distance(moved(from, move), to) <= tolerance);
    if (common.length < least) return null;
    move = bestMove(common);
  }
  // A shift alone that too few elements share can look common in this smaller sample.
  const isTurned = Math.abs(move.turn) * distance(first.extent.min, first.extent.max) > TOLERANCE;
  return isTurned ? move : null;
}

/** A copy of the geometry in other coordinates. It shares the shapes. */
export function moveGeometry(geometry: Geometry, move: Move): Geometry {
  const elements = Array.from({ length: geometry.firstParts.length - 1 }, (_, element) =>
    partsOf(geometry, element).map((part) => {
      const matrix = Array.from(part.matrix);
      moveMatrix(matrix, move);
      return { ...part, matrix };
    }),
  );
  return packGeometry(elements);
}

/** Medians, so that a few elements that were moved by themselves count for nothing. */
function guess(pairs: readonly Pair[]): Move {
  const half = pairs.length >> 1;
  const turns = pairs.flatMap(([from, to], i) => {
    const [otherFrom, otherTo] = pairs[(i + half) % pairs.length];
    const [before, after] = [flat(subtract(otherFrom, from)), flat(subtract(otherTo, to))];
    return length(before) < LEAST_DISTANCE ? [] : turnBetween([[before, after]]);
  });
  // Half a turn to the left is one to the right, so the median is taken around the mean direction.
  const mean = Math.atan2(sum(turns.map(Math.sin)), sum(turns.map(Math.cos)));
  const turn = mean + median(turns.map((each) => Math.atan2(Math.sin(each - mean), Math.cos(each - mean))));
  const shifts = pairs.map(([from, to]) => subtract(to, moved(from, { turn, shift: [0, 0, 0] })));
  return { turn, shift: [0, 1, 2].map((axis) => median(shifts.map((shift) => shift[axis]))) as Point };
}

/** The move with the least squares of distances. */
function bestMove(pairs: readonly Pair[]): Move {
  const [from, to] = [0, 1].map((end) => meanOf(pairs.map((pair) => pair[end])));
  const turn = turnBetween(pairs.map((pair) => [flat(subtract(pair[0], from)), flat(subtract(pair[1], to))]));
  return { turn, shift: subtract(to, moved(from, { turn, shift: [0, 0, 0] })) };
}

function turnBetween(directions: readonly Pair[]): number {
  const sine = sum(directions.map(([before, after]) => cross(before, after)[2]));
  const cosine = sum(directions.map(([[x, y], after]) => x * after[0] + y * after[1]));
  return Math.atan2(sine, cosine);
}

/** The middle of a surface, which turns along with it and doesn't depend on its triangles. */
function middleOf(parts: readonly Part[]): Point {
  let [middle, area]: [Point, number] = [[0, 0, 0], 0];
  for (const { shape, matrix } of parts) {
    const { positions, indices } = shape;
    const corner = (vertex: number) =>
      [0, 1, 2].map(
        (axis) =>
          matrix[axis] * positions[vertex * 3] +
          matrix[4 + axis] * positions[vertex * 3 + 1] +
          matrix[8 + axis] * positions[vertex * 3 + 2] +
          matrix[12 + axis],
      ) as Point;
    for (let i = 0; i < indices.length; i += 3) {
      const [a, b, c] = [corner(indices[i]), corner(indices[i + 1]), corner(indices[i + 2])];
      const weight = length(cross(subtract(b, a), subtract(c, a)));
      middle = add(middle, scale(add(add(a, b), c), weight / 3));
      area += weight;
    }
  }
  return scale(middle, 1 / area);
}

function flat([x, y]: Point): Point {
  return [x, y, 0];
}

function meanOf(points: readonly Point[]): Point {
  return scale(points.reduce(add), 1 / points.length);
}

function sum(values: readonly number[]): number {
  return values.reduce((total, value) => total + value, 0);
}

function median(values: readonly number[]): number {
  return [...values].sort((a, b) => a - b)[values.length >> 1] ?? 0;
}
