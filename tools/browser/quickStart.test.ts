import { type App, expect, frameOf, middleOf, road } from './road';

function expectSlide({ page }: App, number: number): Promise<void> {
  return page.getByRole('tab', { name: String(number), selected: true }).waitFor();
}

road('the slides turn by key, arrow, mouse drag, dot and a swipe over their text', async ({ app }) => {
  await app.press('Demo');
  await expectSlide(app, 1);
  // The keys turn to a slide once it is there.
  await app.page.getByText('Choose a view').waitFor({ state: 'attached' });
  await app.page.keyboard.press('ArrowRight');
  await expectSlide(app, 2);
  await app.press('Next');
  await expectSlide(app, 3);
  await app.drag({ x: 900, y: 600 }, -500, 0);
  await expectSlide(app, 4);
  await app.press('1', 'tab');
  await expect.poll(async () => (await middleOf(app.text('Welcome to Tessivane'))).x).toBe(590);
  await app.swipe({ x: 800, y: 150 }, -300, 0);
  await expectSlide(app, 2);
  await app.press('Done');
  await app.see('Process Plant');
});

road('the help page opens the guide as a popup that follows the size of the window', async ({ app }) => {
  await app.press('Demo');
  await app.press('Open the backstage');
  const help = app.page.getByRole('button', { name: 'Help', exact: true });
  // The backstage slides in from the left.
  await expect.poll(async () => (await frameOf(help)).x).toBeGreaterThanOrEqual(0);
  await help.click();
  await app.text('Open').waitFor({ state: 'hidden' });
  await app.press('Quick Start Guide');
  await app.press('Next');
  await app.page.setViewportSize({ width: 700, height: 500 });
  await expect.poll(() => app.page.getByRole('dialog').boundingBox()).toMatchObject({ width: 700, height: 500 });
  await app.press('Next');
  await app.see('3 of 6');
  await app.page.keyboard.press('Escape');
  await app.page.getByRole('dialog').waitFor({ state: 'detached' });
});

road('a help page that cannot be reached opens no tab, and the app says why', async ({ app }) => {
  const context = app.page.context();
  await app.press('Demo');
  await app.press('Done');
  await app.see('Process Plant');
  await app.press('Open the backstage');
  await app.text('Community').last().click();
  const visit = app.text('Open the community page');
  await visit.waitFor();

  await context.setOffline(true);
  await visit.click();
  await app.see('No connection');
  await app.press('OK');
  expect(context.pages()).toHaveLength(1);
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('ERR_INTERNET_DISCONNECTED')]);

  await context.setOffline(false);
  const opening = context.waitForEvent('page');
  await visit.click();
  await (await opening).waitForURL(/community\.html$/);
});
