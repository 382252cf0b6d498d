/*
 * Runs the rule-driven table and property pane against a test host whose engine holds a small
 * model, and compares their visible text and the messages they send. Before each test the views
 * are removed, the content handlers restored, and the model reopened with three cubes selected. A
 * test then changes the selection on the host or taps a text, lets the host settle, and looks at
 * the screen and at `host.sent`. The last groups need no view: they check how fields become
 * columns, cells and categories, and how pages are fitted into the cache.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { buildTestModel, readTestModel } from '../../../../host/engine/model/testModel';
import { serveContent } from '../../../../host/engine/presentation/content/serveContent';
import { instanceKeyOf } from '../../../../host/engine/presentation/instanceKeyOf';
import { BLUE, FLOOR, GREEN, RED } from '../../../../test/features/openViewport';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { tapText, visibleTexts } from '../../../../test/visibleTexts';
import { SelectionMode } from '../../core/enums';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import { TABLE_COLUMN_TYPE } from '../../tables/columns/ColumnDescription';
import type { View } from '../../views/View';
import type { DescriptorJson, FieldJson } from '../contentModel/contentJson';
import { CreateContent, CreateContentDescriptor } from '../contentModel/readContent';
import { PresentationMessages } from '../messages';
import { CategoryFields } from '../pane/CategoryFields';
import { RulesDrivenPropertyPane } from '../rules/RulesDrivenPropertyPane';
import { RulesDrivenTableView } from '../rules/RulesDrivenTableView';
import { describeColumns } from '../table/contentColumns';
import { CreateRowItemFromContentRecord } from '../table/contentRows';
import { PageContainer } from '../table/PageContainer';

const { GetContent, GetContentDescriptor, GetContentSetSize, SaveValueChange } = PresentationMessages;
const CUBES = [RED, GREEN, BLUE];
const host = startFramework();
/**
 * Counts start from the last time `host.sent` was emptied, which `show` does after the first load.
 */
const requests = (type: string) => host.sent.filter((sent) => sent.type === type);
const changesSent = () => requests('Message.PyxClientFx.UISelectionSyncHandler.SelectionChanged').map((s) => s.data);
const subSelection = () => host.presentation.selectedElements(true);
const textOf = (view: View) => visibleTexts(host, view).join(' ');
/**
 * Reduces the table to its element names in row order. The fallback covers an empty table, for
 * which `match` returns null.
 */
const namesIn = (table: RulesDrivenTableView) =>
  textOf(table)
    .match(/Red|Green|Blue|Floor/g)
    ?.join(' ') ?? '';
const fail = () => {
  throw new Error('Out of order');
};

/**
 * Changes the selection on the host's side, as a tool there would. The views have reloaded only
 * after the host has settled.
 */
async function select(elements: number[]): Promise<void> {
  host.viewing.requireScene().selection.change('replace', elements);
  await host.settle();
}

async function tap(text: string): Promise<void> {
  tapText(host, text);
  await host.settle();
}

async function show<T extends View>(view: T, left: number): Promise<T> {
  view.SetLeftPosition(left);
  view.SetDimensions(500, 600);
  rootView().AddView(view);
  await host.settle();
  // Forgets the requests of the first load, so that a test counts only what its own steps cause.
  host.sent.length = 0;
  return view;
}

function showTable(): Promise<RulesDrivenTableView> {
  const table = new RulesDrivenTableView('Properties');
  table.SetProportionalColumnResizing(true);
  return show(table, 0);
}

/**
 * The table covers 0 to 500, so at 510 the pane stands beside it and both can be read and tapped.
 */
const showPane = () => show(new RulesDrivenPropertyPane('Properties'), 510);

/** Opens a model with 300 bolts, and selects them. */
async function selectBolts(): Promise<void> {
  const builder = buildTestModel();
  const bolt = { classId: builder.class('Test', 'Bolt'), model: builder.model('M'), category: builder.category('C') };
  // Elements are numbered by their position in the builder, so the bolts get the numbers from
  // `first` on, and "Bolt 0" is element `first`.
  const first = builder.elements.length;
  const bolts = Array.from({ length: 300 }, (_, index) => first + index);
  for (const element of bolts) builder.add({ ...bolt, label: `Bolt ${element - first}` });
  host.engine.open(await readTestModel(builder));
  await select(bolts);
}

// The order matters. Views go first, so that those of the last test don't react to the reset.
// `serveContent` then replaces handlers that a test made fail or held back, and the cubes can be
// selected only once the model is open.
beforeEach(async () => {
  rootView().RemoveAllViews();
  serveContent(host);
  PyxClientFx.Selection.ClearSelection('Test', true);
  host.engine.open(await readTestModel());
  await select(CUBES);
});

describe('the table', () => {
  it('sorts and filters on the host, until the selection changes', async () => {
    const table = await showTable();
    expect(textOf(table)).toBe('Name Class Weight Blue Cube 103 kg Green Cube 100 kg Red Cube 97 kg');
    await tap('Weight');
    // Sorting by weight gives 97, 100, 103. It cannot change the number of rows, so the size must
    // not be requested again.
    expect([namesIn(table), requests(GetContentSetSize).length]).toEqual(['Red Green Blue', 0]);
    // "10" occurs in 100 and 103 but not in 97, so Red drops out and the order by weight stays.
    table.ApplyFilter('10');
    await host.settle();
    expect(namesIn(table)).toBe('Green Blue');
    await select([FLOOR, RED]);
    // The new selection discards both the sorting and the filter: the rows are in name order
    // again, and Floor appears although it has no "10".
    expect(textOf(table)).toBe('Name Class Floor Slab Red Cube');
    // The one descriptor request belongs to the new selection. Sorting and filtering reuse the
    // descriptor already fetched.
    expect(requests(GetContentDescriptor)).toHaveLength(1);
    host.engine.close();
    await host.settle();
    expect(textOf(table)).toBe('');
  });

  it('sends pressed rows to the sub-selection, and clears it once when its content changes', async () => {
    const table = await showTable();
    await tap('Red');
    await tap('Blue');
    // The second tap adds to the first. No content is requested, because the table must not reload
    // for the sub-selection that it makes itself.
    expect([subSelection(), requests(GetContent)]).toEqual([[RED, BLUE], []]);
    await select([GREEN]);
    expect([subSelection(), table.GetSelectedItemIds()]).toEqual([[], []]);
    // One message for each tap and a single one for the clearing. A second clearing would add a
    // fourth entry.
    expect(changesSent().map(({ ChangeType }) => ChangeType)).toEqual([0, 0, 3]);
    expect(changesSent()[2]).toMatchObject({
      Source: 'TableView_Properties',
      IsSubSelection: true,
      ExtendedData: { RulesetId: 'Properties' },
    });
    expect(() => table.SetSelectionMode(SelectionMode.Single)).toThrow('SelectionMode.Single is not supported.');
  });

  it("leaves another view's new sub-selection alone, and never clears the main selection", async () => {
    const table = await showTable();
    await tap('Red');
    PyxClientFx.Selection.ReplaceSelection('Other', true, [instanceKeyOf(host.engine.requireModel(), GREEN)]);
    await host.settle();
    // The table drops its own mark on Red, but must not answer the foreign change by clearing it,
    // or Green would be lost.
    expect([subSelection(), table.GetSelectedItemIds()]).toEqual([[GREEN], []]);
    table.m_listView.SetSelectedItems([]);
    await host.settle();
    // Emptying the list clears only the sub-selection. The cubes of the main selection stay.
    expect([subSelection(), host.presentation.selectedElements(false)]).toEqual([[], CUBES]);
  });

  it('fetches only the pages in view, and still marks a selected row after its page was dropped', async () => {
    const table = await showTable();
    await selectBolts();
    // Of 300 rows, only the first page of 20 is requested.
    expect(requests(GetContent).map(({ data }) => data.PageOptions)).toEqual([{ PageStart: 0, PageSize: 20 }]);
    await tap('Bolt 2');
    const row = table.GetSelectedItems()[0];
    // Visits enough distant pages to push the first one out of the cache, then returns to row 0,
    // which loads that page afresh with new row objects.
    for (const position of [60, 120, 180, 240, 299, 270, 0]) {
      table.ScrollItemIntoView(position);
      await host.settle();
      expect(visibleTexts(host, table)).toContain(`Bolt ${position}`);
    }
    // The old row object is no longer in any cached page, yet row 2 is still drawn as selected.
    // The mark therefore cannot depend on the identity of the row object.
    expect(table.GetDataProvider()?.FindRowIndex(row)).toBe(-1);
    expect(table._GetRowView(2)?.m_isDrawnSelected).toBe(true);
  });

  it('reports a row that was selected before its page arrived', async () => {
    const table = await showTable();
    await selectBolts();
    await tap('Bolt 2');
    // The page of row 299 is not loaded yet, so its key is unknown at this point. The selection
    // can be reported only when the page has arrived, and it then replaces Bolt 2.
    table.SelectItemAt(299, true);
    await host.settle();
    expect(subSelection().map((element) => host.engine.requireModel().labels[element])).toEqual(['Bolt 299']);
  });

  it('asks again for a page that failed while a later one was on its way', async () => {
    const table = await showTable();
    await selectBolts();
    const provider = table.GetDataProvider()!;
    host.bridge.hold(GetContent);
    // Emptied so that the first request found below is the one for row 100.
    host.sent.length = 0;
    // Both requests stay open while content is held. The empty `Catch` keeps the refusal from
    // surfacing as an unhandled rejection.
    for (const position of [100, 200]) provider.GetRow(position).Catch(() => {});
    await host.settle();
    host.bridge.refuse(requests(GetContent)[0]);
    serveContent(host);
    await host.settle();
    // The failed page must not remain as a cached entry, even though a later page was created
    // after it. Otherwise this call would wait on the failure and never ask again.
    provider.GetRow(100);
    await host.settle();
    expect(provider.GetLoadedRow(100)?.cells?.[0].value).toBe('Bolt 100');
  });

  it('recovers from a failed descriptor at the next reload', async () => {
    const table = await showTable();
    host.onWork(GetContentDescriptor, fail);
    await select([RED]);
    expect(textOf(table)).toBe('');
    serveContent(host);
    // The provider forgets a failed descriptor, so the reload can request it anew without a change
    // of the selection.
    table.ReloadTable();
    await host.settle();
    expect(namesIn(table)).toBe('Red');
  });

  it.each([
    ['saved', () => true, { Value: 'new', DisplayValue: 'new' }],
    ['not changed', () => false, { Value: 'old', DisplayValue: 'Old' }],
    ['refused', undefined, { Value: 'old', DisplayValue: 'Old' }],
  ])('shows the right value after an edit that was %s', async (_, handler, expected) => {
    const table = await showTable();
    if (handler) host.onWork(SaveValueChange, handler);
    const record = { Value: 'old', DisplayValue: 'Old' };
    const edit = (value: string, row = 0) => table.OnPropertyValueChanged(record, { Typename: 'text' }, value, row, 0);
    // An edit shows at once, before the host answers, so the record already holds "new" here. Row
    // 50 is not loaded, so there is no key to send and the edit is turned down.
    expect([edit('first'), edit('new'), edit('unloaded', 50), record.Value]).toEqual([true, true, false, 'new']);
    await host.settle();
    // Both edits were under way together. If they fail, the record must return to "old", not to
    // "first", which the host never accepted.
    expect(record).toEqual(expected);
    // Row 0 is Blue, because the rows start out in name order.
    expect(requests(SaveValueChange)[0].data.InstanceKey.QxInstanceId).toBe(host.engine.requireModel().ids[BLUE]);
  });
});

describe('the pane', () => {
  it('follows the rows that are pressed in a table, and then the next selection', async () => {
    await showTable();
    const pane = await showPane();
    await tap('Red');
    // The pane describes the pressed row alone, not the three cubes of the main selection.
    expect(textOf(pane)).toBe('Element Name: Red Class: Cube Category: Cubes Model: Equipment Design Weight: 97 kg');
    await select([FLOOR]);
    expect(textOf(pane)).toContain('Name: Floor');
    host.viewing.requireScene().selection.change('replace', [BLUE], 'silent');
    await host.settle();
    expect(textOf(pane)).toContain('Name: Blue');
    await select([]);
    expect(textOf(pane)).toBe('');
  });

  it('keeps the new selection when the request for the old one fails late', async () => {
    const pane = await showPane();
    host.bridge.hold(GetContent);
    await select([RED]);
    serveContent(host);
    await select([GREEN]);
    // The request for Red fails only after Green has been loaded. If this emptied the caches, the
    // refresh below would send a third content request.
    host.bridge.refuse(requests(GetContent)[0]);
    await host.settle();
    pane.Refresh();
    await host.settle();
    expect([textOf(pane).includes('Name: Green'), requests(GetContent).length]).toEqual([true, 2]);
  });

  it.each([GetContentDescriptor, GetContent])('asks once for each refresh while %s fails', async (type) => {
    const pane = await showPane();
    host.onWork(type, fail);
    await select([RED]);
    // Exactly one request: a view that reloaded on being told of the failure would ask again and
    // again.
    expect([textOf(pane), requests(type).length]).toEqual(['', 1]);
    serveContent(host);
    pane.Refresh();
    await host.settle();
    expect(textOf(pane)).toContain('Name: Red');
  });
});

it('reloads both views for updates of their rule set, until they are destroyed', async () => {
  await showTable();
  await showPane();
  const requestsAfter = async (FullUpdateRecords: string[]) => {
    // The list is shared, so the cases below run one after another. Running them together would
    // mix their counts.
    host.sent.length = 0;
    host.presentation.sendUpdate({ Content: { FullUpdateRecords } });
    await host.settle();
    return requests(GetContent).length + requests(GetContentDescriptor).length;
  };
  const counts = [];
  for (const ids of [[], ['Other'], ['Properties'], ['*']]) counts.push(await requestsAfter(ids));
  // An update counts if it names the rule set of the views or "*". Each of the two views then
  // sends one request.
  expect(counts).toEqual([0, 0, 2, 2]);
  rootView().RemoveAllViews();
  await select([RED]);
  // No listener may remain on the selection, or removed views would live on and keep requesting
  // content.
  expect([await requestsAfter(['*']), PyxClientFx.Selection.m_listeners]).toEqual([0, []]);
});

describe('fields', () => {
  const field = (Name: string, Priority: number, Type = 'string', category = 1): FieldJson => {
    const Category = { Name: `c${category}`, DisplayLabel: '', Priority: category, Expand: false };
    return { Name, DisplayLabel: Name, Priority, Type, IsReadOnly: true, Category };
  };
  const Descriptor: DescriptorJson = {
    PreferredDisplayType: 'Grid',
    SortingFieldIndex: -1,
    ContentFlags: 2,
    Fields: [field('a', 5, 'point3d'), field('b', 10, 'dateTime'), field('c', 7, 'odd', 3), field('d', 6, 'bool', 2)],
  };
  const Key = { QxClassId: 1, QxInstanceId: 2 };
  const Values = { a: '0', b: [], c: 0, d: true, unknown: 1 };
  const item = { ClassName: '', Key, ImageId: 'QxLiteralImage://x', Values, DisplayValues: {} };
  const content = CreateContent({ Descriptor, ContentSet: [item] });

  it('become columns by priority, and cells if the descriptor knows them', () => {
    const { ICON, DATE, BOOLEAN, TEXT } = TABLE_COLUMN_TYPE;
    const columns = describeColumns(CreateContentDescriptor(Descriptor));
    // Columns run from the highest priority to the lowest: 10, 7, 6, 5, after the image.
    expect(columns.map(({ key }) => key)).toEqual(['Image', 'b', 'c', 'd', 'a']);
    // A type that is not recognised, here "odd", leaves the column type undefined, while a point
    // is shown as text.
    expect(columns.map(({ type }) => type)).toEqual([ICON, DATE, undefined, BOOLEAN, TEXT]);
    const row = CreateRowItemFromContentRecord(content.Descriptor, content.ContentSet[0]);
    // Cells keep the order of the descriptor, unlike the columns, so the two must be matched by
    // key. The value "unknown" has no field and is dropped.
    expect(row.cells?.map(({ key }) => key)).toEqual(['Image', 'a', 'b', 'c', 'd']);
    expect(row.key).toEqual({ QxClassId: '1', QxInstanceId: '2' });
  });

  // Categories come by priority 3, 2, 1, and the fields within one likewise, so b (10) precedes a
  // (5). Without empty values, c with the number 0 and b with an empty array disappear, while the
  // string "0" and true remain.
  it.each([
    [true, ['c', 'd', 'b', 'a']],
    [false, ['d', 'a']],
  ])('are grouped by priority, with empty values shown: %s', (showsEmpty, expected) => {
    const grouping = new CategoryFields(content, showsEmpty);
    const categories = Array.from({ length: grouping.GetCategoryCount() }, (_, index) => grouping.GetCategory(index));
    // No category has more than two fields. Asking for both positions everywhere also checks that
    // a missing one gives nothing.
    const fields = categories.flatMap((category) => [0, 1].flatMap((i) => grouping.GetField(category, i) ?? []));
    expect(fields.map(({ Name }) => Name)).toEqual(expected);
  });
});

// A page holds up to 20 rows, and its end is exclusive. Row 44 before a page at 45 gives 25 to 45.
// Between pages ending at 40 and starting at 50 only 40 to 50 is left, so the page is shorter. No
// page starts below 0. With five pages cached, the one farthest from the requested row is dropped:
// for row 10 that is the page at 100, although the page at 20 is older.
it.each([
  { asked: [45, 44], last: [25, 45] },
  { asked: [20, 60, 50], last: [40, 60] },
  { asked: [20, 50, 45], last: [40, 50] },
  { asked: [5, 2], last: [0, 20] },
  { asked: [0, 20, 40, 60, 80, 100], last: [100, 120], dropped: 0 },
  { asked: [0, 20, 40, 60, 80, 100, 10], last: [0, 20], dropped: 100 },
])('fits a page among the cached ones after requests for the rows $asked', ({ asked, last, dropped = -1 }) => {
  const pages = new PageContainer(20, 5);
  const page = asked.map((row) => pages.CreatePage(row)).at(-1)!;
  expect([page.PageStart, page.PageEnd]).toEqual(last);
  // Lists the requested rows that no cached page covers any more. In the last case row 0 is
  // covered again by the page made for row 10.
  expect(asked.filter((row) => !pages.GetPage(row))).toEqual(dropped < 0 ? [] : [dropped]);
});
