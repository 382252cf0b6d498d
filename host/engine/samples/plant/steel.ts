import { box, cylinder, member, UNIT_BOX } from '../../model/geometry/parts';
import { extruded } from '../../model/geometry/shapes';
import { along, between, distance, frame, normalize, subtract } from '../../model/geometry/vectors';
import type { Point } from '../../model/types';
import { pairs, type SampleKit, steps } from '../SampleKit';
import { railing, raised } from '../sharedParts';
import { Color, Kinds } from './kinds';

/** Members end at each other's faces, so that the plant has no clashes but the planted ones. */
const COLUMN_SIZE = 0.3;
const HALF_WEB = 0.05;
const BEAM_DEPTH = 0.3;
const FOOTING_HEIGHT = 0.3;
export const GRATING_THICKNESS = 0.04;

const RIGHT_HALF_OF_I: [number, number][] = [
  [0.5, -0.5],
  [0.5, -0.4],
  [HALF_WEB, -0.4],
  [HALF_WEB, 0.4],
  [0.5, 0.4],
  [0.5, 0.5],
];
const I_SECTION = extruded([...RIGHT_HALF_OF_I, ...RIGHT_HALF_OF_I.map(([x, y]): [number, number] => [-x, -y])]);

/** A square with its corners cut out for the columns. */
const NOTCHED_CORNER: [number, number][] = [
  [0.5, 0.465],
  [0.47, 0.465],
  [0.47, 0.5],
];
const DECK = extruded(
  [
    [1, 1],
    [-1, 1],
    [-1, -1],
    [1, -1],
  ].flatMap(([signX, signY]) => {
    const corner = NOTCHED_CORNER.map(([x, y]): [number, number] => [x * signX, y * signY]);
    return signX === signY ? corner : corner.reverse();
  }),
);

/** A footing with one length of column for each level above it. */
export function addColumn(kit: SampleKit, x: number, y: number, levels: number[]): void {
  kit.add(Kinds.foundation, [box([x - 0.4, y - 0.4, 0], [x + 0.4, y + 0.4, FOOTING_HEIGHT], Color.concrete)]);
  for (const [bottom, top] of pairs([FOOTING_HEIGHT, ...levels])) {
    const part = member(I_SECTION, [x, y, bottom], [x, y, top], COLUMN_SIZE, COLUMN_SIZE, Color.steel);
    kit.add(Kinds.column, [part], { Profile: 'HEB 300', Length: top - bottom, Weight: 117 * (top - bottom) });
  }
}

/** A beam between two columns, given by the top of its steel. Along X it meets their webs, along Y their flanges. */
export function addBeam(kit: SampleKit, from: Point, to: Point): void {
  const trim = COLUMN_SIZE * (from[1] === to[1] ? HALF_WEB : 0.5);
  addSection(kit, shortened(from, to, trim), 0.18, BEAM_DEPTH, 'IPE 300', 42);
}

/** A light beam along Y between two beams. */
export function addJoist(kit: SampleKit, from: Point, to: Point): void {
  addSection(kit, shortened(from, to, 0.09), 0.1, 0.2, 'IPE 200', 22);
}

function addSection(kit: SampleKit, ends: Point[], width: number, depth: number, profile: string, kgPerMetre: number) {
  const [start, end] = ends.map((point) => raised(point, -depth / 2));
  const length = distance(start, end);
  const part = member(I_SECTION, start, end, width, depth, Color.steel);
  kit.add(Kinds.beam, [part], { Profile: profile, Length: length, Weight: kgPerMetre * length });
}

/** Two braces from the feet of neighbouring columns to the middle of the beam at the height `top`. */
export function addBracing(kit: SampleKit, a: Point, b: Point, top: number): void {
  for (const foot of shortened(a, b, 0.21)) {
    const [topX, topY] = shortened(foot, between(a, b, 0.5), 0.05)[1];
    const [start, end] = shortened(raised(foot, FOOTING_HEIGHT + 0.06), [topX, topY, top - BEAM_DEPTH], 0.06);
    kit.add(Kinds.brace, [cylinder(start, end, 0.12, Color.steel)], {
      Profile: 'CHS 114',
      Length: distance(start, end),
    });
  }
}

/** The floor of the bay between four columns. */
export function addGrating(kit: SampleKit, [x0, x1]: number[], [y0, y1]: number[], z: number): void {
  const matrix = frame([x1 - x0, 0, 0], [0, y1 - y0, 0], [0, 0, GRATING_THICKNESS], [(x0 + x1) / 2, (y0 + y1) / 2, z]);
  kit.add(Kinds.grating, [{ shape: DECK, matrix, color: Color.grating }], { Area: (x1 - x0) * (y1 - y0) });
}

export function addHandrail(kit: SampleKit, from: Point, to: Point): void {
  kit.add(Kinds.handrail, railing(from, to, Color.safety), { Length: distance(from, to) });
}

/** A flight of stairs along Y, one metre wide, between two points on its centre line. */
export function addFlight(kit: SampleKit, from: Point, to: Point): void {
  const count = Math.round((to[2] - from[2]) / 0.2);
  const going = Math.abs(to[1] - from[1]) / count;
  for (const step of steps(0.5, 1, count)) {
    const [x, y, z] = between(from, to, step / count);
    kit.add(Kinds.tread, [box([x - 0.5, y - going / 2, z], [x + 0.5, y + going / 2, z + 0.04], Color.galvanized)]);
  }
  for (const side of [-0.53, 0.53]) {
    const [start, end] = shortened(along(from, [1, 0, 0], side), along(to, [1, 0, 0], side), 0.2);
    kit.add(Kinds.stringer, [member(UNIT_BOX, start, end, 0.06, 0.24, Color.steel)], { Length: distance(start, end) });
    addHandrail(kit, raised(start, 0.17), raised(end, 0.17));
  }
}

export function shortened(from: Point, to: Point, atEachEnd: number): [Point, Point] {
  const direction = normalize(subtract(to, from));
  return [along(from, direction, atEachEnd), along(to, direction, -atEachEnd)];
}
