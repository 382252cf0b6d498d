/*
 * Drives merged zones through a simulated host, from the request to merge until the unmerge, and
 * checks frames, tabs, widget visibility and the messages sent. Before each test a fresh stage is
 * opened and the recorded messages are emptied; the helpers then read zones and widgets from the
 * shared stage variable. Merging, unmerging and state changes involve the host, so most results
 * are read only after it has settled. A forced unmerge is the exception and is checked at once.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { ZoneLocation } from '../../../../host/ui/configuration';
import { frameOf } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { configureStages, configureZones, openStageOf, type SizedWidget } from '../../../../test/widgets/zonedStage';
import type { View } from '../../views/View';
import { ConfigurableUiEvent, WidgetState, ZoneState } from '../enums';
import { getManager } from '../getManager';
import type { FrontstageImpl } from '../stages/FrontstageImpl';
import type { ConfigurableUiMergedZone } from './ConfigurableUiMergedZone';
import type { ConfigurableUiZone } from './ConfigurableUiZone';
import { WidgetLayoutManagerImpl } from './layout/WidgetLayoutManagerImpl';

const { Off, Minimized, Open, Popup } = ZoneState;

const host = startFramework({ width: 900, height: 900 });
// Each test opens its own stage, because the host remembers the zones' state.
const WIDGETS = { topLeft: 1, topCenter: 1, topRight: 0, centerLeft: 2, bottomLeft: 1, centerRight: 1, bottomRight: 1 };
/**
 * Each test case, including each row of a table, takes one stage off this list. It must stay at
 * least as long as the number of cases, because shifting an empty array gives undefined and
 * reading its id throws.
 */
const stages = Array.from({ length: 40 }, (_, i) => configureZones(`${i}`, WIDGETS, 'modal'));
const ui = configureStages(host, ...stages);

let stage: FrontstageImpl;

/**
 * The cast hides a missing zone, so a misspelt location fails only where the result is used.
 */
const zoneAt = (location: string) => stage.GetZone(location) as ConfigurableUiZone;
const widget = (id: string) => stage.GetControl(id) as SizedWidget;
const locationsOf = (zones: ConfigurableUiZone[]) => zones.map((zone) => zone.GetLocation());
/**
 * Rounding keeps fractions of a pixel from failing the comparisons of left, top, width and height.
 */
const roundFrameOf = (view: View) => frameOf(view).map(Math.round);
const tabsOf = (zone: ConfigurableUiZone | ConfigurableUiMergedZone) => zone.GetWidgetStack()!.m_handle;
const requests = () => host.sent.map(({ data }) => data);

/** Merges the first two zones as the user would, then adds the others. */
async function merge(...locations: ZoneLocation[]): Promise<ConfigurableUiMergedZone> {
  // The first location is the target throughout, and its widget is the one that shows after the
  // merge.
  const [first, ...others] = locations.map(zoneAt);
  for (const other of others) {
    const zones = stage.GetZones()!;
    // The target is looked up by its cell again in each round. At first the cell holds the plain
    // zone; after one merge it holds the merged zone, so the next round adds a member instead of
    // starting a second merge.
    zones.MergeZones(zones.GetZone(first.GetColumnIndex(), first.GetRowIndex())!, other);
    // The host has to answer before the next round, otherwise the grid would still return the
    // unmerged zone.
    await host.settle();
  }
  return first.GetParentMergedZone()!;
}

// Opening a stage causes traffic of its own, so the records are emptied afterwards. Their length
// is reset in place because the host keeps writing to the same arrays.
beforeEach(async () => {
  stage = await openStageOf(host, ui, stages.shift()!.id);
  host.sent.length = 0;
  host.log.length = 0;
});

// With cells of 300 by 300, centerLeft and bottomLeft start at row 1 and span two rows, which
// gives the frame 0, 300, 300, 600. The members are sorted by position, not by the order of
// merging: when topLeft joins last, it still comes first and moves the base index from 1 to 0.
test.each<[ZoneLocation[], object]>([
  [
    ['centerLeft', 'bottomLeft'],
    { column: 0, row: 1, spans: [1, 2], base: 1, members: ['centerLeft', 'bottomLeft'], frame: [0, 300, 300, 600] },
  ],
  [
    ['topCenter', 'topLeft'],
    { column: 0, row: 0, spans: [2, 1], base: 0, members: ['topLeft', 'topCenter'], frame: [0, 0, 600, 300] },
  ],
  [
    ['centerLeft', 'bottomLeft', 'topLeft'],
    {
      column: 0,
      row: 0,
      spans: [1, 3],
      base: 0,
      members: ['topLeft', 'centerLeft', 'bottomLeft'],
      frame: [0, 0, 300, 900],
    },
  ],
])('%j become one zone over their cells, which shows the widget of the first', async (locations, place) => {
  const merged = await merge(...locations);
  expect({
    column: merged.GetColumnIndex(),
    row: merged.GetRowIndex(),
    spans: [merged.GetColumnSpan(), merged.GetRowSpan()],
    base: merged.GetBaseIndex(),
    members: locationsOf(merged.GetChildZones()),
    frame: roundFrameOf(merged),
  }).toEqual(place);
  // The location is made of the names given when the zone was created. A third member arrives by a
  // later message and does not change it.
  expect(merged.GetLocation()).toBe(locations.slice(0, 2).join('_'));
  // The active member is the one named first, which need not be the uppermost or leftmost.
  expect(merged.GetActiveChildZone()).toBe(zoneAt(locations[0]));
  const hidden = locations.slice(1).map((location) => `${location} 1`);
  expect([widget(`${locations[0]} 1`), ...hidden.map(widget)].map((w) => w.IsVisible())).toEqual([
    true,
    ...hidden.map(() => false),
  ]);
  expect([merged.GetCurrentState(), zoneAt(locations[1]).GetCurrentState()]).toEqual([Open, Open]);
});

// One tab from topLeft, two from centerLeft and one from bottomLeft make four. Widgets of upper
// zones come first, so index 3 is the tab of bottomLeft although that zone was merged before
// topLeft.
test('all tabs of a merged zone fit in one line, and each shows its widget', async () => {
  const merged = await merge('centerLeft', 'bottomLeft', 'topLeft');
  const tabs = tabsOf(merged).GetViews();
  expect(tabs).toHaveLength(4);
  expect(tabs[3].GetBottomPosition()).toBeLessThan(merged.GetWidgetStack()!.GetBottomPosition());
  host.input.tap(tabsOf(merged).GetViews()[3]);
  expect(merged.GetActiveChildZone()).toBe(zoneAt('bottomLeft'));
  const active = widget('bottomLeft 1');
  expect([active.IsVisible(), widget('centerLeft 1').IsVisible()]).toEqual([true, false]);
  // Anything that extends beyond the member's own stack would be clipped.
  const [left, top, width, height] = roundFrameOf(active);
  const stack = roundFrameOf(active.GetParent()!);
  expect([
    left >= stack[0],
    top >= stack[1],
    left + width <= stack[0] + stack[2],
    top + height <= stack[1] + stack[3],
  ]).toEqual([true, true, true, true]);
});

describe('the state', () => {
  test('minimized leaves each member its own tabs in its own cell; one of them opens the merged zone', async () => {
    const merged = await merge('centerLeft', 'bottomLeft');
    // This is the tab of the widget that already shows, so tapping it minimizes the zone rather
    // than switching widgets.
    host.input.tap(tabsOf(merged).GetViews()[0]);
    await host.settle();
    expect([merged.GetCurrentState(), tabsOf(merged).IsVisible()]).toEqual([Minimized, false]);
    for (const zone of merged.GetChildZones()) {
      const [, top, , height] = roundFrameOf(tabsOf(zone));
      expect([tabsOf(zone).IsVisible(), top > zone.GetTopPosition(), top + height < zone.GetBottomPosition()]).toEqual([
        true,
        true,
        true,
      ]);
    }
    // The tapped tab belongs to the member's own stack, yet the merged zone as a whole opens, with
    // that member's widget showing.
    host.input.tap(tabsOf(zoneAt('bottomLeft')).GetViews()[0]);
    await host.settle();
    expect([
      merged.GetCurrentState(),
      widget('bottomLeft 1').IsVisible(),
      tabsOf(zoneAt('bottomLeft')).IsVisible(),
    ]).toEqual([Open, true, false]);
  });

  test('popup has a position, which is forgotten afterwards', async () => {
    const merged = await merge('centerLeft', 'bottomLeft');
    const heard = widget('bottomLeft 1').heard;
    // The widget adds to this array, so it is emptied in place to drop what was heard during
    // opening and merging.
    heard.length = 0;
    // The position is rounded before it is sent: 400.4 becomes 400 and 420.6 becomes 421. It
    // stands for the centre of the popup, hence the half width and half height below.
    merged.ChangeZoneState(Popup, 400.4, 420.6);
    await host.settle();
    expect(requests().at(-1)).toMatchObject({ uniqueId: merged.GetUniqueId(), PositionX: 400, PositionY: 421 });
    const stack = merged.GetWidgetStack()!;
    expect(stack.GetLeftPosition() + stack.GetWidth() / 2).toBeCloseTo(400);
    expect(stack.GetTopPosition() + stack.GetHeight() / 2).toBeCloseTo(421);
    expect([merged.m_lastPopupX, merged.m_lastPopupY]).toEqual([400, 421]);
    merged.ChangeZoneState(Open);
    await host.settle();
    expect([merged.m_lastPopupX, merged.m_lastPopupY]).toEqual([null, null]);
    // The widget of bottomLeft is hidden behind that of centerLeft but still hears both changes,
    // because the merged zone passes them to its members.
    expect(heard.map((args) => args.GetNewState())).toEqual([Popup, Open]);
  });

  test('sent to one member only leaves the merged zone in charge of the widget and the tabs', async () => {
    await merge('centerLeft', 'bottomLeft');
    const { left, top } = host.nativeOf(widget('centerLeft 1')).frame;
    // The notification carries the id of the member, not that of the merged zone, so the member
    // alone is told to become a popup.
    ui.notify(zoneAt('centerLeft').GetUniqueId(), 'ChangeState', { NewState: 'popup', PositionX: 400, PositionY: 420 });
    await host.settle();
    expect(tabsOf(zoneAt('centerLeft')).IsVisible()).toBe(false);
    expect(host.nativeOf(widget('centerLeft 1')).frame).toMatchObject({ left, top });
  });

  test('off shows nothing of any member', async () => {
    const merged = await merge('centerLeft', 'bottomLeft');
    merged.ChangeZoneState(Off);
    await host.settle();
    const views = [
      tabsOf(merged),
      ...merged.GetChildZones().map(tabsOf),
      ...['centerLeft 1', 'bottomLeft 1'].map(widget),
    ];
    expect(views.map((view) => view.IsVisible())).toEqual(views.map(() => false));
  });
});

describe('unmerging', () => {
  test('keeps the state of the active member, and requests the default states of the others', async () => {
    // Set before the merge, so that the unmerge has a default state for bottomLeft that differs
    // from its current one.
    zoneAt('bottomLeft').SetDefaultState(Minimized);
    const merged = await merge('centerLeft', 'bottomLeft', 'topLeft');
    const order: string[] = [];
    // A push returns the new length, which is at least 1, so the comparison makes the listener
    // return false after recording the zone.
    const listener = (zone: ConfigurableUiZone) => order.push(zone.GetLocation()) < 0;
    getManager().RegisterMessageListener(ConfigurableUiEvent.ZoneUnmerged, listener);
    merged.Unmerge();
    // Without force the unmerge is only a request, so all three members are still there until the
    // host answers.
    expect(merged.GetChildZones()).toHaveLength(3);
    await host.settle();
    getManager().UnregisterMessageListener(null, listener);

    // Members are released from last to first, the reverse of their order from top to bottom.
    expect(order).toEqual(['bottomLeft', 'centerLeft', 'topLeft']);
    expect([merged.__destroyed, stage.GetZone(merged.GetLocation())]).toEqual([true, undefined]);
    const zones = ['topLeft', 'centerLeft', 'bottomLeft'].map(zoneAt);
    // centerLeft was active and keeps Open, topLeft gets its default, which is Open too, and
    // bottomLeft goes to Minimized.
    expect(zones.map((zone) => zone.GetCurrentState())).toEqual([Open, Open, Minimized]);
    expect(zones.map((zone) => zone.GetParent() === stage.GetZones())).toEqual([true, true, true]);
    const shown = ['topLeft 1', 'centerLeft 1', 'centerLeft 2', 'bottomLeft 1'].filter((id) => widget(id).IsVisible());
    expect(shown).toEqual(['topLeft 1', 'centerLeft 1']);
    // Only the two open zones are checked; their stacks must have shrunk from the merged height
    // back into their own cells.
    for (const zone of zones.slice(0, 2)) {
      const stack = zone.GetWidgetStack()!;
      expect(stack.GetTopPosition()).toBeGreaterThanOrEqual(zone.GetTopPosition());
      expect(stack.GetBottomPosition()).toBeLessThanOrEqual(zone.GetBottomPosition());
    }
  });

  test('by force does not wait for the host', async () => {
    const merged = await merge('centerLeft', 'bottomLeft');
    merged.Unmerge(true);
    // Read before settling, to show that the zone is gone without an answer. The request was still
    // sent, and the states are read again once the host has dealt with it.
    expect([merged.__destroyed, zoneAt('bottomLeft').IsMerged()]).toEqual([true, false]);
    await host.settle();
    expect(['centerLeft', 'bottomLeft'].map((location) => zoneAt(location).GetCurrentState())).toEqual([Open, Open]);
  });

  test('shows the widgets that were added while another member was active', async () => {
    const late = widget('centerRight 1');
    // Being off during the merge, this widget leaves its stack without an active one. Opening it
    // later does not activate it, since bottomRight is showing; the unmerge then activates the
    // first widget of such a stack.
    late._ChangeWidgetState(WidgetState.Off, true);
    const merged = await merge('bottomRight', 'centerRight');
    late._ChangeWidgetState(WidgetState.Open, true);
    expect(late.IsVisible()).toBe(false);
    merged.Unmerge();
    await host.settle();
    expect(late.IsVisible()).toBe(true);
  });

  test('of a destroyed member leaves the others merged, with the gap between them', async () => {
    const merged = await merge('centerLeft', 'bottomLeft', 'topLeft');
    const zone = zoneAt('centerLeft');
    // The merged zone must hand the stack back before the member leaves its parent, since removing
    // a view destroys it. False means that the host is not told.
    merged.OnZoneRemoved(zone, false);
    zone._RemoveFromParent();
    expect(locationsOf(merged.GetChildZones())).toEqual(['topLeft', 'bottomLeft']);
    // Rows 0 and 2 remain, so the span is 2 - 0 + 1 = 3 although only two sections are left.
    expect([merged.GetBaseIndex(), merged.GetSpan(), merged.GetWidgetStack()!.GetSectionCount()]).toEqual([0, 3, 2]);
    expect(widget('topLeft 1').IsVisible()).toBe(true);
    stage.UpdateZonesLayout();
    host.run();
    expect(roundFrameOf(merged)).toEqual([0, 0, 300, 900]);
    merged.OnZoneRemoved(zoneAt('topLeft'), true);
    // With topLeft gone, the first and last member are both bottomLeft, so the base moves to row 2
    // and the span drops to 1.
    expect([merged.GetBaseIndex(), merged.GetSpan()]).toEqual([2, 1]);
    expect(requests().at(-1)).toMatchObject({ requestId: 'removeZoneFromMerge', zone: 'topLeft' });
  });
});

describe('a merge that fails', () => {
  // The spy still runs the real method and only counts its calls.
  const layoutPass = vi.spyOn(WidgetLayoutManagerImpl.prototype, 'UpdateLayout');
  // Earlier calls are cleared first, so the answer depends solely on the pass requested here. A
  // merge that was left pending would keep the count at zero.
  const isLaidOut = () => {
    layoutPass.mockClear();
    stage.UpdateZonesLayout();
    return layoutPass.mock.calls.length > 0;
  };

  test.each(['mergeZones', 'addZoneToMerge'])(
    'because "%s" is refused does not hold the layout back',
    async (request) => {
      // With a merged zone already in cell 0, 1, the same call below sends a request to add a
      // member instead of one to merge two zones.
      if (request === 'addZoneToMerge') await merge('centerLeft', 'bottomLeft');
      ui.refused.add(request);
      const zones = stage.GetZones()!;
      zones.MergeZones(zones.GetZone(0, 1)!, zones.GetZone(0, 0)!);
      await host.settle();
      // The set belongs to the host configuration shared by the tests, so a request left in it
      // would be refused in later ones too.
      ui.refused.delete(request);
      expect([zoneAt('topLeft').IsMerged(), isLaidOut()]).toEqual([false, true]);
    },
  );

  // A missing location is filtered out and leaves one zone, and missing options leave none; either
  // way there is no second zone to merge with.
  test.each([
    ['one of its zones is not there', ['centerLeft', 'bottomCenter']],
    ['it names none', undefined],
  ])('because %s leaves the zones as they are', async (_what, subZones) => {
    const uniqueId = `${stage.GetFrontstageId()}/odd`;
    ui.openControl({ uniqueId, classId: 'MergedZone', id: 'odd', type: 'ControlHost', options: { subZones } });
    ui.notify(uniqueId, 'AddZone', { zoneLocation: 'topLeft', currentState: 'open' });
    await host.settle();
    const odd = stage.NotificationTargets.get(uniqueId) as ConfigurableUiMergedZone;
    expect([odd.GetWidgetStack(), zoneAt('centerLeft').IsMerged(), isLaidOut()]).toEqual([null, false, true]);
    // One warning comes from the failed merge, the other from the added zone, which has no merged
    // stack to join.
    expect(host.log.filter(({ level }) => level === 'warning')).toHaveLength(2);
    // A merged zone without members must still be able to end, or its id would stay registered as
    // a target.
    ui.notify(uniqueId, 'Unmerge');
    await host.settle();
    expect([odd.__destroyed, stage.NotificationTargets.has(uniqueId), isLaidOut()]).toEqual([true, false, true]);
  });
});

test('the widget of another member shows when the active one is the last to leave its zone', async () => {
  const merged = await merge('bottomLeft', 'centerLeft');
  widget('bottomLeft 1')._ChangeWidgetState(WidgetState.Hidden, true);
  expect([merged.GetActiveChildZone(), widget('centerLeft 1').IsVisible()]).toEqual([zoneAt('centerLeft'), true]);
  // Only the two widgets of centerLeft keep tabs; the hidden one still counts as a hidden widget
  // of the merged stack.
  expect(tabsOf(merged).GetViews()).toHaveLength(2);
  expect([merged.HasVisibleWidgets(), merged.GetWidgetStack()!.HasHiddenWidgets()]).toEqual([true, true]);
});

test('a widget added while all members are empty is shown, in any member, until the next one replaces it', async () => {
  const widgets = ['bottomLeft 1', 'centerLeft 1', 'centerLeft 2'].map(widget);
  for (const each of widgets) each._ChangeWidgetState(WidgetState.Off, true);
  const merged = await merge('bottomLeft', 'centerLeft');
  expect(merged.GetWidgetStack()!.IsEmpty()).toBe(true);
  // The third widget opens first and shows at once. The first one opens later and has to wait
  // until the third is off, despite its place in the array.
  widgets[2]._ChangeWidgetState(WidgetState.Open, true);
  widgets[0]._ChangeWidgetState(WidgetState.Open, true);
  expect(widgets.map((each) => each.IsVisible())).toEqual([false, false, true]);
  widgets[2]._ChangeWidgetState(WidgetState.Off, true);
  expect(widgets.map((each) => each.IsVisible())).toEqual([true, false, false]);
});

test('the settings of the zone replace the tabs while they are open', async () => {
  const merged = await merge('centerLeft', 'bottomLeft');
  const settingsOf = (id: string, isOpen: boolean) => {
    widget(id)._SetIsZoneSettingsOpen(isOpen);
    const event = isOpen ? ConfigurableUiEvent.ZoneSettingsOpened : ConfigurableUiEvent.ZoneSettingsClosed;
    getManager().BroadcastMessage(event, [widget(id)]);
    return tabsOf(merged).IsVisible();
  };
  // Only the settings of the active widget hide the tabs: those of bottomLeft leave them visible,
  // those of centerLeft do not.
  expect([settingsOf('bottomLeft 1', true), settingsOf('centerLeft 1', true)]).toEqual([true, false]);
  expect(settingsOf('centerLeft 1', false)).toBe(true);
  expect(tabsOf(merged).GetViews()).toHaveLength(3);
  host.run();
  expect(tabsOf(merged).GetBottomPosition()).toBeLessThan(merged.GetWidgetStack()!.GetBottomPosition());
  settingsOf('centerLeft 1', true);
  // Minimizing while the settings are open means that closing them must not bring the merged tabs
  // back, because the members show their own tabs in that state.
  merged.ChangeZoneState(Minimized, null, null, true);
  expect(settingsOf('centerLeft 1', false)).toBe(false);
});

test('a merge outlives its stage', async () => {
  const [here, other] = ['kept', 'other'].map((id) => configureZones(id, { centerLeft: 1, bottomLeft: 1 }));
  const keeping = configureStages(host, here, other);
  stage = await openStageOf(host, keeping, 'kept');
  const merged = await merge('centerLeft', 'bottomLeft');
  await openStageOf(host, keeping, 'other');
  expect(merged.GetWidgetStack()!.IsVisible()).toBe(false);
  stage = await openStageOf(host, keeping, 'kept');
  // Column 0, row 2 is the cell of bottomLeft, so finding the same object there shows that the
  // merge was kept and not made anew.
  expect(stage.GetZones()!.GetZone(0, 2)).toBe(merged);
  expect([widget('centerLeft 1').IsVisible(), widget('bottomLeft 1').IsVisible()]).toEqual([true, false]);
  expect(tabsOf(merged).GetViews()).toHaveLength(2);
});
