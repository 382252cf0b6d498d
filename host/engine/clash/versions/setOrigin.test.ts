/*
 * Checks that `toLocalSets` compiles a stored search again under a German language setting and
 * still reads `2.125 m` with its decimal point.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

// Modules read the language when they are imported, and a single worker keeps them for the next test file.
beforeEach(() => void vi.resetModules());
afterEach(() => void vi.resetModules());

test('the search of a set means the same to a colleague whose language has a decimal comma', async () => {
  const { setLanguage } = await import('../../../language/language');
  setLanguage('de', 'de', { Words: {} });
  // Imported only after `setLanguage`, because an import at the top would fix the language too
  // early.
  const { toLocalSets } = await import('./setOrigin');
  const { buildTestModel, readTestModel } = await import('../../model/testModel');
  const builder = buildTestModel();
  const width = builder.property({ group: 'Design', label: 'Width', type: 'double', unit: 'm' });
  builder.elements[0].values = new Map([[width, 2.125]]);
  const model = await readTestModel(builder);
  const query = {
    Operator: { LogicalValue: '=' },
    QxClass: { QxClassId: 0 },
    QxProperty: { QxPropertyName: 'Width' },
    PropertyValue: { Value: '2.125 m' },
  };
  const criteria = { search: 'SELECT 1', searchMetaData: JSON.stringify([{ queries: [query] }]) };
  // A numbering that differs from the model's makes the set count as foreign. Without the
  // numbering it would be skipped, and the stored `SELECT 1` would stay.
  const job = toLocalSets(
    { ElementSetB_ExtendedData: JSON.stringify(criteria), ElementSetB_Origin: '{"numbering":0}' },
    model,
  );
  expect(model.database.all(job.ElementSetB_QxSql!)).toMatchObject([{ id: model.ids[0] }]);
});
