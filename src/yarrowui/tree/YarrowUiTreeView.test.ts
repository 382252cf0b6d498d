/*
 * Drives a tree view against a simulated host. The helpers mount a tree, tap its rows and answer
 * its queries by hand, so a test decides when a reply or a refusal arrives. The tests share one
 * host and its log of sent messages; both the log and the root view are emptied after each test.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { frameOf, rootView } from '../../../test/screen';
import { startLibrary } from '../../../test/startLibrary';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { untypedMessageType } from '../../pyxclientfx/core/bridge/messageTypes';
import type { NodeView } from './NodeView';
import type { TreeNode } from './treeNodes';
import { YarrowUiTreeView } from './YarrowUiTreeView';

const host = startLibrary();
const QUERY = 'Tree.Query';
const PRESS = 'Tree.Pressed';
// Queries stay open until a test answers them, so it can act while one is out.
host.bridge.hold(untypedMessageType(QUERY));
host.bridge.acknowledge([untypedMessageType(PRESS)]);

const sent = (type: string) => host.sent.filter((message) => message.type === type);

/**
 * Answers the latest query. The announced count of 2 makes a row expandable, however many children
 * a later reply brings.
 */
function reply(...labels: string[]) {
  const data = labels.map((NodeLabel) => ({
    NodeLabel,
    ChildNodesCount: 2,
    QueryMessage: QUERY,
    NodeSelectedQuery: PRESS,
  }));
  host.bridge.reply(sent(QUERY).at(-1)!, { data });
  return host.settle();
}

function create() {
  const tree = new YarrowUiTreeView();
  tree.FitInView(rootView());
  const row = (position: number) => tree.m_tree.GetItemView(position) as NodeView;
  const toggle = (position: number) => {
    host.run();
    host.input.tap(row(position).m_expandCollapseIconHitBox);
    host.run();
  };
  return { tree, row, toggle };
}

async function query(...roots: string[]) {
  const parts = create();
  parts.tree.QueryRootNodes({ rootNodeQuery: QUERY });
  await reply(...roots);
  return parts;
}

/**
 * The level is the length of the label: 'A' is a root, 'A11' is on level 3.
 */
function staticNode(displayLabel: string, ...childNodes: TreeNode[]): TreeNode {
  return { displayLabel, nodeLevel: displayLabel.length, childNodes };
}

afterEach(() => {
  rootView().RemoveAllViews();
  host.sent.length = 0;
});

it('asks once for the children of an expanded node, and again at the next expansion', async () => {
  const { tree, toggle } = await query('A', 'B');
  tree.SortNodes = (a, b) => a.displayLabel.localeCompare(b.displayLabel);
  toggle(0);
  toggle(0);
  // The root query carries no node, hence `undefined`. The second tap comes while A is still
  // loading and sends nothing.
  expect(sent(QUERY).map(({ data }) => data.data?.displayLabel)).toEqual([undefined, 'A']);
  await reply('A2', 'A1');
  expect(visibleTexts(host)).toEqual(['A', 'A1', 'A2', 'B']);
  toggle(0);
  toggle(0);
  await reply('A3');
  expect(visibleTexts(host)).toEqual(['A', 'A3', 'B']);
});

it('inserts nothing for a node that left the tree while its query was out', async () => {
  const { toggle } = await query('A');
  toggle(0);
  await reply('A1');
  // A1 at position 1 starts its query, then collapsing A removes A1. The reply finds no position
  // for its parent and must not insert A11.
  toggle(1);
  toggle(0);
  await reply('A11');
  await host.settle(100);
  expect(visibleTexts(host)).toEqual(['A']);
});

it.each(['root', 'child'])('blocks the screen during a slow %s query, and frees it when that fails', async (level) => {
  const { tree, toggle } = await query('A');
  if (level === 'root') tree.QueryRootNodes({ rootNodeQuery: QUERY });
  else toggle(0);
  // Longer than the overlay's delay of 50, so the dimming has begun.
  await host.settle(100);
  expect(visibleTexts(host)).toContain('Loading...');
  host.bridge.refuse(sent(QUERY).at(-1)!);
  await host.settle(200);
  expect([visibleTexts(host), tree.GetNode(0)?.isLoading]).toEqual([['A'], false]);
  // The overlay hangs in the screen container, not in the tree; it goes because the tree's
  // lifetime owns it.
  rootView().RemoveView(tree);
  expect(rootView().GetViews()).toEqual([]);
});

it('selects one row at a time, tells the host, and passes the selection on to new children', async () => {
  const { tree, toggle } = await query('A', 'B');
  const selections: number[][] = [];
  tree.OnNodeSelected = vi.fn((positions) => selections.push([...positions]));
  for (const label of ['A', 'B', 'B', 'B']) tapText(host, label);
  // The second press moves the selection from 0 to 1, the third clears it, and the fourth selects
  // 1 again.
  expect(selections).toEqual([[0], [1], [], [1]]);
  expect(sent(PRESS).map(({ data }) => data.isSelected)).toEqual([true, true, false, true]);
  toggle(1);
  await reply('B1');
  // B at position 1 is selected, so its new child at position 2 is recorded as well.
  expect(tree.m_selectedNodesIds).toEqual([1, 2]);
});

it('expands static nodes, by keyboard too, and collapses all their descendants', () => {
  const { tree, row, toggle } = create();
  tree.SetTreeData([staticNode('A', staticNode('A1', staticNode('A11')), staticNode('A2')), staticNode('B')]);
  tree.Refresh();
  toggle(0);
  tapText(host, 'A1');
  host.keyboard.press('Right');
  expect(visibleTexts(host)).toEqual(['A', 'A1', 'A11', 'A2', 'B']);
  expect([frameOf(row(2).m_nodeDisplayLabel)[0], row(2).m_expandCollapseIconHitBox.IsVisible()]).toEqual([132, false]);
  toggle(0);
  toggle(0);
  // A11 stays hidden after A is expanded again, which shows that collapsing A also collapsed A1.
  expect(visibleTexts(host)).toEqual(['A', 'A1', 'A2', 'B']);
  tree.CollapseAllNodes();
  expect(visibleTexts(host)).toEqual(['A', 'B']);
});

it('reaches rows beyond the visible ones by the arrow keys, and visits reused rows in order by Tab', () => {
  const { tree } = create();
  tree.SetTreeData(Array.from({ length: 100 }, (_, index) => ({ displayLabel: `Node ${index}` })));
  tree.Refresh();
  host.run();
  tapText(host, 'Node 0');
  const selectAfter = (key: string, times: number) => {
    for (let count = 0; count < times; count++) {
      host.keyboard.press(key);
      host.run();
    }
    host.keyboard.press('Enter');
    return tree.m_selectedNodesIds[0];
  };
  // Each call goes on from the row the last one reached: 0 + 60 = 60, 60 - 45 = 15, 15 + 12 = 27.
  expect([selectAfter('Down', 60), selectAfter('Up', 45), selectAfter('Tab', 12)]).toEqual([60, 15, 27]);
});
