/*
 * Makes one mesh for each cluster that has something to draw. They share the vertices, the
 * triangles and one material, and differ in their draw range and in the sphere by which three.js
 * leaves them out.
 */
import { type BufferAttribute, type BufferGeometry, Group, Mesh, type ShaderMaterial, Sphere, Vector3 } from 'three';
import { centreOf, diagonalOf } from '../../engine/view/camera';
import type { Cluster } from './MergedGeometry';
import { createGeometry } from './passes';

/** Draws the solids cluster by cluster, without those that are out of view. */
export class SolidPasses {
  readonly root = new Group();
  readonly #meshes: Mesh[];

  constructor(
    clusters: Cluster[],
    attributes: BufferGeometry['attributes'],
    triangles: BufferAttribute,
    readonly material: ShaderMaterial,
  ) {
    this.#meshes = clusters.flatMap(({ start, count, box }) => {
      if (!box || count === 0) return [];
      const geometry = createGeometry(attributes, triangles);
      geometry.setDrawRange(start, count);
      // Otherwise three.js would compute the sphere from all the shared vertices, and no cluster
      // could be left out alone.
      geometry.boundingSphere = new Sphere(new Vector3(...centreOf(box)), diagonalOf(box) / 2);
      return new Mesh(geometry, material);
    });
    // Without an argument, `add` would log an error.
    if (this.#meshes.length > 0) this.root.add(...this.#meshes);
  }

  show(isShown: boolean): void {
    for (const mesh of this.#meshes) mesh.visible = isShown;
  }

  dispose(): void {
    for (const mesh of this.#meshes) mesh.geometry.dispose();
    this.material.dispose();
  }
}
