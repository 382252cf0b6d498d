/*
 * Checks the basic stack without tabs: the order of its widgets, which one is active, what happens
 * to hidden and removed ones, and which size it asks for or accepts. The tests call the stack
 * directly and set the state and the merge flag of a plain zone by hand. Results are read from the
 * visibility of the widgets and from a spy on the message that the active widget has changed. Each
 * test starts with a new zone, stack and spy, and with a root view that has been emptied.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { makeWidget } from '../../../../test/widgets/widgets';
import type { SizedWidget } from '../../../../test/widgets/zonedStage';
import { openStage, PlainZone } from '../../../../test/widgets/zones';
import { ConfigurableUiEvent, ZoneState } from '../enums';
import { getManager } from '../getManager';
import { ZonesContainer } from '../grid/ZonesContainer';
import { WidgetStack } from './WidgetStack';

startFramework();

let zone: PlainZone;
let stack: WidgetStack;
let selected: ReturnType<typeof vi.fn<() => boolean>>;

beforeEach(() => {
  rootView().RemoveAllViews();
  openStage(null);
  selected = vi.fn(() => false);
  getManager().RegisterMessageListener(ConfigurableUiEvent.StackActiveWidgetChanged, selected);
  zone = new PlainZone(new ZonesContainer(), 'topLeft');
  stack = new WidgetStack(zone as never);
  rootView().AddView(stack);
});

function add(id: string, priority?: number): SizedWidget {
  const widget = makeWidget(id, { priority });
  // Selects the widget as well, so after several calls the last one added is active and the spy
  // has been called for each.
  stack.AddWidget(widget);
  return widget;
}

function shown(): string[] {
  // Looks at all widgets in the stack and not just at the active one, so a second visible widget
  // would show up.
  return stack.m_widgets.filter((widget) => widget.IsVisible()).map((widget) => widget.GetConfigurableUiControlId());
}

test('widgets with a priority come first, the highest at the front', () => {
  // The second 5 goes behind the first, because a widget is placed before the first one with a
  // strictly lower priority. The 0 ends up behind the widget without a priority, so it counts as
  // having none.
  const priorities = [5, undefined, 9, 5, 0];
  priorities.forEach((priority, index) => {
    add(`${priority}#${index}`, priority);
  });
  const ids = stack.m_widgets.map((widget) => widget.GetConfigurableUiControlId());
  expect(ids).toEqual(['9#2', '5#0', '5#3', 'undefined#1', '0#4']);
});

describe('the active widget', () => {
  test('is the one added last, unless the caller opts out, and is the only visible one', () => {
    const [a, b] = [add('a'), add('b')];
    expect(shown()).toEqual(['b']);
    // Without selection the widget is hidden on insertion and the message is not sent, so the spy
    // keeps its two calls.
    stack.AddWidget(makeWidget('c'), false);
    expect(shown()).toEqual(['b']);
    expect(selected.mock.calls).toEqual([
      [stack, a],
      [stack, b],
    ]);
  });

  test('changes only to another widget of the stack, or with force', () => {
    const [a, b] = [add('a'), add('b')];
    selected.mockClear();
    expect(stack.ChangeActiveWidget(b)).toBe(false);
    expect(stack.ChangeActiveWidget(makeWidget('stranger'))).toBe(false);
    expect(selected).not.toHaveBeenCalled();
    // Force repeats the selection and its message even though b is active already.
    expect(stack.ChangeActiveWidget(b, true)).toBe(true);
    expect(stack.ChangeActiveWidget(a)).toBe(true);
    expect(shown()).toEqual(['a']);
    expect(stack.ChangeActiveWidget(null)).toBe(true);
    expect(shown()).toEqual([]);
    expect(selected).toHaveBeenLastCalledWith(stack, null);
  });

  // The columns are the active widget, the one that leaves and the one active afterwards. In the
  // middle, index 1 stays and now holds c. At the end, index 2 is cut to the last one, 1, which is
  // b. If a leaves before c, c moves from 2 to 1 and stays active.
  test.each([
    ['the active one in the middle', 'b', 'b', 'c'],
    ['the active one at the end', 'c', 'c', 'b'],
    ['one before it', 'c', 'a', 'c'],
    ['one after it', 'a', 'c', 'a'],
  ])('when %s leaves', (_name, active, leaving, next) => {
    const widgets = new Map(['a', 'b', 'c'].map((id) => [id, add(id)]));
    stack.ChangeActiveWidget(widgets.get(active)!);
    selected.mockClear();
    stack.HideWidget(widgets.get(leaving)!);
    expect(stack.GetActiveWidget()).toBe(widgets.get(next));
    // If the same widget stays active, the selection returns early and sends no message.
    expect(selected).toHaveBeenCalledTimes(active === next ? 0 : 1);
  });

  test('is not replaced when the caller says so', () => {
    const [a, b] = [add('a'), add('b')];
    stack.RemoveWidget(a, false);
    expect(stack.GetActiveWidget()).toBe(b);
    // Here the active widget itself leaves, so without a replacement the stack has none, rather
    // than still referring to b.
    stack.RemoveWidget(b, false);
    expect(stack.GetActiveWidget()).toBeNull();
  });
});

test('a removed widget is destroyed, unless it has moved to another parent', () => {
  const [a, b] = [add('a'), add('b')];
  // The stack still lists b, but is no longer its parent, so removal takes it off the list without
  // destroying it.
  b.ChangeParent(rootView());
  stack.RemoveWidget(a);
  stack.RemoveWidget(b);
  expect([a.__destroyed, !!b.__destroyed, stack.IsEmpty()]).toEqual([true, false, true]);
});

test('hidden widgets are kept separately until they are shown again or removed', () => {
  const widget = add('a');
  stack.HideWidget(widget);
  // Hiding twice must not store the widget twice: adding it again takes one entry off the hidden
  // list, and a second would remain.
  stack.HideWidget(widget);
  expect([stack.IsEmpty(), stack.HasHiddenWidgets(), stack.ContainsWidget(widget)]).toEqual([true, true, false]);
  stack.AddWidget(widget);
  expect([stack.GetWidgetCount(0), stack.HasHiddenWidgets()]).toEqual([1, false]);
  stack.HideWidget(widget);
  // A hidden widget is no longer in the open list but still a child of the stack, so removal has
  // to destroy it even though it has no index.
  stack.RemoveWidget(widget);
  expect([stack.HasHiddenWidgets(), widget.__destroyed]).toEqual([false, true]);
});

test('a widget that showed elsewhere meanwhile does not cover the active one when it comes back', () => {
  const [a, b] = [add('a'), add('b')];
  a.ChangeParent(rootView());
  a.Show();
  a.ChangeParent(stack);
  // The widget never left the stack's list, so this does not insert or select it, but hides it
  // because b is active.
  stack.AddWidget(a);
  expect(shown()).toEqual(['b']);
  expect(stack.GetActiveWidget()).toBe(b);
});

test('a listener that handles an event keeps it from later ones and from the stack', () => {
  const first = {
    OnSelectWidget: vi.fn(() => true),
    OnAddWidget: vi.fn(() => false),
    OnRemoveWidget: vi.fn(() => true),
  };
  const second = { OnSelectWidget: vi.fn(), OnAddWidget: vi.fn(), OnRemoveWidget: vi.fn() };
  stack.AddStackEventListener(first);
  stack.AddStackEventListener(second);
  const own = [vi.spyOn(stack, '_OnSelectWidget'), vi.spyOn(stack, '_OnAddWidget'), vi.spyOn(stack, '_OnRemoveWidget')];
  const widget = add('a');
  // Listeners hear of the removal before the stack checks whether the widget was among its open
  // ones, so a stranger is enough to trigger it.
  stack.RemoveWidget(makeWidget('stranger'));
  expect([first, second].map((l) => l.OnSelectWidget.mock.calls.length)).toEqual([1, 0]);
  expect([first, second].map((l) => l.OnAddWidget.mock.calls.length)).toEqual([1, 1]);
  expect([first, second].map((l) => l.OnRemoveWidget.mock.calls.length)).toEqual([1, 0]);
  // Only the add event gets past the first listener, which returns false for it.
  expect(own.map((hook) => hook.mock.calls.length)).toEqual([0, 1, 0]);
  stack.RemoveStackEventListener(first);
  // The widget is active already, so force is needed to send the event again.
  stack.ChangeActiveWidget(widget, true);
  expect(second.OnSelectWidget).toHaveBeenCalledExactlyOnceWith(widget);
});

test('the active widget determines the size; its zone settings need the size of a card', () => {
  const size = () => [stack.GetRequestedWidth(ZoneState.Open), stack.GetRequestedHeight(ZoneState.Open)];
  expect(size()).toEqual([0, 0]);
  const widget = add('a');
  widget.wanted = [200, 300];
  expect(size()).toEqual([200, 300]);
  widget._SetIsZoneSettingsOpen(true);
  // The width rises to the card's 320, while the height of 300 already suffices.
  expect(size()).toEqual([320, 300]);
});

test('an open merged zone lays the stack out itself; afterwards the last size applies again', () => {
  const sizes = () => [stack.IsWidthFixed(), stack.m_width, stack.IsHeightFixed(), stack.m_height];
  stack.SetContentWidth(100);
  stack.SetContentHeight(50);
  zone.isMerged = true;
  zone.state = ZoneState.Open;
  // Both calls return the size they were given, although the stack does not take it while the open
  // merged zone holds the layout.
  expect([stack.SetContentWidth(300), stack.SetContentHeight(200)]).toEqual([300, 200]);
  stack.SetWidth(70);
  expect(sizes()).toEqual([false, 0, false, 0]);
  zone.state = ZoneState.Minimized;
  stack.ApplyLastContentDimensions();
  // Minimizing releases the layout. The remembered 300 by 200 applies, not the earlier 100 by 50
  // and not the 70, since SetWidth does not change what is remembered.
  expect(sizes()).toEqual([true, 300, true, 200]);
});
