/*
 * Runs the app in a window of 390 by 844 and checks what closing the topmost layer does to the
 * sections panel. Both tests share one host, and the second widens the window for good, so the
 * order of the tests matters.
 */
import { expect, test } from 'vitest';
import { appUser } from './appUser';
import { showModel } from './showModel';
import { runApp } from './startApp';

const host = await runApp({ width: 390, height: 844 });
const { press, controls } = appUser(host);
const showsSections = () => controls().some(({ name }) => name === 'Create a section');
await press('Demo', 'Done');
await showModel(host);

async function closeTopmost(): Promise<boolean> {
  const wasOpen = host.keyboard.closeTopmost();
  await host.settle(1000);
  return wasOpen;
}

test('Escape and Back close what lies over a popped-up panel, then the panel, then nothing', async () => {
  await press('Sections', 'Create a section');
  await closeTopmost();
  expect(showsSections()).toBe(true);
  await closeTopmost();
  expect(showsSections()).toBe(false);
  // The form and the panel are gone by now, so a third call must report that nothing was open.
  expect(await closeTopmost()).toBe(false);
});

test('Escape and Back leave a panel open that has a zone of its own', async () => {
  host.resize(1280, 800);
  await host.settle(1000);
  await press('Sections');
  expect(await closeTopmost()).toBe(false);
  expect(showsSections()).toBe(true);
});
