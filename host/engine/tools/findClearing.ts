import { along } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import { categoryTest } from '../model/volumes';
import type { ModelView } from '../view/ModelView';
import { TERRAIN } from './Ground';

/** How far from all that is built somebody has to stand to see it. */
const ROOM = 5;

/** Goes from a point against a level direction, past all that is built there, to the next free place. */
export function findClearing(view: ModelView, from: Point, direction: Point): Point {
  const { scene, size } = view;
  const { model } = scene;
  // A narrow picture shows less of what is near.
  const room = ROOM * Math.max(1, size.height / size.width);
  const isTerrain = categoryTest(model, TERRAIN);
  const backwards: Point = [-direction[0], -direction[1], 0];
  const stretches = view
    .visibleElements()
    .filter((element) => model.hasGeometry(element) && !isTerrain(element))
    .map((element) => stretchNear(from, backwards, model.geometry.boxes.subarray(element * 6, element * 6 + 6), room))
    .filter(([start, end]) => start <= end)
    .sort(([a], [b]) => a - b);
  let distance = 0;
  for (const [start, end] of stretches) {
    if (start > distance) break;
    distance = Math.max(distance, end);
  }
  return along(from, backwards, distance);
}

/** Between which distances a level path leads over, under or close by a box. The start exceeds the end if it never does. */
function stretchNear(from: Point, direction: Point, box: Float32Array, room: number): [start: number, end: number] {
  let [start, end] = [0, Infinity];
  for (const axis of [0, 1]) {
    const [min, max] = [box[axis] - room - from[axis], box[axis + 3] + room - from[axis]];
    if (direction[axis] === 0) {
      if (min > 0 || max < 0) return [1, 0];
      continue;
    }
    const [a, b] = [min / direction[axis], max / direction[axis]];
    start = Math.max(start, Math.min(a, b));
    end = Math.min(end, Math.max(a, b));
  }
  return [start, end];
}
