import { Vector3 } from 'three';
import { ExtendedTriangle } from 'three-mesh-bvh';
import { boxOverlap, crossDeeperThan } from './overlaps';
import type { Facet, Solid } from './Solid';

/** Long work that yields wherever it may be paused. */
export type Steps<Result> = Generator<void, Result>;

/** Up to this many triangles, trying each is faster than asking their tree. */
const FEW_FACETS = 64;
/** How far below a surface a probe lies, as a share of the tolerance. Twice this must exceed 1. */
const PROBE_DEPTH = 0.75;

const measuring = new ExtendedTriangle();

/**
 * Whether two solids overlap by more than the tolerance. Either their surfaces cross that deeply, or some point lies that
 * deep inside both, as when one solid contains or duplicates the other.
 */
export function* collide(a: Solid, b: Solid, tolerance: number): Steps<boolean> {
  if (boxOverlap(a.box, b.box) <= tolerance) return false;
  const [ours, theirs] = [a.facetsNear(b.box), b.facetsNear(a.box)];
  for (const our of ours) {
    const crosses = ({ box, triangle }: Facet) =>
      boxOverlap(our.box, box) > tolerance && crossDeeperThan(our.triangle, triangle, tolerance);
    if ((theirs.length > FEW_FACETS ? b.facetsNear(our.box) : theirs).some(crosses)) return true;
    yield;
  }
  return (yield* sinksInto(a, ours, b, tolerance)) || (yield* sinksInto(b, theirs, a, tolerance));
}

/** The distance between two surfaces, or `limit` if that is less. Any distance up to `enough` ends the search. */
export function* distanceBetween(a: Solid, b: Solid, limit: number, enough: number): Steps<number> {
  if (boxOverlap(a.box, b.box) < -limit) return limit;
  const theirs = b.facetsNear(a.box, limit);
  let nearest = limit;
  for (const our of a.facetsNear(b.box, limit)) {
    measuring.copy(our.triangle).needsUpdate = true;
    for (const { box, triangle } of theirs.length > FEW_FACETS ? b.facetsNear(our.box, nearest) : theirs) {
      const distance = boxOverlap(our.box, box) < -nearest ? Infinity : measuring.distanceToTriangle(triangle);
      if (distance < nearest) nearest = distance;
      if (nearest <= enough) return nearest;
    }
    yield;
  }
  return nearest;
}

function* sinksInto(solid: Solid, facets: Facet[], other: Solid, tolerance: number): Steps<boolean> {
  const depthIn = (body: Solid, point: Vector3) => body.depthOf(point, 2 * tolerance);
  const inwards = PROBE_DEPTH * tolerance * (solid.isMirrored ? 1 : -1);
  for (const { triangle } of facets) {
    const middle = triangle.getMidpoint(new Vector3());
    if ([middle, triangle.a, triangle.b, triangle.c].some((point) => depthIn(other, point) > tolerance)) return true;
    // Where the surfaces coincide, only a point below them shows that the solids lie on the same side.
    const probe = middle.addScaledVector(triangle.getNormal(new Vector3()), inwards);
    const depth = depthIn(other, probe);
    if (depth > 0 && depth + depthIn(solid, probe) > tolerance) return true;
    yield;
  }
  return false;
}
