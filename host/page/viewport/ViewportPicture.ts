import type { ViewCamera } from '../../engine/model/types';
import type { ModelView } from '../../engine/view/ModelView';
import type { Picture } from '../../platform/Picture';
import type { PortableUiPyxView } from '../../views/PortableUiPyxView';
import { loadPicture } from '../files/loadPicture';
import { toJpeg } from '../files/photos';
import { pageTexts } from '../strings';
import { CameraGlide, REST_TIME } from './CameraGlide';
import { decorationsAsImage, drawDecorations, SVG } from './decorations';
import { RedlineSheet } from './RedlineSheet';
import type { Renderer } from './Renderer';
import './viewport.css';

const NO_WEBGL = pageTexts.noWebGl;
const NOT_LOADED = pageTexts.appPartIsMissing;
const NOT_PREPARED = pageTexts.geometryIsDamaged;
const NOT_DRAWN = pageTexts.drawingFailed;

/**
 * A viewport in the page: the picture, what tools draw over it, or a notice of why there is none. It draws in frames of
 * its own, so the picture follows the user also while the scripts are busy and the page holds the layout back.
 */
export class ViewportPicture {
  readonly element = document.createElement('div');
  readonly #decorations = document.createElementNS(SVG, 'svg');
  readonly #notice = document.createElement('p');
  readonly #sheet = new RedlineSheet();
  readonly #native: PortableUiPyxView;
  #loading: Promise<void> | null = null;
  #preparing: Promise<void> | null = null;
  #renderer: Renderer | null = null;
  #failure: string | null = null;
  #glide: CameraGlide | null = null;
  #isStale = true;
  #hasNewDecorations = false;
  /** The camera of the last picture. */
  #camera: ViewCamera | null = null;
  /** Whether nothing has changed for a while. */
  #isAtRest = false;
  /** The sketch that the whole picture will replace, unless something changes before. */
  #sketch: Promise<void> | null = null;
  #frameRequest = 0;
  #restTimer: ReturnType<typeof setTimeout> | undefined;
  /** The size that the page has given the element, which can be older than the native view's. */
  #shownSize = '';
  #drawnSize = '';

  constructor(native: PortableUiPyxView) {
    const { viewport } = native;
    this.#native = native;
    this.element.className = 'viewport';
    this.#decorations.ariaHidden = 'true';
    this.#notice.role = 'alert';
    this.element.append(this.#decorations, this.#notice, this.#sheet.element);
    viewport.preparePicture = () => this.#prepare();
    viewport.capturePicture = () => this.#capture();
    viewport.changed.subscribe(() => {
      this.#isAtRest = false;
      this.#awaitRest(null);
      this.#redraw();
    });
    viewport.decorated.subscribe(() => {
      this.#hasNewDecorations = true;
      this.#requestFrame();
    });
    const following = new AbortController();
    this.#followPixelRatio(following.signal);
    viewport.destroyed.subscribe(() => {
      following.abort();
      cancelAnimationFrame(this.#frameRequest);
      this.#awaitRest(null);
      this.#renderer?.dispose();
      this.#followDevice(false);
    });
  }

  /** Call this after the element got the native view's size. */
  paint(): void {
    this.#shownSize = this.#nativeSize;
    this.#update();
  }

  /** Draws only if the view or the size has changed. */
  #update(): void {
    const { view, problem, redline } = this.#native.viewport;
    this.#sheet.paint(redline);
    if (redline) return;
    const notice = problem ?? (view && this.#failure) ?? '';
    if (notice !== this.#notice.textContent) this.#notice.textContent = notice;
    const renderer = view && !this.#failure && this.#renderer?.isReadyFor(view) ? this.#renderer : null;
    this.element.classList.toggle('empty', !renderer);
    this.element.style.background = this.#background ?? '';
    this.#followDevice(this.#native.gyroscope !== null);
    if (!view) this.#glide = null;
    if (view && !renderer && !this.#failure) void this.#prepare();
    try {
      this.#renderer?.setView(renderer && view);
      if (renderer && view) this.#draw(renderer, view);
    } catch (error) {
      // Whatever else the page paints must not suffer from it.
      console.error(error);
      this.#fail(NOT_DRAWN);
    }
  }

  /** The colour that the user has chosen in the settings, if any. */
  get #background(): string | null {
    return this.#native.viewport.view?.scene.preferences.background ?? null;
  }

  get #nativeSize(): string {
    const { width, height } = this.#native.frame;
    return `${width} ${height}`;
  }

  #draw(renderer: Renderer, view: ModelView): void {
    const size = `${this.#shownSize} ${devicePixelRatio}`;
    const isStale = this.#isStale || size !== this.#drawnSize;
    if (!isStale && !this.#hasNewDecorations) return;
    this.#isStale = this.#hasNewDecorations = false;
    this.#drawnSize = size;
    if (isStale) this.#camera = this.#drawModel(renderer, view);
    drawDecorations(this.#decorations, view, this.#camera!);
  }

  /** Returns the camera of the picture. */
  #drawModel(renderer: Renderer, view: ModelView): ViewCamera {
    if (this.#glide?.view !== view) this.#glide = new CameraGlide(view);
    const camera = this.#glide.next();
    const sketch = renderer.draw(camera, this.#glide.isMoving ? 'moving' : this.#isAtRest ? 'resting' : 'changed');
    this.#awaitRest(this.#glide.isGliding ? null : sketch);
    if (this.#glide.isGliding) this.#redraw();
    return camera;
  }

  /** The rest is timed from when the sketch is ready: a slow browser takes longer for it than the user between two moves. */
  #awaitRest(sketch: Promise<void> | null): void {
    clearTimeout(this.#restTimer);
    this.#sketch = sketch;
    void sketch?.then(() => {
      if (this.#sketch === sketch) this.#restTimer = setTimeout(this.#onRest, REST_TIME);
    });
  }

  #onRest = (): void => {
    this.#isAtRest = true;
    this.#redraw();
  };

  async #capture(): Promise<Picture | null> {
    const { view } = this.#native.viewport;
    if (!view) return null;
    const decorations = await loadPicture(decorationsAsImage(this.#decorations, view.size));
    if (!this.#renderer) return null;
    // The canvas keeps its pixels only until the browser has shown them.
    const drawn = this.#renderer.capture(view.state.camera);
    const background = this.#background ?? getComputedStyle(this.element.parentElement!).backgroundColor;
    return toJpeg([drawn, decorations], background);
  }

  #redraw(): void {
    this.#isStale = true;
    this.#requestFrame();
  }

  #requestFrame(): void {
    if (!this.#native.isDestroyed) this.#frameRequest ||= requestAnimationFrame(this.#onFrame);
  }

  /** A picture of another size than the element's would be distorted. `paint` draws it with the new layout. */
  #onFrame = (): void => {
    this.#frameRequest = 0;
    this.#native.host.viewing.viewports.frameBegan.emit();
    if (this.#shownSize === this.#nativeSize) this.#update();
  };

  /** Resolves when the view can be drawn, or has failed. */
  #prepare(): Promise<void> {
    this.#preparing ??= this.#prepareView().finally(() => {
      this.#preparing = null;
    });
    return this.#preparing;
  }

  async #prepareView(): Promise<void> {
    this.#loading ??= import('./spareRenderer').then(
      ({ takeRenderer }) => this.#start(takeRenderer),
      () => this.#fail(NOT_LOADED),
    );
    await this.#loading;
    const renderer = this.#renderer;
    if (!renderer) return;
    const { viewport, host } = this.#native;
    this.#failure = null;
    try {
      // Another model may open meanwhile.
      while (viewport.view && !renderer.isReadyFor(viewport.view)) await renderer.prepare(viewport.view, host.clock);
      this.#redraw();
    } catch {
      this.#fail(NOT_PREPARED);
    }
  }

  #start(takeRenderer: () => Renderer): void {
    if (this.#native.isDestroyed) return;
    try {
      const renderer = takeRenderer();
      renderer.redraw = () => this.#redraw();
      renderer.canvas.role = 'img';
      renderer.canvas.ariaLabel = pageTexts.view3d;
      this.element.prepend(renderer.canvas);
      this.#renderer = renderer;
      this.#redraw();
    } catch {
      this.#fail(NO_WEBGL);
    }
  }

  #fail(reason: string): void {
    this.#failure = reason;
    this.#redraw();
  }

  /** On another screen, a window of the same size may need more pixels. */
  #followPixelRatio(signal: AbortSignal): void {
    const onChange = () => {
      this.#redraw();
      this.#followPixelRatio(signal);
    };
    const present = matchMedia(`(resolution: ${devicePixelRatio}dppx)`);
    present.addEventListener('change', onChange, { once: true, signal });
  }

  /** The sensors run only while they have a listener. */
  #followDevice(isWanted: boolean): void {
    if (isWanted) window.addEventListener('deviceorientation', this.#onOrientation);
    else window.removeEventListener('deviceorientation', this.#onOrientation);
  }

  #onOrientation = ({ alpha, beta, gamma }: DeviceOrientationEvent): void => {
    if (alpha !== null && beta !== null && gamma !== null) this.#native.gyroscope?.read({ alpha, beta, gamma });
  };
}
