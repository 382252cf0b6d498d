/*
 * Runs a zone inside a real stage on a simulated host, and checks its placement, option defaults,
 * state changes and footer widget. Before each test a fresh stage is opened, and the shared
 * variables for the stage and its top left zone are set again. An unforced state change goes out
 * as a request, which the tests read from the host's list of sent messages, and takes effect once
 * the host has settled. A forced one is applied at once. A shared mock records what the zone
 * announces afterwards.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { startFramework } from '../../../../test/startFramework';
import { configureStages, configureZones, openStageOf, type SizedWidget } from '../../../../test/widgets/zonedStage';
import { destroyView } from '../../views/helpers/destroyView';
import type { View } from '../../views/View';
import { ConfigurableUiEvent, WidgetState, ZoneState } from '../enums';
import { getManager } from '../getManager';
import { IConfigurableCreateInfo } from '../items/IConfigurable';
import type { FrontstageImpl } from '../stages/FrontstageImpl';
import { ConfigurableUiZone } from './ConfigurableUiZone';

const { Off, Minimized, Open, Popup } = ZoneState;
/**
 * The numbers say how many widgets a zone gets. Two in the top left allow tests with a widget
 * behind another tab, or with one that replaces another.
 */
const WIDGETS = {
  topLeft: 2,
  topCenter: 1,
  topRight: 1,
  centerLeft: 1,
  centerRight: 1,
  bottomLeft: 1,
  bottomCenter: 1,
};
/**
 * The bottom right zone is not in the table above, but each stage is configured with it, so it is
 * tested like the others.
 */
const LOCATIONS = [...Object.keys(WIDGETS), 'bottomRight'];
const SIZE = { width: 900, height: 600 };

const host = startFramework(SIZE);
// Each test opens its own stage, because the host remembers the zones' state.
const stages = Array.from({ length: 30 }, (_, i) => configureZones(`${i}`, { ...WIDGETS, bottomRight: 1 }, 'modal'));
/**
 * This has to come before the first test, since the tests take their stages out of the array one
 * by one.
 */
const ui = configureStages(host, ...stages);
const announced = vi.fn();

let stage: FrontstageImpl;
let zone: ConfigurableUiZone;

const zoneAt = (location: string) => stage.GetZone(location) as ConfigurableUiZone;
const widget = (id: string) => stage.GetControl(id) as SizedWidget;

/** Creates a zone that the host doesn't know. */
function makeZone(options: object): ConfigurableUiZone {
  // The cast lets tests leave out options or pass unknown values, which the type would forbid.
  return new ConfigurableUiZone(new IConfigurableCreateInfo('Zone', 'apart', 'apart', null), options as never);
}

beforeEach(async () => {
  // Each test case uses up one stage. With more cases than stages, shift would return undefined
  // and the set-up would throw.
  stage = await openStageOf(host, ui, stages.shift()!.id);
  zone = zoneAt('topLeft');
  announced.mockReset();
  // The mock outlives the single test, so the previous registration is taken back before a new one
  // is made. Otherwise the exact call lists below could contain repeated calls.
  getManager().UnregisterMessageListener(null, announced);
  getManager().RegisterMessageListener(ConfigurableUiEvent.ZoneStateChanged, announced);
  // Drops what opening the stage has sent, so that tests can compare the whole list.
  host.sent.length = 0;
});

/** How far the centre of a view is from that of the screen, along one axis. */
function distance(view: View, isVertical: boolean): number {
  // A view with its top at 0 and a height of 200 has its centre at 100. The screen's centre is at
  // 300, which gives -200, and so a distance of 200.
  const center = isVertical
    ? view.GetTopPosition() + view.GetHeight() / 2 - SIZE.height / 2
    : view.GetLeftPosition() + view.GetWidth() / 2 - SIZE.width / 2;
  return Math.abs(center);
}

test.each(LOCATIONS)('the widgets of zone %s are placed in its cell, with the tabs towards the content', (location) => {
  const cell = zoneAt(location);
  const shown = widget(`${location} 1`);
  // Only topCenter and bottomCenter end with a capital "Center". Their tabs are at the bottom or
  // top, while all other zones have them at the left or right.
  const isVertical = location.endsWith('Center');
  expect(shown.IsVisible()).toBe(true);
  // The tabs face the content, so they must be nearer to the middle of the screen than the widget
  // itself.
  expect(distance(cell.GetWidgetStack()!.m_handle, isVertical)).toBeLessThan(distance(shown, isVertical));
  expect(shown.GetLeftPosition()).toBeGreaterThan(cell.GetLeftPosition());
  expect(shown.GetTopPosition()).toBeGreaterThan(cell.GetTopPosition());
  expect(shown.GetRightPosition()).toBeLessThan(cell.GetRightPosition());
  expect(shown.GetBottomPosition()).toBeLessThan(cell.GetBottomPosition());
});

test('options missing from the configuration default to off, empty or not allowed', () => {
  // The current state is given as a configuration string, while the previous and default states
  // are left out and fall back to Off.
  const plain = makeZone({ location: 'topLeft', currentState: 'open' });
  expect([plain.GetCurrentState(), plain.GetPreviousState(), plain.GetDefaultState()]).toEqual([Open, Off, Off]);
  expect([plain.GetIconPath(), plain.AllowsMerging(), plain.HasVisibleWidgets()]).toEqual([null, false, false]);
  const nowhere = makeZone({ location: 'middle', currentState: 'ajar' });
  // An unknown location has no cell, so no widget stack is created here. The forced change after
  // it must cope with a zone that has no stack.
  nowhere.OnStageChanged(stage);
  nowhere.ChangeZoneState(Open, null, null, true);
  expect([nowhere.GetColumnIndex(), nowhere.GetRowIndex(), nowhere.GetWidgetStack()]).toEqual([-1, -1, null]);
});

describe('a state', () => {
  // Coordinates are rounded to whole numbers, with halves going up: 10.5 becomes 11, but -2.5
  // becomes -2. A position needs both values, so one alone is left out of the request.
  test.each([
    ['both coordinates', [10.5, 20.4], { PositionX: 11, PositionY: 20 }],
    ['negative ones', [-2.5, -2.6], { PositionX: -2, PositionY: -3 }],
    ['one alone', [10, null], {}],
  ])('is requested from the host, with %s', (_what, [x, y], position) => {
    zone.ChangeZoneState(Popup, x, y);
    expect(host.sent.map(({ data }) => data)).toEqual([
      { requestId: 'ChangeState', uniqueId: zone.GetUniqueId(), NewState: 'popup', ...position },
    ]);
    // The request alone changes nothing. The host has not been given time to answer yet.
    expect(zone.GetCurrentState()).toBe(Open);
  });

  test('that the host refuses leaves the zone unchanged, and the caller is notified', async () => {
    const refused = vi.fn();
    // The refusals are shared by all tests. This one is deleted again before the assertion, so a
    // failure here cannot affect later tests.
    ui.refused.add('ChangeState');
    zone.ChangeZoneState(Minimized, null, null, false, refused);
    await host.settle();
    ui.refused.delete('ChangeState');
    expect([zone.GetCurrentState(), refused.mock.calls.length]).toEqual([Open, 1]);
  });

  test('is announced to the open widgets before the change, and to all listeners after it', async () => {
    const [shown, other] = [widget('topLeft 1'), widget('topLeft 2')];
    let stateMeanwhile: ZoneState | null = null;
    // Replacing the method on this one widget lets the test read the zone's state at the very
    // moment the widget is told.
    shown.OnZoneStateChange = () => {
      stateMeanwhile = zone.GetCurrentState();
    };
    other.heard = [];
    zone.ChangeZoneState(Popup, 300, 200);
    await host.settle();
    // The widget still saw Open, so the zone changes its own state only after telling its widgets.
    expect([stateMeanwhile, zone.GetCurrentState(), zone.GetPreviousState()]).toEqual([Open, Popup, Open]);
    expect(other.heard).toMatchObject([
      { m_previousState: Open, m_newState: Popup, m_popupXPosition: 300, m_popupYPosition: 200 },
    ]);
    expect(other.heard[0].GetFullScreenContainer()).toBe(stage.GetViewContext()!.GetContainerView());
    expect(announced.mock.calls).toEqual([[zone, 300, 200]]);
  });

  test('that the zone is already in is applied only with force, and is then not recorded again', () => {
    zone.ChangeZoneState(Minimized, null, null, true);
    // The first forced change has been announced as well, and must not count below.
    announced.mockClear();
    // Plays a message from the host that names the current state. Without force it must have no
    // effect.
    zone.OnChangeZoneState({ NewState: 'minimized' });
    expect(announced).not.toHaveBeenCalled();
    zone.ChangeZoneState(Minimized, null, null, true);
    // Recording the repeated change would have made Minimized the previous state, too, and the way
    // back to Open would be lost.
    expect([zone.GetCurrentState(), zone.GetPreviousState()]).toEqual([Minimized, Open]);
    expect([announced.mock.calls, host.sent]).toEqual([[[zone, null, null]], []]);
  });
});

test('the widgets are hidden and shown with the zone, although they are not its children', () => {
  // The widget stack hangs in the stage's container view and not in the zone, so hiding the zones
  // doesn't hide it by itself.
  stage.GetZones()!.Hide();
  expect(widget('topLeft 1').IsVisible()).toBe(false);
  stage.GetZones()!.Show();
  // Only the widget of the active tab comes back. The second one stays hidden behind it.
  expect([widget('topLeft 1').IsVisible(), widget('topLeft 2').IsVisible()]).toEqual([true, false]);
});

describe('a widget in the footer', () => {
  const putIntoFooter = (id: string) => widget(id)._ChangeWidgetState(WidgetState.Footer, true);

  test('is one of the zone’s visible widgets until it leaves; a later one replaces it', () => {
    putIntoFooter('topLeft 1');
    putIntoFooter('topLeft 2');
    // The footer widgets have left the stack, so it is the recorded footer widget alone that makes
    // the zone count as having visible ones.
    expect([zone.GetWidgetStack()!.IsEmpty(), zone.HasVisibleWidgets()]).toEqual([true, true]);
    // The zone has recorded the second widget by now, so the first one's leaving must not clear
    // that record.
    widget('topLeft 1')._ChangeWidgetState(WidgetState.Off, true);
    expect(zone.m_footerWidget).toBe(widget('topLeft 2'));
    widget('topLeft 2')._ChangeWidgetState(WidgetState.Off, true);
    expect(zone.HasVisibleWidgets()).toBe(false);
  });

  test('is destroyed when it is removed; one that is not the recorded footer stays', () => {
    const [former, latter] = [widget('topLeft 1'), widget('topLeft 2')];
    putIntoFooter('topLeft 1');
    putIntoFooter('topLeft 2');
    // The former is no longer the recorded footer widget, so the call goes to the stack, which
    // doesn't destroy it. The latter matches the record and is destroyed.
    zone.RemoveWidget(former);
    zone.RemoveWidget(latter);
    expect([former.__destroyed, latter.__destroyed, zone.HasVisibleWidgets()]).toEqual([false, true, false]);
  });

  test.each([
    ['ends with its zone', true],
    ['lives on when another stage has it by now', false],
  ])('%s', (_what, isOwn) => {
    const footer = widget('topLeft 1');
    const stack = zone.GetWidgetStack()!;
    putIntoFooter('topLeft 1');
    // A stage other than the zone's own is enough for the zone to leave the widget alone. Null
    // serves for that here.
    if (!isOwn) footer.CurrentStage = null;
    destroyView(zone);
    expect([footer.__destroyed, stack.__destroyed]).toEqual([isOwn, true]);
    footer.CurrentStage = stage;
  });
});
