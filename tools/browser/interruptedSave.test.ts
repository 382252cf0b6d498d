import { openEntirePlant } from './demo';
import { restingPicture } from './restingPicture';
import { road } from './road';
import { signInAs } from './signInAs';

/** The app has then begun to store the issue. */
const DELAY_MS = 20;

road('an issue whose save a reload cuts off is there as a whole or not at all', async ({ app }) => {
  const { page } = app;
  const openIssues = async () => {
    await openEntirePlant(app);
    await restingPicture(app);
    await app.press('Issues', 'tab');
    await app.see('Cable gland missing');
  };
  await signInAs(app, /Ada/);
  await app.press('Done');
  await openIssues();
  await page.mouse.click(300, 340);
  await app.see(/^The selected element has no issues/);
  await app.press('New issue');
  await app.see('Choose a Form');
  for (const key of ['Tab', 'Enter']) await page.keyboard.press(key);
  await page.getByRole('textbox', { name: 'Subject' }).fill('Cut off');
  await app.press('Comments', 'tab');
  await page.getByPlaceholder('Comment').fill('The whole comment');
  await app.press('Add');
  await app.press('Done');
  await page.waitForTimeout(DELAY_MS);
  await page.reload();

  await openIssues();
  const issue = app.text('Cut off');
  if ((await issue.count()) === 0) return;
  await issue.click();
  await app.press('Edit issue');
  await app.press('Comments', 'tab');
  await app.see('The whole comment');
});
