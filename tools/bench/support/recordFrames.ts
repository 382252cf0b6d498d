/** A picture that three.js has drawn: when, and with which camera. */
export interface RecordedFrame {
  time: number;
  view: number[];
  projection: number[];
  /** How many indices were drawn as lines. A sketch has none. */
  lineCount: number;
}

/**
 * Runs in a page before its scripts. From then on `recordedFrames` has an entry for each frame of the browser in which
 * three.js has drawn something.
 */
export function recordFrames(): void {
  const frames: RecordedFrame[] = [];
  const names = new WeakMap<WebGLUniformLocation, string>();
  const matrices = new Map<string, number[]>();
  const context = WebGL2RenderingContext.prototype;
  const { getUniformLocation, uniformMatrix4fv, drawElements } = context;
  context.getUniformLocation = function (program, name) {
    const location = getUniformLocation.call(this, program, name);
    if (location) names.set(location, name);
    return location;
  };
  context.uniformMatrix4fv = function (...args: unknown[]) {
    const name = names.get(args[0] as WebGLUniformLocation);
    if (name) matrices.set(name, [...(args[2] as Float32Array)]);
    return Reflect.apply(uniformMatrix4fv, this, args);
  };
  context.drawElements = function (...args) {
    drawElements.apply(this, args);
    const [mode, count] = args;
    const time = document.timeline.currentTime as number;
    if (frames.at(-1)?.time !== time) {
      frames.push({
        time,
        view: matrices.get('viewMatrix')!,
        projection: matrices.get('projectionMatrix')!,
        lineCount: 0,
      });
    }
    if (mode === this.LINES) frames.at(-1)!.lineCount += count;
  };
  Object.assign(globalThis, { recordedFrames: frames });
}
