import type { Geometry, Point } from '../model/types';
import { BoxTree } from '../picking/BoxTree';
import type { ReadVersion, SiteMove } from './pairElements';

/** In metres. */
const TOLERANCE = 0.01;
/** A share of the size, because round shapes may have their corners elsewhere on the same circle. */
const ROUND_TOLERANCE = 0.05;

/**
 * Pairs elements that were drawn anew in the same place, and so have other ids. This is certain only if exactly one
 * element of each version is left with that class, place and shape, so those without a shape stay apart. `isSameShape`
 * compares an element of the first version with one of the second. Yields after each element.
 */
export function* pairRedrawn(
  first: ReadVersion,
  second: ReadVersion,
  { secondGeometry, toFirst }: SiteMove,
  twins: Int32Array,
  isSameShape: (element: number, other: number) => boolean,
): Generator<void, void> {
  const taken = new Set(twins);
  const candidates: [element: number, other: number][] = [];
  const counts = new Map<number, number>();
  for (const element of first.model.elements) {
    if (twins[element] >= 0 || !first.model.hasGeometry(element)) continue;
    const alike: number[] = [];
    for (const other of elementsAt(boxOf(first.model.geometry, element, toFirst), secondGeometry)) {
      const isLeft = !taken.has(other) && first.data.classNames[element] === second.data.classNames[other];
      // A second one already makes it uncertain.
      if (isLeft && isSameShape(element, other) && alike.push(other) > 1) break;
    }
    for (const other of alike) counts.set(other, (counts.get(other) ?? 0) + 1);
    if (alike.length === 1) candidates.push([element, alike[0]]);
    yield;
  }
  for (const [element, other] of candidates) if (counts.get(other) === 1) twins[element] = other;
}

/** The box of an element, as six numbers, in coordinates that start elsewhere. */
function boxOf({ boxes }: Geometry, element: number, start: Point): number[] {
  return Array.from(boxes.subarray(element * 6, element * 6 + 6), (value, i) => value - start[i % 3]);
}

/** The elements that have nearly this box. */
function elementsAt(box: number[], { boxes }: Geometry): number[] {
  const tolerances = [0, 1, 2].map((axis) => TOLERANCE + ROUND_TOLERANCE * (box[axis + 3] - box[axis]));
  const middle = [0, 1, 2].map((axis) => (box[axis] + box[axis + 3]) / 2);
  const around = (sign: number) => middle.map((value) => value + sign * TOLERANCE) as Point;
  return BoxTree.of(boxes)
    .overlapping({ min: around(-1), max: around(1) })
    .filter((other) => box.every((value, i) => Math.abs(boxes[other * 6 + i] - value) <= tolerances[i % 3]));
}
