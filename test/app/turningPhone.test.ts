/*
 * Turns a phone between 844 x 390 and 390 x 844 while dialogs, panels and menus are open, and
 * checks that they still fit and can be reached. One host serves all tests; before each one,
 * whatever is open gets closed, the phone is laid sideways and the model is shown anew. Sizes are
 * changed through `host.resize`, which also stands for the keyboard taking part of the height.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { TessivaneUi } from '../../src/app/shell/TessivaneUi';
import { SavedViewPane } from '../../src/app/views/SavedViewPane';
import { getManager } from '../../src/pyxclientfx/configurableui/getManager';
import { MessageCenterDialog } from '../../src/pyxclientfx/statusbar/messagecenter/MessageCenterDialog';
import { uiContext } from '../../src/yarrowui/core/uiContext';
import { appUser } from '../appUser';
import { showModel } from '../features/showModel';
import { findViews } from '../screen';
import { startClashes } from '../startClashes';

const host = await startClashes({ width: 844, height: 390, idiom: 1 });
const { press, names, find } = appUser(host);

async function turn(): Promise<void> {
  // Swaps the sides, so a second call restores the first size.
  host.resize(host.screen.height, host.screen.width);
  await host.settle(1000);
}

beforeEach(async () => {
  // A panel stays open on the next model, and covers tools.
  while (host.keyboard.closeTopmost()) await host.settle(1000);
  // A test may end upright. The size is set before the model is shown, so that the model opens on
  // the sideways screen.
  host.resize(844, 390);
  await showModel(host);
});

test("a toolbar's history that was rebuilt during the review does not take the presses on the menu", async () => {
  await press('Standard views', 'Look from the top', 'More', 'Find and review clashes');
  await turn();
  await turn();
  await press('Back to the previous screen');
  const { x, y } = find('Look from the top').windowPosition;
  // A point just inside the corner where the button 'Look from the top' lies. It is looked up
  // before and after the menu opens, and the menu must have taken the place of what was there.
  const findPressed = () => host.input.findViewAt(x + 10, y + 10);
  const history = findPressed();
  await press('Open the menu');
  expect(findPressed()?.id).not.toBe(history?.id);
  await press('Model');
});

test.each([
  [['Sections', 'Create a section'], 'Box Section'],
  [['Sections', 'Saved views', 'Save the current view'], 'OK'],
])('the dialog of %j stays on the screen, in front of the panel', async (way, lastButton) => {
  await press(...way);
  // The test begins sideways, so the first turn gives the upright screen. The name of the side
  // appears in the message of a failure.
  for (const side of ['upright', 'sideways']) {
    await turn();
    // `names` leaves out what is covered, so finding the buttons proves that they lie on the
    // screen and in front of the panel.
    expect(names(), side).toEqual(expect.arrayContaining(['Name:', 'Cancel', lastButton]));
  }
  await press('Cancel');
});

test('dialogs that were turned while the keyboard was open fill the phone once it closes', async () => {
  await turn();
  await press('Search for elements', 'Manage templates', 'Add');
  // Upright with the keyboard open, 500 of 844 remain; turned, 200 of 390; then the keyboard
  // closes. Both dialogs must end at the full height of 390 and not keep one of the smaller ones.
  for (const [width, height] of [
    [390, 500],
    [844, 200],
    [844, 390],
  ]) {
    host.resize(width, height);
    await host.settle(1000);
  }
  const { AdvancedSearchDialog, TemplateSearchDialog } = TessivaneUi;
  expect([AdvancedSearchDialog, TemplateSearchDialog].map((dialog) => dialog?.GetHeight())).toEqual([390, 390]);
});

test('the value that the user types into a search stays in sight above the keyboard', async () => {
  await turn();
  await press('Search for elements', 'Property', '(Any Text)');
  host.input.tap(find('Value'));
  // The keyboard takes 300 of the 844 upright and 200 of the 390 sideways.
  for (const [newWidth, rest] of [
    [390, 544],
    [844, 190],
  ]) {
    host.resize(newWidth, rest);
    await host.settle(1000);
  }
  const value = find('Value');
  // The middle of the field must lie above the top edge of 'Cancel', so at least its upper half
  // stays in sight.
  expect(value.windowPosition.y + value.frame.height / 2).toBeLessThan(find('Cancel').windowPosition.y);
  await press('Cancel');
});

test('the menu that was scrolled on the low screen shows its first entries on the tall one', async () => {
  await press('Open the menu');
  host.input.wheel({ x: 100, y: 200 }, 0, 500);
  // Makes sure that the wheel has really moved the first entry away; without this, the check after
  // the turn would prove nothing.
  expect(names()).not.toContain('Model');
  await turn();
  expect(names()).toContain('Model');
  await press('Model');
});

test('the message centre stays on the screen', async () => {
  await press('Show the messages');
  await turn();
  const [dialog] = findViews(MessageCenterDialog);
  expect(dialog.GetXPosition()).toBeGreaterThanOrEqual(0);
  expect(dialog.GetXPosition() + dialog.GetWidth()).toBeLessThanOrEqual(host.screen.width);
  dialog.Dismiss();
});

test('the saved views can be searched however the phone is held', async () => {
  await press('Open the drawer');
  const [pane] = findViews(SavedViewPane, getManager().Frontstage()!.GetViewContext()!.GetContainerView()!);
  for (const side of ['upright', 'sideways']) {
    await turn();
    // Upright, the whole screen is 390 wide, so the box must take more than three quarters of it.
    expect(pane.m_searchBox.GetWidth(), side).toBeGreaterThan(300);
  }
  await press('Close the drawer');
});

test.each([
  [['Search for elements'], 'Advanced Search', 'Search'],
  [['Colour coding', 'Create a visualization'], 'Select Property', 'Create Visualization'],
  [['Open the drawer', 'Save the current view'], 'Create Saved View', 'OK'],
])('the dialog of %j lies below the status bar', async (way, title, lastButton) => {
  const statusBarHeight = 44;
  // Replaced before the turn, so that the layout made for the upright screen already reckons with
  // 44. The title must start at 44 or lower, while the last button must still end within the
  // screen.
  const measuring = vi.spyOn(uiContext(), 'GetApplicationStatusBarHeightIos').mockReturnValue(statusBarHeight);
  await turn();
  await press(...way);
  const button = find(lastButton);
  expect(find(title).windowPosition.y).toBeGreaterThanOrEqual(statusBarHeight);
  expect(button.windowPosition.y + button.frame.height).toBeLessThanOrEqual(host.screen.height);
  await press('Cancel');
  measuring.mockRestore();
});
