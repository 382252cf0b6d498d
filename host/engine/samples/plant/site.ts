/*
 * Lays out the ground and what stands around the plant: paving, road, bollards, fence and
 * substation in one call, with bunds and light poles added separately wherever the caller wants
 * them. The paving's top is height zero, and the road lies 0.1 below it. The site's outer limits
 * are shared constants, so paving, road and fence move together.
 */
import { box, cylinder, member, UNIT_BOX } from '../../model/geometry/parts';
import { add, between, distance } from '../../model/geometry/vectors';
import type { Point } from '../../model/types';
import { pairs, type SampleKit, steps } from '../SampleKit';
import { bar, raised } from '../sharedParts';
import { Color, Kinds } from './kinds';
import { shortened } from './steel';

const [WEST, EAST, NORTH, KERB, SOUTH] = [-34, 34, 25, -21, -26];

/** The paving with the road along its south side, and the substation. */
export function addSite(kit: SampleKit): void {
  kit.add(Kinds.paving, [box([WEST, KERB, -0.4], [EAST, NORTH, 0], Color.paving)], {
    Area: (EAST - WEST) * (NORTH - KERB),
  });
  const middle = (KERB + SOUTH) / 2;
  // Dashes of 2 with gaps of 2, from -33 to 33, lying on the road's surface at -0.1.
  const dashes = steps(WEST + 1, 4, 17).map((x) =>
    box([x, middle - 0.08, -0.1], [x + 2, middle + 0.08, -0.07], Color.marking),
  );
  kit.add(Kinds.road, [box([WEST, SOUTH, -0.4], [EAST, KERB, -0.1], Color.road), ...dashes], { Length: EAST - WEST });
  for (const x of steps(WEST + 1, 2, 34)) {
    kit.add(Kinds.bollard, [cylinder([x, KERB + 0.4, 0], [x, KERB + 0.4, 0.9], 0.16, Color.safety)]);
  }
  addFence(kit);
  kit.tagged(Kinds.building, 'SS-01', substationParts([-13, -19.4, 0]), { Description: 'Substation', Area: 40 });
}

/** A post and a panel every two metres, on all sides but the road's. */
function addFence(kit: SampleKit): void {
  const corners: Point[] = [
    [WEST + 0.2, KERB + 1.8, 0],
    [WEST + 0.2, NORTH - 0.2, 0],
    [EAST - 0.2, NORTH - 0.2, 0],
    [EAST - 0.2, KERB + 1.8, 0],
  ];
  const posts = pairs(corners).flatMap(([from, to]) => {
    // Rounding to a whole number of panels stretches or shrinks the spacing slightly: the north
    // side of 67.6 gets 34 panels of about 1.99.
    const count = Math.round(distance(from, to) / 2);
    return steps(0, 1 / count, count).map((share) => between(from, to, share));
  });
  // Each side leaves out its end corner, because the next side starts there. The last corner has
  // no next side and is added here, so no post is doubled.
  posts.push(corners[3]);
  for (const post of posts) kit.add(Kinds.fencePost, [bar(post, raised(post, 2.1), Color.grating, 0.08)]);
  for (const [from, to] of pairs(posts)) {
    // Panels stop at the faces of the posts, half of 0.08 from their centres. At 1.9 high around
    // 1.05, they span 0.1 to 2.0 and end just below the post tops.
    const [start, end] = shortened(raised(from, 1.05), raised(to, 1.05), 0.04);
    kit.add(Kinds.fencePanel, [member(UNIT_BOX, start, end, 0.02, 1.9, Color.mesh)]);
  }
}

/**
 * All blocks are measured from the building's south-west corner on the ground, so moving that
 * corner moves the whole building.
 */
function substationParts(corner: Point) {
  const block = (from: Point, to: Point, color: number) => box(add(corner, from), add(corner, to), color);
  return [
    block([0, 0, 0], [10, 4, 3.2], Color.tank),
    block([-0.2, -0.2, 3.2], [10.2, 4.2, 3.45], Color.steel),
    block([1, -0.05, 0], [2.8, 0, 2.3], Color.steel),
    ...steps(4, 2, 3).map((x) => block([x, -0.05, 1.4], [x + 1.3, 0, 2.3], Color.grating)),
    ...[2, 6.5].map((x) => block([x, 1.3, 3.45], [x + 1.5, 2.7, 4.1], Color.galvanized)),
  ];
}

/** The wall that holds back what a leaking tank spills. */
export function addBund(kit: SampleKit, [west, south]: number[], [east, north]: number[]): void {
  // The limits given are the inner faces, and the walls stand outside them. The south and north
  // walls run on past the corners, and the other two fit between them, so the walls meet without
  // overlapping.
  const [thickness, height] = [0.25, 0.6];
  for (const y of [south - thickness, north]) {
    kit.add(Kinds.bund, [box([west - thickness, y, 0], [east + thickness, y + thickness, height], Color.concrete)]);
  }
  for (const x of [west - thickness, east]) {
    kit.add(Kinds.bund, [box([x, south, 0], [x + thickness, north, height], Color.concrete)]);
  }
}

export function addLightPole(kit: SampleKit, tag: string, foot: Point): void {
  const top = raised(foot, 7);
  // The arm reaches 0.8 south of the pole, and the lamp starts at 0.7, so the two join.
  const parts = [
    cylinder(foot, top, 0.14, Color.galvanized),
    bar(top, add(top, [0, -0.8, 0.1]), Color.galvanized, 0.07),
    box(add(top, [-0.17, -1.4, 0.03]), add(top, [0.17, -0.7, 0.17]), Color.marking),
  ];
  kit.tagged(Kinds.light, tag, parts, { Height: 7 });
}
