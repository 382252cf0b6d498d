import type { BufferGeometry, Camera, Material, Object3D, WebGLRenderer } from 'three';

type Drawn = Object3D & { geometry: BufferGeometry; material: Material };

/** Some of the indices of an object. */
interface Share {
  object: Drawn;
  start: number;
  count: number;
}

/** Without a graphics card, so many indices take up to a few frames. It is a multiple of what triangles and lines have. */
const MOST_INDICES = 240_000;

/**
 * Returns functions that draw a scene one piece after the other, as `render` would draw it at once. Nothing else may change
 * the scene until the last has run.
 */
export function piecesOf(root: Object3D, renderer: WebGLRenderer, camera: Camera): (() => void)[] {
  const objects = objectsIn(root);
  return cut(objects).map((shares, i) => () => {
    const ranges = objects.map(({ geometry }) => ({ ...geometry.drawRange }));
    for (const object of objects) object.visible = false;
    for (const { object, start, count } of shares) {
      object.visible = true;
      object.geometry.setDrawRange(start, count);
    }
    renderer.autoClear = i === 0;
    try {
      renderer.render(root, camera);
    } finally {
      renderer.autoClear = true;
      for (const [j, object] of objects.entries()) {
        object.visible = true;
        object.geometry.setDrawRange(ranges[j].start, ranges[j].count);
      }
    }
  });
}

/** The visible objects in the order in which three.js draws them. */
function objectsIn(root: Object3D): Drawn[] {
  const objects: Drawn[] = [];
  root.traverseVisible((object) => 'geometry' in object && objects.push(object as Drawn));
  const rank = ({ material, renderOrder }: Drawn) => (material.transparent ? 1000 : 0) + renderOrder;
  return objects.sort((a, b) => rank(a) - rank(b));
}

function cut(objects: Drawn[]): Share[][] {
  const pieces: Share[][] = [[]];
  let room = MOST_INDICES;
  for (const object of objects) {
    const { drawRange, index } = object.geometry;
    const end = Math.min(drawRange.start + drawRange.count, index!.count);
    // A geometry has one range at a time.
    if (pieces.at(-1)!.some((share) => share.object.geometry === object.geometry)) {
      pieces.push([]);
      room = MOST_INDICES;
    }
    for (let start = drawRange.start; start < end; ) {
      const count = Math.min(room, end - start);
      pieces.at(-1)!.push({ object, start, count });
      start += count;
      room -= count;
      if (room > 0) continue;
      pieces.push([]);
      room = MOST_INDICES;
    }
  }
  return pieces;
}
