import { SortDirection } from '../../src/pyxclientfx/core/enums';
import { TypeConverterManager } from '../../src/pyxclientfx/properties/converters/TypeConverterManager';
import { TableView } from '../../src/pyxclientfx/tables/TableView';
import { column, providerOf } from '../../test/data/tableData';
import { rootView } from '../../test/screen';
import { startFramework } from '../../test/startFramework';
import { type Figure, timesOf, timesOfAsync } from './support/figure';

const COLUMNS = 12;
const FEW_ROWS = 1_000;
const SOME_ROWS = 10_000;
const MANY_ROWS = 100_000;
const SCROLL_STEPS = 10;

/** Every row has a tag of its own. The tags are not in order. */
function tagOf(row: number): string {
  return `V-${(row * 7919) % 1_000_003}`;
}

/** Scrolling doesn't depend on the number of rows, and sorting and listing values cost little more than they must. */
export default async function measure(): Promise<Figure[]> {
  const host = startFramework();

  function open(count: number) {
    const columns = Array.from({ length: COLUMNS }, (_, i) => column(`Column ${i}`, i % 2 ? 'int' : undefined));
    const values = Array.from({ length: count }, (_, row) => columns.map((_, i) => (i % 2 ? row % 97 : tagOf(row))));
    const { provider, rows } = providerOf(columns, values);
    const table = new TableView(columns);
    table.SetDimensions(1200, 800);
    rootView().AddView(table);
    table.SetDataProvider(provider);
    return { table, provider, rows, tags: values.map(([tag]) => tag) };
  }

  const [few, some, many] = [FEW_ROWS, SOME_ROWS, MANY_ROWS].map(open);
  await host.settle();

  const scrolling =
    ({ table, rows }: typeof few) =>
    async () => {
      for (let step = 0; step < SCROLL_STEPS; step++) {
        table.m_listView.ScrollToVerticalOffset((step / SCROLL_STEPS) * rows.length * table.GetRowHeight());
        await host.settle();
      }
    };
  const [fewScrolled, manyScrolled] = await timesOfAsync([scrolling(few), scrolling(many)], 9);

  const converter = TypeConverterManager.GetConverter('text');
  const [bareSort, sort] = timesOf([
    () => [...many.tags].sort((a, b) => converter.SortCompare(a, b)),
    () => {
      many.provider.SetItems(many.rows);
      many.provider.Sort(0, SortDirection.Ascending);
    },
  ]);

  const listing =
    ({ table }: typeof few) =>
    async () =>
      await table.GetColumn(0)?.GetDistinctValues();
  const [someListed, manyListed] = await timesOfAsync([listing(some), listing(many)], 5);

  return [
    {
      what: `scrolling through ${MANY_ROWS} rows of ${COLUMNS} columns in ${SCROLL_STEPS} jumps`,
      value: manyScrolled,
      unit: 'ms',
      beside: { what: `${FEW_ROWS} rows`, value: fewScrolled },
      aim: 1.2,
    },
    {
      what: `sorting ${MANY_ROWS} rows by a text`,
      value: sort,
      unit: 'ms',
      beside: { what: 'a bare sort of the texts', value: bareSort },
      aim: 2,
    },
    {
      what: `the distinct values of ${MANY_ROWS} rows`,
      value: manyListed,
      unit: 'ms',
      beside: { what: `${SOME_ROWS} rows`, value: someListed },
      aim: 12,
    },
  ];
}
