import { enterDemo } from '../demo';
import { expect, middleOf, road } from '../road';

road('the virtual mouse selects what it marks, and moves to a typed value', async ({ app }) => {
  const button = (name: string) => app.page.getByRole('button', { name, exact: true });
  await enterDemo(app);
  await app.press(/Office Building/, 'listitem');
  await app.press(/^Building/, 'listitem');
  await app.press('Show or hide the virtual mouse');

  const handle = button('Drag to move the point');
  await app.swipe(await middleOf(handle), -40, 30);
  await app.press('Accept the point');
  await expect.poll(() => button('Clear the selection').getAttribute('aria-disabled')).toBeNull();

  const accepted = await middleOf(handle);
  await app.press('Enter exact values');
  await app.press('X value 0.000');
  for (const key of ['2', '*', '3', 'Enter']) await app.press(key);
  await app.see('6.000');
  expect((await middleOf(handle)).x).toBeGreaterThan(accepted.x + 20);
  await app.picture('virtual-mouse');

  // Escape closes the keypad first, and then the panel.
  await app.press('X value 6.000');
  await button('Enter').waitFor();
  await app.page.keyboard.press('Escape');
  await button('Lock X').waitFor();
  await app.page.keyboard.press('Escape');
  await button('Lock X').waitFor({ state: 'hidden' });

  await app.press('Show or hide the virtual mouse');
  await handle.waitFor({ state: 'hidden' });
});
