/*
 * Builds the task manager's colours for one variant by passing `by` a pair per entry, the light
 * value first and the dark one second. The values are palette entries or packed literals with red,
 * green, blue and opacity from the highest byte to the lowest. The palette is read during the
 * call, so changing `PlatformColors` later doesn't alter a group already built.
 */
import type { ChooseColor } from './ColorScheme';
import { PlatformColors } from './PlatformColors';

/** The task manager's colours, a nested group in the colour scheme. */
export function taskManagerColors(by: ChooseColor) {
  const { Background, Primary } = PlatformColors;
  // The palette names these shades after the text they draw: `Dark` is black text and `Light` is
  // white. The local names keep them from being confused with the dark and light variants, which
  // the position in a pair expresses.
  const { Dark: Black, Light: White } = PlatformColors.Text;

  // For `ButtonBackgroundGradientBottom` the light variant gets 0xc7ccd1ff and the dark one
  // `Background._6`. The overlay's 0x2a2f34cc ends in cc, 204 of 255, and so is 80% opaque. As a
  // packed colour, a plain 0 is fully transparent.
  return {
    Foreground: by(White._100, 0xffffffff),
    BackgroundOverlay: by(Black._66, 0x2a2f34cc),
    ButtonBackgroundGradientTop: by(Background._1, Background._5),
    ButtonBackgroundGradientBottom: by(0xc7ccd1ff, Background._6),
    ButtonBackground_Active: by(Primary.Tint, 0x3c434aff),
    ButtonBackground_Pressed: by(Primary.Base, 0x005a92ff),
    ButtonBorder: by(Background._5, 0),
    ButtonIcon: by(Background._6, 0xffffffff),
    ButtonIcon_Hover: by(Primary.Tone, 0x6ab9ecff),
    ButtonIcon_Pressed: by(White._100, 0xffffffff),
    ButtonIcon_Disabled: by(Black._44, 0x9ba5aeff),
    ButtonIconShadow: by(White._100, 0),
    ButtonIconShadow_Hover: by(White._100, 0),
    ButtonIconShadow_Pressed: by(Black._0, 0),
    ButtonDivider: by(Background._4, 0),

    ApplicationButtonBorder: by(Background._5, 0),
    ApplicationButtonBorder_Pressed: by(Primary.Base, 0),
    ApplicationButtonIcon: by(0x2a2f34ff, 0x2a2f34ff),
    ApplicationButtonIcon_Hover: by(Primary.Base, 0),
    ApplicationButtonIcon_Pressed: by(White._88, 0xffffffff),

    GroupPanelBackground: by(Background._1, 0x2a2f34ff),
    GroupPanelFont: by(Black._88, 0xffffffff),
    GroupPanelButtonBackground: by(0, 0),
    GroupPanelButtonBackground_Hovered: by(0, 0),
    GroupPanelButtonBackground_Pressed: by(Primary.Tone, 0x005a92ff),
    GroupPanelButtonBackground_Active: by(0, 0),
    GroupPanelButtonText: by(Black._88, 0xffffffff),
    GroupPanelButtonText_Hover: by(Primary.Tone, 0),
    GroupPanelButtonText_Pressed: by(White._100, 0),
    GroupPanelButtonText_Active: by(Primary.Tone, 0),
    GroupPanelButtonIcon: by(Black._88, 0xffffffff),
    GroupPanelButtonIcon_Hover: by(Primary.Tone, 0),
    GroupPanelButtonIcon_Pressed: by(White._100, 0),
    GroupPanelButtonIcon_Active: by(Primary.Tone, 0),
    GroupPanelButtonIconShadow: by(White._100, 0),
    GroupPanelButtonIconShadow_Hover: by(White._100, 0),
    GroupPanelButtonIconShadow_Pressed: by(0, 0),
    GroupPanelButtonIconShadow_Active: by(White._100, 0),

    GroupHistoryButton: by(Background._1, 0),
    GroupHistoryButton_Pressed: by(Primary.Base, 0),
    GroupHistoryIcon: by(Background._5, 0xffffffff),
    GroupHistoryIcon_Hover: by(Primary.Tone, 0),
    GroupHistoryIcon_Active: by(Primary.Base, 0),
    GroupHistoryIcon_Pressed: by(White._100, 0),
    GroupHistoryIconShadow: by(White._100, 0),
  };
}
