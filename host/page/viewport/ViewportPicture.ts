import type { ModelView } from '../../engine/view/ModelView';
import type { Picture } from '../../platform/Pictures';
import type { PortableUiPyxView } from '../../views/PortableUiPyxView';
import { loadImage, toJpeg } from '../files/photos';
import { CameraGlide } from './CameraGlide';
import { decorationsAsImage, drawDecorations, SVG } from './decorations';
import { RedlineSheet } from './RedlineSheet';
import type { Renderer } from './Renderer';
import './viewport.css';

const NO_WEBGL = 'The model cannot be shown because 3D graphics (WebGL) are not available in this browser.';
const NOT_LOADED =
  'The model cannot be shown because a part of the app could not be loaded. Reload the page to try again.';

/** A viewport in the page: the picture, what tools draw over it, or a notice of why there is none. */
export class ViewportPicture {
  readonly element = document.createElement('div');
  readonly #canvas = document.createElement('canvas');
  readonly #decorations = document.createElementNS(SVG, 'svg');
  readonly #notice = document.createElement('p');
  readonly #sheet = new RedlineSheet();
  readonly #native: PortableUiPyxView;
  #loading: Promise<void> | null = null;
  #renderer: Renderer | null = null;
  #failure: string | null = null;
  #glide: CameraGlide | null = null;
  #isStale = true;
  #drawnSize = '';

  constructor(native: PortableUiPyxView) {
    const { viewport } = native;
    this.#native = native;
    this.element.className = 'viewport';
    this.#canvas.role = 'img';
    this.#canvas.ariaLabel = '3D view';
    this.#decorations.ariaHidden = 'true';
    this.#notice.role = 'alert';
    this.element.append(this.#canvas, this.#decorations, this.#notice, this.#sheet.element);
    viewport.preparePicture = () => this.#prepare();
    viewport.capturePicture = () => this.#capture();
    viewport.changed.subscribe(() => {
      this.#isStale = true;
    });
    viewport.destroyed.subscribe(() => {
      this.#renderer?.dispose();
      this.#followDevice(false);
    });
  }

  /** Draws only if the view or the size has changed. */
  paint(): void {
    const { view, problem, redline } = this.#native.viewport;
    this.#sheet.paint(redline);
    if (redline) return;
    const notice = problem ?? (view && this.#failure) ?? '';
    if (notice !== this.#notice.textContent) this.#notice.textContent = notice;
    this.element.classList.toggle('empty', !view || !this.#renderer);
    this.element.style.background = this.#background ?? '';
    this.#followDevice(this.#native.gyroscope !== null);
    this.#renderer?.setView(view);
    if (!view) this.#glide = null;
    else if (this.#renderer) this.#draw(this.#renderer, view);
    else void this.#prepare();
  }

  /** The colour that the user has chosen in the settings, if any. */
  get #background(): string | null {
    return this.#native.viewport.view?.scene.preferences.background ?? null;
  }

  #draw(renderer: Renderer, view: ModelView): void {
    const size = [view.size.width, view.size.height, devicePixelRatio].join();
    if (!this.#isStale && size === this.#drawnSize) return;
    this.#isStale = false;
    this.#drawnSize = size;
    if (this.#glide?.view !== view) this.#glide = new CameraGlide(view);
    const camera = this.#glide.next();
    renderer.draw(camera);
    drawDecorations(this.#decorations, view, camera);
    if (this.#glide.isGliding) this.#redraw();
  }

  async #capture(): Promise<Picture | null> {
    const { view } = this.#native.viewport;
    if (!view) return null;
    const decorations = await loadImage(decorationsAsImage(this.#decorations, view.size));
    if (!this.#renderer) return null;
    // The canvas keeps its pixels only until the browser has shown them.
    this.#renderer.draw(view.state.camera);
    const background = this.#background ?? getComputedStyle(this.element.parentElement!).backgroundColor;
    return toJpeg([this.#canvas, decorations], background);
  }

  #redraw(): void {
    this.#isStale = true;
    this.#native.looksChanged();
  }

  #prepare(): Promise<void> {
    this.#loading ??= import('./Renderer').then(
      (module) => this.#start(module.Renderer),
      () => this.#fail(NOT_LOADED),
    );
    return this.#loading;
  }

  #start(rendererClass: typeof Renderer): void {
    if (this.#native.isDestroyed) return;
    try {
      this.#renderer = new rendererClass(this.#canvas, () => this.#redraw());
      this.#redraw();
    } catch {
      this.#fail(NO_WEBGL);
    }
  }

  #fail(reason: string): void {
    this.#failure = reason;
    this.#redraw();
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
