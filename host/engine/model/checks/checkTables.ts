import { Database } from '../Database';
import { SCHEMA } from '../modelFile';
import { demand } from './Damage';

/** Older files lack these. */
const OPTIONAL_TABLES = new Set(['subCategory']);

/** The columns of elements that name a row of another table. */
const REFERENCES = { classId: 'class', modelId: 'model', categoryId: 'category' };

interface Column {
  table: string;
  name: string;
  type: string;
  isRequired: number;
}

const COLUMNS = `
  SELECT m.name AS "table", x.name, x.type, x."notnull" OR x.pk AS isRequired
  FROM sqlite_schema m JOIN pragma_table_xinfo(m.name) x
  WHERE m.type = 'table' AND m.rootpage > 0 AND x.hidden = 0 AND m.name NOT LIKE 'sqlite_%'`;

/**
 * Throws unless the database has all tables of a packaged model, each with its columns and with values of their types.
 * A view or a virtual table could run any statement when it is read, so it doesn't pass for a table.
 */
export async function checkTables(database: Database): Promise<void> {
  const wanted = await readSchema();
  const found = new Set(database.all<Column>(COLUMNS).map(({ table, name }) => `${table}.${name}`));
  const [problem] = database.column<string>('PRAGMA quick_check(1)');
  demand(problem === 'ok', 'its tables cannot be read');
  for (const [table, columns] of wanted) {
    const isMissing = !columns.some(({ name }) => found.has(`${table}.${name}`));
    if (isMissing && OPTIONAL_TABLES.has(table)) continue;
    for (const { name } of columns) demand(found.has(`${table}.${name}`), `it has no table "${table}" with "${name}"`);
    const misfits = columns.filter(({ type }) => type).map(isMisfit);
    const [hasMisfit] = database.column(`SELECT EXISTS (SELECT 1 FROM "${table}" WHERE ${misfits.join(' OR ')})`);
    demand(!hasMisfit, `its table "${table}" holds values of a wrong type`);
  }
  for (const [column, table] of Object.entries(REFERENCES)) {
    const sql = `SELECT EXISTS (SELECT 1 FROM element WHERE ${column} NOT IN (SELECT id FROM ${table}))`;
    demand(!database.column(sql)[0], `an element has no ${table}`);
  }
}

/** The expected columns by table, as SQLite understands the schema. */
async function readSchema(): Promise<Map<string, Column[]>> {
  const database = await Database.open();
  try {
    database.run(SCHEMA);
    const columns = database.all<Column>(COLUMNS);
    return new Map(columns.map(({ table }) => [table, columns.filter((column) => column.table === table)]));
  } finally {
    database.close();
  }
}

function isMisfit({ name, type, isRequired }: Column): string {
  const allowed = [type.toLowerCase(), ...(isRequired ? [] : ['null'])];
  return `typeof("${name}") NOT IN ('${allowed.join("', '")}')`;
}
