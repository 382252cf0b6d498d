import { expect, test } from 'vitest';
import { accounts } from '../../host/services/identity/accounts';
import { appUser } from '../appUser';
import { RED } from '../features/openViewport';
import { showModel } from '../features/showModel';
import { signIn } from '../features/signIn';
import { Traveller } from '../hostile/Traveller';
import { runApp } from '../startApp';

test("an issue's last field stays in sight below the title when the on-screen keyboard opens", async () => {
  const host = await runApp({ width: 390, height: 844, idiom: 1 });
  const user = new Traveller(host);
  await user.press('Demo', 'Done');
  await signIn(host, accounts[0]);
  await showModel(host);
  await user.select(RED);
  await user.press('Issues', 'New issue', 'Issue');
  const { fields, find } = appUser(host);
  const lowest = fields().reduce((a, b) => (a.windowPosition.y > b.windowPosition.y ? a : b));
  host.keyboard.moveFocus(lowest);
  await host.settle(1000);
  host.resize(390, 420);
  await host.settle(1000);
  expect(find('Cancel').windowPosition.y).toBeGreaterThanOrEqual(0);
  expect(lowest.windowPosition.y).toBeGreaterThan(find('Details').windowPosition.y);
  expect(lowest.windowPosition.y + lowest.frame.height).toBeLessThanOrEqual(420);
});
