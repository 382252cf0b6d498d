import type { ThemeEvents } from '../../core/enums';
import { shared } from '../../core/shared';
import type { IView } from '../../core/viewTypes';
import { loadThemeConfiguration, STANDARD_CONFIGURATIONS } from './loadThemeConfiguration';
import type { ThemeConfiguration } from './themeConfiguration';

/** The standard themes extend `Theme`, so the installer registers them here to avoid an import cycle. */
export const standardThemeClasses = {} as Record<'Light' | 'Dark', new () => Theme>;

let standardLight: Theme | null = null;
let standardDark: Theme | null = null;

/**
 * Styles views on certain events. The theme manager asks for a configuration, then calls the event's handler with the
 * settings that no later theme of the view overrides. This base class does nothing on any event.
 */
export class Theme {
  /** The id of the next theme. */
  static __idBase = Date.now();

  __id: number;

  constructor() {
    this.__id = Theme.__idBase++;
  }

  static GetDefaultTheme(): Theme | null {
    return shared.s_defaultTheme;
  }

  /** Undoes the old default theme and replaces it. Call `ReapplyThemes` to apply the new one to existing views. */
  static SetDefaultTheme(theme: Theme | null): void {
    if (shared.s_defaultTheme) shared.s_themeManager.ApplyThemesForRemoveThemes([shared.s_defaultTheme]);
    shared.s_defaultTheme = theme;
  }

  static ReapplyThemes(): void {
    shared.s_themeManager.ReapplyThemes();
  }

  /** Returns a file's configuration, shared and immutable. Null if it or an inherited file can't be loaded. */
  static LoadConfiguration(path: string): ThemeConfiguration | null {
    return loadThemeConfiguration(path);
  }

  public static GetStandardConfigsPathPrefix(): string {
    return STANDARD_CONFIGURATIONS;
  }

  static CachePointerEventsConfiguration(view?: IView | null, includeChildViews?: boolean): void {
    shared.s_themeManager.CachePointerEventsConfiguration(view, includeChildViews);
  }

  static ClearPointerEventsConfigurationCache(view?: IView | null, includeChildViews?: boolean): void {
    shared.s_themeManager.ClearPointerEventsConfigurationCache(view, includeChildViews);
  }

  static VantrelStandardLight(): Theme {
    standardLight ??= new standardThemeClasses.Light();
    return standardLight;
  }

  static VantrelStandardDark(): Theme {
    standardDark ??= new standardThemeClasses.Dark();
    return standardDark;
  }

  /** Returns the settings for the view on an event, or null if the theme ignores the event. */
  GetConfiguration(_view: IView, _event: ThemeEvents, _addedView?: IView | null): ThemeConfiguration | null {
    return null;
  }

  /** Whether the configuration for a pointer event is the same each time. */
  IsCacheable(_event: ThemeEvents): boolean {
    return true;
  }

  Reapply(_view: IView, _configuration: ThemeConfiguration): void {}

  OnCreated(_view: IView, _configuration: ThemeConfiguration): void {}

  OnDestroyed(_view: IView): void {}

  OnSetParent(_view: IView, _configuration: ThemeConfiguration): void {}

  OnViewAdded(_view: IView, _addedView: IView, _configuration: ThemeConfiguration): void {}

  OnPointerDown(_view: IView, _x: number, _y: number, _pointerId: number, _configuration: ThemeConfiguration): void {}

  OnPointerUp(_view: IView, _x: number, _y: number, _pointerId: number, _configuration: ThemeConfiguration): void {}

  OnPointerCancel(_view: IView, _x: number, _y: number, _pointerId: number, _configuration: ThemeConfiguration): void {}

  OnPointerEnter(
    _view: IView,
    _x: number,
    _y: number,
    _pointerId: number,
    _isTouch: boolean | undefined,
    _configuration: ThemeConfiguration,
  ): void {}

  OnPointerLeave(
    _view: IView,
    _x: number,
    _y: number,
    _pointerId: number,
    _isTouch: boolean | undefined,
    _configuration: ThemeConfiguration,
  ): void {}

  /** Subscribes to the view's pointer events. A theme calls this when it is applied to the view. */
  RegisterPointerMessageListeners(view: IView): void {
    shared.s_themeManager.RegisterPointerMessageListeners(this, view);
  }

  /** Unsubscribes from the view's pointer events. A theme calls this in `OnDestroyed`. */
  UnregisterPointerMessageListeners(view: IView): void {
    shared.s_themeManager.UnregisterPointerMessageListeners(this, view);
  }
}
