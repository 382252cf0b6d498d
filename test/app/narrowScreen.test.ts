/*
 * Checks on small windows what Escape and Back close, how popped-up panels share the room with
 * bars and tools, and where the camera puts the model. The tests share one host and build on each
 * other: window size, selection and open panels carry over from one to the next. Some begin by
 * closing the panel that the test before them left open, so their order matters.
 */
import { expect, test } from 'vitest';
import { centreOf, cornersOf } from '../../host/engine/view/camera';
import { getManager } from '../../src/pyxclientfx/configurableui/getManager';
import type { ConfigurableUiWidgetControl } from '../../src/pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { appUser } from '../appUser';
import { showModel } from '../features/showModel';
import { runApp } from '../startApp';

const host = await runApp({ width: 390, height: 844 });
const { press, names, find, offers, controls } = appUser(host);
/**
 * The button for a new section belongs to the Sections panel, so its presence serves as the sign
 * that the panel is open.
 */
const showsSections = () => offers('Create a section');
await press('Demo', 'Done');
await showModel(host);

/**
 * The answer is taken at once, but returned after the host has settled, so callers can check right
 * away what is still on the screen.
 */
async function closeTopmost(): Promise<boolean> {
  const wasOpen = host.keyboard.closeTopmost();
  await host.settle(1000);
  return wasOpen;
}

test('Escape and Back close what lies over a popped-up panel, then the panel, then nothing', async () => {
  // Two layers are opened, so the first call takes the upper one, the second takes the panel, and
  // the third finds nothing and returns false.
  await press('Sections', 'Create a section');
  await closeTopmost();
  expect(showsSections()).toBe(true);
  await closeTopmost();
  expect(showsSections()).toBe(false);
  expect(await closeTopmost()).toBe(false);
});

test('Escape and Back close the menu before a panel beneath it, and close the drawer', async () => {
  await press('Sections', 'Open the menu');
  await closeTopmost();
  expect(showsSections()).toBe(true);
  await closeTopmost();
  await press('Open the drawer');
  await closeTopmost();
  expect(names()).toContain('Open the drawer');
});

test('the smallest phone still has the locks when the status bar also tells what is hidden', async () => {
  host.resize(320, 568);
  // Hiding needs a selection to work on. The cleanup below clears the hidden items and restores
  // the width, as later tests use the same model and window.
  host.viewing.scene!.selection.change('replace', [2]);
  await host.settle();
  await press('Hide, isolate and recolour', 'Hide');
  expect(names()).toEqual(expect.arrayContaining(['Hidden, isolated and recoloured items', 'Show the locks']));
  await press('Show the locks');
  expect(offers('Grid lock')).toBe(true);
  await closeTopmost();
  await press('Hidden, isolated and recoloured items', 'Clear All');
  await closeTopmost();
  host.resize(390, 844);
  await host.settle();
});

test('choosing a search result closes the popped-up results and shows the element in the middle', async () => {
  const showsResults = () => offers('Clear the search');
  await press('Search for elements', 'Search');
  expect(showsResults()).toBe(true);
  await press('Skid');
  expect(showsResults()).toBe(false);
  const view = host.viewing.viewports.requireView();
  const { model, selection } = view.scene;
  // The box takes in the descendants of the chosen element too. Its centre, divided by the size of
  // the view, must be 0.5 both ways: in a view 390 wide, that is x 195. `closeTo` allows a
  // difference of less than 0.005.
  const { x, y } = view.project(centreOf(model.boxOf(model.withDescendants(selection.elements))!))!;
  expect([x / view.size.width, y / view.size.height]).toEqual([expect.closeTo(0.5), expect.closeTo(0.5)]);
  await press('Search results', 'Clear the search');
});

test.each(['the opening', 'Fit'])('%s keeps the model clear of the toolbars', async (step) => {
  // The two cases reach the same demand in two ways: by the button, and by the camera that a newly
  // shown model gets.
  if (step === 'Fit') await press('Fit the model to the view');
  else await showModel(host);
  const view = host.viewing.viewports.requireView();
  // The model lies within the box of its extent, so the outermost projected corners bound it on
  // the screen. The left one must be beyond the right edge of the search button, which stands for
  // the toolbar there.
  const places = cornersOf(view.scene.model.extent).map((corner) => view.project(corner)!.x);
  const { windowPosition, frame } = find('Search for elements');
  expect(Math.min(...places)).toBeGreaterThan(windowPosition.x + frame.width);
  expect(Math.max(...places)).toBeLessThan(view.size.width);
});

test('the model fills the view again when the measurements that popped up have gone', async () => {
  const view = host.viewing.viewports.requireView();
  await press('Fit the model to the view');
  // Keeps the camera of the free view as the yardstick for the end of the test.
  const { camera } = view;
  host.viewing.tools.start('Tools', 'MeasureLocationTool');
  await host.settle(1000);
  // The tool needs a point on the model, so a model point is projected to find where to tap.
  host.input.tap(view.project([0, 0, 1])!);
  await host.settle(1000);
  await press('Measurements', 'Fit the model to the view');
  // Makes sure that the measurements did change the fit. Otherwise the final comparison would hold
  // even if nothing had been fitted anew.
  expect(view.camera).not.toEqual(camera);
  await press('Select elements');
  expect(view.camera).toEqual(camera);
});

test('the model stays in its place when a tool starts beside a popped-up panel', async () => {
  host.resize(844, 700);
  await host.settle(1000);
  const view = host.viewing.viewports.requireView();
  await press('Fit the model to the view', 'Sections');
  // Taken with the panel already open, so a later difference can come from the start of the tool
  // alone.
  const { camera } = view;
  host.viewing.tools.start('PyxClientFxTools', 'Select');
  await host.settle(1000);
  expect(view.camera).toEqual(camera);
  await closeTopmost();
});

test('a popped-up panel leaves the status bar free on a phone that lies on its side', async () => {
  host.resize(844, 390);
  await host.settle(1000);
  await press('Sections');
  const panel = getManager().Frontstage()!.GetControl('SectionsWidget') as ConfigurableUiWidgetControl;
  const statusButton = find('Select models');
  // On such a low screen, the panel has all the room above the bar.
  expect(panel.GetTopPositionRelativeToScreen() + panel.GetHeight()).toBeLessThanOrEqual(statusButton.windowPosition.y);
});

test('the properties that pop up on such a phone leave the tabs of the other panels free', async () => {
  // Closes the Sections panel that the test before has left open.
  await closeTopmost();
  host.viewing.scene!.selection.change('replace', [2]);
  await host.settle(1000);
  await press('Properties');
  const panel = getManager().Frontstage()!.GetControl('PropertiesWidget') as ConfigurableUiWidgetControl;
  // The panel's right edge may touch the left edge of the Sections tab, but not pass it.
  const right = panel.GetLeftPositionRelativeToScreen() + panel.GetWidth();
  expect(right).toBeLessThanOrEqual(find('Sections').windowPosition.x);
});

test('in the smallest window no tool looks out from under a panel', async () => {
  await closeTopmost();
  host.resize(360, 370);
  await host.settle(1000);
  // Recognises the tools by their exact place and width instead of by name, so a change of the
  // toolbar's margin or button size has to be made here too. The count goes from 4 to none and
  // back to 4 as the panel opens and closes.
  const toolsAtTheLeft = () => controls().filter(({ view }) => view.windowPosition.x === 15 && view.frame.width === 48);
  expect(toolsAtTheLeft()).toHaveLength(4);
  await press('Sections');
  expect(toolsAtTheLeft()).toEqual([]);
  await closeTopmost();
  expect(toolsAtTheLeft()).toHaveLength(4);
});

test('Escape and Back leave a panel open that has a zone of its own', async () => {
  host.resize(1280, 800);
  await host.settle(1000);
  await press('Sections');
  // In a window 1280 wide the panel does not pop up over the view, so there is nothing to close
  // and the answer is false.
  expect(await closeTopmost()).toBe(false);
  expect(showsSections()).toBe(true);
});
