/*
 * Runs the app on an iOS host with the phone idiom and checks its layouts: texts clear of the
 * status bar, tools within reach on a turned phone, and a chat that stays in place around the
 * keyboard. The tests share one host and run in order, because the first signs in and accepts the
 * terms that stand before the rest of the app. The later tests set the window size themselves,
 * since the one before may leave the phone turned.
 */
import { expect, test, vi } from 'vitest';
import { accounts } from '../../host/services/identity/accounts';
import { PortableUiTextView } from '../../host/views/text/PortableUiTextView';
import { WebContentView } from '../../host/views/web/WebContentView';
import { session } from '../../src/app/collaboration/session';
import { getManager } from '../../src/pyxclientfx/configurableui/getManager';
import { uiContext } from '../../src/pyxclientfx/core/shared';
import { appUser } from '../appUser';
import { showModel } from '../features/showModel';
import { Traveller } from '../hostile/Traveller';
import { frameOf } from '../screen';
import { runAppOn } from '../startPortable';
import { visibleTexts } from '../visibleTexts';

vi.setConfig({ testTimeout: 60_000 });

/** The middle of a text is at least this far below the status bar. */
const CLEARANCE = 10;

const PHONE = 1;
const MESSAGE = 'Jonas has joined';
const [, newUser] = accounts;
const host = await runAppOn('ios', { width: 390, height: 844, idiom: PHONE });
const user = new Traveller(host);
const { visibleViews, fields, find, names } = appUser(host);

/** Returns the texts that the status bar, which lies over the app, covers or touches. */
function findCoveredTexts(): string[] {
  const lowest = uiContext().GetApplicationStatusBarHeightIos() + CLEARANCE;
  const texts = visibleViews().filter((view) => view instanceof PortableUiTextView);
  // A text counts as covered when its bottom is below the window's top edge and its middle is
  // above `lowest`. With a status bar of 20, `lowest` is 30: a text of height 20 at y 15 has its
  // middle at 25 and is covered, while at y 20 its middle is at 30 and it is clear. Texts that lie
  // wholly above the window are left out.
  const isCovered = ({ windowPosition: { y }, frame: { height } }: PortableUiTextView) =>
    y + height > 0 && y + height / 2 < lowest;
  return texts.filter((view) => view.text !== '' && isCovered(view)).map(({ text }) => text);
}

test('the terms of use begin below the status bar', async () => {
  const signInPage = visibleViews().find((view) => view instanceof WebContentView)!;
  signInPage.navigate('', { email: newUser.email, password: 'demo' });
  await host.settle();
  expect(visibleTexts(host)).toContain('Terms of Use');
  expect(findCoveredTexts()).toEqual([]);
  await user.press('Accept');
});

test.each([['Open the menu', 'Open', 'Change Project'], ['Work with a colleague'], ['Search for elements']])(
  '%s: no text lies under the status bar, also on a turned phone',
  async (...way) => {
    for (const isUpright of [true, false]) {
      host.resize(isUpright ? 390 : 844, isUpright ? 844 : 390);
      await showModel(host);
      // The first button of the way may be tucked away behind More, which is pressed only when the
      // button is not in sight.
      if (!user.sees(way[0])) await user.press('More');
      await user.press(...way);
      expect(findCoveredTexts()).toEqual([]);
      await user.press('Cancel');
    }
  },
);

test('on a turned phone, the tools of the clash review lie above the results, and those of the job editor all show', async () => {
  host.resize(844, 390);
  await showModel(host);
  await user.press('More', 'Find and review clashes');
  const tool = find('Rotate, pan and zoom');
  expect(tool.windowPosition.y + tool.frame.height).toBeLessThan(find('Previous clash').windowPosition.y);

  await user.press('Create a clash job');
  expect(names()).toContain('Add categories to a set');
  // Without a More button, no tool of the job editor can be waiting behind one.
  expect(names()).not.toContain('More');
});

test('a layout while the keyboard holds the screen up leaves the chat and a message where they are', async () => {
  host.resize(390, 844);
  await showModel(host);
  const peer = { jid: 'jonas', name: 'Jonas', status: 'Available', isFavorited: false, resource: '' };
  host.send('Tessivane.Message.InvokeChatWindow', peer);
  await host.settle(1000);
  host.ui.notifier.show(MESSAGE);
  await host.settle(300);
  // The places are read through a function, so that the same two positions can be taken before the
  // keyboard comes and after it has gone.
  const getPlaces = () => [frameOf(session.chatWidget!), find(MESSAGE).windowPosition];
  const places = getPlaces();
  host.keyboard.moveFocus(fields().at(-1)!);
  uiContext()._OnShowKeyboardIos(390, 336);
  await host.settle(300);
  // This proves that the keyboard has really moved the screen up. Without it, the layout below
  // would run on an unmoved screen and the test would show nothing.
  expect(uiContext().GetDefaultViewContext().GetContainerView()!.GetYTranslation()).toBeLessThan(0);
  getManager().Frontstage()!.UpdateZonesLayout();
  await host.settle(300);
  uiContext()._OnHideKeyboardIos(0, 0);
  await host.settle(300);
  expect(getPlaces()).toEqual(places);
  await user.press('End the session');
});
