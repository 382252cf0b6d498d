/*
 * Builds the library's light and dark colour tables from one list, so that the shared keys can't
 * drift apart. `colors` runs twice as the module loads, each time with a chooser that takes a
 * light and a dark value and returns one of them. The platform's colours are therefore read at
 * load, not at each use. `current` starts as the `Light` object itself, and pointing it at another
 * table reaches only code that reads through `current` afterwards.
 */
import type { ChooseColor } from '../../pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../pyxclientfx/theming/PlatformColors';

const { Background, Primary, Accent } = PlatformColors;
/**
 * Renamed because this module declares a `Light` of its own. In each pair below that uses `Black`,
 * it is the light table's value.
 */
const { Dark: Black, Light: White } = PlatformColors.Text;

/** The colours that both tables have. Readers ask for the two `…Foreround` keys under that spelling. */
function colors(by: ChooseColor) {
  // The first argument of `by` is for the light table, the second for the dark one; an entry
  // without `by` is the same in both. `EulaButtonTouched`, for example, is `Accent.Shade` in light
  // and 0x56aa1ca0 in dark, where the last byte, a0, is 160 of 255, or about 63 per cent opaque. A
  // last byte of 00, as in the dark `SearchBoxBorder`, is fully transparent.
  return {
    ThumbnailTileColor: by(Background._1, 0x212529ff),
    EulaButtonBackground: by(Accent.Base, 0x56aa1cff),
    EulaButtonForeground: by(White._100, 0xffffffff),
    EulaButtonTouched: by(Accent.Shade, 0x56aa1ca0),
    SignOnTitleForeground: by(0x000000ff, 0xffffffff),
    SignOnTitleBackground: by(0xffffff40, 0x00000040),
    SignOnInfoForeground: by(0x000000ff, 0xffffffff),
    SignOnInfoBackground: by(0xc7ccd1ff, 0x2a2f34ff),
    SignOnBottomBackground: by(0xffffffa0, 0x000000a0),
    SignOnForeground: by(0x000000ff, 0xffffffff),
    SignOnBackground: by(0xffffffff, 0x212529ff),
    SignOnInputForeground: 0x000000ff,
    SignOnInputBackground: 0xffffffff,
    SignOnInputBorder: by(0x000000ff, 0x85929dff),
    SignInButtonBackground: 0x56aa1cff,
    SignInButtonTouched: 0x56aa1ca0,
    SignInButtonForeround: 0xffffffff,
    SignOnLink: by(0x008be1ff, 0x7fceffff),
    SignOutButtonBackground: 0xd30a0aff,
    SignOutButtonForeround: 0xffffffff,
    SignOutButtonMouseOverBackground: 0xb30808ff,
    SearchBoxBlurBackground: by(0xffffffff, 0x4d575fff),
    SearchBoxFocusBackground: by(Background._1, 0xffffffff),
    SearchBoxBlurText: by(Black._66, 0x9ba5aeff),
    SearchBoxFocusText: by(Black._66, 0x3c4c4aff),
    SearchBoxBlurPlaceholder: by(Black._44, 0x9ba5aeff),
    SearchBoxFocusPlaceholder: by(Black._44, 0x9ba5aeff),
    SearchBoxBorder: by(Black._66, 0x00000000),
    PickerActiveBackground: by(Primary.Base, 0xffffffff),
    PickerActiveForeground: by(White._100, 0x2a2f34ff),
    PickerInactiveBackground: by(Background._1, 0x2a2f34ff),
    PickerInactiveForeground: by(Black._88, 0xffffffff),
    PickerActiveMouseOverBackground: by(Primary.Tone, 0x0073baff),
    PickerActiveMouseOverForeground: by(White._100, 0x2a2f34ff),
    PickerInactiveMouseOverBackground: by(0xffffffff, 0x0073baff),
    PickerInactiveMouseOverForeground: by(0x070809ff, 0xffffffff),
    PickerPressed: by(Primary.Shade, 0x005a92ff),
    ContentBackgroundColor: by(Background._1, 0xffffffff),
    InactiveContentBackgroundColor: by(Background._3, 0xc7ccd1ff),
    ContentForegroundColor: by(Black._100, 0x2a2f34ff),
    HighlightForegroundColor: by(Black._100, 0xffffffff),
    HighlightBackgroundColor: by(Primary.Base, 0x0073baff),
    ItemBackgroundColor: by(Background._2, 0x2a2f34ff),
    ListItemBackgroundColor: by(Background._1, 0x3c434aff),
    PrimaryButtonBackgroundColor: by(Accent.Base, 0x56aa1cff),
    PrimaryButtonPressedBackgroundColor: by(Accent.Shade, 0x458816ff),
    HollowButtonTextColor: by(Black._88, 0xffffffff),
    HollowButtonBorderColor: by(Black._66, 0xc7ccd1ff),
    HollowButtonPressedTextColor: by(Black._100, 0xffffffff),
    HollowButtonPressedBorderColor: by(Black._88, 0x85929dff),
    BottomDrawerPaneBackgroundColor: by(Background._2, 0x677480ff),
    DrawerSelectedIcon: Primary.Base,
    DrawerMouseOverIcon: Primary.Hover,
    DrawerUnselectedIcon: by(Black._88, Background._5),
    DrawerSelectorBackground: Background._3,
    DrawerHandleBackground: Background._3,
    DrawerHandleBackgroundBorder: Background._5,
    DrawerHandleEdge: Background._3,
    DrawerHandleSelected: Background._2,
    PanelBackgroundColor: Background._2,
    ToolbarForegroundColor: Black._100,
    ToolbarBackgroundColor: Background._2,
    GridCardBorderColor: Black._66,
    TaskIconForegroundColor: Black._88,
    TaskIconBackgroundColor: Background._3,
    GridBackgroundColor: 0xffffffff,
  };
}

/**
 * The keys after the spread exist in this table only, and `ColorTable` leaves them out, so code
 * that is handed either table must not rely on them. The type of `current` is inferred from this
 * object, so a table assigned there must have these keys too.
 */
const Light = {
  ...colors((light) => light),
  DraggableContainerView: 0xd3d3d364,
  DraggableContainerViewToolbar: 0x000000c0,
  PickerDropdownText: Black._100,
  PickerDropdownBorder: Black._100,
};

/** The library's colours as 0xRRGGBBAA, separate from the framework's scheme. Readers go through `current`. */
export const ColorScheme = { Dark: colors((_, dark) => dark), Light, current: Light };

/** Either table, for widgets that are handed one. */
export type ColorTable = ReturnType<typeof colors>;
