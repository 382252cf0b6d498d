/*
 * Drives the paged list against one shared host whose store holds twelve results in two reports,
 * and checks what the list displays, which statements it sends and which positions it reports as
 * selected. Each test builds its own list in an emptied root view, makes a change, lets the host
 * settle and then compares. The host and its log of sent messages carry over from test to test, so
 * the order matters for the last test, which holds back replies.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { readTestModel } from '../../../../host/engine/model/testModel';
import { addReport } from '../../../../test/data/clashResults';
import { GREEN, RED } from '../../../../test/features/openViewport';
import { rootView } from '../../../../test/screen';
import { startClashes } from '../../../../test/startClashes';
import { tapText, visibleTexts } from '../../../../test/visibleTexts';
import { Promise } from '../../../pyxclientfx/core/Promise';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { RESULTS_STATEMENT } from '../rows/resultQueries';
import type { PagedColumn } from './PagedRowView';
import { QxSqlPageableContainer } from './QxSqlPageableContainer';

const host = await startClashes();
host.engine.open(await readTestModel(), { srcPath: '/paged.kelvra', isSample: false });
/**
 * Creates one result per character, so the joined texts of a list show both which rows are listed
 * and their order. With both reports listed by id, "a" is at position 0, "h" at 7, "i" at 8 and
 * the quote at 11.
 */
const named = (names: string) => [...names].map((Name) => ({ Name, pair: [RED, GREEN] as [number, number] }));
const firstReport = await addReport(host, { Name: 'One' }, named('abcdefgh'));
const secondReport = await addReport(host, { Name: 'Two' }, named("ijk'"));

const NAME_COLUMN = { name: 'Result.Name', label: '', type: 'string' };
const statements = () => host.bridge.sent.filter(({ type }) => type === 'ClashDetection.Message.ExecuteQxSql');

function createList({ columns = [NAME_COLUMN] as PagedColumn[], height = 700, multiSelect = false, width = 300 } = {}) {
  const query = { ...RESULTS_STATEMENT, select: 'SELECT Result.Name' };
  const format = { columns, extractColumnValues: (row: unknown[]) => Promise.Resolve(row) };
  // Twelve rows make pages of 5, 5 and 2, of which the cache holds two at a time.
  const list = new QxSqlPageableContainer(rootView(), query, format, { pageSize: 5, cacheSizeInPages: 2 }, multiSelect);
  list.SetDimensions(width, height);
  rootView().AddView(list);
  return list;
}

/**
 * The imported Promise hides the built-in one, which an async function has to name as its return
 * type.
 */
async function shown(list: QxSqlPageableContainer): globalThis.Promise<string> {
  await host.settle();
  return visibleTexts(host, list).join('');
}

async function loadedList(options?: Parameters<typeof createList>[0]) {
  const list = createList(options);
  list.Reload();
  await host.settle();
  // Empties the log in place, so that a test counts only the statements sent after the first load.
  host.bridge.sent.length = 0;
  return list;
}

beforeEach(() => rootView().RemoveAllViews());

// An empty report list lifts the restriction, while a list holding only null matches nothing.
// Sorting by job name descending puts "Two" before "One", and the id breaks ties, so each report
// keeps its ascending order. The bindings are set before the property is selected, because
// selecting runs the statement that needs them.
test.each<[string, (list: QxSqlPageableContainer) => unknown, string]>([
  ['one report', (list) => list.SetupReportIdFilter([secondReport]), "ijk'"],
  ['reports and a job never run', (list) => list.SetupReportIdFilter([null, `${firstReport}`]), 'abcdefgh'],
  ['only jobs never run', (list) => list.SetupReportIdFilter([null]), ''],
  ['no report chosen', (list) => list.SetupReportIdFilter([]), "abcdefghijk'"],
  ['a search with a quote', (list) => list.SetFilter("'"), "'"],
  ['an exact search, which has no wildcards', (list) => list.SetFilter('%', true), ''],
  [
    'a search in two reports',
    (list) => [list.SetupReportIdFilter([firstReport, secondReport]), list.SetFilter('J')],
    'j',
  ],
  [
    'a direction set before the field',
    (list) => [list.SetSortDescending(true), list.SetSortByField('Job.Name')],
    "ijk'abcdefgh",
  ],
  ['a property', (list) => [list.SetBindings([{ name: 'n', value: 'c' }]), list.Select('Result.Name', 'n')], 'c'],
])('lists the rows of %s', async (_, change, expected) => {
  const list = createList();
  change(list);
  expect(await shown(list)).toBe(expected);
});

test('loads each page once, binds only the ids that it has, and drops the oldest page', async () => {
  const list = await loadedList({ height: 100 });
  // Positions 7 and 8 are both on page 1 and share one statement with five ids. Position 11 is on
  // page 2, which has only two ids left to bind. Page 0, loaded for the visible rows, is then the
  // oldest and is dropped.
  const rows = Promise.All([7, 8, 11].map((position) => list.RequestItemAtIndex(position)));
  await host.settle();
  expect(await rows).toEqual([['h'], ['i'], ["'"]]);
  expect(statements().map(({ data }) => data.bindings.length)).toEqual([5, 2]);
  expect(list.cachedPages.map(({ index }) => index)).toEqual([1, 2]);
  expect([0, 2].map((index) => list.GetPageFromCache(index)?.index)).toEqual([undefined, 2]);
});

test('a failed page answers with no row, and is loaded again by the next request', async () => {
  const list = await loadedList({ height: 100 });
  const { itemQuery } = list;
  // The ids are already loaded, so only the statement for page 1 fails.
  list.itemQuery = 'broken';
  const failed = list.RequestItemAtIndex(7);
  expect(await shown(list)).toBe('No items found');
  expect(await failed).toBeUndefined();
  list.itemQuery = itemQuery;
  const retried = list.RequestItemAtIndex(7);
  // A page that loads brings the list view back in place of the empty view.
  expect(await shown(list)).toBe('ab');
  expect(await retried).toEqual(['h']);
  expect(list.m_loadingView.IsVisible()).toBe(false);
});

test('keeps the selection by id across reloads, and reports when it is gone', async () => {
  const list = await loadedList();
  const hook = vi.spyOn(list, 'OnItemSelected');
  tapText(host, 'j');
  list.SetupReportIdFilter([secondReport]);
  await host.settle();
  expect(list.listView.GetItemView(1)?.GetBackgroundColor()).toBe(ColorScheme.Current.TableRowSelectedBackgroundColor);
  list.SetFilter('nothing');
  await host.settle();
  list.SetFilter('still nothing');
  await host.settle();
  // The press reports position 9, and the reload finds the same id at position 1. The first search
  // without rows reports the loss; the second has neither rows nor a remembered id, so it reports
  // nothing.
  expect(hook.mock.calls).toEqual([[[9]], [[1]], [[]]]);
});

test('a row can be pressed again after the selection was moved by code', async () => {
  const list = await loadedList();
  tapText(host, 'b');
  // The list view ignores a press on the row it considers selected, so this move has to reach it
  // as well, or the second press on "b" would be lost.
  list.SelectByIndex(2);
  tapText(host, 'b');
  expect(list.GetSelectedIndices()).toEqual([1]);
});

test('a press selects the record that its row shows, also while a reload in another order brings the rows', async () => {
  const list = await loadedList();
  const idOfB = list.GetQxInstanceIdByIndex(1);
  // These requests never settle, so the rows keep their old texts although the ids are already in
  // the new order. Position 1 now belongs to "j", which is why the test compares ids instead of
  // positions.
  const rows = vi.spyOn(list, 'RequestItemAtIndex').mockReturnValue(new Promise(() => {}));
  list.SetSortDescending(true);
  list.SetSortByField('Result.Name');
  await host.settle();
  tapText(host, 'b');
  expect(list.GetSelectedIndices().map((position) => list.GetQxInstanceIdByIndex(position))).toEqual([idOfB]);
  rows.mockRestore();
});

test('with multiple selection, toggling removes a row and selecting never does', async () => {
  const list = await loadedList({ multiSelect: true });
  // The repeated 3 adds nothing, which leaves 3, 1. Toggling 5 adds it and toggling 1 removes it,
  // giving 3, 5. The first id then appends 0, and the unlisted id changes nothing.
  for (const position of [3, 1, 3]) list.SelectByIndex(position);
  for (const position of [5, 1]) list.ToggleSelectionAtIndex(position);
  list.SelectByQxInstanceId(`${list.GetQxInstanceIdByIndex(0)}`);
  list.SelectByQxInstanceId(99_999);
  expect(list.GetSelectedIndices()).toEqual([3, 5, 0]);
});

test.each([
  [300, [{ widthOffset: 20 }, { widthOffset: -50, widthMin: 80 }, {}], [120, 80, 100], 300],
  [400, Array(4).fill({ widthMin: 150 }), [150, 150, 150, 150], 600],
])('columns share a width of %i, or make the list wider', async (width, layouts, widths, total) => {
  const list = await loadedList({ width, columns: layouts.map((layout) => ({ label: '', ...layout })) });
  for (const row of [list.headerView, ...list.allItemViews]) {
    expect(row.columns.map((cell) => cell.GetWidth())).toEqual(widths);
  }
  expect(list.listContainerView.GetWidth()).toBe(total);
});

test('on hosts that select by the press gesture, a press on a cell selects its row', async () => {
  const list = createList();
  const isAndroid = vi.spyOn(uiContext(), 'IsAndroidPlatform').mockReturnValue(false);
  list.Reload();
  await host.settle();
  isAndroid.mockRestore();
  // Hits the cell and not the row, since a press gesture goes only to the view that was hit.
  host.input.tap(host.nativeOf(list.allItemViews.find(({ position }) => position === 2)!.columns[0]));
  await host.settle();
  expect(list.GetSelectedIndices()).toEqual([2]);
});

// This test comes last, because the host answers no statement after it.
test('a reload that was overtaken changes nothing, and the loading view waits for both', async () => {
  const list = createList();
  host.bridge.hold('ClashDetection.Message.ExecuteQxSql');
  list.SetFilter('old');
  list.SetFilter('new');
  const [older, newer] = statements().slice(-2);
  host.bridge.reply(newer, { rows: [] });
  await host.settle();
  // The newer reply has been handled, but the older statement is still open and keeps the loading
  // view up.
  expect(list.m_loadingView.IsVisible()).toBe(true);
  host.bridge.reply(older, { rows: [[1]] });
  await host.settle();
  // The older reply carries one id, so a count of 1 would mean that it had replaced the newer
  // result.
  expect([list.GetItemCount(), list.m_loadingView.IsVisible()]).toEqual([0, false]);
});
