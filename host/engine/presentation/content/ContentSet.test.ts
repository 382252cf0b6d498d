/*
 * Checks how `ContentSet` sorts, filters and counts a selection, first on the test model and then
 * on walls read from generated IFC.
 */
import { expect, it } from 'vitest';
import type { DescriptorOverrides } from '../../../../src/pyxclientfx/presentation/contentModel/contentJson';
import { IfcWriter } from '../../../../test/data/IfcWriter';
import { readIfc } from '../../ifc/readIfc';
import { readTestModel } from '../../model/testModel';
import { ContentSet } from './ContentSet';

const PLAIN: DescriptorOverrides = {
  PreferredDisplayType: 'Grid',
  HiddenFieldIndexes: [],
  SortingFieldIndex: -1,
  ContentFlags: 0,
};
const [SKID, RED, GREEN, BLUE] = [1, 2, 3, 4];
const model = await readTestModel();
const namesOf = (content: ContentSet, overrides: Partial<DescriptorOverrides>) =>
  content.page({ ...PLAIN, ...overrides }).ContentSet.map(({ Values }) => Values['element.Name']);

// Skid has no value in field 2, so it stays last in both directions. Hiding field 1 moves that
// field to index 1, which is why the fourth case sorts like the second. A filter matches the
// formatted text of shown fields, so "7 kg" finds nothing once field 2 is hidden.
it.each<[Partial<DescriptorOverrides>, string]>([
  [{}, 'Blue Green Red Skid'],
  [{ SortingFieldIndex: 2 }, 'Red Green Blue Skid'],
  [{ SortingFieldIndex: 2, SortDirection: 1 }, 'Blue Green Red Skid'],
  [{ SortingFieldIndex: 1, HiddenFieldIndexes: [1] }, 'Red Green Blue Skid'],
  [{ FilterExpression: ' RE ' }, 'Green Red'],
  [{ FilterExpression: '7 kg' }, 'Red'],
  [{ FilterExpression: '7 kg', HiddenFieldIndexes: [2] }, ''],
  [{ FilterExpression: "%' OR 1=1 --" }, ''],
])('lists a selection with %j', (overrides, expected) => {
  // The selection is in none of the full orders expected above, so a list left unsorted would
  // fail.
  const content = new ContentSet(model, 'Grid', [SKID, GREEN, RED, BLUE], null);
  const names = namesOf(content, overrides);
  expect([names.join(' '), content.count({ ...PLAIN, ...overrides })]).toEqual([expected, names.length]);
});

it('lists the elements of an imported model, and gives a pane the last one', async () => {
  const ifc = new IfcWriter();
  for (const name of ['W10', 'W9']) ifc.element('IFCWALL', name, [0, 0, 0], ifc.body(ifc.block([4000, 200, 3000])));
  const house = await readTestModel(await readIfc(ifc.finish(), 'House'));
  const walls = ['W9', 'W10'].map((label) => house.labels.indexOf(label));
  // Descending order puts W10 first only if the digits compare as numbers; as plain text W9 would
  // lead.
  expect(namesOf(new ContentSet(house, 'Grid', walls, null), { SortDirection: 1 })).toEqual(['W10', 'W9']);
  expect(namesOf(new ContentSet(house, 'PropertyPane', walls, null), {})).toEqual(['W10']);
});
