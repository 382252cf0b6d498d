import { expect, it, vi } from 'vitest';
import { startFramework } from '../../../../test/startFramework';
import { ContainerView } from '../../views/ContainerView';
import { View } from '../../views/View';
import { shared } from '../shared';
import { UiContext } from './UiContext';
import { ViewContext } from './ViewContext';

const host = startFramework();
const root = UiContext.GetContext()!.GetDefaultViewContext().GetContainerView()!;

function addTo<T extends View>(container: ContainerView, view: T): T {
  container.AddView(view);
  return view;
}

/** Creates a screen inside a container of the default screen. */
function placeScreen(): ViewContext {
  const place = addTo(root, new ContainerView());
  place.SetDimensions(300, 200);
  const screen = new ViewContext();
  screen.SetPlatformContainerView(place);
  screen.Add();
  host.run();
  return screen;
}

it('holds views until its native container is destroyed, and again once that is recreated', () => {
  const screen = placeScreen();
  const container = screen.GetContainerView()!;
  const children = [1, 2, 3].map(() => addTo(container, new View()));
  const onDestroyed = vi.spyOn(screen, 'OnPlatformContainerViewDestroyed').mockImplementation(() => {
    expect(children.some((child) => child.__destroyed)).toBe(false);
  });

  screen.Detach();
  host.run();
  expect(onDestroyed).toHaveBeenCalledTimes(1);
  expect(children.every((child) => child.__destroyed && !shared.s_views!.has(child.GetId()))).toBe(true);
  expect(container.__destroyed).toBe(false);

  screen.Attach();
  host.run();
  const child = addTo(container, new View());
  expect(child.m_viewContext).toBe(screen);
});

it('is destroyed when removed, and leaves nothing in the view registry', () => {
  const before = shared.s_views!.size;
  const place = addTo(root, new ContainerView());
  const screen = new ViewContext();
  screen.SetPlatformContainerView(place);
  screen.Add();
  host.run();
  screen.Remove();
  host.run();
  root.RemoveView(place);

  expect(screen.GetContainerView()).toBeNull();
  expect(shared.s_views!.size).toBe(before);
  expect(() => screen.Show()).not.toThrow();
});

it('notifies its listeners of the size of its container', () => {
  const screen = placeScreen();
  const listener = vi.fn();
  screen.RegisterMessageListener('VLC', listener);
  host.run();
  expect(listener).toHaveBeenLastCalledWith(expect.any(Number), expect.any(Number), 300, 200);

  screen.UnregisterContainerViewLayoutChangedListener(listener);
  listener.mockClear();
  screen.GetContainerView()!._OnLayoutChanged(0, 0, 150, 100);
  expect(listener).not.toHaveBeenCalled();
  expect(screen.GetContainerView()!.m_width).toBe(150);
});

it('assigns views to the context that creates them, even after a constructor has thrown', () => {
  const outer = placeScreen();
  const inner = placeScreen();
  class Failing extends View {
    constructor() {
      super();
      throw new Error('no');
    }
  }
  class Nesting extends View {
    override _InitFields(): void {
      super._InitFields();
      expect(inner.AllocateView(View).m_viewContext).toBe(inner);
      expect(() => inner.AllocateView(Failing)).toThrow('no');
    }
  }
  expect(outer.AllocateView(Nesting).m_viewContext).toBe(outer);
  expect(shared.s_tmpViewContext).toBeNull();
});
