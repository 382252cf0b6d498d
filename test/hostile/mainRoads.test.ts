import { expect, test, vi } from 'vitest';
import { createHost } from '../../host/createHost';
import { serveApp } from '../../host/serveApp';
import { MemoryNetwork } from '../../host/services/collaboration/Channel';
import { accounts } from '../../host/services/identity/accounts';
import { load } from '../../src/load';
import { expectSameCensus, LONGEST_WAIT_MS, takeCensus } from '../app/census';
import { writeEarlierVersion } from '../data/writeEarlierVersion';
import { startColleague } from '../features/colleagues';
import { showModel } from '../features/showModel';
import { signIn } from '../features/signIn';
import { takeMissing } from '../missing';
import { mainRoads } from './mainRoads';
import { misbehave } from './misbehave';
import { Traveller } from './Traveller';

vi.setConfig({ testTimeout: 60_000 });

/** Each is a different hostile host. To look for new faults, run others. */
const SEEDS = [3, 11];
/** Longer than anything that a late answer can start. */
const CALM_MS = 10_000;

const network = new MemoryNetwork();
const host = createHost({ width: 1280, height: 1000, channel: network.connect() });
const user = new Traveller(host);
serveApp(host);
load();
// The start-up, too, has to get over such a host.
await meetHostileHost(SEEDS[0], async () => {});
await user.press('Demo', 'Done');
await signIn(host);
await host.models.importFile('Earlier.kelvra', await writeEarlierVersion());
await startColleague(accounts[1], network.connect());
await showModel(host);

/** Takes a road while the host misbehaves, and then expects that the user can go on. */
async function meetHostileHost(seed: number, take: (user: Traveller) => Promise<void>): Promise<void> {
  user.isLost = true;
  const behave = misbehave(host, seed);
  await take(user);
  await host.settle(CALM_MS);
  behave();
  await host.settle(CALM_MS);
  user.isLost = false;
  // The scripts may have passed on what they were told.
  takeMissing();
  const canGoOn = await user.findsWayOut();
  expect({ seed, canGoOn, uncaught: user.uncaught }).toEqual({ seed, canGoOn: true, uncaught: [] });
}

/** Takes a road and then opens a new model, because records that the road has added would change the counts. */
async function travel(take: (user: Traveller) => Promise<void>): Promise<void> {
  await take(user);
  await showModel(host);
  await host.settle(LONGEST_WAIT_MS);
}

test.each(Object.entries(mainRoads))('%s: leaks nothing', async (_, take) => {
  for (let warmUp = 0; warmUp < 2; warmUp++) await travel(take);
  const census = takeCensus(host);
  await travel(take);
  expectSameCensus(host, census);
});

test.each(Object.entries(mainRoads))('%s: a host that misbehaves does no lasting harm', async (_, take) => {
  for (const seed of SEEDS) {
    await meetHostileHost(seed, take);
    await showModel(host);
    await take(user);
  }
});
