import type { Page } from 'playwright-core';
import type { SampleId } from '../../host/engine/samples/catalog';
import { type Figure, median } from './support/figure';
import { newPage, withPages } from './support/pages';
import { type Motion, playMotion } from './support/playMotion';
import { type RecordedFrame, recordFrames } from './support/recordFrames';

/** Many short rounds, so that load on the machine affects both sides alike. */
const ROUNDS = 4;
/** Opening the largest sample takes long on a busy machine without a graphics card. */
const PATIENCE = 300_000;
/** After this pause, the whole picture must be on the screen again. */
const REST_AIM = 200;
const FRAME = 1000 / 60;
const MOTIONS: Motion[] = ['orbiting', 'panning', 'zooming', 'walking'];
/** `aim` is the most that a frame may take beside three.js, which draws everything. */
const SAMPLES: { id: SampleId; what: string; name: RegExp; view: RegExp; aim: number }[] = [
  { id: 'building', what: 'a small building', name: /^Office Building/, view: /^Building/, aim: 1 },
  { id: 'plant', what: 'a plant', name: /^Process Plant(?!,)/, view: /^Entire Plant/, aim: 0.6 },
  { id: 'largePlant', what: '50,000 elements', name: /^Refinery Complex/, view: /^Entire Complex/, aim: 0.4 },
];
type Sample = (typeof SAMPLES)[number];

/** How smoothly the picture follows the user, in the frames that Chromium draws. */
export default function measure(): AsyncIterable<Figure> {
  return withPages(['host/page', 'tools/bench/replay'], async function* (browser, [app, replay]) {
    for (const sample of SAMPLES) {
      const [shown, alone] = [await newPage(browser), await newPage(browser)];
      await openInApp(shown, app, sample);
      await openAlone(alone, replay, sample, shown);
      yield await measureTap(shown, sample);
      yield await measureNextDrag(shown, sample);
      for (const motion of MOTIONS) yield* measureMotion(shown, alone, motion, sample);
      for (const page of [shown, alone]) await page.context().close();
    }
  });
}

async function* measureMotion(shown: Page, alone: Page, motion: Motion, { what, aim }: Sample): AsyncGenerator<Figure> {
  if (motion === 'walking') {
    await shown.getByRole('button', { name: 'Walk through the model', exact: true }).click();
    await shown.getByRole('meter', { name: 'Elevation' }).waitFor();
  }
  const [followed, replayed, longest, rests]: number[][] = [[], [], [], []];
  for (let round = 0; round < ROUNDS; round++) {
    const { frames, restTime } = await follow(shown, motion);
    const intervals = intervalsOf(frames);
    followed.push(...intervals);
    longest.push(Math.max(...intervals));
    rests.push(restTime);
    const replayFrames = (recorded: RecordedFrame[]) => Reflect.get(globalThis, 'replay')(recorded);
    replayed.push(...intervalsOf(await framesOf(alone, () => alone.evaluate(replayFrames, frames))));
  }
  const frameTime = median(followed);
  yield {
    what: `time between frames while ${motion} in ${what}`,
    value: frameTime,
    unit: 'ms',
    beside: { what: 'three.js alone drawing the same geometry with the same cameras', value: median(replayed) },
    aim,
  };
  if (motion !== 'orbiting') return;
  yield {
    what: `longest time between frames while orbiting in ${what}`,
    value: median(longest),
    unit: 'ms',
    beside: { what: 'the usual time between them', value: frameTime },
    aim: 3,
  };
  yield {
    what: `from the end of a movement in ${what} until the browser draws the whole picture`,
    value: median(rests),
    unit: 'ms',
    beside: { what: 'a short pause, and the two frames that the browser has begun', value: REST_AIM + 2 * frameTime },
    aim: 1,
  };
}

/** The user drags again while the browser draws the whole picture that follows the first drag. */
async function measureNextDrag(shown: Page, { what }: Sample): Promise<Figure> {
  const [pauses, usual]: number[][] = [[], []];
  const orbit = () => shown.evaluate(playMotion, 'orbiting' as Motion);
  for (let round = 0; round < ROUNDS; round++) {
    await orbit();
    await shown.waitForTimeout(2 * REST_AIM);
    const start = await shown.evaluate(() => performance.now());
    const frames = await framesOf(shown, orbit);
    const times = [start, ...frames.map(({ time }) => time).filter((time) => time > start)];
    const intervals = times.slice(1).map((time, i) => time - times[i]);
    pauses.push(Math.max(...intervals));
    usual.push(...intervals);
    await showWhole(shown);
  }
  return {
    what: `longest time between frames in a second drag of ${what}, soon after the first`,
    value: median(pauses),
    unit: 'ms',
    beside: { what: 'the usual time between them', value: median(usual) },
    aim: 3,
  };
}

/** Returns the frames of a movement, and after how long the browser began to draw the whole picture. */
async function follow(shown: Page, motion: Motion): Promise<{ frames: RecordedFrame[]; restTime: number }> {
  let lastMove = 0;
  const frames = await framesOf(shown, async () => {
    lastMove = await shown.evaluate(playMotion, motion);
    await showWhole(shown);
  });
  return { frames: frames.filter(({ time }) => time <= lastMove), restTime: frames.at(-1)!.begun - lastMove };
}

/** Resolves when the whole picture has been on the screen for a moment. */
async function showWhole(shown: Page): Promise<void> {
  await shown.waitForFunction((pause) => {
    const last = Reflect.get(globalThis, 'recordedFrames').at(-1);
    return last?.lineCount > 0 && performance.now() - last.time > pause;
  }, REST_AIM);
}

async function measureTap(shown: Page, { what }: Sample): Promise<Figure> {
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

async function openInApp(page: Page, address: string, { name, view }: Sample): Promise<void> {
  await prepare(page, address);
  await page.getByRole('button', { name: 'Demo' }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByRole('listitem', { name }).click();
  await page.getByRole('listitem', { name: view }).click();
  await page.getByText('Select an element', { exact: true }).waitFor();
  await showWhole(page);
}

async function openAlone(page: Page, address: string, { id }: Sample, like: Page): Promise<void> {
  const { width, height } = (await like.getByRole('img', { name: '3D view' }).boundingBox())!;
  await prepare(page, `${address}?sample=${id}&width=${width}&height=${height}`);
  await page.waitForFunction(() => Reflect.has(globalThis, 'replay'));
}

async function prepare(page: Page, address: string): Promise<void> {
  page.setDefaultTimeout(PATIENCE);
  await page.addInitScript(recordFrames);
  await page.goto(address);
}
