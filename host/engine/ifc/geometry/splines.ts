import { along, dot, length, normalize, scale, subtract } from '../../model/geometry/vectors';
import type { Point } from '../../model/types';
import { type Fineness, linesOfArc } from './arcs';

/** In metres. A shorter piece of a curve is straight enough, whichever way it turns. */
const SHORTEST = 0.00001;
const NEARLY_ZERO = 1e-7;
/** A damaged file may have control points anywhere. */
const MOST_LINES_IN_SPAN = 5000;

/** A curve that follows its control points without passing through all of them. */
export interface Spline {
  degree: number;
  /** The three coordinates of each control point, multiplied by its weight, and the weight. */
  controls: number[][];
  /** Between two knots, the curve follows `degree` + 1 of the points. */
  knots: number[];
}

interface Place {
  parameter: number;
  point: Point;
  /** That of the curve, with the length 1. */
  direction: Point;
}

/** The curve between two knots. */
interface Span {
  placeAt(parameter: number): Place;
  /** Between two corners of the lines. */
  leastStep: number;
}

interface Piece {
  from: Place;
  to: Place;
}

/** The corners of the lines that stand for a spline, and where they are on the scale of the knots. */
export function followSpline(spline: Spline, fineness: Fineness) {
  const { degree, knots } = spline;
  const spans = knots.map((_, i) => i).slice(degree, -degree - 1);
  const used = spans.filter((span) => knots[span] < knots[span + 1]);
  // The ends of a loop don't tell that it turns.
  const parts = used.length > 1 ? 1 : degree;
  const pieces = used.flatMap((span) => {
    const [from, to] = [span, span + 1].map((knot) => placeOn(spline, span, knots[knot]));
    const leastStep = (to.parameter - from.parameter) / MOST_LINES_IN_SPAN;
    const placeAt = (parameter: number) => placeOn(spline, span, parameter);
    return divide({ from, to }, parts, { placeAt, leastStep }, fineness);
  });
  const [{ from: first }] = pieces;
  const others = fineness.isOutside ? pieces.flatMap(bendOutside) : pieces.map(({ to }) => to);
  return {
    corners: [first, ...others].map(({ point }) => point),
    parameters: [first, ...others].map(({ parameter }) => parameter),
  };
}

/** Divides a part of a curve, and what comes out as far as needed. */
function divide({ from, to }: Piece, parts: number, span: Span, fineness: Fineness): Piece[] {
  const step = (to.parameter - from.parameter) / parts;
  const inside = Array.from({ length: parts - 1 }, (_, i) => span.placeAt(from.parameter + (i + 1) * step));
  const places = [from, ...inside, to];
  return places.slice(1).flatMap((end, i) => {
    const piece = { from: places[i], to: end };
    const lines = Math.min(linesOf(piece, fineness), Math.floor(step / span.leastStep));
    return lines > 1 ? divide(piece, lines, span, fineness) : [piece];
  });
}

/** How many lines would stand for the piece if it were an arc. */
function linesOf(piece: Piece, fineness: Fineness): number {
  const { chord, turns } = measure(piece);
  if (chord * fineness.metres < SHORTEST) return 1;
  const turn = Math.min(Math.PI, 2 * Math.max(...turns));
  return linesOfArc(chord / (2 * Math.sin(turn / 2)), turn, fineness);
}

/**
 * The corners after the first end of a piece: one where the directions at both ends lead to, and the other end unless the
 * curve goes on smoothly there.
 */
function bendOutside(piece: Piece, i: number, pieces: Piece[]): Omit<Place, 'direction'>[] {
  const { from, to } = piece;
  const line = normalize(subtract(to.point, from.point));
  const turnsOneWay = dot(subtract(from.direction, line), subtract(line, to.direction)) > 0;
  if (!turnsOneWay) return [to];
  const { chord, turns } = measure(piece);
  const reach = (chord * Math.sin(turns[1])) / Math.sin(turns[0] + turns[1]);
  const bend = { parameter: (from.parameter + to.parameter) / 2, point: along(from.point, from.direction, reach) };
  const next = pieces[i + 1]?.from.direction;
  return next && dot(to.direction, next) > 1 - NEARLY_ZERO ? [bend] : [bend, to];
}

/** How long the line between the ends of a piece is, and how far the curve turns away from it at each end. */
function measure({ from, to }: Piece): { chord: number; turns: number[] } {
  const chord = subtract(to.point, from.point);
  return {
    chord: length(chord),
    // Where control points coincide, there is no direction.
    turns: [from, to].map(({ direction }) => (length(direction) > 0 ? angleBetween(direction, chord) : 0)),
  };
}

function angleBetween(a: Point, b: Point): number {
  return Math.acos(Math.min(1, Math.max(-1, dot(a, normalize(b)))));
}

/** Mixes the control points until one is left (de Boor's algorithm). The last two lie in the curve's direction. */
function placeOn({ degree, controls, knots }: Spline, span: number, parameter: number): Place {
  let row = controls.slice(span - degree, span + 1);
  let [before, after] = row;
  for (let step = 1; step <= degree; step++) {
    [before, after] = row;
    row = row.slice(1).map((control, i) => {
      const [left, right] = [knots[span - degree + step + i], knots[span + 1 + i]];
      const share = (parameter - left) / (right - left);
      return control.map((value, axis) => row[i][axis] * (1 - share) + value * share);
    });
  }
  return { parameter, point: project(row[0]), direction: normalize(subtract(project(after), project(before))) };
}

function project([x, y, z, weight]: number[]): Point {
  return scale([x, y, z], 1 / weight);
}
