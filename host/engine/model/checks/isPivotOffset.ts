import type { ViewCamera } from '../types';
import { isNumber } from './Damage';

/** Farther from the middle than any picture reaches. */
const LARGEST = 1000;

/** Whether something from outside can be the pivot of a camera, which may also have none. */
export function isPivotOffset(value: unknown): value is ViewCamera['pivotOffset'] {
  const { x, y } = Object(value);
  return value === undefined || [x, y].every((offset) => isNumber(offset) && Math.abs(offset) <= LARGEST);
}
