import { enterDemo, openEntirePlant } from '../demo';
import { restingPicture } from '../restingPicture';
import { road } from '../road';

road('a rule that the user fills in takes a clash out of the next run', async ({ app }) => {
  const { page } = app;
  const job = page.getByRole('checkbox', { name: /^Entire plant/ });
  await enterDemo(app);
  await openEntirePlant(app);
  await restingPicture(app);
  await app.press('Find and review clashes');
  await job.getByRole('button', { name: 'Job menu' }).click();
  await app.press('Edit');

  await app.press('Edit the rules that suppress clashes');
  await app.press('New rule');
  await app.press('Ignore a class of elements', 'option');
  await app.press('-Class-', 'link');
  await page.getByRole('textbox', { name: 'Search' }).last().fill('pole');
  await app.press(/^Light Pole/, 'option');
  await app.picture('clash-rule');
  await app.press(/^Apply/);
  await app.see('Light Pole');
  await app.press('OK');
  await app.see('Rule 001');
  await app.press('Close');

  await app.press('Back to the previous screen');
  await app.press('Process');
  // One of the plant's four clashes is a light pole's.
  await job.getByText('Clashes: 3').waitFor({ timeout: 60_000 });
});
