/*
 * Checks that a group without a native view passes opacity, visibility and stacking order on to
 * its children, which attach natively to the container around it. `createGroup` puts fresh views
 * under the shared root, and `host.nativeOf` reads what arrived on the native side. Cursors and
 * the layout of a header are checked as well.
 */
import { expect, it } from 'vitest';
import { rootView } from '../../../test/screen';
import { startViews } from '../../../test/startViews';
import { Cursor } from '../core/enums';
import { ContainerView } from './ContainerView';
import { Control } from './Control';
import { HeaderedView } from './HeaderedView';
import { View } from './View';
import { VirtualView } from './VirtualView';

const host = startViews();
const root = rootView();

function createGroup(): { place: ContainerView; group: VirtualView; children: View[] } {
  const place = root.AddView(new ContainerView())!;
  const group = place.AddView(new VirtualView())!;
  const children = [new View(), new View()];
  // The children come last because they need a real container above the group to attach to.
  for (const child of children) group.AddView(child);
  return { place, group, children };
}

it('attaches its children to the nearest real ancestor, and removes them when it is destroyed', () => {
  const { place, group, children } = createGroup();
  expect(host.nativeOf(place).children).toEqual(children.map((view) => host.nativeOf(view)));
  place.RemoveView(group);
  expect(host.nativeOf(place).children).toEqual([]);
});

it('multiplies the opacity of its children by its own', () => {
  const { group, children } = createGroup();
  children[0].SetOpacity(0.5);
  group.SetOpacity(0.5);
  // 0.5 * 0.5 gives 0.25, while the second child, whose own opacity is still 1, ends at 0.5.
  expect(children.map((child) => host.nativeOf(child).opacity)).toEqual([0.25, 0.5]);
  // 2 is clamped to 1. The first child's return to 0.5 shows that the product never replaced its
  // own opacity.
  group.SetOpacity(2);
  expect(group.m_opacity).toBe(1);
  expect(host.nativeOf(children[0]).opacity).toBe(0.5);
});

it('passes hiding, showing and bringing to front on to its children', () => {
  const { place, group, children } = createGroup();
  const visibility = () => children.map((child) => host.nativeOf(child).isVisible);
  children[0].Hide();
  group.Hide();
  expect(visibility()).toEqual([false, false]);
  group.Show();
  expect(visibility()).toEqual([true, true]);

  // This later sibling starts out above both children. Afterwards it comes first, so `slice(1)`
  // leaves the children in their own order.
  place.AddView(new View());
  group.BringToFront();
  expect(host.nativeOf(place).children.slice(1)).toEqual(children.map((view) => host.nativeOf(view)));
});

it('has no cursor of its own, whereas a control has the pointer cursor', () => {
  const group = new VirtualView();
  group.SetCursor(Cursor.Move);
  expect(group.GetCursor()).toBe(Cursor.Default);
  expect(new Control().GetCursor()).toBe(Cursor.Pointer);
});

it('puts a header over the content', () => {
  let filled: ContainerView[] = [];
  const view = new HeaderedView((...containers) => {
    filled = containers;
  });
  view.SetDimensions(200, 100);
  root.AddView(view);
  const [header, content] = filled;
  // The content starts where the header ends, at 30 until another height is set.
  expect([header.GetWidth(), header.GetHeight(), content.GetTopPosition()]).toEqual([200, 30, 30]);
  view.SetHeaderHeight(44);
  expect([header.GetHeight(), content.GetTopPosition()]).toEqual([44, 44]);
});
