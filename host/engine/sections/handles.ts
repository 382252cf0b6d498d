import { along, dot, scale, subtract } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import { cornersOf, type ViewPoint } from '../view/camera';
import type { Decoration, ModelView } from '../view/ModelView';
import { followAxis, followTurn, snapAngle, unitAt } from './drags';
import { SECTION_COLOR } from './outline';
import { axesOfShape, keptSideOf, type Section, SectionKind, type SectionShape } from './Section';

export type EditMode = 'move' | 'resize' | 'rotate';

/** A point of the picture at which the user drags a section. */
export interface Handle {
  point: Point;
  color: string;
  /** The line or ring along which the handle moves. */
  guide?: Decoration;
  /** Returns a function that gives the changed shape for each later place of the pointer. */
  grab(start: ViewPoint): (to: ViewPoint) => Partial<SectionShape>;
}

const AXIS_COLORS = ['#d93a3a', '#2f9e44', '#1c6fd6'];
/** In layout units. */
const ARM_LENGTH = 70;
const RING_RADIUS = 80;
const RING_SEGMENTS = 48;
/** In metres. */
const THINNEST_BOX = 0.05;

export function handlesOf(section: Section, mode: EditMode, view: ModelView): Handle[] {
  const { shape } = section;
  if (mode === 'rotate') return turnHandles(shape, view);
  if (section.type !== SectionKind.Box) return [moveHandle(shape, scale(keptSideOf(section), -1), SECTION_COLOR, view)];
  return axesOfShape(shape).flatMap((axis, i) =>
    mode === 'move'
      ? moveHandle(shape, axis, AXIS_COLORS[i], view)
      : [1, -1].map((side) => faceHandle(shape, i, scale(axis, side), view)),
  );
}

/** The centre stays within the model's reach, so that a section cannot get lost. */
function moveHandle({ centre }: SectionShape, axis: Point, color: string, view: ModelView): Handle {
  const point = along(centre, axis, ARM_LENGTH * unitAt(view, centre));
  const reach = cornersOf(view.scene.model.extent).map((corner) => dot(subtract(corner, centre), axis));
  const [least, most] = [Math.min(0, ...reach), Math.max(0, ...reach)];
  return {
    point,
    color,
    guide: { kind: 'line', points: [centre, point], color },
    grab(start) {
      const travelTo = followAxis(view, start, point, axis);
      return (to) => ({ centre: along(centre, axis, Math.max(least, Math.min(most, travelTo(to)))) });
    },
  };
}

/** Moves one face of a box, while the opposite one stays. */
function faceHandle({ centre, size }: SectionShape, index: number, outward: Point, view: ModelView): Handle {
  const point = along(centre, outward, size[index] / 2);
  return {
    point,
    color: AXIS_COLORS[index],
    grab(start) {
      const travelTo = followAxis(view, start, point, outward);
      return (to) => {
        const growth = Math.max(THINNEST_BOX - size[index], travelTo(to));
        const grown: Point = [...size];
        grown[index] += growth;
        return { centre: along(centre, outward, growth / 2), size: grown };
      };
    },
  };
}

/** Four handles on a level ring. One of them is within easy reach from every side. */
function turnHandles({ centre, angle }: SectionShape, view: ModelView): Handle[] {
  const radius = RING_RADIUS * unitAt(view, centre);
  const onRing = (turns: number) => {
    const bearing = angle + turns * 2 * Math.PI;
    return along(centre, [Math.cos(bearing), Math.sin(bearing), 0], radius);
  };
  const points = Array.from({ length: RING_SEGMENTS + 1 }, (_, i) => onRing(i / RING_SEGMENTS));
  const grab = (start: ViewPoint) => {
    const turnTo = followTurn(view, start, centre);
    return (to: ViewPoint) => ({ angle: snapAngle(angle + turnTo(to)) });
  };
  return [0, 0.25, 0.5, 0.75].map((turns) => ({
    point: onRing(turns),
    color: SECTION_COLOR,
    guide: turns === 0 ? { kind: 'line', points, color: SECTION_COLOR } : undefined,
    grab,
  }));
}
