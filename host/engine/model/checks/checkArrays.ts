import { sprintf } from 'sprintf-js';
import type { Database } from '../Database';
import { IdKind, idAt } from '../ids';
import type { ModelArrays } from '../modelFile';
import { modelTexts } from '../strings';
import { demand, isNumber } from './Damage';

/**
 * What a model may have when all its parts are written out, as for drawing. A small file can ask for more, because any
 * number of parts can use the same shape, and the browser would end the page.
 */
const MOST_VERTICES = 60_000_000;
const MOST_INDICES = 180_000_000;

type Numbers = Int32Array | Uint32Array | Float32Array | Int8Array;

/** Throws unless the typed arrays of a model fit each other and its tables. */
export function checkArrays(arrays: ModelArrays, database: Database): void {
  const { parents, elementModels, elementCategories, elementSubCategories } = arrays;
  const countOf = (table: string, kind: IdKind) => countRows(database, table, kind);
  const elementCount = countOf('element', IdKind.element);
  requireLength(parents, elementCount);
  requireLength(elementModels, elementCount);
  requireLength(elementCategories, elementCount);
  requireRange(elementModels, 0, countOf('model', IdKind.model));
  requireRange(elementCategories, 0, countOf('category', IdKind.category));
  // The oldest files have no sub-categories.
  if (elementSubCategories.length > 0) {
    requireLength(elementSubCategories, elementCount);
    requireRange(elementSubCategories, -1, countOf('subCategory', IdKind.subCategory));
  }
  // A parent comes before its children, so no element can be above itself.
  demand(
    parents.every((parent, element) => parent >= -1 && parent < element),
    modelTexts.impossibleParent,
  );
  checkGeometry(arrays, elementCount);
}

function checkGeometry(arrays: ModelArrays, elementCount: number): void {
  const { firstParts, partShapes, partColors, partMatrices, boxes } = arrays;
  requireLength(firstParts, elementCount + 1);
  requireLength(boxes, elementCount * 6);
  requireLength(partColors, partShapes.length);
  requireLength(partMatrices, partShapes.length * 16);
  demand(
    firstParts[0] === 0 &&
      firstParts[elementCount] === partShapes.length &&
      firstParts.every((first, element) => element === 0 || first >= firstParts[element - 1]),
    modelTexts.strayParts,
  );
  for (let i = 0; i < boxes.length; i += 6) requireBox(boxes.subarray(i, i + 6));
  demand(partMatrices.every(isNumber), modelTexts.impossiblePosition);
  checkShapes(arrays);
}

function checkShapes({ shapeSizes, positions, normals, indices, partShapes }: ModelArrays): void {
  const shapeCount = shapeSizes.length / 2;
  demand(Number.isInteger(shapeCount), modelTexts.incompleteShape);
  requireRange(partShapes, 0, shapeCount);
  let [firstPosition, firstIndex] = [0, 0];
  for (let shape = 0; shape < shapeCount; shape++) {
    const [positionCount, indexCount] = shapeSizes.subarray(shape * 2, shape * 2 + 2);
    demand(positionCount % 3 === 0 && indexCount % 3 === 0, modelTexts.incompleteShape);
    requireRange(indices.subarray(firstIndex, firstIndex + indexCount), 0, positionCount / 3);
    firstPosition += positionCount;
    firstIndex += indexCount;
  }
  requireLength(positions, firstPosition);
  requireLength(normals, firstPosition);
  requireLength(indices, firstIndex);
  demand(positions.every(isNumber), modelTexts.impossiblePosition);

  let [vertexCount, indexCount] = [0, 0];
  for (const shape of partShapes) {
    vertexCount += shapeSizes[shape * 2] / 3;
    indexCount += shapeSizes[shape * 2 + 1];
  }
  demand(vertexCount <= MOST_VERTICES && indexCount <= MOST_INDICES, modelTexts.geometryIsTooLarge);
}

/** Also checks that the ids of the rows follow each other without gaps, as their indices do. */
function countRows(database: Database, table: string, kind: IdKind): number {
  const [[count, first, last]] = database.rows(`SELECT count(*), min(id), max(id) FROM ${table}`) as [
    number,
    ...string[],
  ][];
  const isGapless = count === 0 || (String(first) === idAt(kind, 0) && String(last) === idAt(kind, count - 1));
  demand(isGapless, sprintf(modelTexts.tableHasGaps, table));
  return count;
}

/** The box of an element without geometry goes from Infinity to -Infinity. */
function requireBox(box: Float32Array): void {
  const isEmpty = box.every((value, i) => value === (i < 3 ? Infinity : -Infinity));
  demand(
    isEmpty || (box.every(isNumber) && [0, 1, 2].every((axis) => box[axis] <= box[axis + 3])),
    modelTexts.impossibleSize,
  );
}

function requireLength(array: Numbers, length: number): void {
  demand(array.length === length, modelTexts.arraysDoNotFit);
}

function requireRange(indices: Int32Array | Uint32Array, least: number, end: number): void {
  for (const index of indices) demand(index >= least && index < end, modelTexts.brokenReference);
}
