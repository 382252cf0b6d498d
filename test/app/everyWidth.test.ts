/*
 * Opens screens of the app in one shared host, takes the window through a list of sizes and
 * gathers messages about controls outside it and texts in too thin a column. A case passes when
 * its list is empty, so a failure names the view and the size. The last two tests look for
 * overlaps instead: between the tabs at the right edge, and between tools and the open drawer. The
 * host, the signed-in account and the window size carry over from one test to the next, so a test
 * must leave the screen it opened.
 */
import { expect, test, vi } from 'vitest';
import { callScripts } from '../../host/bridge/scripts';
import { accounts } from '../../host/services/identity/accounts';
import { ScrollingView } from '../../host/views/containers/scroll';
import { NativeControl } from '../../host/views/controls/NativeControl';
import type { NativeView } from '../../host/views/NativeView';
import { PortableUiTextView } from '../../host/views/text/PortableUiTextView';
import { WidgetState, ZoneState } from '../../src/pyxclientfx/configurableui/enums';
import { getManager } from '../../src/pyxclientfx/configurableui/getManager';
import type { ConfigurableUiWidgetControl } from '../../src/pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { BottomDrawer } from '../../src/yarrowui/drawers/activeDrawers';
import { appUser } from '../appUser';
import { RED } from '../features/openViewport';
import { showModel } from '../features/showModel';
import { signIn } from '../features/signIn';
import { Traveller } from '../hostile/Traveller';
import { frameOf, runApp } from '../startApp';

vi.setConfig({ testTimeout: 60_000 });

const WIDE: [number, number] = [1280, 900];
/**
 * The wide size stands last on purpose: a pass leaves the window at 1280 x 900, so the next screen
 * is opened wide and then shrinks to 320 x 640 at once.
 */
const SIZES: [width: number, height: number][] = [[320, 640], [390, 844], [600, 500], [844, 390], [768, 1024], WIDE];
/** A text of several lines is hard to read in a narrower column. */
const NARROWEST_COLUMN = 80;

const host = await runApp({ width: WIDE[0], height: WIDE[1] });
const user = new Traveller(host);
const { visibleViews } = appUser(host);
await user.press('Demo', 'Done');
await signIn(host, accounts[0]);
await showModel(host);

function isControl(view: NativeView): boolean {
  // A button drawn by the app itself is no NativeControl; only the role in its description gives
  // it away.
  return view instanceof NativeControl || callScripts('__describePyxClientFxJsView', view.id)?.role === 'button';
}

function isInScroller({ parent }: NativeView): boolean {
  // Climbs from parent to parent until it meets a scroller or runs out of parents. The view itself
  // is not looked at, so a scroller counts only if another one holds it.
  return !!parent && (parent instanceof ScrollingView || isInScroller(parent));
}

/** Names the controls that lie outside the window, and the texts whose column is too narrow. */
function findFaults(): string[] {
  const { width, height } = host.screen;
  return visibleViews().flatMap((view) => {
    const { windowPosition, frame } = view;
    const { x, y } = windowPosition;
    // A view without area shows nothing, wherever it lies, so it can't be a fault.
    if (frame.width === 0 || frame.height === 0) return [];
    // One unit of slack on each side absorbs rounding. In a window 320 wide, a view at x = 0 may
    // be 321 wide, but not 322.
    const isOutside = x < -1 || x + frame.width > width + 1 || y < -1 || y + frame.height > height + 1;
    const { tooltip, name } = callScripts('__describePyxClientFxJsView', view.id) ?? {};
    // What lies in a scroller may be outside the window, because the user can scroll to it.
    if (isOutside && isControl(view) && !isInScroller(view)) return `"${tooltip || name}" outside ${width} x ${height}`;
    // A narrow column alone is no fault, since short labels are narrow too. The text must also be
    // higher than 60 and longer than 20 characters: 21 characters in a frame of 79 x 61 are
    // reported, 20 are not.
    const isSqueezed = view instanceof PortableUiTextView && frame.width < NARROWEST_COLUMN && frame.height > 60;
    return isSqueezed && view.text.length > 20 ? `"${view.text}" squeezed at ${width} x ${height}` : [];
  });
}

const screens: Record<string, string[]> = {
  'the list of models': ['Open the menu', 'Open'],
  'the project chooser': ['Open the menu', 'Open', 'Change Project'],
  'the models of a project': ['Open the menu', 'Open', 'Project Share'],
  'the contents of a model': ['Open the menu', 'Views and Documents'],
  'the repositories': ['Open the menu', 'Open', 'Browse'],
  'the general settings': ['Open the menu', 'Settings'],
  'the issue settings': ['Open the menu', 'Settings', 'Issues'],
  help: ['Open the menu', 'Help'],
  about: ['Open the menu', 'About'],
  'an issue': ['Issues', 'New issue', 'Issue'],
  'a new section': ['Sections', 'Create a section'],
  'the search for a colleague': ['Work with a colleague'],
  'the advanced search': ['Search for elements', 'Advanced Search'],
  'a clash job': ['Find and review clashes', 'Create a clash job'],
  'the clash rules': ['Find and review clashes', 'Create a clash job', 'Edit the rules that suppress clashes'],
};

/** Takes the open screen through all sizes of the window. */
async function findFaultsAtAllSizes(): Promise<string[]> {
  const faults: string[] = [];
  for (const size of SIZES) {
    host.resize(...size);
    // Positions are read only after the new layout has come to rest; otherwise the faults would be
    // those of a state in between.
    await host.settle(1000);
    faults.push(...findFaults());
  }
  return faults;
}

test.each(Object.entries(screens))('%s fits every window, also one that was wide before', async (_, way) => {
  await showModel(host);
  await user.select(RED);
  await user.press(...way);
  const faults = await findFaultsAtAllSizes();
  // The screen is left before the expectation, which throws when there are faults. The next case
  // then still starts from a screen without leftovers.
  await user.findsWayOut();
  expect(faults).toEqual([]);
});

test.each([
  { screen: 'an issue', size: [844, 600], panel: 'Issues', way: ['New issue', 'Pump inspection'] },
  { screen: 'the property settings', size: [390, 844], panel: 'Properties', way: ['Property settings'] },
])('$screen that was opened in a small window fits others', async ({ size: [width, height], panel, way }) => {
  // The window gets small before the model is shown, so the panel is first laid out at this size
  // and has to grow later.
  host.resize(width, height);
  await host.settle(1000);
  await showModel(host);
  await user.select(RED);
  await user.open(panel, way[0]);
  await user.press(...way);
  const faults = await findFaultsAtAllSizes();
  await user.findsWayOut();
  expect(faults).toEqual([]);
});

test("the host's question for a text fits every window", async () => {
  host.send('Yarrow.Message.PromptForString', { open: true, key: 'note', placeholder: 'Note' });
  await host.settle();
  // Without this check, the test would also pass if the question had never appeared.
  expect(user.sees('Done')).toBe(true);
  expect(await findFaultsAtAllSizes()).toEqual([]);
  await user.press('Cancel');
});

test('no tab of a panel covers another after the window has become low', async () => {
  host.resize(...WIDE);
  await showModel(host);
  for (const id of ['SearchResultsWidget', 'MeasureInfoWidget', 'PropertiesWidget', 'CollaborationChatWidget']) {
    (getManager().Frontstage()!.GetControl(id) as ConfigurableUiWidgetControl).ChangeWidgetState(WidgetState.Open);
  }
  // The height falls from 900 to 390 while the width stays 844, so the tabs have to adapt to a
  // loss of room and are not laid out afresh.
  for (const height of [900, 390]) {
    host.resize(844, height);
    await host.settle(1000);
  }
  // One that an earlier test has popped up is so again.
  const details = getManager().Frontstage()!.GetControl('PropertiesWidget') as ConfigurableUiWidgetControl;
  details.GetZone()!.ChangeZoneState(ZoneState.Minimized);
  await host.settle(1000);
  // Keeps the tabs whose right edge is the window's, 844 after rounding, and sorts them from top
  // to bottom, so that neighbours in the list are neighbours on the screen.
  const tabs = visibleViews()
    .filter(({ id }) => callScripts('__describePyxClientFxJsView', id)?.role === 'tab')
    .filter(({ windowPosition, frame }) => Math.round(windowPosition.x + frame.width) === 844)
    .map(({ windowPosition, frame }) => ({ top: windowPosition.y, bottom: windowPosition.y + frame.height }))
    .sort((a, b) => a.top - b.top);
  // The exact count keeps the loop below from passing on an empty list. There, slice(1) shifts the
  // index by one, so tabs[i] is the tab above: if that ends at 100, the next must start below 98.
  expect(tabs).toHaveLength(10);
  // Neighbours share a border.
  for (const [i, { top }] of tabs.slice(1).entries()) expect(top).toBeGreaterThan(tabs[i].bottom - 2);
});

test('no tool looks out from under an open drawer', async () => {
  host.resize(...WIDE);
  await showModel(host);
  await user.press('Open the drawer');
  for (const size of SIZES) {
    host.resize(...size);
    await host.settle(1000);
    // Read again at each size, because the drawer moves with the window.
    const drawerTop = frameOf(BottomDrawer()!)[1];
    // The tools are picked by their left edge at exactly 15, so this number has to follow any
    // change of that margin.
    const tools = visibleViews().filter((view) => view.windowPosition.x === 15 && isControl(view));
    for (const { windowPosition, frame } of tools) {
      expect(windowPosition.y + frame.height, `${size}`).toBeLessThanOrEqual(drawerTop);
    }
  }
});
