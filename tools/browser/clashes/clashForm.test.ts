import { openEntirePlant } from '../demo';
import { road } from '../road';
import { signInAs } from '../signInAs';

road(
  'a clash gets a status, a comment and a screenshot, which another tab sees, and which survive a reload',
  async ({ app }) => {
    const openReview = async (tab = app) => {
      await openEntirePlant(tab);
      await tab.press('Find and review clashes');
      await tab.see('Entire plant');
    };
    await signInAs(app, /Ada/);
    await app.press('Done');
    await openReview();
    await app.page.getByRole('button', { name: 'Job menu' }).last().click();
    await app.press('Process');
    const other = await app.openTab();
    await openReview(other);
    await other.press('Subject', 'columnheader');
    await app.press(/^C-0002 /, 'row');
    await app.press('Edit clash result');

    await app.press('Status', 'combobox');
    await app.press('Resolved', 'option');
    await app.press('Comments', 'tab');
    await app.page.getByPlaceholder('Comment').fill('Moved on site');
    await app.press('Add');
    await app.press('Attachments', 'tab');
    await app.press('Add an attachment');
    await app.press('Add Screenshot');
    await app.press('Take a screenshot of this view');
    await app.press('Attach this picture');
    await app.press('Done');
    await app.see(/^Open: 3\s+Resolved: 1/);
    await other.see(/^Open: 3\s+Resolved: 1/);
    await other.page.getByRole('row', { name: /^C-0002 .* Resolved / }).waitFor();
    await other.page.close();

    await app.page.reload();
    await openReview();
    await app.press(/^C-0002 .* Resolved /, 'row');
    await app.press('Edit clash result');
    await app.press('Comments', 'tab');
    await app.see('Moved on site');
    await app.press('Attachments', 'tab');
    await app.page.getByRole('button', { name: 'Screenshot.jpg' }).waitFor();
    await app.picture('clash-form');
  },
);
