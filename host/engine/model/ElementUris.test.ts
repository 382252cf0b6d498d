/*
 * Checks that URIs made from one version of a model lead to the same elements in another, using
 * small models built from lists of global ids.
 */
import { expect, test } from 'vitest';
import { ElementUris } from './ElementUris';
import { ModelBuilder } from './ModelBuilder';
import { readTestModel } from './testModel';

async function urisOf(...globalIds: string[]): Promise<ElementUris> {
  const builder = new ModelBuilder('House');
  const place = { classId: builder.class('T', 'C'), model: builder.model('M'), category: builder.category('C') };
  for (const globalId of globalIds) builder.add({ ...place, label: '', globalId });
  return new ElementUris(await readTestModel(builder));
}

test('elements are found again in a newer file, also those that share one global id', async () => {
  const before = await urisOf('a', 'twin', 'twin', 'b', 'twin');
  const uris = [0, 1, 2, 3, 4].map((element) => before.uriOf(element));
  expect(uris.map((uri) => before.find(uri))).toEqual([0, 1, 2, 3, 4]);
  const after = await urisOf('new', 'twin', 'b', 'twin', 'a', 'twin');
  // The order among the twins decides: the second 'twin', once element 2, is now element 3.
  expect(uris.map((uri) => after.find(uri))).toEqual([4, 1, 3, 2, 5]);
  expect(uris.map((uri) => uri.replace(/\.\d/, '')).map((olderUri) => before.find(olderUri))).toEqual([0, 1, 2, 3, 4]);
  // With one 'twin' left, the URIs of the second and third find nothing, and neither does that of
  // 'b'.
  const repaired = await urisOf('a', 'twin');
  expect(uris.map((uri) => repaired.find(uri))).toEqual([0, 1, -1, -1, -1]);
});
