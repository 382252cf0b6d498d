/*
 * Drives the tabbed stack through real zones and widgets on a 900 by 600 screen and checks where
 * the stack, its widget and its tabs end up, what is visible and which zone states are requested.
 * A test usually fills a zone with makeZone, changes its state with enter, and lets layOut give
 * the stack its requested size before it reads edges or taps a tab. That order matters, because
 * the requested size depends on the current state, and positions are known after the app has run.
 * The stage is renewed before each test, while the app and its list of sent messages are shared.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { BareStage, makeWidget } from '../../../../test/widgets/widgets';
import type { SizedWidget } from '../../../../test/widgets/zonedStage';
import { Borders, Corners, HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import type { View } from '../../views/View';
import { ConfigurableUiEvent, WidgetState, ZoneState } from '../enums';
import { getManager } from '../getManager';
import type { ConfigurableUiZone } from '../zones/ConfigurableUiZone';
import type { TabbedWidgetStack } from './TabbedWidgetStack';
import type { WidgetTabButton } from './WidgetTabButton';
import { WidgetTabState } from './WidgetTabState';

const app = startFramework({ width: 900, height: 600 });
// Requests for a zone state get no answer here; requestsOf reads them from the messages that were
// sent.
app.onAction('handleUiControlRequest', () => undefined);

let stage: BareStage;

beforeEach(() => {
  stage = new BareStage();
});

/** A zone with open widgets, of which the first is active. */
function makeZone(location: string, ...widgets: SizedWidget[]): ConfigurableUiZone {
  const zone = stage.addZone(location);
  for (const widget of widgets) {
    // The name has to be set before the widget opens, because the widget then adds itself to the
    // stack of its zone.
    widget.m_zoneName = location;
    open(widget);
  }
  return zone;
}

function open(widget: SizedWidget): void {
  stage.take(widget);
  // No test helper calls AddWidget for this; the change to the open state brings the widget into
  // the stack.
  widget._ChangeWidgetState(WidgetState.Open, true);
}

function enter(zone: ConfigurableUiZone, state: ZoneState, x?: number, y?: number): void {
  // The point matters for popups, which are centred on it; the tests leave it out for other
  // states.
  zone.ChangeZoneState(state, x, y, true);
}

function stackOf(zone: ConfigurableUiZone): TabbedWidgetStack {
  return zone.GetWidgetStack()!;
}

function tabsOf(zone: ConfigurableUiZone): WidgetTabButton[] {
  // The tests count on the tabs having the order of the widgets, so that index 1 is the tab of
  // widgets[1].
  return stackOf(zone)._GetTabHandle().GetViews() as WidgetTabButton[];
}

/** Gives the stack the size that it asks for, as the layout of the zones does when there is room. */
function layOut(zone: ConfigurableUiZone): void {
  // Read at the time of the call, so enter has to come first: for a minimized zone the stack asks
  // for the size of its tabs alone, otherwise for widget and tabs together.
  const state = zone.GetCurrentState();
  stackOf(zone).SetContentWidth(stackOf(zone).GetRequestedWidth(state));
  stackOf(zone).SetContentHeight(stackOf(zone).GetRequestedHeight(state));
  app.run();
}

/** Returns the zone states that are requested from the host while the action runs. */
function requestsOf(action: () => void): unknown[] {
  // The app keeps messages from earlier steps and tests, so those up to this point are skipped. An
  // action that requests nothing gives an empty list.
  const before = app.sent.length;
  action();
  const requests = app.sent.slice(before).filter(({ type }) => type === 'handleUiControlRequest');
  return requests.map(({ data }) => (data as { NewState: string }).NewState);
}

/** Left, top, right and bottom in another view. */
function edgesIn(view: View, other: View): number[] {
  // Right and bottom are also measured from the other view's left and top, so they are coordinates
  // and not distances to its far edges.
  const [x, y] = [other.GetLeftPosition(), other.GetTopPosition()];
  const edges = [view.GetLeftPosition() - x, view.GetTopPosition() - y];
  return [...edges, view.GetRightPosition() - x, view.GetBottomPosition() - y].map(Math.round);
}

describe('an open zone', () => {
  // Edges are left, top, right, bottom in a stack of 300 by 260. In topLeft the widget ends at 257
  // and the active tab starts at 256, so their borders overlap by one; the second tab starts at 74
  // while the first ends at 75. The active tab is 36 deep and the inactive one 32. The stripe lies
  // 3 inside the active tab's outer edge: 292 - 3 = 289. The margins are 15 at the screen's edges
  // and 8 at the others. topRight is the mirror image: 300 - 257 = 43.
  test.each([
    ['topLeft', [15, 15, 257, 252], [256, 15, 292, 75], [256, 74, 288, 134], [287, 18, 289, 72]],
    ['topRight', [43, 15, 285, 252], [8, 15, 44, 75], [12, 74, 44, 134], [11, 18, 13, 72]],
    ['topCenter', [8, 15, 292, 217], [8, 216, 68, 252], [67, 216, 127, 248], [11, 247, 65, 249]],
    ['bottomCenter', [8, 43, 292, 245], [8, 8, 68, 44], [67, 12, 127, 44], [11, 11, 65, 13]],
  ])('in %s shows its widget beside the tabs', (location, widgetEdges, activeEdges, inactiveEdges, stripeEdges) => {
    const widgets = [makeWidget('a'), makeWidget('b')];
    const zone = makeZone(location, ...widgets);
    enter(zone, ZoneState.Open);
    // A size set directly keeps the expected edges independent of what the widgets ask for.
    stackOf(zone).SetDimensions(300, 260);
    app.run();
    const [active, inactive] = tabsOf(zone);
    // The order has to match the columns of the table.
    const views = [widgets[0], active, inactive, active.GetActiveStripe()];
    expect(views.map((view) => edgesIn(view, stackOf(zone)))).toEqual([
      widgetEdges,
      activeEdges,
      inactiveEdges,
      stripeEdges,
    ]);
    expect([active, inactive].map((tab) => tab.GetTabState())).toEqual([
      WidgetTabState.Active,
      WidgetTabState.Inactive,
    ]);
    expect([widgets[0], widgets[1], inactive.GetActiveStripe()].map((v) => v.IsVisible())).toEqual([
      true,
      false,
      false,
    ]);
  });

  test('draws one card from the widget and its active tab', () => {
    const widgets = [makeWidget('a'), makeWidget('b')];
    const zone = makeZone('topLeft', ...widgets);
    enter(zone, ZoneState.Open);
    const [active, inactive] = tabsOf(zone);
    // The active tab has no border on the side where it meets the widget, whereas an inactive tab
    // is closed all round.
    expect([active.m_borderWidthMask, inactive.m_borderWidthMask]).toEqual([15 & ~Borders.Left, Borders.All]);
    expect(active.GetCornerRadiusMask()).toBe(Corners.Right);
    // The first tab joins the widget at its top right corner, so that corner is not rounded.
    expect(widgets[0].GetCornerRadiusMask()).toBe(Corners.All & ~Corners.TopRight);
  });

  test('keeps the tabs apart from a widget that draws its own card', () => {
    const zone = makeZone('topLeft', makeWidget('a', { isFreeform: true }), makeWidget('b'));
    enter(zone, ZoneState.Open);
    layOut(zone);
    // The widget is 200 wide, the left and right margins are 15 + 8 = 23, and a separate tab takes
    // 40, more than the 36 of one that joins its widget.
    expect(stackOf(zone).GetWidth()).toBe(200 + 23 + 40);
    const handle = stackOf(zone)._GetTabHandle();
    // The inactive tab is inset by 4 on both sides here, since neither side touches the widget.
    expect(tabsOf(zone).map((tab) => edgesIn(tab, handle))).toEqual([
      [0, 0, 40, 60],
      [4, 59, 36, 119],
    ]);
    expect(tabsOf(zone).map((tab) => [tab.m_borderWidthMask, tab.GetCornerRadiusMask()])).toEqual([
      [Borders.All, Corners.All],
      [Borders.All, Corners.All],
    ]);
  });

  test('needs no tab for a single such widget, until it is minimized', () => {
    const zone = makeZone('topLeft', makeWidget('a', { isFreeform: true }));
    enter(zone, ZoneState.Open);
    expect(tabsOf(zone)).toHaveLength(0);
    // Minimizing hides the widget, so without a tab nothing of the zone would be left to tap.
    enter(zone, ZoneState.Minimized);
    expect(tabsOf(zone)).toHaveLength(1);
  });

  test('has no tabs left when its only widget is removed', () => {
    const widget = makeWidget('a');
    const zone = makeZone('topLeft', widget);
    enter(zone, ZoneState.Open);
    expect(tabsOf(zone)).toHaveLength(1);
    // Selecting no widget returns before the tabs are refreshed, so the refresh has to come from
    // the removal itself, which runs after the widget has left the list.
    stackOf(zone).RemoveWidget(widget);
    expect(tabsOf(zone)).toHaveLength(0);
  });
});

// Three overlapping tabs are 60 + 59 + 59 = 178 long and 36 deep. Open in topLeft adds 36 + 23 =
// 59 to the width and 23 to the height; in topCenter the tabs add to the height instead. A popup
// has no margins, hence 200 + 36. Minimized leaves 36 + 8 = 44 by 178 + 8 = 186. In the last row
// the widget wants a height of 100, less than the tabs need, so their 178 counts.
test.each([
  ['topLeft', ZoneState.Open, 300, [200 + 59, 300 + 23]],
  ['topCenter', ZoneState.Open, 300, [200 + 16, 300 + 59]],
  ['topLeft', ZoneState.Popup, 300, [200 + 36, 300]],
  ['topLeft', ZoneState.Minimized, 300, [44, 186]],
  ['topLeft', ZoneState.Open, 100, [200 + 59, 178 + 23]],
])('%s in state %i asks for the room of widget, tabs and margins', (location, state, height, size) => {
  const widgets = ['a', 'b', 'c'].map((id) => makeWidget(id));
  // The first widget is the active one, and the stack asks for the size that this one wants.
  widgets[0].wanted = [200, height];
  const zone = makeZone(location, ...widgets);
  enter(zone, state);
  expect([stackOf(zone).GetRequestedWidth(state), stackOf(zone).GetRequestedHeight(state)]).toEqual(size);
});

test('tabs come back when another widget replaces one with open zone settings', () => {
  const widgets = [makeWidget('a'), makeWidget('b')];
  const zone = makeZone('topLeft', ...widgets);
  enter(zone, ZoneState.Open);
  widgets[0]._SetIsZoneSettingsOpen(true);
  // The flag on the widget does not hide the tabs; the stack does that when it receives this
  // message.
  getManager().BroadcastMessage(ConfigurableUiEvent.ZoneSettingsOpened, [widgets[0]]);
  expect(stackOf(zone)._GetTabHandle().IsVisible()).toBe(false);
  // No message says that the settings have closed, so selecting the other widget has to refresh
  // the tabs and show them again.
  stackOf(zone).ChangeActiveWidget(widgets[1]);
  expect([stackOf(zone)._GetTabHandle().IsVisible(), tabsOf(zone).length]).toEqual([true, 2]);
});

describe('the state of the zone', () => {
  test('decides what is visible', () => {
    const widget = makeWidget('a');
    const zone = makeZone('topLeft', widget);
    // One zone passes through the states in turn, so each result also depends on undoing the one
    // before: floating has to bring back the widget after minimized, and popup has to bring back
    // both after off.
    const seen = [ZoneState.Open, ZoneState.Minimized, ZoneState.Floating, ZoneState.Off, ZoneState.Popup].map(
      (state) => {
        enter(zone, state);
        return [stackOf(zone)._GetTabHandle().IsVisible(), widget.IsVisible()];
      },
    );
    expect(seen).toEqual([
      [true, true],
      [true, false],
      [true, true],
      [false, false],
      [true, true],
    ]);
  });

  test.each([ZoneState.Minimized, ZoneState.Off])('%i keeps a newly opened widget out of view', (state) => {
    const zone = makeZone('topLeft');
    enter(zone, state);
    const widget = makeWidget('a');
    open(widget);
    // The widget becomes active and is shown for a moment, until the stack's own selection step
    // hides it because of the zone's state. It stays the active one, so opening the zone is enough
    // to show it.
    expect([stackOf(zone).GetActiveWidget(), widget.IsVisible()]).toEqual([widget, false]);
    enter(zone, ZoneState.Open);
    expect(widget.IsVisible()).toBe(true);
  });

  test.each([ZoneState.Off, ZoneState.Minimized])('%i does not hide the tabs once the zone has opened', (state) => {
    const zone = makeZone('topLeft');
    enter(zone, state);
    // The stack is still empty here. It has to show and position its tab handle all the same,
    // because adding a widget later does not repeat the positioning.
    enter(zone, ZoneState.Open);
    const widget = makeWidget('a');
    open(widget);
    layOut(zone);
    const handle = stackOf(zone)._GetTabHandle();
    expect([handle.IsVisible(), handle.GetTopPosition()]).toEqual([true, widget.GetTopPosition()]);
  });

  test('puts a popup at a point, and back into the zone afterwards', () => {
    const zone = makeZone('centerLeft', makeWidget('a'));
    stackOf(zone).SetVerticalAlignment(VerticalAlignment.Middle);
    enter(zone, ZoneState.Popup, 400, 300);
    // A popup does not move when its alignment changes, but the value is kept for the time after
    // it.
    stackOf(zone).SetVerticalAlignment(VerticalAlignment.Top);
    layOut(zone);
    // Without margins the popup is 236 by 100, and centred on (400, 300): 400 - 118 = 282 and 300
    // - 50 = 250.
    expect(edgesIn(stackOf(zone), rootView())).toEqual([282, 250, 518, 350]);
    enter(zone, ZoneState.Minimized);
    layOut(zone);
    // The top of 200 comes from the alignment set during the popup. With the earlier middle
    // alignment, the 76 high stack would start at 200 + (200 - 76) / 2 = 262.
    expect(edgesIn(stackOf(zone), rootView())).toEqual([0, 200, 44, 276]);
  });
});

describe('alignment', () => {
  // The zone spans 200 to 400 vertically and the stack is 259 by 116. Middle gives 200 + (200 -
  // 116) / 2 = 242, bottom gives 400 - 116 = 284, and the right edge gives 900 - 259 = 641.
  test.each([
    ['centerLeft', VerticalAlignment.Top, [0, 200, 259, 316]],
    ['centerLeft', VerticalAlignment.Middle, [0, 242, 259, 358]],
    ['centerRight', VerticalAlignment.Bottom, [641, 284, 900, 400]],
  ])('%s %i keeps the stack at the edge of the screen', (location, alignment, edges) => {
    const zone = makeZone(location, makeWidget('a'));
    enter(zone, ZoneState.Open);
    stackOf(zone).SetVerticalAlignment(alignment);
    layOut(zone);
    expect(edgesIn(stackOf(zone), rootView())).toEqual(edges);
  });

  test('moves a stack by an offset along its tabs only', () => {
    const zone = makeZone('topCenter', makeWidget('a'));
    enter(zone, ZoneState.Open);
    stackOf(zone).SetHorizontalAlignment(HorizontalAlignment.Center);
    // The alignment is the same as before and the offset is new, so the stack updates its offset
    // without being aligned again.
    stackOf(zone).SetHorizontalAlignment(HorizontalAlignment.Center, 12);
    stackOf(zone).SetVerticalAlignment(VerticalAlignment.Top, 7);
    layOut(zone);
    // The tabs of this zone run horizontally, so the vertical offset of 7 has no effect.
    expect([stackOf(zone).GetXTranslation(), stackOf(zone).GetYTranslation()]).toEqual([12, 0]);
    // These edges leave out the translation: (900 - 216) / 2 = 342, without the 12.
    expect(edgesIn(stackOf(zone), rootView())).toEqual([342, 0, 558, 159]);
  });
});

describe('a tab', () => {
  function tap(zone: ConfigurableUiZone, index: number): unknown[] {
    // The tabs need a position before they can be tapped.
    layOut(zone);
    return requestsOf(() => app.input.tap(tabsOf(zone)[index]));
  }

  test('of the active widget minimizes the zone, and any other tab shows its widget', () => {
    const widgets = [makeWidget('a'), makeWidget('b')];
    const zone = makeZone('topLeft', ...widgets);
    enter(zone, ZoneState.Open);
    // The elements are evaluated from left to right, so the active widget is read after the tap.
    // That tap has made the second tab the active one, which is why the same tap then asks to
    // minimize.
    expect([tap(zone, 1), stackOf(zone).GetActiveWidget()]).toEqual([[], widgets[1]]);
    expect(tap(zone, 1)).toEqual(['minimized']);
  });

  test('of a minimized zone opens it with its widget', () => {
    const widgets = [makeWidget('a'), makeWidget('b')];
    const zone = makeZone('topLeft', ...widgets);
    enter(zone, ZoneState.Minimized);
    expect([tap(zone, 1), stackOf(zone).GetActiveWidget()]).toEqual([['open'], widgets[1]]);
  });

  test('can be reached also where there is no room for all tabs', () => {
    const widgets = [makeWidget('a'), makeWidget('b')];
    const zone = makeZone('topLeft', ...widgets);
    enter(zone, ZoneState.Open);
    // After the margins of 23 a height of 70 leaves 47, while the two tabs are 119 long.
    stackOf(zone).SetDimensions(259, 70);
    app.run();
    app.input.tap(tabsOf(zone)[1]);
    expect(stackOf(zone).GetActiveWidget()).toBe(widgets[1]);
  });

  const { Open, Minimized, Popup } = ZoneState;
  // A swipe towards the zone's screen edge minimizes an open zone, and one away from the edge
  // opens a minimized one. Popups and zones with tabs in a row ignore both directions.
  test.each([
    ['centerRight', Minimized, 'Left', ['open']],
    ['centerRight', Open, 'Right', ['minimized']],
    ['centerRight', Open, 'Left', []],
    ['centerLeft', Open, 'Left', ['minimized']],
    ['centerLeft', Minimized, 'Right', ['open']],
    ['centerLeft', Popup, 'Left', []],
    ['topCenter', Open, 'Left', []],
    ['topCenter', Minimized, 'Right', []],
  ])('%s in state %i, swiped to the %s, asks for %j', (location, state, direction, asked) => {
    const zone = makeZone(location, makeWidget('a'));
    enter(zone, state);
    layOut(zone);
    const tab = tabsOf(zone)[0];
    const [x, y] = [tab.GetLeftPosition() + 10, tab.GetTopPosition() + 10];
    const swipe = () => {
      app.input.down({ x, y });
      app.input.up({ x: x + (direction === 'Left' ? -100 : 100), y });
    };
    // The empty lists also show that a swipe does not count as a tap, which would ask to minimize
    // an open zone.
    expect(requestsOf(swipe)).toEqual(asked);
  });
});

test('the settings of the zone replace the tabs while they are open', () => {
  const widget = makeWidget('a');
  const zone = makeZone('topLeft', widget, makeWidget('b'));
  const announce = (isOpen: boolean) => {
    // The flag has to change first, because the stack formats the widget while it handles the
    // message.
    widget._SetIsZoneSettingsOpen(isOpen);
    const { ZoneSettingsOpened, ZoneSettingsClosed } = ConfigurableUiEvent;
    getManager().BroadcastMessage(isOpen ? ZoneSettingsOpened : ZoneSettingsClosed, [widget]);
    return [stackOf(zone)._GetTabHandle().IsVisible(), widget.GetCornerRadiusMask()];
  };
  enter(zone, ZoneState.Open);
  expect(announce(true)).toEqual([false, Corners.All]);
  // Adding a widget refreshes the tabs, which must not bring them back while the settings are
  // open. The new widget gets its tab on closing, which makes three.
  stackOf(zone).AddWidget(makeWidget('c'), false);
  expect(tabsOf(zone)).toHaveLength(0);
  expect(announce(false)).toEqual([true, Corners.All & ~Corners.TopRight]);
  expect(tabsOf(zone)).toHaveLength(3);
  announce(true);
  // In a merged zone the merged stack has the tabs, so closing the settings leaves the member's
  // own handle hidden.
  zone.m_isMerged = true;
  expect(announce(false)[0]).toBe(false);
});

test('a zone that leaves a merge shows the state that it inherited', () => {
  const widget = makeWidget('a');
  const zone = makeZone('topLeft', widget);
  const mergedZone = { GetCurrentState: () => ZoneState.Open, GetPreviousState: () => ZoneState.Off };
  // The stacks hear of every zone that leaves a merge, so this one must ignore the message about
  // topRight.
  makeZone('topRight').OnUnmerged(mergedZone as never);
  expect(widget.IsVisible()).toBe(false);
  zone.OnUnmerged(mergedZone as never);
  expect([widget.IsVisible(), stackOf(zone)._GetTabHandle().IsVisible()]).toEqual([true, true]);
});
