import { expect, road } from './road';

/** The buttons of the hub around the middle of the window. */
const PROPERTIES = { x: 678, y: 322 };
const NOTES = { x: 716, y: 410 };
const BESIDE_THE_ZONE = { x: 600, y: 700 };

road('the hub pops a zone up for the mouse and for keys, and a press beside it sends it back', async ({ app }) => {
  const { page } = app;
  const leftOf = async (): Promise<number> => (await page.getByText('Reviewed on site').boundingBox())!.x;
  await app.press('Open the plant');
  await app.see('Reviewed on site');
  const home = await leftOf();

  const roads = {
    async mouse() {
      await page.mouse.move(NOTES.x, NOTES.y);
      await page.mouse.move(PROPERTIES.x, PROPERTIES.y);
      await app.picture('hub-hovered');
      await page.mouse.down();
      await app.picture('hub-pressed');
      await page.mouse.up();
    },
    async keys() {
      await page.mouse.move(BESIDE_THE_ZONE.x, BESIDE_THE_ZONE.y);
      await page.keyboard.press('Tab');
      await page.keyboard.press('Tab');
      await app.picture('hub-focused');
      await page.keyboard.press('Enter');
    },
  };
  for (const choose of Object.values(roads)) {
    await app.press(/^Hub$/);
    await choose();
    await expect.poll(leftOf).toBeLessThan(home - 300);
    await app.picture('hub-zone');
    await page.mouse.click(BESIDE_THE_ZONE.x, BESIDE_THE_ZONE.y);
    await expect.poll(leftOf).toBe(home);
  }
});
