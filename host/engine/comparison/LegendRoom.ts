import type { Clock } from '../../bridge/Clock';
import type { ViewCamera } from '../model/types';
import { showsWhole } from '../view/showsWhole';
import type { Viewports } from '../view/Viewports';

/** In milliseconds. Until the legend has opened, a spinner covers the whole view. */
const INTERVAL = 50;
const MOST_TRIES = 40;

/** Keeps a model that is all in sight beside the legend of its comparison. */
export class LegendRoom {
  /** The camera before the legend opened, and the one that shows the model beside it. */
  #cameras: { before: ViewCamera; beside: ViewCamera } | null = null;
  #isOver = false;

  constructor(
    private readonly clock: Clock,
    private readonly viewports: Viewports,
  ) {
    this.#make(MOST_TRIES);
  }

  /** Moves the camera back, unless the user has moved it meanwhile. */
  end(): void {
    this.#isOver = true;
    const view = this.viewports.activeView;
    if (this.#cameras && view?.camera === this.#cameras.beside) view.update({ camera: this.#cameras.before });
  }

  #make(tries: number): void {
    this.clock.schedule(INTERVAL, () => {
      const view = this.viewports.activeView;
      if (this.#isOver || !view) return;
      if (!this.viewports.active?.findClearArea()) {
        if (tries > 1) this.#make(tries - 1);
      } else if (showsWhole(view)) {
        const before = view.camera;
        view.fit();
        this.#cameras = { before, beside: view.camera };
      }
    });
  }
}
