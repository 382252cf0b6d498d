import { distance } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import type { Decoration, ModelView } from '../view/ModelView';
import type { Compass } from './Compass';
import { Mode } from './enums';

/** In layout units. */
const RADIUS = 36;
const AXIS_LENGTH = 1.4;
const COLORS = { frame: '#008be1', fill: '#008be122', x: '#d93a3a', y: '#2f9e44', point: '#ffc000' };

const SQUARE = [
  [1, 1],
  [-1, 1],
  [-1, -1],
  [1, -1],
  [1, 1],
];
const CIRCLE_STEPS = 32;
const CIRCLE = Array.from({ length: CIRCLE_STEPS + 1 }, (_, step) => {
  const angle = (2 * Math.PI * step) / CIRCLE_STEPS;
  return [Math.cos(angle), Math.sin(angle)];
});

/**
 * The compass, at the same size whatever the zoom, and the point, which locks can keep away from the marker. A line leads
 * to the point from where the axis lock holds, or else from where the locked values count.
 */
export function drawCompass(view: ModelView, compass: Compass, point: Point, axisStart: Point | null): Decoration[] {
  const { origin } = compass;
  const radius = distance(view.pointBeside(origin, { x: 0, y: 0 }), view.pointBeside(origin, { x: RADIUS, y: 0 }));
  const inPlane = ([x, y]: number[]) => compass.toWorld([x * radius, y * radius, 0]);
  const outline = (compass.mode === Mode.Polar ? CIRCLE : SQUARE).map(inPlane);
  const decorations: Decoration[] = [
    { kind: 'line', points: outline, color: COLORS.frame, fill: COLORS.fill },
    { kind: 'line', points: [origin, inPlane([AXIS_LENGTH, 0])], color: COLORS.x },
    { kind: 'line', points: [origin, inPlane([0, AXIS_LENGTH])], color: COLORS.y },
    { kind: 'marker', point, color: COLORS.point },
  ];
  const start = axisStart ?? (compass.locks.size > 0 ? origin : null);
  if (start) decorations.unshift({ kind: 'line', points: [start, point], color: COLORS.point });
  return decorations;
}
