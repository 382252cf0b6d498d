import type { ThemeEvents } from '../../core/enums';
import { shared } from '../../core/shared';
import type { IView } from '../../core/viewTypes';
import { loadThemeConfiguration, STANDARD_CONFIGURATIONS } from './loadThemeConfiguration';
import type { ThemeConfiguration } from './themeConfiguration';

/** The standard looks derive from `Theme`, so the installer enters them here. */
export const standardThemeClasses = {} as Record<'Light' | 'Dark', new () => Theme>;

let standardLight: Theme | null = null;
let standardDark: Theme | null = null;

/**
 * Gives views their look at certain events. The theme manager asks for a configuration, then calls the event's handler
 * with the part of it that no later theme of the view overrides. A theme of this very class takes part in no event.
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

  /** Undoes the old default theme and puts the new one in its place; `ReapplyThemes` brings it to existing views. */
  static SetDefaultTheme(theme: Theme | null): void {
    if (shared.s_defaultTheme) shared.s_themeManager.ApplyThemesForRemoveThemes([shared.s_defaultTheme]);
    shared.s_defaultTheme = theme;
  }

  static ReapplyThemes(): void {
    shared.s_themeManager.ReapplyThemes();
  }

  /** The configuration in a file, shared and immutable; null when it or one that it inherits from can't be loaded. */
  static LoadConfiguration(path: string): ThemeConfiguration | null {
    return loadThemeConfiguration(path);
  }

  static GetStandardConfigsPathPrefix(): string {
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

  /** What the theme sets on the view at an event, or nothing when it takes no part. */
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

  /** Asks for the view's pointer events; a theme calls this on itself when it is applied to the view. */
  RegisterPointerMessageListeners(view: IView): void {
    shared.s_themeManager.RegisterPointerMessageListeners(this, view);
  }

  /** Ends the pointer events; a theme calls this on itself in `OnDestroyed`. */
  UnregisterPointerMessageListeners(view: IView): void {
    shared.s_themeManager.UnregisterPointerMessageListeners(this, view);
  }
}
