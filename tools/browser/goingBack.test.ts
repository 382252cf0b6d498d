import { enterDemo } from './demo';
import { road } from './road';

road("the browser's Back returns to the previous page", async ({ app }) => {
  await enterDemo(app);
  await app.press(/Office Building/, 'listitem');
  await app.see('Entrance');
  await app.page.goBack();
  await app.see('Project Share');
});

road('a search without results says so, and Escape clears it without leaving the page', async ({ app }) => {
  await enterDemo(app);
  await app.press(/Office Building/, 'listitem');
  await app.see('Entrance');
  await app.page.getByRole('textbox', { name: 'Search' }).fill('zzz');
  await app.see('No results found');
  await app.page.keyboard.press('Escape');
  await app.see('Entrance');
});

road('Back closes a popped-up panel, and the controls keep their names on a turned phone', async ({ app }) => {
  await app.page.setViewportSize({ width: 390, height: 844 });
  await enterDemo(app);
  await app.press(/Office Building/, 'listitem');
  await app.press(/Entrance/, 'listitem');
  await app.press('Sections', 'tab');
  await app.see('No Sections');
  await app.page.goBack();
  await app.text('No Sections').waitFor({ state: 'hidden' });
  await app.page.setViewportSize({ width: 844, height: 390 });
  await app.press('More');
  await app.see('Measure');
});
