/*
 * Checks where the keyboard focus goes when something opens and where it returns when that closes.
 * Each test starts its own host, puts the focus on a button, presses keys and lets the app settle
 * before it reads the result. Labels serve to find views, but two views can share one, so some
 * tests also compare position, class or the views themselves.
 */
import { expect, test } from 'vitest';
import { callScripts } from '../../host/bridge/scripts';
import { findFocusable } from '../../host/input/focusSearch';
import type { NativeView } from '../../host/views/NativeView';
import { PortableUiEditTextView } from '../../host/views/text/PortableUiEditTextView';
import { appUser } from '../appUser';
import { RED } from '../features/openViewport';
import { showModel } from '../features/showModel';
import { signIn } from '../features/signIn';
import { runApp } from '../startApp';

const labelOf = (view: NativeView | null) => {
  // The tooltip wins over the name, and an empty tooltip falls back to it. A view without a
  // description gives undefined instead of an error.
  const { tooltip, name } = callScripts('__describePyxClientFxJsView', view?.id ?? -1) ?? {};
  return tooltip || name;
};

const screens = { tablet: { width: 1280, height: 1000, idiom: 2 }, phone: { width: 390, height: 844, idiom: 1 } };

/** Buttons of the model's screen that open a toolbar, a popup, a dialog, a panel, the menu or another screen. */
const openers = {
  tablet: [
    'Measure',
    'Show the snaps',
    'Select models',
    'Search for elements',
    'Open the menu',
    'Find and review clashes',
  ],
  phone: ['Measure', 'Show the snaps', 'Search for elements', 'Groups', 'Colour coding', 'Open the menu'],
};

test.each(['tablet', 'phone'] as const)(
  'on a %s, what a key opens has the focus until Escape closes it',
  async (kind) => {
    const host = await runApp(screens[kind]);
    await appUser(host).press('Demo', 'Done');
    await showModel(host);
    const { keyboard } = host;
    // Searches anew at each call, so lists taken before and after a key can be compared.
    const reachable = () => findFocusable(host.defaultScreen!.container);
    const press = async (key: string) => {
      keyboard.press(key);
      await host.settle(1500);
    };
    for (const opener of openers[kind]) {
      const button = reachable().find((view) => labelOf(view) === opener);
      keyboard.moveFocus(button ?? null);
      keyboard.showFocus(true);
      await host.settle();
      const before = reachable();
      await press('Enter');
      // What the key has opened is known only by difference: the views that can have the focus now
      // and could not before.
      const opened = reachable().filter((view) => !before.includes(view));
      const { focused } = keyboard;
      // The focus may also lie on a view that holds one of the new ones.
      const isInside = opened.some((view) => focused && (view === focused || view.isWithin(focused)));
      await press('Escape');
      // The opener stands on both sides, so that a failure in this loop tells which button it was.
      expect({ opener, isInside, end: labelOf(keyboard.focused) }).toEqual({ opener, isInside: true, end: opener });
    }
  },
);

test('the tab of a drawer has the focus again when the drawer closes, not a button of the same name', async () => {
  const host = await runApp(screens.tablet);
  await appUser(host).press('Demo', 'Done');
  await showModel(host);
  const { keyboard } = host;
  const views = findFocusable(host.defaultScreen!.container);
  // The tab is found by its place, right after the drawer's button in the order of the focus,
  // since its label is not unique.
  const tab = views[views.findIndex((view) => labelOf(view) === 'Open the drawer') + 1];
  const namesake = views.find((view) => labelOf(view) === labelOf(tab));
  // Proves that another view with the same label comes first. A check by label at the end could
  // not tell the two apart, hence the comparison of positions.
  expect(namesake).not.toBe(tab);
  keyboard.moveFocus(tab);
  keyboard.showFocus(true);
  const { x, y } = tab.windowPosition;
  for (const key of ['Enter', 'Escape']) {
    await host.settle(1500);
    keyboard.press(key);
  }
  await host.settle(1500);
  expect(keyboard.focused?.windowPosition).toEqual({ x, y });
});

test('a search that covers the button that opens it gives the focus back to this button', async () => {
  const host = await runApp(screens.tablet);
  const user = appUser(host);
  await user.press('Demo', 'Done');
  await showModel(host);
  host.input.click(user.find('Sections'));
  await host.settle(1500);
  const { keyboard } = host;
  keyboard.moveFocus(user.find('Search'));
  keyboard.showFocus(true);
  const focused: unknown[] = [];
  for (const key of ['Enter', 'Escape']) {
    await host.settle();
    keyboard.press(key);
    await host.settle();
    // Both the search field and its button are labelled "Search", so the class is noted too: a
    // text field after Enter, something else after Escape.
    focused.push(keyboard.focused instanceof PortableUiEditTextView, labelOf(keyboard.focused));
  }
  expect(focused).toEqual([true, 'Search', false, 'Search']);
});

test('after a click on "Cancel" in an issue, Tab goes on from where it was opened', async () => {
  const host = await runApp(screens.tablet);
  const user = appUser(host);
  await user.press('Demo', 'Done');
  await signIn(host);
  await showModel(host);
  host.viewing.scene?.selection.change('replace', [RED]);
  const { keyboard } = host;
  const click = async (name: string) => {
    host.input.click(user.find(name));
    await host.settle(1500);
  };
  for (const name of ['Issues', 'New issue', 'Cancel']) await click(name);
  keyboard.press('Tab');
  await host.settle();
  // The expected neighbour is not named but found out: Tab is pressed once after "Cancel" and once
  // from "New issue" itself, and both must reach the same label.
  const reached = labelOf(keyboard.focused);
  keyboard.moveFocus(user.find('New issue'));
  keyboard.press('Tab');
  await host.settle();
  expect(reached).toBe(labelOf(keyboard.focused));
});
