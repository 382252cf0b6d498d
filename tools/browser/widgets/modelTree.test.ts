import { viewOf } from '../restingPicture';
import { expect, sceneTest } from '../road';

sceneTest('modelTree', 'a tree and the viewport share one selection, and a check box hides elements', async (app) => {
  const selectedRows = () => app.page.getByRole('treeitem', { selected: true }).allInnerTexts();
  const changesPicture = async (act: () => Promise<void>) => {
    const before = await viewOf(app).screenshot();
    await act();
    await expect.poll(async () => (await viewOf(app).screenshot()).equals(before)).toBe(false);
  };
  await app.text('Cube').click();
  await app.page.keyboard.press('ArrowRight');
  await app.see('Red');

  // The green cube stands in the middle of the view.
  await viewOf(app).click();
  await expect.poll(selectedRows).toEqual(['Green']);
  await changesPicture(() => app.text('Red').click());
  await app.picture('model-tree');

  await changesPicture(() => app.press('Green', 'checkbox'));
  await viewOf(app).click();
  await expect.poll(selectedRows).toEqual([]);
});
