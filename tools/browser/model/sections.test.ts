import { enterDemo } from '../demo';
import { restingPicture } from '../restingPicture';
import { type App, expect, middleOf, road } from '../road';

async function openSections(app: App): Promise<Buffer> {
  await app.press(/Office Building/, 'listitem');
  await app.press(/^Building/, 'listitem');
  const whole = await restingPicture(app);
  await app.press('Sections', 'tab');
  return whole;
}

road('a section cuts the picture where it is typed or dragged, and survives a reload', async ({ app }) => {
  const { page } = app;
  await enterDemo(app);
  const whole = await openSections(app);
  await app.press('Create a section');
  await app.press('Horizontal Section');
  const gauge = page.getByRole('meter', { name: 'Elevation' });
  const elevation = async () => Number(await gauge.getAttribute('aria-valuenow'));
  await gauge.waitFor();
  const cut = await restingPicture(app, whole);

  await page.getByRole('textbox').fill('5');
  await expect.poll(elevation).toBe(5);
  await restingPicture(app, cut);
  await app.swipe(await middleOf(page.locator('.viewport circle')), 0, 60);
  await expect.poll(elevation).toBeLessThan(4);
  await app.picture('section');

  await page.reload();
  await app.press('Demo');
  const reopened = await openSections(app);
  await app.press(/Section 001/);
  await app.press('Sections', 'tab');
  await restingPicture(app, reopened);
  await app.press('Active section');
  await app.press('Clear');
  await expect.poll(async () => (await restingPicture(app)).equals(reopened)).toBe(true);
});
