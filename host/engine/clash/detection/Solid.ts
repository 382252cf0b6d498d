import { Box3, BufferAttribute, BufferGeometry, DoubleSide, Matrix4, Ray, Triangle, Vector3 } from 'three';
import { MeshBVH } from 'three-mesh-bvh';
import type { Geometry, Shape } from '../../model/types';

/** They are oblique so that rays miss edges, and far apart so that an open surface is not taken for a solid. */
const PROBE_DIRECTIONS = [
  new Vector3(0.8137, 0.3121, 0.4903).normalize(),
  new Vector3(-0.6971, 0.6323, -0.3379).normalize(),
  new Vector3(-0.1789, -0.9137, -0.3647).normalize(),
];

/** A triangle in world coordinates. */
export interface Facet {
  triangle: Triangle;
  box: Box3;
}

const trees = new WeakMap<Shape, MeshBVH>();

/** One part of an element. Parts that share a shape share its tree, because queries are moved into the shape's space. */
export class Solid {
  /** May be larger than the part. */
  readonly box: Box3;
  readonly #shape: Shape;
  readonly #toWorld: Matrix4;
  readonly #toShape: Matrix4;

  constructor({ shapes, partShapes, partMatrices }: Geometry, part: number) {
    this.#shape = shapes[partShapes[part]];
    this.#toWorld = new Matrix4().fromArray(partMatrices, part * 16);
    if (this.#toWorld.determinant() === 0) {
      // A matrix that flattens the shape cannot be inverted, so this part gets a shape of its own.
      const corners = new BufferAttribute(this.#shape.positions.slice(), 3).applyMatrix4(this.#toWorld);
      this.#shape = { ...this.#shape, positions: corners.array as Float32Array };
      this.#toWorld.identity();
    }
    this.#toShape = this.#toWorld.clone().invert();
    this.box = this.#shapeBox.clone().applyMatrix4(this.#toWorld);
  }

  /** The triangles whose boxes come within `reach` of a box. */
  facetsNear(near: Box3, reach = 0): Facet[] {
    const region = near.clone().expandByScalar(reach);
    const regionInShape = region.clone().applyMatrix4(this.#toShape);
    const facets: Facet[] = [];
    this.#tree.shapecast({
      intersectsBounds: (bounds) => bounds.intersectsBox(regionInShape),
      intersectsTriangle: ({ a, b, c }) => {
        const corners = [a, b, c].map((corner) => corner.clone().applyMatrix4(this.#toWorld));
        const box = new Box3().setFromPoints(corners);
        if (box.intersectsBox(region)) facets.push({ triangle: new Triangle(...corners), box });
      },
    });
    return facets;
  }

  /** How far inside the solid a point lies, but at most `limit`. A point outside gives -Infinity. */
  depthOf(point: Vector3, limit: number): number {
    if (!this.#contains(point)) return -Infinity;
    const [inShape, nearest, triangle, region] = [point.clone(), new Vector3(), new Triangle(), new Box3()];
    inShape.applyMatrix4(this.#toShape);
    let depth = limit;
    const narrow = () => region.set(point, point).expandByScalar(depth).applyMatrix4(this.#toShape);
    narrow();
    this.#tree.shapecast({
      boundsTraverseOrder: (bounds) => bounds.distanceToPoint(inShape),
      intersectsBounds: (bounds) => bounds.intersectsBox(region),
      intersectsTriangle: ({ a, b, c }) => {
        triangle.set(a, b, c);
        for (const corner of [triangle.a, triangle.b, triangle.c]) corner.applyMatrix4(this.#toWorld);
        const distance = triangle.closestPointToPoint(point, nearest).distanceTo(point);
        // A triangle without area can give NaN, which this comparison skips.
        if (!(distance < depth)) return;
        depth = distance;
        narrow();
      },
    });
    return depth;
  }

  #contains(point: Vector3): boolean {
    const origin = point.clone().applyMatrix4(this.#toShape);
    if (!this.#shapeBox.containsPoint(origin)) return false;
    return PROBE_DIRECTIONS.every((direction) => this.#countCrossings(new Ray(origin, direction)) % 2);
  }

  #countCrossings(ray: Ray): number {
    const hits = this.#tree.raycast(ray, DoubleSide);
    const places = new Set(hits.map(({ distance }) => Math.fround(distance)));
    // A double-sided mesh holds every triangle twice, once for each side.
    return hits.length === 2 * places.size ? places.size : hits.length;
  }

  get #shapeBox(): Box3 {
    return this.#tree.geometry.boundingBox!;
  }

  get #tree(): MeshBVH {
    if (!trees.has(this.#shape)) trees.set(this.#shape, buildTree(this.#shape));
    return trees.get(this.#shape)!;
  }
}

function buildTree({ positions, indices }: Shape): MeshBVH {
  const geometry = new BufferGeometry();
  geometry.setAttribute('position', new BufferAttribute(positions, 3));
  // Building the tree reorders the triangles.
  geometry.setIndex(new BufferAttribute(indices.slice(), 1));
  return new MeshBVH(geometry);
}
