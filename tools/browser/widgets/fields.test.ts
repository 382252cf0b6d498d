import { expect, frameOf, OTHER_MACHINE, sceneTest } from '../road';

sceneTest('fields', 'fields follow what is typed, selected and deleted, and a long text opens whole', async (app) => {
  const { keyboard } = app.page;
  await app.press('Name', 'textbox');
  await keyboard.type('Pump');
  await keyboard.press('Enter');

  await keyboard.press('Tab');
  await keyboard.type('secret');
  for (const key of ['ArrowLeft', 'Backspace', 'Shift+ArrowLeft']) await keyboard.press(key);
  await keyboard.type('XY');

  await app.press('Note', 'textbox');
  await keyboard.type('one\ntwo');
  await app.press('Count', 'textbox');
  await keyboard.type('-');
  await keyboard.press('Tab');
  await app.press('Report');
  await app.see(JSON.stringify(['Pump', 'secXYt', 'one\ntwo', '0']));
  expect(await app.page.getByLabel('Code').inputValue()).toBe('●●●●●●');

  const hint = await frameOf(app.text(/^Whoever finds/));
  await app.page.mouse.click(252, hint.y + hint.height / 2);
  await app.see(/before anything else$/);
  await app.picture('fields');
});

sceneTest('fields', "a screen reader's click, the mouse and the keyboard each toggle a control once", async (app) => {
  const { page } = app;
  for (const [role, name] of [
    ['checkbox', 'Reviewed'],
    ['switch', 'Isolated'],
  ] as const) {
    const control = page.getByRole(role, { name });
    await control.evaluate((element: HTMLElement) => element.click());
    await expect.poll(() => control.isChecked()).toBe(true);
    await control.click();
    await expect.poll(() => control.isChecked()).toBe(false);
  }

  await app.press('Count', 'textbox');
  for (const key of ['Tab', 'Tab', 'Space']) await page.keyboard.press(key);
  await expect.poll(() => page.getByRole('checkbox').isChecked()).toBe(true);
  expect(await page.locator(':focus').getAttribute('aria-label')).toBe('Reviewed');
});

sceneTest('fields', 'copying works on a page that is served to another machine', async (app) => {
  const { page } = app;
  await page.goto(page.url().replace('127.0.0.1', OTHER_MACHINE));
  expect(await page.evaluate('isSecureContext')).toBe(false);
  await app.press('Copy');
  await app.press('Name', 'textbox');
  await page.keyboard.press('ControlOrMeta+V');
  await expect.poll(() => page.getByRole('textbox', { name: 'Name' }).inputValue()).toBe('P-101');
});

sceneTest('fields', 'keys that follow the return key at once go where it leads, also on a busy page', async (app) => {
  const { keyboard } = app.page;
  await app.press('Count', 'textbox');
  await Promise.all(['1', '2', 'Enter', ...'secret'].map((key) => keyboard.press(key)));
  await app.press('Report');
  await app.see(JSON.stringify(['', 'secret', '', '12']));
});
