import { enterDemo } from '../demo';
import { expect, road } from '../road';

road('the status bar prompts, lists messages, and its pickers change the picture', async ({ app }) => {
  const { page } = app;
  await enterDemo(app);
  await app.press(/Office Building/, 'listitem');
  await app.press(/^Building/, 'listitem');
  await app.see('Select an element');

  // The middle of the viewport, which no popup covers.
  const picture = async () =>
    (await page.screenshot({ clip: { x: 400, y: 250, width: 400, height: 300 } })).toString('base64');
  const expectChange = async (action: () => Promise<void>) => {
    let before = '';
    const isSteady = async () => {
      const former = before;
      before = await picture();
      return before === former;
    };
    await expect.poll(isSteady, { interval: 300 }).toBe(true);
    await action();
    await expect.poll(async () => (await picture()) !== before).toBe(true);
  };

  await app.press('Select a display style');
  await expectChange(() => app.press('Fill', 'checkbox'));
  await page.keyboard.press('Escape');
  await app.press('Select categories');
  await expectChange(() => page.getByRole('dialog').getByRole('checkbox', { name: 'Roof' }).click());
  await page.keyboard.press('Escape');
  await app.press('Select models');
  await expectChange(() => page.getByRole('dialog').getByRole('checkbox').first().click());
  await app.picture('status-bar');
  await page.keyboard.press('Escape');
  await app.press('Clip the front of the view');
  await app.press('Clip the front', 'switch');
  await page.getByRole('textbox', { name: 'Distance from the camera' }).fill('45');
  await expectChange(() => app.press('Apply'));
  await page.keyboard.press('Escape');

  await app.press('Snaps');
  await app.press('Midpoint');
  await page
    .locator('[aria-current=true]')
    .and(page.getByRole('button', { name: 'Midpoint' }))
    .waitFor();
  await page.getByRole('button', { name: 'Centre', exact: true }).click({ delay: 900 });
  await page.keyboard.press('Escape');
  await page.context().setOffline(true);
  await page.getByRole('img', { name: 'You are offline.' }).waitFor();
  await app.picture('offline');
  await page.context().setOffline(false);
  await page.getByRole('img', { name: 'You are offline.' }).waitFor({ state: 'hidden' });
  await app.press('Snaps');
  await page
    .locator('[aria-current=true]')
    .and(page.getByRole('button', { name: 'Centre' }))
    .waitFor();
  await page.keyboard.press('Escape');
  await app.press('Messages');
  await app.see('Opened "Office Building"');
});
