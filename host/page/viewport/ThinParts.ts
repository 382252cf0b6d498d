import { distanceToBox } from '../../engine/model/geometry/boxes';
import type { Box, ViewCamera } from '../../engine/model/types';
import { lensOf, targetDistance, type ViewSize } from '../../engine/view/camera';
import { type Cluster, THICKNESS_STEPS } from './MergedGeometry';

/** While less than this changes, a cluster keeps its choice, so that nothing flickers while the camera goes to and fro. */
const HOLD = THICKNESS_STEPS / 2;

/** Tells which parts of a cluster appear thin. */
export class ThinParts {
  readonly #thicknesses: Int8Array;
  /** For each cluster, the thickness that divides its parts, in steps. */
  readonly #limits = new Map<Cluster, number>();

  /** The thicknesses of the parts are in the order of `MergedGeometry`. */
  constructor(thicknesses: Int8Array) {
    this.#thicknesses = thicknesses;
  }

  /** The place of the first part that appears thinner than a number of pixels. So do all that follow in the cluster. */
  startIn(cluster: Cluster, pixels: number, camera: ViewCamera, size: ViewSize): number {
    const wanted = Math.log2(pixels * pixelSizeAt(cluster.box!, camera, size)) * THICKNESS_STEPS;
    const held = this.#limits.get(cluster);
    const limit = held === undefined || Math.abs(wanted - held) > HOLD ? wanted : held;
    this.#limits.set(cluster, limit);
    let [start, end] = [cluster.start, cluster.end];
    while (start < end) {
      const middle = (start + end) >> 1;
      if (this.#thicknesses[middle] < limit) end = middle;
      else start = middle + 1;
    }
    return start;
  }
}

/** How many metres one pixel covers where the box is nearest to the eye. */
function pixelSizeAt(box: Box, camera: ViewCamera, size: ViewSize): number {
  const distance = camera.isPerspective ? distanceToBox(camera.eye, box) : targetDistance(camera);
  return (2 * lensOf(camera, size).y * distance) / size.height;
}
