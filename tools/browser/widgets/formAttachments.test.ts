import { expect } from 'vitest';
import { type App, sceneTest } from '../road';

const PHOTO = 'host/assets/pictures/slide_1.webp';

async function openAttachments({ page, press }: App, label: string): Promise<void> {
  await page.getByRole('button', { name: label }).waitFor();
  await page.mouse.move(page.viewportSize()!.width / 2, 10);
  await page.mouse.wheel(0, 2000);
  await press(label);
  await page.getByRole('button', { name: 'Done' }).waitFor();
}

sceneTest('forms', 'a photo that is saved with a form survives a reload, until it is deleted', async (app) => {
  const { page } = app;
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation({ latitude: 47.5, longitude: 8.5 });
  const address = `${page.url()}#inspection`;
  // A change of the fragment alone would not load the page again.
  await page.goto('about:blank');
  await page.goto(address);

  await openAttachments(app, 'Findings (0)');
  await page.getByRole('button', { name: 'Add', exact: true }).last().click();
  const chooser = page.waitForEvent('filechooser');
  await app.press('Choose from Gallery');
  await (await chooser).setFiles(PHOTO);
  await app.see('slide_1.webp');
  await page.evaluate(() => window.dispatchEvent(new Event('save')));
  await page.locator('body[data-saved]').waitFor({ state: 'attached' });

  await page.reload();
  await openAttachments(app, 'Findings (1)');
  const row = page.getByRole('listitem', { name: 'slide_1.webp' });
  await expect.poll(() => row.innerHTML()).toContain('data:image/webp');
  await app.press('Delete');
  await app.press('Done');
  await app.see('Findings (0)');
});
