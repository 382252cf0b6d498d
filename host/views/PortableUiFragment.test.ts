/*
 * Runs screens against a started host and checks which container callbacks the scripts get, and in
 * what order. `makeScreen` puts a container view into the root view as the screen's place and logs
 * each callback in `told`. Requests take effect only when `host.run()` lets the scheduled work
 * proceed, so the tests alternate requests with runs. All tests share one host and its root view.
 */
import { expect, test } from 'vitest';
import { ViewContext } from '../../src/pyxclientfx/core/contexts/ViewContext';
import { shared } from '../../src/pyxclientfx/core/shared';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import { rootView } from '../../test/screen';
import { startFramework } from '../../test/startFramework';

const host = startFramework();

/** Creates a screen in its own container, and records the host's calls to it. */
function makeScreen() {
  const place = new ContainerView();
  rootView().AddView(place);
  const screen = new ViewContext();
  const told: string[] = [];
  screen.OnPlatformContainerViewCreated = () => void told.push('created');
  screen.OnPlatformContainerViewDestroyed = () => void told.push('lost');
  screen.OnDestroy = () => void told.push('gone');
  screen.SetPlatformContainerView(place);
  return { place, screen, told };
}

test('a screen is notified of its container asynchronously, and of its destruction in the right order', () => {
  const { screen, told } = makeScreen();
  screen.Add();
  expect(told).toEqual([]);
  host.run();
  expect(told).toEqual(['created']);
  screen.Remove();
  // A repeated removal must add nothing: 'lost' and 'gone' are each expected once.
  screen.Remove();
  host.run();
  expect(told).toEqual(['created', 'lost', 'gone']);
});

test('a screen whose parent view is destroyed loses its container', () => {
  const { place, screen, told } = makeScreen();
  screen.Add();
  host.run();
  // Only the place goes, not the screen itself, so 'gone' must not follow 'lost'.
  rootView().RemoveView(place);
  host.run();
  expect(told).toEqual(['created', 'lost']);
});

test('a screen that is shown again keeps nothing from the first time', () => {
  const { screen } = makeScreen();
  screen.Add();
  host.run();
  const container = screen.GetContainerView()!;
  container.AddView(new ContainerView());
  screen.Detach();
  screen.Attach();
  host.run();
  // The scripts never removed the child they added, so the host has to empty the container when it
  // detaches the screen.
  expect(host.nativeOf(container).children).toEqual([]);
  expect(container.GetWidth()).toBe(shared.s_availableScreenWidth);
});
