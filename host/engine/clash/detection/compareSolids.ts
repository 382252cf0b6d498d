import type { Box3 } from 'three';
import { findOverlaps } from './findOverlaps';
import { boxAroundAll, boxDistance, boxOverlap } from './overlaps';
import type { Facet } from './PlacedMesh';
import type { Solid } from './Solid';
import { canBeParted } from './shifts';
import { triangleDistance } from './triangleDistance';

/** Long work that yields wherever it may be paused. */
export type Steps<Result> = Generator<void, Result>;

/** Up to this many triangles, trying each is faster than asking their tree. */
const FEW_FACETS = 64;

/**
 * Whether two elements, given by their parts, overlap so that no shift by the tolerance parts them. Parts that fit don't
 * count, although a pipe in its insulation can't move either. Surfaces that coincide can be apart by `rounding`.
 */
export function* collide(
  ours: readonly Solid[],
  theirs: readonly Solid[],
  tolerance: number,
  rounding: number,
): Steps<boolean> {
  if (boxOverlap(boxAroundAll(ours), boxAroundAll(theirs)) <= tolerance) return false;
  let deepest = 0;
  for (const a of ours) {
    for (const b of theirs) {
      if (boxOverlap(a.box, b.box) <= rounding) continue;
      for (const depth of findOverlaps(a, b, tolerance, rounding)) {
        if (depth > tolerance) return true;
        deepest = Math.max(deepest, depth);
        yield;
      }
    }
  }
  // All parts move together: what frees one of them can push another further in.
  return deepest > 0 && !(yield* canBeParted(ours, theirs, { reach: tolerance, rounding, deepest }));
}

/** The distance between two surfaces, or `limit` if that is less. Any distance up to `enough` ends the search. */
export function* distanceBetween(a: Solid, b: Solid, limit: number, enough: number): Steps<number> {
  const theirs = nearestFirst(b, a.box, limit);
  let nearest = limit;
  for (const our of nearestFirst(a, b.box, limit)) {
    if (our.gap >= nearest) break;
    // The tree finds the few triangles around ours, but between distant solids it would return them all.
    const usesTree = theirs.length > FEW_FACETS && our.gap <= enough;
    const candidates: (Facet & { gap?: number })[] = usesTree ? b.facetsNear(our.box, nearest) : theirs;
    for (const { box, triangle, gap = 0 } of candidates) {
      if (gap >= nearest) break;
      const distance = boxDistance(our.box, box) >= nearest ? Infinity : triangleDistance(our.triangle, triangle);
      if (distance < nearest) nearest = distance;
      if (nearest <= enough) return nearest;
    }
    yield;
  }
  return nearest;
}

/** The triangles within reach of a box. In this order the first ones measured rule out most of the others. */
function nearestFirst(solid: Solid, near: Box3, reach: number): (Facet & { gap: number })[] {
  return solid
    .facetsNear(near, reach)
    .map(({ triangle, box }) => ({ triangle, box, gap: boxDistance(box, near) }))
    .sort((first, second) => first.gap - second.gap);
}
