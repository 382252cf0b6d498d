/*
 * Gathers a model in memory and turns it into the bytes of one packaged file. Callers first get
 * ids for models, categories, classes and properties, then pass them to `add`. `write` fills
 * SQLite tables within one transaction, then joins the exported database with typed arrays for
 * hierarchy, groups and geometry. Both halves count elements by their place in `elements`.
 * Definitions, elements and values go in as JSON batches, saved views and files row by row.
 */
import { Database, type SqlValue } from './Database';
import { mainBoxAround } from './geometry/boxes';
import { type Part, packGeometry } from './geometry/packGeometry';
import { IdKind, idAt, indexIn } from './ids';
import { joinFile, type ModelArrays, SCHEMA, toArrays } from './modelFile';
import type {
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

/** How many rows one statement inserts. Each call into SQLite costs more than a row does. */
const ROWS_PER_INSERT = 5000;

/** The shares of the writing that are done after two of its steps. */
const ELEMENTS_WRITTEN = 0.3;
const VALUES_WRITTEN = 0.6;

/** Statements know these columns of every element, so no property may take their names. */
const RESERVED_NAMES = ['QxInstanceId', 'QxClassId', 'ModelId', 'CategoryId', 'ParentId', 'UserLabel', 'AxisEndPoints'];

export interface NewElement {
  label: string;
  classId: number;
  model: Id;
  category: Id;
  subCategory?: Id;
  parent?: Id;
  /** Stays the same in all versions of a model. */
  globalId?: string;
  parts?: Part[];
  /** By the id of the property. */
  values?: Map<number, PropertyValue>;
  links?: Link[];
}

/** Collects the contents of a model and writes them as a packaged model. */
export class ModelBuilder {
  readonly facts: ModelFacts;
  readonly savedViews: SavedView[] = [];
  readonly files: EmbeddedFile[] = [];
  /**
   * An element's position here is its index in the file's arrays, and its id is made from that
   * position, so nothing may be removed or moved.
   */
  readonly elements: (NewElement & { id: Id })[] = [];
  #models = new Map<string, Group>();
  #categories = new Map<string, Group>();
  #subCategories = new Map<string, SubCategory>();
  #classes = new Map<string, ElementClass>();
  #properties = new Map<string, Property>();
  /** In lower case, because statements do not tell the cases apart. */
  #propertyNames = new Set(RESERVED_NAMES.map((name) => name.toLowerCase()));
  #relationships: [name: string, source: Id, target: Id][] = [];
  #geometry: Geometry | null = null;

  constructor(name: string, facts: Partial<ModelFacts> = {}) {
    this.facts = { name, creationDate: 0, lengthUnit: { symbol: 'm', metres: 1 }, origin: [0, 0, 0], ...facts };
  }

  /** Returns the id of the model of this name, and adds the model if it is new. So do the next four methods. */
  model(name: string, description = ''): Id {
    return ensure(this.#models, name, (serial) => ({ id: idAt(IdKind.model, serial - 1), name, description })).id;
  }

  category(name: string, description = ''): Id {
    return ensure(this.#categories, name, (serial) => ({ id: idAt(IdKind.category, serial - 1), name, description }))
      .id;
  }

  subCategory(categoryId: Id, name: string): Id {
    const create = (serial: number) => ({ id: idAt(IdKind.subCategory, serial - 1), categoryId, name });
    return ensure(this.#subCategories, `${categoryId}\n${name}`, create).id;
  }

  /**
   * Unlike the ids above, those of classes and properties are plain serial numbers from 1. A
   * repeated schema and name returns the first class as it was, so a later label or list of bases
   * has no effect.
   */
  class(schema: string, name: string, label = name, bases: readonly string[] = []): number {
    return ensure(this.#classes, `${schema}.${name}`, (id) => ({ id, schema, name, label, bases })).id;
  }

  property({ group, label, type, unit }: Omit<Property, 'id' | 'name'>): number {
    const create = (id: number) => ({ id, name: this.#newPropertyName(label), label, group, type, unit });
    return ensure(this.#properties, `${group}\n${label}\n${type}\n${unit}`, create).id;
  }

  add(element: NewElement): Id {
    const id = idAt(IdKind.element, this.elements.length);
    this.elements.push({ ...element, id });
    // The packed geometry covers the elements known when it was made, so a new element makes the
    // next reader pack again.
    this.#geometry = null;
    return id;
  }

  relate(name: string, source: Id, target: Id): void {
    this.#relationships.push([name, source, target]);
  }

  get categories(): Group[] {
    return [...this.#categories.values()];
  }

  get geometry(): Geometry {
    this.#geometry ??= packGeometry(this.elements.map((element) => element.parts ?? []));
    return this.#geometry;
  }

  /** Returns the bytes of the packaged model. The listener is told how much of the work is done, from 0 to 1. */
  async write(onProgress: (share: number) => void = () => {}): Promise<Uint8Array<ArrayBuffer>> {
    const database = await Database.open();
    try {
      database.run(`PRAGMA journal_mode = OFF; PRAGMA page_size = 16384; ${SCHEMA} BEGIN;`);
      this.#writeDefinitions(database);
      this.#writeElements(database);
      onProgress(ELEMENTS_WRITTEN);
      // Scales the batches into the range from 0.3 to 0.6: with 10,000 elements the reports are
      // 0.45 and 0.6.
      this.#writeValues(database, (share) =>
        onProgress(ELEMENTS_WRITTEN + share * (VALUES_WRITTEN - ELEMENTS_WRITTEN)),
      );
      this.#writeAttachments(database);
      database.run('COMMIT');
      return joinFile(database.export(), this.#arrays());
    } finally {
      database.close();
    }
  }

  /**
   * Turns ids into indices, with -1 for an absent parent or subcategory. The group indices fit
   * because `OpenModel` reads its groups ordered by id, and the builder hands ids out by rising
   * index.
   */
  #arrays(): ModelArrays {
    const { elements } = this;
    return {
      ...toArrays(this.geometry),
      parents: Int32Array.from(elements, ({ parent }) => (parent ? indexIn(parent) : -1)),
      elementModels: Int32Array.from(elements, ({ model }) => indexIn(model)),
      elementCategories: Int32Array.from(elements, ({ category }) => indexIn(category)),
      elementSubCategories: Int32Array.from(elements, ({ subCategory }) => (subCategory ? indexIn(subCategory) : -1)),
    };
  }

  #writeDefinitions(database: Database): void {
    const groupRow = ({ id, name, description }: Group) => [id, name, description];
    insert(database, 'model', [...this.#models.values()].map(groupRow));
    insert(database, 'category', this.categories.map(groupRow));
    insert(
      database,
      'subCategory',
      [...this.#subCategories.values()].map((s) => [s.id, s.categoryId, s.name]),
    );
    insert(
      database,
      'class',
      [...this.#classes.values()].map((c) => [c.id, c.schema, c.name, c.label, JSON.stringify(c.bases)]),
    );
    insert(
      database,
      'property',
      [...this.#properties.values()].map((p) => [p.id, p.name, p.label, p.group, p.type, p.unit]),
    );
  }

  #writeElements(database: Database): void {
    const { elements } = this;
    insert(
      database,
      'element',
      elements.map((e) => [e.id, e.classId, e.model, e.category, e.parent ?? null, e.label, e.globalId ?? e.id]),
    );
    insert(
      database,
      'link',
      elements.flatMap(({ id, links = [] }) => links.map((link) => [id, link.kind, link.label, link.target])),
    );
    insert(database, 'relationship', this.#relationships);
  }

  #writeValues(database: Database, onProgress: (share: number) => void): void {
    let count = 0;
    inBatches(this.elements, (batch) => {
      // One batch becomes a nested object, by element id and then by property id, and the two
      // json_each calls unfold it into a row per value. Booleans arrive as 1 or 0, and `OpenModel`
      // turns them back by the property's type.
      const byElement = Object.fromEntries(batch.map(({ id, values = [] }) => [id, Object.fromEntries(values)]));
      database.run(
        `INSERT INTO propertyValue SELECT element.key, property.key, property.value
         FROM json_each(?) AS element, json_each(element.value) AS property`,
        [JSON.stringify(byElement)],
      );
      count += batch.length;
      onProgress(count / this.elements.length);
    });
    // Notes each pair of class and property once, so that `OpenModel.properties` can answer for a
    // class without searching the values.
    const propertiesByClass = new Map<number, Set<number>>();
    for (const { classId, values } of this.elements) {
      const properties = ensure(propertiesByClass, classId, () => new Set());
      for (const property of values?.keys() ?? []) properties.add(property);
    }
    insert(
      database,
      'classProperty',
      [...propertiesByClass].flatMap(([classId, ids]) => [...ids].map((id) => [classId, id])),
    );
  }

  #writeAttachments(database: Database): void {
    const facts: ModelFacts = { ...this.facts, extent: mainBoxAround(this.geometry.boxes) };
    database.run('INSERT INTO facts VALUES (?)', [JSON.stringify(facts)]);
    database.runForEach(
      'INSERT INTO savedView VALUES (?)',
      this.savedViews.map((view) => [JSON.stringify(view)]),
    );
    // A file's content is bytes, which JSON cannot carry directly, so these rows are bound one at
    // a time instead of going through `insert`.
    database.runForEach(
      'INSERT INTO embeddedFile VALUES (?, ?, ?, ?)',
      this.files.map((file) => [file.name, file.description, file.mediaType, file.content]),
    );
  }

  /**
   * Keeps letters, digits and underscores, and numbers a name that is taken: 'Fire Rating' gives
   * FireRating, then FireRating_2. 'Model Id' gives ModelId_2 at once, since ModelId is reserved,
   * and a label with nothing left becomes Property.
   */
  #newPropertyName(label: string): string {
    const stem = label.replace(/[^\p{L}\p{N}_]/gu, '') || 'Property';
    let name = stem;
    for (let n = 2; this.#propertyNames.has(name.toLowerCase()); n++) name = `${stem}_${n}`;
    this.#propertyNames.add(name.toLowerCase());
    return name;
  }
}

/**
 * Serials start at 1 and stay unique as long as no entry is removed. `create` runs only for a new
 * key; otherwise the stored entry comes back unchanged.
 */
function ensure<Key, T>(entries: Map<Key, T>, key: Key, create: (serial: number) => T): T {
  if (!entries.has(key)) entries.set(key, create(entries.size + 1));
  return entries.get(key)!;
}

/** Inserts rows of texts and numbers, bound as JSON text. The table is one of the schema's, never outside input. */
function insert(database: Database, table: string, rows: SqlValue[][]): void {
  inBatches(rows, (batch) => {
    // The first row sets the number of columns, so all rows need the same length, in the order of
    // the table's columns. Two columns give `value ->> 0, value ->> 1`.
    const columns = batch[0].map((_, i) => `value ->> ${i}`).join(', ');
    database.run(`INSERT INTO ${table} SELECT ${columns} FROM json_each(?)`, [JSON.stringify(batch)]);
  });
}

/**
 * With 12,000 items the batches hold 5000, 5000 and 2000. An empty list never reaches `handle`,
 * which is why `insert` may look at `batch[0]`.
 */
function inBatches<T>(items: T[], handle: (batch: T[]) => void): void {
  for (let start = 0; start < items.length; start += ROWS_PER_INSERT)
    handle(items.slice(start, start + ROWS_PER_INSERT));
}
