import { Box3, type Triangle, Vector3 } from 'three';

/** Below this squared length, the product of two edges gives no direction. */
const NO_DIRECTION = 1e-24;

const axis = new Vector3();
const [ourEdges, theirEdges] = [0, 1].map(() => [new Vector3(), new Vector3(), new Vector3()]);

/** Don't change the result: it can be the box of the only part. */
export function boxAroundAll(parts: readonly { readonly box: Box3 }[]): Box3 {
  if (parts.length === 1) return parts[0].box;
  const all = new Box3();
  for (const { box } of parts) all.union(box);
  return all;
}

/** How far one box has to move along an axis to get clear of the other. For boxes that are apart it is negative. */
export function boxOverlap({ min, max }: Box3, other: Box3): number {
  return Math.min(
    Math.min(max.x - other.min.x, other.max.x - min.x),
    Math.min(max.y - other.min.y, other.max.y - min.y),
    Math.min(max.z - other.min.z, other.max.z - min.z),
  );
}

/** The shortest distance between two boxes, or 0 if they meet. */
export function boxDistance({ min, max }: Box3, other: Box3): number {
  const x = Math.max(0, min.x - other.max.x, other.min.x - max.x);
  const y = Math.max(0, min.y - other.max.y, other.min.y - max.y);
  const z = Math.max(0, min.z - other.max.z, other.min.z - max.z);
  return Math.sqrt(x * x + y * y + z * z);
}

/**
 * How far one triangle has to move to get clear of the other, or a smaller figure if that is not more than `least`. Tests
 * all axes that could separate them.
 */
export function crossingDepth(ours: Triangle, theirs: Triangle, least: number): number {
  measureEdges(ours, ourEdges);
  measureEdges(theirs, theirEdges);
  let depth = Infinity;
  for (const [first, second] of [ourEdges, theirEdges]) {
    if (!setAxis(first, second)) return 0;
    depth = Math.min(depth, overlapOnAxis(ours, theirs));
    if (depth <= least) return depth;
  }
  for (const ourEdge of ourEdges) {
    for (const theirEdge of theirEdges) {
      if (setAxis(ourEdge, theirEdge)) depth = Math.min(depth, overlapOnAxis(ours, theirs));
      if (depth <= least) return depth;
    }
  }
  return depth;
}

/**
 * The points beside the middle of a triangle that are just further from it than surfaces that coincide. Only these show on
 * which side of such a surface a solid lies.
 */
export function sidesOf(triangle: Triangle, rounding: number): Vector3[] {
  const normal = triangle.getNormal(new Vector3());
  return [-1.5, 1.5].map((steps) => triangle.getMidpoint(new Vector3()).addScaledVector(normal, steps * rounding));
}

function measureEdges({ a, b, c }: Triangle, edges: Vector3[]): void {
  edges[0].subVectors(b, a);
  edges[1].subVectors(c, b);
  edges[2].subVectors(a, c);
}

/** Sets the axis at right angles to both edges. Returns false if they are parallel. */
function setAxis(first: Vector3, second: Vector3): boolean {
  const hasDirection = axis.crossVectors(first, second).lengthSq() > NO_DIRECTION;
  axis.normalize();
  return hasDirection;
}

function overlapOnAxis(ours: Triangle, theirs: Triangle): number {
  return Math.min(highest(ours) - lowest(theirs), highest(theirs) - lowest(ours));
}

function highest({ a, b, c }: Triangle): number {
  return Math.max(a.dot(axis), b.dot(axis), c.dot(axis));
}

function lowest({ a, b, c }: Triangle): number {
  return Math.min(a.dot(axis), b.dot(axis), c.dot(axis));
}
