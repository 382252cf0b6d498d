import { mkdirSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type BrowserContext, chromium, type Locator, type Page } from 'playwright-core';
import { test as base, expect, inject } from 'vitest';
import { findChromium } from '../chromium.mjs';
import type { scenes } from './fixture/scenes';

export { expect };

/** Where the screenshots of the last run are kept. */
const PICTURES = join(tmpdir(), 'tessivane-pictures');
const TABLET = { width: 1180, height: 820 };
/** The start and the opening of a model take several seconds of processor time, of which a busy machine gives little. */
const LONGEST_WAIT = 45_000;
/** A name for this machine that browsers don't trust as they trust "localhost". */
export const OTHER_MACHINE = 'tablet.test';
const BROWSER_ARGUMENTS = [
  // Test machines have no graphics card, so WebGL is drawn in software.
  '--enable-unsafe-swiftshader',
  '--no-proxy-server',
  `--host-resolver-rules=MAP ${OTHER_MACHINE} 127.0.0.1, MAP * ~NOTFOUND, EXCLUDE 127.0.0.1`,
];

export interface Point {
  x: number;
  y: number;
}

/** What a test does with the page. A string names a text or a control exactly; a pattern can match a part of it. */
export interface App {
  page: Page;
  /** The errors that the page has reported. A test that provokes one removes it. */
  errors: string[];
  /** Finds a visible text. */
  text(text: string | RegExp): Locator;
  /** Waits until a text is visible. */
  see(text: string | RegExp): Promise<void>;
  /** Clicks a control by its role and its accessible name. By default, it is a button or the item of a menu. */
  press(name: string | RegExp, role?: Parameters<Page['getByRole']>[0]): Promise<void>;
  /** Drags with the mouse. */
  drag(from: Point, x: number, y: number): Promise<void>;
  /** Drags with a finger, and lifts it while it moves. */
  swipe(from: Point, x: number, y: number): Promise<void>;
  /** Saves a screenshot for people to look at. */
  picture(name: string): Promise<void>;
  /** Starts the app in another tab of the same browser. Its errors count as this tab's. */
  openTab(): Promise<App>;
}

/** A test that begins with the app just started in a browser of its own. It fails if the page throws or logs an error. */
export const road = base.extend<{ app: App }>({
  // biome-ignore lint/correctness/noEmptyPattern: the test runner reads from the pattern what a fixture needs
  app: ({}, use) => withPage(inject('address'), use),
});

/** Like `road`, but over a scene of the fixture page: single widgets of the framework, without the app. */
export function sceneTest(scene: keyof typeof scenes, name: string, run: (app: App) => Promise<void>): void {
  base(name, () => withPage(`${inject('fixtureAddress')}?${scene}`, run));
}

async function withPage(address: string, use: (app: App) => Promise<void>): Promise<void> {
  const browser = await chromium.launch({ executablePath: findChromium(), args: BROWSER_ARGUMENTS });
  try {
    const app = await openTab(await browser.newContext({ viewport: TABLET }), address, []);
    await use(app);
    expect(app.errors).toEqual([]);
  } finally {
    await browser.close();
  }
}

async function openTab(context: BrowserContext, address: string, errors: string[]): Promise<App> {
  const page = await context.newPage();
  page.setDefaultTimeout(LONGEST_WAIT);
  page.on('pageerror', (error) => errors.push(error.stack ?? error.message));
  page.on('console', (message) => {
    if (message.type() === 'error') errors.push(`${message.text()} (${message.location().url})`);
  });
  await page.goto(address);
  await page.locator('#splash').waitFor({ state: 'hidden' });
  return { ...driverOf(page), errors, openTab: () => openTab(context, address, errors) };
}

function driverOf(page: Page): Omit<App, 'errors' | 'openTab'> {
  const text = (wanted: string | RegExp) => page.getByText(wanted, { exact: true }).filter({ visible: true });
  return {
    page,
    text,
    see: (wanted) => text(wanted).first().waitFor(),
    press: (name, role = 'button') => {
      const control = page.getByRole(role, { name, exact: true });
      const menuItem = page.getByRole('menuitem', { name, exact: true });
      return (role === 'button' ? control.or(menuItem) : control).first().click();
    },
    async drag(from, x, y) {
      await page.mouse.move(from.x, from.y);
      await page.mouse.down();
      await page.mouse.move(from.x + x, from.y + y, { steps: 8 });
      await page.mouse.up();
    },
    swipe: (from, x, y) => swipe(page, from, x, y),
    async picture(name) {
      mkdirSync(PICTURES, { recursive: true });
      await page.screenshot({ path: join(PICTURES, `${name}.png`) });
    },
  };
}

/** The events carry their own times, so the finger's speed doesn't depend on how busy the machine is. */
async function swipe(page: Page, from: Point, x: number, y: number): Promise<void> {
  const steps = 10;
  const secondsPerStep = 0.016;
  const session = await page.context().newCDPSession(page);
  const start = Date.now() / 1000;
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', step: number) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      timestamp: start + step * secondsPerStep,
      touchPoints: type === 'touchEnd' ? [] : [{ x: from.x + (x * step) / steps, y: from.y + (y * step) / steps }],
    });
  await touch('touchStart', 0);
  for (let step = 1; step <= steps; step++) await touch('touchMove', step);
  await touch('touchEnd', steps);
  await session.detach();
}

/** Returns the frame of an element once it is visible. */
export async function frameOf(locator: Locator): Promise<Point & { width: number; height: number }> {
  await locator.waitFor();
  const frame = await locator.boundingBox();
  if (!frame) throw new Error(`${locator} has disappeared`);
  return frame;
}

export async function middleOf(locator: Locator): Promise<Point> {
  const { x, y, width, height } = await frameOf(locator);
  return { x: x + width / 2, y: y + height / 2 };
}
