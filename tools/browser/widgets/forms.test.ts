import { expect, frameOf, middleOf, sceneTest } from '../road';

sceneTest('forms', 'a user fills in a form by mouse and keyboard, and the host has the values', async (app) => {
  const { page } = app;
  const field = (name: string) => page.getByLabel(name, { exact: true }).first();
  const stored = async () => JSON.parse((await page.locator('body').getAttribute('data-form')) ?? '{}');

  await field('Discipline').click();
  await app.text('Piping').click();
  await field('System').click();
  await app.text('Fire water').click();

  await field('Area').click();
  await page.keyboard.type('Tank farm');
  await page.keyboard.press('Enter');
  await field('Level').and(page.locator(':focus')).waitFor();
  await page.keyboard.type('2');

  // A script enables the resolution once the issue is closed.
  await field('Closed').click();
  await field('Resolution').click();
  await page.keyboard.type('Gasket replaced');

  await expect.poll(stored).toMatchObject({
    Subject: 'Pump P-101',
    System: 'Fire water',
    Place: { Area: 'Tank farm', Level: 2 },
    Closed: true,
    Resolution: 'Gasket replaced',
  });
  await app.picture('form');
});

sceneTest('forms', 'a finger on a field of several lines scrolls a long text, and otherwise the form', async (app) => {
  const { page } = app;
  await page.setViewportSize({ width: 1180, height: 400 });
  const field = page.getByRole('textbox', { name: 'Description' });
  const swipeOver = async (text: string) => {
    await field.fill(text);
    await field.evaluate((element: HTMLTextAreaElement) => {
      element.scrollTop = 0;
      element.blur();
    });
    const { y } = await frameOf(field);
    await app.swipe(await middleOf(field), 0, -60);
    await expect
      .poll(async () => (await frameOf(field)).y - y + (await field.evaluate((f) => -f.scrollTop)))
      .toBeLessThan(-20);
    return {
      hasFormMoved: (await frameOf(field)).y !== y,
      hasFocus: (await page.locator('textarea:focus').count()) > 0,
    };
  };
  expect(await swipeOver('line\n'.repeat(20))).toEqual({ hasFormMoved: false, hasFocus: false });
  expect(await swipeOver('one line')).toEqual({ hasFormMoved: true, hasFocus: false });
});
