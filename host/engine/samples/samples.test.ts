/*
 * Checks the generated samples as a whole: which elements cross, what the revision changes,
 * whether shapes face outwards, and whether the large plant hits its size. The clash check turns
 * parts into world-space triangles, narrows the candidates with bounding boxes, and then looks for
 * edges that pass through faces. The plant and its revision are built once and shared, so tests
 * must not alter them.
 */
import { Box3, Plane, Triangle, Vector3 } from 'three';
import { expect, test } from 'vitest';
import type { Part } from '../model/geometry/packGeometry';
import { ModelBuilder } from '../model/ModelBuilder';
import { buildLargePlant } from './buildLargePlant';
import { buildSample } from './buildSample';
import { PLANTED_CLASHES } from './plant/buildPlant';

/** Elements that overlap by less than this only touch. */
const TOLERANCE = 0.002;
const [plant, revised] = [buildSample('plant'), buildSample('plantRevised')];

function trianglesOf({ shape: { positions, indices }, matrix: m }: Part): Triangle[] {
  const corner = (i: number) => {
    const [x, y, z] = positions.subarray(indices[i] * 3);
    // The matrix is stored column by column: three axes of four numbers each, then the translation
    // from index 12.
    return new Vector3(...[0, 1, 2].map((k) => m[k] * x + m[4 + k] * y + m[8 + k] * z + m[12 + k]));
  };
  return Array.from(
    { length: indices.length / 3 },
    (_, t) => new Triangle(corner(3 * t), corner(3 * t + 1), corner(3 * t + 2)),
  );
}

/** Whether an edge of one triangle passes clearly through the other. */
function pierces({ a, b, c }: Triangle, other: Triangle): boolean {
  const plane = other.getPlane(new Plane());
  return [
    [a, b],
    [b, c],
    [c, a],
  ].some(([from, to]) => {
    const [start, end] = [plane.distanceToPoint(from), plane.distanceToPoint(to)];
    // The ends must lie on opposite sides, each at least the tolerance away, so faces that merely
    // rest on each other do not count.
    if (Math.min(start, end) > -TOLERANCE || Math.max(start, end) < TOLERANCE) return false;
    // The distances have opposite signs, so the fraction lies between 0 and 1: 0.03 and -0.01 give
    // 0.03 / 0.04 = 0.75. The clone matters because `lerp` changes its vector. Weights close to
    // zero mean a hit on the other triangle's rim, which is not counted.
    const weights = other.getBarycoord(from.clone().lerp(to, start / (start - end)), new Vector3());
    return weights !== null && Math.min(...weights) > 0.01;
  });
}

function crossingPairs({ elements }: ModelBuilder): string[][] {
  const solids = elements.map(({ label, parts = [] }) => {
    const faces = parts
      .flatMap(trianglesOf)
      .map((triangle) => ({ triangle, box: new Box3().setFromPoints([triangle.a, triangle.b, triangle.c]) }));
    // Shrinking the box drops neighbours that only touch. An element without parts keeps an empty
    // box, which meets no other.
    return { label, faces, box: faces.reduce((all, { box }) => all.union(box), new Box3()).expandByScalar(-TOLERANCE) };
  });
  const cross = (one: (typeof solids)[0], other: typeof one) => {
    const [ours, theirs] = [
      [one, other],
      [other, one],
    ].map(([a, b]) => a.faces.filter(({ box }) => box.intersectsBox(b.box)));
    // Both directions are needed, since `pierces` only tests the edges of its first triangle.
    return ours.some((a) =>
      theirs.some(
        (b) => a.box.intersectsBox(b.box) && (pierces(a.triangle, b.triangle) || pierces(b.triangle, a.triangle)),
      ),
    );
  };
  // Taking only later elements reports each pair once, and sorting the two labels makes the result
  // independent of build order.
  return solids.flatMap((one, i) =>
    solids
      .filter((other, j) => j > i && one.box.intersectsBox(other.box) && cross(one, other))
      .map((other) => [one.label, other.label].sort()),
  );
}

test('the only elements of the plant that cross are the planted ones, and the revision mends one of them', () => {
  // Only the list is sorted here, not the labels within a pair, so PLANTED_CLASHES must hold each
  // pair in alphabetical order.
  const crossing = PLANTED_CLASHES.filter((pair) => !pair.includes('Junction Box JB-01')).sort();
  expect(crossingPairs(plant).sort()).toEqual(crossing);
  expect(crossingPairs(revised).sort()).toEqual(crossing.filter((pair) => !pair.includes('Light Pole LP-10')));
}, 30_000);

test('the revision differs in a few elements, and all others keep their global id, shape and values', () => {
  const [before, after] = [plant, revised].map(({ elements }) => {
    const summaries = elements.map(
      ({ globalId, parts, values }) =>
        [globalId, JSON.stringify([parts?.map(({ matrix }) => matrix), [...values!.values()]])] as const,
    );
    // A repeated global id would overwrite an entry in the map and make it smaller than the list.
    expect(new Map(summaries).size).toBe(elements.length);
    return new Map(summaries);
  });
  // An id found on one side only gives undefined on the other, so added and removed elements count
  // as differing too. The ids keep build order, which the exact lists below depend on.
  const differing = [...new Set([...before.keys(), ...after.keys()])].filter((id) => before.get(id) !== after.get(id));
  expect(differing.filter((id) => !before.has(id))).toContain('HeatExchanger/E-205');
  expect(differing.filter((id) => !after.has(id))).toEqual(['LightPole/LP-08', 'LightPole/LP-09']);
  expect(differing.filter((id) => before.has(id) && after.has(id))).toEqual([
    'LightPole/LP-10',
    'Pump/P-103A',
    'Motor/MP-103A',
    'Pump/P-103B',
    'Motor/MP-103B',
    'Vessel/V-307',
  ]);
});

test('all shapes face outwards', () => {
  const identity = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];
  for (const shape of [plant, buildSample('building')].flatMap(({ geometry }) => geometry.shapes)) {
    // Each term is six times the signed volume between a triangle and the origin. For a closed
    // shape the sum is positive when the triangles wind anticlockwise seen from outside.
    const volume = trianglesOf({ shape, matrix: identity, color: 0 }).reduce(
      (sum, { a, b, c }) => sum + a.dot(b.clone().cross(c)),
      0,
    );
    expect(volume).toBeGreaterThan(0);
  }
});

test('the large plant has exactly as many elements as asked for', () => {
  const builder = new ModelBuilder('Large');
  buildLargePlant(builder, 750);
  expect(builder.elements).toHaveLength(750);
});
