/*
 * Drives a whole toolbar through simulated touch, mouse and keyboard input and checks its strip of
 * buttons, its group panel and its history trays. Tests describe the items as a nested list, which
 * `show` turns into a toolbar on the root view; `tap` then presses buttons and rows by id. Where
 * an effect comes later, `host.settle` is awaited before the check. Items record their ids in
 * `started` when they start, and that list is shared by the tests and emptied after each one.
 */
import { afterEach, describe, expect, test } from 'vitest';
import { frameOf, rootView } from '../../../test/screen';
import { startFramework } from '../../../test/startFramework';
import { ButtonState } from '../core/enums';
import { Promise } from '../core/Promise';
import { shared } from '../core/shared';
import type { View } from '../views/View';
import type { AbstractToolbarButtonControl } from './buttons/AbstractToolbarButtonControl';
import { ToolbarCorner, ToolbarDirection } from './enums';
import type { ToolbarHistoryTray } from './history/ToolbarHistoryTray';
import { createInlineGroup, createRootedProvider, describeItem, ROOT_GROUP_ID } from './items/fixedItems';
import type { SimpleToolbarDataProvider } from './items/SimpleToolbarDataProvider';
import { ToolbarFunctionalItem } from './items/ToolbarFunctionalItem';
import { Toolbar } from './Toolbar';

const host = startFramework({ width: 1000, height: 800 });
const { Horizontal, Vertical } = ToolbarDirection;
let started: string[] = [];
let finishStart: () => void;

afterEach(() => {
  rootView().RemoveAllViews();
  host.resize(1000, 800);
  started = [];
});

/** Its start fails from the second time on if its id says so. */
class Tool extends ToolbarFunctionalItem {
  override _Start(): Promise<boolean> {
    // Looked up before the id is recorded; otherwise the first start would already count as a
    // repetition and fail.
    const fails = this.GetItemId() === 'flaky' && started.includes('flaky');
    started.push(this.GetItemId());
    // `Promise` is the framework's class here, which is why `tap` has to name the global one in
    // its return type. This promise stays pending until a test calls `finishStart`.
    if (this.GetItemId() === 'slow') return new Promise((resolve) => (finishStart = () => resolve(true)));
    return Promise.Resolve(!fails);
  }
}

/** A list is a group, named by its first member. Groups whose name starts with G may be expanded inline. */
type Tree = (string | Tree)[];

function fill(provider: SimpleToolbarDataProvider, parentId: string, tree: Tree): SimpleToolbarDataProvider {
  for (const node of tree) {
    // `['G1', 'x', 'y']` gives the id G1 and the children x and y, while a plain string has no
    // children, which ends the recursion.
    const [id, ...children] = typeof node === 'string' ? [node] : (node as [string, ...Tree]);
    const description = { label: id, icon: 'ok.png' };
    const item = typeof node === 'string' ? describeItem(new Tool(), description) : createInlineGroup(id, description);
    item.SetItemId(id);
    item.collapsible = id.startsWith('G');
    provider.AddChildItem(parentId, item);
    fill(provider, id, children);
  }
  return provider;
}

async function show(tree: Tree, { length = 500, x = 20, y = 100, direction = Horizontal } = {}) {
  const toolbar = new Toolbar(direction);
  if (direction === Horizontal) toolbar.SetDimensions(length, 48);
  else toolbar.SetDimensions(48, length);
  toolbar.LeftTopCorner().Align(rootView().LeftTopCorner(), x, false, y);
  toolbar.SetCollapsible(true);
  rootView().AddView(toolbar);
  toolbar.SetDataProvider(fill(createRootedProvider(), ROOT_GROUP_ID, tree));
  await host.settle();
  return toolbar;
}

const idsOf = (items: readonly { GetItemId(): string }[]) => items.map((item) => item.GetItemId()).join(' ');
const rowsOf = (toolbar: Toolbar) =>
  toolbar.GetGroupPanel()!.m_itemViewGrid.GetViews() as AbstractToolbarButtonControl[];
const trayOf = (toolbar: Toolbar) => toolbar.m_historyTrays[0] as ToolbarHistoryTray;
const trayIds = (toolbar: Toolbar) => idsOf(trayOf(toolbar).m_historyButtons as AbstractToolbarButtonControl[]);
/**
 * 24 is half of a button's 48, so for an expanded tray this is the middle of its first button, not
 * of the whole view.
 */
const centreOf = (view: View) => ({ x: view.GetXPosition() + 24, y: view.GetYPosition() + 24 });

/** Taps a button of the strip, and then rows of the panel. */
async function tap(toolbar: Toolbar, buttonId: string, ...rowIds: string[]): globalThis.Promise<void> {
  host.input.tap(toolbar.LocateToolbarButton(buttonId)!);
  await host.settle();
  for (const id of rowIds) {
    host.input.tap(rowsOf(toolbar).find((row) => row.GetItemId() === id)!);
    await host.settle();
  }
}

describe('the strip', () => {
  const TREE = ['A', ['G1', 'x', 'y'], 'B', ['G2', 'p', 'q', 'r'], 'C'];

  describe.each([Horizontal, Vertical])('in direction %i', (direction) => {
    // A button takes 48 and a gap 1, so all eight need 8 * 48 + 7 = 391. At 300 the last group
    // folds, leaving six buttons in 293; at 250 both groups do, leaving five in 244. At 200, three
    // buttons and one for the overflow take 195. At 60 a single button holds everything, and at
    // 47, less than one button, nothing is folded.
    test.each([
      [391, 'A x y B p q r C', '', 391],
      [300, 'A x y B G2 C', '', 293],
      [250, 'A G1 B G2 C', '', 244],
      [200, 'A G1 B', 'p q r C', 195],
      [100, 'A', 'x y B p q r C', 97],
      [60, 'RootGroup', '', 48],
      [47, 'A x y B p q r C', '', 391],
    ])('a frame of %i shows "%s"', async (length, shown, overflow, stripLength) => {
      const toolbar = await show(TREE, { length, direction });
      expect([idsOf(toolbar.m_strip.m_items), idsOf(toolbar.m_strip.m_overflowGroupItems)]).toEqual([shown, overflow]);
      const [, , width, height] = frameOf(toolbar.GetItemViewContainer());
      expect(direction === Horizontal ? [width, height] : [height, width]).toEqual([stripLength, 48]);
      expect(toolbar.GetFullToolbarSize()).toBe(391);
    });
  });

  test('follows its frame, and the history follows the item to whichever button holds it', async () => {
    const toolbar = await show(TREE, { length: 250 });
    await tap(toolbar, 'G1', 'x');
    // The owner is the index of the button that holds x: G1 at 250, the overflow button at 100,
    // the button for the whole toolbar at 60. Buttons are 49 apart, so index 1 puts the tray at
    // 69.
    for (const [length, owner] of [
      [250, 1],
      [100, 1],
      [60, 0],
    ]) {
      toolbar.SetWidth(length);
      await host.settle();
      expect([trayIds(toolbar), trayOf(toolbar).GetXPosition()]).toEqual(['x', 20 + 49 * owner]);
    }
    // At 400 the full strip of 391 fits, so x has a button of its own and needs no tray. Aligned
    // to the right corner, the last button ends at 20 + 400 = 420.
    toolbar.SetWidth(400);
    toolbar.SetAlignedCorner(ToolbarCorner.RightTop);
    await host.settle();
    expect(toolbar.m_historyTrays).toEqual([]);
    expect(toolbar.LocateToolbarButton('C')!.GetRightPosition()).toBe(420);
  });

  test('skips an item that it already shows, and still folds the right buttons', async () => {
    // Even without the second A, the expanded group would bring the strip to four buttons, or 195,
    // so G1 folds and three buttons take 146 of the 150.
    const toolbar = await show(['A', ['G1', 'A', 'x', 'y'], 'B'], { length: 150 });
    expect(idsOf(toolbar.m_strip.m_items)).toBe('A G1 B');
    expect(host.log.at(-1)?.message).toContain('skip adding view Aitem already included');
  });

  test('a button follows its item, and a disabled one starts nothing', async () => {
    const toolbar = await show(['A']);
    const item = toolbar.m_strip.m_items[0] as Tool;
    item.SetActive(true);
    item.SetEnabled(false);
    await tap(toolbar, 'A');
    const strip = toolbar.LocateToolbarButton('A')!.m_activeStrip;
    expect([started, strip.IsVisible(), strip.GetBackgroundColor()]).toEqual([[], true, 0x00000038]);
  });
});

describe('the group panel', () => {
  const FIVE = ['menu', 'a', 'b', 'c', 'd', 'e'];

  // Above or below a horizontal toolbar the panel is centred on its button. For x = 20 that would
  // be 44 - 176 = -132, so it is moved to stay 10 inside the screen; at the right edge this gives
  // 1000 - 10 - 352 = 638. Opening upwards, its top is 700 - 195 = 505. Beside a vertical toolbar
  // it starts at 20 + 48 = 68, or ends at 900.
  test.each([
    ['keeps off the left edge', { x: 20 }, [10, 148]],
    ['keeps off the right edge', { x: 940 }, [638, 148]],
    ['opens upwards in the lower half', { x: 500, y: 700 }, [348, 505]],
    ['opens to the right of a vertical toolbar', { direction: Vertical }, [68, 58]],
    ['opens to the left, and keeps off the bottom', { direction: Vertical, x: 900, y: 740 }, [548, 595]],
  ])('%s', async (_, place, position) => {
    const toolbar = await show([FIVE], place);
    await tap(toolbar, 'menu');
    expect(frameOf(toolbar.GetGroupPanel()!)).toEqual([...position, 352, 195]);
    // Rows fill one column downwards before the next begins: the fourth of five, d, is at the top
    // of the second column, level with a.
    const [a, , , d] = rowsOf(toolbar).map(frameOf);
    expect([d[0] - a[0], d[1] - a[1]]).toEqual([176, 0]);
  });

  // The toolbar ends at 68, so a width of 430 leaves 362, enough for two columns of 176, while 390
  // leaves 322 and gets one. At a height of 300, six rows of 48 would take 288 even without the
  // title, so two columns are used despite the width. A long label widens the rows, and two
  // columns no longer fit into 430.
  test.each([
    [430, 800, 'f', 2],
    [390, 800, 'f', 1],
    [390, 300, 'f', 2],
    [430, 800, 'a label in a language with long words', 1],
  ])('fits beside the toolbar on a screen of %i x %i with the item "%s"', async (width, height, label, columns) => {
    host.resize(width, height);
    const toolbar = await show([[...FIVE, label]], { direction: Vertical });
    await tap(toolbar, 'menu');
    const panel = toolbar.GetGroupPanel()!;
    expect([panel.GetLeftPosition() >= 0, panel.GetRightPosition() <= width]).toEqual([true, true]);
    const rows = rowsOf(toolbar).map(frameOf);
    expect(new Set(rows.map(([left]) => left)).size).toBe(columns);
    expect(new Set(rows.map(([left, top]) => `${left} ${top}`)).size).toBe(6);
    expect(panel.GetHeight()).toBeGreaterThan((6 / columns) * 48);
  });

  test('steps into a nested group and back, and widens all rows for the longest label', async () => {
    const toolbar = await show([['menu', 'a', ['nested', 'b', 'a label that is much longer than a row']]]);
    const panel = toolbar.GetGroupPanel()!;
    await tap(toolbar, 'menu', 'nested');
    const widths = rowsOf(toolbar).map((row) => row.GetWidth());
    expect(widths[0]).toBeGreaterThan(200);
    expect([widths[1], panel.GetWidth(), panel.m_label.GetText()]).toEqual([widths[0], widths[0] + 16, 'nested']);
    host.input.tap(panel.m_backButton);
    await host.settle();
    expect([idsOf(rowsOf(toolbar)), panel.GetWidth(), panel.m_backButton.IsVisible()]).toEqual([
      'a nested',
      176,
      false,
    ]);
  });

  test('makes room for a long title, also when the title has not moved', async () => {
    const title = 'a title that is much longer than a row';
    const toolbar = await show([[title, 'a']], { x: 500 });
    const panel = toolbar.GetGroupPanel()!;
    await tap(toolbar, title);
    // By now the title is in its place, so the width has to come out right without the title being
    // moved.
    panel.Refresh();
    await host.settle();
    expect(panel.GetWidth()).toBe(panel.m_label.GetWidth() + 2 * 48 + 2 * 8);
  });

  test('takes the focus when a key opens it, and returns the focus to its button', async () => {
    const toolbar = await show(['A', ['menu', ['nested', 'b'], 'a']]);
    const button = toolbar.LocateToolbarButton('menu')!;
    button.SetFocus();
    // The presses open the group, step into the nested one and start b. Each waits first, so that
    // the focus can reach the new first row, as Enter goes to whatever has the focus.
    for (let presses = 0; presses < 3; presses++) {
      await host.settle();
      host.keyboard.press('Enter');
    }
    expect([started, host.keyboard.focused === host.nativeOf(button)]).toEqual([['b'], true]);
  });

  test.each<[string, (toolbar: Toolbar) => unknown]>([
    ['its button is pressed again', (toolbar) => tap(toolbar, 'menu')],
    ['another button is pressed', (toolbar) => tap(toolbar, 'A')],
    ['a row is pressed', (toolbar) => host.input.tap(rowsOf(toolbar)[0])],
    ['the screen changes size', () => host.resize(900, 800)],
    ['the toolbar is hidden', (toolbar) => toolbar.Hide()],
    ['the toolbar is destroyed', (toolbar) => rootView().RemoveView(toolbar)],
  ])('closes and stops listening when %s', async (_, act) => {
    const toolbar = await show(['A', FIVE]);
    // Counted before the panel opens, so that the same count at the end shows that the panel's
    // listeners are gone.
    const listeners = shared.s_context!.m_messageListeners.length;
    const panel = toolbar.GetGroupPanel()!;
    await tap(toolbar, 'menu');
    host.input.tap(panel.m_label);
    expect(panel.IsVisible()).toBe(true);
    await act(toolbar);
    await host.settle();
    expect([toolbar.HasOpenedPanel(), panel.IsVisible() && !panel.__destroyed]).toEqual([false, false]);
    expect(shared.s_context!.m_messageListeners).toHaveLength(listeners);
  });
});

describe('a history tray', () => {
  async function showHistory(place?: Parameters<typeof show>[1], ids = ['c', 'b', 'a']) {
    const toolbar = await show([['menu', ...ids]], place);
    // The newest item comes first, so starting c, b and a in turn gives the history a, b, c.
    for (const id of ids) await tap(toolbar, 'menu', id);
    return toolbar;
  }

  test.each([
    ['down', {}, 0, 1],
    ['up', { y: 700 }, 0, -1],
    ['right', { direction: Vertical }, 1, 0],
    ['left', { direction: Vertical, x: 900 }, -1, 0],
  ])('expands by a drag %s, and starts the item on which the finger lifts', async (_, place, dx, dy) => {
    const toolbar = await showHistory(place);
    const tray = trayOf(toolbar);
    const { x, y } = centreOf(tray.m_historyButtons[0]);
    started = [];
    host.input.down({ x, y });
    // Buttons are 49 apart, so the last step, 96 from the middle of the first button, lands within
    // the third, which is c. Starting c then moves it to the front of the history.
    for (const step of [2, 40, 50, 90, 96]) host.input.move({ x: x + dx * step, y: y + dy * step });
    expect([tray.m_isExpanded, tray.m_calloutView!.IsVisible()]).toEqual([true, true]);
    host.input.up();
    await host.settle();
    expect([started, trayIds(toolbar), tray.m_touchOverlay!.__destroyed]).toEqual([['c'], 'c a b', true]);
  });

  test('expands when it is held, and collapses without starting anything when the finger leaves or is cancelled', async () => {
    const tray = trayOf(await showHistory());
    started = [];
    const leave = () => host.input.up({ x: 300, y: 170 });
    // Both endings run on the same tray, so the first has to leave it ready for a new press.
    // Expanded, three buttons of 49 make 147, and 144 lies in the third, index 2. The point (300,
    // 170) is beside the tray.
    for (const end of [() => host.input.cancel(), leave]) {
      host.input.down(tray.m_historyButtons[0]);
      await host.settle(500);
      expect(tray.GetHeight()).toBe(147);
      expect(tray.GetOverlayButtonIndex(10, 144)).toBe(2);
      end();
      expect([tray.GetHeight(), tray.m_calloutView!.IsVisible(), started]).toEqual([51, false, []]);
    }
  });

  test('stays expanded while the mouse moves from its button into it', async () => {
    const toolbar = await showHistory();
    const tray = trayOf(toolbar);
    const hover = async (x: number, y: number) => {
      host.input.move({ x, y }, 'mouse');
      await host.settle(50);
      return tray.m_isExpanded;
    };
    // (40, 120) is on the toolbar's button and (40, 150) just below it in the tray, which begins
    // at 148, while (300, 150) and (300, 120) are off both.
    expect([await hover(40, 120), await hover(40, 150), await hover(300, 150)]).toEqual([true, true, false]);
    expect([await hover(40, 120), await hover(300, 120)]).toEqual([true, false]);
  });

  test('shows which of its buttons has the mouse or the focus', async () => {
    const tray = trayOf(await showHistory());
    const [first, second] = tray.m_historyButtons as AbstractToolbarButtonControl[];
    first.SetTooltip('First');
    host.input.move(centreOf(first), 'mouse');
    expect([first.GetCurrentState(), tray.m_touchOverlay!.m_tooltip]).toEqual([ButtonState.MouseOver, 'First']);
    host.input.move({ x: 300, y: 300 }, 'mouse');
    // The mouse has left by now, so it is the focus that has to expand the tray.
    second.SetFocus();
    await host.settle();
    expect([first.GetCurrentState(), tray.m_isExpanded]).toEqual([ButtonState.Normal, true]);
  });

  test('ends the press when the item fails to start', async () => {
    const tray = trayOf(await showHistory({}, ['flaky']));
    // Picking flaky in the panel was its first start, which succeeded and put it into the history;
    // this tap is the second, which fails.
    host.input.tap(tray.m_historyButtons[0]);
    await host.settle();
    expect([started.length, tray.m_isPointerDown, tray.m_calloutView!.IsVisible()]).toEqual([2, false, false]);
  });

  test('lies under a panel that was opened before the item started', async () => {
    // Near the bottom of the screen, rows lie beside the group's button.
    const toolbar = await show([['menu', 'slow', 'a', 'b']], { direction: Vertical, y: 700 });
    await tap(toolbar, 'menu', 'slow');
    // The group is opened again while slow is still starting, so the history appears after the
    // panel. A tap where the tray lies must then reach the panel's row a.
    await tap(toolbar, 'menu');
    finishStart();
    await host.settle();
    host.input.tap(centreOf(trayOf(toolbar)));
    await host.settle();
    expect(started).toEqual(['slow', 'a']);
  });

  test('takes no presses while its toolbar is hidden', async () => {
    const toolbar = await showHistory();
    toolbar.Hide();
    // An update while the toolbar is hidden must not bring back the overlay.
    toolbar.UpdateHistory();
    expect(trayOf(toolbar).m_touchOverlay!.IsVisible()).toBe(false);
    toolbar.Show();
    expect(trayOf(toolbar).m_touchOverlay!.IsVisible()).toBe(true);
  });
});
