import type { ThemeEvents } from '../../core/enums';
import { late } from '../../core/late';
import { shared } from '../../core/shared';
import type { View } from '../../views/View';
import { loadThemeConfiguration, STANDARD_CONFIGURATIONS } from './loadThemeConfiguration';
import type { ThemeConfiguration } from './themeConfiguration';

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

  static CachePointerEventsConfiguration(view?: View | null, includeChildViews?: boolean): void {
    shared.s_themeManager.CachePointerEventsConfiguration(view, includeChildViews);
  }

  static ClearPointerEventsConfigurationCache(view?: View | null, includeChildViews?: boolean): void {
    shared.s_themeManager.ClearPointerEventsConfigurationCache(view, includeChildViews);
  }

  static VantrelStandardLight(): Theme {
    standardLight ??= new late.VantrelStandardLightTheme();
    return standardLight;
  }

  static VantrelStandardDark(): Theme {
    standardDark ??= new late.VantrelStandardDarkTheme();
    return standardDark;
  }

  /** What the theme sets on the view at an event, or nothing when it takes no part. */
  GetConfiguration(_view: View, _event: ThemeEvents, _addedView?: View | null): ThemeConfiguration | null {
    return null;
  }

  /** Whether the configuration for a pointer event is the same each time. */
  IsCacheable(_event: ThemeEvents): boolean {
    return true;
  }

  Reapply(_view: View, _configuration: ThemeConfiguration): void {}

  OnCreated(_view: View, _configuration: ThemeConfiguration): void {}

  OnDestroyed(_view: View): void {}

  OnSetParent(_view: View, _configuration: ThemeConfiguration): void {}

  OnViewAdded(_view: View, _addedView: View, _configuration: ThemeConfiguration): void {}

  OnPointerDown(_view: View, _x: number, _y: number, _pointerId: number, _configuration: ThemeConfiguration): void {}

  OnPointerUp(_view: View, _x: number, _y: number, _pointerId: number, _configuration: ThemeConfiguration): void {}

  OnPointerCancel(_view: View, _x: number, _y: number, _pointerId: number, _configuration: ThemeConfiguration): void {}

  OnPointerEnter(
    _view: View,
    _x: number,
    _y: number,
    _pointerId: number,
    _isTouch: boolean | undefined,
    _configuration: ThemeConfiguration,
  ): void {}

  OnPointerLeave(
    _view: View,
    _x: number,
    _y: number,
    _pointerId: number,
    _isTouch: boolean | undefined,
    _configuration: ThemeConfiguration,
  ): void {}

  /** Asks for the view's pointer events; a theme calls this on itself when it is applied to the view. */
  RegisterPointerMessageListeners(view: View): void {
    shared.s_themeManager.RegisterPointerMessageListeners(this, view);
  }

  /** Ends the pointer events; a theme calls this on itself in `OnDestroyed`. */
  UnregisterPointerMessageListeners(view: View): void {
    shared.s_themeManager.UnregisterPointerMessageListeners(this, view);
  }
}
