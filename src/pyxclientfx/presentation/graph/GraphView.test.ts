/*
 * Drives a `GraphView` through a test host: boxes are tapped, messages are sent, and what is
 * drawn, selected and sent back is compared with expected values. Before each test the table of
 * letters is reset, the engine opens the test model, a new graph is shown and the list of sent
 * messages is emptied. The helpers share one host and the current graph, which `show` replaces.
 * Loading and drawing finish later, so the helpers wait for the host to settle before a test looks
 * at the result.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { readTestModel } from '../../../../host/engine/model/testModel';
import type { NodeDefinition } from '../../../../host/engine/presentation/RuleSet';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { visibleTexts } from '../../../../test/visibleTexts';
import { Promise as ScriptPromise } from '../../core/Promise';
import { TreeNodeItem } from '../../trees/model/TreeNodeItem';
import type { View } from '../../views/View';
import { GraphNodeView } from './GraphNodeView';
import { GraphView } from './GraphView';
import { boxOf, layOutOverallCentered, layOutParentCentered } from './graphLayouts';
import { SchemaEditorMessages } from './messages';

const { SelectPathInGraphView, SelectPathInClassTreeView, SetTreeStyle } = SchemaEditorMessages;
const WIDTH = 600;
/** The drawing begins this far inside its scroll view. */
const INSET = 5;
const host = startFramework();
let graph: GraphView;

/** The children of each node of the rule set "Letters", which has "" as its root. */
let letters: Record<string, string[]>;
/**
 * Reads `letters` at each call, so a test can change the table and then refresh. A name without an
 * entry becomes a leaf, because its `children` is undefined: `a2` is one, while `a1` opens to `x`
 * and `y`.
 */
const nodesIn = (parent: string): NodeDefinition[] =>
  letters[parent].map((name) => ({
    name,
    label: name,
    key: {},
    elements: () => [],
    children: letters[name] && (() => nodesIn(name)),
  }));
host.presentation.addRuleSets((id) => (id === 'Letters' ? { roots: () => nodesIn('') } : undefined));

/**
 * Each id repeats the labels above it: `idsOf('A', 'a1')` gives `['Letters/A', 'Letters/A/a1']`.
 */
const idsOf = (...names: string[]) => names.map((_, index) => ['Letters', ...names.slice(0, index + 1)].join('/'));
const drawn = () => visibleTexts(host, graph).join(' ');
const selected = () => graph.GetSelectedNode()?.displayLabel;
const pathsSent = () => host.sent.filter(({ type }) => type === SelectPathInClassTreeView).map(({ data }) => data);
const boxesIn = (view: View): GraphNodeView[] =>
  view instanceof GraphNodeView ? [view] : view.m_views.flatMap(boxesIn);
/**
 * Look a box up again after each refresh, since `Draw` builds all views anew.
 */
const boxNamed = (label: string) => boxesIn(graph).find((box) => box.GetNodeData().displayLabel === label)!;
/**
 * Adds half of the box width of 100 and takes off the inset, so a box in the middle of the view
 * gives 300.
 */
const middleOf = (label: string) => host.nativeOf(boxNamed(label)).windowPosition.x + 50 - INSET;

async function show(initialNode?: TreeNodeItem, rulesetId = 'Letters'): Promise<void> {
  rootView().RemoveAllViews();
  graph = new GraphView(rulesetId, initialNode);
  // The size must be there before the graph draws, because padding and scrolling are computed from
  // it.
  graph.SetDimensions(WIDTH, 400);
  rootView().AddView(graph);
  await host.settle();
}

async function press(...labels: string[]): Promise<void> {
  for (const label of labels) {
    host.input.tap(host.nativeOf(boxNamed(label)));
    // The boxes of the next level exist only after this wait, so the next label could not be found
    // without it.
    await host.settle();
  }
}

async function sendPath(ids: string[]): Promise<void> {
  host.send(SelectPathInGraphView, ids);
  await host.settle();
}

/** Returns the last of some nodes, each the child of the one before. */
function chainOf(...labels: string[]): TreeNodeItem {
  // `reduce` has no start value, so the first node stays without a parent and at least one label
  // is needed.
  return labels
    .map((displayLabel) => Object.assign(new TreeNodeItem(), { displayLabel }))
    .reduce((parent, node) => {
      node.SetParentNode(parent);
      return node;
    });
}

beforeEach(async () => {
  letters = { '': ['A', 'B'], A: ['a1', 'a2', 'a3'], B: ['b1'], a1: ['x', 'y'], x: ['deep'] };
  host.engine.open(await readTestModel());
  await show();
  // Drops what `show` has sent, such as the setting from the constructor, so that a test sees only
  // its own messages.
  host.sent.length = 0;
});

describe('layouts', () => {
  it.each([
    [layOutParentCentered, 0],
    [layOutOverallCentered, 20],
  ])('%o places a root over three children', async (layOut, top) => {
    letters[''] = ['A'];
    host.presentation.refresh(() => true);
    await host.settle();
    await press('A');
    const rows = graph.GetDisplayList().GetAllLoadedDisplayNodes();
    const { width, height, edges } = layOut(rows);
    expect([width, height - top]).toEqual([320, 120]);
    // Three children take 3 * 110 - 10 = 320. Centred under a root whose middle is 50, they start
    // at -110, and moving all by 110 brings the root to 110 and the children to 0, 110 and 220.
    // The overall centred layout also leaves a gap of 20 above the root, which `top` takes off.
    expect(rows.map(boxOf).map(({ x, y }) => `${x},${y - top}`)).toEqual(['110,0', '0,70', '110,70', '220,70']);
    expect(edges.map(({ x0, y0, x1, y1 }) => `${x0},${y0 - top} ${x1},${y1 - top}`)).toEqual([
      '160,50 160,60',
      '50,60 50,70',
      '160,60 160,70',
      '270,60 270,70',
      '50,60 270,60',
    ]);
  });

  it('scrolls the selected node to the middle, or keeps the axis there and hidden siblings in their places', async () => {
    await press('A', 'a1');
    expect(middleOf('a1')).toBe(WIDTH / 2);
    host.send(SetTreeStyle, 'OverallCentered');
    await host.settle();
    expect(middleOf('a2')).toBe(WIDTH / 2);
    await press('x');
    // `a2` and `a3` are hidden now but still take room, so `a1` stays one step of 110 left of the
    // axis. `deep` is alone in its level and sits on the axis.
    expect([middleOf('a1'), middleOf('deep')]).toEqual([WIDTH / 2 - 110, WIDTH / 2]);
  });
});

describe('selection', () => {
  it('opens one path, goes up at a second press, and tells the class tree', async () => {
    await press('A', 'a1', 'x');
    expect(drawn()).toBe('A B a1 x y deep');
    await press('x');
    expect([selected(), drawn(), pathsSent().at(-1)]).toEqual(['a1', 'A B a1 a2 a3 x y', idsOf('A', 'a1')]);
    await press('B', 'B');
    // `B` is a root, so its second press leaves nothing selected and sends no path. The five paths
    // come from `A`, `a1`, `x`, `x` again and the first `B`.
    expect([selected(), drawn(), pathsSent().length]).toEqual([undefined, 'A B', 5]);
  });

  it('shows the children of the later of two quick presses', async () => {
    // Calls the handler directly, with no wait between, so the second selection starts while the
    // first may still be loading.
    for (const label of ['A', 'B']) graph.OnNodePressed(boxNamed(label));
    await host.settle();
    expect([selected(), drawn()]).toEqual(['B', 'A B b1']);
  });

  it("follows the class tree's paths, but not the echo of its own", async () => {
    await press('A');
    host.sent.length = 0;
    await sendPath(idsOf('A'));
    expect(host.sent).toEqual([]);
    const outcomes = [];
    // The first path leaves the pressed node `A`, which ends the echo check, so the following path
    // to `A` is obeyed. An unknown id and an empty path both end with the bare roots.
    for (const ids of [idsOf('A', 'a1', 'y'), idsOf('A'), idsOf('B', 'missing'), idsOf('B'), []]) {
      await sendPath(ids);
      outcomes.push(`${selected()}: ${drawn()}`);
    }
    expect(outcomes).toEqual(['y: A B a1 x y', 'A: A B a1 a2 a3', 'undefined: A B', 'B: A B b1', 'undefined: A B']);
  });

  it('takes presses again after a path has failed', async () => {
    vi.spyOn(graph.GetDataProvider(), 'GetChildNodes').mockReturnValueOnce(ScriptPromise.Reject('Out of order'));
    await sendPath(idsOf('A', 'a1'));
    await press('B');
    expect(drawn()).toBe('A B b1');
  });

  it('finds a node of another tree by its labels, and else shows the roots', async () => {
    await show(chainOf('A', 'a1'));
    expect([selected(), drawn()]).toEqual(['a1', 'A B a1 a2 a3 x y']);
    await show(chainOf('A', 'b1'));
    expect([selected(), drawn()]).toEqual([undefined, 'A B']);
  });
});

it("draws the model's classes, and nothing once it is destroyed", async () => {
  await show(undefined, 'Schemas');
  expect(host.sent[0].data).toMatchObject({ RulesetId: 'Schemas', SettingId: 'UseCenteredGraphLayout', Value: false });
  await press('Test', 'Cube');
  expect(drawn()).toBe('Test Cube Slab Weight');
  // Spied on only now, so the refreshes of the earlier presses do not count. Neither the selection
  // still under way nor the later message may draw.
  const refresh = vi.spyOn(graph, 'Refresh');
  graph.OnNodePressed(boxNamed('Slab'));
  rootView().RemoveAllViews();
  host.send(SetTreeStyle, 'OverallCentered');
  await host.settle();
  expect(refresh).not.toHaveBeenCalled();
});
