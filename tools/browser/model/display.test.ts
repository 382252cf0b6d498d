import { enterDemo, openEntirePlant } from '../demo';
import { restingPicture } from '../restingPicture';
import { expect, road } from '../road';

road(
  'the user isolates an element, undoes that in the legend, recolours the element and hides a model',
  async ({ app }) => {
    const middle = { x: 590, y: 410 };
    await enterDemo(app);
    await openEntirePlant(app);
    const whole = await restingPicture(app);

    await app.page.mouse.click(middle.x, middle.y);
    const selected = await restingPicture(app, whole);
    await app.press('Hide, isolate and recolour');
    await app.press('Emphasize');
    const isolated = await restingPicture(app, selected);
    await app.picture('display-isolated');

    await app.press('Hidden, isolated and recoloured items');
    await app.press(/^Undo/);
    await app.page.keyboard.press('Escape');
    const restored = await restingPicture(app, isolated);
    expect(restored.equals(whole)).toBe(true);

    await app.page.mouse.click(middle.x, middle.y);
    // Selecting an element renews the tools, which closes their menus.
    await restingPicture(app, restored);
    await app.press('Hide, isolate and recolour');
    await app.press('Recolour');
    await app.press('Colour', 'switch');
    await app.press('Green');
    // The tool applies the colour on the next click, and ends.
    await app.page.mouse.click(middle.x, middle.y);
    await app.see('Select an element');
    await restingPicture(app, restored);
    await app.press('Hidden, isolated and recoloured items');
    await app.see('50%');
    await app.page.keyboard.press('Escape');

    await app.press('Categories and models', 'tab');
    await app.see('Cable Trays');
    const withList = await restingPicture(app);
    await app.text('Models').click();
    await app.press('Structural', 'checkbox');
    await restingPicture(app, withList);
    await app.picture('display-models');
  },
);
