/*
 * Flattens the parts of all elements into shared typed arrays and reads single elements back out
 * of them. Parts lie in element order, so two neighbouring entries of `firstParts` bound an
 * element's run. Shapes are numbered by object identity, and the other arrays refer to them by
 * that number.
 */
import type { Geometry, Shape } from '../types';

/** A shape at its place. */
export interface Part {
  shape: Shape;
  /** 4 x 4 by columns. */
  matrix: ArrayLike<number>;
  /** 0xRRGGBBAA. */
  color: number;
}

/** Packs the parts of all elements into arrays. Parts that use the same shape object share it. */
export function packGeometry(elements: (readonly Part[])[]): Geometry {
  const partCount = elements.reduce((sum, parts) => sum + parts.length, 0);
  const shapeIndices = new Map<Shape, number>();
  // Elements with 2, 0 and 3 parts give 0, 2, 2, 5; the extra last entry ends the last run.
  const firstParts = new Uint32Array(elements.length + 1);
  const partShapes = new Uint32Array(partCount);
  const partColors = new Uint32Array(partCount);
  const partMatrices = new Float32Array(partCount * 16);
  const boxes = new Float32Array(elements.length * 6);
  let next = 0;
  elements.forEach((parts, element) => {
    for (const { shape, matrix, color } of parts) {
      // Numbers follow first use, which is also the order of the map's keys, so they index
      // `shapes` below.
      if (!shapeIndices.has(shape)) shapeIndices.set(shape, shapeIndices.size);
      partShapes[next] = shapeIndices.get(shape)!;
      partColors[next] = color;
      partMatrices.set(matrix, next * 16);
      next++;
    }
    firstParts[element + 1] = next;
    // Without vertices the box keeps its infinite start values, by which `mainBoxAround` skips it.
    boxes.set(boxOf(parts), element * 6);
  });
  return { shapes: [...shapeIndices.keys()], firstParts, partShapes, partColors, partMatrices, boxes };
}

/** The parts of one element of packed geometry. They share its arrays. */
export function partsOf(
  { shapes, firstParts, partShapes, partColors, partMatrices }: Geometry,
  element: number,
): Part[] {
  const parts: Part[] = [];
  for (let part = firstParts[element]; part < firstParts[element + 1]; part++) {
    // A view, not a copy: writing to it changes the packed geometry.
    const matrix = partMatrices.subarray(part * 16, (part + 1) * 16);
    parts.push({ shape: shapes[partShapes[part]], matrix, color: partColors[part] });
  }
  return parts;
}

function boxOf(parts: readonly Part[]): number[] {
  const box = [Infinity, Infinity, Infinity, -Infinity, -Infinity, -Infinity];
  for (const { shape, matrix } of parts) {
    const { positions } = shape;
    for (let axis = 0; axis < 3; axis++) {
      const x = matrix[axis];
      const y = matrix[4 + axis];
      const z = matrix[8 + axis];
      const offset = matrix[12 + axis];
      for (let i = 0; i < positions.length; i += 3) {
        const value = x * positions[i] + y * positions[i + 1] + z * positions[i + 2] + offset;
        // Both tests must run, since the first vertex sets minimum and maximum alike.
        if (value < box[axis]) box[axis] = value;
        if (value > box[axis + 3]) box[axis + 3] = value;
      }
    }
  }
  return box;
}
