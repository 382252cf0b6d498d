import { expect, road } from './road';

road('what the user chooses, checks and notes shows everywhere and stays over a reload', async ({ app }) => {
  const { page } = app;
  await app.see('0 of 12 reviewed');
  await app.press('Open the plant');
  await app.see('C-301  Column');
  await app.press('Feed pump');
  await app.see('P-101  Feed pump');
  const { x, y } = (await page.getByText('Reviewed on site').boundingBox())!;
  await page.mouse.click(x + 221, y + 10);

  await app.see('On P-101, feed pump');
  await page.getByPlaceholder('What did you notice?').click();
  await page.keyboard.type('Seal leaks');
  await app.press(/^T-17$/);
  await app.see('On T-17, tank');
  await app.see('Storage and loading');
  await expect.poll(() => page.getByText('Loading arm').filter({ visible: true }).count()).toBe(1);
  await app.picture('plant');

  await page.reload();
  await app.see('1 of 12 reviewed');
  await app.press('Open the plant');
  await app.press(/^Report$/);
  await app.see('P-101  Feed pump: Seal leaks');
  await app.picture('report');
});

road('the start screen has room for its cards in any window, and its list scrolls', async ({ app }) => {
  const { page } = app;
  const topOf = async (text: string) => (await page.getByText(text).boundingBox())!.y;
  const isBeside = async () => (await topOf('Still to review')) < (await topOf('Open the plant'));
  await app.see('Still to review');
  await expect.poll(isBeside).toBe(true);
  await app.picture('start');

  await page.setViewportSize({ width: 390, height: 844 });
  await expect.poll(isBeside).toBe(false);
  await page.mouse.move(200, 700);
  await page.mouse.wheel(0, 2000);
  await app.see('Stair tower, north');
  await expect.poll(() => topOf('Stair tower, north')).toBeLessThan(844 - 40);
  await app.picture('start-phone');
});
