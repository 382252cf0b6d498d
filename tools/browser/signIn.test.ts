import { expect, road } from './road';
import { signInAs } from './signInAs';

road(
  'a new user signs in, accepts the terms and finds a project, which is still active after a reload, and signs out',
  async ({ app }) => {
    await signInAs(app, /Jonas/);
    await app.press('Accept');
    await app.press('Done');
    await app.press('Change Project');
    const chooser = app.page.getByRole('dialog');
    await chooser.getByRole('button', { name: 'Search', exact: true }).first().click();
    await chooser.getByRole('textbox').fill('tank');
    await app.see('Eastfield Tank Farm');
    const star = chooser.getByRole('checkbox');
    await star.click();
    await expect.poll(() => star.isChecked()).toBe(true);
    await app.picture('project-search');
    await chooser.getByRole('button', { name: /Eastfield/ }).click();
    await chooser.waitFor({ state: 'detached' });

    await app.page.reload();
    await app.see('Change Project');
    await app.see(/Eastfield/);

    await app.press('Open the backstage');
    await app.press(/^Profile/);
    await app.see('jonas@example.com');
    await app.press('Sign Out');
    await app.page.frameLocator('iframe').getByText('Ada Okafor').waitFor();
    await app.page.reload();
    await app.page.frameLocator('iframe').getByText('Ada Okafor').waitFor();
  },
);

road('Tab leads into the sign-in form and out of it again', async ({ app }) => {
  const { page } = app;
  const focusedInForm = page.frameLocator('iframe').locator(':focus');
  await page.frameLocator('iframe').getByText('Ada Okafor').waitFor();
  await page.keyboard.press('Tab');
  await page.locator(':focus').getByText('Demo').waitFor();
  await page.keyboard.press('Tab');
  await focusedInForm.getByText('Ada Okafor').waitFor();

  await page.keyboard.press('Shift+Tab');
  await page.locator(':focus').getByText('Demo').waitFor();
});
