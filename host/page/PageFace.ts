import type { Clock } from '../bridge/Clock';
import type { Face, Size, TextStyle } from '../views/Face';
import type { NativeView } from '../views/NativeView';
import { ShownView } from './ShownView';
import { TextMeasurer } from './TextMeasurer';

/** How long a busy app may go on without being painted, in frames of the browser. */
const MOST_HELD_FRAMES = 10;

/**
 * Shows the native views in the page. What changed is painted together before the browser draws, and only once the
 * scripts have answered it: nobody sees views half arranged.
 */
export class PageFace implements Face {
  #texts = new TextMeasurer();
  #shown = new WeakMap<NativeView, ShownView>();
  #changed = new Set<NativeView>();
  #clock: Clock | null = null;
  #heldFrames = 0;

  measureText(text: string, style: TextStyle, maxWidth?: number): Size {
    return this.#texts.measure(text, style, maxWidth);
  }

  async measurePicture(url: string): Promise<Size> {
    const picture = new Image();
    picture.src = url;
    await picture.decode();
    return { width: picture.naturalWidth, height: picture.naturalHeight };
  }

  changed(view: NativeView): void {
    if (this.#changed.size === 0) requestAnimationFrame(this.#onFrame);
    this.#changed.add(view);
  }

  /** The browser's own focus can't wait for the next painting: what is typed until then would go to the old field. */
  focusMoved(from: NativeView | null, to: NativeView | null): void {
    for (const view of [from, to]) {
      if (view && !view.isDestroyed) this.#shown.get(view)?.paintContent();
    }
  }

  /** Puts a view and all within it into the page. */
  open(root: NativeView): void {
    this.#clock = root.host.clock;
    document.body.append(this.#show(root).box);
  }

  #onFrame = (): void => {
    if (!this.#clock?.isAtRest && this.#heldFrames++ < MOST_HELD_FRAMES) {
      requestAnimationFrame(this.#onFrame);
      return;
    }
    this.#heldFrames = 0;
    this.#paint();
  };

  /** A view that was never shown waits for its parent, which has changed too when it got the view. */
  #paint(): void {
    const changed = this.#changed;
    this.#changed = new Set();
    for (const view of changed) {
      if (!view.isDestroyed) this.#shown.get(view)?.paint(this.#show);
    }
  }

  #show = (view: NativeView): ShownView => {
    let shown = this.#shown.get(view);
    if (!shown) {
      shown = new ShownView(view);
      this.#shown.set(view, shown);
      shown.paint(this.#show);
    }
    return shown;
  };
}
