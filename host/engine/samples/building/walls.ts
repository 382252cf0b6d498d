import type { Part } from '../../model/geometry/packGeometry';
import { box } from '../../model/geometry/parts';
import type { Point } from '../../model/types';
import { type Kind, type SampleKit, steps } from '../SampleKit';
import { Color, Kinds } from './kinds';

export const ROOM_HEIGHT = 3.2;
const FRAME = 0.06;
const WIDEST_PANE = 1.5;
/** The heights of an opening's sill and head. */
const HEIGHTS = { window: [0.9, 2.6], glazing: [0, ROOM_HEIGHT], door: [0, 2.2], passage: [0, 2.6] };

/** What is in a wall between two distances along its axis. */
export type Opening = [type: keyof typeof HEIGHTS, from: number, to: number];

export interface Wall {
  /** The axis along which the wall runs, and where it lies on the other one. */
  along: 'x' | 'y';
  at: number;
  from: number;
  to: number;
  /** In their order along the wall. */
  openings?: Opening[];
}

/** A block of a wall: from and to along it, its bottom and top, and from and to across it. */
type Block = (span: number[], heights: number[], across: number[], color: number) => Part;

/** A brick wall that is plastered on the side that `inside` points to, 1 or -1. */
export function addOuterWall(kit: SampleKit, wall: Wall, floor: number, inside: number): void {
  addWall(kit, Kinds.outerWall, wall, floor, [
    [0, -0.15 * inside, Color.brick],
    [0, 0.15 * inside, Color.plaster],
  ]);
}

export function addPartition(kit: SampleKit, wall: Wall, floor: number, color: number = Color.plaster): void {
  addWall(kit, Kinds.partition, wall, floor, [[-0.06, 0.06, color]]);
}

function addWall(kit: SampleKit, kind: Kind, wall: Wall, floor: number, layers: number[][]): void {
  const point = (distance: number, height: number, across: number): Point =>
    wall.along === 'x' ? [distance, wall.at + across, floor + height] : [wall.at + across, distance, floor + height];
  const block: Block = (span, heights, across, color) =>
    box(point(span[0], heights[0], across[0]), point(span[1], heights[1], across[1]), color);
  const parts = solidStretches(wall).flatMap(([span, heights]) =>
    layers.map((layer) => block(span, heights, layer, layer[2])),
  );
  if (parts.length > 0) kit.add(kind, parts, { Length: wall.to - wall.from, Height: ROOM_HEIGHT });
  for (const [type, from, to] of wall.openings ?? []) {
    const [sill, head] = HEIGHTS[type];
    const values = { Length: to - from, Height: head - sill };
    if (type === 'door') kit.add(Kinds.door, openDoor(block, from, to, head), values);
    else if (type !== 'passage') kit.add(Kinds.window, windowParts(block, from, to, sill, head), values);
  }
}

/** The spans and heights of what remains of a wall around its openings. */
function solidStretches({ from, to, openings = [] }: Wall): number[][][] {
  const stretches: number[][][] = [];
  let reached = from;
  for (const [type, start, end] of openings) {
    const [sill, head] = HEIGHTS[type];
    stretches.push(
      [
        [reached, start],
        [0, ROOM_HEIGHT],
      ],
      [
        [start, end],
        [0, sill],
      ],
      [
        [start, end],
        [head, ROOM_HEIGHT],
      ],
    );
    reached = end;
  }
  stretches.push([
    [reached, to],
    [0, ROOM_HEIGHT],
  ]);
  return stretches.filter((ranges) => ranges.every(([low, high]) => high > low));
}

function windowParts(block: Block, from: number, to: number, sill: number, head: number): Part[] {
  const panes = Math.ceil((to - from) / WIDEST_PANE);
  const depth = [-FRAME, FRAME];
  return [
    block([from, to], [sill + FRAME, head - FRAME], [-0.01, 0.01], Color.glass),
    ...[sill, head - FRAME].map((z) => block([from, to], [z, z + FRAME], depth, Color.frame)),
    ...steps(from, (to - from - FRAME) / panes, panes + 1).map((at) =>
      block([at, at + FRAME], [sill + FRAME, head - FRAME], depth, Color.frame),
    ),
  ];
}

/** Doors stand open, so that a visitor can walk through. */
function openDoor(block: Block, from: number, to: number, head: number): Part[] {
  const depth = [-0.08, 0.08];
  return [
    ...[from, to - FRAME].map((at) => block([at, at + FRAME], [0, head - FRAME], depth, Color.wood)),
    block([from, to], [head - FRAME, head], depth, Color.wood),
    block([from + FRAME, from + FRAME + 0.04], [0.01, head - FRAME], [0.08, to - from - FRAME], Color.wood),
  ];
}
