import {
  AmbientLight,
  BufferAttribute,
  BufferGeometry,
  DirectionalLight,
  InterleavedBuffer,
  InterleavedBufferAttribute,
  Mesh,
  MeshLambertMaterial,
  PerspectiveCamera,
  Scene,
  WebGLRenderer,
} from 'three';
import { OpenModel } from '../../../host/engine/model/OpenModel';
import { buildSample } from '../../../host/engine/samples/buildSample';
import type { SampleId } from '../../../host/engine/samples/catalog';
import { MergedGeometry } from '../../../host/page/viewport/MergedGeometry';
import type { RecordedFrame } from '../support/recordFrames';

// Draws a sample in the plain way of three.js, with the cameras that the app has used. The address names the sample and
// the size of the picture.
const parameters = new URLSearchParams(location.search);
const { geometry } = await OpenModel.read(await buildSample(parameters.get('sample') as SampleId).write());
const merged = MergedGeometry.of(geometry);
const renderer = new WebGLRenderer({ alpha: true, antialias: true });
renderer.setSize(Number(parameters.get('width')), Number(parameters.get('height')));
document.body.append(renderer.domElement);

const scene = new Scene();
const light = new DirectionalLight();
light.position.set(1, -2, 3);
scene.add(light, new AmbientLight());
const opaqueCount = merged.opaqueIndexCount;
addMesh(merged.triangles.subarray(0, opaqueCount), new MeshLambertMaterial({ vertexColors: true }));
addMesh(merged.triangles.subarray(opaqueCount), new MeshLambertMaterial({ vertexColors: true, transparent: true }));

const camera = new PerspectiveCamera();

function addMesh(triangles: Uint32Array, material: MeshLambertMaterial): void {
  const shape = new BufferGeometry();
  shape.setAttribute('position', new BufferAttribute(merged.positions, 3));
  const normals = new InterleavedBuffer(merged.normals, 4);
  shape.setAttribute('normal', new InterleavedBufferAttribute(normals, 3, 0, true));
  shape.setAttribute('color', new BufferAttribute(merged.colors, 4, true));
  shape.setIndex(new BufferAttribute(triangles, 1));
  scene.add(new Mesh(shape, material));
}

/** Draws one of the recorded frames in each frame of the browser. */
async function replay(frames: RecordedFrame[]): Promise<void> {
  for (const { view, projection } of frames) {
    await new Promise(requestAnimationFrame);
    camera.matrix.fromArray(view).invert().decompose(camera.position, camera.quaternion, camera.scale);
    camera.projectionMatrix.fromArray(projection);
    camera.projectionMatrixInverse.copy(camera.projectionMatrix).invert();
    renderer.render(scene, camera);
  }
  // The next frame begins when this one has been drawn.
  await new Promise(requestAnimationFrame);
}
Object.assign(globalThis, { replay });
