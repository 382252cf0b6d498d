import { enterDemo, openEntirePlant } from '../demo';
import { road } from '../road';

road('a task has tools and a page of its own, and is found again after a reload', async ({ app }) => {
  const { page } = app;
  const clashes = page.getByRole('button', { name: 'Find and review clashes', exact: true });
  const documents = page.getByRole('button', {
    name: 'Choose another view of the open model, or read its documents',
    exact: true,
  });
  await enterDemo(app);
  await openEntirePlant(app);
  await clashes.waitFor();
  await app.press('Open the menu');
  await app.text('Tasks').click();
  await app.press(/^Site Visit/);
  await documents.waitFor();
  await clashes.waitFor({ state: 'hidden' });

  await documents.click();
  await app.picture('page-of-a-task');
  await app.press(/^Plot Plan/, 'listitem');
  // The status bar names the view that is shown.
  await app.see('Plot Plan');
  await documents.click();
  await app.text('Documents').click();
  await page.keyboard.press('Escape');
  await documents.waitFor();

  await page.reload();
  await app.press('Demo');
  await openEntirePlant(app);
  await documents.waitFor();
});
