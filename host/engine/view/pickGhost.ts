import type { Geometry } from '../model/types';
import { type Hit, Picker } from '../picking/Picker';
import { opacityUnder } from '../scene/ElementDisplay';
import { depthOf, rayThrough, type ViewPoint } from './camera';
import { hitShown } from './clipping';
import { type ModelView, pointsAround } from './ModelView';

const pickers = new WeakMap<Geometry, Picker>();

interface GhostHit {
  /** The index of the ghost. */
  ghost: number;
  /** How far in front of the eye it was hit, in metres. */
  depth: number;
}

/** Finds the nearest ghost that the view shows at a point, or else within a tolerance around it. */
export function pickGhost(view: ModelView, at: ViewPoint, tolerance = 0): GhostHit | null {
  const { ghosts } = view.scene.paints;
  if (!ghosts) return null;
  const picker = pickers.get(ghosts.geometry) ?? new Picker(ghosts.geometry);
  pickers.set(ghosts.geometry, picker);
  const accepts = (ghost: number) => view.showsGhost(ghosts.elements[ghost]);
  const { fill } = view.state.style;
  const isOpaque = (hit: Hit) => fill && opacityUnder(ghosts.elements[hit.element].look, picker.opacityOf(hit)) === 1;
  for (const point of pointsAround(at, tolerance)) {
    const hit = hitShown(picker, rayThrough(view.camera, view.size, point), view.clipPlanes(), accepts, isOpaque);
    if (hit) return { ghost: hit.element, depth: depthOf(view.camera, (hit.farWall ?? hit).point) };
  }
  return null;
}
