import type { OpenModel } from '../../model/OpenModel';
import type { Property } from '../../model/types';
import { type Catalog, type ClassSource, quoteName, quoteText, type Relationship } from './Catalog';
import { timeLimited } from './timeLimit';

const CORE_SCHEMA = 'pyx';
const ELEMENT = 'element';
/** The classes to which every element belongs. */
const BASE_CLASSES = new Set(['element', 'spatialelement', 'geometricelement', 'geometricelement3d']);
const GROUP_TABLES = new Set(['model', 'category']);
const ELEMENT_COLUMNS = {
  QxInstanceId: 'id',
  QxClassId: 'classId',
  ModelId: 'modelId',
  CategoryId: 'categoryId',
  ParentId: 'parentId',
  UserLabel: 'label',
  GlobalId: 'globalId',
};

/** Dates are compared as text, and imported files write them with or without a time and a zone. */
const FULL_DATE = "coalesce(strftime('%Y-%m-%dT%H:%M:%fZ', value), value)";

/** A relationship between the rows of two tables, with a statement that lists the related pairs. */
interface Link extends Relationship {
  select: string;
}

const CORE_LINKS = new Map<string, Link>([
  ['modelcontainselements', ownedBy('model', 'ModelId')],
  ['elementownschildelements', ownedBy(ELEMENT, 'ParentId')],
  [
    'geometricelement3disincategory',
    {
      sourceKind: ELEMENT,
      targetKind: 'category',
      condition: (element, category) => `${element}.CategoryId = ${category}.QxInstanceId`,
      select: 'SELECT id AS SourceQxInstanceId, categoryId AS TargetQxInstanceId FROM element',
    },
  ],
]);

/**
 * The classes of a model in the scripts' dialect: `pyx.SpatialElement`, `pyx.Model`, `pyx.Category` and the model's own
 * `Schema.Class`. Each property is a column of the elements. The model's own relationships are found in any schema.
 */
export class ModelCatalog implements Catalog {
  readonly #links: Map<string, Link>;
  /** By the ids of the classes; under undefined, those of all classes. */
  readonly #properties = new Map<readonly number[] | undefined, Property[]>();

  constructor(readonly model: OpenModel) {
    const names = model.database.column<string>('SELECT DISTINCT name FROM relationship');
    this.#links = new Map([...names.map((name) => [name.toLowerCase(), namedLink(name)] as const), ...CORE_LINKS]);
  }

  findClass(schema: string, name: string, words: ReadonlySet<string>): ClassSource | undefined {
    if (!schema) return this.#findTable(name);
    if (schema === CORE_SCHEMA && GROUP_TABLES.has(name)) {
      const select = `SELECT id AS QxInstanceId, 0 AS QxClassId, name, description FROM ${name}`;
      return { kind: name, select: timeLimited(select, 'QxInstanceId') };
    }
    const classIds = this.model.classIdsOf(schema, name);
    if (classIds.length > 0 || (schema === CORE_SCHEMA && BASE_CLASSES.has(name))) {
      const select = this.#selectElements(classIds.length > 0 ? classIds : undefined, words);
      return { kind: ELEMENT, select: timeLimited(select, 'QxInstanceId') };
    }
    const link = this.#links.get(name);
    return link && { kind: 'link', select: timeLimited(link.select, 'SourceQxInstanceId') };
  }

  findRelationship(_schema: string, name: string): Relationship | undefined {
    return this.#links.get(name);
  }

  #findTable(name: string): ClassSource | undefined {
    const [column] = this.model.database.column<string>('SELECT name FROM pragma_table_info(?)', [name]);
    return column ? { kind: 'table', select: timeLimited(`SELECT * FROM ${quoteName(name)}`, column) } : undefined;
  }

  #selectElements(classIds: readonly number[] | undefined, words: ReadonlySet<string>): string {
    if (!this.#properties.has(classIds)) this.#properties.set(classIds, this.model.properties(classIds));
    const values = this.#properties
      .get(classIds)!
      .filter(({ name }) => words.has(name.toLowerCase()))
      .map(({ id, name, type }) => {
        const column = type === 'dateTime' ? FULL_DATE : 'value';
        const value = `SELECT ${column} FROM propertyValue WHERE elementId = element.id AND propertyId = ${Number(id)}`;
        return `(${value}) AS ${quoteName(name)}`;
      });
    const columns = Object.entries(ELEMENT_COLUMNS).map(([name, column]) => `${column} AS ${name}`);
    const filter = classIds ? `WHERE classId IN (${classIds.map(Number)})` : '';
    return `SELECT ${[...columns, ...values]} FROM element ${filter}`;
  }
}

function ownedBy(sourceKind: string, column: string): Link {
  return {
    sourceKind,
    targetKind: ELEMENT,
    condition: (owner, element) => `${element}.${column} = ${owner}.QxInstanceId`,
    select: `SELECT ${column} AS SourceQxInstanceId, id AS TargetQxInstanceId FROM element WHERE ${column} IS NOT NULL`,
  };
}

function namedLink(name: string): Link {
  const rows = `FROM relationship WHERE name = ${quoteText(name)}`;
  return {
    sourceKind: ELEMENT,
    targetKind: ELEMENT,
    // Both forms, so that SQLite can start from either end.
    condition: (source, target) =>
      `${target}.QxInstanceId IN (SELECT targetId ${rows} AND sourceId = ${source}.QxInstanceId)
      AND ${source}.QxInstanceId IN (SELECT sourceId ${rows} AND targetId = ${target}.QxInstanceId)`,
    select: `SELECT sourceId AS SourceQxInstanceId, targetId AS TargetQxInstanceId ${rows}`,
  };
}
