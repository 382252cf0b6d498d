import type { Geometry } from '../model/types';
import { Picker } from '../picking/Picker';
import { depthOf, rayThrough, type ViewPoint } from './camera';
import { clipSight } from './clipping';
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
  for (const point of pointsAround(at, tolerance)) {
    const ray = clipSight(rayThrough(view.camera, view.size, point), view.clipPlanes());
    const hit = picker.cast(ray, (ghost) => view.showsGhost(ghosts.elements[ghost]));
    if (hit) return { ghost: hit.element, depth: depthOf(view.camera, hit.point) };
  }
  return null;
}
