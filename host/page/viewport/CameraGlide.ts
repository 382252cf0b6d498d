import type { ViewCamera } from '../../engine/model/types';
import { blend } from '../../engine/view/camera';
import type { ModelView } from '../../engine/view/ModelView';

const DURATION = 300;

/** Shows a jump of a view's camera as a short glide, so that users keep their bearings. The engine's camera is there at once. */
export class CameraGlide {
  #shown: ViewCamera | null = null;
  #glide: { from: ViewCamera; startTime: number } | null = null;

  constructor(readonly view: ModelView) {
    view.cameraChanged.subscribe((isJump) => {
      const from = isJump && !matchMedia('(prefers-reduced-motion: reduce)').matches ? this.#shown : null;
      this.#glide = from && { from, startTime: performance.now() };
    });
  }

  get isGliding(): boolean {
    return this.#glide !== null;
  }

  /** The camera to draw with now. */
  next(): ViewCamera {
    const share = this.#glide ? (performance.now() - this.#glide.startTime) / DURATION : 1;
    if (share >= 1) this.#glide = null;
    this.#shown = this.#glide ? blend(this.#glide.from, this.view.camera, 1 - (1 - share) ** 3) : this.view.camera;
    return this.#shown;
  }
}
