import { OrthographicCamera, PerspectiveCamera, WebGLRenderer } from 'three';
import type { Clock } from '../../bridge/Clock';
import { distance } from '../../engine/model/geometry/vectors';
import type { ViewCamera } from '../../engine/model/types';
import {
  axesOf,
  centreOf,
  depthOf,
  diagonalOf,
  lensOf,
  RADIANS_PER_DEGREE,
  targetDistance,
} from '../../engine/view/camera';
import { GROUND_RADIUS } from '../../engine/view/grid';
import type { ModelView } from '../../engine/view/ModelView';
import { CornerGrid } from './CornerGrid';
import { MergedGeometry } from './MergedGeometry';
import { ModelScene } from './ModelScene';
import { type Occasion, Pace } from './Pace';

/** More pixels than this cost much and are hardly seen. */
const HIGHEST_PIXEL_RATIO = 2;
/** The largest ratio of the far plane to the near one at which the depth buffer still tells close surfaces apart. */
const DEPTH_RATIO = 4000;
/** With perspective, the far plane has almost no effect on precision. This far out it lets stray elements show. */
const FAR_PLANE_FACTOR = 100;
/** A camera whose target is this many radii away from the model looks at a stray element. */
const STRAY_RADII = 3;

/** In milliseconds. A browser tells only between two tasks of the page whether a picture is ready. */
const TIME_BETWEEN_CHECKS = 10;

/** Draws views on a canvas of its own. This module brings in three.js, so it is loaded only after the first screen shows. */
export class Renderer {
  readonly canvas = document.createElement('canvas');
  /** Set by the owner. Called when a lost context has come back. */
  redraw = () => {};
  readonly #renderer: WebGLRenderer;
  readonly #cornerGrid: CornerGrid | null;
  readonly #perspective = new PerspectiveCamera();
  readonly #parallel = new OrthographicCamera();
  #scene: ModelScene | null = null;
  /** Keeps the shaders that `warmUp` has compiled. */
  #trial: ModelScene | null = null;
  readonly #pace = new Pace();

  /** Throws if the browser has no WebGL. */
  constructor() {
    const { canvas } = this;
    // A change of the width and one of the height each take new memory on the graphics card. From here, the first is small.
    canvas.width = canvas.height = 1;
    this.#renderer = new WebGLRenderer({ canvas, alpha: true, antialias: true });
    this.#cornerGrid = CornerGrid.for(this.#renderer.getContext());
    // The scene's GPU resources are lost with the context. The next paint rebuilds them.
    canvas.addEventListener('webglcontextlost', () => this.#freeScenes());
    canvas.addEventListener('webglcontextrestored', () => {
      this.#scene?.invalidateShadows();
      this.redraw();
    });
  }

  get isLost(): boolean {
    return this.#renderer.getContext().isContextLost();
  }

  /**
   * Draws a small view, whole and as a sketch, so that the shaders of ordinary pictures are ready. The page stays alive while
   * they are compiled.
   */
  async warmUp(view: ModelView): Promise<void> {
    const trial = new ModelScene(view, this.#cornerGrid);
    const placed = this.#place(view.camera, view);
    this.#trial = trial;
    trial.update(view.camera);
    await this.#renderer.compileAsync(trial.root, placed);
    // Whole, and as sketches with and without boxes.
    for (const pixels of [null, 0, Infinity]) {
      trial.update(view.camera, pixels);
      this.#renderer.render(trial.root, placed);
    }
  }

  /** Whether `setView` will be quick. */
  isReadyFor({ scene }: ModelView): boolean {
    return MergedGeometry.isReady(scene.model.geometry);
  }

  /** Does the long part of the work for a view, in slices. */
  prepare({ scene }: ModelView, clock: Clock): Promise<void> {
    return MergedGeometry.prepare(scene.model.geometry, clock);
  }

  /** Builds what is needed to draw a view, and frees what the former one needed. */
  setView(view: ModelView | null): void {
    if (view === (this.#scene?.view ?? null)) return;
    const former = this.#scene;
    // Either of the next steps may fail.
    this.#scene = null;
    former?.dispose();
    if (view) this.#scene = new ModelScene(view, this.#cornerGrid);
  }

  /**
   * While the picture changes, a slow graphics card draws only a sketch. Returns whether the picture is whole; if it isn't,
   * draw again when the view rests.
   */
  draw(camera: ViewCamera, occasion: Occasion = 'resting'): boolean {
    const scene = this.#scene;
    if (!scene) return true;
    const sketch = this.#pace.choose(occasion);
    this.#resize(scene.view);
    scene.update(camera, sketch);
    const placed = this.#place(camera, scene.view);
    scene.compile(this.#renderer, placed, sketch !== null);
    scene.drawShadows(this.#renderer);
    this.#renderer.render(scene.root, placed);
    this.#measure((time) => this.#pace.report(sketch, time));
    return sketch === null;
  }

  /** Browsers allow only a few contexts at a time, so this one is given up at once. */
  dispose(): void {
    this.#freeScenes();
    this.#renderer.dispose();
    this.#renderer.forceContextLoss();
  }

  #freeScenes(): void {
    this.setView(null);
    this.#trial?.dispose();
    this.#trial = null;
  }

  /** Reports how long the graphics card takes for all that it has been told to draw. */
  #measure(report: (time: number) => void): void {
    const gl = this.#renderer.getContext() as WebGL2RenderingContext;
    const end = gl.fenceSync(gl.SYNC_GPU_COMMANDS_COMPLETE, 0);
    const startTime = performance.now();
    const check = () => {
      if (!end || gl.isContextLost()) return;
      if (gl.getSyncParameter(end, gl.SYNC_STATUS) !== gl.SIGNALED) {
        setTimeout(check, TIME_BETWEEN_CHECKS);
        return;
      }
      gl.deleteSync(end);
      report(performance.now() - startTime);
    };
    setTimeout(check, TIME_BETWEEN_CHECKS);
  }

  #resize({ size }: ModelView): void {
    const ratio = Math.min(devicePixelRatio, HIGHEST_PIXEL_RATIO);
    const [width, height] = [size.width, size.height].map((length) => Math.ceil(length * ratio));
    const canvas = this.#renderer.domElement;
    if (canvas.width !== width || canvas.height !== height) this.#renderer.setSize(width, height, false);
    this.#cornerGrid?.resize(width, height);
  }

  #place(camera: ViewCamera, view: ModelView): PerspectiveCamera | OrthographicCamera {
    const { extent } = view.scene.model;
    const lens = lensOf(camera, view.size);
    const radius = diagonalOf(extent) * (GROUND_RADIUS + 0.5);
    const isAtStray = distance(camera.target, centreOf(extent)) > radius * STRAY_RADII;
    const depth = depthOf(camera, centreOf(extent));
    const nearest = Math.min(depth, isAtStray ? targetDistance(camera) : Infinity);
    const farthest = Math.max(depth, isAtStray ? targetDistance(camera) : -Infinity);
    const placed = camera.isPerspective ? this.#perspective : this.#parallel;
    if (camera.isPerspective) {
      const near = Math.max(nearest - radius, Math.max(nearest + radius, radius) / DEPTH_RATIO);
      const fov = (2 * Math.atan(lens.y)) / RADIANS_PER_DEGREE;
      Object.assign(placed, {
        fov,
        aspect: lens.x / lens.y,
        near,
        far: Math.max(farthest + radius, radius) * FAR_PLANE_FACTOR,
      });
    } else {
      const [right, top] = [lens.x * targetDistance(camera), lens.y * targetDistance(camera)];
      Object.assign(placed, { left: -right, right, top, bottom: -top, near: nearest - radius, far: farthest + radius });
    }
    placed.position.set(...camera.eye);
    placed.up.set(...axesOf(camera).up);
    placed.lookAt(...camera.target);
    placed.updateProjectionMatrix();
    return placed;
  }
}
