import { expect, test, vi } from 'vitest';
import { buildTestModel } from '../../host/engine/model/testModel';
import type { PortablePlatform } from '../../host/portable/platforms';
import { MemoryNetwork } from '../../host/services/collaboration/Channel';
import { accounts } from '../../host/services/identity/accounts';
import { startColleague } from '../features/colleagues';
import { showModel } from '../features/showModel';
import { signIn } from '../features/signIn';
import { mainRoads } from '../hostile/mainRoads';
import { Traveller } from '../hostile/Traveller';
import { runAppOn } from '../startPortable';

vi.setConfig({ testTimeout: 60_000 });

/** What a portable host need not have: the classes behind the framework's own widgets, and usage statistics. */
const NOT_NEEDED = /^(android\.|com\.vantrel\.android\.pyx\.|getActive(Context|Activity)$|Analytics$)/;

export async function takeMainRoads(platform: PortablePlatform): Promise<void> {
  const network = new MemoryNetwork();
  const host = await runAppOn(platform, { width: 1280, height: 1000, channel: network.connect() });
  const user = new Traveller(host);
  await user.press('Demo');
  if (platform === 'ios') await user.press('Done');
  else await user.press('Quick Start Guide', 'Close');
  await signIn(host);
  const ownModel = await host.models.importFile('Earlier.kelvra', await buildTestModel().write());
  host.bridge.onUi('Tessivane.Message.SelectProject', () => host.send('Tessivane.Message.ProjectSelected', ownModel));
  await startColleague(accounts[1], network.connect());
  await showModel(host);

  for (const [name, take] of Object.entries(mainRoads)) {
    test(name, async () => {
      await showModel(host);
      host.log.length = 0;
      await take(user);
      expect(user.uncaught.splice(0)).toEqual([]);
      const errors = host.log.flatMap(({ level, message }) => (level === 'error' ? message : []));
      expect([...new Set(errors)]).toEqual([]);
    });
  }
  test('the host has every class that the scripts have asked for', () => {
    const missing = [...host.portable.ownClasses.missing].filter((name) => !NOT_NEEDED.test(name));
    expect(missing).toEqual([]);
  });
}
