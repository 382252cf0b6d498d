import { enterDemo } from '../demo';
import { expect, frameOf, road } from '../road';

road('a walk starts on the ground, and the gauges follow the slider and the look around', async ({ app }) => {
  const { page } = app;
  await enterDemo(app);
  await app.press(/Office Building/, 'listitem');
  await app.press(/^Building/, 'listitem');
  await app.press('Look north');
  await app.press('Walk through the model');

  const gauge = page.getByRole('meter', { name: 'Elevation' });
  const elevation = async () => Number(await gauge.getAttribute('aria-valuenow'));
  await expect.poll(elevation).toBeCloseTo(1.7);
  await page.getByRole('img', { name: 'Heading 0°' }).waitFor();
  await app.picture('walk');

  // The slider lies below the gauge.
  const scale = await frameOf(gauge);
  await page.mouse.move(scale.x, scale.y + scale.height + 80);
  await page.mouse.down();
  await page.mouse.move(scale.x, scale.y);
  await expect.poll(elevation).toBeGreaterThan(2.5);
  await page.mouse.up();

  await app.swipe({ x: 600, y: 300 }, -195, 0);
  await page.getByRole('img', { name: 'Heading 15°' }).waitFor();

  await app.press('Select elements');
  await gauge.waitFor({ state: 'hidden' });
  await app.press('Back to the previous screen');
  await page.getByRole('button', { name: 'Look north' }).waitFor();

  await app.press('Walk through the model');
  await gauge.waitFor();
  await page.goBack();
  await page.getByRole('button', { name: 'Look north' }).waitFor();
});
