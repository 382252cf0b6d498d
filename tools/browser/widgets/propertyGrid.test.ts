import { expect, middleOf, sceneTest } from '../road';

sceneTest('propertyGrid', 'every editor of a property grid commits, by keyboard, mouse or finger', async (app) => {
  const { page } = app;
  const { keyboard } = page;
  const row = (label: string) => page.getByRole('listitem', { name: new RegExp(`^${label}:`) });
  const pressKeys = async (...keys: string[]) => {
    for (const key of keys) await keyboard.press(key);
  };
  await app.press('Valve');
  await app.see('0.15 m');
  await app.press('Edit');

  await app.press('Bolts:', 'textbox');
  await keyboard.type('x0');
  await keyboard.press('Tab');
  await app.see('Bolts = 80');
  await pressKeys('Tab', 'Enter');
  await app.press('Open', 'option');
  await app.see('State = 2');
  await row('Inspected').getByRole('button').press('Delete');
  await app.see('Inspected = null');
  await pressKeys('Tab', 'Space');
  await app.see('Insulated = true');

  await app.press('Valve');
  await app.press('Appearance');
  await row('Colour').getByRole('button').click();
  await app.drag(await middleOf(page.getByRole('slider', { name: 'R', exact: true })), 100, 0);
  await app.see('RGB: 255, 102, 153');
  await app.picture('colourPicker');
  await app.press('OK');
  await app.see('#FF6699FF');

  await app.press('Weight:', 'combobox');
  await app.press('3', 'option');
  await app.see('Weight = 3');
  await app.press('Style:', 'combobox');
  await page.getByPlaceholder('Search Line Styles').fill('style17');
  await app.press('{ LineStyle17 }', 'option');
  await app.see('Style = 1017');

  await app.swipe(await middleOf(row('Opacity').getByRole('slider')), 250, 0);
  await app.see('Opacity = 90');
  await row('Level').getByRole('button').click();
  await app.swipe(await middleOf(page.getByRole('dialog').getByRole('slider')), 0, -200);
  await app.see('Level = 10');
  await app.picture('propertyGrid');
  await app.press('30');
  await app.see('Level = 30');
});

sceneTest(
  'propertyGrid',
  'an input method composes a number, which the editor judges when it is complete',
  async (app) => {
    const { page } = app;
    await app.press('Valve');
    await app.press('Edit');
    await app.press('Bolts:', 'textbox');
    await page.keyboard.press('ControlOrMeta+A');
    const inputMethod = await page.context().newCDPSession(page);
    for (const text of ['１', '１２']) {
      const end = text.length;
      await inputMethod.send('Input.imeSetComposition', { text, selectionStart: end, selectionEnd: end });
      expect(await page.getByRole('textbox', { name: 'Bolts:' }).inputValue()).toBe(text);
    }
    await inputMethod.send('Input.insertText', { text: '12' });
    await page.keyboard.press('Tab');
    await app.see('Bolts = 12');
  },
);
