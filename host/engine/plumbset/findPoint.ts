import { between, dot, subtract } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import type { Hit } from '../picking/Picker';
import type { ClipPlane } from '../picking/ray';
import type { DrawingAids, SnapName } from '../tools/DrawingAids';
import type { DataPoint } from '../tools/Tool';
import { centreOf, rayThrough, type ViewPoint, viewDistance } from '../view/camera';
import { clipSegment, isKept } from '../view/clipping';
import { nearestOnGrid, pointOnGround } from '../view/grid';
import type { ModelView } from '../view/ModelView';

/** How near a point must be to attract the marker, in layout units. */
const SNAP_RANGE = 14;
/** A point on an element's outline is found from beside the element too. */
const PROBES = [0, -1, 1].flatMap((x) => [0, -1, 1].map((y) => ({ x: (x * SNAP_RANGE) / 2, y: (y * SNAP_RANGE) / 2 })));

type Edge = [Point, Point];

/** The points that each snap offers for a hit and what the planes leave of its edges, the most particular snap first. */
const CANDIDATES: [SnapName, (edges: Edge[], hit: Hit, planes: readonly ClipPlane[]) => Point[]][] = [
  [
    'keypoint',
    (edges, { corners }, planes) => [...corners.filter((corner) => isKept(corner, planes)), ...edges.flat()],
  ],
  ['midpoint', (edges) => edges.map(([a, b]) => between(a, b, 0.5))],
  ['nearest', (edges, hit) => edges.map((edge) => nearestOnEdge(edge, hit.point))],
];

/**
 * The point of the model that a place in the viewport stands for, or null beside the model. A snap takes precedence over
 * the grid lock, with which the ground beside the model has points too.
 */
export function findPoint(view: ModelView, at: ViewPoint, { snaps, locks }: DrawingAids): DataPoint | null {
  const snapped = findSnap(view, at, snaps);
  if (snapped) return snapped;
  const hit = view.pickSurface(at);
  if (!locks.has('grid')) return hit && { point: hit.point, element: hit.element };
  const { extent } = view.scene.model;
  const point = hit?.point ?? pointOnGround(rayThrough(view.camera, view.size, at), extent);
  return point && { point: nearestOnGrid(point, extent) };
}

/** Like `findPoint`, but there is a point in the sky too. */
export function findPointAnywhere(view: ModelView, at: ViewPoint, aids: DrawingAids): DataPoint {
  const found = findPoint(view, at, aids);
  if (found) return found;
  const point = view.pointAt(at);
  return { point: aids.locks.has('grid') ? nearestOnGrid(point, view.scene.model.extent) : point };
}

/** The point to which a place in the viewport snaps, or null. An element's centre attracts from all of the element. */
export function findSnap(view: ModelView, at: ViewPoint, snaps: ReadonlySet<SnapName>): DataPoint | null {
  const faces = PROBES.flatMap(({ x, y }) => view.pickSurface({ x: at.x + x, y: at.y + y }) ?? []);
  const hits = faces.map((hit) => hit.farWall ?? hit);
  const planes = view.clipPlanes();
  const edges = hits.map((hit) => edgesOf(view, hit, planes));
  for (const [snap, pointsOf] of CANDIDATES) {
    if (!snaps.has(snap)) continue;
    const candidates = hits.flatMap((hit, i) =>
      pointsOf(edges[i], hit, planes).map((point) => ({ point, element: hit.element })),
    );
    const nearest = nearestInRange(view, at, candidates);
    if (nearest) return nearest;
  }
  const box = snaps.has('center') && hits.length > 0 && view.scene.model.boxOf([hits[0].element]);
  return box && isKept(centreOf(box), planes) ? { point: centreOf(box), element: hits[0].element } : null;
}

/** The point of the model under a place in the viewport, or a point in empty space. */
export function findSurface(view: ModelView, at: ViewPoint): DataPoint {
  const hit = view.pickSurface(at);
  return hit ? { point: hit.point, element: hit.element } : { point: view.pointAt(at) };
}

function nearestInRange(view: ModelView, at: ViewPoint, candidates: DataPoint[]): DataPoint | null {
  let nearest: DataPoint | null = null;
  let range = SNAP_RANGE;
  for (const candidate of candidates) {
    const place = view.project(candidate.point);
    if (!place || viewDistance(at, place) >= range) continue;
    range = viewDistance(at, place);
    nearest = candidate;
  }
  return nearest;
}

function edgesOf({ scene }: ModelView, hit: Hit, planes: readonly ClipPlane[]): Edge[] {
  return scene.picker
    .edgesAt(hit)
    .map((edge) => clipSegment(edge, planes))
    .filter((edge) => edge !== null);
}

function nearestOnEdge([a, b]: Edge, point: Point): Point {
  const edge = subtract(b, a);
  return between(a, b, Math.max(0, Math.min(1, dot(subtract(point, a), edge) / dot(edge, edge))));
}
