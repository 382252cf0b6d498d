import type { SectionType } from '../../../src/app/sections/messages';
import { add, scale, subtract } from '../model/geometry/vectors';
import type { Box, Point } from '../model/types';
import type { Hit } from '../picking/Picker';
import {
  centreOf,
  depthOf,
  diagonalOf,
  lensOf,
  orientationOf,
  pivotOf,
  targetDistance,
  unproject,
  type ViewPoint,
} from '../view/camera';
import { type ModelView, pointsAround } from '../view/ModelView';
import { showsWhole } from '../view/showsWhole';
import { type Section, SectionKind, type SectionShape } from './Section';

const QUARTER_TURN = Math.PI / 2;
/** The share of the model's length and width that a new box keeps. */
const BOX_SHARE = 0.5;
/** The share of a view's shorter side that a new box takes up, so that its handles are in sight too. */
const VIEW_SHARE = 0.5;
/** The share of the model's height that a new horizontal section keeps. Most of a site lies in its lower half. */
const LEVEL_SHARE = 1 / 3;
/** The room around the selection in a new box, in diagonals of the selection. */
const SELECTION_MARGIN = 0.2;
/** Radians. */
const LEVEL_PITCH = 0.01;
/** A plane that lay exactly in a surface would make it flicker. */
const SURFACE_CLEARANCE = 0.01;

/** A new section goes through the selection, or else through the part of the model that is shown, and faces the camera. */
export function initialShape(type: SectionType, view: ModelView): SectionShape {
  const { model, selection } = view.scene;
  const selected = model.boxOf(model.withDescendants(selection.elements));
  const part = selected ?? shownPart(view);
  const box = part ?? model.extent;
  const [length, width, height] = subtract(box.max, box.min);
  const margin = selected ? SELECTION_MARGIN * diagonalOf(selected) : 0;
  const size: Point = part
    ? add([length, width, height], [margin, margin, margin])
    : [length * BOX_SHARE, width * BOX_SHARE, height];
  const quarters = Math.round(orientationOf(view.camera).heading / QUARTER_TURN);
  const angle = type === SectionKind.Vertical ? -quarters * QUARTER_TURN : 0;
  const centre = centreOf(box);
  if (type === SectionKind.Horizontal && !selected) centre[2] = box.min[2] + height * LEVEL_SHARE;
  return { centre, size, angle, isFlipped: false };
}

/** The part of the model around the middle of the view, or null if the view shows the whole model. */
function shownPart(view: ModelView): Box | null {
  const { camera, size, scene } = view;
  const middle = view.project(pivotOf(camera));
  if (!middle || showsWhole(view)) return null;
  const depth = usualDepth(view, middle);
  const point = unproject(camera, size, middle, depth);
  const lens = lensOf(camera, size);
  const half = VIEW_SHARE * (camera.isPerspective ? depth : targetDistance(camera)) * Math.min(lens.x, lens.y);
  const { min, max } = scene.model.extent;
  const halves = subtract(max, min).map((length) => Math.min(half, length / 2)) as Point;
  // Moved into the model, so that a look at the ground shows what stands on it.
  const centre = point.map((value, axis) =>
    Math.min(max[axis] - halves[axis], Math.max(min[axis] + halves[axis], value)),
  ) as Point;
  return { min: subtract(centre, halves), max: add(centre, halves) };
}

/** How far away most of what a new box would cover is. A column close to the eye, or a gap, doesn't count. */
function usualDepth(view: ModelView, middle: ViewPoint): number {
  const { camera, size } = view;
  const places = [...pointsAround(middle, (VIEW_SHARE / 2) * Math.min(size.width, size.height))];
  const hits = places.flatMap((place) => view.pickSurface(place) ?? []);
  const depths = hits.map(({ point }) => depthOf(camera, point)).sort((a, b) => a - b);
  return depths[depths.length >> 1] ?? targetDistance(camera);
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
