import type { Page } from 'playwright-core';
import { expect, road } from './road';

interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Runs a script as the app's own scripts run, with the widget classes at hand. */
function script(page: Page, source: string): Promise<void> {
  return page.evaluate(`{
    const { ui } = vantrel.pyxclientfx;
    const root = UiContext.GetDefaultViewContext().GetContainerView();
    ${source}
  }`);
}

/** A dialog of 400 by 300 whose content is one text. */
const SHOW_DIALOG = `
  const dialog = new ui.DialogContainerView('Review notes');
  const content = new ui.ContainerView();
  content.SetBackgroundColor(ui.ColorScheme.Current.DialogBackgroundColor);
  const text = new ui.TextView();
  text.SetText('The valve is mounted the wrong way round.');
  text.SetTextSize(14);
  text.SetIsMultiline(true);
  text.FitInView?.(content);
  text.AlignLeftToLeft(content, 12);
  text.AlignRightToRight(content, 12);
  text.AlignTopToTop(content, 12);
  text.AlignBottomToBottom(content, 12);
  content.AddView(text);
  dialog.SetDimensions(400, 300);
  dialog.SetContentView(content);
  dialog.ShowAsModalCentered();
`;

const boxOf = async (page: Page, text: string): Promise<Box> => (await page.getByText(text).boundingBox())!;

async function drag(page: Page, from: { x: number; y: number }, x: number, y: number): Promise<void> {
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  await page.mouse.move(from.x + x, from.y + y, { steps: 8 });
}

road('a dialog follows its title and its grip, and leaves at a press outside or with Escape', async ({ app }) => {
  const { page } = app;
  const views = () => page.locator('.view').count();
  const before = await views();
  for (const leave of [() => page.mouse.click(20, 780), () => page.keyboard.press('Escape')]) {
    await script(page, SHOW_DIALOG);
    await app.see('Review notes');
    await app.picture('dialog');
    const title = await boxOf(page, 'Review notes');
    const text = await boxOf(page, 'The valve');

    await drag(page, { x: title.x + 30, y: title.y + 10 }, -150, 120);
    await app.picture('dialog-moving');
    await page.mouse.up();
    await expect.poll(() => boxOf(page, 'Review notes')).toMatchObject({ x: title.x - 150, y: title.y + 120 });

    await drag(page, { x: 390 - 150 + 400 - 3, y: 260 + 120 + 300 - 3 }, 100, 50);
    await page.mouse.up();
    await expect.poll(async () => (await boxOf(page, 'The valve')).width).toBe(text.width + 100);
    await app.picture('dialog-resized');

    await leave();
    await expect.poll(views).toBe(before);
  }
});
