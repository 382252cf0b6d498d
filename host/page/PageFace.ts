import type { Clock } from '../bridge/Clock';
import type { Layout } from '../layout/Layout';
import type { Picture } from '../platform/Picture';
import type { Face, Size, TextStyle } from '../views/Face';
import type { NativeView } from '../views/NativeView';
import { Accessibility } from './accessibility/Accessibility';
import { feedAssistedClicks } from './accessibility/assistedClicks';
import { PageName } from './accessibility/PageName';
import { Tooltip } from './accessibility/Tooltip';
import { drawLayers, isPhoto, loadPicture } from './files/loadPicture';
import { ShownView } from './ShownView';
import { TextMeasurer } from './TextMeasurer';

/** How long a busy app may go on without being painted, in frames of the browser. */
const MOST_HELD_FRAMES = 10;

/** Enough for a tile in a grid of photos on a dense screen, in pixels. Their preview shows them at their full size. */
const LONGEST_SHOWN_SIDE = 800;

/**
 * Shows the native views in the page. Changes are painted in one batch before the browser draws, and only once the
 * scripts have handled them, so users never see a half-finished layout.
 */
export class PageFace implements Face {
  #texts = new TextMeasurer();
  #shown = new WeakMap<NativeView, ShownView>();
  #viewsByBox = new WeakMap<Element, NativeView>();
  #accessibility: Accessibility | null = null;
  #changed = new Set<NativeView>();
  #clock: Clock | null = null;
  #layout: Layout | null = null;
  #heldFrames = 0;
  #focused: NativeView | null = null;

  measureText(text: string, style: TextStyle, maxWidth?: number): Size {
    return this.#texts.measure(text, style, maxWidth);
  }

  async openPicture(picture: Picture): Promise<Picture> {
    const loaded = await loadPicture(picture.url);
    const opened = { ...picture, width: loaded.width, height: loaded.height };
    return isPhoto(picture.url) ? { ...opened, url: '', pixels: drawLayers([loaded], LONGEST_SHOWN_SIDE) } : opened;
  }

  changed(view: NativeView): void {
    if (this.#changed.size === 0) requestAnimationFrame(this.#onFrame);
    this.#changed.add(view);
  }

  /** The browser's focus moves at once: text typed before the next paint would otherwise go to the old field. */
  focusMoved(from: NativeView | null, to: NativeView | null): void {
    for (const view of [from, to]) {
      if (view && !view.isDestroyed) this.#shown.get(view)?.paintContent();
    }
    this.#focused = to;
    if (from) this.#shown.get(from)?.showFocus(false);
    if (to) this.#shown.get(to)?.showFocus(true);
  }

  /** Puts a view and its descendants into the page. */
  open(root: NativeView): void {
    this.#clock = root.host.clock;
    this.#layout = root.host.layout;
    const { box } = this.#show(root);
    document.body.append(box);
    this.#accessibility = new Accessibility(root, (view) => this.#shown.get(view)?.box, new PageName(box));
    // Scripts change cursors and tooltips as the mouse enters and leaves, often without any visual change.
    for (const type of ['pointerover', 'pointerup']) {
      window.addEventListener(type, () => requestAnimationFrame(() => this.#accessibility?.update()));
    }
    new Tooltip();
    feedAssistedClicks((box) => this.#viewsByBox.get(box));
  }

  #onFrame = (): void => {
    if (!this.#clock?.isIdle && this.#heldFrames++ < MOST_HELD_FRAMES) {
      requestAnimationFrame(this.#onFrame);
      return;
    }
    this.#heldFrames = 0;
    // A busy app has not announced yet which views have moved. Without them, others would stand in the wrong place.
    if (!this.#clock?.isIdle)
      for (const view of this.#layout?.solveForNow() ?? []) this.#changed.add(view as NativeView);
    this.#paint();
  };

  /** A view that was never shown is painted with its parent, which was marked as changed when the view was added. */
  #paint(): void {
    const changed = this.#changed;
    this.#changed = new Set();
    for (const view of changed) {
      if (!view.isDestroyed) this.#shown.get(view)?.paint(this.#show);
    }
    this.#restoreFocus();
    this.#accessibility?.update();
  }

  /** A box lacks the browser's focus if it was created or moved to another parent after its view got the focus. */
  #restoreFocus(): void {
    const view = this.#focused;
    if (!view || view.isDestroyed || document.activeElement !== document.body) return;
    const shown = this.#shown.get(view);
    // A native control takes the focus when it is painted, which has no effect until it is in the page.
    shown?.paintContent();
    shown?.showFocus(true);
  }

  #show = (view: NativeView): ShownView => {
    let shown = this.#shown.get(view);
    if (!shown) {
      shown = new ShownView(view);
      this.#shown.set(view, shown);
      this.#viewsByBox.set(shown.box, view);
      shown.paint(this.#show);
    }
    return shown;
  };
}
