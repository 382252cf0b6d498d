import { enterDemo, openEntirePlant } from '../demo';
import { expect, road, sceneTest } from '../road';

const NAME = 'the script of a clash rule reaches neither page nor network, and cannot run forever';

sceneTest('hostileRules', NAME, async (app) => {
  // Any origin may have this module, so that only the sandbox can keep the script from it.
  const headers = { 'access-control-allow-origin': '*' };
  await app.page
    .context()
    .route('**/module.js', (route) => route.fulfill({ contentType: 'text/javascript', headers, body: '' }));
  await app.press('Run the rules');
  await app.see('Reached: []');
  await app.see('The run was stopped because one of its rules took too long. There are 5 elements.');
});

const ELEMENTS = '(SELECT QxInstanceId id FROM pyx.SpatialElement GROUP BY 1)';
const ENDLESS_STATEMENT = `SELECT max(a.id + b.id + c.id) FROM ${ELEMENTS} a, ${ELEMENTS} b, ${ELEMENTS} c`;

road('a statement that takes hours can be cancelled, and is left out', async ({ app }) => {
  const { page } = app;
  const job = page.getByRole('checkbox', { name: /^Entire plant/ });
  await enterDemo(app);
  await openEntirePlant(app);
  await app.press('Find and review clashes');
  await job.getByRole('button', { name: 'Job menu' }).click();
  await app.press('Edit');
  await app.press('Edit the rules that suppress clashes');
  await app.press('New rule');
  const option = page.getByRole('option', { name: 'Ignore elements by a statement', exact: true });
  await page.getByRole('option').first().hover();
  await expect.poll(() => page.mouse.wheel(0, 200).then(() => option.count())).toBe(1);
  await option.click();
  await page.getByRole('link').last().click();
  await page.getByRole('textbox', { name: 'QxSQL Statement' }).fill(ENDLESS_STATEMENT);
  await app.press('Apply');
  await app.press('OK');
  await app.press('Close');
  await app.press('Back to the previous screen');

  // On site there may be no connection, and each run starts a new worker.
  await page.context().setOffline(true);
  await app.press('Process');
  await app.see('Collecting elements');
  // The dialog that is covered now has a Cancel too.
  const progress = page.getByRole('dialog').filter({ hasText: 'Processing Entire plant' });
  await progress.getByRole('button', { name: 'Cancel', exact: true }).click();
  await app.text(/^Processing was cancelled/).waitFor({ timeout: 3000 });
  await app.press('OK');

  await job.getByRole('button', { name: 'Job menu' }).click();
  await app.press('Process');
  await job.getByText('Clashes: 4').waitFor({ timeout: 60_000 });
  await app.press('Back to the previous screen');
  await app.press('Messages');
  await app.see('Clash job "Entire plant": The rule "Rule 001" was left out, because it took too long.');
});
