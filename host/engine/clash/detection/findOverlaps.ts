import { Line3, type Triangle, Vector3 } from 'three';
import { ExtendedTriangle } from 'three-mesh-bvh';
import { boxOverlap, crossingDepth, sidesOf } from './overlaps';
import type { Facet } from './PlacedMesh';
import type { Solid } from './Solid';
import { SurfacePair } from './SurfacePair';

/** Up to this many pairs of triangles, trying each is faster than building trees. */
const FEW_PAIRS = 4096;
/** In metres. Flat faces stand for round surfaces, so two surfaces that fit may overlap this far. */
const MESH_ERROR = 0.002;
/** The cosine of an angle. Faces at a smaller one can stand for the same round surface. */
const NEARLY_PARALLEL = 0.94;

/** A triangle, and the sum of the middles of those that cross it. */
interface Crossing {
  triangle: Triangle;
  sum: Vector3;
  count: number;
}

/**
 * Measures at many places how far two solids overlap. Yields each depth that is greater than all before, or else 0. No
 * shift by less parts the solids.
 *
 * Solids that fit give no depth. They overlap by no more than their meshes may be wrong, and one of them doesn't reach the
 * core of the other: what lies deeper than that, or in the middle of a thinner sheet. So a thin duct may lie in the surface
 * of its insulation, but not in another duct.
 */
export function* findOverlaps(a: Solid, b: Solid, tolerance: number, rounding: number): Generator<number, void> {
  const skin = Math.min(tolerance, MESH_ERROR + rounding);
  let deepest = skin;
  const deeper = (depth: number): number => {
    if (!(depth > deepest)) return 0;
    deepest = depth;
    return depth;
  };
  /** The solids whose core the other one reaches, and how far they overlap there. */
  const reached = new Map<Solid, number>();
  const [ours, theirs] = [a.facetsNear(b.box), b.facetsNear(a.box)];
  const [ourCrossings, theirCrossings] = [new Map<Facet, Crossing>(), new Map<Facet, Crossing>()];
  let crossing = 0;
  const compare = (our: Facet, their: Facet): boolean => {
    const depth = crossingDepth(our.triangle, their.triangle, rounding);
    if (depth <= rounding) return false;
    if (depth > deepest) crossing = deeper(depth);
    else if (reached.size < 2 && depth > coreDepth(a, our.triangle, b, their.triangle, skin)) {
      reached.set(a, depth).set(b, depth);
    }
    if (depth > tolerance) return true;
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
      yield deeper(depthIn(other, point));
    }
    for (const { triangle } of facets) {
      const middle = triangle.getMidpoint(new Vector3());
      yield deeper(depthIn(other, middle));
      // Where the surfaces coincide, only a point below them shows that the solids lie on the same side.
      if (!sidesOf(triangle, rounding).some((side) => other.contains(side))) continue;
      const core = solid.pointBelow(middle, triangle.getNormal(new Vector3()), tolerance + rounding);
      const depth = core ? depthIn(other, core, 0) : 0;
      // Either surface can be off by half of what rounding puts between two.
      if (!core || depth <= rounding / 2) continue;
      reached.set(solid, depth);
      yield deeper(depth + depthIn(solid, core, deepest - depth));
    }
  }
  if (reached.size === 2) yield Math.min(...reached.values());
}

/** How far two faces that cross must overlap so that each solid reaches the core of the other there. */
function coreDepth(a: Solid, ours: Triangle, b: Solid, theirs: Triangle, skin: number): number {
  const [ourNormal, theirNormal] = [ours, theirs].map((triangle) => triangle.getNormal(new Vector3()));
  if (Math.abs(ourNormal.dot(theirNormal)) > NEARLY_PARALLEL) return Infinity;
  const place = placeOfCrossing(ours, theirs);
  const cores = [a.pointBelow(place, ourNormal, skin), b.pointBelow(place, theirNormal, skin)];
  return Math.max(...cores.map((core) => core?.distanceTo(place) ?? Infinity));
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
