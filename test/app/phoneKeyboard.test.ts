/*
 * Checks that the chat and the issue form stay usable on a phone while the on-screen keyboard is
 * open. The keyboard is imitated by shrinking the window from 844 to 420, and `showKeyboard`
 * switches between the two heights. Both tests share one host with a signed-in user and a shown
 * model.
 */
import { expect, test } from 'vitest';
import { accounts } from '../../host/services/identity/accounts';
import { session } from '../../src/app/collaboration/session';
import { appUser } from '../appUser';
import { RED } from '../features/openViewport';
import { showModel } from '../features/showModel';
import { signIn } from '../features/signIn';
import { Traveller } from '../hostile/Traveller';
import { frameOf, runApp } from '../startApp';

const host = await runApp({ width: 390, height: 844, idiom: 1 });
const user = new Traveller(host);
const { fields, find, names } = appUser(host);
await user.press('Demo', 'Done');
await signIn(host, accounts[0]);
await showModel(host);

/** The on-screen keyboard takes half of the window. */
async function showKeyboard(isShown: boolean): Promise<void> {
  host.resize(390, isShown ? 420 : 844);
  await host.settle(1000);
}

test('the chat covers no tool in part while the keyboard is open, and is back in its place afterwards', async () => {
  const peer = { jid: 'jonas', name: 'Jonas', status: 'Available', isFavorited: false, resource: '' };
  host.send('Tessivane.Message.InvokeChatWindow', peer);
  await host.settle(1000);
  // Remembered before the keyboard opens, to compare with the frame after it has closed.
  const frame = frameOf(session.chatWidget!);
  await showKeyboard(true);
  const [, top, , height] = frameOf(session.chatWidget!);
  expect(top + height).toBeLessThan(420);
  expect(names()).not.toContain('Open the menu');
  await showKeyboard(false);
  expect(frameOf(session.chatWidget!)).toEqual(frame);
  await user.press('End the session');
});

test("an issue's last field stays in sight below the title while the keyboard is open", async () => {
  await user.select(RED);
  await user.press('Issues', 'New issue', 'Issue');
  // Picks the field with the greatest y. Of two at the same height, the later one wins.
  const lowest = fields().reduce((a, b) => (a.windowPosition.y > b.windowPosition.y ? a : b));
  // The lowest field gets the focus while the window is still high, as it is the one that the
  // smaller window would cut off.
  host.keyboard.moveFocus(lowest);
  await host.settle(1000);
  await showKeyboard(true);
  expect(find('Cancel').windowPosition.y).toBeGreaterThanOrEqual(0);
  expect(lowest.windowPosition.y).toBeGreaterThan(find('Details').windowPosition.y);
  expect(lowest.windowPosition.y + lowest.frame.height).toBeLessThanOrEqual(420);
});
