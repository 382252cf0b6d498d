/*
 * Compares the picker with a plain search through all triangles, then tries the cases that a box
 * tree or a placement could get wrong: mirrored parts, no geometry, and boxes that coincide or
 * only touch. The random scene comes from a fixed seed, so a failure can be repeated.
 */
import { expect, it } from 'vitest';
import { packGeometry } from '../model/geometry/packGeometry';
import { box, cylinder, UNIT_BOX, unitCylinder } from '../model/geometry/parts';
import { add, along, frame, normalize, subtract } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import { Picker } from './Picker';
import { Placement } from './Placement';
import { hitTriangle, type Ray } from './ray';

const GREY = 0x808080ff;
const rayFrom = (origin: Point, direction: Point): Ray => ({ origin, direction, near: 0, far: Infinity });

it('finds the same nearest point as a test of every triangle', () => {
  let seed = 1;
  const random = () => {
    seed = (seed * 16807) % 2147483647;
    return seed / 2147483647;
  };
  const point = (size: number): Point => [random() * size, random() * size, random() * size];
  const detailed = unitCylinder(200);
  const geometry = packGeometry(
    Array.from({ length: 200 }, (_, i) => {
      const start = point(20);
      // Every tenth element has no parts, so its box is empty and must not disturb the search.
      if (i % 10 === 0) return [];
      return [i % 7 ? box(start, add(start, point(3)), GREY) : cylinder(start, point(20), 1, GREY, detailed)];
    }),
  );
  const picker = new Picker(geometry);
  let hitCount = 0;
  for (let i = 0; i < 100; i++) {
    const origin = point(30);
    const ray = rayFrom(origin, normalize(subtract(point(20), origin)));
    let nearest = Infinity;
    geometry.partShapes.forEach((shapeIndex, part) => {
      // Distances along the moved ray must still hold for the world ray, since they are compared
      // across parts and given to `along`.
      const [shape, local] = [geometry.shapes[shapeIndex], new Placement(geometry, part).rayToShape(ray)];
      for (let t = 0; t < shape.indices.length / 3; t++) nearest = Math.min(nearest, hitTriangle(local, shape, t));
    });
    if (nearest < Infinity) hitCount++;
    expect(picker.cast(ray)?.point).toEqual(nearest < Infinity ? along(origin, ray.direction, nearest) : undefined);
  }
  expect(hitCount).toBeGreaterThan(40);
});

it('reports the point and the facing side of a mirrored, stretched part', () => {
  // The shape's face at x = 0.5 lands at 10 - 4 * 0.5 = 8. Mirroring turns it towards the ray, so
  // its normal must become -1.
  const matrix = frame([-4, 0, 0], [0, 1, 0], [0, 0, 1], [10, 0, 0]);
  const hit = new Picker(packGeometry([[{ shape: UNIT_BOX, matrix, color: GREY }]])).cast(
    rayFrom([0, 0, 0.5], [1, 0, 0]),
  );
  expect([hit?.point, hit?.normal[0]]).toEqual([[8, 0, 0.5], -1]);
});

it('copes with no geometry, and with many elements at one place', () => {
  const ray = rayFrom([0.5, 0.5, 9], [0, 0, -1]);
  expect(new Picker(packGeometry([[]])).cast(ray)).toBeNull();
  const cube = [box([0, 0, 0], [1, 1, 1], GREY)];
  // The hundred cubes share one centre, which no plane can divide, so the tree has to halve them
  // by count.
  const picker = new Picker(packGeometry([...new Array(100).fill(cube), [box([5, 0, 0], [6, 1, 1], GREY)]]));
  expect(picker.cast(ray, (element) => element === 57)?.element).toBe(57);
  // The last box begins at x = 5, just where the searched one ends: touching counts.
  expect(picker.elementsNear({ min: [2, 0, 0], max: [5, 1, 1] })).toEqual([100]);
});
