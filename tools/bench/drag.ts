import type { Browser, Page } from 'playwright-core';
import type { SampleId } from '../../host/engine/samples/catalog';
import { type Figure, median } from './support/figure';
import { onNewPage, withPages } from './support/pages';
import { type Motion, playMotion } from './support/playMotion';
import { type RecordedFrame, recordFrames } from './support/recordFrames';

const ROUNDS = 3;
/** Opening the largest sample takes long on a busy machine without a graphics card. */
const PATIENCE = 300_000;
/** After this pause, the whole picture must be on the screen again. */
const REST_AIM = 200;
const FRAME = 1000 / 60;
const MOTIONS: Motion[] = ['orbiting', 'panning', 'zooming', 'walking'];
const SAMPLES: { id: SampleId; what: string; name: RegExp; view: RegExp }[] = [
  { id: 'building', what: 'a small building', name: /^Office Building/, view: /^Building/ },
  { id: 'plant', what: 'a plant', name: /^Process Plant(?!,)/, view: /^Entire Plant/ },
  { id: 'largePlant', what: '50,000 elements', name: /^Refinery Complex/, view: /^Entire Complex/ },
];

/** How smoothly the picture follows the user, in the frames that Chromium draws. */
export default function measure(): Promise<Figure[]> {
  return withPages(['host/page', 'tools/bench/replay'], async (browser, [app, replay]) => {
    const figures: Figure[] = [];
    for (const sample of SAMPLES) figures.push(...(await measureSample(browser, app, replay, sample)));
    return figures;
  });
}

function measureSample(
  browser: Browser,
  app: string,
  replay: string,
  { id, what, name, view }: (typeof SAMPLES)[number],
): Promise<Figure[]> {
  return onNewPage(browser, async (shown) => {
    await openInApp(shown, app, name, view);
    const { width, height } = (await shown.getByRole('img', { name: '3D view' }).boundingBox())!;
    return onNewPage(browser, async (alone) => {
      await prepare(alone, `${replay}?sample=${id}&width=${width}&height=${height}`);
      await alone.waitForFunction(() => Reflect.has(globalThis, 'replay'));
      const figures = [await measureTap(shown, what), await measureRest(shown, what)];
      for (const motion of MOTIONS) figures.push(await measureMotion(shown, alone, motion, what));
      return figures;
    });
  });
}

async function measureMotion(shown: Page, alone: Page, motion: Motion, what: string): Promise<Figure> {
  if (motion === 'walking') {
    await shown.getByRole('button', { name: 'Walk through the model', exact: true }).click();
    await shown.getByRole('meter', { name: 'Elevation' }).waitFor();
  }
  const [followed, replayed]: number[][] = [[], []];
  for (let round = 0; round < ROUNDS; round++) {
    const frames = await framesOf(shown, () => shown.evaluate(playMotion, motion));
    followed.push(...intervalsOf(frames));
    const replayFrames = (recorded: RecordedFrame[]) => Reflect.get(globalThis, 'replay')(recorded);
    replayed.push(...intervalsOf(await framesOf(alone, () => alone.evaluate(replayFrames, frames))));
  }
  return {
    what: `time between frames while ${motion} in ${what}`,
    value: median(followed),
    unit: 'ms',
    beside: { what: 'three.js alone drawing the same geometry with the same cameras', value: median(replayed) },
    aim: 1.3,
  };
}

async function measureTap(shown: Page, what: string): Promise<Figure> {
  let press = 0;
  const frames = await framesOf(shown, async () => {
    press = await shown.evaluate(async () => {
      const point = { clientX: innerWidth / 2, clientY: innerHeight / 2, pointerType: 'mouse', bubbles: true };
      await new Promise(requestAnimationFrame);
      for (const type of ['pointerdown', 'pointerup']) document.body.dispatchEvent(new PointerEvent(type, point));
      return document.timeline.currentTime as number;
    });
    await shown.waitForTimeout(5 * REST_AIM);
  });
  return {
    what: `from a tap on an element of ${what} to the frame that shows it selected`,
    value: frames[0].time - press,
    unit: 'ms',
    beside: { what: 'one frame', value: FRAME },
    aim: 2,
  };
}

/** A browser that draws slowly also shows the last steps of the movement late. They don't count. */
async function measureRest(shown: Page, what: string): Promise<Figure> {
  let lastMove = 0;
  const frames = await framesOf(shown, async () => {
    lastMove = await shown.evaluate(playMotion, 'orbiting' as const);
    await shown.waitForFunction((time) => {
      const last = Reflect.get(globalThis, 'recordedFrames').at(-1);
      return last.time > time && last.lineCount > 0;
    }, lastMove);
  });
  const frameTime = median(intervalsOf(frames));
  return {
    what: `from the end of a movement in ${what} until the whole picture is drawn`,
    value: frames.at(-1)!.time - lastMove,
    unit: 'ms',
    beside: { what: 'a short pause, and the two frames that the browser has begun', value: REST_AIM + 2 * frameTime },
    aim: 1,
  };
}

/** The frames that are drawn while `run` goes on. */
async function framesOf(page: Page, run: () => Promise<unknown>): Promise<RecordedFrame[]> {
  await page.bringToFront();
  await page.evaluate(() => Reflect.get(globalThis, 'recordedFrames').splice(0));
  await run();
  return page.evaluate(() => Reflect.get(globalThis, 'recordedFrames'));
}

function intervalsOf(frames: RecordedFrame[]): number[] {
  return frames.slice(1).map(({ time }, i) => time - frames[i].time);
}

async function openInApp(page: Page, address: string, name: RegExp, view: RegExp): Promise<void> {
  await prepare(page, address);
  await page.getByRole('button', { name: 'Demo' }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByRole('listitem', { name }).click();
  await page.getByRole('listitem', { name: view }).click();
  await page.getByText('Select an element', { exact: true }).waitFor();
}

async function prepare(page: Page, address: string): Promise<void> {
  page.setDefaultTimeout(PATIENCE);
  await page.addInitScript(recordFrames);
  await page.goto(address);
}
