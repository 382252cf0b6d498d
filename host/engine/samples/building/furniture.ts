/*
 * Makes the office's furniture and plants out of boxes, cylinders and bars, and adds each piece to
 * the kit as one element. A piece is described around its own origin, for a user who looks north,
 * and a facing of -1 turns it round, so pairs of desks, chairs and sofas need one description
 * only. Callers give the point on the floor; heights count from there.
 */
import { box, cylinder } from '../../model/geometry/parts';
import { add } from '../../model/geometry/vectors';
import type { Point } from '../../model/types';
import { type SampleKit, steps } from '../SampleKit';
import { bar, raised, unitSphere } from '../sharedParts';
import { Color, Kinds } from './kinds';

/**
 * Passed to `cylinder` in place of its usual shape, which stretches the ball: the foliage of a
 * potted plant is 1 high but 0.7 wide.
 */
const BALL = unitSphere(7, 12);
const BINDER_COLORS = [Color.fabric, Color.accent, Color.brick, Color.plaster];

/** 1 for furniture whose user looks north, -1 for south. */
type Facing = 1 | -1;

/** Makes blocks from coordinates that are relative to a piece of furniture. */
function blocksAt(origin: Point, facing: Facing = 1) {
  // Negating both x and y is a half turn, not a mirror image. It also swaps which corner has the
  // lower coordinates, so `box` gets its corners in either order.
  const place = ([x, y, z]: Point) => add(origin, [x * facing, y * facing, z]);
  return (from: Point, to: Point, color: number) => box(place(from), place(to), color);
}

function tableParts(centre: Point, width: number, depth: number, height: number) {
  const [x, y] = [width / 2, depth / 2];
  // Four feet, each 0.08 in from the edges. They end at the underside of the top, which is 0.04
  // thick.
  const feet = [-1, 1].flatMap((i) => [-1, 1].map((j) => add(centre, [i * (x - 0.08), j * (y - 0.08), 0])));
  return [
    blocksAt(centre)([-x, -y, height - 0.04], [x, y, height], Color.wood),
    ...feet.map((foot) => bar(foot, raised(foot, height - 0.04), Color.frame)),
  ];
}

/**
 * The parts are stacked: foot up to 0.04, post up to 0.42, seat up to 0.49. The back has a
 * negative y, behind someone who looks north.
 */
function addChair(kit: SampleKit, at: Point, facing: Facing): void {
  const block = blocksAt(at, facing);
  kit.add(Kinds.chair, [
    cylinder(at, raised(at, 0.04), 0.5, Color.frame),
    cylinder(raised(at, 0.04), raised(at, 0.42), 0.06, Color.frame),
    block([-0.23, -0.23, 0.42], [0.23, 0.23, 0.49], Color.fabric),
    block([-0.22, -0.28, 0.52], [0.22, -0.22, 0.98], Color.fabric),
  ]);
}

/** Two desks with screens and chairs, facing each other. */
export function addDeskPair(kit: SampleKit, centre: Point): void {
  for (const facing of [1, -1] as const) {
    // Half a desk's depth is 0.4, so 0.41 leaves a gap of 0.02 between the two desks.
    const at = add(centre, [0, -0.41 * facing, 0]);
    const block = blocksAt(at, facing);
    kit.add(Kinds.desk, [
      ...tableParts(at, 1.6, 0.8, 0.74),
      block([-0.04, 0.24, 0.74], [0.04, 0.28, 0.95], Color.frame),
      block([-0.3, 0.21, 0.86], [0.3, 0.24, 1.22], Color.frame),
      block([-0.22, -0.2, 0.74], [0.22, -0.05, 0.76], Color.plaster),
    ]);
    addChair(kit, add(at, [0, -0.7 * facing, 0]), facing);
  }
}

export function addMeetingTable(kit: SampleKit, centre: Point, seatsPerSide: number): void {
  kit.add(Kinds.table, tableParts(centre, seatsPerSide * 0.9, 1.2, 0.74));
  // Centres the chairs along the table: five seats are at -1.8, -0.9, 0, 0.9 and 1.8, beside a
  // table 4.5 long.
  for (const x of steps(-0.45 * (seatsPerSide - 1), 0.9, seatsPerSide)) {
    for (const facing of [1, -1] as const) addChair(kit, add(centre, [x, -0.85 * facing, 0]), facing);
  }
}

/** Two sofas with a low table between them. */
export function addLounge(kit: SampleKit, centre: Point): void {
  kit.add(Kinds.table, tableParts(centre, 1.2, 0.6, 0.4));
  for (const facing of [1, -1] as const) {
    const block = blocksAt(add(centre, [0, -1.15 * facing, 0]), facing);
    kit.add(Kinds.sofa, [
      block([-0.85, -0.25, 0], [0.85, 0.4, 0.42], Color.accent),
      block([-0.85, -0.45, 0], [0.85, -0.25, 0.8], Color.accent),
      ...[-1.03, 0.85].map((x) => block([x, -0.45, 0], [x + 0.18, 0.4, 0.6], Color.accent)),
    ]);
  }
}

export function addReception(kit: SampleKit, at: Point): void {
  const block = blocksAt(at);
  kit.add(
    Kinds.desk,
    [block([-1.3, -0.3, 0], [1.3, 0.3, 1.05], Color.fabric), block([-1.4, -0.4, 1.05], [1.4, 0.35, 1.1], Color.wood)],
    { Description: 'Reception' },
  );
  // The chair is north of the counter and faces south, across it.
  addChair(kit, add(at, [0, 0.9, 0]), -1);
}

export function addShelf(kit: SampleKit, at: Point): void {
  const block = blocksAt(at);
  // Boards at 0.05, 0.5, 0.95, 1.4 and 1.85. The highest ends at 1.88, like the sides, so a change
  // here must keep to their height.
  const boards = steps(0.05, 0.45, 5);
  kit.add(Kinds.shelf, [
    ...[-0.63, 0.6].map((x) => block([x, -0.18, 0], [x + 0.03, 0.18, 1.88], Color.wood)),
    ...boards.map((z) => block([-0.6, -0.18, z], [0.6, 0.18, z + 0.03], Color.wood)),
    ...BINDER_COLORS.map((color, i) => {
      // Binders alternate between the left and the right end of a board, within its 0.6 to either
      // side. There is one colour for each of the four lower boards, and a fifth colour would put
      // binders on top of the shelf.
      const left = i % 2 ? -0.58 : -0.1;
      return block([left, -0.14, boards[i] + 0.03], [left + 0.65, 0.14, boards[i] + 0.34], color);
    }),
  ]);
}

export function addPottedPlant(kit: SampleKit, at: Point): void {
  kit.add(Kinds.plant, [
    cylinder(at, raised(at, 0.45), 0.42, Color.plaster),
    bar(raised(at, 0.45), raised(at, 0.8), Color.bark),
    cylinder(raised(at, 0.7), raised(at, 1.7), 0.7, Color.foliage, BALL),
  ]);
}

export function addTree(kit: SampleKit, at: Point, height: number): void {
  // Sizes are shares of the tree's height. The main crown starts at 0.4 and is 0.6 high, so it
  // ends exactly at `height`: for a tree of 8, it reaches from 3.2 to 8 and is 4.32 wide. The
  // trunk ends inside it, at 4.
  const crown = (offset: Point, size: number) => {
    const bottom = add(at, offset);
    return cylinder(bottom, raised(bottom, size * height), size * height * 0.9, Color.foliage, BALL);
  };
  const parts = [
    cylinder(at, raised(at, height / 2), height / 22, Color.bark),
    crown([0, 0, height * 0.4], 0.6),
    crown([height * 0.17, -height * 0.08, height * 0.32], 0.4),
    crown([-height * 0.16, height * 0.05, height * 0.35], 0.38),
  ];
  kit.add(Kinds.tree, parts, { Height: height });
}
