import type { Part } from '../model/geometry/packGeometry';
import type { ModelBuilder } from '../model/ModelBuilder';
import type { Id, Link, PropertyType, PropertyValue } from '../model/types';

/** The properties of all samples, by label: group, type and unit. */
const PROPERTIES = {
  Tag: ['Identification', 'string'],
  Description: ['Identification', 'string'],
  Manufacturer: ['Identification', 'string'],
  Material: ['Design', 'string'],
  Profile: ['Design', 'string'],
  Length: ['Dimensions', 'double', 'm'],
  Height: ['Dimensions', 'double', 'm'],
  Diameter: ['Dimensions', 'double', 'm'],
  Area: ['Dimensions', 'double', 'm²'],
  Volume: ['Dimensions', 'double', 'm³'],
  Weight: ['Dimensions', 'double', 'kg'],
  'Nominal Size': ['Dimensions', 'int', 'mm'],
  'Line Number': ['Process', 'string'],
  Service: ['Process', 'string'],
  'Design Pressure': ['Process', 'double', 'bar'],
  'Design Temperature': ['Process', 'double', '°C'],
  'Flow Rate': ['Process', 'double', 'm³/h'],
  Insulated: ['Process', 'boolean'],
  Power: ['Electrical', 'double', 'kW'],
  Voltage: ['Electrical', 'int', 'V'],
  'Fire Rating': ['Design', 'string'],
  'Load Bearing': ['Design', 'boolean'],
  Status: ['Construction', 'string'],
  'Installed On': ['Construction', 'dateTime'],
} satisfies Record<string, [group: string, type: PropertyType, unit?: string]>;

export type Values = Partial<Record<keyof typeof PROPERTIES, PropertyValue>>;

/** What elements of one class have in common. Its name is also the start of their labels. */
export interface Kind {
  name: string;
  model: string;
  category: string;
  /** The property whose value names an element's sub-category. By default, the kind's name does. */
  subCategoryBy?: keyof Values;
  values?: Values;
}

interface Assembly {
  id?: Id;
  tag: string;
  /** Passed on to everything in the assembly. */
  shared: Values;
  counts: Map<Kind, number>;
}

/**
 * Adds the elements of a sample model. Elements are numbered within their assembly, as in "Beam PR-01-7", so that a
 * change in one assembly leaves the labels and global ids in all others as they were.
 */
export class SampleKit {
  #assembly: Assembly = { tag: '', shared: {}, counts: new Map() };

  constructor(
    readonly builder: ModelBuilder,
    readonly schema: string,
  ) {}

  /** Adds an element without geometry, and as its children everything that `build` adds. */
  assembly<T>(kind: Kind, tag: string, shared: Values, build: (id: Id) => T): T {
    const outer = this.#assembly;
    const id = this.tagged(kind, tag, [], shared);
    this.#assembly = { id, tag, shared: { ...outer.shared, ...shared }, counts: new Map() };
    const result = build(id);
    this.#assembly = outer;
    return result;
  }

  /** Adds an element with the next number of its kind. */
  add(kind: Kind, parts: Part[], values: Values = {}): Id {
    const { counts, tag } = this.#assembly;
    counts.set(kind, (counts.get(kind) ?? 0) + 1);
    return this.tagged(kind, `${tag}-${counts.get(kind)}`, parts, values);
  }

  tagged(kind: Kind, tag: string, parts: Part[], values: Values = {}, links: Link[] = []): Id {
    const { builder } = this;
    const className = kind.name.replaceAll(' ', '');
    const category = builder.category(kind.category);
    const allValues: Values = { Tag: tag, ...this.#assembly.shared, ...kind.values, ...values };
    const subCategoryName = (kind.subCategoryBy && allValues[kind.subCategoryBy]) ?? kind.name;
    return builder.add({
      label: `${kind.name} ${tag}`,
      globalId: `${className}/${tag}`,
      classId: builder.class(this.schema, className, kind.name),
      model: builder.model(kind.model),
      category,
      subCategory: parts.length > 0 ? builder.subCategory(category, String(subCategoryName)) : undefined,
      parent: this.#assembly.id,
      parts,
      values: this.#byPropertyId(allValues),
      links,
    });
  }

  #byPropertyId(values: Values): Map<number, PropertyValue> {
    return new Map(
      Object.entries(values).map(([label, value]) => {
        const [group, type, unit = '']: [string, PropertyType, string?] = PROPERTIES[label as keyof Values];
        const rounded = typeof value === 'number' ? Math.round(value * 1000) / 1000 : value;
        return [this.builder.property({ group, label, type, unit }), rounded];
      }),
    );
  }
}

/** `count` numbers from `start` in steps of `step`. */
export function steps(start: number, step: number, count: number): number[] {
  return Array.from({ length: count }, (_, i) => start + i * step);
}

/** Each item together with the next. */
export function pairs<T>(items: T[]): [T, T][] {
  return items.slice(1).map((item, i) => [items[i], item]);
}
