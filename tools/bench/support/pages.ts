import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { type Browser, chromium, type Page } from 'playwright-core';
import { buildAndServe } from '../../browser/buildAndServe';
import { ensureChromium } from '../../chromium.mjs';
import { type Figure, median } from './figure';

const SCREEN = { width: 1180, height: 820 };

/** Builds and serves some pages, given by their folders relative to the project, and measures them in a browser. */
export async function* withPages(
  folders: string[],
  measure: (browser: Browser, addresses: string[]) => AsyncIterable<Figure>,
): AsyncGenerator<Figure> {
  const output = mkdtempSync(join(tmpdir(), 'tessivane-bench-'));
  const servers = [];
  for (const [i, folder] of folders.entries()) {
    const root = fileURLToPath(new URL(`../../../${folder}`, import.meta.url));
    servers.push(await buildAndServe(root, join(output, String(i))));
  }
  const browser = await chromium.launch({ executablePath: ensureChromium(), args: ['--enable-unsafe-swiftshader'] });
  try {
    yield* measure(
      browser,
      servers.map((server) => server.resolvedUrls!.local[0]),
    );
  } finally {
    await browser.close();
    await Promise.all(servers.map((server) => server.close()));
    rmSync(output, { recursive: true });
  }
}

/** The page has the storage and the caches of a new browser. It logs nothing, because here each line takes a message. */
export async function newPage(browser: Browser): Promise<Page> {
  // Waiting for a condition takes `eval`, which the page's policy forbids.
  const context = await browser.newContext({ viewport: SCREEN, bypassCSP: true });
  await context.addInitScript(() => {
    console.debug = console.info = () => {};
  });
  return context.newPage();
}

/** Closes the page when `run` is done. */
export async function onNewPage<Result>(browser: Browser, run: (page: Page) => Promise<Result>): Promise<Result> {
  const page = await newPage(browser);
  try {
    return await run(page);
  } finally {
    await page.context().close();
  }
}

/** Waits until the page has set a global variable to a number, and returns it. */
export async function readTime(page: Page, name: string): Promise<number> {
  const found = await page.waitForFunction((key) => Reflect.get(globalThis, key) as number | undefined, name, {
    timeout: 300_000,
  });
  return (await found.jsonValue())!;
}

/**
 * For `page.addInitScript`: sets `drawnAfter` to the time from the last press until all pixels of the first picture with
 * at least as many indices are drawn. A script can set `pressedAt` to start the time without a press.
 */
export function watchForPicture(leastIndexCount: number): void {
  const times = globalThis as { pressedAt?: number; drawnAfter?: number | null };
  addEventListener('pointerdown', () => (times.pressedAt = performance.now()), true);
  const { drawElements } = WebGL2RenderingContext.prototype;
  WebGL2RenderingContext.prototype.drawElements = function (...args) {
    drawElements.apply(this, args);
    const isShown = (this.canvas as HTMLCanvasElement).isConnected;
    if (!isShown || args[1] < leastIndexCount || times.drawnAfter !== undefined) return;
    times.drawnAfter = null;
    queueMicrotask(() => {
      // Reading a pixel waits until the graphics process has drawn everything.
      this.readPixels(0, 0, 1, 1, this.RGBA, this.UNSIGNED_BYTE, new Uint8Array(4));
      times.drawnAfter = performance.now() - times.pressedAt!;
    });
  };
}

/** Returns the median result of each run. The runs take turns, so that load on the machine affects them alike. */
export async function alternate(runs: (() => Promise<number>)[], rounds = 5): Promise<number[]> {
  const times = runs.map((): number[] => []);
  for (let round = 0; round < rounds; round++) {
    for (const [i, run] of runs.entries()) times[i].push(await run());
  }
  return times.map(median);
}
