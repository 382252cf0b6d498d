import { enterDemo, openEntirePlant } from '../demo';
import { restingPicture } from '../restingPicture';
import { expect, road } from '../road';

road('the user runs a clash job, and finds its results again after a reload', { timeout: 120_000 }, async ({ app }) => {
  const { page } = app;
  const job = page.getByRole('checkbox', { name: /^Entire plant/, checked: true });
  const openReview = async () => {
    await openEntirePlant(app);
    await restingPicture(app);
    await app.press('Find and review clashes');
  };
  await enterDemo(app);
  await openReview();

  await job.getByRole('button', { name: 'Job menu' }).click();
  await app.text('Process').click();
  await job.getByText(/^Clashes: [1-9]/).waitFor({ timeout: 60_000 });
  await app.see(/^Open: [1-9]/);
  await app.picture('clash-review');
  const results = await app.text(/^Open: /).textContent();

  await job.click();
  await page.getByRole('checkbox', { name: /^Entire plant/, checked: false }).waitFor();

  await page.reload();
  await app.press('Demo');
  await openReview();
  await app.see(/^Open: [1-9]/);
  expect(await app.text(/^Open: /).textContent()).toBe(results);
});
