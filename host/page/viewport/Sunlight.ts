import {
  DepthTexture,
  LessEqualCompare,
  LinearFilter,
  Matrix4,
  type Object3D,
  OrthographicCamera,
  Vector3,
  type WebGLRenderer,
  WebGLRenderTarget,
} from 'three';
import type { Box } from '../../engine/model/types';
import { centreOf, diagonalOf } from '../../engine/view/camera';

/** Towards the sun. Top, front and side of a box each get a different amount of light. */
const DIRECTION = new Vector3(0.25, -0.55, 0.8).normalize();
const MAP_SIZE = 2048;

/** The sun and its shadow map. The map is drawn only when the shadows have changed, not for each frame. */
export class Sunlight {
  readonly uniforms;
  readonly #camera: OrthographicCamera;
  readonly #map: WebGLRenderTarget;

  constructor(extent: Box) {
    const radius = diagonalOf(extent) / 2;
    const centre = new Vector3(...centreOf(extent));
    const camera = new OrthographicCamera(-radius, radius, radius, -radius, 0, 2 * radius);
    camera.up.set(0, 0, 1);
    camera.position.copy(centre).addScaledVector(DIRECTION, radius);
    camera.lookAt(centre);
    camera.updateMatrixWorld();
    const depthTexture = new DepthTexture(MAP_SIZE, MAP_SIZE);
    depthTexture.compareFunction = LessEqualCompare;
    depthTexture.minFilter = LinearFilter;
    depthTexture.magFilter = LinearFilter;
    this.#camera = camera;
    this.#map = new WebGLRenderTarget(MAP_SIZE, MAP_SIZE, { depthTexture });
    this.uniforms = {
      sun: { value: DIRECTION },
      shadowMap: { value: depthTexture },
      shadowMatrix: { value: new Matrix4().multiplyMatrices(camera.projectionMatrix, camera.matrixWorldInverse) },
      shadowTexel: { value: (2 * radius) / MAP_SIZE },
    };
  }

  castShadows(renderer: WebGLRenderer, casters: Object3D): void {
    renderer.setRenderTarget(this.#map);
    renderer.render(casters, this.#camera);
    renderer.setRenderTarget(null);
  }

  dispose(): void {
    this.#map.dispose();
  }
}
