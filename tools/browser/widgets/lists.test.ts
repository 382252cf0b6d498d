import { type App, expect, frameOf, middleOf, sceneTest } from '../road';

/** The numbers of the visible items with this noun, in the order in which a screen reader meets them. */
async function shownNumbers(app: App, noun: string): Promise<number[]> {
  const texts = await app.text(new RegExp(`^${noun} `)).allTextContents();
  return texts.map((text) => Number(text.split(' ')[1]));
}

const firstShown = async (app: App, noun: string) => Math.min(...(await shownNumbers(app, noun)));

/** Lists reuse the views of rows that were scrolled away. */
async function expectReadingOrder(app: App, noun: string): Promise<void> {
  const isOrdered = (numbers: number[]) => numbers.every((number, index) => index === 0 || number > numbers[index - 1]);
  await expect.poll(async () => isOrdered(await shownNumbers(app, noun))).toBe(true);
}

sceneTest('lists', 'lists select and expand, and scroll by wheel, keys, thumb and fling', async (app) => {
  const { page } = app;
  await app.press('Valve 2', 'option');
  await app.see('Valve 2 selected');
  await app.press('+ Area 3');
  await app.see('Pump 3');

  await page.mouse.move(100, 300);
  await page.mouse.wheel(0, 85);
  await expect.poll(() => firstShown(app, 'Valve')).toBe(3);
  await expectReadingOrder(app, 'Valve');
  await page.keyboard.press('End');
  await app.see(/^Valve 1000000/);
  await page.keyboard.press('Home');
  await expect.poll(() => firstShown(app, 'Valve')).toBe(1);

  const list = await frameOf(page.getByRole('listbox').first());
  const thumbTravel = list.height - 24;
  await app.drag({ x: list.x + list.width - 4, y: list.y + 10 }, 0, thumbTravel / 2);
  await expect.poll(() => firstShown(app, 'Valve')).toBeCloseTo(500_000, -2);

  // The finger itself moves the grid by four rows of three photos.
  await app.swipe({ x: 450, y: 500 }, 0, -320);
  await expect.poll(() => firstShown(app, 'Photo')).toBeGreaterThan(24);
  await expectReadingOrder(app, 'Photo');
  await app.picture('lists');
});

sceneTest('pickers', 'lists and menus open, choose by pointer and by keys, and leave nothing behind', async (app) => {
  const { page } = app;
  await app.press('Choose a unit', 'combobox');
  await app.press('Unit 2', 'option');
  await expect.poll(() => app.text(/^Unit/).allTextContents()).toEqual(['Unit 2']);

  const countViews = () => page.locator('.view').count();
  const before = await countViews();
  for (const leave of [() => page.mouse.click(800, 600), () => page.keyboard.press('Escape'), () => page.goBack()]) {
    await app.press('Other areas');
    await app.see('South');
    await leave();
    await expect.poll(countViews).toBe(before);
  }
  await app.press('Other areas');
  await app.see('South');
  await app.picture('menu');
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter']) await page.keyboard.press(key, { delay: 30 });
  await app.see('Picked 2');

  const picker = await frameOf(app.text('Stage 1'));
  const stages = () => app.text(/^Stage \d/).allTextContents();
  const pickThird = async () => {
    const { x, y } = await middleOf(app.text('Stage 3'));
    await page.mouse.click(x, y);
  };
  for (const leave of [() => page.keyboard.press('Escape'), pickThird]) {
    await expect.poll(stages).toEqual(['Stage 1']);
    await page.mouse.click(picker.x + 20, picker.y + 10);
    await app.see('Stage 3');
    await leave();
  }
  await expect.poll(stages).toEqual(['Stage 3']);
});
