/*
 * Builds the pipe rack with its cable trays and air coolers, and routes pipelines along it. A line
 * is placed by a tier and a lane, from which its height, its sideways position and its rests all
 * follow. Lines between two leads cross above the other lanes before they drop into their own,
 * while headers rise from the ground beyond the ends of the rack. Both hand their finished route
 * and rests to the same pipeline function.
 */
import type { Part } from '../../model/geometry/packGeometry';
import { box, cylinder } from '../../model/geometry/parts';
import { turned } from '../../model/geometry/shapes';
import type { Point } from '../../model/types';
import { pairs, type SampleKit, steps } from '../SampleKit';
import { bar } from '../sharedParts';
import { Color, Kinds } from './kinds';
import { addPipeline, diameterOf, type Lead, type LineNumber } from './piping';
import { addBeam, addBracing, addColumn } from './steel';

/** The pipe rack runs along the X axis. Its two lower tiers carry pipes, and the top one cable trays. */
const BENTS = steps(-30, 6, 11);
const HALF_WIDTH = 2.5;
const TIERS = [4.4, 6.2, 8];
/**
 * Eight lanes, symmetrical about the middle of the rack: from -1.925 to -1.925 + 7 * 0.55 = 1.925.
 */
const LANES = steps(-1.925, 0.55, 8);
const SHOE_HEIGHT = 0.1;
/** Pipes enter and leave the rack this far above those that run along it. */
const CROSSING_RISE = 0.85;
const TRAY_LENGTH = 3;
const FAN_RING = turned(
  [
    [0.47, 0],
    [0.5, 0],
    [0.5, 1],
    [0.47, 1],
    [0.47, 0],
  ],
  24,
);

type Lane = [tier: 0 | 1, lane: number];

export function addRack(kit: SampleKit): void {
  kit.assembly(Kinds.structure, 'PR-01', {}, () => {
    for (const x of BENTS) for (const z of TIERS) addBeam(kit, [x, -HALF_WIDTH, z], [x, HALF_WIDTH, z]);
    for (const y of [-HALF_WIDTH, HALF_WIDTH]) {
      // With a single level, each column is one length from its footing to the top tier, and the
      // lower beams meet it on the way.
      for (const x of BENTS) addColumn(kit, x, y, [TIERS[2]]);
      pairs(BENTS).forEach(([west, east], bay) => {
        for (const z of TIERS) addBeam(kit, [west, y, z], [east, y, z]);
        if (bay % 3 === 0) addBracing(kit, [west, y, 0], [east, y, 0], TIERS[0]);
      });
    }
  });
  [-1.4, -0.5, 0.5, 1.4].forEach((y, i) => {
    addTrayRun(kit, `CT-0${i + 1}`, [BENTS[0], y, TIERS[2]], BENTS.at(-1)! - BENTS[0], i < 2 ? 400 : 24);
  });
  [-18, -12, -6].forEach((west, i) => {
    kit.tagged(Kinds.cooler, `AC-50${i + 1}`, coolerParts(west), { Power: 44, 'Design Temperature': 150 });
  });
}

/** Ladder trays, laid end to end along X. */
export function addTrayRun(kit: SampleKit, tag: string, [start, y, z]: Point, length: number, voltage: number): void {
  kit.assembly(Kinds.trayRun, tag, { Voltage: voltage }, () => {
    // The length should be a whole multiple of TRAY_LENGTH. The rack's 60 gives 20 trays.
    for (const x of steps(start, TRAY_LENGTH, length / TRAY_LENGTH)) {
      const sides = [-0.3, 0.27].map((side) =>
        box([x, y + side, z], [x + TRAY_LENGTH, y + side + 0.03, z + 0.12], Color.tray),
      );
      const rungs = steps(x + 0.25, 0.5, 6).map((at) =>
        box([at, y - 0.27, z], [at + 0.06, y + 0.27, z + 0.03], Color.tray),
      );
      kit.add(Kinds.tray, [...sides, ...rungs], { Length: TRAY_LENGTH });
    }
  });
}

/** A pipeline that climbs from the end of one lead onto the rack, follows its lane, and leaves for the other lead. */
export function addRackLine(kit: SampleKit, line: LineNumber, from: Lead, [tier, lane]: Lane, to: Lead): void {
  // Half the diameter is added so that pipes of different sizes all rest with their undersides on
  // the shoes.
  const [y, z] = [LANES[lane], TIERS[tier] + SHOE_HEIGHT + diameterOf(line) / 2];
  const [entry, exit] = [from, to].map(({ points }): Point[] => {
    const [leadX, leadY] = points.at(-1)!;
    return [
      [leadX, leadY, z + CROSSING_RISE],
      [leadX, y, z + CROSSING_RISE],
      [leadX, y, z],
    ];
  });
  // The rests need just the X of each end, which the three points of an entry or exit share. The
  // exit is built outwards from its lead, like the entry, so it is reversed to run from the lane
  // to the lead.
  const rests = restsBetween(entry[0][0], exit[0][0], [tier, lane]);
  addPipeline(kit, line, from, [...entry, ...exit.reverse()], to, rests);
}

/** A utility line that comes out of the ground at one end of the rack and goes back into it at the other. */
export function addHeader(kit: SampleKit, line: LineNumber, [tier, lane]: Lane): void {
  const [y, z] = [LANES[lane], TIERS[tier] + SHOE_HEIGHT + diameterOf(line) / 2];
  // The upper tier reaches one metre further out, to 32.2 instead of 31.2, so its vertical ends
  // pass outside a lower header in the same lane.
  const reach = BENTS.at(-1)! + 1.2 + tier;
  const [from, to] = [-reach, reach].map(
    (x): Lead => ({
      points: [
        [x, y, 0],
        [x, y, z],
      ],
    }),
  );
  addPipeline(kit, line, from, [], to, restsBetween(-reach, reach, [tier, lane]));
}

function restsBetween(a: number, b: number, [tier, lane]: Lane): Point[][] {
  // The ends may come in either order. Between 9 and -20, bents from -19.4 to 8.4 qualify, which
  // gives rests at -18, -12, -6, 0 and 6. Each rest spans from the steel to the underside of the
  // pipe.
  const clearOfElbows = BENTS.filter((x) => x > Math.min(a, b) + 0.6 && x < Math.max(a, b) - 0.6);
  return clearOfElbows.map((x) => [
    [x, LANES[lane], TIERS[tier]],
    [x, LANES[lane], TIERS[tier] + SHOE_HEIGHT],
  ]);
}

function coolerParts(west: number): Part[] {
  const [base, bottom, top] = [TIERS[2], TIERS[2] + 1.2, TIERS[2] + 2];
  const legs = [west + 0.3, west + 5.7].flatMap((x) =>
    [-HALF_WIDTH, HALF_WIDTH].map((y) => bar([x, y, base], [x, y, bottom], Color.galvanized, 0.16)),
  );
  // The ring's inner radius is 0.47 * 2.6 = 1.22, so blades that reach 1.15 fit inside it. The fan
  // centres are 2.8 apart, which leaves 0.2 between two rings.
  const fans = [west + 1.6, west + 4.4].flatMap((x) => [
    cylinder([x, 0, top], [x, 0, top + 0.55], 2.6, Color.galvanized, FAN_RING),
    cylinder([x, 0, top], [x, 0, top + 0.4], 0.45, Color.valve),
    box([x - 1.15, -0.14, top + 0.25], [x + 1.15, 0.14, top + 0.3], Color.valve),
    box([x - 0.14, -1.15, top + 0.25], [x + 0.14, 1.15, top + 0.3], Color.valve),
  ]);
  return [box([west + 0.1, -2.7, bottom], [west + 5.9, 2.7, top], Color.cladding), ...legs, ...fans];
}
