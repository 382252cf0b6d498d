import { enterDemo } from '../demo';
import { restingPicture } from '../restingPicture';
import { expect, road } from '../road';

road(
  'the user measures a distance and a location, saves a cut view and finds it again after a reload',
  async ({ app }) => {
    const { page } = app;
    const openPlant = async (view: RegExp) => {
      await app.press(/^Process Plant/, 'listitem');
      await app.press(view, 'listitem');
      return restingPicture(app);
    };
    await enterDemo(app);
    const entirePlant = await openPlant(/Entire Plant/);

    await app.press('Measure');
    await app.press(/^(Distance|Measure distances)$/);
    await app.see('Pick the start point');
    await page.mouse.click(520, 440);
    await page.mouse.click(640, 440);
    await app.see('Segment 1');
    expect(await page.locator('.viewport svg text').textContent()).toMatch(/^\d+\.\d{3} m$/);
    await app.picture('measuring');
    await app.press('Measure');
    await app.press(/^(Location|Measure locations)$/);
    await app.see('Pick a point');
    await page.mouse.click(640, 440);
    await app.see('Location 1');

    await app.press('Sections', 'tab');
    await app.press('Create a section');
    await app.press('Box Section');
    await page.getByRole('meter', { name: 'Elevation' }).waitFor();
    await app.press('Back to the previous screen');
    await page.getByRole('button', { name: 'Active section' }).waitFor();

    await app.drag({ x: 400, y: 300 }, 200, 40);
    await app.press('Open the drawer');
    await app.press('Save the current view');
    await page.getByRole('textbox', { name: 'Name' }).fill('A Turn');
    await page.keyboard.press('Enter');
    await page.getByRole('listitem', { name: 'A Turn' }).waitFor();
    await app.picture('saved-views');

    await page.reload();
    await app.press('Demo');
    expect(await openPlant(/A Turn/)).not.toEqual(entirePlant);
    await app.see('A Turn');
    expect(await page.getByRole('button', { name: 'Active section' }).isVisible()).toBe(true);
  },
);
