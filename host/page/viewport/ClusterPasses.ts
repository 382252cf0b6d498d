import { type BufferGeometry, Group, Mesh, type ShaderMaterial, Sphere, Vector3 } from 'three';
import { centreOf, diagonalOf } from '../../engine/view/camera';
import type { Cluster } from './MergedGeometry';

/** Draws some parts of each cluster, one cluster after the other, without those that are out of view. */
export class ClusterPasses {
  readonly root = new Group();
  readonly #meshes: [cluster: Cluster, mesh: Mesh][];
  readonly #indexOf: (place: number) => number;

  /** `indexOf` tells where the triangles of a part begin. */
  constructor(
    clusters: readonly Cluster[],
    createGeometry: () => BufferGeometry,
    indexOf: (place: number) => number,
    readonly material: ShaderMaterial,
  ) {
    this.#indexOf = indexOf;
    this.#meshes = clusters.flatMap((cluster) => {
      if (!cluster.box || cluster.start === cluster.end) return [];
      const geometry = createGeometry();
      geometry.boundingSphere = new Sphere(new Vector3(...centreOf(cluster.box)), diagonalOf(cluster.box) / 2);
      const mesh = new Mesh(geometry, material);
      mesh.matrixAutoUpdate = false;
      this.root.add(mesh);
      return [[cluster, mesh]];
    });
  }

  /** Draws the parts between two places of each cluster. */
  show(rangeOf: (cluster: Cluster) => [start: number, end: number]): void {
    for (const [cluster, mesh] of this.#meshes) {
      const [start, end] = rangeOf(cluster).map(this.#indexOf);
      mesh.visible = start < end;
      mesh.geometry.setDrawRange(start, end - start);
    }
  }

  dispose(): void {
    for (const [, { geometry }] of this.#meshes) geometry.dispose();
    this.material.dispose();
  }
}
