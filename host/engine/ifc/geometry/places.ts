import { add, distance, subtract } from '../../model/geometry/vectors';
import type { Point } from '../../model/types';

/** Beyond this many metres from zero, single precision becomes too coarse. */
const FAR = 1000;
/** Files about one place lie within this many metres of each other. */
const SAME_PLACE = 10_000;

/** In metres. The disciplines of one building overlap, or nearly so. */
const GAP_BETWEEN_BUILDINGS = 5;
const SHARE_OF_STRAYS = 0.05;

/** A turn about the Z axis in radians, followed by a shift in metres. */
export interface Move {
  turn: number;
  shift: Point;
}

const STAY: Move = { turn: 0, shift: [0, 0, 0] };

/** What one file draws. */
export interface PlacedFile {
  /** Those of all its parts, in metres. They are changed in place. */
  matrices: number[][];
  /** Those of its storeys, by their numbers in the file, in metres. They are changed in place. */
  heights: Map<number, number>;
  /** Leads from the file's coordinates to those of the map, if the file says where on the map it lies. */
  toMap?: Move;
  /** Where true north is, in radians clockwise from +Y, if the file says so. */
  north?: number;
}

/**
 * Moves all files into the coordinates of the first. Files that say where on the map they lie are placed by that,
 * unless they end up far apart. Other files are taken to have the same coordinates. If that puts them far apart, one of
 * them is taken to be drawn in the coordinates of the map.
 */
export function bringTogether(files: readonly PlacedFile[]): void {
  const [first, ...others] = files.filter(({ matrices }) => matrices.length > 0);
  for (const file of others) {
    const [from, to] = [middleOf([file]), middleOf([first])];
    const overMap = joined(file.toMap ?? STAY, first.toMap ?? STAY);
    const moves = file.toMap && first.toMap ? [overMap, STAY] : [STAY, overMap];
    const move = moves.find((candidate) => distance(moved(from, candidate), to) < SAME_PLACE) ?? moves[0];
    if (file.north !== undefined) file.north -= move.turn;
    for (const [storey, height] of file.heights) file.heights.set(storey, height + move.shift[2]);
    for (const matrix of file.matrices) moveMatrix(matrix, move);
  }
}

/** Changes the 4 x 4 matrix of a part, by columns. */
export function moveMatrix(matrix: number[], move: Move): void {
  for (const axis of [0, 4, 8]) [matrix[axis], matrix[axis + 1]] = turned(matrix[axis], matrix[axis + 1], move.turn);
  [matrix[12], matrix[13], matrix[14]] = moved([matrix[12], matrix[13], matrix[14]], move);
}

/** Moves all files close to zero, if the site lies far from it. Returns where zero is then. */
export function moveToZero(files: readonly PlacedFile[]): Point {
  const origin = middleOf(files).map((offset) => (Math.abs(offset) > FAR ? Math.round(offset) : 0)) as Point;
  for (const { matrices } of files)
    for (const matrix of matrices) for (const axis of [0, 1, 2]) matrix[12 + axis] -= origin[axis];
  return origin;
}

/** Whether two files draw different buildings, which stand side by side. */
export function areApart(a: PlacedFile, b: PlacedFile): boolean {
  return [12, 13].some((axis) => {
    const [[startA, endA], [startB, endB]] = [a, b].map((file) => rangeOf(file, axis));
    return Math.max(startA - endB, startB - endA) > GAP_BETWEEN_BUILDINGS;
  });
}

/** Where a file's parts lie along an axis, without a few strays. */
function rangeOf({ matrices }: PlacedFile, axis: number): [start: number, end: number] {
  const sorted = Float64Array.from(matrices, (matrix) => matrix[axis]).sort();
  const strays = Math.floor(sorted.length * SHARE_OF_STRAYS);
  return [sorted[strays], sorted[sorted.length - 1 - strays]];
}

/** A median, so that a few strays count for nothing. */
function middleOf(files: readonly PlacedFile[]): Point {
  const matrices = files.flatMap((file) => file.matrices);
  return [12, 13, 14].map((at) => {
    const sorted = Float64Array.from(matrices, (matrix) => matrix[at]).sort();
    return sorted[sorted.length >> 1] ?? 0;
  }) as Point;
}

/** The move from the coordinates of one file to the map, and on to those of another. */
function joined(toMap: Move, otherToMap: Move): Move {
  const [x, y, z] = subtract(toMap.shift, otherToMap.shift);
  return { turn: toMap.turn - otherToMap.turn, shift: [...turned(x, y, -otherToMap.turn), z] };
}

export function moved([x, y, z]: Point, { turn, shift }: Move): Point {
  return add([...turned(x, y, turn), z], shift);
}

function turned(x: number, y: number, turn: number): [number, number] {
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
  return [x * cos - y * sin, x * sin + y * cos];
}
