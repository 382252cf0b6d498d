import {
  type BufferAttribute,
  BufferGeometry,
  DoubleSide,
  FrontSide,
  Group,
  type ShaderMaterial,
  type ShaderMaterialParameters,
  type Texture,
} from 'three';
import type { ViewCamera } from '../../engine/model/types';
import type { ViewSize } from '../../engine/view/camera';
import { ClusterPasses } from './ClusterPasses';
import type { Cluster, MergedGeometry } from './MergedGeometry';
import { INDICES_PER_BOX } from './passes';
import { ThinParts } from './ThinParts';

/** What a sketch shares with the other passes over the same parts. */
export interface SketchSources {
  merged: MergedGeometry;
  boxes: { texture: Texture; indices: BufferAttribute };
  createGeometry(): BufferGeometry;
  createMaterial(parameters: ShaderMaterialParameters): ShaderMaterial;
}

interface SketchedView {
  camera: ViewCamera;
  size: ViewSize;
  /** Whether the insides of solids can be seen. */
  hasInsides: boolean;
  /** The same for boxes, which are too small for the eye to be within them. */
  hasFarSides: boolean;
}

/** Draws the opaque parts quickly: those that appear thin are boxes. */
export class Sketch {
  readonly root = new Group();
  readonly #thinParts: ThinParts;
  readonly #solids: ClusterPasses;
  readonly #sheets: ClusterPasses;
  /** Of each box, the three sides that are turned to the eye. */
  readonly #boxes: ClusterPasses[];
  /** The other three sides. */
  readonly #farSides: ClusterPasses;

  constructor({ merged, boxes, createGeometry, createMaterial }: SketchSources) {
    const createParts = (clusters: readonly Cluster[], side: typeof FrontSide | typeof DoubleSide) => {
      const material = createMaterial({ side, defines: { SKETCH: true } });
      return new ClusterPasses(clusters, createGeometry, (place) => merged.starts[place], material);
    };
    const createBoxes = (clusters: readonly Cluster[], defines = {}) => {
      const material = createMaterial({ side: DoubleSide, defines: { SKETCH: true, BOXES: true, ...defines } });
      material.uniforms.boxes = { value: boxes.texture };
      const create = () => new BufferGeometry().setIndex(boxes.indices);
      return new ClusterPasses(clusters, create, (place) => place * INDICES_PER_BOX, material);
    };
    this.#thinParts = new ThinParts(merged.thicknesses);
    this.#solids = createParts(merged.solids, FrontSide);
    this.#sheets = createParts(merged.sheets, DoubleSide);
    this.#boxes = [merged.solids, merged.sheets].map((clusters) => createBoxes(clusters));
    this.#farSides = createBoxes(merged.solids, { FAR_SIDES: true });
    this.root.add(...this.passes.map(({ root }) => root));
  }

  get passes(): ClusterPasses[] {
    return [this.#solids, this.#sheets, ...this.#boxes, this.#farSides];
  }

  /** Parts that appear thinner than this many pixels become boxes. */
  show(pixels: number, { camera, size, hasInsides, hasFarSides }: SketchedView): void {
    const thinFrom = (cluster: Cluster) => this.#thinParts.startIn(cluster, pixels, camera, size);
    this.root.visible = true;
    this.#solids.material.side = hasInsides ? DoubleSide : FrontSide;
    for (const parts of [this.#solids, this.#sheets]) parts.show((cluster) => [cluster.start, thinFrom(cluster)]);
    for (const boxes of this.#boxes) boxes.show((cluster) => [thinFrom(cluster), cluster.end]);
    this.#farSides.show((cluster) => [hasFarSides ? thinFrom(cluster) : cluster.end, cluster.end]);
  }

  dispose(): void {
    for (const passes of this.passes) passes.dispose();
  }
}
