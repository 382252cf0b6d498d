/**
 * Holds the library's sizes and an icon name as plain constants. `current` is the `Default` object
 * itself, so a size changed through one shows through the other, while pointing `current` at
 * another object leaves `Default` as it is.
 */
const Default = {
  NoMargin: 0,
  SmallMargin: 8,
  MediumMargin: 16,
  LargeMargin: 32,
  ThumbnailTileIconWidth: 64,
  ThumbnailTileIconHeight: 64,
  ThumbnailTileInfoHeight: 68,
  ToolbarSize: 48,
  TitleFontSize: 24,
  DefaultFontSize: 16,
  ButtonCornerRadius: 6,
  ButtonFontSize: 16,
  ButtonIconSize: 24,
  ButtonHeight: 32,
  IconButtonSize: 48,
  IconButtonIconSize: 24,
  MinFileColumnWidth: 300,
  Dialog: {
    Width: 600,
    PaddingSmall: 8,
    PaddingLarge: 125,
    MaxDialogHeightLandscape: 500,
    MaxDialogHeightPortrait: 700,
  },
};

/**
 * Kept outside `Default`, so replacing `current` does not change the text sizes.
 */
const TextSize = {
  HeaderXLarge: 24,
  HeaderLarge: 20,
  HeaderMedium: 16,
  HeaderSmall: 14,
  TextLarge: 20,
  TextMedium: 16,
  TextSmall: 12,
  TextTiny: 10,
};

/** The library's sizes, separate from the framework's scheme. Readers go through `current`, except for text sizes. */
export const LayoutScheme = { Default, TextSize, current: Default };

export const Icons = { Project: 'document_light_64.png' };
