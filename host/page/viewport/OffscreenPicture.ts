import {
  BufferAttribute,
  BufferGeometry,
  Mesh,
  NoBlending,
  OrthographicCamera,
  ShaderMaterial,
  Vector2,
  type WebGLRenderer,
  WebGLRenderTarget,
} from 'three';
import { finished } from './finished';

const SAMPLES = 4;
/** One triangle that covers the canvas. */
const CORNERS = new Float32Array([-1, -1, 0, 3, -1, 0, -1, 3, 0]);

const VERTEX = /* glsl */ `
  void main() {
    gl_Position = vec4(position, 1.0);
  }
`;
const FRAGMENT = /* glsl */ `
  uniform sampler2D picture;

  void main() {
    gl_FragColor = texelFetch(picture, ivec2(gl_FragCoord.xy), 0);
  }
`;

/**
 * A picture that is drawn out of sight, and copied to the canvas once it is ready. Without a graphics card, the browser holds
 * the page up until it has drawn what is on a canvas.
 */
export class OffscreenPicture {
  readonly #renderer: WebGLRenderer;
  readonly #target = new WebGLRenderTarget(1, 1, { samples: SAMPLES, resolveDepthBuffer: false });
  readonly #copy: Mesh<BufferGeometry, ShaderMaterial>;
  /** Counts the pictures, because only the newest one may be shown. */
  #number = 0;

  constructor(renderer: WebGLRenderer) {
    this.#renderer = renderer;
    const geometry = new BufferGeometry().setAttribute('position', new BufferAttribute(CORNERS, 3));
    const uniforms = { picture: { value: this.#target.texture } };
    const looks = { depthTest: false, depthWrite: false, blending: NoBlending };
    this.#copy = new Mesh(
      geometry,
      new ShaderMaterial({ vertexShader: VERTEX, fragmentShader: FRAGMENT, uniforms, ...looks }),
    );
    this.#copy.frustumCulled = false;
  }

  /**
   * Draws one piece after the other, so that something newer never waits for more than one. Resolves when the picture is
   * drawn or no longer wanted, to whether it is wanted.
   */
  async draw(pieces: (() => void)[]): Promise<boolean> {
    const number = ++this.#number;
    const { x: width, y: height } = this.#renderer.getDrawingBufferSize(new Vector2());
    this.#target.setSize(width, height);
    for (const drawPiece of pieces) {
      this.#renderer.setRenderTarget(this.#target);
      try {
        drawPiece();
      } finally {
        this.#renderer.setRenderTarget(null);
      }
      await finished(this.#renderer);
      if (number !== this.#number) return false;
    }
    return true;
  }

  show(): void {
    this.#renderer.render(this.#copy, new OrthographicCamera());
  }

  /** Call this when the canvas shows something newer. */
  cancel(): void {
    this.#number++;
  }

  dispose(): void {
    this.cancel();
    this.#target.dispose();
    this.#copy.geometry.dispose();
    this.#copy.material.dispose();
  }
}
