import { expect, frameOf, sceneTest } from '../road';

const TOP_RIGHT_OCTANT = { x: 678, y: 322 };
const BESIDE_THE_HUB = { x: 600, y: 700 };

sceneTest(
  'stage',
  'the hub pops a zone up for the mouse and for keys, and a press outside dismisses it',
  async (app) => {
    const { mouse, keyboard } = app.page;
    const left = async () => (await frameOf(app.text('Notes'))).x;
    await expect.poll(left).toBeGreaterThan(900);
    const home = await left();

    const byMouse = () => mouse.click(TOP_RIGHT_OCTANT.x, TOP_RIGHT_OCTANT.y);
    const byKeys = async () => {
      for (const key of ['Tab', 'Enter']) await keyboard.press(key);
    };
    for (const choose of [byMouse, byKeys]) {
      await app.press('Hub');
      await choose();
      await expect.poll(left).toBeLessThan(home - 300);
      await mouse.click(BESIDE_THE_HUB.x, BESIDE_THE_HUB.y);
      await expect.poll(left).toBe(home);
    }

    await app.page.setViewportSize({ width: 1080, height: 820 });
    await expect.poll(left).toBe(home - 100);
  },
);
