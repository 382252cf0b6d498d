import type { ViewCamera } from '../engine/model/types';
import { showsWhole } from '../engine/view/showsWhole';
import type { Viewport } from '../engine/view/Viewport';
import type { NativeView } from '../views/NativeView';
import type { ConfiguredUi } from './ConfiguredUi';

/** The id that the scripts give to the legend. */
const LEGEND = 'PyxComparer';
/** In milliseconds. While the user drags the legend, the model waits. */
const DELAY = 50;
/** A spinner may still cover the whole view when the legend has opened. Each attempt waits longer than the one before. */
const MOST_ATTEMPTS = 30;

/**
 * Keeps a model that is all in sight beside the legend of a comparison while that is open, and then moves it back. A
 * camera that the user has moved meanwhile stays where it is.
 */
export function serveComparisonLegend({ host }: ConfiguredUi): void {
  const { clock, laidOut, screen } = host;
  const { viewports } = host.viewing;
  /** The cameras from before the legend opened, and those that show the model beside it. */
  const cameras = new WeakMap<Viewport, { before: ViewCamera; beside: ViewCamera }>();
  let legend: NativeView | null = null;
  let lastChange = 0;
  /** The screen's size to which the views are adapted, or null while the legend is closed. */
  let adaptedTo: string | null = null;

  const isOpen = () => !!legend && !legend.isDestroyed && legend.frame.left + legend.frame.width <= screen.width + 1;
  const adapt = (viewport: Viewport, hasOpened: boolean) => {
    const { view } = viewport;
    if (!view) return;
    const moved = cameras.get(viewport);
    const isUntouched = view.camera === moved?.beside;
    cameras.delete(viewport);
    if (moved && isUntouched) view.update({ camera: moved.before });
    else if (!isOpen()) view.refit();
    if (!isOpen() || !(hasOpened || isUntouched)) return;
    if (!viewport.isShown() || !viewport.findClearArea() || !showsWhole(view)) return;
    const before = view.camera;
    view.fit();
    cameras.set(viewport, { before, beside: view.camera });
  };
  const adaptLater = (attempt = 1) => {
    const change = ++lastChange;
    clock.schedule(DELAY * attempt, () => {
      if (change !== lastChange) return;
      const state = isOpen() ? `${screen.width} × ${screen.height}` : null;
      // Another drawer that opens moves the legend too. The user may be about to save the view.
      if (state === adaptedTo) return;
      const isCovered = isOpen() && !viewports.all.some((viewport) => viewport.findClearArea());
      if (isCovered && attempt < MOST_ATTEMPTS) {
        adaptLater(attempt + 1);
        return;
      }
      const hasOpened = adaptedTo === null;
      adaptedTo = state;
      for (const viewport of viewports.all) adapt(viewport, hasOpened);
    });
  };

  laidOut.subscribe((moved) => {
    for (const view of moved) if (view.nativeId === LEGEND) legend = view;
    if (!legend || !(moved.has(legend) || legend.isDestroyed)) return;
    adaptLater();
    if (legend.isDestroyed) legend = null;
  });
}
