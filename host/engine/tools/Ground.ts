import type { Point } from '../model/types';
import { categoryTest, VOLUMES } from '../model/volumes';
import type { ModelView } from '../view/ModelView';

/** The categories that have the shape of the land. */
export const TERRAIN = ['Site', 'Geographic Element', 'Terrain', 'Topography'];

/** The categories on which nobody stands, however large their tops are. */
const NO_FLOORS = [...VOLUMES, 'Furnishing Element', 'Furniture', 'System Furniture Element'];

/** How far around a point a floor has to reach, so that nobody stands on a railing or a pipe. */
const FOOTHOLD = 0.4;
const DIRECTIONS = 8;
/** Heights that differ by less than this belong to one floor, or to neighbouring steps of a stair. */
const STEP_HEIGHT = 0.5;
/** Nobody can stand on steeper surfaces. This is the cosine of the slope. */
const STEEPEST = 0.5;
const MOST_SURFACES = 50;
/** A flat element that is at least this large in both directions is a floor. */
const FLOOR_SIZE = 2;
const FLOOR_THICKNESS = 1;

interface Surface {
  height: number;
  isTerrain: boolean;
}

/** What a person can stand on in a view. */
export class Ground {
  readonly #view: ModelView;
  readonly #isTerrain: (element: number) => boolean;
  readonly #isNoFloor: (element: number) => boolean;
  /** The height of the ground where the model has no terrain. */
  readonly #level: number;

  constructor(view: ModelView) {
    const { model } = view.scene;
    this.#view = view;
    this.#isTerrain = categoryTest(model, TERRAIN);
    this.#isNoFloor = categoryTest(model, NO_FLOORS);
    const { min, max } = model.extent;
    const zero = -model.facts.origin[2];
    // What lies below the author's zero is taken for foundations.
    this.#level = min[2] <= zero && zero < max[2] ? zero : (this.#lowestFloor() ?? min[2]);
  }

  /** The height of the floor below somebody's eye, or of the ground. */
  below(eye: Point): number {
    const points = [eye, ...Array.from({ length: DIRECTIONS }, (_, i) => beside(eye, i))];
    const heights = points.map((point) => this.#heightBelow(point)).sort((a, b) => a - b);
    const middle = heights[heights.length >> 1];
    const steps = heights.filter((height) => Math.abs(height - middle) < STEP_HEIGHT);
    return steps.reduce((sum, height) => sum + height, 0) / steps.length;
  }

  /** Whether there is another floor at least this far below a point. */
  hasFloorBelow([x, y, z]: Point, distance: number): boolean {
    return this.#castDown([x, y, z - distance]) !== null;
  }

  /** Above the ground, a gap between floors ends on the ground. Below it, as in a basement, only floors count. */
  #heightBelow(point: Point): number {
    const surface = this.#castDown(point);
    if (!surface) return this.#level;
    return surface.isTerrain || point[2] < this.#level ? surface.height : Math.max(surface.height, this.#level);
  }

  #castDown(origin: Point): Surface | null {
    const { scene } = this.#view;
    const accepts = (element: number) => !this.#isNoFloor(element) && this.#view.isVisible(element);
    let near = 0;
    for (let i = 0; i < MOST_SURFACES; i++) {
      const hit = scene.picker.cast({ origin, direction: [0, 0, -1], near, far: Infinity }, accepts);
      if (!hit) return null;
      const isTerrain = this.#isTerrain(hit.element);
      // Terrain is often a surface without thickness, which can face either way.
      if (hit.normal[2] > STEEPEST && (isTerrain || !hit.isFromInside)) return { height: hit.point[2], isTerrain };
      near = origin[2] - hit.point[2] + 1e-4;
    }
    return null;
  }

  #lowestFloor(): number | null {
    const { elements, geometry } = this.#view.scene.model;
    let lowest = Infinity;
    for (const element of elements) {
      const [minX, minY, minZ, maxX, maxY, maxZ] = geometry.boxes.subarray(element * 6, element * 6 + 6);
      const isFloor = Math.min(maxX - minX, maxY - minY) >= FLOOR_SIZE && maxZ - minZ <= FLOOR_THICKNESS;
      if (isFloor && !this.#isNoFloor(element)) lowest = Math.min(lowest, maxZ);
    }
    return lowest < Infinity ? lowest : null;
  }
}

function beside([x, y, z]: Point, direction: number): Point {
  const angle = (2 * Math.PI * direction) / DIRECTIONS;
  return [x + Math.cos(angle) * FOOTHOLD, y + Math.sin(angle) * FOOTHOLD, z];
}
