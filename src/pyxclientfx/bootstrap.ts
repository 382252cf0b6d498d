import { UiContext } from './core/contexts/UiContext';
import { DeviceIdiom } from './core/enums';
import { host } from './core/hostFunctions';
import { publish } from './core/publishing/namespaces';
import { shared } from './core/shared';
import { LayoutScheme } from './theming/LayoutScheme';
import { PlatformTextSizes, PlatformTextStyles } from './theming/platformStyles';
import { Theme } from './theming/themes/Theme';

/** Builds the default theme and then the UI context, whose root views take it. */
export function bootstrap(): void {
  shared.s_defaultTheme = new Theme();
  const context = new UiContext();
  chooseVariants(context.GetDeviceIdiom());
  publish(host.__global__, { __s_activePyxClientFxJsUiContext: context });
}

/** Layouts and texts come in two variants; which one is in use is settled here for the whole run. */
function chooseVariants(deviceIdiom: number): void {
  const variant = deviceIdiom === DeviceIdiom.Desktop ? 'Desktop' : 'Mobile';
  LayoutScheme.Current = LayoutScheme[variant];
  PlatformTextSizes.Current = PlatformTextSizes[variant];
  PlatformTextStyles.Current = PlatformTextStyles[variant];
}
