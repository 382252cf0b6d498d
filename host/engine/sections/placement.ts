import type { SectionType } from '../../../src/app/sections/messages';
import { add, scale, subtract } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import type { Hit } from '../picking/Picker';
import { centreOf, diagonalOf, orientationOf } from '../view/camera';
import type { ModelView } from '../view/ModelView';
import { type Section, SectionKind, type SectionShape } from './Section';

const QUARTER_TURN = Math.PI / 2;
/** The share of the model's length and width that a new box keeps. */
const BOX_SHARE = 0.5;
/** The share of the model's height that a new horizontal section keeps. Most of a site lies in its lower half. */
const LEVEL_SHARE = 1 / 3;
/** The room around the selection in a new box, in diagonals of the selection. */
const SELECTION_MARGIN = 0.2;
/** Radians. */
const LEVEL_PITCH = 0.01;
/** A plane that lay exactly in a surface would make it flicker. */
const SURFACE_CLEARANCE = 0.01;

/** A new section goes through the selection, or else through the model, and faces the camera. */
export function initialShape(type: SectionType, view: ModelView): SectionShape {
  const { model, selection } = view.scene;
  const selected = model.boxOf(model.withDescendants(selection.elements));
  const box = selected ?? model.extent;
  const [length, width, height] = subtract(box.max, box.min);
  const size: Point = selected
    ? add([length, width, height], scale([1, 1, 1], SELECTION_MARGIN * diagonalOf(selected)))
    : [length * BOX_SHARE, width * BOX_SHARE, height];
  const quarters = Math.round(orientationOf(view.camera).heading / QUARTER_TURN);
  const angle = type === SectionKind.Vertical ? -quarters * QUARTER_TURN : 0;
  const centre = centreOf(box);
  if (type === SectionKind.Horizontal && !selected) centre[2] = box.min[2] + height * LEVEL_SHARE;
  return { centre, size, angle, isFlipped: false };
}

/** Moves a section to a point of the model. A plane passes just behind the surface, so that it opens the element. */
export function shapeAt({ type }: Section, { point, normal, corners }: Hit): Partial<SectionShape> {
  const isOnCut = corners.length === 0;
  return { centre: type === SectionKind.Box || isOnCut ? point : subtract(point, scale(normal, SURFACE_CLEARANCE)) };
}

/** Turns a horizontal or vertical section so that the user of a view looks at its cut. */
export function shapeFacing({ camera }: ModelView, { type, shape }: Section): SectionShape {
  const { heading, pitch } = orientationOf(camera);
  if (type === SectionKind.Vertical) return { ...shape, angle: -heading, isFlipped: false };
  // A level view looks at neither side.
  return Math.abs(pitch) < LEVEL_PITCH ? shape : { ...shape, isFlipped: pitch > 0 };
}
