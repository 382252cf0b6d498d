import type { Database } from './Database';
import { packNormals } from './geometry/packNormals';
import type { Geometry, Shape } from './types';

/** Marks an SQLite file as a packaged model ("KLVR"). */
const APPLICATION_ID = 0x4b4c5652;
export const FORMAT_VERSION = 3;
/**
 * Files of this version have their typed arrays in a table `array`. The oldest of them have no sub-categories. Their
 * pictures of the views are not used, because the host draws its own.
 */
const TABLE_VERSION = 2;

/** The typed arrays of a model. Those of elements follow the order of the elements' ids. */
const ARRAY_TYPES = {
  parents: Int32Array,
  elementModels: Int32Array,
  elementCategories: Int32Array,
  elementSubCategories: Int32Array,
  firstParts: Uint32Array,
  partShapes: Uint32Array,
  partColors: Uint32Array,
  partMatrices: Float32Array,
  boxes: Float32Array,
  /** For each shape, the lengths of its positions and of its indices. */
  shapeSizes: Uint32Array,
  positions: Float32Array,
  indices: Uint32Array,
  // The last one, because its length need not be a multiple of four.
  normals: Int8Array,
};
type ArrayName = keyof typeof ARRAY_TYPES;
export type ModelArrays = { [Name in ArrayName]: (typeof ARRAY_TYPES)[Name]['prototype'] };
const ARRAY_NAMES = Object.keys(ARRAY_TYPES) as ArrayName[];

/**
 * A packaged model is an SQLite file with these tables, followed by the typed arrays. An opened file's arrays are used
 * where they lie, without being copied or parsed.
 */
export const SCHEMA = `
  PRAGMA application_id = ${APPLICATION_ID};
  PRAGMA user_version = ${FORMAT_VERSION};
  CREATE TABLE facts (json TEXT NOT NULL);
  CREATE TABLE model (id INTEGER PRIMARY KEY, name TEXT NOT NULL, description TEXT NOT NULL);
  CREATE TABLE category (id INTEGER PRIMARY KEY, name TEXT NOT NULL, description TEXT NOT NULL);
  CREATE TABLE subCategory (id INTEGER PRIMARY KEY, categoryId INTEGER NOT NULL, name TEXT NOT NULL);
  CREATE TABLE class (
    id INTEGER PRIMARY KEY, schema TEXT NOT NULL, name TEXT NOT NULL, label TEXT NOT NULL, bases TEXT NOT NULL);
  CREATE TABLE property (
    id INTEGER PRIMARY KEY, name TEXT NOT NULL, label TEXT NOT NULL, "group" TEXT NOT NULL, type TEXT NOT NULL,
    unit TEXT NOT NULL);
  CREATE TABLE classProperty (classId INTEGER, propertyId INTEGER, PRIMARY KEY (classId, propertyId)) WITHOUT ROWID;
  CREATE TABLE element (
    id INTEGER PRIMARY KEY, classId INTEGER NOT NULL, modelId INTEGER NOT NULL, categoryId INTEGER NOT NULL,
    parentId INTEGER, label TEXT NOT NULL, globalId TEXT NOT NULL);
  CREATE INDEX elementByParent ON element (parentId);
  CREATE TABLE propertyValue (
    elementId INTEGER, propertyId INTEGER, value, PRIMARY KEY (elementId, propertyId)) WITHOUT ROWID;
  CREATE TABLE relationship (name TEXT NOT NULL, sourceId INTEGER NOT NULL, targetId INTEGER NOT NULL);
  CREATE INDEX relationshipBySource ON relationship (sourceId);
  CREATE INDEX relationshipByTarget ON relationship (targetId);
  CREATE TABLE link (elementId INTEGER NOT NULL, kind TEXT NOT NULL, label TEXT NOT NULL, target TEXT NOT NULL);
  CREATE TABLE embeddedFile (
    name TEXT PRIMARY KEY, description TEXT NOT NULL, mediaType TEXT NOT NULL,
    content BLOB NOT NULL);
  CREATE TABLE savedView (json TEXT NOT NULL);
`;

/** The format version of a packaged model, or null for any other file. */
export function formatVersionOf(file: Uint8Array): number | null {
  const HEADER_SIZE = 100;
  const VERSION_OFFSET = 60;
  const APPLICATION_ID_OFFSET = 68;
  if (file.length < HEADER_SIZE) return null;
  const header = new DataView(file.buffer, file.byteOffset, HEADER_SIZE);
  return header.getUint32(APPLICATION_ID_OFFSET) === APPLICATION_ID ? header.getUint32(VERSION_OFFSET) : null;
}

export function canRead(formatVersion: number): boolean {
  return formatVersion === FORMAT_VERSION || formatVersion === TABLE_VERSION;
}

/** Joins the two parts of a packaged model. Between them stand the lengths of the arrays. */
export function joinFile(database: Uint8Array, arrays: ModelArrays): Uint8Array<ArrayBuffer> {
  const ordered = ARRAY_NAMES.map((name) => arrays[name]);
  return joinBytes([database, Uint32Array.from(ordered, ({ length }) => length), ...ordered]);
}

/** The inverse of `joinFile`. The arrays share the memory of the file. */
export function splitFile(file: Uint8Array): { database: Uint8Array; arrays: ModelArrays | null } {
  if (formatVersionOf(file) === TABLE_VERSION) return { database: file, arrays: null };
  const databaseSize = sizeOfDatabase(file);
  // Typed arrays must begin at a multiple of their items' size. A file that was read by itself does.
  const { buffer, byteOffset } = (file.byteOffset % 4 === 0 ? file : file.slice()) as Uint8Array<ArrayBuffer>;
  const lengths = new Uint32Array(buffer, byteOffset + databaseSize, ARRAY_NAMES.length);
  let offset = lengths.byteOffset + lengths.byteLength;
  const arrays = ARRAY_NAMES.map((name, i) => {
    const array = new ARRAY_TYPES[name](buffer, offset, lengths[i]);
    offset += array.byteLength;
    return [name, array];
  });
  return { database: file.subarray(0, databaseSize), arrays: Object.fromEntries(arrays) };
}

/** Reads the arrays of a file whose database holds them. */
export function readArrayTable(database: Database): ModelArrays {
  const contents = new Map(database.rows('SELECT name, content FROM array') as [string, Uint8Array<ArrayBuffer>][]);
  const bufferOf = (name: ArrayName) => contents.get(name)?.buffer ?? new ArrayBuffer(0);
  const arrays = ARRAY_NAMES.map((name) => [name, new ARRAY_TYPES[name](bufferOf(name))]);
  return { ...Object.fromEntries(arrays), normals: packNormals(new Float32Array(bufferOf('normals'))) };
}

export function toArrays({ shapes, ...arrays }: Geometry) {
  return {
    ...arrays,
    shapeSizes: Uint32Array.from(shapes.flatMap((shape) => [shape.positions.length, shape.indices.length])),
    positions: new Float32Array(joinBytes(shapes.map((shape) => shape.positions)).buffer),
    normals: new Int8Array(joinBytes(shapes.map((shape) => shape.normals)).buffer),
    indices: new Uint32Array(joinBytes(shapes.map((shape) => shape.indices)).buffer),
  };
}

/** The inverse of `toArrays`. The shapes share the memory of the arrays. */
export function toGeometry(arrays: ModelArrays): Geometry {
  const { shapeSizes: sizes, positions, normals, indices } = arrays;
  const { firstParts, partShapes, partColors, partMatrices, boxes } = arrays;
  const shapes: Shape[] = [];
  for (let i = 0, vertex = 0, index = 0; i < sizes.length; vertex += sizes[i], index += sizes[i + 1], i += 2) {
    shapes.push({
      positions: positions.subarray(vertex, vertex + sizes[i]),
      normals: normals.subarray(vertex, vertex + sizes[i]),
      indices: indices.subarray(index, index + sizes[i + 1]),
    });
  }
  return { shapes, firstParts, partShapes, partColors, partMatrices, boxes };
}

/** SQLite's header has the size of a page, where 1 stands for 65,536 bytes, and the number of pages. */
function sizeOfDatabase(file: Uint8Array): number {
  const PAGE_SIZE_OFFSET = 16;
  const PAGE_COUNT_OFFSET = 28;
  const header = new DataView(file.buffer, file.byteOffset);
  const pageSize = header.getUint16(PAGE_SIZE_OFFSET);
  return (pageSize === 1 ? 0x10000 : pageSize) * header.getUint32(PAGE_COUNT_OFFSET);
}

export function joinBytes(arrays: ArrayBufferView[]): Uint8Array<ArrayBuffer> {
  const joined = new Uint8Array(arrays.reduce((sum, array) => sum + array.byteLength, 0));
  let offset = 0;
  for (const array of arrays) {
    joined.set(new Uint8Array(array.buffer, array.byteOffset, array.byteLength), offset);
    offset += array.byteLength;
  }
  return joined;
}
