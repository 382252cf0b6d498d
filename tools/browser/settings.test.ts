import type { Page } from 'playwright-core';
import { enterDemo, openEntirePlant } from './demo';
import { restingPicture } from './restingPicture';
import { type App, expect, road } from './road';
import { signInAs } from './signInAs';

async function openSettings(app: App): Promise<void> {
  await app.press(/^Open the (menu|backstage)$/);
  await app.text('Settings').last().click();
  await app.see('Units of length');
  // Before that, keys would only reach the menu.
  await app.text('Quick Start Guide').waitFor({ state: 'hidden' });
}

road('the user chooses units and a background, and finds them after a reload', async ({ app }) => {
  const { page } = app;
  const goTo = async (entry: string) => {
    await app.press('Open the backstage');
    await app.text(entry).last().click();
  };
  await enterDemo(app);
  await app.see('Process Plant');

  await goTo('About');
  await app.text('Licence').click();
  const licence = page.frameLocator('iframe');
  await licence.getByText('Tessivane End-User Licence Agreement').waitFor();
  for (const key of ['Tab', 'Tab', 'PageDown']) await page.keyboard.press(key);
  await expect.poll(() => licence.locator('html').evaluate(() => scrollY)).toBeGreaterThan(100);
  await app.text('About').first().click();
  await goTo('News');
  await app.press(/^Walk through a model/);
  await page.frameLocator('iframe').getByText('joysticks').waitFor();
  await app.press('Back');

  await goTo('Settings');
  await app.press('Units of length', 'combobox');
  await app.text('Feet and inches').click();
  await app.press('Custom background colour', 'switch');
  await page.getByRole('slider', { name: 'B', exact: true }).click();
  await app.see('128');
  await app.picture('settings');

  await page.reload();
  await app.press('Demo');
  await openEntirePlant(app);
  await restingPicture(app);
  const background = await page.locator('.viewport').evaluate((viewport) => getComputedStyle(viewport).backgroundColor);
  expect(background).toBe('rgb(255, 255, 128)');
  await app.press('Measure');
  await app.press(/^(Distance|Measure distances)$/);
  await app.see('Pick the start point');
  await page.mouse.click(520, 440);
  await page.mouse.click(640, 440);
  await app.see('Segment 1');
  expect(await page.locator('.viewport svg text').textContent()).toMatch(/^\d+' \d+\.\d\d"$/);
  await app.picture('settings-applied');
});

road(
  'the settings lead back to the page before them, and to a model with its view, selection and panels',
  async ({ app }) => {
    const { page } = app;
    await signInAs(app, /Ada/);
    await app.press('Done');
    const search = page.getByRole('textbox', { name: 'Search' });
    await search.fill('plant');
    await openSettings(app);
    await page.goBack();
    await expect.poll(() => search.inputValue()).toBe('plant');

    await openEntirePlant(app);
    const plain = await restingPicture(app);
    await app.press('Issues', 'tab');
    await page.mouse.click(300, 340);
    await app.see(/^The selected element has no issues/);
    await restingPicture(app, plain);
    await app.press('Issue settings');
    await app.press('Close');
    await app.see(/^The selected element has no issues/);
    const picture = await restingPicture(app);
    await openSettings(app);
    await page.keyboard.press('Escape');
    await app.see(/^The selected element has no issues/);
    expect((await restingPicture(app)).equals(picture)).toBe(true);
  },
);

/** Returns how well the brightness of two pictures of the same size correlates: 1 if they differ only in contrast. */
function likenessOf(page: Page, ...pictures: Buffer[]): Promise<number> {
  const sources = pictures.map((picture) => picture.toString('base64'));
  return page.evaluate(async (encoded) => {
    const [a, b] = await Promise.all(
      encoded.map(async (source) => {
        const bytes = Uint8Array.from(atob(source), (character) => character.charCodeAt(0));
        const image = await createImageBitmap(new Blob([bytes]));
        const context = new OffscreenCanvas(image.width, image.height).getContext('2d')!;
        context.drawImage(image, 0, 0);
        const { data } = context.getImageData(0, 0, image.width, image.height);
        const levels = Array.from(
          { length: data.length / 4 },
          (_, i) => data[4 * i] + data[4 * i + 1] + data[4 * i + 2],
        );
        const mean = levels.reduce((sum, level) => sum + level) / levels.length;
        return levels.map((level) => level - mean);
      }),
    );
    const product = (x: number[], y: number[]) => x.reduce((sum, value, i) => sum + value * y[i], 0);
    return product(a, b) / Math.sqrt(product(a, a) * product(b, b));
  }, sources);
}

road('the structural edition fades the model around the selection, until that is switched off', async ({ app }) => {
  const { page } = app;
  const selectInPlant = async () => {
    await openEntirePlant(app);
    const whole = await restingPicture(app);
    await page.mouse.click(590, 410);
    await app.see('Identification');
    return restingPicture(app, whole);
  };
  await enterDemo(app);
  const plain = await selectInPlant();

  await page.goto(`${page.url()}?edition=structural`);
  await app.press('Demo');
  const faded = await selectInPlant();
  expect(faded.equals(plain)).toBe(false);
  // Where the ground covered what stands on it, the pictures would have little in common.
  expect(await likenessOf(page, plain, faded)).toBeGreaterThan(0.8);

  await openSettings(app);
  const level = page.getByRole('slider', { name: 'Smart Transparency' });
  await level.focus();
  for (let value = 35; value < 80; value += 5) await page.keyboard.press('ArrowRight');
  await expect.poll(() => level.getAttribute('aria-valuenow')).toBe('80');
  await page.keyboard.press('Escape');
  await app.see('Identification');
  expect(await likenessOf(page, plain, await restingPicture(app, faded))).toBeGreaterThan(0.78);

  await openSettings(app);
  await app.press('Smart Transparency', 'switch');
  await page.getByRole('slider', { name: 'Smart Transparency', disabled: true }).waitFor();
  await page.reload();
  await app.press('Demo');
  expect((await selectInPlant()).equals(plain)).toBe(true);
});
