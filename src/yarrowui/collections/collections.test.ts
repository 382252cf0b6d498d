/*
 * Drives real list views, sort buttons and search panels on a simulated 1000 by 600 screen and
 * checks what is visible after taps, typing and scrolling. One host serves all the tests, so the
 * cleanup after each test has to undo whatever it left on the screen and in static fields. Most
 * tests start with show, which fills a list from a local array and runs the host until it is laid
 * out. The sort and search groups wrap it in an open helper of their own that adds the control
 * under test.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { frameOf, rootView } from '../../../test/screen';
import { pretendPlatform, startLibrary } from '../../../test/startLibrary';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { Promise } from '../../pyxclientfx/core/Promise';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { GridListSelectionType, ThumbnailTileMode } from '../core/enums';
import { SortButton } from '../sorting/SortButton';
import { SearchPanel } from './SearchPanel';
import { YarrowUiGridListView } from './YarrowUiGridListView';
import { YarrowUiGridListViewModeButton } from './YarrowUiGridListViewModeButton';

const { Tile, List } = ThumbnailTileMode;
const host = startLibrary({ width: 1000, height: 600 });

interface Item {
  name?: string;
  id?: number;
  owner?: { name: string };
  YarrowUiGridListView?: object;
}

/**
 * The id is the index in the list, so sorting by id ascending gives back the original order.
 */
const named = (...names: string[]): Item[] => names.map((name, id) => ({ name, id }));
/**
 * Counting from 100 keeps the numbers at three digits, so text order and id order agree:
 * numbered(50) runs from Item 100 to Item 149.
 */
const numbered = (count: number) => named(...Array.from({ length: count }, (_, i) => `Item ${100 + i}`));

function show(items: Item[], mode: ThumbnailTileMode = List, pickerId?: string) {
  const list = new YarrowUiGridListView<Item, TextView>(pickerId, mode);
  list.CreateItemView = () => new TextView();
  list.ConfigureItemView = (view, position) => {
    view.SetText(list.GetItem(position)?.name);
    view.RegisterPlatformTargetPressGestureListener();
    view.OnPressGesture = () => list.OnItemPressed(view, position, 0);
  };
  // Supplies the items at once instead of loading them, and as a spy it lets a test count the
  // fetches.
  list.FetchItems = vi.fn(() => {
    list.SetItems(items);
    list.UpdateFilteredItems();
  });
  list.SetSelectionType(GridListSelectionType.SingleSelection);
  list.FitInView(rootView());
  list.ShowItems();
  host.run();
  return list;
}

afterEach(() => {
  rootView().RemoveAllViews();
  // These settings are static and outlive a view, so a later list with the same picker id would
  // otherwise start with them.
  YarrowUiGridListView.LastSettings.clear();
  YarrowUiGridListView.LatinizeLatinSearches = false;
  host.resize(1000, 600);
  vi.restoreAllMocks();
});

describe('the grid list view', () => {
  it("sorts texts and numbers in either order, and leaves the caller's list alone", () => {
    // The ids 10 and 9 tell numeric from text sorting, since '10' comes before '9' as text. The
    // item without an id has to sort as well, and comes first in ascending order.
    const items = [{ name: 'b', id: 10 }, { name: 'c' }, { name: 'A', id: 9 }];
    const list = show(items);
    const sortedBy = (field: string, isDescending: boolean) => {
      list.SetSortByField(field);
      list.SetSortDescending(isDescending);
      list.Refresh();
      return visibleTexts(host).join('');
    };
    // The last case has no sort field, so descending just reverses the given order: b, c, A
    // becomes Acb.
    expect([sortedBy('name', false), sortedBy('name', true), sortedBy('id', false), sortedBy('', true)]).toEqual([
      'Abc',
      'cbA',
      'cAb',
      'Acb',
    ]);
    // With no filter active, filtered is the caller's own array, so sorting has to work on a copy.
    // The name of the first item below confirms that the array kept its order.
    expect(list.m_items?.filtered).toBe(items);
    expect([items[0].name, list.GetItem(3), list.GetItem(-1)]).toEqual(['b', null, null]);
  });

  it('takes no presses on items that are being deleted, unless the deletion fails', async () => {
    const list = new YarrowUiGridListView<Item, ContainerView>(null, List);
    const pressed: number[] = [];
    list.CreateItemView = () => {
      const row = new ContainerView();
      const button = new ContainerView();
      button.RegisterPlatformTargetPressGestureListener();
      button.FitInView(row);
      return row;
    };
    list.ConfigureItemView = (row, position) => {
      const [button] = row.GetViews();
      button.BringToFront();
      // push returns the new length, which is at least 1, so the handler records the position and
      // returns true.
      button.OnPressGesture = () => pressed.push(position) > 0;
    };
    list.SetItems(named('a', 'b'));
    list.FitInView(rootView());
    list.ShowItems(true);
    host.run();
    const pressAll = () => {
      host.run();
      for (const position of [0, 1]) host.input.tap(list.GetItemView(position)!);
      // Empties the record while returning it, so each call reports just its own taps.
      return pressed.splice(0);
    };
    let refuse = () => {};
    const deletion = new Promise((_, reject) => {
      refuse = reject;
    });
    list.Deletions.Add(({ name }) => name === 'a', deletion);
    expect(pressAll()).toEqual([1]);
    // Repeats the check after a refresh, because the block must not be lost when the rows are set
    // up again.
    list.Refresh();
    expect(pressAll()).toEqual([1]);
    refuse();
    // The rejection is handled asynchronously, so the row accepts presses again only after the
    // host has settled.
    await host.settle();
    expect(pressAll()).toEqual([0, 1]);
  });

  it('searches every filter field, prefers prepared texts and skips items without a text', () => {
    // The name contains 'ab', but the prepared text 'other' is searched in its place, so this item
    // must not be found.
    const prepared = { name: 'ab hidden', YarrowUiGridListView: { SearchFormat: { name: 'other' } } };
    const list = show([...named('Cab', 'ABC', 'x'), {}, prepared, { name: 'y', owner: { name: 'Gabi' } }]);
    list.SetFilterByFields(['name', 'owner.name']);
    list.SetSearchText('aB');
    // Cab and ABC match regardless of case, and y matches through its owner Gabi. The item with no
    // name is passed over without an error.
    expect(list.m_items?.filtered?.map(({ name }) => name)).toEqual(['Cab', 'ABC', 'y']);

    list.HaveCustomFilter = () => true;
    list.CustomFilter = (item) => item.name !== 'ABC';
    // Hands the owner.name field to CustomFilterField, which accepts just x. So x now passes, y no
    // longer does although Gabi contains the text, and CustomFilter removes ABC.
    list.FieldHasCustomFilter = (key) => key === 'YarrowUiGridListView.SearchFormat.owner.name';
    list.CustomFilterField = (item) => item.name === 'x';
    list.UpdateFilteredItems();
    expect(visibleTexts(host)).toEqual(['Cab', 'x']);
  });

  it('ignores diacritical marks on request, but only for a search text without them', () => {
    YarrowUiGridListView.LatinizeLatinSearches = true;
    const list = show(named('Łódź', 'Lodz'));
    // Plain letters match both names here, whereas the marked letters of the second search match
    // just the name that has them.
    list.SetSearchText('lodz');
    expect(visibleTexts(host)).toHaveLength(2);
    list.SetSearchText('łó');
    expect(visibleTexts(host)).toEqual(['Łódź']);
  });

  it('shows the empty texts in place of the items, and the items again afterwards', () => {
    const list = show(named('a'));
    list.SetEmptySearchTitle('No match');
    list.SetEmptySearchDescription('Try again');
    list.SetSearchText('z');
    expect(visibleTexts(host)).toEqual(['No match', 'Try again']);
    list.SetEmptySearchDescription('');
    list.SetSearchText('zz');
    expect(visibleTexts(host)).toEqual(['No match']);
    list.SetSearchText('');
    expect(visibleTexts(host)).toEqual(['a']);
  });

  // The expected sizes fit columns at least 100 wide with gaps of 10. A width of 210 holds two
  // columns, as 100 + 10 + 100, while 209 holds one that takes it all. At 990 there are nine: (990
  // - 80) / 9 is 101 after rounding down. Rows are three quarters of the column width, so 209
  // gives 156.
  it.each([
    [990, 101, 75],
    [50, 100, 75],
    [209, 209, 156],
    [210, 100, 75],
  ])('fills a width of %i with columns of %i and rows of %i', (width, columnWidth, rowHeight) => {
    const list = show(named('a'), Tile);
    list.SetMinimumHorizontalSpacing(10);
    host.resize(width, 600);
    host.run();
    expect(frameOf(list.GetItemView(0)!).slice(2)).toEqual([columnWidth, rowHeight]);
  });

  it('switches the mode by its button without fetching, and empties the hidden item view', () => {
    const list = show(named('a', 'b'));
    const button = rootView().AddView(new YarrowUiGridListViewModeButton(list))!;
    host.input.tap(button);
    // The tooltip names the mode that the next press leads to, so in tile mode it reads List View.
    expect([list.GetMode(), button.m_tooltip, visibleTexts(host)]).toEqual([Tile, 'List View', ['a', 'b']]);
    expect(list.m_listView?.GetItemCount()).toBe(0);
    // The single call comes from show, so the switch reused the items already there.
    expect(list.FetchItems).toHaveBeenCalledOnce();
  });

  it('leaves its mode, sort field and scroll offset, but not its search, to the next view with its id', () => {
    const first = show(numbered(50), List, 'views');
    first.SetSortByField('id');
    first.SetSearchText('item');
    first.ScrollToVerticalOffset(600);
    host.run();
    rootView().RemoveView(first);
    // A fetch on a view that is already removed must not disturb what it left for its successor.
    first.FetchItems();

    // Asks for Tile, but the remembered List mode wins over the constructor argument.
    const next = show(numbered(50), Tile, 'views');
    expect([next.GetMode(), next.GetSortByField(), next.GetSearchText()]).toEqual([List, 'id', '']);
    // Starting at Item 105 instead of Item 100 shows that the scroll offset was taken over.
    expect(visibleTexts(host)[0]).toBe('Item 105');
    // The offset is used up once it has been applied, so it does not carry over to a further view.
    expect(next.GetLastSetting('scrollOffset', 1)).toBeNull();
  });
});

describe('the sort button', () => {
  // Adds a sort button at the given place and taps it, so it is returned with its popup already
  // open. The labels and field names are matched by position: Number sorts by id.
  function open(list: YarrowUiGridListView<Item, TextView>, left = 0, top = 0) {
    const button = new SortButton(list, null, ['Name', 'Number'], ['name', 'id']);
    button.AlignLeftToLeft(rootView(), left);
    button.AlignTopToTop(rootView(), top);
    host.input.tap(rootView().AddView(button)!);
    host.run();
    return button;
  }

  it('sorts from the top of the list, by pointer or keyboard, until the grey screen is pressed', () => {
    const list = show(numbered(50));
    list.SetSortByField('id');
    // Scrolls away first, so that seeing the first item after a sort proves the list went back to
    // its top.
    list.ScrollToVerticalOffset(600);
    const button = open(list);
    tapText(host, 'Descending');
    expect(visibleTexts(host, list)[0]).toBe('Item 149');

    // Focus is needed for Enter to act on this row, the first of the options, which restores
    // ascending order.
    button.optionsView?.m_optionsListView.GetItemView(0, 0)?.m_views.at(-1)?.SetFocus();
    host.keyboard.press('Enter');
    expect(visibleTexts(host, list)[0]).toBe('Item 100');
    host.input.tap({ x: 900, y: 500 });
    expect(visibleTexts(host)).not.toContain('Sort By');
  });

  it('closes on the Windows desktop for a click outside the popup, but not inside it or after a scroll', () => {
    pretendPlatform('Wpf');
    const screen = open(show([])).m_sortOptionsScreen!;
    tapText(host, 'Number');
    // Dragging outside the popup counts as a scroll and leaves it open, while a plain click at the
    // same point closes it.
    host.input.drag({ x: 900, y: 300 }, 0, 40);
    expect(screen.IsVisible()).toBe(true);
    host.input.click({ x: 900, y: 300 });
    expect(screen.IsVisible()).toBe(false);
  });

  it('does not bring back a row count that a search has changed meanwhile', () => {
    const list = show(numbered(50));
    // Picks the option without running the host, so work left over from the sort is still pending
    // when the search cuts the rows to one.
    open(list).optionsView?._OnItemSelect(1, 0);
    list.SetSearchText('149');
    host.run();
    expect(list.m_listView?.GetItemCount()).toBe(1);
  });

  // The frames fit a button 48 wide and high that the popup overlaps by 1. Below, the top is 10 +
  // 48 - 1 = 57. Near the bottom right corner, the popup ends at 243 + 258 = 501, and its right
  // edge at 708 + 240 = 948 meets the button's, 900 + 48.
  it.each([
    ['below, from its left edge', 10, 10, [10, 57, 240, 258]],
    ['above, to its right edge', 900, 500, [708, 243, 240, 258]],
  ])('opens %s, and takes its popup along when it is destroyed', (_place, left, top, frame) => {
    const list = show([]);
    const button = open(list, left, top);
    expect(frameOf(button.optionsView!)).toEqual(frame);
    rootView().RemoveView(button);
    expect(rootView().GetViews()).toEqual([list]);
  });
});

describe('the search panel', () => {
  function open(items: Item[]) {
    const list = show(items);
    const picked: unknown[] = [];
    // Records the name of a picked item in place of the normal selection, so a test can tell both
    // which item was pressed and that none was.
    list.SelectItem = (_view, position) => picked.push(list.GetItem(position)?.name);
    // The panel gets a parent of its own, so that a test can destroy it by removing that parent.
    const holder = rootView().AddView(new ContainerView())!;
    const panel = holder.AddView(new SearchPanel(list, rootView(), 'id'))!;
    const type = (text: string) => {
      host.type(panel.m_searchBox!.m_box, text);
      // The search starts a moment after typing, so the clock has to move on before the results
      // can be checked.
      host.advance(250);
    };
    return { list, picked, holder, panel, type };
  }

  it('hides all items until a text is typed, and finds the same text again after clearing', () => {
    const { list, panel, type } = open(named('Pump', 'Valve'));
    expect(visibleTexts(host, list)).toEqual(['Enter search value']);
    type('x');
    expect(visibleTexts(host, list)).toEqual(['No results found']);
    // The second round types the same text again after clearing, which must search anew and not be
    // taken for an unchanged text.
    for (let round = 0; round < 2; round++) {
      host.input.tap(panel.m_searchBox!.m_icon);
      expect(visibleTexts(host, list)).toEqual(['Enter search value']);
      type('val');
      expect(visibleTexts(host, list)).toEqual(['Valve']);
    }
  });

  it('presses the picked item in the full list, also in descending order and far down', () => {
    const { list, picked, panel, type } = open(numbered(50));
    list.SetSortDescending(true);
    // Ten items match, 110 to 119. In descending order Item 118 is at position 1 of the results
    // but at position 31 of the full list, so the position has to be worked out again once the
    // search is lifted.
    type('11');
    tapText(host, 'Item 118');
    expect([picked, panel.__destroyed, list.GetSearchText()]).toEqual([['Item 118'], true, '']);
    expect(visibleTexts(host)).toContain('Item 118');
  });

  it.each(['back button', 'destruction'])('gives the list back on %s without pressing anything', (way) => {
    const { list, picked, holder, panel } = open(named('Pump', 'Valve'));
    if (way === 'destruction') rootView().RemoveView(holder);
    else host.input.tap(panel.m_backButton!);
    // The list must have its rows and the whole screen area back, with nothing picked along the
    // way. The tap that follows shows that its rows still respond.
    expect([visibleTexts(host), picked, frameOf(list)]).toEqual([['Pump', 'Valve'], [], [0, 0, 1000, 600]]);
    tapText(host, 'Valve');
    expect(picked).toEqual(['Valve']);
  });
});
