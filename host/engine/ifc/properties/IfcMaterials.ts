/*
 * Flattens what a material relation points to into a list of entries. The constructor indexes the
 * property sets of materials and profiles by their owner once, so that `read` can look them up by
 * id. `read` then walks from the assigned entity down to its parts, picks names, layers and
 * thicknesses from that one list, and ends with the property sets found for its ids.
 */
import { IFCMATERIALPROPERTIES, IFCPROFILEPROPERTIES } from 'web-ifc';
import { type Entity, references, textOf } from '../IfcFile';
import { DEEPEST_NESTING, type Entry, type PropertySets } from './PropertySets';

const GROUP = 'Material';
/** The attributes that lead from a material assignment down to the materials and their profiles. */
const TOWARDS_MATERIALS = [
  'ForLayerSet',
  'ForProfileSet',
  'MaterialLayers',
  'MaterialProfiles',
  'MaterialConstituents',
  'Materials',
  'Material',
  'Profile',
];

/** Turns a material assignment into entries: names, layers, profiles, and the property sets of each of them. */
export class IfcMaterials {
  /** By the material or profile that they describe. */
  #propertySets = new Map<number, Entity[]>();

  constructor(readonly sets: PropertySets) {
    for (const set of [IFCMATERIALPROPERTIES, IFCPROFILEPROPERTIES].flatMap((type) => sets.file.all(type))) {
      const [owner] = references(set.Material ?? set.ProfileDefinition);
      // `push` returns the new length, which is at least 1, so the right side runs only for the
      // first set of an owner.
      if (!this.#propertySets.get(owner)?.push(set)) this.#propertySets.set(owner, [set]);
    }
  }

  read(assigned: number): Entry[] {
    const { sets } = this;
    const { file } = sets;
    const ids = this.#withParts(assigned, 0);
    // Shares its index with `ids`, which the type check and the property sets below rely on.
    const entities = ids.map((id) => file.get(id));
    const materials = entities.filter((_, i) => file.step.typeOf(ids[i]) === 'IFCMATERIAL');
    const layers = entities.filter((entity) => entity.LayerThickness);
    return [
      ...sets.text(GROUP, 'Material', materials.map(nameOf)),
      ...sets.text(
        GROUP,
        'Profile',
        entities.map(({ ProfileName }) => textOf(ProfileName)),
      ),
      ...sets.text(
        GROUP,
        'Layer Set',
        entities.map(({ LayerSetName }) => textOf(LayerSetName)),
      ),
      ...layers.flatMap((layer, i) => [
        ...sets.text(GROUP, `Layer ${i + 1}`, [nameOf(file.follow(layer.Material)) || nameOf(layer)]),
        ...sets.entry(GROUP, `Layer ${i + 1}: Thickness`, layer.LayerThickness),
      ]),
      ...ids.flatMap((id, i) => this.#propertiesOf(id, nameOf(entities[i]))),
    ];
  }

  #propertiesOf(id: number, ownerName: string): Entry[] {
    return (this.#propertySets.get(id) ?? []).flatMap((set) =>
      this.sets.read(set, [ownerName || GROUP, textOf(set.Name)].filter(Boolean).join(': ')),
    );
  }

  /**
   * Lists the entity before its parts, so layers keep their order. The depth limit ends a circle
   * of references.
   */
  #withParts(id: number, depth: number): number[] {
    const entity = this.sets.file.get(id);
    const parts = depth < DEEPEST_NESTING ? TOWARDS_MATERIALS.flatMap((name) => references(entity[name])) : [];
    return [id, ...parts.flatMap((part) => this.#withParts(part, depth + 1))];
  }
}

function nameOf({ Name, ProfileName }: Entity): string {
  return textOf(Name ?? ProfileName);
}
