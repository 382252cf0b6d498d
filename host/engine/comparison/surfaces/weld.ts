/** In metres. Corners in one cell of this size are one. */
const CELL = 1e-4;
/** The share of a cell's size by which rounding may move a corner across its border. */
const BORDER = 0.05;

/** Returns one number for each corner, which is the same for all corners at one place. */
export function weld(corners: Float64Array, count: number): Int32Array {
  const vertices = new Int32Array(count);
  const firsts = new Map<number, number>();
  for (let corner = 0; corner < count; corner++) {
    const [x, y, z] = [0, 1, 2].map((axis) => corners[corner * 3 + axis] / CELL);
    let first: number | undefined;
    for (const i of cellsAt(x))
      for (const j of cellsAt(y)) for (const k of cellsAt(z)) first ??= firsts.get(hashOf(i, j, k));
    vertices[corner] = first ?? corner;
    if (first === undefined) firsts.set(hashOf(Math.floor(x), Math.floor(y), Math.floor(z)), corner);
  }
  return vertices;
}

/** The cell of a coordinate, and the next one if the coordinate lies on their border. */
function cellsAt(coordinate: number): number[] {
  const low = Math.floor(coordinate - BORDER);
  const high = Math.floor(coordinate + BORDER);
  return low === high ? [low] : [low, high];
}

function hashOf(x: number, y: number, z: number): number {
  let hash = 0;
  for (const value of [x, y, z]) {
    hash = Math.imul(hash ^ value, 0x9e3779b1);
    hash ^= hash >>> 15;
  }
  return hash;
}
