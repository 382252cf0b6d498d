import * as Ifc from 'web-ifc';
import { type Entity, type IfcFile, numbersOf, references } from './IfcFile';

/** A type of relation, and its attributes for the two ends. */
type Relation = [type: number, from: string, to: string];

/** What makes one object the parent of another. The first relation that applies counts. */
const PARENT_RELATIONS: Relation[] = [
  [Ifc.IFCRELAGGREGATES, 'RelatingObject', 'RelatedObjects'],
  [Ifc.IFCRELNESTS, 'RelatingObject', 'RelatedObjects'],
  [Ifc.IFCRELCONTAINEDINSPATIALSTRUCTURE, 'RelatingStructure', 'RelatedElements'],
  [Ifc.IFCRELVOIDSELEMENT, 'RelatingBuildingElement', 'RelatedOpeningElement'],
  [Ifc.IFCRELPROJECTSELEMENT, 'RelatingElement', 'RelatedFeatureElement'],
  [Ifc.IFCRELCONNECTSPORTTOELEMENT, 'RelatedElement', 'RelatingPort'],
];

const OTHER_RELATIONS: Record<string, Relation> = {
  Groups: [Ifc.IFCRELASSIGNSTOGROUP, 'RelatingGroup', 'RelatedObjects'],
  ConnectsTo: [Ifc.IFCRELCONNECTSELEMENTS, 'RelatingElement', 'RelatedElement'],
  Feeds: [Ifc.IFCRELCONNECTSPORTS, 'RelatingPort', 'RelatedPort'],
  Fills: [Ifc.IFCRELFILLSELEMENT, 'RelatedBuildingElement', 'RelatingOpeningElement'],
};

/** A damaged file may place objects relative to each other in a circle. */
const DEEPEST_PLACEMENT = 8;

/**
 * All products and groups of a file, each with its parent, and parents before their children. Other objects, such as
 * tasks, are included if `isWanted` says so. What the file places nowhere, or in a circle, becomes a child of the project.
 */
export function readHierarchy(file: IfcFile, isWanted: (id: number) => boolean): Map<number, number | undefined> {
  const [project] = file.idsOf(Ifc.IFCPROJECT);
  const objects = new Set([Ifc.IFCPROJECT, Ifc.IFCPRODUCT, Ifc.IFCGROUP].flatMap((type) => file.idsOf(type)));
  for (const id of file.idsOf(Ifc.IFCOBJECT).filter(isWanted)) objects.add(id);
  for (const id of findPartsOfTypes(file)) objects.delete(id);
  const parents = new Map<number, number>();
  for (const [parent, child] of PARENT_RELATIONS.flatMap((relation) => pairsOf(file, relation))) {
    if (objects.has(parent) && !parents.has(child) && child !== project) parents.set(child, parent);
  }
  const placed = new Map<number, number | undefined>();
  for (const object of objects) {
    const unplaced = new Set<number>();
    let ancestor: number | undefined = object;
    for (
      ;
      ancestor !== undefined && !placed.has(ancestor) && !unplaced.has(ancestor);
      ancestor = parents.get(ancestor)
    ) {
      unplaced.add(ancestor);
    }
    let parent = [ancestor, project].find((id) => id !== undefined && placed.has(id));
    for (const id of [...unplaced].reverse()) {
      placed.set(id, parent);
      parent = id;
    }
  }
  return placed;
}

/** The height of a storey in the coordinates and the unit of length of its file. */
export function storeyHeight(file: IfcFile, { Elevation, ObjectPlacement }: Entity): number {
  const placement = file.follow(ObjectPlacement);
  let height = numbersOf(Elevation)[0] ?? heightOf(file, placement);
  let outer = placement;
  // Elevations count from the building's zero.
  for (let depth = 0; outer.PlacementRelTo && depth < DEEPEST_PLACEMENT; depth++) {
    outer = file.follow(outer.PlacementRelTo);
    height += heightOf(file, outer);
  }
  return height;
}

function heightOf(file: IfcFile, { RelativePlacement }: Entity): number {
  return numbersOf(file.follow(file.follow(RelativePlacement).Location).Coordinates)[2] ?? 0;
}

/** Types and what they consist of, such as the ports of a pump type. They describe elements, and are none themselves. */
function findPartsOfTypes(file: IfcFile): Set<number> {
  const found = new Set(file.idsOf(Ifc.IFCTYPEOBJECT));
  if (found.size === 0) return found;
  const partsByWhole = [Ifc.IFCRELAGGREGATES, Ifc.IFCRELNESTS].map((relation) =>
    file.relate(relation, 'RelatingObject', 'RelatedObjects'),
  );
  for (const whole of found)
    for (const parts of partsByWhole) for (const part of parts.get(whole) ?? []) found.add(part);
  return found;
}

export function readRelationships(file: IfcFile): [name: string, source: number, target: number][] {
  return Object.entries(OTHER_RELATIONS).flatMap(([name, relation]) =>
    pairsOf(file, relation).map((pair): [string, number, number] => [name, ...pair]),
  );
}

function pairsOf(file: IfcFile, [type, from, to]: Relation): [number, number][] {
  return file
    .all(type)
    .flatMap((relation) =>
      references(relation[from]).flatMap((source) =>
        references(relation[to]).map((target): [number, number] => [source, target]),
      ),
    );
}
