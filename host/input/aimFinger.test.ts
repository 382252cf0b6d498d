/*
 * Checks where a finger press lands after aimFinger has adjusted it, on one fixed layout shared by
 * all expectations. Views are placed with explicit frames and roles, the host runs once, and each
 * expectation then aims from a window point and looks up the view found at the aimed point. The
 * expected views show both sides of each limit: near misses that snap to a control, and points too
 * far away that stay with what lies under them.
 */
import { expect, test } from 'vitest';
import { SwitchControl } from '../../src/pyxclientfx/controls/native/SwitchControl';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import type { View } from '../../src/pyxclientfx/views/View';
import { rootView } from '../../test/screen';
import { startViews } from '../../test/startViews';
import { aimFinger } from './aimFinger';

const host = startViews();

/**
 * Frames are in window coordinates here even for nested views, because hit testing hands a point
 * to the children without subtracting the parent's corner. The switch at top 120 inside the page
 * at top 60 is therefore hit from 120, not from 180.
 */
function place<T extends View>(
  view: T,
  role: 'button' | 'option' | undefined,
  frame: number[],
  parent = rootView(),
): T {
  const [left, top, width, height] = frame;
  view.SetLeftPosition(left);
  view.SetTopPosition(top);
  view.SetDimensions(width, height);
  view.SetBackgroundColor(0xffffffff);
  if (role) view._Describe = () => ({ role });
  parent.AddView(view);
  return view;
}

test('a finger that misses a small control by little presses it, also on a row that can be pressed itself', () => {
  const row = place(new ContainerView(), 'option', [0, 0, 300, 60]);
  place(new ContainerView(), 'button', [200, 20, 20, 20], row);
  const page = place(new ContainerView(), undefined, [0, 60, 300, 200]);
  place(new SwitchControl(), undefined, [200, 120, 44, 24], page);
  const bar = place(new ContainerView(), undefined, [0, 260, 300, 48]);
  const behind = place(new ContainerView(), undefined, [0, 260, 300, 48], bar);
  const done = place(new ContainerView(), 'button', [200, 268, 40, 32], bar);
  const neighbour = place(new ContainerView(), 'button', [100, 200, 100, 20], page);
  host.run();

  const hits = (x: number, y: number) => {
    const aim = aimFinger(host.input, { x, y });
    return host.input.findViewAt(aim.x, aim.y)?.id;
  };
  const [button] = row.GetViews();
  const [toggle] = page.GetViews();
  // The button spans 200 to 220 and 20 to 40, but takes presses up to 22 from its centre (210,
  // 30). So 190 is within reach at a distance of 20, and 185 is not at 25.
  expect([hits(190, 30), hits(230, 50)]).toEqual([button.GetId(), button.GetId()]);
  expect([hits(185, 30), hits(50, 30)]).toEqual([row.GetId(), row.GetId()]);
  expect([hits(220, 112), hits(220, 152)]).toEqual([toggle.GetId(), toggle.GetId()]);
  expect([hits(150, 205), hits(150, 230)]).toEqual([neighbour.GetId(), neighbour.GetId()]);
  expect(hits(150, 240)).toBe(page.GetId());
  // What lies behind a title bar's buttons is not their parent.
  expect([hits(220, 263), hits(220, 305), hits(100, 280)]).toEqual([done.GetId(), done.GetId(), behind.GetId()]);
});
