/*
 * Turns a section into filled line decorations. A horizontal or vertical section gives one
 * rectangle that reaches across the model's extent, and a box gives six, two for each of its axes.
 * In both cases outlineOf works out an origin, two spanning axes and a range along each, and
 * rectangle makes the points from them.
 */
import { along, dot, subtract } from '../model/geometry/vectors';
import type { Box, Point } from '../model/types';
import { cornersOf } from '../view/camera';
import type { Decoration } from '../view/ModelView';
import { axesOfShape, type Section, SectionKind } from './Section';

export const SECTION_COLOR = '#f07f13';
const PLANE_FILL = '#f07f1314';
const BOX_FILL = '#f07f1308';

type Range = [from: number, to: number];

/** The faces of a box, or a rectangle in the plane of a section that spans the model. */
export function outlineOf({ type, shape }: Section, extent: Box): Decoration[] {
  const { centre, size } = shape;
  const axes = axesOfShape(shape);
  if (type !== SectionKind.Box) {
    const spanning = [axes[0], axes[type === SectionKind.Horizontal ? 1 : 2]];
    // The range starts from the section's centre, which need not be the model's: an extent from 0
    // to 10 along an axis with the centre at 3 gives -3 to 7.
    const ranges = spanning.map((axis): Range => {
      const reach = cornersOf(extent).map((corner) => dot(subtract(corner, centre), axis));
      return [Math.min(...reach), Math.max(...reach)];
    });
    return [rectangle(centre, spanning, ranges, PLANE_FILL)];
  }
  return axes.flatMap((normal, i) => {
    const spanning = axes.filter((_, other) => other !== i);
    // Leaves out the same index as the axes above, so that each length stays paired with its axis.
    const ranges = size.filter((_, other) => other !== i).map((length): Range => [-length / 2, length / 2]);
    // A size of 4 along the normal puts the two faces at 2 and -2 from the centre.
    return [1, -1].map((side) => rectangle(along(centre, normal, (side * size[i]) / 2), spanning, ranges, BOX_FILL));
  });
}

function rectangle(origin: Point, [u, v]: Point[], [[left, right], [bottom, top]]: Range[], fill: string): Decoration {
  const at = (x: number, y: number) => along(along(origin, u, x), v, y);
  // The first corner comes again at the end to close the line.
  const points = [at(left, bottom), at(right, bottom), at(right, top), at(left, top), at(left, bottom)];
  return { kind: 'line', points, color: SECTION_COLOR, fill };
}
