import { expect, test, vi } from 'vitest';
import { callScripts } from '../../host/bridge/scripts';
import { createHost } from '../../host/createHost';
import { takeDisplaySnapshot } from '../../host/engine/display/displaySnapshot';
import { serveApp } from '../../host/serveApp';
import { MemoryStore } from '../../host/storage/MemoryStore';
import type { NativeView } from '../../host/views/NativeView';
import { load } from '../../src/load';
import { appUser } from '../appUser';
import { writeEarlierVersion } from '../data/writeEarlierVersion';
import { signIn } from '../features/signIn';
import { visibleTexts } from '../visibleTexts';
import { answerLate } from './answerLate';
import { mainRoads } from './mainRoads';
import { rememberStart } from './rememberStart';
import { Spoiler } from './Spoiler';
import { Traveller } from './Traveller';

/** Each seed is a pair of presses on each road. To look for new faults, set others: OVERLAPS=10-50 */
const [FIRST_SEED, LAST_SEED] = (process.env.OVERLAPS ?? '1-2').split('-').map(Number);
const LONGEST_ROAD = 10;
/** Longer than everything that two presses can start. */
const CALM_MS = 25_000;
/** What they show lasts, also for the runs that follow. */
const LASTING = ['Messages', 'Isolate clash', 'Keep to the axes', 'Keep to the grid', 'Links'];
/** Ids and times, which are new in each run. */
const CHANGING =
  /[0-9a-f]{8}(-?[0-9a-f]{4}){3}-?[0-9a-f]{12}|\d{4}-\d\d-\d\dT[\d:.]+Z?|\b1[678]\d{11}(\.\d+)?|\b\d\d?:\d\d( [AP]M)?/gi;

vi.setConfig({ testTimeout: 60_000 });

const records = new MemoryStore();
const host = createHost({ width: 1280, height: 1000, records });
const user = new Traveller(host);
const { controls, find } = appUser(host);
serveApp(host);
load();
await host.settle();
await user.press('Demo', 'Done');
await signIn(host);
await host.models.importFile('Earlier.kelvra', await writeEarlierVersion());
const startOver = rememberStart(host, records, user);

/** A place on one of the main roads. */
interface Place {
  road: string;
  /** The number of presses that lead there. Those beyond the road's end start it over. */
  step: number;
}

/** Takes the road to the place, and returns the name of the control that it presses next. */
async function goTo(place: Place): Promise<string> {
  await startOver();
  let next: string | undefined;
  let steps = 0;
  const press = async (...names: string[]) => {
    for (const name of names) {
      if (steps++ === place.step) {
        next = name;
        throw new Error('This is the place');
      }
      await user.press(name);
    }
  };
  await mainRoads[place.road](Object.assign(Object.create(user), user, { press })).catch((error) => {
    if (next === undefined) throw error;
  });
  if (next !== undefined) return next;
  place.step %= steps;
  return goTo(place);
}

const reachableNames = () =>
  host.dialogs.topmost?.buttons.map(({ text }) => text) ?? controls().map(({ name }) => name);

const describe = (view: NativeView) => callScripts('__describePyxClientFxJsView', view.id);
/** A panel stays as the user leaves it, also for the next run. */
const isTabOfPanel = (name: string) => !host.dialogs.topmost && describe(find(name))?.role === 'tab';

/** Does nothing if there is no such control. */
function tap(wanted: string): void {
  if (!reachableNames().includes(wanted)) return;
  if (host.dialogs.topmost) host.dialogs.topmost.press(wanted);
  else host.input.tap(find(wanted));
}

/** Returns what the user sees and what is stored, as lines of text. */
function look(): string[] {
  const { scene, viewports } = host.viewing;
  const all = {
    controls: controls().map(({ name, view }) => [name, describe(view)]),
    dialogs: host.dialogs.shown.map(({ title, message }) => [title, message]),
    texts: visibleTexts(host),
    selection: [...(scene?.selection.elements ?? [])],
    display: viewports.activeView && takeDisplaySnapshot(viewports.activeView),
    records: [...records.collections]
      .filter(([, entries]) => entries.size > 0)
      .map(([name, entries]) => [name, ...entries]),
  };
  const withoutBytes = (_: string, value: unknown) => (ArrayBuffer.isView(value) ? 'bytes' : value);
  return JSON.stringify(all, withoutBytes, 1).replaceAll(CHANGING, '*').split('\n');
}

/** Returns the lines that only one of the two has. */
function compare(expected: string[], actual: string[]): string[] {
  const counts = new Map<string, number>();
  for (const line of expected) counts.set(line, (counts.get(line) ?? 0) - 1);
  for (const line of actual) counts.set(line, (counts.get(line) ?? 0) + 1);
  return [...counts]
    .filter(([, count]) => count !== 0)
    .map(([line, count]) => `${count < 0 ? 'missing' : 'surplus'} ${line.trim()}`);
}

/** Presses a control and, while the host is still busy with it, the same one or one that has come up since. */
async function pressHastily(first: string, seed: number): Promise<string> {
  const random = new Spoiler(seed);
  const before = reachableNames();
  const behave = answerLate(host, seed);
  tap(first);
  await host.settle(30 + random.number() * (random.chance(0.5) ? 300 : 2500));
  const isFresh = (name: string) => !before.includes(name) && !LASTING.includes(name) && !isTabOfPanel(name);
  const fresh = reachableNames().filter(isFresh);
  const second = random.chance(0.3) || fresh.length === 0 ? first : random.pick(fresh);
  tap(second);
  await host.settle(CALM_MS);
  behave();
  await host.settle(CALM_MS);
  return second;
}

const seeds = Array.from({ length: LAST_SEED - FIRST_SEED + 1 }, (_, index) => FIRST_SEED + index);
const cases = Object.keys(mainRoads).flatMap((road) => seeds.map((seed) => ({ road, seed })));

test.each(cases)(
  '$road, seed $seed: overlapping presses end like calm ones, or like one alone',
  async ({ road, seed }) => {
    const place = { road, step: Math.floor(new Spoiler(seed).number() * LONGEST_ROAD) };
    const first = await goTo(place);
    const second = await pressHastily(first, seed);
    const end = look();
    let nearest: string[] | undefined;
    for (const presses of [[first, second], [first], [second]]) {
      await goTo(place);
      for (const name of presses) {
        tap(name);
        await host.settle(CALM_MS);
      }
      const difference = compare(look(), end);
      if (!nearest || difference.length < nearest.length) nearest = difference;
      if (nearest.length === 0) break;
    }
    expect(nearest, `"${first}", then "${second}"`).toEqual([]);
    expect(user.uncaught.splice(0)).toEqual([]);
  },
);
