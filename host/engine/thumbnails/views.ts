/*
 * Builds cameras and adds saved views to a model under construction. `lookAt` makes a perspective
 * camera from two points, and `seeAll` starts from one to find the distance at which the model's
 * main box fits. The resulting cameras can be rendered directly or stored with the builder.
 */
import { mainBoxAround } from '../model/geometry/boxes';
import { along, between, dot, normalize, subtract } from '../model/geometry/vectors';
import type { ModelBuilder } from '../model/ModelBuilder';
import type { Id, Point, SavedView, ViewCamera } from '../model/types';
import { cornersOf } from '../view/camera';
import { axesOf } from './renderThumbnail';

const FIELD_OF_VIEW = 40;
const WIDE_ASPECT = 1.45;

export function lookAt(eye: Point, target: Point, fieldOfView = FIELD_OF_VIEW): ViewCamera {
  // An up vector parallel to the line of sight would leave the camera without a right axis, so
  // vertical views take Y as up.
  const isVertical = eye[0] === target[0] && eye[1] === target[1];
  return { eye, target, up: isVertical ? [0, 1, 0] : [0, 0, 1], fieldOfView, isPerspective: true };
}

/** A camera that sees the whole model from one side. Below a `margin` of 1 it cuts off the corners. */
export function seeAll(builder: ModelBuilder, side: Point, { isPerspective = true, margin = 1.05 } = {}): ViewCamera {
  const box = mainBoxAround(builder.geometry.boxes) ?? { min: [0, 0, 0], max: [1, 1, 1] };
  const target = between(box.min, box.max, 0.5);
  // The distance of 1 is provisional, since the axes depend on the direction alone.
  const camera = { ...lookAt(along(target, side, 1), target), isPerspective };
  const [right, up, forward] = axesOf(camera);
  const slope = Math.tan((FIELD_OF_VIEW * Math.PI) / 360);
  const distances = cornersOf(box).map((corner) => {
    const offset = subtract(corner, target);
    const sideways = Math.max(Math.abs(dot(offset, right)), Math.abs(dot(offset, up)));
    const fitting = (sideways * margin) / slope;
    // A corner nearer to the eye needs more distance: 1 m sideways and 1 m towards the eye gives
    // about 2.88 + 1 = 3.88 m. Without perspective, distance just sets the scale, and the second
    // term keeps the eye in front of the box.
    return isPerspective ? fitting - dot(offset, forward) : Math.max(fitting, -dot(offset, forward) * margin);
  });
  return { ...camera, eye: along(target, normalize(side), Math.max(...distances)) };
}

export function addView(
  builder: ModelBuilder,
  name: string,
  camera: ViewCamera,
  hiddenCategories: Id[] = [],
): SavedView {
  // Numbers follow the current count, so ids stay unique as long as no view is removed.
  const id = `view-${builder.savedViews.length + 1}`;
  const view = { id, name, camera, hiddenCategories, hiddenModels: [] };
  builder.savedViews.push(view);
  return view;
}

/** Adds a view from outside that fills a wide viewport. A narrower viewport shows it from further away. */
export function addWideView(...parameters: Parameters<typeof addView>): void {
  // Works after the view was added because `addView` returns the same object that it stored.
  addView(...parameters).aspect = WIDE_ASPECT;
}
