import { expect, frameOf, middleOf, sceneTest } from '../road';

sceneTest('dialogs', 'a dialog follows its title and its grip, and closes in every usual way', async (app) => {
  const { page } = app;
  const dialog = page.getByRole('dialog', { name: 'Review notes' });
  await app.press('Notes');
  const { x, y, width, height } = await frameOf(dialog);
  await expect.poll(() => page.getByRole('button', { name: 'Discard' }).count()).toBe(0);

  await app.drag({ x: x + 40, y: y + 15 }, -150, 120);
  await expect.poll(() => frameOf(dialog)).toMatchObject({ x: x - 150, y: y + 120 });
  await app.drag({ x: x - 150 + width - 20, y: y + 120 + height - 20 }, 100, 50);
  await expect.poll(() => frameOf(dialog)).toMatchObject({ width: width + 100, height: height + 50 });
  await app.picture('dialog');

  const exits = [
    () => app.press('Close'),
    () => page.mouse.click(20, 20),
    () => page.keyboard.press('Escape'),
    () => page.goBack(),
  ];
  for (const exit of exits) {
    await exit();
    await dialog.waitFor({ state: 'detached' });
    await app.press('Notes');
    await dialog.waitFor();
  }
});

sceneTest('dialogs', 'a message box takes one answer and keeps all input from the views beneath', async (app) => {
  const { page } = app;
  const notes = await middleOf(page.getByRole('button', { name: 'Notes' }));
  const answers = [
    [() => page.keyboard.press('Escape'), false],
    [() => app.press('OK'), true],
    [() => page.goBack(), false],
  ] as const;
  for (const [answer, isConfirmed] of answers) {
    await app.press('Discard');
    const box = page.getByRole('dialog', { name: 'Discard markups?' });
    // After a tap, the browser sends the click to what has appeared under the finger.
    await box.getByRole('button').last().dispatchEvent('click', { detail: 1 });
    await page.mouse.click(notes.x, notes.y);
    await answer();
    await app.see(`Confirmed: ${isConfirmed}`);
    await expect.poll(() => page.getByRole('dialog').count()).toBe(0);
  }
});

sceneTest('dialogs', 'a message box without a cancel button stays however often Escape is pressed', async (app) => {
  await app.press('Choose');
  await app.page.getByRole('dialog').waitFor();
  for (let i = 0; i < 3; i++) await app.page.keyboard.press('Escape');
  await app.press('Mine');
  await app.see('Picked: Mine');
});

sceneTest('splitters', 'a splitter shows its cursor and divides the room as the user drags it', async (app) => {
  const { page } = app;
  const { width } = await frameOf(app.text('Left'));
  const below = await middleOf(app.text('Below'));
  const divider = { x: width + 8, y: 300 };
  await page.mouse.move(divider.x, divider.y);
  const cursor = () => page.evaluate(({ x, y }) => getComputedStyle(document.elementFromPoint(x, y)!).cursor, divider);
  await expect.poll(cursor).toBe('ew-resize');

  await app.drag(divider, -200, 0);
  await app.drag({ x: 700, y: 402 }, 0, 100);
  await expect.poll(async () => (await frameOf(app.text('Left'))).width).toBe(width - 200);
  await expect.poll(() => middleOf(app.text('Below'))).toEqual({ x: below.x - 100, y: below.y + 50 });
});
