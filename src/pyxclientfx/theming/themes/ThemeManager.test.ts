/*
 * Tests how the theme manager applies, orders and undoes themes on views. A recording theme
 * appends the handler calls it receives to the shared `calls` array, and the tests mostly compare
 * that array as a whole, so the order of calls counts as much as their content. They empty it
 * between steps to look at one action at a time. The tests share one host and one manager, so a
 * change to the default theme has to be reverted.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { startWidgets } from '../../../../test/startWidgets';
import { shared } from '../../core/shared';
import { ContainerView } from '../../views/ContainerView';
import { View } from '../../views/View';
import { CompositeTheme } from './CompositeTheme';
import { Theme } from './Theme';
import type { ThemeConfiguration } from './themeConfiguration';

const host = startWidgets();
const calls: unknown[][] = [];

/** A theme that records the manager's calls. */
class RecordingTheme extends Theme {
  isCacheable = true;
  /**
   * Counts requests for a configuration, which shows whether the manager used its cache.
   */
  asked = 0;

  constructor(
    readonly name: string,
    public configuration: ThemeConfiguration | null = {},
  ) {
    super();
  }
  override GetConfiguration(): ThemeConfiguration | null {
    this.asked++;
    return this.configuration;
  }
  override IsCacheable(): boolean {
    return this.isCacheable;
  }
  override OnCreated(view: View, configuration: ThemeConfiguration): void {
    calls.push([this.name, 'created', view, configuration]);
  }
  override OnSetParent(view: View): void {
    calls.push([this.name, 'parent', view]);
  }
  override OnViewAdded(view: View, addedView: View): void {
    calls.push([this.name, 'added', view, addedView]);
  }
  override Reapply(view: View): void {
    calls.push([this.name, 'reapplied', view]);
  }
  override OnDestroyed(view: View): void {
    calls.push([this.name, 'destroyed', view]);
  }
  override OnPointerDown(_view: View, x: number, y: number, pointerId: number): void {
    calls.push([this.name, 'down', x, y, pointerId]);
  }
  override OnPointerEnter(_view: View, x: number, y: number, pointerId: number, isTouch?: boolean): void {
    calls.push([this.name, 'enter', x, y, pointerId, isTouch]);
  }
}

// Emptied in place, because the themes and the tests hold on to these same arrays.
beforeEach(() => {
  calls.length = 0;
  host.log.length = 0;
});

describe('settings of several themes', () => {
  it('go to the last theme that has them, inherited ones included', () => {
    // `color` and `size` sit on the prototype and `margin` on the object itself. A property
    // defined through a descriptor is not enumerable unless it says so, hence the explicit flag.
    const base = new RecordingTheme(
      'base',
      Object.create({ color: 1, size: 1 }, { margin: { value: 1, enumerable: true } }),
    );
    const middle = new RecordingTheme('middle', { color: 2 });
    const top = new RecordingTheme('top', { color: 3, margin: 3 });
    const view = new View();
    // Only the last occurrence of each theme counts, which leaves middle, base, top. Going
    // backwards, top claims `color` and `margin`, base keeps just `size`, and middle is left with
    // nothing but is still called with an empty configuration.
    shared.s_themeManager.ApplyThemesForCreate([base, null, middle, top, base, top], view);
    expect(calls).toEqual([
      ['middle', 'created', view, {}],
      ['base', 'created', view, { size: 1 }],
      ['top', 'created', view, { color: 3, margin: 3 }],
    ]);
  });
});

describe('themes of views', () => {
  it('apply to a view through its class and its parent, and are undone when it is destroyed', () => {
    class Gauge extends View {
      static override readonly ThemeList = 's_textFieldThemes';
    }
    const present = new Gauge();
    const other = new View();
    const classTheme = new RecordingTheme('class');
    // Adding a theme to a class reaches the views that already exist: `present` is treated as
    // created and then reapplied, while `other` is not a `Gauge` and gets no call.
    Gauge.AddTheme(classTheme);
    expect(calls).toEqual([
      ['class', 'created', present, {}],
      ['class', 'reapplied', present],
    ]);

    calls.length = 0;
    const container = new ContainerView();
    const parentTheme = new RecordingTheme('parent');
    container.AddTheme(parentTheme);
    const gauge = new Gauge();
    // The container's themes hear of the new child first, then the child's themes hear of its
    // parent. By then the child also has the parent's theme, which comes after the one from its
    // class.
    container.AddView(gauge);
    container.AddView(other);
    expect(calls).toEqual([
      ['parent', 'created', container, {}],
      ['class', 'created', gauge, {}],
      ['parent', 'added', container, gauge],
      ['class', 'parent', gauge],
      ['parent', 'parent', gauge],
      ['parent', 'added', container, other],
      ['parent', 'parent', other],
    ]);

    calls.length = 0;
    // The theme was applied to the container at creation and to both children when they got their
    // parent, so removing it undoes it on all three.
    container.RemoveTheme(parentTheme);
    expect(calls.map(([, event, view]) => [event, view])).toEqual([
      ['destroyed', container],
      ['destroyed', gauge],
      ['destroyed', other],
    ]);

    calls.length = 0;
    // No single view is involved here, so the theme is undone wherever it was applied, in the
    // order in which the views were recorded.
    Gauge.RemoveTheme(classTheme);
    expect(calls.map(([, event, view]) => [event, view])).toEqual([
      ['destroyed', present],
      ['destroyed', gauge],
    ]);
    // The entry goes away with its last view, so a removed theme keeps no views in memory through
    // this map.
    expect(shared.s_themeManager.m_themesInitWithViews.has(classTheme.__id)).toBe(false);
  });

  it('stay applied after a removal if the view also has the theme from another source', () => {
    const container = new ContainerView();
    const view = container.AddView(new View()) as View;
    const theme = new RecordingTheme('theme');
    const idle = new RecordingTheme('idle', null);
    container.AddTheme(theme);
    // The view now has the theme twice, from its parent and from its own list, so a single removal
    // must leave it applied there.
    view.AddTheme(theme);
    calls.length = 0;
    // Called directly, while both lists still contain the theme, since the check for a second
    // source reads the view's current themes. `idle` never handled an event, so it isn't tracked
    // and gets no call.
    shared.s_themeManager.ApplyThemesForRemoveThemes([idle, theme], container);
    expect(calls).toEqual([['theme', 'destroyed', container]]);
  });

  it('are undone when the default theme changes, and the new one is applied on the next reapply', () => {
    const view = new View();
    const [first, second] = [new RecordingTheme('first'), new RecordingTheme('second')];
    const plain = Theme.GetDefaultTheme();
    Theme.SetDefaultTheme(first);
    const later = new View();
    // Undoes `first` on `later`, which was created while it was the default. `view` is older and
    // never had it applied.
    Theme.SetDefaultTheme(second);
    Theme.ReapplyThemes();
    // Restores the original default for the tests that follow.
    Theme.SetDefaultTheme(plain);
    expect(calls.slice(0, 2)).toEqual([
      ['first', 'created', later, {}],
      ['first', 'destroyed', later],
    ]);
    // A reapply visits every live view, including those of earlier tests, so this looks for one
    // call among many.
    expect(calls).toContainEqual(['second', 'reapplied', view]);
  });
});

describe('pointer events', () => {
  function register(view: View, ...themes: Theme[]): void {
    for (const theme of themes) theme.RegisterPointerMessageListeners(view);
  }
  const press = (view: View) => view._OnPointerDown(3, 4, 7, false, true);

  it("reach registered themes in the view's theme order, with composites resolved", () => {
    const inner = new RecordingTheme('inner');
    class Composite extends CompositeTheme {
      override GetInnerTheme(): Theme {
        return inner;
      }
    }
    const view = new View();
    const [a, b, c] = ['a', 'b', 'c'].map((name) => new RecordingTheme(name));
    for (const theme of [a, new Composite(), b, c]) view.AddTheme(theme);
    const stranger = new RecordingTheme('stranger');
    // The registration order differs from the view's order on purpose. After b, c and a, the
    // manager holds a, b, c and inserts `inner` between a and b. The second a is ignored, and
    // `stranger` is not among the view's themes, so it only logs the error expected below.
    register(view, b, c, a, inner, a, stranger);
    calls.length = 0;
    press(view);
    expect(calls).toEqual(['a', 'inner', 'b', 'c'].map((name) => [name, 'down', 3, 4, 7]));
    expect(host.log.filter(({ level }) => level === 'error').map(({ message }) => message)).toEqual([
      'Theme cannot be registered until it is added to a view, its constructor or parent',
    ]);

    calls.length = 0;
    view._OnPointerEnter(5, 6, 7, false, true);
    // The undefined touch flag keeps its place in the argument list, so the configuration after it
    // doesn't slide into the wrong parameter.
    expect(calls[0]).toEqual(['a', 'enter', 5, 6, 7, undefined]);
  });

  it('request configurations once if all themes are cacheable, otherwise every time', () => {
    const view = new View();
    const theme = new RecordingTheme('theme');
    view.AddTheme(theme);
    register(view, theme);
    // Adding the theme already asked for configurations, so the count restarts here.
    theme.asked = 0;
    press(view);
    press(view);
    expect(theme.asked).toBe(1);

    // Needed because the manager consults `IsCacheable` only when it has no entry for the event;
    // the stored result would otherwise still be used. Two uncached presses then raise the count
    // from 1 to 3.
    Theme.ClearPointerEventsConfigurationCache(view);
    theme.isCacheable = false;
    press(view);
    press(view);
    expect(theme.asked).toBe(3);
  });

  it('are cached for whole trees, and the cache is dropped with the last theme', () => {
    const container = new ContainerView();
    const view = container.AddView(new View()) as View;
    const theme = new RecordingTheme('theme');
    view.AddTheme(theme);
    register(view, theme);
    Theme.CachePointerEventsConfiguration(container, true);
    // One entry for each of the five pointer events. The container has no registered theme, so it
    // is passed over and only its child is filled.
    expect(shared.s_themeManager.m_pointerEventsConfigCache.get(view.GetId())?.size).toBe(5);

    theme.UnregisterPointerMessageListeners(view);
    // The first call removed the whole registration, so a repeated one must do nothing.
    theme.UnregisterPointerMessageListeners(view);
    calls.length = 0;
    press(view);
    expect(calls).toEqual([]);
    expect(shared.s_themeManager.m_pointerEventsConfigCache.has(view.GetId())).toBe(false);
  });
});
