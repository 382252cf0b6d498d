import { enterDemo, openEntirePlant } from '../demo';
import { restingPicture } from '../restingPicture';
import { expect, frameOf, road } from '../road';

/** What the host has noted about the sample plant if it had very many clashes when the user last reviewed them. */
const NOTE = 'tessivane.localState:["Host.ManyClashes","/samples/Process Plant.kelvra"]';

road('very many clashes show in a paged list', async ({ app }) => {
  const { page } = app;
  const ids = () => app.text(/^C-\d+$/);
  await enterDemo(app);
  await page.evaluate((note) => localStorage.setItem(note, '{"value":true}'), NOTE);
  await page.reload();
  await app.press('Demo');
  await openEntirePlant(app);
  await app.press('Find and review clashes');
  await app.see('Entire plant');
  await page.getByRole('button', { name: 'Job menu' }).last().click();
  await app.press('Process');
  await app.see(/^Open: 4\s/);

  // The table would have sortable headers.
  expect(await page.getByRole('columnheader').count()).toBe(0);

  const wholePlant = await restingPicture(app);
  await app.text('C-0002').click();
  await restingPicture(app, wholePlant);
  await app.picture('many-clashes');
  await app.press('Sort');
  await app.press('ID', 'radio');
  await app.press('Descending', 'radio');
  await page.keyboard.press('Escape');
  const isAbove = async (upper: string, lower: string) =>
    (await frameOf(app.text(upper))).y < (await frameOf(app.text(lower))).y;
  await expect.poll(() => isAbove('C-0004', 'C-0001')).toBe(true);
  await page.getByRole('textbox').last().fill('cable tray');
  await expect.poll(() => ids().allTextContents()).toEqual(['C-0004']);
});
