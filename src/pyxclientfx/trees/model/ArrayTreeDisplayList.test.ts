/*
 * Exercises the array-based display list against an in-memory tree, comparing the visible rows as
 * one string of labels. Tests change the tree through the provider, whose notices reach the list,
 * or call the list directly. Several deliberately leave a promise pending, so the order of calls
 * before each `await` is part of what they check.
 */
import { beforeAll, expect, test } from 'vitest';
import { arrayTree, labelsOf, NumberedProvider, nodeItem } from '../../../../test/data/treeData';
import { startViews } from '../../../../test/startViews';
import { Promise } from '../../core/Promise';
import { ArrayTreeDisplayList } from './ArrayTreeDisplayList';

// `void` discards the result, since vitest would await a returned promise and run a returned
// function as teardown.
beforeAll(() => void startViews());

/**
 * Awaiting the count loads the top rows first; without rows, an expansion would only mark its
 * node. `rows` is a function because the list replaces its array.
 */
async function loadedList() {
  const { provider, nodes } = arrayTree({ A: { a1: { x: { deep: {} } }, a2: {} }, B: { b1: {} } });
  const list = new ArrayTreeDisplayList(provider);
  await list.GetDisplayCount();
  return { provider, nodes, list, rows: () => labelsOf(list.GetVisibleLoadedDisplayNodes()) };
}

test('expanding restores the deeper levels before it settles, unless the collapse cleared them', async () => {
  const { list, nodes, rows } = await loadedList();
  await list.ExpandAncestors(nodes.deep);
  expect(rows()).toBe('A a1 x deep a2 B');
  expect(await list.Expand(nodes.A)).toBe(0);

  // Collapsing counts every removed row (a1, x, deep, a2), while expanding counts direct children
  // only (a1, a2).
  expect(await list.Collapse(nodes.A, false)).toBe(4);
  expect(await list.Expand(nodes.A)).toBe(2);
  expect(rows()).toBe('A a1 x deep a2 B');

  await list.Collapse(nodes.A, true);
  await list.Expand(nodes.A);
  expect(rows()).toBe('A a1 a2 B');
  list.CollapseAllNodes();
  expect([rows(), nodes.A.expanded]).toEqual(['A B', false]);
});

// The collapse discards the first expansion of B, so its answer inserts nothing and b1 appears
// once, from the second. a1 has no row while A is collapsed, so it is only marked.
test('children that arrive after a collapse, or for a hidden node, get no rows', async () => {
  const { list, nodes, rows } = await loadedList();
  const overtaken = list.Expand(nodes.B);
  list.Collapse(nodes.B);
  await Promise.All([overtaken, list.Expand(nodes.B), list.Expand(nodes.a1)]);
  expect(rows()).toBe('A B b1');
  expect(await list.Collapse(nodes.a1)).toBe(0);
  expect(rows()).toBe('A B b1');
});

test('a child that is deleted while its parent expands gets no row', async () => {
  const { provider, list, nodes, rows } = await loadedList();
  const expansion = list.Expand(nodes.A);
  provider.RemoveChildNode(nodes.A, nodes.a2);
  expect([await expansion, rows()]).toEqual([1, 'A a1 B']);
});

// Position 1 under A passes a1, skips the deeper x and stops at a2, so `between` lands at row 3.
// That search compares levels, hence the explicit `nodeLevel`.
test('the rows follow insertions and deletions at once', async () => {
  const { provider, list, nodes, rows } = await loadedList();
  await list.ExpandAncestors(nodes.x);
  provider.AddChildNode(nodes.A, nodeItem('a3'));
  provider.AddChildNode(nodes.B, nodeItem('hidden'));
  provider.AddRootNode(nodeItem('C'));
  list._OnTreeNodeInserted(nodes.A, nodeItem('between', { nodeLevel: 2 }), 1);
  expect(rows()).toBe('A a1 x between a2 a3 B C');

  provider.RemoveChildNode(nodes.A, nodes.a1);
  provider.RemoveRootNode(nodes.a2);
  expect(rows()).toBe('A between a2 a3 B C');
  provider.RemoveChildNode(nodes.a1, nodes.x);
  expect(nodes.a1.hasChildren).toBe(false);

  // The count must be awaited before `rows()`, which is empty while no rows are loaded.
  provider.Empty();
  provider.AddRootNode(nodeItem('new'));
  expect([await list.GetDisplayCount(), rows()]).toEqual([1, 'new']);
});

// The held request finds its provider replaced and reads the current rows instead, so it resolves
// with 1.
test('the last load of a provider wins, and a late answer of an earlier provider is dropped', async () => {
  const slow = new NumberedProvider([5]);
  const deliver = slow.Hold();
  const list = new ArrayTreeDisplayList(slow);
  const waiting = list.GetDisplayCount();
  const { provider } = arrayTree({});
  list.SetDataProvider(provider);
  list.GetDisplayCount();
  provider.AddRootNode(nodeItem('A'));
  await list.GetDisplayCount();
  deliver();
  expect([await waiting, labelsOf(list.GetAllLoadedDisplayNodes())]).toEqual([1, 'A']);
});

// C gets no row because the top rows are at level 2. b1 has no children, so choosing it resolves
// with 0 and leaves the rows alone.
test('a display root shows only its children, and keeps them when all nodes collapse', async () => {
  const { provider, list, nodes, rows } = await loadedList();
  nodes.a1.expanded = true;
  expect([await list.SetDisplayRootNode(nodes.A), rows()]).toEqual([2, 'a1 x a2']);
  provider.AddChildNode(nodes.A, nodeItem('a3'));
  provider.AddRootNode(nodeItem('C'));
  list.CollapseAllNodes();
  expect([await list.SetDisplayRootNode(nodes.b1), rows()]).toEqual([0, 'a1 a2 a3']);

  // With child expansion off, loading the top level clears B's mark instead of showing b1.
  nodes.B.expanded = true;
  list.SetExpandChildren(false);
  await list.SetDisplayRootNode(null);
  expect([rows(), nodes.B.expanded]).toEqual(['A B C', false]);
});
