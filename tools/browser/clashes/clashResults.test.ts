import { enterDemo, openEntirePlant } from '../demo';
import { restingPicture } from '../restingPicture';
import { expect, road } from '../road';

road('the user runs a job, sorts, searches and hides its clashes, and finds them after a reload', async ({ app }) => {
  const openReview = async () => {
    await openEntirePlant(app);
    await app.press('Find and review clashes');
    await app.see('Entire plant');
  };
  const ids = () => app.text(/^C-\d+$/);
  const topId = async () => {
    const rows = await ids().evaluateAll((cells) =>
      cells.map((cell) => [cell.getBoundingClientRect().y, cell.textContent]),
    );
    return rows.sort(([a], [b]) => Number(a) - Number(b))[0]?.[1];
  };
  await enterDemo(app);
  await openReview();
  await app.page.getByRole('button', { name: 'Job menu' }).last().click();
  await app.press('Process');
  await app.see(/^Open: 4\s/);

  const wholePlant = await restingPicture(app);
  await app.press(/^C-0002 /, 'row');
  await restingPicture(app, wholePlant);
  await expect.poll(() => app.page.getByRole('treeitem').count()).toBeGreaterThanOrEqual(6);
  await app.picture('clash-results');

  await app.press('Sort');
  await app.press('ID', 'radio');
  await app.press('Descending', 'radio');
  await app.page.keyboard.press('Escape');
  await expect.poll(topId).toBe('C-0004');

  await app.page.getByRole('textbox').last().fill('c-0003');
  await expect.poll(() => ids().allTextContents()).toEqual(['C-0003']);

  await app.press('Clash jobs', 'tab');
  await app.press(/^Entire plant/, 'checkbox');
  await app.see(/^Open: 0\s/);

  await app.page.reload();
  await app.press('Demo');
  await openReview();
  await app.see(/^Open: 4\s/);
});
