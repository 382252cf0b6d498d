import { ModelBuilder } from '../../host/engine/model/ModelBuilder';
import { OpenModel } from '../../host/engine/model/OpenModel';
import { buildLargePlant } from '../../host/engine/samples/buildLargePlant';
import { compileSearch } from '../../host/engine/search/compileSearch';
import { sql } from '../../host/engine/search/Sql';
import { type Comparison, createOperator } from '../../src/app/search/query/operators';
import { Query } from '../../src/app/search/query/Query';
import { groupOf } from '../../src/app/search/query/QueryGroup';
import { SearchRequestManager } from '../../src/app/search/SearchRequestManager';
import { startApp } from '../../test/startApp';
import { type Figure, timesOfAsync } from './support/figure';

const ELEMENT_COUNT = 50_000;

export default async function measure(): Promise<Figure[]> {
  const host = startApp();
  const builder = new ModelBuilder('Plant');
  buildLargePlant(builder, ELEMENT_COUNT);
  const model = await OpenModel.read(await builder.write());
  host.engine.open(model);
  host.ui.openStage('3dModel');
  await host.settle();

  const groups = [
    condition('Tag', 'Contains', '1'),
    condition('Material', 'Like', '%steel%'),
    condition('Length', '<', '4'),
  ];
  const statement = sql`SELECT id FROM element WHERE ${compileSearch(model, groups)}`;
  const [value, bare] = await timesOfAsync([
    async () => {
      SearchRequestManager.SendSearch(groups);
      await host.settle();
    },
    async () => model.database.rows(statement.text, statement.parameters),
  ]);
  const hitCount = SearchRequestManager.GetSearchResults().length;
  if (hitCount === 0) throw new Error('The search found nothing');
  const what = `three conditions over 50,000 elements, until ${hitCount} results are listed`;
  return [{ what, value, unit: 'ms', beside: { what: 'the bare statement', value: bare }, aim: 3 }];
}

function condition(propertyName: string, comparison: Comparison, value: string) {
  const query = new Query();
  query.QxClass.QxClassId = 0;
  query.QxProperty.QxPropertyName = propertyName;
  query.Operator = createOperator(comparison);
  query.PropertyValue.Value = value;
  return groupOf(query);
}
