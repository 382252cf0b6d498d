/*
 * Checks the drawing order with rays: random triangles that may cut through each other are sorted
 * for an eye, and a ray from there must meet the pieces at distances that never grow beyond a
 * small tolerance. The fixed seed repeats the same scene in each run.
 */
import { expect, test } from 'vitest';
import { normalize, subtract } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import { BackToFront } from './BackToFront';
import { hitTriangle } from './ray';

test.each([true, false])(
  'no far face comes after a near one, also where faces intersect (perspective: %s)',
  (isPerspective) => {
    let seed = 1;
    const random = () => {
      seed = (seed * 16807) % 2147483647;
      return seed / 2147483647;
    };
    const point = (size: number): Point => [random() * size, random() * size, random() * size];
    const sorted = new BackToFront(Float32Array.from({ length: 40 * 9 }, () => random() * 10));
    const indices = new Uint32Array(sorted.indexCount);
    const pieces = { positions: sorted.positions, normals: new Int8Array(), indices };
    let pairCount = 0;
    for (let i = 0; i < 200; i++) {
      const eye = subtract(point(40), [15, 15, 15]);
      const direction = normalize(subtract(point(10), eye));
      // Without perspective, `sort` takes the direction towards the eye, which is opposite to the
      // ray's.
      sorted.sort(isPerspective ? eye : (direction.map((value) => -value) as Point), isPerspective, indices);
      const ray = { origin: eye, direction, near: isPerspective ? 0 : -Infinity, far: Infinity };
      const distances = Array.from({ length: indices.length / 3 }, (_, triangle) => hitTriangle(ray, pieces, triangle));
      const hits = distances.filter((distance) => distance < Infinity);
      pairCount += Math.max(0, hits.length - 1);
      // Pieces of one triangle both hold the line between them.
      for (const [j, distance] of hits.entries()) expect(distance).toBeLessThan((hits[j - 1] ?? Infinity) + 1e-4);
    }
    // A ray with fewer than two hits compares nothing, so without this the test could pass
    // emptily.
    expect(pairCount).toBeGreaterThan(100);
  },
);
