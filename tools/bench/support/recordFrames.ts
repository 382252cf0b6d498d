/** A picture that three.js has drawn: when, and with which camera. */
export interface RecordedFrame {
  time: number;
  /** When its drawing began, if that was out of sight. Otherwise the same. */
  begun: number;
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
  const { getUniformLocation, uniformMatrix4fv, clear, drawElements, drawArrays } = context;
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
  const record = ({ canvas }: WebGL2RenderingContext, lineCount: number, begun?: number) => {
    // The app tries its shaders on a canvas that is not shown yet.
    if (!(canvas as HTMLCanvasElement).isConnected) return;
    const time = document.timeline.currentTime as number;
    if (frames.at(-1)?.time !== time) {
      const [view, projection] = ['viewMatrix', 'projectionMatrix'].map((name) => matrices.get(name)!);
      frames.push({ time, begun: begun ?? time, view, projection, lineCount: 0 });
    }
    frames.at(-1)!.lineCount += lineCount;
  };
  let hiddenLineCount = 0;
  let hiddenTime = 0;
  // A picture out of sight begins with this, and is drawn in pieces.
  context.clear = function (mask) {
    clear.call(this, mask);
    if (!this.getParameter(this.FRAMEBUFFER_BINDING)) return;
    hiddenLineCount = 0;
    hiddenTime = document.timeline.currentTime as number;
  };
  context.drawElements = function (...args) {
    drawElements.apply(this, args);
    const lineCount = args[0] === this.LINES ? args[1] : 0;
    if (this.getParameter(this.FRAMEBUFFER_BINDING)) hiddenLineCount += lineCount;
    else record(this, lineCount);
  };
  // The app uses it only to show a picture that it has drawn out of sight.
  context.drawArrays = function (...args) {
    drawArrays.apply(this, args);
    record(this, hiddenLineCount, hiddenTime);
    hiddenLineCount = 0;
  };
  Object.assign(globalThis, { recordedFrames: frames });
}
