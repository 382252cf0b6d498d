/*
 * Checks, with real SQLite databases, that what `ModelBuilder` writes comes back through
 * `OpenModel`, and how `Engine` passes models to its listeners. The first three tests write a
 * model and read it again, one of them after rebuilding the former file layout. The last two
 * follow what an engine releases and closes.
 */
import { expect, test, vi } from 'vitest';
import { Engine } from '../Engine';
import { Database } from './Database';
import { splitFile } from './modelFile';
import { OpenModel } from './OpenModel';
import { buildTestModel, readTestModel } from './testModel';

test('a written model opens with its hierarchy, groups, boxes and views, and ids keep all their digits', async () => {
  const model = await readTestModel();
  const [red] = model.findByLabel('Red');
  // The id lies beyond the whole numbers that a script number holds exactly, so it has to stay
  // text. '7' is no element's id and gives -1.
  expect(Number.isSafeInteger(Number(red))).toBe(false);
  expect([model.indexOf(red), model.indexOf('7')]).toEqual([2, -1]);
  expect([...model.parents]).toEqual([-1, -1, 1, 1, -1]);
  expect(model.withDescendants([1, 2])).toEqual([1, 2, 3]);
  expect(model.categories[model.elementCategories[2]].name).toBe('Cubes');
  expect(model.models[model.elementModels[0]].name).toBe('Structure');
  expect(model.boxOf([1, 2, 3])).toEqual({ min: [-3.5, -0.5, 0], max: [0.5, 0.5, 1] });
  expect(model.boxOf([1])).toBeNull();
  expect(model.geometry.shapes).toHaveLength(1);
  expect(model.savedViews.map((view) => view.name)).toEqual(['Front', 'Top']);
});

test('a file of the former format, with its arrays in a table, opens too', async () => {
  const { database: tables, arrays } = splitFile(await buildTestModel().write());
  const database = await Database.open(tables);
  database.run('PRAGMA user_version = 2; CREATE TABLE array (name TEXT, content BLOB)');
  // The table of the former format holds normals as fractions, so 127 becomes 1 here, and reading
  // has to bring the whole numbers back.
  const normals = Float32Array.from(arrays!.normals, (value) => value / 127);
  // `slice` copies each array first, because the buffer behind it may hold more than this one
  // array.
  const bytes = Object.entries({ ...arrays, normals }).map(([name, array]) => [
    name,
    new Uint8Array(array.slice().buffer),
  ]);
  database.runForEach('INSERT INTO array VALUES (?, ?)', bytes);
  const [former, current] = [await OpenModel.read(database.export()), await readTestModel()];
  expect(former.geometry).toEqual(current.geometry);
  expect(former.subCategoryOf(2)).toEqual(current.subCategoryOf(2));
});

test('values keep their type and text, whatever they contain', async () => {
  const builder = buildTestModel();
  // A quote that would end an SQL literal, and texts that look like a number or a list, must come
  // back as the same text.
  const values = [`'); DROP TABLE element; -- "é"`, '007', '[1]', 12, 0.1, true, false];
  const types = ['string', 'string', 'string', 'int', 'double', 'boolean', 'boolean'] as const;
  const properties = types.map((type, i) => builder.property({ group: `${i}`, label: 'Value', type, unit: '' }));
  const id = builder.add({
    ...builder.elements[0],
    label: '12',
    values: new Map(properties.map((p, i) => [p, values[i]])),
  });
  const model = await readTestModel(builder);
  expect(model.valuesOf(id).map(({ value }) => value)).toEqual(values);
  expect(model.detailsOf(id)?.label).toBe('12');
  expect(new Set(model.properties(builder.elements[0].classId).map(({ name }) => name)).size).toBe(values.length);
});

test('the engine releases what listeners hold of a model before the next one opens', async () => {
  const engine = new Engine();
  const events: string[] = [];
  engine.onOpen((model) => {
    events.push('open');
    // This query works only while the old database is still open, so the count of 1 shows that
    // listeners are released before it closes.
    return () => events.push(`close with ${model.findByLabel('Red').length} red`);
  });
  engine.open(await readTestModel());
  engine.open(await readTestModel());
  expect(events).toEqual(['open', 'close with 1 red', 'open']);
});

test('a model that something cannot work with is closed again', async () => {
  const engine = new Engine();
  const release = vi.fn();
  engine.onOpen(() => release);
  // Throws after the first listener has taken hold of the model, so that one's release must still
  // run, and just once.
  engine.onOpen(() => {
    throw new Error('No room');
  });
  const model = await readTestModel();
  expect(() => engine.open(model)).toThrow('No room');
  expect([engine.model, model.database.isOpen, release.mock.calls.length]).toEqual([null, false, 1]);
});
