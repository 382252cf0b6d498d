import { add, along, between, cross, distance, dot, normalize, scale, subtract } from '../model/geometry/vectors';
import type { Box, Point, ViewCamera } from '../model/types';
import type { Ray } from '../picking/ray';

// Cameras are values: each function returns a new one.

/** A point of a viewport in layout units, from its top-left corner. */
export interface ViewPoint {
  x: number;
  y: number;
}

export interface ViewSize {
  width: number;
  height: number;
}

/** A part of a viewport, in layout units from its top-left corner. */
export interface ViewArea extends ViewSize {
  left: number;
  top: number;
}

/** In radians. The heading runs clockwise from north, which is +Y; the pitch is positive upwards. */
export interface Orientation {
  heading: number;
  pitch: number;
}

export const RADIANS_PER_DEGREE = Math.PI / 180;
const QUARTER_TURN = Math.PI / 2;
const DEFAULT_FIELD_OF_VIEW = 40;
/** Leaves room around what is fitted. */
const FIT_MARGIN = 1.12;
const SHORTEST_TARGET_DISTANCE = 0.05;

export const STANDARD_ORIENTATIONS = {
  Top: { heading: 0, pitch: -QUARTER_TURN },
  Bottom: { heading: 0, pitch: QUARTER_TURN },
  Front: { heading: 0, pitch: 0 },
  Back: { heading: Math.PI, pitch: 0 },
  Left: { heading: QUARTER_TURN, pitch: 0 },
  Right: { heading: -QUARTER_TURN, pitch: 0 },
  Iso: { heading: Math.PI / 4, pitch: -Math.atan(Math.SQRT1_2) },
} satisfies Record<string, Orientation>;
export type StandardView = keyof typeof STANDARD_ORIENTATIONS;

export function isStandardView(name: unknown): name is StandardView {
  return typeof name === 'string' && Object.hasOwn(STANDARD_ORIENTATIONS, name);
}

export const INITIAL_CAMERA: ViewCamera = {
  eye: [-10, -10, 8],
  target: [0, 0, 0],
  up: [0, 0, 1],
  fieldOfView: DEFAULT_FIELD_OF_VIEW,
  isPerspective: true,
};

export function axesOf({ eye, target, up }: ViewCamera): { right: Point; up: Point; forward: Point } {
  const forward = normalize(subtract(target, eye));
  const side = cross(forward, up);
  // A camera that looks along its own up vector has north at the top.
  const right: Point = dot(side, side) > 1e-12 ? normalize(side) : [1, 0, 0];
  return { right, up: cross(right, forward), forward };
}

export function orientationOf(camera: ViewCamera): Orientation {
  const { right, up, forward } = axesOf(camera);
  return { heading: Math.atan2(-right[1], right[0]), pitch: Math.atan2(forward[2], up[2]) };
}

/**
 * Half the view's width and height at a distance of 1. In an upright viewport the field of view spans the width, so
 * that a saved view is not cut off at the sides on a phone.
 */
export function lensOf({ fieldOfView }: ViewCamera, { width, height }: ViewSize): { x: number; y: number } {
  const perUnit = Math.tan((fieldOfView * RADIANS_PER_DEGREE) / 2) / Math.min(width, height);
  return { x: perUnit * width, y: perUnit * height };
}

export function viewDistance(a: ViewPoint, b: ViewPoint): number {
  return Math.hypot(a.x - b.x, a.y - b.y);
}

/** The point about which the camera turns. */
export function pivotOf(camera: ViewCamera): Point {
  const { target, pivotOffset } = camera;
  if (!pivotOffset) return target;
  const { right, up } = axesOf(camera);
  const reach = targetDistance(camera);
  return along(along(target, right, pivotOffset.x * reach), up, pivotOffset.y * reach);
}

export function targetDistance({ eye, target }: ViewCamera): number {
  return distance(eye, target);
}

/** How far a point lies in front of the eye. */
export function depthOf(camera: ViewCamera, point: Point): number {
  return dot(subtract(point, camera.eye), axesOf(camera).forward);
}

/** The point of the world that appears at a point of the viewport and has the given depth. */
export function unproject(camera: ViewCamera, size: ViewSize, { x, y }: ViewPoint, depth: number): Point {
  const { right, up, forward } = axesOf(camera);
  const lens = lensOf(camera, size);
  const reach = camera.isPerspective ? depth : targetDistance(camera);
  const centre = along(camera.eye, forward, depth);
  const beside = along(centre, right, ((2 * x) / size.width - 1) * lens.x * reach);
  return along(beside, up, (1 - (2 * y) / size.height) * lens.y * reach);
}

/** Where a point of the world appears in the viewport, or null if it lies behind a perspective camera. */
export function project(camera: ViewCamera, size: ViewSize, point: Point): ViewPoint | null {
  const { right, up } = axesOf(camera);
  const lens = lensOf(camera, size);
  const reach = camera.isPerspective ? depthOf(camera, point) : targetDistance(camera);
  if (reach <= 0) return null;
  const offset = subtract(point, camera.eye);
  return {
    x: ((1 + dot(offset, right) / (lens.x * reach)) * size.width) / 2,
    y: ((1 - dot(offset, up) / (lens.y * reach)) * size.height) / 2,
  };
}

/** A camera without perspective also sees what lies behind its eye. */
export function rayThrough(camera: ViewCamera, size: ViewSize, at: ViewPoint): Ray {
  const origin = unproject(camera, size, at, 0);
  const direction = normalize(subtract(unproject(camera, size, at, 1), origin));
  return { origin, direction, near: camera.isPerspective ? 0 : -Infinity, far: Infinity };
}

export function move(camera: ViewCamera, offset: Point): ViewCamera {
  return { ...camera, eye: add(camera.eye, offset), target: add(camera.target, offset) };
}

/** Turns the camera around a pivot, which keeps its place in the picture. The camera never tips over. */
export function turnTo(camera: ViewCamera, { heading, pitch }: Orientation, pivot = pivotOf(camera)): ViewCamera {
  const level: Point = [Math.sin(heading), Math.cos(heading), 0];
  const tilt = Math.max(-QUARTER_TURN, Math.min(QUARTER_TURN, pitch));
  const forward = along(scale(level, Math.cos(tilt)), [0, 0, 1], Math.sin(tilt));
  const right: Point = [level[1], -level[0], 0];
  const up = cross(right, forward);
  const before = axesOf(camera);
  const offset = subtract(camera.eye, pivot);
  const beside = along(along(pivot, right, dot(offset, before.right)), up, dot(offset, before.up));
  const eye = along(beside, forward, dot(offset, before.forward));
  return { ...camera, eye, target: along(eye, forward, targetDistance(camera)), up };
}

export function turnBy(camera: ViewCamera, change: Orientation, pivot = pivotOf(camera)): ViewCamera {
  const { heading, pitch } = orientationOf(camera);
  return turnTo(camera, { heading: heading + change.heading, pitch: pitch + change.pitch }, pivot);
}

/** Makes everything around a point appear `magnification` times as large. The point keeps its place in the picture. */
export function zoomAbout(camera: ViewCamera, point: Point, magnification: number): ViewCamera {
  const reach = camera.isPerspective ? Math.abs(depthOf(camera, point)) : targetDistance(camera);
  const wanted = reach / magnification;
  // Very close to a surface, a perspective camera passes through it, and one without perspective stops.
  const isTooClose = wanted < SHORTEST_TARGET_DISTANCE && magnification > 1;
  const { forward } = axesOf(camera);
  if (isTooClose) return camera.isPerspective ? move(camera, scale(forward, 2 * SHORTEST_TARGET_DISTANCE)) : camera;
  const eye = between(point, camera.eye, 1 / magnification);
  return { ...camera, eye, target: along(eye, forward, Math.max(wanted, SHORTEST_TARGET_DISTANCE)) };
}

/** Keeps the camera's direction and makes the box fill the viewport, or only an area of it. */
export function fitBox(
  camera: ViewCamera,
  size: ViewSize,
  box: Box,
  { margin = FIT_MARGIN, area }: { margin?: number; area?: ViewArea } = {},
): ViewCamera {
  const { right, up, forward } = axesOf(camera);
  const lens = lensOf(camera, size);
  const centre = centreOf(box);
  const { left, top, width, height } = area ?? { left: 0, top: 0, ...size };
  // The middle of the area, and half its size, at a distance of 1 from the eye.
  const middle = {
    x: ((2 * left + width) / size.width - 1) * lens.x,
    y: (1 - (2 * top + height) / size.height) * lens.y,
  };
  const half = { x: (lens.x * width) / size.width, y: (lens.y * height) / size.height };
  const distances = cornersOf(box).map((corner) => {
    const offset = subtract(corner, centre);
    const behind = camera.isPerspective ? dot(offset, forward) : 0;
    const beside = Math.abs(dot(offset, right) - middle.x * behind) / half.x;
    const above = Math.abs(dot(offset, up) - middle.y * behind) / half.y;
    return margin * Math.max(beside, above) - behind;
  });
  const reach = Math.max(SHORTEST_TARGET_DISTANCE, ...distances);
  const target = along(along(centre, right, -middle.x * reach), up, -middle.y * reach);
  return { ...camera, target, eye: along(target, forward, -reach), pivotOffset: area && middle };
}

/**
 * Like `fitBox`, for a camera that may stand beside the box, as after a walk. If the area lies higher or lower, such a
 * camera turns. If it moved down or up instead, it would see the box from below or above.
 */
export function fitBoxFromBeside(
  camera: ViewCamera,
  size: ViewSize,
  box: Box,
  options: { margin?: number; area?: ViewArea },
): ViewCamera {
  const fitted = fitBox(camera, size, box, options);
  const shift = fitted.pivotOffset?.y;
  if (!shift || !camera.isPerspective || !isBeside(camera, box)) return fitted;
  return fitBox(turnBy(camera, { heading: 0, pitch: -Math.atan(shift) }), size, box, options);
}

/** Whether the eye is at the height of the box, and the camera looks neither down on it nor up to it. */
export function isBeside(camera: ViewCamera, { min, max }: Box): boolean {
  const height = camera.eye[2];
  return height >= min[2] && height <= max[2] && Math.abs(orientationOf(camera).pitch) < QUARTER_TURN / 2;
}

/** The camera a share of the way from one to the other. */
export function blend(from: ViewCamera, to: ViewCamera, share: number): ViewCamera {
  const [start, end] = [orientationOf(from), orientationOf(to)];
  const turn = Math.atan2(Math.sin(end.heading - start.heading), Math.cos(end.heading - start.heading));
  const turned = turnBy(from, { heading: turn * share, pitch: (end.pitch - start.pitch) * share });
  const target = between(from.target, to.target, share);
  const reach = targetDistance(from) * (targetDistance(to) / targetDistance(from)) ** share;
  const fieldOfView = from.fieldOfView + (to.fieldOfView - from.fieldOfView) * share;
  return { ...to, fieldOfView, up: turned.up, target, eye: along(target, axesOf(turned).forward, -reach) };
}

export function centreOf({ min, max }: Box): Point {
  return between(min, max, 0.5);
}

export function diagonalOf({ min, max }: Box): number {
  return distance(min, max);
}

export function cornersOf({ min, max }: Box): Point[] {
  return [min, max].flatMap(([x]) => [min, max].flatMap(([, y]) => [min, max].map(([, , z]): Point => [x, y, z])));
}
