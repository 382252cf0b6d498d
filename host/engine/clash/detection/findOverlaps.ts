import { Line3, type Triangle, Vector3 } from 'three';
import { ExtendedTriangle } from 'three-mesh-bvh';
import { boxOverlap, crossingDepth } from './overlaps';
import type { Facet } from './PlacedMesh';
import type { Solid } from './Solid';
import { SurfacePair } from './SurfacePair';

/** Up to this many pairs of triangles, trying each is faster than building trees. */
const FEW_PAIRS = 4096;
/** How far below a surface a probe lies, as a share of the tolerance. Twice this must exceed 1. */
const PROBE_DEPTH = 0.75;

/** No shift by less than the depth parts the solids at this place. */
export interface Overlap {
  depth: number;
  place: Vector3;
}

/** A triangle, and the sum of the middles of those that cross it. */
interface Crossing {
  triangle: Triangle;
  sum: Vector3;
  count: number;
}

/** Measures at many places how far two solids overlap. Yields each overlap that is deeper than all before, or else null. */
export function* findOverlaps(
  a: Solid,
  b: Solid,
  tolerance: number,
  rounding: number,
): Generator<Overlap | null, void> {
  let deepest = rounding;
  const deeper = (depth: number, place: Vector3): Overlap | null => {
    if (!(depth > deepest)) return null;
    deepest = depth;
    return { depth, place };
  };
  const [ours, theirs] = [a.facetsNear(b.box), b.facetsNear(a.box)];
  const [ourCrossings, theirCrossings] = [new Map<Facet, Crossing>(), new Map<Facet, Crossing>()];
  let crossing: Overlap | null = null;
  const compare = (our: Facet, their: Facet): boolean => {
    const depth = crossingDepth(our.triangle, their.triangle, rounding);
    if (depth <= rounding) return false;
    if (depth > tolerance) {
      // This decides, so nobody asks for its exact place.
      crossing = { depth, place: our.triangle.a };
      return true;
    }
    if (depth > deepest) crossing = deeper(depth, placeOfCrossing(our.triangle, their.triangle));
    noteCrossing(ourCrossings, our, their);
    noteCrossing(theirCrossings, their, our);
    return false;
  };
  if (ours.length * theirs.length > FEW_PAIRS) {
    new SurfacePair(ours, theirs).visit(new Vector3(), (_, __, our, their) => compare(ours[our], theirs[their]));
  } else {
    ours.some((our) => theirs.some((their) => boxOverlap(our.box, their.box) > rounding && compare(our, their)));
  }
  yield crossing;
  for (const [facets, crossings, solid, other] of [
    [ours, ourCrossings, a, b],
    [theirs, theirCrossings, b, a],
  ] as const) {
    const depthIn = (body: Solid, point: Vector3, least = deepest) => body.depthOf(point, 2 * tolerance, least);
    // A thin plate is deepest inside a pipe in the middle of where the pipe's faces cross it.
    for (const { triangle, sum, count } of crossings.values()) {
      const point = triangle.closestPointToPoint(sum.divideScalar(count), new Vector3());
      yield deeper(depthIn(other, point), point);
    }
    for (const { triangle } of facets) {
      const middle = triangle.getMidpoint(new Vector3());
      yield deeper(depthIn(other, middle), middle);
      // Where the surfaces coincide, only a point below them shows that the solids lie on the same side. Files do not
      // always wind their triangles correctly, so either side may be the one below.
      const offset = triangle.getNormal(new Vector3()).multiplyScalar(PROBE_DEPTH * tolerance);
      for (const probe of [middle.clone().sub(offset), middle.clone().add(offset)]) {
        const depth = depthIn(other, probe, 0);
        if (depth > 0) yield deeper(depth + depthIn(solid, probe, deepest - depth), probe);
      }
    }
  }
}

function noteCrossing(crossings: Map<Facet, Crossing>, facet: Facet, other: Facet): void {
  const { triangle } = facet;
  const crossing = crossings.get(facet) ?? { triangle, sum: new Vector3(), count: 0 };
  crossings.set(facet, crossing);
  crossing.sum.add(other.triangle.getMidpoint(new Vector3()));
  crossing.count++;
}

function placeOfCrossing(...triangles: [Triangle, Triangle]): Vector3 {
  const [ours, theirs] = triangles.map(({ a, b, c }) => new ExtendedTriangle(a, b, c));
  const line = new Line3();
  ours.intersectsTriangle(theirs, line, true);
  return line.getCenter(new Vector3());
}
