/*
 * Checks both scroll views against a simulated host: key steps, limits at the ends, the timing of
 * scroll reports, user scrolling and the adding of content. Most cases use a 300 by 300 view
 * around content of 1000 by 1000, which leaves offsets from 0 to 700. Layout and scroll events
 * wait for `host.run()`, whereas offsets can be read right after a call.
 */
import { expect, it, vi } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startViews } from '../../../../test/startViews';
import { KeyEvent } from '../../core/input/KeyEvent';
import { shared } from '../../core/shared';
import { ContainerView } from '../ContainerView';
import { View } from '../View';
import { HorizontalScrollView } from './HorizontalScrollView';
import { VerticalScrollView } from './VerticalScrollView';

/**
 * A density other than 1 makes a missing conversion between device pixels and layout units show up
 * as a wrong offset.
 */
const host = startViews({ density: 2 });

function createScrollView<T extends VerticalScrollView | HorizontalScrollView>(ScrollView: new () => T): T {
  const view = new ScrollView();
  view.SetDimensions(300, 300);
  rootView().AddView(view);
  const content = new View();
  content.SetDimensions(1000, 1000);
  view.AddView(content);
  return view;
}

function press(view: View, key: string): boolean {
  // Calls the handler directly, so the tests do not depend on which view has the focus.
  return view.OnKeyDown(new KeyEvent(0, shared.s_context!.Keyboard.KeyCodes[key], 0, false));
}

it.each<new () => VerticalScrollView | HorizontalScrollView>([VerticalScrollView, HorizontalScrollView])(
  'scrolls by the keys and stops at the ends: %o',
  (ScrollView) => {
    const view = createScrollView(ScrollView);
    // Each offset builds on the one before: 48 + 300 = 348, 348 - 48 = 300, 300 - 300 = 0. The
    // first Up and the second Down press against an end and leave the offset as it is.
    const steps: [string, number][] = [
      ['Up', 0],
      ['Down', 48],
      ['PageDown', 348],
      ['Up', 300],
      ['PageUp', 0],
      ['End', 700],
      ['Down', 700],
      ['Home', 0],
    ];
    for (const [key, offset] of steps) {
      expect(press(view, key)).toBe(true);
      expect(view.GetScrollOffset(), key).toBe(offset);
    }
    view.SetScrollingLineSize(10);
    press(view, 'Down');
    expect(view.GetScrollOffset()).toBe(10);
    expect(press(view, 'Space')).toBe(false);
    // Right is a scrolling key for the horizontal view alone.
    expect(press(view, 'Right')).toBe(ScrollView === HorizontalScrollView);
  },
);

it('scrolls by a page of its laid-out size', () => {
  const view = new VerticalScrollView();
  view.FitInView(rootView());
  const content = view.AddView(new View());
  content.SetHeight(5000);
  // The view has no set dimensions, so its page size is known only after this layout pass.
  host.run();
  press(view, 'PageDown');
  expect(view.GetScrollOffset()).toBe(rootView().GetHeight());
});

it('reports scrolling after the call has returned, but updates its offset immediately', () => {
  const view = createScrollView(VerticalScrollView);
  const onScroll = vi.spyOn(view, 'OnScroll');
  view.ScrollToVerticalOffset(100);
  view.ScrollToBottom();
  expect([view.GetVerticalScrollOffset(), view.GetHorizontalScrollOffset()]).toEqual([700, 0]);
  expect(onScroll).not.toHaveBeenCalled();
  host.run();
  // Two scroll calls give one report, with the final position.
  expect(onScroll.mock.calls).toEqual([[0, 700]]);

  view.GetViews()[0].SetHeight(400);
  host.run();
  // The shorter content leaves 400 - 300 = 100 to scroll, so the old offset of 700 is pulled back.
  expect(view.GetScrollOffset()).toBe(100);
  rootView().RemoveView(view);
  expect(view.GetScrollOffset()).toBe(0);
});

it('can be scrolled by the user only while scrolling is enabled', () => {
  const view = createScrollView(VerticalScrollView);
  const native = host.nativeOf(view);
  view.SetScrollingEnabled(false);
  expect(native.scrollBy(0, 50)).toBe(false);
  view.SetScrollingEnabled(true);
  // A sideways move is refused although the content is wider than the view.
  expect(native.scrollBy(50, 0)).toBe(false);
  expect(native.scrollBy(0, 50)).toBe(true);
  expect(view.GetScrollOffset()).toBe(50);
});

it('scrolls a stack that is longer than the view without shrinking it', () => {
  const view = new VerticalScrollView();
  view.SetDimensions(100, 100);
  rootView().AddView(view);
  const rows = Array.from({ length: 5 }, () => new View());
  for (const row of rows) row.SetHeight(30);
  view.FillV(rows);
  expect(rows.at(-1)!.GetHeight()).toBe(30);
  view.ScrollToBottom();
  // Five rows of 30 make 150, which is 50 more than the view's height.
  expect(view.GetScrollOffset()).toBe(50);

  view.RemoveAllViews();
  const group = view.AddView(new ContainerView());
  const tall = group.AddView(new View())!;
  tall.SetHeight(180);
  view.ScrollToBottom();
  // The group has no height of its own set and grows with its child: 180 - 100 = 80.
  expect(view.GetScrollOffset()).toBe(80);
});

it('marks and returns every added view, even one that it refuses', () => {
  const view = createScrollView(VerticalScrollView);
  const taken = rootView().AddView(new View())!;
  expect(view.AddView(taken)).toBe(taken);
  // The mark is set although the view keeps its first parent.
  expect([taken._IsInScrollView(), taken.GetParent()]).toEqual([true, rootView()]);
});
