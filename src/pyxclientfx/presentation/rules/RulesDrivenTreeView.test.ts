/*
 * Checks trees over rule sets against the scene's selection, check boxes, host updates, expansion
 * of node paths, breadcrumb lists and failed requests. One host serves the whole file, so the
 * views, the folder table, the open model and the record of sent messages are reset before each
 * test. A test shows a tree, then taps rows or changes the scene or the host's data, and lets the
 * host settle so that pending loads and updates arrive. It then compares row labels, picked
 * elements or sent messages.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { readTestModel } from '../../../../host/engine/model/testModel';
import { instanceKeyOf } from '../../../../host/engine/presentation/instanceKeyOf';
import type { NodeDefinition } from '../../../../host/engine/presentation/RuleSet';
import { BLUE, FLOOR, GREEN, RED } from '../../../../test/features/openViewport';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { tapText, visibleTexts } from '../../../../test/visibleTexts';
import { CheckBoxState, SelectionMode } from '../../core/enums';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import type { TreeNodeItem } from '../../trees/model/TreeNodeItem';
import type { TreeView } from '../../trees/TreeView';
import { PresentationMessages } from '../messages';
import type { INavNode, NodeChange } from '../nodes/INavNode';
import { TreeDataProvider } from '../tree/TreeDataProvider';
import { ScrollIntoViewDef } from '../tree/TreeView';
import { RulesDrivenBreadcrumbDetailView } from './RulesDrivenBreadcrumbDetailView';
import { RulesDrivenTreeView } from './RulesDrivenTreeView';

const host = startFramework();
const scene = () => host.viewing.requireScene();
const keyOf = (element: number) => instanceKeyOf(scene().model, element);
/**
 * Sorts a copy, so that results do not depend on the order of picking. Without a comparator `sort`
 * compares numbers as text, and the expected arrays must be listed in that order.
 */
const picked = () => [...scene().selection.elements].sort();
const changesSent = () => host.sent.filter(({ type }) => type.includes('UISelectionSync')).map(({ data }) => data);

const rowsOf = (tree: TreeView) => tree._GetLoadedRows().filter((item) => item !== null);
/**
 * Finds loaded rows only, so expand the parent first. A label that is not loaded gives undefined
 * despite the `!`.
 */
const itemOf = (tree: TreeView, label: string) => rowsOf(tree).find((item) => item.displayLabel === label)!;
const labels = (items: TreeNodeItem[]) => items.map((item) => item.displayLabel).join(' ');
const shown = (tree: TreeView) => visibleTexts(host, tree.GetListView()).join(' ');
/**
 * Orders by item id and not by time of selection: pressing Red and then Slab gives "Slab Red".
 */
const marked = (tree: TreeView) => labels(tree.GetSelectedItems().sort((a, b) => a.id - b.id));

async function show<Tree extends TreeView>(tree: Tree, ...expanded: string[]): Promise<Tree> {
  tree.SetDimensions(500, 600);
  rootView().AddView(tree);
  tree.Refresh();
  await host.settle();
  // Settles after each label, because a nested label can be found only once the rows of its parent
  // are loaded. Parents must therefore be named before their children.
  for (const label of expanded) {
    tree.ExpandItem(itemOf(tree, label));
    await host.settle();
  }
  return tree;
}

async function tap(text: string): Promise<void> {
  tapText(host, text);
  await host.settle();
}

/** The children of each node of the rule set "Folders", which has "" as its root. */
let folders: Record<string, string[]>;
/**
 * Reads `folders` when called, so a test can change the table and have the host build the new
 * state. A name without an entry, such as "deep", becomes a leaf, while an empty list still counts
 * as an entry and keeps its `children` function.
 */
const foldersIn = (parent: string): NodeDefinition[] =>
  folders[parent].map((name) => ({
    name,
    label: name,
    key: { DisplayLabel: name },
    elements: () => [],
    children: folders[name] && (() => foldersIn(name)),
  }));
host.presentation.addRuleSets((id) => (id === 'Folders' ? { roots: () => foldersIn('') } : undefined));

// The views go first, so that trees of the previous test do not react to the model being opened.
// The folder table is built anew because some tests change it in place. The messages are dropped
// last, after settling, so that those caused by opening are not counted.
beforeEach(async () => {
  rootView().RemoveAllViews();
  folders = { '': ['a', 'b', 'c'], a: ['a1', 'a2'], c: ['c1'], c1: ['deep'] };
  host.engine.open(await readTestModel());
  await host.settle();
  host.sent.length = 0;
});

describe('the shared selection', () => {
  // Pressing a grouping row picks the elements below it: Slab gives FLOOR, and Cube gives RED,
  // GREEN and BLUE. The four presses send four changes: 0 for each of the two that add, 1 for the
  // one that takes Red away, and 2 for Cube, which replaces the selection in the `UserSingle`
  // mode.
  it('highlights the elements of pressed rows', async () => {
    const tree = await show(new RulesDrivenTreeView('Classification'), 'Cube');
    await tap('Red');
    await tap('Slab');
    expect([picked(), marked(tree)]).toEqual([[FLOOR, RED], 'Slab Red']);
    await tap('Red');
    expect(picked()).toEqual([FLOOR]);
    tree.SetSelectionMode(SelectionMode.UserSingle);
    await tap('Cube');
    expect([picked(), marked(tree)]).toEqual([[RED, GREEN, BLUE], 'Cube']);
    expect(changesSent().map((change) => change.ChangeType)).toEqual([0, 0, 1, 2]);
    expect(changesSent()[0]).toMatchObject({
      Source: 'TreeView_Classification',
      IsSubSelection: false,
      ExtendedData: { RulesetId: 'Classification', UseSelectionScope: false },
    });
  });

  it('marks the row of a picked element, also when it is loaded later, and sends nothing back', async () => {
    const tree = await show(new RulesDrivenTreeView('Classification'), 'Cube');
    scene().selection.change('replace', [GREEN, FLOOR]);
    await host.settle();
    // FLOOR is picked too, but its row is not loaded yet, and the closed Slab row above it is not
    // marked in its place.
    expect(marked(tree)).toBe('Green');
    tree.ExpandItem(itemOf(tree, 'Slab'));
    await host.settle();
    tree.CollapseItem(itemOf(tree, 'Cube'));
    await host.settle();
    // Collapsing Cube takes Green out of the marked rows, yet GREEN must stay picked: a row that
    // disappears is not a deselection by the user.
    expect([marked(tree), picked()]).toEqual(['Floor', [FLOOR, GREEN]]);
    scene().selection.clear();
    await host.settle();
    expect([marked(tree), changesSent()]).toEqual(['', []]);
  });

  it('ignores the sub-selection, and everything while it is switched off', async () => {
    const tree = await show(new RulesDrivenTreeView('Components'));
    await tap('Blue');
    // The second argument makes this a change of the sub-selection, so Blue must stay marked
    // although FLOOR is named.
    PyxClientFx.Selection.ReplaceSelection('Table', true, [keyOf(FLOOR)]);
    await host.settle();
    expect(marked(tree)).toBe('Blue');
    tree.IsUnifiedSelectionEnabled = false;
    await tap('Floor');
    expect(picked()).toEqual([BLUE]);
    expect(() => tree.SetSelectionMode(SelectionMode.Single)).toThrow('SelectionMode.Single is not supported.');
  });
});

describe('check boxes', () => {
  it('hide the elements of a row, unless the hook takes the press', async () => {
    const tree = await show(new RulesDrivenTreeView('Classification'));
    const row = tree.GetNodeView(itemOf(tree, 'Slab'))!;
    tree._OnCheckBoxPressed(row);
    // Returning true claims the press, so the elements under Cube stay visible and only FLOOR,
    // from the press before, is hidden.
    tree.OnCheckBoxPressed = () => true;
    tree._OnCheckBoxPressed(tree.GetNodeView(itemOf(tree, 'Cube'))!);
    await host.settle();
    expect([...scene().display.hidden]).toEqual([FLOOR]);
  });

  it('follow elements that are hidden and shown elsewhere, without closing or deselecting a row', async () => {
    const tree = await show(new RulesDrivenTreeView('Classification'), 'Cube');
    const unchecked = () => labels(rowsOf(tree).filter((item) => item.checkBoxState === CheckBoxState.Off));
    await tap('Red');
    scene().display.hide([RED, GREEN, BLUE]);
    await host.settle();
    expect([unchecked(), marked(tree)]).toEqual(['Cube Blue Green Red', 'Red']);
    // With propagation off, the checks that return to Green and Cube must not spread to Blue and
    // Red, whose elements are still hidden.
    tree.SetShouldPropagateIsChecked(false);
    scene().display.unhide([GREEN]);
    await host.settle();
    expect(unchecked()).toBe('Blue Red');
    // Compares identity: the updated Red row must still hang under the very item that the tree has
    // loaded for Cube.
    expect(itemOf(tree, 'Red').GetParentNode()).toBe(itemOf(tree, 'Cube'));
  });
});

describe("the host's changes", () => {
  it('insert, move and delete rows, and leave the others expanded and selected', async () => {
    const tree = await show(new RulesDrivenTreeView('Folders'), 'a', 'c');
    await tap('c1');
    // One step covers each kind of change: "new" and "a3" are inserted, "b" is deleted, and "a1"
    // and "a2" swap places. The rows "a" and "c" must stay expanded throughout.
    folders = { ...folders, '': ['new', 'a', 'c'], a: ['a2', 'a1', 'a3'] };
    host.presentation.refresh(() => true);
    await host.settle();
    expect([shown(tree), marked(tree)]).toEqual(['new a a2 a1 a3 c c1', 'c1']);
  });

  it('keep the top rows when a deep node that was never loaded is deleted', async () => {
    const tree = await show(new RulesDrivenTreeView('Folders'));
    // Makes the host look up the deep node while the tree has loaded only a, b and c. Its deletion
    // then concerns a node whose parent has no row either.
    host.presentation.findNode('Folders/c/c1/deep');
    folders = { ...folders, c1: [] };
    host.presentation.refresh(() => true);
    await host.settle();
    expect(shown(tree)).toBe('a b c');
  });

  it('find a renamed node by its former id, and skip the records of other rule sets', async () => {
    const tree = await show(new RulesDrivenTreeView('Folders'));
    const b = TreeDataProvider.GetINavNodeFromTreeNodeItem(itemOf(tree, 'b'));
    const Node: INavNode = { ...b, NodeId: 7, Label: 'B', ForeColor: 'Red', FontStyle: 'SemiBold' };
    // The first record would delete "b" if its rule set were not checked. The second carries the
    // new id 7, so the loaded row can be found only through `OldValue`.
    const UpdateRecords = [
      { Type: 'Delete' as const, Node: { ...b, ExtendedData: { RulesetId: 'Other' } } },
      { Type: 'Update' as const, Node, Changes: [{ Name: 'NodeId', OldValue: b.NodeId }] },
    ];
    // The full update names another rule set. If the tree followed it, the rows would be reloaded
    // from `folders` and "B" would turn back into "b", which is what "*" does further down.
    host.presentation.sendUpdate({ Hierarchy: { UpdateRecords, FullUpdateRecords: ['Other'] } });
    await host.settle();
    expect(shown(tree)).toBe('a B c');
    expect(tree.NodesLookup._FindTreeNode('7')).toMatchObject({ labelForeColor: 0xff0000ff, labelBold: true });
    host.presentation.sendUpdate({ Hierarchy: { FullUpdateRecords: ['*'] } });
    await host.settle();
    expect(shown(tree)).toBe('a b c');
  });

  it('of many rows search the loaded ones once, and can follow a renaming in the same batch', async () => {
    const tree = await show(new RulesDrivenTreeView('Folders'), 'a');
    const update = (label: string, changed: Partial<INavNode>, Changes: NodeChange[] = []) => {
      const Node = { ...TreeDataProvider.GetINavNodeFromTreeNodeItem(itemOf(tree, label)), ...changed };
      return { Type: 'Update' as const, Node, Changes };
    };
    // The nodes are copied here, before any record is applied, so the last three all start from
    // the row "b". The third moves it to id 7, the fourth finds it under "7" as text, and the
    // fifth still uses the former id, which no longer leads to a row. The label therefore ends as
    // "B".
    const UpdateRecords = [
      update('a', { Label: 'A' }),
      update('a2', { Label: 'A2' }),
      update('b', { NodeId: 7 }, [{ Name: 'NodeId', OldValue: 'Folders/b' }]),
      update('b', { NodeId: '7', Label: 'B' }),
      update('b', { Label: 'former id' }),
    ];
    // One search must serve the whole batch of five records; a search per record would grow costly
    // with many rows.
    const search = vi.spyOn(tree.m_pageableDisplayList, 'GetAllLoadedDisplayNodes');
    host.presentation.sendUpdate({ Hierarchy: { UpdateRecords } });
    await host.settle();
    expect(shown(tree)).toBe('A a1 A2 B c');
    expect(itemOf(tree, 'A2').GetParentNode()).toBe(itemOf(tree, 'A'));
    expect(search).toHaveBeenCalledOnce();
  });

  it.each([RulesDrivenTreeView, RulesDrivenBreadcrumbDetailView])(
    'of model reload a $name while it lives',
    async (View) => {
      const tree = await show(new View('Components'));
      host.engine.close();
      await host.settle();
      expect(shown(tree)).toBe('');
      host.engine.open(await readTestModel());
      await host.settle();
      expect(shown(tree)).toBe('Blue Floor Skid');
      const refresh = vi.spyOn(tree, 'Refresh');
      // Once its view is removed, a tree must react neither to the selection, nor to a full
      // update, nor to the closing of the model.
      rootView().RemoveAllViews();
      scene().selection.change('replace', [BLUE]);
      host.presentation.sendUpdate({ Hierarchy: { FullUpdateRecords: ['*'] } });
      host.engine.close();
      await host.settle();
      expect(refresh).not.toHaveBeenCalled();
    },
  );
});

describe('node paths', () => {
  // Turns a rejection into an ordinary value that a test can compare. A request that succeeds
  // yields its own result, here undefined.
  const failureOf = async (request: ReturnType<RulesDrivenTreeView['ExpandNodePaths']>) => {
    const failure = request.Catch((reason) => reason);
    await host.settle();
    return failure;
  };

  it('are expanded, and the marked node is scrolled into view', async () => {
    // With 300 children in a view 600 high, n250 lies outside the first screen and shows up only
    // if the tree scrolls to it.
    folders.a = Array.from({ length: 300 }, (_, i) => `n${i}`);
    const tree = await show(new RulesDrivenTreeView('Folders'));
    const paths = [[{ NodeId: 'Folders/c/c1' }], [{ NodeId: 'Folders/a/n250' }]];
    expect(await failureOf(tree.ExpandNodePaths(paths, ScrollIntoViewDef.Last))).toBeUndefined();
    expect(shown(tree)).toContain('n250');
    await failureOf(tree.ExpandNodePaths([[{ NodeId: 'Folders/c/c1/deep' }]], ScrollIntoViewDef.First));
    expect(shown(tree)).toContain('n299 b c c1 deep');
  });

  it('are rejected when they lead nowhere, or to another node', async () => {
    const tree = await show(new RulesDrivenTreeView('Folders'));
    expect(await failureOf(tree.ExpandNodePaths([]))).toBe('No paths to expand');
    expect(await failureOf(tree.ExpandNodePaths([[keyOf(RED)]]))).toBe('Empty node paths list');
    folders[''] = ['a', 'c', 'b'];
    const hierarchy = host.presentation.hierarchy('Folders')!;
    // Changes the order on the host without an update to the tree, which still shows a, b, c. The
    // path to "a" matches and is expanded; "c" is now second on the host, where the tree holds
    // "b", so the request fails halfway.
    hierarchy.rebuild({ roots: () => foldersIn('') });
    const paths = [[{ NodeId: 'Folders/a' }], [{ NodeId: 'Folders/c' }]];
    expect(await failureOf(tree.ExpandNodePaths(paths))).toBe('Found a node that was not expected');
    expect(shown(tree)).toBe('a a1 a2 b c');
  });
});

it('shows one level at a time in a breadcrumb list', async () => {
  const list = await show(new RulesDrivenBreadcrumbDetailView('Components'));
  // Refreshes only after the new root is set, so that the list loads the children of Skid instead
  // of the top level.
  list.SetDisplayRootNode(itemOf(list, 'Skid')).Then(() => list.Refresh());
  await host.settle();
  await tap('Red');
  expect([shown(list), picked()]).toEqual(['Green Red', [RED]]);
});

it('logs a list that fails, and rejects only for callers that ask for it', async () => {
  const tree = await show(new RulesDrivenTreeView('Folders'));
  const provider = tree.GetDataProvider() as TreeDataProvider;
  // Held only after the first rows have loaded. The two requests below then stay open until they
  // are refused.
  host.bridge.hold(PresentationMessages.GetChildren);
  const lists = [
    provider.GetChildNodes(itemOf(tree, 'a')),
    provider.GetChildNodesOrReject(itemOf(tree, 'a')).Catch((reason) => reason),
  ];
  for (const request of host.sent.slice(-2)) host.bridge.refuse(request, 'busy');
  await host.settle();
  expect(await Promise.all(lists)).toEqual([[], 'busy']);
  expect(host.log.at(-1)).toMatchObject({ level: 'warning', message: 'The nodes of a tree could not be loaded.' });
});
