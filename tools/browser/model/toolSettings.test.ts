import { enterDemo } from '../demo';
import { expect, frameOf, road } from '../road';

road('tool settings reach the tool, take a finger, and follow the size of the window', async ({ app }) => {
  const { page } = app;
  const control = (role: 'button' | 'checkbox' | 'combobox', name: string) =>
    page.getByRole(role, { name, exact: true });
  await enterDemo(app);
  await app.press(/Office Building/, 'listitem');
  await app.press(/^Building/, 'listitem');

  await app.press('Tool settings', 'tab');
  await app.press('Mode', 'combobox');
  // The list shows three rows at a time.
  await app.text('Remove').hover();
  await page.mouse.wheel(0, 200);
  await app.text('Add or remove').click();
  await app.text('Select whole assembly').click();
  await control('checkbox', 'Select whole assembly').and(page.locator('[aria-checked=true]')).waitFor();

  // A second click on an element deselects it only in this mode.
  for (const isSelected of [true, false]) {
    await page.mouse.click(590, 450);
    await expect.poll(() => control('button', 'Clear the selection').isEnabled()).toBe(isSelected);
  }

  const minimize = await frameOf(control('button', 'Minimize'));
  await app.swipe({ x: minimize.x - 8, y: minimize.y + 10 }, 0, 0);
  await control('combobox', 'Mode').waitFor({ state: 'hidden' });

  await page.setViewportSize({ width: 390, height: 844 });
  await app.text('Messages').waitFor({ state: 'hidden' });
  const lastField = await frameOf(control('button', 'Select a display style'));
  expect(lastField.x + lastField.width).toBeLessThan(390);
  await app.press('Tool settings', 'tab');
  await app.see('Add or remove');
  expect((await frameOf(control('combobox', 'Mode'))).y).toBeGreaterThan(844 / 2);
  await app.picture('tool-settings');
});
