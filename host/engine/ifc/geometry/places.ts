import { IFCGEOMETRICREPRESENTATIONCONTEXT, IFCMAPCONVERSION } from 'web-ifc';
import { add, distance, subtract } from '../../model/geometry/vectors';
import type { Point } from '../../model/types';
import { type Attribute, type IfcFile, numbersOf, textOf } from '../IfcFile';
import type { IfcUnits } from '../IfcUnits';

/** Beyond this many metres from zero, single precision becomes too coarse. */
const FAR = 1000;
/** Files about one place lie within this many metres of each other. */
const SAME_PLACE = 10_000;

/** A turn about the Z axis in radians, followed by a shift in metres. */
interface Move {
  turn: number;
  shift: Point;
}

const STAY: Move = { turn: 0, shift: [0, 0, 0] };

/** What one file draws. */
export interface PlacedFile {
  /** Those of all its parts, in metres. They are changed in place. */
  matrices: number[][];
  /** Leads from the file's coordinates to those of the map, if the file says where on the map it lies. */
  toMap?: Move;
  /** Where true north is, in radians clockwise from +Y, if the file says so. */
  north?: number;
}

export function readMapConversion(file: IfcFile, units: IfcUnits): Move | undefined {
  const [conversion] = file.all(IFCMAPCONVERSION);
  if (!conversion) return undefined;
  const { Eastings, Northings, OrthogonalHeight, XAxisAbscissa, XAxisOrdinate } = conversion;
  const { MapUnit } = file.follow(conversion.TargetCRS);
  const unit = MapUnit ? units.factorOf(file.follow(MapUnit)) : units.length.metres;
  return {
    turn: Math.atan2(numberOf(XAxisOrdinate), XAxisAbscissa ? numberOf(XAxisAbscissa) : 1),
    shift: [numberOf(Eastings) * unit, numberOf(Northings) * unit, numberOf(OrthogonalHeight) * unit],
  };
}

/** Without a direction of its own, a file on the map has north where the map has it. */
export function readNorth(file: IfcFile, toMap?: Move): number | undefined {
  for (const { TrueNorth } of file.all(IFCGEOMETRICREPRESENTATIONCONTEXT)) {
    const [x, y, z = 0] = numbersOf(file.follow(TrueNorth).DirectionRatios);
    // Some tools write a third number, which means something else unless it is 0.
    if (Math.hypot(x, y) > 0 && z === 0) return Math.atan2(x, y);
  }
  return toMap?.turn;
}

/**
 * Moves all files into the coordinates of the first. Two files that lie on the map are joined there, unless that tears
 * them apart. Others share their coordinates, unless only one of them is drawn in those of the map.
 */
export function bringTogether(files: readonly PlacedFile[]): void {
  const [first, ...others] = files.filter(({ matrices }) => matrices.length > 0);
  for (const file of others) {
    const [from, to] = [middleOf([file]), middleOf([first])];
    const overMap = joined(file.toMap ?? STAY, first.toMap ?? STAY);
    const moves = file.toMap && first.toMap ? [overMap, STAY] : [STAY, overMap];
    const move = moves.find((candidate) => distance(moved(from, candidate), to) < SAME_PLACE) ?? moves[0];
    if (file.north !== undefined) file.north -= move.turn;
    for (const matrix of file.matrices) {
      for (const axis of [0, 4, 8])
        [matrix[axis], matrix[axis + 1]] = turned(matrix[axis], matrix[axis + 1], move.turn);
      [matrix[12], matrix[13], matrix[14]] = moved([matrix[12], matrix[13], matrix[14]], move);
    }
  }
}

/** Moves all files close to zero, if the site lies far from it. Returns where zero is then. */
export function moveToZero(files: readonly PlacedFile[]): Point {
  const origin = middleOf(files).map((offset) => (Math.abs(offset) > FAR ? Math.round(offset) : 0)) as Point;
  for (const { matrices } of files)
    for (const matrix of matrices) for (const axis of [0, 1, 2]) matrix[12 + axis] -= origin[axis];
  return origin;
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

function moved([x, y, z]: Point, { turn, shift }: Move): Point {
  return add([...turned(x, y, turn), z], shift);
}

function turned(x: number, y: number, turn: number): [number, number] {
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
  return [x * cos - y * sin, x * sin + y * cos];
}

function numberOf(attribute: Attribute): number {
  return Number(textOf(attribute)) || 0;
}
