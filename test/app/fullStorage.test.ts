/*
 * Lets the storage fail while each kind of named thing is added, then checks that a dialog opens
 * and that the thing is not listed afterwards. All cases share one host, so each must take the
 * failure back.
 */
import { expect, test, vi } from 'vitest';
import { Dialogs } from '../../host/platform/dialogs';
import { namedThings } from '../features/namedThings';
import { showModel } from '../features/showModel';
import { signIn } from '../features/signIn';
import { Traveller } from '../hostile/Traveller';
import { runApp } from '../startApp';
import { visibleTexts } from '../visibleTexts';

vi.setConfig({ testTimeout: 60_000 });

const host = await runApp({ width: 1280, height: 1000 });
const user = new Traveller(host);
const alerts = vi.spyOn(Dialogs.prototype, 'open');
await signIn(host);

test.each(Object.entries(namedThings(user)))('%s: the user is told when one cannot be stored', async (_, thing) => {
  await showModel(host);
  await thing.show();
  // Forgets dialogs opened up to here; only one that follows the failed storing may count.
  alerts.mockClear();
  host.storage.failure = new Error('The disk is full.');
  user.isLost = true;
  await thing.add('Lost');
  await vi.waitFor(async () => {
    await host.settle();
    expect(alerts).toHaveBeenCalled();
  });
  await user.findsWayOut();
  user.isLost = false;
  host.storage.failure = null;

  await showModel(host);
  await thing.show();
  expect(visibleTexts(host)).not.toContain('Lost');
  await thing.leave?.();
});
