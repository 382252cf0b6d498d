/*
 * Checks how a container owns, stacks and loads views, by comparing its child list and the
 * children's positions with expected values. The tests share one host and one root view but build
 * their own containers. The stacking cases come from a table that gives positions per axis, so
 * that one row serves both `FillV` and `FillH`. The loading tests register classes under names or
 * have the host run a fake script file that does so.
 */
import { expect, it, vi } from 'vitest';
import { rootView } from '../../../test/screen';
import { startViews } from '../../../test/startViews';
import { ContainerView } from './ContainerView';
import type { EdgeInset } from './helpers/stackViews';
import { View } from './View';
import { ViewGroup } from './ViewGroup';

const host = startViews();
const root = rootView();

function createContainer(width = 100, height = 100): ContainerView {
  const container = new ContainerView();
  container.SetDimensions(width, height);
  root.AddView(container);
  return container;
}

/**
 * Destroys the view directly, without its container's `RemoveView`, and hands it back so that the
 * call can stand inside an expression.
 */
function destroyed<T extends View>(view: T): T {
  view._OnDestroy();
  return view;
}

it('refuses views that have a parent or are destroyed, and all views once it is destroyed', () => {
  const [container, other] = [createContainer(), createContainer()];
  const child = container.AddView(new View())!;

  // Even the current parent refuses its own child, so a view cannot end up in the list twice.
  expect(container.AddView(child)).toBeNull();
  expect(other.AddView(child)).toBeNull();
  expect(other.AddView(destroyed(new View()))).toBeNull();
  expect(container.GetViews()).toEqual([child]);
  expect(other.GetViews()).toEqual([]);

  destroyed(container);
  expect(container.AddView(new View())).toBeNull();
  expect(child.__destroyed).toBe(true);
  // Nothing is asserted afterwards: the call only has to get through on a destroyed container
  // without throwing.
  container.RemoveAllViews();
});

it('destroys a removed child, and ignores children of other containers', () => {
  const container = createContainer();
  const stranger = createContainer().AddView(new View())!;
  const [a, b, c, d, e] = Array.from({ length: 5 }, () => container.AddView(new View())!);
  const onRemove = vi.spyOn(container, '_OnRemoveView');

  // The stranger has another parent and index 7 is past the end, so both calls return before
  // anything is destroyed or the hook runs.
  container.RemoveView(stranger);
  container.RemoveViewAtIndex(7);
  expect(onRemove).not.toHaveBeenCalled();

  // From a, b, c, d, e the calls take b, then c (now at index 1), then a, then e, which leaves d.
  // Each removal runs the hook once, hence 4.
  container.RemoveView(b);
  container.RemoveViewAtIndex(1);
  container.RemoveFirstView();
  container.RemoveLastView();
  expect(container.GetViews()).toEqual([d]);
  expect([a, b, c, d, e, stranger].map((view) => view.__destroyed)).toEqual([true, true, true, false, true, false]);
  expect(onRemove).toHaveBeenCalledTimes(4);
  expect(host.nativeOf(container).children).toHaveLength(1);
});

it('removes all children in order, and keeps views that a hook adds meanwhile', () => {
  const container = createContainer();
  const order: string[] = [];
  const late = new View();
  for (const name of ['a', 'b', 'c']) {
    const view = container.AddView(new View())!;
    view.OnDestroy = () => {
      order.push(name);
      // Adds a view while the children are being destroyed, between the second and the third. It
      // must neither be destroyed with them nor be dropped from the list.
      if (name === 'b') container.AddView(late);
    };
  }
  const onRemove = vi.spyOn(container, '_OnRemoveView');
  container.RemoveAllViews();
  expect(order).toEqual(['a', 'b', 'c']);
  expect(onRemove).toHaveBeenCalledTimes(1);
  expect(container.GetViews()).toEqual([late]);
  expect(late.__destroyed).toBe(false);
});

/** The insets in this order: cross-axis start, main-axis start, cross-axis end, main-axis end. */
type Insets = [EdgeInset?, EdgeInset?, EdgeInset?, EdgeInset?];
interface Stack {
  what: string;
  items: ('view' | number)[];
  insets: Insets;
  /** Each view's position and length on the main axis, then on the cross axis. */
  frames: [number, number, number, number][];
  margins?: number;
}

/**
 * The container is 100 x 100 and each view starts as 20 x 20. With a start of 10 and a gap of 8,
 * the second view begins at 10 + 20 + 8 = 38. With an end inset of 5, the last view begins at 100
 * - 5 - 20 = 75 and the one before it at 75 - 12 - 20 = 43. Margins of 9 beat the gap of 8 and are
 * not added up, so the second view begins at 10 + 20 + 9 = 39, and its cross length is 100 - 9 - 9
 * = 82.
 */
const stacks: Stack[] = [
  {
    what: 'starts at the start inset and keeps the gap between two views',
    items: ['view', 8, 'view'],
    insets: [0, 10, 0, null],
    frames: [
      [10, 20, 0, 100],
      [38, 20, 0, 100],
    ],
  },
  {
    what: 'binds the last view to the end when no inset is given',
    items: ['view', 'view'],
    insets: [],
    frames: [
      [0, 20, 0, 100],
      [20, 80, 0, 100],
    ],
  },
  {
    what: 'centres the views when both sides are unbound',
    items: ['view'],
    insets: [null, 5, null, null],
    frames: [[5, 20, 40, 20]],
  },
  {
    what: 'anchors at the end when the start is unbound, and ignores numbers outside the views',
    items: [50, 'view', 4, 12, 'view', 50],
    insets: [0, null, 0, 5],
    frames: [
      [43, 20, 0, 100],
      [75, 20, 0, 100],
    ],
  },
  {
    what: 'lets the larger of margin and inset or gap win',
    items: ['view', 8, 'view'],
    insets: [3, 10, 9, null],
    margins: 9,
    frames: [
      [10, 20, 9, 82],
      [39, 20, 9, 82],
    ],
  },
];

it.each(stacks)('stacks views on either axis: $what', ({ items, insets, frames, margins = 0 }) => {
  for (const isVertical of [true, false]) {
    const container = createContainer();
    const content = items.map((item) => (item === 'view' ? new View() : item));
    const views = content.filter((item) => item instanceof View);
    for (const view of views) {
      view.SetDimensions(20, 20);
      view.m_margin = [margins, margins, margins, margins];
    }
    // Missing entries become undefined, so the default inset of 0 applies, while null is passed on
    // and leaves the edge unbound.
    const [acrossStart, start, acrossEnd, end] = insets;
    // Both methods take left, top, right, bottom, so the cross axis comes first for `FillV` and
    // second for `FillH`.
    if (isVertical) expect(container.FillV(content, acrossStart, start, acrossEnd, end)).toBe(container);
    else expect(container.FillH(content, start, acrossStart, end, acrossEnd)).toBe(container);

    expect(container.GetViews()).toEqual(views);
    const rows = views.map((view) => [view.GetTopPosition(), view.GetHeight()]);
    const columns = views.map((view) => [view.GetLeftPosition(), view.GetWidth()]);
    const [along, across] = isVertical ? [rows, columns] : [columns, rows];
    expect(along.map((span, i) => [...span, ...across[i]])).toEqual(frames);
  }
});

it('stacks nothing if neither end has an inset', () => {
  const container = createContainer();
  expect(container.FillV([new View()], 0, null, 0, null)).toBeUndefined();
  expect(container.FillH([new View()], null, 0, null, 0)).toBeUndefined();
  expect(container.GetViews()).toEqual([]);
});

it('loads registered fields from left to right, 2 apart and vertically centred', () => {
  class Field extends ContainerView {
    /**
     * Runs before the field is aligned and added. The load parameter arrives as the height.
     */
    OnLoad(height: number): void {
      this.SetDimensions(10, height);
    }
  }
  ContainerView.RegisterContainerViewConstructor(Field, 'constructorless');
  const bar = createContainer();
  // The fields are 10 wide, so their left edges are 2, 2 + 10 + 2 = 14 and 14 + 10 + 2 = 26. In a
  // height of 100 the first top is (100 - 20) / 2 = 40.
  for (const height of [20, 40, 30]) expect(bar.LoadContainerViewByName('constructorless', height)).toBe(true);
  expect(bar.GetViews().map((view) => [view.GetLeftPosition(), view.GetTopPosition()])).toEqual([
    [2, 40],
    [14, 30],
    [26, 35],
  ]);
  // This name was not registered. A lookup in a plain object would find the inherited
  // `constructor` property instead.
  expect(bar.LoadContainerViewByName('constructor')).toBe(false);
});

it('runs the script file for an unknown name once, and loads the class that it registers', () => {
  const register = vi.fn(() => ContainerView.RegisterContainerViewConstructor(ContainerView, 'FromFile'));
  host.files.set('fields/FromFile.js', register);
  const bar = createContainer();
  bar.LoadContainerViewFromFile(null, 'FromFile');
  expect(bar.GetViews()).toHaveLength(0);
  bar.LoadContainerViewFromFile('fields/FromFile.js', 'FromFile');
  expect(bar.GetViews()).toHaveLength(1);

  // The path has run before, so another unknown name does not run it again, and nothing is added.
  bar.LoadContainerViewFromFile('fields/FromFile.js', 'NeverRegistered');
  bar.LoadViewGroupFromFile(null, 'NeverRegistered');
  expect(register).toHaveBeenCalledTimes(1);
  expect(bar.GetViews()).toHaveLength(1);
});

it('replaces the loaded screen even if the old one loads another while unloading', () => {
  const container = createContainer();
  const alive = new Set<ViewGroup>();
  class Screen extends ViewGroup {
    override OnLoad(): void {
      alive.add(this);
    }
    override OnDestroy(): void {
      alive.delete(this);
    }
  }
  class Clinging extends Screen {
    override OnUnload(): void {
      // Tries to load a screen from inside the unload. The container ignores this during a
      // replacement; otherwise the unloading screen would bring itself back.
      container.LoadViewGroup(Clinging);
    }
  }
  const leftover = container.AddView(new View())!;
  container.LoadViewGroup(Clinging);
  expect(leftover.__destroyed).toBe(true);

  container.LoadViewGroup(Screen);
  const current = container.GetLoadedViewGroup()!;
  expect(current).toBeInstanceOf(Screen);
  expect(current).not.toBeInstanceOf(Clinging);
  expect([...alive]).toEqual([current]);

  // This time the unload comes from destroying the container, not from a replacement, and the
  // screen that `Clinging` asks for must still not stay alive.
  container.LoadViewGroup(Clinging);
  root.RemoveView(container);
  expect(alive.size).toBe(0);
});

it('wraps the content of a list cell unless it is a container', () => {
  const list = createContainer(200, 300);
  const label = new View();
  // Without a fixed width the cell is as wide as the list, 200. The label goes into a wrapper,
  // whose first child is the content.
  const cell = ContainerView.CreateSystemLayoutContainerView(list, label, null, 44);
  expect(cell.GetViews()).toEqual([label]);
  expect([cell.GetWidth(), cell.GetHeight()]).toEqual([200, 44]);
  expect(ContainerView.ObtainSystemLayoutContainerViewContent(cell)).toBe(label);

  const row = new ContainerView();
  // A container serves as its own cell. Its type is changed to mark that, so the lookup below
  // returns the row and not its first child.
  expect(ContainerView.CreateSystemLayoutContainerView(list, row, 50)).toBe(row);
  expect(ContainerView.ObtainSystemLayoutContainerViewContent(row)).toBe(row);
});

it('passes its enabled state to all children, even if its own state is unchanged', () => {
  const container = createContainer();
  const inner = container.AddView(new ContainerView())!;
  const leaf = inner.AddView(new View())!;
  leaf.SetEnabled(false);
  container.SetEnabled(true);
  expect(leaf.IsEnabled()).toBe(true);
});

it('a view cannot move into its own subtree', () => {
  const outer = rootView().AddView(new ContainerView())!;
  const inner = outer.AddView(new ContainerView())!;
  // Each of these three calls would make `outer` its own ancestor and cut the subtree off from the
  // root.
  outer.ChangeParent(inner);
  outer.ChangeParent(outer);
  outer.SwapParents(inner);
  expect(outer.GetParent()).toBe(rootView());
  expect(inner.GetParent()).toBe(outer);
});
