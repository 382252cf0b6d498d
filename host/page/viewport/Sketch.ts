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
import { distanceToBox } from '../../engine/model/geometry/boxes';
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
  /** Clusters that are no farther from the eye than this may show the insides of their solids. */
  insidesWithin: number;
  /** The same for solids that are drawn as boxes, which are too thin for the eye to be within them. */
  hasFarSides: boolean;
}

type PlacesOf = (cluster: Cluster) => [start: number, end: number];

/** Draws the opaque parts quickly: those that appear thin are boxes. */
export class Sketch {
  readonly root = new Group();
  /** For solids whose insides can't be seen. */
  readonly #outsides: ClusterPasses;
  /** For all other solids, and for sheets. */
  readonly #bothSides: ClusterPasses;
  /** Of each box, the three sides that are turned to the eye. */
  readonly #boxes: ClusterPasses;
  readonly #farSides: ClusterPasses;
  readonly #sheets: ReadonlySet<Cluster>;
  readonly #thinParts: ThinParts;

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
    const all = [...merged.solids, ...merged.sheets];
    this.#outsides = createParts(merged.solids, FrontSide);
    this.#bothSides = createParts(all, DoubleSide);
    this.#boxes = createBoxes(all);
    this.#farSides = createBoxes(merged.solids, { FAR_SIDES: true });
    this.#sheets = new Set(merged.sheets);
    this.#thinParts = new ThinParts(merged.thicknesses);
    this.root.add(...this.passes.map(({ root }) => root));
  }

  get passes(): ClusterPasses[] {
    return [this.#outsides, this.#bothSides, this.#boxes, this.#farSides];
  }

  /** Parts that appear thinner than this many pixels become boxes. */
  show(pixels: number, { camera, size, insidesWithin, hasFarSides }: SketchedView): void {
    const thinFrom = (cluster: Cluster) => this.#thinParts.startIn(cluster, pixels, camera, size);
    const hasBothSides = (cluster: Cluster) =>
      this.#sheets.has(cluster) || distanceToBox(camera.eye, cluster.box!) <= insidesWithin;
    const thick: PlacesOf = (cluster) => [cluster.start, thinFrom(cluster)];
    const thin: PlacesOf = (cluster) => [thinFrom(cluster), cluster.end];
    const none: PlacesOf = ({ end }) => [end, end];
    this.root.visible = true;
    this.#outsides.show((cluster) => (hasBothSides(cluster) ? none : thick)(cluster));
    this.#bothSides.show((cluster) => (hasBothSides(cluster) ? thick : none)(cluster));
    this.#boxes.show(thin);
    this.#farSides.show(hasFarSides ? thin : none);
  }

  dispose(): void {
    for (const passes of this.passes) passes.dispose();
  }
}
