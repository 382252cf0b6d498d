/*
 * Builds the one set of colours that the kit's views share. The keys are written onto a new
 * UiTheme, so the result is still an instance of that class and also carries its contrast palette.
 * Those palette entries have no alpha byte, unlike the keys added here, so the two can't be mixed
 * without conversion.
 */
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../../pyxclientfx/theming/PlatformColors';
import { UiTheme } from './UiTheme';

/**
 * The colours are read once, when the module loads; a later change to the scheme doesn't reach
 * Theme.
 */
const { Light } = ColorScheme;
const { Background, Primary, Text } = PlatformColors;

/** The app's colours as 0xRRGGBBAA, copied from the framework's light scheme. There is no dark theme. */
export const Theme = Object.assign(new UiTheme(), {
  foregroundColor: Light.ForegroundColor,
  activeForegroundColor: Primary.Base,
  disabledForegroundColor: Light.DisabledForegroundColor,
  itemBackgroundColor: Background._2,
  toolbarForegroundColor: Text.Dark._100,
  toolbarBackgroundColor: Background._2,
  toolbarSearchBackgroundColor: Background._2,
  bottomDrawerPaneBackgroundColor: Background._2,
  rightDrawerPaneBackgroundColor: Background._2,
  listItemBackgroundColor: Light.ListRowBackgroundColor,
  listItemForegroundColor: Light.ListRowForegroundColor,
  listHeaderBackgroundColor: Primary.Shade,
  listHeaderForegroundColor: Text.Light._100,
  listHeaderBottomStrokeColor: Primary.Base,
  highlightForegroundColor: Light.ListRowSelectedForegroundColor,
  highlightBackgroundColor: Light.ListRowSelectedBackgroundColor,
  dialogBackgroundColor: Background._3,
  contentBackgroundColor: Background._1,
  inactiveContentBackgroundColor: Background._2,
  contentForegroundColor: Light.ForegroundColor,
});
