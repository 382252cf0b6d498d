/*
 * Drives the running app with pointer, keys and presses, and checks how the hub overlay pops up,
 * merges and parts the zones of the frontstage. The tests share one host with one open model, so
 * they run in order, and each starts with the window size, signed-in user and merges that the
 * tests before it left. The helpers look up the hub and the panel anew at each call, because the
 * tests reopen the frontstage in between. Waits are given in milliseconds to `settle`, which lets
 * pending work finish before a check.
 */
import { expect, test } from 'vitest';
import { accounts } from '../../../host/services/identity/accounts';
import { appUser } from '../../../test/appUser';
import { RED } from '../../../test/features/openViewport';
import { showModel } from '../../../test/features/showModel';
import { signIn } from '../../../test/features/signIn';
import { runApp } from '../../../test/startApp';
import { ZoneState } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { HubOverlay } from '../../pyxclientfx/configurableui/hub/HubOverlay';
import type { ConfigurableUiWidgetControl } from '../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';

const host = await runApp({ width: 1280, height: 800 });
const { press, offers, names, find } = appUser(host);
await showModel(host);

const MIDDLE = { x: 640, y: 400 };
const hub = () => getManager().Frontstage()!.GetHubControl() as HubOverlay;
const panel = () => getManager().Frontstage()!.GetControl('SectionsWidget') as ConfigurableUiWidgetControl;
/**
 * The two calls give the same zone until the panel's own zone is merged into another; from then on
 * the panel sits in a zone that is not its own.
 */
const isMerged = () => panel().GetZone(true) !== panel().GetZone();
/**
 * Counts the rows of the zone in which the panel is shown now, so it grows with each merge.
 */
const rows = () => panel().GetZone()!.GetRowSpan();

/**
 * Leaves for the help page and comes back, so that the checks after a change of user see the zones
 * as a fresh opening lays them out.
 */
async function reopenStage(): Promise<void> {
  await press('Open the menu', 'Help');
  getManager().Frontstage('3dModel')!.Open();
  await host.settle(1000);
}

async function openSettings(): Promise<void> {
  // The settings are offered only while the panel is up, so it is brought up first if necessary.
  if (!offers('Zone settings')) await press('Sections');
  await press('Zone settings');
}

/**
 * Leaves the pointer down after the long press. The caller has to move it and lift it again with
 * the same pointer.
 */
async function hold(pointer: 'mouse' | number): Promise<void> {
  host.input.held = { ...host.input.held, button: pointer === 'mouse' ? 'secondary' : 'primary' };
  host.input.down(MIDDLE, pointer);
  await host.settle(600);
}

test.each(['mouse', 0] as const)(
  'a drag out of a long press of %s pops a zone up and leaves the view',
  async (pointer) => {
    // The camera is compared as text, so a pan, turn or zoom caused by the drag would show up as a
    // difference.
    const camera = JSON.stringify(host.viewing.viewports.requireView().camera);
    await hold(pointer);
    host.input.move({ x: 670, y: 370 }, pointer);
    await host.settle();
    expect(hub().IsVisible()).toBe(true);
    // The drag goes on in the same direction, from 30 to 60 units right and up of the middle, and
    // so ends on the panel's entry in the hub.
    host.input.move({ x: 700, y: 340 }, pointer);
    await host.settle();
    host.input.up(undefined, pointer);
    await host.settle(500);
    expect(panel().GetZone()!.GetCurrentState()).toBe(ZoneState.Popup);
    expect(JSON.stringify(host.viewing.viewports.requireView().camera)).toBe(camera);
    // A tap near the lower edge, 20 units above the bottom of the 800 high window, dismisses the
    // popup.
    host.input.tap({ x: 640, y: 780 });
    await host.settle(500);
    expect([hub().IsVisible(), panel().GetZone()!.GetCurrentState()]).toEqual([false, ZoneState.Minimized]);
  },
);

test('keys open the toolbar over the model and the hub, choose a zone and lead into its panel', async () => {
  const type = async (...keys: string[]) => {
    for (const key of keys) {
      host.keyboard.press(key);
      await host.settle(300);
    }
  };
  host.input.tap(MIDDLE);
  await host.settle(500);
  // After the first Enter, three Tabs lead to the panel's zone, while the second sequence below
  // takes two and reaches the tool settings. The last Tab moves the focus into the zone that has
  // popped up.
  await type('Space', 'Tab', 'Tab', 'Enter', 'Tab', 'Tab', 'Tab', 'Enter', 'Tab');
  expect(panel().GetZone()!.GetCurrentState()).toBe(ZoneState.Popup);
  expect(host.keyboard.focused!.isWithin(host.nativeOf(panel().GetZone()!.GetWidgetStack()!))).toBe(true);
  await type('Escape');
  expect(hub().IsVisible()).toBe(false);

  const settings = getManager().Frontstage()!.GetControl('toolSettings') as ConfigurableUiWidgetControl;
  await type('Space', 'Tab', 'Tab', 'Enter', 'Tab', 'Tab', 'Enter', 'Tab');
  expect(settings.GetZone()!.GetCurrentState()).toBe(ZoneState.Popup);
  await type('Escape');
  expect([hub().IsVisible(), settings.GetZone()!.GetCurrentState()]).toEqual([false, ZoneState.Minimized]);
});

test('a tool that the hub has popped up can be pressed, and is then back at its place', async () => {
  const place = find('Measure').windowPosition;
  hub().Open(MIDDLE.x, MIDDLE.y);
  await host.settle(300);
  await press('Tools');
  expect(find('Measure').windowPosition).not.toEqual(place);
  await press('Measure', 'Distance');
  expect([hub().IsVisible(), find('Measure').windowPosition]).toEqual([false, place]);
  // Ends the measuring tool, so that the next test starts without an active tool.
  host.viewing.tools.stop();
  await host.settle(1000);
});

test('a panel that the hub has popped up stays when a selection makes more tools available', async () => {
  hub().Open(MIDDLE.x, MIDDLE.y);
  await host.settle(300);
  await press('Model');
  // Selects an element and then clears the selection, since the popup has to survive both changes.
  for (const elements of [[RED], []]) {
    host.viewing.requireScene().selection.change('replace', elements);
    await host.settle(1000);
    expect(panel().GetZone()!.GetCurrentState()).toBe(ZoneState.Popup);
  }
  hub().Close();
  await host.settle(300);
});

test('the hub offers only zones that have something to show', async () => {
  const offered = async () => {
    hub().Open(MIDDLE.x, MIDDLE.y);
    await host.settle(300);
    // Filtering a fixed list keeps its order, so the result does not depend on the order of the
    // names on the screen.
    const found = ['Tools', 'Tool Settings', 'Model', 'Details'].filter((name) => names().includes(name));
    hub().Close();
    await host.settle(300);
    return found;
  };
  const select = (...elements: number[]) => {
    host.viewing.scene!.selection.change('replace', elements);
    return host.settle(1000);
  };
  await select(RED);
  expect(await offered()).toEqual(['Tools', 'Tool Settings', 'Model', 'Details']);
  // Without arguments the selection is replaced by nothing, which takes Details out of the hub.
  await select();
  expect(await offered()).toEqual(['Tools', 'Tool Settings', 'Model']);
});

test.each([
  [1280, ZoneState.Open],
  [360, ZoneState.Popup],
])('at a width of %i, users merge zones for themselves only and part them again', async (width, state) => {
  host.resize(width, 800);
  await host.settle(1000);
  await press('Sections', 'Zone settings', 'Merge the zones');
  const target = find('Merge the zones');
  // After the first merge the button for the next one must still lie within the panel, or it could
  // not be pressed.
  expect(target.windowPosition.x + target.frame.width).toBeLessThan(panel().GetXPosition() + panel().GetWidth());
  await press('Merge the zones', 'Back');
  // Two merges make a zone of three rows.
  expect([isMerged(), rows(), panel().GetZone()!.GetCurrentState()]).toEqual([true, 3, state]);

  // The merge was made while signed out, so the account must not see it, and it must be back after
  // the sign-out.
  await signIn(host, accounts[0]);
  await reopenStage();
  expect(isMerged()).toBe(false);
  await host.cloud.session.signOut();
  await reopenStage();
  expect(isMerged()).toBe(true);

  await openSettings();
  await press('Separate the zones');
  expect(isMerged()).toBe(false);
  // Reopening shows that the separation is remembered too, and not only the merge.
  await reopenStage();
  expect(isMerged()).toBe(false);
});

test('users who take turns find their own merges at the first opening', async () => {
  host.resize(1280, 800);
  await host.settle(1000);
  await openSettings();
  await press('Merge the zones', 'Merge the zones', 'Back');
  await signIn(host, accounts[0]);
  await reopenStage();
  await openSettings();
  // The account merges once and gets two rows, while the signed-out user has merged twice and gets
  // three. The different counts tell whose layout is shown.
  await press('Merge the zones', 'Back');
  expect(rows()).toBe(2);
  await host.cloud.session.signOut();
  await reopenStage();
  expect(rows()).toBe(3);
  await signIn(host, accounts[0]);
  await reopenStage();
  expect(rows()).toBe(2);
});

test('a panel stays popped up when its zone is parted in a window that has become narrow', async () => {
  await openSettings();
  await press('Merge the zones', 'Back');
  // The account from the test before is still signed in with two rows, so a single merge gives
  // three.
  expect(rows()).toBe(3);
  host.resize(360, 800);
  await host.settle(1000);
  await press('Sections', 'Zone settings', 'Separate the zones');
  await host.settle(1000);
  expect([isMerged(), panel().GetZone()!.GetCurrentState()]).toEqual([false, ZoneState.Popup]);
  host.resize(1280, 800);
  await host.settle(1000);
  expect(panel().GetZone()!.GetCurrentState()).toBe(ZoneState.Open);
});

test('the hub brings up details that the merged zone has not shown yet', async () => {
  host.resize(1280, 800);
  await host.settle(1000);
  await openSettings();
  await press('Merge the zones', 'Merge the zones', 'Back');
  host.viewing.scene!.selection.change('replace', [RED]);
  await host.settle(1000);
  const details = getManager().Frontstage()!.GetControl('PropertiesWidget')!;
  // The selection alone does not bring the details to the front of the merged zone; choosing them
  // in the hub has to.
  expect(details.IsVisible()).toBe(false);
  hub().Open(MIDDLE.x, MIDDLE.y);
  await host.settle(300);
  await press('Details');
  expect(details.IsVisible()).toBe(true);
});
