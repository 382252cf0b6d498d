import type { App } from './road';

/** Enters the demo for the first time, and closes the quick-start guide that pops up. */
export async function enterDemo(app: App): Promise<void> {
  await app.press('Demo');
  await app.press('Done');
  await app.see('Process Plant');
}

/** Opens the view of the whole sample plant from the list of models. */
export async function openEntirePlant(app: App): Promise<void> {
  await app.press(/^Process Plant(?!,)/, 'listitem');
  await app.press(/^Entire Plant/, 'listitem');
}
