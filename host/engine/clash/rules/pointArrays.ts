import { along, cross, distance, length, normalize, subtract } from '../../model/geometry/vectors';
import type { OpenModel } from '../../model/OpenModel';
import type { Geometry, Point } from '../../model/types';
import { clashTexts } from '../strings';
import { centreLinesOf } from './centreLines';

/** As the rule scripts take it. */
interface RulePoint {
  x: number;
  y: number;
  z: number;
}

/** Models store no lists of points, so this property of every element is derived from its geometry. */
export const AXIS_PROPERTY = { name: 'AxisEndPoints', label: clashTexts.axisEndPoints };

const AXES = [0, 1, 2];

/** Returns the two ends of the longest centre line of any of an element's parts, in metres. */
export function axisOf({ geometry }: OpenModel, element: number): RulePoint[] {
  let longest: Point[] = [];
  for (let part = geometry.firstParts[element]; part < geometry.firstParts[element + 1]; part++) {
    for (const [start, end] of centreLines(geometry, part)) {
      if (longest.length === 0 || distance(start, end) > distance(longest[0], longest[1])) longest = [start, end];
    }
  }
  return longest.map(([x, y, z]) => ({ x, y, z }));
}

/** Whether all points lie within the tolerance of the endless line through the first and the last of `line`. */
export function areOnLine(line: RulePoint[], points: RulePoint[], tolerance: number): boolean {
  const toPoint = ({ x, y, z }: RulePoint): Point => [x, y, z];
  const start = toPoint(line[0]);
  const direction = normalize(subtract(toPoint(line[line.length - 1]), start));
  if (length(direction) === 0) return false;
  return points.every((point) => length(cross(subtract(toPoint(point), start), direction)) <= tolerance);
}

/** The lines through the middle of a part, in world coordinates. */
function centreLines({ shapes, partShapes, partMatrices }: Geometry, part: number): Point[][] {
  const column = (index: number) => AXES.map((row) => partMatrices[part * 16 + index * 4 + row]) as Point;
  const toWorld = (point: Point) => AXES.reduce((sum, axis) => along(sum, column(axis), point[axis]), column(3));
  return centreLinesOf(shapes[partShapes[part]]).map((line) => line.map(toWorld));
}
