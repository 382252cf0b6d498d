import { expect, road } from './road';

road('stages lead to one another and back, and keep their layout and their panel', async ({ app }) => {
  const { page } = app;
  /** The flare is marked on each drawing, and hidden in the tree. */
  const drawings = () => page.getByText('F-901').filter({ visible: true }).count();
  const progressTop = async () => (await page.getByText('0 of 12 reviewed').last().boundingBox())!.y;
  await app.press('Open the plant');
  await app.press(/^Plan$/);
  await app.press('Plan and section');
  await expect.poll(drawings).toBe(2);
  const { x, y } = (await page.getByText('Progress bar').boundingBox())!;
  await page.mouse.click(x + 210, y + 10);
  await expect.poll(progressTop).toBeLessThan(820);
  await app.picture('stage');

  await app.press('Find a part');
  await page.getByText('Control room').filter({ visible: true }).click();
  await app.see('CR-1  Control room');
  await app.press(/^Report$/);
  await app.press(/^Close$/);
  await expect.poll(drawings).toBe(2);
  await expect.poll(progressTop).toBeLessThan(820);

  await page.setViewportSize({ width: 1000, height: 700 });
  await expect.poll(progressTop).toBeLessThan(700);
  await expect.poll(async () => (await page.getByText('Properties').first().boundingBox())!.x).toBeLessThan(800);
  await app.picture('stage-resized');
});

road('the plant is arranged anew when the window takes another shape', async ({ app }) => {
  const { page } = app;
  const properties = page.getByText('Properties', { exact: true }).filter({ visible: true });
  await app.press('Open the plant');
  await expect.poll(() => properties.count()).toBe(1);
  for (const [width, height] of [
    [390, 844],
    [844, 390],
  ]) {
    await page.setViewportSize({ width, height });
    // There the widgets wait behind their tabs.
    await expect.poll(() => properties.count()).toBe(0);
    await page.setViewportSize({ width: 1180, height: 820 });
    await expect.poll(() => properties.count()).toBe(1);
  }
});
