/*
 * Drives tree views through a simulated host by taps, keys and scrolling, then compares the
 * visible texts and the selected labels as short strings. Small fixed outlines serve the tests of
 * hierarchy, selection and columns, while a numbered provider stands for large, slow or failing
 * data, whose answers a test can hold back. The host is started once and the root view is emptied
 * before each test. Loading and layout are asynchronous, so steps normally end with
 * `host.settle()`; where a test leaves it out, the state in between is what matters.
 */
import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import type { Host } from '../../../host/createHost';
import type { PortableUiTextView } from '../../../host/views/text/PortableUiTextView';
import { arrayTree, labelsOf, NumberedProvider, nodeItem, type Outline } from '../../../test/data/treeData';
import { findViews, rootView } from '../../../test/screen';
import { startFramework } from '../../../test/startFramework';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { retype } from '../../../test/widgets/propertyEditors';
import { ActivityIndicatorView } from '../controls/native/ActivityIndicatorView';
import { CheckBoxState, SelectionMode } from '../core/enums';
import { Promise } from '../core/Promise';
import { type ColumnDescription, TABLE_COLUMN_TYPE } from '../tables/columns/ColumnDescription';
import { TextInputView } from '../text/TextInputView';
import { ColorScheme } from '../theming/ColorScheme';
import { ArrayTreeDisplayList } from './model/ArrayTreeDisplayList';
import type { ITreeDataProvider } from './model/interfaces';
import type { TreeNodeItem } from './model/TreeNodeItem';
import { PageableTreeView } from './PageableTreeView';
import { TreeView } from './TreeView';

/**
 * Fully open, the rows are A a1 x deep a2 B b1 C. The expected strings and row indexes below
 * follow this order.
 */
const PLANT: Outline = { A: { a1: { x: { deep: {} } }, a2: {} }, B: { b1: {} }, C: {} };
const NAME: ColumnDescription = { key: 'name', title: 'Name', width: 240, type: TABLE_COLUMN_TYPE.TEXT };

let host: Host;
beforeAll(() => {
  host = startFramework();
});
beforeEach(() => rootView().RemoveAllViews());

/**
 * The imported `Promise` hides the built-in one, but an async function must be declared with the
 * built-in type, hence `globalThis.Promise`.
 */
async function show<Tree extends TreeView>(tree: Tree, provider: ITreeDataProvider): globalThis.Promise<Tree> {
  tree.SetDimensions(600, 400);
  rootView().AddView(tree);
  tree.SetDataProvider(provider);
  await host.settle();
  return tree;
}

async function showPlant(members: Partial<TreeNodeItem> = {}, tree = new TreeView()) {
  const { provider, nodes } = arrayTree(PLANT, members);
  return { provider, nodes, tree: await show(tree, provider) };
}

/**
 * The nodes must come parent first: a node has a view to tap only after its parent's children have
 * got their rows, which is why each tap settles before the next.
 */
async function toggle(tree: TreeView, ...nodes: TreeNodeItem[]) {
  for (const node of nodes) {
    host.input.tap(tree.GetNodeView(node)!.m_expandCollapseIconHitBox);
    await host.settle();
  }
}

async function tap(...texts: string[]) {
  for (const text of texts) {
    tapText(host, text);
    await host.settle();
  }
}

async function press(...keys: string[]) {
  for (const key of keys) {
    host.keyboard.press(key);
    await host.settle();
  }
}

/**
 * Reads only the list, so column titles are not part of the text.
 */
const shown = (tree: TreeView) => visibleTexts(host, tree.GetListView()).join(' ');
/**
 * Reversing puts the labels in the order of selection: after taps on C and then x, the result is
 * 'C x'.
 */
const selected = (tree: TreeView) => labelsOf(tree.GetSelectedItems().reverse());

describe('the selection stays with its nodes', () => {
  test('when a branch with open levels is closed and opened again', async () => {
    const { tree, nodes } = await showPlant();
    tree.SetSelectionMode(SelectionMode.Multiple);
    tree.OnItemDeselected = vi.fn();
    await toggle(tree, nodes.A, nodes.a1, nodes.x);
    await tap('a2', 'C');
    await toggle(tree, nodes.A);
    expect([shown(tree), selected(tree)]).toEqual(['A B C', 'C']);
    // With three levels open, a2 is the fifth row, so the index reported is the 4 it had before
    // the branch closed. C moves from row 6 to row 2 but must not be reported.
    expect(tree.OnItemDeselected).toHaveBeenCalledExactlyOnceWith(nodes.a2, expect.anything(), 4, true);
    await toggle(tree, nodes.A);
    // The inner levels are open again at once, but a2 doesn't get its selection back.
    expect([shown(tree), selected(tree)]).toEqual(['A a1 x deep a2 B C', 'C']);
  });

  test('when nodes are revealed, inserted, deleted or all collapsed', async () => {
    const { provider, tree, nodes } = await showPlant();
    tree.SetSelectionMode(SelectionMode.Multiple);
    await tap('C');
    // Opens A, a1 and x to give the deepest node a row, which pushes the selected C from row 2 to
    // row 6.
    tree.MakeNodeVisible(nodes.deep);
    await host.settle();
    await tap('x', 'a2');
    provider.AddChildNode(nodes.a1, nodeItem('y'));
    provider.RemoveChildNode(nodes.A, nodes.a2);
    tree.Refresh();
    await host.settle();
    // y takes its place after the open branch of x. The removed a2 loses both its place in the
    // selection and its own flag.
    expect([shown(tree), selected(tree), nodes.a2.isSelected]).toEqual(['A a1 x deep y B C', 'C x', false]);
    tree.CollapseAllNodes();
    await host.settle();
    // x loses its row and with it the selection, while the root C keeps both.
    expect([shown(tree), selected(tree), nodes.x.isSelected]).toEqual(['A B C', 'C', false]);
  });

  test('when a range includes rows that are not loaded', async () => {
    const tree = await show(new PageableTreeView(), new NumberedProvider([1000, 3]));
    tree.SetSelectionMode(SelectionMode.Multiple);
    // Neither row is loaded yet, so the selection has to be kept without node objects. Opening the
    // first root then inserts 3 rows above, and the range moves from 500 and 501 to 503 and 504.
    tree.GetListView().SelectRange(500, 501);
    await toggle(tree, tree._GetLoadedItem(0)!);
    tree.ScrollItemIntoView(505);
    await host.settle();
    expect(selected(tree)).toBe('500 501');
    // The flag can be set only when the nodes arrive, long after the selection was made.
    expect(tree.GetSelectedItems().every((node) => node.isSelected)).toBe(true);
  });
});

test('selection passes down to children only if the tree allows several rows', async () => {
  for (const [mode, expected] of [
    [SelectionMode.Multiple, 'B b1'],
    [SelectionMode.Single, 'B'],
  ] as const) {
    rootView().RemoveAllViews();
    const { tree, nodes } = await showPlant();
    tree.SetSelectionMode(mode);
    tree.SetShouldPropagateIsSelected(true);
    // B is selected while it is still closed, so b1 has to take over the selection when it gets
    // its row.
    await tap('B');
    await toggle(tree, nodes.B);
    expect(selected(tree)).toBe(expected);
  }
});

test('a check box flips unless it is disabled or the hook takes the press, and children take its state', async () => {
  const { tree, nodes } = await showPlant({ displayCheckBox: true, isCheckBoxEnabled: true });
  // A starts as partly checked, and a press must turn that to on. B is disabled, and the hook
  // claims the press on C by returning true, so neither of them changes.
  nodes.A.checkBoxState = CheckBoxState.Partial;
  nodes.B.isCheckBoxEnabled = false;
  tree.OnCheckBoxPressed = (node) => node === nodes.C;
  for (const node of [nodes.A, nodes.B, nodes.C]) host.input.tap(tree.GetNodeView(node)!.m_checkBoxControl);
  await toggle(tree, nodes.A);
  const checked = Object.values(nodes).filter((node) => node.checkBoxState === CheckBoxState.On);
  // Only the children that got rows take the state; x and deep below the closed a1 don't. The
  // empty selection shows that a press on a check box doesn't select its row.
  expect([labelsOf(checked), selected(tree)]).toEqual(['A a1 a2', '']);
});

test('a press selects what its row showed, also while rows above it come or load', async () => {
  const provider = new NumberedProvider([4, 3]);
  const tree = await show(new PageableTreeView(), provider);
  const [first, , third] = tree._GetLoadedRows();
  const row = tree.GetNodeView(third!)!;
  // Works on the list of data alone. The rows are now 0 0.0 0.1 0.2 1 2 3, but the view at index 2
  // still shows '2'; a selection by index would hit '0.1'.
  await tree.GetDisplayList().Expand(first!);
  // The rows on the screen don't know yet.
  host.input.tap(row);
  expect(selected(tree)).toBe('2');
  const deliver = provider.Hold();
  tree.Refresh();
  await host.settle();
  // The roots are back while the answer for the children is still held, so 3 placeholders keep
  // their places.
  expect(shown(tree)).toBe('0 Loading... Loading... Loading... 1 2 3');
  await tap('Loading...', '3');
  expect(selected(tree)).toBe('3');
  deliver();
  await host.settle();
  // The placeholders turn into nodes without moving the selection away from '3'.
  expect([selected(tree), shown(tree)]).toEqual(['3', '0 0.0 0.1 0.2 1 2 3']);
});

test('a node that is collapsed before its children arrive stays collapsed', async () => {
  const provider = new NumberedProvider([2, 2]);
  const tree = await show(new TreeView(), provider);
  const node = tree._GetLoadedItem(0)!;
  const deliver = provider.Hold();
  // The first tap asks for the children, whose answer is held, and the second closes the node
  // again. The late answer must not open it.
  await toggle(tree, node, node);
  deliver();
  await host.settle();
  expect([shown(tree), node.expanded]).toEqual(['0 1', false]);
});

test('auto-expansion opens marked roots, and gives marked deeper nodes a row', async () => {
  const { tree, nodes } = await showPlant();
  nodes.x.autoExpand = nodes.B.autoExpand = true;
  tree.ApplyAutoExpand();
  await host.settle();
  // A and a1 open although they are not marked, because x needs a row. x itself stays closed,
  // since only marked roots are opened: 'deep' is missing, but b1 is there.
  expect(shown(tree)).toBe('A a1 x a2 B b1 C');
});

test('the keys move, expand, collapse and check, and reach a row that is not loaded yet', async () => {
  const { tree, nodes } = await showPlant({ displayCheckBox: true, isCheckBoxEnabled: true });
  await tap('A');
  // Right opens A, Right again moves to a1, Down moves to a2 and Space checks it.
  await press('Right', 'Right', 'Down', 'Space');
  expect([shown(tree), selected(tree)]).toEqual(['A a1 a2 B C', 'a2']);
  expect(nodes.a2.checkBoxState).toBe(CheckBoxState.On);
  // The first Left moves from a2 up to its parent A, and the second closes A.
  await press('Left', 'Left');
  expect([shown(tree), selected(tree)]).toEqual(['A B C', 'A']);

  rootView().RemoveAllViews();
  const paged = await show(new PageableTreeView(), new NumberedProvider([100_000]));
  await tap('1');
  const reported: string[] = [];
  paged.OnItemSelected = (node) => void reported.push(node.displayLabel);
  await press('End');
  // One report with the real label: the selection is announced when the last node has loaded, not
  // for a placeholder.
  expect(reported).toEqual(['99999']);
});

test('a paged tree shows a placeholder until a page arrives, and shows another list if it is given one', async () => {
  const provider = new NumberedProvider([1000]);
  const tree = await show(new PageableTreeView(), provider);
  const deliver = provider.Hold();
  tree.ScrollItemIntoView(555);
  await host.settle();
  // Several rows show the same placeholder, so a set reduces them to one text.
  expect(new Set(visibleTexts(host, tree))).toEqual(new Set(['Loading...']));
  deliver();
  await host.settle();
  expect(visibleTexts(host, tree)).toContain('555');

  tree.SetDisplayList(new ArrayTreeDisplayList(arrayTree(PLANT).provider), true);
  await host.settle();
  // The other list is on the screen, but the tree keeps its paged list with the default page size
  // of 20.
  expect([shown(tree), tree.m_pageableDisplayList.GetPageSize()]).toEqual(['A B C', 20]);
});

test('a tree without columns is as wide as its longest row', async () => {
  const { tree, nodes } = await showPlant();
  // 17 characters repeated 12 times make 204, far too wide for the tree's 600. Once B is closed,
  // the long row no longer counts and the width falls back to 600.
  nodes.b1.displayLabel = 'A very long name '.repeat(12);
  await toggle(tree, nodes.B);
  expect(tree.GetListView().GetWidth()).toBeGreaterThan(1000);
  await toggle(tree, nodes.B);
  expect(tree.GetListView().GetWidth()).toBe(600);
});

test('a tree can shorten long labels in the middle instead, whatever its width', async () => {
  const { tree, nodes } = await showPlant();
  tree.LabelEndMargin = 10;
  // The number at the end shows whether the tail of the label survives the shortening.
  nodes.B.displayLabel = `${'A very long name '.repeat(12)}17`;
  const labelOf = (node: TreeNodeItem) => host.nativeOf(tree.GetNodeView(node)!.m_nodeDisplayLabel);
  for (const width of [500, 300]) {
    tree.SetWidth(width);
    await host.settle();
    expect(tree.GetListView().GetWidth()).toBe(width);
    expect((labelOf(nodes.B) as PortableUiTextView).fittingText).toMatch(/^A very .*\.\.\..*name 17$/);
    const { frame, windowPosition } = labelOf(nodes.B);
    // The label must end at least the margin of 10 before the right edge, so at 490 or earlier for
    // a width of 500.
    expect(windowPosition.x + frame.width).toBeLessThanOrEqual(width - 10);
  }
  // Where there is no room for a readable rest, the tree scrolls sideways to the end of the widest row.
  tree.SetWidth(100);
  await host.settle();
  const { frame, windowPosition } = labelOf(nodes.B);
  // A label keeps a width of at least 80 even in a tree of 100, so the list becomes wider than the
  // tree and includes the end margin.
  expect(frame.width).toBeGreaterThanOrEqual(80);
  expect(tree.GetListView().GetWidth()).toBeGreaterThanOrEqual(windowPosition.x + frame.width + 10);
  nodes.B.displayLabel = 'B';
  tree.Update();
  await host.settle();
  // Both roots have the same indent, so equal label widths show that nothing of the former long
  // label remains.
  expect(labelOf(nodes.B).frame.width).toBe(labelOf(nodes.A).frame.width);
});

describe('a tree with indicators', () => {
  class SpinningTree extends PageableTreeView {
    override _CreateActivityIndicatorView() {
      return new ActivityIndicatorView();
    }
    override _CreateBlockView() {
      return new ActivityIndicatorView();
    }
  }
  // The blocking view is a sibling of the tree in the root view, so any other visible child there
  // counts as blocking.
  const isBlocked = (tree: TreeView) =>
    rootView()
      .GetViews()
      .some((view) => view !== tree && view.IsVisible());

  test('blocks the screen only while a slow expansion lasts, also if it fails', async () => {
    const provider = new NumberedProvider([2, 1]);
    const tree = await show(new SpinningTree(), provider);
    for (const [row, fails] of [
      [1, true],
      [0, false],
    ] as const) {
      let finish = () => {};
      // Each answer stays open until the test calls `finish`, which the executor replaces when the
      // tree makes its request.
      provider.Answer = <T>(value: T) =>
        new Promise<T>((resolve, reject) => {
          finish = () => (fails ? reject('offline') : resolve(value));
        });
      await toggle(tree, tree._GetLoadedItem(row)!);
      // Right after the tap nothing is blocked yet; the block comes only when the answer is still
      // missing 100 later. A quick expansion thus doesn't flicker.
      expect(isBlocked(tree)).toBe(false);
      await host.settle(100);
      expect(isBlocked(tree)).toBe(true);
      provider.Hold()();
      finish();
      await host.settle(200);
      expect(isBlocked(tree)).toBe(false);
    }
    // The failed row 1 stays closed, while row 0 shows its child.
    expect(shown(tree)).toBe('0 0.0 1');
  });

  test('ends its loading state when the count fails, and takes the blocking view with it when destroyed', async () => {
    const provider = new NumberedProvider([2]);
    const tree = await show(new SpinningTree(), provider);
    tree.SetLoading(true);
    await host.settle(50);
    expect([isBlocked(tree), shown(tree)]).toEqual([true, '']);
    provider.Answer = () => Promise.Reject('offline');
    provider.Notifier.NotifyFullUpdateRequested();
    tree.Refresh();
    await host.settle();
    // Nobody switches the loading state off here: the failed count has to end it.
    expect(isBlocked(tree)).toBe(false);

    tree.SetLoading(true);
    rootView().RemoveView(tree);
    await host.settle(100);
    // The tree goes away right after the loading state begins. A blocking view must not stay
    // behind, nor turn up later.
    expect(rootView().GetViews()).toEqual([]);
  });
});

describe('columns', () => {
  // A function, so that each tree gets descriptions of its own and a change to one can't reach
  // another test.
  const columns = (): ColumnDescription[] => [
    { ...NAME, filterable: true },
    { key: 'ok', title: 'Passed', width: 100, type: TABLE_COLUMN_TYPE.BOOLEAN },
    {
      key: 'size',
      title: 'Size',
      width: 100,
      type: TABLE_COLUMN_TYPE.PROPERTY,
      propertyDescription: { Typename: 'int' },
    },
  ];

  async function showWithCells() {
    const { provider, nodes } = arrayTree(PLANT, { isEditable: true });
    // The cells are in another order than the columns, so they can be found only by their keys.
    nodes.A.cells = [
      { key: 'size', value: { Value: 50 } },
      { key: 'ok', value: true },
    ];
    // B has no 'ok' cell at all, and its size shows the display text 'DN8' instead of the value 8.
    nodes.B.cells = [{ key: 'size', value: { Value: 8, DisplayValue: 'DN8', IsReadonly: true } }];
    nodes.deep.cells = [{ key: 'size', value: { Value: 25 } }];
    const tree = new TreeView(columns());
    tree.SetCellEditingEnabled(true);
    return { nodes, tree: await show(tree, provider) };
  }
  const editorOf = (tree: TreeView) => findViews(TextInputView, tree)[0];

  test('find their cells by key, follow a reordering, and pass presses on to the row', async () => {
    const { tree, nodes } = await showWithCells();
    expect(visibleTexts(host, tree).join(' ')).toBe('Name Passed Size A True 50 B DN8 C');
    tree.ReorderColumn(2, 1);
    await host.settle();
    await tap('True');
    // Size now precedes Passed, so the tapped cell is at index 2 when its background is checked.
    expect([shown(tree), selected(tree)]).toEqual(['A 50 True B DN8 C', 'A']);
    const background = tree.GetNodeView(nodes.A)?.GetCellView(2)?.GetBackgroundColor();
    expect(background).toBe(ColorScheme.Current.TreeHighlightBackgroundColor);
  });

  test('show the word for no in a yes/no cell without a value', async () => {
    const { tree, nodes } = await showWithCells();
    nodes.B.cells!.push({ key: 'ok', value: null });
    tree.Refresh();
    await host.settle();
    // A cell with null shows 'False', whereas C, which has no such cell, shows nothing.
    expect(shown(tree)).toBe('A True 50 B False DN8 C');
  });

  test('list the distinct values of the whole hierarchy in order', async () => {
    const { tree } = await showWithCells();
    // The sizes are 50, 8 and, inside a closed branch, 25. Sorted they are 8, 25, 50, and the
    // argument 2 keeps the first two. The name column has no cells, and its labels don't count as
    // values.
    expect(await tree.GetColumn(2)?.GetDistinctValues(2)).toEqual([8, 25]);
    expect(await tree.GetColumn(0)?.GetDistinctValues()).toEqual([]);
  });

  test('list a number and its text as one value', async () => {
    const { tree, nodes } = await showWithCells();
    const column = tree.GetColumn(0)!;
    const { key } = column.ColumnDescription;
    nodes.B.cells = [{ key, value: 1 }];
    nodes.C.cells = [{ key, value: '1' }];
    // 1 and '1' count as the same value, and the one met first, the number, is kept.
    expect(await column.GetDistinctValues()).toEqual([1]);
  });

  test('open the paths to the nodes that pass a filter', async () => {
    const { tree, nodes } = await showWithCells();
    tree.SetColumnFilteringEnabled(true);
    tree.Refresh();
    tree.OpenColumnFilteringDialog(0);
    await host.settle();
    // Opening the dialog leaves the whole hierarchy expanded.
    expect(labelsOf(tree._GetLoadedRows())).toBe('A a1 x deep a2 B b1 C');
    tree.ItemPassesFilter = (node) => node === nodes.x;
    tree.Refresh(true);
    await host.settle();
    // The filter decides which paths are open, not which rows exist here: a2, B and C fail it but
    // stay, while x passes and remains closed.
    expect(labelsOf(tree._GetLoadedRows())).toBe('A a1 x a2 B C');
  });

  test('edit labels and property cells in place; Escape cancels, and a read-only cell opens nothing', async () => {
    const { tree, nodes } = await showWithCells();
    for (const [cell, text, key] of [
      ['A', 'Area', 'Enter'],
      ['50', '65', 'Enter'],
      ['C', 'Discarded', 'Escape'],
    ]) {
      await tap(cell);
      expect(editorOf(tree).GetText()).toBe(cell);
      retype(host, editorOf(tree), text);
      await press(key);
    }
    await tap('DN8');
    expect([shown(tree), editorOf(tree)]).toEqual(['Area True 65 B DN8 C', undefined]);
    // The typed text '65' is stored as a number, in the cell's existing value.
    expect(nodes.A.cells?.[0].value).toMatchObject({ Value: 65 });
  });

  test('keep an edit whose row scrolls away, and leave no editor in the reused row', async () => {
    const outline = Object.fromEntries(Array.from({ length: 200 }, (_, index) => [`n${index}`, {}]));
    const { provider, nodes } = arrayTree(outline, { isEditable: true });
    const tree = new TreeView([{ ...NAME }]);
    tree.SetCellEditingEnabled(true);
    await show(tree, provider);
    await tap('n2');
    retype(host, editorOf(tree), 'Renamed');
    // The edit is still open, with no Enter pressed, when its row scrolls away; leaving the screen
    // has to store it.
    tree.ScrollItemIntoView(150);
    await host.settle();
    expect([nodes.n2.displayLabel, editorOf(tree)]).toEqual(['Renamed', undefined]);
    // The row's view may go on to show another node, which must not receive the text as well.
    expect(Object.values(nodes).filter((node) => node.displayLabel === 'Renamed')).toHaveLength(1);
  });
});
