import type { SectionRecord, SectionType } from '../../../src/app/sections/messages';
import { scale } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import type { Owned } from '../model/UserRecords';
import type { ClipPlane } from '../picking/ray';
import { boxPlanes } from '../view/clipping';

export const SectionKind = { Horizontal: 0, Vertical: 1, Box: 2 } as const satisfies Record<string, SectionType>;

export const UP: Point = [0, 0, 1];

/** Where a section lies, in the coordinates of the geometry. */
export interface SectionShape {
  /** The middle of a box, or the point of a plane at which its handles are. */
  centre: Point;
  /** The lengths of a box along its own axes. A plane has no use for them. */
  size: Point;
  /** Radians counter-clockwise around the vertical. */
  angle: number;
  /** Unless it is flipped, a plane keeps what lies below it, or on the side to which its own Y axis points. */
  isFlipped: boolean;
}

/** Plain data that JSON can hold. It is replaced, never changed. */
export interface Section extends SectionRecord, Owned {
  shape: SectionShape;
}

export function axesOfShape({ angle }: SectionShape): Point[] {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  return [[cos, sin, 0], [-sin, cos, 0], UP];
}

/** The direction in which a horizontal or vertical section keeps the model. */
export function keptSideOf({ type, shape }: Section): Point {
  const side = type === SectionKind.Horizontal ? scale(UP, -1) : axesOfShape(shape)[1];
  return shape.isFlipped ? scale(side, -1) : side;
}

export function planesOf(section: Section): ClipPlane[] {
  const { centre, size } = section.shape;
  if (section.type === SectionKind.Box) return boxPlanes(centre, size, axesOfShape(section.shape));
  return [{ point: centre, normal: keptSideOf(section) }];
}

/** The heights of the top and the bottom of a box. For a plane, both are the height of its centre. */
export function heightsOf({ type, shape: { centre, size } }: Section): { top: number; bottom: number } {
  const half = type === SectionKind.Box ? size[2] / 2 : 0;
  return { top: centre[2] + half, bottom: centre[2] - half };
}

export function withHeights({ centre, size }: SectionShape, top: number, bottom: number): Partial<SectionShape> {
  return { centre: [centre[0], centre[1], (top + bottom) / 2], size: [size[0], size[1], top - bottom] };
}
