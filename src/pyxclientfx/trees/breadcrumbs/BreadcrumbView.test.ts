/*
 * Drives a breadcrumb bar and its detail view with taps and typed text, then checks what is
 * visible. One framework host serves all tests, while the views and the small tree are built anew
 * before each. Tests that navigate go through `tap`, which lets the host settle after each press,
 * and compare the text from `location`. The last three leave the shared bar alone and give a paged
 * detail view a numbered provider of its own.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import type { Host } from '../../../../host/createHost';
import { arrayTree, labelsOf, NumberedProvider, nodeItem } from '../../../../test/data/treeData';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { tapText, visibleTexts } from '../../../../test/visibleTexts';
import { retype } from '../../../../test/widgets/propertyEditors';
import type { View } from '../../views/View';
import type { TreeNodeItem } from '../model/TreeNodeItem';
import { BreadcrumbDetailView } from './BreadcrumbDetailView';
import { BreadcrumbView } from './BreadcrumbView';
import { PageableBreadcrumbDetailView } from './PageableBreadcrumbDetailView';

let host: Host;
let bar: BreadcrumbView;
let detail: BreadcrumbDetailView;
let nodes: Record<string, TreeNodeItem>;

beforeAll(() => {
  host = startFramework();
});

beforeEach(async () => {
  rootView().RemoveAllViews();
  const tree = arrayTree({ Leaf: {}, Alpha: { Pumps: { P1: {} }, Tank: {} }, Beta: { B1: {} } });
  nodes = tree.nodes;
  detail = new BreadcrumbDetailView();
  detail.SetDataProvider(tree.provider);
  // The provider must be set by now, because the bar's constructor already loads the top level for
  // its first drop-down.
  bar = new BreadcrumbView(detail);
  bar.SetBreadcrumbViewForDetail();
  detail.AlignTopToBottom(bar, 300);
  rootView().AddView(bar);
  rootView().AddView(detail);
  await host.settle();
});

/**
 * Button labels stand left of the `>` and detail rows right of it. During a search the buttons are
 * hidden, so the field's text takes their place.
 */
const location = () => `${visibleTexts(host, bar).join(' ')} > ${visibleTexts(host, detail).join(' ')}`;

/**
 * Settles after each target, since the next one may exist only then, such as an entry of a list
 * that the previous tap opened.
 */
async function tap(...targets: (string | View)[]) {
  for (const target of targets) {
    if (typeof target === 'string') tapText(host, target);
    else host.input.tap(target);
    await host.settle();
  }
}

/**
 * Button 0 is the root button and lists the top level, so button 2 lists the third level.
 */
const chevron = (index: number) => bar.m_breadCrumbButtons[index].GetSecondaryButton();
const pick = (button: number, label: string) => tap(chevron(button), label);

test('the drop-downs lead down through nodes with children, and the buttons lead up', async () => {
  await pick(0, 'Alpha');
  await pick(1, 'Pumps');
  // Button 2 belongs to Pumps. Its only child, P1, has no children, so there is nothing to offer
  // and the arrow is hidden.
  expect([location(), chevron(2).IsVisible()]).toEqual(['\\ Alpha Pumps > P1', false]);
  await tap('Alpha');
  expect(location()).toBe('\\ Alpha > Pumps Tank');
  await pick(0, 'Beta');
  expect(location()).toBe('\\ Beta > B1');
  await tap('\\');
  expect(location()).toBe('\\ > Leaf Alpha Beta');
});

test('a narrow bar keeps the last level of a long path in reach', async () => {
  await pick(0, 'Alpha');
  await pick(1, 'Pumps');
  // Of 200, two borders of 2 and the history button's 20 leave 176, so each of the three buttons
  // gets at most 58.
  bar.SetWidth(200);
  await host.settle();
  const last = bar.m_breadCrumbButtons[2];
  expect(last.GetXOffsetFromParent() + last.GetWidth()).toBeLessThanOrEqual(200 - bar.m_historyButton!.GetWidth());
});

test('the history lists each visited node once, the latest first, and leads back to it', async () => {
  await pick(0, 'Alpha');
  await pick(1, 'Pumps');
  await pick(0, 'Beta');
  // Following the path passes through Alpha, but only its last node enters the history, so Alpha
  // stays last.
  await tap(bar.m_historyButton!, 'Pumps');
  expect([location(), labelsOf(bar.GetNodeHistory())]).toEqual(['\\ Alpha Pumps > P1', 'Pumps Beta Alpha']);
  // The new limit trims nothing by itself. Adding a fourth node to the three drops Alpha, the
  // oldest.
  bar.SetNodeHistoryLength(3);
  bar.AddNodeToHistory(nodeItem('New'));
  expect(labelsOf(bar.GetNodeHistory())).toBe('New Pumps Beta');
});

// Each part between separators is matched against one level, and only nodes with children count,
// which rules out Leaf. `\Al\` does reach Pumps level by level, but `\Alpha\Pumps` does not
// contain `\al\`, so it is filtered out. Text without a separator has no part for the first level.
test.each([
  ['\\al', ['\\Alpha']],
  ['\\', ['\\Alpha', '\\Beta']],
  ['\\Alpha\\', ['\\Alpha\\Pumps']],
  ['\\Al\\', []],
  ['\\leaf', []],
  ['Alpha', []],
])('the text %s finds %j', async (text, paths) => {
  expect((await bar.GetChoicesForString(text)).map((choice) => choice.Label)).toEqual(paths);
});

test('a search takes back a separator that leads nowhere, goes to the picked path, and ends with the focus', async () => {
  await tap(bar);
  const field = bar.m_textSearchView!;
  // Beta has no child with children, so no path contains `\be\`. The field drops the last
  // separator and searches again for `\Be`.
  retype(host, field, '\\Be\\');
  await host.settle();
  expect(field.GetText()).toBe('\\Be');
  await tap('\\Beta');
  // The pick moves the detail view, but the field keeps the focus and its text. The tap on B1 then
  // takes the focus away, which brings the buttons back.
  expect(location()).toBe('\\Be > B1');
  await tap('B1');
  expect(location()).toBe('\\ Beta > B1');

  bar.SetAllowTextSearch(false);
  await tap(bar);
  expect(bar.m_textSearchView).toBeNull();
});

test('a path is followed as far as its ids are found', async () => {
  // The descent stops at the id that matches no child of Alpha, so the valid id after it is not
  // tried.
  bar.CreateDetailViewsFromPath({ id: `:${nodes.Alpha.id}:gone:${nodes.Pumps.id}` });
  await host.settle();
  expect(location()).toBe('\\ Alpha > Pumps Tank');
});

test('a paged detail view shows one level, also after a move up to the top', async () => {
  const paged = new PageableBreadcrumbDetailView();
  rootView().AddView(paged);
  paged.SetDataProvider(new NumberedProvider([2, 2, 1]));
  await host.settle();
  const levels: string[] = [];
  // Row -1 holds no item, so the last move goes to the top level.
  for (const row of [0, 1, -1]) {
    await paged.SetDisplayRootNode(paged._GetLoadedItem(row));
    paged.Refresh();
    await host.settle();
    levels.push(visibleTexts(host, paged).join(' '));
  }
  expect(levels).toEqual(['0.0 0.1', '0.1.0', '0 1']);
});

test('a paged detail view that leaves a level before it has loaded shows only the level above', async () => {
  const paged = new PageableBreadcrumbDetailView();
  const provider = new NumberedProvider([2, 2]);
  rootView().AddView(paged);
  paged.SetDataProvider(provider);
  await host.settle();
  const deliver = provider.Hold();
  // Not awaited, because the children are held back and the next move has to overtake this one.
  paged.SetDisplayRootNode(paged._GetLoadedItem(0));
  await paged.SetDisplayRootNode(null);
  deliver();
  await host.settle();
  paged.Refresh();
  await host.settle();
  expect(visibleTexts(host, paged).join(' ')).toBe('0 1');
});

test('a new level is shown from its first row', async () => {
  const detail = new PageableBreadcrumbDetailView();
  detail.SetDimensions(300, 400);
  rootView().AddView(detail);
  detail.SetDataProvider(new NumberedProvider([100, 100]));
  await host.settle();
  // Loads row 60 for the move below, and leaves a scroll offset that would hide `60.0` if the new
  // level kept it.
  detail.ScrollItemIntoView(60);
  await host.settle();
  detail.SetDisplayRootNode(detail._GetLoadedItem(60)).Then(() => detail.Refresh());
  await host.settle();
  expect(visibleTexts(host, detail)).toContain('60.0');
});
