/** The number of viewport slots, and the most rows and columns that the tiling tries. */
export const MAX_VIEWS = 8;

const TARGET_ASPECT = 3 / 2;

export interface ViewportsAlignment {
  rows: number;
  cols: number;
  /** The width of a cell divided by its height. */
  aspect: number;
  firstViewportCols: number;
  firstViewportRows: number;
}

/** The distances of a tile from the container's edges, in percent. */
interface TileInsets {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** Chooses the grid whose cells come closest to 3:2. If it has a spare cell, the first tile takes two. */
export function computeAlignment(count: number, width: number, height: number): ViewportsAlignment {
  const grid = listGrids(count, width, height).reduce((best, next) =>
    distanceFromTarget(next.aspect) < distanceFromTarget(best.aspect) ? next : best,
  );
  const { rows, cols } = grid;
  const hasSpareCell = rows * cols > count;
  const spansColumns = distanceFromTarget((2 * rows) / cols) <= distanceFromTarget((2 * cols) / rows);
  return {
    ...grid,
    firstViewportCols: hasSpareCell && spansColumns ? 2 : 1,
    firstViewportRows: hasSpareCell && !spansColumns ? 2 : 1,
  };
}

/** Places the tiles row by row, without gaps. */
export function placeTiles(count: number, alignment: ViewportsAlignment): TileInsets[] {
  const { rows, cols, firstViewportCols, firstViewportRows } = alignment;
  const [cellWidth, cellHeight] = [100 / cols, 100 / rows];
  const tiles: TileInsets[] = [];
  let [row, column] = [0, 0];
  for (let i = 0; i < count; i++) {
    const [columnSpan, rowSpan] = i === 0 ? [firstViewportCols, firstViewportRows] : [1, 1];
    tiles.push({
      left: cellWidth * column,
      top: cellHeight * row,
      right: 100 - cellWidth * (column + columnSpan),
      bottom: 100 - cellHeight * (row + rowSpan),
    });
    column += columnSpan;
    if (column < cols) continue;
    row++;
    column = row < firstViewportRows ? 1 : 0;
  }
  return tiles;
}

function listGrids(count: number, width: number, height: number): { rows: number; cols: number; aspect: number }[] {
  const sizes = Array.from({ length: MAX_VIEWS }, (_, i) => i + 1);
  return sizes
    .flatMap((rows) => sizes.map((cols) => ({ rows, cols, aspect: width / cols / (height / rows) })))
    .filter(({ rows, cols }) => rows * cols === count || rows * cols === count + 1);
}

function distanceFromTarget(aspect: number): number {
  return Math.abs(TARGET_ASPECT - aspect);
}
