import {
  IFCRELASSOCIATESCLASSIFICATION,
  IFCRELASSOCIATESMATERIAL,
  IFCRELDEFINESBYPROPERTIES,
  IFCRELDEFINESBYTYPE,
} from 'web-ifc';
import type { ModelBuilder } from '../model/ModelBuilder';
import type { PropertyType, PropertyValue } from '../model/types';
import { type Attribute, AttributeType, type Entity, type IfcFile, itemsOf, references, textOf } from './IfcFile';
import type { IfcUnits } from './IfcUnits';

/** A value with the id of its property. `key` is the same for a type's value and the one that overrides it. */
interface Entry {
  key: string;
  property: number;
  value: PropertyValue;
}

/** The attributes of a property or quantity that hold its value, such as NominalValue, ListValues or AreaValue. */
const VALUE_ATTRIBUTE = /Values?$/;
/** The attributes that lead from a material assignment down to the materials. */
const TOWARDS_MATERIALS = [
  'ForLayerSet',
  'ForProfileSet',
  'MaterialLayers',
  'MaterialProfiles',
  'MaterialConstituents',
  'Materials',
  'Material',
];
/** A damaged file may nest properties or materials in a circle. */
const DEEPEST_NESTING = 6;

/** Turns attributes, property sets, quantities, types, materials and classifications into property values. */
export class IfcProperties {
  #sets: Map<number, number[]>;
  #types: Map<number, number[]>;
  #materials: Map<number, number[]>;
  #classifications: Map<number, number[]>;
  /** The entries of entities that many objects may share. */
  #cache = new Map<number, Entry[]>();

  constructor(
    readonly file: IfcFile,
    readonly units: IfcUnits,
    readonly builder: ModelBuilder,
  ) {
    this.#sets = this.#byObject(IFCRELDEFINESBYPROPERTIES, 'RelatingPropertyDefinition');
    this.#types = this.#byObject(IFCRELDEFINESBYTYPE, 'RelatingType');
    this.#materials = this.#byObject(IFCRELASSOCIATESMATERIAL, 'RelatingMaterial');
    this.#classifications = this.#byObject(IFCRELASSOCIATESCLASSIFICATION, 'RelatingClassification');
  }

  /** An object's values by the id of their property. Its own values override those of its type. */
  valuesOf(id: number, object: Entity): Map<number, PropertyValue> {
    const inherited = this.#related(this.#types, id, (type, typeId) => [
      ...this.#attributes('Type', type, ['GlobalId']),
      ...references(type.HasPropertySets).flatMap((set) => this.#cached(set, (entity) => this.#set(entity))),
      ...this.#assigned(typeId),
    ]);
    const entries = [...this.#attributes('Attributes', object, []), ...inherited, ...this.#assigned(id)];
    const latest = new Map(entries.map((entry) => [entry.key, entry]));
    return new Map([...latest.values()].map(({ property, value }) => [property, value]));
  }

  #assigned(id: number): Entry[] {
    return [
      ...this.#related(this.#sets, id, (set) => this.#set(set)),
      ...this.#related(this.#materials, id, (material) =>
        this.#text('Material', 'Material', this.#materialNames(material)),
      ),
      ...this.#related(this.#classifications, id, (item) => {
        const system = textOf(this.file.follow(item.ReferencedSource).Name) || 'Classification';
        return this.#text(
          'Classification',
          system,
          [textOf(item.Identification ?? item.ItemReference), textOf(item.Name)],
          ' ',
        );
      }),
    ];
  }

  #set(set: Entity): Entry[] {
    const group = textOf(set.Name) || 'Properties';
    const members = set.HasProperties ?? set.Quantities;
    // Predefined sets, such as that of a door's lining, hold their values as attributes.
    if (!members) return this.#attributes(group, set, ['GlobalId', 'Name', 'Description']);
    const nameCounts = new Map<string, number>();
    return this.file.followAll(members).flatMap((member) => {
      // Names should be unique within a set, but some tools repeat them.
      const name = textOf(member.Name);
      const count = (nameCounts.get(name) ?? 0) + 1;
      nameCounts.set(name, count);
      return this.#member(group, count === 1 ? name : `${name} (${count})`, member, 0);
    });
  }

  #member(group: string, label: string, member: Entity, depth: number): Entry[] {
    const nested = member.HasProperties ?? member.HasQuantities;
    if (nested && depth < DEEPEST_NESTING) {
      return this.file
        .followAll(nested)
        .flatMap((inner) => this.#member(group, `${label}: ${textOf(inner.Name)}`, inner, depth + 1));
    }
    if (member.PropertyReference) {
      const target = Object.values(this.file.follow(member.PropertyReference)).flatMap(itemsOf).filter(isValue);
      return this.#text(group, label, target.map(textOf));
    }
    const unit = member.Unit ? this.units.symbolOf(this.file.follow(member.Unit)) : undefined;
    const names = Object.keys(member).filter((name) => VALUE_ATTRIBUTE.test(name));
    // Ranges and tables have several values, and each becomes a property of its own.
    const labelOf = (name: string) => (names.length === 1 ? label : `${label}: ${spaced(name)}`);
    return names.flatMap((name) => this.#entry(group, labelOf(name), member[name], unit));
  }

  #attributes(group: string, entity: Entity, except: string[]): Entry[] {
    const names = Object.keys(entity).filter((name) => !except.includes(name));
    return names.flatMap((name) => this.#entry(group, name, entity[name]));
  }

  #entry(group: string, label: string, attribute: Entity[string], ownUnit?: string): Entry[] {
    const items = itemsOf(attribute).filter(isValue);
    if (items.length === 0) return [];
    const [type, value] =
      items.length === 1 ? typed(items[0]) : (['string', items.map((item) => typed(item)[1]).join(', ')] as const);
    const unit = ownUnit ?? this.units.symbolFor(items[0].name);
    return [{ key: `${group}\n${label}`, property: this.builder.property({ group, label, type, unit }), value }];
  }

  #text(group: string, label: string, texts: string[], separator = ', '): Entry[] {
    const value = [...new Set(texts)].filter(Boolean).join(separator);
    return value ? this.#entry(group, label, { type: AttributeType.text, value }) : [];
  }

  #materialNames(material: Entity, depth = 0): string[] {
    const inner =
      depth < DEEPEST_NESTING ? TOWARDS_MATERIALS.flatMap((name) => this.file.followAll(material[name])) : [];
    return inner.length > 0 ? inner.flatMap((next) => this.#materialNames(next, depth + 1)) : [textOf(material.Name)];
  }

  #related(relation: Map<number, number[]>, id: number, read: (entity: Entity, id: number) => Entry[]): Entry[] {
    return (relation.get(id) ?? []).flatMap((related) => this.#cached(related, read));
  }

  #cached(id: number, read: (entity: Entity, id: number) => Entry[]): Entry[] {
    if (!this.#cache.has(id)) this.#cache.set(id, read(this.file.get(id), id));
    return this.#cache.get(id)!;
  }

  #byObject(relationType: number, attribute: string): Map<number, number[]> {
    const related = new Map<number, number[]>();
    for (const relation of this.file.all(relationType)) {
      for (const object of references(relation.RelatedObjects)) {
        related.set(object, [...(related.get(object) ?? []), ...references(relation[attribute])]);
      }
    }
    return related;
  }
}

function isValue({ type }: Attribute): boolean {
  return type !== undefined && type !== AttributeType.reference;
}

function typed({ type, name, value }: Attribute): [PropertyType, PropertyValue] {
  if (typeof value === 'boolean') return ['boolean', value];
  if (typeof value === 'number' && Number.isFinite(value))
    return [type === AttributeType.integer ? 'int' : 'double', value];
  if (name === 'IFCDATE' || name === 'IFCDATETIME') return ['dateTime', String(value)];
  return ['string', String(value ?? (name === 'IFCLOGICAL' ? 'Unknown' : ''))];
}

/** "WallStandardCase" becomes "Wall Standard Case". */
export function spaced(name: string): string {
  return name.replace(/(?<=[a-z])(?=[A-Z])/g, ' ');
}
