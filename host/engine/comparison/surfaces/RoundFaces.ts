import { after, before, EdgeKind, FLAT, Folds } from './Folds';
import { CORNERS, heightOver, PLANES, type Surface } from './Surface';

/** Numbers per triangle about the round surface over it. */
const BENDS = 6;
/** Uneven faces may be a little further from the round surface than their bends tell. */
const GAP_FACTOR = 1.3;
/** In metres. The corners of bent pipes and of holes may lie this far outside, so that their faces touch the circle. */
const OUTSIDE = 0.001;
/** More triangles than meet at a corner of a sound shape. */
const MOST_AT_CORNER = 500;

/** Where a corner of a triangle lies. */
export const CornerKind = { flat: 0, onRoundFace: 1, onCircle: 2 } as const;

/** Knows which faces of a surface stand for round ones, and how far those bulge over them. */
export class RoundFaces {
  /** For each corner of a triangle, the `CornerKind` of its place. */
  readonly kinds: Uint8Array;
  /** For each corner of a triangle, the largest of the `margins` around it. */
  readonly marginsAt: Float64Array;
  /** For each triangle, how far the round surface bulges over it, in metres. */
  readonly gaps: Float64Array;
  /** For each triangle, the largest gap of the faces that it touches. */
  readonly gapsAround: Float64Array;
  readonly largestGap: number = 0;
  readonly haveHoles: boolean = false;
  /** For each triangle, how far the corners of its hole may lie outside of the circle, in metres. Without a hole, 0. */
  readonly margins: Float64Array;
  readonly #surface: Surface;
  readonly folds: Folds;
  /**
   * For each triangle, how much its three edges bend, the curvature, the cosine between the normals of the face and of
   * its corners, and the share of that in doubt.
   */
  readonly #bends: Float64Array;

  constructor(surface: Surface) {
    const { count } = surface;
    this.#surface = surface;
    this.folds = new Folds(surface);
    this.kinds = new Uint8Array(count * 3);
    this.marginsAt = new Float64Array(count * 3);
    this.gaps = new Float64Array(count);
    this.gapsAround = new Float64Array(count);
    this.margins = new Float64Array(count);
    this.#bends = new Float64Array(count * BENDS);
    if (!this.folds.haveRound) return;
    const { vertices } = this.folds;
    const kinds = new Uint8Array(vertices.length);
    const margins = new Float64Array(vertices.length);
    const gaps = new Float64Array(vertices.length);
    for (let triangle = 0; triangle < count; triangle++) this.#measure(triangle);
    vertices.forEach((vertex, corner) => {
      kinds[vertex] = Math.max(kinds[vertex], this.kinds[corner]);
      gaps[vertex] = Math.max(gaps[vertex], this.gaps[Math.floor(corner / 3)]);
      margins[vertex] = Math.max(margins[vertex], this.margins[Math.floor(corner / 3)]);
    });
    vertices.forEach((vertex, corner) => {
      const triangle = Math.floor(corner / 3);
      this.kinds[corner] = kinds[vertex];
      this.marginsAt[corner] = margins[vertex];
      this.margins[triangle] = Math.max(this.margins[triangle], margins[vertex]);
      this.gapsAround[triangle] = Math.max(this.gapsAround[triangle], gaps[vertex]);
    });
    this.largestGap = gaps.reduce((most, gap) => Math.max(most, gap), 0);
    this.haveHoles = margins.some((margin) => margin > 0);
  }

  /**
   * How far the round surface lies above a triangle at a point over it, in metres. Below it, the height is negative.
   * Where a surface bends in two directions, the height is known only within the `doubt`.
   */
  heightAt(triangle: number, point: ArrayLike<number>): { height: number; doubt: number } {
    const { planes, corners } = this.#surface;
    const bends = this.#bends;
    const shareOf = (plane: number, opposite: number) => {
      const from = triangle * PLANES + plane * 4;
      return heightOver(planes, from, point, 0) / heightOver(planes, from, corners, triangle * CORNERS + opposite * 3);
    };
    const [a, b, c] = [shareOf(2, 0), shareOf(3, 1), shareOf(1, 2)];
    const from = triangle * BENDS;
    const power = a * b * bends[from] + b * c * bends[from + 1] + c * a * bends[from + 2];
    const cosine = bends[from + 4];
    const height = power / (cosine + Math.sqrt(cosine * cosine + bends[from + 3] * Math.abs(power)));
    const inside = 3 * Math.max(0, a * b + b * c + c * a);
    return { height, doubt: bends[from + 5] * (2 * inside * this.gaps[triangle] + OUTSIDE) };
  }

  #measure(triangle: number): void {
    const { corners, planes } = this.#surface;
    const normals = [0, 1, 2].map((corner) => this.#normalAt(triangle * 3 + corner));
    const bends = this.#bends.subarray(triangle * BENDS, (triangle + 1) * BENDS);
    const curvatures = [0, 1, 2].map((edge) => {
      const end = (edge + 1) % 3;
      let [length, bend, endBend] = [0, 0, 0];
      for (let axis = 0; axis < 3; axis++) {
        const along = corners[triangle * CORNERS + end * 3 + axis] - corners[triangle * CORNERS + edge * 3 + axis];
        length += along * along;
        bend -= along * normals[edge][axis];
        endBend += along * normals[end][axis];
      }
      // Where an arc ends, only the other corner tells.
      if (Math.abs(bend) < FLAT || Math.abs(endBend) < FLAT) bends[edge] = 2 * (bend + endBend);
      else bends[edge] = bend + endBend;
      if (Math.abs(bends[edge]) < 2 * FLAT) bends[edge] = 0;
      return Math.abs(bends[edge]) / length;
    });
    const curvature = Math.max(...curvatures);
    if (curvature === 0) return;
    const cosines = normals.map((normal) =>
      normal.reduce((sum, value, axis) => sum + value * planes[triangle * PLANES + axis], 0),
    );
    const most = Math.max(...bends.subarray(0, 3).map(Math.abs));
    if (Math.min(...bends.subarray(0, 3)) === -most && most / 8 < OUTSIDE) this.margins[triangle] = most / 8;
    bends[3] = curvature;
    bends[4] = Math.min(...cosines);
    const bendsTwice = this.folds.bendsTwice(triangle);
    // A sphere bends as much in all directions.
    if (bendsTwice) bends[5] = 1 - Math.min(...curvatures) / curvature;
    this.gaps[triangle] = ((bendsTwice ? 2 : GAP_FACTOR) * most) / 8;
    for (let corner = triangle * 3; corner < triangle * 3 + 3; corner++) this.kinds[corner] ||= CornerKind.onRoundFace;
  }

  /**
   * The normal of the round surface at a corner of a triangle. The weights of the faces around it are those that are
   * right on a sphere and on a cylinder, however wide the faces are.
   */
  #normalAt(corner: number): number[] {
    const { kinds, partners } = this.folds;
    const sum = this.#weightedNormal(corner);
    let isOnCircle = false;
    // One way round over the edges that end at the corner, and then the other way over those that begin there.
    for (const isForward of [true, false]) {
      let edge = corner;
      for (let n = 0; n < MOST_AT_CORNER; n++) {
        const crossed = isForward ? before(edge) : edge;
        if (kinds[crossed] === EdgeKind.tangent) {
          this.kinds[corner] = CornerKind.onCircle;
          return this.#planeNormal(partners[crossed]);
        }
        if (kinds[crossed] === EdgeKind.sharp) break;
        isOnCircle ||= kinds[crossed] === EdgeKind.round;
        edge = isForward ? partners[crossed] : after(partners[crossed]);
        if (edge === corner) break;
        const normal = this.#weightedNormal(edge);
        for (let axis = 0; axis < 3; axis++) sum[axis] += normal[axis];
      }
      if (edge === corner && isForward && kinds[before(edge)] !== EdgeKind.sharp) break;
    }
    if (isOnCircle) this.kinds[corner] = CornerKind.onCircle;
    const size = Math.hypot(...sum);
    return sum.map((value) => value / size);
  }

  #planeNormal(corner: number): number[] {
    const { planes } = this.#surface;
    const plane = Math.floor(corner / 3) * PLANES;
    return [planes[plane], planes[plane + 1], planes[plane + 2]];
  }

  #weightedNormal(corner: number): number[] {
    const { corners } = this.#surface;
    const [at, next, last] = [corner * 3, after(corner) * 3, before(corner) * 3];
    let [a, b, ab] = [0, 0, 0];
    for (let axis = 0; axis < 3; axis++) {
      const x = corners[next + axis] - corners[at + axis];
      const y = corners[last + axis] - corners[at + axis];
      a += x * x;
      b += y * y;
      ab += x * y;
    }
    const weight = Math.sqrt(Math.max(0, a * b - ab * ab)) / (a * b);
    return this.#planeNormal(corner).map((value) => weight * value);
  }
}
