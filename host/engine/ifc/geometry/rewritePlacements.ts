import { type Entity, type IfcFile, numbersOf, references } from '../IfcFile';
import { type MesherInput, real } from './MesherInput';
import { type Corner, unit } from './outlines';

/** The arguments of a placement that has an axis but no reference direction. */
const AXIS_ONLY = /#(\d+)\s*,\s*\$\s*\)\s*;$/;

/** Rewrites the placements that web-ifc gets wrong. */
export function rewritePlacements(input: MesherInput): void {
  completeAxes(input);
  placeOnGrids(input);
}

/** The default reference direction is X. Where the axis is X too, the standard takes Y, and web-ifc loses the element. */
function completeAxes(input: MesherInput): void {
  const { file } = input;
  input.rewriteEach(input.idsOf('IFCAXIS2PLACEMENT3D'), (id) => {
    const axis = AXIS_ONLY.exec(file.step.argumentsOf(id))?.[1];
    if (!axis) return;
    const [, y, z] = numbersOf(file.get(Number(axis)).DirectionRatios);
    if (Math.hypot(y, z) > 1e-9) return;
    input.replace(
      id,
      'IFCAXIS2PLACEMENT3D',
      ...input.argumentsOf(id).slice(0, 2),
      input.add('IFCDIRECTION', '(0.,1.,0.)'),
    );
  });
}

/** Replaces each place on the crossing of two straight grid lines by its coordinates. */
function placeOnGrids(input: MesherInput): void {
  const { file } = input;
  const gridPlacements = new Map<number, number>();
  for (const { UAxes, VAxes, WAxes, ObjectPlacement } of input.idsOf('IFCGRID').map((id) => file.get(id)))
    for (const axis of [UAxes, VAxes, WAxes].flatMap((axes) => references(axes)))
      gridPlacements.set(axis, references(ObjectPlacement)[0]);
  input.rewriteEach(input.idsOf('IFCGRIDPLACEMENT'), (id) => {
    const { PlacementLocation, PlacementRefDirection } = file.get(id);
    const [crossing, towards] = [file.follow(PlacementLocation), file.follow(PlacementRefDirection)];
    const at = crossingPoint(file, crossing);
    if (!at) return;
    const [east = 1, north = 0] =
      crossingPoint(file, towards)?.map((to, axis) => to - at[axis]) ?? numbersOf(towards.DirectionRatios);
    const axes = input.add(
      'IFCAXIS2PLACEMENT3D',
      input.add('IFCCARTESIANPOINT', at.map(real)),
      input.add('IFCDIRECTION', '(0.,0.,1.)'),
      input.add('IFCDIRECTION', [east, north, 0].map(real)),
    );
    const grid = gridPlacements.get(references(crossing.IntersectingAxes)[0]);
    input.replace(id, 'IFCLOCALPLACEMENT', grid ? `#${grid}` : '$', axes);
  });
}

function crossingPoint(file: IfcFile, { IntersectingAxes, OffsetDistances }: Entity): number[] | undefined {
  const offsets = numbersOf(OffsetDistances);
  const [a, b] = file.followAll(IntersectingAxes).map((axis, i) => lineOf(file, axis, offsets[i] ?? 0));
  if (!a || !b) return undefined;
  const determinant = a.left[0] * b.left[1] - a.left[1] * b.left[0];
  const x = (a.distance * b.left[1] - b.distance * a.left[1]) / determinant;
  const y = (b.distance * a.left[0] - a.distance * b.left[0]) / determinant;
  return Number.isFinite(x + y) ? [x, y, offsets[2] ?? 0] : undefined;
}

/** A grid line, moved to its left by an offset, as its normal and its distance from zero. */
function lineOf(file: IfcFile, { AxisCurve, SameSense }: Entity, offset: number) {
  const corners = cornersOf(file, file.follow(AxisCurve));
  if (corners.length !== 2) return undefined;
  const [from, to] = SameSense?.[0].value === 'F' ? corners.reverse() : corners;
  const left: Corner = unit([from[1] - to[1], to[0] - from[0]]);
  return { left, distance: left[0] * from[0] + left[1] * from[1] + offset };
}

/** The corners of a flat polyline. */
function cornersOf(file: IfcFile, { Points }: Entity): Corner[] {
  const numbers = file
    .followAll(Points)
    .flatMap((point) => numbersOf(point.CoordList ?? point.Coordinates?.slice(0, 2)));
  return Array.from({ length: numbers.length / 2 }, (_, i) => [numbers[i * 2], numbers[i * 2 + 1]]);
}
