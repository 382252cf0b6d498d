import type { Browser, Locator, Page } from 'playwright-core';
import type { Figure } from './support/figure';
import { alternate, onNewPage, readTime, watchForPicture, withPages } from './support/pages';
import { recordFrames } from './support/recordFrames';

/** Fewer indices than this are the sky, the ground or a symbol. */
const LEAST_INDEX_COUNT = 10_000;
/** The largest sample takes long to open on a busy machine without a graphics card. */
const PATIENCE = 300_000;

/** What a user waits for: the first screen, and the first picture of a model. */
export default function measure(): AsyncIterable<Figure> {
  const folders = ['host/page', 'tools/bench/scripts', 'tools/bench/page'];
  return withPages(folders, async function* (browser, [app, scripts, plant]) {
    yield await measureFirstScreen(browser, app, scripts);
    yield await measureFirstPicture(browser, app, `${plant}?sample=plant`);
    yield await measureLongestBlock(browser, app, `${plant}?sample=largePlant`);
  });
}

async function measureFirstScreen(browser: Browser, app: string, scripts: string): Promise<Figure> {
  const [started, loaded] = await alternate([() => timeOfStart(browser, app), () => timeOfStart(browser, scripts)]);
  return {
    what: 'from opening the page to the first screen that can be used',
    value: started,
    unit: 'ms',
    beside: { what: 'loading and running the same scripts without starting the app', value: loaded },
    aim: 3,
  };
}

/** Returns the time from the navigation until the first button shows, or until a page says that it is ready. */
async function timeOfStart(browser: Browser, address: string): Promise<number> {
  return onNewPage(browser, async (page) => {
    await page.addInitScript(() => {
      const look = () => {
        if (document.querySelector('.view')?.textContent?.includes('Demo') && !document.getElementById('splash')) {
          Reflect.set(globalThis, 'readyAt', performance.now());
        } else requestAnimationFrame(look);
      };
      requestAnimationFrame(look);
    });
    await page.goto(address);
    return readTime(page, 'readyAt');
  });
}

async function measureFirstPicture(browser: Browser, app: string, plant: string): Promise<Figure> {
  const [shown, drawn] = await alternate([
    () =>
      timeOfPicture(browser, app, async (page) => {
        await openSample(page, /^Process Plant(?!,)/);
        return page.getByRole('listitem', { name: /^Entire Plant/ });
      }),
    () => timeOfPicture(browser, plant, async (page) => page.getByRole('button', { name: 'Draw' })),
  ]);
  return {
    what: 'from the press on a view of the sample plant to its first picture',
    value: shown,
    unit: 'ms',
    beside: { what: 'three.js alone drawing the same geometry', value: drawn },
    aim: 3,
  };
}

/** Returns the time from the press on what `find` returns until all pixels of the first picture are drawn. */
function timeOfPicture(browser: Browser, address: string, find: (page: Page) => Promise<Locator>): Promise<number> {
  return onNewPage(browser, async (page) => {
    await page.addInitScript(watchForPicture, LEAST_INDEX_COUNT);
    await page.goto(address);
    const button = await find(page);
    await button.click();
    return readTime(page, 'drawnAfter');
  });
}

async function openSample(page: Page, name: RegExp): Promise<void> {
  await page.getByRole('button', { name: 'Demo' }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByRole('listitem', { name }).click();
}

async function measureLongestBlock(browser: Browser, app: string, plant: string): Promise<Figure> {
  const [opening, drawing] = await alternate(
    [
      () =>
        longestBlock(browser, app, async (page) => {
          await openSample(page, /^Refinery Complex/);
          await page.getByRole('listitem', { name: /^Entire Complex/ }).click();
          await page.waitForFunction(() => Reflect.get(globalThis, 'recordedFrames').at(-1)?.lineCount > 0);
        }),
      () =>
        longestBlock(browser, plant, async (page) => {
          await page.getByRole('button', { name: 'Draw' }).click();
          await page.waitForFunction(() => Reflect.get(globalThis, 'recordedFrames').length > 0);
        }),
    ],
    3,
  );
  return {
    what: 'the longest that the page is blocked from a press on a model of 50,000 elements to its whole picture',
    value: opening,
    unit: 'ms',
    beside: { what: 'three.js alone drawing the same geometry for the first time', value: drawing },
    aim: 0.5,
  };
}

/** Returns the time of the page's longest task while `run` goes on. */
function longestBlock(browser: Browser, address: string, run: (page: Page) => Promise<void>): Promise<number> {
  return onNewPage(browser, async (page) => {
    page.setDefaultTimeout(PATIENCE);
    await page.addInitScript(recordFrames);
    await page.goto(address);
    await page.getByRole('button').first().waitFor();
    await page.evaluate(() => {
      const tasks: number[] = [];
      new PerformanceObserver((list) => tasks.push(...list.getEntries().map(({ duration }) => duration))).observe({
        entryTypes: ['longtask'],
      });
      Object.assign(globalThis, { tasks });
    });
    await run(page);
    // A task is reported after its end.
    await page.waitForTimeout(200);
    return page.evaluate(() => Math.max(...Reflect.get(globalThis, 'tasks')));
  });
}
