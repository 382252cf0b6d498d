/*
 * Builds pumps, exchangers, drums and receivers out of a few shared shapes and reports where pipes
 * can be attached. Each builder derives its nozzle faces from a base position, uses the same
 * points for the geometry and the result, and returns them with the element's id. Pipelines start
 * and end exactly at these points, so a change to a nozzle moves the pipes too. Coordinates are
 * absolute, with Z upwards.
 */
import type { Part } from '../../model/geometry/packGeometry';
import { box, cylinder, unitCylinder } from '../../model/geometry/parts';
import { onCircle, turned } from '../../model/geometry/shapes';
import { add, along, normalize, subtract } from '../../model/geometry/vectors';
import type { Id, Point } from '../../model/types';
import { type SampleKit, steps, type Values } from '../SampleKit';
import { raised } from '../sharedParts';
import { Color, Kinds } from './kinds';

export const SHELL = unitCylinder(32);
/**
 * A quarter ellipse turned about its axis, from radius 0.5 at height 0 to radius 0 at height 1.
 * These are the proportions of a unit cylinder, so `cylinder` can stretch it to any diameter and
 * depth.
 */
const DISHED_HEAD = turned(
  steps(0, 0.05, 6)
    .map((turns) => onCircle(turns))
    .map(([cos, sin]) => [cos / 2, sin]),
  32,
);
/** The height of the pumps' shafts, and so of the pipes that feed them. */
export const SHAFT_HEIGHT = 1;

/** A piece of equipment and the faces of the nozzles through which it is filled and emptied. */
export interface Connected {
  id: Id;
  inlet: Point;
  outlet: Point;
}

/** A cylinder with a dished head on each end. */
export function pressureShell(from: Point, to: Point, diameter: number, color: number): Part[] {
  // The heads lie outside `from` and `to`, each a quarter of the diameter deep. A pump casing 0.12
  // long and 0.8 wide is thus 0.52 long overall. The two points must differ, or there is no axis.
  const axis = normalize(subtract(to, from));
  return [
    cylinder(from, to, diameter, color, SHELL),
    cylinder(from, along(from, axis, -diameter / 4), diameter, color, DISHED_HEAD),
    cylinder(to, along(to, axis, diameter / 4), diameter, color, DISHED_HEAD),
  ];
}

/** A stub from inside a shell to a flange. */
export function nozzle(inside: Point, face: Point, color: number, diameter = 0.2): Part[] {
  // The flange takes up the last 0.05 before the face, which is where the flange of the pipe
  // begins. A 0.2 stub gets a flange 0.34 wide.
  const behindFlange = along(face, normalize(subtract(inside, face)), 0.05);
  return [cylinder(inside, behindFlange, diameter, color), cylinder(behindFlange, face, diameter * 1.7, color)];
}

/** A pump with its motor on a plinth. It takes in from the north and discharges upwards. */
export function addPump(kit: SampleKit, tag: string, x: number, y: number, power: number): Connected {
  // Offsets run along Y, positive to the north. In `block`, south and north are such offsets too,
  // but bottom and top are absolute heights.
  const shaft = (offset: number): Point => [x, y + offset, SHAFT_HEIGHT];
  const block = (halfWidth: number, south: number, north: number, bottom: number, top: number, color: number) =>
    box([x - halfWidth, y + south, bottom], [x + halfWidth, y + north, top], color);
  // With the shaft at a height of 1, the inlet faces north at 0.55 from the middle and the outlet
  // faces up at 1.65.
  const [inlet, outlet] = [shaft(0.55), raised(shaft(0), 0.65)];
  return kit.assembly(Kinds.unit, tag, {}, () => {
    kit.add(Kinds.foundation, [block(0.55, -2.1, 0.45, 0, 0.5, Color.concrete)]);
    const pumpParts = [
      block(0.45, -2, 0.35, 0.5, 0.6, Color.valve),
      block(0.2, -0.5, 0.12, 0.6, 0.85, Color.pump),
      ...pressureShell(shaft(-0.06), shaft(0.06), 0.8, Color.pump),
      cylinder(shaft(-0.6), shaft(0), 0.32, Color.pump),
      cylinder(shaft(-0.95), shaft(-0.6), 0.26, Color.safety),
      ...nozzle(shaft(0), inlet, Color.pump, 0.25),
      ...nozzle(shaft(0), outlet, Color.pump),
    ];
    const manual = { kind: 'url', label: 'Operating manual', target: 'https://example.com/manuals/pump' } as const;
    // The flow rate follows from the power: 45 gives 180 and 55 gives 220. The pump is added
    // before the motor because the relation below needs its id.
    const id = kit.tagged(Kinds.pump, tag, pumpParts, { 'Flow Rate': power * 4, 'Design Pressure': 16 }, [manual]);
    const motorParts = [
      cylinder(shaft(-1.8), shaft(-0.95), 0.6, Color.motor, SHELL),
      cylinder(shaft(-2), shaft(-1.8), 0.52, Color.valve, SHELL),
      block(0.26, -1.7, -1.05, 0.6, 0.8, Color.motor),
      block(0.14, -1.45, -1.15, 1.25, 1.42, Color.motor),
    ];
    // The relation runs from the motor to the pump it drives. The motor of P-101A is tagged
    // MP-101A.
    kit.builder.relate('Drives', kit.tagged(Kinds.motor, `M${tag}`, motorParts, { Power: power }), id);
    return { id, inlet, outlet };
  });
}

/** A shell-and-tube exchanger along Y on two piers, with its inlet at the north end. */
export function addExchanger(kit: SampleKit, tag: string, x: number, y: number): Connected {
  const axis = (offset: number): Point => [x, y + offset, 1.5];
  // The faces are at a height of 2.4, at 2.3 to the north and 2 to the south of the middle.
  const [inlet, outlet] = [2.3, -2].map((offset) => raised(axis(offset), 0.9));
  const piers = [-1.5, 1.1].map((offset) => y + offset);
  return kit.assembly(Kinds.unit, tag, {}, () => {
    for (const at of piers)
      kit.add(Kinds.foundation, [box([x - 0.6, at - 0.25, 0], [x + 0.6, at + 0.25, 0.7], Color.concrete)]);
    // The shell's top is at 2.05 and the nozzles start at 1.8, inside it, so that no gap shows.
    // The supports likewise reach 1.3, above the shell's lowest point at 0.95.
    const parts = [
      ...pressureShell(axis(-2.6), axis(2.8), 1.1, Color.exchanger),
      ...[1.7, 1.82, 2.7].map((offset) => cylinder(axis(offset), axis(offset + 0.1), 1.35, Color.exchanger, SHELL)),
      ...piers.map((at) => box([x - 0.45, at - 0.1, 0.7], [x + 0.45, at + 0.1, 1.3], Color.exchanger)),
      ...[inlet, outlet].flatMap((face) => nozzle(raised(face, -0.6), face, Color.exchanger)),
    ];
    // The length is that of the straight shell, from -2.6 to 2.8, without its heads.
    const values = { Length: 5.4, Diameter: 1.1, Area: 210, 'Design Pressure': 25, 'Design Temperature': 220 };
    return { id: kit.tagged(Kinds.exchanger, tag, parts, values), inlet, outlet };
  });
}

/** A drum along X on saddles. Its nozzles are on top, at these distances from its middle. */
export function addDrum(kit: SampleKit, tag: string, base: Point, nozzles: number[], length: number): Connected {
  const diameter = 1.8;
  const at = (offset: Point) => add(base, offset);
  // The first distance is the inlet and the second the outlet, so two must be given. The faces are
  // at 2.5 above the base, and the shell's top is at 2.2.
  const [inlet, outlet] = nozzles.map((x) => at([x, 0, 2.5]));
  const parts = [
    ...pressureShell(at([-length / 2, 0, 1.3]), at([length / 2, 0, 1.3]), diameter, Color.vessel),
    ...[-1.1, 1.1].map((x) => box(at([x - 0.1, -0.7, 0]), at([x + 0.1, 0.7, 0.85]), Color.galvanized)),
    ...[inlet, outlet].flatMap((face) => nozzle(raised(face, -0.6), face, Color.vessel)),
  ];
  return { id: kit.tagged(Kinds.vessel, tag, parts, vesselValues('Reflux drum', diameter, length)), inlet, outlet };
}

/** An upright vessel on legs, with one nozzle on top. */
export function addReceiver(kit: SampleKit, tag: string, base: Point): Connected {
  const [diameter, top] = [1.4, raised(base, 2.75)];
  // The legs stand on the diagonals, at 45, 135, 225 and 315 degrees. They end at 1.1, above the
  // lower edge of the straight shell at 0.8, and so overlap it.
  const legs = steps(0.125, 0.25, 4).map((turns) => {
    const foot = add(base, [...onCircle(turns, diameter / 2), 0]);
    return cylinder(foot, raised(foot, 1.1), 0.12, Color.galvanized);
  });
  const parts = [
    ...pressureShell(raised(base, 0.8), raised(base, 2.2), diameter, Color.cladding),
    ...legs,
    ...nozzle(raised(base, 2), top, Color.cladding, 0.15),
  ];
  // The single nozzle serves as inlet and outlet, so a line may either end or start here.
  return { id: kit.tagged(Kinds.vessel, tag, parts, vesselValues('Receiver', diameter, 1.4)), inlet: top, outlet: top };
}

/**
 * The volume counts the straight cylinder without its heads: a diameter of 1.4 and a length of 1.4
 * give about 2.16.
 */
export function vesselValues(description: string, diameter: number, length: number): Values {
  return {
    Description: description,
    Diameter: diameter,
    Length: length,
    Volume: (Math.PI * diameter ** 2 * length) / 4,
  };
}
