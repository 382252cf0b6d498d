import type { Shape } from '../types';
import { findTwins } from './findTwins';
import { NORMAL_LENGTH } from './packNormals';

/** Surfaces that meet at more than this angle have an edge between them. */
const SHARP_COSINE = Math.cos((35 * Math.PI) / 180);
/** Vertices that agree to this many digits are at the same place. */
const WELD_PRECISION = 1e5;

export interface ShapeEdges {
  /** The lines that make a shape readable: its creases and its rims. Two vertex numbers for each line. */
  sharp: Uint32Array;
  /** For each side of each triangle, in the order of the shape's indices: 1 if it is one of those lines, or else 0. */
  sharpSides: Uint8Array;
  /** Whether the shape encloses a solid, so that its inside cannot be seen. */
  isClosed: boolean;
}

const cache = new WeakMap<Shape, ShapeEdges>();

/** Finds the edges of a shape once, for all who need them. The shape must not change. */
export function edgesOf(shape: Shape): ShapeEdges {
  const known = cache.get(shape);
  if (known) return known;
  const edges = findEdges(shape);
  cache.set(shape, edges);
  return edges;
}

function findEdges({ positions, normals, indices }: Shape): ShapeEdges {
  const places = weld(positions);
  /** Edges of which one side has been seen, by the places of their ends. */
  const open = new Map<number, { side: number; ends: [number, number]; isForward: boolean }>();
  const sharp: number[] = [];
  const sharpSides = new Uint8Array(indices.length);
  let isClosed = true;
  for (let i = 0; i < indices.length; i++) {
    const [a, b] = [indices[i], indices[i % 3 === 2 ? i - 2 : i + 1]];
    const isForward = places[a] < places[b];
    const ends: [number, number] = isForward ? [a, b] : [b, a];
    const key = places[ends[0]] * places.length + places[ends[1]];
    const otherSide = open.get(key);
    if (!otherSide) {
      open.set(key, { side: i, ends, isForward });
      continue;
    }
    open.delete(key);
    isClosed &&= isForward !== otherSide.isForward;
    if (cosineBetween(normals, ends[0], otherSide.ends[0]) >= SHARP_COSINE) continue;
    sharp.push(a, b);
    sharpSides[i] = sharpSides[otherSide.side] = 1;
  }
  for (const { side, ends } of open.values()) {
    sharp.push(...ends);
    sharpSides[side] = 1;
  }
  isClosed &&= open.size === 0 && volumeOf(positions, indices) > 0;
  return { sharp: Uint32Array.from(sharp), sharpSides, isClosed };
}

/** Six times the enclosed volume. It is negative if the triangles face inwards. */
function volumeOf(p: Float32Array, indices: Uint32Array): number {
  let volume = 0;
  for (let i = 0; i < indices.length; i += 3) {
    const [a, b, c] = [indices[i] * 3, indices[i + 1] * 3, indices[i + 2] * 3];
    volume += p[a] * (p[b + 1] * p[c + 2] - p[b + 2] * p[c + 1]);
    volume += p[a + 1] * (p[b + 2] * p[c] - p[b] * p[c + 2]);
    volume += p[a + 2] * (p[b] * p[c + 1] - p[b + 1] * p[c]);
  }
  return volume;
}

/** For each vertex, the first vertex at the same place. */
function weld(positions: Float32Array): Uint32Array {
  const rounded = new Int32Array(positions.length);
  for (let i = 0; i < positions.length; i++) rounded[i] = Math.round(positions[i] * WELD_PRECISION);
  return findTwins(rounded, 3);
}

function cosineBetween(normals: Int8Array, a: number, b: number): number {
  const [i, j] = [a * 3, b * 3];
  const product = normals[i] * normals[j] + normals[i + 1] * normals[j + 1] + normals[i + 2] * normals[j + 2];
  return product / NORMAL_LENGTH ** 2;
}
