import { ThemeEvents } from '../../core/enums';
import { LOGE } from '../../core/log';
import { allViews, type ConstructorOf } from '../../core/shared';
import type { IView } from '../../core/viewTypes';
import type { CompositeTheme } from './CompositeTheme';
import { Theme } from './Theme';
import { settingNames, type ThemeConfiguration } from './themeConfiguration';
import { _ViewPointerMessageListeners } from './ViewPointerMessageListeners';

/** The themes of a view in ascending precedence. Null entries are skipped. */
export type ThemeList = readonly (Theme | null | undefined)[];

/** A theme that handles an event, with the settings that it should apply. */
interface ThemeShare {
  theme: Theme;
  configuration: ThemeConfiguration;
}

interface PointerRegistration {
  viewRef: IView;
  listeners: _ViewPointerMessageListeners;
  /** In the order of the view's theme list. */
  registeredThemes: Theme[];
}

const HANDLERS = {
  [ThemeEvents.OnCreated]: 'OnCreated',
  [ThemeEvents.OnDestroyed]: 'OnDestroyed',
  [ThemeEvents.OnSetParent]: 'OnSetParent',
  [ThemeEvents.OnViewAdded]: 'OnViewAdded',
  [ThemeEvents.OnPointerDown]: 'OnPointerDown',
  [ThemeEvents.OnPointerUp]: 'OnPointerUp',
  [ThemeEvents.OnPointerCancel]: 'OnPointerCancel',
  [ThemeEvents.OnPointerEnter]: 'OnPointerEnter',
  [ThemeEvents.OnPointerLeave]: 'OnPointerLeave',
  [ThemeEvents.OnThemeReapply]: 'Reapply',
} as const;

const NOT_CACHEABLE = 'not cacheable';
type CachedShares = ThemeShare[] | typeof NOT_CACHEABLE;

/**
 * Applies themes to views. On each event it selects the view's themes that handle it, and gives each setting to the
 * last theme that has it. It tracks which views a theme was applied to, so that removing the theme can undo it there.
 */
export class _ThemeManager {
  private m_pointerMessageListenersRegistry = new Map<number, PointerRegistration>();
  m_pointerEventsConfigCache = new Map<number, Map<ThemeEvents, CachedShares>>();
  /** By theme id. */
  m_themesInitWithViews = new Map<number, Set<IView>>();

  private _PointerEventEnums: readonly ThemeEvents[] = [
    ThemeEvents.OnPointerDown,
    ThemeEvents.OnPointerUp,
    ThemeEvents.OnPointerCancel,
    ThemeEvents.OnPointerEnter,
    ThemeEvents.OnPointerLeave,
  ];

  ApplyThemesForCreate(themes: ThemeList | null, view: IView): void {
    const shares = this._ApplyThemesForNonPointerEvent(themes, view, ThemeEvents.OnCreated);
    for (const { theme } of shares) this._AppendThemeInitView(theme, view);
  }

  ApplyThemesForSetParent(themes: ThemeList | null, view: IView): void {
    const shares = this._ApplyThemesForNonPointerEvent(themes, view, ThemeEvents.OnSetParent);
    for (const { theme } of shares) this._AppendThemeInitView(theme, view);
  }

  ApplyThemesForAddView(themes: ThemeList | null, view: IView, addedView: IView): void {
    this._ApplyThemesForNonPointerEvent(themes, view, ThemeEvents.OnViewAdded, addedView);
  }

  /** Reapplies the themes to the view. If either argument is missing, reapplies every view's own themes. */
  ReapplyThemes(themes?: ThemeList | null, view?: IView | null): void {
    if (themes && view) {
      this._ApplyThemesForNonPointerEvent(themes, view, ThemeEvents.OnThemeReapply);
      return;
    }
    for (const each of allViews()) {
      if (!each.__destroyed) this.ReapplyThemes(each._GetThemes(), each);
    }
  }

  /** Notifies every theme in the list that the view is destroyed, whether or not the theme was applied to it. */
  ApplyThemesForDestroy(themes: ThemeList | null, view: IView): void {
    for (const theme of this._RemoveDuplicateThemes(themes)) {
      theme?.OnDestroyed(view);
      if (theme) this._RemoveThemeInitView(theme, view);
    }
  }

  /**
   * Undoes themes that are about to be removed: on the view and its direct children or, without a view, wherever they
   * were applied. A theme stays applied to a view that also has it from another source.
   */
  ApplyThemesForRemoveThemes(themes: ThemeList | null, view?: IView | null, skipChildViews = false): void {
    if (!themes) return;
    const affectedViews = view && [view, ...(skipChildViews ? [] : view.m_views)];
    for (const theme of [...themes]) {
      const initialised = theme && this.m_themesInitWithViews.get(theme.__id);
      if (!initialised) continue;
      for (const each of affectedViews ?? [...initialised]) {
        if (!initialised.has(each) || this._IsDoubleOnDestroyCallPending(each, theme)) continue;
        theme.OnDestroyed(each);
        this._RemoveThemeInitView(theme, each);
      }
    }
  }

  /** Applies a theme that was just added to a view class to the existing views of that class. */
  ApplyThemesForStaticAddTheme(theme: Theme, viewClass: ConstructorOf<IView>): void {
    for (const view of allViews()) {
      if (!(view instanceof viewClass) || view.__destroyed) continue;
      this.ApplyThemesForCreate([theme], view);
      this.ReapplyThemes(view._GetThemes(), view);
    }
  }

  ApplyThemesOnPointerDown(view: IView, x: number, y: number, pointerId: number): void {
    this._ApplyThemesForPointerEvents(ThemeEvents.OnPointerDown, view, x, y, pointerId);
  }

  ApplyThemesOnPointerUp(view: IView, x: number, y: number, pointerId: number): void {
    this._ApplyThemesForPointerEvents(ThemeEvents.OnPointerUp, view, x, y, pointerId);
  }

  ApplyThemesOnPointerCancel(view: IView, x: number, y: number, pointerId: number): void {
    this._ApplyThemesForPointerEvents(ThemeEvents.OnPointerCancel, view, x, y, pointerId);
  }

  ApplyThemesOnPointerEnter(view: IView, x: number, y: number, pointerId: number, isTouch?: boolean): void {
    this._ApplyThemesForPointerEvents(ThemeEvents.OnPointerEnter, view, x, y, pointerId, isTouch);
  }

  ApplyThemesOnPointerLeave(view: IView, x: number, y: number, pointerId: number, isTouch?: boolean): void {
    this._ApplyThemesForPointerEvents(ThemeEvents.OnPointerLeave, view, x, y, pointerId, isTouch);
  }

  /** Subscribes a theme to the view's pointer events. Themes are called in the view's theme order. */
  RegisterPointerMessageListeners(theme: Theme, view: IView): void {
    const registration = this.m_pointerMessageListenersRegistry.get(view.m_id);
    if (!registration) {
      const listeners = new _ViewPointerMessageListeners(this, view);
      this.m_pointerMessageListenersRegistry.set(view.m_id, { viewRef: view, listeners, registeredThemes: [theme] });
      return;
    }
    const { registeredThemes } = registration;
    if (registeredThemes.includes(theme)) return;
    const index = this._ResolvePointerEventThemeCacheIndex(theme, view, registeredThemes);
    if (index < 0) LOGE('Theme cannot be registered until it is added to a view, its constructor or parent');
    else registeredThemes.splice(index, 0, theme);
  }

  UnregisterPointerMessageListeners(theme: Theme, view: IView): void {
    const registration = this.m_pointerMessageListenersRegistry.get(view.m_id);
    if (!registration) return;
    registration.registeredThemes = registration.registeredThemes.filter((registered) => registered !== theme);
    if (registration.registeredThemes.length > 0) return;
    registration.listeners.UnregisterPointerMessageListeners(view);
    this.m_pointerMessageListenersRegistry.delete(view.m_id);
    this.m_pointerEventsConfigCache.delete(view.m_id);
  }

  /** Precomputes the pointer configurations of a view, or of all views if none is given. */
  CachePointerEventsConfiguration(view?: IView | null, includeChildViews = false): void {
    if (!view) {
      for (const { viewRef } of this.m_pointerMessageListenersRegistry.values()) this._FillPointerEventCache(viewRef);
      return;
    }
    this._FillPointerEventCache(view);
    if (!includeChildViews) return;
    for (const child of view.m_views) this.CachePointerEventsConfiguration(child, true);
  }

  ClearPointerEventsConfigurationCache(view?: IView | null, includeChildViews = false): void {
    if (!view) {
      this.m_pointerEventsConfigCache.clear();
      return;
    }
    this.m_pointerEventsConfigCache.delete(view.m_id);
    if (!includeChildViews) return;
    for (const child of view.m_views) this.ClearPointerEventsConfigurationCache(child, true);
  }

  /** Calls the themes that handle an event, and returns them. */
  private _ApplyThemesForNonPointerEvent(
    themes: ThemeList | null,
    view: IView,
    event: ThemeEvents,
    addedView?: IView,
  ): ThemeShare[] {
    const shares = this._SelectApplicableThemesAndConfigs(themes, view, event, addedView);
    this._ApplyThemes(shares, event, addedView ? [view, addedView] : [view]);
    return shares;
  }

  private _ApplyThemesForPointerEvents(event: ThemeEvents, view: IView, ...pointer: unknown[]): void {
    this._ApplyThemes(this._GetFromPointerEventCache(view, event), event, [view, ...pointer]);
  }

  /** Each handler receives the event's arguments, followed by the theme's configuration. */
  private _ApplyThemes(shares: readonly ThemeShare[], event: ThemeEvents, details: readonly unknown[]): void {
    for (const { theme, configuration } of shares) {
      const handler = theme[HANDLERS[event]] as (...values: unknown[]) => void;
      handler.call(theme, ...details, configuration);
    }
  }

  /** Returns the themes that handle an event, each with the settings that no later theme overrides. */
  private _SelectApplicableThemesAndConfigs(
    themes: ThemeList | null,
    view: IView,
    event: ThemeEvents,
    addedView?: IView,
  ): ThemeShare[] {
    const shares: ThemeShare[] = [];
    for (const theme of this._RemoveDuplicateThemes(themes)) {
      const configuration = theme?.GetConfiguration(view, event, addedView);
      if (theme && configuration) shares.push({ theme, configuration });
    }
    return shares.length > 1 ? withoutOverriddenSettings(shares) : shares;
  }

  /** Keeps only the last occurrence of each theme. */
  private _RemoveDuplicateThemes(themes: ThemeList | null): ThemeList {
    if (!themes || themes.length < 2) return themes ?? [];
    return themes.filter((theme, i) => themes.lastIndexOf(theme) === i);
  }

  /** Records that the theme was applied to the view, unless a theme's handler has destroyed the view. */
  private _AppendThemeInitView(theme: Theme, view: IView): void {
    if (view.__destroyed) return;
    theme.__id ??= Theme.__idBase++;
    const views = this.m_themesInitWithViews.get(theme.__id);
    if (views) views.add(view);
    else this.m_themesInitWithViews.set(theme.__id, new Set([view]));
  }

  private _RemoveThemeInitView(theme: Theme, view: IView): void {
    const views = this.m_themesInitWithViews.get(theme.__id);
    if (views?.delete(view) && views.size === 0) this.m_themesInitWithViews.delete(theme.__id);
  }

  /** Whether the view has the theme more than once, so that one removal leaves it applied. */
  private _IsDoubleOnDestroyCallPending(view: IView, theme: Theme): boolean {
    const themes = view._GetThemes();
    return themes.indexOf(theme) !== themes.lastIndexOf(theme);
  }

  /** Returns the index at which to insert a theme among the registered ones, or -1 if the view doesn't have it. */
  private _ResolvePointerEventThemeCacheIndex(theme: Theme, view: IView, registeredThemes: readonly Theme[]): number {
    const order = this._FlattenThemes(view);
    const position = order.indexOf(theme);
    if (position <= 0) return position;
    let left = 0;
    let right = registeredThemes.length;
    while (left < right) {
      const middle = (left + right) >> 1;
      if (order.indexOf(registeredThemes[middle]) > position) right = middle;
      else left = middle + 1;
    }
    return left;
  }

  /** Returns the view's themes, with each composite theme replaced by its inner theme. */
  private _FlattenThemes(view: IView): ThemeList {
    return view._GetThemes().map((theme) => {
      const composite = theme as Partial<CompositeTheme> | null;
      return composite?.GetInnerTheme ? composite.GetInnerTheme(view) : theme;
    });
  }

  private _GetFromPointerEventCache(view: IView, event: ThemeEvents): ThemeShare[] {
    const registration = this.m_pointerMessageListenersRegistry.get(view.m_id);
    if (!registration) return [];
    const cache = this._PointerEventCacheOf(view);
    const cached = cache.get(event);
    if (cached && cached !== NOT_CACHEABLE) return cached;
    const shares = this._SelectApplicableThemesAndConfigs(registration.registeredThemes, view, event);
    if (!cached) {
      const isCacheable = this._IsThemeEventConfigurationCacheable(registration, event);
      cache.set(event, isCacheable ? shares : NOT_CACHEABLE);
    }
    return shares;
  }

  private _FillPointerEventCache(view: IView): void {
    if (!this.m_pointerMessageListenersRegistry.has(view.m_id)) return;
    this.m_pointerEventsConfigCache.delete(view.m_id);
    for (const event of this._PointerEventEnums) this._GetFromPointerEventCache(view, event);
  }

  private _PointerEventCacheOf(view: IView): Map<ThemeEvents, CachedShares> {
    let cache = this.m_pointerEventsConfigCache.get(view.m_id);
    if (!cache) {
      cache = new Map();
      this.m_pointerEventsConfigCache.set(view.m_id, cache);
    }
    return cache;
  }

  private _IsThemeEventConfigurationCacheable(registration: PointerRegistration, event: ThemeEvents): boolean {
    return registration.registeredThemes.every((theme) => theme.IsCacheable(event));
  }
}

/** The last theme keeps all its settings, each earlier one those that no later one has. */
function withoutOverriddenSettings(shares: readonly ThemeShare[]): ThemeShare[] {
  const overridden = new Set<string>();
  const remaining = shares.map(({ theme, configuration }) => ({ theme, configuration }));
  for (const share of [...remaining].reverse()) {
    const names = settingNames(share.configuration);
    const own = names.filter((name) => !overridden.has(name));
    if (own.length < names.length) {
      const { configuration } = share;
      share.configuration = Object.fromEntries(own.map((name) => [name, configuration[name]]));
    }
    for (const name of own) overridden.add(name);
  }
  return remaining;
}
