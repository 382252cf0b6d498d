/*
 * Turns a list of points into a pipeline of flanges, spools, elbows, valves and gauges. The line
 * number supplies both the diameter and the service, which sets the colour and the values. A
 * fitter then walks along the points leg by leg, and each component starts where the one before
 * ended, so the calls must follow the order of flow. The components are related to their
 * neighbours, and the pipeline to the equipment at its ends.
 */
import type { Part } from '../../model/geometry/packGeometry';
import { box, cylinder } from '../../model/geometry/parts';
import { bent, turned } from '../../model/geometry/shapes';
import { along, between, cross, distance, frame, normalize, scale, subtract } from '../../model/geometry/vectors';
import type { Id, Point } from '../../model/types';
import { pairs, type SampleKit, steps, type Values } from '../SampleKit';
import { bar } from '../sharedParts';
import { Color, Kinds } from './kinds';

/** In diameters of the pipe. */
const BEND_RADIUS = 1.5;
const LONGEST_SPOOL = 6;
const FLANGE_THICKNESS = 0.05;
/**
 * In diameters of the pipe, whereas the spool length and the flange thickness above are in metres.
 */
const FLANGE_WIDTH = 1.7;

/**
 * Made for a bend radius of 1 and scaled up when placed. The pipe's radius is half a diameter and
 * the bend's is 1.5, so the tube's radius here is a third. The turn is a quarter circle.
 */
const ELBOW = bent(0.5 / BEND_RADIUS, 0.25, 4, 12);
const HANDWHEEL = bent(0.13, 1, 12, 4);
/**
 * Pairs of radius and height, closed at both ends by a radius of 0. Drawn at 1.7 pipe diameters,
 * the ends have a radius of 0.51 diameters, just over the pipe's own, and the middle bulges to
 * 0.71.
 */
const VALVE_BODY = turned(
  [
    [0, 0],
    [0.3, 0],
    [0.42, 0.35],
    [0.42, 0.65],
    [0.3, 1],
    [0, 1],
  ],
  12,
);

/** What flows in a pipeline, by the code in its line number. */
const SERVICES = {
  CR: { color: 0x8a6f4dff, values: service('Crude feed', 16, 60) },
  PF: { color: 0x55a868ff, values: service('Preheated feed', 25, 180) },
  OV: { color: 0xe8c547ff, values: service('Overhead vapour', 10, 120) },
  CD: { color: 0x9b72c4ff, values: service('Condensate', 10, 80) },
  LG: { color: 0xe07b39ff, values: service('Liquefied gas', 25, 40) },
  CW: { color: 0x3ba7dbff, values: service('Cooling water', 10, 35) },
  FW: { color: 0xd23b2fff, values: service('Fire water', 16, 30) },
  ST: { color: 0xdfe3e8ff, values: service('Steam', 40, 250) },
  UA: { color: 0x62c6c9ff, values: service('Utility air', 10, 40) },
};

function service(name: string, pressure: number, temperature: number): Values {
  // Both limits are exclusive. Steam at 250 is the one service above 200, while preheated feed at
  // 180 and overhead vapour at 120 are insulated but stay carbon steel.
  const Material = temperature > 200 ? 'Alloy steel P11' : 'Carbon steel A106';
  return {
    Service: name,
    'Design Pressure': pressure,
    'Design Temperature': temperature,
    Insulated: temperature > 100,
    Material,
  };
}

/** Size in millimetres, service and serial number, as in "200-CR-101". */
export type LineNumber = `${number}-${keyof typeof SERVICES}-${number}`;

/** Where a pipeline begins or ends: the way from a nozzle outwards, and the equipment that has the nozzle. */
export interface Lead {
  points: Point[];
  equipment?: Id;
}

/**
 * Parsing stops at the first hyphen, so "200-CR-101" gives 0.2 metres.
 */
export const diameterOf = (line: LineNumber): number => Number.parseInt(line, 10) / 1000;

/** Adds the components of a pipeline that bends at right angles. `rests` are its supports, each from foot to top. */
export function addPipeline(
  kit: SampleKit,
  line: LineNumber,
  from: Lead,
  via: Point[],
  to: Lead,
  rests: Point[][] = [],
) {
  const { color, values } = SERVICES[line.split('-')[1] as keyof typeof SERVICES];
  const diameter = diameterOf(line);
  kit.assembly(Kinds.pipeline, line, { ...values, 'Line Number': line, 'Nominal Size': diameter * 1000 }, (id) => {
    // The end's points run outwards from its nozzle, so they are reversed to follow the flow. They
    // are copied first because `reverse` changes the array in place, and the lead belongs to the
    // caller.
    new PipeFitter(kit, diameter, color).lay([...from.points, ...via, ...[...to.points].reverse()]);
    for (const [[x, y, z], top] of rests) {
      kit.add(Kinds.shoe, [box([x - 0.15, y - 0.05, z], [x + 0.15, y + 0.05, top[2]], Color.galvanized)]);
    }
    // The relations follow the flow, from equipment to pipeline to equipment. An end without
    // equipment, such as a standpipe, gets none.
    if (from.equipment) kit.builder.relate('Feeds', from.equipment, id);
    if (to.equipment) kit.builder.relate('Feeds', id, to.equipment);
  });
}

/** Lays one component after the other, each connected to the one before. */
class PipeFitter {
  /**
   * Where the next component starts, which way it runs and what it connects to. A fitter serves a
   * single pipeline, so that its chain does not continue into another.
   */
  #position: Point = [0, 0, 0];
  #direction: Point = [0, 0, 0];
  #previous: Id | null = null;

  constructor(
    readonly kit: SampleKit,
    readonly diameter: number,
    readonly color: number,
  ) {}

  lay(points: Point[]): void {
    const legs = pairs(points);
    const radius = BEND_RADIUS * this.diameter;
    this.#position = points[0];
    legs.forEach(([start, corner], i) => {
      const isLast = i === legs.length - 1;
      this.#direction = normalize(subtract(corner, start));
      // Stops short of the corner to leave room for the elbow, or for the closing flange on the
      // last leg. With a diameter of 0.2 an elbow takes 0.3 from both legs, so a leg between two
      // corners must be longer than 0.6.
      const end = along(corner, this.#direction, isLast ? -FLANGE_THICKNESS : -radius);
      if (i === 0) this.#flange();
      // A pipeline with a single leg gets one valve, near its start.
      if (i === 0 || isLast) this.#valveOnTheWayTo(end, i === 0);
      this.#pipeTo(end);
      if (isLast) this.#flange();
      else this.#elbow(normalize(subtract(legs[i + 1][1], corner)), radius);
    });
  }

  /** Puts a valve near the end of the pipeline, if there is room for one. */
  #valveOnTheWayTo(end: Point, isNearStart: boolean): void {
    const length = 2 * this.diameter;
    // What is left for plain pipe after the valve and its two flanges. With a diameter of 0.2, a
    // stretch of 3 leaves 2.5.
    const spare = distance(this.#position, end) - length - 2 * FLANGE_THICKNESS;
    const gap = 0.5;
    // Leaves at least 0.1 of pipe on the far side of the valve. Otherwise the caller fills the
    // whole stretch with pipe.
    if (spare < gap + 0.1) return;
    if (isNearStart) this.#gauge();
    // Near the start the valve follows after 0.5 of pipe. Near the end the pipe comes first, 2 out
    // of a spare 2.5, and the caller lays the last 0.5.
    this.#pipeTo(along(this.#position, this.#direction, isNearStart ? gap : spare - gap));
    this.#flange();
    const [from, to] = this.#advance(length);
    this.#connect(this.kit.add(Kinds.valve, this.#valveParts(from, to), { Weight: 600 * this.diameter }));
    this.#flange();
  }

  /** A dial on a stem, on the side of the pipe just ahead. */
  #gauge(): void {
    // Points up from a level pipe and to -X from a rising one, opposite to the valve's stem. The
    // gauge neither advances the position nor joins the chain of connections.
    const side: Point = this.#direction[2] === 0 ? [0, 0, 1] : [-1, 0, 0];
    const foot = along(along(this.#position, this.#direction, 0.2), side, this.diameter / 2);
    const centre = along(foot, side, 0.2);
    const face = cross(side, this.#direction);
    // The pale disc is narrower but 0.01 thicker than the dark one, so it stands out by 0.005 on
    // both sides and the dial shows from either.
    const disc = (thickness: number, diameter: number, color: number) =>
      cylinder(along(centre, face, -thickness / 2), along(centre, face, thickness / 2), diameter, color);
    this.kit.add(Kinds.gauge, [
      bar(foot, centre, Color.galvanized, 0.02),
      disc(0.05, 0.16, Color.valve),
      disc(0.06, 0.13, Color.marking),
    ]);
  }

  #valveParts(from: Point, to: Point): Part[] {
    const { diameter } = this;
    const stem: Point = this.#direction[2] === 0 ? [0, 0, 1] : [1, 0, 0];
    const centre = between(from, to, 0.5);
    const hub = along(centre, stem, 2.2 * diameter);
    const radius = 0.9 * diameter;
    // Both axes already have the wheel's radius as their length, so they scale the wheel in its
    // matrix and also reach its rim as spokes, at -1 and 1.
    const [u, v] = [this.#direction, cross(stem, this.#direction)].map((axis) => scale(axis, radius));
    return [
      cylinder(from, to, FLANGE_WIDTH * diameter, Color.valve, VALVE_BODY),
      cylinder(centre, along(centre, stem, 1.4 * diameter), 0.7 * diameter, Color.valve),
      bar(centre, hub, Color.galvanized, 0.03),
      { shape: HANDWHEEL, matrix: frame(u, v, scale(stem, radius), hub), color: Color.handwheel },
      ...[u, v].map((spoke) => bar(along(hub, spoke, -1), along(hub, spoke, 1), Color.handwheel, 0.02)),
    ];
  }

  #pipeTo(end: Point): void {
    const total = distance(this.#position, end);
    // Equal lengths rather than full spools and a remainder: 13 metres become three of 4.33. The
    // small deduction keeps a rounding error from splitting exactly 12 metres into three. `end`
    // must lie straight ahead, as just its distance is used.
    const count = Math.ceil(total / LONGEST_SPOOL - 1e-6);
    for (const length of steps(total / count, 0, count)) {
      const part = cylinder(...this.#advance(length), this.diameter, this.color);
      this.#connect(this.kit.add(Kinds.pipe, [part], { Length: length, Weight: 210 * this.diameter * length }));
    }
  }

  #flange(): void {
    const part = cylinder(...this.#advance(FLANGE_THICKNESS), FLANGE_WIDTH * this.diameter, this.color);
    this.#connect(this.kit.add(Kinds.flange, [part]));
  }

  #elbow(next: Point, radius: number): void {
    // The centre lies beside the current position, towards the next leg. From there, x points back
    // to the elbow's start and y to its end.
    const centre = along(this.#position, next, radius);
    const [x, y] = [scale(next, -radius), scale(this.#direction, radius)];
    // The cross product of two axes of length `radius` has that length squared, so dividing by the
    // radius makes the third as long as the others and keeps the tube round.
    const matrix = frame(x, y, scale(cross(x, y), 1 / radius), centre);
    this.#connect(this.kit.add(Kinds.elbow, [{ shape: ELBOW, matrix, color: this.color }]));
    // This is one radius past the corner along the next leg. `lay` turns the direction when it
    // starts that leg.
    this.#position = along(centre, this.#direction, radius);
  }

  /**
   * Moves the position and returns both ends of the stretch, ready to be passed to `cylinder`.
   * Calling it therefore uses up the length, even if nothing is drawn.
   */
  #advance(length: number): [Point, Point] {
    const from = this.#position;
    this.#position = along(from, this.#direction, length);
    return [from, this.#position];
  }

  #connect(component: Id): void {
    // The first component has nothing before it, so a pipeline has one connection fewer than
    // connected components.
    if (this.#previous) this.kit.builder.relate('ConnectsTo', this.#previous, component);
    this.#previous = component;
  }
}
