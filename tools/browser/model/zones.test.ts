import { enterDemo, openEntirePlant } from '../demo';
import { restingPicture } from '../restingPicture';
import { type App, expect, frameOf, middleOf, road } from '../road';

const MIDDLE = { x: 590, y: 410 };

async function openModel(app: App): Promise<void> {
  await enterDemo(app);
  await openEntirePlant(app);
  await restingPicture(app);
}

road('a drag with the held right button, and the toolbar, bring a panel to the pointer', async ({ app }) => {
  const { mouse, keyboard } = app.page;
  await openModel(app);
  const tree = app.page.getByRole('tree').first();
  const isHere = async () => {
    const { x, width } = await frameOf(tree);
    return x < MIDDLE.x && MIDDLE.x < x + width;
  };

  await mouse.move(MIDDLE.x, MIDDLE.y);
  await mouse.down({ button: 'right' });
  await app.page.waitForTimeout(700);
  await mouse.move(MIDDLE.x + 60, MIDDLE.y - 60, { steps: 6 });
  await app.picture('hub');
  await mouse.up({ button: 'right' });
  await expect.poll(isHere).toBe(true);
  await keyboard.press('Escape');
  await tree.waitFor({ state: 'hidden' });

  await mouse.click(MIDDLE.x, MIDDLE.y, { button: 'right' });
  await app.press('Open Hub');
  const octant = await middleOf(app.page.getByRole('button', { name: 'Model', exact: true }));
  await mouse.click(octant.x, octant.y);
  await expect.poll(isHere).toBe(true);
  await mouse.click(MIDDLE.x, 700);
  await tree.waitFor({ state: 'hidden' });
});

road('users merge the zones of the panels, and find them so after a reload', async ({ app }) => {
  await openModel(app);
  const openSettings = async () => {
    await app.press('Sections', 'tab');
    await app.press('Zone settings');
  };
  await openSettings();
  await app.press('Merge the zones');
  await app.page.getByRole('button', { name: 'Separate the zones' }).waitFor();

  await app.page.reload();
  await app.press('Demo');
  await openEntirePlant(app);
  await openSettings();
  await app.press('Separate the zones');
  await app.page.getByRole('button', { name: 'Separate the zones' }).waitFor({ state: 'hidden' });
  await app.picture('zone-settings');
});
