import {
  type BufferGeometry,
  type Camera,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  type WebGLRenderer,
  WebGLRenderTarget,
} from 'three';
import { finished } from './finished';
import { createGeometry } from './passes';

type Attributes = BufferGeometry['attributes'];

/**
 * Copies the vertices of a scene to the graphics card, one array after the other. The first picture would otherwise wait for
 * all of them, and the page with it.
 */
export async function uploadVertices(renderer: WebGLRenderer, root: Object3D, camera: Camera): Promise<void> {
  const arrays = new Set<Attributes[string]>();
  root.traverse((object) => {
    if (object instanceof Mesh)
      for (const array of Object.values<Attributes[string]>(object.geometry.attributes)) arrays.add(array);
  });
  // Changing the canvas would make the browser wait as well.
  const target = new WebGLRenderTarget();
  // three.js copies the arrays of an object before it finds that there is nothing to draw.
  const invisible = new MeshBasicMaterial({ visible: false });
  for (const array of arrays) {
    const mesh = new Mesh(createGeometry({ array }, null), invisible);
    mesh.frustumCulled = false;
    renderer.setRenderTarget(target);
    renderer.render(mesh, camera);
    renderer.setRenderTarget(null);
    await finished(renderer);
  }
  target.dispose();
}
