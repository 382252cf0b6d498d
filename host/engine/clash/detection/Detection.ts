import { Box3 } from 'three';
import { boxAround } from '../../model/geometry/boxes';
import { add, subtract } from '../../model/geometry/vectors';
import type { Box, Geometry, Point } from '../../model/types';
import { BoxTree } from '../../picking/BoxTree';
import { ClashType } from '../store/schema';
import { collide, distanceBetween, type Steps } from './compareSolids';
import { boxDistance } from './overlaps';
import { PlacedMesh } from './PlacedMesh';
import { type Solid, solidsOf } from './Solid';

/** In metres. Geometry is stored in single precision, so surfaces that coincide can be this far apart. */
const LEAST_ROUNDING = 0.0001;
/** Far from the origin the rounding is larger: this share of the coordinates, or two steps of single precision. */
const RELATIVE_ROUNDING = 2 ** -22;
/** In metres. The flat faces that stand for a round hole lie up to 0.95 mm inside it, and rounding needs a little. */
const HOLE_ERROR = 0.000975;

export interface ClashSet {
  /** By index. */
  elements: ReadonlySet<number>;
  selfCheck: boolean;
  clearance: number;
}

export interface ClashTest {
  setA: ClashSet;
  setB: ClashSet;
  /** Elements that overlap, or are apart, by no more than this are touching. */
  touchingTolerance: number;
  suppressTouching: boolean;
  ignoresPair?(a: number, b: number): boolean;
}

export interface Clash {
  /** The element of set A, if one of the two belongs to each set. */
  first: number;
  second: number;
  type: ClashType;
  /** 0 for touching elements. A collision has none. */
  distance?: number;
}

/** Finds the clashes of two sets. Boxes narrow the pairs down, and triangles decide. */
export class Detection {
  /** Those found so far. */
  readonly clashes: Clash[] = [];
  /** How much is done, from 0 to 1. */
  share = 0;
  readonly #solids = new Map<number, Solid[]>();

  constructor(
    readonly geometry: Geometry,
    readonly test: ClashTest,
  ) {}

  *steps(): Steps<void> {
    const { setA, setB } = this.test;
    const tree = BoxTree.of(this.geometry.boxes);
    const elements = [...new Set([...setA.elements, ...setB.elements])].sort((a, b) => a - b);
    for (const [done, element] of elements.entries()) {
      this.share = done / elements.length;
      yield;
      const box = boxAround(this.geometry.boxes, [element]);
      if (!box) continue;
      const rounding = roundingAt(box);
      const reach = this.#reachOfClashes(rounding);
      const margin: Point = [reach, reach, reach];
      const near = tree.overlapping({ min: subtract(box.min, margin), max: add(box.max, margin) });
      for (const other of near.filter((other) => other > element).sort((a, b) => a - b)) {
        yield* this.#check(element, other, rounding);
      }
      this.#solids.delete(element);
    }
    this.share = 1;
  }

  /** How far apart the boxes of two elements that clash can be. It is negative if they have to overlap. */
  #reachOfClashes(rounding: number): number {
    const { setA, setB, touchingTolerance, suppressTouching } = this.test;
    const clearance = Math.max(setA.clearance, setB.clearance);
    const tolerance = touchingTolerance + rounding;
    if (!suppressTouching || clearance > tolerance) return Math.max(clearance, tolerance);
    // Nearly every element rests on others, and none of these pairs needs a look. The boxes are rounded as well.
    return rounding / 2 - tolerance;
  }

  *#check(a: number, b: number, rounding: number): Steps<void> {
    const { setA, setB } = this.test;
    const goesAcross = (from: number, to: number) => setA.elements.has(from) && setB.elements.has(to);
    const sets =
      goesAcross(a, b) || goesAcross(b, a)
        ? [setA, setB]
        : [setA, setB].filter(({ selfCheck, elements }) => selfCheck && elements.has(a) && elements.has(b));
    if (sets.length === 0 || this.test.ignoresPair?.(a, b)) return;
    const [first, second] = goesAcross(b, a) && !goesAcross(a, b) ? [b, a] : [a, b];
    const clearance = Math.max(...sets.map((set) => set.clearance));
    const contact = yield* this.#classify(first, second, clearance, rounding);
    if (contact) this.clashes.push({ first, second, ...contact });
  }

  *#classify(
    a: number,
    b: number,
    clearance: number,
    rounding: number,
  ): Steps<Pick<Clash, 'type' | 'distance'> | null> {
    const [ours, theirs] = [this.#solidsOf(a), this.#solidsOf(b)];
    const tolerance = this.test.touchingTolerance + rounding;
    if (yield* collide(ours, theirs, tolerance, rounding)) return { type: ClashType.Collision };
    if (this.test.suppressTouching && clearance <= tolerance) return null;

    let distance = Math.max(clearance, tolerance + rounding);
    // The nearest parts come first, because what they measure rules out most of the others.
    const pairs = ours
      .flatMap((our) => theirs.map((their) => ({ our, their, gap: boxDistance(our.box, their.box) })))
      .sort((one, other) => one.gap - other.gap);
    for (const { our, their, gap } of pairs) {
      if (gap >= distance) break;
      distance = yield* distanceBetween(our, their, distance, tolerance);
      if (distance <= tolerance) return this.test.suppressTouching ? null : { type: ClashType.Touching, distance: 0 };
    }
    const error = this.#canBeInHole(a, b, rounding) ? Math.max(HOLE_ERROR, rounding) : rounding;
    return distance < clearance - error ? { type: ClashType.Clearance, distance } : null;
  }

  /**
   * Whether one element may be in a hole of the other, or end at its rim: then their boxes meet. These are exact, while
   * those of solids can be larger.
   */
  #canBeInHole(a: number, b: number, rounding: number): boolean {
    const boxOf = (element: number) =>
      new Box3().setFromArray(this.geometry.boxes.subarray(element * 6, element * 6 + 6));
    return boxDistance(boxOf(a), boxOf(b)) <= rounding;
  }

  #solidsOf(element: number): Solid[] {
    const { firstParts, shapes, partShapes } = this.geometry;
    let solids = this.#solids.get(element);
    if (solids) return solids;
    const parts: PlacedMesh[] = [];
    for (let part = firstParts[element]; part < firstParts[element + 1]; part++) {
      if (shapes[partShapes[part]].indices.length > 0) parts.push(new PlacedMesh(this.geometry, part));
    }
    solids = solidsOf(parts);
    this.#solids.set(element, solids);
    return solids;
  }
}

function roundingAt({ min, max }: Box): number {
  return Math.max(LEAST_ROUNDING, ...[...min, ...max].map((coordinate) => Math.abs(coordinate) * RELATIVE_ROUNDING));
}
