/*
 * Builds small solids in code and checks `hasSameGeometry` on pairs of them, from boxes to pipes,
 * bends and slots. The helpers return lists of parts, and those for round shapes take the number
 * of faces or lines, so that one shape can be drawn in several ways. The first table holds pairs
 * that must match and the second pairs that must differ, both tried in either order. The last
 * cases pass `areDrawnAlike`, which narrows what is accepted.
 */
import { expect, test } from 'vitest';
import type { Part } from '../../model/geometry/packGeometry';
import { box } from '../../model/geometry/parts';
import { bent, extruded, turned } from '../../model/geometry/shapes';
import type { Shape } from '../../model/types';
import { hasSameGeometry } from './hasSameGeometry';

const STEEL = 0x808080ff;

/**
 * The matrix is stored column by column, with the position in its last four numbers. `turn` is in
 * radians about the z axis, and `size` scales all three axes alike because it is already part of
 * `cos` and `sin`.
 */
function placed(shape: Shape, [x, y, z] = [0, 0, 0], turn = 0, size = 1): Part {
  const [cos, sin] = [size * Math.cos(turn), size * Math.sin(turn)];
  return { shape, matrix: [cos, sin, 0, 0, -sin, cos, 0, 0, 0, 0, size, 0, x, y, z, 1], color: STEEL };
}

/** In metres. */
function pipe(diameter: number, length: number, sides: number, turn = 0, wall = 0.004): Part[] {
  // A diameter of 0.1 with the default wall gives radii of 0.05 outside and 0.046 inside.
  const [outside, inside] = [diameter / 2, diameter / 2 - wall];
  // Pairs of radius and height. The first point is repeated at the end, since the line back to it
  // is the inner wall.
  const profile = [
    [inside, 0],
    [outside, 0],
    [outside, length],
    [inside, length],
    [inside, 0],
  ] as [number, number][];
  return [placed(turned(profile, sides), [5, 5, 0], turn)];
}

/** A pipe whose hole has its corners outside of the circle, and its faces on it. */
function pipeAroundHole(diameter: number, length: number, sides: number, x = 5): Part[] {
  // Dividing by the cosine of half a face's angle moves the corners out until the middles of the
  // faces touch the circle. With a diameter of 0.1 and 16 sides, the corners lie at about 0.0469
  // and the faces at 0.046.
  const [outside, inside] = [diameter / 2, (diameter / 2 - 0.004) / Math.cos(Math.PI / sides)];
  const wall = [inside, outside, outside, inside, inside].map((radius, i) => [radius, i === 2 || i === 3 ? length : 0]);
  return [placed(turned(wall as [number, number][], sides), [x, 5, 0])];
}

/** A beam with a square section, whose corners are rounded by some lines each. */
function beam(radius: number, lines: number): Part[] {
  // Each corner gets `lines + 1` points, so one line makes a plain chamfer and an outline of 8
  // points, and four lines make 20.
  const section = [0, 1, 2, 3].flatMap((corner) =>
    Array.from({ length: lines + 1 }, (_, i): [number, number] => {
      const [x, y] = [
        0.05 - radius + radius * Math.cos((i / lines) * (Math.PI / 2)),
        0.05 - radius + radius * Math.sin((i / lines) * (Math.PI / 2)),
      ];
      // The same arc, turned by a quarter for each corner, so that the outline keeps running in
      // one direction.
      return (
        [
          [x, y],
          [-y, x],
          [-x, -y],
          [y, -x],
        ] as [number, number][]
      )[corner];
    }),
  );
  return [placed(extruded(section))];
}

/**
 * The scale of 0.15 turns the first argument into half of the diameter: 0.1 / 0.3 * 0.15 = 0.05.
 */
const elbow = (diameter: number, steps: number, sides: number) => [
  placed(bent(diameter / 0.3, 0.25, steps, sides), [0, 0, 0], 0, 0.15),
];

/** A frame, whose opening is as wide as its sides, and its parts in another order. */
const frame = (height: number) => [
  box([0, 0, 0], [1, 0.2, height], STEEL),
  box([2, 0, 0], [3, 0.2, height], STEEL),
  box([1, 0, 0], [2, 0.2, 1], STEEL),
];

const L_SHAPE: [number, number][] = [
  [0, 0],
  [2, 0],
  [2, 1],
  [1, 1],
  [1, 3],
  [0, 3],
];

/**
 * A block with a slot, whose two corners are rounded by some lines each. Outside, these lines touch the arc. The first and
 * the last of them are then parts of the flat faces, and may have no ends there.
 */
function slotted(lines: number, isOutside = false, hasEnds = true): Part[] {
  const step = Math.PI / 2 / lines;
  // Outside, the corners lie halfway between the points where the lines touch the arc. Five lines
  // give 0, 9, 27, 45, 63, 81 and 90 degrees.
  const turns = isOutside
    ? [0, ...Array.from({ length: lines }, (_, i) => (i + 0.5) * step), Math.PI / 2]
    : Array.from({ length: lines + 1 }, (_, i) => i * step);
  const arc = turns.map((turn, i): [number, number] => {
    // The two ends stay on the arc itself, where it meets the flat faces. Only the corners between
    // them are pushed out.
    const radius = isOutside && i > 0 && i <= lines ? 0.05 / Math.cos(step / 2) : 0.05;
    return [0.05 + radius * Math.cos(turn), -radius * Math.sin(turn)];
  });
  // Without its ends, the arc keeps the same outline, because the first and the last line run on
  // along the side and the bottom of the slot.
  const half: [number, number][] = [[0.3, -0.2], [0.3, 0.2], [0.1, 0.2], ...(hasEnds ? arc : arc.slice(1, -1))];
  // The mirrored half is reversed so that the outline continues from the bottom of the slot
  // instead of crossing itself.
  return [placed(extruded([...half, ...half.map(([x, y]): [number, number] => [-x, y]).reverse()]))];
}

/** The surface of a hollow, which looks inwards. */
const hollow = (parts: Part[]) =>
  parts.map((part) => ({ ...part, shape: { ...part.shape, indices: part.shape.indices.slice().reverse() } }));

/**
 * The second table raises the last point from 3 to 3.05, which tilts the left slope by less than
 * one degree.
 */
const ROOF: [number, number][] = [
  [0, 0],
  [8, 0],
  [8, 3],
  [4, 4],
  [0, 3],
];

// Round pairs differ by more than the plain tolerance of 0.1 mm: the middle of a face of the
// 12-sided pipe lies about 1.7 mm inside the circle of its corners.
test.each<[string, Part[], Part[]]>([
  ['parts in another order', frame(2), frame(2).reverse()],
  [
    'a profile that starts elsewhere',
    [placed(extruded(L_SHAPE))],
    [placed(extruded([...L_SHAPE.slice(2), ...L_SHAPE.slice(0, 2)]))],
  ],
  ['a pipe of 24 and of 12 faces', pipe(0.1, 2, 24), pipe(0.1, 2, 12)],
  ['a pipe that was turned', pipe(0.1, 2, 24), pipe(0.1, 2, 24, 0.1)],
  ['a small pipe of 8 faces', pipe(0.02, 2, 24), pipe(0.02, 2, 8, 0.3)],
  ['a pipe around a hole', pipe(0.1, 2, 24), pipeAroundHole(0.1, 2, 16)],
  ['a rounded beam', beam(0.02, 1), beam(0.02, 4)],
  ['a bend of a pipe', elbow(0.1, 6, 24), elbow(0.1, 9, 16)],
  ['a rounded slot', slotted(5, true), slotted(24)],
  ['a rounded slot that was cut out', slotted(5, true, false), slotted(5)],
  ['a bent hole', hollow(elbow(0.1, 9, 16)), hollow(elbow(0.1 / Math.cos(Math.PI / 16), 9, 16))],
])('%s has the same surface', (_, first, second) => {
  expect(hasSameGeometry(first, second, [0, 0, 0])).toBe(true);
  // Each call starts with its own `known` map, so this result is computed anew and not read from
  // the one above.
  expect(hasSameGeometry(second, first, [0, 0, 0])).toBe(true);
});

// The shifts of a millimetre are ten times the tolerance. In the hollow case, the second element
// has all faces of the first and more, so a comparison in one direction alone would miss it.
test.each<[string, Part[], Part[]]>([
  ['a part that moved by a millimetre', frame(2), [box([0, 0.001, 0], [1, 0.201, 2], STEEL), ...frame(2).slice(1)]],
  ['an opening that was filled', frame(2), [box([0, 0, 0], [3, 0.2, 2], STEEL)]],
  [
    'a hollow',
    [box([0, 0, 0], [1, 1, 1], STEEL)],
    [box([0, 0, 0], [1, 1, 1], STEEL), box([0.2, 0.2, 0.2], [0.8, 0.8, 0.8], STEEL)],
  ],
  ['a wider pipe', pipe(0.1, 2, 24), pipe(0.11, 2, 12)],
  ['a longer pipe', pipe(0.1, 2, 24), pipe(0.1, 2.001, 12)],
  ['a hole that moved', pipeAroundHole(0.1, 2, 24), pipeAroundHole(0.1, 2, 16, 5.001)],
  ['a rounder beam', beam(0.02, 3), beam(0.025, 4)],
  ['a wider bend', elbow(0.1, 6, 24), elbow(0.11, 9, 16)],
  ['a roof with a higher edge', [placed(extruded(ROOF))], [placed(extruded([...ROOF.slice(0, 4), [0, 3.05]]))]],
])('%s is another surface', (_, first, second) => {
  expect(hasSameGeometry(first, second, [0, 0, 0])).toBe(false);
  expect(hasSameGeometry(second, first, [0, 0, 0])).toBe(false);
});

// The radius changes by 0.5 mm in the wall and by 1 mm in the bend, which is little enough to pass
// for another way of drawing the circle unless the flag is set.
test.each<[string, Part[], Part[]]>([
  ['a thinner wall of a pipe', pipe(0.1, 2, 24), pipe(0.1, 2, 24, 0, 0.0035)],
  ['a slightly wider bend', elbow(0.05, 6, 12), elbow(0.052, 6, 16)],
])('%s is found if both are drawn alike', (_, first, second) => {
  expect(hasSameGeometry(first, second, [0, 0, 0], true)).toBe(false);
  expect(hasSameGeometry(first, second, [0, 0, 0])).toBe(true);
});

test('a hole may have as many corners elsewhere, also if both are drawn alike', () => {
  // Both have 16 sides, but the turn of 0.1 radians makes their faces look in different
  // directions. The holes may therefore still differ in whether their corners lie on the circle or
  // outside of it, even with the flag.
  expect(hasSameGeometry(pipeAroundHole(0.1, 2, 16), pipe(0.1, 2, 16, 0.1), [0, 0, 0], true)).toBe(true);
});
