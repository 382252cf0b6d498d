import { enterDemo } from './demo';
import { expect, road } from './road';

road('from its next start, the app has the texts, dates and numbers of the chosen language', async ({ app }) => {
  const { page } = app;
  await enterDemo(app);
  await app.press('Open the backstage');
  await app.text('Settings').last().click();
  await app.press('Language', 'combobox');
  await app.text('German').click();

  await page.reload();
  await app.press('Demo');
  await app.see('Process Plant');
  expect(await page.getAttribute('html', 'lang')).toBe('de');
  expect(await page.getByRole('listitem', { name: /^Process Plant(?!,)/ }).getAttribute('aria-label')).toBe(
    'Process Plant 03.11.25 1,91 MB',
  );
  await app.press('Menü öffnen');
  await app.see('Einstellungen');
  await app.picture('german');
});
