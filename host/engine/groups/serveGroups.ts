/*
 * Connects the requests of the widgets to the tree of groups. Handlers look an entry up by id and
 * type, then answer from it within a read or edit it within a change, so an unsuitable id makes
 * the request fail before anything is edited. One Groups object serves all handlers. Requests for
 * what is selected or visible take the elements from the viewing side when they arrive.
 */
import type { Id } from '../model/types';
import { Groups, type GroupsHost } from './Groups';
import { type Entry, type EntryType, GROUP_TYPES, type GroupTree } from './GroupTree';
import { offeredProperties } from './groupingProperties';

/** Serves the "UDG.Query." requests. */
export function serveGroups(host: GroupsHost): void {
  const groups = new Groups(host);
  serveEntries(host, groups);
  serveManualGroups(host, groups);
  serveGeneratedGroups(host, groups);
}

/** What folders and all groups have in common. */
function serveEntries({ bridge }: GroupsHost, groups: Groups): void {
  bridge.onWork('UDG.Query.GetRootCustomGroupFolder', () => groups.read(({ root }) => ({ id: root.id })));
  bridge.onWork('UDG.Query.CreateCustomGroupFolder', ({ id, label }) =>
    groups.change((tree) => ({ id: tree.add(tree.require(id, 'folder'), 'folder', label).id })),
  );
  bridge.onWork('UDG.Query.CreateCustomGroup', ({ id, label, type, className }) =>
    groups.change((tree) => {
      // The class name describes the parent that the id belongs to.
      const parent = tree.require(id, className === 'CustomGroup' ? 'manualUDG' : 'folder');
      // A subgroup is part of its parent's tree, which has no place for generated levels.
      const allowedTypes = parent.type === 'folder' ? GROUP_TYPES : ['manualUDG'];
      if (!allowedTypes.includes(type)) throw new Error('A group of this type cannot be created here');
      return { id: tree.add(parent, type, label).id };
    }),
  );
  bridge.onWork('UDG.Query.GetGroupType', ({ id }) =>
    groups.read((tree) => ({ type: tree.require(id, ...GROUP_TYPES).type })),
  );
  // Uses find, not require, since a missing id is a valid question here. A folder's id gives
  // false, too.
  bridge.onWork('UDG.Query.CheckGroupExist', ({ id }) =>
    groups.read((tree) => ({ exist: GROUP_TYPES.some((type) => type === tree.find(id)?.type) })),
  );
  bridge.onWork('UDG.Query.FindAllInstancesOfNode', ({ id }) => groups.findInstances(String(id)));

  const kinds = [
    ['CustomGroup', GROUP_TYPES],
    ['CustomGroupFolder', ['folder'] as EntryType[]],
  ] as const;
  // Registers the same four requests for both kinds, such as "RenameCustomGroup" and
  // "RenameCustomGroupFolder". The types keep a folder's id from being accepted by the requests
  // for groups, and the other way round.
  for (const [kind, types] of kinds) {
    // Drops the result of the edit, so these requests answer with nothing.
    const edit = (id: unknown, apply: (entry: Entry, tree: GroupTree) => void) =>
      groups.change((tree) => void apply(tree.require(id, ...types), tree));
    bridge.onWork(`UDG.Query.Get${kind}Info`, ({ id }) =>
      groups.read((tree) => ({ label: tree.require(id, ...types).label })),
    );
    bridge.onWork(`UDG.Query.Rename${kind}`, ({ id, label }) => edit(id, (entry) => Object.assign(entry, { label })));
    bridge.onWork(`UDG.Query.Delete${kind}`, ({ id }) => edit(id, (entry, tree) => tree.delete(entry)));
    bridge.onWork(`UDG.Query.Make${kind}Copy`, ({ id }) => edit(id, (entry, tree) => tree.copy(entry)));
  }
}

function serveManualGroups({ bridge, viewing }: GroupsHost, groups: Groups): void {
  const changeElements = (id: unknown, change: (elements: Id[]) => Id[]) =>
    groups.change((tree) => {
      const group = tree.require(id, 'manualUDG');
      // The set keeps the first occurrence: a, b with b, c added gives a, b, c.
      group.elements = [...new Set(change(group.elements))];
    });
  const add = (id: unknown, added: readonly Id[]) => changeElements(id, (elements) => [...elements, ...added]);

  bridge.onWork('UDG.Query.AddSelectedElements', ({ id }) => add(id, viewing.requireScene().selection.ids));
  bridge.onWork('UDG.Query.AddVisibleElements', ({ id }) => {
    // Needs a selected view; without one the request fails before the group is touched.
    const view = viewing.viewports.requireView();
    const { model } = view.scene;
    // An assembly without geometry would bring its hidden parts along.
    const isSeen = (element: number) =>
      model.hasGeometry(element) && view.isVisible(element) && !view.scene.isBackdrop(element);
    return add(
      id,
      model.ids.filter((_, element) => isSeen(element)),
    );
  });
  bridge.onWork('UDG.Query.DeleteElements', ({ id, elements }) => {
    // The members are strings, so the ids of the request are converted before they are compared.
    const removed = new Set(elements.map(String));
    return changeElements(id, (members) => members.filter((member) => !removed.has(member)));
  });

  bridge.onWork('UDG.Query.GetChildCustomGroupsInfo', ({ id }) =>
    groups.read((tree) => {
      const { children } = tree.require(id, ...GROUP_TYPES);
      // Priorities count down from the number of children: three children have 3, 2 and 1. Sending
      // them back unchanged keeps the order.
      return children.map((child, index) => ({ id: child.id, label: child.label, priority: children.length - index }));
    }),
  );
  // Up means one place towards the start of the siblings.
  bridge.onWork('UDG.Query.ReorderCustomGroup', ({ id, direction }) =>
    groups.change((tree) => tree.move(tree.require(id, ...GROUP_TYPES), direction === 'up' ? -1 : 1)),
  );
  bridge.onWork('UDG.Query.SetCustomGroupListOrder', ({ id, elements }) =>
    groups.change((tree) => {
      // The highest priority comes first, and the copy leaves the request's own list as it was.
      const order = [...elements].sort((a, b) => b.priority - a.priority).map((element) => String(element.id));
      // A sibling that the list lacks was added meanwhile, and stays at the end.
      const placeOf = (entry: Entry) => (order.includes(entry.id) ? order.indexOf(entry.id) : order.length);
      // Sorts the siblings in place, so the list must be the tree's own. With the order B, A and
      // the siblings A, B, D the places are 1, 0 and 2, which gives B, A, D. Siblings that the
      // list lacks share a place and keep their order among themselves.
      tree.siblingsOf(tree.require(id, ...GROUP_TYPES)).sort((a, b) => placeOf(a) - placeOf(b));
    }),
  );
}

function serveGeneratedGroups({ bridge, engine }: GroupsHost, groups: Groups): void {
  // Depends on the open model alone, not on the groups.
  bridge.onWork('UDG.Query.GetAllProperties', () => ({ properties: offeredProperties(engine.requireModel()) }));
  bridge.onWork('UDG.Query.GetGroupProperties', ({ id }) =>
    groups.read((tree) => ({ properties: tree.require(id, ...GROUP_TYPES).properties })),
  );
  bridge.onWork('UDG.Query.SetGroupProperties', ({ id, properties }) =>
    groups.change((tree) => {
      // Here the lowest priority comes first, unlike in the order of subgroups. The stored order
      // becomes that of the levels in the generated hierarchy.
      tree.require(id, 'generatedUDG').properties = [...properties].sort((a, b) => a.priority - b.priority);
    }),
  );
}
