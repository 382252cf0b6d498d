import { expect, road } from './road';

road('stages lead to one another and back, and keep their layout and their panel', async ({ app }) => {
  const { page } = app;
  await app.press('Open the plant');
  await app.see('Plan');
  await app.press('TwoHalvesVertical');
  await app.see('Section');
  await app.press('Show messages');
  await app.see('No messages');
  await app.picture('stage');

  await app.press(/^Search$/);
  await app.see('Search results');
  await app.press(/^Report$/);
  await app.press(/^Close$/);
  await app.press(/^Plant$/);
  await app.see('Section');
  const messagesTop = async () => (await page.getByText('No messages').boundingBox())!.y;
  await expect.poll(messagesTop).toBeLessThan(820);

  await page.setViewportSize({ width: 1000, height: 700 });
  await expect.poll(messagesTop).toBeLessThan(700);
  await expect.poll(async () => (await page.getByText('Layouts').boundingBox())!.x).toBeLessThan(900);
  await app.picture('stage-resized');
});
