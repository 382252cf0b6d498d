/*
 * Gathers what relations attach to an object and decides which value wins when its type says
 * something else. The constructor turns each kind of relation into an index from object to
 * assigned ids, plus a cached reader for those ids. `valuesOf` then merges attributes, inherited
 * entries and own entries through `byKey`. The readers run only when values are asked for, so they
 * may use fields that the constructor sets later.
 */
import * as Ifc from 'web-ifc';
import type { ModelBuilder } from '../../model/ModelBuilder';
import type { PropertyValue } from '../../model/types';
import { type Entity, type IfcFile, references, textOf } from '../IfcFile';
import type { IfcUnits } from '../IfcUnits';
import { IfcMaterials } from './IfcMaterials';
import { DEEPEST_NESTING, type Entry, PropertySets } from './PropertySets';

/** What one kind of relation assigns to objects, and how that becomes entries. */
interface Assignment {
  byObject: Map<number, number[]>;
  read(id: number): Entry[];
}

/** Collects an object's values: its attributes, and its type, property sets, materials, classifications and documents. */
export class IfcProperties {
  #sets: PropertySets;
  #definitions: Assignment;
  #materials: Assignment;
  #types: Assignment;
  #others: Assignment[];

  constructor(
    readonly file: IfcFile,
    units: IfcUnits,
    builder: ModelBuilder,
  ) {
    const sets = new PropertySets(file, units, builder);
    const materials = new IfcMaterials(sets);
    const assignment = (relation: number, attribute: string, read: (id: number) => Entry[]): Assignment => ({
      byObject: file.relate(relation, 'RelatedObjects', attribute),
      read: cached(read),
    });
    this.#sets = sets;
    this.#definitions = assignment(Ifc.IFCRELDEFINESBYPROPERTIES, 'RelatingPropertyDefinition', (id) =>
      sets.read(file.get(id)),
    );
    this.#materials = assignment(Ifc.IFCRELASSOCIATESMATERIAL, 'RelatingMaterial', (id) => materials.read(id));
    this.#types = assignment(Ifc.IFCRELDEFINESBYTYPE, 'RelatingType', (id) => this.#type(id));
    this.#others = [
      assignment(Ifc.IFCRELASSOCIATESPROFILEPROPERTIES, 'RelatingProfileProperties', (id) =>
        sets.read(file.get(id), 'Profile'),
      ),
      assignment(Ifc.IFCRELASSOCIATESCLASSIFICATION, 'RelatingClassification', (id) =>
        this.#classification(file.get(id)),
      ),
      assignment(Ifc.IFCRELASSOCIATESDOCUMENT, 'RelatingDocument', (id) => this.#document(file.get(id))),
    ];
  }

  hasPropertySets(id: number): boolean {
    // Counts only sets related to the object directly, not those of its type.
    return this.#definitions.byObject.has(id);
  }

  /** The members of an object's own property set by name, like the attributes of an entity. */
  setOf(id: number, setName: string): Entity | undefined {
    const sets = this.#definitions.byObject.get(id)?.map((set) => this.file.get(set));
    // Case is ignored because tools spell the names of sets differently. The first match counts.
    const set = sets?.find(({ Name }) => textOf(Name).toLowerCase() === setName.toLowerCase());
    const members = this.file.followAll(set?.HasProperties);
    // Undefined without such a set. Of two members with the same name the later one stays.
    return set && Object.fromEntries(members.map(({ Name, NominalValue }) => [textOf(Name), NominalValue]));
  }

  /** An object's values by the id of their property. Its own values and materials override those of its type. */
  valuesOf(id: number, object: Entity): Map<number, PropertyValue> {
    const [type] = this.#types.byObject.get(id) ?? [];
    // The materials of the type are fetched here because `#type` leaves them out. They count only
    // if the object has none of its own.
    const materials = entriesOf(this.#materials, this.#materials.byObject.has(id) ? id : type);
    const own = this.#sets.byKey([...this.#assigned(id), ...materials]);
    // If the type says Fire F30 and the object Fire 90, both have the key of group and label, so
    // F30 is dropped here. Otherwise `byKey` would keep F30 and call the other "Fire (2)".
    const inherited = entriesOf(this.#types, id).filter(({ key }) => !own.has(key));
    const entries = this.#sets.byKey([...this.#sets.attributes('Attributes', object), ...inherited, ...own.values()]);
    const values = new Map<number, PropertyValue>();
    for (const { property, value } of entries.values()) values.set(property.id, value);
    return values;
  }

  #assigned(id: number): Entry[] {
    return entriesOf(this.#definitions, id).concat(...this.#others.map((assignment) => entriesOf(assignment, id)));
  }

  #type(id: number): Entry[] {
    const type = this.file.get(id);
    // Uses the reader of the definitions, so a set that objects share with the type is read once.
    const sets = references(type.HasPropertySets).flatMap((set) => this.#definitions.read(set));
    return [
      ...this.#sets
        .byKey([...this.#sets.attributes('Type', type, ['GlobalId']), ...sets, ...this.#assigned(id)])
        .values(),
    ];
  }

  /** The label is the name of the classification system, which may be several levels above the item. */
  #classification(item: Entity): Entry[] {
    let system = item;
    // Stops after 12 steps, since a damaged file may let sources refer to each other in a circle.
    for (let depth = 0; system.ReferencedSource && depth < 2 * DEEPEST_NESTING; depth++)
      system = this.file.follow(system.ReferencedSource);
    // An item without a source gets the general label, as its own name is already part of the
    // value.
    const label = (system !== item && textOf(system.Name)) || 'Classification';
    return this.#sets.text(
      'Classification',
      label,
      [item.Identification ?? item.ItemReference, item.Name].map(textOf),
      ' ',
    );
  }

  #document({ Name, Identification, ItemReference, DocumentId, Location }: Entity): Entry[] {
    const label = textOf(Name ?? Identification ?? ItemReference ?? DocumentId) || 'Document';
    // Without a location the label is the value too, so the document still gets an entry.
    return this.#sets.text('Documents', label, [textOf(Location) || label]);
  }
}

function entriesOf({ byObject, read }: Assignment, object: number): Entry[] {
  return byObject.get(object)?.flatMap((id) => read(id)) ?? [];
}

/** Many objects may share a property set, a type or a material. */
function cached(read: (id: number) => Entry[]): (id: number) => Entry[] {
  const cache = new Map<number, Entry[]>();
  return (id) => {
    // Asks `has`, so that an empty list is remembered too.
    if (!cache.has(id)) cache.set(id, read(id));
    return cache.get(id)!;
  };
}
