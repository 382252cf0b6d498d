import { type Clock, SLICE_MS } from '../../bridge/Clock';
import { boxAround } from '../../engine/model/geometry/boxes';
import { edgesOf, type ShapeEdges } from '../../engine/model/geometry/edges';
import { length } from '../../engine/model/geometry/vectors';
import type { Box, Geometry, Point, Shape } from '../../engine/model/types';
import { BoxTree } from '../../engine/picking/BoxTree';
import { Placement } from '../../engine/picking/Placement';

/** The steps in which a vertex stores the binary logarithm of its part's thickness. */
export const THICKNESS_STEPS = 8;
const BYTE_RANGE = 127;

/** A part of `clusteredSolids`, whose elements stand close together. */
export interface Cluster {
  start: number;
  count: number;
  /** The box around the elements, or null if the cluster is empty. */
  box: Box | null;
}

/** Enough to leave out most of a large model from within it, and few enough to draw each by itself. */
const CLUSTER_COUNT = 64;

type PartKind = 'solid' | 'sheet' | 'translucent';

/** What has been merged, or the steps that are left to do. */
type Merging = { merged: MergedGeometry } | { steps: Generator<void, MergedGeometry> };

const cache = new WeakMap<Geometry, Merging>();

/**
 * All parts of a model in one set of arrays, in world coordinates, so that the number of draw calls does not depend on
 * the model. Each vertex knows its element; hiding and recolouring happen in the shaders.
 */
export class MergedGeometry {
  readonly positions: Float32Array;
  /** Four numbers for each vertex: the normal, and the thickness of the part. */
  readonly normals: Int8Array;
  /** Red, green, blue and alpha for each vertex. */
  readonly colors: Uint8Array;
  readonly elements: Float32Array;
  /** First those of the solids, then those of other opaque parts, whose backs can be seen, then the translucent ones. */
  readonly triangles: Uint32Array;
  readonly solidIndexCount: number;
  /** The triangles of the solids once more, cluster by cluster. Translucent ones need the order of the elements. */
  readonly clusteredSolids: Uint32Array;
  readonly clusters: Cluster[];
  /** Includes the solids. */
  readonly opaqueIndexCount: number;
  readonly edges: Uint32Array;
  readonly #geometry: Geometry;
  readonly #shapeSizes: number[][];
  readonly #shapeEdges: ShapeEdges[];
  /** For each part, where its indices begin in `triangles`. */
  readonly #partStarts: Uint32Array;
  /** For each element, its index in `clusters`. */
  readonly #elementClusters: Uint8Array;

  /** All viewports share the arrays of a model. */
  static of(geometry: Geometry): MergedGeometry {
    return MergedGeometry.#work(geometry, Infinity)!;
  }

  static isReady(geometry: Geometry): boolean {
    return 'merged' in (cache.get(geometry) ?? {});
  }

  /**
   * Merges in slices, so that the page stays alive. After that, `of` returns at once. If the clock rejects a turn, the work
   * ends, and the next call goes on with it.
   */
  static async prepare(geometry: Geometry, clock: Pick<Clock, 'nextTurn'>): Promise<void> {
    while (!MergedGeometry.#work(geometry, performance.now() + SLICE_MS)) await clock.nextTurn();
  }

  /** Goes on until the work is done, or the time has come. */
  static #work(geometry: Geometry, end: number): MergedGeometry | null {
    const merging = cache.get(geometry) ?? { steps: MergedGeometry.#merge(geometry) };
    if ('merged' in merging) return merging.merged;
    // If a step fails, as it does without enough memory, the next call has to begin anew.
    cache.delete(geometry);
    let step: IteratorResult<void, MergedGeometry>;
    do step = merging.steps.next();
    while (!step.done && performance.now() < end);
    cache.set(geometry, step.done ? { merged: step.value } : merging);
    return step.done ? step.value : null;
  }

  static *#merge(geometry: Geometry): Generator<void, MergedGeometry> {
    const shapeEdges: ShapeEdges[] = [];
    for (const shape of geometry.shapes) {
      shapeEdges.push(edgesOf(shape));
      yield;
    }
    // The clusters need this tree, which takes a slice by itself.
    BoxTree.of(geometry.boxes);
    yield;
    const merged = new MergedGeometry(geometry, shapeEdges);
    yield* merged.#fill();
    return merged;
  }

  private constructor(geometry: Geometry, shapeEdges: ShapeEdges[]) {
    const { shapes, partShapes } = geometry;
    const total = (count: (shape: number, part: number) => number) =>
      partShapes.reduce((sum, shape, part) => sum + count(shape, part), 0);
    const vertexCount = total((shape) => shapes[shape].positions.length / 3);
    this.#geometry = geometry;
    this.#shapeSizes = shapes.map(sizesOf);
    this.#shapeEdges = shapeEdges;
    this.#partStarts = new Uint32Array(partShapes.length);
    this.positions = new Float32Array(vertexCount * 3);
    this.normals = new Int8Array(vertexCount * 4);
    this.colors = new Uint8Array(vertexCount * 4);
    this.elements = new Float32Array(vertexCount);
    this.triangles = new Uint32Array(total((shape) => shapes[shape].indices.length));
    const countOf = (kind: PartKind) =>
      total((shape, part) => (this.#kindOf(part) === kind ? shapes[shape].indices.length : 0));
    this.#elementClusters = new Uint8Array(geometry.firstParts.length);
    this.clusters = this.#findClusters();
    this.solidIndexCount = countOf('solid');
    this.clusteredSolids = new Uint32Array(this.solidIndexCount);
    this.opaqueIndexCount = this.solidIndexCount + countOf('sheet');
    this.edges = new Uint32Array(total((shape) => this.#shapeEdges[shape].sharp.length));
  }

  /** The indices of the triangles of some elements. */
  trianglesOf(elements: Iterable<number>): Uint32Array {
    const ranges = [...elements].flatMap((element) =>
      this.#partsOf(element).map((part) => {
        const start = this.#partStarts[part];
        return this.triangles.subarray(start, start + this.#shapeOf(part).indices.length);
      }),
    );
    const indices = new Uint32Array(ranges.reduce((sum, range) => sum + range.length, 0));
    let next = 0;
    for (const range of ranges) {
      indices.set(range, next);
      next += range.length;
    }
    return indices;
  }

  #findClusters(): Cluster[] {
    const { boxes, firstParts } = this.#geometry;
    const { order } = BoxTree.of(boxes);
    const limits = Array.from({ length: CLUSTER_COUNT + 1 }, (_, i) => Math.round((i * order.length) / CLUSTER_COUNT));
    const members = limits.slice(1).map((end, i) => order.subarray(limits[i], end));
    for (const [i, elements] of members.entries()) for (const element of elements) this.#elementClusters[element] = i;

    const counts = members.map(() => 0);
    for (let element = 0; element < firstParts.length - 1; element++) {
      for (const part of this.#partsOf(element)) {
        if (this.#kindOf(part) === 'solid')
          counts[this.#elementClusters[element]] += this.#shapeOf(part).indices.length;
      }
    }
    let end = 0;
    return counts.map((count, i) => {
      end += count;
      return { start: end - count, count, box: boxAround(boxes, members[i]) };
    });
  }

  *#fill(): Generator<void, void> {
    const next = { vertex: 0, edge: 0, solid: 0, sheet: this.solidIndexCount, translucent: this.opaqueIndexCount };
    const nextInCluster = this.clusters.map(({ start }) => start);
    for (let element = 0; element < this.#geometry.firstParts.length - 1; element++) {
      for (const part of this.#partsOf(element)) {
        const placement = new Placement(this.#geometry, part);
        const { indices, positions } = this.#shapeOf(part);
        const edges = this.#shapeEdges[this.#geometry.partShapes[part]].sharp;
        const kind = this.#kindOf(part);
        this.#partStarts[part] = next[kind];
        this.#addVertices(element, part, placement, next.vertex);
        copyIndices(indices, this.triangles, next[kind], next.vertex);
        const added = this.triangles.subarray(next[kind], next[kind] + indices.length);
        // Reversing all indices turns every triangle of a mirrored part outwards again.
        if (placement.isMirrored) added.reverse();
        if (kind === 'solid') {
          this.clusteredSolids.set(added, nextInCluster[this.#elementClusters[element]]);
          nextInCluster[this.#elementClusters[element]] += added.length;
        }
        copyIndices(edges, this.edges, next.edge, next.vertex);
        next[kind] += indices.length;
        next.edge += edges.length;
        next.vertex += positions.length / 3;
      }
      yield;
    }
  }

  #addVertices(element: number, part: number, { origin, axes, inverse }: Placement, first: number): void {
    const { positions: p, normals: n } = this.#shapeOf(part);
    const [x, y, z] = axes;
    const [u, v, w] = inverse;
    const thickness = this.#thicknessOf(part, axes);
    const color = this.#geometry.partColors[part];
    for (let i = 0, vertex = first; i < p.length; i += 3, vertex++) {
      const nx = u[0] * n[i] + v[0] * n[i + 1] + w[0] * n[i + 2];
      const ny = u[1] * n[i] + v[1] * n[i + 1] + w[1] * n[i + 2];
      const nz = u[2] * n[i] + v[2] * n[i + 1] + w[2] * n[i + 2];
      const toBytes = BYTE_RANGE / Math.sqrt(nx * nx + ny * ny + nz * nz);
      this.normals[vertex * 4] = nx * toBytes;
      this.normals[vertex * 4 + 1] = ny * toBytes;
      this.normals[vertex * 4 + 2] = nz * toBytes;
      this.normals[vertex * 4 + 3] = thickness;
      for (let axis = 0; axis < 3; axis++) {
        this.positions[vertex * 3 + axis] = origin[axis] + x[axis] * p[i] + y[axis] * p[i + 1] + z[axis] * p[i + 2];
      }
      for (let channel = 0; channel < 4; channel++) this.colors[vertex * 4 + channel] = color >>> (24 - 8 * channel);
      this.elements[vertex] = element;
    }
  }

  /** The middle one of the part's three sizes: it determines how wide a pipe or a wall appears. */
  #thicknessOf(part: number, axes: Point[]): number {
    const [a, b, c] = this.#shapeSizes[this.#geometry.partShapes[part]].map((size, axis) => size * length(axes[axis]));
    const middle = a + b + c - Math.min(a, b, c) - Math.max(a, b, c);
    return Math.max(-BYTE_RANGE, Math.min(BYTE_RANGE, Math.log2(middle) * THICKNESS_STEPS));
  }

  #partsOf(element: number): number[] {
    const { firstParts } = this.#geometry;
    return Array.from({ length: firstParts[element + 1] - firstParts[element] }, (_, i) => firstParts[element] + i);
  }

  #shapeOf(part: number): Shape {
    return this.#geometry.shapes[this.#geometry.partShapes[part]];
  }

  #kindOf(part: number): PartKind {
    if ((this.#geometry.partColors[part] & 0xff) < 0xff) return 'translucent';
    return this.#shapeEdges[this.#geometry.partShapes[part]].isClosed ? 'solid' : 'sheet';
  }
}

function copyIndices(source: Uint32Array, target: Uint32Array, start: number, firstVertex: number): void {
  for (let i = 0; i < source.length; i++) target[start + i] = source[i] + firstVertex;
}

function sizesOf({ positions }: Shape): number[] {
  return [0, 1, 2].map((axis) => {
    let [min, max] = [Infinity, -Infinity];
    for (let i = axis; i < positions.length; i += 3) {
      min = Math.min(min, positions[i]);
      max = Math.max(max, positions[i]);
    }
    return max - min;
  });
}
