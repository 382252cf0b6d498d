/*
 * Follows one saved search through saving, opening and updating, and checks the text that is
 * stored for its value. What the user types depends on the unit and the language, while the stored
 * text has to name its unit or begin with the year. The steps build on each other: each update
 * changes the template that was saved first.
 */
import { expect, test } from 'vitest';
import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import type { PropertyValue } from '../../../src/app/search/query/records';
import { askerOf } from '../../../test/features/askEngine';
import { RED } from '../../../test/features/openViewport';
import { startFramework } from '../../../test/startFramework';
import { buildTestModel, readTestModel } from '../model/testModel';

test('a saved search means the same in another unit and language', async () => {
  const host = startFramework();
  const ask = askerOf(host);
  const builder = buildTestModel();
  const length = builder.property({ group: 'Design', label: 'Length', type: 'double', unit: 'm' });
  const date = builder.property({ group: 'Design', label: 'Made', type: 'dateTime', unit: '' });
  builder.elements[RED].values = new Map<number, string | number>([
    [length, 2],
    [date, '2025-06-01'],
  ]);
  const model = await readTestModel(builder);
  host.engine.open(model, { srcPath: '/store/lengths.kelvra', isSample: false });
  await host.models.records.load();
  // A query refers to a property by its name in the model, which is looked up here by the label.
  const nameOf = (wanted: string) => model.properties().find(({ label }) => label === wanted)!.name;
  const QxPropertyName = nameOf('Length');
  const searchFor = (PropertyValue: Partial<PropertyValue>, property = QxPropertyName) =>
    [
      { queries: [{ Operator: { LogicalValue: '=' }, QxProperty: { QxPropertyName: property }, PropertyValue }] },
    ] as QueryGroupRecord[];
  const storedValue = async (ObjectId: string) => {
    const reply = await ask('Tessivane.Query.OpenSearchTemplate', { ObjectId });
    return reply!.FileData!.queryGroups![0].queries[0].PropertyValue.Value;
  };

  const FileData = { queryGroups: searchFor({ Value: '2' }), Version: '2.0' };
  const { Header } = await ask('Tessivane.Query.SaveSearchTemplate', { Name: 'Long', IsShared: false, FileData });
  // No unit has been chosen yet, so the bare 2 is taken in the property's own unit, the metre.
  expect(await storedValue(Header.ObjectId!)).toBe('2 m');
  await ask('AppSettings.Message.OverrideUnitSystem', {
    'AppSettings.Message.OverrideUnitSystem': true,
    'AppSettings.Message.MasterUnits': 2125,
    'AppSettings.Message.SubUnits': 2125,
  });
  await ask('Tessivane.Query.UpdateSearchTemplate', {
    ObjectId: Header.ObjectId!,
    queryGroups: searchFor({ Value: '2000' }),
  });
  // The same length as before, but typed after the setting was changed: the bare 2000 now counts
  // as millimetres.
  expect(await storedValue(Header.ObjectId!)).toBe('2000 mm');

  const typedDate = { Value: '1.6.2025', DateValue: '2025-06-01T00:00:00.000Z' };
  await ask('Tessivane.Query.UpdateSearchTemplate', {
    ObjectId: Header.ObjectId!,
    queryGroups: searchFor(typedDate, nameOf('Made')),
  });
  // "1.6.2025" is not in the model's form and has only three numbers, thus no time. So the day is
  // cut from DateValue.
  expect(await storedValue(Header.ObjectId!)).toBe('2025-06-01');
});
