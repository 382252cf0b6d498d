/*
 * Runs the group requests against a started framework and checks the hierarchies that result,
 * printed as one line of labels. The tests share one host, so each opens its model under a path of
 * its own and starts with the first groups deleted; some then open another model. Helpers send the
 * requests, and the outlines come from the presentation's rule sets, so a test covers the way from
 * request to row. The later tests look at the groups that a model starts with.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { GroupType } from '../../../src/app/groups/messages';
import type { QxId } from '../../../src/pyxclientfx/presentation/keys/QxInstanceKey';
import { IfcWriter } from '../../../test/data/IfcWriter';
import { askerOf } from '../../../test/features/askEngine';
import { deleteFirstGroups } from '../../../test/features/deleteFirstGroups';
import { BLUE, FLOOR, RED, SKID } from '../../../test/features/openViewport';
import { startFramework } from '../../../test/startFramework';
import { SAMPLE_FILES } from '../cache/ModelLibrary';
import { readIfc } from '../ifc/readIfc';
import { buildTestModel, readTestModel } from '../model/testModel';
import { UserRecords } from '../model/UserRecords';
import type { HierarchyNode } from '../presentation/HierarchyNode';
import { GroupStore } from './GroupStore';
import { GroupTree } from './GroupTree';
import { membersOf } from './groupingProperties';
import { initialGroups } from './initialGroups';

const host = startFramework();
const ask = askerOf(host);
/**
 * Makes the path differ from test to test. Groups are stored by path, so a test doesn't meet those
 * of another.
 */
let modelCount = 0;
/**
 * The root folder of the model opened last; it has to be asked for again after each opening.
 */
let root: QxId;

/**
 * Called twice within a test, it opens the same path again and so brings back the stored groups.
 */
async function openModel(): Promise<void> {
  host.engine.open(await readTestModel(), { srcPath: `/groups${modelCount}.kelvra`, isSample: false });
  // The stored records have to be there before the first request reads the tree.
  await host.models.records.load();
  root = (await ask('UDG.Query.GetRootCustomGroupFolder')).id;
}

const addFolder = async (id: QxId, label: string) => (await ask('UDG.Query.CreateCustomGroupFolder', { id, label })).id;
/**
 * The class name tells the type of the parent, not of the new group: here a folder, in the next
 * helper a manual group.
 */
const addGroup = async (id: QxId, label: string, type: GroupType = 'manualUDG') =>
  (await ask('UDG.Query.CreateCustomGroup', { id, label, type, className: 'CustomGroupFolder' })).id;
const addSubgroup = async (id: QxId, label: string, type: GroupType = 'manualUDG') =>
  (await ask('UDG.Query.CreateCustomGroup', { id, label, type, className: 'CustomGroup' })).id;

async function addElements(id: QxId, ...elements: number[]): Promise<void> {
  // The request carries no elements. It takes whatever is selected, so the selection has to be set
  // first.
  host.viewing.requireScene().selection.change('replace', elements);
  await ask('UDG.Query.AddSelectedElements', { id });
}

/** Such as "Skid(Green Red) Blue". */
function outline(rulesetId: string): string {
  // Only nodes with children get parentheses, so an empty folder looks like a group.
  const print = ({ children }: HierarchyNode): string =>
    children.map((node) => node.definition.label + (node.children.length > 0 ? `(${print(node)})` : '')).join(' ');
  return print(host.presentation.hierarchy(rulesetId)!.root);
}
function folders(): string {
  // This rule set finds its folder through the setting, which must be set before the hierarchy is
  // built.
  host.presentation.settings.set('CustomGroupFolderBreadcrumb', 'rootElementID', root);
  return outline('CustomGroupFolderBreadcrumb');
}
function contentOf(id: QxId): string {
  // Leaves the setting in place, so that a later look at this rule set shows the same group.
  host.presentation.settings.set('CustomGroup', 'customGroupID', id);
  return outline('CustomGroup');
}

// The count goes up before the model is opened, as the path depends on it. Deleting comes last,
// since it needs the open model's groups.
beforeEach(async () => {
  modelCount++;
  await openModel();
  await deleteFirstGroups(host);
});

it('creates, renames, copies and deletes folders and groups, and has them after the model is opened again', async () => {
  await addGroup(root, 'Alone');
  const folder = await addFolder(root, 'Site');
  const group = await addGroup(folder, 'Cubes');
  await addElements(group, BLUE);
  await ask('UDG.Query.MakeCustomGroupCopy', { id: group });
  // The second copy must get another label than the first, "Cubes (copy 2)".
  await ask('UDG.Query.MakeCustomGroupCopy', { id: group });
  // Comes after the copies, which therefore keep the old label. The apostrophe has to survive
  // being stored.
  await ask('UDG.Query.RenameCustomGroup', { id: group, label: "Bob's" });
  // The folder is copied after its group was renamed and before it is renamed itself: the copy
  // contains "Bob's" but is called "Site (copy)".
  await ask('UDG.Query.MakeCustomGroupFolderCopy', { id: folder });
  await ask('UDG.Query.RenameCustomGroupFolder', { id: folder, label: 'Yard' });
  expect(await ask('UDG.Query.GetCustomGroupFolderInfo', { id: folder })).toEqual({ label: 'Yard' });
  expect(contentOf(group)).toBe('Blue');

  await ask('UDG.Query.DeleteCustomGroupFolder', { id: folder });
  // Deleting a folder takes its groups along, and the hierarchy of a missing group is empty
  // instead of an error.
  expect(contentOf(group)).toBe('');
  await openModel();
  // The folder comes before "Alone" in spite of the alphabet, as folders precede groups.
  expect(folders()).toBe("Groups(Site (copy)(Bob's Cubes (copy 2) Cubes (copy)) Alone)");
  // The copied group lives on under an id of its own, so the original's id is gone.
  expect(await ask('UDG.Query.CheckGroupExist', { id: group })).toEqual({ exist: false });
});

it('fills a manual group from the selection and from what is visible, each element once', async () => {
  const group = await addGroup(root, 'Mine');
  // The skid goes into the subgroup only, and its parts appear beneath it there.
  await addElements(await addSubgroup(group, 'Sub'), SKID);
  await addElements(group, BLUE);
  const { viewports } = host.viewing;
  const viewport = viewports.create(() => ({ width: 100, height: 100 }));
  viewports.open(viewport, 'Front');
  // Adding what is visible needs a selected viewport with an open view.
  viewports.select(viewport);
  // Red is therefore missing from the group's own elements, though it still appears under the skid
  // in the subgroup.
  host.viewing.requireScene().display.hide([RED]);
  await ask('UDG.Query.AddVisibleElements', { id: group });
  // Blue was added by selection and is visible as well, yet has one row.
  expect(contentOf(group)).toBe('Sub(Skid(Green Red)) Blue Floor Green');

  const { ids } = host.engine.requireModel();
  // The request names elements by their ids, not by the indices that the constants hold. It leaves
  // the subgroup alone.
  await ask('UDG.Query.DeleteElements', { id: group, elements: [ids[FLOOR], ids[BLUE]] });
  expect(contentOf(group)).toBe('Sub(Skid(Green Red)) Green');
});

it('orders subgroups step by step and by priority', async () => {
  const group = await addGroup(root, 'Mine');
  const [a, , c] = [await addSubgroup(group, 'A'), await addSubgroup(group, 'B'), await addSubgroup(group, 'C')];
  // A is the first already, so this step changes nothing.
  await ask('UDG.Query.ReorderCustomGroup', { id: a, direction: 'up' });
  // C changes places with B, which gives A, C, B.
  await ask('UDG.Query.ReorderCustomGroup', { id: c, direction: 'up' });
  expect(contentOf(group)).toBe('A C B');
  const children = await ask('UDG.Query.GetChildCustomGroupsInfo', { id: group });
  // D is added after the list was fetched, so the order sent below doesn't know it.
  await addSubgroup(group, 'D');
  // The priorities 3, 2, 1 of A, C, B become -3, -2, -1. The highest comes first, which reverses
  // the list to B, C, A.
  const elements = children.map((child) => ({ ...child, priority: -child.priority }));
  await ask('UDG.Query.SetCustomGroupListOrder', { id: a, elements });
  // D is not in the list and stays at the end.
  expect(contentOf(group)).toBe('B C A D');
});

it('builds a generated group from its properties', async () => {
  const id = await addGroup(root, 'Weights', 'generatedUDG');
  // Without properties the group has no members.
  expect(outline(`GeneratedUDG${id}`)).toBe('');
  // The label is that of the class, so this leaves out the same properties as offered for any
  // element.
  const properties = (await ask('UDG.Query.GetAllProperties')).properties.filter(({ label }) => label === 'Cube');
  await ask('UDG.Query.SetGroupProperties', { id, properties });
  expect(await ask('UDG.Query.GetGroupProperties', { id })).toEqual({ properties });
  // The rows follow the numbers. Sorted as text, "97 kg" would come last.
  expect(outline(`GeneratedUDG${id}`)).toBe('97 kg(Red) 100 kg(Green) 103 kg(Blue)');
});

it('groups by what the properties show, in the unit that the user has chosen', async () => {
  const builder = buildTestModel();
  // A number with a unit, so that its text depends on the units chosen.
  const width = builder.property({ group: 'Design', label: 'Width', type: 'double', unit: 'mm' });
  // The new map replaces all values that these elements had.
  for (const [element, value] of [250, 250.0000018, 300].entries())
    builder.elements[RED + element].values = new Map([[width, value]]);
  host.engine.open(await readTestModel(builder), { srcPath: '/widths.kelvra', isSample: false });
  await host.models.records.load();
  root = (await ask('UDG.Query.GetRootCustomGroupFolder')).id;
  const id = await addGroup(root, 'Widths', 'generatedUDG');
  const properties = (await ask('UDG.Query.GetAllProperties')).properties.filter(
    ({ label, displayLabel }) => label === 'Cube' && displayLabel === 'Width',
  );
  await ask('UDG.Query.SetGroupProperties', { id, properties });
  // 250 and 250.0000018 are different values but show the same text, so they share a row.
  expect(outline(`GeneratedUDG${id}`)).toBe('250 mm(Green Red) 300 mm(Blue)');
  const unit = { 'AppSettings.Message.MasterUnits': 2125, 'AppSettings.Message.SubUnits': 2125 };
  await ask('AppSettings.Message.OverrideUnitSystem', { 'AppSettings.Message.OverrideUnitSystem': true, ...unit });
  // The hierarchy is built again with the other unit format, without a change to the group.
  expect(outline(`GeneratedUDG${id}`)).toBe('250.0 mm(Green Red) 300.0 mm(Blue)');
  // The tests share the host, so the override must not stay on for those that follow.
  await ask('AppSettings.Message.OverrideUnitSystem', { 'AppSettings.Message.OverrideUnitSystem': false, ...unit });
});

it('refuses what makes no sense, and changes nothing when the write fails', async () => {
  const [manual, generated] = [await addGroup(root, 'M'), await addGroup(root, 'G', 'generatedUDG')];
  await expect(ask('UDG.Query.DeleteCustomGroupFolder', { id: root })).rejects.toThrow('root folder');
  await expect(ask('UDG.Query.DeleteCustomGroup', { id: '7' })).rejects.toThrow('does not exist');
  // Only manual groups hold elements of their own.
  await expect(addElements(generated, RED)).rejects.toThrow();
  await expect(addSubgroup(manual, 'X', 'generatedUDG')).rejects.toThrow();
  // Fails a single write, the one of the deletion below; later writes work again.
  vi.spyOn(host.storage, 'write').mockRejectedValueOnce(new Error('The storage is full'));
  await expect(ask('UDG.Query.DeleteCustomGroup', { id: manual })).rejects.toThrow('full');
  // M is still there, so the failed deletion left no trace in the tree that is shown.
  expect(folders()).toBe('Groups(G M)');
});

it('keeps what another tab has changed since the model was opened', async () => {
  // A second set of records on the same storage and path acts as the other tab.
  const otherRecords = new UserRecords(
    host.storage,
    host.engine.requireSrcPath(),
    (await readTestModel()).database,
    () => '',
  );
  const otherTab = new GroupStore(otherRecords, () => new GroupTree());
  const mine = await addGroup(root, 'Mine');
  // Written behind the host's back: its own store learns of this group only from the storage.
  const theirs = await otherTab.change((tree) => tree.add(tree.root, 'manualUDG', 'Theirs'));
  await ask('UDG.Query.RenameCustomGroup', { id: mine, label: 'Renamed' });
  // Two stores have handed out these ids, and they must not clash.
  expect(theirs.id).not.toBe(mine);
  // The rename has to build on the stored state. Writing the host's earlier tree would lose
  // "Theirs".
  expect(folders()).toBe('Groups(Renamed Theirs)');
});

it('gives the sample plant groups that all have content', async () => {
  const { srcPath } = SAMPLE_FILES.find((file) => file.generatedFrom === 'plant')!;
  const model = await host.models.read(srcPath);
  const { entries } = initialGroups(model, srcPath);
  // An entry counts as empty only if it has no children, no elements and no members through
  // properties.
  const empty = entries.filter(
    (e) => e.children.length + e.elements.length + membersOf(model, e.properties).length === 0,
  );
  // Without this, a tree with hardly any entries would pass the check below.
  expect(entries.length).toBeGreaterThan(5);
  expect(empty).toEqual([]);
}, 30_000);

it('sorts a model without groups of its own by its storeys and its classes', async () => {
  const { srcPath } = SAMPLE_FILES.find((file) => file.generatedFrom === 'building')!;
  // Replaces the test model, so the root has to be asked for again.
  host.engine.open(await host.models.read(srcPath), { srcPath, isSample: true });
  await host.models.records.load();
  root = (await ask('UDG.Query.GetRootCustomGroupFolder')).id;
  expect(folders()).toBe('Groups(Elements by Class Elements by Storey)');
  // Calculates the groups anew just to get their ids, which works because the same model and path
  // give the same ids. The children are in the order of creation here, not in that of the labels.
  const [storeys, classes] = initialGroups(host.engine.requireModel(), srcPath).root.children;
  const rowsOf = (rulesetId: string) =>
    host.presentation.hierarchy(rulesetId)!.root.children.map(({ definition }) => definition.label);
  // Called for the setting alone, which the next line relies on.
  contentOf(storeys.id);
  expect(rowsOf('CustomGroup')).toEqual(['Zone Level 1', 'Zone Level 2', 'Zone Roof', 'Zone Site']);
  // The building may have further classes; these three must be among them.
  expect(rowsOf(`GeneratedUDG${classes.id}`)).toEqual(expect.arrayContaining(['Column', 'Floor Slab', 'Outer Wall']));
}, 30_000);

it('takes no assemblies for the storeys of a building that has none', async () => {
  const builder = buildTestModel();
  // Without storeys, only the group by class is left.
  builder.facts.storeyHeights = {};
  const { children } = initialGroups(await readTestModel(builder), '/hall.kelvra').root;
  expect(children.map(({ label }) => label)).toEqual(['Elements by Class']);
});

it('takes over the groups of an imported file, and sorts its elements by material and type', async () => {
  const ifc = new IfcWriter();
  const body = () => ifc.body(ifc.block([1, 1, 1]));
  const [pump, pipe] = ['Pump', 'Pipe'].map((name) => ifc.element('IFCBUILDINGELEMENTPROXY', name, [0, 0, 0], body()));
  // Returns the id of the group, so that it can be a member of another group.
  const group = (type: string, name: string, ...members: string[]) => {
    const id = ifc.root(type, `'${name}',$,$`);
    ifc.root('IFCRELASSIGNSTOGROUP', `$,$,(${members}),$,${id}`);
    return id;
  };
  const water = group('IFCSYSTEM', 'Water', pump, pipe);
  // Has a group as its only member and must end up with that group's elements.
  group('IFCSYSTEM', 'All Systems', water);
  group('IFCZONE', 'Plant Room', pump);
  // The assembly has no body of its own; its shape is in the part that it aggregates.
  const assembly = (name: string, part: string) => {
    const id = ifc.root('IFCROOF', `'${name}',$,$,$,$,$,$`);
    ifc.aggregate(ifc.storey, id);
    ifc.aggregate(id, part);
    return id;
  };
  const [deck, beam] = ['Deck', 'Beam'].map((name) => ifc.product('IFCBUILDINGELEMENTPROXY', name, [0, 0, 0], body()));
  const [roof, frame] = [assembly('Roof', deck), assembly('Frame', beam)];
  const madeOf = (material: string, ...elements: string[]) =>
    ifc.root('IFCRELASSOCIATESMATERIAL', `$,$,(${elements}),${ifc.add(`IFCMATERIAL('${material}')`)}`);
  // Frame and its part Beam are both of steel, so Frame gives way and only Beam is listed.
  madeOf('Steel', pipe, frame, beam);
  // Deck has no material, so Roof can't give way to it and is listed itself.
  madeOf('Grass', roof);
  ifc.root('IFCRELVOIDSELEMENT', `$,$,${pipe},${ifc.product('IFCOPENINGELEMENT', 'Hole', [0, 0, 0], body())}`);
  // Pipe gets its type from an object with a name, whereas Note below has only the attribute
  // "Text". Both end up in the same level.
  const type = ifc.root('IFCBUILDINGELEMENTPROXYTYPE', `'DN 50',$,$,$,$,$,$,.NOTDEFINED.`);
  ifc.root('IFCRELDEFINESBYTYPE', `$,$,(${pipe}),${type}`);
  ifc.aggregate(ifc.storey, ifc.root('IFCBUILDINGELEMENTPROXY', `'Note',$,'Text',$,$,$,$`));
  host.engine.open(await readTestModel(await readIfc(ifc.finish(), 'Pipes')), {
    srcPath: '/pipes.kelvra',
    isSample: false,
  });
  await host.models.records.load();
  root = (await ask('UDG.Query.GetRootCustomGroupFolder')).id;
  // Each kind of imported group has its folder. The groups by class and storey are missing,
  // because the import has added some already.
  expect(folders()).toBe('Groups(System(All Systems Water) Zone(Plant Room) Elements by Material Elements by Type)');
  const { entries } = initialGroups(host.engine.requireModel(), '/pipes.kelvra');
  const idOf = (name: string) => entries.find(({ label }) => label === name)!.id;
  // The opening comes along beneath the pipe that it cuts, without being a member.
  expect([contentOf(idOf('All Systems')), contentOf(idOf('Plant Room'))]).toEqual(['Pipe(Hole) Pump', 'Pump']);
  expect(outline(`GeneratedUDG${idOf('Elements by Material')}`)).toBe('Grass(Roof) Steel(Beam Pipe)');
  expect(outline(`GeneratedUDG${idOf('Elements by Type')}`)).toBe('DN 50(Pipe) Text(Note)');
});
