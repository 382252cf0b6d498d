import type { ViewCamera } from '../engine/model/types';
import type { ModelView } from '../engine/view/ModelView';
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
  /** For each camera that shows the model beside the legend, the one from before the legend opened. */
  const formerCameras = new WeakMap<ViewCamera, ViewCamera>();
  let legend: NativeView | null = null;
  let lastChange = 0;
  /** The screen's size to which the views are adapted, or null while the legend is closed. */
  let adaptedTo: string | null = null;

  const isOpen = () => !!legend && !legend.isDestroyed && legend.frame.left + legend.frame.width <= screen.width + 1;
  /** Returns whether the view was still as the legend had made it. */
  const moveBack = (view: ModelView) => {
    const camera = formerCameras.get(view.camera);
    if (camera) view.update({ camera });
    return camera !== undefined;
  };
  const adapt = (viewport: Viewport, hasOpened: boolean) => {
    const { view } = viewport;
    if (!view) return;
    const wasBeside = moveBack(view);
    if (!isOpen()) {
      if (!wasBeside) view.refit();
      return;
    }
    const isToMove = (hasOpened || wasBeside) && viewport.isShown() && viewport.findClearArea() && showsWhole(view);
    if (!isToMove) return;
    const { camera } = view;
    view.fit();
    formerCameras.set(view.camera, camera);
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
  // The legend closes when the user leaves for another page, whose view takes over the camera.
  viewports.activeViewChanged.subscribe(() => {
    if (!isOpen()) for (const { view } of viewports.all) if (view) moveBack(view);
  });
}
