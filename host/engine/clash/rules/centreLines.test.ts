/*
 * Checks that the longest line from `centreLinesOf` follows the long axis of a box or cylinder,
 * however its corners were turned before they were stored.
 */
import { Matrix4, Quaternion, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { UNIT_BOX, unitCylinder } from '../../model/geometry/parts';
import type { Shape } from '../../model/types';
import { centreLinesOf } from './centreLines';

test.each<[string, Shape, number]>([
  ['a long box', UNIT_BOX, 4],
  ['a long cylinder', unitCylinder(24), 3],
  ['a flat box', UNIT_BOX, 0.3],
])('the axis of %s is found however its corners are turned', (_, { positions, indices }, length) => {
  for (const [x, y, z] of [
    [0, 0, 0],
    [0, 0.3, 0],
    [-0.4, 0.1, 0.7],
  ]) {
    const turn = new Quaternion(x, y, z, 1).normalize();
    // Only z is scaled by the length. Even at 0.3 it exceeds the two sides of 0.2, so z remains
    // the axis to be found.
    const place = new Matrix4().compose(new Vector3(20, -30, 5), turn, new Vector3(0.2, 0.2, length));
    const corners = Array.from({ length: positions.length / 3 }, (_, i) =>
      new Vector3()
        .fromArray(positions, i * 3)
        .applyMatrix4(place)
        .toArray(),
    );
    const lines = centreLinesOf({ positions: Float32Array.from(corners.flat()), indices, normals: new Int8Array() });
    const longest = lines
      .map(([start, end]) => new Vector3(...end).sub(new Vector3(...start)))
      .sort((one, other) => other.length() - one.length())[0];
    expect(longest.length()).toBeCloseTo(length, 4);
    // The line may run either way, so the sign is dropped. A projection as long as the line itself
    // means that it is parallel to the turned z axis.
    expect(Math.abs(longest.dot(new Vector3(0, 0, 1).applyQuaternion(turn)))).toBeCloseTo(length, 4);
  }
});
