import { type Box3, Vector3 } from 'three';
import { boxDistance, boxOverlap, crossDeeperThan } from './overlaps';
import type { Facet, Solid } from './Solid';
import { triangleDistance } from './triangleDistance';

/** Long work that yields wherever it may be paused. */
export type Steps<Result> = Generator<void, Result>;

/** Up to this many triangles, trying each is faster than asking their tree. */
const FEW_FACETS = 64;
/** How far below a surface a probe lies, as a share of the tolerance. Twice this must exceed 1. */
const PROBE_DEPTH = 0.75;

/** In how many directions an edge is shifted to see whether it comes free. */
const SHIFTS = 8;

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

function* sinksInto(solid: Solid, facets: Facet[], other: Solid, tolerance: number): Steps<boolean> {
  const depthIn = (body: Solid, point: Vector3) => body.depthOf(point, 2 * tolerance);
  const isInBoth = (probe: Vector3) => {
    const depth = depthIn(other, probe);
    return depth > 0 && depth + depthIn(solid, probe) > tolerance;
  };
  for (const { triangle } of facets) {
    const { a, b, c } = triangle;
    const middle = triangle.getMidpoint(new Vector3());
    if ([middle, a, b, c].some((point) => depthIn(other, point) > tolerance)) return true;
    // Where the surfaces coincide, only a point below them shows that the solids lie on the same side. Files do not
    // always wind their triangles correctly, so either side may be the one below.
    const offset = triangle.getNormal(new Vector3()).multiplyScalar(PROBE_DEPTH * tolerance);
    if (isInBoth(middle.clone().sub(offset)) || isInBoth(middle.add(offset))) return true;
    if ([a, b, c].some((corner, i) => pierces(corner, [b, c, a][i], other, tolerance))) return true;
    yield;
  }
  return false;
}

/**
 * Whether an edge passes through a surface however it is shifted by the tolerance. Testing triangles in pairs misses a
 * thin pipe that passes through a wall just where two of the wall's triangles meet.
 */
function pierces(start: Vector3, end: Vector3, solid: Solid, tolerance: number): boolean {
  if (start.distanceTo(end) <= 2 * tolerance) return false;
  const direction = end.clone().sub(start).normalize();
  const from = start.clone().addScaledVector(direction, tolerance);
  const to = end.clone().addScaledVector(direction, -tolerance);
  if (!solid.isCrossedBy(from, to)) return false;
  // The shifts lead to the corners of a polygon around the circle whose radius is the tolerance.
  const shift = Math.abs(direction.x) < 0.5 ? new Vector3(1, 0, 0) : new Vector3(0, 1, 0);
  shift.cross(direction).setLength(tolerance / Math.cos(Math.PI / SHIFTS));
  for (let i = 0; i < SHIFTS; i++) {
    if (!solid.isCrossedBy(from.clone().add(shift), to.clone().add(shift))) return false;
    shift.applyAxisAngle(direction, (2 * Math.PI) / SHIFTS);
  }
  return true;
}
