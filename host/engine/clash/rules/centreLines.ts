import { along, cross, length, normalize, subtract } from '../../model/geometry/vectors';
import type { Point, Shape } from '../../model/types';

/** The sides of a box point the way of some large triangle's, so only these are tried. */
const TRIED_TRIANGLES = 24;
/** A box along the shape's own axes is kept unless another is smaller than this share of it. */
const SMALLER = 0.999;
/** Lets boxes around flat shapes be compared. */
const LEAST_THICKNESS = 0.001;
const OWN_AXES: Point[] = [
  [1, 0, 0],
  [0, 1, 0],
  [0, 0, 1],
];

type Line = [start: Point, end: Point];

interface FittedBox {
  size: number;
  centreLines: Line[];
}

const known = new WeakMap<Shape, Line[]>();

/**
 * The three lines that join the middles of opposite faces of the smallest box around a shape, in its coordinates. Solids
 * that a file describes by their faces can lie askew in these.
 */
export function centreLinesOf(shape: Shape): Line[] {
  if (!known.has(shape)) {
    let smallest = fitBox(shape, OWN_AXES);
    for (const axes of likelyAxes(shape)) {
      const box = fitBox(shape, axes);
      if (box.size < smallest.size * SMALLER) smallest = box;
    }
    known.set(shape, smallest.centreLines);
  }
  return known.get(shape)!;
}

/** The normals of the largest triangles, each with the directions of the triangle's edges. */
function likelyAxes({ positions, indices }: Shape): Point[][] {
  const corner = (index: number) => [0, 1, 2].map((axis) => positions[indices[index] * 3 + axis]) as Point;
  const triangles = Array.from({ length: indices.length / 3 }, (_, i) => {
    const [a, b, c] = [0, 1, 2].map((side) => corner(i * 3 + side));
    const edges = [subtract(b, a), subtract(c, b), subtract(a, c)];
    const normal = cross(edges[0], edges[1]);
    return { edges, normal, area: length(normal) };
  });
  return triangles
    .filter(({ area }) => area > 0)
    .sort((one, other) => other.area - one.area)
    .slice(0, TRIED_TRIANGLES)
    .flatMap(({ edges, normal }) =>
      edges.map((edge) => {
        const [first, second] = [normalize(edge), normalize(normal)];
        return [first, second, cross(first, second)];
      }),
    );
}

function fitBox({ positions }: Shape, axes: Point[]): FittedBox {
  const [low, high] = [axes.map(() => Infinity), axes.map(() => -Infinity)];
  for (let i = 0; i < positions.length; i += 3) {
    for (let axis = 0; axis < 3; axis++) {
      const [x, y, z] = axes[axis];
      const place = positions[i] * x + positions[i + 1] * y + positions[i + 2] * z;
      low[axis] = Math.min(low[axis], place);
      high[axis] = Math.max(high[axis], place);
    }
  }
  const centre = axes.reduce<Point>((sum, axis, i) => along(sum, axis, (low[i] + high[i]) / 2), [0, 0, 0]);
  return {
    size: axes.reduce((product, _, i) => product * (high[i] - low[i] + LEAST_THICKNESS), 1),
    centreLines: axes.map((axis, i): Line => {
      const half = (high[i] - low[i]) / 2;
      return [along(centre, axis, -half), along(centre, axis, half)];
    }),
  };
}
