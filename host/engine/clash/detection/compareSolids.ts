import type { Box3 } from 'three';
import { findOverlaps, type Limits, type Overlap } from './findOverlaps';
import { boxAroundAll, boxDistance, boxOverlap } from './overlaps';
import type { Facet } from './PlacedMesh';
import type { Solid } from './Solid';
import { canBeParted } from './shifts';
import { triangleDistance } from './triangleDistance';

/** Long work that yields wherever it may be paused. */
export type Steps<Result> = Generator<void, Result>;

/** Up to this many triangles, trying each is faster than asking their tree. */
const FEW_FACETS = 64;
/** In metres. Flat faces stand for round surfaces, so two surfaces that fit may overlap this far. */
const MESH_ERROR = 0.002;
/** Even small solids that are stuck in each other overlap further than this. */
const LEAST_DEPTH = 0.0005;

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
  const limits = { tolerance, skin: Math.min(tolerance, MESH_ERROR + rounding), rounding };
  let deepest = 0;
  for (const a of ours) {
    for (const b of theirs) {
      if (boxOverlap(a.box, b.box) <= rounding) continue;
      let overlap: Overlap | null = null;
      for (const found of findOverlaps(a, b, limits)) {
        if (found && found.depth > tolerance) return true;
        overlap = found ?? overlap;
        yield;
      }
      if (overlap && !(yield* doFit(a, b, overlap, limits))) deepest = Math.max(deepest, overlap.depth);
    }
  }
  // All parts move together: what frees one of them can push another further in.
  return deepest > 0 && !(yield* canBeParted(ours, theirs, { reach: tolerance, rounding, deepest }));
}

/**
 * Whether two solids fit although they overlap, by no more than their meshes may be wrong. Only the place where they do so
 * is looked at: a pipe that fits its insulation could move away from any side of it.
 */
function* doFit(a: Solid, b: Solid, overlap: Overlap, { skin, rounding }: Limits): Steps<boolean> {
  const { depth, place, isInCores } = overlap;
  if (depth > skin || isInCores) return false;
  if (depth <= LEAST_DEPTH + rounding) return true;
  return yield* canBeParted([a], [b], { reach: skin, rounding, deepest: depth, near: place });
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
