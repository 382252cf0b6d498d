import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import type { Figure } from './support/figure';
import { median } from './support/figure';
import { alternate, onNewPage, readTime, watchForPicture, withPages } from './support/pages';
import { writeWalls } from './support/writeWalls';

/** Fewer indices than this are the sky, the ground or a symbol. */
const LEAST_INDEX_COUNT = 30;
/** How many walls make a file of 10 KB, one like a house (2.3 MB), and one like an office tower. */
const WALLS = { small: 5, house: 1500, tower: 6000 };

/** What a user waits for who opens an IFC file for the first time, and then again after a reload of the page. */
export default async function* measure(): AsyncGenerator<Figure> {
  const folder = mkdtempSync(join(tmpdir(), 'tessivane-bench-'));
  const write = (name: keyof typeof WALLS) => {
    const path = join(folder, `${name}.ifc`);
    writeFileSync(path, writeWalls(WALLS[name]));
    return path;
  };
  try {
    yield* withPages(['host/page', 'tools/bench/reader'], async function* (browser, [app, reader]) {
      yield await measureFirstOpening(browser, app, reader, write('small'));
      yield await measureReopening(browser, app, 'a house', write('house'), 3);
      yield* measureLargeFile(browser, app, write('tower'));
    });
  } finally {
    rmSync(folder, { recursive: true });
  }
}

async function measureFirstOpening(browser: Browser, app: string, reader: string, file: string): Promise<Figure> {
  const [opened, read] = await alternate([
    () => onNewPage(browser, (page) => timeOfOpening(page, app, file)),
    () => onNewPage(browser, (page) => timeOfReading(page, reader, file)),
  ]);
  return {
    what: 'from choosing a small IFC file to its picture',
    value: opened,
    unit: 'ms',
    beside: { what: 'web-ifc alone reading it in a new worker', value: read },
    aim: 2,
  };
}

async function measureReopening(
  browser: Browser,
  app: string,
  what: string,
  file: string,
  rounds: number,
): Promise<Figure> {
  const [first, second]: number[][] = [[], []];
  for (let round = 0; round < rounds; round++) {
    await onNewPage(browser, async (page) => {
      first.push(await timeOfOpening(page, app, file));
      second.push(await timeOfReopening(page, basename(file, '.ifc')));
    });
  }
  return {
    what: `opening ${what} again after a reload`,
    value: median(second),
    unit: 'ms',
    beside: { what: 'its first opening', value: median(first) },
    aim: 0.25,
  };
}

async function* measureLargeFile(browser: Browser, app: string, file: string): AsyncGenerator<Figure> {
  const reopening = await measureReopening(browser, app, 'a tower', file, 1);
  yield reopening;
  const { longestBlock, longestStandstill } = await onNewPage(browser, async (page) => {
    await page.addInitScript(watchReading);
    await timeOfOpening(page, app, file);
    return page.evaluate(() => (globalThis as unknown as { reading: ReturnType<typeof watchReading> }).reading);
  });
  yield {
    what: 'the longest that the page is blocked while it opens a tower, before it draws',
    value: longestBlock,
    unit: 'ms',
    beside: { what: 'what users hardly notice', value: 200 },
    aim: 1,
  };
  yield {
    what: 'the longest that the progress stands still',
    value: longestStandstill,
    unit: 'ms',
    beside: { what: 'the whole first opening', value: reopening.beside.value },
    aim: 0.1,
  };
}

/** Returns the time from choosing the file until the picture of the whole model is drawn. */
async function timeOfOpening(page: Page, address: string, file: string): Promise<number> {
  await page.addInitScript(watchForPicture, LEAST_INDEX_COUNT);
  await page.addInitScript(pressFirstView);
  await page.goto(address);
  const signIn = page.frameLocator('iframe');
  await signIn.getByRole('button', { name: /Ada/ }).click();
  await signIn.getByRole('button', { name: 'Sign in', exact: true }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByRole('button', { name: 'Browse' }).click();
  const chosen = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Computer' }).click();
  await startTime(page);
  await (await chosen).setFiles(file);
  return readTime(page, 'drawnAfter');
}

async function timeOfReopening(page: Page, modelName: string): Promise<number> {
  await page.reload();
  await page.getByRole('button', { name: 'On Device' }).click();
  await page.getByRole('listitem', { name: modelName }).click();
  return readTime(page, 'drawnAfter');
}

async function timeOfReading(page: Page, address: string, file: string): Promise<number> {
  await page.goto(address);
  await startTime(page);
  await page.getByLabel('File').setInputFiles(file);
  return readTime(page, 'readAfter');
}

function startTime(page: Page): Promise<void> {
  return page.evaluate(() => void Reflect.set(globalThis, 'pressedAt', performance.now()));
}

/** Runs in the page. From the choice of a file until its views are listed, it keeps the longest interruptions. */
function watchReading() {
  const reading = { longestBlock: 0, longestStandstill: 0 };
  Object.assign(globalThis, { reading });
  const isReading = () => Reflect.has(globalThis, 'pressedAt') && !document.querySelector('canvas');
  new PerformanceObserver((list) => {
    for (const { duration } of list.getEntries())
      if (isReading()) reading.longestBlock = Math.max(reading.longestBlock, duration);
  }).observe({ entryTypes: ['longtask'] });
  let [position, movedAt] = [-1, 0];
  const look = () => {
    const bar = document.querySelector('progress');
    // Without a position, the browser keeps the bar moving.
    if (!bar || bar.position < 0 || bar.position !== position) movedAt = performance.now();
    position = bar?.position ?? -1;
    reading.longestStandstill = Math.max(reading.longestStandstill, performance.now() - movedAt);
    requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
  return reading;
}

/** Runs in the page. The view of the whole model is pressed as soon as it is listed, so no time of the user's counts. */
function pressFirstView(): void {
  const look = () => {
    const view = document.querySelector<HTMLElement>('[role=listitem][aria-label^="Entire Model"]');
    if (view) view.click();
    else requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
}
