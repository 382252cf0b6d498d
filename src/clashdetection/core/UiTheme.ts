/*
 * Gathers the colours and sizes of the clash screens into one flat record, drawn from the colour
 * scheme, the text sizes, the app theme and the fixed set colours. `readUiTheme` builds a new
 * record on each call, and `installClashCore` assigns it onto the shared `UiTheme` object, so
 * modules that imported that object see the values. Until then its fields are undefined, so read
 * them when a screen is built, not while a file is imported. A later change of scheme does not
 * reach the copied values by itself.
 */
import { Theme } from '../../app/kit/theme/Theme';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../pyxclientfx/theming/PlatformColors';
import { PlatformTextSizes } from '../../pyxclientfx/theming/platformStyles';

/** The colours of the element sets, which are the same under every scheme. */
export const SET_COLORS = {
  clashRedNormalColor: 0x5b2120ff,
  clashRedActiveColor: 0x5b2120a0,
  clashRedMouseOverColor: 0x5b2120c0,
  clashBlueNormalColor: 0x003757ff,
  clashBlueActiveColor: 0x003757a0,
  clashBlueMouseOverColor: 0x003757c0,
};

/** Copies the values from the schemes that are current now. */
export function readUiTheme() {
  const scheme = ColorScheme.Current;
  const { Body, Title } = PlatformTextSizes.Current;
  const { Primary } = PlatformColors;
  // The set colours are spread first, so a key added below under the same name would override
  // them.
  return {
    ...SET_COLORS,
    backgroundColor: scheme.BackgroundColor,
    foregroundColor: scheme.ForegroundColor,
    buttonNormalColor: scheme.ForegroundColor,
    buttonActiveColor: Primary.Base,
    buttonPressedColor: Primary.Shade,
    buttonMouseOverColor: Primary.Tone,
    buttonNormalBackgroundColor: Theme.toolbarBackgroundColor,
    buttonActiveBackgroundColor: Primary.Tint,
    buttonMouseOverBackgroundColor: Primary.Tint,
    dialogBackgroundColor: Theme.bottomDrawerPaneBackgroundColor,
    inputBackgroundColor: scheme.BackgroundColor,
    inputForegroundColor: scheme.ForegroundColor,
    inputBorderColor: scheme.ForegroundColor,
    inputTextSize: Body,
    labelTextSize: Body,
    listHeaderHeight: 44,
    listHeaderTextSize: 16,
    listItemBackgroundColor: scheme.ListRowBackgroundColor,
    listItemForegroundColor: scheme.ListRowForegroundColor,
    listItemHilightBackgroundColor: scheme.ListRowSelectedBackgroundColor,
    listItemHilightForegroundColor: scheme.ListRowSelectedForegroundColor,
    listItemTextSize: Body,
    listItemRowHeight: 44,
    listItemIconSize: 32,
    separatorForegroundColor: scheme.SectionSeparator,
    titleTextSize: Title,
    toolbarBackgroundColor: Theme.toolbarBackgroundColor,
  };
}

/** The colours and sizes of the clash screens. It is filled once, when the clash modules start. */
export const UiTheme = {} as ReturnType<typeof readUiTheme>;
