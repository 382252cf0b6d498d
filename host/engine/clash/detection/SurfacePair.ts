import { BufferAttribute, BufferGeometry, Matrix4, Triangle, Vector3 } from 'three';
import { MeshBVH } from 'three-mesh-bvh';
import type { Facet } from './PlacedMesh';

/** In square metres. */
const LEAST_AREA = 1e-10;

type Visit = (our: Triangle, their: Triangle, ourNumber: number, theirNumber: number) => boolean;

/** Finds out which triangles of two surfaces meet, also after one has been moved. */
export class SurfacePair {
  readonly #origin: Vector3;
  /** Boxes around long triangles are slim only along the triangles' own axes. */
  readonly #toAxes: Matrix4;
  readonly #trees: MeshBVH[];

  /** Neither surface may be empty. */
  constructor(ours: readonly Facet[], theirs: readonly Facet[]) {
    const { a, b, c } = longestOf([...ours, ...theirs]);
    this.#origin = a;
    const along = new Vector3().subVectors(b, a).normalize();
    const across = new Vector3().subVectors(c, a).addScaledVector(along, -along.dot(new Vector3().subVectors(c, a)));
    const upwards = new Vector3().crossVectors(along, across.normalize());
    this.#toAxes = new Matrix4().makeBasis(along, across, upwards).setPosition(a).invert();
    this.#trees = [ours, theirs].map((facets) => this.#buildTree(facets));
  }

  /**
   * Calls `visit` with triangles that may meet after ours have been moved, until it returns true. They are turned together,
   * and exist only during the call. Their numbers are those in the surfaces.
   */
  visit(shift: Vector3, visit: Visit): void {
    const { x, y, z } = this.#origin.clone().add(shift).applyMatrix4(this.#toAxes);
    this.#trees[0].bvhcast(this.#trees[1], new Matrix4().makeTranslation(-x, -y, -z), {
      intersectsTriangles: (our, their, ourNumber, theirNumber) =>
        boxesMeet(our, their) && visit(our, their, ourNumber, theirNumber),
    });
  }

  #buildTree(facets: readonly Facet[]): MeshBVH {
    const positions = new Float32Array(facets.length * 9);
    const corner = new Vector3();
    facets.forEach(({ triangle: { a, b, c } }, number) => {
      [a, b, c].forEach((each, i) => {
        corner
          .copy(each)
          .applyMatrix4(this.#toAxes)
          .toArray(positions, number * 9 + i * 3);
      });
    });
    const geometry = new BufferGeometry().setAttribute('position', new BufferAttribute(positions, 3));
    return new MeshBVH(geometry, { indirect: true });
  }
}

/** The triangle with the longest edge, which leads from `a` to `b`. One without area has no axes, and is left out. */
function longestOf(facets: readonly Facet[]): Triangle {
  const longest = new Triangle(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0));
  let squared = 0;
  for (const { triangle } of facets) {
    const { a, b, c } = triangle;
    for (const [from, to, third] of [
      [a, b, c],
      [b, c, a],
      [c, a, b],
    ]) {
      if (from.distanceToSquared(to) <= squared || triangle.getArea() < LEAST_AREA) continue;
      squared = from.distanceToSquared(to);
      longest.set(from, to, third);
    }
  }
  return longest;
}

function boxesMeet({ a, b, c }: Triangle, { a: d, b: e, c: f }: Triangle): boolean {
  return (
    Math.max(a.x, b.x, c.x) > Math.min(d.x, e.x, f.x) &&
    Math.max(d.x, e.x, f.x) > Math.min(a.x, b.x, c.x) &&
    Math.max(a.y, b.y, c.y) > Math.min(d.y, e.y, f.y) &&
    Math.max(d.y, e.y, f.y) > Math.min(a.y, b.y, c.y) &&
    Math.max(a.z, b.z, c.z) > Math.min(d.z, e.z, f.z) &&
    Math.max(d.z, e.z, f.z) > Math.min(a.z, b.z, c.z)
  );
}
