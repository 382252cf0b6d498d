import { type Box3, Ray, Vector3 } from 'three';
import { boxAroundAll } from './overlaps';
import type { Facet, PlacedMesh } from './PlacedMesh';

/** They are oblique so that rays miss edges, and far apart so that an open surface is not taken for a solid. */
const PROBE_DIRECTIONS = [
  new Vector3(0.8137, 0.3121, 0.4903).normalize(),
  new Vector3(-0.6971, 0.6323, -0.3379).normalize(),
  new Vector3(-0.1789, -0.9137, -0.3647).normalize(),
];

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
    return this.meshes.flatMap((mesh) => mesh.facetsIn(region));
  }

  /**
   * How far inside the solid a point lies, but at most `limit`. A point outside gives -Infinity, and one that is no deeper
   * than `least` can give any figure up to that.
   */
  depthOf(point: Vector3, limit: number, least = 0): number {
    if (!this.#contains(point)) return -Infinity;
    return this.meshes.reduce((depth, mesh) => (depth > least ? mesh.distanceTo(point, depth, least) : depth), limit);
  }

  #contains(point: Vector3): boolean {
    if (!this.box.containsPoint(point)) return false;
    return PROBE_DIRECTIONS.every((direction) => {
      const ray = new Ray(point, direction);
      return this.meshes.reduce((sum, mesh) => sum + mesh.countCrossings(ray), 0) % 2;
    });
  }
}
