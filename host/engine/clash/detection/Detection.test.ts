/*
 * Runs Detection over small scenes whose clashes are known beforehand and compares what it
 * reports. Parts are packed into one geometry, in which the position of a list of parts is the
 * index of its element, and a shared helper drives the detection to its end and returns the
 * clashes. Tables of named cases cover single pairs, random scenes are checked against independent
 * box arithmetic, and the last tests take a whole sample plant and an imported IFC model. Lengths
 * handed to the detection are in metres, so a tolerance of 0.002 is 2 mm.
 */
import { Box3, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { IfcWriter } from '../../../../test/data/IfcWriter';
import { readIfc } from '../../ifc/readIfc';
import { type Part, packGeometry } from '../../model/geometry/packGeometry';
import { box, cylinder, member, UNIT_BOX, unitCylinder } from '../../model/geometry/parts';
import { turned } from '../../model/geometry/shapes';
import { add, frame } from '../../model/geometry/vectors';
import { readTestModel } from '../../model/testModel';
import type { Geometry, Point } from '../../model/types';
import { buildSample } from '../../samples/buildSample';
import { PLANTED_CLASHES } from '../../samples/plant/buildPlant';
import { ClashType } from '../store/schema';
import { type Clash, type ClashSet, type ClashTest, Detection } from './Detection';

const { Collision, Clearance, Touching } = ClashType;
const set = (elements: Iterable<number>, more: Partial<ClashSet> = {}): ClashSet => ({
  elements: new Set(elements),
  selfCheck: false,
  clearance: 0,
  ...more,
});

/** By default, every element against every other. */
function detect(geometry: Geometry, test: Partial<ClashTest> = {}, clearance = 0): Clash[] {
  // The first parts have one entry more than there are elements, because the last one marks the
  // end. Skipping one entry therefore leaves exactly the indices of the elements as keys.
  const setA = set(geometry.firstParts.subarray(1).keys(), { selfCheck: true, clearance });
  const defaults = { setA, setB: set([]), touchingTolerance: 0.002, suppressTouching: false };
  // Overrides replace whole properties. A test that passes its own set A thus loses the self-check
  // and the clearance given here.
  const detection = new Detection(geometry, { ...defaults, ...test });
  // The steps are a generator, which does nothing until it is iterated. The empty loop runs it to
  // the end; without it the list of clashes would stay empty.
  for (const _ of detection.steps());
  return detection.clashes;
}

const block = (from: Point, to: Point) => box(from, to, 0);
const CUBE = block([0, 0, 0], [1, 1, 1]);
/**
 * A negative gap makes the two overlap. With -0.003 this block starts at 0.997, which is 3 mm
 * inside the cube and more than the tolerance of 2 mm plus 0.1 mm for rounding.
 */
const besideCube = (gap: number) => block([1 + gap, 0, 0], [2, 1, 1]);
const pipe = ([from, to]: [number, number]) => cylinder([11.3, -11, from], [11.3, -11, to], 0.05, 0);
/**
 * Turning the x axis around changes the sign of the determinant, so the triangles appear wound the
 * other way in world coordinates.
 */
const mirrored = (part: Part): Part => ({
  ...part,
  matrix: Array.from(part.matrix, (value, i) => (i < 3 ? -value : value)),
});
/**
 * Reversing the whole list also reverses the corners within each triangle, which flips its side.
 * The copy is needed because reversing works in place and the unit box is shared.
 */
const INSIDE_OUT: Part = { ...CUBE, shape: { ...UNIT_BOX, indices: UNIT_BOX.indices.slice().reverse() } };
/**
 * A ray meets both copies of a triangle at the same distance. Counted singly, the crossings would
 * always be even and nothing would seem to be inside.
 */
const DOUBLE_SIDED: Part = {
  ...CUBE,
  shape: { ...UNIT_BOX, indices: Uint32Array.of(...UNIT_BOX.indices, ...INSIDE_OUT.shape.indices) },
};
/** As a file that gives each face a colour describes it. */
const FACES = [0, 6, 12, 18, 24, 30].map(
  (start): Part => ({ ...CUBE, shape: { ...UNIT_BOX, indices: UNIT_BOX.indices.slice(start, start + 6) } }),
);
const ROUND = unitCylinder(200);

// The last column is the type expected with a clearance of 0.1, or undefined for no clash. For the
// pipe in the round hole, the 28 flat faces lie 0.15 * cos(π / 28) = 0.14906 from the axis, so the
// gap measures 0.09906 rather than 0.1. That is within the error allowed for holes. The turned
// duct leaves 0.0995, but its box does not meet that of the cube, so only rounding is allowed for
// and the gap counts.
test.each<[string, Part[], Part[], ClashType | undefined]>([
  ['a pipe through a cube', [CUBE], [cylinder([-1, 0.5, 0.5], [2, 0.5, 0.5], 0.2, 0)], Collision],
  ['a cube inside another', [CUBE], [block([0.4, 0.4, 0.4], [0.5, 0.5, 0.5])], Collision],
  ['a cube inside a double-sided one', [DOUBLE_SIDED], [block([0.4, 0.4, 0.4], [0.5, 0.5, 0.5])], Collision],
  ['a cube inside one whose faces differ in colour', FACES, [block([0.4, 0.4, 0.4], [0.5, 0.5, 0.5])], Collision],
  ['a cube among sheets', [FACES[0], FACES[1], FACES[3]], [block([0.4, 0.4, 0.4], [0.5, 0.5, 0.5])], undefined],
  ['a cube where two parts overlap', [CUBE, CUBE], [block([0.4, 0.4, 0.4], [0.5, 0.5, 0.5])], Collision],
  ['duplicates', [CUBE], [CUBE], Collision],
  ['mirrored duplicates', [mirrored(CUBE)], [mirrored(CUBE)], Collision],
  ['duplicates that are wound the wrong way', [INSIDE_OUT], [INSIDE_OUT], Collision],
  ['a sheet without thickness in a cube', [CUBE], [block([0.5, 0.2, 0.5], [2, 0.8, 0.5])], Collision],
  ['a wire through the diagonal of a face', [CUBE], [cylinder([0.5, 0.5, -9], [0.5, 0.5, 2], 0.001, 0)], Collision],
  [
    'faces that coincide, 100 km from the origin',
    [block([100_000, 0, 0], [100_000.71, 1, 1])],
    [block([100_000.71, 0, 0], [100_001.3, 1, 1])],
    Touching,
  ],
  ['thin plates that cross', [block([0, 0.5, 0], [1, 0.501, 1])], [block([0.5, 0, 0], [0.501, 1, 1])], Collision],
  [
    'fine meshes',
    [cylinder([0, 0, 0], [2, 0, 0], 1, 0, ROUND)],
    [cylinder([1, -1, 0.9], [1, 1, 0.9], 1, 0, ROUND)],
    Collision,
  ],
  ['equal sections that overlap by 3 mm', [CUBE], [besideCube(-0.003)], Collision],
  ['an overlap of 1 mm', [CUBE], [besideCube(-0.001)], Touching],
  ['faces that coincide', [CUBE], [besideCube(0)], Touching],
  ['a gap of 1 mm', [CUBE], [besideCube(0.001)], Touching],
  ['a gap of 5 cm', [CUBE], [besideCube(0.05)], Clearance],
  ['a gap in a line of pipes', [pipe([0.05, 0.55])], [pipe([0.6, 2.6])], Clearance],
  [
    'a gap beside a turned duct that is half a millimetre too narrow',
    [CUBE],
    [tube(0.2 * Math.SQRT2, 0.01, [1.1995, 0.5, 0.5], 4, Math.PI / 4)],
    Clearance,
  ],
  ['a gap as wide as the clearance', [CUBE], [besideCube(0.1)], undefined],
  [
    'a gap as wide as the clearance, around a pipe in a round hole',
    [tube(0.32, 0.01, [0, 0, 0], 28)],
    [cylinder([0, 0, -1], [0, 0, 1], 0.1, 0, ROUND)],
    undefined,
  ],
  ['boxes that overlap around solids that do not', [CUBE], [cylinder([0, 3, 0.5], [3, 0, 0.5], 0.2, 0)], undefined],
])('%s', (_, one, other, type) => {
  // The roles of the two elements differ inside the detection, so each case has to give the same
  // result both ways round.
  for (const elements of [
    [one, other],
    [other, one],
  ]) {
    const geometry = packGeometry(elements);
    expect(detect(geometry, {}, 0.1)[0]?.type).toBe(type);
    // Here the clearance is 0, so gaps vanish along with touching pairs and only collisions may
    // remain. The search also demands that boxes overlap by about the tolerance, which must not
    // lose a collision.
    expect(detect(geometry, { suppressTouching: true })[0]?.type).toBe(type === Collision ? type : undefined);
  }
});

test('a pair is checked once, across the sets or within one that checks itself, with the element of set A first', () => {
  // Three cubes at one place, an element without parts, which has no box and must be skipped, and
  // a cube 5 cm away.
  const geometry = packGeometry([[CUBE], [CUBE], [CUBE], [], [besideCube(0.05)]]);
  const pairs = (setA: ClashSet, setB: ClashSet) =>
    detect(geometry, { setA, setB }).map((c) => `${c.first}-${c.second}`);
  // Pairs are visited with the lower index first, so these two are swapped to put the element of
  // set A in front. The pair 0-1 lies within set B, which does not check itself.
  expect(pairs(set([2, 3]), set([0, 1]))).toEqual(['2-0', '2-1']);
  expect(pairs(set([2]), set([0, 1], { selfCheck: true }))).toEqual(['0-1', '2-0', '2-1']);
  // Both elements are in both sets, so the pair goes across either way. It keeps its ascending
  // order and appears once.
  expect(pairs(set([0, 1]), set([0, 1]))).toEqual(['0-1']);
  // The larger clearance of the two sets applies to a pair that goes across, so 0.1 from set B
  // covers the gap of 0.05.
  expect(pairs(set([0]), set([4], { clearance: 0.1 }))).toEqual(['0-4']);
  // The clearance of set B widens the search, but the pair lies within set A alone and is judged
  // by its clearance of 0.
  expect(pairs(set([0, 4], { selfCheck: true }), set([], { clearance: 0.1 }))).toEqual([]);
});

/** A pipe of 100 mm, upright at zero, with as many corners as its surface needs. */
const PIPE = cylinder([0, 0, -1], [0, 0, 1], 0.1, 0, unitCylinder(16));
/** A ring around zero, whose corners lie between those of the pipe. */
function ring(hole: number, height: number): Part {
  const shape = turned(
    [
      [hole / 2, 0],
      [0.2, 0],
      [0.2, 1],
      [hole / 2, 1],
      [hole / 2, 0],
    ],
    16,
  );
  // Half of the angle between two of the 16 corners. A hole of 0.1 then has its flat faces 0.05 *
  // cos(π / 16) = 0.04904 from the axis, so the corners of the pipe reach almost 1 mm into them.
  const [cos, sin] = [Math.cos(Math.PI / 16), Math.sin(Math.PI / 16)];
  // The profile runs from 0 to 1, so the z axis scales it to the height and the origin moves its
  // middle to zero.
  return { shape, matrix: frame([cos, sin, 0], [-sin, cos, 0], [0, 0, height], [0, 0, -height / 2]), color: 0 };
}
/** A duct or a pipe that is 3 m long and has its middle at a point. The width is that of its corners. */
function tube(width: number, sheet: number, at: Point = [0, 0, 0], sides = 4, turn = 0): Part {
  // Both radii are measured at the corners. With four sides, a flat wall is thinner than the sheet
  // given, by a factor of √2.
  const [inner, outer] = [width / 2 - sheet, width / 2];
  const shape = turned(
    [
      [inner, -1.5],
      [outer, -1.5],
      [outer, 1.5],
      [inner, 1.5],
      [inner, -1.5],
    ],
    sides,
  );
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
  return { shape, matrix: frame([cos, sin, 0], [-sin, cos, 0], [0, 0, 1], at), color: 0 };
}
const DUCT = tube(0.5, 0.001);
/**
 * The factor √2 makes up for measuring at the corners, so the flat walls are 5 mm thick.
 */
const SECTION = tube(0.1, Math.SQRT2 * 0.005);
/**
 * Half a circle from pole to pole with a radius of 0.5, turned into a ball of diameter 1 that a
 * matrix can scale directly.
 */
const BALL = turned(
  Array.from({ length: 33 }, (_, i) => [Math.sin((i * Math.PI) / 32) / 2, -Math.cos((i * Math.PI) / 32) / 2]),
  64,
);
const ball = (diameter: number): Part => ({
  shape: BALL,
  matrix: frame([diameter, 0, 0], [0, diameter, 0], [0, 0, diameter], [0, 0, 0]),
  color: 0,
});
const plate = (thickness: number) => block([-1, -1, -thickness / 2], [1, 1, thickness / 2]);

/**
 * Four layers of 10 mm from -20 to 20 mm. A ball of 24 mm leaves any single one after a shift of
 * at most 12 mm, but needs 20 + 12 = 32 mm to leave the whole wall, more than the tolerance of 20
 * mm.
 */
const LAYERS = [-20, -10, 0, 10].map((from) => block([-1, -1, from / 1000], [1, 1, (from + 10) / 1000]));

test.each<[string, Part, Part | Part[], tolerance: number, ClashType]>([
  ['a round valve in a thin plate', ball(0.12), plate(0.01), 0.02, Collision],
  ['a small valve that a shift frees from its plate', ball(0.024), plate(0.01), 0.02, Touching],
  ['a sprinkler with tiny faces in a sheet', ball(0.012), plate(0.0005), 0.002, Collision],
  ['a wire through a thin plate', cylinder([0, 0, -1], [0, 0, 1], 0.004, 0), plate(0.01), 0.02, Collision],
  ['a pipe that fits its insulation', PIPE, ring(0.1, 1), 0.002, Touching],
  ['a pipe that fits its insulation, with a large tolerance', PIPE, ring(0.1, 1), 0.1, Touching],
  ['a pipe that is stuck in a narrow hole', PIPE, ring(0.09, 0.01), 0.02, Collision],
  ['thin ducts at one level, side by side', DUCT, tube(0.5, 0.001, [0.1, 0.1, 0.2]), 0.002, Collision],
  [
    'thin ducts at one level that overlap by a third',
    tube(0.5, 0.001, [0, 0, 0], 4, Math.PI / 4),
    tube(0.5, 0.001, [0.25, 0, 0], 4, Math.PI / 4),
    0.002,
    Collision,
  ],
  ['thin ducts that overlap lengthwise', DUCT, tube(0.5, 0.001, [0, 0, 2.85]), 0.002, Collision],
  ['a thin duct that is there twice', DUCT, DUCT, 0.002, Collision],
  ['a hollow section that is there twice, with a large tolerance', SECTION, SECTION, 0.02, Collision],
  [
    'a thin plate through the middle of a pipe',
    tube(0.2, 0.01, [0, 0, 0], 28),
    block([-1, -0.001, -1], [1, 0.001, 1]),
    0.002,
    Collision,
  ],
  [
    'a pipe that lies 4 mm too deep in thin sheet',
    tube(0.5, 0.003, [0, 0, 0], 36),
    block([-0.248, -1, -1], [-0.246, 1, 1]),
    0.002,
    Collision,
  ],
  ['a thin duct whose sheet lies in its insulation', DUCT, tube(0.558, 0.03), 0.002, Touching],
  [
    'a thin pipe in a sleeve whose corners lie between its own',
    tube(0.3, 0.001, [0, 0, 0], 28),
    tube(0.302, 0.001, [0, 0, 2.9], 28, Math.PI / 28),
    0.002,
    Touching,
  ],
  [
    'a small valve that is free of each layer of a wall after a shift, but not of all',
    ball(0.024),
    LAYERS,
    0.02,
    Collision,
  ],
])('%s', (_, one, other, touchingTolerance, type) => {
  // A case may give one part or a list, and flattening makes either into a single element. Every
  // case expects a clash, so an empty result fails here as well.
  expect(detect(packGeometry([[one], [other].flat()]), { touchingTolerance })[0].type).toBe(type);
});

/**
 * The same seed gives the same scene on every run, so a failure can be repeated. A seed of 0 would
 * give nothing but zeros.
 */
function randomNumbers(seed: number): () => number {
  let state = seed;
  return () => {
    // The product stays below 2 ** 53, so it is exact. A seed of 7919 gives 382,258,049 first,
    // which is returned as about 0.178.
    state = (state * 48_271) % 0x7fffffff;
    return state / 0x7fffffff;
  };
}

/** How far two slanted boxes overlap, by separating axes. It is negative, and at most their distance, if they don't. */
function overlapOf(...parts: Part[]): number {
  // Every fourth value of the matrix is skipped. What remains are the three edges of the box as
  // vectors, and its origin.
  const [ours, theirs] = parts.map(({ matrix }) => [0, 4, 8, 12].map((at) => new Vector3().fromArray(matrix, at)));
  const [ourAxes, theirAxes] = [ours.slice(0, 3), theirs.slice(0, 3)];
  // The unit box is centred on its x and y axes but starts at zero along z, so its centre is half
  // a z edge from the origin.
  const centreOf = (frame: Vector3[]) => frame[3].clone().addScaledVector(frame[2], 0.5);
  const offset = centreOf(ours).sub(centreOf(theirs));
  const edges = [...ourAxes, ...theirAxes];
  // Fifteen candidates: the three edge directions of each box, which are also its face normals,
  // and the nine cross products between them.
  const axes = [...edges, ...ourAxes.flatMap((our) => theirAxes.map((their) => our.clone().cross(their)))];
  // Half the extent of both boxes along the axis, less the distance between their centres. Unit
  // cubes whose centres are 0.997 apart along x give 0.5 + 0.5 - 0.997 = 0.003.
  const overlapAlong = (axis: Vector3) =>
    edges.reduce((sum, edge) => sum + Math.abs(edge.dot(axis)) / 2, 0) - Math.abs(offset.dot(axis));
  // One axis with a negative result is enough to separate the boxes. Parallel edges give a zero
  // vector, which would cap the result at 0, so this suits boxes at random angles only.
  return Math.min(...axes.map((axis) => overlapAlong(axis.clone().normalize())));
}

test.each([1, 2, 3])('random scene %i agrees with testing every pair', (seed) => {
  const random = randomNumbers(seed * 7919);
  const point = (size: number): Point => [random() * size, random() * size, random() * size];
  const slanted = Array.from({ length: 150 }, () => {
    // Squaring favours small sizes between 0.05 and 2.05. The order of the random calls decides
    // the scene, so an added call changes everything after it.
    const [from, size] = [point(6), 0.05 + random() ** 2 * 2];
    return member(UNIT_BOX, from, add(from, point(size)), size * (0.1 + random()), size * (0.1 + random()), 0);
  });
  const upright = slanted.map(() => point(6)).map((min) => ({ min, max: add(min, point(1.5)) }));
  // The lower index comes first, as in the clashes of a set that checks itself, so the keys of
  // both agree.
  const pairs = slanted.flatMap((_, first) => slanted.slice(0, first).map((_, second) => [second, first]));
  const byPair = (clashes: Clash[]) => new Map(clashes.map((clash) => [`${clash.first},${clash.second}`, clash]));

  const collisions = byPair(detect(packGeometry(slanted.map((part) => [part])), { touchingTolerance: 0 }));
  // Pairs within 1 mm of just touching are left out, since rounding may decide them either way.
  const clear = pairs.filter(([a, b]) => Math.abs(overlapOf(slanted[a], slanted[b])) > 0.001);
  const expected = clear.filter(([a, b]) => overlapOf(slanted[a], slanted[b]) > 0);
  // Guards against a scene with so few collisions that agreement would mean little.
  expect(expected.length).toBeGreaterThan(20);
  // Catches missed and surplus clashes alike, as both lists keep the order of the same pairs.
  expect(clear.filter((pair) => collisions.has(String(pair)))).toEqual(expected);
  expect(expected.filter((pair) => collisions.get(String(pair))?.type !== Collision)).toEqual([]);

  const found = byPair(detect(packGeometry(upright.map(({ min, max }) => [block(min, max)])), {}, 0.3));
  const boxes = upright.map(({ min, max }) => new Box3(new Vector3(...min), new Vector3(...max)));
  for (const [a, b] of pairs) {
    // The gap along each axis, negative where the boxes overlap. The copies matter because the
    // vector methods change their own object.
    const gaps = boxes[a].min.clone().sub(boxes[b].max).max(boxes[b].min.clone().sub(boxes[a].max));
    // Axes that overlap count as zero. Gaps of 0.1, -0.4 and 0.2 give √0.05, or about 0.224.
    const distance = gaps.max(new Vector3()).length();
    const clash = found.get(`${a},${b}`);
    // Below the lower bound a pair may count as touching, which reports 0. Near 0.3, whether there
    // is a clash at all depends on rounding, so a missing one is accepted within 1 mm.
    if (distance > 0.003 && distance < 0.299) expect(clash?.distance).toBeCloseTo(distance, 4);
    else if (Math.abs(distance - 0.3) > 0.001 && Boolean(clash) !== distance < 0.3) expect.fail(`Pair ${a}, ${b}`);
  }
});

test('the sample plant has the planted clashes and no others', () => {
  const { elements } = buildSample('plant');
  // Elements without parts get an empty list rather than being dropped, so that the indices in the
  // clashes still match the elements.
  const clashes = detect(packGeometry(elements.map(({ parts = [] }) => parts)), { suppressTouching: true });
  // Labels are sorted within each pair, because which one comes first depends only on the indices.
  // The planted pairs must therefore list their labels in sorted order too.
  const labels = clashes.map(({ first, second }) => [elements[first].label, elements[second].label].sort());
  expect(labels.sort()).toEqual([...PLANTED_CLASHES].sort());
}, 30_000);

test('an imported model has clashes too', async () => {
  const ifc = new IfcWriter('IFC4');
  const addBlock = (name: string, at: Point, size: Point) =>
    ifc.element('IFCWALL', name, at, ifc.body(ifc.block(size)));
  // The wall spans 0 to 200 in y. The second block passes through it from -1000 to 1000, the third
  // fills 50 to 150 within it, and the last starts at x = 4000, where the wall ends.
  addBlock('Wall', [0, 0, 0], [4000, 200, 3000]);
  addBlock('Through', [1000, -1000, 1000], [300, 2000, 300]);
  addBlock('Inside', [3000, 50, 1000], [100, 100, 100]);
  addBlock('Adjoining', [4000, 0, 0], [200, 4000, 3000]);
  const { geometry, labels } = await readTestModel(await readIfc(ifc.finish(), 'Test'));
  // The order is part of the expectation: the wall has the lowest index, and its partners follow
  // in ascending order.
  expect(detect(geometry).map(({ first, second, type }) => [labels[first], labels[second], type])).toEqual([
    ['Wall', 'Through', Collision],
    ['Wall', 'Inside', Collision],
    ['Wall', 'Adjoining', Touching],
  ]);
}, 30_000);
