/*
 * Drives the simulated host with pointer input, wheel turns and key presses, and checks what
 * reaches the script views and where the focus ends up. Before each test the root is emptied and
 * given one recording panel, whose handlers append to a shared list of strings that the pointer
 * tests compare. Focus reports and timers are deferred, so a test has to run the host or advance
 * its clock before it can see their results. The later tests read the focused view back after each
 * key or change to the view tree.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { shared } from '../../src/pyxclientfx/core/shared';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { VerticalScrollView } from '../../src/pyxclientfx/views/scrolling/VerticalScrollView';
import { View } from '../../src/pyxclientfx/views/View';
import { rootView } from '../../test/screen';
import { startViews } from '../../test/startViews';
import { keyCode } from '../platform/keyCodes';

const host = startViews();
/**
 * The literal types of `as const` let `OnPointer${hook}` below type-check as the name of a
 * handler.
 */
const HOOKS = ['Down', 'Move', 'Up', 'Cancel', 'Enter', 'Leave'] as const;

let events: string[];
let panel: ContainerView;

// Runs before the nested `beforeEach` blocks, which rely on a fresh `panel`. Its window area is
// 100 to 300 on both axes.
beforeEach(() => {
  rootView().RemoveAllViews();
  events = [];
  panel = place(rootView(), 'panel', 100, 100, 200, 200);
});

/** Adds a view that records its pointer events under a name, with the point in the view's coordinates. */
function place(container: ContainerView, name: string, left: number, top: number, width: number, height: number) {
  const view = new ContainerView();
  view.SetLeftPosition(left);
  view.SetTopPosition(top);
  view.SetDimensions(width, height);
  view.SetBackgroundColor(255, 255, 255);
  container.AddView(view);
  for (const hook of HOOKS) {
    view[`OnPointer${hook}`] = (x: number, y: number) => {
      events.push(`${name} ${hook} ${x},${y}`);
      return true;
    };
  }
  return view;
}

describe('hit testing', () => {
  let front: ContainerView;
  beforeEach(() => {
    front = place(panel, 'front', 150, 150, 50, 50);
  });

  // The changes are functions because the table is built before `beforeEach` has created `front`
  // and `panel`.
  const cases: [string, () => void, string][] = [
    ['the topmost view', () => {}, 'front Down 10,10'],
    ['what lies behind a view without background', () => front.SetForcePointerEventsPassThrough(), 'panel Down 60,60'],
    ['what lies behind a view that is switched off', () => front.SetDisablePointerEvents(), 'panel Down 60,60'],
    ['what lies behind a hidden view', () => front.Hide(), 'panel Down 60,60'],
    ['a view where it was moved to', () => front.SetXTranslation(-5), 'front Down 15,10'],
    ['nothing of a view beyond its parent', () => panel.SetWidth(55), ''],
    [
      'a view that was sent behind another',
      () => {
        place(panel, 'other', 150, 150, 50, 50).SendToBack();
      },
      'front Down 10,10',
    ],
  ];
  test.each(cases)('%s', (_, change, expected) => {
    change();
    // The point lies 10,10 inside `front`, whose corner is at 150,150, and 60,60 inside `panel`.
    // Shifting `front` by -5 puts its left edge at 145, hence 15,10. A panel of width 55 ends at
    // 155, so the point misses both views although `front` itself would reach to 200.
    host.input.down({ x: 160, y: 160 });
    host.input.up();
    expect(events[0] ?? '').toBe(expected);
  });
});

test('a press belongs to the view where it began, wherever it goes', () => {
  place(rootView(), 'other', 400, 100, 100, 100);
  host.input.down({ x: 110, y: 120 });
  host.input.move({ x: 410, y: 120 });
  // Without a target, `up` releases at the last point, so no extra move precedes it.
  host.input.up();
  expect(events).toEqual(['panel Down 10,20', 'panel Move 310,20', 'panel Up 310,20']);
});

test('the mouse enters, presses and leaves', () => {
  host.input.click({ x: 110, y: 120 });
  host.input.move({ x: 10, y: 10 }, 'mouse');
  const names = events.map((event) => event.split(' ')[1]);
  // `click` first hovers, which gives Enter and Move. The release hovers once more at the same
  // point, which explains the second Move, and Leave comes only with the move to 10,10.
  expect(names).toEqual(['Enter', 'Move', 'Down', 'Up', 'Move', 'Leave']);
});

test('a destroyed view gets no further events of its press', () => {
  host.input.down(panel);
  rootView().RemoveView(panel);
  host.input.up();
  // Runs deferred work too, so an event that arrived late would also be counted.
  host.run();
  expect(events).toHaveLength(1);
});

describe('gestures', () => {
  let gestures: string[];
  beforeEach(() => {
    gestures = [];
    // `void` drops the number that `push` returns, so the handlers return undefined.
    const note = (name: string) => () => void gestures.push(name);
    Object.assign(panel, {
      OnPressGesture: note('tap'),
      OnLongPressGesture: note('long press'),
      OnLeftToRightSwipeGesture: note('right'),
      OnRightToLeftSwipeGesture: note('left'),
      OnTopToBottomSwipeGesture: note('down'),
      OnBottomToTopSwipeGesture: note('up'),
    });
  });

  test('reach only views that listen for them', () => {
    host.input.tap(panel);
    expect(gestures).toEqual([]);
  });

  test('a busy page does not take a tap for a long press', () => {
    panel.RegisterPlatformTargetPressGestureListener();
    host.input.down(panel);
    // The long press timer is due after 500 ms but reads a clock that is 900 ms ahead. Being 400
    // ms late, more than the 50 allowed, it waits another 50 ms instead of reporting. The release
    // comes within that wait, so the press still counts as a tap.
    const clock = vi.spyOn(host.clock, 'now', 'get').mockReturnValue(host.clock.now + 900);
    host.advance(500);
    clock.mockRestore();
    host.input.up();
    host.advance(1000);
    expect(gestures).toEqual(['tap']);
  });

  test.each([
    ['tap', () => host.input.tap(panel)],
    ['tap', () => host.input.click(panel)],
    ['long press', () => host.input.longPress(panel)],
    ['right', () => host.input.drag(panel, 80, 10)],
    ['left', () => host.input.drag(panel, -80, 10)],
    ['down', () => host.input.drag(panel, 10, 80)],
    ['up', () => host.input.drag(panel, 10, -80)],
  ])('%s', (expected, perform) => {
    panel.RegisterPlatformTargetPressGestureListener();
    perform();
    // Goes past the long press time and its catch-up wait, so a gesture reported twice or too late
    // would show up as a second entry.
    host.advance(1000);
    expect(gestures).toEqual([expected]);
  });
});

test('finger and wheel scroll what lies under them, and the pressed view’s press is cancelled', () => {
  const list = new VerticalScrollView();
  list.FitInView(panel, 0, 0, 0, 0);
  place(list, 'row', 100, 100, 50, 500);

  // The drag moves in four steps of 10. The first one already exceeds the slop of 8, so the list
  // scrolls from there on.
  host.input.drag({ x: 250, y: 250 }, 0, -40);
  expect(list.GetScrollOffset()).toBeGreaterThan(0);
  const before = list.GetScrollOffset();
  expect(host.input.wheel({ x: 250, y: 250 }, 0, 30)).toBe(true);
  // The wheel stops a running fling before it scrolls, so exactly 30 is added.
  expect(list.GetScrollOffset()).toBe(before + 30);

  events = [];
  host.input.drag({ x: 110, y: 250 }, 0, -40);
  // The list has scrolled by 40 and 30, so the row's top is at 30 and the press at 250 is 220
  // inside it. The cancel has the same point because the row has already moved 10 along with the
  // finger.
  expect(events.filter((event) => event.startsWith('row'))).toEqual(['row Down 10,220', 'row Cancel 10,220']);

  // The cover is a sibling of the list, not its child. The search for scrollable views stops at
  // the cover and then climbs to its parents, so it never comes to the list.
  const cover = place(panel, 'cover', 100, 100, 200, 200);
  expect(host.input.wheel(cover, 0, 30)).toBe(false);
});

test('a finger drags a view that lies over a list without scrolling the list', () => {
  const list = new VerticalScrollView();
  list.FitInView(panel);
  place(list, 'row', 100, 100, 200, 500);
  const handle = place(panel, 'handle', 150, 250, 40, 40);
  handle.OnPointerMove = (_x, y) => {
    // The drag starts at the handle's centre, 20 below its top, so `y - 20` is how far the finger
    // is ahead of the handle. With the first step of -30, `y` is -10 and the translation becomes
    // -30.
    handle.SetYTranslation(handle.GetYTranslation() + y - 20);
    return true;
  };
  host.input.drag(handle, 0, -120);
  expect([handle.GetYTranslation(), list.GetScrollOffset()]).toEqual([-120, 0]);
});

test('focus changes are reported asynchronously, and keys go to the focused view', () => {
  const keys: string[] = [];
  panel.SetFocusable(true);
  panel.OnKeyDown = () => {
    keys.push('panel');
    return true;
  };
  const context = shared.s_context!;
  context.OnKeyDown = () => {
    keys.push('app');
    return true;
  };

  host.keyboard.press('Enter');
  expect(panel.SetFocus()).toBe(true);
  // The host has moved the focus already, but the script side learns of it only when the deferred
  // notification runs.
  expect(View.GetFocusedView()).toBe(null);
  host.run();
  expect(View.GetFocusedView()).toBe(panel);
  host.keyboard.press('Enter');
  context.ClearFocus();
  // No `host.run()` is needed before this key, because keys follow the host's own focus, which
  // changes at once.
  host.keyboard.press('Enter');
  expect(keys).toEqual(['app', 'panel', 'app']);
});

test('unhandled Tab and arrow keys move the focus among the visible views', () => {
  // The app is offered a key before it may move the focus, so a handler that returned true would
  // stop the navigation.
  shared.s_context!.OnKeyDown = () => false;
  const names = new Map<View | null, string>();
  const add = (name: string, container: ContainerView, left: number, top: number) => {
    const view = place(container, name, left, top, 40, 40);
    view.SetFocusable(true);
    names.set(view, name);
  };
  const press = (key: string, shift = false) => {
    host.keyboard.press(key, { shift });
    host.run();
    return names.get(View.GetFocusedView());
  };
  add('a', panel, 100, 100);
  add('b', panel, 160, 100);
  add('c', panel, 100, 160);
  // The fourth Tab wraps from `c` to `a`, and Shift+Tab wraps back to `c`.
  expect([press('Tab'), press('Tab'), press('Tab'), press('Tab'), press('Tab', true)].join('')).toBe('abcac');
  // The second Right finds nothing beyond `b`, so the focus stays there.
  expect([press('Up'), press('Right'), press('Right'), press('Left')].join('')).toBe('abba');

  // The cover hides `a`, `b` and `c`, which leaves `d` as the only stop.
  add('d', place(rootView(), 'cover', 0, 0, 1024, 768), 0, 0);
  expect([press('Tab'), press('Tab')].join('')).toBe('dd');
});

test('Tab goes from line to line, in whatever order the views were added, and comes to what lies above them last', () => {
  shared.s_context!.OnKeyDown = () => false;
  const names = new Map<View | null, string>();
  const add = (name: string, left: number, top: number) => {
    const view = place(rootView(), name, left, top, 40, 40);
    view.SetFocusable(true);
    names.set(view, name);
  };
  // `b` is 4 lower than `a` and `c` but still counts as on their line, so the left edge decides
  // there. `e` overlaps `a` and was added after it, so it comes after `d` even though it starts
  // higher up.
  add('d', 0, 60);
  add('b', 60, 4);
  add('c', 120, 0);
  add('a', 0, 0);
  add('e', 20, 20);
  const visited = ['a', 'b', 'c', 'd', 'e'].map(() => {
    host.keyboard.press('Tab');
    host.run();
    return names.get(View.GetFocusedView());
  });
  expect(visited.join('')).toBe('abcde');
});

test('Tab passes a scrolling list while it is empty', () => {
  shared.s_context!.OnKeyDown = () => false;
  const list = new VerticalScrollView();
  list.SetDimensions(100, 100);
  list.SetBackgroundColor(0xffffffff);
  rootView().AddView(list);
  const pressTab = () => {
    host.keyboard.press('Tab');
    host.run();
    return View.GetFocusedView();
  };
  expect(pressTab()).toBe(null);
  // The row is not focusable, so the list itself takes the focus once it has content.
  place(list, 'row', 0, 0, 40, 40);
  expect(pressTab()).toBe(list);
});

test('the focus never stays where the user cannot see it', () => {
  shared.s_context!.OnKeyDown = () => false;
  const add = (container: ContainerView, left: number, top: number) => {
    const view = place(container, 'entry', left, top, 40, 40);
    view.SetFocusable(true);
    return view;
  };
  const settled = () => {
    host.run();
    return View.GetFocusedView();
  };
  const first = add(rootView(), 0, 0);
  const [left, right] = [add(panel, 0, 0), add(panel, 100, 0)];
  // The Tab also switches on the visible focus. Without that, the host doesn't look for a new
  // focus when views change.
  host.keyboard.press('Tab');
  expect(settled()).toBe(left);

  const cover = place(rootView(), 'cover', 0, 0, 1024, 768);
  const inCover = add(cover, 500, 500);
  expect(settled()).toBe(inCover);
  rootView().RemoveView(cover);
  expect(settled()).toBe(left);

  panel.RemoveView(left);
  const successor = add(panel, 0, 0);
  expect(settled()).toBe(successor);
  successor.Hide();
  expect(settled()).toBe(right);
  panel.Hide();
  expect(settled()).toBe(first);
  rootView().RemoveView(first);
  // Lets the host settle while nothing can take the focus, so that `loaded` appears only
  // afterwards.
  settled();
  const loaded = add(rootView(), 0, 100);
  expect(settled()).toBe(loaded);
  panel.Show();
  // Clearing the focus on purpose is respected, although `loaded` and `right` could take it.
  shared.s_context!.ClearFocus();
  expect(settled()).toBe(null);
});

test.each([
  ['hidden', () => panel.Hide()],
  ['covered', () => place(rootView(), 'cover', 0, 0, 1024, 768)],
])('a key does not press a button that was %s while the user worked with a pointer', (_, putAway) => {
  const button = place(panel, 'button', 0, 0, 40, 40);
  const keys: number[] = [];
  button._Describe = () => ({ role: 'button' });
  // `push` returns the new length, so the handler records the code and also reports the key as
  // used.
  button.OnKeyDown = ({ Code }) => keys.push(Code) > 0;
  button.SetFocusable(true);
  button.SetFocus();
  // Hits no view, so the button keeps the focus and still gets the Space. The host is in pointer
  // mode, so `putAway` doesn't move the focus. Only the next key press finds the button out of
  // reach and clears the focus before it is sent.
  host.input.tap({ x: 900, y: 700 });
  host.keyboard.press('Space');
  putAway();
  host.run();
  host.keyboard.press('Enter');
  expect(keys).toEqual([keyCode('Space')]);
});

test('each key has a code of its own', () => {
  const codes = Object.entries(shared.s_context!.Keyboard.KeyCodes);
  // A set merges equal codes, so two keys sharing one would lower the size. A new key with its own
  // code raises the number.
  expect(new Set(codes.map(([, code]) => code)).size).toBe(66);
  // Plain objects inherit a property of this name, so the lookup must not mistake it for a key. An
  // unknown name gives 0.
  expect(keyCode('constructor')).toBe(0);
});
