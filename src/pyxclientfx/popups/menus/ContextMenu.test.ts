/*
 * Checks the size, position, rows, arrows and dismissal of context menus on a simulated screen.
 * Most tests call `open`, which builds a menu, shows it at the point (100, 200) and runs the app
 * so that frames can be read. Picks are recorded by the shared `picked` mock, which is replaced
 * before each test together with the contents of the root view. The app itself is shared by all
 * tests, so a test that resizes it has to restore the size.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { frameOf, rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { PresentForContextPosition } from '../../core/enums';
import { allViews } from '../../core/shared';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { View } from '../../views/View';
import { ContextMenu, type ContextMenuItem } from './ContextMenu';
import { MenuMark } from './MenuMark';

const app = startWidgets();
const { Left, Top, Right, Bottom, BottomRight } = PresentForContextPosition;
/**
 * Expected sizes are computed from the layout scheme, so most of them follow a change of the
 * scheme.
 */
const { ContextMenuItemHeight, ContextMenuSeparatorHeight, ContextMenuIconSize, SmallMargin } = LayoutScheme.Current;
/**
 * The separator takes index 1, so the disabled row has index 2.
 */
const ITEMS: ContextMenuItem[] = [{ Title: 'Isolate' }, { Separator: true }, { Title: 'Delete', Enabled: false }];

let picked: ReturnType<typeof vi.fn<(index: number) => void>>;

beforeEach(() => {
  rootView().RemoveAllViews();
  picked = vi.fn();
});

/**
 * The order matters: `prepare` runs after the default pick function is set, so that it can replace
 * it, and before `ShowAt`, so that settings such as the arrow take effect on opening.
 */
function open(items = ITEMS, prepare = (_menu: ContextMenu) => {}, position: PresentForContextPosition = Top) {
  const menu = new ContextMenu(items);
  menu.SetChoicePickedFunction(picked);
  prepare(menu);
  menu.ShowAt(100, 200, position);
  app.run();
  return menu;
}

const rowOf = (menu: ContextMenu, index: number) => menu.GetMenuContext()!.GetButton(index)!;
/**
 * Gives undefined for a row without an icon, which the tests compare directly.
 */
const iconOf = (menu: ContextMenu, index: number) => rowOf(menu, index).GetIconView()?.GetPathObject()?.GetPath();

test('a menu is as large as its rows, and opens with its corner on the point', () => {
  const menu = open();
  const height = 2 * ContextMenuItemHeight + ContextMenuSeparatorHeight;
  const width = menu.GetMaxButtonWidth();
  // The menu is 2 larger than its rows each way, 1 for each side. The rows therefore start at
  // (101, 201).
  expect(frameOf(menu)).toEqual([100, 200, width + 2, height + 2]);
  expect(frameOf(rowOf(menu, 2))).toEqual([101, 201 + height - ContextMenuItemHeight, width, ContextMenuItemHeight]);
  const line = rowOf(menu, 1).GetViews()[0];
  // The line is 1 high and centered in the separator: a separator height of 9 would put it 4 below
  // the separator's top. It is inset by 8 on both sides, hence 101 + 8 = 109 and a width reduced
  // by 16.
  const lineTop = 201 + ContextMenuItemHeight + (ContextMenuSeparatorHeight - 1) / 2;
  expect(frameOf(line)).toEqual([109, lineTop, width - 16, 1]);
});

test('icons and marks widen the rows; only toggles are drawn', () => {
  // The same title without a mark gives the width to compare with, so the difference comes from
  // the icon column alone.
  const { m_maxButtonWidth: bare } = open([{ Title: 'Grid' }]);
  const menu = open([
    { Title: 'Grid', MenuMark: MenuMark.ToggleIn },
    { Title: 'Grid', MenuMark: MenuMark.ToggleOut },
    { Title: 'Grid', MenuMark: MenuMark.RadioIn },
    { Title: 'Grid', MenuMark: MenuMark.ToggleIn, Icon: new PlatformResourcePath('info.png') },
    { Title: 'Grid', MenuMark: MenuMark.None },
  ]);
  expect(menu.GetMaxButtonWidth()).toBe(bare + ContextMenuIconSize + SmallMargin);
  // A radio mark has no image, and an explicit icon takes precedence over the image of the toggle
  // mark.
  expect([0, 1, 2, 3, 4].map((index) => iconOf(menu, index))).toEqual([
    'pyxclientfx__checkbox_on.png',
    'pyxclientfx__checkbox_off.png',
    undefined,
    'pyxclientfx__info.png',
    undefined,
  ]);
  // Subtracting 101 makes the positions relative to the row. The radio row is indented like a
  // toggle row although it draws nothing, while the row with `MenuMark.None` keeps the small
  // margin.
  const titleLefts = [0, 2, 4].map((index) => rowOf(menu, index).GetLabelView()!.GetLeftPosition() - 101);
  expect(titleLefts).toEqual([36, 36, SmallMargin]);
});

test('a pick reports the index, counting separators, and leaves the menu open', () => {
  const last = vi.fn();
  // `last` replaces the `picked` function that `open` has set, so `picked` must stay without
  // calls.
  const menu = open([{ Separator: true }, { Title: 'Isolate' }], (m) => m.SetChoicePickedFunction(last));
  app.input.tap(rowOf(menu, 0));
  app.input.tap(rowOf(menu, 1));
  // The press on the separator reports nothing, yet the separator counts: the row after it reports
  // 1.
  expect([last.mock.calls, picked.mock.calls, menu.__destroyed]).toEqual([[[1]], [], false]);
});

test('disabled rows look disabled and ignore presses', () => {
  const menu = open();
  expect(rowOf(menu, 2).GetLabelView()!.GetTextColor()).toBe(ColorScheme.Current.DisabledForegroundColor);
  app.input.tap(rowOf(menu, 2));
  expect(picked).not.toHaveBeenCalled();
});

describe('no views are left behind', () => {
  test.each<[string, (menu: ContextMenu) => void]>([
    ['a press outside', () => app.input.tap({ x: 900, y: 700 })],
    ['the Escape key', () => app.keyboard.press('Escape')],
    ['the back button', () => expect(app.lifecycle('back')).toBe(1)],
    ['its owner', (menu) => menu.Dismiss()],
  ])('when a menu is dismissed by %s', (_name, dismiss) => {
    const before = allViews();
    const menu = open(ITEMS, (m) => m.SetShowContextArrow(true));
    // With its arrow, an open menu puts three views in the root, and all three must be gone after
    // the dismissal.
    expect(rootView().GetViews()).toHaveLength(3);
    dismiss(menu);
    menu.ShowAt(100, 200, Top); // a dismissed menu can't be shown again
    app.run();
    // The empty list of picks shows that dismissing a menu doesn't count as a choice.
    expect([menu.__destroyed, picked.mock.calls, rootView().GetViews()]).toEqual([true, [], []]);
    // Also counts views outside the root's own list, which would miss a view that was detached but
    // not destroyed.
    expect(allViews().length).toBe(before.length);
  });
});

// Each row gives the arrow's frame and a function returning two pairs that must match: the menu's
// edge with the arrow's outer edge, and the menu's middle with the point's coordinate on the other
// axis. The arrow is 8 deep and 16 wide with its tip on the point. For `Left` it spans 92 to 100
// across, so the menu's right edge is at 92, and 192 to 208 down, which centers it on 200.
test.each([
  ['left of', Left, 'right_arrow', [92, 192, 8, 16], (m: View) => [m.GetRightPosition(), 92, middleOf(m)[1], 200]],
  ['above', Top, 'down_arrow', [92, 192, 16, 8], (m: View) => [m.GetBottomPosition(), 192, middleOf(m)[0], 100]],
  ['right of', Right, 'left_arrow', [100, 192, 8, 16], (m: View) => [m.GetLeftPosition(), 108, middleOf(m)[1], 200]],
  ['below', Bottom, 'up_arrow', [92, 200, 16, 8], (m: View) => [m.GetTopPosition(), 208, middleOf(m)[0], 100]],
])('an arrow puts the menu %s the point', (_name, position, icon, frame, edgeAndMiddle) => {
  const menu = open(ITEMS, (m) => m.SetShowContextArrow(true), position);
  const arrow = menu.m_contextArrow!;
  expect([arrow.GetPathObject()!.GetPath(), frameOf(arrow)]).toEqual([`pyxclientfx__${icon}.png`, frame]);
  const [edge, arrowEdge, middle, pointMiddle] = edgeAndMiddle(menu);
  expect([edge, middle]).toEqual([arrowEdge, pointMiddle]);
});

// `BottomRight` has no arrow image, so asking for an arrow neither creates one nor shifts the menu
// by an arrow's depth.
test('without an arrow image the corner stays on the point', () => {
  const menu = open(ITEMS, (m) => m.SetShowContextArrow(true), BottomRight);
  expect([menu.m_contextArrow, ...frameOf(menu).slice(0, 2)]).toEqual([null, 100, 200]);
});

test('a menu without items has nothing to show', () => {
  const menu = new ContextMenu([]);
  menu.SetChoicePickedFunction(picked);
  expect([menu.GetMenuContext(), menu.GetMaxButtonWidth(), menu.GetViews()]).toEqual([null, 0, []]);
  // This menu was never shown, so no dismissal destroys it and the test does so itself.
  menu._OnDestroy();
});

function middleOf(view: View): [x: number, y: number] {
  return [view.GetLeftPosition() + view.GetWidth() / 2, view.GetTopPosition() + view.GetHeight() / 2];
}

test('a menu that opens in a corner stays on the screen, and its rows take presses where they show', () => {
  const menu = new ContextMenu(ITEMS);
  menu.SetChoicePickedFunction(picked);
  menu.ShowAt(1020, 760, BottomRight);
  app.run();
  // The point at 1020 leaves no room to the right, so the menu is moved until its right edge is at
  // 1016, which is 8 short of the screen's 1024. Its bottom at 760 is likewise 8 short of 768.
  expect([menu.GetXPosition() + menu.GetWidth(), menu.GetYPosition() + menu.GetHeight()]).toEqual([1016, 760]);
  // Pressing a row after the move shows that input follows the visible position and not the
  // requested point.
  app.input.tap(rowOf(menu, 0));
  expect(picked).toHaveBeenCalledWith(0);
});

test('a menu closes when the window gets another width, but stays open over the on-screen keyboard', () => {
  const menu = open();
  const isOpenAt = (width: number, height: number) => {
    app.resize(width, height);
    app.run();
    return !menu.Lifetime.IsEnded;
  };
  // The elements are evaluated in order: first only the height shrinks, as it does for a keyboard,
  // and then the width changes from 1024 to 800, which ends the menu.
  expect([isOpenAt(1024, 400), isOpenAt(800, 768)]).toEqual([true, false]);
  // Later tests use the same app and expect its full size, such as the height of 768 in the next
  // one.
  app.resize(1024, 768);
  app.run();
});

test('a menu higher than the screen scrolls to its last row', () => {
  const items = Array.from({ length: 40 }, (_, index) => ({ Title: `Level ${index}` }));
  const menu = open(items);
  const last = rowOf(menu, 39);
  // The 40 rows don't fit, so the menu takes the whole height of the screen from the top edge.
  expect([menu.GetYPosition(), menu.GetHeight()]).toEqual([0, 768]);
  // The distance is far more than the rows need, so scrolling has to stop at the end with the last
  // row in view.
  app.input.drag({ x: 120, y: 700 }, 0, -5000);
  app.run();
  app.input.tap(last);
  // A single pick also shows that the drag was not taken for a press on a row.
  expect(picked.mock.calls).toEqual([[39]]);
});
