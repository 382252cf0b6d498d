import { type ColumnDescription, TABLE_COLUMN_TYPE } from '../../src/pyxclientfx/tables/columns/ColumnDescription';
import { ItemsTableDataProvider } from '../../src/pyxclientfx/tables/rows/ItemsTableDataProvider';
import { TableRowItem } from '../../src/pyxclientfx/tables/rows/TableRowItem';

/** A sortable, filterable column whose key is its title. A text such as "int:slider" makes it a property column. */
export function column(
  title: string,
  type: TABLE_COLUMN_TYPE | string = TABLE_COLUMN_TYPE.TEXT,
  more?: Partial<ColumnDescription>,
): ColumnDescription {
  const common = { key: title, title, width: 100, sortable: true, filterable: true };
  if (typeof type !== 'string') return { ...common, type, ...more };
  const [Typename, Editor] = type.split(':');
  return { ...common, type: TABLE_COLUMN_TYPE.PROPERTY, propertyDescription: { Typename, Editor }, ...more };
}

/** Takes one value for each column. Those of property columns are put into records. */
export function rowOf(columns: readonly ColumnDescription[], values: readonly unknown[]): TableRowItem {
  const row = new TableRowItem();
  row.cells = values.map((value, index) => {
    const { key, type } = columns[index];
    return { key, value: type === TABLE_COLUMN_TYPE.PROPERTY ? { Value: value } : value };
  });
  return row;
}

export function providerOf(columns: readonly ColumnDescription[], table: readonly (readonly unknown[])[]) {
  const rows = table.map((values) => rowOf(columns, values));
  const provider = new ItemsTableDataProvider(columns);
  provider.SetItems(rows);
  return { provider, rows };
}
