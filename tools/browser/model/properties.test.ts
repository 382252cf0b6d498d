import { enterDemo, openEntirePlant } from '../demo';
import { restingPicture } from '../restingPicture';
import { expect, road } from '../road';

road(
  'the user reads the properties of an element, copies one, makes one a favourite and selects the parent',
  async ({ app }) => {
    await app.page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
    await enterDemo(app);
    await openEntirePlant(app);
    const whole = await restingPicture(app);

    await app.page.mouse.click(590, 410);
    await app.see('Identification');
    await restingPicture(app, whole);
    const row = app.page.getByRole('button', { name: /^Tag / });
    const tag = (await row.getAttribute('aria-label'))!.replace('Tag ', '');
    await row.click({ button: 'right' });
    await app.press('Copy');
    await expect.poll(() => app.page.evaluate(() => navigator.clipboard.readText())).toBe(tag);

    await app.press('Property settings');
    await app.press('Favorites');
    await app.press('Add');
    await app.press('Material', 'option');
    // The picker lies over the settings, which have an OK of their own.
    for (const name of ['Select Property', 'Property Settings']) {
      const dialog = app.page.getByRole('dialog', { name });
      await dialog.getByRole('button', { name: 'OK' }).click();
      // The settings have a button "Favorites" too.
      await dialog.waitFor({ state: 'hidden' });
    }
    await app.page.getByRole('button', { name: 'Favorites' }).waitFor();
    await app.picture('properties');

    await app.press('Select the parent');
    await app.press('Select a child');
    await app.see(tag);
  },
);
