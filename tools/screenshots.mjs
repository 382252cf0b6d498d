// npm run screenshots: takes the pictures of the README and of the quick-start guide from the running app.
// Run it after the screens have changed.
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { findChromium } from './chromium.mjs';
import { root } from './ensure.mjs';

const SCREEN = { width: 1180, height: 740 };
/** Long enough for the camera to come to rest when WebGL is drawn in software. */
const REST_MS = 4000;

const { createServer } = await import('vite');
const { chromium } = await import('playwright-core');
// Hot reloading would restart the page each time a picture is written.
const server = await createServer({ configFile: join(root, 'vite.config.ts'), server: { hmr: false } });
await server.listen();
const browser = await chromium.launch({ executablePath: findChromium(), args: ['--enable-unsafe-swiftshader'] });
const page = await browser.newPage({ viewport: SCREEN });
page.setDefaultTimeout(120_000);
const session = await page.context().newCDPSession(page);

const press = (name, role = 'button') => page.getByRole(role, { name, exact: true }).first().click();
const slide = (number) => `host/assets/pictures/slide_${number}.webp`;

async function save(path) {
  // Away from every button, so that no tooltip shows.
  await page.mouse.move(SCREEN.width * 0.4, 2);
  await page.waitForTimeout(REST_MS);
  const { data } = await session.send('Page.captureScreenshot', { format: 'webp', quality: 85 });
  writeFileSync(join(root, path), data, 'base64');
  console.log(path);
}

try {
  await page.goto(server.resolvedUrls.local[0]);
  await press('Demo');
  await press('Done');
  await press('Grid View');
  await save(slide(1));
  await press(/^Process Plant(?!,)/, 'listitem');
  await page.getByText('Entire Plant').waitFor();
  await save(slide(2));
  await press(/Entire Plant/, 'listitem');
  await page.getByText('Select an element', { exact: true }).waitFor();
  await page.waitForTimeout(REST_MS);
  await page.mouse.click(SCREEN.width * 0.26, SCREEN.height * 0.42);
  await save(slide(3));
  await press('Model browser', 'tab');
  await save('docs/app.webp');
  await press('Model browser', 'tab');
  await press('Open the menu');
  await save(slide(5));
  await page.keyboard.press('Escape');
  await press('Walk through the model');
  await save(slide(4));
} finally {
  await browser.close();
  await server.close();
}
