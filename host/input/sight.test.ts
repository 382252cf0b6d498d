/*
 * Checks which views count as covered by what lies above them. Each row adds its views over a 48
 * by 48 button at (100, 100), and findCovered then has to report the button's native view or leave
 * it out. The rows that expect false each break one condition of a cover, such as its opacity, its
 * reach or its hold on pointers.
 */
import { expect, test } from 'vitest';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { rootView } from '../../test/screen';
import { startViews } from '../../test/startViews';
import { findCovered } from './sight';

const host = startViews();

type Frame = [left: number, top: number, width: number, height: number];

const PAGE: Frame = [50, 50, 300, 300];
const HUGE: Frame = [0, 0, 5000, 5000];
/**
 * The lowest byte is the opacity, so 0xffffff80 below is translucent.
 */
const WHITE = 0xffffffff;

function place(container: ContainerView, [left, top, width, height]: Frame, color: number | null = WHITE, opacity = 1) {
  const view = new ContainerView();
  view.SetLeftPosition(left);
  view.SetTopPosition(top);
  view.SetDimensions(width, height);
  if (color !== null) view.SetBackgroundColor(color);
  view.SetOpacity(opacity);
  container.AddView(view);
  return view;
}

// The three parts span 110 to 129, 130 to 149 and 90 to 109. Gaps of 1 are bridged, so they join
// into one cover from 90 to 149, around the button's 100 to 148.
test.each<[string, boolean, (root: ContainerView) => void]>([
  ['a page', true, (root) => place(root, PAGE)],
  ['a page in a group without a background', true, (root) => place(place(root, [0, 0, 400, 400], null), PAGE)],
  ['a page in three parts', true, (root) => [110, 130, 90].map((top) => place(root, [50, top, 300, 19]))],
  ['a page that leaves a part of it free', false, (root) => place(root, [50, 110, 300, 300])],
  ['a translucent page', false, (root) => place(root, PAGE, 0xffffff80)],
  ['a page in a translucent group', false, (root) => place(place(root, PAGE, WHITE, 0.5), PAGE)],
  ['a page that lets pointers through', false, (root) => place(root, PAGE).SetDisablePointerEvents()],
  ['a page that its parent clips', false, (root) => place(place(root, [50, 50, 300, 60]), PAGE)],
  ['a huge picture in a small frame', false, (root) => place(place(root, [50, 50, 300, 60]), HUGE)],
])('a button under %s is covered: %s', (_, expected, cover) => {
  rootView().RemoveAllViews();
  // The button comes first, so that whatever the row adds lies above it.
  const button = place(rootView(), [100, 100, 48, 48]);
  cover(rootView());
  host.run();
  expect(findCovered(host.defaultScreen!.container).has(host.views.get(button.GetId())!)).toBe(expected);
});
