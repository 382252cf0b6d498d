import { Database } from './Database';
import { boxAround } from './geometry/boxes';
import { IdKind, idAt, indexIn } from './ids';
import { type ModelArrays, readArrayTable, splitFile, toGeometry } from './modelFile';
import { modelTexts } from './strings';
import type {
  Box,
  ElementClass,
  EmbeddedFile,
  Geometry,
  Group,
  Id,
  Link,
  ModelFacts,
  Property,
  PropertyValue,
  SavedView,
  SubCategory,
} from './types';

interface ElementDetails {
  id: Id;
  label: string;
  globalId: string;
  classId: number;
}

/**
 * A packaged model, ready for use. What drawing and picking need is in arrays by element index; everything else is
 * read from `database` on demand (see modelFile.ts for its tables).
 */
export class OpenModel {
  readonly facts: ModelFacts;
  readonly models: Group[];
  readonly categories: Group[];
  readonly subCategories: SubCategory[];
  /** For each element, the index of its parent, or -1. */
  readonly parents: Int32Array;
  /** For each element, its index in `models`. */
  readonly elementModels: Int32Array;
  /** For each element, its index in `categories`. */
  readonly elementCategories: Int32Array;
  readonly geometry: Geometry;
  /** The box around all elements, except for a few that lie far from the rest. */
  readonly extent: Box;
  /** The views that came with the model. */
  readonly savedViews: SavedView[];
  /** For each element, its index in `subCategories`, or -1. */
  readonly #elementSubCategories: Int32Array;
  #ids: Id[] | null = null;
  #children: Map<number, number[]> | null = null;
  #labels: string[] | null = null;
  #elementClasses: number[] | null = null;
  #classIdsByName: Map<string, number[]> | null = null;

  private constructor(
    readonly database: Database,
    arrays: ModelArrays,
  ) {
    this.facts = JSON.parse(database.column<string>('SELECT json FROM facts')[0]);
    this.models = database.all('SELECT * FROM model ORDER BY id');
    this.categories = database.all('SELECT * FROM category ORDER BY id');
    this.parents = arrays.parents;
    this.elementModels = arrays.elementModels;
    this.elementCategories = arrays.elementCategories;
    this.#elementSubCategories = arrays.elementSubCategories;
    const hasSubCategories = this.#elementSubCategories.length > 0;
    this.subCategories = hasSubCategories ? database.all('SELECT * FROM subCategory ORDER BY id') : [];
    this.geometry = toGeometry(arrays);
    this.extent = this.facts.extent ?? boxAround(this.geometry.boxes) ?? { min: [0, 0, 0], max: [1, 1, 1] };
    this.savedViews = database
      .column<string>('SELECT json FROM savedView ORDER BY rowid')
      .map((json) => JSON.parse(json));
  }

  /** Opens the bytes of a packaged model. */
  static async read(file: Uint8Array): Promise<OpenModel> {
    const { database: tables, arrays } = splitFile(file);
    const database = await Database.open(tables);
    try {
      return new OpenModel(database, arrays ?? readArrayTable(database));
    } catch (error) {
      database.close();
      throw error;
    }
  }

  get elementCount(): number {
    return this.parents.length;
  }

  /** The index of each element. */
  get elements(): Iterable<number> {
    return this.parents.keys();
  }

  /** The id of each element. They are written out at the first use. */
  get ids(): Id[] {
    this.#ids ??= Array.from(this.parents, (_, index) => idAt(IdKind.element, index));
    return this.#ids;
  }

  /** The label of each element. All are read at the first use; `detailsOf` is quicker for a single element. */
  get labels(): readonly string[] {
    this.#labels ??= this.#readJson<string[]>(
      'SELECT json_group_array(label) FROM (SELECT label FROM element ORDER BY id)',
    );
    return this.#labels;
  }

  /** For each element, the id of its class. */
  get elementClasses(): readonly number[] {
    this.#elementClasses ??= this.#readJson<number[]>(
      'SELECT json_group_array(classId) FROM (SELECT classId FROM element ORDER BY id)',
    );
    return this.#elementClasses;
  }

  /** The index of an element, or -1 if the model has none with this id. */
  indexOf(id: Id): number {
    const index = indexIn(id);
    return index in this.parents && idAt(IdKind.element, index) === id ? index : -1;
  }

  /** Like `indexOf`, for an id from a request. Throws if the model has no such element. */
  requireElement(id: unknown): number {
    const element = this.indexOf(String(id));
    if (element < 0) throw new Error(modelTexts.modelHasNoSuchElement);
    return element;
  }

  /** An assembly usually has no geometry of its own. */
  hasGeometry(element: number): boolean {
    const { firstParts } = this.geometry;
    return firstParts[element + 1] > firstParts[element];
  }

  subCategoryOf(element: number): SubCategory | undefined {
    const index = this.#elementSubCategories[element];
    return index >= 0 ? this.subCategories[index] : undefined;
  }

  /** The indices of an element's children; for -1, those of the elements without a parent. */
  childrenOf(element: number): readonly number[] {
    this.#children ??= groupByParent(this.parents);
    return this.#children.get(element) ?? [];
  }

  /** The indices of some elements and of everything below them, each once. */
  withDescendants(elements: Iterable<number>): number[] {
    const found = new Set(elements);
    for (const element of found) for (const child of this.childrenOf(element)) found.add(child);
    return [...found];
  }

  /** The box around the elements' own geometry, or null if they have none. */
  boxOf(elements: Iterable<number>): Box | null {
    return boxAround(this.geometry.boxes, elements);
  }

  detailsOf(id: Id): ElementDetails | undefined {
    return this.database.all<ElementDetails>('SELECT id, label, globalId, classId FROM element WHERE id = ?', [id])[0];
  }

  /** The ids of the elements with this label. */
  findByLabel(label: string): Id[] {
    return this.database.column('SELECT id FROM element WHERE label = ?', [label]);
  }

  valuesOf(id: Id): (Property & { value: PropertyValue })[] {
    return this.database
      .all<Property & { value: PropertyValue }>(
        'SELECT property.*, value FROM propertyValue JOIN property ON id = propertyId WHERE elementId = ? ORDER BY id',
        [id],
      )
      .map((row) => (row.type === 'boolean' ? { ...row, value: row.value === 1 } : row));
  }

  linksOf(id: Id): Link[] {
    return this.database.all('SELECT kind, label, target FROM link WHERE elementId = ?', [id]);
  }

  /** Files that were packaged before classes had bases have no such column. */
  classes(): ElementClass[] {
    return this.database
      .all<Omit<ElementClass, 'bases'> & { bases?: string }>('SELECT * FROM class ORDER BY id')
      .map(({ bases = '[]', ...rest }) => ({ ...rest, bases: JSON.parse(bases) }));
  }

  /** The ids of the class with this name and of its variants. The name's letter case does not matter. */
  classIdsOf(schema: string, name: string): readonly number[] {
    this.#classIdsByName ??= groupByName(this.classes());
    return this.#classIdsByName.get(`${schema}.${name}`.toLowerCase()) ?? [];
  }

  /** The properties for which some element of the given classes has a value; without an argument, all properties. */
  properties(classIds?: number | readonly number[]): Property[] {
    if (classIds === undefined) return this.database.all('SELECT * FROM property ORDER BY id');
    const sql = `SELECT * FROM property WHERE id IN
      (SELECT propertyId FROM classProperty WHERE classId IN (SELECT value FROM json_each(?))) ORDER BY id`;
    return this.database.all(sql, [JSON.stringify([classIds].flat())]);
  }

  embeddedFiles(): Pick<EmbeddedFile, 'name' | 'description'>[] {
    return this.database.all('SELECT name, description FROM embeddedFile ORDER BY rowid');
  }

  embeddedFile(name: string): EmbeddedFile | undefined {
    return this.database.all<EmbeddedFile>('SELECT * FROM embeddedFile WHERE name = ?', [name])[0];
  }

  /** Frees the database, which the garbage collector cannot do. */
  close(): void {
    this.database.close();
  }

  /** One JSON text crosses from SQLite much faster than a row for each element. */
  #readJson<T>(sql: string): T {
    return JSON.parse(this.database.column<string>(sql)[0]);
  }
}

function groupByName(classes: ElementClass[]): Map<string, number[]> {
  const ids = new Map<string, number[]>();
  for (const { id, schema, name, bases } of classes) {
    for (const each of [name, ...bases]) {
      const key = `${schema}.${each}`.toLowerCase();
      if (!ids.get(key)?.push(id)) ids.set(key, [id]);
    }
  }
  return ids;
}

function groupByParent(parents: Int32Array): Map<number, number[]> {
  const children = new Map<number, number[]>();
  parents.forEach((parent, element) => {
    if (!children.get(parent)?.push(element)) children.set(parent, [element]);
  });
  return children;
}
