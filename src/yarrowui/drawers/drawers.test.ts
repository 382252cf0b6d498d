/*
 * Drives the drawers as a user would, with drags, taps, keys and window resizes on a test host,
 * and checks the positions and sizes that result. One configured UI serves the whole run; its
 * stages differ in panels, footer and drawer alignment, and opening a stage is what creates and
 * replaces the drawers. The tests reach a drawer through the lookups for the active stage, so a
 * stage has to be open before a drawer is asked for. The native iOS drawer and the page container
 * are tested at the end, without the drawers of a stage.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { findFocusable } from '../../../host/input/focusSearch';
import { ConfiguredUi } from '../../../host/ui/ConfiguredUi';
import { frameOf, rootView } from '../../../test/screen';
import { pretendPlatform, startLibrary } from '../../../test/startLibrary';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { View } from '../../pyxclientfx/views/View';
import { libraryState } from '../core/libraryState';
import { uiContext } from '../core/uiContext';
import { BottomDrawer, RightDrawer, TopDrawer } from './activeDrawers';
import { NativeIosDrawer } from './NativeIosDrawer';
import { PyxClientFxUiDrawer } from './PyxClientFxUiDrawer';
import type { PyxClientFxUiDrawerControl } from './PyxClientFxUiDrawerControl';
import { PyxClientFxUiPages } from './PyxClientFxUiPages';

/**
 * The mocks are instance fields, so a call on one pane does not count for another of the same
 * class.
 */
class Pane extends View {
  WillCloseDrawer = vi.fn();
  OnDrawerItemSelected = vi.fn();

  constructor() {
    super();
    this.Configure({ drawerIcon: 'pin.png', background: 0xffffffff });
  }
}

const host = startLibrary({ width: 1000, height: 800 });
PyxClientFxUiDrawer.RegisterDrawerPane('Pane', Pane);

/**
 * Only 'first' and 'second' become panes. The other records drop out by an unknown class, by
 * `enabled` being false, or by a platform list without android, which is the platform here. The
 * order matters: 'second' is created last and is therefore the pane shown at the start.
 */
const initialDrawers = [
  { classId: 'Pane', id: 'first' },
  { classId: 'Unregistered' },
  { classId: 'Pane', enabled: false },
  { classId: 'Pane', enabledPlatforms: ['ios', 'wpf'] },
  { classId: 'Pane', id: 'second', enabledPlatforms: ['android'] },
];
/**
 * A panel starts hidden and appears because `addPanes` ends with `ShowIfNotEmpty`. The options are
 * spread last so that a stage can override the defaults: 'empty' passes an empty list, and its
 * drawers stay hidden.
 */
const panel = (position: 'right' | 'top' | 'bottom', options = {}) => ({
  id: `${position}DrawerControl`,
  classId: 'DrawerControl',
  position,
  initiallyHidden: true,
  initialDrawers,
  ...options,
});
/**
 * The alignment runs in opposite directions: in 'withFooter' the right drawer ends at the bottom
 * one, while in 'full' the bottom drawer ends at the right one.
 */
const ui = new ConfiguredUi(host, {
  layouts: [{ id: 'single' }],
  stages: [
    { id: 'bare' },
    {
      id: 'withFooter',
      zones: [{ location: 'bottomCenter' }],
      widgets: [{ id: 'footer', classId: 'StatusBar', position: 'bottomCenter', defaultState: 'footer' }],
      panels: [panel('bottom'), panel('right', { alignWithDrawerId: 'bottomDrawerControl' })],
    },
    { id: 'empty', panels: (['right', 'top', 'bottom'] as const).map((edge) => panel(edge, { initialDrawers: [] })) },
    {
      id: 'full',
      panels: [panel('right'), panel('top'), panel('bottom', { alignWithDrawerId: 'rightDrawerControl' })],
    },
  ],
});
ui.start();

async function open(stage: string): Promise<void> {
  ui.openStage(stage);
  await host.settle();
}

const tabOf = (drawer: PyxClientFxUiDrawer) => drawer.m_outOfDrawingBoundsControlsContainer!;
const buttonsOf = (drawer: PyxClientFxUiDrawer) =>
  tabOf(drawer).m_selectorPane.m_views.filter((view) => view.GetPlatformTargetId().startsWith('Button_'));
/**
 * Holds only for a right drawer on a screen 1000 wide: a left position of 700 means 300 revealed,
 * and 1000 means closed. It differs from `GetWidth`, which keeps its value while the drawer is
 * closed.
 */
const revealedWidth = (drawer: PyxClientFxUiDrawer) => 1000 - drawer.GetLeftPosition();

// A stage with panels of its own replaces the drawers, so each test gets new ones.
beforeEach(async () => {
  await open('empty');
  await open('full');
});
afterEach(() => {
  // The phone flag and the window size outlive a stage, so without this reset they would reach the
  // drawers that `beforeEach` creates for the next test.
  libraryState._DeviceIsPhoneValue = undefined;
  host.resize(1000, 800);
  vi.restoreAllMocks();
});

it('keeps the tab of a closed bottom drawer above a footer, and joins it to the open drawer', async () => {
  await open('withFooter');
  const drawer = BottomDrawer()!;
  const bottomOfTab = () => {
    const pane = tabOf(drawer).m_selectorPane;
    return host.nativeOf(pane).windowPosition.y + pane.GetHeight();
  };
  // The zones end above the footer, at 800 - 40 = 760. A closed tab that would reach further down
  // is moved up to end there.
  expect(bottomOfTab()).toBe(800 - 40);
  host.input.drag(tabOf(drawer).m_handle, 0, -320, 'mouse');
  await host.settle();
  expect([drawer.IsDrawerOpen(), bottomOfTab()]).toEqual([true, drawer.GetTopPosition()]);
});

// The right drawer is 300 wide. At 1400 enough width remains for the zones beside it and its tab,
// so they become narrower. At 900 it does not, so the zones keep the full width and end above a
// drawer that is only as high as its pane needs.
it.each([
  { screenWidth: 1400, zonesWidth: 1400 - 300 - 48 - 8 },
  { screenWidth: 900, zonesWidth: 900 },
])(
  'on a screen of $screenWidth, a right drawer leaves $zonesWidth to the zones',
  async ({ screenWidth, zonesWidth }) => {
    host.resize(screenWidth, 800);
    await open('withFooter');
    const zones = getManager().Frontstage()!.GetZones()!;
    const bottomOf = (drawer: PyxClientFxUiDrawer) => host.nativeOf(drawer).windowPosition.y + drawer.GetHeight();
    const right = RightDrawer()!.Open();
    await host.settle();
    const { left: start, right: end } = zones.GetArea();
    expect([end - start, bottomOf(right)]).toEqual([zonesWidth, 800 - 40]);
    BottomDrawer()!.Open();
    // Checked without settling first, so the right drawer has to follow within the call that opens
    // the bottom one.
    expect(bottomOf(right)).toBe(BottomDrawer()!.GetTopPosition());
    BottomDrawer()!.Close();
    right.Close();
    expect(zones.GetWidth()).toBe(screenWidth);
  },
);

describe('dragging the tab', () => {
  // The columns are the distance dragged, the width left on the screen and the drawer's own width.
  // Below 50 the drawer springs back, at exactly 50 it stays where it was released, and beyond
  // that it opens fully. Its own width grows only when the drag passes 300, and the maximum of 600
  // stops it, as in the last row.
  it.each([
    [49, 0, 300],
    [50, 50, 300],
    [51, 300, 300],
    [420, 420, 420],
    [900, 600, 600],
  ])('by %d reveals %d of %d', (distance, revealed, size) => {
    const drawer = RightDrawer()!.SetMinMaxSizes(0, 600);
    // The distance is negated because a right drawer opens towards the left.
    host.input.drag(tabOf(drawer).m_handle, -distance, 0);
    expect([revealedWidth(drawer), drawer.GetWidth()]).toEqual([revealed, size]);
  });

  it('stretches top and bottom drawers as far as the mouse moves, and no further once it is released', () => {
    host.input.drag(tabOf(BottomDrawer()!).m_handle, 0, -320, 'mouse');
    host.input.drag(tabOf(TopDrawer()!).m_handle, 0, 410, 'mouse');
    const { x, y } = host.nativeOf(tabOf(TopDrawer()!).m_handle).windowPosition;
    // The mouse moves without a button held. A drag that had not ended at the release would
    // stretch the top drawer past 410.
    host.input.move({ x: x + 5, y: y + 5 }, 'mouse');
    expect(frameOf(BottomDrawer()!)).toEqual([0, 480, 1000, 320]);
    expect(frameOf(TopDrawer()!)).toEqual([0, 0, 1000, 410]);
  });

  it('closes the drawer also when the drag starts on an icon', () => {
    const drawer = RightDrawer()!.Open();
    host.input.drag(buttonsOf(drawer)[0], 290, 0);
    expect(drawer.IsDrawerOpen()).toBe(false);
    // The second pane was the shown one until now, so the press on the icon has selected the first
    // even though it became a drag.
    expect(drawer.IsDrawerItemSelected(drawer.m_items[0])).toBe(true);
  });

  it('restores the dragged size on request, and stays at the minimum without stretching', () => {
    const drawer = RightDrawer()!;
    drawer.SetPreserveDrawerSize(true);
    host.input.drag(tabOf(drawer).m_handle, -420, 0);
    // Without the preserved size, reopening would give the default of 300.
    expect(revealedWidth(drawer.Close().Open())).toBe(420);
    drawer.SetMinMaxSizes(250).DisableDrawerStetching();
    drawer.ChangeSizeBy(100);
    expect(revealedWidth(drawer)).toBe(250);
  });

  it('applies the release position on the Windows desktop host, which throttles touch moves', () => {
    pretendPlatform('Wpf');
    // With the clock standing still, no time passes between moves, so the throttle holds the move
    // back and the drawer stays at 0 until the release.
    vi.spyOn(Date, 'now').mockReturnValue(0);
    const drawer = RightDrawer()!;
    host.input.down(buttonsOf(drawer)[0]);
    host.input.move({ x: 576, y: 400 });
    expect(revealedWidth(drawer)).toBe(0);
    host.input.up();
    // The pointer went from x = 976, on the tab at the right edge, to 576, which makes 400.
    expect(revealedWidth(drawer)).toBe(400);
    expect(drawer.IsDrawerItemSelected(drawer.m_items[0])).toBe(false);
  });
});

describe('the drawer', () => {
  it('opens at the pane whose icon is tapped, and closes by its handle', () => {
    const drawer = RightDrawer()!;
    const [first, second] = drawer.m_items as Pane[];
    host.input.tap(buttonsOf(drawer)[0]);
    expect([revealedWidth(drawer), first.IsVisible(), second.IsVisible()]).toEqual([300, true, false]);
    expect(first.OnDrawerItemSelected).toHaveBeenCalledTimes(1);
    // Drops the calls made so far, so that the check below counts the closing alone. The second
    // pane is hidden by then, which shows that hidden panes are told of the closing too.
    second.WillCloseDrawer.mockClear();
    host.input.click(tabOf(drawer).m_handle);
    expect(revealedWidth(drawer)).toBe(0);
    expect(second.WillCloseDrawer).toHaveBeenCalledTimes(1);
  });

  it('orders panes by priority, and closes and hides when the last is removed', async () => {
    await open('empty');
    const drawer = RightDrawer()!;
    const panes = [2, undefined, 1, 2].map((drawerPriority) =>
      Object.assign(new Pane(), { m_drawerPriority: drawerPriority }),
    );
    for (const pane of panes) drawer.AddDrawerItem(pane);
    // Lower priorities come first, equal ones keep the order in which they were added (0 before
    // 3), and a pane without a priority goes last.
    expect(drawer.m_items.map((item) => panes.indexOf(item as (typeof panes)[0]))).toEqual([2, 0, 3, 1]);
    expect(drawer.IsVisible()).toBe(false);
    drawer.Open().ShowIfNotEmpty();
    expect(tabOf(drawer).IsVisible()).toBe(true);
    for (const pane of panes) drawer.RemoveDrawerItem(pane);
    expect([drawer.IsDrawerOpen(), tabOf(drawer).IsVisible()]).toEqual([false, false]);
  });

  it('shrinks with the window', () => {
    const drawer = BottomDrawer()!.SetMinMaxSizes(0, 700);
    drawer.ChangeSizeBy(350);
    host.resize(1000, 600);
    host.run();
    // The drawer still ends at the window's lower edge, as 150 + 450 = 600. The maximum of 700
    // exceeds the new window height, so it cannot be what limits the size.
    expect(frameOf(drawer)).toEqual([0, 150, 1000, 450]);
  });

  it.each([RightDrawer, BottomDrawer])(
    'keeps its handle within reach on a phone, also after turning it',
    async (get) => {
      // The drawers from `beforeEach` were created with the phone flag unset. Leaving the stage
      // first makes 'full' create new ones under the flag.
      await open('empty');
      libraryState._DeviceIsPhoneValue = true;
      host.resize(390, 760);
      await open('full');
      const drawer = get()!;
      expect(tabOf(drawer).m_selectorPane.IsVisible()).toBe(false);
      host.input.tap(tabOf(drawer).m_handle);
      // One of the two positions is 0, depending on the edge, so the larger is the strip of 50
      // that an open drawer leaves free for its handle.
      expect(Math.max(drawer.GetLeftPosition(), drawer.GetTopPosition())).toBe(50);
      host.resize(760, 390);
      host.run();
      host.input.tap(tabOf(drawer).m_handle);
      expect(drawer.IsDrawerOpen()).toBe(false);
    },
  );

  it.each([0, 24])('fills a phone that is turned upright, below a status bar of %i', async (statusBar) => {
    vi.spyOn(uiContext(), 'GetApplicationStatusBarHeightIos').mockReturnValue(statusBar);
    await open('empty');
    libraryState._DeviceIsPhoneValue = true;
    host.resize(760, 390);
    await open('full');
    const drawer = BottomDrawer()!.Open();
    host.resize(390, 760);
    host.run();
    // The strip for the handle starts below the status bar: with a bar of 24 the drawer begins at
    // 74 and is 760 - 74 = 686 high.
    expect(frameOf(drawer)).toEqual([0, 50 + statusBar, 390, 710 - statusBar]);
  });
});

describe('the keyboard', () => {
  it('opens a pane by its button and closes the drawer by the handle, and keeps the focus', () => {
    const drawer = RightDrawer()!;
    const { keyboard } = host;
    buttonsOf(drawer)[0].SetFocus();
    keyboard.press('Enter');
    expect([drawer.IsDrawerOpen(), drawer.m_items[0].IsVisible()]).toEqual([true, true]);
    expect(keyboard.focused).toBe(host.nativeOf(buttonsOf(drawer)[0]));
    tabOf(drawer).m_handle.SetFocus();
    keyboard.press('Enter');
    expect(drawer.IsDrawerOpen()).toBe(false);
    expect(keyboard.focused).toBe(host.nativeOf(tabOf(drawer).m_handle));
  });

  it('gives the focus to the handle when Escape closes a drawer that has it', () => {
    const drawer = RightDrawer()!.Open();
    const pane = drawer.m_items[0];
    pane.SetFocusable(true);
    pane.SetFocus();
    host.run();
    host.keyboard.press('Escape');
    expect(drawer.IsDrawerOpen()).toBe(false);
    expect(host.keyboard.focused).toBe(host.nativeOf(tabOf(drawer).m_handle));
  });

  it('reaches the content of a drawer only while it is open', () => {
    // Takes the second pane because it is the shown one; the first would be out of reach even in
    // an open drawer.
    const [, pane] = RightDrawer()!.m_items;
    pane.SetFocusable(true);
    const isReached = () => {
      host.run();
      return findFocusable(host.nativeOf(rootView())).includes(host.nativeOf(pane));
    };
    expect(isReached()).toBe(false);
    RightDrawer()!.Open();
    expect(isReached()).toBe(true);
  });
});

describe('the drawer control', () => {
  it('keeps the tab under a modal dialog when the drawer opens behind it', () => {
    const dialog = new View();
    dialog.SetDimensions(10, 10);
    dialog.PresentCentered(null, null, true);
    const drawer = RightDrawer()!.Open();
    host.run();
    const { x, y } = host.nativeOf(tabOf(drawer).m_handle).windowPosition;
    // The point lies within the handle. If the tab were above the dialog, this tap would close the
    // drawer.
    host.input.tap({ x: x + 24, y: y + 24 });
    dialog.Dismiss();
    expect(drawer.IsDrawerOpen()).toBe(true);
  });

  it('creates the panes that apply, and shows the last', () => {
    const drawer = RightDrawer()!;
    expect(drawer.m_items.map((pane) => [pane.GetPlatformTargetId(), pane.IsVisible()])).toEqual([
      ['first', false],
      ['second', true],
    ]);
  });

  it('opens and closes through the host, and ends one drawer where the other begins', async () => {
    const control = getManager().Frontstage()!.GetControl('rightDrawerControl') as PyxClientFxUiDrawerControl;
    control.Open();
    await host.settle();
    // The bottom drawer ends where the right one begins, at 1000 - 300 = 700.
    expect(BottomDrawer()?.GetWidth()).toBe(700);
    control.Close();
    await host.settle();
    expect(BottomDrawer()?.GetWidth()).toBe(1000);
  });

  it('does not cover the next stage, and takes its tab along when it is replaced', async () => {
    const drawer = RightDrawer()!.Open();
    const tab = tabOf(drawer);
    // This stage has no panels, so the same drawer control stays and its tab can return with
    // 'full'. Only 'empty', which has a right panel of its own, replaces and destroys it.
    await open('bare');
    expect([drawer.IsDrawerOpen(), tab.IsVisible()]).toEqual([false, false]);
    await open('full');
    expect(tab.IsVisible()).toBe(true);
    await open('empty');
    expect(tab.__destroyed).toBe(true);
  });
});

it('forwards to the native drawer of the iOS host', () => {
  const native = { addViewWithIconName: vi.fn(), open: vi.fn() };
  host.define('PyxClientFxUiDrawer', { addDrawerToContainerAtPosition: () => native });
  const pane = new View();
  const drawer = new NativeIosDrawer(NativeIosDrawer.position.bottom, rootView()).AddDrawerItem(pane).Open();
  // A plain view has no icon of its own, so the drawer passes its default name.
  expect(native.addViewWithIconName.mock.calls[0][1]).toBe('data_viz.png');
  expect(native.open).toHaveBeenCalledWith(true);
  drawer._OnDestroy();
  expect(pane.__destroyed).toBe(true);
});

describe('PyxClientFxUiPages', () => {
  // The last column is an index into the original views. Removing page 1 moves page 2 into its
  // place; removing the last page falls back to the new last one, page 1. Removing a page that is
  // not shown changes nothing, and without replacement no page is shown.
  it.each([
    [1, 1, true, 2],
    [2, 2, true, 1],
    [1, 0, true, 1],
    [1, 1, false, null],
  ])('with page %d shown, removing page %d (replace: %s) shows page %s', (shown, removed, replace, expected) => {
    const pages = new PyxClientFxUiPages();
    const views = [new View(), new View(), new View()];
    for (const view of views) pages.AddItem(view);
    pages.SelectItemAtIndex(shown);
    pages.RemoveItem(views[removed], replace);
    expect(pages._selectedItem).toBe(expected === null ? null : views[expected]);
  });
});
