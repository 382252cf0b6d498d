import { mkdirSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Page } from 'playwright-core';
import { test as base, expect, inject } from 'vitest';
import { findChromium } from '../chromium.mjs';

export { expect };

/** Where the pictures of the last run lie. */
const PICTURES = join(tmpdir(), 'tessivane-pictures');
const TABLET = { width: 1180, height: 820 };
const LONGEST_WAIT = 10_000;
/** Several browsers start at once, on a busy machine perhaps for the first time. */
const LONGEST_START = 30_000;

export interface App {
  page: Page;
  /** Waits until a text shows. */
  see(text: string | RegExp): Promise<void>;
  press(text: string | RegExp): Promise<void>;
  /** Keeps a picture of the page to be looked at. */
  picture(name: string): Promise<void>;
}

/** A test that begins with the app open in a browser of its own, and fails when the page has reported an error. */
export const road = base.extend<{ app: App }>({
  // biome-ignore lint/correctness/noEmptyPattern: the test runner reads from the pattern what a fixture needs
  app: async ({}, use) => {
    const browser = await chromium.launch({ executablePath: findChromium() });
    try {
      const page = await browser.newPage({ viewport: TABLET });
      page.setDefaultTimeout(LONGEST_WAIT);
      const errors: string[] = [];
      page.on('pageerror', (error) => errors.push(error.stack ?? error.message));
      page.on('console', (message) => {
        if (message.type() === 'error') errors.push(`${message.text()} (${message.location().url})`);
      });
      await page.goto(inject('address'), { timeout: LONGEST_START });
      await page.getByText('Tessivane').first().waitFor();
      await use(driverOf(page));
      expect(errors).toEqual([]);
    } finally {
      await browser.close();
    }
  },
});

function driverOf(page: Page): App {
  return {
    page,
    see: (text) => page.getByText(text).first().waitFor(),
    press: (text) => page.getByText(text).first().click(),
    async picture(name) {
      mkdirSync(PICTURES, { recursive: true });
      await page.screenshot({ path: join(PICTURES, `${name}.png`) });
    },
  };
}
