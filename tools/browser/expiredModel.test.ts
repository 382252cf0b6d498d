import { enterDemo } from './demo';
import { expect, road } from './road';

road('a model shows when its licence ends, and afterwards it is covered and refused', async ({ app }) => {
  await enterDemo(app);
  await app.text('Project Share').click();
  await app.see(/^Expires /);
  await app.see(/^Expired /);
  await app.press(/Preliminary Copy/, 'listitem');
  await app.see(/^The model "Office Building, Preliminary Copy" expired on /);
  // The refusal is logged.
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('onOpenProjectError')]);
  await app.press('OK');
  await app.press(/Tender Copy/, 'listitem');
  await app.see('Entrance');
});
