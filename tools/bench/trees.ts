import { ArrayTreeDataProvider } from '../../src/pyxclientfx/trees/model/ArrayTreeDataProvider';
import type { ITreeDataProvider } from '../../src/pyxclientfx/trees/model/interfaces';
import type { TreeNodeItem } from '../../src/pyxclientfx/trees/model/TreeNodeItem';
import { PageableTreeView } from '../../src/pyxclientfx/trees/PageableTreeView';
import { TreeView } from '../../src/pyxclientfx/trees/TreeView';
import { NumberedProvider, nodeItem } from '../../test/data/treeData';
import { rootView } from '../../test/screen';
import { startFramework } from '../../test/startFramework';
import { visibleTexts } from '../../test/visibleTexts';
import { type Figure, timesOfAsync } from './support/figure';

const MANY = 100_000;
const FEW_CHILDREN = 1_000;
const FEW_ROWS = 10_000;
const ROUNDS = 9;

/** A large node opens and scrolls like a small one, and a change among many rows takes linear time at most. */
export default async function measure(): Promise<Figure[]> {
  const host = startFramework();

  async function show(tree: TreeView, provider: ITreeDataProvider): Promise<TreeView> {
    tree.SetDimensions(400, 800);
    rootView().AddView(tree);
    tree.SetDataProvider(provider);
    await host.settle();
    return tree;
  }

  async function expectOnScreen(tree: TreeView, label: string): Promise<void> {
    await host.settle();
    if (!visibleTexts(host, tree).includes(label)) throw new Error(`The tree doesn't show ${label}`);
  }

  /** Returns a run that opens a node, shows its first or its last screen, and closes it, which forgets its pages. */
  async function opening(children: number, shownChild: number): Promise<() => Promise<void>> {
    const tree = await show(new PageableTreeView(), new NumberedProvider([1, children]));
    const root = tree._GetLoadedItem(0) as TreeNodeItem;
    return async () => {
      await tree.ExpandItem(root);
      await expectOnScreen(tree, '0.0');
      if (shownChild > 0) {
        tree.ScrollItemIntoView(shownChild + 1);
        await expectOnScreen(tree, `0.${shownChild}`);
      }
      tree.CollapseAllNodes();
      await host.settle();
    };
  }

  /** Returns a run that expands and collapses the last but one of the rows, with the last one selected. */
  async function toggling(rows: number): Promise<() => Promise<void>> {
    const provider = new ArrayTreeDataProvider();
    const roots = Array.from({ length: rows }, (_, index) => nodeItem(`${index}`));
    const branch = roots[rows - 2];
    for (const root of roots) provider.AddRootNode(root);
    provider.AddChildNodes(branch, [nodeItem('first child'), nodeItem('second child')]);
    const tree = await show(new TreeView(), provider);
    tree.SelectItem(roots[rows - 1], true);
    tree.ScrollItemIntoView(rows - 1);
    await host.settle();
    return async () => {
      await tree.ExpandItem(branch);
      await expectOnScreen(tree, 'first child');
      await tree.CollapseItem(branch);
      await host.settle();
    };
  }

  const openings = [await opening(FEW_CHILDREN, 0), await opening(MANY, 0), await opening(MANY, MANY - 1)];
  const [fewChildren, manyChildren, end] = await timesOfAsync(openings, ROUNDS);
  const [fewRows, manyRows] = await timesOfAsync([await toggling(FEW_ROWS), await toggling(MANY)], ROUNDS);

  return [
    {
      what: `opening a node with ${MANY} children and showing the first screen`,
      value: manyChildren,
      unit: 'ms',
      beside: { what: `${FEW_CHILDREN} children`, value: fewChildren },
      aim: 2,
    },
    {
      what: 'opening it and jumping to its end',
      value: end,
      unit: 'ms',
      beside: { what: 'showing its start', value: manyChildren },
      aim: 3,
    },
    {
      what: `expanding and collapsing one node among ${MANY} shown rows`,
      value: manyRows,
      unit: 'ms',
      beside: { what: `${FEW_ROWS} rows`, value: fewRows },
      aim: 12,
    },
  ];
}
