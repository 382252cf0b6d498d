import type { Point } from '../model/types';

/** A plane that divides the pieces. The indices from `start` to `end` are of those that lie in it. */
interface TreeNode {
  plane: number;
  start: number;
  end: number;
  front: TreeNode | null;
  back: TreeNode | null;
}

/** Where a piece lies, as seen from a plane. */
const Side = { Level: 0, Front: 1, Back: 2, Both: 3 } as const;

const NUMBERS_PER_CORNER = 4;
/** A piece this close to a plane lies in it, as a share of the largest coordinate. */
const TOLERANCE = 1e-6;
/** How many planes are tried for each division, and with how many pieces. */
const TRIED_PLANES = 5;
const TRIED_PIECES = 20;
/** One more cut is as bad as this many more pieces on one side than on the other. */
const CUT_COST = 16;
/** Once there are so many pieces, cut ones included, those that are left stay whole. */
const MOST_PIECES = 60_000;

/**
 * Triangles that can be drawn from the farthest to the nearest for any eye. Those that reach through the plane of another
 * are cut into pieces, since no order would be right for them (this is a BSP tree).
 */
export class BackToFront {
  /** Three numbers for each corner of the pieces. */
  readonly positions: Float32Array;
  /** For each corner of the pieces, the corner of the triangles from which it takes all but its place. */
  readonly sources: Uint32Array;
  readonly #indices: Uint32Array;
  readonly #root: TreeNode | null;
  /** Four numbers for each triangle: the normal, and how far the plane is from zero in that direction. */
  readonly #planes: Float64Array;
  readonly #tolerance: number;
  /** Of each piece: the triangle that it is a part of, and where its corners begin. They end where the next piece's begin. */
  #triangles: number[] = [];
  #starts: number[] = [0];
  /** Of each corner: its place and its source. */
  #corners: number[] = [];

  /** Takes nine numbers for each triangle. */
  constructor(triangles: Float32Array) {
    this.#tolerance = TOLERANCE * triangles.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
    this.#planes = new Float64Array((triangles.length / 9) * 4);
    this.#addTriangles(triangles);
    const indices: number[] = [];
    this.#root = this.#build(indices);
    this.#indices = Uint32Array.from(indices);
    const corners = this.#corners;
    const count = corners.length / NUMBERS_PER_CORNER;
    this.positions = new Float32Array(count * 3);
    this.sources = new Uint32Array(count);
    for (let i = 0, from = 0; i < count; i++, from += NUMBERS_PER_CORNER) {
      for (let axis = 0; axis < 3; axis++) this.positions[i * 3 + axis] = corners[from + axis];
      this.sources[i] = corners[from + 3];
    }
    this.#triangles = this.#starts = this.#corners = [];
  }

  get indexCount(): number {
    return this.#indices.length;
  }

  /** Writes three corners for each triangle, the farthest first. Without perspective, `eye` is the direction to it. */
  sort(eye: Point, isPerspective: boolean, order: Uint32Array): void {
    const planes = this.#planes;
    let next = 0;
    const stack: (TreeNode | null)[] = [this.#root];
    // Whether what lies behind the node has been written.
    const areReady = [false];
    while (stack.length > 0) {
      const node = stack.pop()!;
      const isReady = areReady.pop();
      if (!node) continue;
      if (isReady) {
        for (let i = node.start; i < node.end; i++) order[next++] = this.#indices[i];
        continue;
      }
      const at = node.plane * 4;
      const height = planes[at] * eye[0] + planes[at + 1] * eye[1] + planes[at + 2] * eye[2];
      const isInFront = height > (isPerspective ? planes[at + 3] : 0);
      stack.push(isInFront ? node.front : node.back, node, isInFront ? node.back : node.front);
      areReady.push(false, true, false);
    }
  }

  /** Those without an area are left out. */
  #addTriangles(t: Float32Array): void {
    for (let i = 0, plane = 0; i < t.length; i += 9, plane += 4) {
      const [ux, uy, uz] = [t[i + 3] - t[i], t[i + 4] - t[i + 1], t[i + 5] - t[i + 2]];
      const [vx, vy, vz] = [t[i + 6] - t[i], t[i + 7] - t[i + 1], t[i + 8] - t[i + 2]];
      const [x, y, z] = [uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx];
      const length = Math.sqrt(x * x + y * y + z * z);
      if (length === 0) continue;
      this.#planes[plane] = x / length;
      this.#planes[plane + 1] = y / length;
      this.#planes[plane + 2] = z / length;
      this.#planes[plane + 3] = (x * t[i] + y * t[i + 1] + z * t[i + 2]) / length;
      for (let at = i; at < i + 9; at += 3) this.#corners.push(t[at], t[at + 1], t[at + 2], at / 3);
      this.#endPiece(i / 9);
    }
  }

  #endPiece(triangle: number): number {
    this.#starts.push(this.#corners.length / NUMBERS_PER_CORNER);
    return this.#triangles.push(triangle) - 1;
  }

  /** Adds the indices of the pieces in the order of the nodes. */
  #build(indices: number[]): TreeNode | null {
    const all = [...this.#triangles.keys()];
    const top = { front: null as TreeNode | null, back: null };
    const open: { pieces: number[]; parent: Pick<TreeNode, 'front' | 'back'>; side: 'front' | 'back' }[] = [
      { pieces: all, parent: top, side: 'front' },
    ];
    while (open.length > 0) {
      const { pieces, parent, side } = open.pop()!;
      if (pieces.length === 0) continue;
      const plane = this.#choosePlane(pieces);
      const front: number[] = [];
      const back: number[] = [];
      const start = indices.length;
      for (const piece of pieces) {
        const lying = this.#sideOf(piece, plane);
        if (lying === Side.Front) front.push(piece);
        else if (lying === Side.Back) back.push(piece);
        else if (lying === Side.Level) {
          const first = this.#starts[piece];
          for (let i = first + 2; i < this.#starts[piece + 1]; i++) indices.push(first, i - 1, i);
        } else if (this.#triangles.length > MOST_PIECES) {
          (this.#isMostlyInFront(piece, plane) ? front : back).push(piece);
        } else {
          front.push(this.#cut(piece, plane, 1));
          back.push(this.#cut(piece, plane, -1));
        }
      }
      const node: TreeNode = { plane, start, end: indices.length, front: null, back: null };
      parent[side] = node;
      open.push({ pieces: front, parent: node, side: 'front' }, { pieces: back, parent: node, side: 'back' });
    }
    return top.front;
  }

  /** The plane of one of the pieces, which cuts few others and has as many on either side. */
  #choosePlane(pieces: number[]): number {
    let best = this.#triangles[pieces[0]];
    if (pieces.length < 4) return best;
    let lowestCost = Infinity;
    const step = Math.max(1, pieces.length / TRIED_PIECES);
    for (let tried = 0.5; tried < TRIED_PLANES; tried++) {
      const plane = this.#triangles[pieces[Math.floor((tried * pieces.length) / TRIED_PLANES)]];
      let balance = 0;
      let cuts = 0;
      for (let i = 0; i < pieces.length; i += step) {
        const side = this.#sideOf(pieces[Math.floor(i)], plane);
        if (side === Side.Both) cuts++;
        else if (side === Side.Front) balance++;
        else if (side === Side.Back) balance--;
      }
      const cost = Math.abs(balance) + CUT_COST * cuts;
      if (cost >= lowestCost) continue;
      lowestCost = cost;
      best = plane;
    }
    return best;
  }

  /**
   * Takes up most of the time, much of it before the browser has compiled it for speed. Until then, destructuring would
   * make it several times slower.
   */
  #sideOf(piece: number, plane: number): number {
    const planes = this.#planes;
    const corners = this.#corners;
    const tolerance = this.#tolerance;
    const x = planes[plane * 4];
    const y = planes[plane * 4 + 1];
    const z = planes[plane * 4 + 2];
    const offset = planes[plane * 4 + 3];
    const end = this.#starts[piece + 1] * NUMBERS_PER_CORNER;
    let side: number = Side.Level;
    for (let i = this.#starts[piece] * NUMBERS_PER_CORNER; i < end; i += NUMBERS_PER_CORNER) {
      const height = x * corners[i] + y * corners[i + 1] + z * corners[i + 2] - offset;
      if (height > tolerance) side |= Side.Front;
      else if (height < -tolerance) side |= Side.Back;
    }
    return side;
  }

  #isMostlyInFront(piece: number, plane: number): boolean {
    let sum = 0;
    for (let corner = this.#starts[piece]; corner < this.#starts[piece + 1]; corner++)
      sum += this.#heightOf(corner, plane);
    return sum > 0;
  }

  #heightOf(corner: number, plane: number): number {
    const [at, i, planes, corners] = [plane * 4, corner * NUMBERS_PER_CORNER, this.#planes, this.#corners];
    return planes[at] * corners[i] + planes[at + 1] * corners[i + 1] + planes[at + 2] * corners[i + 2] - planes[at + 3];
  }

  /** Adds the part of a piece on one side of a plane: 1 is in front of it, and -1 behind it. */
  #cut(piece: number, plane: number, side: 1 | -1): number {
    const corners = this.#corners;
    const [first, end] = [this.#starts[piece], this.#starts[piece + 1]];
    for (let corner = first; corner < end; corner++) {
      const next = corner + 1 < end ? corner + 1 : first;
      const [i, j] = [corner * NUMBERS_PER_CORNER, next * NUMBERS_PER_CORNER];
      const [here, there] = [side * this.#heightOf(corner, plane), side * this.#heightOf(next, plane)];
      if (here >= 0) corners.push(corners[i], corners[i + 1], corners[i + 2], corners[i + 3]);
      if (here * there >= 0) continue;
      const share = here / (here - there);
      for (let axis = 0; axis < 3; axis++)
        corners.push(corners[i + axis] + (corners[j + axis] - corners[i + axis]) * share);
      corners.push(corners[(share < 0.5 ? i : j) + 3]);
    }
    return this.#endPiece(this.#triangles[piece]);
  }
}
