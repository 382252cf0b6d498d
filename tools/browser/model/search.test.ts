import { enterDemo, openEntirePlant } from '../demo';
import { restingPicture } from '../restingPicture';
import { road } from '../road';

road('the user searches by text, finds similar elements and searches again with a template', async ({ app }) => {
  await enterDemo(app);
  await openEntirePlant(app);
  await restingPicture(app);

  await app.press('Search for elements');
  await app.press('Property', 'combobox');
  await app.text('(Any Text)').click();
  await app.press('=');
  await app.press('Contains');
  await app.press('Value', 'textbox');
  await app.page.keyboard.type('pump');
  await app.press('Manage templates');
  await app.press('Add');
  await app.page.getByRole('dialog', { name: 'Add Template' }).getByRole('button', { name: 'Add' }).click();
  await app.press('Close');
  await app.picture('search-editor');
  await app.press('Search');

  await app.see(/^6 elements found/);
  const whole = await restingPicture(app);
  await app.press(/Pump P-101B/, 'option');
  await restingPicture(app, whole);
  await app.picture('search-results');

  await app.page.getByRole('button', { name: /^Status / }).click({ button: 'right' });
  await app.press('Find Similar');
  await app.see(/Pump\.Status = Installed$/);
  await app.press('Clear the search');
  await app.text(/elements found/).waitFor({ state: 'hidden' });

  await app.press('Search for elements');
  await app.press('Templates', 'combobox');
  await app.text('Template').click();
  await app.press('Search');
  await app.see(/^6 elements found for\s.*Contains pump$/);
});

road('a search that the browser keeps from starting says so, and works once it may', async ({ app }) => {
  const { page } = app;
  await page.route('**/sandbox.html', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, headers: { ...response.headers(), 'x-frame-options': 'DENY' } });
  });
  await page.reload();
  await enterDemo(app);
  await openEntirePlant(app);
  await restingPicture(app);

  await app.press('Search for elements');
  await app.press('Search');
  await app.see(/could not be started/);
  app.errors.length = 0;
  await page.unroute('**/sandbox.html');
  await app.press('Edit');
  await app.press('Search');
  await app.see(/elements found/);
});
