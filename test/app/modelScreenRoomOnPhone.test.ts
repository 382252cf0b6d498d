/*
 * Checks that on phone-sized windows the toolbars, panels, tool settings and virtual mouse make
 * room for one another. A single host, started as a phone, serves the shared room checks and the
 * tests here, so what one test leaves open carries over to the next. The tests therefore begin by
 * setting the window size and showing the model, and end by closing what they opened. Sizes are
 * changed through `resize`, and positions are read after the host has settled.
 */
import { expect, test } from 'vitest';
import type { NativeView } from '../../host/views/NativeView';
import { STATUS_BAR_HEIGHT } from '../../src/pyxclientfx/configurableui/room/statusBarHeight';
import { VirtualMouseControl } from '../../src/pyxclientfx/viewport/virtualmouse/VirtualMouseControl';
import { appUser } from '../appUser';
import { writeEarlierVersion } from '../data/writeEarlierVersion';
import { showModel } from '../features/showModel';
import { findPartlyCovered } from '../findPartlyCovered';
import { Traveller } from '../hostile/Traveller';
import { runApp } from '../startApp';
import { testModelScreenRoom } from './modelScreenRoom';

const PHONE = 1;
const host = await runApp({ width: 390, height: 844, idiom: PHONE });
await host.models.importFile('Earlier.kelvra', await writeEarlierVersion());
testModelScreenRoom(host, [
  [320, 640],
  [390, 844],
  [844, 390],
]);

const { names, fields, find } = appUser(host);
const { press, open } = new Traveller(host);
/**
 * Gives the lower edge in window coordinates, so it can be compared with window heights: a view at
 * y 100 that is 40 high ends at 140.
 */
const bottomOf = ({ windowPosition, frame }: NativeView) => windowPosition.y + frame.height;

/**
 * Waits after the change, because positions read before the host has settled could still belong to
 * the former size.
 */
async function resize(width: number, height: number): Promise<void> {
  host.resize(width, height);
  await host.settle(1000);
}

/**
 * One command both shows and hides the mouse, so a test that shows it has to hide it again, or the
 * next test would hide it where it means to show it.
 */
async function toggleMouse(): Promise<void> {
  host.viewing.tools.start('TessivaneTools', 'ToggleVirtualMouse');
  await host.settle(1000);
}

// The third number is the height that the keyboard leaves: 568 - 268 is 300 for the first phone,
// and 360 - 162 is 198 for the one on its side.
test.each([
  [320, 568, 268],
  [360, 640, 340],
  [412, 915, 615],
  [640, 360, 162],
])(
  'at %i x %i, the elevation that the user types stays in sight while the keyboard is open',
  async (width, height, rest) => {
    await resize(width, height);
    await showModel(host);
    await open('Sections', 'Create a section');
    await press('Create a section', 'Box Section');
    const [field] = fields();
    // The focus has to be in the field before the window shrinks, as it is the focused field that
    // must stay in sight.
    host.keyboard.moveFocus(field);
    await resize(width, rest);
    // `toContain` compares by identity, so the very same field must still be there, not a new one
    // in its place.
    expect(fields()).toContain(field);
    expect(bottomOf(field)).toBeLessThan(rest);
    // The full height comes back first, so the check for covered controls applies to the screen
    // without the keyboard.
    await resize(width, height);
    expect(findPartlyCovered(host)).toEqual([]);
    await press('Back to the previous screen', 'Sections');
  },
);

test('on an upright phone, a section has its tools side by side, above the gauge', async () => {
  await resize(390, 844);
  await showModel(host);
  await open('Sections', 'Create a section');
  await press('Create a section', 'Box Section');
  expect(names()).toEqual(expect.arrayContaining(['Move the section', 'Resize the section', 'Rotate the section']));
  await press('Back to the previous screen', 'Sections');
});

test.each([
  [360, 640],
  [390, 844],
])(
  'at %i x %i, the exact values leave the buttons of the virtual mouse and the status bar free',
  async (width, height) => {
    await resize(width, height);
    await showModel(host);
    await toggleMouse();
    await press('Enter exact values');
    expect(names()).toEqual(expect.arrayContaining(['Accept the point', 'Enter exact values']));
    // The instance exists here because the mouse has just been switched on. At a height of 640,
    // the panel must end at 640 less the height of the status bar, or higher.
    expect(bottomOf(host.nativeOf(VirtualMouseControl.GetInstance()!.m_plumbsetPanel))).toBeLessThanOrEqual(
      height - STATUS_BAR_HEIGHT,
    );
    expect(findPartlyCovered(host)).toEqual([]);
    // The same button closes the exact values again, after which the menu button must be back.
    await press('Enter exact values');
    expect(names()).toContain('Open the menu');
    await toggleMouse();
  },
);

test('the exact values leave the menu and the tools in sight, also beside open tool settings', async () => {
  await resize(412, 915);
  await showModel(host);
  await toggleMouse();
  await press('Tool settings', 'Enter exact values');
  expect(names()).toEqual(expect.arrayContaining(['Lock X', 'Open the menu', 'Measure', 'New selection']));
  expect(findPartlyCovered(host)).toEqual([]);
  await press('Enter exact values', 'Minimize');
  await toggleMouse();
});

test('tool settings that a key has opened make room for a panel, not the menu', async () => {
  await resize(390, 844);
  await showModel(host);
  host.keyboard.moveFocus(find('Tool settings'));
  // The host settles between the keys, so Tab meets the settings that Enter has opened.
  for (const key of ['Enter', 'Tab']) {
    host.keyboard.press(key);
    await host.settle(1000);
  }
  host.input.click(find('Sections'));
  await host.settle(1000);
  expect(names()).toEqual(expect.arrayContaining(['Open the menu', 'Standard views', 'Create a section']));
  await press('Sections', 'Minimize');
});

test('exact values that a panel has crowded out do not return without the virtual mouse', async () => {
  await resize(390, 844);
  await showModel(host);
  await toggleMouse();
  await press('Enter exact values', 'Sections');
  expect(names()).not.toContain('Lock X');
  // The mouse goes while the panel still holds the room. Closing the panel next frees that room,
  // which must not bring the exact values back.
  host.send('PyxClientFx.Message.VirtualMouse.Close', { permanently: false });
  await press('Sections');
  expect(names()).not.toContain('Lock X');
});

test('a tool that lacks room beside its group still does once the exact values give the toolbars back', async () => {
  await resize(640, 360);
  await showModel(host);
  // The second press on the exact values closes them, which is the moment when the toolbars
  // return. The mouse stays on until the toggle at the end.
  await press('More', 'Show or hide the virtual mouse', 'Enter exact values', 'Enter exact values');
  expect(findPartlyCovered(host)).toEqual([]);
  await toggleMouse();
});

test('exact values that have to cover their button leave the virtual mouse within reach', async () => {
  await resize(320, 568);
  await showModel(host);
  await toggleMouse();
  const handle = find('Drag to move the point');
  // Moves the middle of the handle to y 300. If its lower edge is at 420 and it is 40 high, the
  // middle is at 400 and the drag goes 100 up.
  host.input.drag(handle, 0, 300 - (bottomOf(handle) - handle.frame.height / 2));
  await press('Enter exact values');
  // Dragging the handle 60 down frees the button that the exact values cover, which the next press
  // needs to close them.
  host.input.drag(find('Drag to move the point'), 0, 60);
  await press('Enter exact values');
  expect(names()).toContain('Open the menu');
  await toggleMouse();
});
