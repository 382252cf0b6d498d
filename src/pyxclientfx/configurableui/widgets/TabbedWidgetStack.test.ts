import { beforeEach, describe, expect, test } from 'vitest';
import { rootView, startApp } from '../../../../test/startApp';
import { PlainWidget, StackedZone } from '../../../../test/widgets';
import { openStage } from '../../../../test/zones';
import { Borders, Corners, HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import type { View } from '../../views/View';
import { ConfigurableUiEvent, ZoneState } from '../enums';
import { getManager } from '../getManager';
import { ZonesContainer } from '../zones/ZonesContainer';
import type { WidgetTabButton } from './WidgetTabButton';
import { WidgetTabState } from './WidgetTabState';

const app = startApp({ width: 900, height: 600 });

let grid: ZonesContainer;

beforeEach(() => {
  rootView().RemoveAllViews();
  openStage(null);
  grid = new ZonesContainer();
  rootView().AddView(grid);
});

/** A zone with widgets, of which the first is active. */
function makeZone(location: string, ...widgets: PlainWidget[]): StackedZone {
  const zone = new StackedZone(grid, location);
  for (const widget of widgets) {
    widget.GetZone = () => zone as never;
    zone.tabs.AddWidget(widget);
  }
  zone.tabs.ChangeActiveWidget(widgets[0] ?? null);
  return zone;
}

/** Gives the stack the size that it asks for, as the layout of the zones does when there is room. */
function layOut({ tabs, state }: StackedZone): void {
  tabs.SetContentWidth(tabs.GetRequestedWidth(state));
  tabs.SetContentHeight(tabs.GetRequestedHeight(state));
  app.run();
}

function tabsOf({ tabs }: StackedZone): WidgetTabButton[] {
  return tabs._GetTabHandle().GetViews() as WidgetTabButton[];
}

/** Left, top, right and bottom in another view. */
function edgesIn(view: View, other: View): number[] {
  const [x, y] = [other.GetLeftPosition(), other.GetTopPosition()];
  const edges = [view.GetLeftPosition() - x, view.GetTopPosition() - y];
  return [...edges, view.GetRightPosition() - x, view.GetBottomPosition() - y].map(Math.round);
}

describe('an open zone', () => {
  test.each([
    ['topLeft', [15, 15, 257, 252], [256, 15, 292, 75], [256, 74, 288, 134], [287, 18, 289, 72]],
    ['topRight', [43, 15, 285, 252], [8, 15, 44, 75], [12, 74, 44, 134], [11, 18, 13, 72]],
    ['topCenter', [8, 15, 292, 217], [8, 216, 68, 252], [67, 216, 127, 248], [11, 247, 65, 249]],
    ['bottomCenter', [8, 43, 292, 245], [8, 8, 68, 44], [67, 12, 127, 44], [11, 11, 65, 13]],
  ])('in %s shows its widget beside the tabs', (location, widgetEdges, activeEdges, inactiveEdges, stripeEdges) => {
    const widgets = [new PlainWidget('a'), new PlainWidget('b')];
    const zone = makeZone(location, ...widgets);
    zone.enter(ZoneState.Open);
    zone.tabs.SetDimensions(300, 260);
    app.run();
    const [active, inactive] = tabsOf(zone);
    const views = [widgets[0], active, inactive, active.GetActiveStripe()];
    expect(views.map((view) => edgesIn(view, zone.tabs))).toEqual([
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
    const widgets = [new PlainWidget('a'), new PlainWidget('b')];
    const zone = makeZone('topLeft', ...widgets);
    zone.enter(ZoneState.Open);
    const [active, inactive] = tabsOf(zone);
    expect([active.m_borderWidthMask, inactive.m_borderWidthMask]).toEqual([15 & ~Borders.Left, Borders.All]);
    expect(active.GetCornerRadiusMask()).toBe(Corners.Right);
    expect(widgets[0].GetCornerRadiusMask()).toBe(Corners.All & ~Corners.TopRight);
  });

  test('keeps the tabs apart from a widget that draws its own card', () => {
    const zone = makeZone('topLeft', new PlainWidget('a', { isFreeform: true }), new PlainWidget('b'));
    zone.enter(ZoneState.Open);
    layOut(zone);
    expect(zone.tabs.GetWidth()).toBe(200 + 23 + 40);
    const handle = zone.tabs._GetTabHandle();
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
    const zone = makeZone('topLeft', new PlainWidget('a', { isFreeform: true }));
    zone.enter(ZoneState.Open);
    expect(tabsOf(zone)).toHaveLength(0);
    zone.enter(ZoneState.Minimized);
    expect(tabsOf(zone)).toHaveLength(1);
  });

  test('has no tabs left when its only widget goes', () => {
    const widget = new PlainWidget('a');
    const zone = makeZone('topLeft', widget);
    zone.enter(ZoneState.Open);
    expect(tabsOf(zone)).toHaveLength(1);
    zone.tabs.RemoveWidget(widget);
    expect(tabsOf(zone)).toHaveLength(0);
  });
});

test.each([
  ['topLeft', ZoneState.Open, [200 + 59, 100 + 23]],
  ['topCenter', ZoneState.Open, [200 + 16, 100 + 59]],
  ['topLeft', ZoneState.Popup, [200 + 36, 100]],
  ['topLeft', ZoneState.Minimized, [44, 186]],
])('%s in state %i asks for the room of widget, tabs and margins', (location, state, size) => {
  const zone = makeZone(location, ...['a', 'b', 'c'].map((id) => new PlainWidget(id)));
  zone.enter(state);
  expect([zone.tabs.GetRequestedWidth(state), zone.tabs.GetRequestedHeight(state)]).toEqual(size);
});

describe('the state of the zone', () => {
  test('decides what shows', () => {
    const widget = new PlainWidget('a');
    const zone = makeZone('topLeft', widget);
    const seen = [ZoneState.Open, ZoneState.Minimized, ZoneState.Floating, ZoneState.Off, ZoneState.Popup].map(
      (state) => {
        zone.enter(state);
        return [zone.tabs._GetTabHandle().IsVisible(), widget.IsVisible()];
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
    zone.enter(state);
    const widget = new PlainWidget('a');
    zone.tabs.AddWidget(widget);
    expect([zone.tabs.GetActiveWidget(), widget.IsVisible()]).toEqual([widget, false]);
    zone.enter(ZoneState.Open);
    expect(widget.IsVisible()).toBe(true);
  });

  test('puts a popup at a point, and back into the zone afterwards', () => {
    const zone = makeZone('centerLeft', new PlainWidget('a'));
    zone.tabs.SetVerticalAlignment(VerticalAlignment.Middle);
    zone.enter(ZoneState.Popup, 400, 300);
    zone.tabs.SetVerticalAlignment(VerticalAlignment.Top);
    layOut(zone);
    expect(edgesIn(zone.tabs, rootView())).toEqual([282, 250, 518, 350]);
    zone.enter(ZoneState.Minimized);
    layOut(zone);
    expect(edgesIn(zone.tabs, rootView())).toEqual([0, 200, 44, 276]);
  });
});

describe('alignment', () => {
  test.each([
    ['centerLeft', VerticalAlignment.Top, [0, 200, 259, 316]],
    ['centerLeft', VerticalAlignment.Middle, [0, 242, 259, 358]],
    ['centerRight', VerticalAlignment.Bottom, [641, 284, 900, 400]],
  ])('%s %i keeps the stack at the edge of the screen', (location, alignment, edges) => {
    const zone = makeZone(location, new PlainWidget('a'));
    zone.enter(ZoneState.Open);
    zone.tabs.SetVerticalAlignment(alignment);
    layOut(zone);
    expect(edgesIn(zone.tabs, rootView())).toEqual(edges);
  });

  test('moves a stack by an offset along its tabs only', () => {
    const zone = makeZone('topCenter', new PlainWidget('a'));
    zone.enter(ZoneState.Open);
    zone.tabs.SetHorizontalAlignment(HorizontalAlignment.Center);
    zone.tabs.SetHorizontalAlignment(HorizontalAlignment.Center, 12);
    zone.tabs.SetVerticalAlignment(VerticalAlignment.Top, 7);
    layOut(zone);
    expect([zone.tabs.GetXTranslation(), zone.tabs.GetYTranslation()]).toEqual([12, 0]);
    expect(edgesIn(zone.tabs, rootView())).toEqual([342, 0, 558, 159]);
  });
});

describe('a tab', () => {
  function tap(zone: StackedZone, index: number): void {
    layOut(zone);
    app.input.tap(tabsOf(zone)[index]);
  }

  test('of the active widget minimizes the zone, another one brings its widget', () => {
    const widgets = [new PlainWidget('a'), new PlainWidget('b')];
    const zone = makeZone('topLeft', ...widgets);
    zone.enter(ZoneState.Open);
    tap(zone, 1);
    expect([zone.tabs.GetActiveWidget(), zone.asked]).toEqual([widgets[1], []]);
    tap(zone, 1);
    expect(zone.asked).toEqual([ZoneState.Minimized]);
  });

  test('of a minimized zone opens it with its widget', () => {
    const widgets = [new PlainWidget('a'), new PlainWidget('b')];
    const zone = makeZone('topLeft', ...widgets);
    zone.enter(ZoneState.Minimized);
    tap(zone, 1);
    expect([zone.tabs.GetActiveWidget(), zone.asked]).toEqual([widgets[1], [ZoneState.Open]]);
  });

  const { Open, Minimized, Popup } = ZoneState;
  test.each([
    ['centerRight', Minimized, 'Left', [Open]],
    ['centerRight', Open, 'Right', [Minimized]],
    ['centerRight', Open, 'Left', []],
    ['centerLeft', Open, 'Left', [Minimized]],
    ['centerLeft', Minimized, 'Right', [Open]],
    ['centerLeft', Popup, 'Left', []],
    ['topCenter', Open, 'Left', []],
    ['topCenter', Minimized, 'Right', []],
  ])('%s in state %i, swiped to the %s, asks for %j', (location, state, direction, asked) => {
    const zone = makeZone(location, new PlainWidget('a'));
    zone.enter(state);
    layOut(zone);
    const tab = tabsOf(zone)[0];
    const [x, y] = [tab.GetLeftPosition() + 10, tab.GetTopPosition() + 10];
    app.input.down({ x, y });
    app.input.up({ x: x + (direction === 'Left' ? -100 : 100), y });
    expect(zone.asked).toEqual(asked);
  });
});

test('the settings of the zone take the place of the tabs while they are open', () => {
  const widget = new PlainWidget('a');
  const zone = makeZone('topLeft', widget, new PlainWidget('b'));
  const announce = (isOpen: boolean) => {
    widget._SetIsZoneSettingsOpen(isOpen);
    const { ZoneSettingsOpened, ZoneSettingsClosed } = ConfigurableUiEvent;
    getManager().BroadcastMessage(isOpen ? ZoneSettingsOpened : ZoneSettingsClosed, [widget]);
    return [zone.tabs._GetTabHandle().IsVisible(), widget.GetCornerRadiusMask()];
  };
  zone.enter(ZoneState.Open);
  expect(announce(true)).toEqual([false, Corners.All]);
  zone.tabs.AddWidget(new PlainWidget('c'), false);
  expect(tabsOf(zone)).toHaveLength(0);
  expect(announce(false)).toEqual([true, Corners.All & ~Corners.TopRight]);
  expect(tabsOf(zone)).toHaveLength(3);
  announce(true);
  zone.isMerged = true;
  expect(announce(false)[0]).toBe(false);
});

test('a zone that leaves a merge presents the state that it took over', () => {
  const widget = new PlainWidget('a');
  const zone = makeZone('topLeft', widget);
  zone.tabs._GetTabHandle().Hide();
  widget.Hide();
  zone.state = ZoneState.Open;
  getManager().BroadcastMessage(ConfigurableUiEvent.ZoneUnmerged, [makeZone('topRight')]);
  expect(widget.IsVisible()).toBe(false);
  getManager().BroadcastMessage(ConfigurableUiEvent.ZoneUnmerged, [zone]);
  expect([widget.IsVisible(), zone.tabs._GetTabHandle().IsVisible()]).toEqual([true, true]);
});
