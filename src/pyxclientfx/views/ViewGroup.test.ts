/*
 * Checks how screens load, present one another, hide and unload inside a container, mostly by
 * comparing the order of lifecycle events. The hooks of `Screen` and two broadcast listeners
 * append strings such as "P load" to the shared `events` log, which the tests then read or drain.
 * Each test gets a new container under one common root and an empty log. Class registrations and
 * listeners outlive a test, so reusing a name such as "P" replaces its earlier registration.
 */
import { beforeEach, expect, it } from 'vitest';
import { rootView } from '../../../test/screen';
import { startViews } from '../../../test/startViews';
import { Theme } from '../theming/themes/Theme';
import { ContainerView } from './ContainerView';
import { View } from './View';
import { ViewGroup } from './ViewGroup';

const host = startViews();
const root = rootView();

let events: string[] = [];
let container: ContainerView;

/** A screen that records its lifecycle events. */
class Screen extends ViewGroup {
  static readonly Name: string = 'Screen';
  override GetName(): string {
    // Reads the static through the constructor, so a subclass changes its logged and registered
    // name by overriding `Name` alone.
    return (this.constructor as typeof Screen).Name;
  }
  override OnLoad(_params?: unknown): void {
    this._Note('load');
  }
  override OnActivate(): void {
    this._Note('activate');
  }
  override OnDeactivate(): void {
    this._Note('deactivate');
  }
  override OnUnload(): void {
    this._Note('unload');
  }
  override OnDestroy(): void {
    this._Note('destroy');
  }
  _Note(event: string): void {
    events.push(`${this.GetName()} ${event}`);
  }
}

/**
 * Makes and registers a screen class whose `build` runs inside `OnLoad`, after "load" is logged
 * and before the group's views enter the container.
 */
function screenNamed(name: string, build?: (screen: Screen) => void): typeof Screen {
  const NamedScreen = class extends Screen {
    static override readonly Name = name;
    override OnLoad(params?: unknown): void {
      super.OnLoad(params);
      build?.(this);
    }
  };
  ViewGroup.RegisterViewGroupConstructor(NamedScreen, name);
  return NamedScreen;
}

// The message handler is shared by all groups, so registering once covers every test. The cast
// holds because every group loaded here extends `Screen`.
for (const code of ['VGL', 'VGU'] as const) {
  ViewGroup._GetMessageHandler().RegisterMessageListener(code, (group) => void (group as Screen)._Note(code));
}

beforeEach(() => {
  container = root.AddView(new ContainerView())!;
  events = [];
});

/**
 * Returns whatever the container holds afterwards, which is a different screen if the given one
 * loads another from its `OnLoad`.
 */
function load(screen: typeof Screen): Screen {
  container.LoadViewGroup(screen);
  return container.GetLoadedViewGroup() as Screen;
}

/** The events since the last call. */
function takeEvents(): string[] {
  return events.splice(0);
}

it('runs screens, and the screens that they present, through their lifecycle', () => {
  const p = load(screenNamed('P'));
  expect(takeEvents()).toEqual(['P load', 'P activate', 'P VGL']);

  expect(p.PresentViewGroupByName('unknown')).toBe(false);
  screenNamed('Q');
  expect(p.PresentViewGroupByName('Q')).toBe(true);
  // P is deactivated only after Q's `OnLoad` has run, because `_Load` notifies the presenting
  // group between loading and activation.
  expect(takeEvents()).toEqual(['Q load', 'P deactivate', 'Q activate', 'Q VGL']);

  const leaving = (name: string) => ['VGU', 'deactivate', 'unload', 'destroy'].map((event) => `${name} ${event}`);
  p.PresentViewGroup(screenNamed('R'));
  // Replacing Q unloads it completely first. P is therefore briefly active again before R loads
  // and deactivates it.
  expect(takeEvents()).toEqual([...leaving('Q'), 'P activate', 'R load', 'P deactivate', 'R activate', 'R VGL']);

  p.GetPresentedViewGroup()!.PresentViewGroup(screenNamed('S'));
  takeEvents();
  container.UnloadLoadedViewGroup();
  // Unloading starts at the top of the stack: P first unloads R, which first unloads S. Each group
  // beneath is reactivated before its own unloading goes on.
  expect(takeEvents()).toEqual([...leaving('S'), 'R activate', ...leaving('R'), 'P activate', ...leaving('P')]);
  expect([p.GetPresentedViewGroup(), container.GetLoadedViewGroup()]).toEqual([null, null]);
});

it('is destroyed after its views, also when the container is destroyed', () => {
  const build = (screen: Screen) => {
    screen.AddView(new View()).OnDestroy = () => void events.push('view');
  };
  load(screenNamed('P', build));
  takeEvents();
  root.RemoveView(container);
  // "view" comes between "unload" and "destroy" because `Unload` removes the recorded views after
  // `OnUnload` and before `_OnDestroy`.
  expect(takeEvents()).toEqual(['P VGU', 'P deactivate', 'P unload', 'view', 'P destroy']);
});

it('adds its views to the container after loading, with its themes, and removes them on unload', () => {
  const theme = new Theme();
  const own = new View();
  const [first, second] = [new View(), new View()];
  const screen = load(
    screenNamed('Recording', (group) => {
      group.AddThemeForViews(theme);
      // Added directly to the container, this view is not recorded by the group, so it comes first
      // in the container and survives `Unload`.
      group.GetContainerView().AddView(own);
      group.AddView(first);
      group.AddView(second);
      expect(first.GetParent()).toBeNull();
    }),
  );
  expect(container.GetViews()).toEqual([own, first, second]);
  expect(second.m_themes).toEqual([theme]);

  screen.Unload();
  expect(container.GetViews()).toEqual([own]);
  expect([own, first, second].map((view) => view.__destroyed)).toEqual([false, true, true]);

  // After unloading, the group has a placeholder container and no theme list, so late calls like
  // these must have no effect and must not throw.
  const straggler = new View();
  expect(screen.GetContainerView().AddView(straggler)).toBe(straggler);
  expect(straggler.GetParent()).toBeNull();
  screen.AddThemeForViews(theme);
  screen.Hide();
});

it('is replaced by the next screen although its hooks throw', () => {
  const view = new View();
  const Broken = screenNamed('Broken', (screen) => screen.AddView(view));
  Broken.prototype.OnUnload = () => {
    throw new Error('Broken');
  };
  container.LoadViewGroup(Broken);
  // The error still reaches the caller, but only after the remaining unload steps have run and the
  // next screen is loaded.
  expect(() => container.LoadViewGroup(screenNamed('Next'))).toThrow('Broken');
  expect([container.GetLoadedViewGroup()?.GetName(), view.__destroyed]).toEqual(['Next', true]);
  expect(events).toContain('Broken destroy');
});

it('stops loading a screen that loads another one', () => {
  const next = screenNamed('Next');
  const abandoned = new View();
  load(
    screenNamed('Forwarding', (group) => {
      group.AddView(abandoned);
      group.GetContainerView().LoadViewGroup(next);
    }),
  );
  expect(container.GetLoadedViewGroup()).toBeInstanceOf(next);
  expect(container.GetViews()).toEqual([]);
  // Forwarding is destroyed during its own `OnLoad`, so `_Load` skips its activation and "VGL".
  // `Unload` calls `OnDeactivate` regardless, hence a deactivation without an activation.
  expect(events.filter((event) => /activate|VGL/.test(event))).toEqual([
    'Forwarding deactivate',
    'Next activate',
    'Next VGL',
  ]);
});

it('leaves no presented screen behind when screens present others while unloading', () => {
  const third = screenNamed('Third');
  class Insisting extends Screen {
    static override readonly Name = 'Insisting';
    override OnUnload(): void {
      super.OnUnload();
      // Asks the group beneath for a new screen in the middle of unloading. `PresentViewGroup`
      // ignores this while that group is replacing its presented group or is itself unloading.
      this.GetPresentingViewGroup()?.PresentViewGroup(Insisting);
    }
  }
  const base = load(screenNamed('Base'));
  base.PresentViewGroup(Insisting);
  base.PresentViewGroup(third);
  expect(base.GetPresentedViewGroup()).toBeInstanceOf(third);
  base.PresentViewGroup(Insisting);
  container.UnloadLoadedViewGroup();

  const count = (event: string) => events.filter((e) => e.endsWith(event)).length;
  // The four loads are Base, Insisting, Third and Insisting again. An equal number of unloads
  // shows that no extra screen was created or left over.
  expect(count(' VGL')).toBe(4);
  expect(count(' VGU')).toBe(4);
});

it('does nothing without a container, and tolerates views that are already destroyed', () => {
  const group = new Screen();
  const view = group.AddView(new View());
  // Adding the view twice records it twice, so later steps meet the same view again.
  group.AddView(view);
  group.Hide();
  expect([group.IsVisible(), view.m_visible]).toEqual([false, false]);
  group.ToggleVisibility();
  expect(view.m_visible).toBe(true);
  expect(group.PresentViewGroupByName('Screen')).toBe(false);
  group.PresentViewGroup(Screen);
  expect(events).toEqual([]);

  group._Load(false, container);
  // Destroys the view while the group still lists it, so `Unload` has to cope with a view that is
  // already gone.
  container.RemoveView(view);
  group.Unload();
  group.Unload();
  // The second `Unload` runs on a destroyed group and broadcasts "VGU" again, which makes two.
  expect(events.filter((event) => event === 'Screen VGU')).toHaveLength(2);
});

it('hides the container when it holds as many views as the group', () => {
  const view = new View();
  const screen = load(screenNamed('Whole', (group) => void group.AddView(view)));
  screen.Hide();
  // One view in each makes the counts equal, so only the container is toggled and the view keeps
  // its own flag.
  expect([container.m_visible, view.m_visible]).toEqual([false, true]);
  // Must come before the next `AddView`: with two views against one, `Show` would reach only the
  // group's view and leave the container hidden.
  screen.Show();
  container.AddView(new View());
  screen.Hide();
  expect([container.m_visible, view.m_visible]).toEqual([true, false]);
});

it('receives the pointer events that its views leave unhandled', () => {
  const view = new View();
  const screen = load(screenNamed('Touched', (group) => void group.AddView(view)));
  const heard: unknown[][] = [];
  // `push` returns the new length, so the comparison is true and the hook reports the event as
  // handled.
  screen.OnPointerDown = (...args) => heard.push(args) > 0;
  view._OnPointerDown(3, 4, 0, false, true);
  view.OnPointerDown = () => true;
  view._OnPointerDown(5, 6, 0, false, true);
  // Only the first event arrives, since the view's own hook handles the second. The view's fourth
  // argument is not passed on.
  expect(heard).toEqual([[3, 4, 0, true]]);
});

it('runs a script file once to register an unknown name', () => {
  let runs = 0;
  host.files.set('screens/Late.js', () => {
    runs++;
    screenNamed('Late');
  });
  const base = load(screenNamed('Host'));
  base.PresentViewGroupFromFile('screens/Late.js', 'Late');
  expect(base.GetPresentedViewGroup()?.GetName()).toBe('Late');
  base.PresentViewGroupFromFile('screens/Late.js', 'StillUnknown');
  // The second request neither runs the file again nor finds the name, and it fails before
  // unloading anything, so Late stays presented.
  expect([runs, base.GetPresentedViewGroup()?.GetName()]).toEqual([1, 'Late']);
});
