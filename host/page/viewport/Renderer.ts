import { type Camera, LinearSRGBColorSpace, OrthographicCamera, PerspectiveCamera, WebGLRenderer } from 'three';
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
import { finished } from './finished';
import { MergedGeometry } from './MergedGeometry';
import { ModelScene } from './ModelScene';
import { OffscreenPicture } from './OffscreenPicture';
import { type Occasion, Pace } from './Pace';
import { piecesOf } from './pieces';
import { uploadVertices } from './uploadVertices';

/** More pixels than this cost much and are hardly seen. */
const HIGHEST_PIXEL_RATIO = 2;
/** The largest ratio of the far plane to the near one at which the depth buffer still tells close surfaces apart. */
const DEPTH_RATIO = 4000;
/** With perspective, the far plane has almost no effect on precision. This far out it lets stray elements show. */
const FAR_PLANE_FACTOR = 100;
/** A camera whose target is this many radii away from the model looks at a stray element. */
const STRAY_RADII = 3;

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
  /** What `prepare` has built for the next view. */
  #nextScene: ModelScene | null = null;
  /** They keep the shaders that `warmUp` has compiled. */
  readonly #trials: ModelScene[] = [];
  #pace = new Pace();
  readonly #offscreen: OffscreenPicture;
  /** The camera of a large model's first sketch, until it is shown. `prepare` has drawn it out of sight. */
  #sketchedCamera: ViewCamera | null = null;
  /** Whether the canvas shows a sketch of the present scene in its present size. */
  #showsSketch = false;
  #isDisposed = false;

  /** Throws if the browser has no WebGL. */
  constructor() {
    const { canvas } = this;
    // A change of the width and one of the height each take new memory on the graphics card. From here, the first is small.
    canvas.width = canvas.height = 1;
    this.#renderer = new WebGLRenderer({ canvas, alpha: true, antialias: true });
    // The shaders don't convert colours. So they are the same for the canvas and for a picture out of sight.
    this.#renderer.outputColorSpace = LinearSRGBColorSpace;
    this.#offscreen = new OffscreenPicture(this.#renderer);
    this.#cornerGrid = CornerGrid.for(this.#renderer.getContext());
    takeFirstCorners(this.#renderer);
    // The scene's GPU resources are lost with the context. The next paint rebuilds them.
    canvas.addEventListener('webglcontextlost', () => this.#freeScenes());
    canvas.addEventListener('webglcontextrestored', () => {
      takeFirstCorners(this.#renderer);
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
    this.#trials.push(trial);
    trial.update(view.camera);
    await this.#renderer.compileAsync(trial.root, placed);
    // A viewport may have taken the renderer meanwhile.
    if (this.canvas.isConnected) return;
    // Whole, and as sketches with and without boxes.
    for (const pixels of [null, 0, Infinity]) {
      trial.update(view.camera, pixels);
      this.#renderer.render(trial.root, placed);
    }
  }

  /** Whether `setView` and the first picture after it will be quick. */
  isReadyFor(view: ModelView): boolean {
    if (!MergedGeometry.isReady(view.scene.model.geometry)) return false;
    return !isLarge(view) || this.#scene?.view === view || this.#nextScene?.view === view;
  }

  /** Does the long part of the work for a view, in slices. */
  async prepare(view: ModelView, clock: Clock): Promise<void> {
    await MergedGeometry.prepare(view.scene.model.geometry, clock);
    if (this.isReadyFor(view)) return;
    const { camera } = view;
    this.#resize(view);
    await finished(this.#renderer);
    const scene = new ModelScene(view, this.#cornerGrid);
    await clock.nextTurn();
    const placed = this.#place(camera, view);
    await uploadVertices(this.#renderer, scene.root, placed);
    // What held for a small model says nothing about this one.
    this.#pace = new Pace();
    for (const sketch of [null, this.#pace.choose('moving')]) {
      scene.update(camera, sketch);
      scene.compile(this.#renderer, placed, sketch !== null);
      await finished(this.#renderer);
    }
    if (this.#cornerGrid) {
      await this.#offscreen.draw([() => this.#renderer.render(scene.root, placed)]);
      this.#sketchedCamera = camera;
    }
    this.#nextScene?.dispose();
    this.#nextScene = scene;
    if (this.#isDisposed) this.#freeScenes();
  }

  /** Builds what is needed to draw a view, and frees what the former one needed. */
  setView(view: ModelView | null): void {
    if (view && view === this.#scene?.view) return;
    const [former, next] = [this.#scene, this.#nextScene];
    // Either of the next steps may fail.
    this.#scene = this.#nextScene = null;
    this.#showsSketch = false;
    this.#offscreen.cancel();
    former?.dispose();
    if (next && next.view === view) this.#scene = next;
    else {
      next?.dispose();
      this.#sketchedCamera = null;
      if (view) this.#scene = new ModelScene(view, this.#cornerGrid);
    }
  }

  /**
   * While the picture changes, a slow graphics card draws only a sketch. Returns null if the picture is whole, and otherwise
   * a promise that resolves when the sketch is ready. Draw again if nothing has changed for a while after that.
   */
  draw(camera: ViewCamera, occasion: Occasion = 'resting'): Promise<void> | null {
    const scene = this.#scene;
    if (!scene) return null;
    const sketch = this.#pace.choose(occasion);
    this.#resize(scene.view);
    const isSketched = sketch !== null && camera === this.#sketchedCamera;
    this.#sketchedCamera = null;
    if (isSketched) {
      this.#offscreen.show();
      this.#showsSketch = true;
      return finished(this.#renderer);
    }
    if (occasion === 'resting') scene.refine();
    scene.update(camera, sketch);
    const placed = this.#place(camera, scene.view);
    scene.drawShadows(this.#renderer);
    scene.compile(this.#renderer, placed, sketch !== null);
    this.#offscreen.cancel();
    const holdsUpPage = sketch === null && this.#cornerGrid !== null && isLarge(scene.view);
    if (holdsUpPage && this.#showsSketch) {
      void this.#replaceSketch(scene, placed.clone());
      return null;
    }
    this.#renderer.render(scene.root, placed);
    this.#showsSketch = sketch !== null;
    const measured = this.#measure(sketch);
    return sketch === null && !scene.isRough ? null : measured;
  }

  /** Draws the whole picture on the canvas, whose pixels can be read until the browser has shown them. */
  capture(camera: ViewCamera): HTMLCanvasElement {
    this.#showsSketch = false;
    this.draw(camera);
    return this.canvas;
  }

  /** Browsers allow only a few contexts at a time, so this one is given up at once. */
  dispose(): void {
    this.#isDisposed = true;
    this.#freeScenes();
    this.#offscreen.dispose();
    this.#renderer.dispose();
    this.#renderer.forceContextLoss();
  }

  #freeScenes(): void {
    this.setView(null);
    for (const trial of this.#trials.splice(0)) trial.dispose();
  }

  /** Draws the whole picture out of sight. The sketch stays until it is ready, or until the next picture. */
  async #replaceSketch(scene: ModelScene, camera: Camera): Promise<void> {
    const [pace, startTime] = [this.#pace, performance.now()];
    const isWanted = await this.#offscreen.draw(piecesOf(scene.root, this.#renderer, camera));
    if (!isWanted || this.isLost) return;
    this.#offscreen.show();
    this.#showsSketch = false;
    pace.report(null, performance.now() - startTime);
  }

  async #measure(sketch: number | null): Promise<void> {
    const [pace, startTime] = [this.#pace, performance.now()];
    await finished(this.#renderer);
    if (!this.isLost) pace.report(sketch, performance.now() - startTime);
  }

  #resize({ size }: ModelView): void {
    const ratio = Math.min(devicePixelRatio, HIGHEST_PIXEL_RATIO);
    const [width, height] = [size.width, size.height].map((length) => Math.ceil(length * ratio));
    const canvas = this.#renderer.domElement;
    if (canvas.width !== width || canvas.height !== height) {
      this.#renderer.setSize(width, height, false);
      this.#showsSketch = false;
      this.#sketchedCamera = null;
    }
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

/** A flat face has its normal at both ends of each triangle. Some drivers take long to find the last one, as WebGL wants it. */
function takeFirstCorners(renderer: WebGLRenderer): void {
  const choice = renderer.getContext().getExtension('WEBGL_provoking_vertex');
  choice?.provokingVertexWEBGL(choice.FIRST_VERTEX_CONVENTION_WEBGL);
}

/** Call this only when the geometry is ready. */
function isLarge({ scene }: ModelView): boolean {
  return MergedGeometry.of(scene.model.geometry).isLarge;
}
