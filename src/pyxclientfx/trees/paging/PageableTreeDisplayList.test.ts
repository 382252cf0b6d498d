/*
 * Tests the paged display list against a provider that gives each node of a level the same number
 * of children. Labels are paths, so '1.0' is the first child of the second root, '?' is a row that
 * isn't loaded, and the request '0@20' asks for node 0's children from position 20 on. Each test
 * builds its own list and provider through `paged`, then compares rows, counts and page requests.
 * Where timing matters, a test holds the provider's answers back, changes the tree, and only then
 * delivers them.
 */
import { beforeAll, expect, test } from 'vitest';
import { labelsOf, NumberedProvider, nodeItem } from '../../../../test/data/treeData';
import { startViews } from '../../../../test/startViews';
import { Promise } from '../../core/Promise';
import type { TreeNodeItem } from '../model/TreeNodeItem';
import { PageableTreeDisplayList } from './PageableTreeDisplayList';

// `void` keeps the hook from returning a value, because vitest would run a returned function as a
// teardown.
beforeAll(() => void startViews());

/**
 * `counts[0]` is the number of roots, `counts[1]` the number of children of each root, and so on
 * down.
 */
function paged(counts: number[], pageSize = 20) {
  const provider = new NumberedProvider(counts);
  const list = new PageableTreeDisplayList(provider, pageSize);
  const at = async (row: number) => (await list.GetDisplayNode(row)) as TreeNodeItem;
  // The list doesn't set `expanded` itself but reads it when a child is inserted, so the helper
  // marks the item as a tree view would.
  const expand = async (row: number) => list.Expand(Object.assign(await at(row), { expanded: true }));
  const readAll = async () => {
    const length = await list.GetDisplayCount();
    // All rows are asked for before any has arrived. Their callbacks still run in row order, so
    // the list's iterator can serve each one with a single step.
    return labelsOf(await Promise.All(Array.from({ length }, (_, row) => list.GetDisplayNode(row))));
  };
  return { provider, list, at, expand, readAll, loaded: () => labelsOf(list.GetVisibleLoadedDisplayNodes()) };
}

/**
 * The imported `Promise` hides the built-in one, hence `globalThis`. A timer fires only after the
 * queued promise callbacks, so by then a page request has reached the provider.
 */
const nextTurn = () => new globalThis.Promise((resolve) => setTimeout(resolve));

test('rows in order load each page once, and end with null', async () => {
  const { provider, list, readAll } = paged([25]);
  expect((await readAll()).split(' ')).toHaveLength(25);
  expect(provider.PageRequests).toEqual(['@0', '@20']);
  expect(await list.GetDisplayNode(25)).toBeNull();
  // The iterator already stands on the null of row 25, and a step from null rejects.
  await expect(list.GetDisplayNode(26).m_impl).rejects.toBe('');
});

test('a jump loads only the page that it lands on', async () => {
  const { provider, list, at, expand } = paged([2, 100_000]);
  await expand(0);
  // Row 100,000 is child 99,999 of node 0. Its page starts at 99,999 - 19 = 99,980, and no page
  // before it is needed.
  const last = await at(100_000);
  expect([last.displayLabel, list.FindDisplayNode(last)]).toEqual(['0.99999', 100_000]);
  // The walk first steps to child 0 at row 1, which loads '0@0', then jumps 50,001 siblings to row
  // 50,002 and loads '0@50000'.
  expect(await list.GetNodeDisplayIndex(await at(0), 50_001)).toBe(50_002);
  expect(provider.PageRequests).toEqual(['@0', '0@99980', '0@0', '0@50000']);
  const rows = list.GetVisibleLoadedDisplayNodes();
  expect(labelsOf(rows.slice(-2))).toBe('0.99999 1');
  for (const row of [0, 1, 5_000, 50_001, 100_000, 100_001]) expect(list.GetLoadedDisplayNode(row)).toBe(rows[row]);
});

test('nested expansions give the same rows in order, at random and as loaded', async () => {
  const { list, at, expand, readAll, loaded } = paged([3, 3, 2], 2);
  expect([await expand(1), await expand(1), await expand(3)]).toEqual([3, 0, 2]);
  // The list ends with the rows of the last loaded root, node 1. The '?' rows are 1.1.0, 1.1.1 and
  // 1.2; root 2 is not loaded and has no entry.
  expect(loaded()).toBe('0 1 1.0 1.1 ? ? ?');
  const rows = '0 1 1.0 1.1 1.1.0 1.1.1 1.2 2';
  expect(labelsOf([await at(7), await at(5), await at(6)])).toBe('2 1.1.1 1.2');
  expect([await readAll(), loaded()]).toEqual([rows, rows]);
  // Child 2 of node 1 is two siblings after row 2, plus the two rows below 1.1: 2 + 2 + 2 = 6.
  expect([await list.GetNodeDisplayIndex(await at(1), 2), await list.GetNodeDisplayIndex(null, 2)]).toEqual([6, 7]);
  await expect(list.GetNodeDisplayIndex(nodeItem('stranger'), 0).m_impl).rejects.toBe('Failed to create iterator');
  expect([await list.Collapse(await at(1)), await readAll()]).toEqual([5, '0 1 2']);
});

test('walks that need the same page share it, and a failed page does not block the next try', async () => {
  const { provider, list, at } = paged([25]);
  await list.GetDisplayCount();
  provider.Answer = () => Promise.Reject('offline');
  expect(await at(3)).toBeNull();
  // Releasing a hold at once ends the rejecting answers, so the next requests succeed.
  provider.Hold()();
  const [first, , again] = await Promise.All([at(7), at(2), at(7)]);
  expect(again).toBe(first);
  expect(provider.PageRequests).toEqual(['@0', '@0']);
});

test('a count that arrives after its parent has collapsed adds no rows', async () => {
  const { provider, list, at, expand, readAll } = paged([2, 2, 3]);
  await expand(0);
  const [parent, child] = [await at(0), await at(1)];
  const deliver = provider.Hold();
  const expansion = list.Expand(child);
  await list.Collapse(parent);
  deliver();
  // Collapsing the parent discards the child's node, so the late count is dropped and resolves as
  // 0.
  expect(await expansion).toBe(0);
  await list.Expand(parent);
  expect(await readAll()).toBe('0 0.0 0.1 1');
});

test('a page is dropped after an abort, and after its parent collapsed', async () => {
  const { provider, list, at, expand, loaded } = paged([1, 3]);
  await expand(0);
  const root = await at(0);
  // The abort goes first because it leaves node 0 expanded, so row 2 still exists for the second
  // pass.
  for (const interrupt of [() => list.AbortRequests(), () => list.Collapse(root)]) {
    await at(0);
    const deliver = provider.Hold();
    const row = at(2);
    await nextTurn();
    interrupt();
    deliver();
    expect(await row).toBeNull();
  }
  expect([loaded(), await list.GetDisplayCount()]).toEqual(['0', 1]);
});

test('a late root count does not replace the new tree, and a failed one stays until the cache is invalidated', async () => {
  const { provider, list } = paged([5]);
  const deliver = provider.Hold();
  const waiting = list.GetDisplayCount();
  const other = new NumberedProvider([2]);
  list.SetDataProvider(other);
  expect(await list.GetDisplayCount()).toBe(2);
  deliver();
  expect([await waiting, await list.GetDisplayCount()]).toEqual([2, 2]);

  other.Answer = () => Promise.Reject('offline');
  other.Notifier.NotifyFullUpdateRequested();
  await expect(list.GetDisplayCount().m_impl).rejects.toBe('offline');
  // The provider answers again, but the list keeps its rejected root load and doesn't ask.
  other.Hold()();
  await expect(list.GetDisplayCount().m_impl).rejects.toBe('offline');
  list.InvalidateCache();
  expect(await list.GetDisplayCount()).toBe(2);
});

test('change notices patch the loaded rows and the counts', async () => {
  const { provider, list, at, expand, readAll, loaded } = paged([3, 1]);
  const { Notifier } = provider;
  await expand(0);
  await readAll();
  const [first, child, second, third] = [await at(0), await at(1), await at(2), await at(3)];
  Notifier.NotifyNodeDeleted(second, null);
  Notifier.NotifyNodeInserted(nodeItem('new'), null, 0);
  Notifier.NotifyNodeUpdated(third, nodeItem('changed'));
  expect(await readAll()).toBe('new 0 0.0 changed');

  Notifier.NotifyNodeDeleted(child, first);
  expect([loaded(), first.hasChildren, first.expanded]).toEqual(['new 0 changed', false, false]);
  // With no parent given, the level alone shows that this isn't a root. Otherwise the root count
  // would drop to 2.
  Notifier.NotifyNodeDeleted(nodeItem('deep and not loaded', { nodeLevel: 3 }), null);
  expect(await list.GetDisplayCount()).toBe(3);

  // The node lost its `expanded` mark with its last child, so the item isn't placed directly. The
  // node is reset but stays open, and `readAll` gets the child from the provider.
  Notifier.NotifyNodeInserted(nodeItem('0.0'), first, 0);
  expect([await readAll(), first.expanded]).toEqual(['new 0 0.0 changed', true]);
});

test('of two expansions of a node at once, only the first reports its rows', async () => {
  const { list, at } = paged([3, 2]);
  const node = await at(0);
  // Without the pending expansion, both calls would resolve with 2.
  expect(await Promise.All([list.Expand(node), list.Expand(node)])).toEqual([2, 0]);
});

test('notices about rows that are not loaded keep the loaded ones at their rows', async () => {
  const { provider, list, at } = paged([100]);
  const [near, far] = [await at(0), await at(90)];
  provider.Notifier.NotifyNodeInserted(nodeItem('new'), null, 50);
  expect([await list.GetDisplayCount(), list.FindDisplayNode(far)]).toEqual([101, 91]);
  // Nothing tells which root went. Row 0 can't have moved, but the row of `far` is no longer
  // certain, so it is forgotten.
  provider.Notifier.NotifyNodeDeleted(null, null);
  expect([await list.GetDisplayCount(), list.FindDisplayNode(near), list.FindDisplayNode(far)]).toEqual([100, 0, -1]);
});

test('the display root stays expanded on a move down, and collapses on a move to its level', async () => {
  const { list, at, readAll } = paged([2, 2, 1]);
  const [first, second] = [await at(0), await at(1)];
  // The -1 here is the row of the display root itself, which stands above its first child at row
  // 0.
  expect([await list.SetDisplayRootNode(first), list.FindDisplayNode(first)]).toEqual([2, -1]);
  await list.SetDisplayRootNode(await at(1));
  expect(await readAll()).toBe('0.1.0');
  expect(labelsOf(list.GetAllLoadedDisplayNodes())).toBe('0 0.0 0.1 0.1.0 1');
  // Only 0.1, the previous display root, collapses; node 0 stays open. Node 1 now has two children
  // that aren't loaded.
  await list.SetDisplayRootNode(second);
  expect(labelsOf(list.GetAllLoadedDisplayNodes())).toBe('0 0.0 0.1 1 ? ?');
});
