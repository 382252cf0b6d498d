/*
 * Checks three ways to pick a colour: the library's button grid, the mixer with its drop-down of
 * presets, and the app's scrolling swatch grid. Callbacks are replaced by `vi.fn()` on the
 * instance, so the tests can count reports as well as read colours. Positions are compared as
 * [left, top, width, height] on a host 600 high.
 */
import { expect, test, vi } from 'vitest';
import { frameOf, rootView } from '../../../../test/screen';
import { box, show, startKit } from '../../../../test/startKit';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import { ColorPickerView } from '../../../yarrowui/colors/ColorPickerView';
import { FullColorPickerView as LibraryMixer } from '../../../yarrowui/colors/FullColorPickerView';
import { ColorPicker } from './ColorPicker';
import { FullColorPickerView } from './FullColorPickerView';

const host = startKit({ height: 600 });

test('the button grid selects by value, and reports only a new choice', () => {
  const grid = show(new ColorPickerView([0x112233, 0xff0000, { red: 1, green: 2, blue: 3, alpha: 128 }], false));
  grid.OnColorPicked = vi.fn();
  // The first colour is selected from the start. By default it is returned with its alpha,
  // 0x112233ff, and with `false` without it.
  expect([grid.GetSelectedColor(), grid.GetSelectedColor(false)]).toEqual([0x112233ff, 0x112233]);
  // The grid has two columns of 48 with gaps of 8, so the third button starts the second row at 8
  // + 48 + 8 = 64.
  expect(frameOf(grid.m_colorButtons[2])).toEqual([8, 64, 48, 48]);

  // The third colour has the same channels but an alpha of 128, so it is no match: nothing is
  // selected and the box disappears.
  grid.SetSelectedColor({ red: 1, green: 2, blue: 3 });
  expect([grid.GetSelectedColor(), grid.m_selectionBox.IsVisible()]).toEqual([undefined, false]);

  host.input.tap(grid.m_colorButtons[1]);
  host.input.tap(grid.m_colorButtons[1]);
  expect(grid.OnColorPicked).toHaveBeenCalledExactlyOnceWith({ red: 255, green: 0, blue: 0, alpha: 255 });
  // The box stands out by 4 on each side of the button at [64, 8, 48, 48].
  expect(frameOf(grid.m_selectionBox)).toEqual([60, 4, 56, 56]);
});

test.for([LibraryMixer, FullColorPickerView])('%o reports a preset once and leaves nothing behind', async (Mixer) => {
  const mixer = show(new Mixer(), 400, 150);
  const dropDown = mixer.colorPreviewContainer;
  mixer.UpdateColorOnDragCompleted = vi.fn();
  await host.settle();
  host.input.tap(dropDown);
  host.input.tap(dropDown.colorPickerView.m_colorButtons[7]);

  // The chosen preset is 0x1f4e79, which is 31, 78 and 121 as separate channels. The labels and
  // the preview must agree with the reported values.
  expect(mixer.UpdateColorOnDragCompleted).toHaveBeenCalledExactlyOnceWith(31, 78, 121);
  expect(mixer.channels.map(({ valueLabel }) => valueLabel.GetText())).toEqual(['31', '78', '121']);
  expect(dropDown.colorPreview.GetBackgroundColor()).toBe(0x1f4e79ff);
  expect(dropDown.dropDownContainer.IsVisible()).toBe(false);

  mixer.GetParent()!.Dismiss();
  // The drop-down has been used by now, so an empty root view also shows that its container went
  // away with the mixer.
  expect(rootView().GetViews()).toEqual([]);
});

test('dragging a slider shows the colour at once and reports it on release', () => {
  const mixer = show(new FullColorPickerView());
  mixer.UpdateColorOnDragCompleted = vi.fn();
  host.run();
  host.input.drag(mixer.channels[1].slider, 400, 0);
  host.run();
  expect(mixer.colorPreviewContainer.colorPreview.GetBackgroundColor()).toBe(0x00ff00ff);
  // Only the last report is compared, because the drag may have caused earlier ones.
  expect(mixer.UpdateColorOnDragCompleted).toHaveBeenLastCalledWith(0, 255, 0);
  expect(mixer.GetBottomPosition()).toBe(mixer.channels[2].slider.GetBottomPosition() + 10);
});

// The mixer follows a box 480 high. Scrolled by 30 it starts at 450, and even from there a list
// 120 high that begins 46 lower would end at 616, below the screen of 600. Scrolled by 400 it
// starts at 80 and leaves enough room underneath.
test.for([
  { scrolledBy: 400, opensUpwards: false },
  { scrolledBy: 30, opensUpwards: true },
])('scrolled by $scrolledBy, the presets overlap the swatch by 2', ({ scrolledBy, opensUpwards }) => {
  const mixer = new FullColorPickerView();
  const scroller = show(new VerticalScrollView(), 400, 600);
  scroller.FillV([box(400, 480), mixer, box(400, 800)], 0, 0, 0, null);
  host.run();
  scroller.ScrollToVerticalOffset(scrolledBy);
  host.run();
  const swatch = mixer.colorPreviewContainer;
  swatch.Open();

  const top = swatch.GetTopPositionRelativeToScreen();
  // The swatch is 48 high. Opening downwards, the list starts at 46, and opening upwards it ends 2
  // below the swatch's top. Its right edge is 168 + 232 = 400, the width of the scroller.
  expect(frameOf(swatch.dropDownContainer)).toEqual([168, opensUpwards ? top + 2 - 120 : top + 46, 232, 120]);
});

test('the swatch grid frames every swatch of the tapped colour', () => {
  // The last two colours are equal on purpose: a tap on one must frame both, yet report the choice
  // once. Black, selected at first, returns to the thin border.
  const picker = show(new ColorPicker([0x000000, 0xff8000, 0xff8000]));
  picker.OnColorSelected = vi.fn();
  host.run();
  host.input.tap(picker.GetItemView(1)!);
  host.run();
  const swatches = [0, 1, 2].map((index) => picker.GetItemView(index)!.m_views[0]);
  expect(swatches.map((swatch) => swatch.GetBorderWidth())).toEqual([1, 4, 4]);
  expect(swatches[1].GetBackgroundColor()).toBe(0xff8000ff);
  expect(picker.OnColorSelected).toHaveBeenCalledExactlyOnceWith(0xff8000);
});
