import {
  BufferAttribute,
  BufferGeometry,
  Mesh,
  MeshBasicMaterial,
  PerspectiveCamera,
  Scene,
  type WebGLRenderer,
} from 'three';
import { expect, test } from 'vitest';
import { piecesOf } from './pieces';

test('the pieces draw each index of each object once, also where objects share a geometry', () => {
  const geometryOf = (count: number) => new BufferGeometry().setIndex(new BufferAttribute(new Uint32Array(count), 1));
  const shared = geometryOf(300_000);
  const scene = new Scene();
  for (const geometry of [geometryOf(90), shared, shared, geometryOf(600_000)]) {
    scene.add(new Mesh(geometry, new MeshBasicMaterial()));
  }
  const drawn = new Map<unknown, number[][]>();
  const render = () =>
    scene.traverseVisible((object) => {
      if (!(object instanceof Mesh)) return;
      const { start, count } = object.geometry.drawRange;
      drawn.set(object, [...(drawn.get(object) ?? []), [start, start + count]]);
    });
  // The 240,000 indices of a piece give six pieces here: the shared geometry is split for both of
  // its meshes, and its second mesh starts a new piece.
  for (const draw of piecesOf(scene, { render } as unknown as WebGLRenderer, new PerspectiveCamera())) draw();
  for (const object of scene.children as Mesh[]) {
    const ranges = drawn.get(object)!;
    // With the leading 0, each range has to start where the one before ended, which rules out gaps
    // and overlaps.
    const ends = [0, ...ranges.map(([, end]) => end)];
    expect(ranges.map(([start]) => start)).toEqual(ends.slice(0, -1));
    expect(ends.at(-1)).toBe(object.geometry.index!.count);
  }
});
