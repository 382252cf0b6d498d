import { subtract } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import {
  diagonalOf,
  move,
  pivotOf,
  targetDistance,
  turnBy,
  type ViewPoint,
  viewDistance,
  zoomAbout,
} from '../view/camera';
import type { ModelView } from '../view/ModelView';
import type { Drag } from './Tool';

// The drags that move the camera. Each holds on to the point of the model at which it began.

/** A drag across the viewport's shorter side turns the camera by this angle. */
const ORBIT_ANGLE = Math.PI;
const LOOK_ANGLE = Math.PI / 3;
/** A drag or wheel turn of this many units doubles the magnification. */
const DOUBLING_DRAG = 150;
const DOUBLING_WHEEL = 400;
/** In diagonals of the model. Farther away, the user would lose sight of it. */
const FARTHEST_DISTANCE = 30;

export function orbit(view: ModelView, start: ViewPoint): Drag {
  return turnAround(view, start, view.pick(start)?.point ?? pivotOf(view.camera), ORBIT_ANGLE);
}

/** Turns the head: the picture follows the pointer. */
export function lookAround(view: ModelView, start: ViewPoint): Drag {
  return turnAround(view, start, null, -LOOK_ANGLE);
}

export function pan(view: ModelView, start: ViewPoint): Drag {
  const held = view.pointAt(start);
  return { move: (to) => bringUnder(view, held, to) };
}

/** Dragging upwards magnifies. */
export function zoomByDrag(view: ModelView, start: ViewPoint): Drag {
  const held = view.pointAt(start);
  return inSteps(start, (_, y) => magnify(view, held, 2 ** (-y / DOUBLING_DRAG)));
}

export function zoomByWheel(view: ModelView, at: ViewPoint, turn: number): void {
  magnify(view, view.pointAt(at), 2 ** (-turn / DOUBLING_WHEEL));
}

/** Two fingers zoom and pan at once. Returns the function that takes their new places. */
export function pinch(view: ModelView, first: ViewPoint, second: ViewPoint): (a: ViewPoint, b: ViewPoint) => void {
  const held = view.pointAt(midpoint(first, second));
  let lastSpan = span(first, second);
  return (a, b) => {
    magnify(view, held, span(a, b) / lastSpan);
    bringUnder(view, held, midpoint(a, b));
    lastSpan = span(a, b);
  };
}

/** Draws a rectangle, and then makes it fill the viewport. */
export function windowArea(view: ModelView, start: ViewPoint, onDone: () => void): Drag {
  let end = start;
  return {
    move(to) {
      end = to;
      const corners = [start, { x: to.x, y: start.y }, to, { x: start.x, y: to.y }, start];
      const points = corners.map((corner) => view.pointBeside(view.camera.target, corner));
      view.decorate('windowArea', [{ kind: 'line', points, color: '#008be1', fill: '#008be126' }]);
    },
    end(isCancelled) {
      view.decorate('windowArea', []);
      if (isCancelled) return;
      zoomToWindow(view, start, end);
      onDone();
    },
  };
}

export function magnify(view: ModelView, point: Point, magnification: number): void {
  const camera = zoomAbout(view.camera, point, magnification);
  const isTooFar = targetDistance(camera) > FARTHEST_DISTANCE * diagonalOf(view.scene.model.extent);
  if (magnification > 1 || !isTooFar) view.moveCamera(camera);
}

function zoomToWindow(view: ModelView, a: ViewPoint, b: ViewPoint): void {
  const { width, height } = view.size;
  const centre = view.pointAt(midpoint(a, b));
  const centred = move(view.camera, subtract(centre, view.pointBeside(centre, { x: width / 2, y: height / 2 })));
  const share = Math.max(Math.abs(a.x - b.x) / width, Math.abs(a.y - b.y) / height);
  if (share > 0) view.update({ camera: { ...zoomAbout(centred, centre, 1 / share), pivotOffset: undefined } });
}

/** Without a pivot, the camera turns around its eye. */
function turnAround(view: ModelView, start: ViewPoint, pivot: Point | null, angle: number): Drag {
  const perUnit = angle / Math.min(view.size.width, view.size.height);
  return inSteps(start, (x, y) => {
    view.moveCamera(turnBy(view.camera, { heading: x * perUnit, pitch: -y * perUnit }, pivot ?? view.camera.eye));
  });
}

function bringUnder(view: ModelView, point: Point, at: ViewPoint): void {
  view.moveCamera(move(view.camera, subtract(point, view.pointBeside(point, at))));
}

function inSteps(start: ViewPoint, step: (x: number, y: number) => void): Drag {
  let last = start;
  return {
    move(to) {
      step(to.x - last.x, to.y - last.y);
      last = to;
    },
  };
}

function midpoint(a: ViewPoint, b: ViewPoint): ViewPoint {
  return { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 };
}

/** Never 0, so that spans can be divided. */
export function span(a: ViewPoint, b: ViewPoint): number {
  return Math.max(1, viewDistance(a, b));
}
