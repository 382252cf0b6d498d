import { Vector3 } from 'three';
import type { Steps } from './compareSolids';
import { boxAroundAll, boxDistance, crossingDepth, sidesOf } from './overlaps';
import type { Facet } from './PlacedMesh';
import type { Solid } from './Solid';
import { SurfacePair } from './SurfacePair';

/** Evenly spread over the sphere, no direction is more than 8° from one of these. */
const DIRECTION_COUNT = 400;
/** Solids mostly come apart at right angles to a large face. */
const TRIED_FACES = 16;
/** A longer shift can push a solid into what lies on the other side of a gap. */
const SHARES = [1, 0.5, 0.25];
/** Of these crossing triangles, the deepest tells how much else needs no trying. */
const ENOUGH_CROSSINGS = 16;

const DIRECTIONS = Array.from({ length: DIRECTION_COUNT }, (_, i) => {
  const z = 1 - (2 * i + 1) / DIRECTION_COUNT;
  const angle = i * Math.PI * (3 - Math.sqrt(5));
  return new Vector3(Math.cos(angle), Math.sin(angle), 0).multiplyScalar(Math.sqrt(1 - z * z)).setZ(z);
});

export interface Search {
  /** The longest shift to try. */
  reach: number;
  /** Overlaps up to this don't count. */
  rounding: number;
  /** No shorter shift than this parts the elements. */
  deepest: number;
  /** If given, only the surfaces around this place count. */
  near?: Vector3;
}

/** Whether some shift parts two elements, given by their parts. */
export function* canBeParted(a: readonly Solid[], b: readonly Solid[], search: Search): Steps<boolean> {
  const { reach, rounding, deepest, near } = search;
  const isNear = ({ triangle }: Facet) =>
    !near || triangle.closestPointToPoint(near, new Vector3()).distanceTo(near) < 2 * reach;
  const [ours, theirs] = [facetsNear(a, b, reach).filter(isNear), facetsNear(b, a, reach).filter(isNear)];
  const surfaces = ours.length > 0 && theirs.length > 0 ? new SurfacePair(ours, theirs) : null;
  const crossingAfter = (shift: Vector3) => {
    let most = 0;
    let count = 0;
    surfaces?.visit(shift, (our, their) => {
      const depth = crossingDepth(our, their, rounding);
      if (depth <= rounding) return false;
      most = Math.max(most, depth);
      return ++count === ENOUGH_CROSSINGS;
    });
    return most;
  };
  const [ourMiddles, theirMiddles] = [ours, theirs].map((facets) =>
    facets.map(({ triangle }) => triangle.getMidpoint(new Vector3())),
  );
  const faces = [
    ...ours.map(({ triangle }) => ({ sides: sidesOf(triangle, rounding), own: a, other: b, way: 1 })),
    ...theirs.map(({ triangle }) => ({ sides: sidesOf(triangle, rounding), own: b, other: a, way: -1 })),
  ];
  const moved = new Vector3();
  const depthAfter = (shift: Vector3) => {
    for (const { sides, own, other, way } of faces) {
      const depths = sides.map((side) => depthIn(other, moved.copy(side).addScaledVector(shift, way), reach));
      const depth = Math.max(...depths);
      if (depth <= rounding) continue;
      // One side alone is also inside the other element if the two only touch.
      const isInside = Math.min(...depths) > 0 || own.some((solid) => solid.contains(sides[depths.indexOf(depth)]));
      if (isInside) return depth;
    }
    return 0;
  };

  /** Where a shift leads into the other element, what lies foremost is mostly deepest in it. */
  const depthAhead = (shift: Vector3) =>
    Math.max(
      ourMiddles.length && depthIn(b, moved.addVectors(foremost(ourMiddles, shift), shift), 2 * reach),
      theirMiddles.length &&
        depthIn(a, moved.subVectors(foremost(theirMiddles, shift.clone().negate()), shift), 2 * reach),
    );

  /** After a shift that leaves the solids overlapping by some depth, no further shift by less than that parts them. */
  const blocked = [{ shift: new Vector3(), depth: deepest }];
  const directions = [...mainNormals([...ours, ...theirs]), ...DIRECTIONS];
  for (const share of SHARES) {
    for (const direction of directions) {
      const shift = direction.clone().multiplyScalar(share * reach);
      if (blocked.some((other) => other.shift.distanceTo(shift) < other.depth)) continue;
      const ahead = depthAhead(shift);
      const depth = ahead > rounding ? ahead : crossingAfter(shift) || depthAfter(shift);
      if (depth === 0) return true;
      blocked.push({ shift, depth });
      yield;
    }
  }
  return false;
}

function foremost(points: readonly Vector3[], direction: Vector3): Vector3 {
  return points.reduce((first, point) => (point.dot(direction) > first.dot(direction) ? point : first));
}

/** The triangles of some parts that others can meet after a shift. */
function facetsNear(solids: readonly Solid[], others: readonly Solid[], reach: number): Facet[] {
  return solids.flatMap((solid) => {
    const near = others.filter(({ box }) => boxDistance(solid.box, box) <= reach);
    return solid.facetsNear(boxAroundAll(near), reach);
  });
}

/** How deep a point lies in the part of an element that it is deepest in. */
function depthIn(solids: readonly Solid[], point: Vector3, limit: number): number {
  let deepest = 0;
  for (const solid of solids) {
    if (solid.box.containsPoint(point)) deepest = Math.max(deepest, solid.depthOf(point, limit));
  }
  return deepest;
}

/** The directions in which the largest faces look, and the opposite ones. */
function mainNormals(facets: Facet[]): Vector3[] {
  const sums = new Map<string, Vector3>();
  for (const { triangle } of facets) {
    const normal = triangle.getNormal(new Vector3());
    const key = normal.toArray().map((value) => Math.round(value * 20));
    const sum = sums.get(String(key)) ?? new Vector3();
    sums.set(String(key), sum.addScaledVector(normal, triangle.getArea()));
  }
  return [...sums.values()]
    .sort((one, other) => other.lengthSq() - one.lengthSq())
    .slice(0, TRIED_FACES)
    .flatMap((sum) => [sum.normalize(), sum.clone().negate()]);
}
