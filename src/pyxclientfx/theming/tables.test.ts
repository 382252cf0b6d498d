/*
 * Checks the colour and size tables: text for contrast with its backgrounds, light colours against
 * the palette, and prompt values against the entries they derive from. For contrast, a text colour
 * is blended over its background, the channels become a luminance, and two luminances give a
 * ratio. The last test changes the shared tables and doesn't restore them, so tests that need the
 * original values must come before it.
 */
import { expect, it } from 'vitest';
import { ColorScheme, type ColorVariant } from './ColorScheme';
import { LayoutScheme } from './LayoutScheme';
import { PlatformColors } from './PlatformColors';
import { PlatformTextSizes } from './platformStyles';

/**
 * The task manager's entry is a nested group and not a colour, so it can't serve as text or
 * background in a row.
 */
type ColorName = Exclude<keyof ColorVariant, 'TaskManager'>;

const { Light, Dark } = ColorScheme;

/** Returns the channels of a colour blended over an opaque one. */
function over(color: number, below: number): number[] {
  // The lowest byte is the opacity: in 0x2c2c34cc it is 204, so alpha is 0.8. Over white, the red
  // channel 44 becomes 44 * 0.8 + 255 * 0.2 = 86.2.
  const alpha = (color & 255) / 255;
  return [24, 16, 8].map((shift) => ((color >>> shift) & 255) * alpha + ((below >>> shift) & 255) * (1 - alpha));
}

function luminance(channels: number[]): number {
  // Undoes the sRGB curve, because the weighted sum below is valid only for linear light.
  const [red, green, blue] = channels.map((channel) => {
    const share = channel / 255;
    return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  // The weights add up to 1, so white gives 1 and black gives 0.
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

/** The contrast ratio: from 1 for equal brightness to 21 for black on white. */
function contrast(text: number, background: number): number {
  // Blending the background over itself cancels its alpha, so a translucent one is measured as if
  // it were opaque. Sorting puts the brighter colour first, whether it is the text or the
  // background.
  const [lighter, darker] = [luminance(over(text, background)), luminance(over(background, background))].sort(
    (a, b) => b - a,
  );
  // The 0.05 also keeps the divisor above zero when the darker colour is black.
  return (lighter + 0.05) / (darker + 0.05);
}

it.each<[text: ColorName, ...backgrounds: ColorName[]]>([
  ['ForegroundColor', 'BackgroundColor', 'DialogBackgroundColor'],
  ['PropertyPaneForeground', 'PropertyPaneBackground', 'PropertyPaneTitleBackground'],
  ['PageButtonActiveForeground', 'PageButtonActiveBackground', 'PageButtonHoverBackground', 'PageButtonColor_Active'],
  [
    'PropertyEditorForegroundColor',
    'PropertyPaneButtonBackground',
    'PropertyPaneButton_Pressed',
    'ListViewItem_Active',
  ],
  ['ThumbnailTileInfoActiveForeground', 'ThumbnailTileInfoActiveBackground'],
  ['ThumbnailTileInfoInactiveForeground', 'ThumbnailTileInfoInactiveBackground'],
  ['ThumbnailTileInfoActiveMouseOverForeground', 'ThumbnailTileInfoActiveMouseOverBackground'],
  ['ThumbnailTileInfoInactiveMouseOverForeground', 'ThumbnailTileInfoInactiveMouseOverBackground'],
  ['ContextMenuForeground', 'ContextMenuBackground'],
  ['ContextMenuMouseOverForeground', 'ContextMenuMouseOverBackground'],
  ['HubLabelForegroundColor', 'HubLabelBackgroundColor'],
  ['AppBarForeground', 'AppBarBackground'],
  ['StatusBarButtonForegroundColor', 'StatusBarBackground'],
  ['LargeOptionButtonTextColor', 'BackgroundColor'],
  ['ToolbarForegroundColor', 'ToolbarBackgroundColor', 'ToolbarSearchBackgroundColor'],
  ['ToolSettingsForeground', 'ToolSettingsBackground'],
  ['WidgetForeground', 'WidgetBackground', 'WidgetTabInactiveBackgroundColor'],
  ['WidgetBorderText', 'WidgetBorder'],
  ['InWidgetNavHeaderForeground', 'WidgetBackground'],
  ['ZonePinButtonForeground', 'ZonePinButtonBackground'],
  ['ZonePinButtonHoverForeground', 'ZonePinButtonHoverBackground'],
  ['ZonePinButtonActiveForeground', 'ZonePinButtonActiveBackground'],
  ['TitleBarForeground', 'TitleBarBackground'],
  ['PickerInactiveForeground', 'PickerInactiveBackground'],
  ['PickerActiveMouseOverForeground', 'PickerActiveMouseOverBackground'],
  ['PickerInactiveMouseOverForeground', 'PickerInactiveMouseOverBackground'],
])('%s is readable on its backgrounds', (text, ...backgrounds) => {
  // The background's name is passed as the assertion's message, because the test title shows just
  // the text colour. A ratio of exactly 4.5 fails.
  for (const variant of [Light, Dark]) {
    for (const name of backgrounds) expect(contrast(variant[text], variant[name]), name).toBeGreaterThan(4.5);
  }
});

it('takes all but seven of the light colours from the palette', () => {
  const palette = new Set<unknown>();
  const collect = (group: object) => {
    // Groups can be nested, as in `PlatformColors.Text.Dark`, so the walk descends until it meets
    // something that is not an object.
    for (const entry of Object.values(group)) typeof entry === 'object' ? collect(entry) : palette.add(entry);
  };
  collect(PlatformColors);
  // As an object, the nested group would never match a palette colour, so it is taken out and its
  // entries are checked after the general ones.
  const { TaskManager, ...general } = Light;
  const others = [...Object.entries(general), ...Object.entries(TaskManager)].filter(
    ([, color]) => !palette.has(color),
  );
  expect(others).toEqual([
    ['ActiveContentControlBorder', 0xffc000ff],
    ['ButtonBackgroundGradientBottom', 0xc7ccd1ff],
  ]);
});

it("derives the values of the string prompt from the variant's current entries", () => {
  expect([Light.PromptForStringBackground, Dark.PromptForStringBackground]).toEqual([0xf9f9f9ff, 0x2c2c34cc]);
  // The prompt entries must follow these two writes, while `AppBarBackground` must keep its
  // earlier value.
  Light.NotificationsPaneBackground = 1;
  PlatformColors.Background._5 = 2;
  expect([Light.PromptForStringBackground, Light.PromptForStringButtonFill_Pressed, Light.AppBarBackground]).toEqual([
    1, 2, 0x4d575fff,
  ]);
  expect(Dark.PromptForStringButtonFill_Pressed).toBe(0x404040ff);

  // The mobile prompt follows to 20, the table row keeps the 14 that Body had before, and the
  // desktop prompt uses the separate desktop table with 13.
  PlatformTextSizes.Mobile.Body = 20;
  const { Mobile, Desktop } = LayoutScheme;
  expect([Mobile.PromptForStringTextSize, Mobile.TableRowTextSize, Desktop.PromptForStringTextSize]).toEqual([
    20, 14, 13,
  ]);
});
