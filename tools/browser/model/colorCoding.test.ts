import { enterDemo, openEntirePlant } from '../demo';
import { restingPicture } from '../restingPicture';
import { expect, road } from '../road';

road('the user colours the model by a property and switches a rule off', async ({ app }) => {
  await enterDemo(app);
  await openEntirePlant(app);
  await restingPicture(app);
  await app.press('Colour coding', 'tab');
  await app.see('Construction Status');
  const plain = await restingPicture(app);

  await app.press('Create a visualization');
  await app.page.getByRole('dialog').getByRole('textbox').last().click();
  await app.page.keyboard.type('material');
  await app.text('Area').waitFor({ state: 'hidden' });
  await app.press('Create Visualization');
  const coloured = await restingPicture(app, plain);

  await app.press('Colour legend');
  await app.press(/^Concrete C30\/37 \(\d+\)$/, 'checkbox');
  await app.picture('colour-coding');
  await app.page.keyboard.press('Escape');
  await restingPicture(app, coloured);
  await app.press(/^Material/);
  await expect.poll(async () => (await restingPicture(app)).equals(plain)).toBe(true);
});
