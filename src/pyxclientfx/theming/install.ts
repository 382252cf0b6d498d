/*
 * Puts the theming code in place: it publishes new theme state on `shared`, fills the slots for
 * the standard theme classes and `Utils.GetStandardColor`, then publishes the theming classes and
 * tables on `ui`.
 */
import { publish, ui } from '../core/publishing/namespaces';
import { shared } from '../core/shared';
import { Utils } from '../core/Utils';
import { ColorScheme } from './ColorScheme';
import { GetStandardColor } from './GetStandardColor';
import { Gradient } from './Gradient';
import { LayoutScheme } from './LayoutScheme';
import { LinearGradient } from './LinearGradient';
import { PlatformColors } from './PlatformColors';
import { PlatformFontStyleWeights, PlatformTextColors, PlatformTextSizes, PlatformTextStyles } from './platformStyles';
import { CompositeTheme } from './themes/CompositeTheme';
import { CompositeConfigurableTheme } from './themes/configurable/CompositeConfigurableTheme';
import { ConfigurableButtonTheme } from './themes/configurable/ConfigurableButtonTheme';
import { ConfigurableTheme } from './themes/configurable/ConfigurableTheme';
import { VantrelStandardDarkTheme } from './themes/configurable/VantrelStandardDarkTheme';
import { VantrelStandardLightTheme } from './themes/configurable/VantrelStandardLightTheme';
import { VaStdButtonTheme } from './themes/configurable/VaStdButtonTheme';
import { standardThemeClasses, Theme } from './themes/Theme';
import { _ThemeManager } from './themes/ThemeManager';
import { createThemeState } from './themes/themeState';
import { _ViewPointerMessageListeners } from './themes/ViewPointerMessageListeners';

export function installTheming(): void {
  // The static methods of `Theme` look up the manager and the default theme on `shared` at each
  // call, not when their module loads.
  publish(shared, createThemeState());
  // Both classes must be registered before the first call of `Theme.VantrelStandardLight` or
  // `Theme.VantrelStandardDark`, which would otherwise use `new` on undefined and throw. Those
  // methods keep their first instance, so a class registered afterwards doesn't replace one
  // already made.
  standardThemeClasses.Light = VantrelStandardLightTheme;
  standardThemeClasses.Dark = VantrelStandardDarkTheme;
  Utils.GetStandardColor = GetStandardColor;
  // The shorthand keys are the names handed to `publish`, so renaming an import here renames its
  // key too.
  publish(ui, {
    _ThemeManager,
    _ViewPointerMessageListeners,
    ColorScheme,
    CompositeConfigurableTheme,
    CompositeTheme,
    ConfigurableButtonTheme,
    ConfigurableTheme,
    Gradient,
    LayoutScheme,
    LinearGradient,
    PlatformColors,
    PlatformFontStyleWeights,
    PlatformTextColors,
    PlatformTextSizes,
    PlatformTextStyles,
    Theme,
    VantrelStandardDarkTheme,
    VantrelStandardLightTheme,
    VaStdButtonTheme,
  });
}
