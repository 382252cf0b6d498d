import { findTwins } from '../../model/geometry/findTwins';
import { NORMAL_LENGTH } from '../../model/geometry/packNormals';
import type { Point, Shape } from '../../model/types';

/** A triangle whose height is a smaller share of its length has no area. */
const FLAT = 1e-6;

/** A shape, how far it is to be stretched along its axes, and where its middle then lies. */
export interface StretchedShape {
  shape: Shape;
  stretch: Point;
  middle: Point;
}

/**
 * Reads a shape from the arrays of web-ifc, which has six numbers for each vertex: its position and its normal. Returns
 * null if it is empty or damaged.
 *
 * Along each axis along which it is a prism, the shape gets the length 1. So all blocks of a model become one shape, and
 * all pipes with the same section another, however long they are.
 */
export function toShape(vertices: Float32Array, allIndices: Uint32Array): StretchedShape | null {
  const allPositions = new Float32Array(vertices.length / 2);
  const allNormals = new Int8Array(vertices.length / 2);
  for (let from = 0, to = 0; from < vertices.length; from += 6, to += 3) {
    const [x, y, z] = [vertices[from + 3], vertices[from + 4], vertices[from + 5]];
    const scale = NORMAL_LENGTH / (Math.sqrt(x * x + y * y + z * z) || 1);
    for (let axis = 0; axis < 3; axis++) {
      // Zeros with different signs are one place.
      allPositions[to + axis] = vertices[from + axis] + 0;
      allNormals[to + axis] = Math.round(vertices[from + 3 + axis] * scale);
    }
  }
  const indices = withArea(allPositions, allIndices);
  const { positions, normals } = shareVertices(allPositions, allNormals, indices);
  const ranges = [0, 1, 2].map((axis) => rangeOf(positions, axis));
  if (indices.length === 0 || !ranges.flat().every(Number.isFinite)) return null;
  const shape = { positions, normals, indices };
  const isPrism = ranges.map(([min, max], axis) => min < max && isPrismAlong(shape, axis, min, max));
  for (const axis of [0, 1, 2].filter((axis) => isPrism[axis])) {
    const [min] = ranges[axis];
    for (let i = axis; i < positions.length; i += 3) positions[i] = positions[i] === min ? -0.5 : 0.5;
  }
  const ofPrisms = (value: (min: number, max: number) => number, otherwise: number) =>
    ranges.map(([min, max], axis) => (isPrism[axis] ? value(min, max) : otherwise)) as Point;
  return { shape, stretch: ofPrisms((min, max) => max - min, 1), middle: ofPrisms((min, max) => (min + max) / 2, 0) };
}

/**
 * Leaves out the triangles without area. Where a section touches the axis about which it turns, it leaves some inside the
 * solid.
 */
function withArea(p: Float32Array, indices: Uint32Array): Uint32Array {
  let kept = 0;
  for (let i = 0; i < indices.length; i += 3) {
    const [a, b, c] = [indices[i] * 3, indices[i + 1] * 3, indices[i + 2] * 3];
    const [x, y, z] = [p[b] - p[a], p[b + 1] - p[a + 1], p[b + 2] - p[a + 2]];
    const [u, v, w] = [p[c] - p[a], p[c + 1] - p[a + 1], p[c + 2] - p[a + 2]];
    const longest = Math.max(x * x + y * y + z * z, u * u + v * v + w * w);
    const area = (y * w - z * v) ** 2 + (z * u - x * w) ** 2 + (x * v - y * u) ** 2;
    if (!(area > (FLAT * longest) ** 2)) continue;
    if (kept < i) indices.copyWithin(kept, i, i + 3);
    kept += 3;
  }
  return kept < indices.length ? indices.slice(0, kept) : indices;
}

/** Has triangles share the vertices that are the same, since web-ifc gives most of them their own. Changes the indices. */
function shareVertices(positions: Float32Array, normals: Int8Array, indices: Uint32Array): Omit<Shape, 'indices'> {
  const places = new Int32Array(positions.buffer);
  const table = new Int32Array((positions.length / 3) * 4);
  for (let from = 0, to = 0; from < positions.length; from += 3, to += 4) {
    for (let axis = 0; axis < 3; axis++) {
      table[to + axis] = places[from + axis];
      table[to + 3] = (table[to + 3] << 8) | (normals[from + axis] & 0xff);
    }
  }
  const twins = findTwins(table, 4);
  const kept: number[] = [];
  const numbers = new Int32Array(twins.length).fill(-1);
  for (let i = 0; i < indices.length; i++) {
    const twin = twins[indices[i]];
    if (numbers[twin] < 0) numbers[twin] = kept.push(twin) - 1;
    indices[i] = numbers[twin];
  }
  const shared = { positions: new Float32Array(kept.length * 3), normals: new Int8Array(kept.length * 3) };
  for (let to = 0; to < kept.length * 3; to++) {
    const from = kept[Math.trunc(to / 3)] * 3 + (to % 3);
    shared.positions[to] = positions[from];
    shared.normals[to] = normals[from];
  }
  return shared;
}

/** NaN anywhere makes both ends NaN. */
function rangeOf(positions: Float32Array, axis: number): [min: number, max: number] {
  let [min, max] = [Infinity, -Infinity];
  for (let i = axis; i < positions.length; i += 3) {
    min = Math.min(min, positions[i]);
    max = Math.max(max, positions[i]);
  }
  return [min, max];
}

/** Whether all corners lie at one of two ends, and all surfaces follow the axis or cross it at right angles. */
function isPrismAlong({ positions, normals }: Shape, axis: number, min: number, max: number): boolean {
  for (let i = axis; i < positions.length; i += 3) {
    if (positions[i] !== min && positions[i] !== max) return false;
    if (normals[i] !== 0 && Math.abs(normals[i]) !== NORMAL_LENGTH) return false;
  }
  return true;
}
