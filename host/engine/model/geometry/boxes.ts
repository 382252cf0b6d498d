import type { Box } from '../types';

/** The box around some entries of an array of boxes (six numbers each), or around all. Null if they are all empty. */
export function boxAround(boxes: Float32Array, entries?: Iterable<number>): Box | null {
  const box: Box = { min: [Infinity, Infinity, Infinity], max: [-Infinity, -Infinity, -Infinity] };
  const include = (entry: number) => {
    for (let axis = 0; axis < 3; axis++) {
      box.min[axis] = Math.min(box.min[axis], boxes[entry * 6 + axis]);
      box.max[axis] = Math.max(box.max[axis], boxes[entry * 6 + 3 + axis]);
    }
  };
  if (entries) for (const entry of entries) include(entry);
  else for (let entry = 0; entry < boxes.length / 6; entry++) include(entry);
  return box.min[0] <= box.max[0] ? box : null;
}
