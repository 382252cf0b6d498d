import type { ViewCamera } from '../../engine/model/types';
import { blend } from '../../engine/view/camera';
import type { ModelView } from '../../engine/view/ModelView';

const DURATION = 300;
/** The camera rests once it has not moved for this long. */
export const REST_TIME = 120;

/** Shows a jump of a view's camera as a short glide, so that users keep their bearings. The engine's camera is there at once. */
export class CameraGlide {
  #shown: ViewCamera | null = null;
  #glide: { from: ViewCamera; startTime: number } | null = null;
  #lastMoveTime = -Infinity;
  /** True at first, so that a slow graphics card shows a new view sooner. */
  #hasStepped = true;
  #isMoving = false;

  constructor(readonly view: ModelView) {
    view.cameraChanged.subscribe((isJump) => {
      const from = isJump && !matchMedia('(prefers-reduced-motion: reduce)').matches ? this.#shown : null;
      this.#glide = from && { from, startTime: performance.now() };
      if (isJump) return;
      this.#lastMoveTime = performance.now();
      this.#hasStepped = true;
    });
  }

  get isGliding(): boolean {
    return this.#glide !== null;
  }

  /** Whether the camera returned by `next` is one of a movement. A slow browser may draw it long after the last step. */
  get isMoving(): boolean {
    return this.isGliding || this.#isMoving;
  }

  /** The camera to draw with now. */
  next(): ViewCamera {
    const share = this.#glide ? (performance.now() - this.#glide.startTime) / DURATION : 1;
    if (share >= 1) this.#glide = null;
    this.#isMoving = this.#hasStepped || performance.now() - this.#lastMoveTime < REST_TIME;
    this.#hasStepped = false;
    this.#shown = this.#glide ? blend(this.#glide.from, this.view.camera, 1 - (1 - share) ** 3) : this.view.camera;
    return this.#shown;
  }
}
