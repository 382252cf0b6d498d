import { enterDemo, openEntirePlant } from '../demo';
import { restingPicture } from '../restingPicture';
import { expect, road } from '../road';

const TOOL = 'Start or end a comparison with another version';

road('the user compares two versions and sees what only the other one has', async ({ app }) => {
  await enterDemo(app);
  await openEntirePlant(app);
  const plain = await restingPicture(app);

  await app.press(TOOL);
  await app.press(/^Process Plant, Revision B/);
  await app.see('kelvra Comparison');
  let compared = await restingPicture(app, plain);
  await app.picture('comparison');
  // The added exchanger is not in the open model.
  await app.page.mouse.click(332, 490);
  await app.see('Only in');
  await app.press('Clear the selection');
  compared = await restingPicture(app);
  await app.press('Added', 'checkbox');
  await restingPicture(app, compared);

  await app.press(TOOL);
  await expect.poll(async () => (await restingPicture(app)).equals(plain)).toBe(true);
});
