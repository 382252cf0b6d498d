import type { Box } from '../model/types';
import { enterBox, type Ray } from './ray';

const LEAF_SIZE = 8;

interface TreeNode {
  /** The node's index in the array of bounds. */
  index: number;
  /** The node holds the sorted entries from `start` up to, but not including, `end`. */
  start: number;
  end: number;
  children: [TreeNode, TreeNode] | null;
}

const cache = new WeakMap<Float32Array, BoxTree>();

/** A bounding-volume hierarchy over an array of boxes, six numbers each. Empty boxes are left out. */
export class BoxTree {
  readonly #boxes: Float32Array;
  readonly #entries: Uint32Array;
  readonly #bounds: Float32Array;
  readonly #root: TreeNode | null;
  #nodeCount = 0;

  /** The one tree over these boxes for all who need it. The boxes must not change. */
  static of(boxes: Float32Array): BoxTree {
    const tree = cache.get(boxes) ?? new BoxTree(boxes);
    cache.set(boxes, tree);
    return tree;
  }

  constructor(boxes: Float32Array) {
    this.#boxes = boxes;
    const all = new Uint32Array(boxes.length / 6).map((_, i) => i);
    this.#entries = all.filter((entry) => boxes[entry * 6] <= boxes[entry * 6 + 3]);
    this.#bounds = new Float32Array(this.#entries.length * 2 * 6);
    this.#root = this.#entries.length > 0 ? this.#build(0, this.#entries.length) : null;
  }

  /** All entries, in an order in which neighbours stand close together. */
  get order(): Readonly<Uint32Array> {
    return this.#entries;
  }

  /**
   * Calls `test` for the entries whose boxes the ray crosses, roughly the nearest first. `test` lowers `ray.far` when it
   * finds a hit, which skips everything behind that hit.
   */
  cast(ray: Ray, test: (entry: number) => void): void {
    const enter = (node: TreeNode) => enterBox(ray, this.#bounds, node.index);
    const visit = (node: TreeNode): void => {
      if (enter(node) === Infinity) return;
      if (!node.children) {
        for (const entry of this.#entriesOf(node)) if (enterBox(ray, this.#boxes, entry) < Infinity) test(entry);
        return;
      }
      const nearer = enter(node.children[0]) <= enter(node.children[1]) ? 0 : 1;
      visit(node.children[nearer]);
      visit(node.children[1 - nearer]);
    };
    if (this.#root) visit(this.#root);
  }

  /** The entries whose boxes touch or overlap the given one. */
  overlapping(box: Box): number[] {
    const found: number[] = [];
    const visit = (node: TreeNode): void => {
      if (!overlaps(box, this.#bounds, node.index)) return;
      if (node.children) {
        for (const child of node.children) visit(child);
        return;
      }
      for (let i = node.start; i < node.end; i++) {
        if (overlaps(box, this.#boxes, this.#entries[i])) found.push(this.#entries[i]);
      }
    };
    if (this.#root) visit(this.#root);
    return found;
  }

  #entriesOf({ start, end }: TreeNode): Uint32Array {
    return this.#entries.subarray(start, end);
  }

  #build(start: number, end: number): TreeNode {
    const node: TreeNode = { index: this.#nodeCount++, start, end, children: null };
    const spreads = [0, 1, 2].map((axis) => this.#measure(node, axis));
    if (end - start <= LEAF_SIZE) return node;
    const widest = spreads.reduce((best, next) => (next.size > best.size ? next : best));
    const middle = this.#partition(node, widest.axis, widest.middle);
    node.children = [this.#build(start, middle), this.#build(middle, end)];
    return node;
  }

  /** Stores the node's bounds on one axis, and returns how the centres of its entries spread along that axis. */
  #measure({ index, start, end }: TreeNode, axis: number): { axis: number; size: number; middle: number } {
    let [min, max, firstCentre, lastCentre] = [Infinity, -Infinity, Infinity, -Infinity];
    for (let i = start; i < end; i++) {
      const low = this.#boxes[this.#entries[i] * 6 + axis];
      const high = this.#boxes[this.#entries[i] * 6 + 3 + axis];
      min = Math.min(min, low);
      max = Math.max(max, high);
      firstCentre = Math.min(firstCentre, (low + high) / 2);
      lastCentre = Math.max(lastCentre, (low + high) / 2);
    }
    this.#bounds[index * 6 + axis] = min;
    this.#bounds[index * 6 + 3 + axis] = max;
    return { axis, size: lastCentre - firstCentre, middle: (firstCentre + lastCentre) / 2 };
  }

  /** Moves the entries whose centres lie below the limit to the front, and returns where the others begin. */
  #partition({ start, end }: TreeNode, axis: number, limit: number): number {
    const entries = this.#entries;
    let middle = start;
    for (let i = start; i < end; i++) {
      const entry = entries[i];
      if ((this.#boxes[entry * 6 + axis] + this.#boxes[entry * 6 + 3 + axis]) / 2 >= limit) continue;
      entries[i] = entries[middle];
      entries[middle++] = entry;
    }
    // Boxes with one common centre can be split anywhere.
    return middle === start || middle === end ? (start + end) >> 1 : middle;
  }
}

/** Clash detection calls this very often, so it creates no objects. */
function overlaps({ min, max }: Box, boxes: Float32Array, box: number): boolean {
  for (let axis = 0; axis < 3; axis++) {
    if (min[axis] > boxes[box * 6 + 3 + axis] || max[axis] < boxes[box * 6 + axis]) return false;
  }
  return true;
}
