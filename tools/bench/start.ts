import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { type Browser, chromium, type Locator, type Page } from 'playwright-core';
import { buildAndServe } from '../browser/buildAndServe';
import { ensureChromium } from '../chromium.mjs';
import { type Figure, median } from './support/figure';

const SCREEN = { width: 1180, height: 820 };
const ROUNDS = 5;
/** Fewer indices than this are the sky, the ground or a symbol. */
const LEAST_INDEX_COUNT = 10_000;
const pathOf = (relative: string) => fileURLToPath(new URL(relative, import.meta.url));

/** The call that starts the app, in the unminified bundle. Without it, the scripts only load and define things. */
const START_CALL = /^startPage\(\);$/m;

/** What a user waits for: the first screen, and the first picture of a model. */
export default async function measure(): Promise<Figure[]> {
  const folder = mkdtempSync(join(tmpdir(), 'tessivane-bench-'));
  const app = await buildAndServe(pathOf('../../host/page'), join(folder, 'app'));
  const plant = await buildAndServe(pathOf('./page'), join(folder, 'plant'));
  const browser = await chromium.launch({ executablePath: ensureChromium(), args: ['--enable-unsafe-swiftshader'] });
  try {
    const [appAddress, plantAddress] = [app, plant].map((server) => server.resolvedUrls!.local[0]);
    return [
      await measureFirstScreen(browser, appAddress),
      await measureFirstPicture(browser, appAddress, plantAddress),
    ];
  } finally {
    await browser.close();
    await Promise.all([app.close(), plant.close()]);
    rmSync(folder, { recursive: true });
  }
}

async function measureFirstScreen(browser: Browser, address: string): Promise<Figure> {
  const [started, loaded] = await alternate([
    () => timeOfStart(browser, address, true),
    () => timeOfStart(browser, address, false),
  ]);
  return {
    what: 'from opening the page to the first screen that can be used',
    value: started,
    unit: 'ms',
    beside: { what: 'loading and running the same scripts without starting the app', value: loaded },
    aim: 3,
  };
}

/** Returns the time from the navigation until the first button shows, or without a start, until the scripts have run. */
async function timeOfStart(browser: Browser, address: string, isStarted: boolean): Promise<number> {
  return onNewPage(browser, async (page) => {
    await page.route(/\.js$/, async (route) => {
      const response = await route.fetch();
      const script = await response.text();
      if (!START_CALL.test(script)) return route.fulfill({ response });
      const call = isStarted ? '$&' : 'globalThis.readyAt = performance.now();';
      return route.fulfill({ response, body: script.replace(START_CALL, call) });
    });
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
        await page.getByRole('button', { name: 'Demo' }).click();
        await page.getByRole('button', { name: 'Done' }).click();
        await page.getByRole('listitem', { name: /^Process Plant(?!,)/ }).click();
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
    await page.addInitScript((leastIndexCount) => {
      let pressedAt = 0;
      addEventListener('pointerdown', () => (pressedAt = performance.now()), true);
      const { drawElements } = WebGL2RenderingContext.prototype;
      WebGL2RenderingContext.prototype.drawElements = function (...args) {
        drawElements.apply(this, args);
        if (args[1] < leastIndexCount || Reflect.has(globalThis, 'drawnAfter')) return;
        Reflect.set(globalThis, 'drawnAfter', null);
        queueMicrotask(() => {
          // Reading a pixel waits until the graphics process has drawn everything.
          this.readPixels(0, 0, 1, 1, this.RGBA, this.UNSIGNED_BYTE, new Uint8Array(4));
          Reflect.set(globalThis, 'drawnAfter', performance.now() - pressedAt);
        });
      };
    }, LEAST_INDEX_COUNT);
    await page.goto(address);
    const button = await find(page);
    await button.click();
    return readTime(page, 'drawnAfter');
  });
}

async function onNewPage<Result>(browser: Browser, run: (page: Page) => Promise<Result>): Promise<Result> {
  const context = await browser.newContext({ viewport: SCREEN });
  try {
    return await run(await context.newPage());
  } finally {
    await context.close();
  }
}

async function readTime(page: Page, name: string): Promise<number> {
  const found = await page.waitForFunction((key) => Reflect.get(globalThis, key) as number | undefined, name);
  return (await found.jsonValue())!;
}

/** The runs take turns, so that load on the machine affects them alike. */
async function alternate(runs: (() => Promise<number>)[]): Promise<number[]> {
  const times = runs.map((): number[] => []);
  for (let round = 0; round < ROUNDS; round++) {
    for (const [i, run] of runs.entries()) times[i].push(await run());
  }
  return times.map(median);
}
