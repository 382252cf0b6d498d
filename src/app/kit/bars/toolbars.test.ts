/*
 * Runs the toolbars, the back button and the toolbar dialog on a test host, and checks their
 * geometry, visibility and input. The tests share one host of 800 by 600, on which a shown bar
 * comes out 400 wide; the expected positions build on these sizes. The title is placed and made
 * visible with a delay, so a test calls `host.advance(1)` before it measures or taps.
 */
import { expect, test, vi } from 'vitest';
import { ReadingOrder } from '../../../../host/input/readingOrder';
import { frameOf, rootView } from '../../../../test/screen';
import { box, show, startKit } from '../../../../test/startKit';
import type { View } from '../../../pyxclientfx/views/View';
import { Toolbar as LibraryToolbar } from '../../../yarrowui/bars/Toolbar';
import type { ToolbarItems } from '../../../yarrowui/bars/ToolbarBase';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { FrontstageBackButton } from '../buttons/FrontstageBackButton';
import { IconToolButton } from '../buttons/IconToolButton';
import { ToolbarDialog } from '../dialogs/ToolbarDialog';
import { TessivaneToolbar } from './TessivaneToolbar';
import { Toolbar } from './Toolbar';
import { fitWidgetTitle } from './widgetFrame';

const host = startKit({ width: 800, height: 600, idiom: 1 });

const spanOf = (view: View) => [view.GetLeftPosition(), view.GetWidth()];

test('rows keep gaps and margins, size bare views, and count the inset twice', () => {
  const [first, second, right] = [new IconToolButton(), new IconToolButton(), box(20, 20)];
  const items: ToolbarItems = [first, 30, second, '2024'];
  const toolbar = show(new LibraryToolbar('Title', items));
  toolbar.SetRightItems([right], 10);

  // The first button covers 0 to 48 and the number 30 is a gap, so the second starts at 78 and
  // ends at 126.
  expect(spanOf(second)).toEqual([78, 48]);
  // The toolbar has put a label into the caller's own array in place of the string '2024'. It
  // stands 12 after the second button: 126 + 12 = 138.
  expect((items[3] as View).GetLeftPosition()).toBe(138);
  // The inset of 10 counts twice: 400 - 2 * 10 - 20 = 360. A height of 20 in a bar of 48 leaves 14
  // above.
  expect(frameOf(right)).toEqual([360, 14, 20, 20]);

  // Without an argument the call empties the left row, which also ends the lifetime of the buttons
  // that stood in it.
  toolbar.SetLeftItems();
  expect(first.Lifetime.IsEnded).toBe(true);
});

test('a top toolbar on iOS keeps the status bar free above its title, and the extra band below it', () => {
  vi.spyOn(uiContext(), 'IsIosPlatform').mockReturnValue(true);
  vi.spyOn(uiContext(), 'GetApplicationStatusBarHeightIos').mockReturnValue(24);
  const toolbar = show(new LibraryToolbar('Title', null, null, true, 20));
  // The status bar's 24, the title's 48 and the extra band's 20 add up to 92.
  expect(toolbar.GetHeight()).toBe(92);
  expect(frameOf(toolbar.titleLabel)).toEqual([0, 24, 400, 48]);
});

test.for([Toolbar, TessivaneToolbar])('%o centres its title between the rows', (Bar) => {
  // The title starts at the mean of the two row widths plus 10, and its width is 400 less both
  // rows and 20. For 100 and 50 that is 75 + 10 = 85 and 400 - 150 - 20 = 230. A missing row
  // counts as wide as the other, so 60 alone gives 70 and 260. In each case the middle of the
  // title stays at 200, the middle of the bar. The gap of 5 after the last left item adds nothing.
  const cases = [
    { left: 100, right: 50, title: [85, 230] },
    { left: 60, title: [70, 260] },
    { right: 60, title: [70, 260] },
    { title: [10, 380] },
  ];
  for (const { left, right, title } of cases) {
    const toolbar = show(new Bar('Title', left ? [box(left, 48), 5] : [], right ? [box(right, 48)] : null));
    // The label stays hidden until its place is known, so that it never shows in a wrong one.
    expect(toolbar.titleLabel.IsVisible()).toBe(false);
    host.advance(1);
    expect(spanOf(toolbar.titleLabel)).toEqual(title);
    expect(toolbar.titleLabel.IsVisible()).toBe(true);
  }
});

test('is read from left to right, although the title’s empty end lies under the longer row', () => {
  const [back, done] = [new IconToolButton(), new IconToolButton()];
  // The left row is at least 60 wider than the right one. The title starts at their mean plus 10,
  // and so before the left row ends.
  const toolbar = show(new TessivaneToolbar('Title', [box(60, 48), back], [done]));
  host.advance(1);
  const { children } = host.nativeOf(toolbar);
  const read = new ReadingOrder().sort(children).filter((child) => child.frame.width > 0);
  const [left, title, right] = [toolbar.leftItemsPane!, toolbar.titleLabel, toolbar.rightItemsPane!];
  // The slice passes over whatever else with a width is read before these three.
  expect(read.slice(-3)).toEqual([left, title, right].map((view) => host.nativeOf(view)));
});

test('the title waits for a width without polling, then follows the bar and its rows', () => {
  const toolbar = new TessivaneToolbar('Title');
  host.advance(1);
  // The spy starts after the first step, so a callback requested while the toolbar was built
  // doesn't count.
  const delays = vi.spyOn(uiContext(), 'RequestDelayedCallback');
  host.advance(100);
  expect(delays).not.toHaveBeenCalled();

  show(toolbar);
  host.advance(1);
  expect(toolbar.titleLabel.IsVisible()).toBe(true);

  // The bar is resized through its parent, and the row is filled afterwards, so the title has to
  // follow both changes.
  toolbar.GetParent()!.SetWidth(700);
  const back = new FrontstageBackButton('Open');
  toolbar.SetLeftItems([back]);
  host.advance(1);
  expect(back.GetWidth()).toBe(44 + back.m_textView!.GetWidth());
  // With no right row the back button's width counts on both sides, and a margin of 10 at each end
  // makes the 20.
  expect(toolbar.titleLabel.GetWidth()).toBeCloseTo(700 - 2 * back.GetWidth() - 20);
});

test('the opaque title leaves the buttons of the longer row reachable', () => {
  const pressed = vi.fn();
  const button = new IconToolButton(pressed);
  const toolbar = show(new TessivaneToolbar('Title', [box(100, 48), button], [box(20, 48)]));
  host.advance(1);
  // The rows are at least 148 and 20 wide, which starts the title at about 94, while the button
  // starts no earlier than 100. The tap therefore lands where the two overlap, and the button must
  // win.
  expect(toolbar.titleLabel.GetLeftPosition()).toBeLessThan(button.GetRightPosition());
  host.input.tap(button);
  expect(pressed).toHaveBeenCalledOnce();
});

test('a long title after the name of the page before it ends within its bar', () => {
  const toolbar = show(
    new Toolbar(null, [new FrontstageBackButton('About this app'), 'Acknowledgements and licences']),
  );
  fitWidgetTitle(toolbar);
  host.advance(1);
  // There are no right items, so `fitWidgetTitle` aligns the last left item with the end of the
  // bar itself.
  expect((toolbar.lItems!.at(-1) as View).GetRightPosition()).toBe(toolbar.GetRightPosition());
});

test('a very long name of the page before leaves most of the bar to others, and stays readable', () => {
  const back = show(new FrontstageBackButton('A project whose name has many words '.repeat(3)));
  host.advance(1);
  expect(back.GetWidth()).toBeLessThan(host.screen.width * 0.45);
  expect(back.m_textView!.GetTextSize()).toBeGreaterThan(14);
});

test('on a phone a tap on the bar closes the keyboard', () => {
  const closeKeyboard = vi.spyOn(uiContext(), 'ForceCloseSoftKeyboard');
  const toolbar = show(new TessivaneToolbar('Title'));
  host.advance(1);
  host.input.tap(toolbar);
  expect(closeKeyboard).toHaveBeenCalledOnce();
});

// A dialog of 200 is centred at (300, 200) on the 800 by 600 host. Dragging it by (50, 20) gives
// (350, 220). The other two drags would end at (-50, -10) and (690, 570), and are held at the
// screen's edges: 0 and 0, or 800 - 200 = 600 and 600 - 200 = 400.
test.for([
  { size: 200, by: [50, 20], ends: [350, 220] },
  { size: 200, by: [-350, -210], ends: [0, 0] },
  { size: 200, by: [390, 370], ends: [600, 400] },
])('a dialog of size $size dragged by $by ends at $ends', ({ size, by, ends }) => {
  // The content leaves 48 of the height to the toolbar, so that the whole dialog is `size` high.
  const content = Object.assign(box(size, size - 48), { Refresh: vi.fn() });
  const dialog = new ToolbarDialog('Title', content);
  dialog.PresentCentered(rootView());
  host.advance(1);
  host.input.drag(dialog.toolbar, by[0], by[1]);
  expect(frameOf(dialog)).toEqual([...ends, size, size]);
  expect(content.Refresh).toHaveBeenCalled();
  expect(dialog.toolbar.pid).toBeUndefined();
});
