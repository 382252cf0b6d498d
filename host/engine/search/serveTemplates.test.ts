import { expect, test } from 'vitest';
import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import { askerOf } from '../../../test/features/askEngine';
import { RED } from '../../../test/features/openViewport';
import { startFramework } from '../../../test/startFramework';
import { buildTestModel, readTestModel } from '../model/testModel';

test('a saved search keeps the unit in which its lengths were typed', async () => {
  const host = startFramework();
  const ask = askerOf(host);
  const builder = buildTestModel();
  const length = builder.property({ group: 'Design', label: 'Length', type: 'double', unit: 'm' });
  builder.elements[RED].values = new Map([[length, 2]]);
  const model = await readTestModel(builder);
  host.engine.open(model, { srcPath: '/store/lengths.kelvra', isSample: false });
  await host.models.records.load();
  const { name: QxPropertyName } = model.properties().find(({ label }) => label === 'Length')!;
  const searchFor = (Value: string) =>
    [
      { queries: [{ Operator: { LogicalValue: '=' }, QxProperty: { QxPropertyName }, PropertyValue: { Value } }] },
    ] as QueryGroupRecord[];
  const storedValue = async (ObjectId: string) => {
    const reply = await ask('Tessivane.Query.OpenSearchTemplate', { ObjectId });
    return reply!.FileData!.queryGroups![0].queries[0].PropertyValue.Value;
  };

  const FileData = { queryGroups: searchFor('2'), Version: '2.0' };
  const { Header } = await ask('Tessivane.Query.SaveSearchTemplate', { Name: 'Long', IsShared: false, FileData });
  expect(await storedValue(Header.ObjectId!)).toBe('2 m');
  await ask('AppSettings.Message.OverrideUnitSystem', {
    'AppSettings.Message.OverrideUnitSystem': true,
    'AppSettings.Message.MasterUnits': 2125,
    'AppSettings.Message.SubUnits': 2125,
  });
  await ask('Tessivane.Query.UpdateSearchTemplate', { ObjectId: Header.ObjectId!, queryGroups: searchFor('2000') });
  expect(await storedValue(Header.ObjectId!)).toBe('2000 mm');
});
