import { Triangle, Vector3 } from 'three';
import { ExtendedTriangle } from 'three-mesh-bvh';
import { expect, test } from 'vitest';
import { triangleDistance } from './triangleDistance';

/** Coordinates on a coarse grid make many triangles that touch, cross, are parallel, or have no area. */
test.each([1, 2, 3, 1000])('triangles on a grid of %i steps are as far apart as the library says', (steps) => {
  let seed = steps;
  const random = () => {
    seed = (seed * 48271) % 2147483647;
    return Math.round((seed / 2147483647) * steps) / steps;
  };
  const triangle = () => {
    const corner = () => new Vector3(random(), random(), random());
    return [corner(), corner(), corner()] as const;
  };
  const wrong: unknown[] = [];
  for (let i = 0; i < 3000; i++) {
    const [ours, theirs] = [triangle(), triangle()];
    // The library cannot measure triangles without area.
    if ([ours, theirs].some((corners) => new Triangle(...corners).getArea() < 1e-9)) continue;
    const expected = new ExtendedTriangle(...ours).distanceToTriangle(new ExtendedTriangle(...theirs));
    const distance = triangleDistance(new Triangle(...ours), new Triangle(...theirs));
    if (Math.abs(distance - expected) > 1e-6) wrong.push({ distance, expected, ours, theirs });
  }
  expect(wrong).toEqual([]);
});
