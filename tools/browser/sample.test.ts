import { expect, road } from './road';

road('what the user marks stays marked over a reload', async ({ app }) => {
  await app.see('0 of 12 reviewed');
  await app.press('Pump P-101');
  await app.press('Column C-301');
  await app.see('2 of 12 reviewed');
  await app.press('Pump P-101');
  await app.press('Tank T-17');
  await app.see('2 of 12 reviewed');
  await app.page.reload();
  await app.see('2 of 12 reviewed');
  await app.picture('marked');
});

road('views follow a drag, the wheel and the size of the window', async ({ app }) => {
  const { page } = app;
  const place = async (text: string) => (await page.getByText(text).boundingBox())!;
  const before = await place('Drag this note');
  await page.mouse.move(before.x + 20, before.y + 5);
  await page.mouse.down();
  await page.mouse.move(before.x - 80, before.y + 155, { steps: 5 });
  await page.mouse.up();
  await expect.poll(() => place('Drag this note')).toMatchObject({ x: before.x - 100, y: before.y + 150 });

  await page.setViewportSize({ width: 700, height: 500 });
  await expect.poll(async () => (await place('0 of 12 reviewed')).width).toBeLessThan(700);
  const last = await place('Substation');
  await page.mouse.move(100, 300);
  await page.mouse.wheel(0, 2000);
  await expect.poll(async () => (await place('Substation')).y).toBeLessThan(500);
  expect(last.y).toBeGreaterThan(500);
  await app.picture('scrolled');
});
