/*
 * Describes the clash store to the translation, with the SELECT behind each class built when the
 * catalog is created. Rows are limited to the listed ones, and each SELECT is wrapped for the time
 * limit. The embeddings serve twice: as relationships for USING, and as classes that list the
 * related pairs. Both maps have lower-case keys, because the translation looks names up that way.
 */
import { columnsOf, EMBEDDINGS, LISTED_ROWS, TABLE_NAMES, type Table } from '../store/schema';
import type { Catalog, ClassSource, Relationship } from './Catalog';
import { timeLimited } from './timeLimit';

const SCHEMAS = new Set(['', 'clash', 'clashdetection', 'issue', 'trv']);
/** A job without a creator appears as the present user's. */
const JOB_CREATOR = new Map([
  ['CreatedBy', 'CurrentUserName()'],
  ['CreatedByUserId', 'CurrentUserId()'],
]);

const ID_ORDER = 'IdNumberOrder';
/** A shorter id comes first, so that C-10000 follows C-9999. */
const ID_ORDER_COLUMN = `printf('%20s', IdNumber) AS ${ID_ORDER}`;

/**
 * Counts from 1 in the order of `TABLE_NAMES`, so reordering the tables changes the ids that
 * statements see.
 */
const classIdOf = (table: Table) => TABLE_NAMES.indexOf(table) + 1;
const listed = (table: Table) => `${table} WHERE ${LISTED_ROWS[table] ?? 'TRUE'}`;

function tableSource(table: Table): ClassSource {
  const columns = columnsOf(table).map((column) =>
    table === 'Job' && JOB_CREATOR.has(column)
      ? `coalesce(${column}, ${JOB_CREATOR.get(column)}) AS ${column}`
      : column,
  );
  // `C-9999` is padded with 14 spaces and `C-10000` with 13; a space sorts before a letter, so the
  // shorter id comes first.
  if (columns.includes('IdNumber')) columns.push(ID_ORDER_COLUMN);
  const select = `SELECT QxInstanceId, ${classIdOf(table)} AS QxClassId, ${columns} FROM ${listed(table)}`;
  return { kind: table, select: timeLimited(select, 'QxInstanceId') };
}

function listClasses(): Map<string, ClassSource> {
  const links = Object.entries(EMBEDDINGS).map(([name, { target, column }]) => {
    // The target's row holds the id of its source, so one row describes the whole pair.
    const ends = `${column} AS SourceQxInstanceId, QxInstanceId AS TargetQxInstanceId`;
    const select = `SELECT QxInstanceId, ${ends} FROM ${listed(target)}`;
    return [name, { kind: name, select: timeLimited(select, 'QxInstanceId') }] as const;
  });
  const cacheRecords = `SELECT QxInstanceId AS InstanceId, ${classIdOf('Result')} AS ClassId, ChangeStatus FROM ${listed('Result')}`;
  const classes: (readonly [string, ClassSource])[] = [
    ...TABLE_NAMES.map((table) => [table, tableSource(table)] as const),
    ...links,
    ['ResultBase', tableSource('Result')],
    ['Issue', tableSource('Result')],
    ['CachedObjectInfo', { kind: 'CachedObjectInfo', select: timeLimited(cacheRecords, 'InstanceId') }],
  ];
  return new Map(classes.map(([name, source]) => [name.toLowerCase(), source]));
}

/** The classes of the clash store. Its database must define `CurrentUserName` and `CurrentUserId`. */
export function storeCatalog(): Catalog {
  const classes = listClasses();
  const relationships = new Map<string, Relationship>(
    Object.entries(EMBEDDINGS).map(([name, { source, target, column }]) => [
      name.toLowerCase(),
      { sourceKind: source, targetKind: target, condition: (from, to) => `${to}.${column} = ${from}.QxInstanceId` },
    ]),
  );
  return {
    // The schemas are interchangeable: `clash.Job`, `issue.Job` and plain `Job` find the same
    // class.
    findClass: (schema, name) => (SCHEMAS.has(schema) ? classes.get(name) : undefined),
    findRelationship: (schema, name) => (SCHEMAS.has(schema) ? relationships.get(name) : undefined),
    orderColumns: new Map([['idnumber', ID_ORDER]]),
    structs: new Set(['elementseta', 'elementsetb']),
  };
}
