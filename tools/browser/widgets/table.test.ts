import { type App, expect, middleOf, sceneTest } from '../road';

const header = (app: App, title: string) => app.page.getByRole('columnheader', { name: new RegExp(`^${title}`) });
const row = (app: App, tag: string) => app.page.getByRole('row', { name: new RegExp(`^${tag} `) });

sceneTest('table', 'a table sorts, filters, edits a cell and hides a column', async (app) => {
  const { page } = app;
  await header(app, 'Tag').click();
  await header(app, 'Tag').click();
  await app.see('V-600');

  await app.press('Filter Service');
  await app.press('Water', 'checkbox');
  await app.picture('table-filter');
  await app.press('Filter');
  await row(app, 'V-600').waitFor({ state: 'hidden' });

  const bolts = row(app, 'V-599').getByText('16', { exact: true });
  await bolts.click();
  await app.see('1 selected');
  await bolts.click();
  await page.getByRole('textbox').fill('24');
  await page.keyboard.press('Enter');
  await app.see('Bolts of row 1 = 24');
  await page.keyboard.press('ArrowDown');
  await expect.poll(() => row(app, 'V-598').getAttribute('aria-selected')).toBe('true');

  await header(app, 'Built').click({ button: 'right' });
  await app.press('Built');
  await header(app, 'Built').waitFor({ state: 'hidden' });
  await app.swipe({ x: 300, y: 500 }, 0, -300);
  await row(app, 'V-599').waitFor({ state: 'hidden' });
  await app.picture('table');
});

sceneTest('table', 'on a desktop, a table selects ranges, and resizes and moves columns', async (app) => {
  const { page } = app;
  const address = `${page.url()}#desktop`;
  await page.goto('about:blank');
  await page.goto(address);
  await row(app, 'V-102').click({ position: { x: 20, y: 10 } });
  await row(app, 'V-105').click({ position: { x: 20, y: 10 }, modifiers: ['Shift'] });
  await app.see('4 selected');

  const before = await middleOf(header(app, 'Flag'));
  await app.drag(await middleOf(page.getByRole('separator').first()), 50, 0);
  await expect.poll(async () => (await middleOf(header(app, 'Flag'))).x).toBe(before.x + 50);
  await app.drag(await middleOf(header(app, 'Built')), -250, 0);
  await expect.poll(async () => (await middleOf(header(app, 'Built'))).x).toBeLessThan(before.x);
  await app.picture('table-desktop');
});
