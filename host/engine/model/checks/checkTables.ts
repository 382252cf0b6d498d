import { sprintf } from 'sprintf-js';
import { Database } from '../Database';
import { SCHEMA } from '../modelFile';
import { modelTexts } from '../strings';
import { demand, MOST_CHARACTERS } from './Damage';

/** Older files lack these tables and columns. */
const OPTIONAL = new Set(['subCategory', 'class.bases']);

/** The columns of elements that name a row of another table. */
const REFERENCES = { classId: 'class', modelId: 'model', categoryId: 'category' };

/**
 * Texts that are never shown as a whole. The JSON of a view grows with the number of categories that it hides, and its
 * names are checked by themselves. The target of a link may hold a whole document.
 */
const UNLIMITED = new Set(['json', 'target']);

interface Column {
  table: string;
  name: string;
  type: string;
  isRequired: number;
  /** The column is computed when it is read. */
  isComputed: number;
}

const COLUMNS = `
  SELECT m.name AS "table", x.name, x.type, x."notnull" OR x.pk AS isRequired, x.hidden AS isComputed
  FROM sqlite_schema m JOIN pragma_table_xinfo(m.name) x
  WHERE m.type = 'table' AND m.rootpage > 0 AND m.name NOT LIKE 'sqlite_%'`;

/**
 * Throws unless the database has all tables of a packaged model, each with its columns and with values of their types.
 * What could run a statement when it is read doesn't pass for a table: a view, a virtual table or a computed column.
 */
export async function checkTables(database: Database): Promise<void> {
  const wanted = await readSchema();
  const present = database.all<Column>(COLUMNS);
  demand(!present.some(({ isComputed }) => isComputed), modelTexts.hasComputedValues);
  const found = new Set(present.flatMap(({ table, name }) => [table, `${table}.${name}`]));
  const [problem] = database.column<string>('PRAGMA quick_check(1)');
  demand(problem === 'ok', modelTexts.tablesAreUnreadable);
  const isOlder = (name: string) => OPTIONAL.has(name) && !found.has(name);
  for (const [table, all] of wanted) {
    if (isOlder(table)) continue;
    const columns = all.filter(({ name }) => !isOlder(`${table}.${name}`));
    for (const { name } of columns)
      demand(found.has(`${table}.${name}`), sprintf(modelTexts.missingTable, table, name));
    const misfits = columns.filter(({ type }) => type).map(isMisfit);
    const [hasMisfit] = database.column(`SELECT EXISTS (SELECT 1 FROM "${table}" WHERE ${misfits.join(' OR ')})`);
    demand(!hasMisfit, sprintf(modelTexts.tableHoldsWrongValues, table));
  }
  for (const [column, table] of Object.entries(REFERENCES)) {
    const sql = `SELECT EXISTS (SELECT 1 FROM element WHERE ${column} NOT IN (SELECT id FROM ${table}))`;
    demand(!database.column(sql)[0], sprintf(modelTexts.elementLacksEntry, table));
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
  const test = `typeof("${name}") NOT IN ('${allowed.join("', '")}')`;
  return type === 'TEXT' && !UNLIMITED.has(name) ? `${test} OR length("${name}") > ${MOST_CHARACTERS}` : test;
}
