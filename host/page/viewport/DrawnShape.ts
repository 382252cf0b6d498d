import { edgesOf } from '../../engine/model/geometry/edges';
import { findTwins } from '../../engine/model/geometry/findTwins';
import type { Shape } from '../../engine/model/types';

/** What is drawn of a shape. */
export interface DrawnShape {
  /** The shape's vertices that are needed. The other numbers are places in this list. */
  vertices: Uint32Array;
  indices: Uint32Array;
  /** Two numbers for each line. */
  edges: Uint32Array;
}

/** Whether each triangle has one normal at all its corners. */
export function isFaceted({ normals, indices }: Shape): boolean {
  const normalAt = (i: number) => {
    const at = indices[i] * 3;
    return ((normals[at] & 0xff) << 16) | ((normals[at + 1] & 0xff) << 8) | (normals[at + 2] & 0xff);
  };
  for (let i = 0; i < indices.length; i += 3) {
    const normal = normalAt(i);
    if (normalAt(i + 1) !== normal || normalAt(i + 2) !== normal) return false;
  }
  return true;
}

export function drawWhole(shape: Shape): DrawnShape {
  const vertices = new Uint32Array(shape.positions.length / 3).map((_, vertex) => vertex);
  return { vertices, indices: shape.indices, edges: edgesOf(shape).sharp };
}

/**
 * Leaves out about half of the vertices of a shape with flat faces. A flat face takes its normal from the first or the last
 * corner of each triangle, whichever the graphics card prefers. So only these two need it, and the one in the middle is any
 * vertex at the same place.
 */
export function drawFlat(shape: Shape): DrawnShape {
  const { positions } = shape;
  const { indices, isLit } = chooseLitCorners(shape);
  const places = findTwins(new Int32Array(positions.buffer, positions.byteOffset, positions.length), 3);
  const vertices: number[] = [];
  /** For each vertex, and for the first vertex at each place, its number in that list. */
  const [numbers, atPlaces] = [0, 1].map(() => new Int32Array(places.length).fill(-1));
  for (let vertex = 0; vertex < places.length; vertex++) {
    if (isLit[vertex]) numbers[vertex] = atPlaces[places[vertex]] = vertices.push(vertex) - 1;
  }
  for (const vertex of indices) {
    if (numbers[vertex] >= 0) continue;
    if (atPlaces[places[vertex]] < 0) atPlaces[places[vertex]] = vertices.push(vertex) - 1;
    numbers[vertex] = atPlaces[places[vertex]];
  }
  const numberOf = (vertex: number) => numbers[vertex];
  return {
    vertices: Uint32Array.from(vertices),
    indices: indices.map(numberOf),
    edges: edgesOf(shape).sharp.map(numberOf),
  };
}

/** Turns each triangle so that its ends are vertices whose normals other triangles need too. */
function chooseLitCorners({ positions, indices }: Shape): { indices: Uint32Array; isLit: Uint8Array } {
  const isLit = new Uint8Array(positions.length / 3);
  /** How many of the triangles that are left have the vertex. */
  const uses = new Uint32Array(isLit.length);
  for (const vertex of indices) uses[vertex]++;
  const worth = (vertex: number) => (isLit[vertex] ? Infinity : uses[vertex]);
  const turned = new Uint32Array(indices.length);
  for (let i = 0; i < indices.length; i += 3) {
    let [first, middle, last] = indices.subarray(i, i + 3);
    if (worth(first) < Math.min(worth(middle), worth(last))) [first, middle, last] = [last, first, middle];
    else if (worth(last) < worth(middle)) [first, middle, last] = [middle, last, first];
    turned.set([first, middle, last], i);
    isLit[first] = isLit[last] = 1;
    for (const vertex of [first, middle, last]) uses[vertex]--;
  }
  return { indices: turned, isLit };
}
