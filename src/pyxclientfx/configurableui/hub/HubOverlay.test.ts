/*
 * Drives the hub with simulated mouse, touch and key input, or calls it directly, and compares
 * what is then on screen and the state of the chosen zone with what a user should get. One host,
 * window and pair of configured stages serve the whole run, while the stage is reopened and the
 * hub shown again before a test starts. Zone states change through the host, which answers later,
 * so a test has to settle before it looks at the result. A test that resizes the window or delays
 * the host must undo that itself, because the cleanup does not.
 */
import { afterEach, beforeEach, describe, expect, test } from 'vitest';
import type { ZoneLocation } from '../../../../host/ui/configuration';
import { startFramework } from '../../../../test/startFramework';
import { configureStages, configureZones, openStageOf } from '../../../../test/widgets/zonedStage';
import { View } from '../../views/View';
import { ZoneState } from '../enums';
import type { FrontstageImpl } from '../stages/FrontstageImpl';
import type { ConfigurableUiZone } from '../zones/ConfigurableUiZone';
import type { HubOverlay } from './HubOverlay';
import { OctantState } from './octantLooks';

const host = startFramework({ width: 1000, height: 800 });
/**
 * The 0 gives bottomRight a zone without widgets, a different case from a place such as topRight
 * that has no zone here. Both must end up as disabled octants.
 */
const plant = configureZones('Plant', { topLeft: 1, topCenter: 1, centerLeft: 1, bottomLeft: 1, bottomRight: 0 });
for (const zone of plant.zones!) zone.label = `Zone ${zone.location}`;
const ui = configureStages(
  host,
  { ...plant, hubEnabled: true },
  { ...configureZones('Other', { topRight: 1, bottomLeft: 1 }), hubEnabled: true },
);

/** The hub's centre in most tests, with room for it on all sides. */
const CENTRE = { x: 500, y: 400 };
/** Points on the buttons, and on the stage outside the hub. */
const TOP_LEFT = { x: 412, y: 312 };
const TOP_CENTER = { x: 501, y: 275 };
const RIGHT = { x: 626, y: 400 };
const OUTSIDE = { x: 900, y: 700 };

/**
 * Reassigned when a test opens another stage. The helpers below read both variables at call time,
 * so they follow the switch.
 */
let stage: FrontstageImpl;
let hub: HubOverlay;

const zone = (location: ZoneLocation) => stage.GetZone(location) as ConfigurableUiZone;
const states = () => hub.m_hubRadialControl.m_hubOctants.map((octant) => OctantState[octant.m_state!]);
const label = () =>
  hub.m_hubRadialControl.m_hubLabel.IsVisible() ? hub.m_hubRadialControl.m_hubLabel.GetText() : null;
const isHubShown = () => hub.m_hubRadialControl.IsVisible();
/** What the user currently sees. */
const shown = () => (isHubShown() ? 'hub' : hub.IsVisible() ? 'zone' : 'stage');

beforeEach(async () => {
  stage = await openStageOf(host, ui, 'Plant');
  hub = stage.GetHubControl()!;
  for (const widget of stage.GetWidgets().values()) widget.SetBackgroundColor(0xffffffff);
  hub.Open(CENTRE.x, CENTRE.y);
  await host.settle();
});

afterEach(async () => {
  // Refusals go first, because the dismissals below ask the host for a state change and would be
  // refused as well.
  ui.refused.clear();
  // Asks the octants directly instead of the hub: after a refused dismissal the hub has forgotten
  // its octant, though the zone is still popped up.
  for (const octant of hub.m_hubRadialControl.m_hubOctants) octant.DismissPopUpZone();
  await host.settle();
  hub.Close();
});

test('the octants represent the zones clockwise, and those without widgets are disabled', () => {
  // Positions are taken relative to the radial control, so they don't depend on where the hub was
  // opened.
  const places = hub.m_hubRadialControl.m_hubOctants.map((octant) => {
    const left = octant.GetLeftPosition() - hub.m_hubRadialControl.GetLeftPosition();
    const top = octant.GetTopPosition() - hub.m_hubRadialControl.GetTopPosition();
    return `${octant.GetZone()?.GetLocation() ?? '-'} ${left.toFixed(2)} ${top.toFixed(2)}`;
  });
  expect(places).toEqual([
    'topLeft 38.50 40.15',
    'topCenter 127.50 3.15',
    '- 215.50 40.15',
    '- 252.50 129.15',
    'bottomRight 215.50 217.15',
    '- 127.50 254.15',
    'bottomLeft 38.50 217.15',
    'centerLeft 1.50 129.15',
  ]);
  const [off, on] = ['Disabled', 'Normal'];
  expect(states()).toEqual([on, on, off, off, off, off, on, on]);
});

test.each([
  ['on the sector border, clockwise of it', Math.sin(-1.178), -Math.cos(-1.178), 0],
  ['just before it', Math.sin(-1.179), -Math.cos(-1.179), 7],
  ['straight up', 0, -10, 1],
  ['to the right', 10, 0, 3],
  ['straight down', 0, 10, 5],
  ['to the left', -10, 0, 7],
  ['on the centre', 0, 0, 0],
])('%s lies an octant', (_, x, y, index) => {
  expect(hub.GetOctantIndex(CENTRE.x + x, CENTRE.y + y)).toBe(index);
});

test('a docked hub keeps clear of the edges of the stage, a free one opens where it is asked to', () => {
  const openAt = (...args: Parameters<HubOverlay['Open']>) => {
    hub.Open(...args);
    const { m_hubRadialControl: control } = hub;
    // Half of the container's width and height, which the control is shifted by so that its middle
    // lies on the hub's centre.
    const center = [control.GetLeftPosition() + 149.5, control.GetTopPosition() + 151.5];
    expect(center).toEqual([hub.m_hubCenter.x, hub.m_hubCenter.y]);
    return center;
  };
  // The centre keeps 159.5 from the edges. In the stage of 1000 by 800, x = 10 is raised to 159.5
  // and y = 790 is lowered to 800 - 159.5 = 640.5.
  expect(openAt(10, 790)).toEqual([159.5, 640.5]);
  expect(openAt(990, 10)).toEqual([840.5, 159.5]);
  // Without a fourth argument, repositioning follows the docked flag, so a free hub is not moved.
  expect(openAt(10, 790, false)).toEqual([10, 790]);
  expect(openAt(10, 790, true, false)).toEqual([10, 790]);
});

describe('by pointer', () => {
  test('a mouse hovers, presses and pops a zone up; a press outside the zone dismisses it', async () => {
    host.input.move(TOP_LEFT, 'mouse');
    expect([states()[0], label()]).toEqual(['Hovered', 'Zone topLeft']);
    host.input.move(RIGHT, 'mouse');
    // The octant on the right has no zone: it stays disabled under the pointer and clears the
    // label, while the first one loses its hover.
    expect([states()[0], states()[3], label()]).toEqual(['Normal', 'Disabled', null]);
    host.input.move(TOP_LEFT, 'mouse');
    host.input.down(TOP_LEFT, 'mouse');
    expect(states()[0]).toBe('Pressed');
    host.input.up(TOP_LEFT, 'mouse');
    await host.settle();
    expect([shown(), zone('topLeft').GetCurrentState()]).toEqual(['zone', ZoneState.Popup]);

    const stack = zone('topLeft').GetWidgetStack()!;
    const middle = stack.GetLeftPosition() + stack.GetWidth() / 2;
    expect(Math.abs(middle - CENTRE.x)).toBeLessThan(30);
    // A tap on the zone's own widgets must not reach the overlay behind it, which would dismiss
    // the zone.
    host.input.tap(stack);
    await host.settle();
    expect(shown()).toBe('zone');

    host.input.tap(OUTSIDE);
    await host.settle();
    expect([shown(), zone('topLeft').GetCurrentState()]).toEqual(['stage', ZoneState.Open]);
  });

  // The release decides, not the press: a drag from the empty octant onto a button chooses that
  // button. Off the hub, a release closes it unless the press began inside, in which case the hub
  // stays open for another try.
  test.each([
    ['a tap on an empty octant', RIGHT, RIGHT, 'stage'],
    ['a tap outside the hub', OUTSIDE, OUTSIDE, 'stage'],
    ['a press dragged off the hub', TOP_LEFT, OUTSIDE, 'hub'],
    ['a press dragged onto a button', RIGHT, TOP_CENTER, 'zone'],
  ])('%s', async (_, from, to, result) => {
    host.input.drag(from, to.x - from.x, to.y - from.y);
    await host.settle();
    expect(shown()).toBe(result);
  });

  test('a free hub chooses by direction from anywhere, and is docked afterwards', async () => {
    hub.Open(CENTRE.x, CENTRE.y, false);
    // This point is 380 above the centre, far beyond the buttons. A free hub skips the distance
    // check, so the direction alone selects octant 1.
    host.input.tap({ x: 500, y: 20 });
    await host.settle();
    expect([shown(), zone('topCenter').GetCurrentState()]).toEqual(['zone', ZoneState.Popup]);
    expect(hub.m_hubNotDocked).toBe(false);
  });

  test('the pointer leaves a button at a greater distance than it enters it', () => {
    const beside = (distance: number) =>
      hub.IsOffHoveredZone(CENTRE.x - 88 - distance * Math.SQRT1_2, CENTRE.y - 88 - distance * Math.SQRT1_2);
    // The order matters, since the last answer sets the limit for the next. At 22 the point still
    // counts as on the larger, hovered button; 24 is off it; back at 22 it is outside the smaller,
    // normal button, and 20 is inside again.
    expect([beside(22), beside(24), beside(22), beside(20)]).toEqual([false, true, true, false]);
  });

  test('a press that reaches the hub twice counts once', async () => {
    const event = [TOP_LEFT.x, TOP_LEFT.y, 0, false, true] as const;
    for (const send of [hub._OnPointerDown, hub._OnPointerUp]) {
      // The second release is the critical one. The first has already hidden the radial control,
      // so a repeat that got through would look like a press beside the zone and cancel the popup
      // still awaited from the host.
      send.call(hub, ...event);
      send.call(hub, ...event);
    }
    await host.settle();
    expect(shown()).toBe('zone');
  });

  test('a press that the system cancels chooses nothing, and the next one works', async () => {
    host.input.down(TOP_LEFT);
    // Cancelling must also clear the mark that a press is under way, or the tap below would be
    // ignored as a repeat.
    host.input.cancel();
    expect([shown(), states()[0]]).toEqual(['hub', 'Normal']);
    host.input.tap(TOP_CENTER);
    await host.settle();
    expect(zone('topCenter').GetCurrentState()).toBe(ZoneState.Popup);
  });
});

describe('by keyboard', () => {
  test('Tab cycles through the octants that have widgets, and Enter chooses', async () => {
    expect(View.GetFocusedView()).toBe(hub);
    const focused = () => states().indexOf('Focused');
    const visited = Array.from({ length: 5 }, () => {
      host.keyboard.press('Tab');
      return focused();
    });
    // Octants 2 to 5 are skipped because they are empty, and after 7 the focus wraps round to 0.
    expect(visited).toEqual([0, 1, 6, 7, 0]);
    host.keyboard.down('Enter');
    // While Enter is held, neither Tab nor the mouse may move the choice, so the release still
    // picks octant 0.
    host.keyboard.press('Tab');
    host.input.move(TOP_CENTER, 'mouse');
    expect(states().slice(0, 2)).toEqual(['Pressed', 'Normal']);
    host.keyboard.up('Enter');
    await host.settle();
    expect([shown(), zone('topLeft').GetCurrentState()]).toEqual(['zone', ZoneState.Popup]);
    host.keyboard.press('Escape');
    await host.settle();
    expect([shown(), zone('topLeft').GetCurrentState()]).toEqual(['stage', ZoneState.Open]);
  });

  test('the pointer takes over the focus', () => {
    host.keyboard.press('Tab');
    host.input.move(RIGHT, 'mouse');
    expect([states()[0], label()]).toEqual(['Normal', null]);
  });

  test('Escape ends a press without a choice', async () => {
    host.input.down(TOP_LEFT);
    // Escape ends the press itself, with the choice suppressed, and then closes the hub. The real
    // release that follows must have no effect.
    host.keyboard.press('Escape');
    host.input.up();
    await host.settle();
    expect([shown(), zone('topLeft').GetCurrentState()]).toEqual(['stage', ZoneState.Open]);
  });

  test('a hub that closes while Enter is held accepts pointer events again when it reopens', () => {
    host.keyboard.press('Tab');
    host.keyboard.down('Enter');
    // Closing moves the focus away, so the hub may miss the release of Enter. It therefore forgets
    // the held key when it hides; otherwise the tap after reopening would be ignored and the hub
    // would stay open.
    hub.Close();
    host.keyboard.up('Enter');
    hub.Open(CENTRE.x, CENTRE.y);
    host.input.tap(OUTSIDE);
    expect(shown()).toBe('stage');
  });
});

describe('the stage is uncovered', () => {
  test('when the host refuses to pop the zone up', async () => {
    // The radial control is already hidden when the refusal arrives, and no state change will
    // follow. Unless the refusal itself hides the overlay, it would go on covering the stage.
    ui.refused.add('ChangeState');
    host.input.tap(TOP_LEFT);
    await host.settle();
    expect(shown()).toBe('stage');
  });

  test('when the host refuses to dismiss the zone', async () => {
    host.input.tap(TOP_LEFT);
    await host.settle();
    ui.refused.add('ChangeState');
    host.input.tap(OUTSIDE);
    await host.settle();
    expect(shown()).toBe('stage');
  });

  test('when the popped-up zone has lost its widgets', async () => {
    host.input.tap(TOP_LEFT);
    await host.settle();
    const stack = zone('topLeft').GetWidgetStack()!;
    const isEmpty = stack.IsEmpty;
    // Replaced on this one stack and put back below, since the stage is used again by later tests.
    stack.IsEmpty = () => true;
    host.input.tap(OUTSIDE);
    await host.settle();
    stack.IsEmpty = isEmpty;
    expect([shown(), zone('topLeft').GetCurrentState()]).toEqual(['stage', ZoneState.Open]);
  });

  test('when the user closes the hub before the zone pops up, which is then dismissed at once', async () => {
    ui.delays.set('ChangeState', 300);
    host.input.tap(TOP_LEFT);
    // Stops 100 into a delay of 300, so the request to pop up is still pending when the user taps
    // outside.
    await host.settle(100);
    host.input.tap(OUTSIDE);
    expect([shown(), zone('topLeft').GetCurrentState()]).toEqual(['stage', ZoneState.Open]);
    ui.delays.clear();
    await host.settle(300);
    expect([shown(), zone('topLeft').GetCurrentState()]).toEqual(['stage', ZoneState.Open]);
    // The previous state proves that the late popup did arrive and was then dismissed, rather than
    // having been dropped.
    expect(zone('topLeft').GetPreviousState()).toBe(ZoneState.Popup);
  });

  test.each([
    ['width', 900, 800],
    ['height', 1000, 400],
  ])('when the window changes its %s', async (_, width, height) => {
    host.resize(width, height);
    await host.settle();
    expect(shown()).toBe('stage');
    // The window is shared, and the points used by other tests assume this size.
    host.resize(1000, 800);
    await host.settle();
  });

  test('when another stage opens, whose own zones the hub then pops up', async () => {
    host.input.tap(TOP_LEFT);
    await host.settle();
    stage = await openStageOf(host, ui, 'Other');
    // Both stages share one hub object, which leaves its popup behind and takes over the zones of
    // the new stage.
    expect([stage.GetHubControl(), shown()]).toEqual([hub, 'stage']);
    hub.Open(CENTRE.x, CENTRE.y);
    const [off, on] = ['Disabled', 'Normal'];
    expect(states()).toEqual([off, off, on, off, off, off, on, off]);
    hub.PopUpZone(2);
    await host.settle();
    expect(zone('topRight').GetCurrentState()).toBe(ZoneState.Popup);
    hub.Close();
    await host.settle();
    expect([shown(), zone('topRight').GetCurrentState()]).toEqual(['stage', ZoneState.Open]);

    // The zone that stayed popped up on the first stage is back in its place there.
    stage = await openStageOf(host, ui, 'Plant');
    expect([shown(), zone('topLeft').GetCurrentState()]).toEqual(['stage', ZoneState.Open]);
  });
});

test('a popped-up zone stays while the on-screen keyboard takes a part of the height, but not when the screen turns', async () => {
  host.input.tap(TOP_LEFT);
  await host.settle();
  // The width stays at 1000 in both steps, which is what keeps the zone up. The turn to 800 by
  // 1000 changes it and closes the zone.
  for (const height of [400, 800]) {
    host.resize(1000, height);
    await host.settle();
    expect(shown()).toBe('zone');
  }
  host.resize(800, 1000);
  await host.settle();
  expect(shown()).toBe('stage');
  host.resize(1000, 800);
  await host.settle();
});

test('a merged zone pops up for its member, in front of the overlay, and stays up after an unmerge', async () => {
  const zones = stage.GetZones()!;
  zones.MergeZones(zone('topLeft'), zone('centerLeft'));
  await host.settle();
  const merged = zone('centerLeft').GetParentMergedZone()!;
  hub.Open(CENTRE.x, CENTRE.y);
  // Octant 7 stands for centerLeft, but the merged zone is what changes state, with centerLeft as
  // its active member.
  hub.PopUpZone(7);
  await host.settle();
  expect([shown(), merged.GetCurrentState(), merged.GetActiveChildZone()]).toEqual([
    'zone',
    ZoneState.Popup,
    zone('centerLeft'),
  ]);
  host.input.tap(merged.GetWidgetStack()!);
  await host.settle();
  expect(shown()).toBe('zone');

  host.input.tap(OUTSIDE);
  await host.settle();
  expect([shown(), merged.GetCurrentState()]).toEqual(['stage', ZoneState.Open]);

  hub.Open(CENTRE.x, CENTRE.y);
  hub.PopUpZone(0);
  await host.settle();
  merged.Unmerge();
  await host.settle();
  // Octant 0 belongs to the member that was active, so the index needs no move and the hub can
  // still close that zone.
  expect([shown(), hub.m_popUpOctantIndex]).toEqual(['zone', 0]);
  hub.Close();
  await host.settle();
  expect(shown()).toBe('stage');
});
