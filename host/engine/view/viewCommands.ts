/*
 * Maps command names to changes of a view's camera, visibility and style. Options arrive
 * unchecked: points, factors, orientations and style settings are tested and throw before the view
 * is touched, whereas ids and switches are merely converted. The functions below the table turn or
 * toggle the camera, and serveViews calls on them too.
 */
import type { ViewCommand } from '../../../src/pyxclientfx/viewport/viewportMethods';
import { subtract } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import { isStandardView, move, pivotOf, STANDARD_ORIENTATIONS, type StandardView, turnTo, zoomAbout } from './camera';
import { withSetting } from './displayStyle';
import type { ModelView } from './ModelView';

type Options = Record<string, unknown>;

/** What the commands of a native viewport do. A command throws if its options make no sense. */
export const viewCommands: Record<ViewCommand, (view: ModelView, options: Options) => void> = {
  SetCenter(view, { center }) {
    // The camera moves by the difference: from a target at (1, 2, 0) to a centre at (4, 2, 0) it
    // moves by (3, 0, 0).
    const camera = move(view.camera, subtract(readPoint(center), view.camera.target));
    view.update({ camera: { ...camera, pivotOffset: undefined } });
  },
  Zoom(view, { factor }) {
    view.update({ camera: zoomAbout(view.camera, pivotOf(view.camera), readFactor(factor)) });
  },
  ZoomAbout(view, { point, factor }) {
    view.update({ camera: zoomAbout(view.camera, readPoint(point), readFactor(factor)) });
  },
  ZoomToElement: (view, { elementId }) => view.zoomToElements(view.scene.elementsOf([elementId])),
  ZoomToSelectionSet: (view) => view.zoomToSelection(),
  SetModelDisplay(view, { modelId, shouldModelBeDisplayed }) {
    view.setDisplayed('hiddenModels', [String(modelId)], Boolean(shouldModelBeDisplayed));
  },
  SetCategoryDisplay(view, { categoryId, shouldCategoryBeDisplayed }) {
    view.setDisplayed('hiddenCategories', [String(categoryId)], Boolean(shouldCategoryBeDisplayed));
  },
  /** The transparency runs from 0, the elements' own look, to 1, invisible. */
  SetCategoryTransparency(view, { categoryId, transparency }) {
    // The change is made in a copy, so the map in the current state stays untouched until the
    // update.
    const categoryOpacities = new Map(view.state.categoryOpacities);
    // A transparency of 0.3 is stored as an opacity of 0.7, and 1.5 is held at 0. At 0 or below
    // the entry is deleted, which leaves the category without an override.
    if (Number(transparency) > 0) categoryOpacities.set(String(categoryId), Math.max(0, 1 - Number(transparency)));
    else categoryOpacities.delete(String(categoryId));
    view.update({ categoryOpacities });
  },
  SetDisplayStyle(view, settings) {
    // Settings are applied one after another to a style that is not yet in use, so a single bad
    // one throws and none takes effect.
    const style = Object.entries(settings).reduce((next, setting) => withSetting(next, ...setting), view.state.style);
    view.update({ style });
  },
  Fit: (view) => view.fit(),
  ApplyStandardViewRotation(view, { orientation }) {
    if (!isStandardView(orientation)) throw new Error(`There is no standard view ${JSON.stringify(orientation)}`);
    showStandardView(view, orientation);
  },
};

export function showStandardView(view: ModelView, name: StandardView): void {
  // The turned camera is handed to fit, so turning and fitting are one step.
  view.fit(turnTo(view.camera, STANDARD_ORIENTATIONS[name]));
}

export function togglePerspective(view: ModelView): void {
  view.update({ camera: { ...view.camera, isPerspective: !view.camera.isPerspective } });
}

/** A point is given as `{ x, y, z }` in metres. */
function readPoint(value: unknown): Point {
  // Object() turns null and undefined into an empty object, so they fail the check below with its
  // message. Numeric strings fail it too.
  const { x, y, z } = Object(value);
  if (![x, y, z].every(Number.isFinite)) throw new Error('A point needs the numbers x, y and z');
  return [x, y, z];
}

/** A factor above 1 magnifies. */
function readFactor(value: unknown): number {
  if (typeof value !== 'number' || value <= 0) throw new Error('A zoom factor must be a positive number');
  return value;
}
