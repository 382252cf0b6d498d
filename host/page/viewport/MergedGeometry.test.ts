/*
 * Checks how parts are merged into one set of arrays: their order, the facing of their triangles,
 * their clusters and their boxes. Most tests pack a small model, given as a list of parts for each
 * element, and compare the merged arrays with what follows from its coordinates.
 */
import { expect, it } from 'vitest';
import { edgesOf } from '../../engine/model/geometry/edges';
import { packGeometry } from '../../engine/model/geometry/packGeometry';
import { box, UNIT_BOX, UNIT_CYLINDER } from '../../engine/model/geometry/parts';
import { cross, dot, frame, normalize, subtract } from '../../engine/model/geometry/vectors';
import type { Point } from '../../engine/model/types';
import { MergedGeometry } from './MergedGeometry';

it('outlines the creases of a shape, but not its diagonals or the facets of a round side', () => {
  expect([UNIT_BOX, UNIT_CYLINDER].map((shape) => edgesOf(shape).sharp.length / 2)).toEqual([12, 24]);
});

it('takes a shape for a solid only if it is closed and faces outwards', () => {
  const { indices } = UNIT_BOX;
  // The whole box, the box without its first triangle, and the box turned inside out.
  const shapes = [indices, indices.slice(3), indices.slice().reverse()].map((changed) => ({
    ...UNIT_BOX,
    indices: changed,
  }));
  expect(shapes.map((shape) => edgesOf(shape).isClosed)).toEqual([true, false, false]);
  const parts = shapes.map((shape) => ({ ...box([0, 0, 0], [1, 1, 1], 0xff0000ff), shape }));
  const { solidIndexCount, opaqueIndexCount } = MergedGeometry.of(packGeometry([parts]));
  // The box has 12 triangles, thus 36 indices. The other two are opaque but no solids, so they
  // count only in the second number.
  expect([solidIndexCount, opaqueIndexCount]).toEqual([36, 36 + 33 + 36]);
});

it('puts translucent parts last, and keeps the triangles of a mirrored part facing outwards', () => {
  const glass = box([0, 0, 0], [1, 1, 1], 0x0000ff80);
  const mirrored = { shape: UNIT_BOX, matrix: frame([-2, 0, 0], [0, 1, 0], [0, 0, 1], [5, 0, 0]), color: 0xff0000ff };
  const merged = MergedGeometry.of(packGeometry([[glass], [], [mirrored]]));
  const { positions, normals, triangles, elements, opaqueIndexCount } = merged;
  // Element 1 has no parts and adds nothing, so the opaque range is just that of element 2.
  expect(merged.trianglesOf([1, 2])).toEqual(triangles.slice(0, opaqueIndexCount));
  expect([...elements]).toEqual([2, 0]);
  for (let i = 0; i < triangles.length; i += 3) {
    const [a, b, c] = [...triangles.subarray(i, i + 3)].map((v) => [...positions.subarray(v * 3, v * 3 + 3)] as Point);
    // With flat faces, only the first and last corners are sure to have the triangle's normal.
    for (const vertex of [triangles[i], triangles[i + 2]]) {
      const normal = [...normals.subarray(vertex * 4, vertex * 4 + 3)] as Point;
      expect(dot(normalize(cross(subtract(b, a), subtract(c, a))), normalize(normal))).toBeCloseTo(1);
    }
  }
});

it('groups the solids by place, each with a box around it, and puts the thickest first', () => {
  // 37 and 300 have no common divisor, so each even x from 0 to 598 occurs once, in mixed order.
  const places = Array.from({ length: 300 }, (_, i) => ((i * 37) % 300) * 2);
  const elements = places.map((x, i) => [box([x, 0, 0], [x + 1, 1 / (1 + (i % 5)), 1], 0xff0000ff)]);
  const { solids, starts, thicknesses, triangles, positions, solidIndexCount } = MergedGeometry.of(
    packGeometry(elements),
  );
  expect(starts[solids.at(-1)!.end]).toBe(solidIndexCount);
  for (const { start, end, box: around } of solids) {
    const xs = [...triangles.subarray(starts[start], starts[end])].map((vertex) => positions[vertex * 3]);
    expect([Math.min(...xs), Math.max(...xs)]).toEqual([around?.min[0], around?.max[0]]);
    // The 300 elements make 10 clusters of 30. Thirty neighbours span 29 * 2 + 1 = 59, whereas a
    // cluster of scattered elements would exceed the limit.
    expect(Math.max(...xs) - Math.min(...xs)).toBeLessThan(100);
    const inCluster = [...thicknesses.subarray(start, end)];
    expect(inCluster).toEqual([...inCluster].sort((a, b) => b - a));
  }
});

it('knows the box of each part, also of one that is turned', () => {
  const corner = {
    shape: UNIT_CYLINDER,
    matrix: frame([0, 2, 0], [0, 0, 4], [6, 0, 0], [10, 0, 0]),
    color: 0x123456ff,
  };
  const { boxes } = MergedGeometry.of(packGeometry([[], [corner]]));
  // The four rows are the texels of one part. Its third axis is 6 long and starts at x = 10, so
  // the middle is at 13 and the half axis is 3. Adding 0 turns -0 into 0, which `toEqual` tells
  // apart.
  expect([...boxes.subarray(0, 16)].map((value) => Math.round(value * 1e3) / 1e3 + 0)).toEqual(
    [
      [13, 0, 0, 1],
      [0, 1, 0, 0x123456],
      [0, 0, 2, 0],
      [3, 0, 0, 0],
    ].flat(),
  );
});

it('reports damaged geometry each time, instead of waiting for it without end', () => {
  // There is no shape 7, so merging throws. A generator that has thrown is finished and would then
  // return undefined, so the second attempt throws only if the merge begins anew.
  const damaged = { ...packGeometry([[box([0, 0, 0], [1, 1, 1], 0xff0000ff)]]), partShapes: Uint32Array.of(7) };
  for (let attempt = 0; attempt < 2; attempt++) expect(() => MergedGeometry.of(damaged)).toThrow();
});
