import { BufferAttribute, type BufferGeometry, DynamicDrawUsage } from 'three';
import { dot, scale } from '../../engine/model/geometry/vectors';
import type { Point, ViewCamera } from '../../engine/model/types';
import { BackToFront } from '../../engine/picking/BackToFront';
import { axesOf } from '../../engine/view/camera';
import { type MergedGeometry, NUMBERS_PER_BOX } from './MergedGeometry';
import { createGeometry } from './passes';

/** It takes noticeably long to prepare more indices for an exact order. */
const MOST_EXACT_INDICES = 36_000;
/** The first picture of a model doesn't wait for more. */
const MOST_QUICK_INDICES = 3_000;
/** Whole parts keep their order until the camera has turned further than this. */
const LEAST_TURN_COSINE = Math.cos(0.2);

/** The faces of some parts, which can be drawn from the farthest to the nearest. */
export class SortedFaces {
  readonly geometry: BufferGeometry;
  /** Whether they could be sorted exactly, but were wanted quickly. */
  readonly isRough: boolean;
  readonly #merged: MergedGeometry;
  readonly #places: Uint32Array;
  readonly #index: BufferAttribute;
  readonly #exact: BackToFront | null;
  #camera: ViewCamera | null = null;
  #forward: Point = [0, 0, 0];

  /** Takes the places of the parts in the merged order. */
  constructor(
    merged: MergedGeometry,
    places: Uint32Array,
    shared: () => BufferGeometry['attributes'],
    isUrgent: boolean,
  ) {
    this.#merged = merged;
    this.#places = places;
    const { starts } = merged;
    const count = places.reduce((sum, place) => sum + starts[place + 1] - starts[place], 0);
    const canBeExact = count <= MOST_EXACT_INDICES;
    this.isRough = canBeExact && isUrgent && count > MOST_QUICK_INDICES;
    this.#exact = canBeExact && !this.isRough ? new BackToFront(this.#cornersOf(count)) : null;
    this.#index = new BufferAttribute(new Uint32Array(this.#exact?.indexCount ?? count), 1).setUsage(DynamicDrawUsage);
    this.geometry = createGeometry(this.#exact ? this.#copyAttributes(this.#exact, count) : shared(), this.#index);
  }

  /** Whether no far face is ever drawn over a near one. Otherwise, whole parts are sorted by their middles. */
  get isExact(): boolean {
    return this.#exact !== null;
  }

  sort(camera: ViewCamera): void {
    if (camera === this.#camera) return;
    this.#camera = camera;
    const { forward } = axesOf(camera);
    const { isPerspective, eye } = camera;
    if (this.#exact) this.#exact.sort(isPerspective ? eye : scale(forward, -1), isPerspective, this.#indices);
    else if (dot(forward, this.#forward) > LEAST_TURN_COSINE) return;
    else this.#sortParts(forward);
    this.#forward = forward;
    this.#index.needsUpdate = true;
  }

  dispose(): void {
    // Other geometries share the attributes of all vertices.
    if (!this.isExact) this.geometry.attributes = {};
    this.geometry.dispose();
  }

  get #indices(): Uint32Array {
    return this.#index.array as Uint32Array;
  }

  #sortParts([x, y, z]: Point): void {
    const { boxes, starts, triangles } = this.#merged;
    const depths = Float32Array.from(this.#places, (place) => {
      const at = place * NUMBERS_PER_BOX;
      return x * boxes[at] + y * boxes[at + 1] + z * boxes[at + 2];
    });
    let next = 0;
    for (const i of new Uint32Array(depths.length).map((_, i) => i).sort((a, b) => depths[b] - depths[a])) {
      const range = triangles.subarray(starts[this.#places[i]], starts[this.#places[i] + 1]);
      this.#indices.set(range, next);
      next += range.length;
    }
  }

  /** Calls `use` with each corner's vertex and the place of its part. */
  #eachCorner(use: (corner: number, vertex: number, place: number) => void): void {
    const { starts, triangles } = this.#merged;
    let corner = 0;
    for (const place of this.#places) {
      for (let i = starts[place]; i < starts[place + 1]; i++) use(corner++, triangles[i], place);
    }
  }

  #cornersOf(count: number): Float32Array {
    const corners = new Float32Array(count * 3);
    const { positions } = this.#merged;
    this.#eachCorner((corner, vertex) => {
      for (let axis = 0; axis < 3; axis++) corners[corner * 3 + axis] = positions[vertex * 3 + axis];
    });
    return corners;
  }

  #copyAttributes({ positions, sources }: BackToFront, count: number): BufferGeometry['attributes'] {
    const [vertices, places] = [new Uint32Array(count), new Float32Array(count)];
    this.#eachCorner((corner, vertex, place) => {
      vertices[corner] = vertex;
      places[corner] = place;
    });
    const { normals, colors, elements, hasFlatFaces } = this.#merged;
    const litCornerOf = (corner: number) => (hasFlatFaces ? corner - (corner % 3) : corner);
    const bytes = sources.length * 4;
    const surface = new Int8Array(bytes).map((_, i) => normals[vertices[litCornerOf(sources[i >> 2])] * 4 + (i & 3)]);
    const tint = new Uint8Array(bytes).map((_, i) => colors[places[sources[i >> 2]] * 4 + (i & 3)]);
    const place = Float32Array.from(sources, (source) => places[source]);
    return {
      position: new BufferAttribute(positions, 3),
      surface: new BufferAttribute(surface, 4),
      tint: new BufferAttribute(tint, 4, true),
      element: new BufferAttribute(
        place.map((each) => elements[each]),
        1,
      ),
      place: new BufferAttribute(place, 1),
    };
  }
}
