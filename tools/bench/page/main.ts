import { OpenModel } from '../../../host/engine/model/OpenModel';
import { buildSample } from '../../../host/engine/samples/buildSample';
import type { SampleId } from '../../../host/engine/samples/catalog';
import { centreOf, diagonalOf } from '../../../host/engine/view/camera';
import { MergedGeometry } from '../../../host/page/viewport/MergedGeometry';

// The address names the sample. Everything up to the button is prepared before the time runs.
const sample = new URLSearchParams(location.search).get('sample') as SampleId;
const { geometry, extent } = await OpenModel.read(await buildSample(sample).write());
const merged = MergedGeometry.of(geometry);
const button = document.body.appendChild(document.createElement('button'));
button.textContent = 'Draw';
button.onclick = draw;

/** Draws the arrays in the plain way of three.js: with one light, and without edges, shadows, sky or ground. */
async function draw(): Promise<void> {
  const three = await import('three');
  const renderer = new three.WebGLRenderer({ alpha: true, antialias: true });
  renderer.setSize(innerWidth, innerHeight);
  document.body.append(renderer.domElement);

  const shape = new three.BufferGeometry();
  shape.setAttribute('position', new three.BufferAttribute(merged.positions, 3));
  const normals = new three.InterleavedBuffer(merged.normals, 4);
  shape.setAttribute('normal', new three.InterleavedBufferAttribute(normals, 3, 0, true));
  shape.setAttribute('color', new three.BufferAttribute(merged.colors, 4, true));
  shape.setIndex(new three.BufferAttribute(merged.triangles, 1));
  const light = new three.DirectionalLight();
  light.position.set(1, -2, 3);
  const scene = new three.Scene();
  scene.add(new three.Mesh(shape, new three.MeshLambertMaterial({ vertexColors: true })), light);

  const camera = new three.PerspectiveCamera(45, innerWidth / innerHeight, 0.1, 10 * diagonalOf(extent));
  const [x, y, z] = centreOf(extent);
  camera.up.set(0, 0, 1);
  camera.position.set(x + 0.6 * diagonalOf(extent), y - 0.6 * diagonalOf(extent), z + 0.4 * diagonalOf(extent));
  camera.lookAt(x, y, z);
  renderer.render(scene, camera);
}
