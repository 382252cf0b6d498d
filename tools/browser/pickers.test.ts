import { expect, road } from './road';

/** A drop-down of twelve units beside a split button with a menu, over all else. */
const SHOW_PICKERS = `{
  const { ui } = vantrel.pyxclientfx;
  const screen = new ui.ContainerView();
  screen.SetBackgroundColor(ui.ColorScheme.Current.BackgroundColor);
  screen.FitInView(UiContext.GetContext().GetDefaultViewContext().GetContainerView());

  const units = new ui.DropDownControl();
  units.OnCreateOptionView = () => new ui.TextView();
  units.OnConfigureOptionView = (text, index) => text.SetText('Unit ' + (index + 1));
  units.SetOptionCount(12);
  units.SetPlaceholderText('Choose a unit');
  units.SetLeftPosition(100);
  units.SetTopPosition(100);
  units.SetWidth(240);
  screen.AddView(units);

  const area = new ui.SplitButton();
  area.GetPrimaryButton().SetLabel('Area 1');
  area.SetMenuItems([{ Title: 'North' }, { Separator: true }, { Title: 'South' }]);
  area.OnMenuChoicePicked((index) => area.GetPrimaryButton().SetLabel('Picked ' + index));
  area.SetLeftPosition(400);
  area.SetTopPosition(100);
  area.SetDimensions(160, 44);
  screen.AddView(area);
}`;

road('lists and menus open where they belong, by pointer and by keys, and leave nothing behind', async ({ app }) => {
  const { page } = app;
  await page.waitForFunction('globalThis.vantrel?.pyxclientfx.s_context');
  await page.evaluate(SHOW_PICKERS);
  await app.see('Choose a unit');

  await page.mouse.click(200, 122);
  await app.see('Unit 2');
  await app.picture('drop-down');
  await page.mouse.click(200, 122 + 2 * 44);
  await expect.poll(() => page.getByText('Unit').filter({ visible: true }).allTextContents()).toEqual(['Unit 2']);

  const views = await page.locator('.view').count();
  for (const leave of [() => page.mouse.click(800, 600), () => page.keyboard.press('Escape')]) {
    await page.mouse.click(540, 122);
    await app.see('South');
    await app.picture('menu');
    await leave();
    await expect.poll(() => page.locator('.view').count()).toBe(views);
  }

  await page.mouse.click(540, 122);
  await app.see('South');
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter']) await page.keyboard.press(key, { delay: 30 });
  await app.see('Picked 2');
});
