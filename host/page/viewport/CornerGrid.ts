import { Vector2 } from 'three';

/** SwiftShader's steps within a pixel. */
const STEPS = 16;

/**
 * The grid to which the shaders round the corners of triangles if the browser draws without a graphics card.
 *
 * SwiftShader rounds them by itself, but cuts the triangles off at the picture's rim with their exact corners. A sliver
 * that the rounding flattens to a line, and that leaves the picture, then gets pixels without a valid depth. They show as
 * specks on the wall or roof that hides it.
 */
export class CornerGrid {
  /** How many steps lead from the middle of the picture to its sides. */
  readonly steps = new Vector2(STEPS / 2, STEPS / 2);

  /** Returns null for a graphics card, which needs no such help. */
  static for(gl: WebGLRenderingContext | WebGL2RenderingContext): CornerGrid | null {
    const info = gl.getExtension('WEBGL_debug_renderer_info');
    const name: unknown = info && gl.getParameter(info.UNMASKED_RENDERER_WEBGL);
    return /swiftshader/i.test(String(name)) ? new CornerGrid() : null;
  }

  resize(width: number, height: number): void {
    this.steps.set(width, height).multiplyScalar(STEPS / 2);
  }
}
