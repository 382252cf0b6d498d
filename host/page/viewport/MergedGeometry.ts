import { type Clock, SLICE_MS } from '../../bridge/Clock';
import { boxAround } from '../../engine/model/geometry/boxes';
import { edgesOf } from '../../engine/model/geometry/edges';
import { between, scale } from '../../engine/model/geometry/vectors';
import type { Box, Geometry, Shape } from '../../engine/model/types';
import { BoxTree } from '../../engine/picking/BoxTree';
import { Placement } from '../../engine/picking/Placement';
import { type DrawnShape, drawFlat, drawWhole, isFaceted } from './DrawnShape';

/** The steps in which the binary logarithm of a part's thickness is stored. */
export const THICKNESS_STEPS = 8;
const BYTE_RANGE = 127;

/** How many parts a row of the texture with their boxes holds. Each takes four texels of four numbers. */
export const BOXES_PER_ROW = 256;
export const NUMBERS_PER_BOX = 16;

/** Opaque parts that stand close together. */
export interface Cluster {
  /** The places of its parts in the merged order. The thickest come first. */
  start: number;
  end: number;
  /** The box around their elements, or null if there are none. */
  box: Box | null;
}

/** Enough to leave out most of a large model from within it, and few enough to draw each by itself. */
const MOST_CLUSTERS = 64;
const LEAST_CLUSTER_SIZE = 30;
const THICKNESS_COUNT = 2 * BYTE_RANGE + 1;
/** Parts are sorted by their rank. Below this, it says whether a part is a solid or a sheet, its cluster and thickness. */
const TRANSLUCENT = 2 * MOST_CLUSTERS * THICKNESS_COUNT;

/** A model with more indices takes noticeably long to copy to the graphics card, and to draw without one. */
const MOST_INDICES_AT_ONCE = 1_000_000;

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
  /** For each part in the merged order, where its vertices begin. At the end, their number. */
  readonly firstVertices: Uint32Array;
  /** For each part in the merged order: red, green, blue and alpha. */
  readonly colors: Uint8Array;
  /** For each part in the merged order. */
  readonly elements: Float32Array;
  /** First those of the solids, then those of other opaque parts, whose backs can be seen, then the translucent ones. */
  readonly triangles: Uint32Array;
  /** For each part in the merged order, where its indices begin in `triangles`. At the end, their number. */
  readonly starts: Uint32Array;
  /** For each part in the merged order, as in `normals`. */
  readonly thicknesses: Int8Array;
  /** For each part in the merged order, its middle and element, half its three axes, and its colour, as a texture. */
  readonly boxes: Float32Array;
  readonly solids: readonly Cluster[];
  readonly sheets: readonly Cluster[];
  readonly solidIndexCount: number;
  /** Includes the solids. */
  readonly opaqueIndexCount: number;
  /** The place of the first part of a translucent material. All that follow are translucent too. */
  readonly firstTranslucent: number;
  readonly edges: Uint32Array;
  readonly #geometry: Geometry;
  readonly #shapeBoxes: Box[];
  /** For each part, its place in the merged order. */
  readonly #places: Uint32Array;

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
    const { shapes } = geometry;
    let hasFlatFaces = true;
    for (const shape of shapes) {
      edgesOf(shape);
      hasFlatFaces &&= isFaceted(shape);
      yield;
    }
    const drawnShapes: DrawnShape[] = [];
    for (const shape of shapes) {
      drawnShapes.push(hasFlatFaces ? drawFlat(shape) : drawWhole(shape));
      yield;
    }
    // The clusters need this tree, which takes a slice by itself.
    BoxTree.of(geometry.boxes);
    yield;
    const merged = new MergedGeometry(geometry, drawnShapes, hasFlatFaces);
    yield* merged.#fill(drawnShapes);
    return merged;
  }

  private constructor(
    geometry: Geometry,
    drawnShapes: DrawnShape[],
    /** Then a triangle has its normal at its first and its last corner, and the one in the middle may have another. */
    readonly hasFlatFaces: boolean,
  ) {
    const { shapes, partShapes } = geometry;
    const total = (list: keyof DrawnShape) =>
      partShapes.reduce((sum, shape) => sum + drawnShapes[shape][list].length, 0);
    const vertexCount = total('vertices');
    this.#geometry = geometry;
    this.#shapeBoxes = shapes.map(boxOfShape);
    this.positions = new Float32Array(vertexCount * 3);
    this.normals = new Int8Array(vertexCount * 4);
    this.colors = new Uint8Array(partShapes.length * 4);
    this.elements = new Float32Array(partShapes.length);
    this.edges = new Uint32Array(total('edges'));

    const { members, ranks } = this.#rankParts();
    const { places, firstPlaces } = sortByRank(ranks, TRANSLUCENT + 1);
    const clustersFrom = (firstGroup: number) =>
      members.map((elements, i): Cluster => {
        const [start, end] = [0, 1].map((next) => firstPlaces[(firstGroup + i + next) * THICKNESS_COUNT]);
        return { start, end, box: boxAround(geometry.boxes, elements) };
      });
    this.#places = places;
    this.solids = clustersFrom(0);
    this.sheets = clustersFrom(MOST_CLUSTERS);
    this.thicknesses = new Int8Array(places.length);
    this.starts = new Uint32Array(places.length + 1);
    this.firstVertices = new Uint32Array(places.length + 1);
    for (const [part, place] of places.entries()) {
      this.thicknesses[place] = BYTE_RANGE - (ranks[part] % THICKNESS_COUNT);
      const { indices, vertices } = drawnShapes[partShapes[part]];
      this.starts[place + 1] = indices.length;
      this.firstVertices[place + 1] = vertices.length;
    }
    for (let place = 0; place < places.length; place++) {
      this.starts[place + 1] += this.starts[place];
      this.firstVertices[place + 1] += this.firstVertices[place];
    }
    this.triangles = new Uint32Array(this.starts[places.length]);
    this.solidIndexCount = this.starts[firstPlaces[MOST_CLUSTERS * THICKNESS_COUNT]];
    this.firstTranslucent = firstPlaces[TRANSLUCENT];
    this.opaqueIndexCount = this.starts[this.firstTranslucent];
    this.boxes = new Float32Array(Math.ceil((places.length + 1) / BOXES_PER_ROW) * BOXES_PER_ROW * NUMBERS_PER_BOX);
  }

  get isLarge(): boolean {
    return this.triangles.length > MOST_INDICES_AT_ONCE;
  }

  /** The indices of the triangles of some elements. */
  trianglesOf(elements: Iterable<number>): Uint32Array {
    const ranges = this.placesOf(elements).map((place) =>
      this.triangles.subarray(this.starts[place], this.starts[place + 1]),
    );
    const indices = new Uint32Array(ranges.reduce((sum, range) => sum + range.length, 0));
    let next = 0;
    for (const range of ranges) {
      indices.set(range, next);
      next += range.length;
    }
    return indices;
  }

  /** The places of the parts of some elements. */
  placesOf(elements: Iterable<number>): number[] {
    return [...elements].flatMap((element) => this.#partsOf(element).map((part) => this.#places[part]));
  }

  /** Returns the elements of each cluster, and a number for each part by which parts are sorted. */
  #rankParts(): { members: Uint32Array[]; ranks: Uint16Array } {
    const { order } = BoxTree.of(this.#geometry.boxes);
    const count = Math.min(MOST_CLUSTERS, Math.ceil(order.length / LEAST_CLUSTER_SIZE));
    const limits = Array.from({ length: count + 1 }, (_, i) => Math.round((i * order.length) / count));
    const members = limits.slice(1).map((end, i) => order.subarray(limits[i], end));
    const ranks = new Uint16Array(this.#geometry.partShapes.length).fill(TRANSLUCENT);
    for (const [cluster, elements] of members.entries()) {
      for (const element of elements) {
        for (const part of this.#partsOf(element)) {
          const kind = this.#kindOf(part);
          if (kind === 'translucent') continue;
          const group = cluster + (kind === 'sheet' ? MOST_CLUSTERS : 0);
          ranks[part] = group * THICKNESS_COUNT + BYTE_RANGE - this.#thicknessOf(part);
        }
      }
    }
    return { members, ranks };
  }

  *#fill(drawnShapes: DrawnShape[]): Generator<void, void> {
    let nextEdge = 0;
    for (let element = 0; element < this.#geometry.firstParts.length - 1; element++) {
      for (const part of this.#partsOf(element)) {
        const placement = new Placement(this.#geometry, part);
        const place = this.#places[part];
        const { vertices, indices, edges } = drawnShapes[this.#geometry.partShapes[part]];
        const [start, firstVertex] = [this.starts[place], this.firstVertices[place]];
        const color = this.#geometry.partColors[part];
        this.colors.set([color >>> 24, color >>> 16, color >>> 8, color], place * 4);
        this.elements[place] = element;
        this.#addVertices(part, vertices, placement, firstVertex);
        this.#addBox(element, part, placement);
        copyIndices(indices, this.triangles, start, firstVertex);
        // Reversing all indices turns every triangle of a mirrored part outwards again.
        if (placement.isMirrored) this.triangles.subarray(start, start + indices.length).reverse();
        copyIndices(edges, this.edges, nextEdge, firstVertex);
        nextEdge += edges.length;
      }
      yield;
    }
  }

  #addVertices(part: number, vertices: Uint32Array, { origin, axes, inverse }: Placement, first: number): void {
    const { positions: p, normals: n } = this.#geometry.shapes[this.#geometry.partShapes[part]];
    const [x, y, z] = axes;
    const [u, v, w] = inverse;
    const thickness = this.thicknesses[this.#places[part]];
    for (let number = 0; number < vertices.length; number++) {
      const [i, vertex] = [vertices[number] * 3, first + number];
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
    }
  }

  #addBox(element: number, part: number, placement: Placement): void {
    const { min, max } = this.#shapeBoxes[this.#geometry.partShapes[part]];
    const [x, y, z] = placement.axes.map((axis, i) => scale(axis, (max[i] - min[i]) / 2));
    const middle = placement.toWorld(between(min, max, 0.5));
    const color = this.#geometry.partColors[part] >>> 8;
    this.boxes.set([...middle, element, ...x, color, ...y, 0, ...z, 0], this.#places[part] * NUMBERS_PER_BOX);
  }

  /** The middle one of the part's three sizes: it determines how wide a pipe or a wall appears. */
  #thicknessOf(part: number): number {
    const { partMatrices: m, partShapes } = this.#geometry;
    const { min, max } = this.#shapeBoxes[partShapes[part]];
    const sizeAlong = (axis: number) => {
      const i = part * 16 + axis * 4;
      return (max[axis] - min[axis]) * Math.hypot(m[i], m[i + 1], m[i + 2]);
    };
    const [a, b, c] = [sizeAlong(0), sizeAlong(1), sizeAlong(2)];
    const middle = a + b + c - Math.min(a, b, c) - Math.max(a, b, c);
    return Math.trunc(Math.max(-BYTE_RANGE, Math.min(BYTE_RANGE, Math.log2(middle) * THICKNESS_STEPS)));
  }

  #partsOf(element: number): number[] {
    const { firstParts } = this.#geometry;
    return Array.from({ length: firstParts[element + 1] - firstParts[element] }, (_, i) => firstParts[element] + i);
  }

  #kindOf(part: number): PartKind {
    if ((this.#geometry.partColors[part] & 0xff) < 0xff) return 'translucent';
    return edgesOf(this.#geometry.shapes[this.#geometry.partShapes[part]]).isClosed ? 'solid' : 'sheet';
  }
}

function copyIndices(source: Uint32Array, target: Uint32Array, start: number, firstVertex: number): void {
  for (let i = 0; i < source.length; i++) target[start + i] = source[i] + firstVertex;
}

function boxOfShape({ positions }: Shape): Box {
  const box: Box = { min: [Infinity, Infinity, Infinity], max: [-Infinity, -Infinity, -Infinity] };
  for (let i = 0; i < positions.length; i++) {
    box.min[i % 3] = Math.min(box.min[i % 3], positions[i]);
    box.max[i % 3] = Math.max(box.max[i % 3], positions[i]);
  }
  return box;
}

/** Returns the place of each entry once they are sorted, and for each rank the first place that it takes or would take. */
function sortByRank(ranks: Uint16Array, rankCount: number): { places: Uint32Array; firstPlaces: Uint32Array } {
  const firstPlaces = new Uint32Array(rankCount + 1);
  for (const rank of ranks) firstPlaces[rank + 1]++;
  for (let rank = 0; rank < rankCount; rank++) firstPlaces[rank + 1] += firstPlaces[rank];
  const next = firstPlaces.slice();
  return { places: Uint32Array.from(ranks, (rank) => next[rank]++), firstPlaces };
}
