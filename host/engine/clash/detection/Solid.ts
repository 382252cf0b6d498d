import { type Box3, Ray, Vector3 } from 'three';
import { boxAroundAll } from './overlaps';
import type { Facet, PlacedMesh } from './PlacedMesh';

/** They are oblique so that rays miss edges, and far apart so that an open surface is not taken for a solid. */
const PROBE_DIRECTIONS = [
  new Vector3(0.8137, 0.3121, 0.4903).normalize(),
  new Vector3(-0.6971, 0.6323, -0.3379).normalize(),
  new Vector3(-0.1789, -0.9137, -0.3647).normalize(),
];

/** In metres. Corners of two parts that lie at one place can differ by their rounding. */
const CORNER_GRID = 0.01;

/**
 * The solids that an element consists of. Parts that overlap would hide what is inside both, so each is a solid of its own.
 * The faces of one solid are parts too if their colours differ, and have an inside only together.
 */
export function solidsOf(parts: readonly PlacedMesh[]): Solid[] {
  const sheets = new Set(parts.length > 1 ? parts.filter(({ border }) => border.length > 0) : []);
  if (sheets.size === 0 || !closeTogether(sheets)) return parts.map((part) => new Solid([part]));
  const others = parts.filter((part) => !sheets.has(part));
  return [new Solid([...sheets]), ...others.map((part) => new Solid([part]))];
}

/** Whether each edge at which a sheet ends is that of another one too. */
function closeTogether(sheets: Iterable<PlacedMesh>): boolean {
  const single = new Set<string>();
  for (const ends of [...sheets].flatMap(({ border }) => border)) {
    const places = ends.map((end) => String(end.toArray().map((value) => Math.round(value / CORNER_GRID))));
    const edge = places.sort().join();
    if (places[0] !== places[1] && !single.delete(edge)) single.add(edge);
  }
  return single.size === 0;
}

/** A part of an element, or those of its parts that have an inside only together. */
export class Solid {
  /** May be larger than the solid. */
  readonly box: Box3;

  constructor(private readonly meshes: readonly PlacedMesh[]) {
    this.box = boxAroundAll(meshes);
  }

  /** The triangles whose boxes come within `reach` of a box. */
  facetsNear(near: Box3, reach = 0): Facet[] {
    const region = near.clone().expandByScalar(reach);
    const facets: Facet[] = [];
    for (const mesh of this.meshes) mesh.collectFacets(region, facets);
    return facets;
  }

  /**
   * The point that lies so deep below a point of the surface, or in the middle where the solid is thinner. Files do not
   * always wind their triangles correctly, so either side of a face may be the one below.
   */
  pointBelow(surface: Vector3, normal: Vector3, depth: number): Vector3 | undefined {
    for (const reach of [-2 * depth, 2 * depth]) {
      const end = surface.clone().addScaledVector(normal, reach);
      const thickness = this.meshes.reduce((share, mesh) => Math.min(share, mesh.shareBefore(surface, end)), 1);
      const point = end.lerp(surface, 1 - thickness / 2);
      if (this.contains(point)) return point;
    }
    return undefined;
  }

  /**
   * How far inside the solid a point lies, but at most `limit`. A point outside gives -Infinity, and one that is no deeper
   * than `least` can give any figure up to that.
   */
  depthOf(point: Vector3, limit: number, least = 0): number {
    if (!this.contains(point)) return -Infinity;
    return this.meshes.reduce((depth, mesh) => (depth > least ? mesh.distanceTo(point, depth, least) : depth), limit);
  }

  contains(point: Vector3): boolean {
    if (!this.box.containsPoint(point)) return false;
    return PROBE_DIRECTIONS.every((direction) => {
      const ray = new Ray(point, direction);
      return this.meshes.reduce((sum, mesh) => sum + mesh.countCrossings(ray), 0) % 2;
    });
  }
}
