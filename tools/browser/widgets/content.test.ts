import { expect, frameOf, middleOf, sceneTest } from '../road';

sceneTest('content', 'a table and a pane follow the selection, and a graph opens one path', async (app) => {
  const { page } = app;
  const rows = page.getByRole('row').filter({ hasText: 'Gate Valve' });
  await page.getByRole('treeitem', { name: 'Gate Valve' }).click();
  await app.swipe(await middleOf(rows.nth(6)), 0, -200);
  await app.press('Only line 302');
  await expect.poll(() => rows.count()).toBe(2);
  const topOf = async (tag: string) => (await frameOf(rows.filter({ hasText: tag }))).y;
  for (const isAscending of [true, false]) {
    await app.press('Tag', 'columnheader');
    await expect.poll(async () => (await topOf('302-1')) < (await topOf('302-2'))).toBe(isAscending);
  }
  // The tag then shows in the pane too.
  await rows.filter({ hasText: '302-1' }).click();
  await expect.poll(() => app.text('150-CD-302-1').count()).toBe(2);

  await app.press('ProcessPlant');
  await app.press('Motor');
  await page.getByRole('button', { name: 'Manufacturer' }).waitFor();
  await app.picture('content');
  await page.keyboard.press('Enter');
  await expect.poll(() => page.getByRole('button', { name: 'Manufacturer' }).count()).toBe(0);
});
