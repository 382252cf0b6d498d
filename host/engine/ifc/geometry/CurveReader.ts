import { add, between, cross, distance, dot, length, normalize, scale, subtract } from '../../model/geometry/vectors';
import type { Point } from '../../model/types';
import { type Attribute, type Entity, type IfcFile, numbersOf, references, textOf } from '../IfcFile';
import { angleOf, type Conic, type Fineness, FULL_TURN, followArc } from './arcs';
import { axesOfPlace, toPoint } from './axesOfPlace';
import { followSpline, type Spline } from './splines';

export const SPLINES = [
  'IFCBSPLINECURVEWITHKNOTS',
  'IFCRATIONALBSPLINECURVEWITHKNOTS',
  'IFCBEZIERCURVE',
  'IFCRATIONALBEZIERCURVE',
];

/** In metres. Where one curve continues another, files leave gaps as large as this. */
const GAP = 0.0001;
const NEARLY_ZERO = 1e-7;
const ARC = 'IFCARCINDEX';
/** Composite curves may contain each other, and in a damaged file themselves. */
const DEEPEST_CURVE = 8;

/** A curve as straight lines. */
export interface Path {
  corners: Point[];
  /** For each corner, its value on the scale by which the file refers to points of the curve. */
  parameters: number[];
}

/** Where a part of a curve begins or ends. */
interface End {
  point?: Point;
  parameter?: number;
}

/** Reads curves as straight lines that follow them closely enough. */
export class CurveReader {
  /** `radians` tells how many of them make the file's unit for angles. */
  constructor(
    readonly file: IfcFile,
    readonly radians: number,
  ) {}

  /** Returns undefined for curves of other kinds than lines, circles, ellipses and splines. */
  read(id: number, fineness: Fineness, depth = 0): Path | undefined {
    const curve = this.file.get(id);
    const type = this.file.step.typeOf(id);
    switch (type) {
      case 'IFCPOLYLINE':
        return numbered(this.file.followAll(curve.Points).map(({ Coordinates }) => toPoint(Coordinates)));
      case 'IFCINDEXEDPOLYCURVE':
        return this.#readIndexed(curve, fineness);
      case 'IFCCIRCLE':
      case 'IFCELLIPSE':
        return this.#readArc(this.#conicOf(curve), 0, FULL_TURN, fineness);
      case 'IFCTRIMMEDCURVE':
        return this.#readTrimmed(curve, fineness);
      case 'IFCCOMPOSITECURVE':
      case 'IFC2DCOMPOSITECURVE':
        return depth < DEEPEST_CURVE ? this.#readComposite(curve, fineness, depth) : undefined;
      default:
        return SPLINES.includes(type) ? this.#readSpline(curve, fineness) : undefined;
    }
  }

  #readSpline(curve: Entity, fineness: Fineness): Path | undefined {
    const spline = this.#splineOf(curve);
    return spline && followSpline(spline, fineness);
  }

  /** Returns undefined if the file is damaged. */
  #splineOf({ Degree, ControlPointsList, KnotMultiplicities, Knots, WeightsData }: Entity): Spline | undefined {
    const [[degree], weights, repeats] = [Degree, WeightsData, KnotMultiplicities].map(numbersOf);
    const controls = this.file.followAll(ControlPointsList).map(({ Coordinates }, i) => {
      const weight = weights[i] ?? 1;
      return [...scale(toPoint(Coordinates), weight), weight];
    });
    if (!(degree > 0 && degree < controls.length)) return undefined;
    if (!Knots) return { degree, controls, knots: knotsOfBezier(degree, controls.length) };
    const knots = numbersOf(Knots).flatMap((knot, i) =>
      Array.from({ length: Math.min(repeats[i], degree + 1) }, () => knot),
    );
    const isSorted = knots.every((knot, i) => knot >= (knots[i - 1] ?? knot));
    const isSound = isSorted && knots.length === controls.length + degree + 1 && knots[degree] < knots[controls.length];
    return isSound ? { degree, controls, knots } : undefined;
  }

  #readIndexed({ Points, Segments }: Entity, fineness: Fineness): Path | undefined {
    const list = this.file.follow(Points);
    const numbers = numbersOf(list.CoordList);
    const size = this.file.step.typeOf(references(Points)[0]) === 'IFCCARTESIANPOINTLIST2D' ? 2 : 3;
    const points = Array.from({ length: numbers.length / size }, (_, i): Point => {
      const [x, y, z = 0] = numbers.slice(i * size, (i + 1) * size);
      return [x, y, z];
    });
    if (!Segments) return numbered(points);
    const path: Path = { corners: [], parameters: [] };
    for (let start = 0, end = 0; start < Segments.length; start = end) {
      const isArc = Segments[start].name === ARC;
      end = start + (isArc ? 3 : 1);
      // The list has the point numbers of all segments in one row.
      while (!isArc && end < Segments.length && Segments[end].name !== ARC) end++;
      const numbers = Segments.slice(start, end).map(({ value }) => Number(value));
      const segment = numbers.filter((number, i) => number !== numbers[i - 1]).map((number) => points[number - 1]);
      if (segment.some((point) => !point)) return undefined;
      const arc = isArc && segment.length === 3 && conicThrough(segment);
      join(path, arc ? this.#readArc(arc.conic, 0, arc.angle, fineness) : numbered(segment), fineness);
    }
    return path;
  }

  #readTrimmed(curve: Entity, fineness: Fineness): Path | undefined {
    const basis = this.file.follow(curve.BasisCurve);
    const isForward = curve.SenseAgreement?.[0].value !== 'F';
    const ends = [curve.Trim1, curve.Trim2].map((trim) => this.#readEnd(trim, curve.MasterRepresentation));
    if (basis.Pnt) {
      const [start, direction] = [toPoint(this.file.follow(basis.Pnt).Coordinates), this.file.follow(basis.Dir)];
      const unit = scale(
        normalize(toPoint(this.file.follow(direction.Orientation).DirectionRatios)),
        numbersOf(direction.Magnitude)[0],
      );
      const corners = ends.map(({ point, parameter = 0 }) => point ?? add(start, scale(unit, parameter)));
      return { corners, parameters: [0, distance(corners[0], corners[1]) / length(unit)] };
    }
    if (basis.ControlPointsList) return this.#readSplinePart(basis, ends, isForward, fineness);
    if (!basis.Radius && !basis.SemiAxis1) return undefined;
    const conic = this.#conicOf(basis);
    const [from, to] = ends.map(({ point, parameter = 0 }) =>
      point ? angleOf(conic, point) : parameter * this.radians,
    );
    const turn = (((isForward ? to - from : from - to) % FULL_TURN) + FULL_TURN) % FULL_TURN;
    const angle = turn < NEARLY_ZERO || turn > FULL_TURN - NEARLY_ZERO ? FULL_TURN : turn;
    return this.#readArc(conic, from, isForward ? angle : -angle, fineness);
  }

  #readSplinePart(basis: Entity, ends: End[], isForward: boolean, fineness: Fineness): Path | undefined {
    const spline = this.#splineOf(basis);
    if (!spline) return undefined;
    const whole = followSpline(spline, fineness);
    const [start, end] = [whole.parameters[0], whole.parameters.at(-1)!];
    const ways = ends.map(({ point, parameter = 0 }) => (point ? nearestTo(point, whole) : parameter));
    const [from, to] = isForward ? ways : ways.reverse();
    if (from < to) return isForward ? partOf(whole, from, to) : reversed(partOf(whole, from, to));
    const isLoop = distance(whole.corners[0], whole.corners.at(-1)!) * fineness.metres < GAP;
    // Some files trim open curves against the direction that they give.
    if (!isLoop) return isForward ? reversed(partOf(whole, to, from)) : partOf(whole, to, from);
    // The part leads over the start of the loop.
    const path: Path = { corners: [], parameters: [] };
    if (from < end) join(path, partOf(whole, from, end), fineness);
    if (to > start) join(path, partOf(whole, start, to), fineness);
    return isForward ? path : reversed(path);
  }

  /** An end may be given as a point, as a parameter or as both. Then the file says which of them counts. */
  #readEnd(trim: Attribute = [], preferred: Attribute): End {
    const reference = trim.find(({ kind }) => kind === 'reference');
    const value = trim.find(({ kind }) => kind !== 'reference');
    if (reference && !(value && textOf(preferred) === 'PARAMETER'))
      return { point: toPoint(this.file.get(Number(reference.value)).Coordinates) };
    return { parameter: Number(value?.value ?? 0) };
  }

  /** Some files give a segment the wrong direction, so each one continues where the last has ended. */
  #readComposite({ Segments }: Entity, fineness: Fineness, depth: number): Path | undefined {
    const path: Path = { corners: [], parameters: [] };
    const all = this.file.followAll(Segments).map(({ ParentCurve, SameSense }) => {
      const segment = this.read(references(ParentCurve)[0], fineness, depth + 1);
      const isEmpty = this.#isEmpty(this.file.follow(ParentCurve));
      return { isEmpty, segment: segment && SameSense?.[0].value === 'F' ? reversed(segment) : segment };
    });
    const others = all.filter(({ isEmpty }) => !isEmpty);
    const haveLength = others.some(({ segment }) =>
      segment?.corners.some((at) => distance(at, segment.corners[0]) > 0),
    );
    const segments = (haveLength ? others : all).map(({ segment }) => segment);
    for (const [i, segment] of segments.entries()) {
      if (!segment?.corners.length) return undefined;
      const [start, end] = [segment.corners[0], segment.corners.at(-1)!];
      const next = segments[i + 1]?.corners;
      const gapTo = (point: Point, others: Point[]) => Math.min(...others.map((other) => distance(point, other)));
      const isTurned = path.corners.length
        ? gapTo(path.corners.at(-1)!, [end]) < gapTo(path.corners.at(-1)!, [start])
        : next?.length && gapTo(start, [next[0], next.at(-1)!]) < gapTo(end, [next[0], next.at(-1)!]);
      join(path, isTurned ? reversed(segment) : segment, fineness);
    }
    return path;
  }

  /** Whether a trimmed curve ends where it begins. By itself, it is a whole circle, but among others it has no length. */
  #isEmpty({ BasisCurve, Trim1, Trim2, MasterRepresentation }: Entity): boolean {
    const [from, to] = [Trim1, Trim2].map((trim) => this.#readEnd(trim, MasterRepresentation));
    return Boolean(BasisCurve) && String(from.point ?? from.parameter) === String(to.point ?? to.parameter);
  }

  #conicOf({ Position, Radius, SemiAxis1, SemiAxis2 }: Entity): Conic {
    const place = this.file.follow(Position);
    const [x, y] = axesOfPlace(this.file, place);
    const [width] = numbersOf(Radius ?? SemiAxis1);
    const [height] = numbersOf(Radius ?? SemiAxis2);
    const centre = toPoint(this.file.follow(place.Location).Coordinates);
    return { centre, x: scale(x, width), y: scale(y, height) };
  }

  #readArc(conic: Conic, from: number, angle: number, fineness: Fineness): Path {
    const { corners, turns } = followArc(conic, from, angle, fineness);
    return { corners, parameters: turns.map((turn) => Math.abs(turn) / this.radians) };
  }
}

/** Such a curve passes through every point whose number is a multiple of its degree. */
function knotsOfBezier(degree: number, pointCount: number): number[] {
  const pieces = Math.floor((pointCount - 1) / degree);
  const pieceAt = (i: number) => Math.min(pieces, Math.max(0, Math.floor((i - 1) / degree)));
  return Array.from({ length: pointCount + degree + 1 }, (_, i) => pieceAt(i));
}

/** The part of a curve between two of its parameters. Many files give an end that lies outside: they mean the whole. */
export function partOf(path: Path, from = -Infinity, to = Infinity): Path {
  const { corners, parameters } = path;
  const [start, end] = [parameters[0], parameters.at(-1)!];
  const [first, last] = [Math.max(start, from), Math.min(to, end)];
  if (!(first < last) || last - first === end - start) return path;
  const pointAt = (parameter: number) => {
    const next = Math.max(
      1,
      parameters.findIndex((value) => value >= parameter),
    );
    const [start, length] = [parameters[next - 1], parameters[next] - parameters[next - 1]];
    return between(corners[next - 1], corners[next], (parameter - start) / length);
  };
  const isInside = (parameter: number) => parameter > first && parameter < last;
  return {
    corners: [pointAt(first), ...corners.filter((_, i) => isInside(parameters[i])), pointAt(last)],
    parameters: [first, ...parameters.filter(isInside), last].map((parameter) => parameter - first),
  };
}

/** The parameter at which a curve comes closest to a point. */
function nearestTo(point: Point, { corners, parameters }: Path): number {
  const places = corners.slice(1).map((end, i) => {
    const line = subtract(end, corners[i]);
    const share = Math.min(1, Math.max(0, dot(subtract(point, corners[i]), line) / (dot(line, line) || 1)));
    return {
      gap: distance(point, between(corners[i], end, share)),
      parameter: parameters[i] + (parameters[i + 1] - parameters[i]) * share,
    };
  });
  return places.reduce((best, place) => (place.gap < best.gap ? place : best)).parameter;
}

function numbered(corners: Point[]): Path {
  return { corners, parameters: corners.map((_, i) => i) };
}

function reversed({ corners, parameters }: Path): Path {
  const end = parameters.at(-1)!;
  return {
    corners: [...corners].reverse(),
    parameters: parameters.map((parameter) => end - parameter).reverse(),
  };
}

/** Appends a curve that begins where the path ends. */
function join(path: Path, { corners, parameters }: Path, { metres }: Fineness): void {
  const last = path.corners.at(-1);
  const covered = path.parameters.at(-1) ?? 0;
  const from = last && distance(last, corners[0]) * metres < GAP ? 1 : 0;
  path.corners.push(...corners.slice(from));
  path.parameters.push(...parameters.slice(from).map((parameter) => covered + parameter - parameters[0]));
}

/** The circle that an arc through three points is part of, beginning at the first one. Points in a line have none. */
function conicThrough([start, middle, end]: Point[]): { conic: Conic; angle: number } | undefined {
  const [a, b] = [subtract(middle, start), subtract(end, start)];
  const normal = cross(a, b);
  const square = dot(normal, normal);
  if (square <= (NEARLY_ZERO * dot(b, b)) ** 2) return undefined;
  const toCentre = add(scale(cross(normal, a), dot(b, b)), scale(cross(b, normal), dot(a, a)));
  const centre = add(start, scale(toCentre, 1 / (2 * square)));
  const x = subtract(start, centre);
  const conic = { centre, x, y: cross(normalize(normal), x) };
  return { conic, angle: (angleOf(conic, end) + FULL_TURN) % FULL_TURN };
}
