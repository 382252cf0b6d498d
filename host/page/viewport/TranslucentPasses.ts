import type { BufferGeometry } from 'three';
import type { ViewCamera } from '../../engine/model/types';
import type { ElementStates } from './ElementStates';
import type { MergedGeometry } from './MergedGeometry';
import { createGeometry, createPlaces, type Pass, replaceIndex } from './passes';
import { SortedFaces } from './SortedFaces';
import { Layer, Share } from './shaders';

interface Passes {
  /** Draws the elements that are greyed out. */
  background: Pass;
  /** Draws all others, from the farthest to the nearest. */
  translucent: Pass;
  /** Draws the nearest faded elements once more, on top. */
  nearest: Pass;
  /** Does the same for glass before them. */
  nearestGlass: Pass;
}

interface Picture {
  camera: ViewCamera;
  /** Without filled faces, everything is translucent. */
  isOpaque: boolean;
  /** In a sketch, many faded elements are drawn by other passes, and these draw only translucent materials. */
  isSketched: boolean;
  /** Whether the nearest faces are drawn once more. */
  hasLayers: boolean;
}

/** Draws near translucent elements in front of far ones, and the background behind both. */
export class TranslucentPasses {
  readonly #merged: MergedGeometry;
  readonly #states: ElementStates;
  readonly #passes: Passes;
  /** Those of all vertices. */
  readonly attributes: BufferGeometry['attributes'];
  #hasPlaces = false;
  /** All faces of the model. */
  readonly #unsorted: BufferGeometry;
  /** The faces of translucent materials. */
  #own: SortedFaces;
  /** These, and the faces of the elements that have been faded. */
  #sorted: SortedFaces;
  #faded: ReadonlySet<number> = new Set();
  /** Their faces alone, unsorted. */
  readonly #fadedFaces: BufferGeometry;

  /** `attributes` are those of all vertices. */
  constructor(merged: MergedGeometry, states: ElementStates, passes: Passes, attributes: BufferGeometry['attributes']) {
    this.#merged = merged;
    this.#states = states;
    this.#passes = passes;
    this.attributes = attributes;
    this.#unsorted = passes.translucent.geometry;
    this.#fadedFaces = createGeometry(attributes, null);
    // The vertices of a large model would take much memory for an order that lasts for a moment.
    this.#own = this.#sorted = this.#sort([], !merged.isLarge);
    this.updateElements();
  }

  /** Whether `refine` may change the picture. */
  get isRough(): boolean {
    return this.#own.isRough;
  }

  /** Puts the faces of translucent materials into their exact order, for which the first picture does not wait. */
  refine(): void {
    if (!this.isRough) return;
    const rough = this.#own;
    this.#own = this.#sort([]);
    if (this.#sorted === rough) this.#sorted = this.#own;
    rough.dispose();
  }

  /** Whether a sketch has to draw the elements that are not opaque, or at least those of the background. */
  get needsSketch(): boolean {
    return this.#states.hasBackground || (this.#states.faded.size > 0 && !this.isExact);
  }

  /** Otherwise, there are so many faces that a far one may be drawn over a near one. */
  get isExact(): boolean {
    return this.#sorted.isExact;
  }

  /** Sorting takes a while to prepare, so elements stay among the sorted ones until nothing is faded any more. */
  updateElements(): void {
    const { faded } = this.#states;
    if (faded.size > 0 && [...faded].every((element) => this.#faded.has(element))) return;
    if (this.#sorted !== this.#own) this.#sorted.dispose();
    this.#faded = new Set(faded);
    this.#sorted = faded.size > 0 ? this.#sort(faded) : this.#own;
    replaceIndex(this.#fadedFaces, this.#merged.trianglesOf(this.isExact ? faded : []));
  }

  arrange({ camera, isOpaque, isSketched, hasLayers }: Picture): void {
    const { background, nearest, nearestGlass, translucent } = this.#passes;
    const sorted = isSketched && !this.isExact ? this.#own : this.#sorted;
    if (isOpaque) sorted.sort(camera);
    translucent.geometry = nearestGlass.geometry = isOpaque ? sorted.geometry : this.#unsorted;
    nearest.geometry = isOpaque && this.isExact ? this.#fadedFaces : this.#unsorted;
    translucent.material.uniforms.share.value = isOpaque ? Share.Foreground : Share.All;
    background.visible = isOpaque && this.#states.hasBackground;
    const unsorted = [this.#unsorted, background.geometry];
    if (background.visible || hasLayers || !isOpaque) {
      for (const geometry of [...unsorted, this.#fadedFaces]) geometry.attributes = this.withPlaces();
    }
    for (const geometry of unsorted) {
      geometry.setDrawRange(isSketched ? this.#merged.opaqueIndexCount : 0, Infinity);
    }
    nearest.visible = nearestGlass.visible = hasLayers;
    translucent.material.uniforms.layer.value = hasLayers ? Layer.Lower : Layer.Only;
  }

  /** The attributes of all vertices, with the place of each one's part. They take a while when they are first needed. */
  withPlaces(): BufferGeometry['attributes'] {
    if (!this.#hasPlaces) this.attributes.place = createPlaces(this.#merged);
    this.#hasPlaces = true;
    return this.attributes;
  }

  dispose(): void {
    this.#own.dispose();
    this.#sorted.dispose();
    this.#unsorted.dispose();
    this.#fadedFaces.dispose();
  }

  #sort(faded: Iterable<number>, isUrgent = false): SortedFaces {
    const { firstTranslucent, thicknesses } = this.#merged;
    const opaque = this.#merged.placesOf(faded).filter((place) => place < firstTranslucent);
    const own = Array.from({ length: thicknesses.length - firstTranslucent }, (_, i) => firstTranslucent + i);
    return new SortedFaces(this.#merged, Uint32Array.from([...opaque, ...own]), () => this.withPlaces(), isUrgent);
  }
}
