/*
 * Exercises the UI context against a simulated host, from timers and script files to lifecycle
 * events, containers and shutdown. The tests share one host and one context, created at load, so
 * state carries over from one to the next. The lifecycle tests expect a context that nothing has
 * started yet, and the shutdown test has to stay last because it destroys the context and clears
 * shared state that the others use. Time passes when a test calls `advance` or `run`, so pending
 * callbacks run at known points.
 */
import { afterAll, describe, expect, it, vi } from 'vitest';
import { callScripts } from '../../../../host/bridge/scripts';
import { NativeView } from '../../../../host/views/NativeView';
import { startFramework } from '../../../../test/startFramework';
import { View } from '../../views/View';
import { untypedMessageType } from '../bridge/messageTypes';
import { DateFormat, TimeFormat } from '../enums';
import { PyxClientFx } from '../facade/PyxClientFx';
import { shared } from '../shared';
import { UiContext } from './UiContext';

const host = startFramework();
const context = UiContext.GetContext()!;

describe('delayed callbacks', () => {
  it('run once when the delay has passed, and never synchronously', () => {
    const callback = vi.fn();
    // The delay is rounded up to whole milliseconds, so 4.2 becomes 5: nothing may run after 4,
    // and the callback is due within the next 10.
    const identifier = context.RequestDelayedCallback(callback, 4.2);
    expect(identifier).toBeLessThan(-100);
    host.advance(4);
    expect(callback).not.toHaveBeenCalled();
    host.advance(10);
    expect(callback).toHaveBeenCalledTimes(1);
    expect(shared.s_objectInterfaces.has(identifier)).toBe(false);

    // Without a delay the host gets 0, yet the callback still has to wait until the host runs.
    context.RequestDelayedCallback(callback);
    expect(callback).toHaveBeenCalledTimes(1);
    host.run();
    expect(callback).toHaveBeenCalledTimes(2);
  });

  it('can be cancelled until they run', () => {
    const callback = vi.fn();
    const identifier = context.RequestDelayedCallback(callback, 5);
    context.CancelDelayedCallback(identifier);
    host.advance(5);
    // The timer still fires after a cancellation; it then removes the registration and skips the
    // callback. This second call therefore finds no entry and has to do nothing.
    context.CancelDelayedCallback(identifier);
    expect(callback).not.toHaveBeenCalled();
    expect(shared.s_objectInterfaces.has(identifier)).toBe(false);
  });
});

describe('script files', () => {
  it('run once per path, although every request calls back', () => {
    const script = vi.fn();
    const onLoad = vi.fn();
    host.files.set('js/once.js', script);
    context.ExecuteJavaScript('js/once.js', onLoad);
    context.ExecuteJavaScript('js/once.js', onLoad);
    expect(script).toHaveBeenCalledTimes(1);
    expect(onLoad).toHaveBeenCalledTimes(2);
  });

  it('throw to the caller when they fail, and can be tried again', () => {
    const onLoad = vi.fn();
    // The file does not exist yet, so the host throws. The path must then be forgotten, or the
    // next attempt would count it as loaded and call `onLoad` without running the script.
    expect(() => context.ExecuteJavaScript('js/late.js', onLoad)).toThrow();
    expect(onLoad).not.toHaveBeenCalled();
    const script = vi.fn();
    host.files.set('js/late.js', script);
    context.ExecuteJavaScript('js/late.js', onLoad);
    expect(script).toHaveBeenCalledTimes(1);
    expect(onLoad).toHaveBeenCalledTimes(1);
  });
});

// With or without the closing slash, the full paths must have exactly one slash before the name.
it.each(['file:///data/models/', 'file:///data/models'])('lists the entries of %s', (path) => {
  host.files.set('/data/models/a.pyx', 'model');
  // The directory `b` exists through the file inside it; the listing must show `b` itself and not
  // descend to `c.pyx`.
  host.files.set('/data/models/b/c.pyx', 'model');
  const callback = vi.fn();
  context.GetDirectoryEntries(path, callback);
  expect(callback).toHaveBeenCalledWith([
    { name: 'a.pyx', fullPath: '/data/models/a.pyx', isDirectory: false, isFile: true },
    { name: 'b', fullPath: '/data/models/b', isDirectory: true, isFile: false },
  ]);
});

it('formats dates with a medium date and a short time unless told otherwise', () => {
  // The exact text depends on the locale, so the results are compared with each other and not with
  // a fixed string.
  const date = '2024-05-06T07:08:00Z';
  const medium = context.FormatLocalizedDate(date, DateFormat.Medium, TimeFormat.Short);
  expect(medium).toContain('2024');
  expect(context.FormatLocalizedDate(date)).toBe(medium);
  expect(context.FormatLocalizedDate(date, DateFormat.Medium, TimeFormat.None)).not.toBe(medium);
});

describe('the lifecycle', () => {
  it('tracks the state that the host reports and notifies the listeners', () => {
    expect(context.IsStopped()).toBe(true);
    const onStart = vi.fn();
    context.RegisterStartMessageListener(onStart);
    expect(host.lifecycle('start')).toBe(0);
    expect(onStart).toHaveBeenCalledTimes(1);
    expect(context.IsStopped()).toBe(false);
    context.UnregisterStartMessageListener(onStart);
    host.lifecycle('stop');
    host.lifecycle('start');
    expect(onStart).toHaveBeenCalledTimes(1);
  });

  it('offers the back button to the listeners first, then to the hook', () => {
    const hook = vi.spyOn(context, 'OnBackButtonPressedAndroid').mockReturnValue(0);
    expect(host.lifecycle('back')).toBe(0);
    expect(hook).toHaveBeenCalledTimes(1);
    const take = () => true;
    context.RegisterBackButtonPressedAndroidMessageListener(take);
    // The listener returns true, which consumes the press: the host gets 1 and the hook's count
    // stays at 1.
    expect(host.lifecycle('back')).toBe(1);
    expect(hook).toHaveBeenCalledTimes(1);
    context.UnregisterBackButtonPressedAndroidMessageListener(take);
  });

  it('reports by how much the screen size changed', () => {
    const hook = vi.spyOn(context, 'OnAvailableScreenSizeChangeAndroid');
    host.resize(host.screen.width + 100, host.screen.height - 50);
    expect(hook).toHaveBeenCalledWith(100, -50);
    expect(shared.s_availableScreenWidth).toBe(host.screen.width);
  });
});

it('puts views into the containers that the host registers', () => {
  // Both views start with the id -1; registration has to give each its own, since removal goes by
  // id.
  const [left, right] = ['left', 'right'].map((name) => {
    const container = new NativeView(host, -1);
    host.registerContainer(name, container);
    return container;
  });
  expect(left.id).not.toBe(right.id);
  const container = shared.s_containerViews.get('right')!;
  expect(container.GetId()).toBe(right.id);
  const view = new View();
  container.AddView(view);
  expect(host.nativeOf(view).parent).toBe(right);

  callScripts('__removePyxClientFxJsView', right.id);
  expect(right.children).toEqual([]);
  expect(shared.s_containerViews.has('right')).toBe(false);

  const newLeft = host.registerContainer('left', new NativeView(host, -1));
  // The name `left` now belongs to a newer container, so removing the older one by its id must
  // leave that entry alone.
  callScripts('__removePyxClientFxJsView', left.id);
  expect(shared.s_containerViews.get('left')!.GetId()).toBe(newLeft);
});

it('rounds the point down when looking up a view, because the host takes only integers', () => {
  const view = new View();
  // Answers for exactly 10 and 20, so passing 10.9 through or rounding it to 11 would not find the
  // view.
  const getViewAtPoint = (x: number, y: number) => (x === 10 && y === 20 ? view.GetId() : -1);
  host.classes.define('com.vantrel.android.pyx.PortableUiViewProxy', { getViewAtPoint });
  expect(context.GetViewAtPoint(10.9, 20.2)).toBe(view);
});

describe('shutdown', () => {
  afterAll(() => host.run());

  it('leaves the destruction of views to the host, and later calls do nothing', () => {
    const view = new View();
    const onDestroy = vi.spyOn(view, 'OnDestroy');
    const late = vi.fn();
    // The timer and the message handler are both registered before the end, to show that neither
    // reaches its callback once the context is destroyed.
    context.RequestDelayedCallback(late);
    PyxClientFx.Messages.AddHandlerFunction(untypedMessageType('Late'), late);
    const atEnd = vi.spyOn(context, 'OnDestroy');

    expect(host.lifecycle('destroy')).toBe(0);
    expect(atEnd).toHaveBeenCalledTimes(1);
    expect(onDestroy).not.toHaveBeenCalled();
    expect(UiContext.GetContext()).toBeNull();
    expect(shared.s_views).toBeNull();
    expect(shared.s_platformInterface).toBeNull();

    host.bridge.send(untypedMessageType('Late'));
    host.run();
    expect(late).not.toHaveBeenCalled();
    // Lifecycle events can still arrive after destruction. They must return 0 and not call
    // `OnDestroy` a second time.
    expect(host.lifecycle('start')).toBe(0);
    expect(host.lifecycle('destroy')).toBe(0);
    expect(atEnd).toHaveBeenCalledTimes(1);
  });
});
