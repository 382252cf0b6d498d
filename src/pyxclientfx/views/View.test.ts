/*
 * Exercises views against a simulated host: alignment, pointer events, dragging, changes of
 * parent, destruction, visibility, focus and native ids. Before each test the root is emptied and
 * gets a fresh `screen`, in which `place` puts views at screen coordinates. Tests call a view's
 * methods directly or send input through `host.input`, then check the view's own state, the hooks
 * that ran and, where it matters, the host's native views. Sizes and positions can be read as soon
 * as they are set, but layout reports wait for `host.run()`.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { frameOf, rootView } from '../../../test/screen';
import { startViews } from '../../../test/startViews';
import { packColor } from '../core/colors';
import { shared } from '../core/shared';
import { ContainerView } from './ContainerView';
import { View } from './View';
import { VirtualView } from './VirtualView';
import { ViewLayoutFeature } from './view/flags';
import type { ViewAlignment } from './view/ViewAlignment';

const host = startViews();
let screen: ContainerView;

/** Places a view that receives pointer events and reports its layout. */
function place<T extends View>(view: T, left: number, top: number, width: number, height: number, parent = screen): T {
  view.SetDimensions(width, height);
  // Bound to `screen` and not to `parent`, so positions stay in screen coordinates for nested
  // views too: a child placed at 150, 160 in a parent at 100, 100 lies at 50, 60 inside that
  // parent.
  view.AlignLeftToLeft(screen, left);
  view.AlignTopToTop(screen, top);
  view.SetForceEnablePointerEvents();
  view.RequestLayoutChangedCallback();
  parent.AddView(view);
  return view;
}

beforeEach(() => {
  // Destroys what the previous test left behind, so that no view of it can catch input or take
  // part in layout.
  rootView().RemoveAllViews();
  screen = new ContainerView();
  screen.SetInset(0);
  rootView().AddView(screen);
  screen.RequestLayoutChangedCallback();
  // Lets the layout work of the set-up finish before the test starts.
  host.run();
});

describe('alignment', () => {
  // The names of the `ViewAlignment` members that end in one of these four words, without those
  // that start with an underscore. A misspelt handle in the table is thus a type error.
  type Handle = Exclude<
    keyof ViewAlignment & `${string}${'Edge' | 'Corner' | 'Midpoint' | 'Centerline'}`,
    `_${string}`
  >;

  // The other view is at 100, 200 and is 80 x 40; this one is 20 x 10 and not bound to anything yet.
  it.each<[Handle, Handle, number, number, number[]]>([
    ['LeftTopCorner', 'LeftTopCorner', 3, 4, [103, 204]],
    ['RightBottomCorner', 'RightBottomCorner', 3, 4, [157, 226]],
    ['LeftTopCorner', 'RightBottomCorner', 0, 0, [180, 240]],
    ['RightBottomCorner', 'Midpoint', 9, 9, [120, 210]],
    ['Midpoint', 'Midpoint', 0, 0, [130, 215]],
    ['LeftEdgeMidpoint', 'RightEdgeMidpoint', 2, 0, [182, 215]],
    ['TopEdgeMidpoint', 'BottomEdgeMidpoint', 0, 5, [130, 245]],
    ['HorizontalAxisCenterline', 'LeftEdge', 10, 0, [100, 0]],
    ['LeftTopCorner', 'TopEdge', 0, 1, [0, 201]],
    ['LeftEdge', 'TopEdge', 5, 5, [0, 0]],
    ['TopEdgeMidpoint', 'LeftEdgeMidpoint', 5, 5, [0, 0]],
  ])('aligns %s with %s', (own, other, x, y, expected) => {
    // An offset from a right or bottom edge points inwards: the anchor's corner is at 180, 240, so
    // offsets 3, 4 and the size 20 x 10 give 180 - 3 - 20 = 157 and 240 - 4 - 10 = 226. A corner
    // on a midpoint ignores the offsets: 140 - 20 = 120 and 220 - 10 = 210. A corner on the top
    // edge binds the vertical axis alone. Pairs with no axis in common, such as a left edge on a
    // top edge, leave the view at 0, 0.
    const anchor = place(new View(), 100, 200, 80, 40);
    const view = new View();
    view.SetDimensions(20, 10);
    screen.AddView(view);
    view[own]().Align(anchor[other](), x, false, y, false);
    host.run();
    expect(frameOf(view)).toEqual([...expected, 20, 10]);
    expect([view.m_activeHandle, anchor.m_activeHandle]).toEqual([-1, -1]);
  });

  it('returns a size and a position immediately after they are set, and reports frames later', () => {
    const view = place(new View(), 10, 20, 30, 40);
    const reported = vi.fn();
    view.OnLayoutChanged = reported;
    // Read before `host.run()`, so the values come from what was just set and not from a report of
    // the host.
    expect(frameOf(view)).toEqual([10, 20, 30, 40]);
    expect(reported).not.toHaveBeenCalled();
    host.run();
    expect(reported).toHaveBeenCalledExactlyOnceWith(10, 20, 30, 40);
  });

  it('refuses changes that the layout lock forbids, and notifies the view', () => {
    const view = place(new View(), 10, 0, 30, 40);
    const refused: number[] = [];
    // The lock is a bit mask of forbidden features. Changes outside it, such as `SetHeight` below,
    // still go through.
    view.GetLayoutLock = () => ViewLayoutFeature.SetFixedWidth | ViewLayoutFeature.UnsetBottomEdgeAlignment;
    view.OnDisabledLayoutFeatureRequested = (feature) => refused.push(feature);
    // The width is 30 already, yet the request still counts as refused and is reported.
    view.SetWidth(30);
    view._UnsetBottomDependency();
    view.SetHeight(50);
    expect([view.GetWidth(), view.GetHeight()]).toEqual([30, 50]);
    expect(refused).toEqual([ViewLayoutFeature.SetFixedWidth, ViewLayoutFeature.UnsetBottomEdgeAlignment]);
  });
});

describe('pointer events', () => {
  it('go to the hook, the listeners, the view group and the parent until one handles them', () => {
    const parent = place(new ContainerView(), 100, 100, 200, 200);
    const child = place(new View(), 150, 160, 50, 50, parent);
    const seen: string[] = [];
    let taker = '';
    // Records who was called, and claims the event only if that name is the current `taker`. With
    // an empty `taker` nobody claims it, so the event travels the whole way.
    const note = (name: string) => {
      seen.push(name);
      return name === taker;
    };
    child.OnPointerDown = () => note('hook');
    child.RegisterPointerDownMessageListener((view, x, y) => note(`listener ${view === child} ${x} ${y}`));
    child._setViewGroup({ _OnPointerDown: () => note('group') } as never);
    parent.OnPointerDown = (x, y) => note(`parent ${x} ${y}`);

    const press = () => {
      seen.length = 0;
      child._OnPointerDown(5, 6, 0, false, true);
      return seen;
    };
    // The parent gets the point in its own coordinates: the child lies at 50, 60 inside it, so 5,
    // 6 becomes 55, 66.
    expect(press()).toEqual(['hook', 'listener true 5 6', 'group', 'parent 55 66']);
    taker = 'hook';
    // The listeners still hear an event that the hook has handled. Only the view group and the
    // parent are skipped.
    expect(press()).toEqual(['hook', 'listener true 5 6']);
    taker = 'group';
    expect(press()).toEqual(['hook', 'listener true 5 6', 'group']);
  });

  it('from a second finger are ignored while one is down, and a cancel reaches every ancestor', () => {
    const parent = place(new ContainerView(), 0, 0, 200, 200);
    const child = place(new View(), 0, 0, 50, 50, parent);
    const moved = vi.fn(() => true);
    const cancelled = vi.fn(() => true);
    child.OnPointerMove = moved;
    // Returning true ends the way up for other events, but a cancel must still reach the parent.
    child.OnPointerCancel = () => true;
    parent.OnPointerCancel = cancelled;
    host.input.down(child, 1);
    // Pointer 1 holds the press, so the move of pointer 7 must not reach the hook and its release
    // must not end the press.
    child._OnPointerMove(1, 1, 7, false, true);
    child._OnPointerUp(1, 1, 7, false, true);
    expect(moved).not.toHaveBeenCalled();
    expect(child._IsPointerDown()).toBe(true);
    host.input.cancel(1);
    expect(cancelled).toHaveBeenCalledOnce();
    expect(child._IsPointerDown()).toBe(false);
  });

  it('do not leave the ancestors pressed when a child handles the release', () => {
    const parent = place(new ContainerView(), 0, 0, 200, 200);
    parent.SetBackgroundColor(255, 255, 255);
    parent.SetPointerDownBackgroundColor(0x336699ff);
    const child = place(new View(), 0, 0, 50, 50, parent);
    // Handles the release, so it does not bubble. The parent took on its pressed colour when the
    // press bubbled up, and must lose it all the same.
    child.OnPointerUp = () => true;
    host.input.down(child);
    expect(parent.GetBackgroundColor()).toBe(0x336699ff);
    host.input.up();
    expect(parent._IsPointerDown()).toBe(false);
    expect(parent.GetBackgroundColor()).toBe(packColor(255, 255, 255));
  });

  it('that close the screen do not leave the views behind it pressed', () => {
    const dialog = place(new ContainerView(), 0, 0, 200, 200);
    const button = place(new View(), 0, 0, 50, 50, dialog);
    button.OnPointerUp = () => {
      // Destroys the button and its parent in the middle of the release. Destroyed views have no
      // parent any more, yet `screen` further up must still learn that the press is over.
      screen.RemoveView(dialog);
      return true;
    };
    host.input.down(button);
    expect(screen._IsPointerDown()).toBe(true);
    host.input.up();
    expect(screen._IsPointerDown()).toBe(false);
  });

  it('pass through a view until they are enabled again, which restores its colour', () => {
    const view = place(new View(), 0, 0, 50, 50);
    view.SetBackgroundColor(0x112233ff);
    view.SetForcePointerEventsPassThrough();
    // The point may hit a view behind this one or nothing at all; either will do.
    expect(host.input.findViewAt(10, 10)?.id).not.toBe(view.GetId());
    view.SetForceEnablePointerEvents();
    expect(host.input.findViewAt(10, 10)).toMatchObject({ id: view.GetId(), background: 0x112233ff });
  });

  it('track whether a press stayed inside a view that never requested layout reports', () => {
    // Built without `place`, because that helper requests layout reports, which this view must do
    // without.
    const view = new View();
    view.SetDimensions(50, 50);
    view.SetForceEnablePointerEvents();
    screen.AddView(view);
    host.run();
    host.input.down({ x: 10, y: 10 });
    host.input.move({ x: 40, y: 40 });
    expect(view.IsPointerInBounds()).toBe(true);
    // The view is 50 wide, so x = 60 is outside. Coming back to 40 does not help: one step outside
    // counts for the rest of the press.
    host.input.move({ x: 60, y: 40 });
    host.input.move({ x: 40, y: 40 });
    expect(view.IsPointerInBounds()).toBe(false);
  });
});

describe('dragging', () => {
  it('keeps the grabbed point under the pointer and the view inside its parent, then restores its hook', () => {
    const parent = place(new ContainerView(), 100, 100, 100, 100);
    const view = place(new View(), 110, 110, 20, 20, parent);
    const moves = vi.fn(() => false);
    // Set before dragging is switched on, so that the test can tell whether this hook is set aside
    // during the drag and put back afterwards.
    view.OnPointerMove = moves;
    host.run();
    view.SetDragOnPointerEvent(true, true);
    host.run();
    host.input.drag(view, 30, 10);
    expect([view.GetXTranslation(), view.GetYTranslation()]).toEqual([30, 10]);
    // The view starts 10 from the left and top of a parent 100 wide and high, and is 20 long. Its
    // translation can therefore run from -10 to 100 - 20 - 10 = 70 on each axis, and the drag
    // stops at 70 and -10.
    host.input.drag(view, 500, -500);
    expect([view.GetXTranslation(), view.GetYTranslation()]).toEqual([70, -10]);
    expect(moves).not.toHaveBeenCalled();

    view.UnsetDragOnPointerEvent();
    // With dragging off, the translation stays at 70 and the moves reach the hook again.
    host.input.drag(view, -30, 0);
    expect(view.GetXTranslation()).toBe(70);
    expect(moves).toHaveBeenCalled();
  });

  it('moves a view that is as wide as its parent only up and down', () => {
    const parent = place(new ContainerView(), 0, 0, 100, 300);
    const view = place(new View(), 0, 0, 100, 20, parent);
    host.run();
    view.SetDragOnPointerEvent(true);
    // There is no room to the side, so the 10 across is dropped. The 50 down fits into the 300 of
    // the parent.
    host.input.drag(view, 10, 50);
    expect([view.GetXTranslation(), view.GetYTranslation()]).toEqual([0, 50]);
  });
});

describe('parents', () => {
  // Reads the parent from the host's own tree, which has to follow each change in the view tree.
  // It is undefined while the view is not attached there.
  const nativeParent = (view: View) => host.views.get(view.GetId())?.parent?.id;

  it('can be swapped or changed without destroying the views', () => {
    const [a, b] = [screen, screen].map((parent) => place(new ContainerView(), 0, 0, 50, 50, parent));
    const inA = place(new View(), 0, 0, 5, 5, a);
    const inB = place(new View(), 0, 0, 5, 5, b);
    inA.SwapParents(inB);
    expect([a.GetViews(), b.GetViews()]).toEqual([[inB], [inA]]);
    expect([nativeParent(inA), nativeParent(inB)]).toEqual([b.GetId(), a.GetId()]);

    // After the swap `inA` is in `b`, so this hides it too. Moving it to the visible `a` must then
    // report it as shown, once.
    b.Hide();
    const shown = vi.fn();
    inA._OnShow = shown;
    inA.ChangeParent(a);
    expect(a.GetViews()).toEqual([inB, inA]);
    expect(shown).toHaveBeenCalledOnce();
  });

  it('that are virtual take their children along', () => {
    const [a, b] = [screen, screen].map((parent) => place(new ContainerView(), 0, 0, 50, 50, parent));
    const group = new VirtualView();
    const child = new View();
    group.AddView(child);
    // The group has no parent yet, so there is no native container to hold the child. Once there
    // is, the child's native parent is the container around the group, not the group itself.
    expect(nativeParent(child)).toBeUndefined();
    a.AddView(group);
    expect(nativeParent(child)).toBe(a.GetId());
    group.ChangeParent(b);
    expect(nativeParent(child)).toBe(b.GetId());
    b.RemoveView(group);
    expect(host.views.get(b.GetId())?.children).toEqual([]);
  });
});

describe('destroying a view', () => {
  it('calls its hook once, while the children still exist, and leaves nothing registered', () => {
    const parent = place(new ContainerView(), 0, 0, 50, 50);
    const child = place(new View(), 0, 0, 5, 5, parent);
    const ids = [parent.GetId(), child.GetId()];
    const ended: unknown[] = [];
    // The count shows that the child is still in the list when the parent's hook runs.
    parent.OnDestroy = () => ended.push(parent.GetViews().length);
    child.OnDestroy = () => ended.push('child');
    screen.RemoveView(parent);
    // A second call on a destroyed view must not run the hook again.
    parent._OnDestroy();
    expect(ended).toEqual([1, 'child']);
    expect(ids.map((id) => [shared.s_views?.has(id), host.views.has(id)])).toEqual([
      [false, false],
      [false, false],
    ]);
    expect(host.views.get(screen.GetId())?.children).toEqual([]);
    // A destroyed view can still be asked for its size, parent and children, and answers with 0,
    // null and an empty list.
    expect([child.GetWidth(), child.GetParent(), parent.GetViews()]).toEqual([0, null, []]);
  });

  it.each([0, 1])('destroys the whole subtree even if a hook throws', (failing) => {
    const parent = place(new ContainerView(), 0, 0, 50, 50);
    const children = [0, 1].map(() => place(new View(), 0, 0, 5, 5, parent));
    // Index 0 is the parent and 1 its first child. The second case shows that the sibling after
    // the failing child is destroyed too.
    [parent, ...children][failing].OnDestroy = () => {
      throw new Error('hook');
    };
    // The error still reaches the caller, but only after the clean-up.
    expect(() => screen.RemoveView(parent)).toThrow('hook');
    expect([parent, ...children].map((view) => shared.s_views?.has(view.GetId()))).toEqual([false, false, false]);
    expect(screen.GetViews()).toEqual([]);
  });
});

it('hides whole subtrees, and shows only their visible views again', () => {
  const parent = place(new ContainerView(), 0, 0, 50, 50);
  const [shown, hidden] = [0, 1].map(() => place(new View(), 0, 0, 5, 5, parent));
  hidden.Hide();
  const log: string[] = [];
  for (const [name, view] of Object.entries({ parent, shown, hidden })) {
    view._OnShow = () => log.push(`${name} on`);
    view._OnHide = () => log.push(`${name} off`);
  }
  parent.Hide();
  // Repeated on purpose: the second call must add nothing to the log.
  parent.Hide();
  expect(shown.IsVisible()).toBe(false);
  parent.Show();
  // Hiding also notifies `hidden`, although it was hidden before. Showing passes it over, because
  // its own `Hide` still holds.
  expect(log).toEqual(['parent off', 'shown off', 'hidden off', 'parent on', 'shown on']);
});

it('shows without room only once it has some, and not if it was hidden meanwhile', () => {
  const view = place(new View(), 0, 0, 50, 50);
  // Compares the view's answer with the state of its native view; the two must agree.
  const isSeen = () => [view.IsVisible(), host.nativeOf(view).isVisible];
  view.SetHasRoom(false);
  // The request is kept, not lost: it takes effect when room is granted two lines below.
  view.Show();
  expect(isSeen()).toEqual([false, false]);
  view.SetHasRoom(true);
  expect(isSeen()).toEqual([true, true]);
  view.SetHasRoom(false);
  // Withdraws the request while there is no room, so that room alone does not bring the view back.
  view.Hide();
  view.SetHasRoom(true);
  expect(isSeen()).toEqual([false, false]);
});

it('tracks the focus, and passes a key to the view group before or after the view', () => {
  const view = place(new View(), 0, 0, 50, 50);
  view.SetFocusable(true);
  const heard: unknown[] = [];
  view.RegisterFocusChangedMessageListener((isFocused) => heard.push(isFocused));
  expect(view.SetFocus()).toBe(true);
  host.run();
  expect(View.GetFocusedView()).toBe(view);

  const event = {} as never;
  // `push` returns the new length, which is never below 0, so each hook records its name and
  // returns false. The key therefore goes on to the next receiver.
  view.OnPreviewKeyDown = () => heard.push('preview') < 0;
  view.OnKeyDown = () => heard.push('key') < 0;
  view._setViewGroup({
    _OnPreviewKeyDown: () => heard.push('group preview') < 0,
    _OnKeyDown: () => heard.push('group key') < 0,
  } as never);
  view._OnPreviewKeyDown(event);
  view._OnKeyDown(event);
  expect(heard).toEqual([true, 'group preview', 'preview', 'key', 'group key']);

  // Destroying the focused view must clear the global focus, or it would point to a dead view.
  view._OnDestroy();
  expect(View.GetFocusedView()).toBeNull();
});

it('converts native view ids to a form that the platform accepts', () => {
  const view = new View();
  // A leading digit gets an underscore in front, and a dot becomes one. Of several hyphens just
  // the first is replaced: `a-b-c` turns into `a_b-c`.
  const names = ['3d.view-main-x', 'a-b-c', ''].map((id) => {
    view.SetPlatformTargetId(id);
    return view.GetPlatformTargetId();
  });
  expect(names).toEqual(['_3d_view_main-x', 'a_b-c', '']);
  // A view created with type -1 keeps `-1` as its id and ignores the new one.
  const inert = new View(-1);
  inert.SetPlatformTargetId('x');
  expect(inert.GetPlatformTargetId()).toBe('-1');
});
