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

    await drag(page, { x: 390 - 150 + 400 - 20, y: 260 + 120 + 300 - 20 }, 100, 50);
    await page.mouse.up();
    await expect.poll(async () => (await boxOf(page, 'The valve')).width).toBe(text.width + 100);
    await app.picture('dialog-resized');

    await leave();
    await expect.poll(views).toBe(before);
  }
});

road('a splitter divides the room as the user drags it', async ({ app }) => {
  const { page } = app;
  await script(
    page,
    `
    const root = vantrel.pyxclientfx.s_context.GetDefaultViewContext().GetContainerView();
    const pane = (text, color) => {
      const view = new ui.TextView();
      view.SetText(text);
      view.SetBackgroundColor(color);
      return view;
    };
    const { Vertical, Horizontal } = ui.SplitterOrientation;
    const right = new ui.SplitContainer(pane('Above', 0xffe8c9ff), pane('Below', 0xd5f0d9ff), Horizontal, 0.5, true);
    const split = new ui.SplitContainer(pane('Left', 0xcfe5f7ff), right, Vertical, 0.5, true);
    for (const container of [split, right]) container.GetSplitter().SetDrawMiddleLine(1, 0x000000ff, 16);
    split.FitInView(root);
    `,
  );
  await expect.poll(async () => (await boxOf(page, 'Left')).width).toBe(574);
  await drag(page, { x: 582, y: 300 }, -200, 0);
  await page.mouse.up();
  await drag(page, { x: 700, y: 402 }, 0, 100);
  await page.mouse.up();
  await expect.poll(async () => (await boxOf(page, 'Left')).width).toBe(374);
  const below = await boxOf(page, 'Below');
  expect(below.x).toBe(390);
  expect(below.y + below.height / 2).toBeCloseTo((510 + 820) / 2, 0);
  await app.picture('split');
});

road('a message box of the host is answered by its buttons and keeps all else from the app', async ({ app }) => {
  const { page } = app;
  const answers = () => page.evaluate('window.answers');
  const ask = `
    window.answers ??= [];
    ui.Dialog.Confirm('3 markups are not saved yet.', (isConfirmed) => answers.push(isConfirmed), 'Discard markups?');
  `;
  await script(page, ask);
  await app.see('Discard markups?');
  await app.picture('message-box');
  await page.mouse.click(60, 94);
  await app.press('OK');
  await expect.poll(answers).toEqual([true]);
  await script(page, ask);
  await page.keyboard.press('Escape');
  await expect.poll(answers).toEqual([true, false]);
  await expect.poll(() => page.locator('dialog').count()).toBe(0);
  await app.see('0 of 12 reviewed');
});
