import type { Part } from '../../model/geometry/packGeometry';
import type { Point } from '../../model/types';
import { BoxTree } from '../../picking/BoxTree';

/** Numbers per triangle in `corners` and `planes`. */
export const CORNERS = 9;
export const PLANES = 16;
/** In metres. A flatter triangle lies within the edges of its neighbours. */
const LEAST_HEIGHT = 1e-5;
/** Fewer triangles are searched faster one by one. */
const LEAST_FOR_TREE = 300;

/** The triangles of an element, whatever shapes and parts they came from. */
export class Surface {
  readonly count: number;
  /** For each triangle, its three corners, as seen from `centre`. */
  readonly corners: Float64Array;
  /**
   * For each triangle, four planes of four numbers: a normal, which points outwards, and its product with any point of
   * the plane. The first is the triangle's own. The others stand upright on the edges that end at each corner's successor.
   */
  readonly planes: Float64Array;
  readonly #boxes: Float32Array;
  readonly #found: number[] = [];
  #tree: BoxTree | null = null;

  constructor(parts: readonly Part[], centre: Point) {
    const total = parts.reduce((sum, { shape }) => sum + shape.indices.length / 3, 0);
    this.corners = new Float64Array(total * CORNERS);
    this.planes = new Float64Array(total * PLANES);
    this.#boxes = new Float32Array(total * 6);
    let count = 0;
    for (const { shape, matrix } of parts) {
      const { positions, indices } = shape;
      for (let i = 0; i < indices.length; i += 3) {
        for (let corner = 0; corner < 3; corner++) {
          const from = indices[i + corner] * 3;
          const to = count * CORNERS + corner * 3;
          const [x, y, z] = [positions[from], positions[from + 1], positions[from + 2]];
          for (let axis = 0; axis < 3; axis++) {
            this.corners[to + axis] =
              matrix[axis] * x + matrix[4 + axis] * y + matrix[8 + axis] * z + (matrix[12 + axis] - centre[axis]);
          }
        }
        if (this.#measure(count)) count++;
      }
    }
    this.count = count;
  }

  /** The triangles whose boxes lie within a distance of a box. The list is reused by the next call. */
  near(min: ArrayLike<number>, max: ArrayLike<number>, reach: number): readonly number[] {
    if (this.count >= LEAST_FOR_TREE) {
      this.#tree ??= new BoxTree(this.#boxes.subarray(0, this.count * 6));
      return this.#tree.overlapping({
        min: [min[0] - reach, min[1] - reach, min[2] - reach],
        max: [max[0] + reach, max[1] + reach, max[2] + reach],
      });
    }
    const [found, boxes] = [this.#found, this.#boxes];
    found.length = 0;
    for (let triangle = 0, at = 0; triangle < this.count; triangle++, at += 6) {
      const isNear =
        boxes[at] <= max[0] + reach &&
        boxes[at + 3] >= min[0] - reach &&
        boxes[at + 1] <= max[1] + reach &&
        boxes[at + 4] >= min[1] - reach &&
        boxes[at + 2] <= max[2] + reach &&
        boxes[at + 5] >= min[2] - reach;
      if (isNear) found.push(triangle);
    }
    return found;
  }

  /** The largest of all coordinates. */
  get size(): number {
    return this.corners.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
  }

  cornersOf(triangle: number): Float64Array {
    return this.corners.subarray(triangle * CORNERS, (triangle + 1) * CORNERS);
  }

  boxOf(triangle: number): { min: Float32Array; max: Float32Array } {
    const at = triangle * 6;
    return { min: this.#boxes.subarray(at, at + 3), max: this.#boxes.subarray(at + 3, at + 6) };
  }

  /** Whether a point in the plane of a triangle lies within the tolerance of it. */
  isBeside(triangle: number, point: ArrayLike<number>, tolerance: number): boolean {
    for (let plane = 1; plane < 4; plane++)
      if (heightOver(this.planes, triangle * PLANES + plane * 4, point, 0) > tolerance) return false;
    return !this.isPastTip(triangle, point, tolerance);
  }

  touches(point: ArrayLike<number>, tolerance: number): boolean {
    return this.near(point, point, tolerance).some(
      (triangle) =>
        Math.abs(heightOver(this.planes, triangle * PLANES, point, 0)) <= tolerance &&
        this.isBeside(triangle, point, tolerance),
    );
  }

  /** The edges of a narrow triangle, moved outwards by the tolerance, meet far beyond its tip. */
  isPastTip(triangle: number, point: ArrayLike<number>, tolerance: number): boolean {
    const { corners } = this;
    return [0, 3, 6].some((corner, i, all) => {
      const at = triangle * CORNERS;
      const ends = [all[(i + 1) % 3], all[(i + 2) % 3]].map((end) => {
        const edge = [0, 1, 2].map((axis) => corners[at + end + axis] - corners[at + corner + axis]);
        return edge.map((value) => value / Math.hypot(...edge));
      });
      const inwards = ends[0].map((value, axis) => value + ends[1][axis]);
      const depth = inwards.reduce((sum, value, axis) => sum + value * (point[axis] - corners[at + corner + axis]), 0);
      return depth < -tolerance * Math.hypot(...inwards);
    });
  }

  /** Fills in the planes and the box of a triangle. Returns false if it is too flat to count. */
  #measure(triangle: number): boolean {
    const { corners } = this;
    const [at, to] = [triangle * CORNERS, triangle * PLANES];
    const edge = (from: number, end: number, axis: number) =>
      corners[at + end * 3 + axis] - corners[at + from * 3 + axis];
    const [ax, ay, az] = [edge(0, 1, 0), edge(0, 1, 1), edge(0, 1, 2)];
    const [bx, by, bz] = [edge(0, 2, 0), edge(0, 2, 1), edge(0, 2, 2)];
    const [cx, cy, cz] = [bx - ax, by - ay, bz - az];
    const [nx, ny, nz] = [ay * bz - az * by, az * bx - ax * bz, ax * by - ay * bx];
    const size = Math.sqrt(nx * nx + ny * ny + nz * nz);
    const longest = Math.sqrt(
      Math.max(ax * ax + ay * ay + az * az, bx * bx + by * by + bz * bz, cx * cx + cy * cy + cz * cz),
    );
    if (!(size > LEAST_HEIGHT * longest)) return false;
    const [x, y, z] = [nx / size, ny / size, nz / size];
    this.#setPlane(to, at, x, y, z);
    this.#setPlane(to + 4, at, ay * z - az * y, az * x - ax * z, ax * y - ay * x);
    this.#setPlane(to + 8, at + 3, cy * z - cz * y, cz * x - cx * z, cx * y - cy * x);
    this.#setPlane(to + 12, at, by * -z - bz * -y, bz * -x - bx * -z, bx * -y - by * -x);
    for (let axis = 0; axis < 3; axis++) {
      const [p, q, r] = [corners[at + axis], corners[at + 3 + axis], corners[at + 6 + axis]];
      this.#boxes[triangle * 6 + axis] = Math.min(p, q, r);
      this.#boxes[triangle * 6 + 3 + axis] = Math.max(p, q, r);
    }
    return true;
  }

  #setPlane(to: number, corner: number, x: number, y: number, z: number): void {
    const { corners, planes } = this;
    const size = Math.sqrt(x * x + y * y + z * z);
    planes[to] = x / size;
    planes[to + 1] = y / size;
    planes[to + 2] = z / size;
    planes[to + 3] =
      planes[to] * corners[corner] + planes[to + 1] * corners[corner + 1] + planes[to + 2] * corners[corner + 2];
  }
}

/** How far a point lies over a plane. Both are given by where their numbers begin. */
export function heightOver(planes: Float64Array, plane: number, points: ArrayLike<number>, point: number): number {
  return (
    planes[plane] * points[point] +
    planes[plane + 1] * points[point + 1] +
    planes[plane + 2] * points[point + 2] -
    planes[plane + 3]
  );
}
