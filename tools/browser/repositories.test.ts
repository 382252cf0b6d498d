import { restingPicture } from './restingPicture';
import { expect, road } from './road';
import { signInAs } from './signInAs';

road('the user connects to a server, downloads a model and reads its document', async ({ app }) => {
  const { page } = app;
  const dialog = page.getByRole('dialog');
  await signInAs(app, /Ada/);
  await app.press('Done');
  await app.press('Browse');

  await app.press('Connect Server');
  await dialog.getByRole('textbox', { name: 'Server Address' }).fill('documents.localhost');
  await page.keyboard.press('Tab');
  await app.press(/^Engineering Archive/, 'option');
  await app.press('Done');

  await app.press('Engineering Archive');
  await app.press('Plants');
  await app.press(/^Archived Plant/, 'listitem');
  await app.press('Documents');
  await app.press(/^Equipment list/, 'listitem');
  await page.frameLocator('iframe').getByText('Process Plant: equipment list').waitFor();
  await app.picture('document');
  await app.press('Close');
  await app.press(/^Plot plan/, 'listitem');
  const widthOfPlan = () => dialog.getByRole('img').evaluate((image) => image.getBoundingClientRect().width);
  const width = await widthOfPlan();
  expect(width).toBeGreaterThan(1000);
  await dialog.getByRole('img').click();
  expect(await widthOfPlan()).toBeGreaterThan(2 * width);
  await app.press('Close');
  await app.press('Views');
  await app.press(/^Pump Row/, 'listitem');
  await restingPicture(app);

  await page.reload();
  await app.press('On Device');
  await app.see('Archived Plant');
  await app.press('Open');
  await app.press('Browse');
  await app.press('Delete Repository Connection');
  await app.press('OK');
  await expect.poll(() => app.text('Engineering Archive').count()).toBe(0);
});
