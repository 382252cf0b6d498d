import type { ModelBuilder } from '../../model/ModelBuilder';
import type { Property, PropertyType, PropertyValue } from '../../model/types';
import { type Attribute, type Entity, type IfcFile, textOf } from '../IfcFile';
import type { IfcUnits } from '../IfcUnits';
import type { Item } from '../step/values';

/** A value with its property. `key` is the same for a type's value and the one that overrides it. */
export interface Entry {
  key: string;
  property: Omit<Property, 'name'>;
  value: PropertyValue;
}

/** The attributes of a property or quantity that hold its value, such as NominalValue, ListValues or AreaValue. */
const VALUE_ATTRIBUTE = /Values?$|^Expression$/;
const MAIN_VALUE_ATTRIBUTE = /^(?!Upper|Lower|SetPoint|Defin|Expression)/;
const TRUTH_VALUES = new Map<unknown, PropertyValue>([
  ['T', true],
  ['F', false],
  ['U', 'Unknown'],
]);
const REAL_TYPE = /(?<!COUNT)MEASURE$|^IFCREAL$/;
/** A damaged file may nest entities in a circle. */
export const DEEPEST_NESTING = 6;

/** Turns property sets, quantity sets and attributes into entries. */
export class PropertySets {
  constructor(
    readonly file: IfcFile,
    readonly units: IfcUnits,
    readonly builder: ModelBuilder,
  ) {}

  read(set: Entity, group = textOf(set.Name) || 'Properties'): Entry[] {
    const members = set.HasProperties ?? set.Quantities ?? set.Properties ?? set.ExtendedProperties;
    // Predefined sets, such as that of a door's lining, hold their values as attributes.
    if (!members) return this.attributes(group, set, ['GlobalId', 'Name', 'Description']);
    return this.file.followAll(members).flatMap((member) => this.#member(group, textOf(member.Name), member, 0));
  }

  attributes(group: string, entity: Entity, except: string[] = []): Entry[] {
    const names = Object.keys(entity).filter((name) => !except.includes(name));
    return names.flatMap((name) =>
      name.endsWith('Address') ? this.#described(group, name, entity[name]) : this.entry(group, name, entity[name]),
    );
  }

  /** One entry, or none if the attribute has no value. The items of a list are joined to a text. */
  entry(group: string, label: string, attribute: Attribute = [], ownUnit?: string): Entry[] {
    const items = attribute.filter(({ kind }) => kind !== 'reference');
    if (items.length === 0) return [];
    const [type, value] =
      items.length === 1 ? typed(items[0]) : (['string', items.map((item) => typed(item)[1]).join(', ')] as const);
    return [this.#entryOf({ group, label, type, unit: ownUnit ?? this.units.symbolFor(items[0].name) }, value)];
  }

  text(group: string, label: string, texts: string[], separator = ', '): Entry[] {
    const value = [...new Set(texts)].filter(Boolean).join(separator);
    return value ? this.entry(group, label, [{ kind: 'text', value }]) : [];
  }

  /** Tools repeat the names of properties and of whole sets. A repeated name with another value gets a number. */
  byKey(entries: Entry[]): Map<string, Entry> {
    const distinct = new Map<string, Entry>();
    for (const entry of entries) {
      const { property, value } = entry;
      let numbered = entry;
      for (let n = 2; (distinct.get(numbered.key)?.value ?? value) !== value; n++)
        numbered = this.#entryOf({ ...property, label: `${property.label} (${n})` }, value);
      distinct.set(numbered.key, numbered);
    }
    return distinct;
  }

  #member(group: string, label: string, member: Entity, depth: number): Entry[] {
    const nested = member.HasProperties ?? member.HasQuantities;
    if (nested && depth < DEEPEST_NESTING) {
      return this.file
        .followAll(nested)
        .flatMap((inner) => this.#member(group, `${label}: ${textOf(inner.Name)}`, inner, depth + 1));
    }
    if (member.PropertyReference) return this.#described(group, label, member.PropertyReference);
    const unit = member.Unit ?? (member.EnumerationReference && this.file.follow(member.EnumerationReference).Unit);
    // Ranges and tables have several values, and each becomes a property of its own.
    return Object.keys(member)
      .filter((name) => VALUE_ATTRIBUTE.test(name))
      .flatMap((name) => {
        const ownUnit = unit ?? (name.startsWith('Defin') ? member[name.replace('Values', 'Unit')] : undefined);
        const fullLabel = MAIN_VALUE_ATTRIBUTE.test(name) ? label : `${label}: ${spaced(name)}`;
        return this.entry(group, fullLabel, member[name], ownUnit && this.units.symbolOf(this.file.follow(ownUnit)));
      });
  }

  /** Puts what a reference leads to, such as a person, a date or an address, into one text. */
  #described(group: string, label: string, reference: Attribute): Entry[] {
    const textsOf = (attribute: Attribute = [], depth = 0): string[] =>
      attribute.flatMap((item) => {
        if (item.kind !== 'reference') return String(typed(item)[1]);
        const inner = depth < DEEPEST_NESTING ? Object.values(this.file.follow([item])) : [];
        return inner.flatMap((next) => textsOf(next, depth + 1));
      });
    return this.text(group, label, [textsOf(reference).filter(Boolean).join(', ')]);
  }

  #entryOf({ group, label, type, unit }: Omit<Property, 'id' | 'name'>, value: PropertyValue): Entry {
    const id = this.builder.property({ group, label, type, unit });
    return { key: `${group}\n${label}`, property: { id, group, label, type, unit }, value };
  }
}

function typed({ kind, name = '', value }: Item): [PropertyType, PropertyValue] {
  if (typeof value === 'number') return [kind === 'integer' && !REAL_TYPE.test(name) ? 'int' : 'double', value];
  const truth = kind === 'enumeration' ? TRUTH_VALUES.get(value) : undefined;
  if (truth !== undefined) return [typeof truth === 'boolean' ? 'boolean' : 'string', truth];
  return [name === 'IFCDATE' || name === 'IFCDATETIME' ? 'dateTime' : 'string', value];
}

/** "WallStandardCase" becomes "Wall Standard Case". */
export function spaced(name: string): string {
  return name.replace(/(?<=[a-z])(?=[A-Z])/g, ' ');
}
