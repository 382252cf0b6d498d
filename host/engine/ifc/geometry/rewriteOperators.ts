import { cross, dot, length, normalize, scale, subtract } from '../../model/geometry/vectors';
import type { Point } from '../../model/types';
import { type Attribute, type Entity, type IfcFile, numbersOf } from '../IfcFile';
import { type MesherInput, real } from './MesherInput';

const NEARLY_ZERO = 1e-6;
const [X, Y, Z]: Point[] = [
  [1, 0, 0],
  [0, 1, 0],
  [0, 0, 1],
];

const PLAIN = /^\(\$,\$,#\d+,(1\.0*|\$)(,\$)?\);$/;

/** The transformations of mapped items and derived profiles. */
export const OPERATORS = ['2D', '3D'].flatMap((size) =>
  ['', 'NONUNIFORM'].map((kind) => `IFCCARTESIANTRANSFORMATIONOPERATOR${size}${kind}`),
);

/** Completes the axes and scales that transformations leave out. web-ifc would shear and flatten what they draw. */
export function rewriteOperators(input: MesherInput): void {
  const { file } = input;
  for (const type of OPERATORS) {
    input.rewriteEach(input.idsOf(type), (id) => {
      if (isPlain(file, id)) return;
      const operator = file.get(id);
      const is3D = type.includes('3D');
      const [x, y, z] = axesOf(file, operator, is3D).map((axis) =>
        input.add('IFCDIRECTION', axis.slice(0, is3D ? 3 : 2).map(real)),
      );
      const [scaleX, scaleY, scaleZ] = scalesOf(operator).map(real);
      const values = [x, y, input.argumentsOf(id)[2], scaleX];
      input.replace(
        id,
        `${type.replace('NONUNIFORM', '')}NONUNIFORM`,
        ...values,
        ...(is3D ? [z, scaleY, scaleZ] : [scaleY]),
      );
    });
  }
}

/** Whether a transformation does no more than move something, as most do. */
export function isPlain({ step }: IfcFile, id: number): boolean {
  return PLAIN.test(step.argumentsOf(id));
}

/** A scale that is left out is that of the first axis. */
export function scalesOf({ Scale, Scale2, Scale3 }: Entity): number[] {
  const [first = 1] = numbersOf(Scale);
  return [first, numbersOf(Scale2)[0] ?? first, numbersOf(Scale3)[0] ?? first];
}

/** The axes of a transformation as the standard derives them. They may mirror. */
function axesOf(file: IfcFile, { Axis1, Axis2, Axis3 }: Entity, is3D: boolean): Point[] {
  const given = (axis: Attribute, otherwise: Point): Point => {
    const [x = 0, y = 0, z = 0] = numbersOf(file.follow(axis).DirectionRatios);
    return Math.hypot(x, y, z) > 0 ? normalize([x, y, z]) : otherwise;
  };
  const z = is3D ? given(Axis3, Z) : Z;
  // Seen from above, the second axis alone gives the first one.
  const preferred = !is3D && !Axis1 && Axis2 ? cross(given(Axis2, Y), Z) : given(Axis1, X);
  const x = square(preferred, [z]) ?? square(Y, [z])!;
  const ahead = cross(z, x);
  return [x, square(given(Axis2, is3D ? Y : ahead), [z, x]) ?? ahead, z];
}

/** The direction at right angles to others that comes closest to a given one. */
function square(direction: Point, others: Point[]): Point | undefined {
  const rest = others.reduce((left, other) => subtract(left, scale(other, dot(left, other))), direction);
  return length(rest) > NEARLY_ZERO ? normalize(rest) : undefined;
}
