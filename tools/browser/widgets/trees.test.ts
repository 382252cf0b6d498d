import { type App, expect, middleOf, sceneTest } from '../road';

async function type(app: App, ...keys: string[]): Promise<void> {
  for (const key of keys) await app.page.keyboard.press(key, { delay: 30 });
}

sceneTest('trees', 'trees expand, check, edit labels and page, by pointer and by keys', async (app) => {
  const { page } = app;
  const checkBox = (name: string) => page.getByRole('checkbox', { name, exact: true });
  await app.press('Tank farm', 'checkbox');
  await app.press('Expand Tank farm');
  await expect.poll(() => checkBox('Pumps').isChecked()).toBe(true);

  const { x, y } = await middleOf(app.text('Bund'));
  await page.mouse.click(x, y);
  await page.getByRole('textbox').fill('Bund wall');
  await type(app, 'Enter', 'ArrowUp', 'ArrowRight');
  await app.see('Bund wall');
  await app.see('Tank T-1');

  await app.press('Expand Line 0');
  await app.press('Line 0.1', 'treeitem');
  await type(app, 'End', 'ArrowUp', 'ArrowRight');
  await app.see('Line 0.99999.0');
  await app.picture('trees');
});

sceneTest('breadcrumbs', 'breadcrumbs move by row, drop-down, search and history', async (app) => {
  const { page } = app;
  await app.press('Tank farm', 'treeitem');
  await app.press('Pumps', 'treeitem');
  await app.see('Pump P-101');
  await app.press('Tank farm', 'button');
  await app.see('Bund');

  await page.mouse.click(420, 37);
  await app.see('\\Tank farm\\Tanks');
  await app.picture('breadcrumb-search');
  await page.getByRole('textbox').fill('\\boil');
  await app.see('\\Boiler house');
  await type(app, 'Enter');
  await app.see('Stack');

  await app.press('Recent locations');
  await app.press('Pumps', 'option');
  await app.see('Pump P-102');
  await app.press('Line 1', 'treeitem');
  await app.see('Line 1.5');
  await app.picture('breadcrumbs');
});
