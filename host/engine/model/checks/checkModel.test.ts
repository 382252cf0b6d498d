/*
 * Runs `checkModel` on packaged models that must pass and on damaged ones that must be refused.
 * Apart from the samples, the files derive from one small test model, which is split into its
 * database and its arrays, changed in one of the two and joined again. The half that stays as it
 * was lets a case show that tables and arrays are also compared with each other. Cases of cut or
 * overwritten bytes skip the splitting and work on the file itself.
 */
import { describe, expect, test } from 'vitest';
import { buildSample } from '../../samples/buildSample';
import { Database } from '../Database';
import { joinFile, type ModelArrays, splitFile } from '../modelFile';
import { buildTestModel } from '../testModel';
import { checkModel } from './checkModel';

/**
 * Shared by the tests below, so none may write into it. That is why the byte cases call `slice`
 * before `fill`, which works in place.
 */
const sound = await buildTestModel().write();

/**
 * Runs the SQL on the tables and joins the result with the unchanged arrays, so deleting elements
 * here leaves arrays that are too long for the table.
 */
async function changeTables(sql: string): Promise<Uint8Array> {
  const { database: tables, arrays } = splitFile(sound);
  const database = await Database.open(tables);
  database.run(sql);
  return joinFile(database.export(), arrays!);
}

/**
 * Without a WHERE clause, this changes every row of the table. `path` goes without the leading
 * `$.`, and `json_set` adds the last member if it is absent, as it may be for
 * `lengthUnit.forAreas`.
 */
function changeJson(table: string, path: string, value: number): Promise<Uint8Array> {
  return changeTables(`UPDATE ${table} SET json = json_set(json, '$.${path}', ${value})`);
}

/**
 * Arrays that `change` doesn't return stay as they are.
 */
function changeArrays(change: (arrays: ModelArrays) => Partial<ModelArrays>): Uint8Array {
  const { database, arrays } = splitFile(sound);
  return joinFile(database, { ...arrays!, ...change(arrays!) });
}

test.each(['plant', 'building'] as const)('the sample "%s" is sound', async (sample) => {
  await checkModel(await buildSample(sample).write());
});

test('a long property value and a link to a whole document are sound', async () => {
  // `hex` writes two characters per byte, so this text has 2,000,000, twenty times
  // `MOST_CHARACTERS`. `checkTables` exempts the column `target` from that limit.
  const text = 'hex(zeroblob(1000000))';
  const sql = `UPDATE propertyValue SET value = ${text}; INSERT INTO link SELECT id, 'D', 'D', ${text} FROM element LIMIT 1`;
  await checkModel(await changeTables(sql));
});

test('a file that was packaged before classes had bases and categories had parts is sound', async () => {
  const { database: tables, arrays } = splitFile(await changeTables('ALTER TABLE class DROP COLUMN bases'));
  const database = await Database.open(tables);
  database.run('DROP TABLE subCategory');
  // The array has to be empty as well: `checkArrays` then skips the sub-categories, whose table it
  // could not count after the DROP.
  const older = joinFile(database.export(), { ...arrays!, elementSubCategories: new Int32Array() });
  expect(await checkModel(older)).toMatchObject({ elementIds: { count: 5 } });
});

describe('damage is found in a model', () => {
  // Each case is a function, so its file is made when its test runs. Values are chosen to just
  // miss a rule: `zeroblob(60000)` becomes 120,000 characters where 100,000 are allowed, and 3e38
  // still fits a 32-bit float but exceeds the 1e12 of `isNumber`.
  test.each<[string, () => Uint8Array | Promise<Uint8Array>]>([
    [
      'with a view in place of a table',
      () => changeTables('ALTER TABLE element RENAME TO e; CREATE VIEW element AS SELECT * FROM e'),
    ],
    ['without a column', () => changeTables('ALTER TABLE element DROP COLUMN label')],
    [
      'with a value that is computed when it is read',
      () => changeTables('ALTER TABLE model ADD COLUMN more AS (abs(-9223372036854775808))'),
    ],
    [
      'with a document that has no content',
      () =>
        changeTables(
          'DROP TABLE embeddedFile; CREATE TABLE embeddedFile (name TEXT PRIMARY KEY, description TEXT, mediaType TEXT, content BLOB); INSERT INTO embeddedFile (name, description, mediaType) VALUES (1, 2, 3)',
        ),
    ],
    ['with bytes for a text', () => changeTables("UPDATE element SET label = x'00'")],
    [
      'with a label that is longer than any name',
      () => changeTables('UPDATE element SET label = hex(zeroblob(60000))'),
    ],
    [
      'with a saved view whose name is longer than any other',
      () => changeTables("UPDATE savedView SET json = json_set(json, '$.name', hex(zeroblob(60000)))"),
    ],
    ['with fewer elements in the table than in the arrays', () => changeTables('DELETE FROM element WHERE id % 5 = 0')],
    ['with an element of no class', () => changeTables('UPDATE element SET classId = 99')],
    ['with a description that is no JSON', () => changeTables("UPDATE facts SET json = '{'")],
    ['with a date that no calendar has', () => changeJson('facts', 'creationDate', 1e300)],
    ['with a unit for areas that has no length', () => changeJson('facts', 'lengthUnit.forAreas', 5)],
    ['with a saved view from a place that is too far away', () => changeJson('savedView', 'camera.eye[0]', 1e300)],
    ['with a saved view that looks at its own place', () => changeJson('savedView', 'camera.target[1]', -15)],
    ['with a class whose bases are no list', () => changeTables("UPDATE class SET bases = '5'")],
    ['without a description', () => changeTables('DELETE FROM facts')],
    ['with a saved view that has no camera', () => changeTables(`UPDATE savedView SET json = '{"id":"a","name":"a"}'`)],
    [
      'with a vertex that does not exist',
      () => changeArrays(({ indices }) => ({ indices: replaced(indices, 3, 1e6) })),
    ],
    [
      'with a shape that does not exist',
      () => changeArrays(({ partShapes }) => ({ partShapes: replaced(partShapes, 0, 7) })),
    ],
    [
      'with elements that contain each other',
      () => changeArrays(({ parents }) => ({ parents: replaced(parents, 0, 1) })),
    ],
    [
      'with a position that is no number',
      () => changeArrays(({ positions }) => ({ positions: replaced(positions, 0, NaN) })),
    ],
    [
      'with a position beyond all planets',
      () => changeArrays(({ positions }) => ({ positions: replaced(positions, 0, 3e38) })),
    ],
    [
      'with a size that has only one end',
      () => changeArrays(({ boxes }) => ({ boxes: replaced(boxes, 0, -Infinity) })),
    ],
    ['with parts that overlap', () => changeArrays(({ firstParts }) => ({ firstParts: replaced(firstParts, 1, 9) }))],
    ['with more triangles than any device can show', () => changeArrays(repeatShape)],
    ['that is cut off', () => sound.slice(0, -10)],
    ['that ends within its tables', () => sound.slice(0, 30_000)],
    ['with other bytes within its tables', () => sound.slice().fill(77, 20_000, 60_000)],
  ])('%s', async (_, damaged) => {
    // The pattern accepts any `Damage` but not a bare SQLite error, and doesn't tell which check
    // found the problem. `damaged()` is awaited before `checkModel` is called, so a mistake in
    // making the file fails the test instead of passing for a rejection.
    await expect(checkModel(await damaged())).rejects.toThrow(/^The model could not be read: .*\.$/);
  });
});

/**
 * Copies first, because the array may share its memory with `sound`. An index past the end would
 * change nothing, as typed arrays ignore such writes.
 */
function replaced<T extends Int32Array | Uint32Array | Float32Array>(array: T, index: number, value: number): T {
  const copy = array.slice() as T;
  copy[index] = value;
  return copy;
}

/** A large shape that is used often takes little room in a file. */
function repeatShape({ firstParts, positions, indices }: ModelArrays): Partial<ModelArrays> {
  // 2000 parts with 120,000 indices each make 240,000,000, above the 180,000,000 of
  // `MOST_INDICES`, while the arrays made here take about 0.6 MB. All else must stay consistent,
  // or an earlier check would reject the file: the last entry of `firstParts` equals the number of
  // parts, the single shape 0 takes all positions, and the repeated index is one that exists.
  const [partCount, indexCount] = [2000, 120_000];
  return {
    firstParts: replaced(firstParts, firstParts.length - 1, partCount),
    partShapes: new Uint32Array(partCount),
    partColors: new Uint32Array(partCount),
    partMatrices: new Float32Array(partCount * 16),
    shapeSizes: Uint32Array.of(positions.length, indexCount),
    indices: new Uint32Array(indexCount).fill(indices[0]),
  };
}
