import type { WebGLRenderer } from 'three';

/** In milliseconds. A browser tells only between two tasks of the page whether the card is ready. */
const TIME_BETWEEN_CHECKS = 5;

/** Resolves when the graphics card has done all that it has been told. */
export async function finished(renderer: WebGLRenderer): Promise<void> {
  const gl = renderer.getContext() as WebGL2RenderingContext;
  const end = gl.fenceSync(gl.SYNC_GPU_COMMANDS_COMPLETE, 0);
  gl.flush();
  do await new Promise((resolve) => setTimeout(resolve, TIME_BETWEEN_CHECKS));
  while (end && !gl.isContextLost() && gl.getSyncParameter(end, gl.SYNC_STATUS) !== gl.SIGNALED);
  gl.deleteSync(end);
}
