/*
 * These tests drive one running framework of 1000 by 800 with three stages: one with a hub and the
 * right-press toolbar, one with the toolbar alone, and one with neither. Most tests enter their
 * stage through `open`, then press, drag or call the toolbar directly and read back frames,
 * visibility and the hub's state. The stages, the provider list and the screen size are shared by
 * the whole file, so a test that changes them has to put them back.
 */
import { afterEach, expect, test } from 'vitest';
import { frameOf } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { configureStages, configureZones, openStageOf } from '../../../../test/widgets/zonedStage';
import { getManager } from '../../configurableui/getManager';
import { ConfigurableUiContentControl } from '../../configurableui/items/ConfigurableUiContentControl';
import { ToolbarCommandItem } from '../items/ToolbarCommandItem';
import { ContextualToolbarManager } from './ContextualToolbarManager';
import type { RightPressToolbar } from './RightPressToolbar';

class Content extends ConfigurableUiContentControl {
  _OnActivated(): void {}
  _OnDeactivated(): void {}
}

const host = startFramework({ width: 1000, height: 800 });
const { input } = host;
getManager().RegisterControl('Content', Content);
/**
 * All three stages list this same content, so what differs between them is only the hub and the
 * toolbar.
 */
const contents = [{ id: 'content', classId: 'Content', defaultLayoutIndex: 0 }];
const ui = configureStages(
  host,
  { ...configureZones('hub', { bottomCenter: 1 }), contents, hubEnabled: true, rightPressToolbarEnabled: true },
  { id: 'noHub', contents, rightPressToolbarEnabled: true },
  { id: 'plain', contents },
);
const providers = ContextualToolbarManager.GetManager();
const MIDDLE = { x: 500, y: 400 };

// The provider manager outlives a test, and a provider left in it would widen the toolbar in later
// ones. The array is emptied in place.
afterEach(() => providers.m_providers.splice(0));

/**
 * Goes through 'plain' first, so that the stage under test is entered from another one; the
 * toolbar hides itself and its ring when a stage closes. The casts check nothing at run time, so
 * `hub` is for tests that open 'hub'.
 */
async function open(id: string) {
  await openStageOf(host, ui, 'plain');
  const stage = await openStageOf(host, ui, id);
  const toolbar = stage.GetRightPressToolbar() as RightPressToolbar;
  return { toolbar, hub: stage.GetHubControl()!, content: stage.GetContentControls()[0] };
}

/**
 * Leaves the pointer down: the test must end the press with a release or a cancel.
 */
async function hold(): Promise<void> {
  input.down(MIDDLE);
  await host.settle(500);
}

function offer(...ids: string[]): void {
  providers.RegisterProvider({ GetMenuItems: () => ids.map((id) => new ToolbarCommandItem(id)) });
}

// The hub button is 48 wide, the fixed tools 146, the gap and the margin 10. At 500 the tools end
// at 500 + 24, so they start at 524 - 146 = 378. At 5 the centre is moved to 132, which puts the
// left edge at 10. At 900 two items (97) would end at 1031, past the margin, so they go to the
// left: 924 - 253 = 671, and the tools start at 671 + 97 + 10 = 778.
test.each([
  [500, 400, [], [378, 376, 156, 48], 378],
  [5, 5, [], [10, 10, 156, 48], 10],
  [990, 790, [], [834, 742, 156, 48], 844],
  [900, 400, ['a', 'b'], [671, 376, 253, 48], 778],
])('shown at %i, %i with the items %j it stays on the screen', async (x, y, ids, frame, managementLeft) => {
  const { toolbar } = await open('hub');
  offer(...ids);
  toolbar.ShowToolbar(x, y);
  expect([frameOf(toolbar), toolbar.m_uiManagementToolbar.GetLeftPosition()]).toEqual([frame, managementLeft]);
});

test('the newest provider that returns a list supplies the contextual items', async () => {
  const { toolbar } = await open('hub');
  const shown = () => {
    toolbar.ShowToolbar(500, 400);
    return toolbar.m_contextualToolbar.m_strip.m_items.map((item) => item.GetItemId());
  };
  offer('old');
  offer('new');
  // Null means that this provider has nothing to say, so the next older one is asked.
  providers.RegisterProvider({ GetMenuItems: () => null });
  expect(shown()).toEqual(['new']);
  // An empty list is an answer too: it hides the items of 'new' instead of falling back to them.
  offer();
  expect(shown()).toEqual([]);
});

test('a long press shows the ring, and the release inside it the toolbar until a press elsewhere', async () => {
  const { toolbar } = await open('hub');
  await hold();
  expect([frameOf(toolbar.m_entryRing), toolbar.m_entryRing.IsVisible(), toolbar.IsVisible()]).toEqual([
    [451, 351, 98, 99],
    true,
    false,
  ]);
  // 19 away from the press still counts as inside the ring; the next test leaves it with 20.
  input.up({ x: 519, y: 400 });
  input.tap(toolbar.m_uiManagementToolbar.LocateToolbarButton('PyxClientFxTools:Select')!);
  await host.settle();
  expect([toolbar.IsVisible(), toolbar.m_entryRing.IsVisible(), host.viewing.tools.active?.id]).toEqual([
    true,
    false,
    'Select',
  ]);
  // Hiding also destroys the view that watches the screen size, hence the null.
  input.tap({ x: 100, y: 100 });
  expect([toolbar.IsVisible(), toolbar.m_hiddenOverlay]).toEqual([false, null]);
});

test('a drag out of the ring opens the hub, which pops up the zone in that direction', async () => {
  const { hub } = await open('hub');
  await hold();
  input.move({ x: 500, y: 420 });
  // The hub is centred on the press, not on the pointer, which is already 20 lower.
  expect([hub.IsVisible(), hub.m_hubCenter, hub.m_hubNotDocked]).toEqual([true, MIDDLE, true]);
  input.up({ x: 500, y: 480 });
  await host.settle();
  expect(hub.HasPopUpZone()).toBe(true);
  hub.Close();
  await host.settle();
});

test.each([
  ['a tap', 0, false],
  ['a drag', 25, true],
])('%s on the hub button opens the hub there', async (_, distance, isFree) => {
  const { toolbar, hub } = await open('hub');
  toolbar.ShowToolbar(500, 400);
  // The toolbar was shown at this point, so the press lands on the centre of the hub button.
  input.down(MIDDLE);
  input.move({ x: 500, y: 400 - distance });
  // A drag opens the hub as soon as it leaves the entry zone, so the state is read with the
  // pointer still down; the cancel below ends that press.
  if (!isFree) input.up();
  expect([toolbar.IsVisible(), hub.IsVisible(), hub.m_hubCenter, hub.m_hubNotDocked]).toEqual([
    false,
    true,
    MIDDLE,
    isFree,
  ]);
  input.cancel();
});

test('a cancelled long press leaves no ring, and the next press starts afresh', async () => {
  const { toolbar, hub } = await open('hub');
  await hold();
  input.cancel();
  expect(toolbar.m_entryRing.IsVisible()).toBe(false);
  // A drag of 50 would leave the entry zone and open the hub if the cancelled press were still
  // remembered.
  input.drag({ x: 100, y: 100 }, 50, 0);
  expect(hub.IsVisible()).toBe(false);
});

test.each([
  [2, true],
  [1, false],
])('a long press of the secondary mouse button %i shows the toolbar: %s', async (button, isShown) => {
  const { toolbar, content } = await open('hub');
  // Calls the hooks that the toolbar has put on the content, in the order of a real press. The
  // release is 5 away, within the entry zone.
  content.OnSecondaryMouseButtonDownWpf(500, 400, button);
  content.OnLongPressGesture();
  content.OnSecondaryMouseButtonUpWpf(505, 400, button);
  expect(toolbar.IsVisible()).toBe(isShown);
});

test('a held left mouse button shows nothing, and a new screen size hides the toolbar', async () => {
  const { toolbar } = await open('noHub');
  input.down(MIDDLE, 'mouse');
  await host.settle(500);
  input.up(MIDDLE, 'mouse');
  expect(toolbar.IsVisible()).toBe(false);
  toolbar.ShowToolbar(500, 400);
  // Lets the screen watcher report the unchanged size, which must not hide the toolbar.
  await host.settle();
  expect(toolbar.IsVisible()).toBe(true);
  host.resize(1000, 700);
  await host.settle();
  expect(toolbar.IsVisible()).toBe(false);
  // Later tests share this screen.
  host.resize(1000, 800);
});

test('without a hub a long press shows the tools at once, and a stage that does not enable the toolbar has none', async () => {
  const { toolbar } = await open('noHub');
  await hold();
  // Two items, because the hub button has no view on a stage without a hub.
  expect([toolbar.IsVisible(), toolbar.m_uiManagementToolbar.m_strip.m_items.length]).toEqual([true, 2]);
  input.up();
  await open('plain');
  await hold();
  input.up();
  expect(toolbar.IsVisible()).toBe(false);
});
