import { enterDemo, openEntirePlant } from '../demo';
import { restingPicture } from '../restingPicture';
import { road } from '../road';

road('the user searches by text, and a hit shows its element', { timeout: 120_000 }, async ({ app }) => {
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
  await app.picture('search-editor');
  await app.press('Search');

  await app.see(/^6 elements found/);
  const whole = await restingPicture(app);
  await app.press(/Pump P-101B/, 'listitem');
  await restingPicture(app, whole);
  await app.picture('search-results');
});
