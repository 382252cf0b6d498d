/*
 * Starts the app once at 1280 by 800 with a model open, and checks how the model stage lays out
 * its status bar, panels, drawer, toolbars and tool settings as the window changes size. All tests
 * share this one host, so open panels, running tools and created sections carry over from one to
 * the next. Each test therefore sets its own size before it measures, and several tidy up at their
 * end. Their order matters, as the last one needs the popup that the test before it leaves open.
 */
import { expect, test } from 'vitest';
import { appUser } from '../../../test/appUser';
import { showModel } from '../../../test/features/showModel';
import { runApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';
import { ZoneState } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { areaOf } from '../../pyxclientfx/configurableui/room/ScreenRoom';
import { doOverlap as doAreasOverlap } from '../../pyxclientfx/configurableui/room/shareRoom';
import { STATUS_BAR_HEIGHT } from '../../pyxclientfx/configurableui/room/statusBarHeight';
import type { ConfigurableUiWidgetControl } from '../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import type { StatusBarWidget } from '../../pyxclientfx/statusbar/StatusBarWidget';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { AbstractToolbarButtonControl } from '../../pyxclientfx/toolbars/buttons/AbstractToolbarButtonControl';
import type { ToolSettingsWidget } from '../../pyxclientfx/toolsettings/ToolSettingsWidget';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';

const host = await runApp({ width: 1280, height: 800 });
const { press, controls } = appUser(host);
await showModel(host);

/**
 * Searches the stage that is open at the time of the call, so the same id can give another result
 * after a change of stage. The type argument is an unchecked cast: the caller has to name the
 * right class.
 */
const control = <Control>(id: string) => getManager().Frontstage()!.GetControl(id) as Control;

const doOverlap = (a: View, b: View) => doAreasOverlap(areaOf(a), areaOf(b));

/**
 * Puts the height back to 800, so a test that needs a low window calls `host.resize` itself. The
 * wait lets the layout come to rest before positions are read.
 */
async function resize(width: number): Promise<void> {
  host.resize(width, 800);
  await host.settle(1000);
}

/**
 * Checks the row of status fields at one width. The label "Messages" has to be there exactly from
 * 1000 up, so 999 must hide it and 1000 must show it.
 */
function expectFieldsToFit(width: number): void {
  const fields = control<StatusBarWidget>('Developer.StatusWidget').m_statusFieldsContainer.GetViews();
  const shown = fields.filter((field) => field.IsVisible()) as ContainerView[];
  // A visible field without a visible child would leave a gap in the bar, so the list of such
  // fields must be empty.
  expect(shown.filter((field) => !field.GetViews().some((view) => view.IsVisible()))).toEqual([]);
  // Measuring the last field is enough as long as the fields run from left to right.
  expect(fields.at(-1)!.GetRightPosition()).toBeLessThanOrEqual(width);
  expect(visibleTexts(host).includes('Messages')).toBe(width >= 1000);
}

/**
 * Collects the toolbar buttons at any depth. The test for a button comes first, so a button that
 * is itself a container is returned whole and not searched.
 */
function toolsIn(container: ContainerView): AbstractToolbarButtonControl[] {
  return container.GetViews().flatMap((view) => {
    if (view instanceof AbstractToolbarButtonControl) return [view];
    return view instanceof ContainerView ? toolsIn(view) : [];
  });
}

test('the status fields fit the screen at every width, also one that changed while the stage was closed', async () => {
  // The widths fall, rise and fall again, so fields have to come back as well as give way.
  for (const width of [1280, 320, 360, 375, 999, 1000, 600]) {
    await resize(width);
    expectFieldsToFit(width);
  }
  // On the first visit the width drops from 600 to 380 while Help is open, so the stage must catch
  // up when it opens again. The second visit leaves the width at 380 and must give the same
  // result.
  for (let visit = 0; visit < 2; visit++) {
    await press('Open the menu', 'Help');
    await resize(380);
    getManager().Frontstage('3dModel')!.Open();
    await host.settle(1000);
    expectFieldsToFit(380);
  }
});

test("a tool's prompt shows over the model where the status bar has no room for it", async () => {
  await resize(375);
  expect(visibleTexts(host)).not.toContain('Select an element');
  host.viewing.tools.start('Tools', 'MeasureDistanceTool');
  await host.settle();
  expect(visibleTexts(host)).toContain('Pick the start point');
  // The host is shared, so a tool left running would still be active in the next test.
  host.viewing.tools.stop();
});

test('on a phone, open tool settings leave the tools beside them in reach', async () => {
  await resize(360);
  // The column at the left edge is picked by its x of 15. It is read afresh at each call, since
  // the settings change which tools are in it.
  const tools = () => controls().filter(({ view }) => view.windowPosition.x === 15);
  const lowest = () => Math.max(...tools().map(({ view }) => view.windowPosition.y));
  const before = lowest();
  await press('Measure', 'Distance');
  await host.settle(1000);
  const settings = control<ToolSettingsWidget>('narrowToolSettings');
  // The settings are shifted by a translation that the layout position does not include, so the
  // two are added to get the edge as drawn.
  const top = settings.GetTopPosition() + settings.GetYTranslation();
  // `lowest` gives the upper edge of the lowest tool; adding the size of a button gives its lower
  // edge.
  expect(lowest() + LayoutScheme.Mobile.Toolbar.ButtonSize).toBeLessThan(top);
  const bottom = settings.m_settingsContainer.GetBottomPosition() + settings.GetYTranslation();
  // Keeps the settings near the bottom: their lower edge must lie less than 80 above the status
  // bar.
  expect(800 - STATUS_BAR_HEIGHT - bottom).toBeLessThan(80);
  expect(tools().map(({ name }) => name)).toContain('More');
  host.viewing.tools.stop();
  await host.settle(1000);
  // Once the tool has stopped, the column must reach down exactly as far as before.
  expect(lowest()).toBe(before);
});

test('in a low window the tool settings cover neither the handle of the drawer nor the menu button', async () => {
  host.resize(568, 320);
  await host.settle(1000);
  await press('Tool settings');
  await host.settle(1000);
  const settings = host.nativeOf(control<ToolSettingsWidget>('narrowToolSettings'));
  for (const name of ['Open the drawer', 'Open the menu']) {
    const { view } = controls().find((found) => found.name === name)!;
    // Either condition alone rules out an overlap: the settings start at or past the right edge of
    // the control, or end at or before its top.
    const isBeside = settings.windowPosition.x >= view.windowPosition.x + view.frame.width;
    const isAbove = settings.windowPosition.y + settings.frame.height <= view.windowPosition.y;
    // The name is compared along with the result so that a failure tells which control is covered.
    expect([name, isBeside || isAbove]).toEqual([name, true]);
  }
  await press('Minimize');
});

test('on the smallest phones, tools that would lie under the tabs of the panels are in reach', async () => {
  await resize(320);
  const topRow = controls().filter(({ view }) => view.windowPosition.y === 15);
  expect(topRow.at(-1)!.name).toBe('More');
});

test('a panel is a popup on a narrow screen and lies in its zone on a wide one, also when the screen changes', async () => {
  const panel = control<ConfigurableUiWidgetControl>('CategoriesAndModelsWidget');
  await resize(390);
  await press('Categories and models');
  // The panel is opened once and never pressed again, so each change of state comes from the width
  // alone. 800 still counts as narrow; the switch lies somewhere above it, at 1280 or below.
  for (const [width, state] of [
    [390, ZoneState.Popup],
    [800, ZoneState.Popup],
    [1280, ZoneState.Open],
    [390, ZoneState.Popup],
    [1280, ZoneState.Open],
  ]) {
    await resize(width);
    expect([width, panel.GetZone()!.GetCurrentState()]).toEqual([width, state]);
    expect(panel.GetWidth()).toBeGreaterThan(270);
    // Rounding forgives a small fraction from the layout: at a width of 390, an edge at 390.4
    // passes and one at 390.5 fails.
    expect(Math.round(panel.GetZone()!.GetWidgetStack()!.GetRightPosition())).toBeLessThanOrEqual(width);
  }
});

test('a panel that was opened on a wide screen leaves a narrow one to the model', async () => {
  const zone = control<ConfigurableUiWidgetControl>('CategoriesAndModelsWidget').GetZone()!;
  await resize(1280);
  // The test before leaves this zone open. Minimizing it first makes the press below open the
  // panel while the screen is wide, which is the case under test.
  zone.ChangeZoneState(ZoneState.Minimized);
  await host.settle();
  await press('Categories and models');
  const states: ZoneState[] = [];
  for (const width of [1280, 390, 1280]) {
    await resize(width);
    states.push(zone.GetCurrentState());
  }
  // A panel opened on a narrow screen is a popup at 390, as the test before shows. This one was
  // opened on a wide screen, so it is minimized at 390 and opens again at 1280.
  expect(states).toEqual([ZoneState.Open, ZoneState.Minimized, ZoneState.Open]);
});

// Two of the sizes come both upright and on their side, because a narrow window limits the width
// of a panel and a low one its height.
test.each([
  [320, 568],
  [360, 640],
  [390, 844],
  [568, 320],
  [667, 375],
  [844, 390],
  [768, 1024],
])('at %i x %i, no open panel leaves the screen or half covers a tool', async (width, height) => {
  host.resize(width, height);
  await host.settle(1000);
  for (const panel of ['Model browser', 'Categories and models', 'Sections', 'Issues']) {
    await press(panel);
    // The stack is found through the issues widget whichever panel was pressed, so this relies on
    // the four panels sharing one zone.
    const stack = control<ConfigurableUiWidgetControl>('IssuesWidget').GetZone()!.GetWidgetStack()!;
    expect(Math.round(stack.GetRightPosition())).toBeLessThanOrEqual(width);
    expect(Math.round(stack.GetBottomPosition())).toBeLessThanOrEqual(height - STATUS_BAR_HEIGHT);
    expect(stack.GetWidth()).toBeGreaterThan(250);
    const [settingsTab] = control<ToolSettingsWidget>('narrowToolSettings').GetZone()!.GetWidgetStack()!.GetViews();
    // Fails both ways: when the tab stays visible under the panel, and when it is hidden although
    // nothing covers it.
    expect(settingsTab.IsVisible()).toBe(!doOverlap(settingsTab, stack));
    const tools = toolsIn(control<ContainerView>('taskManager'));
    // Without this, an empty list of tools would pass the next check.
    expect(tools.length).toBeGreaterThan(1);
    expect(tools.filter((tool) => doOverlap(tool, stack)).map((tool) => tool.GetItemId())).toEqual([]);
  }
});

test('the drawer with the saved views fits a window that was made narrow', async () => {
  await resize(1280);
  await press('Open the drawer');
  // The drawer is opened once, at 1280, and has to keep its contents through each change of width.
  for (const width of [600, 360, 1280]) {
    await resize(width);
    const names = controls().map(({ name }) => name);
    expect(names).toEqual(expect.arrayContaining(['Camera only', 'List View', 'Save the current view']));
  }
  await press('Close the drawer');
});

test('the panels fill again after a visit to another page', async () => {
  await resize(1280);
  // Creates the section that is looked for below as "Section 001".
  await press('Sections', 'Create a section', 'Box Section', 'Back to the previous screen');
  await press('Open the menu', 'Help');
  getManager().Frontstage('3dModel')!.Open();
  await host.settle(1000);
  for (const [tab, text] of [
    ['Model browser', 'Cube'],
    ['Categories and models', 'Slabs'],
    ['Sections', 'Section 001'],
    ['Groups', 'Elements by Class'],
  ]) {
    // A panel may have come back open with its text already visible; its tab is pressed only if
    // the text is missing.
    if (!visibleTexts(host).includes(text)) await press(tab);
    expect(visibleTexts(host)).toContain(text);
  }
});

test('on a low screen the tool settings stay above the status bar, and a section leads back to the popup it began in', async () => {
  host.resize(844, 390);
  await host.settle(1000);
  const zone = () => control<ConfigurableUiWidgetControl>('SectionsWidget').GetZone()!;
  await press('Sections', 'Create a section', 'Box Section');
  // Creating the section has led to a stage of its own, and `control` searches the current stage,
  // so these are the settings of that stage.
  const settings = control<ToolSettingsWidget>('elevationSettings');
  const bottom = settings.m_settingsContainer.GetBottomPosition() + settings.GetYTranslation();
  expect(bottom).toBeLessThanOrEqual(390 - STATUS_BAR_HEIGHT);
  await press('Back to the previous screen');
  expect(zone().GetCurrentState()).toBe(ZoneState.Popup);
});

// Cannot run alone: "Create a section" is pressed without opening "Sections" first, which works
// only while the popup from the test before is still there.
test('the tab of tool settings that a popup has hidden stays on its page', async () => {
  host.resize(768, 1024);
  await host.settle(1000);
  // The popup is still open.
  await press('Create a section', 'Horizontal Section');
  expect(controls().filter(({ name }) => name === 'Tool settings')).toHaveLength(0);
  await press('Back to the previous screen');
});
