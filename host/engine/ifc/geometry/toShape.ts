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
  /** The largest coordinate of the shape. */
  reach: number;
}

/**
 * Reads a shape from the arrays of web-ifc, which has six numbers for each vertex: its position and its normal. Returns
 * null if it is empty or damaged.
 *
 * Along each axis along which it is a prism, the shape gets the length 1. So all blocks of a model become one shape, and
 * all pipes with the same section another, however long they are.
 */
export function toShape(vertices: Float32Array, allIndices: Uint32Array): StretchedShape | null {
  // For each vertex its position and, as the bytes of a fourth number, its normal.
  const table = new Int32Array((vertices.length / 6) * 4);
  const places = new Float32Array(table.buffer);
  const bytes = new Int8Array(table.buffer);
  for (let from = 0, to = 0; from < vertices.length; from += 6, to += 4) {
    // Zeros with different signs are one place.
    places[to] = vertices[from] + 0;
    places[to + 1] = vertices[from + 1] + 0;
    places[to + 2] = vertices[from + 2] + 0;
    const x = vertices[from + 3];
    const y = vertices[from + 4];
    const z = vertices[from + 5];
    const scale = NORMAL_LENGTH / (Math.sqrt(x * x + y * y + z * z) || 1);
    const normal = (to + 3) * 4;
    bytes[normal] = Math.round(x * scale);
    bytes[normal + 1] = Math.round(y * scale);
    bytes[normal + 2] = Math.round(z * scale);
  }
  const indices = withArea(places, allIndices);
  const { positions, normals } = shareVertices(table, indices);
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
  const reach = positions.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
  return {
    shape,
    stretch: ofPrisms((min, max) => max - min, 1),
    middle: ofPrisms((min, max) => (min + max) / 2, 0),
    reach,
  };
}

/**
 * Leaves out the triangles without area. Where a section touches the axis about which it turns, it leaves some inside the
 * solid.
 */
function withArea(places: Float32Array, indices: Uint32Array): Uint32Array {
  let kept = 0;
  for (let i = 0; i < indices.length; i += 3) {
    const a = indices[i] * 4;
    const b = indices[i + 1] * 4;
    const c = indices[i + 2] * 4;
    const x = places[b] - places[a];
    const y = places[b + 1] - places[a + 1];
    const z = places[b + 2] - places[a + 2];
    const u = places[c] - places[a];
    const v = places[c + 1] - places[a + 1];
    const w = places[c + 2] - places[a + 2];
    const longest = Math.max(x * x + y * y + z * z, u * u + v * v + w * w);
    const area = (y * w - z * v) ** 2 + (z * u - x * w) ** 2 + (x * v - y * u) ** 2;
    if (!(area > (FLAT * longest) ** 2)) continue;
    if (kept < i) indices.copyWithin(kept, i, i + 3);
    kept += 3;
  }
  return kept < indices.length ? indices.slice(0, kept) : indices;
}

/** Has triangles share the vertices that are the same, since web-ifc gives most of them their own. Changes the indices. */
function shareVertices(table: Int32Array, indices: Uint32Array): Omit<Shape, 'indices'> {
  const twins = findTwins(table, 4);
  const kept: number[] = [];
  const numbers = new Int32Array(twins.length).fill(-1);
  for (let i = 0; i < indices.length; i++) {
    const twin = twins[indices[i]];
    if (numbers[twin] < 0) numbers[twin] = kept.push(twin) - 1;
    indices[i] = numbers[twin];
  }
  const [places, bytes] = [new Float32Array(table.buffer), new Int8Array(table.buffer)];
  const shared = { positions: new Float32Array(kept.length * 3), normals: new Int8Array(kept.length * 3) };
  for (let i = 0, to = 0; i < kept.length; i++) {
    const from = kept[i] * 4;
    for (let axis = 0; axis < 3; axis++, to++) {
      shared.positions[to] = places[from + axis];
      shared.normals[to] = bytes[(from + 3) * 4 + axis];
    }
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
