import type { Page } from 'playwright-core';
import { expect, road } from './road';

/** A list, a grid, an expandable list and a picker side by side, filled with what a plant holds. */
const SHOW_LISTS = `{
  const { ui } = vantrel.pyxclientfx;
  const root = vantrel.pyxclientfx.s_context.GetDefaultViewContext().GetContainerView();
  root.RemoveAllViews();
  const selected = 0xcfe5f7ff;
  const white = 0xffffffff;
  const show = (prefix) => (view, position, section, isSelected) => {
    view.SetText(prefix + ' ' + (position + 1));
    view.SetBackgroundColor(isSelected ? selected : white);
  };
  const place = (view, left, width) => {
    view.AlignLeftToLeft(root, left);
    view.AlignTopToTop(root, 20);
    view.SetWidth(width);
    view.SetBorderWidth(1);
    view.SetBorderColor(0x808080ff);
    root.AddView(view);
  };
  const createText = () => {
    const text = new ui.TextView();
    text.SetTextPadding(8, 0, 8, 0);
    return text;
  };

  const valves = new ui.ListView();
  Object.assign(valves, { CreateItemView: createText, ConfigureItemView: show('Valve'), SelectionLimit: null });
  valves.SelectItemsOnViewPressGesture = valves.ToggleItemSelectionOnViewPressGesture = true;
  valves.DeselectPreviousSelectionOnViewPressGesture = false;
  valves.IsArrowKeySelectionNavigationEnabled = true;
  valves.SetRowHeight(40);
  valves.SetItemCount(1000000);
  valves.SetHeight(600);
  valves.SetFocusable(true);
  place(valves, 20, 250);
  valves.SetFocus();

  const photos = new ui.GridView();
  Object.assign(photos, { CreateItemView: createText, ConfigureItemView: show('Photo') });
  photos.SelectItemsOnViewPressGesture = true;
  photos.SetRowHeight(80);
  photos.SetColumnWidth(100);
  photos.SetMinimumHorizontalSpacing(10);
  photos.SetVerticalSpacing(10);
  photos.SetItemCount(500);
  photos.SetHeight(600);
  place(photos, 290, 362);

  const areas = new ui.ExpandableListView();
  Object.assign(areas, { CreateItemView: createText, ConfigureItemView: show('Pump'), CreateSectionHeaderView: createText });
  areas.ConfigureSectionHeaderView = (view) => view.SetBackgroundColor(0xe0e0e0ff);
  areas.OnSectionExpanded = (view, section) => view.SetText('- Area ' + (section + 1));
  areas.OnSectionCollapsed = (view, section) => view.SetText('+ Area ' + (section + 1));
  areas.SetRowHeight(40);
  areas.SetSectionHeaderHeight(30);
  areas.SetSectionCount(50, true);
  for (let section = 0; section < 50; section++) areas.SetItemCount(section + 1, section, true);
  areas.Update();
  areas.SetHeight(600);
  place(areas, 672, 250);

  const state = new ui.PickerControl();
  state.CreateItemView = createText;
  state.ConfigureItemView = (view, position) => view.SetText(['Open', 'In work', 'Closed'][position]);
  state.SetRowHeight(36);
  state.SetItemCount(3);
  state.SetHeight(38);
  place(state, 942, 200);
}`;

const topOf = async (page: Page, text: string) => (await page.getByText(text, { exact: true }).boundingBox())!.y;

/** Moves a finger up over the page. */
async function swipeUp(page: Page, x: number, y: number, distance: number): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', to?: number) =>
    browser.send('Input.dispatchTouchEvent', { type, touchPoints: to === undefined ? [] : [{ x, y: to }] });
  await touch('touchStart', y);
  for (let step = 1; step <= 10; step++) await touch('touchMove', y - (distance * step) / 10);
  await touch('touchEnd');
}

road('lists and grids scroll by wheel, finger and keys, and select', async ({ app }) => {
  const { page } = app;
  await app.see('0 of 12 reviewed');
  await page.evaluate(SHOW_LISTS);
  await app.see('Valve 15');
  await app.picture('lists');

  await app.press('Valve 2');
  await app.press('Valve 4');
  await app.press('Photo 5');
  await page.mouse.move(100, 300);
  await page.mouse.wheel(0, 50);
  await expect.poll(() => topOf(page, 'Valve 2')).toBeLessThan(30);
  await app.picture('lists-selected');

  await page.keyboard.press('End');
  await app.see('Valve 1000000');
  await page.keyboard.press('PageUp');
  await app.see('Valve 999985');
  await page.keyboard.press('Home');
  await app.see('Valve 1');

  const photo = await topOf(page, 'Photo 13');
  await swipeUp(page, 450, 500, 300);
  await expect.poll(() => topOf(page, 'Photo 13')).toBeLessThan(photo - 200);

  await app.press('+ Area 3');
  await app.see('- Area 3');
  await app.see('Pump 3');
  await app.picture('lists-scrolled');

  await app.press('Open');
  await app.picture('picker');
  await app.press('Closed');
  await expect.poll(() => page.getByText('In work').count()).toBe(0);
  await app.see('Closed');
});
