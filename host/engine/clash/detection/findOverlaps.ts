import { Line3, type Triangle, Vector3 } from 'three';
import { ExtendedTriangle } from 'three-mesh-bvh';
import { boxOverlap, crossingDepth, sidesOf } from './overlaps';
import type { Facet } from './PlacedMesh';
import type { Solid } from './Solid';
import { SurfacePair } from './SurfacePair';

/** Up to this many pairs of triangles, trying each is faster than building trees. */
const FEW_PAIRS = 4096;
/** The cosine of an angle. Faces at a smaller one can stand for the same round surface. */
const NEARLY_PARALLEL = 0.94;

/** No shift by less than the depth parts the solids at this place. */
export interface Overlap {
  depth: number;
  place: Vector3;
  /** Whether each solid reaches the core of the other. */
  isInCores?: boolean;
}

export interface Limits {
  tolerance: number;
  /** The core of a solid is what lies deeper than this, or in the middle of a thinner sheet. */
  skin: number;
  rounding: number;
}

/** A triangle, and the sum of the middles of those that cross it. */
interface Crossing {
  triangle: Triangle;
  sum: Vector3;
  count: number;
}

/**
 * Measures at many places how far two solids overlap. Yields each overlap that is deeper than all before, or else null. The
 * last one also tells whether each solid reaches the core of the other: a thin duct may lie in the surface of its
 * insulation, but not in another duct.
 */
export function* findOverlaps(
  a: Solid,
  b: Solid,
  { tolerance, skin, rounding }: Limits,
): Generator<Overlap | null, void> {
  let deepest: Overlap = { depth: rounding, place: new Vector3() };
  const deeper = (depth: number, place: Vector3): Overlap | null => {
    if (!(depth > deepest.depth)) return null;
    deepest = { depth, place };
    return deepest;
  };
  /** The solids whose core the other one reaches. */
  const reached = new Set<Solid>();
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
    if (depth > deepest.depth) crossing = deeper(depth, placeOfCrossing(our.triangle, their.triangle));
    if (reached.size < 2 && depth > coreDepth(a, our.triangle, b, their.triangle, skin)) {
      reached.add(a).add(b);
    }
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
    const depthIn = (body: Solid, point: Vector3, least = deepest.depth) => body.depthOf(point, 2 * tolerance, least);
    // A thin plate is deepest inside a pipe in the middle of where the pipe's faces cross it.
    for (const { triangle, sum, count } of crossings.values()) {
      const point = triangle.closestPointToPoint(sum.divideScalar(count), new Vector3());
      yield deeper(depthIn(other, point), point);
    }
    for (const { triangle } of facets) {
      const middle = triangle.getMidpoint(new Vector3());
      yield deeper(depthIn(other, middle), middle);
      // Where the surfaces coincide, only a point below them shows that the solids lie on the same side.
      if (!sidesOf(triangle, rounding).some((side) => other.contains(side))) continue;
      const core = solid.pointBelow(middle, triangle.getNormal(new Vector3()), tolerance + rounding);
      const depth = core ? depthIn(other, core, 0) : 0;
      // Either surface can be off by half of what rounding puts between two.
      if (!core || depth <= rounding / 2) continue;
      reached.add(solid);
      yield deeper(depth + depthIn(solid, core, deepest.depth - depth), core);
    }
  }
  if (reached.size === 2) yield { ...deepest, isInCores: true };
}

/** How far two faces that cross must overlap so that each solid reaches the core of the other there. */
function coreDepth(a: Solid, ours: Triangle, b: Solid, theirs: Triangle, skin: number): number {
  const [ourNormal, theirNormal] = [ours, theirs].map((triangle) => triangle.getNormal(new Vector3()));
  if (Math.abs(ourNormal.dot(theirNormal)) > NEARLY_PARALLEL) return Infinity;
  const place = placeOfCrossing(ours, theirs);
  const depthBelow = (solid: Solid, triangle: Triangle, normal: Vector3) => {
    // Right below the crossing of two ducts at one level is the face of another sheet, which a ray can miss.
    const start = triangle.getMidpoint(new Vector3()).lerp(place, 0.99);
    return solid.pointBelow(start, normal, skin)?.distanceTo(start) ?? Infinity;
  };
  return Math.max(depthBelow(a, ours, ourNormal), depthBelow(b, theirs, theirNormal));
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
