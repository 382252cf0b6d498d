import type { OpenModel } from '../model/OpenModel';
import type { Id } from '../model/types';
import type { GroupTree } from './GroupTree';
import { ANY_CLASS } from './groupingProperties';
import { groupTexts } from './strings';

/**
 * Sort the elements of an imported model, if it has one of the properties. An element's type is an object with a name, or
 * else only an attribute.
 */
const SORTED_BY = [
  { label: groupTexts.elementsByMaterial, displayLabel: 'Material', properties: ['Material/Material'] },
  { label: groupTexts.elementsByType, displayLabel: 'Type', properties: ['Type/Name', 'Attributes/ObjectType'] },
];

const MEMBERS = `
  SELECT sourceId, label, (SELECT label FROM class WHERE id = classId) AS kind, json_group_array('' || targetId) AS members
  FROM relationship JOIN element ON element.id = sourceId WHERE name = 'Groups' GROUP BY sourceId ORDER BY sourceId`;

/** Adds the groups that an imported file has itself, in a folder for each kind, such as "Zone" and "System". */
export function addImportedGroups(tree: GroupTree, model: OpenModel): void {
  const found = model.database.all<{ sourceId: Id; label: string; kind: string; members: string }>(MEMBERS);
  const membersOf = new Map(found.map(({ sourceId, members }) => [sourceId, JSON.parse(members) as Id[]]));
  const folders = new Map(
    [...new Set(found.map(({ kind }) => kind))].map((kind) => [kind, tree.add(tree.root, 'folder', kind)]),
  );
  for (const { sourceId, label, kind } of found) {
    // A group that consists of groups gets the elements of these.
    const all = new Set([sourceId]);
    for (const id of all) for (const member of membersOf.get(id) ?? []) all.add(member);
    tree.add(folders.get(kind)!, 'manualUDG', label).elements = [...all].filter((id) => !membersOf.has(id));
  }
  const nameOf = new Map(model.properties().map(({ group, label, name }) => [`${group}/${label}`, name]));
  for (const { label, displayLabel, properties } of SORTED_BY) {
    const name = properties.flatMap((property) => nameOf.get(property) ?? []).join('|');
    if (!name) continue;
    tree.add(tree.root, 'generatedUDG', label).properties = [{ ...ANY_CLASS, name, displayLabel, priority: 0 }];
  }
}
