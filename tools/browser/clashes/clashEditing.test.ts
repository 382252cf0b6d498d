import { enterDemo, openEntirePlant } from '../demo';
import { restingPicture } from '../restingPicture';
import { road } from '../road';

road('the user creates a clash job, fills its sets, runs it and cancels a longer run', async ({ app }) => {
  const { page } = app;
  await enterDemo(app);
  await openEntirePlant(app);
  await restingPicture(app);
  await app.press('Find and review clashes');
  await app.press('Create a clash job');
  await app.see('Job: Clash Job 1');
  const empty = await restingPicture(app);

  await app.press('Add categories to a set');
  await app.press('Cable Trays', 'checkbox');
  await app.press('Add to Set A');
  await app.press('Close');
  await app.press('Add models to a set');
  await app.press('Piping', 'checkbox');
  await app.press('Add to Set B');
  await app.press('Close');
  await app.press('Add a search to a set');
  await app.press('Property', 'combobox');
  await app.text('(Element Label)').click();
  await app.press('Value', 'textbox');
  await page.keyboard.type('Storage Sphere S-601');
  await app.press('Add to Set B');
  await app.press('Close');
  await page.getByRole('listitem', { name: 'Search', exact: true }).waitFor();
  await restingPicture(app, empty);
  await page.getByRole('textbox', { name: 'Set A: Clearance' }).fill('0.3');
  await app.picture('clash-editor');

  await app.press('Back to the previous screen');
  await app.press('Process');
  const job = page.getByRole('checkbox', { name: /^Clash Job 1/ });
  await job.getByText(/^Clashes: [1-9]/).waitFor({ timeout: 60_000 });

  await job.getByRole('button', { name: 'Job menu' }).click();
  await app.press('Edit');
  await page.getByRole('textbox', { name: 'Set A: Clearance' }).fill('100');
  await app.press('Back to the previous screen');
  await app.press('Process');
  await page
    .getByRole('dialog', { name: /^Processing/ })
    .getByRole('button', { name: 'Cancel' })
    .click();
  await app.see(/^Processing was cancelled/);
});
