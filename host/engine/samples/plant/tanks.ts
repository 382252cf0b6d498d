/*
 * Builds the storage tank, the distillation tower and the storage sphere, each as an assembly of
 * foundations, shell and access steel. Each builder works out its connection points first, draws
 * nozzles that end exactly there, and returns the points with the id of the tagged vessel, so that
 * pipes can be attached. Rings, stairs and legs are all placed by a share of a turn around the
 * centre, and the railings are strung between such points.
 */
import type { Part } from '../../model/geometry/packGeometry';
import { cylinder, member, UNIT_BOX, unitCylinder } from '../../model/geometry/parts';
import { onCircle, turned } from '../../model/geometry/shapes';
import { add } from '../../model/geometry/vectors';
import type { Id, Point } from '../../model/types';
import { pairs, type SampleKit, steps } from '../SampleKit';
import { bar, RAIL_HEIGHT, railing, raised, unitSphere } from '../sharedParts';
import { EQUIPMENT_LIST_LINK } from './documents';
import { type Connected, nozzle, pressureShell, SHAFT_HEIGHT, SHELL, vesselValues } from './equipment';
import { Color, Kinds } from './kinds';

/**
 * The wall and the roof cone share this number so that their facets meet along the eaves.
 */
const TANK_SIDES = 48;
const TANK_WALL = unitCylinder(TANK_SIDES);
const CONE = turned(
  [
    [0, 0],
    [0.5, 0],
    [0, 1],
  ],
  TANK_SIDES,
);
const SPHERE = unitSphere(20, 40);
const TANK_RADIUS = 4.4;
const PLINTH_HEIGHT = 0.3;
const PLATFORM_WIDTH = 1.1;

/** The point at a distance and a share of a turn from a centre, and higher up. */
function around(centre: Point, radius: number, turns: number, height = 0): Point {
  return add(centre, [...onCircle(turns, radius), height]);
}

/** A storage tank with a stair winding up its south side. Its two outlets face south. */
export function addTank(kit: SampleKit, tag: string, centre: Point, height: number): { id: Id; outlets: Point[] } {
  const [floor, eaves] = [raised(centre, PLINTH_HEIGHT), raised(centre, height)];
  // Both outlets face straight south. At 1.3 to the side the round wall has already curved back to
  // about 4.2 from the centre line, so the nozzles below start one metre behind their faces, at
  // 3.75, to begin inside it.
  const outlets = [-1.3, 1.3].map((x) => add(centre, [x, -TANK_RADIUS - 0.35, SHAFT_HEIGHT]));
  return kit.assembly(Kinds.unit, tag, {}, () => {
    kit.add(Kinds.foundation, [cylinder(centre, floor, 2 * TANK_RADIUS + 0.4, Color.concrete, TANK_WALL)]);
    const parts = [
      cylinder(floor, raised(eaves, -1.7), 2 * TANK_RADIUS, Color.tank, TANK_WALL),
      cylinder(raised(eaves, -1.7), raised(eaves, -0.9), 2 * TANK_RADIUS, Color.steel, TANK_WALL),
      cylinder(raised(eaves, -0.9), eaves, 2 * TANK_RADIUS, Color.tank, TANK_WALL),
      cylinder(eaves, raised(eaves, 0.9), 2 * TANK_RADIUS, Color.tank, CONE),
      ...nozzle(eaves, raised(eaves, 1.3), Color.galvanized, 0.4),
      ...outlets.flatMap((face) => nozzle(add(face, [0, 1, 0]), face, Color.tank, 0.25)),
    ];
    const values = { ...vesselValues('Crude storage', 2 * TANK_RADIUS, height), Service: 'Crude feed' };
    const id = kit.tagged(Kinds.tank, tag, parts, values, [EQUIPMENT_LIST_LINK]);
    addWindingStair(kit, centre, height);
    // Near the rim the cone has already risen: 0.1 in from the edge it is 0.1 / 4.4 * 0.9, about
    // 0.02, above the eaves. The lift of 0.04 keeps the rail clear of it.
    kit.add(Kinds.handrail, ringRailing(raised(eaves, 0.04), TANK_RADIUS - 0.1, 24));
    return { id, outlets };
  });
}

function addWindingStair(kit: SampleKit, centre: Point, height: number): void {
  // Rounding the count and dividing the height by it makes all rises equal, and the last tread
  // arrives exactly at the eaves.
  const count = Math.round(height / 0.2);
  const treadEnd = (step: number, out: number) =>
    around(centre, TANK_RADIUS + out, 0.5 + step / 110, (step * height) / count);
  // The first step is left out: at a height of about 0.2 it would lie inside the plinth, which is
  // 0.3 high and stands out 0.2 beyond the wall. The second, at about 0.4, clears it.
  for (const step of steps(2, 1, count - 1)) {
    kit.add(Kinds.tread, [member(UNIT_BOX, treadEnd(step, 0.01), treadEnd(step, 0.85), 0.27, 0.05, Color.galvanized)]);
  }
  // Thirteen points give twelve straight pieces. Each piece cuts a little inside the arc, about
  // 0.03 for a tank 9 high, so the points lie at 0.93 to keep the stringer off the treads, which
  // end at 0.85.
  const feet = steps(2, (count - 2) / 12, 13).map((step) => treadEnd(step, 0.93));
  const stringer = pairs(feet).map(([from, to]) => member(UNIT_BOX, from, to, 0.04, 0.2, Color.safety));
  kit.add(Kinds.handrail, [...stringer, ...railingThrough(feet)]);
}

function railingThrough(feet: Point[]): Part[] {
  return pairs(feet).flatMap(([from, to]) => railing(from, to, Color.safety));
}

function ringRailing(centre: Point, radius: number, posts: number): Part[] {
  // One point more than there are posts: the last is a full turn on from the first and closes the
  // ring.
  return railingThrough(steps(0, 1 / posts, posts + 1).map((turns) => around(centre, radius, turns)));
}

/** A distillation column with platforms and ladders. It is fed from the west, and its vapour leaves at the top. */
export function addTower(kit: SampleKit, tag: string, centre: Point, diameter: number, height: number): Connected {
  const [inlet, outlet] = [add(centre, [-diameter / 2 - 0.4, 0, 9.4]), raised(centre, height + diameter / 4 + 0.3)];
  // The count keeps the top platform at least one metre below `height`. A height of 22 gives four
  // levels: 6, 11, 16 and 21.
  const levels = steps(6, 5, Math.floor((height - 2) / 5));
  return kit.assembly(Kinds.unit, tag, {}, () => {
    kit.add(Kinds.foundation, [cylinder(centre, raised(centre, 0.4), diameter + 0.3, Color.concrete, SHELL)]);
    const parts = [
      cylinder(raised(centre, 0.4), raised(centre, 3), diameter, Color.concrete, SHELL),
      ...pressureShell(raised(centre, 3), raised(centre, height), diameter, Color.cladding),
      ...levels.flatMap((z) =>
        nozzle(raised(centre, z + 1), add(centre, [0, -diameter / 2 - 0.2, z + 1]), Color.galvanized, 0.45),
      ),
      ...nozzle(raised(centre, inlet[2]), inlet, Color.cladding),
      ...nozzle(raised(centre, height), outlet, Color.cladding, 0.25),
    ];
    const values = { ...vesselValues('Fractionator', diameter, height), 'Design Pressure': 10, Insulated: true };
    const id = kit.tagged(Kinds.tower, tag, parts, values, [EQUIPMENT_LIST_LINK]);
    const [inner, outer] = [diameter / 2 + 0.01, diameter / 2 + PLATFORM_WIDTH];
    // The ring is drawn with its real radii, so it is placed below with a diameter of 1, which
    // leaves them unscaled. Only its thickness is stretched, from 1 to 0.12.
    const deck = turned(
      [
        [inner, 0],
        [outer, 0],
        [outer, 1],
        [inner, 1],
        [inner, 0],
      ],
      32,
    );
    // Each ladder stands on the platform below, or on the ground, and stops at the underside of
    // the next deck. It is on the east side, away from the inlet and the southern nozzles.
    for (const [below, z] of pairs([0, ...levels])) {
      kit.add(Kinds.platform, [
        cylinder(raised(centre, z - 0.12), raised(centre, z), 1, Color.grating, deck),
        ...ringRailing(raised(centre, z), outer - 0.06, 16),
        ...ladder(add(centre, [inner + 0.25, 0, below]), z - below - 0.12),
      ]);
    }
    return { id, inlet, outlet };
  });
}

function ladder(foot: Point, height: number): Part[] {
  const [left, right] = [-0.22, 0.22].map((y) => add(foot, [0, y, 0]));
  // The rungs stop short of the top: a height of 4.88 gives 16 - 1 = 15 of them, the last at 4.5.
  return [
    ...[left, right].map((side) => bar(side, raised(side, height), Color.safety)),
    ...steps(0.3, 0.3, Math.floor(height / 0.3) - 1).map((z) =>
      bar(raised(left, z), raised(right, z), Color.safety, 0.03),
    ),
  ];
}

/** A storage sphere on braced legs, with its nozzle on top. */
export function addSphere(kit: SampleKit, tag: string, centre: Point, radius: number): Connected {
  // The sphere's lowest point hangs 1.6 above the ground. The braces end 2.2 below the equator, so
  // they climb only if the radius is more than 1.2.
  const equator = radius + 1.6;
  const top = raised(centre, equator + radius + RAIL_HEIGHT / 2);
  // Eight legs, with the first repeated as a ninth point so that the pairs close the ring. The
  // foundations skip one of the two equal points, and each pair draws only its first leg.
  const feet = steps(1 / 16, 1 / 8, 9).map((turns) => around(centre, radius - 0.05, turns));
  return kit.assembly(Kinds.unit, tag, {}, () => {
    for (const foot of feet.slice(1)) kit.add(Kinds.foundation, [cylinder(foot, raised(foot, 0.4), 1, Color.concrete)]);
    const parts = [
      cylinder(raised(centre, equator - radius), raised(centre, equator + radius), 2 * radius, Color.tank, SPHERE),
      ...pairs(feet).flatMap(([a, b]) => [
        cylinder(raised(a, 0.4), raised(a, equator), 0.4, Color.steel),
        bar(raised(a, 0.6), raised(b, equator - 2.2), Color.steel, 0.07),
        bar(raised(b, 0.6), raised(a, equator - 2.2), Color.steel, 0.07),
      ]),
      ...nozzle(raised(centre, equator + radius - 0.2), top, Color.tank),
    ];
    const values = { Diameter: 2 * radius, Volume: (4 * Math.PI * radius ** 3) / 3, Service: 'Liquefied gas' };
    return { id: kit.tagged(Kinds.sphere, tag, parts, values, [EQUIPMENT_LIST_LINK]), inlet: top, outlet: top };
  });
}
