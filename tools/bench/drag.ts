import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { type Browser, chromium, type Page } from 'playwright-core';
import type { SampleId } from '../../host/engine/samples/catalog';
import { buildAndServe } from '../browser/buildAndServe';
import { ensureChromium } from '../chromium.mjs';
import { type Figure, median } from './support/figure';
import { type Motion, playMotion } from './support/playMotion';
import { type RecordedFrame, recordFrames } from './support/recordFrames';

const SCREEN = { width: 1180, height: 820 };
const ROUNDS = 3;
const PATIENCE = 120_000;
const ONLY = process.env.ONLY ?? '';
const SAMPLES: { id: SampleId; name: RegExp; view: RegExp }[] = [
  { id: 'building', name: /^Office Building/, view: /^Building/ },
  { id: 'plant', name: /^Process Plant(?!,)/, view: /^Entire Plant/ },
  { id: 'largePlant', name: /^Refinery Complex/, view: /^Entire Complex/ },
];
const MOTIONS: Motion[] = ['orbiting', 'panning', 'zooming', 'walking'];
const pathOf = (relative: string) => fileURLToPath(new URL(relative, import.meta.url));

/** How smoothly the picture follows the user, in frames that Chromium draws. */
export default async function measure(): Promise<Figure[]> {
  const folder = mkdtempSync(join(tmpdir(), 'tessivane-bench-'));
  const app = await buildAndServe(pathOf('../../host/page'), join(folder, 'app'));
  const replay = await buildAndServe(pathOf('./replay'), join(folder, 'replay'));
  const browser = await chromium.launch({ executablePath: ensureChromium(), args: ['--enable-unsafe-swiftshader'] });
  try {
    const figures: Figure[] = [];
    for (const sample of SAMPLES.filter(({ id }) => id.includes(ONLY))) {
      const shown = await openInApp(browser, app.resolvedUrls!.local[0], sample);
      const alone = await openAlone(browser, replay.resolvedUrls!.local[0], sample.id, shown);
      for (const motion of MOTIONS) figures.push(await compare(sample.id, motion, shown, alone));
      await Promise.all([shown.context().close(), alone.context().close()]);
    }
    return figures;
  } finally {
    await browser.close();
    await Promise.all([app.close(), replay.close()]);
    rmSync(folder, { recursive: true });
  }
}

async function compare(sample: SampleId, motion: Motion, shown: Page, alone: Page): Promise<Figure> {
  console.error(new Date().toISOString(), sample, motion);
  const times: number[][] = [[], []];
  if (motion === 'walking') {
    await shown.getByRole('button', { name: 'Walk through the model', exact: true }).click();
    await shown.getByRole('meter', { name: 'Elevation' }).waitFor();
    await shown.waitForTimeout(1000);
  }
  for (let round = 0; round < ROUNDS; round++) {
    const frames = await framesOf(shown, () => shown.evaluate(playMotion, motion));
    const replayed = await framesOf(alone, () =>
      alone.evaluate((recorded) => Reflect.get(globalThis, 'replay')(recorded), frames),
    );
    times[0].push(...intervalsOf(frames));
    times[1].push(...intervalsOf(replayed));
  }
  const [value, beside] = times.map(median);
  return {
    what: `${sample}: time between frames while ${motion}`,
    value,
    unit: 'ms',
    beside: { what: 'three.js alone with the same cameras', value: beside },
    aim: 1.3,
  };
}

async function framesOf(page: Page, run: () => Promise<unknown>): Promise<RecordedFrame[]> {
  await page.bringToFront();
  await page.evaluate(() => Reflect.get(globalThis, 'recordedFrames').splice(0));
  await run();
  return page.evaluate(() => Reflect.get(globalThis, 'recordedFrames'));
}

function intervalsOf(frames: RecordedFrame[]): number[] {
  return frames.slice(1).map(({ time }, i) => time - frames[i].time);
}

async function openInApp(browser: Browser, address: string, { name, view }: (typeof SAMPLES)[number]): Promise<Page> {
  console.error(new Date().toISOString(), 'open');
  const page = await newPage(browser);
  await page.goto(address);
  await page.getByRole('button', { name: 'Demo' }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByRole('listitem', { name }).click();
  await page.getByRole('listitem', { name: view }).click();
  await page.getByText('Select an element').waitFor();
  await page.waitForTimeout(1000);
  return page;
}

async function openAlone(browser: Browser, address: string, sample: SampleId, shown: Page): Promise<Page> {
  const page = await newPage(browser);
  const { width, height } = await shown.locator('.viewport canvas').evaluate((canvas: HTMLCanvasElement) => ({
    width: canvas.width,
    height: canvas.height,
  }));
  await page.goto(`${address}?sample=${sample}&width=${width}&height=${height}`);
  await page.waitForFunction(() => Reflect.has(globalThis, 'replay'));
  return page;
}

async function newPage(browser: Browser): Promise<Page> {
  const context = await browser.newContext({ viewport: SCREEN });
  const page = await context.newPage();
  page.setDefaultTimeout(PATIENCE);
  await page.addInitScript(recordFrames);
  return page;
}
