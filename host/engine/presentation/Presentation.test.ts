/*
 * Tests the trees, the selection and the check boxes from the side of the scripts: requests go
 * through the managers of the client, and the replies are compared with the state of the engine
 * behind them. One framework serves all the tests, and a fresh test model is opened before each.
 * Requests are answered only as the host settles, so `reply` and `takeUpdates` settle it before
 * they look. Updates from the host gather in one shared list, which `takeUpdates` empties. Rule
 * sets that are added along the way stay registered, so each has an id of its own.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { sendRequest } from '../../../src/pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../src/pyxclientfx/core/facade/PyxClientFx';
import type { Promise as ScriptPromise } from '../../../src/pyxclientfx/core/Promise';
import type { INavNode, NodePathEntry } from '../../../src/pyxclientfx/presentation/nodes/INavNode';
import { PresentationManager } from '../../../src/pyxclientfx/presentation/PresentationManager';
import {
  RulesDrivenPresentationMessages,
  type UpdateNotice,
} from '../../../src/pyxclientfx/presentation/rules/messages';
import { RulesDrivenPresentationManager } from '../../../src/pyxclientfx/presentation/rules/RulesDrivenPresentationManager';
import { IfcWriter } from '../../../test/data/IfcWriter';
import { BLUE, FLOOR, GREEN, RED, SKID } from '../../../test/features/openViewport';
import { startFramework } from '../../../test/startFramework';
import { readIfc } from '../ifc/readIfc';
import { buildTestModel, readTestModel } from '../model/testModel';
import { elementNodes } from './elementNodes';
import { instanceKeyOf } from './instanceKeyOf';
import type { NodeDefinition } from './RuleSet';

const host = startFramework();
const manager = PresentationManager.GetManager();
const unified = PyxClientFx.Selection;
/**
 * A page size above zero matters for check boxes: the hierarchy remembers the state of those it
 * sends in pages, and reports later changes for these alone.
 */
const FIRST_PAGE = { PageStart: 0, PageSize: 20 };
/**
 * Looked up on each use, because every test opens another model and an older scene would be out of
 * date.
 */
const scene = () => host.viewing.requireScene();
const keyOf = (element: number) => instanceKeyOf(scene().model, element);

const updates: UpdateNotice[] = [];
PyxClientFx.Messages.AddHandlerFunction(RulesDrivenPresentationMessages.Update, (message) => {
  updates.push(message.GetData()!);
});

/** The records of the updates since the last call. */
async function takeUpdates(): Promise<string[]> {
  await host.settle();
  // The handler above keeps pushing to this same array, so it is emptied in place and not
  // replaced.
  return updates
    .splice(0)
    .flatMap(({ Hierarchy }) => [
      ...(Hierarchy?.UpdateRecords ?? []).map(({ Type, Node, Position }) => `${Type} ${Node.Label} ${Position ?? ''}`),
      ...(Hierarchy?.FullUpdateRecords ?? []).map((rulesetId) => `Reload ${rulesetId}`),
    ])
    .map((line) => line.trim());
}

async function reply<T>(request: ScriptPromise<T>): Promise<T> {
  // The failure is caught before the host settles, as it may arrive during that time with nobody
  // listening. It becomes a value first and is thrown again below, so that `rejects.toThrow` can
  // see it.
  const outcome = request.Catch(({ message }) => new Error(message));
  await host.settle();
  const result = await outcome;
  if (result instanceof Error) throw result;
  return result;
}

const rootsOf = (RulesetId: string) => reply(manager.GetRootNodes(FIRST_PAGE, { RulesetId }));
const childrenOf = (node: INavNode) => reply(manager.GetChildren(node, FIRST_PAGE));

/** Such as "Cube(Blue Green) Slab(Floor)". */
async function outline(nodes: INavNode[]): Promise<string> {
  const parts: string[] = [];
  // One node after another, which also makes the host build every level that the outline shows. A
  // level is cut off after the 20 rows of the first page.
  for (const node of nodes)
    parts.push(node.HasChildren ? `${node.Label}(${await outline(await childrenOf(node))})` : node.Label);
  return parts.join(' ');
}

beforeEach(async () => {
  host.engine.open(await readTestModel());
  // Drops the updates that opening the model has caused, so that a test sees only its own.
  await takeUpdates();
});

describe('hierarchies', () => {
  // The same four elements appear under each rule set. The skid has a row only in "Components",
  // where it holds the green and the red cube.
  it.each([
    ['Classification', 'Cube(Blue Green Red) Slab(Floor)'],
    ['ModelsCatagories', 'Equipment(Cubes(Blue Green Red)) Structure(Slabs(Floor))'],
    ['Components', 'Blue Floor Skid(Green Red)'],
    ['WorkPackages', 'Not scheduled(Equipment(Cube(Blue Green Red)) Structure(Slab(Floor)))'],
  ])('builds "%s"', async (rulesetId, expected) => {
    expect(await outline(await rootsOf(rulesetId))).toBe(expected);
  });

  it('arranges an imported IFC file', async () => {
    const ifc = new IfcWriter();
    // W10 is written first, but W9 must come first in the outlines. Neither the order in the file
    // nor a comparison letter by letter (where "1" precedes "9") would give that.
    for (const name of ['W10', 'W9']) ifc.element('IFCWALL', name, [0, 0, 0], ifc.body(ifc.block([4000, 200, 3000])));
    host.engine.open(await readTestModel(await readIfc(ifc.finish(), 'House')));
    expect(await outline(await rootsOf('Classification'))).toBe('Wall(W9 W10)');
    expect(await outline(await rootsOf('ModelsCatagories'))).toBe('House(Wall(W9 W10))');
    expect(await outline(await rootsOf('Components'))).toBe('Project(Site(Building(Level 1(W9 W10))))');
  });

  it('lists the storeys of a building from the lowest to the highest, and other elements after them', async () => {
    const ifc = new IfcWriter();
    const body = () => ifc.body(ifc.block([4000, 200, 3000]));
    // The storeys are out of order on purpose, and '$' leaves the attic without an elevation.
    const storeys = { Roof: '6000.', Attic: '$', Cellar: '-3000.', 'Level 2': '3000.' };
    for (const [name, elevation] of Object.entries(storeys)) {
      // Every added storey is placed at 4500, but this height counts only where no elevation is
      // given. So the attic ends up between Level 2 at 3000 and the roof at 6000, and the others
      // follow their elevations.
      const place = ifc.add(`IFCLOCALPLACEMENT($,${ifc.axes([0, 0, 4500])})`);
      const storey = ifc.root('IFCBUILDINGSTOREY', `'${name}',$,$,${place},$,$,.ELEMENT.,${elevation}`);
      ifc.aggregate(ifc.building, storey);
    }
    // The wall belongs to the building itself and not to a storey, so it comes after them all.
    ifc.aggregate(ifc.building, ifc.product('IFCWALL', 'Facade', [0, 0, 0], body()));
    host.engine.open(await readTestModel(await readIfc(ifc.finish(), 'House')));
    expect(await outline(await rootsOf('Components'))).toBe(
      'Project(Site(Building(Cellar Level 1 Level 2 Attic Roof Facade)))',
    );
  });

  it('serves pages, counts and parents, under ids that survive opening the model again', async () => {
    // These nodes come from the first model, and the requests below use them on the second one.
    // That works because an id is made of the names on the path to the node, and not of anything
    // that opening a model creates.
    const [cubes, slabs] = await rootsOf('Classification');
    host.engine.open(await readTestModel());
    expect(cubes.ParentNodeId).toBe(slabs.ParentNodeId);
    expect(await reply(manager.GetChildrenCount(cubes))).toBe(3);
    // A page size of 0 stands for all the rows, not for none.
    expect(await reply(manager.GetChildren(cubes, { PageStart: 0, PageSize: 0 }))).toHaveLength(3);
    // Skips Blue and takes one row, which is Green.
    const page = await reply(manager.GetChildren(cubes, { PageStart: 1, PageSize: 1 }));
    expect(page).toMatchObject([
      {
        Label: 'Green',
        ParentNodeId: cubes.NodeId,
        QxInstanceId: scene().model.ids[GREEN],
        ExtendedData: { RulesetId: 'Classification', ClassName: 'Cube' },
      },
    ]);
    expect(await reply(manager.GetParent(page[0]))).toEqual(cubes);
    // A top-level node has the root as its parent, and the root has no row to show.
    expect(await reply(manager.GetParent(cubes))).toBeNull();
  });

  it('refuses unknown rule sets and nodes, and is empty without a model', async () => {
    // Every plain object inherits a property of this name, so a careless lookup would find
    // something here.
    await expect(rootsOf('constructor')).rejects.toThrow('There is no rule set');
    // The id names an existing rule set, but there is no child "9" in it.
    await expect(reply(manager.GetChildren({ NodeId: 'Classification/9' }))).rejects.toThrow('does not exist');
    const events: number[] = [];
    const listener = { _OnConnectionEvent: ({ EventType }: { EventType: number }) => events.push(EventType) };
    PyxClientFx.Connections.AddListener(listener);
    host.engine.close();
    expect(await rootsOf('Classification')).toEqual([]);
    host.engine.open(await readTestModel());
    await host.settle();
    PyxClientFx.Connections.RemoveListener(listener);
    // Closing gives the 1 and opening the 0, in this order.
    expect(events).toEqual([1, 0]);
  });

  it('merges node paths, which may leave out levels', async () => {
    const [, structure] = await rootsOf('ModelsCatagories');
    // The first three paths hold only the key of an element, so the levels above it must be found
    // through the elements that each group contains. The last one names the group "Structure" and
    // still leaves out "Slabs".
    const keyPaths = [[keyOf(RED)], [keyOf(SKID)], [keyOf(GREEN)], [structure.Key, keyOf(FLOOR)]];
    const text = (entries: NodePathEntry[]): string =>
      entries.map((e) => `${e.Index}:${e.Node?.Label}${e.IsMarked ? '*' : ''}(${text(e.Children)})`).join(' ');
    // The marked index is 2, which is the path to Green; the skid's path has no row here and is
    // skipped, but it still counts. Red comes before Green because its path came first, while the
    // indexes 2 and 1 tell their true places among the siblings.
    expect(text(await reply(manager.GetNodePaths(keyPaths, 2, { RulesetId: 'ModelsCatagories' })))).toBe(
      '0:Equipment(0:Cubes(2:Red() 1:Green*())) 1:Structure(0:Slabs(0:Floor()))',
    );
  });

  it('groups by property values of any text, with numbers in order and missing values last', async () => {
    const builder = buildTestModel();
    const tag = builder.property({ group: 'Design', label: 'Tag', type: 'string', unit: '' });
    // The slash separates names in node ids and the percent sign begins an escape, so the row can
    // be found again only if names are encoded in the id.
    builder.elements[RED].values?.set(tag, "a/b%'");
    host.engine.open(await readTestModel(builder));
    // Weight makes the outer level and the tag the inner one. An element without a value goes
    // under "-".
    const groupings = ['Weight', 'Tag'].map((name) => ({ by: 'property' as const, name, labelWithoutValue: '-' }));
    const ruleSet = { roots: () => elementNodes(scene().model, [BLUE, FLOOR, RED], { groupings }) };
    host.presentation.addRuleSets((id) => (id === 'By/Weight' ? ruleSet : undefined));
    // As text, "103 kg" would come before "97 kg". The floor has neither value, so it is under "-"
    // on both levels.
    expect(await outline(await rootsOf('By/Weight'))).toBe("97 kg(a/b%'(Red)) 103 kg(-(Blue)) -(-(Floor))");
  });
});

describe("a feature's rule set", () => {
  let folders: Record<string, string[]>;
  const folderNode = (entry: string): NodeDefinition => {
    // An entry is a name with an optional label: 'a=A' keeps the name "a", and so the node's id,
    // but shows "A".
    const [name, label = name] = entry.split('=');
    // A name that is not in `folders` has no entries, so its node gets no children and is a leaf.
    const entries = folders[name];
    const key = { Type: 'QxInstanceNode', QxClassId: 'Folder', QxInstanceId: name };
    return { name, label, key, elements: () => [RED, BLUE], children: entries && (() => entries.map(folderNode)) };
  };
  // The setting is read while the rules run, which is how the hierarchy learns that it depends on
  // it. For other ids the function has to return undefined, since it is asked about them as well.
  host.presentation.addRuleSets((id) =>
    id === 'Folders' ? { roots: ({ setting }) => [folderNode(String(setting('rootElementID')))] } : undefined,
  );
  const settings = RulesDrivenPresentationManager.GetUserSettings('Folders');

  beforeEach(() => {
    folders = { 0: ['a', 'b', 'c', 'd'], a: ['x'], c: ['y'] };
    // The settings outlast a test, and the first one below leaves 'c' here.
    settings.SetSettingIntValue('rootElementID', 0);
  });

  it('follows the user settings that it reads', async () => {
    expect(await outline(await rootsOf('Folders'))).toBe('0(a(x) b c(y) d)');
    // Neither of these may reload the tree: the first sets the value that is there already, and
    // the second a setting that the rules do not read.
    settings.SetSettingIntValue('rootElementID', 0);
    settings.SetSettingBoolValue('unread', false);
    expect(await takeUpdates()).toEqual([]);
    // Despite the name of the method, text is kept as it is, and the reply further down returns it
    // unchanged.
    settings.SetSettingIntValue('rootElementID', 'c');
    expect(await outline(await rootsOf('Folders'))).toBe('c(y)');
    expect(await takeUpdates()).toEqual(['Reload Folders']);
    const replies = [settings.HasSetting('unread'), settings.HasSetting('other')];
    // What counts is that a value was set, even though that value is false.
    expect([await reply(replies[0]), await reply(replies[1])]).toEqual([true, false]);
    expect(await reply(settings.GetSettingIntValue('rootElementID'))).toBe('c');
    expect(await reply(settings.GetSettingIntValues('other'))).toEqual([]);
  });

  // The changes replace entries of `folders`, and the records must lead from the old rows to the
  // new ones when applied in turn. For the new order, a b c d loses b and d, which leaves a c; d
  // at 1 gives a d c, and b at 3 gives a d c b. So positions count the rows as they are at that
  // moment. With 600 new rows, one reload takes the place of the records.
  it.each<[string, Record<string, string[]>, string[]]>([
    ['nothing', {}, []],
    ['a new and a lost row', { 0: ['a', 'c', 'e', 'd'] }, ['Delete b', 'Insert e 2']],
    ['a label, and a row below it', { 0: ['a=A', 'b', 'c', 'd'], a: ['x', 'z'] }, ['Update A', 'Insert z 1']],
    ['the order', { 0: ['a', 'd', 'c', 'b'] }, ['Delete b', 'Delete d', 'Insert d 1', 'Insert b 3']],
    ['a level that nobody asked for', { c: ['z'] }, []],
    ['very many rows', { a: Array.from({ length: 600 }, (_, i) => `n${i}`) }, ['Reload Folders']],
  ])('reports a change of %s', async (_, changes, expected) => {
    // This builds the rows a to d, and the next line those below a. Nobody asks for the children
    // of c, so a change there has to go unreported.
    const [a] = await childrenOf((await rootsOf('Folders'))[0]);
    await childrenOf(a);
    folders = { ...folders, ...changes };
    host.presentation.refresh((id) => id === 'Folders');
    expect(await takeUpdates()).toEqual(expected);
  });

  it('selects the elements of a row that is itself an instance', async () => {
    // The key holds the id of a folder, which is no element of the model, so the elements must
    // come from the row.
    await reply(unified.ReplaceSelection('Tree', false, [(await rootsOf('Folders'))[0].Key]));
    expect([...scene().selection.elements]).toEqual([RED, BLUE]);
  });
});

describe('the selection', () => {
  const selected = () => [...scene().selection.elements].sort();

  it('keeps an element as long as any selected row stands for it, and echoes nothing', async () => {
    const [cubes] = await rootsOf('Classification');
    // From here on, Red is selected twice: by its own key, and through the row of all cubes that
    // is added next.
    await reply(unified.ReplaceSelection('Search', false, [{ ...keyOf(RED), QxInstanceLabel: 'Red' }]));
    await reply(unified.AddToSelection('Tree', false, [cubes.Key]));
    expect(selected()).toEqual([RED, GREEN, BLUE]);
    // Two keys stand for three elements. If the engine sent its own selection back, the size would
    // differ.
    expect(unified.Selection.Size).toBe(2);
    await reply(unified.RemoveFromSelection('Tree', false, [cubes.Key]));
    // Red stays, because its own key is still selected.
    expect(selected()).toEqual([RED]);
    await reply(unified.ClearSelection('Tree', false));
    expect(selected()).toEqual([]);
  });

  it("announces the engine's changes with the keys of the rows, and adds to them", async () => {
    const [cubes] = await rootsOf('Classification');
    // The rows must be loaded for their keys to be at hand for the comparison.
    const [blue, green] = await childrenOf(cubes);
    await reply(unified.ReplaceSelection('Tree', false, [cubes.Key]));
    // This bypasses the scripts, which have to drop the key of all cubes and take up Blue's.
    scene().selection.change('replace', [BLUE]);
    await host.settle();
    expect([unified.Selection.Contains(blue.Key), unified.Selection.Size]).toEqual([true, 1]);
    await reply(unified.AddToSelection('Tree', false, [green.Key]));
    // Green joins Blue, so the scripts' next change starts from what the engine had selected and
    // not from their own earlier selection.
    expect(selected()).toEqual([GREEN, BLUE]);
  });

  it('keeps the sub-selection out of the picture, until the model closes', async () => {
    // The second argument chooses the level: true is the sub-selection. The main selection that
    // follows must leave it as it was.
    await reply(unified.ReplaceSelection('Table', true, [keyOf(GREEN), keyOf(RED)]));
    await reply(unified.ReplaceSelection('Tree', false, [keyOf(SKID)]));
    expect([true, false].map((level) => host.presentation.selectedElements(level))).toEqual([[GREEN, RED], [SKID]]);
    host.engine.open(await readTestModel());
    expect(host.presentation.selectedElements(true)).toEqual([]);
  });
});

describe('check boxes', () => {
  const hidden = () => [...scene().display.hidden].sort();

  it('hide and show the elements of their rows, and update all trees', async () => {
    const [cubes] = await rootsOf('Classification');
    const [blue] = await childrenOf(cubes);
    // Loads a second tree, but only its top level.
    await rootsOf('ModelsCatagories');
    const press = { ConnectionId: '', NodeId: cubes.NodeId, IsChecked: false };
    await reply(sendRequest(RulesDrivenPresentationMessages.NodeCheckboxValueChanged, press));
    // "Equipment" is in the other tree, and its box changes too. The rows below it were not
    // loaded, and the slab's box stays as it was, so none of these is reported.
    expect([hidden(), await takeUpdates()]).toEqual([
      [RED, GREEN, BLUE],
      ['Cube', 'Blue', 'Green', 'Red', 'Equipment'].map((label) => `Update ${label}`),
    ]);
    // The other message names the elements by their own ids, so Blue can be shown again while its
    // siblings stay hidden.
    const Items = [{ Id: blue.QxInstanceId!, NodeId: blue.NodeId }];
    await reply(sendRequest('Yarrow.Messages.BrowserTreeView.NodeCheckboxChecked', { Items, IsChecked: true }));
    expect(hidden()).toEqual([RED, GREEN]);
    expect((await childrenOf(cubes)).map((node) => node.IsChecked)).toEqual([true, false, false]);
  });

  it('follow elements that are hidden elsewhere, in the rows that trees have loaded', async () => {
    const [cubes] = await rootsOf('Classification');
    // Loads Blue and Green, but not Red.
    await reply(manager.GetChildren(cubes, { PageStart: 0, PageSize: 2 }));
    scene().display.hide([SKID]);
    // Hiding the skid hides its parts. The box of all cubes becomes partial and Green's is
    // cleared; Red changes as well, but no tree shows its row yet.
    expect(await takeUpdates()).toEqual(['Update Cube', 'Update Green']);
    scene().display.hide([BLUE]);
    // With the last cube hidden, the box of all cubes goes from partial to off, so it is reported
    // a second time.
    expect(await takeUpdates()).toEqual(['Update Cube', 'Update Blue']);
  });

  describe('of a storey whose rooms a view has switched off', () => {
    const viewport = host.viewing.viewports.create(() => ({ width: 100, height: 100 }));
    const view = () => viewport.view!;
    const rooms = () => [scene().model.categories[1].id];
    const roomNode = (element: number): NodeDefinition => {
      const { labels } = scene().model;
      return { name: `${element}`, label: labels[element], key: keyOf(element), elements: () => [element] };
    };
    // The rows differ in how they mix the floor, which is not switched off, with rooms, which are.
    // The last one has the key of the red room, so that room counts in its box even beside the
    // floor.
    const roots = (): NodeDefinition[] => [
      { name: 'storey', label: 'Storey', key: {}, elements: () => [FLOOR, RED, BLUE] },
      { name: 'rooms', label: 'Rooms', key: {}, elements: () => [RED, BLUE] },
      roomNode(RED),
      roomNode(BLUE),
      { name: 'kitchen', label: 'Red with its floor', key: keyOf(RED), elements: () => [RED, FLOOR] },
    ];
    host.presentation.addRuleSets((id) => (id === 'Storeys' ? { hasCheckBoxes: true, roots } : undefined));

    /** Sends both messages of a press on a box. */
    async function press(name: string): Promise<void> {
      const node = (await rootsOf('Storeys')).find(({ Label }) => Label === name)!;
      // State 1 is fully checked, so a press on a partial box checks it.
      const IsChecked = node.ExtendedData.CheckState !== 1;
      const elements = host.presentation.findNode(String(node.NodeId))!.definition.elements();
      // The second message names every element of the row, after the first has named only the row.
      // The steps below hold only if the repetition does no harm.
      const Items = elements.map((element) => ({ Id: scene().model.ids[element], NodeId: node.NodeId }));
      const change = { ConnectionId: '', NodeId: node.NodeId, IsChecked };
      await reply(sendRequest(RulesDrivenPresentationMessages.NodeCheckboxValueChanged, change));
      await reply(sendRequest('Yarrow.Messages.BrowserTreeView.NodeCheckboxChecked', { Items, IsChecked }));
    }

    /** The boxes of the storey, the rooms, the red room, the blue room, and the red room with the floor; then what is seen of the storey. */
    async function look(): Promise<string> {
      // The state is the position in the string: 0 is off, 1 is on and 2 is partial.
      const boxes = (await rootsOf('Storeys')).map(({ ExtendedData }) => '-+~'[ExtendedData.CheckState!]);
      const seen = [FLOOR, RED, BLUE].filter((element) => view().isVisible(element));
      return `${boxes.join('')} ${seen.map((element) => scene().model.labels[element])}`;
    }

    beforeEach(() => {
      // The model was opened by the outer hook, which runs before this one. The category of the
      // rooms can be looked up only then.
      host.viewing.viewports.open(viewport, '0');
      view().setDisplayed('hiddenCategories', rooms(), false);
    });

    // Each step is a press and the look after it. Take the single room: pressing Red makes it an
    // exception from the switch, so the rooms' box becomes partial and the storey's stays on, as
    // Blue is left out of it. Pressing the storey hides the floor and the red room with it.
    // Pressing it again shows these two but not Blue, because the exception has outlasted the
    // hiding.
    it.each<[name: string, steps: [press: string, expected: string][]]>([
      [
        'hides the storey, and shows it as before',
        [
          ['Storey', '----- '],
          ['Storey', '+---~ Floor'],
        ],
      ],
      [
        'shows a single room, which comes and goes with its storey',
        [
          ['Red', '+~+-+ Floor,Red'],
          ['Storey', '----- '],
          ['Storey', '+~+-+ Floor,Red'],
          ['Red', '+---~ Floor'],
        ],
      ],
      [
        'shows a room of a hidden storey',
        [
          ['Storey', '----- '],
          ['Blue', '~~-+- Blue'],
          ['Storey', '+~-+~ Floor,Blue'],
        ],
      ],
      [
        'shows all rooms, which leaves no trace once they are hidden again',
        [
          ['Rooms', '+++++ Floor,Red,Blue'],
          ['Red', '+~-+~ Floor,Blue'],
          ['Rooms', '+++++ Floor,Red,Blue'],
          ['Rooms', '+---~ Floor'],
        ],
      ],
      [
        'shows a room in which something else is shown already, and then hides both',
        [
          ['Red with its floor', '+~+-+ Floor,Red'],
          ['Red with its floor', '----- '],
          ['Red with its floor', '+~+-+ Floor,Red'],
        ],
      ],
    ])('%s', async (_, steps) => {
      expect(await look()).toBe('+---~ Floor');
      for (const [name, expected] of steps) {
        await press(name);
        // The name is on both sides only so that a failure tells which step went wrong.
        expect([name, await look()]).toEqual([name, expected]);
      }
    });

    it('follow the switch, which ends what single presses have shown', async () => {
      await press('Red');
      // Switching the category on shows all rooms and forgets the exception.
      view().setDisplayed('hiddenCategories', rooms(), true);
      expect(await look()).toBe('+++++ Floor,Red,Blue');
      await press('Red');
      // Now that nothing is switched off, the press hides Red like any other element. So it counts
      // in the storey's box, which turns partial, while a switched off room would leave it on.
      expect(await look()).toBe('~~-+~ Floor,Blue');
      await press('Red');
      view().setDisplayed('hiddenCategories', rooms(), false);
      expect(await look()).toBe('+---~ Floor');
      await press('Red');
      // The category is off already, but setting it again still ends the exception of Red.
      view().setDisplayed('hiddenCategories', rooms(), false);
      expect([await look(), await takeUpdates()]).toEqual(['+---~ Floor', expect.arrayContaining(['Update Red'])]);
    });

    it('agree with the list of categories', async () => {
      const isListed = () => !view().listSwitchedOff('hiddenCategories').has(rooms()[0]);
      await press('Red');
      // One room that shows is not enough: the category stays among the switched off ones until
      // all its elements are exceptions, which the blue and the green cube complete below.
      expect(isListed()).toBe(false);
      for (const element of [GREEN, BLUE]) view().setExceptions([element], true);
      expect(isListed()).toBe(true);
    });
  });

  it('follow a change of the elements that a row stands for', async () => {
    let members = [RED, BLUE];
    const roots = () => [{ name: 'mine', label: 'Mine', key: {}, elements: () => members }];
    host.presentation.addRuleSets((id) => (id === 'Members' ? { hasCheckBoxes: true, roots } : undefined));
    // Hidden before the row is loaded, so its box starts out partial.
    scene().display.hide([RED]);
    await rootsOf('Members');
    // The row keeps its name, label and key. Only its box changes, from partial to on, because the
    // one element left is visible, and that alone must be reported.
    members = [BLUE];
    host.presentation.refresh((id) => id === 'Members');
    expect(await takeUpdates()).toEqual(['Update Mine']);
  });
});
