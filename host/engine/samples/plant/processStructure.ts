/*
 * Builds the steel frame with its floors, edge rails and stair tower, and sets piped drums and
 * receivers on those floors. Positions derive from the column lines and steel tops held in shared
 * constants, so frame, rails, stair and drums stay aligned when one of these changes. The drums
 * come back as leads, paths that start at an inlet and end beside the structure, where a rack
 * pipeline can take over.
 */
import { box } from '../../model/geometry/parts';
import type { Point } from '../../model/types';
import { pairs, type SampleKit, steps } from '../SampleKit';
import { bar, raised } from '../sharedParts';
import { addDrum, addReceiver } from './equipment';
import { Color, Kinds } from './kinds';
import { addPipeline, type Lead } from './piping';
import {
  addBeam,
  addBracing,
  addColumn,
  addFlight,
  addGrating,
  addHandrail,
  addJoist,
  GRATING_THICKNESS,
} from './steel';

/** The column lines and the tops of the steel. */
const XS = steps(6, 6, 4);
const YS = steps(-16, 5, 3);
const LEVELS = steps(5, 5, 3);
const [WEST, EAST, SOUTH, NORTH] = [XS[0], XS[3], YS[0], YS[2]];
/** Pipes drop towards the rack between it and the structure. */
const RISER_Y = NORTH + 1.4;
const RAIL_INSET = 0.14;

/** For each floor, the bays that have a drum, and where its inlet is. No two inlets are in line, or their pipes would meet. */
const DRUMS = [
  { bays: [0, 1, 2], nozzles: [0, -1.2] },
  { bays: [0, 2], nozzles: [1.3, -1.2] },
  { bays: [1, 2], nozzles: [-1, 1.2] },
];

export function addProcessStructure(kit: SampleKit): void {
  kit.assembly(Kinds.structure, 'ST-01', {}, () => {
    for (const x of XS) for (const y of YS) addColumn(kit, x, y, LEVELS);
    for (const [below, z] of pairs([0, ...LEVELS])) {
      addFloor(kit, z);
      // The rails stand on the grating, which lies on top of the steel at z.
      addEdgeRails(kit, z + GRATING_THICKNESS);
      for (const bay of [0, 2]) addBracing(kit, [XS[bay], SOUTH, below], [XS[bay + 1], SOUTH, below], z);
      addBracing(kit, [WEST, YS[0], below], [WEST, YS[1], below], z);
    }
  });
  kit.assembly(Kinds.structure, 'ST-02', {}, () => addStairTower(kit));
}

/** Adds the drums, each piped to a receiver, and returns the leads from their inlets to the rack, floor by floor. */
export function addDrums(kit: SampleKit, lastDrumLength: number): Lead[] {
  // The index runs on across the floors: V-301 to V-303 on the first, V-304 and V-305 on the
  // second, V-306 and V-307 on the third. Receivers and pipelines share it, so a bay added to a
  // lower floor renumbers all that follow.
  const places = DRUMS.flatMap(({ bays, nozzles }, floor) => bays.map((bay) => ({ bay, floor, nozzles })));
  return places.map(({ bay, floor, nozzles }, i) => {
    const z = LEVELS[floor] + GRATING_THICKNESS;
    const length = i === places.length - 1 ? lastDrumLength : 3.4;
    const drum = addDrum(kit, `V-30${i + 1}`, [XS[bay] + 3, NORTH - 2.5, z], nozzles, length);
    const receiver = addReceiver(kit, `V-31${i + 1}`, [drum.outlet[0], SOUTH + 2.5, z]);
    // Ignores the height of the point it is given. On the first floor it yields 5.04 + 4.2 = 9.24,
    // which stays below the next floor's beams, whose undersides are at 10 - 0.3 = 9.7.
    const overhead = ([x, y]: Point): Point => [x, y, z + 4.2];
    const [from, to] = [
      { points: [drum.outlet, overhead(drum.outlet)], equipment: drum.id },
      { points: [receiver.inlet, overhead(receiver.inlet)], equipment: receiver.id },
    ];
    addPipeline(kit, `150-CD-${301 + i}`, from, [], to);
    return { points: [drum.inlet, overhead(drum.inlet), overhead([drum.inlet[0], RISER_Y, 0])], equipment: drum.id };
  });
}

function addFloor(kit: SampleKit, z: number): void {
  for (const [west, east] of pairs(XS)) {
    for (const y of YS) addBeam(kit, [west, y, z], [east, y, z]);
    for (const [south, north] of pairs(YS)) {
      // Three joists divide each bay of 6 into strips of 1.5, and the beams themselves carry the
      // outer edges.
      for (const x of steps(west + 1.5, 1.5, 3)) addJoist(kit, [x, south, z], [x, north, z]);
      addGrating(kit, [west, east], [south, north], z);
    }
  }
  for (const x of XS) for (const [south, north] of pairs(YS)) addBeam(kit, [x, south, z], [x, north, z]);
}

/** Rails all round, with a gap where the stair arrives. */
function addEdgeRails(kit: SampleKit, z: number): void {
  for (const [west, east] of pairs(XS)) {
    for (const y of [SOUTH + RAIL_INSET, NORTH - RAIL_INSET])
      addHandrail(kit, [west + 0.25, y, z], [east - 0.25, y, z]);
  }
  // On the east side the southern rail starts at -16 + 1.4 = -14.6, which leaves the edge open
  // beside the stair landing between -15.8 and -14.7.
  for (const [south, north] of pairs(YS)) {
    addHandrail(kit, [WEST + RAIL_INSET, south + 0.25, z], [WEST + RAIL_INSET, north - 0.25, z]);
    addHandrail(
      kit,
      [EAST - RAIL_INSET, south + (south === SOUTH ? 1.4 : 0.25), z],
      [EAST - RAIL_INSET, north - 0.25, z],
    );
  }
}

/** Two flights for each floor on the east side, with landings between four posts. */
function addStairTower(kit: SampleKit): void {
  const [west, east] = [EAST + 0.45, EAST + 3.05];
  const [foot, turn] = [SOUTH + 1.3, SOUTH + 4.8];
  // The flights meet the landing at `edge`, and `back` is the far side. It may lie north or south
  // of `edge`, so the signs below move the rails 0.05 inwards in both cases.
  const addLanding = (edge: number, back: number, z: number, from: number) => {
    kit.add(Kinds.platform, [box([from, edge, z - 0.1], [east, back, z + GRATING_THICKNESS], Color.grating)]);
    const [railY, railZ] = [back + Math.sign(edge - back) * 0.05, z + GRATING_THICKNESS];
    addHandrail(kit, [west, railY, railZ], [east - 0.15, railY, railZ]);
    addHandrail(kit, [east - 0.05, railY, railZ], [east - 0.05, edge + Math.sign(back - edge) * 0.05, railZ]);
  };
  for (const [below, z] of pairs([0, ...LEVELS])) {
    const halfway = (below + z) / 2;
    addFlight(kit, [east - 0.6, foot, below], [east - 0.6, turn, halfway]);
    addLanding(turn, turn + 1.1, halfway, west);
    addFlight(kit, [west + 0.6, turn, halfway], [west + 0.6, foot, z]);
    // This landing reaches west to the face of the floor's edge beam, half its width of 0.18 from
    // the column line. The halfway landing stops at the tower's own west side.
    addLanding(foot, foot - 1.1, z, EAST + 0.09);
  }
  for (const post of [west + 0.1, east - 0.1].flatMap((x): Point[] => [
    [x, foot - 1.18, 0],
    [x, turn + 1.18, 0],
  ])) {
    // The southern posts reach the top floor at 15. The northern ones carry only halfway landings,
    // the highest of which is at (10 + 15) / 2 = 12.5.
    const height = post[1] < foot ? LEVELS[2] : LEVELS[2] - 2.5;
    kit.add(Kinds.column, [bar(post, raised(post, height), Color.steel, 0.16)], { Profile: 'SHS 160', Length: height });
  }
}
