import { mkdirSync, writeFileSync } from 'node:fs';
import { test } from 'vitest';
import { callScripts } from '../../host/bridge/scripts';
import { MemoryNetwork } from '../../host/services/collaboration/Channel';
import { accounts } from '../../host/services/identity/accounts';
import { MemoryStore } from '../../host/storage/MemoryStore';
import type { NativeView } from '../../host/views/NativeView';
import { PortableUiTextView } from '../../host/views/text/PortableUiTextView';
import { DeviceIdiom } from '../../src/pyxclientfx/core/enums';
import { writeEarlierVersion } from '../../test/data/writeEarlierVersion';
import { startColleague } from '../../test/features/colleagues';
import { signIn } from '../../test/features/signIn';
import { mainRoads } from '../../test/hostile/mainRoads';
import { rememberStart } from '../../test/hostile/rememberStart';
import { Traveller } from '../../test/hostile/Traveller';
import { runApp } from '../../test/startApp';
import { runAppOn } from '../../test/startPortable';
import { firstRoad, sideRoads } from './roads';

const { folder, size, platform, roads } = JSON.parse(process.env.COMPARISON!);
/** In a smaller window, the page runs the app as on a phone. */
const WIDEST_PHONE = 600;
const LONGEST_LINE = 300;
/** The road could not be taken further. `compare.mjs` reports these files by their name. */
const STOP = 'stop';
const FIRST = 'first start';
const MORE = 'More';
/** Ids, times and dates, which are new in each run, and the bytes of pictures. */
const CHANGING = new RegExp(
  [
    /[\da-f]{8}(-?[\da-f]{4}){3}-?[\da-f]{12}/,
    /\d{4}-\d\d-\d\d(T[\d:.]+Z?)?|\d\d?\/\d\d?\/\d\d(\d\d)?|[A-Z][a-z]{2} [A-Z][a-z]{2} \d\d \d{4}/,
    /\b\d\d?:\d\d(:\d\d)?(\s[AP]M)?|\b1[678]\d{11}(\.\d+)?/,
    /\b(data|blob):[^" ]+|ID=\\*"[^"]+/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'gi',
);

const network = new MemoryNetwork();
const records = new MemoryStore();
const [width, height] = size.split('x').map(Number);
const idiom = Math.min(width, height) < WIDEST_PHONE ? DeviceIdiom.Phone : DeviceIdiom.Tablet;
const options = { width, height, idiom, records, channel: network.connect() };
const host = await (platform ? runAppOn(platform, options) : runApp(options));
const user = new Traveller(host);

/** A line for each visible view in drawing order: its class, its place in its parent, what it says, and its looks. */
function describe(view: NativeView): string[] {
  if (!view.isVisible) return [];
  const { frame, parent, background, opacity } = view;
  const from = parent?.frame ?? { left: 0, top: 0 };
  const place = [frame.left - from.left, frame.top - from.top, frame.width, frame.height];
  const text = view instanceof PortableUiTextView && {
    text: view.fittingText,
    size: view.style.size,
    color: view.color,
  };
  const looks = { ...callScripts('__describePyxClientFxJsView', view.id), ...text, background, opacity };
  const shown = Object.entries(looks).filter(([name, value]) => !isUsual(name, value));
  const line = [view.constructor.name, ...place.map((length) => Math.round(length * 2) / 2)];
  return [
    [...line, ...shown.map(([name, value]) => `${name}=${write(value)}`)].join(' '),
    ...view.children.flatMap(describe),
  ];
}

/** The ids of views change with every view that is created before them. */
const isUsual = (name: string, value: unknown) => !value || /id$/i.test(name) || (name === 'opacity' && value === 1);

/** Colours are the only large numbers. */
const write = (value: unknown) =>
  typeof value === 'number' && Math.abs(value) > 0xffff ? (value >>> 0).toString(16) : JSON.stringify(value);

/** What shows, and what the scripts have sent to the host since the last call. */
function look(): string[] {
  const dialogs = host.dialogs.shown.map(({ title, message, buttons }) => JSON.stringify([title, message, buttons]));
  const messages = host.sent.splice(0).map(({ type, data }) => `${type} ${JSON.stringify(data)}`);
  return [...describe(host.defaultScreen!.container), ...dialogs, ...messages];
}

/** Takes a road, and writes a file after each step. */
async function travel(road: string, take: (user: Traveller) => Promise<void>): Promise<void> {
  mkdirSync(`${folder}/${road}`);
  let count = 0;
  const record = (name: string, lines = look()) => {
    const text = lines.map((line) => `${line.replace(CHANGING, '*').slice(0, LONGEST_LINE)}\n`).join('');
    writeFileSync(`${folder}/${road}/${name}`, text);
  };
  const recordStep = (step: string) => record(`${++count} ${step.replace(/\W+/g, ' ').trim()}`);
  const press = async (...names: string[]) => {
    for (const name of names) {
      // A narrow window has some tools in a menu.
      if (!user.sees(name) && user.sees(MORE)) await press(MORE);
      await user.press(name);
      recordStep(name);
    }
  };
  const open = async (button: string, content: string) => {
    if (!user.sees(content)) await press(button);
  };
  const see = async (text: string) => {
    await user.see(text);
    recordStep(`see ${text}`);
  };
  recordStep('begin');
  try {
    await take(Object.assign(Object.create(user), { press, open, see }));
    recordStep('end');
  } catch (error) {
    record(STOP, (error as Error).message.split('\n', 1));
  }
}

const isWanted = (road: string) => !roads || roads.includes(road);

test('record the screens', async () => {
  if (isWanted(FIRST)) await travel(FIRST, firstRoad);
  await user.findsWayOut();
  await signIn(host);
  await host.models.importFile('Earlier.kelvra', await writeEarlierVersion());
  const colleague = await startColleague(accounts[1], network.connect());
  const startOver = rememberStart(host, records, user);
  for (const [road, take] of Object.entries({ ...sideRoads, ...mainRoads }).filter(([road]) => isWanted(road))) {
    await startOver();
    host.sent.length = 0;
    await travel(road, (recorded) => take(recorded, colleague));
  }
});
