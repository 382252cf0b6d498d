import { Box3, BufferAttribute, BufferGeometry, DoubleSide, Matrix4, Ray, Triangle, Vector3 } from 'three';
import { MeshBVH } from 'three-mesh-bvh';
import type { Geometry, Shape } from '../../model/types';

/** In metres. A surface that is nearer to another than this is the same, apart from rounding. */
const LEAST_THICKNESS = 0.00005;

/** A triangle in world coordinates. */
export interface Facet {
  triangle: Triangle;
  box: Box3;
}

type Edge = [from: Vector3, to: Vector3];

const trees = new WeakMap<Shape, MeshBVH>();
const borders = new WeakMap<Shape, Edge[]>();

/** One part of an element. Parts that share a shape share its tree, because queries are moved into the shape's space. */
export class PlacedMesh {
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
    this.box = this.#tree.geometry.boundingBox!.clone().applyMatrix4(this.#toWorld);
  }

  /** The edges at which an open surface ends. */
  get border(): Edge[] {
    if (!borders.has(this.#shape)) borders.set(this.#shape, borderOf(this.#shape));
    return borders.get(this.#shape)!.map((edge) => edge.map((end) => end.clone().applyMatrix4(this.#toWorld)) as Edge);
  }

  /** Adds the triangles whose boxes meet a region to a list. */
  collectFacets(region: Box3, facets: Facet[]): void {
    const regionInShape = region.clone().applyMatrix4(this.#toShape);
    const place = (corner: Vector3) => corner.clone().applyMatrix4(this.#toWorld);
    this.#tree.shapecast({
      intersectsBounds: (bounds) => bounds.intersectsBox(regionInShape),
      intersectsTriangle: ({ a, b, c }) => {
        const triangle = new Triangle(place(a), place(b), place(c));
        const box = new Box3().setFromPoints([triangle.a, triangle.b, triangle.c]);
        if (box.intersectsBox(region)) facets.push({ triangle, box });
      },
    });
  }

  /** How far a point is from the surface, but at most `limit`. Any distance up to `enough` ends the search. */
  distanceTo(point: Vector3, limit: number, enough: number): number {
    const [inShape, nearest, triangle, region] = [point.clone(), new Vector3(), new Triangle(), new Box3()];
    inShape.applyMatrix4(this.#toShape);
    let least = limit;
    const narrow = () => region.set(point, point).expandByScalar(least).applyMatrix4(this.#toShape);
    narrow();
    this.#tree.shapecast({
      boundsTraverseOrder: (bounds) => bounds.distanceToPoint(inShape),
      intersectsBounds: (bounds) => bounds.intersectsBox(region),
      intersectsTriangle: ({ a, b, c }) => {
        triangle.set(a, b, c);
        for (const corner of [triangle.a, triangle.b, triangle.c]) corner.applyMatrix4(this.#toWorld);
        const distance = triangle.closestPointToPoint(point, nearest).distanceTo(point);
        // A triangle without area can give NaN, which this comparison skips.
        if (!(distance < least)) return false;
        least = distance;
        narrow();
        return least <= enough;
      },
    });
    return least;
  }

  /** How much of a line that starts on the surface lies before the next surface. Without one, 1. */
  shareBefore(from: Vector3, to: Vector3): number {
    const [start, end] = [from, to].map((point) => point.clone().applyMatrix4(this.#toShape));
    const length = start.distanceTo(end);
    const ray = new Ray(start, end.sub(start).normalize());
    const nearest = (length * LEAST_THICKNESS) / from.distanceTo(to);
    const hit = this.#tree.raycastFirst(ray, DoubleSide, nearest, length);
    return hit ? hit.distance / length : 1;
  }

  /** How often a ray crosses the surface. */
  countCrossings(ray: Ray): number {
    const hits = this.#tree.raycast(ray.clone().applyMatrix4(this.#toShape), DoubleSide);
    const places = new Set(hits.map(({ distance }) => Math.fround(distance)));
    // A double-sided mesh holds every triangle twice, once for each side.
    return hits.length === 2 * places.size ? places.size : hits.length;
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

/** The edges with an odd number of triangles. Corners at one place count as one, because shapes repeat them for each face. */
function borderOf({ positions, indices }: Shape): Edge[] {
  const corners = new Map<string, number>();
  const cornerAt = (index: number) => {
    const place = String(positions.subarray(index * 3, index * 3 + 3));
    if (!corners.has(place)) corners.set(place, index);
    return corners.get(place)!;
  };
  const edges = new Map<number, Edge>();
  const pointAt = (index: number) => new Vector3().fromArray(positions, index * 3);
  for (let i = 0; i < indices.length; i += 3) {
    const triangle = [0, 1, 2].map((side) => cornerAt(indices[i + side]));
    triangle.forEach((from, side) => {
      const to = triangle[(side + 1) % 3];
      const edge = Math.min(from, to) * positions.length + Math.max(from, to);
      if (!edges.delete(edge)) edges.set(edge, [pointAt(from), pointAt(to)]);
    });
  }
  return [...edges.values()];
}
