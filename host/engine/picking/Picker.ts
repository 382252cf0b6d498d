import { edgesOf } from '../model/geometry/edges';
import { along, cross, dot, normalize, scale, subtract } from '../model/geometry/vectors';
import type { Box, Geometry, Point, Shape } from '../model/types';
import { BoxTree } from './BoxTree';
import { Placement } from './Placement';
import { hitTriangle, type Ray } from './ray';

/** A shape with more triangles than this gets a hierarchy of its own when a ray first reaches it. */
const MOST_TRIANGLES_WITHOUT_TREE = 512;

/** A triangle, numbered within the shape of its part. */
interface Candidate {
  element: number;
  part: number;
  triangle: number;
}

export interface Hit extends Candidate {
  point: Point;
  /** The unit normal of the side that the ray came from. */
  normal: Point;
  /** The corners of the triangle that was hit, for snapping. The face of a cut has none. */
  corners: Point[];
  /** Whether the ray met the triangle from within the solid. */
  isFromInside: boolean;
  /** For the face of a cut: the solid's far wall. Its edges show, and it covers only what is farther than that. */
  farWall?: Hit;
}

/** Answers spatial queries about the elements of one model. The hierarchies are built on first use. */
export class Picker {
  readonly #geometry: Geometry;
  readonly #triangleTrees = new Map<Shape, BoxTree>();

  constructor(geometry: Geometry) {
    this.#geometry = geometry;
  }

  /** The nearest point at which the ray meets an accepted element. */
  cast(ray: Ray, accepts: (element: number) => boolean = () => true): Hit | null {
    const { firstParts } = this.#geometry;
    const shortened = { ...ray };
    let nearest: Candidate | null = null;
    this.#elements().cast(shortened, (element) => {
      if (!accepts(element)) return;
      for (let part = firstParts[element]; part < firstParts[element + 1]; part++) {
        const triangle = this.#castAtPart(shortened, part);
        if (triangle >= 0) nearest = { element, part, triangle };
      }
    });
    return nearest && this.#describe(nearest, shortened);
  }

  /** The elements whose boxes touch or overlap the given one. */
  elementsNear(box: Box): number[] {
    return this.#elements().overlapping(box);
  }

  /** The middle one of the element's three sizes. */
  thicknessOf(element: number): number {
    const { boxes } = this.#geometry;
    const sizes = [0, 1, 2].map((axis) => boxes[element * 6 + 3 + axis] - boxes[element * 6 + axis]);
    return sizes.sort((a, b) => a - b)[1];
  }

  /** The opacity of the part's own material, from 0 to 1. */
  opacityOf({ part }: Hit): number {
    return (this.#geometry.partColors[part] & 0xff) / 0xff;
  }

  /** The sides of a triangle that are edges of its shape, and not just lines within a flat or a round face. */
  edgesAt({ part, triangle, corners }: Hit): [Point, Point][] {
    const { sharpSides } = edgesOf(this.#shapeOf(part));
    return corners.flatMap((corner, side): [Point, Point][] =>
      sharpSides[triangle * 3 + side] ? [[corner, corners[(side + 1) % 3]]] : [],
    );
  }

  #elements(): BoxTree {
    return BoxTree.of(this.#geometry.boxes);
  }

  /** Shortens the ray to the part's nearest triangle and returns that triangle, or returns -1. */
  #castAtPart(ray: Ray, part: number): number {
    const shape = this.#shapeOf(part);
    const local = new Placement(this.#geometry, part).rayToShape(ray);
    let nearest = -1;
    const test = (triangle: number) => {
      const distance = hitTriangle(local, shape, triangle);
      if (distance === Infinity) return;
      local.far = distance;
      nearest = triangle;
    };
    const count = shape.indices.length / 3;
    if (count > MOST_TRIANGLES_WITHOUT_TREE) this.#trianglesOf(shape).cast(local, test);
    else for (let triangle = 0; triangle < count; triangle++) test(triangle);
    ray.far = local.far;
    return nearest;
  }

  #trianglesOf(shape: Shape): BoxTree {
    const tree = this.#triangleTrees.get(shape) ?? new BoxTree(triangleBoxes(shape));
    this.#triangleTrees.set(shape, tree);
    return tree;
  }

  #shapeOf(part: number): Shape {
    return this.#geometry.shapes[this.#geometry.partShapes[part]];
  }

  #describe({ element, part, triangle }: Candidate, ray: Ray): Hit {
    const { positions, indices } = this.#shapeOf(part);
    const placement = new Placement(this.#geometry, part);
    const corners = [...indices.subarray(triangle * 3, triangle * 3 + 3)].map((vertex) =>
      placement.toWorld([positions[vertex * 3], positions[vertex * 3 + 1], positions[vertex * 3 + 2]]),
    );
    const [a, b, c] = corners;
    const normal = normalize(cross(subtract(b, a), subtract(c, a)));
    const point = along(ray.origin, ray.direction, ray.far);
    const isFromBehind = dot(normal, ray.direction) > 0;
    const isFromInside = isFromBehind !== placement.isMirrored;
    const facing = isFromBehind ? scale(normal, -1) : normal;
    return { element, part, triangle, point, corners, isFromInside, normal: facing };
  }
}

function triangleBoxes({ positions, indices }: Shape): Float32Array {
  const boxes = new Float32Array(indices.length * 2);
  for (let i = 0; i < indices.length; i += 3) {
    for (let axis = 0; axis < 3; axis++) {
      const a = positions[indices[i] * 3 + axis];
      const b = positions[indices[i + 1] * 3 + axis];
      const c = positions[indices[i + 2] * 3 + axis];
      boxes[i * 2 + axis] = Math.min(a, b, c);
      boxes[i * 2 + 3 + axis] = Math.max(a, b, c);
    }
  }
  return boxes;
}
