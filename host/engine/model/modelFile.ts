import type { Database } from './Database';
import type { Geometry, Shape } from './types';

/** Marks an SQLite file as a packaged model ("KLVR"). */
const APPLICATION_ID = 0x4b4c5652;
export const FORMAT_VERSION = 2;

/**
 * A packaged model is one SQLite file with these tables. Elements are numbered in the order of their ids, and the
 * typed arrays in the table `array` follow that numbering: the geometry, the sub-categories, and copies of three
 * columns of `element`. Older files have no sub-categories.
 */
export const SCHEMA = `
  PRAGMA application_id = ${APPLICATION_ID};
  PRAGMA user_version = ${FORMAT_VERSION};
  CREATE TABLE facts (json TEXT NOT NULL, thumbnail BLOB);
  CREATE TABLE model (id INTEGER PRIMARY KEY, name TEXT NOT NULL, description TEXT NOT NULL);
  CREATE TABLE category (id INTEGER PRIMARY KEY, name TEXT NOT NULL, description TEXT NOT NULL);
  CREATE TABLE subCategory (id INTEGER PRIMARY KEY, categoryId INTEGER NOT NULL, name TEXT NOT NULL);
  CREATE TABLE class (id INTEGER PRIMARY KEY, schema TEXT NOT NULL, name TEXT NOT NULL, label TEXT NOT NULL);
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
  CREATE TABLE embeddedFile (name TEXT PRIMARY KEY, description TEXT NOT NULL, mediaType TEXT NOT NULL, content BLOB);
  CREATE TABLE savedView (json TEXT NOT NULL, thumbnail BLOB);
  CREATE TABLE array (name TEXT PRIMARY KEY, content BLOB);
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

export function writeGeometry(database: Database, { shapes, ...arrays }: Geometry): void {
  writeArrays(database, {
    ...arrays,
    shapeSizes: Uint32Array.from(shapes.flatMap((shape) => [shape.positions.length, shape.indices.length])),
    positions: joinBytes(shapes.map((shape) => shape.positions)),
    normals: joinBytes(shapes.map((shape) => shape.normals)),
    indices: joinBytes(shapes.map((shape) => shape.indices)),
  });
}

export function writeArrays(database: Database, arrays: Record<string, ArrayBufferView>): void {
  database.runForEach(
    'INSERT INTO array VALUES (?, ?)',
    Object.entries(arrays).map(([name, array]) => [name, bytesOf(array)]),
  );
}

export function readArray(database: Database, name: string): ArrayBufferLike {
  const [bytes] = database.column<Uint8Array>('SELECT content FROM array WHERE name = ?', [name]);
  return (bytes ?? new Uint8Array()).buffer;
}

export function readGeometry(database: Database): Geometry {
  const read = (name: string) => readArray(database, name);
  const sizes = new Uint32Array(read('shapeSizes'));
  const positions = new Float32Array(read('positions'));
  const normals = new Float32Array(read('normals'));
  const indices = new Uint32Array(read('indices'));
  const shapes: Shape[] = [];
  for (let i = 0, vertex = 0, index = 0; i < sizes.length; vertex += sizes[i], index += sizes[i + 1], i += 2) {
    shapes.push({
      positions: positions.subarray(vertex, vertex + sizes[i]),
      normals: normals.subarray(vertex, vertex + sizes[i]),
      indices: indices.subarray(index, index + sizes[i + 1]),
    });
  }
  return {
    shapes,
    firstParts: new Uint32Array(read('firstParts')),
    partShapes: new Uint32Array(read('partShapes')),
    partColors: new Uint32Array(read('partColors')),
    partMatrices: new Float32Array(read('partMatrices')),
    boxes: new Float32Array(read('boxes')),
  };
}

function bytesOf(array: ArrayBufferView): Uint8Array {
  return new Uint8Array(array.buffer, array.byteOffset, array.byteLength);
}

export function joinBytes(arrays: ArrayBufferView[]): Uint8Array<ArrayBuffer> {
  const joined = new Uint8Array(arrays.reduce((sum, array) => sum + array.byteLength, 0));
  let offset = 0;
  for (const array of arrays) {
    joined.set(bytesOf(array), offset);
    offset += array.byteLength;
  }
  return joined;
}
