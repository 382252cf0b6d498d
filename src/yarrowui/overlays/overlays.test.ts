/*
 * Exercises the toast and the developer overlay on a simulated 1000 by 800 host, where the tests
 * advance the clock and send taps and drags. The root view is shared, so it is emptied after each
 * test.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { frameOf, rootView } from '../../../test/screen';
import { startLibrary } from '../../../test/startLibrary';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { YarrowUiDebug } from './YarrowUiDebug';
import { YarrowUiToast } from './YarrowUiToast';

const host = startLibrary({ width: 1000, height: 800 });

afterEach(() => rootView().RemoveAllViews());

describe('YarrowUiToast', () => {
  it('ends a replaced display once, and shows the next for its full time', () => {
    const toast = new YarrowUiToast(rootView());
    const onTimeout = vi.fn();
    toast.Display('First', '', 1000, onTimeout);
    host.advance(600);
    // Replacing at 600 fires the first timeout handler at once and starts a new second, due at
    // 1600. A leftover first timer would hide the banner at 1000, within the next advance.
    toast.Display('Second', '', 1000);
    host.advance(999);
    expect(toast.IsVisible()).toBe(true);
    host.advance(1);
    expect(toast.IsVisible()).toBe(false);
    expect(onTimeout).toHaveBeenCalledTimes(1);
  });

  it('keeps a message that a handler displays, and skips the timeout handler after a press', () => {
    const toast = new YarrowUiToast(rootView());
    const onTimeout = vi.fn();
    const showRestored = () => toast.Display('Restored', '', 1000, () => toast.Display('Saved', '', 1000));
    toast.Display('Deleted', 'Undo', 1000, onTimeout, showRestored);
    // The press clears the toast before its handler runs, so "Restored" survives; its empty button
    // text hides the button.
    host.input.tap(toast.m_button);
    expect([toast.m_message, toast.IsVisible(), toast.m_button.IsVisible()]).toEqual(['Restored', true, false]);
    // The timeout handler also runs after the clearing, so the "Saved" it displays stays.
    host.advance(1000);
    expect([toast.m_message, toast.IsVisible()]).toEqual(['Saved', true]);
    expect(onTimeout).not.toHaveBeenCalled();
  });
});

it('resizes and outlines a view group with the developer overlay', () => {
  const container = new ContainerView();
  container.Configure({ border: { width: 3, color: 0x112233ff } });
  container.FitInView(rootView());
  container.LoadViewGroup(ViewGroup);
  YarrowUiDebug.ShowControls(container.GetLoadedViewGroup());
  host.run();
  const [handle, , toggle] = container.GetViews();

  host.input.drag(handle, -200, 50);
  // Dragging 200 to the left narrows 1000 to 800, while the 50 downwards leaves the height
  // unchanged.
  expect(frameOf(container)).toEqual([0, 0, 800, 800]);
  host.input.tap(toggle);
  expect(container.GetBorderColor()).toBe(0xff00ffff);
  // The second tap must bring back the configured border, width included.
  host.input.tap(toggle);
  expect([container.GetBorderWidth(), container.GetBorderColor()]).toEqual([3, 0x112233ff]);
});
