import { type Entity, type IfcFile, numbersOf } from '../IfcFile';

export type Corner = [x: number, y: number];

/** The corners of a flat polyline. An indexed curve gives its points, so that each of its arcs becomes two lines. */
export function cornersOf(file: IfcFile, { Points }: Entity): Corner[] {
  const numbers = file
    .followAll(Points)
    .flatMap((point) => numbersOf(point.CoordList ?? point.Coordinates?.slice(0, 2)));
  return Array.from({ length: numbers.length / 2 }, (_, i) => [numbers[i * 2], numbers[i * 2 + 1]]);
}

export function unit([x, y]: Corner): Corner {
  return [x / Math.hypot(x, y), y / Math.hypot(x, y)];
}
